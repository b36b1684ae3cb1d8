using System;
using Halden;

namespace TarvFramework;

public class InteractionSettings : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int interactKey = 3;

    /// <summary>Maximum number of steps that an event performs within one frame.</summary>
    public int maxSteps = 100;

    /// <summary>
    /// Maximum distance at which the player can click on something to use it, in units; −1 for any distance, 0 to turn clicks off.
    /// </summary>
    public float maxClickDistance = 3;

    /// <summary>Whether the player's object gets an interaction controller, with which the player uses things in front of it.</summary>
    public bool addIC;

    /// <summary>The template of the interaction controller; only with <see cref="addIC"/>.</summary>
    public WorldObject? icPrefab;

    public MountSettings icMount = new();
    public MoveToInteractionSettings moveToInteraction = new();

    /// <summary>
    /// Reads the data. If it contains no interaction key, the key becomes −1, and the game's control settings choose one later.
    /// </summary>
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has no interaction key. GameControlsSettings replaces −1 with the accept key of menus, which it reads later.
        if (!data.Contains<int>("interactKey"))
            interactKey = -1;
    }

    /// <summary>Reads the fields that older data stores directly in the game's control settings.</summary>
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

    /// <summary>Destroys the interaction controller that <see cref="AddInteractionController"/> has added to the player.</summary>
    public void RemoveInteractionController(WorldObject? player)
    {
        // If the controller is a component of the player's object itself, it stays: destroying its object would destroy the player.
        if (addIC && icPrefab.IsAlive() && player.Alive()?.InChildren<InteractionController>() is { } controller && controller.WorldObject != player)
            HaldenWrapper.Destroy(controller.WorldObject);
    }
}

/// <summary>Lets the player walk to an interaction before it starts.</summary>
public class MoveToInteractionSettings : BaseData
{
    /// <summary>Whether the player walks to an interaction after a click on it. Single interactions can turn this off.</summary>
    public bool useMoveToInteraction;

    /// <summary>
    /// The radius of interactions that don't set their own radius, in units. The player stops
    /// <see cref="defaultStopDistance"/> outside this radius.
    /// </summary>
    public float defaultInteractionRadius = 1;

    public float defaultStopDistance = 1;
    public bool ignoreHeightDistance = true;

    /// <summary>Does nothing; kept only for stored data.</summary>
    public bool noMoveWhenCloser = true;

    public MoveComponentType compType;

    /// <summary>Whether to add the component that moves the player's object, if the object doesn't have it.</summary>
    public bool compAdd;

    /// <summary>How far around an interaction to search for ground on which the player can walk, in units.</summary>
    public float navMeshSampleDistance = 5;

    /// <summary>The areas of the navigation mesh on which the player can walk: a sum of flags, or −1 for all.</summary>
    public int navMeshSampleAreaMask = -1;


    /// <summary>The name of the game's own component class that moves the player's object. The fields below name its methods.</summary>
    public string compName = "";

    /// <summary>The name of the method that sets the speed, in the component <see cref="compName"/>. It takes a number.</summary>
    public string compSpeedMethod = "";

    /// <summary>
    /// The name of the method that starts the walk, in the component <see cref="compName"/>. It takes the position to walk to.
    /// </summary>
    public string compPositionMethod = "";

    /// <summary>The name of the method that stops the player's object, in the component <see cref="compName"/>.</summary>
    public string compStopMethod = "";
    public MoveSpeed speed = new();

    /// <summary>Whether the player's controls are blocked during the walk to an interaction.</summary>
    public bool blockPlayer;

    public bool blockCamera;
    [TarvEditorInfo(TarvDataType.InputKey, noAutoAdd = true)] public int[] cancelKeyID = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignoreYDistance", ignoreHeightDistance);
    }

    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public bool CancelMovement() => Array.Exists(cancelKeyID, static id => Tarv.InputKeys.Get(id).GetButton());
}
