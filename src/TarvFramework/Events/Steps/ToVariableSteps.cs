using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvNodeInfo("Value/Variable")]
public class VariableToVariableStep : BaseEventStep
{
    public GameVariableType type;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();
    public VariableOrigin targetOrigin = VariableOrigin.Global;
    public StringValue? targetSelectedKey;
    public bool targetUseObject = true;
    public EventObjectSetting? targetVariableObject;
    public string targetObjectID = "";
    public StringValue targetKey = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class FormulaToVariableStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public EventFloat initialValue = new();
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class FieldToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();
    public EventObjectSetting functionObject = new();

    /// <summary>The component's class, or the class of the static field.</summary>
    public string name = "";

    public bool isStatic;
    public GetFieldValue field = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class FunctionToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();
    public EventObjectSetting functionObject = new();

    /// <summary>The component's class, or the class of the static method.</summary>
    public string name = "";

    public bool isStatic;
    public CallMethod method = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Transform To Variable"), TarvNodeInfo("Movement/Movement", "Value/Variable")]
public class TransformToVariableStep : BaseEventStep
{
    public EventObjectSetting originObject = new();
    public bool useCenter;
    public TransformVectorOrigin valueOrigin;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool normalize;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Variable To Transform"), TarvNodeInfo("Movement/Movement", "Value/Variable")]
public class VariableToTransformStep : BaseEventStep
{
    public EventObjectSetting originObject = new();
    public TransformVectorOrigin valueOrigin;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class RaycastToVariableStep : BaseEventCheckStep, IStepUpdate
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool vector3Normalize;

    /// <summary>When nothing is hit, the ray's origin is stored.</summary>
    public bool failSetOrigin;

    /// <summary>Waits for a click or touch and casts the ray there.</summary>
    public bool useInput;

    public MouseTouchControl? mouseTouch;
    public bool wait;
    public EventFloat? time;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;
    public bool useMousePosition;
    public Vector3 originOffset;
    public bool ignoreUser;
    public EventObjectSetting? userObject;
    public Vector3 rayDirection = new(0, 0, 1);

    public bool Tick(float delta, BaseEvent baseEvent, ref int nextStep) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class InventoryToVariableStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int itemID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
