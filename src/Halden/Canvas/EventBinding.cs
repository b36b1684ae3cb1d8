using System;
using System.Globalization;

namespace Halden;

/// <summary>What a bound method is given.</summary>
public enum BoundArgument
{
    None,

    /// <summary>What the control tells: its state, its value, its text.</summary>
    Value,

    /// <summary>The object of the control itself.</summary>
    Self,

    /// <summary>Another object of the scene.</summary>
    Object,
    Text, Number, WholeNumber, Switch,
}

/// <summary>A call that a scene file ties to a control.</summary>
[Stored]
public sealed class EventBinding
{
    public Script? target;

    /// <summary>Public or not.</summary>
    public string method = "";
    public BoundArgument argument;

    /// <summary>For <see cref="BoundArgument.Object"/>.</summary>
    public WorldObject? @object;

    /// <summary>A fixed text, number or "true".</summary>
    public string value = "";

    /// <summary>Calls what a file has tied to a control.</summary>
    internal static void Call(EventBinding[] bindings, Component control, object? value)
    {
        foreach (var binding in bindings)
            binding.Call(control, value);
    }

    private void Call(Component control, object? told)
    {
        if (!target.IsAlive())
            return;
        var found = argument == BoundArgument.None
            ? MethodCalls.Send(target, method)
            : MethodCalls.Send(target, method, Argument(control, told));
        if (!found)
            EngineLog.Warning($"\"{control.Name}\" is tied to {target.GetType().Name}.{method}, which doesn't exist or takes something else.");
    }

    private object? Argument(Component control, object? told) => argument switch
    {
        BoundArgument.Value => told,
        BoundArgument.Self => control.WorldObject,
        BoundArgument.Object => @object.IsAlive() ? @object : null,
        BoundArgument.Number => float.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number : 0f,
        BoundArgument.WholeNumber => int.TryParse(value, CultureInfo.InvariantCulture, out var whole) ? whole : 0,
        BoundArgument.Switch => value.Equals("true", StringComparison.OrdinalIgnoreCase),
        _ => value,
    };
}
