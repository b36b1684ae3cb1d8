/*
 * Checks the texts, bar lengths and places that HUD elements derive from battle values, casts,
 * chances, factions and portraits. Fight starts a duel with one box setting, the tests set values
 * on a combatant, and CreateLabels turns them into labels inside a 200 by 40 area. Read joins the
 * texts, so most checks compare a value, its maximum and its percentage in one string. Bars are
 * checked by the width of their single label, in proportion to the 200 pixels.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class NumberHUDTests
{
    private static readonly Rect area = new(0, 0, 200, 40);

    /// <summary>
    /// The first text writes value, maximum and percentage. The second writes used, remaining and
    /// total actions. Both objects are shared by several elements, so a test must not change them.
    /// </summary>
    private static readonly StatusTextHUD numbers = new() { text = ["%|%m|%p"] }, actions = new() { text = ["%u|%r|%"] };

    /// <summary>
    /// A missing list reads as "nothing", which keeps it apart from an empty list, read as "".
    /// </summary>
    private static string Read(List<BaseLabel>? labels) => labels == null ? "nothing" : string.Concat(labels.OfType<TextLabel>().Select(label => label.Text));

    private static Duel Fight(Action<Ability>? cut = null) => new(cut, project: project => project.With<GUIBoxesSettings>(section => section.data = [new("HUD")]));

    [Fact]
    public void BattleValuesAreShownWithTheirRange()
    {
        using var duel = Fight();
        var (box, hero) = (Tarv.GUIBoxes.Create(0), duel.Hero);
        (hero.Battle.DelayTime, hero.Battle.ActionBar, hero.Battle.UsedActionBar) = (4, 250, 100);
        (hero.Battle.GridMoveRangeMax, hero.Battle.GridMoveRange) = (8, 2);
        // Sets the maximum of 4. The current time is lowered to 3 afterwards, so that value and
        // maximum differ.
        hero.Battle.InitActionTime(4, keepUnusedTime: false);
        hero.Battle.ActionTime = 3;

        // Reversed, a delay of 4 out of 4 counts as 0.
        Assert.Equal("0.0|4.0|0.0", Read(new DelayTimeHUD { text = numbers, reverseValue = true }.CreateLabels(box, hero, area)));
        // The action bar's maximum is 1000, so 250 is 25 percent.
        Assert.Equal("250.0|1000.0|25.0", Read(new TimebarHUD { text = numbers }.CreateLabels(box, hero, area)));
        Assert.Equal("100.0|1000.0|10.0", Read(new TimebarHUD { text = numbers, usedTB = true }.CreateLabels(box, hero, area)));
        Assert.Equal("3.0|4.0|75.0", Read(new ActionTimeHUD { text = numbers }.CreateLabels(box, hero, area)));
        // Inverting shows the time already spent: 4 - 3 = 1, or 25 percent.
        Assert.Equal("1.0|4.0|25.0", Read(new ActionTimeHUD { text = numbers, invertTime = true }.CreateLabels(box, hero, area)));
        Assert.Equal("2|8|25.0", Read(new GridMoveRangeHUD { text = numbers }.CreateLabels(box, hero, area)));
        // Of 250 in the action bar 100 are used, so 150 remain. Inverting swaps the first two
        // numbers and leaves the total.
        Assert.Equal("100|150|250", Read(new ActionsPerTurnHUD { text = actions }.CreateLabels(box, hero, area)));
        Assert.Equal("150|100|250", Read(new ActionsPerTurnHUD { text = actions, invertUsedActions = true }.CreateLabels(box, hero, area)));

        var bar = new TimebarHUD { useBar = true }.CreateLabels(box, hero, area);
        // 25 percent of the area's width of 200.
        Assert.Equal(50, Assert.Single(bar).bounds.Width);
    }

    [Theory]
    [InlineData(false, "Cut 1.5|2.0|75.0")]
    [InlineData(true, "Cut 0.5|2.0|25.0")]
    public void ACastShowsItsAbilityAndItsTime(bool reverse, string expected)
    {
        using var duel = Fight(cut => (cut.level[0].active!.useCastTime, cut.level[0].active!.castTimeValue) = (true, new(2)));
        duel.Hero.Actions.Add(Duel.Cut(duel.Hero, duel.Foe));
        // Stays below the cast time of 2, so the cast is still running: 1.5 of 2 is 75 percent,
        // and reversed 0.5 is 25 percent.
        duel.Hero.Actions.Tick(1.5f);
        var element = new CastTimeHUD { text = new() { text = ["%n %|%m|%p"] }, reverseValue = reverse };
        Assert.Equal(expected, Read(element.CreateLabels(Tarv.GUIBoxes.Create(0), duel.Hero, area)));
    }

    [Theory]
    [InlineData(true, 25, false, "25", 50)]
    [InlineData(false, 25, false, "nothing", null)]
    [InlineData(false, 25, true, "25", 200)]
    public void AnActionWithoutAChanceShowsOneOnlyOnRequest(bool hasChance, float chance, bool always, string written, int? length)
    {
        using var duel = Fight();
        var box = Tarv.GUIBoxes.Create(0);
        var text = new ChanceHUD { text = new("%") { showNoChance = always } };
        // Text and bar have separate switches for a missing chance, so both are set. Without a
        // chance the bar then fills all 200 pixels, while the text still writes the given number.
        var bar = new ChanceHUD { useBar = true, showNoChanceBar = always };
        Assert.Equal(written, Read(text.CreateLabels(box, hasChance, chance, area)));
        // A missing list gives null here, which matches the null length of the case where nothing
        // is shown.
        Assert.Equal(length, (int?)bar.CreateLabels(box, hasChance, chance, area)?.Single().bounds.Width);
    }

    [Fact]
    public void AFactionElementShowsSympathyOrBenefits()
    {
        using var duel = Fight();
        var (box, foe) = (Tarv.GUIBoxes.Create(0), duel.Foe);
        var name = foe.Faction.GetName();
        var element = new FactionTextHUD { text = new() { text = ["%n %"] } };
        Assert.Equal($"{name} -1000", Read(element.CreateLabels(box, foe, area)));
        element.enableTooltip = true;
        // With a tooltip the element yields one label in total, not a text and a tooltip.
        Assert.IsType<TooltipLabel>(Assert.Single(element.CreateLabels(box, foe, area)!));
        element.factBen = true;
        // Here the result is null rather than an empty list, even with the tooltip still on.
        Assert.Null(element.CreateLabels(box, foe, area));
    }

    [Fact]
    public void APortraitIsPlacedInsideItsElement()
    {
        using var duel = Fight();
        var portrait = new ImagePortrait();
        var element = new PortraitHUD { position = new(-10, 0), anchor = TextAnchor.UpperRight, relativeTo = TextAnchor.UpperRight };
        // A portrait without an image gives an empty list, not null.
        Assert.Empty(element.CreateLabels(portrait, area));
        portrait.image = new Texture(32, 16);
        // The right edges are aligned and then shifted by -10: 200 - 10 - 32 = 158.
        Assert.Equal(new(158, 0, 32, 16), Assert.Single(element.CreateLabels(portrait, area)).bounds);
        element.setSize = true;
        // The element's own size of 100 by 100 replaces the texture's, so x is 200 - 10 - 100 =
        // 90. The height is not cut to the area's 40.
        Assert.Equal(new(90, 0, 100, 100), Assert.Single(element.CreateLabels(portrait, area)).bounds);
    }
}
