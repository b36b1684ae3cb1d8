/*
 * Runs whole battles in small steps and checks who holds the battle menu, who may choose, and when
 * turns begin and end. In a MenuFight, the test plays with keys: Press returns the open list as
 * text, with brackets around the selected entry, "!" after an entry that can't be used, and "-" if
 * there is no list. In a PacedFight or a Duel, combatants act by themselves or get their actions
 * from the test. Settings are changed before the start through the project builder, or later in
 * the global data of Tarv, which the running fight reads. Each test disposes its fight when it
 * ends.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests which members of the group may choose an action and when, and what a turn costs.</summary>
public class ChoosingTests
{
    /// <summary>
    /// In a freshly opened menu, pressing Accept twice makes a whole choice: first Attack, then the
    /// first target, who is Ronin. One such attack takes 10 health.
    /// </summary>
    private const Key Accept = Key.Return, Cancel = Key.RightControl;

    /// <summary>Starts a fight in which all time bars are full at once, so that both members choose at the same time.</summary>
    private static MenuFight ChooseTogether(Action<ActiveTimeBattle>? change = null, Action<ProjectBuilder>? fill = null) => new(type: BattleSystemType.ActiveTime, fill: project =>
    {
        // A test's own project changes come first. It mustn't rely on them for the formulas or for
        // the two initial values of the time bar, because these are set here afterwards.
        fill?.Invoke(project);
        project.With<FormulasSettings>(section => section.data = [new("Nothing")]).With<BattleSystemSettings>(section =>
        {
            section.activeTime.initialValueStart = section.activeTime.maxTimebar;
            section.activeTime.initialValueTime = 100;
            // Runs after the initial values have been set, so a test can still replace them.
            change?.Invoke(section.activeTime);
        });
    });

    #region Which member has the menu

    /// <summary>
    /// The hero has the menu and the friend waits behind him. In each case, the friend drops out of
    /// the line before the hero has chosen, and the menu must not go to him after the hero's
    /// attack.
    /// </summary>
    [Theory]
    [InlineData("dies"), InlineData("leaves"), InlineData("runs out of time")]
    public void AMemberWhoLeavesWhileWaitingForTheMenuNeverGetsIt(string how)
    {
        // The time limit is on only in the case that needs it. Otherwise it could remove the
        // friend before he dies or leaves, and the test would pass for the wrong reason.
        using var fight = ChooseTogether(time => time.actionTime.useActionTime = how == "runs out of time");
        fight.Step(0.3f);
        // Both members count as users of the menu, but the friend has no list yet. This shows that
        // he is really waiting.
        Assert.Equal((2, "-"), (Tarv.Battle.MenuCount, MenuFight.ListOf(fight.Friend)));
        if (how == "dies")
            fight.Friend.Death();
        else if (how == "leaves")
            Tarv.Battle.RemoveCombatant(fight.Friend, died: false);
        else
        {
            // The hero gets plenty of time, so that only the waiting friend's limit runs out
            // during the next 1.2 seconds.
            fight.Hero.Battle.ActionTime = 100;
            fight.Step(1.2f);
        }
        Assert.Equal(1, Tarv.Battle.MenuCount);
        // The hero's attack brings Ronin from 100 to 90 and frees the menu. This is the moment
        // when a friend left in the line by mistake would get it.
        fight.Press(Accept, Accept);
        fight.Step(0.2f);
        Assert.Equal((90, "-"), (ArenaFight.HealthOf(fight.Ronin), MenuFight.ListOf(fight.Friend)));
    }

    /// <summary>One member's actions must affect neither the other's menu nor the player's control.</summary>
    [Fact]
    public void AWaitingMemberDoesNotDisturbTheOneWhoChooses()
    {
        // The player may control the hero only while somebody is choosing. The last check of this
        // test depends on that: when no menu is left, the block must be back.
        using var fight = ChooseTogether(time =>
            (time.playerControl, time.playerControlAllowTurn) = (BattleControlBlock.Battle, AllowTurnControl.WhileChoosing));
        Tarv.Control.ControlledPlayer = fight.Hero.SpawnedObject;
        Tarv.Battle.DoBattleBlock(1);
        fight.Step(0.3f);
        // Hands the menu from the hero to the friend, so from here on the hero is the one who
        // waits.
        Tarv.Battle.ChangeMenuUserIndex(1);
        fight.Step(0.2f);
        Assert.Equal(("-", "[Attack] Items Defend"), (fight.List, MenuFight.ListOf(fight.Friend)));
        // The waiting hero acts without using the menu. He has to leave the line, so the count
        // falls from 2 to 1, but the friend's open list must stay as it is.
        fight.Hero.Actions.Add(new DefendAction(fight.Hero));
        fight.Step(0.2f);
        Assert.Equal(("-", "[Attack] Items Defend", 1), (fight.List, MenuFight.ListOf(fight.Friend), Tarv.Battle.MenuCount));
        MenuFight.Press(fight.Friend, Accept, Accept);
        Assert.Equal((false, true), (Tarv.Battle.MenuActive, Tarv.Control.Blocked));
    }

    /// <summary>
    /// The hero has the menu and the friend is next. Both die before the next step, so the menu
    /// must not pass from one dead member to the other.
    /// </summary>
    [Fact]
    public void IfBothMembersDieTogetherNeitherGetsTheMenu()
    {
        using var fight = ChooseTogether();
        fight.Step(0.3f);
        Assert.Equal(2, Tarv.Battle.MenuCount);
        // A third member keeps the battle from being lost when the other two die.
        Tarv.Battle.PlayerMaxBattleGroupSize = 3;
        ArenaFight.Make(1, fight.Hero.Group);
        fight.Hero.Death();
        fight.Friend.Death();
        fight.Step(1);
        Assert.Equal((false, "-", "-"), (Tarv.Battle.MenuActive, fight.List, MenuFight.ListOf(fight.Friend)));
    }

    /// <summary>
    /// The player's keys don't work in an enemy's menu. If the member who has changed sides kept the menu, the battle would wait forever.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.Phase, false), InlineData(BattleSystemType.RealTime, false)]
    [InlineData(BattleSystemType.ActiveTime, false), InlineData(BattleSystemType.ActiveTime, true)]
    public void AMemberWhoJoinsTheEnemyPassesTheMenuOn(BattleSystemType type, bool waits)
    {
        // Settings for all four battle systems are made at once, and type decides which of them
        // count. Sorting by ID fixes the order, so that the hero comes before the friend in each
        // run.
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
        {
            (section.turnBased.mode, section.phase.activeCommand, section.phase.combatantChoice.useCombatantChoice) = (TurnBasedMode.Active, true, false);
            (section.phase.sorter, section.phase.combatantSorter, section.activeTime.initialValueStart) = (new(TypeSorting.ID), new(TypeSorting.ID), 1000);
            section.activeTime.initialValueTime = 100;
        }), type: type);
        fight.Step(0.3f);
        // Brings the friend to the menu. In real time he calls it himself; elsewhere the hero
        // defends, which ends his choice and passes the menu on. If the friend is to wait, nothing
        // happens here and the hero keeps the menu.
        if (type == BattleSystemType.RealTime)
            fight.Friend.Actions.CallMenu();
        else if (!waits)
            fight.Hero.Actions.Add(new DefendAction(fight.Hero));
        fight.Step(0.3f);
        Assert.Equal(!waits, Tarv.Battle.GetMenuUser() == fight.Friend);
        fight.Ronin.Group.Join(fight.Friend);
        // Three seconds are enough for the others to finish their turns, so that the hero can
        // choose again. In real time, his menu doesn't come by itself and has to be opened.
        fight.Step(3);
        if (type == BattleSystemType.RealTime)
            fight.Open();
        // The count of 1 matters as much as the list. It shows that the friend isn't still waiting
        // in the line behind the hero.
        Assert.Equal(("[Attack] Spirit Sword Items Defend", 1), (fight.List, Tarv.Battle.MenuCount));
    }

    /// <summary>If a stunned member kept the menu, it would neither work nor close, and time would stand still.</summary>
    [Fact]
    public void AStunnedMemberPassesTheMenuOn()
    {
        // The stun is the only status effect in the project, so its ID is 0. The calls of
        // AddEffect below refer to it by this number.
        using var fight = ChooseTogether(fill: project => project.With<StatusEffectsSettings>(section => section.data = [new("Stun") { stopMove = true }]));
        fight.Step(0.3f);
        fight.Hero.Status.AddEffect(0, fight.Monk);
        fight.Step(0.3f);
        Assert.Equal(("-", "[Attack] Items Defend"), (fight.List, MenuFight.ListOf(fight.Friend)));
        fight.Friend.Status.AddEffect(0, fight.Monk);
        fight.Step(0.3f);
        // With both members stunned, nobody can take the menu, so it has to close instead of
        // staying with the last user.
        Assert.False(Tarv.Battle.MenuActive);
    }

    /// <summary>While the hero's menu is open, the player clicks on a friend's ability, which needs a target.</summary>
    [Fact]
    public void ATargetSelectionTakesTheMenuUntilItEnds()
    {
        using var fight = ChooseTogether();
        fight.Step(0.3f);
        // The friend was only waiting behind the hero. Starting the selection of a target moves
        // him to the front, and the hero's list disappears until he is done.
        fight.Friend.BattleMenu!.StartTargetSelection(fight.Friend.Abilities.GetCurrentBaseAttack()!);
        Assert.Equal(("-", "[Ronin] Monk"), (fight.Press(), MenuFight.ListOf(fight.Friend)));
        // Cancelling leaves the friend's turn unused. The hero gets his menu back, and after his
        // attack the friend's normal menu opens.
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Cancel));
        fight.Press(Accept, Accept);
        Assert.Equal("[Attack] Items Defend", MenuFight.Press(fight.Friend));
    }

    /// <summary>
    /// The list of members fades out after the player has picked the hero. The battle ends during
    /// the fade, so the hero's menu, which would open after it, must not come any more.
    /// </summary>
    [Fact]
    public void AMemberPickedJustBeforeTheBattleEndsChoosesNothing()
    {
        using var fight = new MenuFight(fill: project => project
            .With<GUIBoxesSettings>(section => section.data[0].closeBoxBehaviour = new() { useFade = true })
            .With<BattleSystemSettings>(section => section.phase.sorter = new(TypeSorting.ID)), type: BattleSystemType.Phase);
        fight.Step(1);
        // The key is pressed and released by hand with only 0.1 seconds in between, so that the
        // list is still fading when the battle ends.
        fight.World.Press(Accept);
        fight.Step(0.1f);
        fight.World.Release(Accept);
        Tarv.Battle.BattleEscaped();
        fight.Step(1);
        // The focus must not remain blocked either. Otherwise, the closing list would keep other
        // menus from getting keys after the battle.
        Assert.Equal((false, false, false), (Tarv.Battle.MenuActive, fight.Hero.Actions.IsChoosing, Tarv.GUI.FocusBlocked));
    }

    /// <summary>
    /// The same click is tried twice, with the game's menu open and then closed. That it works the
    /// second time proves that the menu caused the refusal, not the state of the fight.
    /// </summary>
    [Fact]
    public void AClickBesideTheGamesMenuPicksNobody()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section => section.phase.sorter = new(TypeSorting.ID)), type: BattleSystemType.Phase);
        Tarv.MenuScreens.data = [new("Menu")];
        fight.Step(0.5f);
        Tarv.MenuScreens.Get(0).Show();
        Assert.False(Tarv.Battle.CombatantClicked(fight.Hero));
        Tarv.MenuScreens.Get(0).Close();
        fight.Step(0.5f);
        Assert.True(Tarv.Battle.CombatantClicked(fight.Hero));
    }

    /// <summary>Although the list of members stays open, the keys must control the hero whom the player has clicked.</summary>
    [Fact]
    public void TheKeysControlTheMemberWhoWasPicked()
    {
        // keepOpen leaves the list of members on the screen after a pick, so two lists could take
        // the keys at the same time.
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
            (section.phase.sorter, section.phase.combatantChoice.keepOpen) = (new(TypeSorting.ID), true)), type: BattleSystemType.Phase);
        fight.Step(0.5f);
        Assert.True(Tarv.Battle.CombatantClicked(fight.Hero));
        fight.Step(0.3f);
        // Down moves from Attack to Spirit, and Accept opens its abilities. Accepting the bomb
        // starts the choice of a point, which has no list, hence "-". Cancel must lead back to the
        // abilities and not to the list of members.
        Assert.Equal("[Bomb] Heal", fight.Press(Key.Down, Accept));
        Assert.Equal("-", fight.Press(Accept));
        Assert.Equal("[Bomb] Heal", fight.Press(Cancel));
    }

    /// <summary>While a member is choosing a target, keys must not reach the list of members. Otherwise the battle would hang.</summary>
    [Fact]
    public void AMemberWhoIsAlreadyAimingGetsTheKeysFirst()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
            (section.phase.sorter, section.phase.combatantChoice.keepOpen) = (new(TypeSorting.ID), true)), type: BattleSystemType.Phase);
        fight.Step(0.5f);
        fight.Friend.BattleMenu!.StartTargetSelection(fight.Friend.Abilities.GetCurrentBaseAttack()!);
        // During this time, the list of members is built again, without the friend, since he is already aiming.
        fight.Step(0.5f);
        fight.Press(Accept);
        Assert.Equal(("-", "[Ronin] Monk"), (fight.List, MenuFight.ListOf(fight.Friend)));
        Assert.Equal(("[Attack] Spirit Sword Items Defend", "-"), (fight.Press(Accept), MenuFight.ListOf(fight.Friend)));
        // The friend's turn has to begin and end like any other.
        Assert.Equal((1, CombatantTurnState.InTurn), (fight.Friend.Battle.Turn, fight.Friend.Battle.TurnState));
        // The turn's state can change again within the second that follows, so the handler
        // remembers whether AfterTurn was ever reached instead of reading the state at the end.
        var isOver = false;
        fight.Friend.Battle.TurnStateChanged += friend => isOver |= friend.Battle.TurnState == CombatantTurnState.AfterTurn;
        fight.Press(Accept, Accept);
        fight.Step(1);
        Assert.True(isOver);
    }

    /// <summary>The hero's menu can't open while his friend is aiming. If he still waited for it afterwards, choices on the grid would never begin.</summary>
    [Fact]
    public void AMemberWhosePhaseEndsNoLongerWaitsForTheMenu()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section => section.phase.sorter = new(TypeSorting.ID)), type: BattleSystemType.Phase);
        fight.Step(0.5f);
        // The friend's selection of a target occupies the menu, so the hero, who is selected next,
        // can only get in line.
        fight.Friend.BattleMenu!.StartTargetSelection(fight.Friend.Abilities.GetCurrentBaseAttack()!);
        Tarv.BattleSystem.phase.CombatantSelected(fight.Hero);
        fight.Step(0.1f);
        Assert.True(Tarv.Battle.IsMenuUser(fight.Hero));
        // Selecting nobody takes the phase away from the hero. He must leave the line at once, so
        // no step follows before the check.
        Tarv.BattleSystem.phase.CombatantSelected(null);
        Assert.False(Tarv.Battle.IsMenuUser(fight.Hero));
    }

    #endregion

    #region Commands for other members

    /// <summary>
    /// Builds a fight whose battle menu has one more entry at the top, with which a member chooses
    /// an action for another. Command is therefore selected when the menu opens, and Attack is one
    /// step further down.
    /// </summary>
    private static MenuFight Command(BattleSystemType type) => new(
        menu => menu.item = [new() { type = BMItemType.Command, settings = new CommandBattleMenuItem { button = PerLanguage.Info("Command") } }, .. menu.item],
        project => project.With<FormulasSettings>(section => section.data = [new("Nothing")]).With<BattleSystemSettings>(section =>
        {
            section.turnBased.mode = TurnBasedMode.Active;
            section.phase.sorter = section.phase.combatantSorter = new(TypeSorting.ID);
            section.phase.activeCommand = true;
            section.activeTime.initialValueStart = 1000;
            section.activeTime.initialValueTime = 100;
            // The minimum and the maximum are equal, so each AI decides after exactly 0.3 seconds
            // in whichever system the test uses, and no chance is involved.
            section.turnBased.aiDecisionTime = section.activeTime.aiDecisionTime = section.phase.aiDecisionTime = section.realTime.aiDecisionTime =
                new() { minTime = new(0.3f), maxTime = new(0.3f) };
        }), type);

    /// <summary>
    /// The hero commands the friend, who would otherwise be controlled by an AI. The friend attacks
    /// Monk, then the hero attacks Ronin, so each of them has used one action of his own.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.RealTime)]
    public void AMemberWhoHasCommandedAnotherStillHasATurn(BattleSystemType type)
    {
        using var fight = Command(type);
        fight.Friend.AI.AIControlled = true;
        if (type == BattleSystemType.RealTime)
            fight.Open();
        fight.Step(0.5f);
        // In phases, a list first asks who acts. Accept picks the hero, and only then does his
        // menu open.
        if (type == BattleSystemType.Phase)
            fight.Press(Accept);
        // Neither giving the command nor the friend's choice may move the battle on to another
        // turn, so the number is compared twice below.
        var turn = Tarv.Battle.Turn;
        Assert.Equal("[Friend]", fight.Press(Accept));
        fight.Press(Accept);
        fight.Step(1);
        // Command can't be used in the friend's menu, which the "!" shows. So a commanded member
        // doesn't pass the command on.
        Assert.Equal(("-", "[Command]! Attack Items Defend", turn), (fight.List, MenuFight.ListOf(fight.Friend), Tarv.Battle.Turn));
        // Down goes from Command to Attack and Accept opens the targets. Another Down goes from
        // Ronin to Monk. The damage comes later, so Monk still has 100 in the next check.
        MenuFight.Press(fight.Friend, Key.Down, Accept, Key.Down, Accept);
        Assert.Equal((100, "[Command] Attack Spirit Sword Items Defend", turn), (ArenaFight.HealthOf(fight.Monk), fight.List, Tarv.Battle.Turn));
        fight.Press(Key.Down, Accept, Accept);
        // In phases, the list of members asks once more who acts, so one more Accept is needed
        // after the hero's choice.
        if (type == BattleSystemType.Phase)
            fight.Press(Accept);
        fight.Step(2);
        Assert.Equal((90, 90), (ArenaFight.HealthOf(fight.Monk), ArenaFight.HealthOf(fight.Ronin)));
    }

    /// <summary>
    /// A dead friend stays in the list of members, but his entry can't be used. In contrast to a
    /// member who has left the battle, he doesn't make the whole command unusable.
    /// </summary>
    [Fact]
    public void DeadMembersCannotBeCommanded()
    {
        using var fight = Command(BattleSystemType.RealTime);
        fight.Friend.Death();
        fight.Open();
        Assert.Equal("[Friend]!", fight.Press(Accept));
    }

    /// <summary>
    /// The friend was the only one who could be commanded. Without him the list would be empty, so
    /// the entry Command itself is disabled.
    /// </summary>
    [Fact]
    public void MembersWhoHaveLeftTheBattleCannotBeCommanded()
    {
        using var fight = Command(BattleSystemType.RealTime);
        Tarv.Battle.RemoveCombatant(fight.Friend, died: false);
        fight.Open();
        Assert.StartsWith("[Command]!", fight.List);
    }

    /// <summary>
    /// The friend was alive when the list was opened. Accept therefore has to check him again and
    /// must not trust the state from that time.
    /// </summary>
    [Fact]
    public void AMemberWhoDiesBeforeBeingCommandedGetsNoMenu()
    {
        using var fight = Command(BattleSystemType.RealTime);
        fight.Open();
        Assert.Equal("[Friend]", fight.Press(Accept));
        fight.Friend.Death();
        Assert.Equal(("[Friend]!", "-"), (fight.Press(Accept), MenuFight.ListOf(fight.Friend)));
    }

    #endregion

    #region What a turn costs

    /// <summary>
    /// In some cases, the hero chooses before the time bar has reached the limit for acting. In
    /// others, the action costs less than this limit.
    /// </summary>
    [Theory]
    [InlineData(500, 1000, UseTimebarAction.ActionBorder)]
    [InlineData(500, 200, UseTimebarAction.ActionBorder)]
    [InlineData(500, 200, UseTimebarAction.EndTurn)]
    [InlineData(1000, 200, UseTimebarAction.EndTurn)]
    [InlineData(500, 200, UseTimebarAction.MaxTimebar)]
    public void AChosenActionIsPerformedOnceTheBarAllowsIt(float menuBorder, float cost, UseTimebarAction use)
    {
        // In the first case, the hero chooses when his bar reaches 500, although his cut uses
        // 1000. The chosen action has to wait for the second half of the bar instead of being
        // lost.
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => (systems.activeTime.menuBorder, systems.activeTime.useTimebarAction) = (menuBorder, use)).Begin(100, [], 1);
        // The cut doesn't simply end the turn but takes its cost from the bar. Otherwise, the
        // costs given to this test would have no effect.
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (false, cost);
        // Going from 100 to 70 takes three cuts. A single one wouldn't show whether the bar fills
        // and allows an action again after it has been used.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) == 70, 5));
    }

    /// <summary>
    /// The bar is full at the start, so the first turn doesn't begin by reaching a limit. Its time
    /// limit still has to be set, or the hero couldn't use the turn.
    /// </summary>
    [Theory]
    [InlineData(1000, 1000), InlineData(500, 100)]
    public void EveryTurnHasATimeLimitEvenIfTheBarIsFullFromTheStart(float menuBorder, float cost)
    {
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems =>
        {
            var time = systems.activeTime;
            (time.menuBorder, time.initialValueStart) = (menuBorder, 1000);
            // The AI needs 0.2 of the 0.5 seconds that a turn allows. With a new limit each turn,
            // that is enough. A limit carried over from turn to turn would run out during the
            // third decision.
            time.actionTime = new() { useActionTime = true, actionTime = new(0.5f) };
            time.aiDecisionTime = new() { minTime = new(0.2f), maxTime = new(0.2f) };
        }).Begin(100, [], 1);
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (false, cost);
        // Five cuts bring the enemy from 100 to 50. Their decisions alone take one second, twice
        // the limit, so the limit must have been renewed in between.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) == 50, 8));
    }

    /// <summary>
    /// A turn has one and a half actions. The attack leaves a rest that keeps the turn open but is
    /// too small for Attack or Defend. Without the entry End, the player might have no way to
    /// finish.
    /// </summary>
    [Fact]
    public void TheTurnCanAlwaysBeEnded()
    {
        using var fight = new MenuFight(
            menu => menu.item = [.. menu.item, new() { type = BMItemType.End, settings = new EndBattleMenuItem { button = PerLanguage.Info("End") } }],
            project => project.With<BattleSystemSettings>(section => (section.turnBased.mode, section.turnBased.actionsPerTurn.actionsPerTurn) = (TurnBasedMode.Active, new(1.5f))),
            BattleSystemType.TurnBased);
        fight.Step(0.2f);
        Assert.Equal("[Attack]! Spirit Sword Items Defend! End", fight.Press(Accept, Accept));
        // From Attack, five steps down lead past Spirit, Sword, Items and Defend to End. Disabled
        // entries count as steps, too.
        fight.Press(Key.Down, Key.Down, Key.Down, Key.Down, Key.Down, Accept);
        Assert.Equal("[Attack] Items Defend End", MenuFight.ListOf(fight.Friend));
    }

    #endregion

    #region Events at the start and at the end of a turn

    /// <summary>
    /// Adds an event that only waits for half a second at the start of each turn of the player's
    /// side. During this time a member is in the state IsPreChoosing and has no menu yet, which
    /// gives the tests a moment to interfere.
    /// </summary>
    private static ProjectBuilder WithOpening(ProjectBuilder project) => project.With<BattleSettings>(section =>
        section.turnStartEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset());

    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.RealTime)]
    public void ATurnThatEndsDuringItsStartEventOpensNoMenu(BattleSystemType type)
    {
        using var fight = new MenuFight(fill: project => WithOpening(project).With<BattleSystemSettings>(section =>
        {
            (section.turnBased.mode, section.phase.activeCommand, section.activeTime.initialValueStart) = (TurnBasedMode.Active, true, 1000);
            (section.phase.combatantChoice.useCombatantChoice, section.phase.sorter, section.phase.combatantSorter) = (false, new(TypeSorting.ID), new(TypeSorting.ID));
        }), type: type);
        if (type == BattleSystemType.RealTime)
            fight.Open();
        // After 0.2 seconds, the event of 0.5 seconds is still running. The turn ends here, and
        // the following 0.6 seconds go past the point at which the event would have opened the
        // menu.
        fight.Step(0.2f);
        Assert.True(fight.Hero.Actions.IsPreChoosing);
        fight.Hero.Battle.EndTurnCommand(isSilent: true);
        fight.Step(0.6f);
        Assert.Equal(("-", false), (fight.List, fight.Hero.Actions.IsChoosing));
        if (type is BattleSystemType.TurnBased or BattleSystemType.Phase)
        {
            // The friend's turn has a start event of its own. It needs another half a second
            // before his menu can open.
            fight.Step(0.6f);
            Assert.Equal("[Attack] Items Defend", MenuFight.ListOf(fight.Friend));
        }
    }

    /// <summary>After an action that is free or that he can't afford, the hero can still choose. The event must not start again.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, 0), InlineData(BattleSystemType.Phase, 0), InlineData(BattleSystemType.Phase, 2)]
    public void AnActionInATurnsStartEventBeginsTheTurn(BattleSystemType type, float cost)
    {
        // The event makes its own combatant defend. In the test, this action comes before the
        // player has chosen anything, so it has to begin the turn itself.
        var defends = new UseBattleActionStep { actionSettings = new() { type = ActionSelectType.Defend }, checkTime = false };
        using var fight = new MenuFight(fill: project => project
            .With<BattleSettings>(section => section.turnStartEvents.playerEvent = new GameEvent { actor = [new(ActorType.StartingObject)] }.With(defends).ToAsset())
            .With<BattleSystemSettings>(section =>
            {
                (section.turnBased.mode, section.phase.activeCommand) = (TurnBasedMode.Active, true);
                (section.phase.combatantChoice.useCombatantChoice, section.phase.sorter, section.phase.combatantSorter) = (false, new(TypeSorting.ID), new(TypeSorting.ID));
                // Defending gets its own cost in both systems: either 0, which leaves the turn's
                // actions untouched, or 2.
                foreach (var costs in new[] { section.turnBased.actionsPerTurn, section.phase.actionsPerTurn })
                    (costs.ownDefendCost, costs.defendCostSetting) = (true, new() { cost = new(cost) });
            }), type: type);
        fight.Step(1);
        // One turn and an open menu show both halves of the rule: the event ran in the hero's
        // first turn only once, and he can still choose.
        Assert.Equal((1, true), (fight.Hero.Battle.Turn, fight.Menus.IsOpen));
    }

    /// <param name="doesNothing">Whether the event lets the combatant do nothing, instead of ending the turn.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnEventAtTheEndOfATurnCanEndTheTurnAgain(bool doesNothing)
    {
        // Both steps finish a turn, but in different ways. Each of them runs while the same turn
        // is already ending, so neither may begin this end anew.
        BaseEventStep ends = doesNothing ? new UseBattleActionStep { actionSettings = new() { type = ActionSelectType.None }, checkTime = false } : new EndTurnStep();
        using var fight = new PacedFight(BattleSystemType.TurnBased, systems => systems.turnBased.mode = TurnBasedMode.Active, project => project.With<BattleSettings>(section =>
            section.turnEndEvents.enemyEvent = new GameEvent { actor = [new(ActorType.StartingObject)] }.With(ends).ToAsset())).Begin(90, [], 20);
        // The battle can only get to a fourth turn if it leaves the end of the enemy's turn
        // behind. An event that kept starting itself would hold it there.
        Assert.True(fight.StepUntil(() => fight.Turns.Count == 4, 3));
    }

    /// <summary>After the action that the event adds, the turn must not end a second time. The same event would start again and again.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime)]
    public void AnActionInATurnsEndEventDoesNotEndTheTurnAgain(BattleSystemType type)
    {
        var defends = new UseBattleActionStep { actionSettings = new() { type = ActionSelectType.Defend }, checkTime = false };
        using var fight = new PacedFight(type, systems =>
        {
            (systems.turnBased.mode, systems.turnBased.dynamicCombat) = (TurnBasedMode.Active, true);
            // The defence costs nothing, so the action that the event adds doesn't use up what is
            // left of the enemy's turn.
            var costs = systems.turnBased.actionsPerTurn;
            (costs.ownDefendCost, costs.defendCostSetting) = (true, new() { cost = new(0) });
        }, project => project.With<BattleSettings>(section =>
            section.turnEndEvents.enemyEvent = new GameEvent { actor = [new(ActorType.StartingObject)] }.With(defends, new WaitStep { time = new(0.2f) }).ToAsset()),
            fighter => fighter.aiTimeout = 0.1f).Begin(90, [], 90);
        // The count is the enemy's own. It reaches 2 only when the event has finished, the first
        // turn is really over and a new one has begun.
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Battle.Turn == 2, 10));
    }

    /// <summary>The player presses the attack key twice. The event at the end of the first turn lasts a second, and then the second turn ends.</summary>
    [Fact]
    public void AnAttackDuringATurnsEndEventAlsoEndsItsOwnTurn()
    {
        using var fight = new PacedFight(BattleSystemType.RealTime, _ => { }, project => project.With<BattleSettings>(section =>
            section.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(1) }).ToAsset()), fighter => fighter.aiTimeout = 60).Begin(90, [], 90);
        var hero = fight.Hero;
        // Without this, the hero's AI would add attacks of its own to the two that the test gives
        // him.
        hero.AI.AIControlled = false;
        for (var i = 0; i < 2; i++)
        {
            // The second cut comes after 0.7 seconds, while the first turn's end event, which
            // lasts a second, is still running.
            hero.Actions.Add(Duel.Cut(hero, fight.Enemies[0]), newTurn: true);
            // The condition is never true, so this simply lets 0.7 seconds pass. The result
            // doesn't matter.
            fight.StepUntil(() => false, 0.7f);
        }
        // About 1.4 seconds have passed and the first event is over. A bar that stands still now
        // shows that the end of the second turn has begun, too.
        Assert.False(hero.Battle.TimeBarRunning);
    }

    /// <summary>
    /// Time bars pause while somebody is choosing. The first enemy leaves in the middle of its
    /// start event, so it will never finish choosing, and the pause must end without it.
    /// </summary>
    [Fact]
    public void AnEnemyWhoLeavesDuringItsStartEventDoesNotStopTheBars()
    {
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => systems.activeTime.choosingPause = true, project => project.With<BattleSettings>(section =>
            section.turnStartEvents.enemyEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset())).Begin(10, [], 90, 80);
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Actions.IsPreChoosing, 5));
        Tarv.Battle.RemoveCombatant(fight.Enemies[0], died: false);
        // Only the second enemy is left to hurt the hero, and it can do so only if the bars are
        // moving again.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 100, 5));
    }

    [Fact]
    public void NobodyElseCanBePickedDuringATurnsStartEvent()
    {
        using var fight = new MenuFight(fill: project => WithOpening(project).With<BattleSystemSettings>(section =>
        {
            section.phase.sorter = section.phase.combatantSorter = new(TypeSorting.ID);
            (section.phase.combatantChoice.autoSelect, section.phase.combatantChoice.useKeys, section.phase.combatantChoice.nextCombatantKeyID) = (true, true, MenuFight.Next);
        }), type: BattleSystemType.Phase);
        // The key for the next member is pressed 0.2 seconds after the start, within the hero's
        // start event. It must have no effect, so the hero's menu opens when the event is over.
        fight.Step(0.2f);
        fight.Press(Key.N);
        fight.Step(1);
        Assert.Equal(("[Attack] Spirit Sword Items Defend", "-"), (fight.List, MenuFight.ListOf(fight.Friend)));
        // Now that the hero is choosing, the same key works. The second that follows leaves time
        // for the friend's own start event.
        fight.Press(Key.N);
        fight.Step(1);
        Assert.Equal(("-", "[Attack] Items Defend"), (fight.List, MenuFight.ListOf(fight.Friend)));
    }

    #endregion

    /// <summary>
    /// A member of the reserve must not begin a cast before entering the battle. Such a cast would never
    /// end, and the battle would wait for it forever.
    /// </summary>
    [Fact]
    public void AReserveActsOnlyAfterEnteringTheBattle()
    {
        // Leaving takes 0.1 seconds and entering a whole second. The long entry gives the test
        // time to look at a reserve who is already a member but hasn't arrived yet.
        using var fight = new PacedFight(BattleSystemType.TurnBased, fighters: fighter =>
        {
            fighter.animateRetreat = true;
            fighter.retreatEvent = [new() { evt = Duel.Shown(0.1f) }];
            fighter.animateEnterBattle = true;
            fighter.enterBattleEvent = [new() { evt = Duel.Shown(1) }];
        }).Begin(90, [], 80);
        // With room for only one fighter, the next member of the group becomes a reserve. This has
        // to be set before he is made.
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var reserve = ArenaFight.Make(ArenaFight.Hero, fight.Hero.Group);
        fight.Hero.Actions.AddNextAction(new ChangeMemberAction(fight.Hero, reserve), NextBattleActionChange.Add);
        Assert.True(fight.StepUntil(() => fight.Hero.Group.IsBattleMember(reserve), 10));
        Assert.False(reserve.Actions.CanChoose);
        // One and a half seconds are longer than the entry, so the reserve has arrived by now. He
        // must be free to act and not be stuck in an action begun too early.
        fight.StepUntil(() => false, 1.5f);
        Assert.Equal(CombatantActionState.Available, reserve.Actions.ActionState);
    }

    /// <summary>
    /// The hero retreats for half a second to make room. During this time the reserve leaves the
    /// group, so the change has nobody to bring in and the hero must keep his place.
    /// </summary>
    [Fact]
    public void AReserveWhoLeavesTheGroupReplacesNobody()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased, fighters: fighter => (fighter.animateRetreat, fighter.retreatEvent) = (true, [new() { evt = Duel.Shown(0.5f) }])).Begin(90, [], 80);
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var reserve = ArenaFight.Make(ArenaFight.Hero, fight.Hero.Group);
        fight.Hero.Actions.AddNextAction(new ChangeMemberAction(fight.Hero, reserve), NextBattleActionChange.Add);
        // The reserve may leave only after the change has started. If he left before, the test
        // would merely show that the action can't begin.
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.ActionState == CombatantActionState.InAction, 10));
        fight.Hero.Group.Leave(reserve);
        fight.StepUntil(() => false, 1);
        Assert.Equal((true, false, false), (fight.Hero.Group.IsBattleMember(fight.Hero), reserve.Group.IsBattleMember(reserve), reserve.Battle.InBattle));
    }

    #region Auto attacks

    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime)]
    public void AutoAttacksContinueWhileThePlayerChooses(BattleSystemType type)
    {
        // The bars and the time in the fight have to go on while the menu is open. With menuPause,
        // no auto attack would become due during the choice.
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
        {
            (section.turnBased.mode, section.turnBased.dynamicCombat, section.activeTime.dynamicCombat) = (TurnBasedMode.Active, true, true);
            (section.activeTime.initialValueStart, section.activeTime.menuPause, section.realTime.menuPause) = (1000, false, false);
        }), type: type);
        fight.Hero.Setting.autoAttack = new() { active = true, interval = 0.5f };
        if (type == BattleSystemType.RealTime)
            fight.Open();
        fight.Step(3);
        // In three seconds, an interval of 0.5 allows about six attacks of 10 damage. The range
        // accepts five to seven, because the first one needn't come at once. Both enemies are
        // added up, since either can be hit.
        Assert.InRange(200 - ArenaFight.HealthOf(fight.Ronin) - ArenaFight.HealthOf(fight.Monk), 50, 70);
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.List);
        // The player's own choice still has to work after all these attacks.
        fight.Press(Accept, Accept);
        Assert.False(fight.Menus.IsOpen);
    }

    /// <summary>
    /// An action has been chosen and waits for the time bar. If an auto attack ends or is cancelled meanwhile, it
    /// must neither start that action nor stop the bar.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnAutoAttackDoesNotStartAnActionThatWaitsForTheBar(bool isBrokenOff)
    {
        // The hero chooses once his bar has reached 500, but acts later. Between these two
        // moments, an action is waiting while auto attacks go on.
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems =>
            (systems.activeTime.dynamicCombat, systems.activeTime.menuBorder, systems.activeTime.useAllActions) = (true, 500, true)).Begin(10, [], 0);
        var slow = new Ability("Slow");
        slow.level[0].active = new() { useCastTime = true, castTimeValue = new(1), cancelable = true };
        // The new ability comes after the cut, which has ID 0, so its ID is 1. The auto attack
        // below uses this number.
        Tarv.Abilities.data = [.. Tarv.Abilities.data, slow];
        var hero = fight.Hero;
        hero.Setting.autoAttack = new() { active = true, useAbility = true, abilityID = 1 };
        // The bar starts just below the 500 at which the hero chooses. So he makes his choice
        // while the auto attack's cast, which takes one second, is still going on.
        hero.Battle.ActionBar = 470;
        // The cast of the auto attack isn't counted among the actions. The one that is counted is
        // the cut, which waits for the bar.
        Assert.True(fight.StepUntil(() => hero.Actions is { IsCastingAbility: true, Count: 1 }, 2));
        if (isBrokenOff)
            hero.Actions.CancelCast();
        Assert.Equal(1, hero.Actions.Count);
        // The waiting cut takes 10 health once the bar allows it. This shows that it was neither
        // lost nor held up by a bar that had stopped.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) == 90, 10));
    }

    /// <summary>
    /// The blessing ends for certain at the end of one turn, so it tells whether a turn has ended.
    /// If an auto attack counted as a turn, the first one would remove it.
    /// </summary>
    [Fact]
    public void AnAutoAttackDoesNotCountAsATurn()
    {
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => systems.activeTime.dynamicCombat = true,
            project => project.With<StatusEffectsSettings>(section => section.data = [new("Blessing") { endAfter = EndAfterType.TurnEnd, endAfterDuration = new(1), endChance = 100 }]))
            .Begin(10, [], 0);
        fight.Hero.Setting.autoAttack = new() { active = true, interval = 0.5f };
        fight.Hero.Status.AddEffect(0, fight.Hero);
        // Less than 70 health means at least four auto attacks, so there were several chances to
        // end a turn by mistake.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) < 70, 5));
        Assert.Single(fight.Hero.Status.Effects);
    }

    #endregion

    #region Who may still choose

    /// <summary>
    /// If the battle menu is open when an AI takes over, the player still chooses the next action. So the
    /// cases in which an AI takes over run without a menu.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.ActiveTime, false), InlineData(BattleSystemType.Phase, false), InlineData(BattleSystemType.RealTime, false)]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.ActiveTime, true), InlineData(BattleSystemType.Phase, true)]
    public void ACombatantHandedToThePlayerOrToAnAIChoosesAgain(BattleSystemType type, bool toAI)
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
        {
            var (turns, time, phase) = (section.turnBased, section.activeTime, section.phase);
            (turns.mode, time.initialValueStart, time.choosingPause) = (TurnBasedMode.Active, 1000, true);
            phase.combatantChoice.useCombatantChoice = false;
            phase.activeCommand = true;
            phase.sorter = new(TypeSorting.ID);
            phase.combatantSorter = new(TypeSorting.ID);
            // The menu opens by itself only if the combatant goes to the player. In real time
            // there is no such setting here, so a key opens the menu instead.
            turns.autoCallBattleMenu = time.autoCallBattleMenu = phase.autoCallBattleMenu = !toAI;
            section.realTime.battleMenuKey = MenuFight.Next;
            // An AI thinks for a whole second. After the first half a second, it is therefore
            // still choosing, which is when the test changes who is in control.
            turns.aiDecisionTime = time.aiDecisionTime = phase.aiDecisionTime = section.realTime.aiDecisionTime = new() { minTime = new(1), maxTime = new(1) };
        }), type: type);
        // Without the friend, nobody else in the group can take the turn or the menu.
        Tarv.Battle.RemoveCombatant(fight.Friend, died: false);
        fight.Hero.Setting.aiControlledPlayer = true;
        (fight.Hero.AI.AIControlled, fight.Hero.IsAggressive) = (!toAI, true);
        fight.Step(0.5f);
        Assert.True(fight.Hero.Actions.IsChoosing);
        fight.Hero.AI.AIControlled = toAI;
        fight.Step(0.04f);
        // An AI that takes over must first drop the player's unfinished choice. A player who takes
        // over gets a new choice at once, except in real time, where it begins only with the key.
        Assert.Equal(toAI || type == BattleSystemType.RealTime, !fight.Hero.Actions.IsChoosing);
        Assert.Equal(toAI ? "-" : "[Attack] Spirit Sword Items Defend", fight.Press(toAI ? [] : [Key.N]));
    }

    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void AMemberWhoLeavesTheGroupLeavesItsBattle(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(50, [90], 20);
        Assert.True(fight.StepUntil(() => fight.Turns.Count > 0, 5));
        fight.Hero.Group.Leave(fight.Friends[0], destroyObject: true);
        Assert.False(fight.Friends[0].Battle.InBattle);
        // The battle must not wait for the friend who is gone. The fight goes on between the hero
        // and the enemy until it ends.
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
    }

    /// <summary>
    /// The friend is alive and still in the group, but no longer in the battle. He must not count
    /// as a fighter when the hero dies, or the battle would never be lost.
    /// </summary>
    [Fact]
    public void TheBattleIsLostWhenTheLastFighterDies()
    {
        using var fight = new PacedFight(BattleSystemType.RealTime).Begin(50, [90], 20);
        Tarv.Battle.RemoveCombatant(fight.Friends[0], died: false);
        PacedFight.SetHealth(fight.Hero, 0);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 2));
    }

    /// <summary>A member of the reserve has no body, so a search of the scene wouldn't find them. Only the battle knows them.</summary>
    [Fact]
    public void AReserveWithoutABodyCanChooseToo()
    {
        using var fight = ChooseTogether();
        // Two members already fill the places in the battle, so the third becomes a reserve.
        var reserve = ArenaFight.Make(1, fight.Hero.Group);
        fight.Step(0.3f);
        // The hero changes places with the reserve, and the friend defends so that he doesn't hold
        // the menu. Then the reserve is the one who has to choose.
        fight.Hero.Actions.Add(new ChangeMemberAction(fight.Hero, reserve));
        fight.Friend.Actions.Add(new DefendAction(fight.Friend));
        fight.Step(3);
        Assert.True(reserve.Actions.IsChoosing);
    }

    /// <summary>An action that waits for its user's time bar would wait forever in a battle system without time bars.</summary>
    [Fact]
    public void AfterAChangeOfTheBattleSystemEverybodyChoosesAgain()
    {
        // The bars start at 500, which is also the limit for choosing. So both sides choose at
        // once, but their actions wait for the rest of the bar.
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => (systems.activeTime.menuBorder, systems.activeTime.initialValueStart) = (500, 500)).Begin(1, [], 1);
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Actions.Count > 0 && fight.Hero.Actions.Count > 0, 1));
        // Both flags are false, so the change itself neither removes nor stops the waiting
        // actions. The new system has to deal with them.
        Tarv.Battle.ChangeType(BattleSystemType.TurnBased, clearActions: false, stopActions: false);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 100, 2));
    }

    /// <summary>The members are stunned while the player is picking one of them.</summary>
    [Fact]
    public void StunnedMembersCannotBePickedAndDoNotHoldUpTheBattle()
    {
        using var fight = new MenuFight(fill: project => project
            .With<StatusEffectsSettings>(section => section.data = [new("Stun") { stopMove = true }])
            .With<BattleSystemSettings>(section => section.phase.sorter = section.phase.combatantSorter = new(TypeSorting.ID)), type: BattleSystemType.Phase);
        fight.Step(0.5f);
        fight.Hero.Status.AddEffect(0, fight.Monk);
        fight.Step(0.5f);
        // The stunned hero would come first in the list of members. Accept must not give him a
        // choice.
        fight.Press(Accept);
        Assert.False(fight.Hero.Actions.IsChoosing);
        fight.Friend.Status.AddEffect(0, fight.Monk);
        fight.Step(1);
        // With the friend stunned as well, nobody can be picked. The turn can only go up if the
        // phase ends by itself.
        Assert.True(Tarv.Battle.Turn > 1);
    }

    [Fact]
    public void AnAllyActsWhileThePlayersGroupIsStunned()
    {
        using var fight = new MenuFight(fill: project => project
            .With<StatusEffectsSettings>(section => section.data = [new("Stun") { stopMove = true }])
            .With<BattleSystemSettings>(section => section.phase.sorter = new(TypeSorting.ID)), type: BattleSystemType.Phase);
        // The ally has a group of its own but belongs to the hero's faction. So this faction still
        // has somebody who can act, although the player's whole group is stunned.
        var ally = ArenaFight.Make(2, new Group(fight.Hero.Group.FactionID));
        ally.AI.Blocked = false;
        Tarv.Battle.Join(ally);
        foreach (var member in new[] { fight.Hero, fight.Friend })
            member.Status.AddEffect(0, fight.Monk);
        fight.Step(3);
        // Reaching a third turn shows that the faction's phase ends again and again, not just
        // once.
        Assert.True(Tarv.Battle.Turn > 2);
    }

    /// <summary>
    /// The foe's AI is blocked, so only the counter attack can change the hero's state. In real
    /// time its turn is over as soon as it is added, and no step is needed before the check.
    /// </summary>
    [Fact]
    public void ACounterAttackChosenInRealTimeCountsAsATurn()
    {
        using var duel = new Duel(fighters: static fighter => fighter.aiStartBlocked = true);
        var counter = new AbilityAction(duel.Hero, duel.Hero.Abilities.GetCounterAttack());
        counter.SetTarget(duel.Foe);
        duel.Hero.Actions.Add(counter, newTurn: true);
        Assert.Equal((CombatantTurnState.AfterTurn, false), (duel.Hero.Battle.TurnState, duel.Hero.Actions.Fired));
    }

    /// <summary>Otherwise, effects and reuse times that last for some turns would never end for a hero whom the player controls with keys.</summary>
    [Theory]
    [InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime)]
    public void AnActionAimedBetweenTwoTurnsBeginsATurn(BattleSystemType type)
    {
        using var fight = new MenuFight(type: type);
        fight.Step(0.1f);
        // The selection starts without the battle menu and before the hero's first turn. So it has
        // to begin the turn itself, as the menu would do otherwise.
        fight.Hero.BattleMenu!.StartTargetSelection(fight.Hero.Abilities.GetCurrentBaseAttack()!);
        fight.Press(Accept);
        Assert.Equal(1, fight.Hero.Battle.Turn);
    }

    /// <summary>The player aims with a key while the hero is still striking.</summary>
    [Fact]
    public void AnActionAimedDuringThePreviousOneBeginsATurn()
    {
        using var fight = new MenuFight();
        var cut = fight.Hero.Abilities.GetCurrentBaseAttack()!;
        // The strike is shown for a second, so the next selection in the loop starts while the
        // previous strike is still going on. Three selections must make three turns.
        var active = Tarv.Abilities.Get(MenuFight.Cut).level[0].active!;
        (active.animate, active.animation) = (true, [new() { evt = Duel.Shown(1) }]);
        for (var i = 0; i < 3; i++)
        {
            fight.Hero.BattleMenu!.StartTargetSelection(cut);
            fight.Press(Accept);
        }
        Assert.Equal(3, fight.Hero.Battle.Turn);
    }

    /// <summary>The time limit ends the first choice. While its list of targets is still closing, the player aims again.</summary>
    [Fact]
    public void AimingWhileTheMenuClosesDoesNotKeepItOpen()
    {
        using var fight = new MenuFight();
        var cut = fight.Hero.Abilities.GetCurrentBaseAttack()!;
        fight.Hero.BattleMenu!.StartTargetSelection(cut);
        fight.Step(0.5f);
        fight.Hero.Battle.EndTurnCommand(isSilent: true);
        // No step lies between the end of the turn and this call, so the old list is still closing
        // when the new one is asked for.
        fight.Hero.BattleMenu.StartTargetSelection(cut);
        fight.Press(Accept);
        fight.Step(1);
        Assert.False(fight.Hero.BattleMenu.IsOpen);
    }

    /// <summary>
    /// The same key opens and closes the menu. Pressed three times, it opens, closes and opens it
    /// again, and all this belongs to the first turn. Only after an attack does the key begin the
    /// second.
    /// </summary>
    [Fact]
    public void ClosingTheMenuWithoutAChoiceContinuesTheTurn()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section => (section.realTime.battleMenuKey, section.realTime.keyCloses) = (MenuFight.Next, true)));
        fight.Press(Key.N, Key.N, Key.N);
        Assert.Equal((1, true), (fight.Hero.Battle.Turn, fight.Hero.Actions.IsChoosing));
        fight.Press(Accept, Accept, Key.N);
        Assert.Equal(2, fight.Hero.Battle.Turn);
    }

    [Fact]
    public void NoNewActionBeginsInADecidedRealTimeFight()
    {
        using var fight = new MenuFight();
        // An attack now lasts half a second, so the hero is still in the middle of his when the
        // battle is decided.
        Duel.Animate(0.5f);
        fight.Hero.Actions.Add(Duel.Cut(fight.Hero, fight.Ronin));
        fight.Step(0.1f);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        fight.Friend.Actions.Add(Duel.Cut(fight.Friend, fight.Monk));
        fight.Step(0.2f);
        // The battle waits for the hero's strike to end. The friend's cut was added after the
        // decision, so he stays available and doesn't begin it.
        Assert.Equal((true, CombatantActionState.Available), (Tarv.Battle.WaitForLastAction, fight.Friend.Actions.ActionState));
        // In total 0.8 seconds have passed since the hero's attack began, so it is over and the
        // battle has ended. Monk still has 100, because the friend never struck.
        fight.Step(0.5f);
        Assert.Equal((100, false), (ArenaFight.HealthOf(fight.Monk), Tarv.Battle.IsBattleRunning));
    }

    /// <summary>
    /// The hero is alive and the key belongs to the battle menu, but he has no place in the battle
    /// any more. Opening the menu would begin a choice that nobody waits for.
    /// </summary>
    [Fact]
    public void NoKeyOpensTheMenuOfAMemberWhoHasLeftTheFight()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section => section.realTime.battleMenuKey = MenuFight.Next));
        Tarv.Battle.RemoveCombatant(fight.Hero, died: false);
        fight.Press(Key.N);
        Assert.Equal((false, false), (fight.Hero.Actions.IsChoosing, Tarv.Battle.MenuActive));
    }

    #endregion

    [Fact]
    public void ACombatantWhoHasFledIsNotInTheTurnOrder()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased, project: project => project.With<BattleSettings>(section => section.enemyCounter = EnemyCounting.Letters)).Begin(90, [], 80, 70);
        fight.StepUntil(() => fight.Turns.Count > 0, 1);
        var order = Tarv.BattleSystem.turnBased.GetTurnOrder(-1);
        Assert.Equal("hero, enemy 1, enemy 2", string.Join(", ", order.Select(fight.NameOf)));
        // The enemy escapes while the turn order is in use. The order is asked for again below and
        // must not contain it.
        fight.Enemies[0].Battle.Escape();
        Assert.Equal("hero, enemy 2", string.Join(", ", Tarv.BattleSystem.turnBased.GetTurnOrder(-1).Select(fight.NameOf)));

        // In the next battle, this enemy is the only one of its kind, so the letter must disappear.
        var (enemy, letter) = (fight.Enemies[1], fight.Enemies[1].NameCount);
        Tarv.Battle.BattleEscaped();
        fight.World.Step(0.1f);
        var alone = new Group(1);
        alone.Join(enemy);
        // The enemy was called "B" as the second of its kind. The new battle has to count again
        // instead of keeping the old letter.
        fight.Arena.StartGroups([alone], null);
        Assert.Equal(("B", true, ""), (letter, enemy.Battle.InBattle, enemy.NameCount));
    }

    /// <summary>
    /// The ability "Heal" selects the hurt friend in advance. The back button is the first entry of the
    /// list, so each target is one place further down.
    /// </summary>
    [Fact]
    public void ABackButtonAtTheTopDoesNotShiftThePreselectedTarget()
    {
        using var fight = new MenuFight(menu => menu.backButton = new() { type = AddButtonType.First });
        var heal = Tarv.Abilities.Get(MenuFight.Heal).level[0].active!.targetSettings;
        heal.useAutoTarget = true;
        // Only the friend gets the variable "hurt" with the value 1, so he is the one target who
        // meets the condition.
        heal.autoTarget = new() { useObjectVariable = true, condition = new() { gameVariable = [new() { key = new("hurt"), type = GameVariableType.Float, floatValue = new(1) }] } };
        fight.Friend.Variables.Set("hurt", 1f);
        fight.Open();
        // The abilities also begin with "Back", so two steps down lead to Heal. The friend is the
        // second target but the third entry. Without counting the back button, the hero would be
        // selected.
        Assert.Equal("Back Hero [Friend]", fight.Press(Key.Down, Accept, Key.Down, Key.Down, Accept));
    }

    [Fact]
    public void KeysMoveTheAimInAFlatGameWhileTimeStandsStill()
    {
        // The open menu sets the time scale to 0. The aim must move by real time, or it would stay
        // where it is.
        using var fight = new MenuFight(menu => (menu.setTimeScale, menu.timeScale) = (true, 0), project => project.With<GameSettings>(settings => settings.horizontalPlane = HorizontalPlaneType.XY));
        var aim = Tarv.Abilities.Get(MenuFight.Bomb).level[0].active!.targetSettings.targetRaycast;
        (aim.useInputKeys, aim.cursorInput) = (true, new() { horizontalAxisID = 1, verticalAxisID = 2 });
        // The wall is thin and lies along the plane of the game, which gives the ray a surface to
        // hit wherever the player aims.
        fight.World.Add("Wall").Add<BoxCollider>().Size = new(100, 100, 0.1f);
        fight.Open();
        fight.Press(Key.Down, Accept, Accept);
        var action = fight.Menus.RayAction!;
        fight.World.Press(Key.Up);
        fight.Step(0.5f);
        fight.World.Release(Key.Up);
        // On the plane XY, the key for up changes Y, not Z. Half a second moves the point by about
        // 1.5, and the range allows for small differences between steps.
        Assert.InRange(action.rayPoint.Y, 1.2f, 1.8f);
    }
}
