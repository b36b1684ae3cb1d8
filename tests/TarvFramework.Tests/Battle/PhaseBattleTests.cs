/*
 * Runs whole battles in which the sides act in phases, and checks who acts when, which events run
 * and what the player can pick. Make sets up a PacedFight, where AIs play both sides. Its tests
 * mostly step the world until a condition holds, and then compare the order of turns. Pick sets up
 * a MenuFight, which is driven by key presses and clicks instead. Settings are changed in
 * callbacks while a fight is being built, and the tests reach the battle through the static Tarv,
 * so each fight is disposed with its test.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class PhaseBattleTests
{
    private static PhaseBattle System => Tarv.BattleSystem.phase;

    /// <summary>
    /// The given change runs after the defaults below, so a test can override them, as the one with
    /// the inverted order does with calculateCombatantOrder.
    /// </summary>
    private static PacedFight Make(Action<PhaseBattle>? change = null, Action<ProjectBuilder>? project = null, Action<CombatantSetting>? fighters = null) =>
        new(BattleSystemType.Phase, systems =>
        {
            systems.phase.combatantChoice.useCombatantChoice = false;
            systems.phase.calculatePhase = systems.phase.calculateCombatantOrder = true;
            change?.Invoke(systems.phase);
        }, project, fighters);

    /// <summary>
    /// The enemy's speed of 7 beats the highest speed on the player's side, which is 6, but not the sum of the speeds there, which is 9.
    /// </summary>
    /// <param name="headStart">For how many rounds at the start of the battle the player's side has the advantage. In
    /// these rounds it acts first, whatever the speeds.</param>
    [Theory]
    [InlineData(false, 0, "enemy 1, hero, friend 1, enemy 1, hero, friend 1")]
    [InlineData(false, 1, "hero, friend 1, enemy 1, enemy 1, hero, friend 1")]
    [InlineData(true, 0, "hero, friend 1, enemy 1, hero, friend 1, enemy 1")]
    public void FactionsActInTheOrderOfTheirValues(bool sums, int headStart, string expected)
    {
        // With a head start of 1, the chance of 100 makes the advantage certain. The player's side
        // leads round one, then the values count again: 7 beats 6, so the enemy ends round one and
        // begins round two. With 0, the advantage is switched off.
        using var fight = Make(phase => phase.sumValues = sums, project => project.With<BattleSettings>(section =>
        {
            (section.playerAdvantage.enabled, section.playerAdvantage.chance) = (headStart > 0, 100);
            (section.playerAdvantage.playerGroupCondition.firstPhase, section.playerAdvantage.playerGroupCondition.firstPhaseRounds) = (true, headStart);
        })).Begin(6, [3], 7);
        fight.StepUntil(() => fight.Turns.Count >= 6);
        Assert.Equal(expected, string.Join(", ", fight.Turns.Take(6)));
    }

    /// <summary>The order of a faction's members is checked again after every action, but must be inverted only once.</summary>
    [Fact]
    public void AnInvertedOrderStaysInverted()
    {
        using var fight = Make(phase =>
        {
            (phase.calculateCombatantOrder, phase.activeCommand) = (false, true);
            // TypeSorting.None leaves invert alone to turn hero, friend 1, friend 2 around. A
            // second inversion after friend 2's action would put the hero before friend 1. Friend
            // 3 has no place in the expected turns, as the hero and two friends already fill the
            // battle group.
            phase.combatantSorter = new(TypeSorting.None) { invert = true };
        }).Begin(90, [80, 70, 60], 20);
        fight.StepUntil(() => fight.Turns.Count >= 4);
        Assert.Equal("friend 2, friend 1, hero, enemy 1", string.Join(", ", fight.Turns.Take(4)));
    }

    [Theory]
    [InlineData(false, "hero, friend 1, hit, hit, enemy 1, enemy 2, hit, hit")]
    [InlineData(true, "hero, hit, friend 1, hit, enemy 1, hit, enemy 2, hit")]
    public void TheActionsOfAPhaseFollowAllItsChoicesOrEachOne(bool activeCommand, string expected)
    {
        using var fight = Make(phase => phase.activeCommand = activeCommand).Begin(90, [80], 20, 10);
        // Record lists the choices of a step of 0.02 seconds before its hits. A hit must therefore
        // fall in an earlier step than the next choice to be listed before it, as the second case
        // expects.
        Duel.Animate(0.2f);
        Assert.Equal(expected, string.Join(", ", fight.Record(8)));
    }

    [Fact]
    public void EventsRunAtTheStartAndAtTheEndOfAPhase()
    {
        // Pause is called once here, so the start and the end of the enemies' phase share one
        // asset.
        using var fight = Make(project: project => project.With<FactionsSettings>(section => section.data[1].phaseStartAsset = section.data[1].phaseEndAsset = Pause()))
            .Begin(90, [], 20);
        // The tuple is evaluated from left to right, so the faction and the turns are read after
        // the world has been stepped.
        Assert.Equal((true, 1, "hero"), (fight.StepUntil(() => System.PhaseEventRunning, 3), System.CurrentFactionID, string.Join(", ", fight.Turns)));
        // The start event has to end first. Otherwise the second wait would be over at once, with
        // that same event still running.
        Assert.True(fight.StepUntil(() => !System.PhaseEventRunning, 1) && fight.StepUntil(() => System.PhaseEventRunning, 1));
        Assert.Equal((-1, "hero, enemy 1"), (System.CurrentFactionID, string.Join(", ", fight.Turns)));
        Assert.True(fight.StepUntil(() => fight.Turns.Count == 3, 1));

        // Ends the battle while the event of a phase is running. The event must not keep the controls blocked.
        Assert.True(fight.StepUntil(() => System.PhaseEventRunning, 3) && Tarv.Control.InEvent);
        Tarv.Battle.BattleEscaped();
        Assert.False(Tarv.Control.InEvent || Tarv.Control.InBattle);
    }

    /// <summary>If the event at the end of a phase began after the battle, nothing would ever end it.</summary>
    [Fact]
    public void NoPhaseEventBeginsAfterTheBattle()
    {
        using var fight = Make(project: project => project
            .With<FactionsSettings>(section => section.data[0].phaseEndAsset = Pause())
            .With<BattleSettings>(section => section.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset())).Begin(90, [], 20);
        // The event at the end of the hero's turn waits 0.5 seconds, so 0.2 seconds after the hit
        // it isn't over yet when the battle ends. The second that follows outlasts it, which
        // leaves time for a phase event to begin wrongly.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) < 100, 3));
        fight.StepUntil(() => false, 0.2f);
        Tarv.Battle.BattleEscaped();
        fight.StepUntil(() => false, 1);
        Assert.False(Tarv.Control.InEvent || Tarv.Control.Blocked);
    }

    private static TarvPhaseChangeEvent Pause()
    {
        var asset = new TarvPhaseChangeEvent();
        asset.SetData(new PhaseChangeEvent { blockPlayer = true }.With(new WaitStep { time = new(0.3f) }).GetData().GetDataFile("event", false));
        return asset;
    }

    [Fact]
    public void TheActorsOfAPhaseEventAreItsMembersAndTheCamera()
    {
        using var fight = Make().Begin(90, [], 20, 10);
        // ToList makes a copy, so fight.Enemies keeps both enemies. The event works on the very
        // list it was given: a member removed after SetMembers is gone from its actors too.
        var members = fight.Enemies.ToList();
        var change = new PhaseChangeEvent();
        change.SetMembers(members);
        members.RemoveAt(0);
        Assert.Equal([fight.Enemies[1]], change.GetActorCombatant(0));
        Assert.Equal([fight.Enemies[1].BattleSpot!], change.GetWaypoint(0));
        Assert.Equal(("", "Camera", "Arena"), (change.GetActorName(1), change.GetActorObject(1)[0].Name, change.GetWaypoint(1)[0].Name));
    }

    [Fact]
    public void AStunEndsEvenIfTheStunnedMemberIsNeverPicked()
    {
        // The stun must count down at the start of the enemy's turns although he can't act in
        // them. He misses two rounds and acts in the third, after the hero's third turn. Without
        // the countdown, he would never appear in Turns.
        using var fight = Make(project: project => project.With<StatusEffectsSettings>(section => section.data =
            [new("Stun") { stopMove = true, endAfter = EndAfterType.TurnStart, endAfterDuration = new(2), endChance = 100 }])).Begin(90, [], 20);
        fight.Enemies[0].Status.AddEffect(0, fight.Hero);
        fight.StepUntil(() => fight.Turns.Contains("enemy 1"), 10);
        Assert.Equal(["hero", "hero", "hero", "enemy 1"], fight.Turns);
    }

    [Fact]
    public void UsedActionsAreRestoredInTheNextRound()
    {
        using var fight = Make().Begin(90, [], 20);
        fight.Enemies[0].Battle.UsedActionBar = 1;
        fight.StepUntil(() => fight.Turns.Contains("enemy 1"), 5);
        Assert.Equal(["hero", "hero", "enemy 1"], fight.Turns);
    }

    /// <summary>The enemies act first and strike the hero down in each round, but a ring saves him from death.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AFighterWhoIsSavedFromDeathStillActsInThisRound(bool activeCommand)
    {
        var ring = new TarvBattleEvent();
        ring.SetData(new BattleEvent().With(new CancelDeathStep(), new RegenerateStep()).GetData().GetDataFile("event", false));
        using var fight = Make(phase => phase.activeCommand = activeCommand, fighters: fighter => (fighter.animateDeath, fighter.deathEvent) = (true, [new() { evt = ring }])).Begin(10, [], 90);
        // The blow falls as soon as the enemy's turn begins, and his 90 beats the hero's 10, so
        // the rescue has to work before the hero's own phase. Four turns cover two rounds, and so
        // two rescues.
        fight.Enemies[0].Battle.TurnStateChanged += enemy =>
        {
            if (enemy.Battle.TurnState == CombatantTurnState.InTurn)
                PacedFight.SetHealth(fight.Hero, 0);
        };
        fight.StepUntil(() => fight.Turns.Count >= 4, 5);
        Assert.Equal("enemy 1, hero, enemy 1, hero", string.Join(", ", fight.Turns.Take(4)));
    }

    #region The player picks the member who acts

    private const Key Accept = Key.Return, Cancel = Key.RightControl;

    private static MenuFight Pick(Action<PhaseCombatantChoice>? change = null) => new(type: BattleSystemType.Phase, fill: project => project
        .With<BattleSystemSettings>(section =>
        {
            section.phase.activeCommand = true;
            section.phase.sorter = new(TypeSorting.ID);
            change?.Invoke(section.phase.combatantChoice);
        }));

    /// <summary>
    /// Returns who is choosing an action after the keys, or "nobody" while the members are still on
    /// offer. Without keys, it serves to read the present state.
    /// </summary>
    private static string Press(MenuFight fight, params Key[] keys)
    {
        fight.Press(keys);
        return Tarv.Battle.SelectingCombatant?.GetName() ?? "nobody";
    }

    [Fact]
    public void ThePlayerPicksWhoActsAndCanPickAgain()
    {
        using var fight = Pick();
        fight.Step(0.5f);
        Assert.Equal("nobody", Press(fight));
        Assert.Equal("Friend", Press(fight, Key.Down, Accept));
        Assert.Equal("[Attack] Items Defend", MenuFight.ListOf(fight.Friend));
        Assert.Equal("nobody", Press(fight, Cancel));
        // One Accept now picks the hero, so the cursor is back on the first member after the
        // cancelled pick. The next two choose the attack and its target.
        Assert.Equal("Hero", Press(fight, Accept));
        Press(fight, Accept, Accept);
        Assert.Equal(90, ArenaFight.HealthOf(fight.Ronin));
        // Only the friend hasn't acted yet. After his action, the enemies have their phase, and the next turn begins.
        Assert.Equal("Friend", Press(fight, Accept));
        Press(fight, Accept, Accept);
        fight.Step(1);
        Assert.Equal((80, 2, "nobody"), (ArenaFight.HealthOf(fight.Ronin), Tarv.Battle.Turn, Press(fight)));
    }

    [Fact]
    public void AClickPicksAMemberUnlessSomebodyIsAiming()
    {
        using var fight = Pick(choice => choice.allowClickingWhileSelected = true);
        fight.Step(0.5f);
        Assert.True(Tarv.Battle.CombatantClicked(fight.Friend));
        Assert.Equal("[Attack] Items Defend", MenuFight.Press(fight.Friend));
        Assert.True(Tarv.Battle.System!.CombatantClicked(fight.Hero));
        Assert.Equal(("Hero", "-", "[Attack] Spirit Sword Items Defend"), (Press(fight), MenuFight.ListOf(fight.Friend), fight.List));
        // Accept chooses the attack, which still needs a target. From here on the hero is aiming,
        // and the click is refused.
        Press(fight, Accept);
        Assert.False(Tarv.Battle.System.CombatantClicked(fight.Friend));
    }

    [Theory]
    [InlineData(false, Accept)]
    [InlineData(true, Accept, Key.N)]
    public void ThePlayerCanEndThePhaseEarly(bool useKeys, params Key[] keys)
    {
        // In the first case, End stands before the members, so a single Accept ends the phase, and
        // Down is needed later to reach the hero. In the second, Accept picks the hero and the key
        // ends the phase while he is choosing, so his menu has to close as well.
        using var fight = Pick(choice =>
        {
            (choice.addEndPhase, choice.endPhaseFirst, choice.endPhaseButton) = (!useKeys, true, new("End"));
            (choice.useKeys, choice.endPhaseKeyID) = (useKeys, MenuFight.Next);
        });
        fight.Step(0.5f);
        Press(fight, keys);
        fight.Step(0.5f);
        Assert.Equal((2, false), (Tarv.Battle.Turn, fight.Menus.IsOpen));
        // Members whose phase was ended early can still act in the next phase.
        Press(fight, useKeys ? [Accept, Accept, Accept] : [Key.Down, Accept, Accept, Accept]);
        Assert.Equal(90, ArenaFight.HealthOf(fight.Ronin));
    }

    /// <summary>An action can end in the same frame in which the player picks a member. The battle then offers the members again.</summary>
    [Fact]
    public void APickCountsEvenIfTheMembersAreOfferedAgainAtOnce()
    {
        using var fight = Pick();
        fight.Step(0.5f);
        var choice = Tarv.BattleSystem.phase.combatantChoice;
        // Picks the friend, who has index 1, and offers the members again before the world is
        // stepped. The pick must win over the new offer, and no menu may keep the focus after the
        // victory.
        choice.ChoiceSelected(1, Tarv.GUI.Focus!);
        choice.Show([fight.Hero, fight.Friend]);
        fight.Step(0.5f);
        Assert.Equal("Friend", Press(fight));
        Tarv.Battle.BattleVictory();
        fight.Step(0.5f);
        Assert.Null(Tarv.GUI.Focus);
    }

    [Fact]
    public void TheLastMemberIsPickedAutomatically()
    {
        using var fight = Pick(choice => choice.autoSelectOne = true);
        fight.Step(0.5f);
        // The hero is picked and attacks. That leaves only the friend, who is chosen without
        // another key.
        Press(fight, Accept, Accept, Accept);
        Assert.Equal("Friend", Press(fight));
    }

    #endregion
}
