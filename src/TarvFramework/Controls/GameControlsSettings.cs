using System;
using Halden;

namespace TarvFramework;

public class GameControlsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "gameControls";

    /// <summary>Seconds.</summary>
    public float cursorTimeout = 0.25f;

    /// <summary>Seconds.</summary>
    public float clickTimeout = 0.2f;
    public MenuControls menuControls = new(); // TODO starts as: see below
    public int pauseKey;
    public bool pauseTime;
    public bool freezePause;
    public int memberPlusKey;
    public int memberMinusKey;
    public bool switchOnlyBattle;
    public bool switchNotDead;
    public bool switchPlayer;
    public bool switchField = true;
    public bool switchTurnBased;
    public bool switchActiveTime;
    public bool switchRealTime = true;
    public bool switchPhase;
    public bool switchMenuUser;
    public bool switchMenuActiveTime;
    public bool switchMenuRealTime = true;
    public int abilityPlusKey;
    public int abilityMinusKey;
    public bool loopAbilityLevels;
    public InteractionSettings interaction = new();
    public string[] playerComponent = [];
    public PlayerControlSettings playerControl = new();
    public CameraControlSettings cameraControl = new();
    public CustomControlSettings customControl = new();

    public void AddPlayerComponents(WorldObject obj) => throw new NotImplementedException();

    public void RemovePlayerComponents(WorldObject obj) => throw new NotImplementedException();
}

public class CustomControlSettings : BaseData
{
    public ControlBehaviour[] behaviours = [];

    public void AddControlsToPlayer(Combatant player) => throw new NotImplementedException();

    public void RemoveControlsFromPlayer(Combatant player) => throw new NotImplementedException();
}

public class ControlBehaviour : BaseData
{
    public CustomControlType blockType;
    public CustomControlType objectType;
    public string name = "";
    public bool fromRoot;
    public bool onChild;
    public bool add;
    public string childName = "";
    public bool setFields;
    public bool changeOnlyAdd;
    public ChangeFields? fields;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: customControl, behaviours, playerControl, cameraControl
    }

    public void Add(WorldObject obj) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();
}

public enum CustomControlType { Player = 0, Camera = 1 }
