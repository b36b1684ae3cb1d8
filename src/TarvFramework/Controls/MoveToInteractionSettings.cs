/*
 * Holds the settings for interacting with things in a scene and for moving to them.
 * InteractionSettings is the outer container: it creates its own MountSettings and
 * MoveToInteractionSettings, so both exist before any data is read. Field initializers run before
 * SetData, so they supply the values that apply until data replaces them.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The numbers are written out, so a new member can be inserted without shifting the others. Any is
/// 0, which is also what an unset field of this type holds.
/// </summary>
public enum InteractionType
{
    Any = 0, Battle = 1, Event = 2, Shop = 3, Item = 4, ItemBox = 5, MusicPlayer = 6, SavePoint = 7, SceneChange = 8,
    VariableEvent = 9, Custom = 10,
}

public class InteractionHandler
{
    public void Add(BaseInteraction interaction) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}

public class InteractionCheck : BaseData
{
    /// <summary>
    /// The only flag that starts as true; a new check has the flags for the single types turned
    /// off.
    /// </summary>
    public bool any = true;
    public bool battle;
    public bool evtInt;
    public bool shop;
    public bool item;
    public bool itemBox;
    public bool musicPlayer;
    public bool savePoint;
    public bool sceneChanger;
    public bool variableEvent;
    public bool custom;
    public string customType = "";

    public bool Check() => throw new NotImplementedException();

    public bool IsType(BaseInteraction interaction) => throw new NotImplementedException();
}

public class InteractionDistanceSorter
{
    public InteractionController? controller;
    public Vector3 nearestOffset;

    public void UpdatePosition() => throw new NotImplementedException();

    public void Compare(Combatant x, Combatant y) => throw new NotImplementedException();
}

public class InteractionSettings : BaseData
{
    public int interactKey = 3;
    public int maxSteps = 100;
    public float maxClickDistance = 3;
    public bool addIC;
    public WorldObject? icPrefab;
    /// <summary>
    /// As created, it has a zero offset and takes over the parent's rotation.
    /// </summary>
    public MountSettings icMount = new();
    public MoveToInteractionSettings moveToInteraction = new();

    public void AddInteractionController(Combatant player) => throw new NotImplementedException();

    public void RemoveInteractionController(Combatant player) => throw new NotImplementedException();
}

public class MoveToInteractionSettings : BaseData
{
    public bool useMoveToInteraction;
    public float defaultInteractionRadius = 1;
    public float defaultStopDistance = 1;
    public bool ignoreHeightDistance = true;
    public bool noMoveWhenCloser = true;
    /// <summary>
    /// Without an initializer this starts as the member whose value is 0, so renumbering
    /// MoveComponentType would change the default.
    /// </summary>
    public MoveComponentType compType;
    public bool compAdd;
    public float navMeshSampleDistance = 5;

    /// <summary>−1 means all.</summary>
    public int navMeshSampleAreaMask = -1;
    public string compName = "";
    public string compSpeedMethod = "";
    public string compPositionMethod = "";
    public string compStopMethod = "";
    public MoveSpeed speed = new();
    public bool blockPlayer;
    public bool blockCamera;
    /// <summary>
    /// Starts as an empty array instead of null, so a loop over the keys simply runs zero times.
    /// </summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int[] cancelKeyID = [];

    public override void SetData(DataObject data)
    {
        // The base class goes first, so that code placed after this call has the last word on the
        // fields.
        base.SetData(data);
        // TODO older data: interactKey, addIC, icPrefab, icMount, ignoreYDistance
    }

    public bool CancelMovement() => throw new NotImplementedException();
}
