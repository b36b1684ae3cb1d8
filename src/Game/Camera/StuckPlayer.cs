using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to the player on his journey: finds out what stops him while he tries to walk on.</summary>
public class StuckPlayer : Script
{
    /// <summary>
    /// Maximum distance between the player and a thing against which he pushes, in metres. Invisible borders stop him up to a metre before
    /// some things.
    /// </summary>
    private const float TouchDistance = 1.6f;

    /// <summary>How long the player has to push until he counts as stuck, in seconds.</summary>
    private const float MinPushTime = 0.2f;

    /// <summary>
    /// How long the player still counts as stuck when he walks again, in seconds. Otherwise, things would flicker while he slides along them.
    /// </summary>
    private const float LingerTime = 0.3f;

    /// <summary>Minimum speed of a player whom nothing stops, in metres per second.</summary>
    private const float MinSpeed = 1;

    /// <summary>Half the player's width, and the heights of his knees and his eyes, in metres.</summary>
    private const float HalfWidth = 0.25f, KneeHeight = 0.45f, EyeHeight = 1.5f;

    /// <summary>The objects that stop the player, or that are right behind the border that stops him.</summary>
    private readonly List<Transform> obstacles = [];

    private Vector3 last;

    /// <summary>How long the player has pushed, up to <see cref="MinPushTime"/>, or less if he has walked since, in seconds.</summary>
    private float pushed;

    private bool isStuck;

    /// <summary>The component of the present player; null if he has none.</summary>
    internal static StuckPlayer? Current => Tarv.Initialized ? Tarv.Game.GetPlayer().Alive()?.Get<StuckPlayer>() : null;

    /// <summary>Returns whether an object or one of its parts stops the player.</summary>
    internal bool IsStoppedBy(Transform thing)
    {
        foreach (var obstacle in obstacles)
            if (obstacle.IsBelow(thing))
                return true;
        return false;
    }

    protected override void LateInFrame()
    {
        var player = Transform.Position;
        var isStopped = Tarv.Control is { Blocked: false, InEvent: false } && Walker.IsSteering && Vector3.Distance(player, last) < MinSpeed * Clock.Delta;
        last = player;
        pushed = Math.Clamp(pushed + (isStopped ? Clock.Delta : -Clock.Delta * MinPushTime / LingerTime), 0, MinPushTime);
        isStuck = isStuck ? pushed > 0 : pushed == MinPushTime;
        obstacles.Clear();
        if (isStuck)
            for (var side = -1; side <= 1; side++)
            {
                FindObstacles(side * HalfWidth, KneeHeight);
                FindObstacles(side * HalfWidth, EyeHeight);
            }
    }

    private void FindObstacles(float right, float height)
    {
        var from = Transform.Position + Transform.Right * right + Vector3.UnitY * height;
        // Without a mask, the ray would ignore the layer that contains many small things.
        foreach (var hit in Physics.CastAll(from, Transform.Forward, TouchDistance, ~(1 << WorldObject.Layer)))
            obstacles.Add(hit.Transform);
    }
}
