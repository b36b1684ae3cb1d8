using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>Offers a quest during an event. The event's next steps add it to the log.</summary>
public class QuestChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;

    /// <summary>The event's actor who speaks.</summary>
    public int actorID;

    public bool atActorPosition;
    public string posChildName = "";
    public Vector2 posOff;

    /// <summary>Stands in place of every other title.</summary>
    public bool speakerName;

    /// <summary>In place of the quest's portrait.</summary>
    public bool speakerPortrait;

    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;
    public bool allowCancel;

    /// <summary>Accepting and declining are choices inside the box, not its own buttons.</summary>
    public bool useChoice;

    public AddCancelButton cancelButton = new();

    /// <summary>Where the event goes on when the quest is declined.</summary>
    public int cancelNext = -1;

    public EventInteger defaultSelection = new();
    public LanguageInfoButton? acceptButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool useAudio;

    /// <summary>The event's sound slot.</summary>
    public int clipID;

    public bool stopAudio = true;
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;
    public bool ownLayout;
    public QuestLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
        if (useChoice && data.GetFileArray("acceptButton") is { } languages)
            (acceptButton = new()).DataUpgrade(languages);
    }

    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
