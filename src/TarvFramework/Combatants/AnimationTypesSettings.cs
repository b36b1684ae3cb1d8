namespace TarvFramework;

public class AnimationType : BaseIndexData
{
    public string name = "";

    public AnimationType() { }

    public AnimationType(string name) => this.name = name;
}

public class SoundType : BaseIndexData
{
    public string name = "";

    public SoundType() { }

    public SoundType(string name) => this.name = name;
}

public class AnimationTypesSettings(TarvProjectAsset project) : ListSettings<AnimationType>(project)
{
    public AnimationType[] data = [new("Idle")];

    public override string FILENAME => "animationTypes";
    public override TarvDataType DataType => TarvDataType.AnimationType;
    protected override ref AnimationType[] Entries => ref data;

    protected override AnimationType NewEntry() => new("New");

    protected override string NameOf(AnimationType entry) => entry.name;

    [TarvEditorInfo(TarvDataType.AnimationType)] public int idleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int walkID = 1;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int runID = 2;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int sprintID = 3;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int jumpID = 4;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int fallID = 5;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int landID = 6;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionChooseIdleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionWaitIdleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionCastIdleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int turnEndedIdleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int deathID = 9;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int reviveID = 10;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int victoryID = 11;
}
