/*
 * Checks how the quest HUD stacks quests and how a click folds away their tasks. Log supplies
 * labels of known height, Show lays them out in a box, and Tops probes the finished content
 * through its tooltips. The expected numbers are sums of quest heights, two tasks of 10 pixels and
 * the spacing. Show creates a GUI box, so the world with its box setting must be started before.
 */
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class QuestLabelTests
{
    /// <summary>Shows quests with the given heights, in pixels. Each quest has two tasks that are 10 pixels high.</summary>
    private sealed class Log(params float[] heights) : HUDQuest
    {
        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) =>
            [.. heights.Select(height => new QuestLabel(this, new(Bare<Quest>(), [Picture(height)]), [new(Bare<QuestTask>(), [Picture(10)]), new(Bare<QuestTask>(), [Picture(10)])]))];

        private static ImageLabel Picture(float height) => new(null, new(0, 0, 100, height));

        /// <summary>
        /// Creates the object without running a constructor, so its fields have their default
        /// values. The tests need it just as an identity that a tooltip can return.
        /// </summary>
        private static T Bare<T>() => (T)RuntimeHelpers.GetUninitializedObject(typeof(T));
    }

    private static readonly Rect area = new(0, 0, 400, 300);

    private static MultiQuestHUDContent Show(HUDQuest log)
    {
        var content = new MultiQuestHUDContent(log);
        content.UpdateContent(Tarv.GUIBoxes.Create(0), area, area);
        return content;
    }

    /// <summary>Returns how far below the top each quest begins, in pixels. Finds the quests by their tooltips.</summary>
    private static string Tops(MultiQuestHUDContent content)
    {
        // Probes the middle of each pixel row down to 200, so a layout under test must fit in
        // there. Tooltips that are not quests are skipped without resetting the last quest, so a
        // quest is noted once, at its top.
        var (tops, last) = (new List<int>(), (object?)null);
        for (var y = 0; y < 200; y++)
            if (content.GetTooltip(new(1, y + 0.5f)) is Quest found && found != last)
            {
                last = found;
                tops.Add(y);
            }
        return string.Join(' ', tops);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void AClickCollapsesAQuestAndTheOthersMoveUp(GUISystemType gui)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = gui), () => new GUIBoxSetting("Quests"));
        var log = new Log(20, 30, 20) { questSpacing = 5, taskSpacing = 0, questClickType = HUDQuestClickType.ToggleTasks };
        log.bounds.position = new(0, 7);
        var content = Show(log);
        // The first quest takes 20 + 2 * 10 pixels and a gap of 5, so the second begins at 7 + 45
        // = 52 and the third at 52 + 55 = 107.
        Assert.Equal("7 52 107", Tops(content));
        Assert.Equal(new(0, 7, 100, 140), content.Bounds);

        // The click hits the first quest and hides its two tasks. The others move up by 20 pixels,
        // and the total height falls from 140 to 120.
        Assert.NotNull(content.GetDragOnPosition(new(50, 10)));
        Assert.Equal("7 32 87", Tops(content));
        Assert.Equal(120, content.Bounds.Height);
        Assert.NotNull(content.GetDragOnPosition(new(50, 10)));
        Assert.Equal("7 52 107", Tops(content));

        log.questClickType = HUDQuestClickType.None;
        Assert.Null(content.GetDragOnPosition(new(50, 10)));
    }

    [Theory]
    [InlineData(HUDBarFilling.TopToBottom, "0 45 100")]
    [InlineData(HUDBarFilling.BottomToTop, "0 65 120")]
    public void QuestsAreStackedFromTheTopOrTheBottom(HUDBarFilling filling, string expected)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Quests"));
        // From the bottom, the last quest is on top: 40 + 20 + 5 = 65, then 65 + 30 + 20 + 5 =
        // 120.
        Assert.Equal(expected, Tops(Show(new Log(20, 30, 40) { questSpacing = 5, taskSpacing = 0, questFilling = filling })));
    }
}
