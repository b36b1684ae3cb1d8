using System;

namespace TarvFramework.Events.Steps;

[TarvNodeInfo("Value/Variable")]
public class ChangeGameVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableSetter change = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class CheckGameVariableStep : BaseEventCheckStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableCondition condition = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class ClearGameVariablesStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value/Variable")]
public class GameVariableForkStep : ForkStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public CheckVariableNextNode[] condition = [new()];

    protected override int BranchCount => condition.Length;

    protected override ref int Branch(int index) => ref condition[index].next;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Value")]
public class CheckValueStep : BaseEventCheckStep
{
    public EventFloat value = new();
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
