using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class MovementSettings : BaseData
{
    public float min = 1;
    public float max = 10;
    public bool usePositionChange;

    /// <summary>World units per second.</summary>
    public FloatValue walkSpeed = new(3);
    public FloatValue runSpeed = new(6);
    public FloatValue sprintSpeed = new(9);

    public float GetWalkSpeed(Combatant c) => throw new NotImplementedException();

    public float GetRunSpeed(Combatant c) => throw new NotImplementedException();

    public float GetSprintSpeed(Combatant c) => throw new NotImplementedException();
}

public class LevelInitSettings : BaseData
{
    public CombatantInit type;
    public bool onlyBattle;
    public int minOffset = -5;
    public int maxOffset = 5;
    public int minRandom = 1;
    public int maxRandom = 99;
    public string key = "";

    public int GetLevel(Combatant combatant) => throw new NotImplementedException();

    public int GetClassLevel(Combatant combatant) => throw new NotImplementedException();
}

public class CombatantNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool atCombatant;
    public string childName = "";
    public Vector2 offset;
    public bool useTitle;
    public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public string GetText(Combatant combatant, string text) => throw new NotImplementedException();

    public void Show(Combatant combatant) => throw new NotImplementedException();
}

public class PlayerGroupNotifications : BaseData
{
    public CombatantNotification joinGroup = new(); // TODO starts as: shown when a combatant joins the player group; default text "%n joines the group."
    public CombatantNotification leaveGroup = new(); // TODO starts as: shown when one leaves it; default text "%n leaves the group."
}
