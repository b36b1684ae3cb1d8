using Content;
using Game.Tests.Proofs;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests that opponents become lenient with a player who keeps losing to them, and with nobody else.</summary>
public class LeniencyTests
{
    /// <summary>The duel against the pair is decided only when both have fallen, so one victory isn't enough.</summary>
    [Fact]
    public void TwoDefeatsInARowMakeBothOpponentsLenientUntilTheyAreBeaten()
    {
        using var game = new Played("level3");
        for (var defeats = 0; defeats < 2; defeats++)
        {
            Enter(game, "level3");
            Assert.Equal([false, false], AreLenient());
            Kill(Tarv.Game.ActiveGroup.Leader!);
        }
        Enter(game, "level3");
        Kill(LookUpEnemysCS.FindOpponents()[0]);
        Enter(game, "level3");
        Assert.Equal([true, true], AreLenient());
        LookUpEnemysCS.FindOpponents().ForEach(Kill);
        Enter(game, "level3");
        Assert.Equal([false, false], AreLenient());
    }

    [Fact]
    public void DefeatsAreRememberedWhenTheGameIsClosedAndCountOnlyForTheSameOpponent()
    {
        using var game = new Played("level1");
        foreach (var stage in new[] { "level1", "level2", "level1" })
        {
            Enter(game, stage);
            Kill(Tarv.Game.ActiveGroup.Leader!);
            game.Pass(0.2f);
            game.Restart(stage);
        }
        Enter(game, "level2");
        Assert.Equal([false], AreLenient());
        // The player leaves this duel before it is decided.
        Enter(game, "level1");
        Enter(game, "level1");
        Assert.Equal([true], AreLenient());
    }

    /// <param name="strikes">The animator state in which the opponent's blade comes down, or in which he kicks.</param>
    [Theory]
    [InlineData("level1", "Blow")]
    [InlineData("level4", "Kick")]
    public void PlayersHaveMoreTimeToSeeALenientOpponentsBlow(string stage, string strikes)
    {
        using var game = Duel.Start(stage);
        var opponent = LookUpEnemysCS.FindOpponents()[0];
        LookUpEnemysCS.FindOpponents().ForEach(static other => other.AI.Blocked = true);
        var usual = Warning();
        opponent.Status.AddEffect((int)StatusEffectID.Lenient, opponent, force: true);
        Assert.InRange(Warning() - usual, 0.05f, 0.35f);

        float Warning()
        {
            Duel.Within(3, static () => false);
            opponent.SpawnedObject!.Transform.Position = Duel.Hero.SpawnedObject!.Transform.Position + Duel.Hero.SpawnedObject.Transform.Forward * 1.2f;
            (strikes == "Kick" ? opponent.Abilities.Get((int)AbilityID.Kick) : opponent.Abilities.GetCurrentBaseAttack())!.AutoUse(opponent);
            Assert.True(Duel.Within(3, () => opponent.Status.IsEffectSet((int)StatusEffectID.Committed)));
            var began = Clock.Now;
            Assert.True(Duel.Within(3, () => opponent.SpawnedObject.Get<StateAnimator>()!.GetState() == strikes));
            return Clock.Now - began;
        }
    }

    /// <summary>Leaves the current duel as soon as its last blow has fallen, and enters a duel in which nobody speaks first.</summary>
    private static void Enter(Played game, string stage)
    {
        game.Pass(0.2f);
        Scenes.Load(stage);
        game.Pass(0.5f);
        EngineObject.Destroy(World.Current.Find("Opening"));
        game.Pass(0.5f);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    private static bool[] AreLenient() => [.. LookUpEnemysCS.FindOpponents().ConvertAll(static opponent => opponent.Status.IsEffectSet((int)StatusEffectID.Lenient))];

    private static void Kill(Combatant fighter) => fighter.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
}
