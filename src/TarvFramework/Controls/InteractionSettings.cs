using System;
using Halden;

namespace TarvFramework;

public class InteractionSettings : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int interactKey = 3;

    /// <summary>How many steps an event may take within one frame.</summary>
    public int maxSteps = 100;

    /// <summary>How near the player must be for a click on something, in units; −1 means anywhere, 0 lets clicks do nothing.</summary>
    public float maxClickDistance = 3;

    /// <summary>The player's figure gets a controller with which he uses things that are before him.</summary>
    public bool addIC;

    /// <summary>The template of that controller; only with <see cref="addIC"/>.</summary>
    public WorldObject? icPrefab;

    public MountSettings icMount = new();
    public MoveToInteractionSettings moveToInteraction = new();

    /// <summary>Data without a key gets the accept key of menus from its section.</summary>
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has none, and the controls put their accept key here once they are read.
        if (!data.Contains<int>("interactKey"))
            interactKey = -1;
    }

    /// <summary>Older data kept these beside the section's own fields.</summary>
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

    /// <summary>A controller on the player's object itself was not made here, and the player stays.</summary>
    public void RemoveInteractionController(WorldObject? player)
    {
        // One on the player himself came with his template, and stays.
        if (addIC && icPrefab.IsAlive() && player.Alive()?.InChildren<InteractionController>() is { } controller && controller.WorldObject != player)
            HaldenWrapper.Destroy(controller.WorldObject);
    }
}

/// <summary>Lets the player walk to an interaction before it starts.</summary>
public class MoveToInteractionSettings : BaseData
{
    /// <summary>The player walks by himself to what he clicks on. Single interactions can do without it.</summary>
    public bool useMoveToInteraction;

    /// <summary>Half of the width of things that name none, in units: the player stops before their edge.</summary>
    public float defaultInteractionRadius = 1;

    public float defaultStopDistance = 1;
    public bool ignoreHeightDistance = true;

    /// <summary>Does nothing; kept only for stored data.</summary>
    public bool noMoveWhenCloser = true;

    public MoveComponentType compType;

    /// <summary>Where the player's figure lacks the component that moves it, it gets one.</summary>
    public bool compAdd;

    /// <summary>How far from the thing the nearest ground may lie on which the player can walk, in units.</summary>
    public float navMeshSampleDistance = 5;

    /// <summary>The kinds of ground on which the player can walk, as a sum of flags; −1 means all.</summary>
    public int navMeshSampleAreaMask = -1;

    // The class of a mover of the project's own, and its methods.

    /// <summary>The class of a component of the game that moves the player's figure; its methods are named below.</summary>
    public string compName = "";

    /// <summary>The component's method that sets the speed; it takes a number.</summary>
    public string compSpeedMethod = "";

    /// <summary>The component's method that begins the walk; it takes the place.</summary>
    public string compPositionMethod = "";

    /// <summary>The component's method that ends the walk.</summary>
    public string compStopMethod = "";
    public MoveSpeed speed = new();

    /// <summary>The player can't steer while his figure walks by itself.</summary>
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
