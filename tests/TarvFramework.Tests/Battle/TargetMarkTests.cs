/*
 * Tests what a player sees while choosing a target: information boxes, health on buttons, a
 * confirmation question, cursors, blinking and highlighted grid cells. Most tests build a battle
 * with Fight, open the menu, press keys and compare the visible text that Words collects from the
 * GUI layer. The order of the key presses matters, since each one moves on from the state that the
 * last one left. The grid test uses a GridField instead and reads the highlights of the cells.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests how the player sees whom an action would reach, and what it would do to them.</summary>
public class TargetMarkTests
{
    /// <summary>
    /// The keys must match those that MenuFight's project binds, as the tests press them directly.
    /// </summary>
    private const Key Accept = Key.Return, Cancel = Key.RightControl, Next = Key.N;

    /// <summary>Returns the words in each visible information box.</summary>
    private static string[] Boxes() => Words("Information");

    /// <summary>
    /// Gives one string for each active box of that name, in the order of the layer's children.
    /// Texts are trimmed, empty ones dropped and the rest joined by one space, so the expected
    /// strings do not depend on layout. Closed boxes may still exist as inactive objects, which is
    /// why Active is checked.
    /// </summary>
    private static string[] Words(string box) =>
    [
        .. Tarv.GUI.GetLayerObject(0)!.Transform.Children.Select(child => child.WorldObject).Where(found => found.Active && found.Name == box)
            .Select(found => string.Join(' ', found.AllInChildren<CanvasText>().Select(text => text.Text.Trim()).Where(text => text != ""))),
    ];

    /// <summary>
    /// The order of the steps lets a test override things: its extra project sections come first,
    /// and its battle settings run after the common ones. The box list gives "Information" index 1,
    /// the ID that the tests pass as userBoxID, targetBoxID or guiBoxID. NewUI is needed because
    /// Words reads CanvasText objects.
    /// </summary>
    private static MenuFight Fight(Action<BattleSettings> settings, Action<BattleMenu>? menu = null, Action<ProjectBuilder>? more = null) => new(menu, project =>
    {
        more?.Invoke(project);
        project
            .With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI)
            .With<GUIBoxesSettings>(section => section.data = [new("Menu"), new("Information")])
            .With<BattleSettings>(section =>
            {
                section.targetNextKey = 5;
                settings(section);
            });
    });

    [Fact]
    public void BoxesShowWhatWouldHappenToEachTarget()
    {
        using var fight = Fight(section => section.targetInformation = [new() { showUserChanges = true, userBoxID = 1, showTargetChanges = true, targetBoxID = 1 }]);
        fight.Open();
        // An open menu alone shows no box. The boxes appear once an action is picked and a target
        // has to be chosen.
        Assert.Empty(Boxes());
        fight.Press(Accept);
        Assert.Equal(["Hero", "Ronin Health -10"], Boxes());
        fight.Press(Next);
        Assert.Equal(["Hero", "Monk Health -10"], Boxes());
        // A sweep hits both enemies, with a random strength.
        var sweep = Tarv.Abilities.Get(MenuFight.Sweep).level[0].active!.targetChange.consume[0];
        (sweep.valueOrigin, sweep.randomMin, sweep.randomMax) = (ValueOrigin.Random, 5, 21);
        // Cancel first leaves the target choice of the cut. The other keys then lead from the menu
        // to the sweep, whose two targets each get a box while the user still has just one.
        fight.Press(Cancel, Key.Down, Key.Down, Accept, Accept);
        Assert.Equal(["Hero", "Ronin Health -5 ~ -20", "Monk Health -5 ~ -20"], Boxes());
        fight.Press(Cancel);
        Assert.Empty(Boxes());
    }

    [Fact]
    public void ThePlayersOwnMembersAreKnownWhateverTheBestiarySays()
    {
        using var fight = Fight(
            section => section.targetInformation = [new()
            {
                // The format "%n %new" shows the name and the value after the change, so a loss of
                // 10 from 100 reads "Health 90" and not "-10".
                showTargetChanges = true, targetBoxID = 1, targetBestiaryInformation = true, ownTargetInfo = true,
                targetInfo = new() { svChangeDisplay = new() { negativeChange = ["%n %new"] } },
            }],
            more: project => project.With<GameSettings>(settings =>
                (settings.bestiary.useBestiary, settings.bestiary.statusValues) = (true, BestiaryLearnType.Attack)));
        // Blank entries put both fighters in the bestiary without anything learned about their
        // health, because status values are learned by attacks here. Only ownTargetInfo can then
        // explain why the friend's health is known and Ronin's is "???".
        foreach (var fighter in new[] { fight.Friend, fight.Ronin })
            Tarv.Game.Bestiary.AddBlank(fighter, []);
        // The box is shown directly, without a menu, because the sweep would not offer a friend as
        // a target.
        Tarv.BattleSettings.targetInformation[0].Show(fight.Hero, [fight.Friend, fight.Ronin], new AbilityShortcut(MenuFight.Sweep, 1, AbilityActionType.Ability));
        fight.Step();
        Assert.Equal(["Friend Health 90", "Ronin Health ???"], Boxes());
    }

    [Theory]
    [InlineData(false, 40)]
    [InlineData(true, 240)]
    public void TheBoxOfTheNextTargetIsBelowTheFirst(bool isRelative, float way)
    {
        // An offset of 40 moves the second box down by 40 if it counts from the first box's
        // position. With isRelative it counts from the first box's lower left corner, so the
        // height of that box is added: 200 + 40 = 240.
        using var fight = Fight(section => section.targetInformation =
            [new() { showTargetChanges = true, targetBoxID = 1, isRelative = isRelative, relativeTo = TextAnchor.LowerLeft, targetPositionOffset = new(0, 40) }]);
        fight.Open();
        fight.Press(Key.Down, Key.Down, Accept, Accept);
        var places = Tarv.GUI.GetLayerObject(0)!.Transform.Children.Where(child => child.Name == "Information" && child.WorldObject.Active)
            .Select(child => child.WorldObject.Get<RectLayout>()!.AnchoredPosition).ToArray();
        // Comparing the difference of the two positions keeps the test independent of where the
        // first box stands. Down is negative here.
        Assert.Equal([new Vector2(0, -way)], [places[1] - places[0]]);
    }

    /// <summary>Each target's health is shown on its button and in the information box about it.</summary>
    [Fact]
    public void TargetsShowTheirCurrentHealth()
    {
        using var fight = Fight(
            section => section.targetInformation = [new()
            {
                showUserChanges = true, userBoxID = 1, atUserObject = true, useUserHUD = true, showTargetChanges = true, targetBoxID = 1, useTargetHUD = true,
            }],
            menu => (menu.ownCombatantChoice, menu.combatantChoice) = (true, new() { addHUDElements = true, useHUD = true }),
            project => project.With<HUDsSettings>(section => section.data =
            [
                new("Health")
                {
                    // With noDisplay this HUD does not appear on its own. Its health element is
                    // shown where the menu buttons and the information boxes use a HUD.
                    type = HUDType.Combatant, noDisplay = true,
                    settings = new CombatantHUDSetting
                    {
                        element =
                        [
                            new()
                            {
                                // The element shows one status value, and "%" stands for its
                                // number. That is where the "100" before each name comes from.
                                type = HUDStatusType.StatusValue,
                                status = new() { listValues = StatusValueListType.No, statusID = ArenaFight.Health, text = new() { text = ["%"] } },
                            },
                        ],
                    },
                },
            ]));
        fight.Open();
        fight.Press(Accept);
        Assert.Equal("100 Ronin 100 Monk Hero", Words("Menu").Single());
        Assert.Equal(["100 Hero", "100 Ronin Health -10"], Boxes());
        // The value changes while the target choice is open, so both the button and the box must
        // refresh without being opened again. The "-10" stays, as it is the expected loss and not
        // the result.
        fight.Ronin.Status[ArenaFight.Health].SetValue(70, checkDeath: true);
        fight.Step(0.1f);
        Assert.Equal("70 Ronin 100 Monk Hero", Words("Menu").Single());
        Assert.Equal(["100 Hero", "70 Ronin Health -10"], Boxes());
    }

    [Fact]
    public void AnActionWaitsForThePlayersConfirmation()
    {
        using var fight = Fight(section => (section.showTargetConfirmation, section.targetConfirmation) =
            (true, new() { guiBoxID = 1, message = ["%target?"], useChoice = true, yesButton = new("Yes"), noButton = new("No") }));
        fight.Open();
        // The keys pick the cut, move from Ronin to Monk and accept him, which brings up the
        // question instead of the attack.
        fight.Press(Accept, Next, Accept);
        Assert.Equal(["Monk Health -10? Yes No"], Boxes());
        // Down moves from Yes to No. Refusing leads back to the target choice, with Monk still
        // selected.
        Assert.Equal("Ronin [Monk]", fight.Press(Key.Down, Accept));
        // The first Accept asks the question again and the second answers it with Yes, which is
        // selected at the start.
        fight.Press(Accept, Accept);
        // Besides the damage, the closed menu and the free focus are checked, because a leftover
        // focus block would stop later input.
        Assert.Equal((90, false, false), (ArenaFight.HealthOf(fight.Monk), fight.Menus.IsOpen, Tarv.GUI.FocusBlocked));
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.RightControl)]
    public void ADeadUserConfirmsNothing(Key answer)
    {
        using var fight = new MenuFight(null, project => project
            .With<BattleSystemSettings>(section => (section.turnBased.mode, section.turnBased.deathImmediately) = (TurnBasedMode.Active, true))
            .With<BattleSettings>(section => (section.showTargetConfirmation, section.targetConfirmation) = (true, new())), BattleSystemType.TurnBased);
        // In this system the hero's turn opens the menu, so time must pass instead of a call to
        // Open. The two Accepts then lead to the question.
        fight.Step(0.2f);
        fight.Press(Accept, Accept);
        // The hero dies while the question is open, and deathImmediately makes that count at once.
        // Whichever key follows, no menu is left, Ronin stays at 100 and the focus is free.
        ArenaFight.Kill(fight.Hero);
        fight.Step(0.2f);
        Assert.Equal("-", fight.Press(answer));
        Assert.Equal((100, false, false), (ArenaFight.HealthOf(fight.Ronin), fight.Menus.IsOpen, Tarv.GUI.FocusBlocked));
    }

    [Fact]
    public void TheUserTurnsToItsTargetWhichIsMarkedUntilTheChoiceEnds()
    {
        WorldObject? template = null;
        using var fight = Fight(section =>
        {
            (section.rotateToTarget, section.useTargetCursor, section.useBlink) = (true, true, true);
            section.blink = new() { startColor = Color.White, endColor = new(1, 0, 0), red = true };
            section.cursorPrefab = template = World.Current.Add("Arrow");
        });
        fight.Open();
        fight.Press(Accept);
        // The hero stands at the origin and Ronin at (1, 0, 6), so the hero must have turned by
        // about 9.5 degrees. The tolerance of 0.1 allows for rounding.
        Assert.Equal(Maths.ToEuler(VectorHelper.LookAt(Vector3.Zero, new(1, 0, 6))).Y, fight.Hero.SpawnedObject!.Transform.EulerAngles.Y, 0.1f);
        Assert.Equal((true, false), (IsMarked(fight.Ronin), IsMarked(fight.Monk)));
        fight.Press(Next);
        Assert.Equal((false, true), (IsMarked(fight.Ronin), IsMarked(fight.Monk)));
        var cursor = fight.Monk.CursorObject;
        // Two steps lead from Monk to Ronin and back. Monk must get the same cursor object again,
        // so a cursor is hidden and reused rather than created anew for each choice.
        fight.Press(Next, Next);
        Assert.Same(cursor, fight.Monk.CursorObject);
        fight.Press(Cancel, Cancel);
        Assert.Equal((false, false), (IsMarked(fight.Ronin), IsMarked(fight.Monk)));

        // Both marks must be on. The cursor object can outlive the marking, so its Active flag
        // counts and not merely its existence.
        static bool IsMarked(Combatant combatant) =>
            combatant.CursorObject is { Active: true } && combatant.SpawnedObject!.Get<TargetBlinker>() is { Enabled: true };
    }

    /// <summary>
    /// While the player chooses an action, the cells in range and the enemy's cell are marked. While he chooses the target, all
    /// cells that the attack would affect are marked instead.
    /// </summary>
    [Fact]
    public void CellsShowTheRangeAndTheTargetsOfAnAttack()
    {
        using var field = new GridField(system =>
        {
            var shown = system.gridHighlights;
            // While the action is chosen, the range and the available enemies are shown; while the
            // target is chosen, the range and the affected cells. Each highlight gets a template
            // with its own name, by which Shown can tell them apart.
            shown.useRangeActionSelection = shown.useRangeTargetSelection = shown.availableTargetActionSelection = shown.affectRangeTargetSelection = true;
            (shown.useRangeHighlight, shown.availableTargetEnemyHighlight, shown.affectRangeHighlight) = (Named("reach"), Named("enemy"), Named("affected"));
        });
        field.Fight.Begin();
        var settings = Tarv.Abilities.Get(0).level[0].active!.targetSettings;
        // The same range serves for reach and for effect, but the first is laid around the user
        // and the second around the target.
        var near = new UseRangeSettings { rangeDefault = new() { type = BattleRangeType.Template, templateID = 2 } };
        settings.ownUseRange = true;
        settings.useRange = near;
        settings.affectRangeType = AffectRangeType.Calculation;
        settings.rangeAffect = near;
        var user = field.Put(field.Fight.Player, 3, 1);
        field.Put(field.Fight.Enemies.First(), 3, 2);
        user.Actions.Choose(newTurn: true, autoCallMenu: true);
        // The user stands in column 1 and the enemy in column 2. The range covers columns 1 to 3,
        // and the enemy's mark replaces that of the range in its cell.
        Assert.Equal("reach enemy reach -", Shown());
        MenuFight.Press(user, Key.Return);
        // Around the enemy in column 2 the same range covers columns 1 to 4, and the mark for
        // affected cells wins over that for the range.
        Assert.Equal("affected affected affected affected", Shown());
        MenuFight.Press(user, Cancel, Cancel);
        Assert.Equal("- - - -", Shown());

        // Describes columns 1 to 4 of row 3, with "-" for a cell without a highlight. The
        // highlights are copies of the templates, so "(Clone)" is cut from their names.
        string Shown()
        {
            MenuFight.Press(user);
            return string.Join(' ', Enumerable.Range(1, 4).Select(column => field[3, column].HighlightTemplateInstance?.Name.Replace("(Clone)", "") ?? "-"));
        }

        static GridHighlight Named(string name) => new()
        {
            enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() { template = World.Current.Add(name) } },
        };
    }
}
