using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Short notices, such as the name of an area. Each kind has a property and a queue. Setting the property to a box adds the box to
// the queue. Setting it to null removes the notice that is shown.
public partial class GUIHandler
{
    private readonly List<GUIBox>?[] notices = new List<GUIBox>?[6];
    private readonly OrderedDictionary<string, List<GUIBox>?> eventNotices = [];

    /// <summary>All queues that contain notices at the moment, including the queues of single combatants.</summary>
    private readonly List<List<GUIBox>> queues = [];
    private GUIBox? dragInfo;

    /// <summary>The kinds of notices, in the order in which they are drawn.</summary>
    private enum Notice { Area, BattleInfo, Quest, QuestTask, Inventory, PlayerGroup }

    public GUIBox? AreaNotification
    {
        get => Head(notices[(int)Notice.Area]);
        set => AddNotification(ref notices[(int)Notice.Area], value, Tarv.GameSettings.queueAreaNotifications);
    }

    public GUIBox? BattleInfo
    {
        get => Head(notices[(int)Notice.BattleInfo]);
        set => AddNotification(ref notices[(int)Notice.BattleInfo], value, Tarv.BattleTexts.queueInfos);
    }

    public GUIBox? QuestNotification
    {
        get => Head(notices[(int)Notice.Quest]);
        set => AddNotification(ref notices[(int)Notice.Quest], value, Tarv.QuestSettings.queueQuestNotifications);
    }

    public GUIBox? QuestTaskNotification
    {
        get => Head(notices[(int)Notice.QuestTask]);
        set => AddNotification(ref notices[(int)Notice.QuestTask], value, Tarv.QuestSettings.queueTaskNotifications);
    }

    public GUIBox? InventoryNotification
    {
        get => Head(notices[(int)Notice.Inventory]);
        set => AddNotification(ref notices[(int)Notice.Inventory], value, Tarv.InventorySettings.notifications.queue);
    }

    public GUIBox? PlayerGroupNotification
    {
        get => Head(notices[(int)Notice.PlayerGroup]);
        set => AddNotification(ref notices[(int)Notice.PlayerGroup], value, Tarv.GameSettings.queuePlayerGroupNotifications);
    }

    /// <summary>
    /// Shows a notification from an event as soon as all earlier ones with the same key have closed. If the box is null, removes the one
    /// that is shown.
    /// </summary>
    public void EventNotification(string key, GUIBox? box)
    {
        var queue = eventNotices.GetValueOrDefault(key);
        AddNotification(ref queue, box, doQueue: true);
        if (Head(queue) != null)
            eventNotices[key] = queue;
    }

    /// <param name="doQueue">Whether the box waits for earlier ones. Otherwise it replaces the one that is shown.</param>
    public void AddNotification(ref List<GUIBox>? queue, GUIBox? box, bool doQueue)
    {
        queue ??= [];
        if (box != null && Tarv.Game.Paused)
        {
            // The new notice has to appear during the pause, but waits for the earlier ones. So these must also work in the pause.
            box.inPause = true;
            foreach (var earlier in queue)
                earlier.inPause = true;
        }
        if (box == null)
        {
            Advance(queue);
            return;
        }
        if (!doQueue && Head(queue) is { } shown)
        {
            // Removes the old notice from the queue immediately. Otherwise the new notice would wait until the old one has closed.
            queue.RemoveAt(0);
            if (GUIBox.IsActive(shown))
                shown.InitOut();
        }
        queue.Add(box);
        if (!queues.Contains(queue))
            queues.Add(queue);
        if (Head(queue) == box)
            box.InitIn();
    }

    /// <summary>
    /// Called when a game ends. Removes all notices, and whatever events have left on the screen, such as messages and images.
    /// </summary>
    public void EndGame()
    {
        foreach (var queue in queues.ToArray())
        {
            // Removes all notices except the first, which may already be closing. When it has closed, the whole queue is removed.
            queue.RemoveRange(1, queue.Count - 1);
            if (GUIBox.IsActive(queue[0]))
                queue[0].InitOut();
        }
        foreach (var level in levels)
        {
            // Besides notices, a game can leave other things open: messages and images of events, dialogues about found
            // items, and the title menu if a game was loaded from it.
            foreach (var box in level.Boxes.ToArray())
                if (GUIBox.IsActive(box) && box.Content?.ControlInterface is DialogueChoice { IsLeftOpen: true } or ItemCollectionChoice or TitleMenu)
                    box.InitOut();
            foreach (var image in level.Images.Values)
                image.ClearObject();
            level.Images.Clear();
        }
    }

    /// <summary>Removes a waiting box from its queue, so that it never opens.</summary>
    public void Withdraw(GUIBox box)
    {
        if (!box.registered)
            queues.Find(queue => queue.Contains(box))?.Remove(box);
    }

    /// <summary>
    /// Creates a box that shows a text. The box closes by itself after <paramref name="time"/> seconds. The caller has to open the box.
    /// </summary>
    public GUIBox CreateInfoBox(string text, string name, int guiBoxID, float time, IPortrait? portrait = null,
        WorldObject? atObject = null, Vector2 posOffset = default)
    {
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.CloseAfter(time, controlable: false);
        box.Content = new DialogueContent(text, name, speakerPortrait: portrait);
        if (atObject.IsAlive())
            (box.BaseOffset, box.AtObject) = (posOffset, atObject);
        return box;
    }

    /// <summary>The box that shows the dragged item or ability. Setting this closes the previous box.</summary>
    public GUIBox? DragInfo
    {
        get => dragInfo;
        set
        {
            if (GUIBox.IsActive(dragInfo))
                dragInfo!.InitOut();
            dragInfo = value;
        }
    }

    private static GUIBox? Head(List<GUIBox>? queue) => queue is [var box, ..] ? box : null;

    /// <summary>Removes the shown box from its queue and opens the next one.</summary>
    private void Advance(List<GUIBox> queue)
    {
        if (queue.Count > 0)
            queue.RemoveAt(0);
        if (Head(queue) is { } next)
            next.InitIn();
        else
            Forget(queue);
    }

    private void Forget(List<GUIBox> queue)
    {
        queues.Remove(queue);
        for (var i = eventNotices.Count - 1; i >= 0; i--)
            if (eventNotices.GetAt(i).Value == queue)
                eventNotices.RemoveAt(i);
    }

    private bool IsNotice(GUIBox box)
    {
        foreach (var queue in notices)
            if (Head(queue) == box)
                return true;
        for (var i = 0; i < eventNotices.Count; i++)
            if (Head(eventNotices.GetAt(i).Value) == box)
                return true;
        return false;
    }
}
