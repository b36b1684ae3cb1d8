/*
 * Declares the settings of two event steps that link an object's transform with a variable. Both
 * describe the variable by origin, selectedKey, useObject, fromObject, objectID and key, starting
 * from the global origin. Execute throws NotImplementedException in both.
 */
using System;

namespace TarvFramework.Events.Steps;

public class TransformToVariableStep : BaseEventStep
{
    public EventObjectSetting originObject = new();
    /// <summary>
    /// Off by default, as is normalize.
    /// </summary>
    public bool useCenter;
    public TransformVectorOrigin valueOrigin;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    /// <summary>
    /// With the default Set, a stored vector is replaced, not combined.
    /// </summary>
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool normalize;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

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
