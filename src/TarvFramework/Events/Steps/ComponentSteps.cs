using System;

namespace TarvFramework.Events.Steps;

public class AddComponentStep : BaseEventStep
{
    public string name = "";
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RemoveComponentStep : BaseEventStep
{
    public string name = "";
    public string onObject = "Target Object";
    public float timeBetween;
    public bool waitBetween = true;
    public bool allComponents;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class EnableComponentStep : BaseEventStep
{
    public string name = "";
    public string onObject = "Object";
    public float timeBetween;
    public bool waitBetween = true;
    public bool allComponents;
    public bool enable;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class EmitParticlesStep : BaseEventStep
{
    public bool emit;
    public EventFloat time = new();
    public string onObject = "Target Object";
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class AddControlComponentStep : BaseEventStep
{
    public string name = "";
    public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RemoveControlComponentStep : BaseEventStep
{
    public string name = "";
    public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class AddToItemBoxStep : BaseEventStep
{
    public bool all;
    public StringValue? name;
    public bool useAddType;
    public ItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeItemBoxIDStep : BaseEventStep
{
    public StringValue? boxID;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RemoveItemBoxDataStep : BaseEventStep
{
    public bool all;
    public StringValue? name;
    public bool empty;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: time
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
