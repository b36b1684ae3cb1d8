using System;
using Halden;

namespace TarvFramework;

public class InteractionSettings : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int interactKey = 3;

    /// <summary>How many steps an event performs without a pause. After that, it continues in the next frame.</summary>
    public int maxSteps = 100;

    /// <summary>
    /// How near the player has to be to an object to use it by clicking on it, in units; −1 for any distance, 0 to turn clicks off.
    /// </summary>
    public float maxClickDistance = 3;

    /// <summary>Whether the player's object gets an interaction controller, which lets the player start nearby interactions with a key.</summary>
    public bool addIC;

    /// <summary>The template of the interaction controller; used only if <see cref="addIC"/> is true.</summary>
    public WorldObject? icPrefab;

    public MountSettings icMount = new();
    public MoveToInteractionSettings moveToInteraction = new();

    /// <summary>
    /// Reads the data. If it contains no interaction key, <see cref="interactKey"/> becomes −1 until the game's control settings replace it.
    /// </summary>
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has no interaction key. GameControlsSettings replaces −1 with the accept key of menus, which it reads later.
        if (!data.Contains<int>("interactKey"))
            interactKey = -1;
    }

    /// <summary>Reads the interaction controller's settings from older data, which stores them directly in the game's control settings.</summary>
    internal void ReadOlder(DataObject data)
    {
        addIC = data.Get("addIC", addIC);
        data.Get("icPrefab", ref icPrefab);
        if (data.GetFile("icMount") is { } mount)
            icMount.SetData(mount);
    }

    public void AddInteractionController(WorldObject? player)
    {
        if (addIC && player.IsAlive() && icPrefab.IsAlive() && player.InChildren<InteractionController>() == null)
            icMount.MountTo(player.Transform, HaldenWrapper.Instantiate(icPrefab).Transform);
    }

    /// <summary>
    /// Destroys the child of the player's object that contains the interaction controller. Does nothing if <see cref="addIC"/> is false.
    /// </summary>
    public void RemoveInteractionController(WorldObject? player)
    {
        // A controller on the player's object itself stays, since destroying its object would destroy the player.
        if (addIC && icPrefab.IsAlive() && player.Alive()?.InChildren<InteractionController>() is { } controller && controller.WorldObject != player)
            HaldenWrapper.Destroy(controller.WorldObject);
    }
}

/// <summary>Settings for the player's walk to an interaction. The interaction starts when the player arrives.</summary>
public class MoveToInteractionSettings : BaseData
{
    /// <summary>
    /// Whether the player walks to an interaction before it starts. This needs a component that can move the player's object, such as
    /// <see cref="SimpleMove"/>, or <see cref="compAdd"/>, which adds one. Single interactions can turn the walk off. To let the player
    /// click on distant objects, also increase <see cref="InteractionSettings.maxClickDistance"/>.
    /// </summary>
    public bool useMoveToInteraction;

    /// <summary>
    /// The radius of interactions that don't set their own radius, in units. A player who walks to an interaction stops
    /// <see cref="defaultStopDistance"/> units outside this radius.
    /// </summary>
    public float defaultInteractionRadius = 1;

    public float defaultStopDistance = 1;
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public bool noMoveWhenCloser = true;

    public MoveComponentType compType;

    /// <summary>Whether the component that moves the player's object is added if the object doesn't have it.</summary>
    public bool compAdd;

    /// <summary>
    /// How far around the player's destination to search for walkable ground, in units; used only if
    /// <see cref="compType"/> is "NavigationAgent".
    /// </summary>
    public float navMeshSampleDistance = 5;

    /// <summary>The areas of the navigation mesh in which to search for walkable ground: a sum of flags, or −1 for all.</summary>
    public int navMeshSampleAreaMask = -1;

    /// <summary>
    /// The class name of the component from the game's code that moves the player's object; used
    /// only if <see cref="compType"/> is "Custom".
    /// </summary>
    public string compName = "";

    /// <summary>The name of the method of <see cref="compName"/> that sets the speed. It takes a float, in units per second.</summary>
    public string compSpeedMethod = "";

    /// <summary>The name of the method of <see cref="compName"/> that starts the walk. It takes the destination, a Vector3.</summary>
    public string compPositionMethod = "";

    /// <summary>The name of the method of <see cref="compName"/> that stops the player's object. It takes no parameters.</summary>
    public string compStopMethod = "";
    public MoveSpeed speed = new();

    /// <summary>Whether the player's controls are blocked during the walk to an interaction.</summary>
    public bool blockPlayer;

    public bool blockCamera;

    /// <summary>The input keys that cancel the walk. The interaction then doesn't start.</summary>
    [TarvEditorInfo(TarvDataType.InputKey, noAutoAdd = true)] public int[] cancelKeyID = [];

    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public bool CancelMovement() => Array.Exists(cancelKeyID, static id => Tarv.InputKeys.Get(id).GetButton());
}
