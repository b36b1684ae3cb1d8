/*
 * Checks what happens to stored indexes, index codes in texts and arrays with one element per
 * definition when a list of definitions is changed. The constructor starts a small project for
 * each test, and Dispose ends its world. Some tests change a list through its settings section,
 * such as Tarv.Items, and expect the stored data to follow. Others call DataHelper directly,
 * either on a text or to report a change.
 */
using System;
using System.Linq;
using Halden;
using Xunit;
using Kind = TarvFramework.TarvDataType;

namespace TarvFramework.Tests;

/// <summary>Tests that stored indexes still refer to the same definitions after an editor has changed a list.</summary>
public sealed class IndexUpkeepTests : IDisposable
{
    private readonly World world = World.Create();

    /// <summary>
    /// Makes a project with 15 items, three factions, three attack attributes with five sub-attributes each,
    /// and three research trees with five items each.
    /// </summary>
    public IndexUpkeepTests() => new ProjectBuilder()
        .With<LanguagesSettings>(section => section.data = [new("English"), new("German")])
        .With<AttackAttributesSettings>(section => section.data = [.. "ABC".Select(name => new AttackAttributeSetting($"{name}") { attribute = [.. "12345".Select(_ => new AttackSubAttribute())] })])
        .With<StatusValuesSettings>(section => section.data = [new("Most"), new("Now") { type = StatusValueType.Consumable }])
        .With<StatusDevelopmentsSettings>(section => section.data = [new("Slow")])
        .With<ItemsSettings>(section => section.data = [.. Enumerable.Range(0, 15).Select(i => new Item($"Item {i}"))])
        .With<LogTextsSettings>(section => section.data = [.. Enumerable.Range(0, 9).Select(i => new LogText($"Text {i}"))])
        .With<ResearchTreesSettings>(section => section.data = [.. "ABC".Select(name => new ResearchTreeSetting($"{name}") { item = [.. "12345".Select(_ => new ResearchItemSetting())] })])
        .Start(world);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A reference to the removed entry falls back to 0, higher ones go down by one and lower ones
    /// stay: without item 3, 3 becomes 0, 13 becomes 12 and 1 stays. Codes of other kinds, numbers
    /// such as 03 and codes without the closing # are left alone. With a part other than -1, a
    /// sub-entry is removed, so just the second number changes, and only under the same index. A
    /// sympathy code holds two factions, so both its numbers are updated.
    /// </summary>
    [Theory]
    [InlineData(Kind.Item, 3, -1, "#item.name3# #item.name5# #item.type5# #item.name1# #item.name13# #item.name03# #item.name5", "#item.name0# #item.name4# #item.type4# #item.name1# #item.name12# #item.name03# #item.name5")]
    [InlineData(Kind.Item, 0, -1, "#item.name0# #item.name1# #itemtype.name1#", "#item.name0# #item.name0# #itemtype.name1#")]
    [InlineData(Kind.LogText, 2, -1, "#logtext4#", "#logtext3#")]
    [InlineData(Kind.Item, 3, -1, "#*used.item5# #*created.item3# #*killed.enemy5#", "#*used.item4# #*created.item0# #*killed.enemy5#")]
    [InlineData(Kind.Currency, 0, -1, "#currency.rate1#", "#currency.rate0#")]
    [InlineData(Kind.Color, 0, -1, "#text.color1#red#text.shadow1#", "#text.color0#red#text.shadow0#")]
    [InlineData(Kind.AttackAttributes, 2, 1, "#atkattr.subname2#1# #atkattr.subname2#3# #atkattr.subname1#3# #atkattr.name2#", "#atkattr.subname2#0# #atkattr.subname2#2# #atkattr.subname1#3# #atkattr.name2#")]
    [InlineData(Kind.AttackAttributes, 1, -1, "#atkattr.subname2#1#", "#atkattr.subname1#1#")]
    [InlineData(Kind.Faction, 1, -1, "#faction.sympathy2#1# #faction.sympathy0#2#", "#faction.sympathy1#0# #faction.sympathy0#1#")]
    [InlineData(Kind.ResearchTree, 1, -1, "#researchitem.name2#4#", "#researchitem.name1#4#")]
    [InlineData(Kind.ResearchTree, 2, 1, "#researchitem.name2#4# #researchtree.name2#", "#researchitem.name2#3# #researchtree.name2#")]
    public void TextsAreUpdatedAfterARemoval(Kind type, int index, int part, string text, string expected)
    {
        DataHelper.RemoveFromString(ref text, type, index, part);
        Assert.Equal(expected, text);
    }

