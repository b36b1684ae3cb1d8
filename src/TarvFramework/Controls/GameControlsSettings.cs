using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GameControlsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "gameControls";

    /// <summary>Time between two steps through the entries of a menu while the player holds a key, in seconds.</summary>
    public float cursorTimeout = 0.25f;

    /// <summary>Maximum time between the two clicks of a double click, in seconds.</summary>
    public float clickTimeout = 0.2f;

    public MenuControls menuControls = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int pauseKey;

    /// <summary>Whether the play time stops while the player has paused the game with <see cref="pauseKey"/>.</summary>
    public bool pauseTime;

    /// <summary>Whether all animations and movements stop while the player has paused the game with <see cref="pauseKey"/>.</summary>
    public bool freezePause;

    /// <summary>The input key that switches to the next member of the player's group.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int memberPlusKey;

    /// <summary>The input key that switches to the previous member of the player's group.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int memberMinusKey;

    /// <summary>Whether the keys for the next and the previous member skip members who don't belong to the battle group.</summary>
    public bool switchOnlyBattle;

    /// <summary>Whether the keys for the next and the previous member skip dead members.</summary>
    public bool switchNotDead;

    /// <summary>Whether the keys for the next and the previous member change which member the player controls.</summary>
    public bool switchPlayer;

    /// <summary>
    /// Whether the player can switch to another member of the group outside battles; used only if <see cref="switchPlayer"/> is true.
    /// </summary>
    public bool switchField = true;

    /// <summary>
    /// Whether the player can switch to another member of the group in turn-based battles; used only if <see cref="switchPlayer"/> is true.
    /// </summary>
    public bool switchTurnBased;

    /// <summary>
    /// Whether the player can switch to another member of the group in active-time battles; used
    /// only if <see cref="switchPlayer"/> is true.
    /// </summary>
    public bool switchActiveTime;

    /// <summary>
    /// Whether the player can switch to another member of the group in real-time battles; used only if <see cref="switchPlayer"/> is true.
    /// </summary>
    public bool switchRealTime = true;

    /// <summary>
    /// Whether the player can switch to another member of the group in phase battles; used only if <see cref="switchPlayer"/> is true.
    /// </summary>
    public bool switchPhase;

    /// <summary>Whether the keys for the next and the previous member also switch between the battle menus of the members.</summary>
    public bool switchMenuUser;

    /// <summary>
    /// Whether the player can switch to another member's battle menu in active-time battles; used
    /// only if <see cref="switchMenuUser"/> is true.
    /// </summary>
    public bool switchMenuActiveTime;

    /// <summary>
    /// Whether the player can switch to another member's battle menu in real-time battles; used
    /// only if <see cref="switchMenuUser"/> is true.
    /// </summary>
    public bool switchMenuRealTime = true;

    /// <summary>
    /// The input key that raises the level at which the ability selected in the battle menu is used. Works only for abilities whose
    /// <see cref="Ability.allowLvlChange"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityPlusKey;

    /// <summary>
    /// The input key that lowers the level at which the ability selected in the battle menu is used. Works only for abilities whose
    /// <see cref="Ability.allowLvlChange"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int abilityMinusKey;

    /// <summary>
    /// Whether an ability's levels wrap around: raising the highest level selects the first one, and
    /// lowering the first one selects the highest.
    /// </summary>
    public bool loopAbilityLevels;

    public InteractionSettings interaction = new();

    /// <summary>The class names of the components that are added to the player's object.</summary>
    public string[] playerComponent = [];

    public PlayerControlSettings playerControl = new();
    public CameraControlSettings cameraControl = new();

    /// <summary>
    /// The settings for the game's own components that control the player or the camera, for example when to disable them.
    /// </summary>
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

    /// <summary>Adds all components that the player needs to control an object.</summary>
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
