/*
 * Measures how hard the meadow fight is by letting a simulated player fight it repeatedly through
 * key presses. One game serves all fights of a case, so the hero carries over from fight to fight,
 * and only the most skilled player has his rice balls topped up to three. Wins runs a single
 * fight, asking Best for a command whenever the hero may choose and Choose to enter it.
 */
using System;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Tests how hard the fight against the two robbers on the meadow is for different players.</summary>
public class RobbersTests
{
    /// <summary>
    /// The limits in the test's data count victories out of this number, so they must change with
    /// it.
    /// </summary>
    private const int Fights = 50;

    /// <summary>
    /// Each value is also how often Choose presses Down, so the order must match the menu's.
    /// </summary>
    private const int Attack = 0, Arts = 1, Things = 2, Defend = 3;

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    /// <param name="skills">0 for a player who only attacks, 1 if he defends himself against the heavy blow, 2 if he also eats and uses an art.</param>
    [Theory(Explicit = true)]
    [InlineData(0, 30, 40)]
    [InlineData(1, 38, 48)]
    [InlineData(2, 47, 50)]
    public void WhoeverOnlyAttacksOftenLoses(int skills, int least, int most)
    {
        var won = 0;
        using var game = CompanionTests.StartWithHim();
        Hero.Abilities.Learn((int)AbilityID.SwallowsTurn, 1);
        for (var fight = 0; fight < Fights; fight++)
        {
            Tarv.Game.Variables.Remove("Highwayman beaten in");
            Scenes.Load("Meadow");
            game.Pass(2);
            if (skills > 1)
                Hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 3 - Hero.Inventory.Items.GetCount((int)ItemID.RiceBall)));
            won += Wins(game, skills) ? 1 : 0;
        }
        Console.WriteLine($"Players with {skills} skills beat the two robbers in {won} of {Fights} fights.");
        Assert.InRange(won, least, most);
    }

    private static bool Wins(Played game, int skills)
    {
        var robber = MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform;
        Hero.SpawnedObject!.Transform.Position = robber.Position + robber.Forward;
        while (!Tarv.Battle.IsBattleRunning)
            game.Pass(0.1f);
        // Kept in a local because the outcome is read again after the battle has ended.
        var arena = Tarv.Battle.BattleArena!;
        while (arena.Outcome == BattleOutcome.None)
        {
            game.Pass(0.2f);
            if (Hero.BattleMenu?.Box is { IsOpened: true } && Hero.Actions.IsChoosing)
                Choose(game, Best(skills));
        }
        while (!Tarv.Control.CanInteract)
        {
            game.Press(Key.Return);
            game.Pass(0.2f);
        }
        return arena.Outcome == BattleOutcome.Victory;
    }

    /// <summary>
    /// The heavy blow comes first, even at low health. Otherwise, with skills 2 and a rice ball
    /// left, health 54 gives Things and 55 gives Arts.
    /// </summary>
    private static int Best(int skills) =>
        skills > 0 && Tarv.Game.Combatants.GetAll().Exists(static one => one.Status.IsEffectSet((int)StatusEffectID.Aims)) ? Defend
        : skills < 2 ? Attack
        : Hero.Status[(int)StatusValueID.Health].GetValue() < 55 && Hero.Inventory.Items.GetCount((int)ItemID.RiceBall) > 0 ? Things : Arts;

    /// <summary>Chooses a command, and then the first thing, art and target in each list.</summary>
    private static void Choose(Played game, int command)
    {
        for (var i = 0; i < command; i++)
            game.Press(Key.Down);
        // The number of lists differs between commands, so Return is pressed only until the choice
        // is complete, at most five times.
        for (var i = 0; i < 5 && Hero.Actions.IsChoosing; i++)
        {
            game.Press(Key.Return);
            game.Pass(0.2f);
        }
    }
}
