/*
 * Fill places one combatant of the active group far away from a block of enemies, which share its
 * only combatant type, and lets the world run before anything is measured. Frame then advances
 * this same world, so each call continues where the last one stopped.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>
/// Measures a frame in which enemies only walk towards a distant player. The cost may grow no faster than the number of enemies.
/// </summary>
[MemoryDiagnoser]
public class HunterBenchmark
{
    private World world = null!;

    [Params(25, 100)]
    public int Enemies;

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        var body = world.Add("Body");
        body.Transform.Position = new(0, -1000, 0);
        body.Add<MeshRenderer>();
        new ProjectBuilder()
            .With<MoveAIsSettings>(section => section.data = [new("Hunter")
            {
                // The range of 100000 exceeds the distance of about 50000 to the player.
                compAdd = true, useDetection = true, detection = [new() { range = new(100000) }], detectionRange = new(100000), hunting = new() { enabled = true },
            }])
            .With<CombatantsSettings>(section => section.data = [new("Hunter") { prefab = body, useMoveAI = true, noStatusDevelopment = true }])
            .With<BattleSettings>(section => section.useMoveAIRange = false)
            .With<GameControlsSettings>(section => section.playerControl.type = PlayerControlType.None)
            .Start(world);
        Tarv.Game.Running = true;
        Make(Tarv.Game.ActiveGroup, new(0, 0, 50000));
        // Places the enemies in rows of ten, 3 apart: number 27 stands at x = 21, z = 6.
        for (var i = 0; i < Enemies; i++)
            Make(new(1), new(i % 10 * 3, 0, i / 10 * 3));
        // Runs five seconds of game time, so that the start isn't part of the measurement.
        for (var i = 0; i < 300; i++)
            world.Step(1 / 60f);
    }

    private static void Make(Group group, Vector3 place)
    {
        var combatant = Tarv.Combatants.Create(0, group)!;
        combatant.Init();
        combatant.Spawn(place, setRotation: true);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public void Frame() => world.Step(1 / 60f);
}
