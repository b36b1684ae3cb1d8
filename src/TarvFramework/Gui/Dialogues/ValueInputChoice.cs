using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>An event's dialogue, in which the player enters values for variables.</summary>
public class ValueInputChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// Whether one of the event's actors speaks. The dialogue can show the actor's name and portrait, and appear beside the actor.
    /// </summary>
    public bool useSpeaker;
    public int actorID;

    /// <summary>
    /// Whether the GUI box appears beside the speaker, instead of at its own position; used only if <see cref="useSpeaker"/> is true.
    /// </summary>
    public bool atActorPosition;

    /// <summary>The speaker's child object beside which the GUI box appears; empty for the speaker itself.</summary>
    public string posChildName = "";

    /// <summary>Offset of the GUI box from the speaker on the screen, in pixels of the GUI's layout.</summary>
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>Whether the GUI box's name field shows <see cref="title"/>. Has no effect if the name field shows the speaker's name.</summary>
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is replaced with the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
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
    public bool allowCancel;

    /// <summary>The index of the step that follows if the player cancels; −1 ends the event.</summary>
    public int cancelNext = -1;

    /// <summary>The values that the player enters, from top to bottom.</summary>
    public GameVariableInput[] input = [new()];

    private BaseEvent? baseEvent;
    private VariableHandler? variableHandler;
    private GUIBox? box;

    /// <summary>The index of the event's step that follows the dialogue.</summary>
    private int current;
    private bool isCanceled;

    /// <summary>One field for each entry of <see cref="input"/>; null for a dialogue that only shows a message.</summary>
    private List<BaseValueInput?>? fields;
    private readonly DialogueSpeaker speaker = new();

    /// <param name="variableHandler">Contains the variables that the player's inputs change; null for
    /// a dialogue that only shows a message.</param>
    /// <param name="next">The index of the event's step that follows the dialogue.</param>
    public void Show(BaseEvent baseEvent, VariableHandler? variableHandler, int next)
    {
        this.baseEvent = baseEvent;
        this.variableHandler = variableHandler;
        current = next;
        isCanceled = false;
        speaker.Clear();
        Show();
    }

    public void Show()
    {
        if (baseEvent == null)
            return;
        if (useAudio)
            speaker.Play(baseEvent, clipID, useSpeaker && onSpeaker ? actorID : null, audio);
        var text = TextHelper.ReplaceActorSpecials(message.Spoken(), baseEvent);
        if (outputToConsole && Tarv.Game.Console.Enabled)
            Tarv.Game.Console.AddLine(text, consoleTypeID);
        box = Tarv.GUIBoxes.Create(guiBoxID);
        baseEvent.AddGUIBox(box);
        box.Content = CreateContent(baseEvent, text, useSpeaker && speakerPortrait ? baseEvent.GetActorPortrait(actorID, portraitType) : null);
        if (useSpeaker && atActorPosition)
            speaker.Place(box, baseEvent, actorID, posChildName, posOff);
        box.InitIn();
    }

    private GUIBoxContent CreateContent(BaseEvent baseEvent, string text, IPortrait? portrait)
    {
        var place = useSpeaker && speakerPortrait && ownPortraitPosition ? portraitPosition : null;
        var name = DialogueSpeaker.GetTitle(baseEvent, useSpeaker ? actorID : null, speakerName, useTitle ? title : null);
        fields = null;
        if (variableHandler == null)
        {
            var plain = new DialogueContent(text, name, controller: this, speakerPortrait: portrait);
            plain.SetPortraitPosition(place);
            return plain;
        }
        fields = [.. Array.ConvertAll(input, field => field.GetValueInput(baseEvent, variableHandler))];
        // If the first field is for a text, such as a name, the player can type there without pressing the accept key first.
        if (fields is [StringValueInput first, ..])
            first.OkPressed();
        var content = new ValueInputContent(text, name, fields, this, portrait);
        content.SetPortraitPosition(place);
        return content;
    }

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin)
    {
        if (origin == box && baseEvent != null && speaker.IsLost)
            speaker.Place(origin, baseEvent, actorID, posChildName, posOff);
        return false;
    }

    public void ChoiceSelected(int index, GUIBox origin) => origin.InitOut();

    public void Canceled(GUIBox origin)
    {
        if (!allowCancel)
            return;
        origin.Audio.PlayCancel();
        if (origin == box)
            (current, isCanceled) = (cancelNext, true);
        origin.InitOut();
    }

    public void Silence()
    {
        if (useAudio && stopAudio)
            speaker.Stop();
    }

    /// <summary>Stores the entered values in their variables, unless the player has cancelled. Then continues the event.</summary>
    public void Closed(GUIBox origin)
    {
        baseEvent?.RemoveGUIBox(origin);
        // If the dialogue was shown again while its earlier box was closing, the end of that box doesn't continue the event.
        if (origin != box || baseEvent is not { } waiting)
            return;
        (baseEvent, box) = (null, null);
        if (!isCanceled && fields != null)
            for (var i = 0; i < input.Length; i++)
                input[i].SetNewValue(variableHandler, fields[i]);
        Silence();
        variableHandler = null;
        waiting.StepFinished(current);
    }
}
