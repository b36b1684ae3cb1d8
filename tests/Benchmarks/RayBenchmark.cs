/*
 * Casts a fixed set of random rays through a fixed set of random colliders and counts the hits.
 * Fill builds both before the measurement, once for each of the four combinations of parameters,
 * and Cast only reads them.
 */
using System;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halden;

/// <summary>
/// Measures how long it takes to cast rays through randomly placed colliders. Twice as many rays
/// or colliders may take at most twice as long.
/// </summary>
[MemoryDiagnoser]
public class RayBenchmark
{
    private World world = null!;
    private Ray[] rays = [];

    [Params(1000, 4000)]
    public int Rays;

    [Params(500, 2000)]
    public int Colliders;

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        // The fixed seed gives the same colliders and rays in each run, which keeps results
        // comparable.
        var chance = new Random(1);
        Vector3 Somewhere() => new(chance.NextSingle() * 100 - 50, chance.NextSingle() * 5, chance.NextSingle() * 100 - 50);
        for (var i = 0; i < Colliders; i++)
        {
            var thing = world.Add();
            thing.Transform.Position = Somewhere();
            // The shapes take turns: 500 colliders are 167 boxes, 167 spheres and 166 capsules.
            if (i % 3 == 0)
                thing.Add<BoxCollider>();
            else if (i % 3 == 1)
                thing.Add<SphereCollider>();
            else
                thing.Add<CapsuleCollider>();
        }
        rays = new Ray[Rays];
        for (var i = 0; i < Rays; i++)
            rays[i] = new Ray(Somewhere(), Somewhere() - Somewhere());
        world.Step(0.02f);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public int Cast()
    {
        var met = 0;
        foreach (var ray in rays)
            if (Physics.Cast(ray, out _))
                met++;
        // Returning the count keeps the casts from being optimised away as unused work.
        return met;
    }
}
