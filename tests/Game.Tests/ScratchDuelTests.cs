/*
 * Plays a short duel between two combatants and prints its course for a person to read; it asserts
 * nothing, so only an exception fails it. Duel spawns both, then calls Try twice, before and
 * during a battle, to compare how the same input acts. Time moves only through Step, 0.02 seconds
 * at a go.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class ScratchDuelTests
{
    [Fact]
    public void Duel()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        Tarv.Game.Running = true;
        var hero = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        hero.Init();
        hero.Spawn(Vector3.Zero, true, 0, false, Vector3.One);
        var foe = Tarv.Combatants.Create(1, null)!;
        foe.Init();
        foe.Spawn(new(0, 0, 1.5f), true, 180, false, Vector3.One);
        Console.WriteLine($"leader {Tarv.Game.ActiveGroup.Leader?.GetName()} enemy {hero.IsEnemy(foe)} system {Tarv.Battle.System}");
        for (var i = 0; i < 10; i++)
            world.Step(0.02f);
        Try("field");
        Tarv.Battle.SetType(BattleSystemType.RealTime);
        Tarv.Control.SetInBattle(1);
        Tarv.Battle.Join(hero); Tarv.Battle.Join(foe);
        Tarv.Battle.StartBattle(true);
        for (var i = 0; i < 100; i++)
            world.Step(0.02f);
        Console.WriteLine($"running {Tarv.Battle.IsBattleRunning} hero in {hero.Battle.InBattle} can {hero.Actions.CanChoose} {hero.Actions.ActionState}");
        Try("battle");
        // Math.Min keeps the range within lines shorter than 1500 characters, where a fixed end
        // would throw.
        foreach (var line in EngineLog.Lines.Take(12))
            Console.WriteLine($"{line.Level} {line}"[..Math.Min(1500, $"{line.Level} {line}".Length)]);

        void Try(string name)
        {
            // The axis is 1 for a single step, like a tap. The 100 steps after it, 2 seconds, give
            // ten samples, at i = 0, 10 and so on up to 90.
            Tarv.InputKeys.Get(6).SetAxis(1);
            world.Step(0.02f);
            Tarv.InputKeys.Get(6).SetAxis(0);
            for (var i = 0; i < 100; i++)
            {
                if (i % 10 == 0)
                    Console.WriteLine($"{name} {i}: {hero.Actions.ActionState} {hero.SpawnedObject!.Get<StateAnimator>()!.GetState()} foe {foe.Status[0].GetValue()} {foe.SpawnedObject.Get<StateAnimator>()!.GetState()} blocked {Tarv.Control.Blocked}");
                world.Step(0.02f);
            }
        }
    }
}
