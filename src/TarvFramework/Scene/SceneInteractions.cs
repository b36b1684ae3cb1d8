using System;
using Halden;

namespace TarvFramework;

/// <summary>Opens the save menu, saves at once, or keeps a point to try again from.</summary>
public enum SavePointType { SavePoint = 0, AutoSave = 1, RetryPoint = 2 }

public class SavePoint : BaseInteraction, IEventStarter
{
    public SavePointType savePointType;
    public bool destroyAfter;

    public override InteractionType Type => InteractionType.SavePoint;

    public WorldObject? StarterObject => WorldObject;

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}

public class ShopInteraction : BaseInteraction, IEventStarter
{
    /// <summary>Under which the game remembers the shop's stock.</summary>
    public string shopSceneID = "";
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>Who set it off turns to it.</summary>
    public bool turnToEvent = true;

    /// <summary>It turns to who set it off.</summary>
    public bool turnToPlayer;

    /// <summary>The shop belongs to a faction, whose sympathy makes the prices.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override InteractionType Type => InteractionType.Shop;

    public WorldObject? StarterObject => WorldObject;

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}

public class MusicPlayer : BaseInteraction
{
    public int channel;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int musicID;
    public MusicPlayType playType;

    /// <summary>Seconds.</summary>
    public float fadeTime = 1;
    public EaseType interpolate;

    public override InteractionType Type => InteractionType.MusicPlayer;

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();
}

/// <summary>The area that the player enters by its trigger.</summary>
public class AreaComponent : Script
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>Tell the player its name.</summary>
    public bool show = true;

    /// <summary>For editors: its object bears the area's name.</summary>
    public bool autoName = true;
}
