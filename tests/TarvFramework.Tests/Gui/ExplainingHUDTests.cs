/*
 * Builds HUD elements and text displays in code and compares the text they produce with an
 * expected string. Start supplies a world whose project has four attributes, an ability, an item
 * and a weapon, and Make supplies a combatant of that world. Elements are asked for labels through
 * CreateLabels, and Read flattens those labels into one string; displays that return plain text
 * are compared directly. Tooltip contents and game variables are reached through the static Tarv,
 * so the world has to be started before a test sets them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests HUD elements that show attributes, or that describe an item or an ability.</summary>
public class ExplainingHUDTests
{
    private static readonly Rect area = new(0, 0, 200, 40);

    /// <summary>
    /// Writes a label as its text, an @ and its Y position in hundreds, so "Ice150" at Y 300
    /// becomes "Ice150@3". Labels that hold no text are skipped, and a null list gives an empty
    /// string, so a hidden element can be compared with "".
    /// </summary>
    private static string Read(IEnumerable<BaseLabel>? labels) =>
        string.Join(' ', (labels ?? []).OfType<TextLabel>().Select(label => $"{label.Text}@{MathF.Round(label.bounds.Y / 100)}"));

    private static AttackSubAttribute Kind(string name, float start) => new() { languageInfo = [new() { name = name }], startValue = start };

    /// <summary>
    /// The start values 100, 150, 100 and 200 let a check for "greater than 100" keep Ice and Earth
    /// and drop the two that are equal to the limit. The sword reads its maximum durability from
    /// the variable "steel", so a test can change it while the game runs.
    /// </summary>
    private static World Start() => new Fighters
    {
        AttackAttributes = section => section.data = [new("Element") { attribute = [Kind("Fire", 100), Kind("Ice", 150), Kind("Wind", 100), Kind("Earth", 200)] }],
        Abilities = () => [new("Cut") { lvlType = LevelUpType.Auto, level = [new(), new() { lvlPoints = 100 }] }],
        Items = () => [new("Rice")],
        Weapons = () => [new("Sword") { level = [new() { useDurability = true, maxDurability = new() { type = NumberValueType.GameVariable, name = "steel" } }] }],
    }.Start();

    /// <summary>
    /// The offset of 100 per entry makes the number after the @ the entry's place in the list.
    /// Without keepListPosition the two remaining entries close up to places 0 and 1; with it they
    /// stay at 1 and 3, and the places of Fire and Wind are left empty.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Fire100@0 Ice150@1 Wind100@2 Earth200@3")]
    [InlineData(true, false, "Ice150@0 Earth200@1")]
    [InlineData(true, true, "Ice150@1 Earth200@3")]
    public void AListOfAttributesCanLeaveSomeOut(bool checks, bool keepsPlaces, string expected)
    {
        using var world = Start();
        var element = new AtkAttrHUD
        {
            list = true, off = new(0, 100), checkAttributeValue = checks, listCheck = VariableValueCheck.IsGreater, listValue = 100, keepListPosition = keepsPlaces,
            text = new() { text = ["%n%"] },
        };
        Assert.Equal(expected, Read(element.CreateLabels(new GUIBox(new("HUD")), Make(), false, area)));
    }

    [Theory]
    [InlineData(HUDStatusOrigin.Current, "100,0@0")]
    [InlineData(HUDStatusOrigin.Preview, "126,25@0")]
    [InlineData(HUDStatusOrigin.PreviewHideNoChange, "126,25@0")]
    [InlineData(HUDStatusOrigin.PreviewHideChange, "")]
    public void AnAttributeShowsItsPreviewedValue(HUDStatusOrigin origin, string expected)
    {
        using var world = Start();
        var hero = Make();
        var bonus = new StatusPreviewInformation(hero);
        // Fire starts at 100, so the preview is 125.8. The value is rounded to 126, but the change
        // of 25.8 loses its fraction and is shown as 25. PreviewHideChange shows nothing here
        // because there is a change.
        bonus.atkAttr[0].bonus[0] = 25.8f;
        hero.Status.ResetPreview(bonus);
        Assert.Equal(expected, Read(new AtkAttrHUD { origin = origin, text = new() { text = ["%,%c"] } }.CreateLabels(new GUIBox(new("HUD")), hero, false, area)));
    }

    [Fact]
    public void AChangeBelowOneIsShownAsZero()
    {
        using var world = Start();
        var hero = Make();
        var bonus = new StatusPreviewInformation(hero);
        bonus.atkAttr[0].bonus[0] = -0.5f;
        hero.Status.ResetPreview(bonus);
        // The format applies to the value, which appears as 99.5, but not to the change: -0.5 is
        // cut to 0 and has no minus sign.
        var element = new AtkAttrHUD { origin = HUDStatusOrigin.Preview, valueFormat = "0.0", text = new() { text = ["%,%c"] } };
        Assert.Equal("99.5,0@0", Read(element.CreateLabels(new GUIBox(new("HUD")), hero, false, area)));
    }

    /// <summary>
    /// A zero takes its sign from the other end of the range: with 20 it becomes "+0", with -20 it
    /// stays "0". The absolute form drops the minus signs of a negative range.
    /// </summary>
    [Theory]
    [InlineData(-10, -20, false, "Health -10 ~ -20")]
    [InlineData(-10, -20, true, "Health 10 ~ 20")]
    [InlineData(0, -20, false, "Health 0 ~ -20")]
    [InlineData(0, -20, true, "Health 0 ~ 20")]
    [InlineData(0, 20, false, "Health +0 ~ +20")]
    public void ARangeOfChangesHasTheSignsOfItsEnds(int min, int max, bool isAbsolute, string expected)
    {
        using var world = Start();
        var change = new StatusValueChangeInformation();
        (change.minValue[Health], change.maxValue[Health]) = (min, max);
        Assert.Equal(expected, new StatusValueChangeDisplay { negativeChangeRangeAbsolute = isAbsolute }.GetValueText(Make(), change, false));
    }

    [Fact]
    public void BonusesAreListedByTheirSign()
    {
        using var world = Start();
        var info = new StatusPreviewInformation(null);
        (info.statusValue[Strength], info.statusValue[Health], info.statusValuePercent[Strength]) = (5, -3, 2.5f);
        // Index 1 is Ice, the second attribute that Start defines, so the bonus appears below the
        // heading "Element".
        info.atkAttr[0].bonus[1] = 10;
        Assert.Equal("Health -3\nStrength +5\nStrength +2.5\nElement\nIce +10\n", new BonusDisplay().GetText(info));
        // The line breaks between the groups remain even if there is no bonus at all.
        Assert.Equal("\n\n\n", new BonusDisplay().GetText(new(null)));
        // A float can't hold 20,000,001 exactly and would turn it into 20,000,000, so this fails
        // if the number passes through a float on its way to the text.
        info.statusValue[Strength] = 20_000_001;
        Assert.Equal("Health -3\nStrength +20000001", new StatusValueBonusDisplay().GetValueText(info));
    }

    /// <summary>
    /// A code without a value for the content disappears, but the text around it stays. The ability
    /// has no quantity, so "%n x%" ends after the x, and the item has no level, which leaves "Rice:
    /// of " with two spaces.
    /// </summary>
    [Theory]
    [InlineData("%n: %l of %ml%sc%ed", "Cut: 0 of 100@0", "Rice:  of @0")]
    [InlineData("%n x%", "Cut x@0", "Rice x3@0")]
    public void ATooltipOnlyShowsValuesThatItsContentHas(string text, string ofCut, string ofRice)
    {
        using var world = Start();
        var (setting, element, box) = (new TooltipHUDSetting(), new HUDTooltip { infoText = new() { text = [text] } }, new GUIBox(new("HUD")));
        Assert.Null(element.CreateLabels(box, null, area));
        var cut = new AbilityShortcut(0, 1, AbilityActionType.Ability);
        Tarv.GUI.TooltipContent = cut;
        Assert.True(setting.CheckTooltip(Tarv.GUI.TooltipContent));
        Assert.Equal(ofCut, Read(element.CreateLabels(box, null, area)));
        // The item is wrapped in a selection that is marked as a tooltip. Without that mark the
        // selection below is refused, even though its ability was accepted when it was the content
        // itself.
        Tarv.GUI.TooltipContent = new PreviewSelection(Make(), new ItemShortcut(0, 3), isTooltip: true);
        Assert.True(setting.CheckTooltip(Tarv.GUI.TooltipContent));
        Assert.Equal(ofRice, Read(element.CreateLabels(box, null, area)));
        Assert.False(setting.CheckTooltip(new PreviewSelection(Make(), cut)));
        Assert.False(setting.CheckTooltip(Make()));
        (element.useRequirements, element.requirement) = (true, new() { useTooltipVariables = true });
        // The rice is still the tooltip and gave a text a moment ago, so the null comes from the
        // requirement that has just been switched on.
        Assert.Null(element.CreateLabels(box, null, area));
    }

    [Theory]
    [InlineData(3, "Rice 3")]
    [InlineData(-1, "Rice ")]
    public void GoodsThatNeverRunOutShowNoQuantity(int quantity, string expected)
    {
        using var world = Start();
        Assert.Equal(expected, new QuantityText { quantityText = ["%n %"] }.GetText(new ItemShortcut(0, quantity)));
    }

    /// <summary>A variable changes while the text is shown, for example because the player has pulled a lever.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TooltipsAndInteractionTextsFollowTheirVariables(bool isTooltip)
    {
        // The new UI is needed because the test reads the text from CanvasText components in the
        // world.
        using var world = BoxTests.Start(project => project.With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI), () => new GUIBoxSetting("Any"));
        var box = Tarv.GUIBoxes.Create(0);
        var tooltip = new HUDTooltip { infoText = new() { text = ["Gate #varifloatgate#"] } };
        Tarv.GUI.ForceTooltip(new ItemShortcut(0, 1));
        box.Content = isTooltip ? new TooltipHUDContent(new() { element = [tooltip] })
            : new InteractionHUDContent(new() { element = [new() { text = tooltip.infoText.text }] });
        box.InitIn();
        foreach (var gate in new[] { 1f, 2f })
        {
            Tarv.Game.Variables.Set("gate", gate);
            // Nothing tells the box about the new value. The content has to notice it by itself
            // within these 0.16 seconds.
            world.Pass(0.16f);
            Assert.Equal($"Gate {gate}", string.Concat(world.FindAll<CanvasText>().Select(text => text.Text)));
        }
    }

    [Fact]
    public void AListEntryShowsTheProgressToTheNextLevel()
    {
        using var world = Start();
        var (element, box, hero) = (new HUDLevelPoints { text = new() { text = ["%/%m"] } }, new GUIBox(new("HUD")), Make());
        // The 100 are the points of the ability's second level. At level 2 there is no further
        // level, so the next call returns null, as it does for an item, which has no levels.
        Assert.Equal("0/100@0", Read(element.CreateLabels(box, new AbilityShortcut(0, 1, AbilityActionType.Ability), hero, area)));
        Assert.Null(element.CreateLabels(box, new AbilityShortcut(0, 2, AbilityActionType.Ability), hero, area));
        Assert.Null(element.CreateLabels(box, new ItemShortcut(0, 1), hero, area));
    }

    [Fact]
    public void AListEntryShowsTheCurrentDurability()
    {
        using var world = Start();
        var (element, hero) = (new HUDLevelPoints { type = HUDShortcutValueType.Durability, text = new() { text = ["%/%m"] } }, Make());
        var sword = new EquipShortcut(EquipSet.Weapon, 0, 1, 1);
        Tarv.Game.Variables.Set("steel", 40f);
        // The order matters: the reset stores 40 as the current durability while "steel" is 40.
        // The maximum is read again when the labels are created, so after the change to 50 the
        // text is "40/50".
        sword.ResetDurability(hero);
        Tarv.Game.Variables.Set("steel", 50f);
        Assert.Equal("40/50@0", Read(element.CreateLabels(new GUIBox(new("HUD")), sword, hero, area)));
        Assert.Null(element.CreateLabels(new GUIBox(new("HUD")), sword, null, area));
    }
}
