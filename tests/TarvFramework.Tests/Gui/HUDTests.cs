/*
 * Runs HUDs in a started game and checks when they appear, when they are laid out again and which
 * combatants they listen to. Fight starts a duel with one HUD whose element is a RecordingBar; the
 * bar notes the combatant and width of each layout, and Take returns and clears these notes. A
 * test changes something, lets time pass with Step, and then looks at the notes. CountListeners
 * shows whether a hidden HUD has let go of its combatants. Changes to a HUD's elements are
 * followed by RecreateHUDs, which closes the HUDs until the next frame.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class HUDTests
{
    /// <summary>A health bar that records its combatant and its width whenever its labels are created.</summary>
    private sealed class RecordingBar : HUDStatus
    {
        public readonly List<(Combatant Combatant, float Length)> Lines = [];

        /// <summary>
        /// The width is neither a percentage nor adjusted to the content, so the bar is as many
        /// units wide as the fighter has health: 45 health gives a width of 45.
        /// </summary>
        public RecordingBar()
        {
            type = HUDStatusType.StatusValue;
            status = new() { listValues = StatusValueListType.No, statusID = Duel.Health, useBar = true, overrideBar = true, bar = new() };
            bounds = new() { isPercentWidth = false, adjustWidth = false };
        }

        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds)
        {
            // The real labels are created first, because their width is what gets recorded. A
            // layout without a combatant or without labels leaves no entry.
            var labels = base.CreateLabels(box, combatant, bounds);
            if (combatant != null && labels != null)
                Lines.Add((combatant, labels[0].bounds.Width));
            return labels;
        }

        public IEnumerable<Combatant> Take()
        {
            // ConvertAll copies the combatants at once. A lazy query would be empty after the list
            // has been cleared.
            var taken = Lines.ConvertAll(line => line.Combatant);
            Lines.Clear();
            return taken;
        }
    }

    /// <summary>
    /// Starts a duel with a HUD that contains only a <see cref="RecordingBar"/>. <paramref name="set"/> changes the
    /// HUD's settings, for example which fighters it shows.
    /// </summary>
    private static (Duel Duel, CombatantHUDSetting Kind, RecordingBar Bar) Fight(Action<CombatantHUDSetting> set, GUISystemType gui = GUISystemType.LegacyGUI)
    {
        // The cut reaches only 0.1 metres, so the fighters can't hurt each other during the test.
        var duel = new Duel(cut: cut => Duel.Reach(cut, 0.1f), project: project => project.With<HUDsSettings>(section =>
        {
            var kind = new CombatantHUDSetting { gameState = new() };
            set(kind);
            section.data = [new("Life") { type = HUDType.Combatant, settings = kind }];
        }).With<MenuSettings>(section => section.guiSystemType = gui));
        // The settings are taken from the running game, and the bar is put into them after the
        // start. The HUDs therefore have to be created again, and the step lets them open before
        // the test begins.
        var kind = (CombatantHUDSetting)Tarv.HUDs.Get(0).settings;
        var bar = new RecordingBar();
        kind.element = [bar];
        Tarv.GUI.RecreateHUDs();
        duel.Step(0.1f);
        return (duel, kind, bar);
    }

    private static void Hurt(Combatant combatant, int damage) =>
        combatant.Status[Duel.Health].AddValue(-damage, checkDeath: true, checkLevelUp: true, showNotification: true, showConsole: true);

    /// <summary>Returns how many listeners are registered for the combatant's changes.</summary>
    private static int CountListeners(Combatant combatant) => ((Delegate?)typeof(Combatant)
        .GetField(nameof(Combatant.UpdateHUD), BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(combatant))?.GetInvocationList().Length ?? 0;

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void HealthBarsAreOnlyUpdatedWhenHealthChanges(GUISystemType gui)
    {
        var (duel, _, bar) = Fight(kind => kind.player = kind.enemy = true, gui);
        using var _1 = duel;
        // A bar can be laid out more than once for one update, so the tests compare the distinct
        // combatants.
        Assert.Equal([duel.Hero, duel.Foe], bar.Take().Distinct());
        duel.Step(0.5f);
        Assert.DoesNotContain(duel.Hero, bar.Take());

        // Both hits on the hero fall into the same frame and must cause one single layout, with
        // 100 - 10 - 20 = 70.
        Hurt(duel.Hero, 10);
        Hurt(duel.Hero, 20);
        Hurt(duel.Foe, 55);
        duel.Step(0.05f);
        Assert.Equal([(duel.Hero, 70)], bar.Lines.Where(line => line.Combatant == duel.Hero));
        Assert.Contains((duel.Foe, 45), bar.Lines);
    }

    [Fact]
    public void AnElementForTheMenuUserAppearsWithTheMenu()
    {
        var (duel, _, bar) = Fight(kind => kind.player = true);
        using var _1 = duel;
        (bar.useRequirements, bar.isMenuUser) = (true, Consider.Yes);
        Tarv.GUI.RecreateHUDs();
        duel.Step(0.1f);
        // Throws away anything recorded so far, so that the final check sees just the layouts made
        // after the menu was opened.
        bar.Take();
        Tarv.MenuScreens.Get(0).Show();
        duel.Step(0.1f);
        Assert.Equal([duel.Hero], bar.Take().Distinct());
    }

    /// <summary>Nobody is casting an ability here, so the element for the casting time has nothing to show.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void AnEmptyElementHasNoBackgroundOnTheCanvas(bool emptyElements, int backgrounds)
    {
        var (duel, kind, _) = Fight(kind => (kind.player, kind.emptyElements) = (true, emptyElements), GUISystemType.NewUI);
        using var _1 = duel;
        // The background has the unusual size 77 × 33, by which the test recognises it among all
        // the layouts in the world.
        kind.element = [new() { type = HUDStatusType.CastTime, showBackground = true, bg = new() { bounds = new(0, 0, 77, 33) } }];
        Tarv.GUI.RecreateHUDs();
        duel.Step(0.1f);
        Assert.Equal(backgrounds, World.Current.FindAll<RectLayout>().Count(layout => layout.Size == new Vector2(77, 33)));
    }

    /// <summary>Text that counts how often it is laid out, and remembers what it showed last.</summary>
    private sealed class CountedText : HUDText
    {
        public int Layouts;
        public string Said = "";

        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds)
        {
            Layouts++;
            var labels = base.CreateLabels(box, combatant, bounds);
            Said = string.Concat(labels!.OfType<TextLabel>().Select(label => label.Text));
            return labels;
        }
    }

    [Fact]
    public void ATextIsLaidOutAgainOnlyWhenItsValueHasChanged()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var text = new CountedText { text = ["#varifloatcoins# coins"] };
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new InformationHUDContent(new InformationHUDSetting { element = [text], autoUpdate = true, updateInterval = 0.1f });
        box.InitIn();
        world.Step(0.5f);
        // One showing may need several layouts, so their number is measured, not assumed. The
        // changed variable must later cause the same number again, which gives twice the first
        // count.
        var first = text.Layouts;
        Assert.NotEqual(0, first);
        // One second in frames of 0.05 seconds gives the update interval of 0.1 seconds many
        // chances to run, yet nothing may be laid out while the text stays the same.
        world.Pass(1, frame: 0.05f);
        Assert.Equal(first, text.Layouts);
        Tarv.Game.Variables.Set("coins", 3f);
        world.Pass(1, frame: 0.05f);
        Assert.Equal(2 * first, text.Layouts);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ANewLanguageClosesTheHUDsAndShowsThemAFrameLater(GUISystemType type)
    {
        using var world = BoxTests.Start(project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("Japanese")])
            .With<MenuSettings>(section =>
            {
                section.guiSystemType = type;
                section.defaultButtons.cancelButton.button = [new("Back"), new("Modoru")];
            })
            .With<HUDsSettings>(section => section.data = [new("Clock")
            {
                type = HUDType.Information,
                settings = new InformationHUDSetting { gameState = new() },
            }]), () => new GUIBoxSetting("Any"));
        // The texts are indexed by language, so entry 0 belongs to English and entry 1 to
        // Japanese.
        var (text, cost) = (new CountedText { text = ["Time", "Jikan"] }, new UseCostDisplay { negativeChange = ["% coins", "% mon"] });
        ((InformationHUDSetting)Tarv.HUDs.Get(0).settings).element = [text];
        Tarv.GUI.RecreateHUDs();
        Tarv.Game.Running = true;
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((true, "Time"), (Tarv.GUI.AnyHUD, text.Said));

        Tarv.Game.Language = 1;
        // No frame has passed yet, so the HUDs must close as soon as the language is set.
        Assert.False(Tarv.GUI.AnyHUD);
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((true, "Jikan"), (Tarv.GUI.AnyHUD, text.Said));
        Assert.Equal("Modoru", Tarv.MenuSettings.defaultButtons.cancelButton.GetChoiceContent().Content.Text);
        var costs = new StringBuilder();
        // The cost isn't added but paid, so the text comes from negativeChange, in the second
        // language.
        cost.Add(costs, -1, 3, isAdd: false);
        Assert.Equal("3 mon", costs.ToString());
    }

    [Fact]
    public void HiddenHUDsHaveNoListeners()
    {
        var (duel, _, bar) = Fight(kind => kind.player = kind.enemy = true);
        using var _1 = duel;
        Assert.Equal(1, CountListeners(duel.Foe));
        // Three rounds show that listeners don't pile up. Health lost while the HUD is hidden must
        // be visible when it returns, so the bar shows 90, then 80, then 70.
        for (var i = 0; i < 3; i++)
        {
            Tarv.HUDs.Get(0).Blocked = true;
            duel.Step(0.1f);
            Assert.Equal((0, 0), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
            Hurt(duel.Hero, 10);
            bar.Take();
            Tarv.HUDs.Get(0).Blocked = false;
            duel.Step(0.1f);
            Assert.Contains((duel.Hero, 90 - i * 10), bar.Lines);
            Assert.Equal((1, 1), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
        }

        // Closes the HUDs and creates them again in the next frame. This also happens when the language changes.
        Tarv.GUI.RecreateHUDs();
        Assert.False(Tarv.GUI.AnyHUD);
        duel.Step(0.1f);
        Assert.True(Tarv.GUI.AnyHUD);
        Assert.Equal((1, 1), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
    }

    [Fact]
    public void AHealthBarCanFollowTheLastTarget()
    {
        var (duel, _, bar) = Fight(kind => kind.player = true);
        using var _1 = duel;
        // The HUD belongs to the hero, but its bar describes somebody else. It therefore has to
        // listen to the target as well, and must let go of both when it is blocked.
        bar.combatantOrigin = HUDStatusCombatantOrigin.LastTarget;
        Tarv.GUI.RecreateHUDs();
        duel.Step(0.1f);
        Assert.Equal(0, CountListeners(duel.Foe));
        duel.Hero.Battle.LastTargets = [duel.Foe];
        duel.Step(0.1f);
        bar.Take();
        Hurt(duel.Foe, 55);
        duel.Step(0.1f);
        Assert.Equal([45f], bar.Lines.Select(line => line.Length).Distinct());
        Tarv.HUDs.Get(0).Blocked = true;
        duel.Step(0.1f);
        Assert.Equal((0, 0), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
    }

    [Fact]
    public void SharedSlotsShowWhatTheirOwnersStillHave()
    {
        var (duel, _, bar) = Fight(kind => kind.player = kind.onlyLeader = true);
        using var _1 = duel;
        // The HUD shows the leader alone, but its shortcut slot is shared by the group. A change
        // in the friend, or his leaving, must therefore lay out the hero's bar again.
        var friend = Fighters.Make(duel.Hero.Group);
        (bar.type, bar.shortcut) = (HUDStatusType.Shortcut, new() { isGroupShortcut = true });
        Tarv.GUI.RecreateHUDs();
        duel.Step(0.1f);
        bar.Take();
        friend.MarkHUDUpdate();
        duel.Step(0.1f);
        Assert.Equal([duel.Hero], bar.Take().Distinct());
        friend.Group.LeaveBattle(friend, destroyObject: false);
        duel.Step(0.1f);
        Assert.Equal([duel.Hero], bar.Take().Distinct());
        Tarv.HUDs.Get(0).Blocked = true;
        duel.Step(0.1f);
        bar.Take();
        friend.MarkHUDUpdate();
        duel.Step(0.1f);
        Assert.Empty(bar.Take());
    }

    [Fact]
    public void AGroupHUDShowsTheMembersOfItsList()
    {
        var (duel, kind, bar) = Fight(kind => kind.player = kind.enemy = true);
        using var _ = duel;
        bar.Take();
        // In the inverted list, the enemy comes first. Only one box is shown.
        (kind.invertGroup, kind.groupLimitDisplay, kind.groupMaximumLength) = (true, true, 1);
        // The settings change while the HUD is open, without creating it again. The list is now
        // foe, hero, and its limit of 1 leaves the foe.
        duel.Step(0.1f);
        Assert.Equal([duel.Foe], bar.Take().Distinct());
        Assert.Equal((0, 1), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
        // An offset of 2 skips both fighters, so nobody is shown and no listener may remain.
        kind.groupStartOffset = 2;
        duel.Step(0.1f);
        Assert.Equal((0, 0), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
    }

    [Fact]
    public void AnOpenHUDAllocatesNothingWhileNothingChanges()
    {
        var (duel, _, _) = Fight(kind => kind.player = kind.ally = kind.enemy = true);
        using var _1 = duel;
        duel.Step(0.5f);
        // Counts the ticks that allocate nothing. Up to 5 of the 50 may allocate, so a rare
        // allocation doesn't fail the test. The lambda is static and captures nothing, which keeps
        // the measurement itself out of the result.
        var quiet = 0;
        for (var i = 0; i < 50; i++)
            quiet += Allocated.By(static () => Tarv.GUI.Tick()) == 0 ? 1 : 0;
        Assert.InRange(quiet, 45, 50);
    }

    [Fact]
    public void ACombatantsOwnHUDIsShownWhileTheCombatantIsVisible()
    {
        var (duel, _, bar) = Fight(kind => (kind.comScope, kind.enemy) = (CombatantScope.Individual, true));
        using var _1 = duel;
        var eye = World.Current.Add("Eye");
        (eye.Tag, eye.Transform.Position) = ("MainCamera", new(0, 0, -5));
        eye.Add<Camera>();
        // The camera first looks away from the fighters. The foe gets a renderer, by which his
        // visibility is judged.
        eye.Transform.EulerAngles = new(0, 180, 0);
        duel.Foe.SpawnedObject!.Add<MeshRenderer>();
        duel.Step(0.1f);
        // The GUI also has a HUD of this kind that belongs to no combatant. It must stay closed.
        Assert.False(Tarv.GUI.AnyHUD);
        foreach (var fighter in new[] { duel.Hero, duel.Foe })
        {
            fighter.ClearHUD();
            fighter.OpenHUD();
        }
        duel.Step(1.1f);
        Assert.Equal(0, CountListeners(duel.Foe));
        // Without a rotation the camera looks along the positive Z axis, from Z -5 towards the
        // fighters.
        eye.Transform.EulerAngles = default;
        duel.Step(0.1f);
        Assert.Equal([duel.Foe], bar.Take().Distinct());
        Assert.Equal((0, 1), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
        // Turns the camera away from the fighter and back. The fighter's bar must then be created again.
        eye.Transform.EulerAngles = new(0, 180, 0);
        duel.Step(0.1f);
        Assert.Equal(0, CountListeners(duel.Foe));
        eye.Transform.EulerAngles = default;
        duel.Step(0.1f);
        Assert.Equal([duel.Foe], bar.Take().Distinct());
    }

    [Fact]
    public void AnEnemyBesideAStatueOffTheScreenHasAHealthBar()
    {
        var (duel, _, bar) = Fight(kind => (kind.comScope, kind.enemy) = (CombatantScope.Individual, true));
        using var _1 = duel;
        var world = World.Current;
        var eye = world.Add("Eye");
        (eye.Tag, eye.Transform.Position) = ("MainCamera", new(0, 0, -5));
        eye.Add<Camera>();
        var temple = world.Add("Temple");
        // Statue and foe share a parent, and the statue stands behind the camera. The check must
        // look for a renderer on the foe and below him; one that searched from the temple could
        // find the statue and hide the bar.
        var (statue, foe) = (world.Add("Statue", temple), world.Add("Foe", temple));
        statue.Transform.Position = new(0, 0, -50);
        statue.Add<MeshRenderer>();
        var (armour, cloth) = (foe.Add<MeshRenderer>(), world.Add("Cloth", foe).Add<MeshRenderer>());
        duel.Foe.SpawnedObject = foe;
        duel.Step(1.1f);
        Assert.Equal([duel.Foe], bar.Take().Distinct());
        // Without his armour, another part of him counts.
        armour.Enabled = false;
        duel.Step(1.1f);
        // Makes sure that the camera really sees the cloth, so a missing listener could not be
        // explained by the scene.
        Assert.True(cloth.IsSeen);
        Assert.Equal(1, CountListeners(duel.Foe));
    }

    /// <summary>
    /// The name plate is shown while the pointer is over its fighter. If the plate covers the fighter, the pointer
    /// is over the plate instead, but the plate must stay.
    /// </summary>
    [Fact]
    public void ANamePlateThatCoversItsFighterStays()
    {
        var (duel, _, _) = Fight(kind => (kind.comScope, kind.enemy, kind.curOver) = (CombatantScope.Individual, true, true));
        using var _1 = duel;
        var eye = World.Current.Add("Eye");
        (eye.Tag, eye.Transform.Position) = ("MainCamera", duel.Foe.SpawnedObject!.Transform.Position - new Vector3(0, 0, 10));
        eye.Add<Camera>();
        duel.Foe.SpawnedObject.Add<BoxCollider>();
        Tarv.GUIBoxes.Get(0).boxBounds = new(0, 0, 400, 400);
        // This plate is created by hand and not by the GUI, so the loop below has to tick it after
        // each step of the world.
        var plate = new HUD(Tarv.HUDs.Get(0));
        plate.SetCombatant(duel.Foe);
        var seen = new List<bool>();
        var place = Camera.Main!.WorldToScreen(duel.Foe.SpawnedObject.Transform.Position);
        World.Current.Move(new(place.X + 5, place.Y - 5));
        for (var i = 0; i < 12; i++)
        {
            World.Current.Step(0.02f);
            plate.Tick();
            seen.Add(plate.Displaying);
        }
        // The first four frames are left out because the plate needs time to open. In the other
        // eight it must never vanish; a plate that gave way to the pointer would flicker between
        // true and false.
        Assert.Equal([true], seen[4..].Distinct());
        // Proves that the plate did cover the pointer. Otherwise the test could pass without the
        // case it is about.
        Assert.True(Tarv.GUI.IsCursorOver);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AScreenOpensForAnEnemyOnlyIfItAllowsOthers(bool showsOthers)
    {
        var (duel, _, _) = Fight(kind => kind.enemy = true);
        using var _1 = duel;
        Tarv.MenuScreens.Get(0).allowNonPlayer = showsOthers;
        new HUDStatus { clickType = HUDCombatantClickType.MenuScreen }.CheckClick(duel.Foe, default);
        Assert.Equal(showsOthers ? duel.Foe : null, Tarv.MenuScreens.Get(0).Combatant);
    }

    [Fact]
    public void TheTurnOrderReturnsWithItsHUD()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased, systems => systems.turnBased.mode = TurnBasedMode.Classic, project => project
            .With<HUDsSettings>(section => section.data =
                [new("Turns") { type = HUDType.TurnOrder, settings = new TurnOrderHUDSetting { limitTurnOrder = true, turnOrderLimit = 2 } }]));
        var bar = new RecordingBar { type = HUDStatusType.Information, information = new() { text = ["%n"] } };
        ((TurnOrderHUDSetting)Tarv.HUDs.Get(0).settings).element = [bar];
        Tarv.GUI.RecreateHUDs();
        fight.Begin(50, [], 90, 20);
        // Waits until a turn has begun and the bar has been laid out at least twice, so that the
        // HUD is known to be in use before it is hidden.
        Assert.True(fight.StepUntil(() => fight.Turns.Count > 0 && bar.Lines.Count > 1));
        for (var i = 0; i < 3; i++)
        {
            Tarv.HUDs.Get(0).Blocked = true;
            fight.World.Step(0.02f);
            bar.Take();
            Tarv.HUDs.Get(0).Blocked = false;
            fight.World.Step(0.02f);
            // The first two fighters of the turn order must be back one frame after the HUD
            // returns. The set removes fighters that were laid out more than once.
            Assert.Equal([.. Tarv.BattleSystem.turnBased.GetTurnOrder(2)], bar.Take().ToHashSet());
        }
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void TheLatestTurnStaysOrDisappearsWhenSomebodyElseActs(bool keepLastMatch, int listeners)
    {
        using var duel = new Duel(cut: cut => Duel.Reach(cut, 0.1f), project: project => project.With<HUDsSettings>(section =>
            section.data = [new("Turn") { type = HUDType.LatestTurn, settings = new LatestTurnHUDSetting { player = true, keepLastMatch = keepLastMatch } }]));
        duel.Step(0.1f);
        // The hero matches the setting for players and is shown. The foe doesn't match, so his
        // turn either leaves the hero in place, with one listener, or clears the HUD.
        Tarv.Battle.FireLatestTurn(duel.Hero);
        duel.Step(0.1f);
        Tarv.Battle.FireLatestTurn(duel.Foe);
        duel.Step(0.1f);
        Assert.Equal((listeners, 0), (CountListeners(duel.Hero), CountListeners(duel.Foe)));
    }

    [Theory]
    [InlineData("%n %/%m", "Health 70/100")]
    [InlineData("%r left of %b, %p percent, %c", "30 left of 100, 70.0 percent, 0")]
    public void ATextCanContainAllNumbersOfAValue(string text, string expected)
    {
        using var duel = new Duel();
        // The loss of 30 leaves 70 of 100, so %r, the missing part, is 30 and %p is 70.0. %c is 0
        // because no change is previewed.
        Hurt(duel.Hero, 30);
        var shown = new StatusValueHUD { listValues = StatusValueListType.No, statusID = Duel.Health, text = new() { text = [text] } };
        Assert.Equal(expected, Read(shown.CreateLabels(Tarv.GUIBoxes.Create(0), duel.Hero, false, new(0, 0, 900, 100))));
    }

    [Theory]
    [InlineData(HUDStatusCombatantOrigin.User, "Hero of level 1")]
    [InlineData(HUDStatusCombatantOrigin.IndividualTarget, "")]
    [InlineData(HUDStatusCombatantOrigin.LastTarget, "Foe of level 1")]
    public void AnElementCanDescribeTheLastTarget(HUDStatusCombatantOrigin origin, string expected)
    {
        using var duel = new Duel();
        // No individual target is set, so the element for that origin has nobody to describe and
        // gives an empty text.
        duel.Hero.Battle.LastTargets = [duel.Foe];
        var element = new HUDStatus { combatantOrigin = origin, information = new() { text = ["%n of level %%to"] } };
        Assert.Equal(expected, Read(element.CreateLabels(Tarv.GUIBoxes.Create(0), duel.Hero, new(0, 0, 900, 100))));
    }

    /// <summary>
    /// Joins the texts without a separator, and treats a null list like an empty one.
    /// </summary>
    private static string Read(List<BaseLabel>? labels) => string.Concat((labels ?? []).OfType<TextLabel>().Select(label => label.Text));
}