    /// <summary>
    /// A move exchanges two neighbours, so both of their codes change: moving item 3 down turns 3
    /// into 4 and 4 into 3. With down set to false the partner is the entry before, here 2. The
    /// number in area.current stays, although the one in area.type follows.
    /// </summary>
    [Theory]
    [InlineData(Kind.Item, true, 3, -1, "#item.name3# vs #item.name4# #TMP#", "#item.name4# vs #item.name3# #TMP#")]
    [InlineData(Kind.Area, true, 1, -1, "#area.current1# #area.type1#", "#area.current1# #area.type2#")]
    [InlineData(Kind.Item, false, 3, -1, "#item.name3# vs #item.name4#", "#item.name2# vs #item.name4#")]
    [InlineData(Kind.Faction, true, 1, -1, "#faction.sympathy1#2#", "#faction.sympathy2#1#")]
    [InlineData(Kind.ResearchTree, true, 1, 2, "#researchitem.name1#2# #researchtree.name1#", "#researchitem.name1#3# #researchtree.name1#")]
    public void TextsAreUpdatedAfterAMove(Kind type, bool down, int index, int part, string text, string expected)
    {
        DataHelper.SwapInString(ref text, type, down, index, part);
        Assert.Equal(expected, text);
    }

    private static ItemGain Gain(ItemDropType type, int id) => new() { type = type, id = id };

    [Fact]
    public void ReferencesToARemovedItemDisappearAndOthersAreUpdated()
    {
        var combatant = Tarv.Combatants.Get(0);
        combatant.itemDrop = [Gain(ItemDropType.Item, 3), Gain(ItemDropType.Item, 5), Gain(ItemDropType.Weapon, 3), Gain(ItemDropType.Item, 1)];
        combatant.languageInfo![0].description = "Carries #item.name5#";
        // The gain for item 3 itself disappears, and item 5 becomes 4. The weapon keeps its 3,
        // because the type of a gain decides which list its id belongs to.
        Tarv.Items.Remove(3);
        Assert.Equal([(ItemDropType.Item, 4), (ItemDropType.Weapon, 3), (ItemDropType.Item, 1)], combatant.itemDrop.Select(gain => (gain.type, gain.id)));
        Assert.Equal("Carries #item.name4#", combatant.languageInfo![0].description);
        // The first move exchanges 3 and 4, so the gain with 4 now has 3. The second moves item 1
        // up, so its gain has 0. RealID has to match the new place in the list as well.
        Tarv.Items.Move(3, down: true);
        Tarv.Items.Move(1, down: false);
        Assert.Equal([3, 3, 0], combatant.itemDrop.Select(gain => gain.id));
        Assert.Equal(("Item 4", 3), (Tarv.Items.GetName(4), Tarv.Items.Get(3).RealID));
        Assert.Equal((1, 2), (TarvCore.Data!.removeList!.Count, TarvCore.Data.moveList!.Count));
    }

    /// <summary>Texts are stored in the order of the languages. If a language is moved or removed, its texts have to follow.</summary>
    [Fact]
    public void EveryTextStaysWithItsLanguage()
    {
        var costs = Tarv.TextDisplaySettings.useCostDisplay;
        costs.itemCost = ["costs %n", "kostet %n"];
        Tarv.Languages.Move(0, down: true);
        Assert.Equal(["kostet %n", "costs %n"], costs.itemCost);
        // Add returns the index of the new language, and the new text is empty. Removing index 1
        // then deletes the English text, which the move had put there. Kinds without a list to
        // extend return -1.
        Assert.Equal(2, DataHelper.Add(Kind.Language));
        Tarv.Languages.Remove(1);
        Assert.Equal(["kostet %n", ""], costs.itemCost);
        Assert.Equal((-1, -1), (DataHelper.Add(Kind.None), DataHelper.Add(Kind.Locked)));
    }

