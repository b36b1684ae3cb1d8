/*
 * Checks three small parts of the GUI on their own: how amounts are written, how ContentSorter
 * arranges a list, and when MarkNewContent removes a mark. The sorter and the marking rule get
 * Entry objects, which have a fixed name, ID and type ID and record each call that unmarks them.
 */
using System.Collections.Generic;
using System.Text;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests the texts of costs, the order of lists, and the marks on new entries.</summary>
public class CostAndOrderTests
{
    private sealed class Entry(string name, int id, int typeID) : IContent, IMarkNewContent
    {
        public readonly List<int> Unmarked = [];
        public int ID => id;
        public int TypeID => typeID;
        public bool IsNewContent { get; set; } = true;
        public void UnmarkID(int part) => Unmarked.Add(part);
        public IContentSimple? GetTypeContent() => null;
        public string GetInfo(Combatant? c) => "";
        public string GetName() => name;
        public string GetDescription() => "";
        public string GetIconTextCode() => "";
        public Texture? GetIcon() => null;
        public GuiContent GetContent() => name;
    }

    [Fact]
    public void GainsHaveAPlusSignAndCostsHaveNone()
    {
        using var world = BoxTests.Start();
        var costs = new UseCostDisplay();
        var text = new StringBuilder();
        // Both amounts go into one builder, so the expected text also fixes the spaces between
        // them.
        costs.Add(text, -1, 30, isAdd: false);
        costs.Add(text, -1, 5, isAdd: true);
        Assert.Equal(" 30  +5", text.ToString());
        // Equal limits are written as one number, different ones as a range.
        Assert.Equal(("7", "7 ~ 9"), (costs.GetChangeText(7, 7), costs.GetChangeText(7, 9)));
    }

    [Theory]
    [InlineData(ContentSorting.None, false, "cab")]
    [InlineData(ContentSorting.None, true, "bac")]
    [InlineData(ContentSorting.Name, false, "abc")]
    [InlineData(ContentSorting.ID, true, "acb")]
    [InlineData(ContentSorting.Type, false, "acb")]
    [InlineData(ContentSorting.TypeName, true, "cba")]
    [InlineData(ContentSorting.TypeID, false, "abc")]
    public void ListsAreSortedByTheChosenProperty(ContentSorting sorting, bool invert, string order)
    {
        // The order c, a, b fits none of the properties. By descending ID (3, 2, 1) it becomes a,
        // c, b, and without sorting, inverting only reverses it to b, a, c. The entries c and b
        // share a type: Type leaves c before b, but TypeID puts b first.
        List<Entry> list = [new("c", 2, 1), new("a", 3, 0), new("b", 1, 1)];
        new ContentSorter { sorting = sorting, invert = invert }.Sort(list);
        Assert.Equal(order, string.Concat(list.ConvertAll(static entry => entry.GetName())));
    }

    [Fact]
    public void AMarkIsRemovedOnceOnTheChosenOccasion()
    {
        var rule = new MarkNewContent { unmarkType = UnmarkNewContentType.Selection };
        var entry = new Entry("a", 0, 0);
        // Viewing isn't the chosen occasion, so the mark stays and the next call can still remove
        // it.
        Assert.False(rule.Unmark(entry, UnmarkNewContentType.View, 4));
        Assert.True(rule.Unmark(entry, UnmarkNewContentType.Selection, 4));
        Assert.False(rule.Unmark(entry, UnmarkNewContentType.Selection, 5));
        // The last call found no mark and changed nothing, so part 4 is the only one recorded.
        Assert.Equal((false, 1, 4), (entry.IsNewContent, entry.Unmarked.Count, entry.Unmarked[0]));
    }
}
