using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// The settings for the component that moves an object. The names of its class and its methods are needed
/// only if the game itself defines the component.
/// </summary>
/// <param name="Adds">Whether the component is added if the object doesn't have it.</param>
internal readonly record struct MoverChoice(
    MoveComponentType Type, bool Adds, string Name, string SpeedMethod, string PositionMethod, string StopMethod);

/// <summary>
/// Moves an object with the component that a <see cref="MoverChoice"/> describes. Remembers the component after finding or adding it.
/// </summary>
internal sealed class NamedMover(WorldObject body)
{
    private SimpleMove? simple;
    private NavigationAgent? agent;

    // The component of the game's own class that moves the object, and its methods for setting the speed, setting the
    // destination and stopping. Null if the object moves in another way.
    private Component? custom;
    private MethodInfo? setSpeed;
    private MethodInfo? setPosition;
    private MethodInfo? stop;
    private bool hasComplained;

    /// <summary>Finds the component that moves the object, or adds it if the settings say so.</summary>
    public void Prepare(MoverChoice choice)
    {
        if (choice.Type == MoveComponentType.Default)
            simple = Find(simple, choice);
        else if (choice.Type == MoveComponentType.NavigationAgent)
            FindAgent(choice);
        else if (choice.Type == MoveComponentType.Custom && choice.Name != "" && !custom.IsAlive())
            FindCustom(choice);
    }

    private T? Find<T>(T? known, MoverChoice choice) where T : Component, new() => known.Alive()
        ?? ComponentHelper.GetInFigure<T>(body) ?? (choice.Adds ? body.Add<T>() : null);

    private void FindAgent(MoverChoice choice)
    {
        if (agent.IsAlive())
            return;
        agent = Find(agent, choice);
        if (!agent.IsAlive() || agent.IsOnMesh)
            return;
        // An agent looks for the navigation mesh only at the moment when it is enabled, so it is disabled and enabled again.
        agent.Enabled = false;
        agent.Enabled = true;
    }

    private void FindCustom(MoverChoice choice)
    {
        var (types, name) = (Tarv.Core.TypeHandler, choice.Name);
        if (types.GetType(name, typeof(Component)) is not { } type)
            return;
        custom = ComponentHelper.GetInFigure(body, name) ?? (choice.Adds ? ComponentHelper.Add(body, name) : null);
        setSpeed = types.GetMethod(type, choice.SpeedMethod, typeof(float));
        setPosition = types.GetMethod(type, choice.PositionMethod, typeof(Vector3));
        stop = types.GetMethod(type, choice.StopMethod);
    }

    /// <summary>Starts to move the object to a position. Returns false if the object has no component that can move it.</summary>
    /// <param name="speed">The speed, in units per second.</param>
    public bool MoveTo(MoverChoice choice, float speed, Vector3 position)
    {
        Prepare(choice);
        switch (choice.Type)
        {
            case MoveComponentType.Default when simple.IsAlive():
                simple.MoveTo(speed, position);
                return true;
            case MoveComponentType.NavigationAgent when agent.IsAlive():
                (agent.Speed, agent.Destination, agent.IsStopped) = (speed, position, false);
                return true;
            case MoveComponentType.Custom when custom.IsAlive():
                Call(setSpeed, speed);
                Call(setPosition, position);
                return setPosition != null;
            default:
                Complain(choice);
                return false;
        }
    }

    private void Complain(MoverChoice choice)
    {
        if (hasComplained)
            return;
        hasComplained = true;
        var missing = choice.Type switch
        {
            MoveComponentType.Default => nameof(SimpleMove),
            MoveComponentType.NavigationAgent => nameof(NavigationAgent),
            _ => choice.Name,
        };
        EngineLog.WarningOnce($"\"{body.Name}\" can't walk, because it has no {missing}: add one to its template, or set \"compAdd\" beside \"compType\" to true.");
    }

    public void Stop(MoverChoice choice)
    {
        Prepare(choice);
        if (choice.Type == MoveComponentType.Default)
            simple.Alive()?.Stop();
        else if (choice.Type == MoveComponentType.NavigationAgent)
            agent.Alive()?.IsStopped = true;
        else if (choice.Type == MoveComponentType.Custom)
            Call(stop);
    }

    private void Call(MethodInfo? method, params object[] arguments)
    {
        if (method == null || !custom.IsAlive())
            return;
        try
        {
            method.Invoke(custom, arguments);
        }
        catch (TargetInvocationException error)
        {
            EngineLog.Warning($"{body.Name} can't be moved by its component {custom.GetType().Name}, since {method.Name} failed: {error.InnerException}");
        }
    }
}
