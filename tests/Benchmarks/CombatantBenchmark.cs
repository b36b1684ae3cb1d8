/*
 * Fills a world with a chosen number of combatants that idle, carry effects or fight, and then
 * measures single steps of that world. BenchmarkDotNet calls Fill before the measurements of each
 * method and combination of parameters, and Fill leaves the world and the combatants in fields for
 * the measured methods. All steps of a run continue the same world, so its state carries over from
 * one measured frame to the next.
 */
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>Measures a frame of a game with many combatants. The cost may grow no faster than their number, and nothing may be allocated.</summary>
[MemoryDiagnoser]
public class CombatantBenchmark
{
    private World world = null!;
    private Combatant[] combatants = [];

    [Params(10, 100, 1000)]
    public int Count;

    [Params(State.Idle, State.Affected, State.Fighting)]
    public State Do;

    public enum State { Idle, Affected, Fighting }

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        var effects = new StatusEffectSetting[10];
        // The duration is far longer than the measured frames last, so that the number of effects
        // stays the same.
        for (var i = 0; i < effects.Length; i++)
            effects[i] = new($"Effect {i}") { endAfter = EndAfterType.Time, endAfterDuration = new(1e6f) };
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
                [new("Most health"), new("Health") { type = StatusValueType.Consumable, deathOn = StatusValueDeathType.OnMinimum }])
            .With<StatusEffectsSettings>(section => section.data = effects)
            .With<CombatantsSettings>(section => section.data = [new("Foe") { noStatusDevelopment = true, startValue = [100, 100], autoStartBattles = false }])
            .Start(world);
        Tarv.Game.Running = true;
        combatants = new Combatant[Count];
        for (var i = 0; i < Count; i++)
        {
            var combatant = combatants[i] = Tarv.Combatants.Create(0, new Group(1))!;
            combatant.Init();
            combatant.SpawnedObject = world.Add($"Foe {i}").Add<MeshRenderer>().WorldObject;
            // Places rows of 30 with a distance of 2. Both divisions are between integers: number
            // 31 stands at x = 2, z = 2.
            combatant.SpawnedObject.Transform.Position = new(i % 30 * 2, 0, i / 30 * 2);
            for (var effect = 0; effect < 10 && Do == State.Affected; effect++)
                combatant.Status.AddEffect(effect, combatant, force: true);
        }
        if (Do == State.Fighting)
        {
            Tarv.Control.SetInBattle(1);
            Tarv.Battle.SetType(BattleSystemType.RealTime);
            foreach (var combatant in combatants)
                Tarv.Battle.Join(combatant);
            Tarv.Battle.StartBattle(canEscape: true);
        }
        // Runs the first frames here, so that work that is done only at the start isn't measured.
        for (var i = 0; i < 10; i++)
            world.Step(1f / 60);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public void Frame() => world.Step(1f / 60);

    /// <summary>Marks each combatant's status as outdated a hundred times. The frame must still calculate it only once.</summary>
    [Benchmark]
    public void FrameAfterAHundredMarks()
    {
        // With 1000 combatants these are 100,000 calls, and their time is part of the result.
        foreach (var combatant in combatants)
            for (var i = 0; i < 100; i++)
                combatant.MarkResetStatus();
        world.Step(1f / 60);
    }
}
