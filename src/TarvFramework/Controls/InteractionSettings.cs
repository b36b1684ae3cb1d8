using System;
using Halden;

namespace TarvFramework;

public class InteractionSettings : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int interactKey = 3;

    /// <summary>Steps of an event that may follow each other within a frame.</summary>
    public int maxSteps = 100;

    /// <summary>From how far a click starts an interaction; −1 from anywhere, 0 never.</summary>
    public float maxClickDistance = 3;

    /// <summary>Gives the player an interaction controller.</summary>
    public bool addIC;

    /// <summary>The template that becomes the player's controller.</summary>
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
    /// <summary>Interactions can refuse it.</summary>
    public bool useMoveToInteraction;

    /// <summary>For interactions without a radius of their own; so with the next.</summary>
    public float defaultInteractionRadius = 1;

    public float defaultStopDistance = 1;
    public bool ignoreHeightDistance = true;

    /// <summary>Kept with the data; nothing reads it.</summary>
    public bool noMoveWhenCloser = true;

    public MoveComponentType compType;

    /// <summary>Adds the mover when there is none.</summary>
    public bool compAdd;

    /// <summary>How far from the interaction the nearest walkable ground may lie.</summary>
    public float navMeshSampleDistance = 5;

    /// <summary>−1 means all.</summary>
    public int navMeshSampleAreaMask = -1;

    // The class of a mover of the project's own, and its methods.

    public string compName = "";

    /// <summary>Takes a float.</summary>
    public string compSpeedMethod = "";

    /// <summary>Takes a vector, and begins the walk.</summary>
    public string compPositionMethod = "";

    public string compStopMethod = "";
    public MoveSpeed speed = new();

    /// <summary>While he walks the player can't steer.</summary>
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
