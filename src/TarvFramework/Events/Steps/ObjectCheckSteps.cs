using System;

namespace TarvFramework.Events.Steps;

public enum TransformVectorOrigin { Position = 0, Rotation = 1, Scale = 2 }

[TarvEditorHelp("Check Distance"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
public class CheckDistanceStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;
    public bool ignoreHeightDistance = true;
    public EventFloat distance = new();
    public EventFloat? distance2;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignoreYDistance", ignoreHeightDistance);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Transform"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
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
    public bool useY;
    public VariableValueCheck checkY;
    public EventFloat? valueY;
    public EventFloat? valueY2;
    public bool useZ;
    public VariableValueCheck checkZ;
    public EventFloat? valueZ;
    public EventFloat? valueZ2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Angle"), TarvNodeInfo("Movement/Rotation", "Check/Movement")]
public class CheckAngleStep : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public VariableValueCheck check;
    public Needed needed;

    /// <summary>Compares where both look; otherwise where the first looks with where the second is.</summary>
    public bool direction;

    public HorizontalPlaneType horizontalPlane;
    public EventFloat angle = new();
    public EventFloat? angle2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Orientation"), TarvNodeInfo("Movement/Rotation", "Check/Movement")]
public class CheckOrientation : BaseEventCheckStep
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;
    public Needed needed;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Combatant Speed"), TarvNodeInfo("Movement/Movement", "Check/Movement")]
public class CheckCombatantSpeedStep : BaseEventCheckStep
{
    public EventObjectSetting checkObject = new();
    public Needed needed;
    public ColumnFill speedType = ColumnFill.Horizontal;
    public VariableValueCheck checkType;
    public EventFloat value = new();
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Object Name"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class CheckObjectNameStep : BaseEventCheckStep
{
    public bool checkTag;
    public StringValue name = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Object Layer"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class CheckObjectLayerStep : BaseEventCheckStep
{
    public EventFloat layer = new();
    public Needed needed;
    public EventObjectSetting checkObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Found Objects Count"), TarvNodeInfo("Game Object/Game Object", "Check/Game Object")]
public class FoundObjectsCountStep : BaseEventCheckStep
{
    public StringValue objectKey = new();
    public VariableValueCheck check;
    public bool globalObjects;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Player Control"), TarvNodeInfo("Game Object/Component", "Input", "Check/Game Object")]
public class HasPlayerControlStep : BaseEventCheckStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Component Enabled"), TarvNodeInfo("Game Object/Component", "Check/Game Object")]
public class CheckComponentEnableStep : BaseEventCheckStep
{
    public string name = "";
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
