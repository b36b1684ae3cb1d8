using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
namespace TarvFramework.Events.Steps;

public enum TransformVectorOrigin
{
    Position = 0,
    Rotation = 1,

    /// <summary>
    /// The object's scale, which is always relative to its parent. Only positions and rotations can also be measured in the world.
    /// </summary>
    Scale = 2,
}

internal static class TransformVectors
{
    /// <summary>Returns the object's position, its rotation in degrees, or its scale. The scale is always relative to the parent.</summary>
    public static Vector3 Of(this TransformVectorOrigin origin, Transform place, bool local) => origin switch
    {
        TransformVectorOrigin.Position => local ? place.LocalPosition : place.Position,
        TransformVectorOrigin.Rotation => local ? place.LocalEulerAngles : place.EulerAngles,
        _ => place.LocalScale,
    };
}

/// <summary>Base class of the steps that check objects, either one by one or in pairs.</summary>
public abstract class ObjectCheckStep : BaseEventCheckStep
{
    protected static bool Passes(BaseEvent baseEvent, Needed needed, EventObjectSetting objects, Func<WorldObject, bool> check) =>
        needed.Passes(Living(baseEvent, objects).Select(check));

    protected static bool Passes(BaseEvent baseEvent, Needed needed, EventObjectSetting from, EventObjectSetting to, Func<Transform, Transform, bool> check)
    {
        var others = Living(baseEvent, to).ToArray();
        var results = Living(baseEvent, from).SelectMany(one => others.Select(other => check(one.Transform, other.Transform)));
        return needed.Passes(results);
    }

    private static IEnumerable<WorldObject> Living(BaseEvent baseEvent, EventObjectSetting objects) =>
        objects.GetObject(baseEvent).Where(static thing => thing.IsAlive());
}

[TarvEditorHelp("Check Distance"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
public class CheckDistanceStep : ObjectCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;

    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>The distance to compare with, in units.</summary>
    public EventFloat distance = new();

    /// <summary>
    /// The maximum distance, in units, if <see cref="check"/> tests a range. The range then begins at <see cref="distance"/>.
    /// </summary>
    public EventFloat? distance2;

    public override string GetNodeDetails() => $"{check} {distance}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var value = distance.GetValue(baseEvent);
        var value2 = distance2?.GetValue(baseEvent) ?? 0;
        return Passes(baseEvent, needed, fromObject, toObject, (from, to) => ValueHelper.CheckVariableValue(
            VectorHelper.Distance(from.Position, to.Position, ignoreHeightDistance), value, value2, check));
    }
}

[TarvEditorHelp("Check Transform"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
public class CheckTransformStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public Needed needed;
    public TransformVectorOrigin origin;

    /// <summary>
    /// Whether to check the object's position or rotation relative to its parent, instead of in the
    /// world. A scale is always relative to the parent.
    /// </summary>
    public bool useLocal;

    /// <summary>
    /// Whether to check the X value of the position, rotation or scale. If several axes are checked, all of them must pass.
    /// </summary>
    public bool useX;
    public VariableValueCheck checkX;
    public EventFloat? valueX;
    public EventFloat? valueX2;
    public bool useY;
    public VariableValueCheck checkY;
    public EventFloat? valueY;
    public EventFloat? valueY2;
    public bool useZ;
    public VariableValueCheck checkZ;
    public EventFloat? valueZ;
    public EventFloat? valueZ2;

    public override string GetNodeDetails() => $"{origin}";

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(fromObject.GetObject(baseEvent).Where(thing => thing.IsAlive()).Select(thing => Holds(baseEvent, origin.Of(thing.Transform, useLocal))));

    private bool Holds(BaseEvent baseEvent, Vector3 value) =>
        (!useX || Holds(baseEvent, value.X, valueX, valueX2, checkX))
        && (!useY || Holds(baseEvent, value.Y, valueY, valueY2, checkY))
        && (!useZ || Holds(baseEvent, value.Z, valueZ, valueZ2, checkZ));

    private static bool Holds(BaseEvent baseEvent, float value, EventFloat? checkValue, EventFloat? checkValue2, VariableValueCheck check) =>
        ValueHelper.CheckVariableValue(value, checkValue?.GetValue(baseEvent) ?? 0, checkValue2?.GetValue(baseEvent) ?? 0, check);
}

[TarvEditorHelp("Check Angle"), TarvNodeInfo("Movement/Rotation", "Check/Movement")]
public class CheckAngleStep : ObjectCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;

    /// <summary>
    /// Whether to check the angle between the directions that the two objects face. Otherwise the step checks how far
    /// the first object would have to turn to face the second.
    /// </summary>
    public bool direction;

    public HorizontalPlaneType horizontalPlane;

    /// <summary>The angle to compare with, from −180 to 180 degrees. 0 is straight ahead, 90 to the right, and −90 to the left.</summary>
    public EventFloat angle = new();
    public EventFloat? angle2;

    public override string GetNodeDetails() => $"{check} {angle}{If(direction, " Direction")}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var value = angle.GetValue(baseEvent);
        var value2 = angle2?.GetValue(baseEvent) ?? 0;
        return Passes(baseEvent, needed, fromObject, toObject, (from, to) => ValueHelper.CheckVariableValue(
            direction ? VectorHelper.HorizontalDirectionAngle(from, to, horizontalPlane) : VectorHelper.HorizontalAngle(from, to.Position, horizontalPlane),
            value, value2, check));
    }
}

