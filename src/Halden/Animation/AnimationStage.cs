using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;

namespace Halden;

/// <summary>Moves clips, state machines, limb goals and timelines on.</summary>
internal sealed class AnimationStage(World world)
{
    private static readonly ConcurrentDictionary<(Type, string), Action<Component, float>?> writers = new();

    private readonly List<ClipPlayer> players = [];
    private readonly List<StateAnimator> animators = [];
    private readonly List<TimelinePlayer> timelines = [];
    private readonly List<TimelinePlayer> timelinesNow = [];
    private readonly List<ClipPlayer> playersNow = [];
    private readonly List<StateAnimator> animatorsNow = [];

    public void Enter(ClipPlayer player) => players.Add(player);
    public void Leave(ClipPlayer player) => players.Remove(player);
    public void Enter(StateAnimator animator) => animators.Add(animator);
    public void Leave(StateAnimator animator) => animators.Remove(animator);
    public void Enter(TimelinePlayer timeline) => timelines.Add(timeline);
    public void Leave(TimelinePlayer timeline) => timelines.Remove(timeline);

    public void Run()
    {
        var seconds = world.Time.Delta;
        playersNow.AddRange(players);
        foreach (var player in playersNow)
            if (player.Live)
                player.Run(seconds);
        playersNow.Clear();
        animatorsNow.AddRange(animators);
        foreach (var animator in animatorsNow)
            if (animator.Live)
                animator.Run(seconds);
        animatorsNow.Clear();
        timelinesNow.AddRange(timelines);
        foreach (var timeline in timelinesNow)
            if (timeline.Live)
                timeline.Run(seconds);
        timelinesNow.Clear();
    }

    /// <summary>Calls the events of a clip on the animated object or, if nothing there handles them, on the nearest ancestor that does.</summary>
    internal static void Tell(WorldObject animated, List<ClipEvent> fired)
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

    /// <summary>Compiled, since reflection would pack the number into an object in every frame. None for what is no number field.</summary>
    private static Action<Component, float>? WriterOf(Type type, string name)
    {
        var field = type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        if (field?.FieldType != typeof(float))
            return null;
        var (component, value) = (Expression.Parameter(typeof(Component)), Expression.Parameter(typeof(float)));
        var write = Expression.Assign(Expression.Field(Expression.Convert(component, type), field), value);
        return Expression.Lambda<Action<Component, float>>(write, component, value).Compile();
    }
}
