using System;
using System.Numerics;

namespace TarvFramework;

public class QuestChoice : BaseData, IChoice, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;
    public int actorID;
    public bool atActorPosition;
    public string posChildName = "";
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool allowCancel;
    public bool useChoice;
    public AddCancelButton? cancelButton;
    public int cancelNext = -1;
    public EventInteger defaultSelection = new();
    public LanguageInfoButton? acceptButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool useAudio;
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
        // TODO older data: addCancel, cancelFirst, acceptButton
    }

    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
