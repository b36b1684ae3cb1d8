using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;

namespace Halden;

/// <summary>Advances all clips, state machines, limb goals and timelines every frame.</summary>
internal sealed class AnimationStage(World world)
{
    private static readonly ConcurrentDictionary<(Type, string), Action<Component, float>?> writers = new();

    public RunningParts<ClipPlayer> Players { get; } = new(static (player, seconds) => player.Run(seconds));
    public RunningParts<StateAnimator> Animators { get; } = new(static (animator, seconds) => animator.Run(seconds));
    public RunningParts<TimelinePlayer> Timelines { get; } = new(static (timeline, seconds) => timeline.Run(seconds));

    public void Run()
    {
        Players.Run(world.Time.Delta);
        Animators.Run(world.Time.Delta);
        Timelines.Run(world.Time.Delta);
    }

    /// <summary>
    /// Calls the methods of a clip's events on the animated object. If nothing there has such a method, calls it on the
    /// nearest ancestor that has it. Then empties the list.
    /// </summary>
    internal static void FireEvents(WorldObject animated, List<ClipEvent> fired)
    {
        for (var i = 0; i < fired.Count; i++)
        {
            var arguments = fired[i].Arguments;
            for (var at = animated.Transform; at != null; at = at.Parent)
                if (at.WorldObject.Send(fired[i].method, arguments))
                    break;
        }
        fired.Clear();
    }

    internal static void MoveField(WorldObject animated, FieldTrack track, float time)
    {
        if (animated.Get(track.component) is { } component)
            writers.GetOrAdd((component.GetType(), track.field), static key => WriterOf(key.Item1, key.Item2))?.Invoke(component, track.curve.At(time));
    }

    /// <summary>
    /// Returns a method that writes a field or property of a component, or null if the component has no float with
    /// that name. Compiled, since reflection would allocate.
    /// </summary>
    private static Action<Component, float>? WriterOf(Type type, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // Files name the stored field, such as "range". If there is also a property "Range", the property is set instead,
        // because its setter may do more than change the field.
        var property = type.GetProperty(char.ToUpperInvariant(name[0]) + name[1..], any);
        MemberInfo? member = property is { CanWrite: true } ? property : type.GetField(name, any);
        if (member == null)
            return null;
        var (component, value) = (Expression.Parameter(typeof(Component)), Expression.Parameter(typeof(float)));
        var target = Expression.MakeMemberAccess(Expression.Convert(component, type), member);
        if (target.Type != typeof(float))
            return null;
        var write = Expression.Assign(target, value);
        return Expression.Lambda<Action<Component, float>>(write, component, value).Compile();
    }
}

/// <summary>
/// All enabled components of one type. <see cref="Run"/> goes through a copy of the list, since
/// components may switch each other on and off.
/// </summary>
internal sealed class RunningParts<T>(Action<T, float> run) where T : Component
{
    private readonly List<T> all = [];
    private readonly List<T> runningNow = [];

    public void Add(T part) => all.Add(part);

    public void Remove(T part) => all.Remove(part);

    public void Run(float seconds)
    {
        runningNow.AddRange(all);
        foreach (var part in runningNow)
            if (part.Live)
                Safely.Run(part, (run, part, seconds), static call => call.run(call.part, call.seconds));
        runningNow.Clear();
    }
}