[TarvEditorHelp("Check Orientation"), TarvNodeInfo("Movement/Rotation", "Check/Movement")]
public class CheckOrientation : ObjectCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();

    /// <summary>The side of the first object on which the second one must be; "None" for any side.</summary>
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;
    public Needed needed;

    protected override bool Check(BaseEvent baseEvent) => orientation == Orientation.None
        || Passes(baseEvent, needed, fromObject, toObject, (from, to) => VectorHelper.GetOrientation(from, to, horizontalPlane) == orientation);
}

[TarvEditorHelp("Check Combatant Speed"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
public class CheckCombatantSpeedStep : BaseEventCheckStep
{
    public EventObjectSetting checkObject = new();
    public Needed needed;

    /// <summary>
    /// Which speed of the combatant to check: "Horizontal" is the speed along the ground, and "Vertical"
    /// the upward speed, which is negative in a fall.
    /// </summary>
    public ColumnFill speedType = ColumnFill.Horizontal;
    public VariableValueCheck checkType;

    /// <summary>The speed to compare with, in units per second.</summary>
    public EventFloat value = new();
    public EventFloat? value2;

    public override string GetNodeDetails() => $"{checkObject}: {speedType} {Comparison(checkType, value, value2, " - ")}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var limit = value.GetValue(baseEvent);
        var limit2 = value2?.GetValue(baseEvent) ?? 0;
        var combatants = checkObject.GetCombatant(baseEvent);
        // Combatants who aren't in the scene have no speed, so the check leaves them out.
        var speeds = combatants.Where(static one => one.Component.IsAlive())
            .Select(one => speedType == ColumnFill.Vertical ? one.Component!.VerticalSpeed : one.Component!.HorizontalSpeed);
        var holds = needed.AnyOrAll(speeds.Select(speed => ValueHelper.CheckVariableValue(speed, limit, limit2, checkType)));
        return holds && combatants.Count > 0;
    }
}

[TarvEditorHelp("Check Object Name"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class CheckObjectNameStep : ObjectCheckStep
{
    public bool checkTag;

    /// <summary>The name that the object must have. If <see cref="checkTag"/> is true, this is the tag that it must have.</summary>
    public StringValue name = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();

    public override string GetNodeDetails() => $"{checkObject}: {name}{If(checkTag, " (Tag)")}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var text = name.GetValue();
        return Passes(baseEvent, needed, checkObject, thing => (checkTag ? thing.Tag : thing.Name) == text);
    }
}

[TarvEditorHelp("Check Object Layer"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class CheckObjectLayerStep : ObjectCheckStep
{
    /// <summary>The layer's number, from 0 to 31.</summary>
    public EventFloat layer = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();

    public override string GetNodeDetails() => $"{checkObject}: {layer}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var number = (int)layer.GetValue(baseEvent);
        return Passes(baseEvent, needed, checkObject, thing => thing.Layer == number);
    }
}

[TarvEditorHelp("Found Objects Count"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class FoundObjectsCountStep : CompareStep
{
    public StringValue objectKey = new();

    /// <summary>
    /// Whether to count the objects that are stored for all events, instead of those that are stored for this event alone.
    /// </summary>
    public bool globalObjects;

    public override string GetNodeDetails() =>
        $"{objectKey} ({(globalObjects ? "Global" : "Found")} Objects): {Comparison(check, checkValue, checkValue2, " - ")}";

    protected override float? GetNumber(BaseEvent baseEvent)
    {
        var key = objectKey.GetValue();
        return globalObjects ? Tarv.Game.GlobalObjectsCount(key) : baseEvent.FoundObjectsCount(key);
    }
}

[TarvEditorHelp("Has Player Control"), TarvNodeInfo("Game Object/Component", "Input", "Check/Game Object")]
public class HasPlayerControlStep : BaseEventCheckStep
{
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override bool Check(BaseEvent baseEvent) =>
        Tarv.Control.ControlledPlayer.Alive() is { } player && onObject.GetObject(baseEvent).Contains(player);
}

[TarvEditorHelp("Check Component Enabled"), TarvNodeInfo("Game Object/Component", "Check/Game Object")]
public class CheckComponentEnableStep : BaseEventCheckStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => name;

    protected override bool Check(BaseEvent baseEvent) =>
        name != "" && onObject.HasComponent(baseEvent, name, static component => component is { HasSwitch: true, Enabled: true });
}
