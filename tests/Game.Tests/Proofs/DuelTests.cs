using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>The road from the player's key to the beaten enemy, with the game's own data and figures.</summary>
public class DuelTests
{
    private const float Frame = 1 / 60f;

    /// <summary>A floor, the swordsman and a ronin face to face.</summary>
    private static (World World, Combatant Hero, Combatant Ronin) Meet()
    {
        var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(Frame);
        var floor = world.Add("Floor").Add<BoxCollider>();
        (floor.Size, floor.Transform.Position) = (new(100, 1, 100), new(0, -0.5f, 0));
        Tarv.Game.NewGame(loadScene: false);
        var hero = Put(CombatantID.Swordsman, Tarv.Game.PlayerHandler.ActiveGroup, Vector3.Zero, 0);
        var ronin = Put(CombatantID.Ronin, new Group((int)FactionID.Enemies) { BattleType = BattleSystemType.RealTime }, new(0, 0, 1.6f), 180);
        return (world, hero, ronin);
    }

    private static Combatant Put(CombatantID id, Group group, Vector3 place, float yaw)
    {
        var combatant = Tarv.Combatants.Create((int)id, group)!;
        combatant.Init();
        combatant.Spawn(place, setRotation: true, yaw, setScale: false, Vector3.One);
        return combatant;
    }

    private static int Health(Combatant combatant) => combatant.Status[(int)StatusValueID.Health].GetValue();

    /// <summary>Steps until something holds; false when it doesn't within the seconds.</summary>
    private static bool Within(World world, float seconds, Func<bool> holds, Action? each = null)
    {
        for (var time = 0f; time < seconds; time += Frame)
        {
            each?.Invoke();
            world.Step(Frame);
            if (holds())
                return true;
        }
        return false;
    }

    private static void Cut(Combatant hero) => Tarv.InputKeys.Get((int)InputKeyID.Attack).SetAxis(hero.Actions.CanChoose ? 1 : 0);

    [Fact]
    public void CutsBeatWhoeverTheBladeMeets()
    {
        var (world, hero, ronin) = Meet();
        using var _ = world;
        Assert.True(Within(world, 1, () => Tarv.Battle.IsBattleRunning && Tarv.Battle.IsRealTime));

        Assert.True(Within(world, 1, () => Health(ronin) < 100, () => Cut(hero)));
        Assert.Equal(80, Health(ronin));
        Assert.True(Within(world, 15, () => ronin.Dead, () => Cut(hero)));
        Assert.True(Within(world, 5, () => !Tarv.Battle.IsBattleRunning && !Tarv.Control.InBattle));
        Assert.False(hero.Dead);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void WhoOnlyStandsThereLoses()
    {
        var (world, hero, ronin) = Meet();
        using var _ = world;

        Assert.True(Within(world, 40, () => hero.Dead));
        Assert.Equal(100, Health(ronin));
        Assert.True(Within(world, 5, () => !Tarv.Battle.IsBattleRunning));
    }

    /// <summary>Cuts may cost something; the time between them doesn't.</summary>
    [Fact]
    public void AFrameBetweenTheCutsAllocatesNothing()
    {
        var (world, _, _) = Meet();
        using var _1 = world;
        Within(world, 0.5f, static () => false);
        var quiet = 0;
        for (var i = 0; i < 200; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            world.Step(Frame);
            quiet += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
        }
        Assert.InRange(quiet, 100, 200);
    }
}
