using System;

namespace TarvFramework.Events.Steps;

public class SetStringPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public StringValue value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetIntPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public EventInteger value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetFloatPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RemovePreferenceStep : BaseEventStep
{
    public bool all;
    public StringValue key = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class HasPreferenceStep : BaseEventCheckStep
{
    public StringValue key = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
