using System;
using System.Diagnostics;
using System.Linq;
using Halden;
using TarvFramework;

/// <summary>Measures how much time and memory a frame of a battle takes, in each battle system.</summary>
/// <remarks>The printed lines "waiting" measure only the updates of the combatants and the battle, while nobody acts. The lines
/// "fighting" measure whole frames. The column "hits" contains the hits per second among a hundred fighters.</remarks>
internal static class BattleCost
{
    private const int Frames = 400, Rounds = 3, Health = 1, MuchHealth = 100_000;
    private const float Step = 0.02f;

    /// <returns>1 if the cost of waiting grows much faster than the number of fighters, or if
    /// waiting allocates memory; otherwise 0.</returns>
    public static int Run()
    {
        var isGood = true;
        Console.WriteLine("µs per frame               10 fighters       100      1000    bytes   hits");
        foreach (var system in Enum.GetValues<BattleSystemType>())
            foreach (var fights in new[] { false, true })
            {
                // The first battle of each kind also compiles its code, so it doesn't count.
                Measure(system, 10, fights);
                var (few, many, most) = (Least(system, 10, fights), Least(system, 100, fights), Least(system, 1000, fights));
                Console.WriteLine($"{system,-12}{(fights ? "fighting" : "waiting"),-9}{few.Microseconds,17:0.0}{many.Microseconds,10:0.0}{most.Microseconds,10:0.0}{most.Bytes,9}{many.Hits,7:0}");
                // Ten times as many fighters may take twenty times as long, since a thousand no longer
                // fit into the processor's nearest cache.
                isGood &= fights || most.Microseconds < 20 * many.Microseconds && most.Bytes == 0;
            }
        return isGood ? 0 : 1;
    }

    /// <summary>Returns the quickest of several measurements, since everything else that the machine does only adds time.</summary>
    private static (double Microseconds, long Bytes, double Hits) Least(BattleSystemType system, int fighters, bool fights) =>
        Enumerable.Range(0, Rounds).Select(_ => Measure(system, fighters, fights)).Min();

    private static (double Microseconds, long Bytes, double Hits) Measure(BattleSystemType system, int fighters, bool fights)
    {
        using var world = World.Create();
        Begin(world, system, fighters, fights);
        for (var i = 0; i < 100; i++)
            world.Step(Step);
        var times = new double[Frames];
        var health = HealthOfAll();
        Tick(world, fights);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Tick(world, fights);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return (fights ? times.Average() : times[Frames / 2], allocated / Frames, (health - HealthOfAll()) / (Frames * Step));
    }

    private static int HealthOfAll() => Tarv.Game.Combatants.GetAll().Sum(static fighter => fighter.Status[Health].GetValue());

    private static void Tick(World world, bool fights)
    {
        if (fights)
        {
            world.Step(Step);
            return;
        }
        Tarv.Game.Combatants.Tick();
        Tarv.Battle.Tick();
    }

    /// <summary>
    /// Starts a battle. If the fighters only wait, the player stands alone against all others. If they fight, both sides are equally large.
    /// </summary>
    private static void Begin(World world, BattleSystemType system, int fighters, bool fights)
    {
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Most health") { maxValue = MuchHealth },
                new("Health") { type = StatusValueType.Consumable, deathOn = StatusValueDeathType.OnMinimum, startSetIn = ValueSetter.Percent },
            ])
            .With<AbilitiesSettings>(section => section.data = [Cut()])
            .With<CombatantsSettings>(section => section.data =
                [new("Fighter") { aiControlled = true, aiControlledPlayer = fights, aiStartBlocked = false, aiTimeout = fights ? 1 : float.MaxValue, noStatusDevelopment = true, startValue = [MuchHealth, 100] }])
            .With<BattleTextsSettings>(section => section.showInfo = false)
            .With<BattleSystemSettings>(section =>
            {
                foreach (var thinking in new BaseBattle[] { section.turnBased, section.activeTime, section.phase })
                    thinking.aiDecisionTime = fights ? new() : new() { minTime = new(float.MaxValue), maxTime = new(float.MaxValue) };
                // Without this line, the battle would wait for a player to choose who acts next.
                section.phase.combatantChoice.useCombatantChoice = false;
                section.activeTime.initialValueTime = fights ? 100 : 0.001f;
            })
            .Start(world);
        Tarv.Game.Running = true;
        var enemies = new Group(1);
        Tarv.Control.SetInBattle(1);
        Tarv.Battle.SetType(system);
        for (var i = 0; i < fighters; i++)
        {
            var fighter = Tarv.Combatants.Create(0, i == 0 || fights && i % 2 == 0 ? Tarv.Game.ActiveGroup : enemies)!;
            fighter.Init();
            fighter.SpawnedObject = world.Add();
            Tarv.Battle.Join(fighter);
        }
        Tarv.Battle.StartBattle(canEscape: true);
    }

    /// <summary>Returns an ability that takes 1 health from an enemy, so that the lost health is the number of hits.</summary>
    private static Ability Cut()
    {
        var cut = new Ability("Cut");
        cut.level[0].active = new()
        {
            targetSettings = new() { targetType = TargetType.Enemy },
            targetChange = new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = 1 }] },
        };
        return cut;
    }
}
