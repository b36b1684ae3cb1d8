using System;
using System.Diagnostics;
using Halden;
using Support;
using TarvFramework;

/// <summary>
/// What a frame of a battle costs under each system, while somebody thinks and all the others wait or fill their time bars:
/// the combatants and the battle, without the scene. It should grow in proportion to the combatants and allocate nothing.
/// </summary>
internal static class BattleCost
{
    private const int Frames = 400;

    /// <returns>1 when a system does not grow in proportion, or allocates.</returns>
    public static int Run()
    {
        var isGood = true;
        Console.WriteLine("µs per frame       10 fighters       100      1000    bytes");
        foreach (var system in Enum.GetValues<BattleSystemType>())
        {
            var (few, _) = Measure(system, 10);
            var (many, _) = Measure(system, 100);
            var (most, bytes) = Measure(system, 1000);
            Console.WriteLine($"{system,-16}{few,14:0.0}{many,10:0.0}{most,10:0.0}{bytes,9}");
            // A thousand no longer fit the nearest cache, which is none of the battle's fault.
            isGood &= most < 20 * many && bytes == 0;
        }
        return isGood ? 0 : 1;
    }

    /// <summary>The median frame, and what all of them have allocated.</summary>
    private static (double Microseconds, long Bytes) Measure(BattleSystemType system, int fighters)
    {
        using var world = World.Create();
        Begin(world, system, fighters);
        for (var i = 0; i < 100; i++)
            world.Step(0.02f);
        var times = new double[Frames];
        Tick();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Tick();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return (times[Frames / 2], allocated);
    }

    private static void Tick()
    {
        Tarv.Game.Combatants.Tick();
        Tarv.Battle.Tick();
    }

    private static void Begin(World world, BattleSystemType system, int fighters)
    {
        new ProjectBuilder()
            .With<CombatantsSettings>(section => section.data = [new("Fighter") { aiTimeout = float.MaxValue }])
            .With<BattleSystemSettings>(section =>
            {
                foreach (var thinking in new BaseBattle[] { section.turnBased, section.activeTime, section.phase })
                    thinking.aiDecisionTime = new() { minTime = new(float.MaxValue), maxTime = new(float.MaxValue) };
                section.activeTime.initialValueTime = 0.001f;
            })
            .Start(world);
        Tarv.Game.Running = true;
        var enemies = new Group(1);
        Tarv.Control.SetInBattle(1);
        Tarv.Battle.SetType(system);
        for (var i = 0; i < fighters; i++)
        {
            var fighter = Tarv.Combatants.Create(0, i == 0 ? Tarv.Game.ActiveGroup : enemies)!;
            fighter.Init();
            fighter.SpawnedObject = world.Add();
            Tarv.Battle.Join(fighter);
        }
        Tarv.Battle.StartBattle(canEscape: true);
    }
}
