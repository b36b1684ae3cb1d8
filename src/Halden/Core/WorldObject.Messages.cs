namespace Halden;

public sealed partial class WorldObject
{
    /// <summary>
    /// Calls a method by name on each of the object's scripts that has such a method. Returns false, without
    /// logging anything, if no script has one.
    /// </summary>
    public bool Send(string method, params object?[] arguments)
    {
        var heard = false;
        foreach (var component in Parts.ToArray())
            if (component is Script { IsDestroyed: false } script)
                heard |= MethodCalls.Send(script, method, arguments);
        return heard;
    }

    /// <summary>Calls a method by name on all scripts of the object and its descendants that have such a method.</summary>
    public void Broadcast(string method, params object?[] arguments)
    {
        Send(method, arguments);
        foreach (var child in new System.Collections.Generic.List<Transform>(Transform.Children))
            child.WorldObject.Broadcast(method, arguments);
    }
}
