using System;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// A dialogue that an event shows. One of the event's actors can speak. The event continues when the player has closed the dialogue.
/// </summary>
public abstract class EventDialogue : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// Whether one of the event's actors speaks. The dialogue can show the actor's name and portrait, and appear beside the actor.
    /// </summary>
    public bool useSpeaker;

    /// <summary>The index of the speaker in the event's list of actors.</summary>
    public int actorID;

    /// <summary>
    /// Whether the GUI box appears beside the speaker, instead of at its own position; used only if <see cref="useSpeaker"/> is true.
    /// </summary>
    public bool atActorPosition;

    /// <summary>
    /// The path of the speaker's child object beside which the GUI box appears, for example "Body/Head"; empty for the speaker itself.
    /// </summary>
    public string posChildName = "";

    /// <summary>Offset of the GUI box from the speaker on the screen, in pixels of the GUI's layout.</summary>
    public Vector2 posOff;

    /// <summary>Whether the GUI box's name field shows the speaker's name, instead of <see cref="title"/>.</summary>
    public bool speakerName;

    /// <summary>Whether the dialogue shows the speaker's portrait. Otherwise only a dialogue about a quest has a portrait: the quest's.</summary>
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>Whether the GUI box's name field shows <see cref="title"/>. Has no effect if the name field shows the speaker's name.</summary>
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is replaced with the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[]? title = [];
    public bool useAudio;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int clipID;

    /// <summary>Whether the sound stops when the dialogue closes.</summary>
    public bool stopAudio = true;

    /// <summary>Whether the sound is played at the speaker's position; used only if <see cref="useSpeaker"/> is true.</summary>
    public bool onSpeaker;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    /// <summary>
    /// Whether the cancel key and the GUI box's cancel button close the dialogue without an answer. Has no effect on messages without
    /// choices.
    /// </summary>
    public bool allowCancel;

    /// <summary>The index of the step that follows if the player cancels; −1 ends the event.</summary>
    public int cancelNext = -1;

    protected BaseEvent? baseEvent;

    /// <summary>The box that was opened last. Earlier boxes of this dialogue can still be closing.</summary>
    protected GUIBox? box;

    /// <summary>The index of the event's step that follows, unless the player's answer leads to another one.</summary>
    protected int next = -1;
    protected bool isCanceled;

    private WorldObject? playedAt, shownAt;
    private bool isAtSpeaker;

    /// <param name="next">The index of the event's step that follows, unless the player's answer leads to another one.</param>
    public void Show(BaseEvent baseEvent, int next)
    {
        (this.baseEvent, this.next, isCanceled) = (baseEvent, next, false);
        (playedAt, shownAt, isAtSpeaker) = (null, null, false);
        Show();
    }

    public void Show()
    {
        if (baseEvent != null)
            Open(baseEvent, useAudio ? PlayAudio(baseEvent) : null);
    }

    /// <summary>Returns the sound's length in seconds, or null if nothing plays.</summary>
    private float? PlayAudio(BaseEvent baseEvent)
    {
        if (baseEvent.GetAudioClip(clipID) is not { } clip || !clip.IsAlive())
            return null;
        playedAt = useSpeaker && onSpeaker ? FindSpeaker(baseEvent) : TarvCore.Instance.RootObject;
        return playedAt.IsAlive() ? (audio ?? new()).PlayAudio(playedAt, clip) : null;
    }

    private WorldObject? FindSpeaker(BaseEvent baseEvent) => baseEvent.GetActorObject(actorID).Find(static speaker => speaker.IsAlive());

    /// <param name="audioLength">The length of the dialogue's sound in seconds; null if none plays.</param>
    protected abstract void Open(BaseEvent baseEvent, float? audioLength);

    /// <summary>Returns a message in the current language, with the codes for the event's actors replaced.</summary>
    /// <param name="consoleTypeID">The type of the line that the message becomes in the console; null for no line.</param>
    protected static string GetText(BaseEvent baseEvent, string[] message, int? consoleTypeID)
    {
        var text = TextHelper.ReplaceActorSpecials(message.Spoken(), baseEvent);
        if (consoleTypeID is { } type && Tarv.Game.Console.Enabled)
            Tarv.Game.Console.AddLine(text, type);
        return text;
    }

    /// <summary>Returns the text for the box's name field: the speaker's name, or the title with "%n" replaced by it.</summary>
    protected string GetTitle(BaseEvent baseEvent)
    {
        var name = useSpeaker && (speakerName || useTitle) ? baseEvent.GetActorName(actorID) : "";
        return useSpeaker && speakerName ? name : useTitle ? title.Spoken().Replace("%n", name, StringComparison.Ordinal) : "";
    }

    protected IPortrait? GetSpeakerPortrait(BaseEvent baseEvent) =>
        useSpeaker && speakerPortrait ? baseEvent.GetActorPortrait(actorID, portraitType) : null;

    /// <summary>Creates the box, beside the speaker if the settings ask for that. The caller has to open it.</summary>
    protected GUIBox CreateBox(BaseEvent baseEvent, GUIBoxContent content)
    {
        box = Tarv.GUIBoxes.Create(guiBoxID);
        // Makes the event responsible for the box. If the event is interrupted, it closes the box, which would stay open otherwise.
        baseEvent.AddGUIBox(box);
        if (useSpeaker && speakerPortrait && ownPortraitPosition)
            content.SetPortraitPosition(portraitPosition);
        box.Content = content;
        if (useSpeaker && atActorPosition)
            PlaceAtSpeaker(box, baseEvent);
        return box;
    }

    /// <summary>Places the box at the speaker. If the actor has no object at the moment, the box stays where it is.</summary>
    private void PlaceAtSpeaker(GUIBox box, BaseEvent baseEvent)
    {
        if (FindSpeaker(baseEvent) is not { } speaker)
            return;
        isAtSpeaker = true;
        shownAt = TransformHelper.GetChildObject(posChildName, speaker);
        (box.BaseOffset, box.AtObject) = (posOff, shownAt);
    }

    public virtual bool ShowOKButton(GUIBox origin) => true;

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin)
    {
        // If the speaker's object has been destroyed, the actor may have a new one.
        if (origin == box && baseEvent != null && isAtSpeaker && !shownAt.IsAlive())
            PlaceAtSpeaker(origin, baseEvent);
        return false;
    }

    public virtual void ChoiceSelected(int index, GUIBox origin) => origin.InitOut();

    public virtual bool CanCancel(GUIBox origin) => allowCancel;

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        isCanceled |= origin == box;
        origin.InitOut();
    }

    public void Silence()
    {
        if (useAudio && stopAudio && playedAt.IsAlive())
            playedAt.Get<SoundSource>().Alive()?.Stop();
    }

    public void Closed(GUIBox origin)
    {
        baseEvent?.RemoveGUIBox(origin);
        // If the dialogue was shown again while its earlier box was closing, the earlier box must not continue the event.
        if (origin != box || baseEvent == null)
            return;
        box = null;
        var following = isCanceled ? cancelNext : TakeAnswer(baseEvent);
        // Stops the sound before the event continues, since the event's next step may use the same speaker.
        Silence();
        if (WaitsForClosing)
            baseEvent.StepFinished(following);
    }

    /// <summary>Called when the player has closed the dialogue without cancelling. Returns the index of the event's next step.</summary>
    protected virtual int TakeAnswer(BaseEvent baseEvent) => next;

    /// <summary>Whether the event waits until the dialogue has closed.</summary>
    protected virtual bool WaitsForClosing => true;

    /// <summary>Returns a description with speaker and text, such as "Actor 0: Good day."</summary>
    protected string Describe(string[] message)
    {
        var who = useSpeaker && speakerName ? $"Actor {actorID}" : useTitle ? title?.FirstOrDefault() ?? "" : "";
        return who == "" ? message.FirstOrDefault("") : $"{who}: {message.FirstOrDefault("")}";
    }
}
