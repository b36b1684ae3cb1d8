namespace Halden;

public sealed partial class WorldObject
{
    /// <summary>
    /// Calls a method by name on every script of the object that has it. Returns false, without logging anything, if none has it.
    /// </summary>
    public bool Send(string method, params object?[] arguments)
    {
        var heard = false;
        foreach (var component in Parts.ToArray())
            if (component is Script { IsDestroyed: false } script)
                heard |= MethodCalls.Send(script, method, arguments);
        return heard;
    }

    /// <summary>Calls a method by name on every script of the object and its descendants.</summary>
    public void Broadcast(string method, params object?[] arguments)
    {
        Send(method, arguments);
        foreach (var child in new System.Collections.Generic.List<Transform>(Transform.Children))
            child.WorldObject.Broadcast(method, arguments);
    }
}
