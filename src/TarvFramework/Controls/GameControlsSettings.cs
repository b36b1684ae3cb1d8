using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GameControlsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "gameControls";

    /// <summary>Seconds until a held key selects the next entry of a menu.</summary>
    public float cursorTimeout = 0.25f;

    /// <summary>Seconds within which a second click makes a double click.</summary>
    public float clickTimeout = 0.2f;

    public MenuControls menuControls = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int pauseKey;

    /// <summary>While the game is paused the play time stands still.</summary>
    public bool pauseTime;

    /// <summary>While the game is paused all animations and movements stand still.</summary>
    public bool freezePause;

    /// <summary>The input key for the next member of the group.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int memberPlusKey;

    /// <summary>The input key for the member before in the group.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int memberMinusKey;

    /// <summary>The keys for the next and the last member lead only to members who fight.</summary>
    public bool switchOnlyBattle;

    /// <summary>The keys for the next and the last member leave out the dead.</summary>
    public bool switchNotDead;

    /// <summary>The keys for the next and the last member change with whom the player walks about.</summary>
    public bool switchPlayer;

    /// <summary>The player can change outside battles with whom he walks about; only with <see cref="switchPlayer"/>.</summary>
    public bool switchField = true;

    /// <summary>The player can change in turn-based battles with whom he walks about; only with <see cref="switchPlayer"/>.</summary>
    public bool switchTurnBased;

    /// <summary>The player can change in active-time battles with whom he walks about; only with <see cref="switchPlayer"/>.</summary>
    public bool switchActiveTime;

    /// <summary>The player can change in real-time battles with whom he walks about; only with <see cref="switchPlayer"/>.</summary>
    public bool switchRealTime = true;

    /// <summary>The player can change in phase battles with whom he walks about; only with <see cref="switchPlayer"/>.</summary>
    public bool switchPhase;

    /// <summary>The keys for the next and the last member change whose battle menu is open.</summary>
    public bool switchMenuUser;

    /// <summary>The player can change in active-time battles whose battle menu is open; only with <see cref="switchMenuUser"/>.</summary>
    public bool switchMenuActiveTime;

    /// <summary>The player can change in real-time battles whose battle menu is open; only with <see cref="switchMenuUser"/>.</summary>
    public bool switchMenuRealTime = true;

    /// <summary>The input key that raises the level at which an ability is used.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityPlusKey;

    /// <summary>The input key that lowers the level at which an ability is used.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityMinusKey;

    /// <summary>After the highest level comes the first again.</summary>
    public bool loopAbilityLevels;

    public InteractionSettings interaction = new();

    /// <summary>The classes of components that the player's figure gets.</summary>
    public string[] playerComponent = [];

    public PlayerControlSettings playerControl = new();
    public CameraControlSettings cameraControl = new();

    /// <summary>Components of the game that steer the player or the camera, and when they are switched off.</summary>
    public CustomControlSettings customControl = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.GetFile("customControl") == null)
            customControl.behaviours =
            [
                .. OlderBehaviours(data, "playerControl", CustomControlType.Player),
                .. OlderBehaviours(data, "cameraControl", CustomControlType.Camera),
            ];
        if (data.Contains<bool>("addIC"))
            interaction.ReadOlder(data);
        if (data.Contains<int>("acceptKey"))
        {
            menuControls.acceptKeyID = data.Get("acceptKey", menuControls.acceptKeyID);
            menuControls.cancelKeyID = data.Get("cancelKey", menuControls.cancelKeyID);
            menuControls.verticalAxisID = data.Get("verticalAxis", menuControls.verticalAxisID);
            menuControls.horizontalAxisID = data.Get("horizontalAxis", menuControls.horizontalAxisID);
        }
        if (interaction.interactKey == -1)
            interaction.interactKey = menuControls.acceptKeyID;
    }

    private static IEnumerable<ControlBehaviour> OlderBehaviours(DataObject data, string key, CustomControlType type)
    {
        foreach (var part in data.GetFile(key)?.GetFileArray("behaviours") ?? [])
            if (part != null)
            {
                var behaviour = new ControlBehaviour();
                behaviour.SetData(part);
                if (type == CustomControlType.Camera)
                    (behaviour.blockType, behaviour.objectType) = (type, type);
                yield return behaviour;
            }
    }

    /// <summary>Everything that lets the player move an object.</summary>
    public void AddPlayerComponents(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return;
        playerControl.AddPlayerControl(obj);
        foreach (var name in playerComponent)
            if (ComponentHelper.Get(obj, name) == null)
                ComponentHelper.Add(obj, name);
    }

    public void RemovePlayerComponents(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return;
        playerControl.RemovePlayerControl(obj);
        foreach (var name in playerComponent)
            EngineObject.Destroy(ComponentHelper.Get(obj, name));
    }
}
