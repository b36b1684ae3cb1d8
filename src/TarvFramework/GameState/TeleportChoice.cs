using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>The dialogue in which the player chooses a teleport.</summary>
public class TeleportChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;

    /// <summary>The speaker among the event's actors.</summary>
    public int actorID;

    /// <summary>Show the box at the speaker's object.</summary>
    public bool atActorPosition;

    /// <summary>A child's path below that object.</summary>
    public string posChildName = "";
    public Vector2 posOff;

    /// <summary>The speaker's name is the title.</summary>
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>"%n" stands for the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Offer every teleport.</summary>
    public bool ignoreConditions;
    public bool allowCancel;
    public AddCancelButton cancelButton = new();

    /// <summary>The event's step after a cancel.</summary>
    public int cancelNext = -1;
    public EventInteger defaultSelection = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>Among the event's sounds.</summary>
    public int clipID;

    /// <summary>The sound ends with the dialogue.</summary>
    public bool stopAudio = true;

    /// <summary>The sound comes from the speaker's object.</summary>
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    /// <param name="next">The event's step after the choice.</param>
    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
