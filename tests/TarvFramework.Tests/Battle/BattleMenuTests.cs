/*
 * Plays battles through the battle menu with simulated keys and mouse, and compares each list as
 * one string: the selected entry stands in brackets, an inactive entry ends with "!", and "-"
 * means that no list is shown. The lambdas given to MenuFight adjust the menu and the project.
 * Press sends keys to the hero's menu and returns the resulting list, while the static Press and
 * ListOf take the member as an argument. Health starts at 100 and the hero's Attack takes 10, so
 * 90 means one hit. The tests share the global Tarv state, so each fight is disposed before the
 * next one starts.
 */
using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.FlatGames;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

public class BattleMenuTests
{
    private const Key Accept = Key.Return, Cancel = Key.RightControl, Next = Key.N, Previous = Key.B, Nearest = Key.M;

    /// <summary>
    /// Each list that Cancel returns to must still select the entry through which the player left
    /// it. Both GUI systems have to behave alike.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void GoingBackShowsEachListAsItWasLeft(GUISystemType gui)
    {
        using var fight = new MenuFight(fill: project => project.With<MenuSettings>(section => section.guiSystemType = gui));
        fight.Open();
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.List);
        // Two steps down from Attack reach Sword, and Accept opens its abilities.
        Assert.Equal("[Sweep] Thrust", fight.Press(Key.Down, Key.Down, Accept));
        Assert.Equal("[Ronin] Monk", fight.Press(Key.Down, Accept));
        Assert.Equal("Sweep [Thrust]", fight.Press(Cancel));
        Assert.Equal("Attack Spirit [Sword] Items Defend", fight.Press(Cancel));
        // Accept opens the list of Sword again, Down moves in it, the second Accept opens the
        // targets and the last Down moves from Ronin to Monk.
        Assert.Equal("Ronin [Monk]", fight.Press(Accept, Key.Down, Accept, Key.Down));
        fight.Press(Accept);
        Assert.Equal((90, false), (ArenaFight.HealthOf(fight.Monk), fight.Menus.IsOpen));
    }

    /// <summary>
    /// Tests the first menu of a battle. In a turn-based battle, it lists the commands. In a phase battle, it asks which member is to act.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.Phase)]
    public void AnIdleMenuAllocatesNothing(BattleSystemType type)
    {
        using var fight = new MenuFight(type: type);
        // In these two systems the battle opens the menu by itself, so the test only lets time
        // pass.
        fight.Step(1);
        // The focus proves that a menu is really open. Without this check, a battle with no menu
        // would also measure 0 and pass.
        Assert.Equal((true, 0), (Tarv.GUI.Focus != null, Gui.IdleBoxTests.Measure(fight.World)));
    }

    [Fact]
    public void CancellingTheMenuDoesNotEndATurn()
    {
        // In this mode, the menu belongs to one member's turn. Cancel in the first list must leave
        // it open, because closing it would give the turn away.
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
            section.turnBased.mode = TurnBasedMode.Active), type: BattleSystemType.TurnBased);
        fight.Step(0.2f);
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Cancel));
        // Accept opens the targets, the first Cancel returns to the commands, and the second one
        // has nothing left to close.
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Accept, Cancel, Cancel));
        fight.Press(Accept, Accept);
        // Only the attack ends the turn: the hero's list disappears and the friend's opens. The
        // friend has no abilities, so its list is shorter.
        Assert.Equal((90, "-", "[Attack] Items Defend"), (ArenaFight.HealthOf(fight.Ronin), fight.List, MenuFight.ListOf(fight.Friend)));
        // Two steps down from Attack reach Defend in the friend's shorter list. Defending ends the
        // friend's turn, and the hero may choose again.
        MenuFight.Press(fight.Friend, Key.Down, Key.Down, Accept);
        Assert.Equal((true, "[Attack] Spirit Sword Items Defend"), (fight.Friend.Battle.Defending, fight.List));
    }

    [Fact]
    public void MembersWhoChooseAtTheSameTimeShareTheMenu()
    {
        using var fight = new MenuFight();
        fight.Open();
        // The friend starts to choose as well, but the hero already has the menu and keeps it, so
        // the friend's list stays hidden.
        fight.Friend.Actions.Choose(newTurn: true, autoCallMenu: true);
        Assert.Equal(("[Attack] Spirit Sword Items Defend", "-"), (fight.Press(), MenuFight.ListOf(fight.Friend)));
        // Hands the menu over to the other member who is choosing. The hero's choice isn't
        // cancelled by this, only hidden.
        Tarv.Battle.ChangeMenuUserIndex(1);
        Assert.Equal(("-", "[Attack] Items Defend"), (fight.Press(), MenuFight.ListOf(fight.Friend)));
        // When the friend has attacked, the menu returns to the hero, who is still choosing.
        MenuFight.Press(fight.Friend, Accept, Accept);
        Assert.Equal(("[Attack] Spirit Sword Items Defend", "-"), (fight.Press(), MenuFight.ListOf(fight.Friend)));
        fight.Press(Accept, Accept);
        // Both members have hit Ronin, which leaves 100 - 10 - 10 = 80, and nobody is left who
        // needs the menu.
        Assert.Equal((80, false), (ArenaFight.HealthOf(fight.Ronin), Tarv.Battle.MenuActive));
    }

    /// <summary>Of the 1,000 points on the time bar, 900 are already taken.</summary>
    [Theory]
    [InlineData(100, "[Attack] Spirit Sword Items Defend!", 90)]
    [InlineData(101, "[Attack]! Spirit Sword Items Defend!", 100)]
    public void AnActionMustFitOnTheRestOfTheTimeBar(float cost, string list, int health)
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
            (section.activeTime.multiChoice, section.activeTime.menuPause) = (true, false)), type: BattleSystemType.ActiveTime);
        // Attack uses this ability. A cost of 100 just fits, because 900 + 100 = 1,000, while 101
        // would reach 1,001 and makes the entry inactive.
        var cut = Tarv.Abilities.Get(MenuFight.Cut).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (false, cost);
        (fight.Hero.Battle.ActionBar, fight.Hero.Battle.UsedActionBar) = (1000, 900);
        fight.Open();
        Assert.Equal(list, fight.List);
        // Even if code adds an action that is too expensive, it is refused and the battle continues.
        fight.Hero.Actions.Add(Duel.Cut(fight.Hero, fight.Ronin));
        fight.Step(0.5f);
        // The action that fits has hit, which leaves 90. The refused one has done nothing, which
        // leaves 100.
        Assert.Equal(health, ArenaFight.HealthOf(fight.Ronin));
        (fight.Hero.Battle.ActionBar, fight.Hero.Battle.UsedActionBar) = (1000, 0);
        fight.Step(1);
        fight.Press(Accept, Accept);
        // With an empty bar, both costs fit. One more hit takes 10 in either case, so the action
        // that was refused before doesn't block later ones.
        Assert.Equal(health - 10, ArenaFight.HealthOf(fight.Ronin));
    }

    /// <summary>
    /// The first expected list is the one after Cancel within the open menu, the second the one
    /// after the menu was closed and opened again. With rememberSelection, the selection survives
    /// both, and resetSelection changes nothing. Without it, reopening starts at the first entry,
    /// and resetSelection makes going back do so, too.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Attack Spirit [Sword] Items Defend", "[Attack] Spirit Sword Items Defend")]
    [InlineData(false, true, "[Attack] Spirit Sword Items Defend", "[Attack] Spirit Sword Items Defend")]
    [InlineData(true, false, "Attack Spirit [Sword] Items Defend", "Attack Spirit [Sword] Items Defend")]
    [InlineData(true, true, "Attack Spirit [Sword] Items Defend", "Attack Spirit [Sword] Items Defend")]
    public void ListsRememberOrForgetTheirSelection(bool remembers, bool resets, string afterBack, string afterReopening)
    {
        using var fight = new MenuFight(menu => (menu.rememberSelection, menu.resetSelection) = (remembers, resets));
        fight.Open();
        Assert.Equal(afterBack, fight.Press(Key.Down, Key.Down, Accept, Cancel));
        // Cancel in the first list closes the menu here. Choosing has to end with it, which the
        // next check confirms.
        Assert.Equal("-", fight.Press(Cancel));
        Assert.False(fight.Hero.Actions.IsChoosing);
        fight.Open();
        Assert.Equal(afterReopening, fight.List);
    }

    [Fact]
    public void KeysSwitchBetweenTargetsAndSkipTheBackButton()
    {
        // The back button becomes the last entry of the target list. It is an entry but no target,
        // so the keys that switch targets have to pass over it.
        using var fight = new MenuFight(menu => menu.backButton = new() { type = AddButtonType.Last });
        fight.Open();
        Assert.Equal("[Ronin] Monk Back", fight.Press(Accept));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Next));
        // With two targets, the next one after Monk is Ronin again, not the back button.
        Assert.Equal("[Ronin] Monk Back", fight.Press(Next));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Previous));
        // Going backwards wraps around as well: from Monk to Ronin here, and from Ronin to Monk in
        // the step before.
        Assert.Equal("[Ronin] Monk Back", fight.Press(Previous));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Nearest));
        // Pressing the key again keeps the nearest target and doesn't move on to another one.
        Assert.Equal("Ronin [Monk] Back", fight.Press(Nearest));
        // The arrow keys still reach the back button. Accepting it does the same as Cancel.
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Key.Down, Accept));
    }

    /// <summary>If "selectSelf" and "selectLastTarget" are both on, the list selects the last target, not the user.</summary>
    [Theory]
    [InlineData(false, false, "[Hero] Friend")]
    [InlineData(false, true, "Hero [Friend]")]
    [InlineData(true, true, "Hero [Friend]")]
    public void ATargetListSelectsTheLastTarget(bool self, bool last, string list)
    {
        using var fight = new MenuFight(menu => (menu.selectSelf, menu.selectLastTarget) = (self, last));
        // Sets the last target directly, so that no action has to be used first.
        fight.Hero.Battle.LastTargets = [fight.Friend];
        fight.Open();
        // The keys open Spirit, move from Bomb to Heal and accept it. Heal is used on members, so
        // the list holds the hero and the friend.
        Assert.Equal(list, fight.Press(Key.Down, Accept, Key.Down, Accept));
    }

    [Fact]
    public void AHiddenTargetListStillTakesKeysAfterAnotherBoxHasClosed()
    {
        // The target list isn't drawn with this setting, but it exists and must react to keys.
        // That is why the test can still read its entries.
        using var fight = new MenuFight(fill: project => project.With<BattleSettings>(section => section.useTargetMenu = false));
        fight.Open();
        Assert.Equal("[Ronin] Monk", fight.Press(Accept));
        // Another box opens and closes while the player is choosing. Each wait of 0.5 s lets the
        // box finish opening or closing, and after this the focus must be back at the hidden list.
        var other = Tarv.GUIBoxes.Create(0);
        other.Content = new DialogueContent("Wait!", "");
        other.InitIn();
        fight.Step(0.5f);
        other.InitOut();
        fight.Step(0.5f);
        // The selection moves only if the hidden list has the focus again.
        Assert.Equal("Ronin [Monk]", fight.Press(Key.Down));
        fight.Press(Accept);
        Assert.Equal(90, ArenaFight.HealthOf(fight.Monk));
    }

    /// <summary>In phase battles, the list of members can stay open behind the menu. The focus must not move there.</summary>
    [Fact]
    public void AHiddenTargetListGetsTheFocusBackBeforeTheListOfMembers()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSettings>(section => section.useTargetMenu = false)
            .With<BattleSystemSettings>(section => section.phase.combatantChoice.keepOpen = true), type: BattleSystemType.Phase);
        fight.Step(0.5f);
        // In a phase battle, a member has to be picked first. A click on the hero does this, and
        // the list of members stays open because of keepOpen.
        Tarv.Battle.CombatantClicked(fight.Hero);
        fight.Step(0.3f);
        Assert.Equal("[Ronin] Monk", fight.Press(Accept));
        var other = Tarv.GUIBoxes.Create(0);
        other.Content = new DialogueContent("Wait!", "");
        other.InitIn();
        fight.Step(0.5f);
        other.InitOut();
        fight.Step(0.5f);
        // If the list of members had taken the focus, Down would move its selection and Ronin
        // would stay selected here.
        Assert.Equal("Ronin [Monk]", fight.Press(Key.Down));
    }

    [Fact]
    public void AnEnemyWhoComesIntoReachAppearsInTheList()
    {
        // The menu checks its entries every 0.1 s, and a target may be at most 7 away.
        using var fight = new MenuFight(menu => menu.updateInterval = 0.1f, project => project.With<BattleSettings>(section =>
            section.useRange.rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(7) } }));
        // At a distance of 15, both enemies are out of reach, so Attack starts inactive.
        foreach (var enemy in new[] { fight.Ronin, fight.Monk })
            enemy.SpawnedObject!.Transform.Position = new(0, 0, 15);
        fight.Open();
        Assert.Equal("[Attack]! Spirit Sword Items Defend", fight.List);
        fight.Ronin.SpawnedObject!.Transform.Position = new(0, 0, 5);
        // Waits longer than one update interval, so that the open menu notices the new position
        // without being reopened.
        fight.Step(0.3f);
        // Only Ronin, now at 5, is offered. Monk is still at 15.
        Assert.Equal("[Ronin]", fight.Press(Accept));
    }

    /// <summary>The end of the status effect makes the hero use an action, although nobody is left to hit.</summary>
    [Theory]
    [InlineData(TargetRange.Single, true), InlineData(TargetRange.Group, true), InlineData(TargetRange.Single, false)]
    public void ThePlayerIsNotAskedForATargetIfThereIsNone(TargetRange range, bool inBattle)
    {
        using var fight = new MenuFight(fill: project => project.With<StatusEffectsSettings>(section => section.data = [new("Fury") { useEndAction = true, endAction = new() }]));
        // A single target and a group take different ways through the target selection, and
        // neither may open an empty list.
        Tarv.Abilities.Get(MenuFight.Cut).level[0].active!.targetSettings.targetRange = range;
        fight.Hero.Status.AddEffect(0, fight.Hero);
        // There are two ways to have no target: the battle is over, or it goes on with all enemies
        // dead.
        if (!inBattle)
            Tarv.Battle.BattleEscaped();
        else
            foreach (var enemy in new[] { fight.Ronin, fight.Monk })
                enemy.Dead = true;
        // Removing the effect triggers its end action, which would normally ask the player for a
        // target.
        fight.Hero.Status.RemoveEffect(0);
        // The hero must not be left choosing, because no list is open in which the choice could be
        // made or cancelled.
        Assert.Equal((false, false), (fight.Menus.IsOpen, fight.Hero.Actions.IsChoosing));
    }

    [Fact]
    public void WhenTheLastTargetIsOutOfReachTheFirstListReturnsWithItsPreview()
    {
        // The long update interval of 9 keeps the menu from noticing by itself that the enemies
        // have moved away. Attack therefore still looks usable when Accept is pressed.
        using var fight = new MenuFight(menu => menu.updateInterval = 9, project => project.With<MenuSettings>(section => section.preview.actionSelectionPreview = true)
            .With<BattleSettings>(section => section.useRange.rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(7) } }));
        fight.Open();
        // The enemies leave the range of 7 only after the menu has opened with Attack active.
        foreach (var enemy in new[] { fight.Ronin, fight.Monk })
            enemy.SpawnedObject!.Transform.Position = new(0, 0, 15);
        // Accept finds no target. Instead of an empty list, the commands come back, and Attack is
        // now inactive.
        Assert.Equal("[Attack]! Spirit Sword Items Defend", fight.Press(Accept));
        // The preview belongs to the selected entry, so it must have returned together with the
        // list.
        Assert.Equal("Cut", Tarv.GUI.ForcedPreviewShortcut?.Shortcut?.GetName());
    }

    [Fact]
    public void AGroupIsOneTarget()
    {
        using var fight = new MenuFight();
        fight.Open();
        // The keys open Sword and accept Sweep. Its target is the whole group, so the list has one
        // entry for all enemies instead of one for each.
        Assert.Equal("[All Enemies]", fight.Press(Key.Down, Key.Down, Accept, Accept));
        fight.Press(Accept);
        // One Accept hits both enemies, and the friend isn't touched.
        Assert.Equal((90, 90, 100), (ArenaFight.HealthOf(fight.Ronin), ArenaFight.HealthOf(fight.Monk), ArenaFight.HealthOf(fight.Friend)));
    }

    #region The pointer

    /// <summary>
    /// Moves the mouse to where the main camera shows the given point of the world. The step
    /// afterwards lets the menu notice the new position.
    /// </summary>
    private static void Point(MenuFight fight, Vector3 at)
    {
        fight.World.Move(new(Camera.Main!.WorldToScreen(at).X, Camera.Main.WorldToScreen(at).Y));
        fight.Step(0.1f);
    }

    /// <summary>
    /// Points first, so that the target can be selected before the button goes down. The button is
    /// held for one step, because a press and a release within the same step could go unnoticed,
    /// and the last wait lets the accepted action take effect.
    /// </summary>
    private static void Click(MenuFight fight, Vector3 at)
    {
        Point(fight, at);
        fight.World.PressMouse(0);
        fight.Step();
        fight.World.ReleaseMouse(0);
        fight.Step(0.3f);
    }

    /// <summary>In some scenes, all enemies are children of the same object.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void PointingAtATargetSelectsItAndAClickAcceptsIt(bool haveParent)
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSettings>(section =>
        {
            section.targetMouseTouch = new(active: true);
            section.targetCursorOverSelection = section.targetAcceptOnlySelected = true;
        }));
        // With a common parent, a search from the clicked object up to its parents must still find
        // the right enemy and not just the first one below the parent.
        var parent = fight.World.Add("Enemies").Transform;
        if (haveParent)
            foreach (var enemy in Tarv.Game.Combatants.GetAll().FindAll(one => one.IsEnemy(fight.Hero)))
                enemy.SpawnedObject!.Transform.Parent = parent;
        fight.Open();
        fight.Press(Accept);
        // This is the place where Monk stands. Pointing at it has to move the selection from Ronin
        // without a click.
        Point(fight, new(-2, 1, 4));
        Assert.Equal("Ronin [Monk]", fight.List);
        // There is no enemy at this point, so the click neither changes the selection nor accepts
        // the target that is selected.
        Click(fight, new(0, 1, 0));
        Assert.Equal("Ronin [Monk]", fight.List);
        Click(fight, new(-2, 1, 4));
        Assert.Equal((90, false), (ArenaFight.HealthOf(fight.Monk), fight.Menus.IsOpen));
    }

    /// <summary>
    /// The drag starts the attack immediately. If another member is giving the attacker this command, the
    /// attack starts only in the attacker's next turn.
    /// </summary>
    [Theory]
    [InlineData(false, 90)]
    [InlineData(true, 100)]
    public void AnAttackIsDraggedOntoItsTarget(bool isCommanded, int health)
    {
        using var fight = new MenuFight(fill: project => project
            .With<GUIBoxesSettings>(section => section.data = [new("Menu") { boxBounds = new(0, 0, 400, 500) }])
            .With<BattleSettings>(section => section.bmDrag = true));
        // A commander turns the dragged attack into a command. With null, the hero acts on its
        // own.
        fight.Menus.CommandedBy = isCommanded ? fight.Friend : null;
        fight.Open();
        // Drags the menu's first button, "Attack", onto the monk.
        var box = fight.Menus.Box!;
        // The box measures Y from the top, the mouse from the bottom of a screen that is 1,080
        // high, so Y is turned round. The extra 40 and 20 lead from the corner of the content into
        // the first button.
        fight.World.Move(new(box.windowRect.X + box.boxPadding.X + 40, 1080 - box.windowRect.Y - box.boxPadding.Y - 20));
        fight.Step();
        // The order matters: the button goes down over the entry, the mouse moves with the button
        // held, and only the release over the enemy drops the attack.
        fight.World.PressMouse(0);
        fight.Step();
        Point(fight, new(-2, 1, 4));
        fight.World.ReleaseMouse(0);
        fight.Step(0.3f);
        Assert.Equal(health, ArenaFight.HealthOf(fight.Monk));
        // Opening the menu starts the hero's next turn. The commanded attack lands now and takes
        // 100 to 90, while the attack that has already landed isn't repeated.
        fight.Open();
        Assert.Equal(90, ArenaFight.HealthOf(fight.Monk));
    }

    #endregion

    #region Aiming at a point

    /// <summary>Starts a fight in which the player is choosing where a bomb should land.</summary>
    private static MenuFight Aim()
    {
        // Not disposed here, because the caller goes on with this fight and has to dispose it.
        var fight = new MenuFight();
        fight.Open();
        Assert.Equal("[Bomb] Heal", fight.Press(Key.Down, Accept));
        // Bomb needs a point instead of a target from a list, so the list disappears while the
        // menu itself stays in use.
        Assert.Equal("-", fight.Press(Accept));
        // While the player aims, neither the character nor the camera may react to the same input.
        // Each test that ends the aim checks that these blocks are gone.
        Assert.Equal((true, true, true), (fight.Menus.IsSpecialTick, Tarv.Control.Blocked, Tarv.Control.CameraBlocked));
        return fight;
    }

    /// <summary>
    /// Checks the reverse of the state in which Aim leaves the fight. A block that remained would
    /// keep the player from moving or turning the camera after the aim.
    /// </summary>
    private static void AssertFree(MenuFight fight) =>
        Assert.Equal((false, false, false), (fight.Menus.IsSpecialTick, Tarv.Control.Blocked, Tarv.Control.CameraBlocked));

    [Fact]
    public void AClickAimsAtAPoint()
    {
        using var fight = Aim();
        // Kept from before the click, so that the action can still be checked when the aim is
        // over.
        var action = fight.Menus.RayAction!;
        fight.World.Move(new(960, 540));
        fight.World.PressMouse(0);
        fight.Step();
        AssertFree(fight);
        // The point was really handed to the action. The menu could also have closed without it.
        Assert.True(action.rayTargetSet);
        Assert.False(fight.Menus.IsOpen);
    }

    /// <summary>The same click or key would throw the bomb, too. A notice that closes by itself doesn't disturb the player.</summary>
    [Theory]
    [InlineData(DialogueType.Message, false), InlineData(DialogueType.Message, true), InlineData(DialogueType.AutoClose, false)]
    public void AimingWaitsUntilThePlayerHasClosedADialogue(DialogueType type, bool byKey)
    {
        using var fight = Aim();
        // Lets the Accept key throw the bomb, so that the key is as ambiguous as the click: it
        // could close the dialogue or take the point.
        fight.Menus.RayAction!.targetRaycast.useInputKeys = true;
        // Lets a click close the dialogue, which the case with the mouse depends on.
        Tarv.GUIBoxes.Get(0).clickAccepts = true;
        MapGame.Play(fight.World.Add("Friend"), new ShowDialogueStep { dialogue = new() { type = type, time = new(5), blockAccept = true, message = ["Wait!"] } });
        fight.Step(0.5f);
        // The mouse rests on the dialogue, so that the first click can close it.
        fight.World.Move(Tarv.GUI.GetBoxes(0)[^1].bounds.Center);
        Strike();
        // With a message, the first strike only closes the dialogue and the aim goes on. The
        // notice that closes by itself takes no input, so the first strike already throws the
        // bomb.
        Assert.Equal(type == DialogueType.Message, fight.Menus.IsSpecialTick);
        // For the message, this strike throws the bomb. For the notice, the aim is already over,
        // and further input must not block anything again.
        Strike();
        AssertFree(fight);

        // Gives the same confirmation by key or by mouse, and then waits long enough for a
        // dialogue to close before the next one.
        void Strike()
        {
            if (byKey)
            {
                fight.Press(Accept);
                return;
            }
            fight.World.PressMouse(0);
            fight.Step(0.1f);
            fight.World.ReleaseMouse(0);
            fight.Step(0.5f);
        }
    }

    /// <summary>
    /// The player chooses by mouse or by keys where the bomb lands. The point is never farther away than the bomb can fly.
    /// </summary>
    [Fact]
    public void APointOutOfReachIsNotTaken()
    {
        using var fight = new MenuFight();
        // The bomb gets a range of its own with a maximum of 5, instead of the general one.
        var targeting = Tarv.Abilities.Get(MenuFight.Bomb).level[0].active!.targetSettings;
        (targeting.ownUseRange, targeting.useRange) = (true, new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(5) } } });
        var aim = targeting.targetRaycast;
        (aim.useInputKeys, aim.inputCursorSpeed, aim.cursorInput) = (true, 5, new() { horizontalAxisID = 1, verticalAxisID = 2 });
        (aim.useRayCursor, aim.rayCursorPrefab, aim.rotateToRaycast) = (true, fight.World.Add("Mark"), true);
        // The ray from the mouse needs something to hit. The box is 1 high and its centre lies at
        // -0.5, so its upper side is exactly at height 0.
        var ground = fight.World.Add("Ground").Add<BoxCollider>();
        (ground.Center, ground.Size) = (new(0, -0.5f, 0), new(100, 1, 100));
        fight.Open();
        fight.Press(Key.Down, Accept, Accept);
        // This point is about 11.3 away from the origin, more than twice the range. The click
        // isn't taken and the aim goes on, but the hero turns towards the point, which is 45
        // degrees for equal X and Z.
        Click(fight, new(8, 0, 8));
        Assert.Equal((true, 45), (fight.Menus.IsSpecialTick, MathF.Round(fight.Hero.SpawnedObject!.Transform.EulerAngles.Y)));
        var action = fight.Menus.RayAction!;
        // About 4.2 away and therefore within reach, so the mark stands right under the mouse.
        Point(fight, new(3, 0, 3));
        Assert.Equal(3, fight.World.Find("Mark(Clone)")!.Transform.Position.Z, 0.1f);

        // The key is held for 0.5 s at a speed of 5, which moves the point by 2.5. The expected X
        // is 2.5 and not 5.5, so the movement doesn't start from the 3 at which the mouse pointed.
        fight.World.Press(Key.Right);
        fight.Step(0.5f);
        fight.World.Release(Key.Right);
        fight.Step();
        Assert.Equal(2.5f, action.rayPoint.X, 0.3f);
        // The mark must show the point that will be used, whichever input has moved it last.
        Assert.Equal(action.rayPoint, fight.World.Find("Mark(Clone)")!.Transform.Position);
        fight.Press(Accept);
        Assert.Equal((true, false), (action.rayTargetSet, fight.Menus.IsOpen));
        // The mark is only a help for aiming and has to disappear with the aim.
        Assert.Null(fight.World.Find("Mark(Clone)"));
    }

    [Fact]
    public void CancellingTheAimShowsTheListAgain()
    {
        using var fight = Aim();
        // Cancel goes back one step, to the list from which the bomb was chosen, and doesn't close
        // the whole menu.
        Assert.Equal("[Bomb] Heal", fight.Press(Cancel));
        AssertFree(fight);
    }

    [Fact]
    public void DyingWhileAimingReleasesAllBlocks()
    {
        using var fight = Aim();
        // No key ends this aim. The death has to clear the blocks itself, because a dead hero
        // can't finish or cancel anything.
        ArenaFight.Kill(fight.Hero);
        fight.Step(0.2f);
        AssertFree(fight);
        Assert.False(fight.Menus.IsOpen);
    }

    [Fact]
    public void TheSameKeyAgainEndsTheAim()
    {
        using var fight = Aim();
        // Ends the aim from outside the menu, without Accept or Cancel. The result has to be the
        // same as after a Cancel.
        fight.Hero.Shortcuts.DisableActive();
        fight.Step(0.2f);
        AssertFree(fight);
        Assert.Equal("[Bomb] Heal", fight.List);
    }

    #endregion

    /// <summary>The game's speed is already reduced when the battle menu opens, in some cases to the speed that the menu sets.</summary>
    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(true, 0.1f)]
    [InlineData(false, 0.5f)]
    [InlineData(false, 0.1f)]
    [InlineData(false, 0)]
    public void AClosedMenuRestoresTheSpeedFromBefore(bool framework, float scale)
    {
        using var fight = new MenuFight(menu => (menu.setTimeScale, menu.setTarvScale, menu.timeScale) = (true, framework, scale));
        // Both speeds start at 0.1, so a menu that restored the normal 1 on closing would fail. In
        // the cases with 0.1, the menu sets the value that is already there and must still restore
        // it properly.
        Tarv.Game.TimeScale = Tarv.Game.HaldenTimeScale = 0.1f;
        fight.Open();
        // The menu changes one of the two speeds, depending on setTarvScale.
        Assert.Equal(scale, framework ? Tarv.Game.TimeScale : Clock.Scale);
        // In the case with 0, the clock stands still, and the menu must take this key
        // nevertheless.
        fight.Press(Cancel);
        Assert.Equal((0.1f, 0.1f), (Tarv.Game.TimeScale, Clock.Scale));
        // Resetting must lead back to 1. If the menu had left a change behind, the speed would
        // stay reduced.
        Tarv.Game.ResetTimeScale();
        Tarv.Game.ResetHaldenTimeScale();
        Assert.Equal((1, 1), (Tarv.Game.TimeScale, Clock.Scale));
    }

    /// <summary>
    /// Presses random keys in the battle menus, and then kills the enemies. No menu may keep the game slow or the controls blocked.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.RealTime)]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void WhicheverKeysArePressedNoMenuOutlivesTheBattle(BattleSystemType type)
    {
        // The seed fixes the whole sequence of inputs, so a failing run can be repeated exactly.
        for (var seed = 0; seed < Seeds; seed++)
        {
            var random = new Random(seed);
            using var fight = new MenuFight(
                menu =>
                {
                    menu.setTimeScale = true;
                    // Even seeds change the framework's speed, odd seeds that of the clock, so
                    // both are covered in each battle system.
                    menu.setTarvScale = seed % 2 == 0;
                    menu.timeScale = 0.5f;
                    menu.useDesc = true;
                },
                project => project.With<BattleSystemSettings>(section =>
                {
                    foreach (BaseBattle system in new BaseBattle[] { section.realTime, section.turnBased, section.activeTime, section.phase })
                        system.playerBattleMenu = system.cameraBattleMenu = true;
                    // Without these settings, deaths would wait until the player has chosen an action.
                    (section.turnBased.mode, section.turnBased.deathImmediately, section.turnBased.endImmediately) = (TurnBasedMode.Active, true, true);
                    (section.phase.activeCommand, section.phase.deathImmediately, section.phase.endImmediately) = (true, true, true);
                    section.activeTime.initialValueTime = 1;
                }), type);
            for (var i = 0; i < 40; i++)
            {
                Play(fight, random);
                // Whoever has the menu must be choosing or have a box. Otherwise the menu would be
                // held by a member who can't use it, and the others would wait forever.
                Assert.False(Tarv.Battle.GetMenuUser() is { Actions.IsChoosing: false, BattleMenu.Box: null }, "Nobody gets the menu any more.");
                // The hero and the friend share the input, so two active boxes would both react to
                // the same key.
                Assert.False(GUIBox.IsActive(fight.Menus.Box) && GUIBox.IsActive(fight.Friend.BattleMenu!.Box), "Two menus are open.");
            }
            // The battle may end in any state that the random input has reached: in a list, while
            // aiming or in the middle of an action.
            ArenaFight.Kill(fight.Ronin);
            ArenaFight.Kill(fight.Monk);
            fight.Step(1.5f);
            // The seed stands on both sides, so it never causes a failure itself but appears in
            // the message of one.
            Assert.Equal(
                (seed, false, false, false, false, 1f, 1f, "-", "-"),
                (seed, Tarv.Control.Blocked, Tarv.Control.CameraBlocked, Tarv.Battle.MenuActive, Tarv.Battle.IsTargetSelectionActive,
                    Tarv.Game.TimeScale, Clock.Scale, fight.List, MenuFight.ListOf(fight.Friend)));
            // Errors can be written to the log without stopping the test, so the log has to be
            // empty as well.
            Assert.Empty(EngineLog.Lines);
        }
    }

    /// <summary>
    /// Each seed plays 40 random inputs, which makes 320 for each battle system.
    /// </summary>
    private const int Seeds = 8;

    /// <summary>
    /// Does one random thing and then waits for a random time. Apart from keys, it uses calls that
    /// other parts of a game could make at any moment, such as ending the menu, changing its user
    /// or starting a target selection.
    /// </summary>
    private static void Play(MenuFight fight, Random random)
    {
        var (hero, friend) = (fight.Hero, fight.Friend);
        // The numbers 8 to 15 press a key, and so does a case whose condition isn't met, so at
        // least half of the calls are key presses.
        switch (random.Next(16))
        {
            case 0:
                hero.Shortcuts.DisableActive();
                break;
            case 1 when friend.Actions.CanChoose:
                friend.Actions.Choose(newTurn: true, autoCallMenu: true);
                break;
            case 2 or 3 when hero.Actions.CanChoose:
                hero.Actions.Choose(newTurn: true, autoCallMenu: true);
                break;
            case 4:
                Tarv.Battle.ChangeMenuUserIndex(1);
                break;
            case 5:
                // The upper limit of Next is excluded, so this picks one of the abilities 1 to 4.
                hero.BattleMenu?.StartTargetSelection(hero.Abilities.Get(random.Next(1, 5))!);
                break;
            case 6:
                hero.EndBattleMenu(random.Next(2) == 0);
                break;
            // Rare on purpose: 1 in 16 times 1 in 20 is one death in about 320 calls. With more
            // deaths, many runs would have nobody left to use the menu.
            case 7 when random.Next(20) == 0:
                ArenaFight.Kill(random.Next(2) == 0 ? hero : friend);
                break;
            default:
                fight.World.Press(Keys[random.Next(Keys.Length)]);
                fight.Step();
                foreach (var key in Keys)
                    fight.World.Release(key);
                break;
        }
        // Waits between 0 and 0.22 s, so that the next input can also arrive while a box is still
        // opening or closing.
        fight.Step(random.Next(12) * 0.02f);
    }

    /// <summary>
    /// Accept stands here three times, so 3 of 8 key presses lead deeper into the lists and only 1
    /// of 8 leads back.
    /// </summary>
    private static readonly Key[] Keys = [Accept, Accept, Accept, Cancel, Key.Up, Key.Down, Next, Nearest];

    #region Lists behind the menu's entries

    /// <summary>
    /// Combined puts everything behind one button, and subMenu adds a list of the types in between.
    /// Type shows the types themselves as entries, and List shows the abilities directly. In the
    /// last case, accepting Bomb starts the aim, so no list is left to show.
    /// </summary>
    [Theory]
    [InlineData(BMTypeDisplay.Combined, false, "[Abilities]", "[Bomb] Heal Sweep Thrust")]
    [InlineData(BMTypeDisplay.Combined, true, "[Abilities]", "[Spirit] Sword")]
    [InlineData(BMTypeDisplay.Type, false, "[Spirit] Sword", "[Bomb] Heal")]
    [InlineData(BMTypeDisplay.List, false, "[Bomb] Heal Hidden! Sweep Thrust", "-")]
    public void AbilitiesAreListedBehindOneButtonBehindTheirTypesOrDirectly(BMTypeDisplay display, bool subMenu, string first, string second)
    {
        using var fight = new MenuFight(menu => menu.item = [new()
        {
            type = BMItemType.Ability,
            settings = new AbilityBattleMenuItem { typeDisplay = display, subMenu = subMenu, button = PerLanguage.Info("Abilities") },
        }]);
        // This ability appears only when the abilities are listed directly, and it is inactive
        // there. The lists behind a button leave it out.
        fight.Hero.Abilities.Learn(MenuFight.Hidden, 1);
        fight.Open();
        Assert.Equal(first, fight.List);
        Assert.Equal(second, fight.Press(Accept));
    }

    [Fact]
    public void ATypeWithSubtypesOpensAListOfThem()
    {
        // As a subtype, Spirit disappears from the first list and moves behind Sword.
        using var fight = new MenuFight(fill: project => project.With<AbilityTypesSettings>(section => section.data =
            [new("Sword"), new("Spirit") { isSubType = true }]));
        fight.Open();
        Assert.Equal("[Attack] Sword Items Defend", fight.List);
        Assert.Equal("[Spirit] Sword", fight.Press(Key.Down, Accept));
        // The second entry is the type itself, and it lists the abilities of its subtype together
        // with its own.
        Assert.Equal("[Bomb] Heal Sweep Thrust", fight.Press(Key.Down, Accept));
        // Cancel returns to the subtypes with Sword still selected, and Up moves to Spirit, which
        // lists only its own abilities.
        Assert.Equal("[Bomb] Heal", fight.Press(Cancel, Key.Up, Accept));
        Assert.Equal("Attack [Sword] Items Defend", fight.Press(Cancel, Cancel));
    }

    [Fact]
    public void EntriesAreInactiveWhileTheyCannotBeUsed()
    {
        using var fight = new MenuFight(menu => menu.updateInterval = 0.1f);
        fight.Open();
        // Takes the last items away while the menu is open.
        fight.Hero.Inventory.Items.Remove(0, 2);
        fight.Hero.Battle.DelayTime = 5;
        fight.Step(0.3f);
        // The delay makes Attack and Defend inactive, but not Spirit and Sword, which only open
        // lists.
        Assert.Equal("[Attack]! Spirit Sword Items! Defend!", fight.List);
        fight.Hero.Battle.DelayTime = 0;
        fight.Step(0.3f);
        // The end of the delay brings Attack and Defend back. Items stays inactive, because there
        // is still nothing to use.
        Assert.Equal("[Attack] Spirit Sword Items! Defend", fight.List);
    }

    /// <summary>
    /// Puts Command in front of the usual entries. The turn mode matters only for the turn-based
    /// battles that are made with it.
    /// </summary>
    private static MenuFight MakeCommander(BattleSystemType type) => new(menu => menu.item =
        [new() { type = BMItemType.Command, settings = new CommandBattleMenuItem { button = PerLanguage.Info("Command") } }, .. menu.item],
        project => project.With<BattleSystemSettings>(section => section.turnBased.mode = TurnBasedMode.Active), type);

    [Fact]
    public void CancellingACommandCostsNoTurn()
    {
        using var fight = MakeCommander(BattleSystemType.TurnBased);
        fight.Step(0.2f);
        // The keys accept Command and then the friend, whose own menu opens.
        fight.Press(Accept, Accept);
        // A member who is being commanded can't pass the command on, so this entry is inactive.
        Assert.StartsWith("[Command]!", MenuFight.ListOf(fight.Friend));
        MenuFight.Press(fight.Friend, Cancel);
        // The friend's Cancel leads back to the hero's menu, and it is still the hero's turn.
        Assert.Equal("[Command] Attack Spirit Sword Items Defend", fight.List);
        fight.Press(Key.Down, Accept, Accept);
        // Only the hero's own attack ends the turn and makes the friend the next to choose.
        Assert.Equal((90, fight.Friend), (ArenaFight.HealthOf(fight.Ronin), Tarv.Battle.SelectingCombatant));
    }

    [Fact]
    public void AMemberIsCommandedThroughItsOwnMenu()
    {
        using var fight = MakeCommander(BattleSystemType.RealTime);
        fight.Open();
        // The commander isn't offered as a member to command.
        Assert.Equal("[Friend]", fight.Press(Accept));
        fight.Press(Accept);
        Assert.Equal(("-", "[Command]! Attack Items Defend"), (fight.List, MenuFight.ListOf(fight.Friend)));
        fight.Press(Key.Down, Accept, Accept);
        // The friend's choice is only stored. Ronin is unharmed, and the menu is back with the
        // hero.
        Assert.Equal((100, "[Command] Attack Spirit Sword Items Defend"), (ArenaFight.HealthOf(fight.Ronin), fight.List));
        // When the friend chooses next, the stored attack is used without opening a menu.
        fight.Friend.Actions.Choose(newTurn: false, autoCallMenu: true);
        Assert.Equal(90, ArenaFight.HealthOf(fight.Ronin));
    }

    /// <summary>
    /// One member gives another a command, which closes the other's menu. After this, it must still be the first member's turn to choose.
    /// </summary>
    [Fact]
    public void CommandingAMemberInAPhaseKeepsTheCommandersTurn()
    {
        using var fight = MakeCommander(BattleSystemType.Phase);
        fight.Step(1);
        // Picks a member from the list with which each phase starts.
        fight.Press(Accept);
        var selecting = Tarv.Battle.SelectingCombatant!;
        // The test works with whichever member was picked, so it doesn't depend on their order.
        var other = selecting == fight.Hero ? fight.Friend : fight.Hero;
        // Opens and closes the other member's menu directly, as happens during a command.
        other.BattleMenu!.Show();
        fight.Step(0.5f);
        other.EndBattleMenu(cancel: true);
        fight.Step(0.5f);
        // Blocked focus would leave the selecting member with a menu that takes no keys.
        Assert.Equal((selecting, true, false), (Tarv.Battle.SelectingCombatant, selecting.Actions.IsChoosing, Tarv.GUI.FocusBlocked));
    }

    /// <summary>The menu of the member who was giving the command must not open again after the battle.</summary>
    [Theory]
    [InlineData(BattleSystemType.RealTime)]
    [InlineData(BattleSystemType.TurnBased)]
    public void ABattleCanEndWhileAMemberIsCommanded(BattleSystemType type)
    {
        using var fight = MakeCommander(type);
        // Only the real-time battle needs to be told to open the menu. In the turn-based one it
        // opens with the turn.
        if (type == BattleSystemType.RealTime)
            fight.Open();
        fight.Step(0.2f);
        fight.Press(Accept, Accept);
        Assert.StartsWith("[Command]!", MenuFight.ListOf(fight.Friend));
        ArenaFight.Kill(fight.Ronin);
        ArenaFight.Kill(fight.Monk);
        Tarv.Battle.BattleVictory();
        // Leaves enough time for a menu that would wrongly open again after the victory.
        fight.Step(1);
        Assert.Equal(("-", "-", false), (fight.List, MenuFight.ListOf(fight.Friend), Tarv.Battle.MenuActive));
    }

    [Fact]
    public void AReserveCanReplaceAFighter()
    {
        using var fight = new MenuFight(menu => menu.item =
            [new() { type = BMItemType.ChangeMember, settings = new ChangeMemberBattleMenuItem { button = PerLanguage.Info("Change") } }]);
        fight.Open();
        // Everybody in the group is already fighting, so there is nobody to change to.
        Assert.Equal("[Change]!", fight.List);
        fight.Press(Cancel);
        var reserve = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        fight.Open();
        // The entry is the reserve, which has the same name as the friend who is already fighting.
        Assert.Equal("[Friend]", fight.Press(Accept));
        fight.Press(Accept);
        Assert.Equal((true, false), (reserve.Battle.InBattle, fight.Hero.Battle.InBattle));
    }

    /// <summary>
    /// Two exchanges are impossible: a member who is locked in the battle group can't be replaced, and a
    /// guest who is already fighting can't replace anybody.
    /// </summary>
    [Fact]
    public void OnlyPossibleExchangesAreOffered()
    {
        using var fight = new MenuFight(menu => menu.item =
            [new() { type = BMItemType.ChangeMember, settings = new ChangeMemberBattleMenuItem { button = PerLanguage.Info("Change") } }]);
        var (group, guest) = (fight.Hero.Group, ArenaFight.Make(1, Tarv.Game.ActiveGroup));
        Tarv.Battle.Join(guest);
        fight.Open();
        Assert.Equal("[Change]!", fight.List);
        // An action that is added by code doesn't pass through the menu, so it has to be refused
        // on its own.
        fight.Hero.Actions.Add(new ChangeMemberAction(fight.Hero, guest));
        Assert.True(fight.Hero.Battle.InBattle && group.IsBattleMember(fight.Hero));

        var reserve = ArenaFight.Make(2, group);
        Assert.Equal(reserve, group.NonBattleMemberAt(0));
        // Now there is a reserve, so only the lock on the hero can make the entry inactive.
        group.LockBattleMember(fight.Hero);
        fight.Open();
        Assert.Equal("[Change]!", fight.List);
        group.UnlockBattleMember(fight.Hero);
        fight.Press(Cancel);
        fight.Open();
        Assert.Equal("[Ronin]", fight.Press(Accept));
        // The lock comes while the list is open. The entry stays, but it must become inactive.
        group.LockBattleMember(fight.Hero);
        fight.Step(1);
        Assert.Equal("[Ronin]!", fight.List);
    }

    [Fact]
    public void AReserveReplacesOnlyOneMember()
    {
        using var fight = new MenuFight();
        var reserve = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        // Both members ask for the same reserve. The first action gets it, and the second must not
        // remove the friend from the battle.
        ChangeMemberAction[] chosen = [new(fight.Hero, reserve), new(fight.Friend, reserve)];
        foreach (var action in chosen)
            action.User!.Actions.Add(action);
        fight.Step(0.1f);
        Assert.Equal((false, true, true), (fight.Hero.Battle.InBattle, fight.Friend.Battle.InBattle, reserve.Battle.InBattle));
        // The reserve takes over the hero's place in the order and isn't added at the end.
        Assert.Equal([reserve, fight.Friend], Tarv.Game.ActiveGroup.GetBattle());
    }

    /// <summary>
    /// The reserve replaces the first member who has left. Nobody is replaced if the retreat is stopped, or if a guest
    /// retreats: guests have no place in the battle group.
    /// </summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void AReserveFightsOnlyAfterAMemberHasLeft(bool isCalledBack, bool isGuest)
    {
        using var fight = new MenuFight();
        var reserve = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        var guest = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        Tarv.Battle.Join(guest);
        (fight.Hero.Setting.animateRetreat, fight.Hero.Setting.retreatEvent) = (true, [new() { evt = Duel.Shown(0.5f) }]);
        (fight.Friend.Setting.animateRetreat, fight.Friend.Setting.retreatEvent) = (true, [new() { evt = Duel.Shown(0.7f) }]);
        // The hero's retreat event is given 0.5 and the friend's 0.7, so the hero leaves first if
        // both retreat.
        Combatant[] leaving = isGuest ? [guest] : isCalledBack ? [fight.Hero] : [fight.Hero, fight.Friend];
        foreach (var member in leaving)
            member.Actions.Add(new ChangeMemberAction(member, reserve));
        // After 0.2 s the retreats are still running, so stopping them here interrupts them before
        // anybody has left.
        fight.Step(0.2f);
        if (isCalledBack)
            Tarv.Battle.Actions.StopActiveActions();
        fight.Step(1);
        var hasChanged = !isCalledBack && !isGuest;
        // If both retreat, the friend stays because the reserve is already taken. In the other two
        // cases nobody changes.
        Assert.Equal((!hasChanged, true, true, hasChanged), (fight.Hero.Battle.InBattle, fight.Friend.Battle.InBattle, guest.Battle.InBattle, reserve.Battle.InBattle));
    }

    [Fact]
    public void AReserveWhoDiesBeforeArrivingReplacesNobody()
    {
        using var fight = new MenuFight();
        var reserve = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        (fight.Hero.Setting.animateRetreat, fight.Hero.Setting.retreatEvent) = (true, [new() { evt = Duel.Shown(0.5f) }]);
        fight.Hero.Actions.Add(new ChangeMemberAction(fight.Hero, reserve));
        fight.Step(0.2f);
        // The reserve dies while the hero is still retreating. The hero has to stay, or the place
        // would go to a dead member.
        ArenaFight.Kill(reserve);
        fight.Step(1);
        Assert.Equal((true, false), (fight.Hero.Battle.InBattle, reserve.Battle.InBattle));
    }

    /// <summary>
    /// The player can move the member whose turn it is. When this member is replaced by another one, the player must lose this control.
    /// </summary>
    [Theory]
    [InlineData(AllowTurnControl.Always)]
    [InlineData(AllowTurnControl.WhileInAction)]
    public void ReplacingTheActingMemberEndsThePlayersControl(AllowTurnControl allowed)
    {
        using var fight = new MenuFight(
            menu => menu.item = [new() { type = BMItemType.ChangeMember, settings = new ChangeMemberBattleMenuItem { button = PerLanguage.Info("Change") } }],
            project => project.With<BattleSystemSettings>(section => (section.turnBased.mode, section.turnBased.playerControl, section.turnBased.playerControlAllowTurn) =
                (TurnBasedMode.Active, BattleControlBlock.Battle, allowed)), BattleSystemType.TurnBased);
        var reserve = ArenaFight.Make(1, Tarv.Game.ActiveGroup);
        reserve.SpawnedObject = fight.World.Add("Reserve");
        Tarv.Battle.DoBattleBlock(1);
        fight.Step(0.2f);
        // The hero's turn has begun but no action is running. WhileInAction therefore still blocks
        // the controls, and Always has already released them.
        Assert.Equal(allowed == AllowTurnControl.WhileInAction, Tarv.Control.Blocked);
        fight.Press(Accept, Accept);
        // The exchange uses up the turn, and the friend chooses next. The controls are blocked in
        // both cases, because the member whom the player could move is gone.
        Assert.Equal((true, fight.Friend, true), (reserve.Battle.InBattle, Tarv.Battle.SelectingCombatant, Tarv.Control.Blocked));
    }

    /// <summary>The ability's button has a skin of its own. It must keep this skin when the player chooses another level.</summary>
    [Fact]
    public void AnAbilityIsUsedAtTheLevelThatIsChosenInTheMenu()
    {
        var skin = new ChoiceSkin();
        using var fight = new MenuFight();
        Tarv.BattleMenus.data[0].item = [new()
        {
            type = BMItemType.Ability,
            settings = new AbilityBattleMenuItem { typeDisplay = BMTypeDisplay.List, customSkin = new() { useCustomSkin = true, customSkin = skin } },
        }];
        var thrust = Tarv.Abilities.Get(MenuFight.Thrust);
        // The second level starts with the data of the first. It then takes 25 instead of 10 and
        // hits the whole group, so the result shows which level was used.
        var strong = new AbilityLevel();
        strong.SetData(thrust.level[0].GetData());
        thrust.allowLvlChange = true;
        strong.active!.targetChange.consume[0].value = 25;
        strong.active.targetSettings.targetRange = TargetRange.Group;
        thrust.level = [thrust.level[0], strong];
        fight.Hero.Abilities.Learn(MenuFight.Thrust, 2);
        // The hero knows level 2 but is set to use level 1, so only the change in the menu can
        // select the stronger one.
        fight.Hero.Abilities.Get(MenuFight.Thrust)!.SetUseLevel(1);
        fight.Open();
        Assert.Equal("Bomb Heal Sweep [Thrust]", fight.Press(Key.Down, Key.Down, Key.Down));
        Tarv.Battle.ChangeMenuAbilityLevel(1);
        // Changing the level renews the entry, and the skin must be carried over. Thrust is the
        // fourth entry, at index 3.
        Assert.Same(skin, MenuFight.EntriesOf(fight.Hero)[3].Content.customSkin);
        fight.Press(Accept, Accept);
        // 100 - 25 = 75 for both enemies, so the damage and the group both come from the second
        // level.
        Assert.Equal((75, 75), (ArenaFight.HealthOf(fight.Ronin), ArenaFight.HealthOf(fight.Monk)));
    }

    [Fact]
    public void EquipmentAndBattleAIAreChangedInTheMenu()
    {
        using var fight = new MenuFight(menu => menu.item =
        [
            new() { type = BMItemType.Equipment, settings = new EquipmentBattleMenuItem { button = PerLanguage.Info("Equip") } },
            new()
            {
                type = BMItemType.AIBehaviour,
                settings = new AIBehaviourBattleMenuItem
                {
                    button = PerLanguage.Info("Tactics"), slotIndexDisplay = 1, unequipButton = new() { type = AddButtonType.Last },
                },
            },
        ]);
        var katana = new EquipShortcut(EquipSet.Weapon, 0, 1, 1);
        fight.Hero.Inventory.Add(katana);
        fight.Hero.Inventory.AICollection.AddAIBehaviour(0);
        fight.Open();
        // The first list behind Equip holds the slots. The next Accept lists what fits into the
        // chosen slot.
        Assert.Equal("[Empty]", fight.Press(Accept));
        Assert.Equal("[Katana]", fight.Press(Accept));
        Assert.Equal("[Equip] Tactics", fight.Press(Accept));
        Assert.Equal("Katana", fight.Hero.Equipment[0].Equipment!.GetName());

        Assert.Equal("[Empty]", fight.Press(Key.Down, Accept));
        // Unequip is inactive because the slot is still empty.
        Assert.Equal("[Bold] Unequip!", fight.Press(Accept));
        Assert.Equal("[Equip] Tactics", fight.Press(Accept));
        Assert.Equal("[Bold]", fight.Press(Key.Down, Accept));
        // The keys open the filled slot, move to Unequip and accept it.
        Assert.Equal("[Equip] Tactics", fight.Press(Accept, Key.Down, Accept));
        Assert.False(fight.Hero.AI.AIBehaviourSlot[0].Equipped);
    }

    /// <summary>While the player chooses, an enemy's ability can take slots away.</summary>
    [Theory]
    [InlineData(BMItemType.AIBehaviour, false)]
    [InlineData(BMItemType.AIBehaviour, true)]
    [InlineData(BMItemType.AIRuleset, false)]
    [InlineData(BMItemType.AIRuleset, true)]
    public void TheMenuStaysUsableWhenASlotOfTheBattleAIIsRemoved(BMItemType type, bool isListOpen)
    {
        using var fight = new MenuFight(menu => menu.item =
        [
            new()
            {
                type = type,
                settings = type == BMItemType.AIBehaviour
                    ? new AIBehaviourBattleMenuItem { button = PerLanguage.Info("Tactics"), unequipButton = new() { type = AddButtonType.Last } }
                    : new AIRulesetBattleMenuItem { button = PerLanguage.Info("Tactics"), unequipButton = new() { type = AddButtonType.Last } },
            },
        ]);
        var ai = fight.Hero.AI;
        // Adds a ruleset slot that can be emptied, so that both kinds of menu have a slot to show.
        ai.AddAIRulesetSlots([new() { unequip = true }]);
        fight.Open();
        Assert.Equal("[Empty]", fight.Press(Accept));
        if (isListOpen)
            fight.Press(Accept);
        // Both kinds of slot go, so the same steps serve all four cases. The open list now refers
        // to a slot that no longer exists.
        ai.RemoveAllAIBehaviourSlots(collect: true);
        ai.RemoveAllAIRulesetSlots(collect: true);
        fight.Step(1);
        // Unequip remains as an inactive entry. Accept on the outdated slot must lead to the same
        // list and not fail.
        Assert.Equal("[Unequip]!", isListOpen ? fight.Press() : fight.Press(Accept));
        // Both lists can still be left one after the other, back to the first one.
        Assert.Equal("[Tactics]", fight.Press(Cancel, Cancel));
    }

    #endregion

    [Fact]
    public void GridCommandsHideTheMenuUntilTheyEnd()
    {
        using var field = new GridField(system => system.gridSettings.moveCommand.allowCancel = true);
        field.Fight.Begin();
        var user = field.Put(field.Fight.Player, 3, 3);
        Tarv.BattleMenus.data[0].item =
        [
            new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } },
            new() { type = BMItemType.GridOrientation, settings = new GridOrientationBattleMenuItem { useActionInfo = true } },
            new() { type = BMItemType.GridExamine, settings = new GridExamineBattleMenuItem { useActionInfo = true } },
        ];
        var grid = Tarv.BattleSystem.gridSettings;
        user.Actions.Choose(newTurn: true, autoCallMenu: true);
        Assert.Equal("[Move] Rotate Examine", MenuFight.Press(user));
        // The grid takes over the input while a cell is being chosen, so the list disappears
        // although the menu isn't finished.
        Assert.Equal("-", MenuFight.Press(user, Accept));
        Assert.Equal((BattleMenuMode.GridMove, GridSelectionType.Move), (user.BattleMenu!.Mode, grid.SelectionType));
        Assert.Equal("[Move] Rotate Examine", MenuFight.Press(user, Cancel));
        // After Cancel, the grid must no longer wait for a cell, or it would go on reacting to
        // input behind the menu.
        Assert.Equal(GridSelectionType.None, grid.SelectionType);

        Assert.Equal("-", MenuFight.Press(user, Key.Down, Accept));
        // Accepts the cell directly, without mouse or keys. Turning doesn't end the choice, so the
        // menu comes back with Rotate selected.
        grid.orientationSelection.AcceptCell(field[3, 4]);
        Assert.Equal("Move [Rotate] Examine", MenuFight.Press(user));
        MenuFight.Press(user, Key.Up, Accept);
        grid.moveCommand.AcceptCell(field[3, 5]);
        Assert.Equal("-", MenuFight.Press(user));
        // A completed move, here from (3, 3) to (3, 5), closes the menu, unlike turning or a
        // cancelled move.
        Assert.Equal((field[3, 5], false), (user.GridCell, user.BattleMenu.IsOpen));
    }
}
