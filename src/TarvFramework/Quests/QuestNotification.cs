namespace TarvFramework;

/// <summary>Notifies the player of a change in a quest, with a sound, a GUI box or both.</summary>
public class QuestNotification : BaseNotification
{
    public QuestNotification() : this("%n") { }

    /// <summary>Uses the same text in every language.</summary>
    public QuestNotification(string text) : base(text) => title = null;

    public void Show(Quest quest)
    {
        if (Begin(quest.Setting.GetPortrait, quest.Describe) is { } box)
            Tarv.GUI.QuestNotification = box;
    }
}

/// <summary>Notifies the player of a change in a quest's task, with a sound, a GUI box or both.</summary>
public class QuestTaskNotification : BaseNotification
{
    public QuestTaskNotification() : this("%n") { }

    /// <summary>Uses the same text in every language.</summary>
    public QuestTaskNotification(string text) : base(text) => title = null;

    public void Show(QuestTask task, Quest quest)
    {
        var box = Begin(quest.Setting.GetPortrait, text => text
            .FillContent(task).FillContent(quest, "q").Fill(("%qt", quest.GetText())).FillContent(quest.GetTypeContent(), "t"));
        if (box != null)
            Tarv.GUI.QuestTaskNotification = box;
    }
}
