/*
 * Lets events write, delete and look up entries in the preferences, which are addressed by a text
 * key. The three steps that set a value evaluate key and value when they run, store the result and
 * then flush. The check step only reads, and hands its answer to its base class as a bool.
 */
using Halden;

namespace TarvFramework.Events.Steps;

public class SetStringPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public StringValue value = new();

    protected override void Run(BaseEvent baseEvent)
    {
        Preferences.SetText(key.GetValue(), value.GetValue());
        // The preferences are written to disk immediately, since a crash would otherwise undo the change.
        Preferences.Flush();
    }
}

public class SetIntPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    /// <summary>
    /// Evaluated with the running event, unlike the key, whose GetValue takes no argument.
    /// </summary>
    public EventInteger value = new();

    protected override void Run(BaseEvent baseEvent)
    {
        Preferences.SetInt(key.GetValue(), value.GetValue(baseEvent));
        // Has to come after SetInt: a flush before it would write the preferences without the new
        // value.
        Preferences.Flush();
    }
}

public class SetFloatPreferenceStep : BaseEventStep
{
    public StringValue key = new();
    public EventFloat value = new();

    protected override void Run(BaseEvent baseEvent)
    {
        Preferences.SetFloat(key.GetValue(), value.GetValue(baseEvent));
        // Comes last for the same reason as in the integer step: only a value that is already set
        // can be written.
        Preferences.Flush();
    }
}

public class RemovePreferenceStep : BaseEventStep
{
    /// <summary>
    /// If true, the key is neither evaluated nor used, and all preferences are deleted instead of
    /// one.
    /// </summary>
    public bool all;
    public StringValue key = new();

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            Preferences.DeleteAll();
        else
            Preferences.Delete(key.GetValue());
    }
}

public class HasPreferenceStep : BaseEventCheckStep
{
    public StringValue key = new();

    protected override bool Check(BaseEvent baseEvent) => Preferences.Has(key.GetValue());
}
