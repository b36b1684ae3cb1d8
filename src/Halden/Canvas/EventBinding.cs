using System;
using System.Globalization;

namespace Halden;

/// <summary>Which argument a bound method receives.</summary>
public enum BoundArgument
{
    None,

    /// <summary>The control's new value, such as the text of a field, or true for a toggle that is on now.</summary>
    Value,

    /// <summary>The object that the control belongs to.</summary>
    Self,

    /// <summary>An object of the scene: the one in the binding's field <c>object</c>.</summary>
    Object,
    Text, Number, WholeNumber, Switch,
}

/// <summary>A method that a scene file binds to a control, to be called when the player uses the control.</summary>
[Stored]
public sealed class EventBinding
{
    public Script? target;

    /// <summary>The name of the method to call on <see cref="target"/>. The method may be private.</summary>
    public string method = "";
    public BoundArgument argument;

    /// <summary>The object that the method receives; used only if <see cref="argument"/> is <see cref="BoundArgument.Object"/>.</summary>
    public WorldObject? @object;

    /// <summary>
    /// The constant that the method receives, written as text: a string, a number, or "true" or "false". Used only if
    /// <see cref="argument"/> is "Text", "Number", "WholeNumber" or "Switch".
    /// </summary>
    public string value = "";

    /// <summary>Calls the methods that a scene file has bound to a control.</summary>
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
            EngineLog.Warning($"\"{control.Name}\" can't call {target.GetType().Name}.{method}: there is no such method, or it takes other arguments.");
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
