/*
 * Plays battles in simulated frames and checks who holds or reserves a grid cell, and when turns,
 * menus and actions begin and end. TakeTurns builds a started turn-based fight with both fighters
 * placed on the grid, while tests with other rules build their own GridField, and the last two
 * measure plain distances in a PacedFight. A test gives an order or presses a key, lets time pass
 * with Step, and then looks at the cells, the menu or the battle. The battle and its settings are
 * reached through the static members of Tarv, so the field or fight must exist before they are
 * used.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests whole turns of battles on a grid.</summary>
public class GridTurnTests
{
    /// <summary>
    /// Starts a turn-based battle with the user on [3, 1] and the enemy on [3, 5], then waits until
    /// the first turn is under way. The optional callback runs after the settings made here, so it
    /// can override them. The caller owns the returned field and must dispose it.
    /// </summary>
    private static GridField TakeTurns(out Combatant user, out Combatant enemy, System.Action<BattleSystemSettings>? fill = null)
    {
        var field = new GridField(system =>
        {
            system.gridSettings.moveCommand.showInfo = true;
            system.gridSettings.moveCommand.info = new() { infoText = ["%new"] };
            fill?.Invoke(system);
        }, type: BattleSystemType.TurnBased, fighters: fighter => fighter.aiControlled = true);
        (user, enemy) = (field.Fight.Player, field.Fight.Begin()[0]);
        field.Put(user, 3, 1);
        field.Put(enemy, 3, 5);
        // Half a second is about 25 frames, enough for the user to be choosing an action when the
        // test takes over.
        Step(field, 0.5f);
        return field;
    }

    /// <summary>
    /// Advances the world in frames of 0.02 seconds and rounds up: 0.05 seconds become three
    /// frames, as 0.05, 0.03 and 0.01 are all above zero. Zero or less runs no frame. The rounding
    /// of floats can add one frame, so tests shouldn't count on an exact number.
    /// </summary>
    private static void Step(GridField field, float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            field.Fight.World.Step(0.02f);
    }

    /// <summary>
    /// Goes through the move command as a player would, then either lets the user arrive or kills
    /// it before a single frame has passed. The reservation must be gone in both cases, or the cell
    /// would stay closed to others.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGoalOfAMoveIsReservedUntilTheMoverArrivesOrDies(bool dies)
    {
        using var field = TakeTurns(out var user, out var enemy);
        // The shortcut below is used in the user's own turn, so the test first makes sure that the
        // turn has begun.
        Assert.True(user.Actions.IsChoosing);
        Assert.True(new GridMoveShortcut(new()).Use(user, [user], useAction: true));
        var command = Tarv.BattleSystem.gridSettings.moveCommand;
        command.SelectCell(field[3, 3], isHover: false);
        command.AcceptCell(field[3, 3]);
        // No time has passed since the cell was accepted, so the user still stands on [3, 1]. Only
        // the reservation can keep [3, 3] out of the enemy's range.
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(enemy, MoveRangeType.All, null, null);
        Assert.DoesNotContain(field[3, 3], finder.AvailableTargets);
        // Records the move range that is left after each change. The way from [3, 1] to [3, 3]
        // takes two of five points, so a completed move must leave a 3 in this list.
        var left = new List<float>();
        user.Battle.GridMoveRangeChanged += combatant => left.Add(combatant.Battle.GridMoveRange);
        if (dies)
            ArenaFight.Kill(user);
        Step(field, 1);
        Assert.Null(field[3, 3].MarkedForCombatant);
        // A dead user leaves the cell without an occupant and never pays for the move, so no 3 is
        // recorded. A living one occupies the cell and has paid.
        Assert.Equal((dies ? null : user, !dies), (field[3, 3].Combatant, left.Contains(3)));
        if (!dies)
            Assert.Equal(field[3, 3].Transform.Position, user.SpawnedObject!.Transform.Position);
    }

    /// <summary>
    /// A queued move reserves its goal at once. No frame passes in this test, so each interruption
    /// must free the cell immediately and not at some later update.
    /// </summary>
    [Theory]
    [InlineData("another command"), InlineData("a change of sides"), InlineData("the end of the battle")]
    public void AMoveThatWasCommandedButNeverMadeFreesItsGoal(string interruption)
    {
        using var field = TakeTurns(out var user, out _);
        user.Actions.AddNextAction(new GridMoveAction(user, [field[3, 2]], 1, 0, null), NextBattleActionChange.Set);
        // Without this check, the test would also pass if the goal had never been reserved.
        Assert.Equal(user, field[3, 2].MarkedForCombatant);
        switch (interruption)
        {
            // Set replaces the queued move with an action that does nothing, so the move is
            // dropped before it starts.
            case "another command": user.Actions.AddNextAction(new NoneAction(user), NextBattleActionChange.Set); break;
            case "a change of sides": user.Group.FactionID = 2; break;
            default: Tarv.Battle.BattleVictory(); break;
        }
        Assert.True(field[3, 2].IsEmpty);
    }

    /// <summary>
    /// The first flag ends the battle for everybody, while the other cases take only the user out.
    /// In the last case the user joins again on another cell, and the old move must not pull it
    /// away from there.
    /// </summary>
    [Theory]
    [InlineData(true, false), InlineData(false, false), InlineData(false, true)]
    public void ACombatantWhoseFightEndsDuringAMoveTakesNoCell(bool forAll, bool comesBack)
    {
        // The move plays an event made with 0.3 seconds, which leaves time to interrupt it. Active
        // mode lets the action start without waiting for the other combatants' choices.
        using var field = TakeTurns(out var user, out _, system =>
        {
            system.turnBased.mode = TurnBasedMode.Active;
            (system.gridSettings.moveCommand.animate, system.gridSettings.moveCommand.battleEvent) = (true, [new() { evt = Duel.Shown(0.3f) }]);
        });
        // A friend keeps the battle going while the user is away.
        Tarv.Battle.Join(ArenaFight.Make(ArenaFight.Hero, user.Group));
        user.Actions.Add(new GridMoveAction(user, [field[3, 2]], 1, 0, null));
        Step(field, 0.1f);
        // The interruption only means something while the move is running, which is the case after
        // 0.1 seconds.
        Assert.True(Tarv.Battle.Actions.HasActive());
        if (forAll)
            Tarv.Battle.BattleVictory();
        else
            Tarv.Battle.RemoveCombatant(user, died: false);
        if (comesBack)
        {
            Tarv.Battle.Join(user);
            field.Put(user, 5, 5);
        }
        // A second is longer than the rest of the event, so a move that finished late would show
        // up in the check below.
        Step(field, 1);
        // No action may be left running, and the goal must be empty. The user stands on [5, 5] if
        // it came back and on no cell otherwise.
        Assert.Equal((false, comesBack ? field[5, 5] : null, true), (Tarv.Battle.Actions.HasActive(), user.GridCell, field[3, 2].IsEmpty));
    }

    /// <summary>The move's event walks from cell to cell until no cell is left. Without an end, the battle would wait for it forever.</summary>
    [Fact]
    public void AWalkEndsWhenTheWalkerLeavesTheBattle()
    {
        var walk = new TarvBattleEvent();
        // Every round of the walk waits for 0.3 seconds, so the walker is still on its way when it
        // is removed after 0.1 seconds.
        walk.SetData(new BattleEvent().With(
            new StoreGridPathStep { removeFromPath = true }, new WaitStep { time = new(0.3f) }, new HasGridPathLeftStep { nextFail = 0 }));
        using var field = TakeTurns(out var user, out _, system =>
        {
            system.turnBased.mode = TurnBasedMode.Active;
            (system.gridSettings.moveCommand.animate, system.gridSettings.moveCommand.battleEvent) = (true, [new() { evt = walk }]);
        });
        Tarv.Battle.Join(ArenaFight.Make(ArenaFight.Hero, user.Group));
        user.Actions.Add(new GridMoveAction(user, [field[3, 2], field[3, 3]], 2, 0, null));
        Step(field, 0.1f);
        Assert.True(Tarv.Battle.Actions.HasActive());
        Tarv.Battle.RemoveCombatant(user, died: false);
        // Two waits of 0.3 seconds would take 0.6 seconds, so an action that is still active after
        // two more seconds hangs.
        Step(field, 2);
        Assert.False(Tarv.Battle.Actions.HasActive());
    }

    /// <summary>The move's event destroys the user's object, and creates another one at the goal.</summary>
    [Fact]
    public void ACombatantWhoTeleportsStaysOnTheGrid()
    {
        // The event made with 0.3 seconds spans both the loss of the object and its return, which
        // happen within the first 0.2 seconds.
        using var field = TakeTurns(out var user, out _, system =>
        {
            system.turnBased.mode = TurnBasedMode.Active;
            (system.gridSettings.moveCommand.animate, system.gridSettings.moveCommand.battleEvent) = (true, [new() { evt = Duel.Shown(0.3f) }]);
        });
        user.Actions.Add(new GridMoveAction(user, [field[3, 2]], 1, 0, null));
        Step(field, 0.1f);
        // For the next 0.1 seconds the user has no object, so the running move must cope with
        // frames in which there is nothing to move.
        user.DestroyPrefab();
        Step(field, 0.1f);
        user.Spawn(field[3, 2].Transform.Position);
        Step(field, 1);
        // The grid must know the user at the goal, although the object that started the move is
        // not the one that stands there now.
        Assert.Equal(field[3, 2], user.GridCell);
    }

    /// <summary>The next battle begins on the same grid while the hero is still walking in the last one.</summary>
    [Fact]
    public void AMoveFromTheLastBattleLeadsNowhereInTheNextOne()
    {
        // The first battle is won after 0.1 seconds of a move made with 0.3 seconds, so the event
        // still had time left when the second one begins.
        using var field = TakeTurns(out var user, out _, system =>
        {
            system.turnBased.mode = TurnBasedMode.Active;
            (system.gridSettings.moveCommand.animate, system.gridSettings.moveCommand.battleEvent) = (true, [new() { evt = Duel.Shown(0.3f) }]);
        });
        user.Actions.Add(new GridMoveAction(user, [field[3, 2]], 1, 0, null));
        Step(field, 0.1f);
        Tarv.Battle.BattleVictory();
        field.Fight.Begin();
        field.Put(user, 5, 5);
        // Half a second outlasts what was left of the old move. If that move still counted, the
        // user would be drawn to [3, 2], or its move for the new battle would be used up.
        Step(field, 0.5f);
        Assert.Equal((field[5, 5], GridMoveState.Available), (user.GridCell, user.Battle.GridMoveState));
    }

    /// <summary>
    /// Cancelling the first move opens the battle menu. Another cancel there would lead back to the choice of a
    /// combatant, but a single press must not do both.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.Phase)]
    public void CancellingTheFirstMoveOpensTheMenu(BattleSystemType type)
    {
        // Both battle types get the automatic move, which comes before the battle menu, and a move
        // that can be cancelled. The settings of the type that isn't played have no effect on the
        // result.
        using var field = new GridField(system =>
        {
            (system.turnBased.mode, system.phase.sorter) = (TurnBasedMode.Active, new(TypeSorting.ID));
            system.turnBased.playerAutoGridMove = system.phase.playerAutoGridMove = AutoGridMoveType.Always;
            system.gridSettings.moveCommand.allowCancel = true;
        }, type: type);
        var user = field.Fight.Player;
        field.Put(field.Fight.Begin()[0], 3, 5);
        field.Put(user, 3, 1);
        Step(field, 0.5f);
        // The click picks the user where the battle asks for a combatant. The automatic move must
        // then be the first thing to open.
        Tarv.Battle.CombatantClicked(user);
        Step(field, 0.1f);
        Assert.Equal(BattleMenuMode.GridMove, user.BattleMenu!.Mode);
        // The key stays down for about five frames. A menu that opened during that time would see
        // the same key, so this is where a single press could wrongly cancel twice.
        field.Fight.World.Press(Key.RightControl);
        Step(field, 0.1f);
        field.Fight.World.Release(Key.RightControl);
        Step(field, 0.3f);
        Assert.Equal(BattleMenuMode.List, user.BattleMenu.Mode);
    }

    /// <summary>With a key, the player can examine the grid while the enemy acts.</summary>
    /// <param name="autoCallsMenu">Whether the battle menu opens automatically, instead of at the press of a key.</param>
    /// <param name="seconds">How long the player examines the grid. The enemy needs a second for its turn, and the next turn is the hero's.</param>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, true, 0.2f, false), InlineData(BattleSystemType.Phase, true, 0.2f, false), InlineData(BattleSystemType.Phase, false, 0.2f, false)]
    [InlineData(BattleSystemType.TurnBased, true, 4, true), InlineData(BattleSystemType.Phase, true, 4, true), InlineData(BattleSystemType.Phase, false, 4, true)]
    public void ExaminingTheGridNeitherBeginsNorCostsATurn(BattleSystemType type, bool autoCallsMenu, float seconds, bool chooses)
    {
        // The inverted sorter lets the enemy act before the hero in phase battles. In turn-based
        // battles the hero defends first instead, so the enemy is choosing in all cases once the
        // examination starts.
        using var field = new GridField(system =>
        {
            (system.turnBased.mode, system.phase.combatantChoice.useCombatantChoice) = (TurnBasedMode.Active, false);
            (system.phase.sorter, system.gridSettings.examine.allowCancel) = (new(TypeSorting.ID) { invert = true }, true);
            system.phase.autoCallBattleMenu = autoCallsMenu;
            // Equal limits make the enemy think for exactly one second. Examining for 0.2 seconds
            // therefore ends during its turn, and examining for 4 seconds ends long after it.
            system.turnBased.aiDecisionTime = system.phase.aiDecisionTime = new() { minTime = new(1), maxTime = new(1) };
        }, type: type);
        var (user, enemy) = (field.Fight.Player, field.Fight.Begin()[0]);
        field.Put(enemy, 3, 5);
        field.Put(user, 3, 1);
        Step(field, 0.1f);
        // Turn-based battles begin with the hero.
        if (type == BattleSystemType.TurnBased)
            user.Actions.Add(new DefendAction(user));
        Step(field, 0.1f);
        // Examining must start in the enemy's turn, or the test would say nothing about it.
        Assert.Equal(enemy, Tarv.Battle.SelectingCombatant);
        Assert.True(new GridExamineShortcut().Use(user, [user], useAction: true));
        Step(field, seconds);
        field.Fight.World.Press(Key.RightControl);
        Step(field, 0.1f);
        field.Fight.World.Release(Key.RightControl);
        Step(field, 0.1f);
        // The enemy has had one turn in both cases, so examining gave it no extra one. After 0.2
        // seconds it is still choosing; after 4 seconds the hero is, and the hero's turn has not
        // been lost.
        Assert.Equal((1, chooses, chooses ? user : enemy), (enemy.Battle.Turn, user.Actions.IsChoosing, Tarv.Battle.SelectingCombatant));
    }

    /// <summary>In the classic mode, the hero's turn ends only when everybody has acted. The player can examine the grid until then.</summary>
    [Fact]
    public void ATurnEndsEvenIfThePlayerIsExaminingTheGrid()
    {
        // The second of thinking time keeps the enemy's action open while the examination begins.
        using var field = new GridField(system => system.turnBased.aiDecisionTime = new() { minTime = new(1), maxTime = new(1) }, type: BattleSystemType.TurnBased);
        var (user, enemy) = (field.Fight.Player, field.Fight.Begin()[0]);
        enemy.AI.AIControlled = true;
        field.Put(enemy, 3, 5);
        field.Put(user, 3, 1);
        // The state after the turn may last only briefly, so the flag stays true once it has been
        // seen.
        var isOver = false;
        user.Battle.TurnStateChanged += _ => isOver |= user.Battle.TurnState == CombatantTurnState.AfterTurn;
        Step(field, 0.1f);
        user.Actions.Add(new DefendAction(user));
        Step(field, 0.1f);
        Assert.True(new GridExamineShortcut().Use(user, [user], useAction: true));
        // Nothing closes the examination here. The enemy acts after one second, and the turn must
        // end although the grid is still being examined.
        Step(field, 2);
        Assert.True(isOver);
    }

    /// <summary>If the menu opened before the time bar is full, the turn wouldn't begin, and the hero couldn't move again.</summary>
    /// <param name="aimsFirst">Whether the player was aiming with a key before. The menu must not open then either.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void ExaminingTheGridDoesNotOpenTheMenuBeforeTheTimeBarIsFull(bool aimsFirst)
    {
        // The bar starts at 100, low enough that it isn't full during the roughly 0.4 seconds
        // before the first check, but fills within the two seconds after it.
        using var field = new GridField(system => (system.activeTime.initialValueTime, system.gridSettings.examine.allowCancel) = (100, true), type: BattleSystemType.ActiveTime);
        var user = field.Fight.Player;
        field.Put(field.Fight.Begin()[0], 3, 5);
        field.Put(user, 3, 1);
        Step(field, 0.2f);
        if (aimsFirst)
            Assert.True(user.BattleMenu!.StartTargetSelection(user.Abilities.GetCurrentBaseAttack()!));
        Assert.True(new GridExamineShortcut().Use(user, [user], useAction: true));
        Step(field, 0.1f);
        field.Fight.World.Press(Key.RightControl);
        Step(field, 0.1f);
        field.Fight.World.Release(Key.RightControl);
        // Checked right after the release, while the bar is still filling. Cancelling must not
        // have opened the menu.
        Assert.False(user.BattleMenu!.IsOpen);
        Step(field, 2);
        // The menu opens without another key once the bar is full, and it belongs to the hero's
        // first turn.
        Assert.Equal((true, 1), (user.BattleMenu.IsOpen, user.Battle.Turn));
    }

    /// <summary>
    /// The forced action must start whether the menu usually opens automatically (true) or only at the press of a key (false).
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void CancellingTheFirstMovePerformsAForcedAction(bool autoCallsMenu)
    {
        using var field = new GridField(system =>
        {
            (system.turnBased.mode, system.turnBased.playerAutoGridMove, system.turnBased.autoCallBattleMenu) = (TurnBasedMode.Active, AutoGridMoveType.Always, autoCallsMenu);
            system.gridSettings.moveCommand.allowCancel = true;
        }, type: BattleSystemType.TurnBased);
        var user = field.Fight.Player;
        var enemy = field.Put(field.Fight.Begin()[0], 3, 5);
        field.Put(user, 3, 1);
        // The attack is queued before the turn reaches the player, yet the automatic move must
        // still be offered first. That is why the enemy has its full health of 100 at the next
        // check.
        user.Actions.AddNextAction(Duel.Cut(user, enemy), NextBattleActionChange.Set);
        Step(field, 0.5f);
        Assert.Equal((BattleMenuMode.GridMove, 100), (user.BattleMenu!.Mode, ArenaFight.HealthOf(enemy)));
        // Closes the choice of a cell without accepting one, which has to release the queued
        // attack. The attack takes 10 health, so 90 are left.
        Tarv.BattleSystem.gridSettings.moveCommand.Close(accepted: false);
        Step(field, 0.2f);
        Assert.Equal(90, ArenaFight.HealthOf(enemy));
    }

    /// <summary>
    /// Two events on the user's cell leave different marks on its health, which shows when each of
    /// them ran.
    /// </summary>
    [Fact]
    public void CellEventsRunBeforeTheMenuOpensAndAfterTheTurn()
    {
        using var field = TakeTurns(out var user, out _);
        // The trap becomes ability 1 beside the existing attack. It sets the health to 30 instead
        // of subtracting, so the result doesn't depend on the damage done before.
        Tarv.Abilities.data = [Tarv.Abilities.Get(0), new("Trap")];
        Tarv.Abilities.SetRealIDs();
        Tarv.Abilities.Get(1).level[0].active = new()
        {
            targetChange = new() { consume = [new() { statusID = ArenaFight.Health, simpleOperator = SimpleOperator.Set, value = 30 }] },
        };
        // One event is stored in the settings and the other on the cell itself, so both places are
        // covered.
        var cell = user.GridCell!;
        cell.cellTypeID = GridField.Mud;
        cell.Settings.cellEvent = [Event(GridCellEventStartType.Any, 0)];
        cell.cellEvent = [Event(GridCellEventStartType.StartTurn, 1)];
        var seen = new List<int>();
        user.Battle.TurnStateChanged += combatant =>
        {
            if (combatant.Battle.TurnState == CombatantTurnState.AfterTurn)
                seen.Add(ArenaFight.HealthOf(user));
        };
        // Ending the turn triggers the attack (100 - 10 = 90), which is read in the state after
        // the turn. The trap at the start of the next turn then sets 30.
        user.Battle.EndTurnCommand(isSilent: false);
        // Goes on frame by frame, for two seconds at most, and stops as soon as the user can
        // choose. Its health is thus read at the moment when the menu opens.
        for (var i = 0; i < 100 && !user.Actions.IsChoosing; i++)
            Step(field, 0.02f);
        Assert.True(user.BattleMenu!.IsOpen);
        Assert.Equal([90, 30], [.. seen, ArenaFight.HealthOf(user)]);

        // The events differ only in when they start and which ability they use. Without animation,
        // the ability needs no show before it takes effect.
        static GridCellEvent Event(GridCellEventStartType startType, int ability) => new()
        {
            startType = startType, abilityID = ability, combatantSetting = new() { id = ArenaFight.Enemy }, factionID = 1, animateAbility = false,
        };
    }

    /// <summary>
    /// The attack reaches 1 unit and the enemy stands 5 away. If it waited for a target that never
    /// comes near, the battle would not get to turn 3.
    /// </summary>
    [Fact]
    public void ACombatantWhoReachesNobodySkipsTheTurn()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased);
        Duel.Reach(Tarv.Abilities.Get(0), 1);
        fight.Hero.AI.Blocked = true;
        fight.Begin(100, [], 10);
        fight.Enemies[0].SpawnedObject!.Transform.Position = fight.Hero.SpawnedObject!.Transform.Position + new Vector3(0, 0, 5);
        Assert.True(fight.StepUntil(() => Tarv.Battle.Turn == 3, 10));
        Assert.Equal(100, ArenaFight.HealthOf(fight.Hero));
        // At a distance of 1 the same enemy can attack again, so skipping must not have blocked it
        // for later turns. The hit takes 10 of 100 health.
        fight.Enemies[0].SpawnedObject!.Transform.Position = fight.Hero.SpawnedObject!.Transform.Position + new Vector3(0, 0, 1);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) == 90, 10));
    }

    /// <summary>
    /// Being in range and being a valid target are separate questions. The hero is in range of
    /// itself, but is no target of its own attack, so only the stricter check turns it down.
    /// </summary>
    [Fact]
    public void AnAbilityCanReachCombatantsThatItCannotTarget()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased);
        Duel.Reach(Tarv.Abilities.Get(0), 2);
        fight.Begin(100, [], 10);
        var (hero, enemy) = (fight.Hero, fight.Enemies[0]);
        enemy.SpawnedObject!.Transform.Position = hero.SpawnedObject!.Transform.Position + Vector3.UnitZ;
        var check = new UseRangeCheck { abilityID = 0 };
        Assert.Equal((true, true), (check.Check(hero, enemy), check.Check(hero, hero)));
        check.onlyCanTarget = true;
        Assert.Equal((true, false), (check.Check(hero, enemy), check.Check(hero, hero)));

        List<Combatant> far = [];
        enemy.SpawnedObject.Transform.Position += 5 * Vector3.UnitZ;
        // The enemy is now 1 + 5 = 6 units away and the reach is 2, so nobody is in range. Without
        // the filter, the hero is listed as a user all the same.
        Assert.False(check.CheckGetUsers([hero], enemy.SpawnedObject, far, filterInRange: false));
        Assert.Equal([hero], far);
        check.abilityLevel = 9;
        Assert.False(check.Check(hero, enemy));
    }
}