    [Fact]
    public void ListsWithAnElementForEachStatusValueGrowWithThem()
    {
        var (development, multipliers) = (Tarv.StatusDevelopments.Get(0), new DifficultyFaction());
        Tarv.Difficulties.Get(0).faction = [multipliers];
        (development.maxLevel, multipliers.statusMultiplier[0]) = (3, 2);
        Tarv.StatusValues.data[0].maxValue = 100;
        // The copy gets index 2. Its values are spread evenly from 0 to 100 over the three levels,
        // so the maximum level has to be set before. Its multiplier starts at 1 and isn't copied
        // from the 2 of the source.
        Assert.Equal(2, Tarv.StatusValues.Copy(0));
        Assert.Equal([0, 50, 100], development.statusValue[2]!.levelValue);
        Assert.Equal([2, 1, 1], multipliers.statusMultiplier);
        // New limits cut off values outside of them and don't spread them again: 0 becomes 10, 100
        // becomes 60 and 50 stays.
        DataHelper.StatusValueMinMaxChanged(2, 10, 60);
        Assert.Equal([10, 50, 60], development.statusValue[2]!.levelValue);

        development.upgrade = [new() { statusID = 2 }, new() { statusID = 0 }];
        Tarv.StatusValues.data[0].type = StatusValueType.Consumable;
        // A consumable value has no development of its own, so its level values and its upgrade go
        // away and its multiplier returns to 1. The upgrade for value 2 stays.
        DataHelper.SetStatusValueType(0, StatusValueType.Consumable);
        Assert.Null(development.statusValue[0]);
        Assert.Equal((2, 1), (Assert.Single(development.upgrade).statusID, multipliers.statusMultiplier[0]));
    }

    [Fact]
    public void ValuesForSubAttributesMoveWithThem()
    {
        var combatant = Tarv.Combatants.Get(0);
        combatant.atkAttrStart = [new() { attributeID = 1, startValue = [1, 2, 3, 4, 5] }, new() { attributeID = 2, startValue = [1, 2, 3, 4, 5] }];
        // ArrayHelper changes the definitions, and DataHelper then updates the values stored for
        // them. The values of attribute 2 go from 1, 2, 3, 4, 5 to 1, 3, 4, 5, then to 3, 1, 4, 5,
        // and the new sub-attribute adds 100. Attribute 1 must stay as it is.
        ArrayHelper.RemoveAt(ref Tarv.AttackAttributes.data[2].attribute, 1);
        DataHelper.Removed(Kind.AttackAttributes, 2, 1);
        DataHelper.Moved(Kind.AttackAttributes, down: true, 2, 0);
        ArrayHelper.Add(ref Tarv.AttackAttributes.data[2].attribute, new());
        DataHelper.Added(Kind.AttackAttributes, 2);
        Assert.Equal([[1, 2, 3, 4, 5], [3, 1, 4, 5, 100]], combatant.atkAttrStart.Select(start => start.startValue));
    }

    /// <summary>
    /// The factions are the player, the enemies and the allies. The player and the allies like each other, and both hate the enemies.
    /// </summary>
    [Fact]
    public void FactionsKeepTheirSympathiesWhenTheListChanges()
    {
        float[][] Matrix() => [.. Tarv.FactionSympathy.data.Select(row => row.sympathy)];
        // Rows and columns have to change together. A new faction is neutral to the others, and a
        // move exchanges both the rows and the columns 1 and 2.
        Tarv.Factions.Add();
        Assert.Equal([[0, -1000, 1000, 0], [-1000, 0, -1000, 0], [1000, -1000, 0, 0], [0, 0, 0, 0]], Matrix());
        Tarv.Factions.Move(1, down: true);
        Assert.Equal([[0, 1000, -1000, 0], [1000, 0, -1000, 0], [-1000, -1000, 0, 0], [0, 0, 0, 0]], Matrix());
        Tarv.Factions.Remove(0);
        Assert.Equal([[0, -1000, 0], [-1000, 0, 0], [0, 0, 0]], Matrix());
        (Tarv.FactionSympathy.max, Tarv.FactionSympathy.data[0].sympathy[2], Tarv.FactionSympathy.data[1].sympathy[1]) = (50, 80, 7);
        // The check cuts 80 down to the maximum of 50, copies it to the mirrored place and sets a
        // faction's sympathy for itself back to 0.
        Tarv.FactionSympathy.CheckMatrix();
        Assert.Equal([[0, -1000, 50], [-1000, 0, 0], [50, 0, 0]], Matrix());
    }
}
