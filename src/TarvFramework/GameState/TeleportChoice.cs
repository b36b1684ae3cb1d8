using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class Teleport : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.AreaType)] public int typeID;
    public SceneTarget[] target = [new()];
    public VariableCondition variables = new();
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    public Teleport() { }

    public Teleport(string name) : base(name) { }

    public bool Use() => throw new NotImplementedException();

    public void Available() => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public class TeleportsSettings(TarvProjectAsset project) : LanguageListSettings<Teleport>(project)
{
    public Teleport[] data = [new("Default Teleport")];

    public override string FILENAME => "teleports";
    public override TarvDataType DataType => TarvDataType.Teleport;
    protected override ref Teleport[] Entries => ref data;

    protected override Teleport NewEntry() => new("New");

    public List<int> GetTeleportIDs(bool ignoreConditions) => throw new NotImplementedException();
}

public class TeleportChoice : BaseData, IChoice, IChoiceSimple
{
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
    public bool ignoreConditions;
    public bool allowCancel;
    public AddCancelButton? cancelButton;
    public int cancelNext = -1;
    public EventInteger defaultSelection = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;
    public int clipID;
    public bool stopAudio = true;
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;
    public GUIBox? box;
    public int current = -1;
    public bool canceled;
    public int[] choiceActions = [];
    public WorldObject? playedAt;
    public WorldObject? shownAt;
    public bool checkActorObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: addCancel, cancelFirst
    }

    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();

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
