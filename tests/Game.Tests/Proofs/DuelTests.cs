using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>The first stage as players fight it: with strokes of a finger on the real scene, to its panels.</summary>
public class DuelTests
{
    private const float Frame = 1 / 30f;

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static Combatant Ronin => ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))!;

    private static int Health(Combatant fighter) => fighter.Status[(int)StatusValueID.Health].GetValue();

    /// <summary>After the talk at the gate.</summary>
    private static Played Start(string stage = "level1")
    {
        var game = new Played(stage);
        EngineObject.Destroy(World.Current.Find("Opening"));
        game.Pass(0.5f);
        return game;
    }

    /// <summary>In the middle of the zone, as long as a hand draws boldly.</summary>
    private static void Stroke(Vector2 way, int frames = 2)
    {
        var from = new Vector2(760, 330) - way / 2;
        World.Current.Touch(0, from);
        World.Current.Step(Frame);
        for (var i = 1; i < frames; i++)
        {
            World.Current.Touch(0, from + way * i / frames);
            World.Current.Step(Frame);
        }
        World.Current.Touch(0, from + way);
        World.Current.Lift(0);
        World.Current.Step(Frame);
    }

    private static bool Within(float seconds, Func<bool> holds, Action? each = null)
    {
        for (var time = 0f; time < seconds && !holds(); time += Frame)
        {
            each?.Invoke();
            World.Current.Step(Frame);
        }
        return holds();
    }

    [Fact]
    public void StrokesFellTheRoninAndWinTheStage()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var next = 0f;
        Assert.True(Within(60, () => Ronin.Dead, () =>
        {
            if ((next -= Frame) > 0)
                return;
            Stroke(new(220, -160));
            next = 0.5f;
        }), $"He stands with {Health(Ronin)}, and the swordsman with {Health(Hero)}.");
        Assert.True(Within(8, () => GameData.instance.isWin));
        Assert.False(Hero.Dead);
        Assert.True(game.Find("Ronin").Active);
        // For the victory, for each cut that arrived, and for the life that is left.
        Assert.InRange(int.Parse(game.Text("levelscore")["Score ".Length..]), 250 + 8 * 5 + Health(Hero), 250 + 30 * 5 + 10 * 10 + Health(Hero));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>However long it takes: the swordsman doesn't tire here.</summary>
    [Theory]
    [InlineData("level2")]
    [InlineData("level3")]
    [InlineData("level4")]
    public void EveryStageCanBeWonAndHurts(string stage)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Assert.True(Within(20, () => Health(Hero) < 100));
        var next = 0f;
        var ways = new Vector2[] { new(220, -160), new(-220, -160), new(270, 0), new(0, -270) };
        var cuts = 0;
        Assert.True(Within(150, () => GameData.instance.isWin, () =>
        {
            Hero.Status.Regenerate(false);
            if ((next -= Frame) > 0)
                return;
            Stroke(ways[cuts++ % 4]);
            next = 0.5f;
        }));
        Assert.All(World.Current.FindAllWithTag("Enemy"), enemy => Assert.True(ComponentHelper.GetCombatant(enemy)!.Dead));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheBoldestStrokeIsACutInItsDirectionAndTheNextOneFollowsIt()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var animator = Hero.SpawnedObject!.Get<StateAnimator>()!;
        Stroke(new(200, 200), frames: 1);
        Assert.True(Within(0.15f, () => animator.IsInState("Attack")));
        Within(0.15f, () => false);
        Stroke(new(-280, 0), frames: 1);
        // The cut that runs doesn't bend.
        Assert.Equal(6, animator.GetFloat("Atkid"));
        Assert.True(Within(0.4f, () => animator.GetFloat("Atkid") == 3));
        Assert.True(Within(0.15f, () => animator.IsInState("Attack") && animator.GetStateTime() < 0.3f));
    }

    /// <summary>Blows may cost something; the time between them doesn't.</summary>
    [Fact]
    public void AFrameBetweenTheBlowsAllocatesNothing()
    {
        using var game = Start();
        Assert.True(Within(6, () => Tarv.Battle.IsBattleRunning && Health(Hero) < 100));
        var frames = new long[240];
        for (var i = 0; i < frames.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            World.Current.Step(Frame);
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(frames);
        Assert.True(frames[120] == 0, $"Every other frame allocates {frames[120]} bytes or more; the quietest {frames[0]}.");
    }

    [Fact]
    public void AFingerThatRestsGuardsAndOneThatLeavesDoesNot()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        World.Current.Touch(0, new(700, 300));
        Within(0.3f, () => false);
        Assert.True(Guards());
        // He raises his blade and meets the guard.
        Assert.False(Within(8, () => Health(Hero) < 100));
        World.Current.Lift(0);
        World.Current.Step(Frame);
        World.Current.Step(Frame);
        Assert.False(Guards());
        Assert.True(Within(8, () => Health(Hero) < 100));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);

        static bool Guards() => Hero.Status.IsEffectSet((int)StatusEffectID.Guard) && Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Guarded", 1);
    }

    [Fact]
    public void WhoOnlyStandsThereLosesTheStage()
    {
        using var game = Start();
        Assert.True(Within(90, () => Hero.Dead), $"He has {Health(Hero)} left.");
        Assert.True(Within(8, () => GameData.instance.isFail && game.Find("panelFail").Active));
        Assert.Equal(180, Health(Ronin));

        game.Pass(1.2f);
        game.Click("Stage UI/panelFail/panel/btnRetry");
        game.Pass(1.5f);
        EngineObject.Destroy(game.Find("Opening"));
        Assert.Equal((false, 100, 180), (Hero.Dead, Health(Hero), Health(Ronin)));
        Assert.True(Within(4, () => Tarv.Battle.IsBattleRunning));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }
}
