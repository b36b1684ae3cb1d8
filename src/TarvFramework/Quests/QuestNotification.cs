using Halden;

namespace TarvFramework;

/// <summary>Notifies the player of a change in a quest, with a sound, a GUI box or both.</summary>
public class QuestNotification : BaseData
{
    /// <summary>Whether the notification plays <see cref="audioClip"/>.</summary>
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the GUI box stays on the screen, in seconds.</summary>
    public float visibleTime = 3;

    /// <summary>Whether the GUI box shows the quest's portrait.</summary>
    public bool showPortrait;

    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    public QuestNotification() : this("%n") { }

    /// <summary>Uses the same text in every language.</summary>
    public QuestNotification(string text) => this.text = PerLanguage.Text(text);

    public void Show(Quest? quest)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        if (quest == null || !show)
            return;
        Tarv.GUI.QuestNotification = Tarv.GUI.CreateInfoBox(
            quest.Describe(text), useTitle ? quest.Describe(title) : "", guiBoxID, visibleTime,
            showPortrait ? quest.Setting.GetPortrait(portraitTypeID) : null);
    }
}

/// <summary>Notifies the player of a change in a quest's task, with a sound, a GUI box or both.</summary>
public class QuestTaskNotification : BaseData
{
    /// <summary>Whether the notification plays <see cref="audioClip"/>.</summary>
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the GUI box stays on the screen, in seconds.</summary>
    public float visibleTime = 3;

    /// <summary>Whether the GUI box shows the quest's portrait.</summary>
    public bool showPortrait;

    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    public QuestTaskNotification() : this("%n") { }

    /// <summary>Uses the same text in every language.</summary>
    public QuestTaskNotification(string text) => this.text = PerLanguage.Text(text);

    public void Show(QuestTask? task, Quest quest)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        if (task == null || !show)
            return;
        Tarv.GUI.QuestTaskNotification = Tarv.GUI.CreateInfoBox(
            Fill(text, task, quest), useTitle ? Fill(title, task, quest) : "", guiBoxID, visibleTime,
            showPortrait ? quest.Setting.GetPortrait(portraitTypeID) : null);
    }

    private static string Fill(string[]? text, QuestTask task, Quest quest) => text.Spoken()
        .FillContent(task).FillContent(quest, "q").Fill(("%qt", quest.GetText())).FillContent(quest.GetTypeContent(), "t");
}
