using System;
using System.Collections.Generic;
using System.Diagnostics;
using Halden;

/// <summary>
/// Measures how long a frame of the first duel takes without a window. The printed line "after drawing" comes nearest to a real
/// game, where drawing pushes the game's data out of the processor's caches.
/// </summary>
internal static class DuelCost
{
    private const int Frames = 300, Rounds = 6;

    /// <summary>
    /// Data that is written between the frames to push everything else out of the processor's caches. It is larger than any cache.
    /// </summary>
    private static readonly byte[] others = new byte[64 << 20];

    private static readonly (string Name, string[] Components)[] parts =
    [
        ("the whole frame", []),
        ("bones and clips", ["StateAnimator"]),
        ("bodies on the ground", ["CharacterMover"]),
        ("the framework's tick", ["TarvHandler"]),
        ("move AI", ["MoveAIComponent"]),
        ("fighters' scripts", ["TarvtoPrefabmessageHanler", "LookUpEnemysCS", "FightingSteps", "FighterMovement", "Patience", "Watchfulness", "GreatCut", "EnemyAnimationController", "CNCameraRelativeSetup", "BladeTrail", "BladeContact"]),
        ("the sword zone", ["SwipeAttack", "InkBrush"]),
        ("particles", ["ParticleSystem"]),
        ("canvas", ["Canvas"]),
    ];

    public static void Run()
    {
        var least = new double[parts.Length];
        Array.Fill(least, double.PositiveInfinity);
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < parts.Length; i++)
                least[i] = Math.Min(least[i], Measure(parts[i].Components));
        var cold = double.PositiveInfinity;
        for (var round = 0; round < Rounds; round++)
            cold = Math.Min(cold, Measure([], isCold: true));
        Console.WriteLine($"{"after drawing",-24}{cold,8:0} µs");
        Console.WriteLine($"{parts[0].Name,-24}{least[0],8:0} µs");
        for (var i = 1; i < parts.Length; i++)
            Console.WriteLine($"{parts[i].Name,-24}{least[0] - least[i],8:0} µs");
    }

    /// <summary>
    /// Returns how long a frame takes while components of the given types are disabled, in microseconds. This is the lower
    /// quartile of all frames, so that interruptions by other programs don't count.
    /// </summary>
    /// <param name="isCold">Whether to fill the processor's caches with other data before each frame.</param>
    private static double Measure(string[] components, bool isCold = false)
    {
        using var world = World.Create(new WorldSettings { Width = 1280, Height = 720, Seed = 1, ContentFolder = ContentFolder.Find() });
        Scenes.Load("level1");
        world.Step(0.02f);
        EngineObject.Destroy(world.Find("Opening"));
        // After these frames, the ronin has come near and the duel has begun.
        for (var i = 0; i < 240; i++)
            world.Step(1 / 60f);
        foreach (var component in world.FindAll<Component>())
            if (Array.IndexOf(components, component.GetType().Name) >= 0)
                component.Enabled = false;
        var times = new List<double>();
        for (var i = 0; i < Frames; i++)
        {
            if (isCold)
                others.AsSpan().Fill((byte)i);
            var start = Stopwatch.GetTimestamp();
            world.Step(1 / 60f);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        times.Sort();
        return times[Frames / 4];
    }
}
