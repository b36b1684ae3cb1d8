/*
 * Declares the settings of two independent event steps, one built around a ray and one around an
 * inventory item, which repeat the same group of fields for the variable's origin, key and object.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class RaycastToVariableStep : BaseEventStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: `Global`
    public StringValue? selectedKey;
    public bool useObject = true;
    /// <summary>
    /// Null after construction although useObject starts as true, so code that reads the pair must
    /// allow for a missing setting.
    /// </summary>
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool vector3Normalize;
    public bool failSetOrigin;
    public bool useInput;
    public MouseTouchControl? mouseTouch;
    public bool wait;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;
    public bool useMousePosition;
    public Vector3 originOffset;
    public bool ignoreUser;
    public EventObjectSetting? userObject;
    /// <summary>
    /// Starts as a vector of length 1 along the positive z axis.
    /// </summary>
    public Vector3 rayDirection = new(0, 0, 1);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class InventoryToVariableStep : BaseEventStep
{
    /// <summary>
    /// Created anew for each step, so it has a value from the start, unlike fromObject.
    /// </summary>
    public EventObjectSetting usedObject = new();
    public FormulaStatusOrigin origin = new(); // TODO starts as: `Global`
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public ItemDropType type;
    /// <summary>
    /// The attribute always names the item data type, whatever the field type holds, because
    /// attribute arguments are compile-time constants.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: wait, time, id, usedObject
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
