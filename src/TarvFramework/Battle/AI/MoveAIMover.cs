/*
 * Turns the commands to move and to stop into calls on one of three kinds of component, chosen by
 * compType. MoveTo and Stop both run Prepare first, so the component is found on demand and then
 * kept in a field while it is alive. The two known kinds are driven directly, the custom one by
 * reflection through the methods that FindCustom looks up by name. If no component is found, a
 * command does nothing.
 */
using System;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>What actually moves a combatant's object, as its move AI names it; looked for once, and added where the data asks.</summary>
internal sealed class MoveAIMover(WorldObject body)
{
    private SimpleMove? simple;
    private NavigationAgent? agent;

    // A component of somebody else's, and its methods.
    private Component? custom;
    private MethodInfo? setSpeed;
    private MethodInfo? setPosition;
    private MethodInfo? stop;

    public void Prepare(MoveAISetting settings)
    {
        if (settings.compType == MoveComponentType.Default)
            simple = Find(simple, settings);
        else if (settings.compType == MoveComponentType.NavigationAgent)
            FindAgent(settings);
        else if (settings.compType == MoveComponentType.Custom && settings.compName != "" && !custom.IsAlive())
            FindCustom(settings);
    }

    /// <summary>
    /// Tries the known component, then the whole hierarchy from its root down, and only then adds
    /// one, to body itself and not to the root.
    /// </summary>
    private T? Find<T>(T? known, MoveAISetting settings) where T : Component, new() => known.Alive()
        ?? body.Transform.Root.WorldObject.InChildren<T>() ?? (settings.compAdd ? body.Add<T>() : null);

    private void FindAgent(MoveAISetting settings)
    {
        // Leaves before the restart below, which would otherwise run on every command while the
        // agent is off the mesh.
        if (agent.IsAlive())
            return;
        agent = Find(agent, settings);
        if (!agent.IsAlive() || agent.IsOnMesh)
            return;
        // It looks for the mesh when it is switched on.
        agent.Enabled = false;
        agent.Enabled = true;
    }

    private void FindCustom(MoveAISetting settings)
    {
        var (types, name) = (Tarv.Core.TypeHandler, settings.compName);
        if (types.GetType(name, typeof(Component)) is not { } type)
            return;
        custom = ComponentHelper.GetInChildren(body.Transform.Root.WorldObject, name) ?? (settings.compAdd ? ComponentHelper.Add(body, name) : null);
        setSpeed = types.GetMethod(type, settings.compSpeedMethod, typeof(float));
        setPosition = types.GetMethod(type, settings.compPositionMethod, typeof(Vector3));
        stop = types.GetMethod(type, settings.compStopMethod);
    }

    public void MoveTo(MoveAISetting settings, float speed, Vector3 position)
    {
        Prepare(settings);
        if (settings.compType == MoveComponentType.Default)
            simple.Alive()?.MoveTo(speed, position);
        else if (settings.compType == MoveComponentType.NavigationAgent && agent.IsAlive())
            (agent.Speed, agent.Destination, agent.IsStopped) = (speed, position, false);
        else if (settings.compType == MoveComponentType.Custom)
        {
            // The speed goes first, so that it is already set when the position method starts the
            // movement.
            Call(setSpeed, speed);
            Call(setPosition, position);
        }
    }

    public void Stop(MoveAISetting settings)
    {
        Prepare(settings);
        if (settings.compType == MoveComponentType.Default)
            simple.Alive()?.Stop();
        else if (settings.compType == MoveComponentType.NavigationAgent)
            agent.Alive()?.IsStopped = true;
        else if (settings.compType == MoveComponentType.Custom)
            Call(stop);
    }

    private void Call(MethodInfo? method, params object[] arguments)
    {
        // A null method is skipped, so the component can do without one of the three.
        if (method == null || !custom.IsAlive())
            return;
        try
        {
            method.Invoke(custom, arguments);
        }
        catch (TargetInvocationException error)
        {
            // Invoke wraps what the called method throws, so the real error is the inner one. It
            // is only logged, and a failed speed call still lets the position call follow.
            EngineLog.Warning($"{custom.GetType().Name}.{method.Name} failed: {error.InnerException}");
        }
    }
}
