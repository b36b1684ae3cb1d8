using Halden;

namespace TarvFramework.Events.Steps;

public class SetStringPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public StringValue value = new();

    public override void Execute(BaseEvent baseEvent)
    {
        Preferences.SetText(key.GetValue(), value.GetValue());
        // The preferences are written to disk immediately, since a crash would otherwise undo the change.
        Preferences.Flush();
        baseEvent.StepFinished(next);
    }
}

public class SetIntPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public EventInteger value = new();

    public override void Execute(BaseEvent baseEvent)
    {
        Preferences.SetInt(key.GetValue(), value.GetValue(baseEvent));
        Preferences.Flush();
        baseEvent.StepFinished(next);
    }
}

public class SetFloatPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent)
    {
        Preferences.SetFloat(key.GetValue(), value.GetValue(baseEvent));
        Preferences.Flush();
        baseEvent.StepFinished(next);
    }
}

public class RemovePreferenceStep : BaseEventStep
{
    public bool all;
    public StringValue key = new();

    public override void Execute(BaseEvent baseEvent)
    {
        if (all)
            Preferences.DeleteAll();
        else
            Preferences.Delete(key.GetValue());
        baseEvent.StepFinished(next);
    }
}

public class HasPreferenceStep : BaseEventCheckStep
{
    public StringValue key = new();

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(Preferences.Has(key.GetValue()) ? next : nextFail);
}
