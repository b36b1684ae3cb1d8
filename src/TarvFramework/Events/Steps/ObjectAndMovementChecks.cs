/*
 * Holds the settings of event steps that check objects, for example their distance, angle, speed
 * or layer. Each step is a separate class that adds public fields to BaseEventCheckStep, and the
 * steps share no state. Nullable fields start as null, so code that reads them must allow for a
 * value that was never set.
 */
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

public class CheckDistanceStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;
    /// <summary>
    /// An object 3 units along the ground and 4 units up is 3 units away if this is true, but 5 if
    /// it is false.
    /// </summary>
    public bool ignoreHeightDistance = true;
    public EventFloat distance = new();
    public EventFloat? distance2;
}

public class CheckTransformStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public Needed needed;
    public TransformVectorOrigin origin;
    public bool useLocal;
    public bool useX;
    public VariableValueCheck checkX;
    public EventFloat? valueX;
    public EventFloat? valueX2;
}

public class CheckAngleStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;
    /// <summary>
    /// If true, compares the directions that both objects face; otherwise, how far the first must
    /// turn to face the second.
    /// </summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;
    public EventFloat? angle;
    public EventFloat? angle2;
}

public class CheckCombatantSpeedStep : BaseEventCheckStep
{
    public EventObjectSetting checkObject = new();
    public Needed needed;
    public ColumnFill speedType = ColumnFill.Horizontal;
    public VariableValueCheck checkType;
    public EventFloat? value;
    public EventFloat? value2;
}

public class CheckObjectNameStep : BaseEventCheckStep
{
    public bool checkTag;
    public StringValue name = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();
}

public class CheckObjectLayerStep : BaseEventCheckStep
{
    /// <summary>
    /// The fraction is cut off before the comparison, so 5.9 means layer 5.
    /// </summary>
    public EventFloat layer = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();
}

public class FoundObjectsCountStep : BaseEventCheckStep
{
    public StringValue? objectKey;
    public VariableValueCheck check;
    public bool globalObjects;
    public EventFloat? checkValue;
    public EventFloat? checkValue2;
}

public class HasPlayerControlStep : BaseEventCheckStep
{
    public EventObjectSetting onObject = new();
}

public class CheckComponentEnableStep : BaseEventCheckStep
{
    public string name = "";
    public EventObjectSetting onObject = new();

    public override void SetData(DataObject data)
    {
        // Without this call, the override would replace the base class's own loading of the data.
        base.SetData(data);
        // TODO older data: ignoreYDistance
    }
}
