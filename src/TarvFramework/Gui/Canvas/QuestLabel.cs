using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The labels of a HUD element that lists quests.</summary>
public class MultiQuestHUDContent(HUDQuest setting) : MultiHUDContent(setting)
{
    protected override Vector2 Arrange(List<BaseLabel> labels) => Stack(labels, Vector2.Zero, setting.questFilling, setting.questSpacing);

    /// <summary>
    /// Places labels one after the other, beginning at <paramref name="place"/>. Returns how far they extend to the right and down.
    /// </summary>
    internal static Vector2 Stack(IReadOnlyList<BaseLabel> labels, Vector2 place, HUDBarFilling filling, float spacing)
    {
        var (reach, isRow) = (Vector2.Zero, filling is HUDBarFilling.LeftToRight or HUDBarFilling.RightToLeft);
        var isReversed = filling is HUDBarFilling.RightToLeft or HUDBarFilling.BottomToTop;
        for (var i = 0; i < labels.Count; i++)
        {
            var label = labels[isReversed ? labels.Count - 1 - i : i];
            label.SetPosition(place);
            reach = Vector2.Max(reach, place + label.bounds.Size);
            place += isRow ? new Vector2(label.bounds.Width + spacing, 0) : new(0, label.bounds.Height + spacing);
        }
        return reach;
    }

    /// <summary>
    /// Handles a click, despite the method's name: quests can't be dragged. For example, the click can hide the quest's tasks or show them
    /// again. Returns an empty choice if the quest at this position has reacted to the click, otherwise null.
    /// </summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position)
    {
        var clicked = FindDrag(position);
        if (clicked != null)
            Refit(setsHeight: false);
        return clicked;
    }
}

/// <summary>A quest with its tasks. A click can hide the tasks or show them again.</summary>
public class QuestLabel : LabelGroup
{
    private HUDQuest setting;
    private QuestHeaderLabel header;
    private List<QuestTaskLabel> tasks;
    private bool showTasks = true;

    public QuestLabel(HUDQuest setting, QuestHeaderLabel header, List<QuestTaskLabel> tasks)
    {
        (this.setting, this.header, this.tasks) = (setting, header, tasks);
        Arrange();
    }

    public void Update(HUDQuest setting, QuestHeaderLabel header, List<QuestTaskLabel> tasks)
    {
        (this.setting, this.header, this.tasks) = (setting, header, tasks);
        Arrange();
    }

    private void Arrange()
    {
        Hold([header, .. tasks]);
        bounds = header.bounds;
        if (!showTasks)
            return;
        // The tasks are already listed in their order on the screen, so RightToLeft and BottomToTop must not reverse them again.
        var isRow = setting.taskFilling is HUDBarFilling.LeftToRight or HUDBarFilling.RightToLeft;
        MultiQuestHUDContent.Stack(tasks, new(bounds.X, bounds.YMax), isRow ? HUDBarFilling.LeftToRight : HUDBarFilling.TopToBottom, setting.taskSpacing);
        foreach (var task in tasks)
            CheckLabelBounds(task);
    }

    public override void Show(GuiStyle style, int length)
    {
        header.Show(style, length);
        if (showTasks)
            foreach (var task in tasks)
                task.Show(style, length);
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        header.ShowAt(position, style);
        if (showTasks)
            foreach (var task in tasks)
                task.ShowAt(position, style);
    }

    public override void NewUITyping(int length, bool show) { }

    public override ChoiceContent? GetDragOnPosition(Vector2 position)
    {
        if (!bounds.Contains(position))
            return null;
        if (header.bounds.Contains(position))
            return setting.questClickType == HUDQuestClickType.ToggleTasks ? Fold() : null;
        if (setting.taskClickType != HUDQuestTaskClickType.ToggleMarkers || FindTask(position) is not { Task: var task })
            return null;
        task.ShowMarker = !task.ShowMarker;
        Tarv.Game.Quests.ResetNavigationMarkers();
        return new();
    }

    /// <returns>An empty choice, which tells the caller that the click was used.</returns>
    private ChoiceContent Fold()
    {
        showTasks = !showTasks;
        Arrange();
        // On the canvas, the tasks' objects always exist, so they have to be hidden or shown.
        foreach (var task in tasks)
            task.NewUITyping(-1, showTasks);
        return new();
    }

    private QuestTaskLabel? FindTask(Vector2 position) => showTasks ? tasks.Find(task => task.bounds.Contains(position)) : null;

    public override IContentSimple? GetTooltip(Vector2 position) => header.bounds.Contains(position) ? header.Quest : FindTask(position)?.Task;
}

/// <summary>A line of texts and icons that always appears as a whole, instead of letter by letter.</summary>
public abstract class QuestLineLabel : LabelGroup
{
    public override void Show(GuiStyle style, int length) => base.Show(style, -1);
}

/// <summary>The line that shows a quest.</summary>
public class QuestHeaderLabel : QuestLineLabel
{
    public QuestHeaderLabel(Quest quest, List<BaseLabel> labels)
    {
        Quest = quest;
        Hold(labels);
    }

    public Quest Quest { get; private set; }

    public void Update(Quest quest, List<BaseLabel> labels)
    {
        Quest = quest;
        Hold(labels);
    }
}

/// <summary>The line that shows a task of a quest.</summary>
public class QuestTaskLabel : QuestLineLabel
{
    public QuestTaskLabel(QuestTask task, List<BaseLabel> labels)
    {
        Task = task;
        Hold(labels);
    }

    public QuestTask Task { get; private set; }

    public void Update(QuestTask task, List<BaseLabel> labels)
    {
        Task = task;
        Hold(labels);
    }
}
