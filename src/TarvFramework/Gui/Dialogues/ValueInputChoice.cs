using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>A dialogue of an event in which the player enters the values of variables.</summary>
public class ValueInputChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>One of the event's actors speaks; the fields up to the portrait's position are about it.</summary>
    public bool useSpeaker;
    public int actorID;

    /// <summary>The box stands at the actor, or at the child with this path.</summary>
    public bool atActorPosition;
    public string posChildName = "";
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>In the name box, unless the speaker's name stands there.</summary>
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>Among the event's clips.</summary>
    public int clipID;
    public bool stopAudio = true;
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;
    public bool allowCancel;

    /// <summary>The event's step after the dialogue was cancelled.</summary>
    public int cancelNext = -1;
    public GameVariableInput[] input = [new()];

    /// <param name="next">The event's step after the dialogue.</param>
    public void Show(BaseEvent baseEvent, VariableHandler? variableHandler, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
