using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GameControlsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "gameControls";

    /// <summary>Seconds between two moves of the cursor in boxes.</summary>
    public float cursorTimeout = 0.25f;

    /// <summary>Seconds in which a further click makes a double click.</summary>
    public float clickTimeout = 0.2f;

    public MenuControls menuControls = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int pauseKey;

    /// <summary>The pause stops the game's clock too.</summary>
    public bool pauseTime;

    /// <summary>The pause stops all motion, the engine's clock too.</summary>
    public bool freezePause;

    /// <summary>The next member of the group; the next key goes back.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int memberPlusKey;

    [TarvEditorInfo(TarvDataType.InputKey)] public int memberMinusKey;

    /// <summary>Passes over members outside the battle group.</summary>
    public bool switchOnlyBattle;

    /// <summary>Passes over the dead.</summary>
    public bool switchNotDead;

    /// <summary>The member keys change whom the player controls, where the flags below say so.</summary>
    public bool switchPlayer;

    public bool switchField = true;
    public bool switchTurnBased;
    public bool switchActiveTime;
    public bool switchRealTime = true;
    public bool switchPhase;

    /// <summary>They change whose battle menu has the focus.</summary>
    public bool switchMenuUser;

    public bool switchMenuActiveTime;
    public bool switchMenuRealTime = true;

    /// <summary>In battle menus, a higher level of the ability under the cursor; the next key a lower one.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityPlusKey;

    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityMinusKey;

    /// <summary>Past the last level comes the first.</summary>
    public bool loopAbilityLevels;

    public InteractionSettings interaction = new();

    /// <summary>Classes of components that the controlled player gets.</summary>
    public string[] playerComponent = [];

    public PlayerControlSettings playerControl = new();
    public CameraControlSettings cameraControl = new();

    /// <summary>The project's own controls.</summary>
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
