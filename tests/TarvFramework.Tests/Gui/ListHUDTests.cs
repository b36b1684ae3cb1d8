/*
 * Checks which labels HUD elements build from a combatant's status values, effects and equipment,
 * and when the combatant raises UpdateHUD. The tests start a world with the needed settings first
 * and only then make the hero and the element, because these refer to the settings by index.
 * CreateLabels lays the element out in a shared area of 200 by 40 pixels. Read and Places then
 * turn the labels into one string, so that content, order and position are compared at once.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests HUD elements that show lists, for example of status effects or equipment.</summary>
public class ListHUDTests
{
    private static readonly Rect area = new(0, 0, 200, 40);

    /// <summary>
    /// Labels of other kinds are dropped, so a bar or an icon would not show up in the string.
    /// </summary>
    private static string Read(IEnumerable<BaseLabel> labels) => string.Join(' ', labels.OfType<TextLabel>().Select(label => label.Text));

    /// <summary>Returns each text with its position in tens of pixels. For example, "b20" is the text "b" at (20, 0).</summary>
    private static string Places(IEnumerable<BaseLabel> labels) =>
        string.Join(' ', labels.OfType<TextLabel>().Select(label => $"{label.Text}{MathF.Round(label.bounds.X / 10)}{MathF.Round(label.bounds.Y / 10)}"));

    /// <summary>
    /// Names the effects by index, so 7 effects are "a" to "g", and adds them to the hero in that
    /// order. The index serves as the effect's ID too, which is why a letter in an expected string
    /// tells the effect's place in the list.
    /// </summary>
    private static World Start(int effects, out Combatant hero)
    {
        var world = new Fighters { Effects = () => [.. Enumerable.Range(0, effects).Select(i => new StatusEffectSetting($"{(char)('a' + i)}"))] }.Start();
        hero = Make();
        for (var i = 0; i < effects; i++)
            hero.Status.AddEffect(i, hero, force: true);
        return world;
    }

    private static EffectTextHUD Effects() => new() { content = [new() { text = new() { text = ["%n"] } }] };

    [Theory]
    [InlineData(StatusValueListType.No, "Health")]
    [InlineData(StatusValueListType.All, "Max health Health Max shield Shield Strength")]
    [InlineData(StatusValueListType.StatusType, "Health Strength")]
    [InlineData(StatusValueListType.StatusValueType, "Health Shield")]
    public void AListOfStatusValuesShowsTheChosenTypeAndNoHiddenValues(StatusValueListType listed, string expected)
    {
        // Health and Strength get type 1 while Max health keeps another, so filtering by status
        // type leaves just these two. Experience is hidden and must be missing even from the full
        // list.
        using var world = new Fighters
        {
            Values = values => (values[Health].statusTypeID, values[Strength].statusTypeID, values[Experience].hidden) = (1, 1, true),
            More = project => project.With<StatusTypesSettings>(section => section.data = [new("Other"), new("Body")]),
        }.Start();
        // One element serves all four cases: statusID names the value shown when nothing is
        // listed, and listTypeID is the filter for the two type lists.
        var element = new StatusValueHUD { listValues = listed, statusID = Health, listTypeID = 1, text = new() { text = ["%n"] } };
        Assert.Equal(expected, Read(element.CreateLabels(Tarv.GUIBoxes.Create(0), Make(), isBestiary: false, area)));
    }

    [Theory]
    [InlineData(7, 4, "e f g")]
    [InlineData(7, 1, "b c d e f")]
    [InlineData(3, 2, "a b c")]
    public void EffectsTakeTurnsOnlyIfThereIsNoRoomForAll(int effects, int index, string expected)
    {
        using var world = Start(effects, out var hero);
        // The index is where the display starts if space is short. Five names fit: with 7 effects,
        // index 1 gives "b" to "f", and index 4 gives "e f g" without wrapping round to "a". With
        // 3 effects all fit, so index 2 is ignored.
        hero.HUDEffectIndex = index;
        var element = Effects();
        Assert.Equal(expected, Read(element.CreateLabels(new GUIBox(new("HUD")), hero, area)));
        // A single effect follows the index even when there is room for all, so 3 effects with
        // index 2 now give "c".
        element.one = true;
        Assert.Equal($"{(char)('a' + index)}", Read(element.CreateLabels(new GUIBox(new("HUD")), hero, area)));
    }

    [Theory]
    [InlineData(ColumnFill.Vertical, "a00 b20 c40 d02")]
    [InlineData(ColumnFill.Horizontal, "a00 b02 c20 d22")]
    public void EffectsFillTheirGridByRowsOrColumns(ColumnFill fill, string expected)
    {
        using var world = Start(4, out var hero);
        var element = Effects();
        element.rows = 2;
        element.columns = 3;
        element.columnFill = fill;
        // Without spacing, positions are multiples of the 20 pixel cell. Vertical places "a", "b"
        // and "c" across the three columns and puts "d" at (0, 20). Horizontal goes down the two
        // rows first, so "b" is at (0, 20) and "c" at (20, 0).
        element.spacing = Vector2.Zero;
        (element.setCellSize, element.cellSize) = (true, new(20, 20));
        Assert.Equal(expected, Places(element.CreateLabels(new GUIBox(new("HUD")), hero, area)));
    }

    [Fact]
    public void EveryPartShowsWhatIsWornThere()
    {
        // The class may use both parts, but the sword fits only the first, so the head stays
        // empty.
        using var world = new Fighters
        {
            Parts = () => [new("Hand"), new("Head")],
            Weapons = () => [new("Sword") { equipPart = [true, false] }],
            Class = trade => trade.equipment = new() { equipPart = [true, true], weapon = [true] },
        }.Start();
        var hero = Make();
        var piece = new EquipShortcut(EquipSet.Weapon, 0, 1, 1);
        // The piece goes into the inventory first, since Equip is handed that inventory along with
        // it.
        hero.Inventory.AddWhole(piece);
        hero.Equipment.Equip(0, piece, hero.Inventory);
        // The last two codes leave no text for this sword, which has neither durability nor levels
        // set up.
        var element = new EquipmentHUD { text = new() { text = ["%pn:%n%ed%l"] } };
        var box = new GUIBox(new("HUD"));

        Assert.Equal("Hand:Sword Head:Empty", Read(element.CreateLabels(box, hero, false, area)));
        element.enableTooltip = true;
        // The empty head gets a tooltip label as well, hence two.
        Assert.Equal(2, element.CreateLabels(box, hero, false, area).OfType<TooltipLabel>().Count());
        (element.useBar, element.barType) = (true, HUDShortcutValueType.Durability);
        // Durability bars need a piece that uses durability, so neither part yields a label.
        Assert.Empty(element.CreateLabels(box, hero, false, area));
    }

    [Fact]
    public void DisplaysAreNotifiedWhenAWornPieceWearsOutOrGainsPoints()
    {
        using var world = new Fighters
        {
            Parts = () => [new("Hand")],
            Weapons = () =>
            [
                new("Sword")
                {
                    equipPart = [true], lvlType = LevelUpType.Uses,
                    level = [new() { useDurability = true, maxDurability = new(50) }, new() { lvlPoints = 9 }],
                },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
        }.Start();
        var hero = Make();
        var piece = new EquipShortcut(EquipSet.Weapon, 0, 1, 1);
        hero.Inventory.AddWhole(piece);
        hero.Equipment.Equip(0, piece, hero.Inventory);
        // This tick comes before the subscription, so that changes caused by equipping are not
        // counted below.
        hero.Tick(0, 0);
        var updates = 0;
        hero.UpdateHUD += () => updates++;
        hero.Tick(0, 0);
        Assert.Equal(0, updates);
        // Durability starts at 50, so the sword is worn but not broken.
        piece.ChangeDurability(hero, 20, SimpleOperator.Sub);
        hero.Tick(0, 0);
        Assert.Equal(1, updates);
        // One point is far from the 9 of the second level entry, so gaining points must notify
        // without a level-up.
        piece.UsesExperience(hero, 1);
        hero.Tick(0, 0);
        Assert.Equal(2, updates);
    }
}
