using System;
using Halden;

namespace TarvFramework;

public class FactionSetting : BaseLanguageData, IContentSimple
{
    public float changeKill = -1;
    public float changeItem = -1;
    public float changeMoney = -1;
    public bool[] benefits = []; // TODO starts as: one false per faction benefit
    public TarvPhaseChangeEvent? phaseStartAsset;
    public TarvPhaseChangeEvent? phaseEndAsset;
    public FactionText[] factionText = [];

    public FactionSetting() { }

    public FactionSetting(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class FactionText : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
}

public class FactionBenefit : BaseLanguageData, IContentSimple
{
    public float min = -1000;
    public float max = 1000;
    public float buyMod = 1;
    public float sellMod = 1;

    public FactionBenefit() { }

    public FactionBenefit(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class FactionSympathy : BaseData
{
    public float[] sympathy = [];
}

public class FactionSympathySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "factionSympathy";

    public float min = -1000;
    public float max = 1000;
    public FactionSympathy[] data = []; // TODO starts as: see below
}

public class FactionsSettings(TarvProjectAsset project) : LanguageListSettings<FactionSetting>(project)
{
    public FactionSetting[] data = [new("Player")];

    public override string FILENAME => "factions";
    public override TarvDataType DataType => TarvDataType.Faction;
    protected override ref FactionSetting[] Entries => ref data;
    protected override string Word => "Faction";

    protected override FactionSetting NewEntry() => new("New");

    public string[] factionBenefits = [];
}

public class FactionHandler : ISaveData
{
    private static readonly PerWorld<FactionHandler> instance = new();

    private FactionHandler() => instance.Value = this;

    public static FactionHandler Instance => instance.Value ?? new FactionHandler();

    public void Init() => throw new NotImplementedException();

    public float GetSympathy(int factionID, int factionID2) => throw new NotImplementedException();

    public bool IsEnemy(int factionID, int factionID2) => throw new NotImplementedException();

    public void MemberKilled(int factionID, int factionID2, int change) => throw new NotImplementedException();

    public void ItemTaken(int factionID, int factionID2, int change) => throw new NotImplementedException();

    public void MoneyTaken(int factionID, int factionID2) => throw new NotImplementedException();

    public int GetCurrentBenefit(int factionID, int factionID2) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class FactionEventSetting : BaseData
{
    public TarvGameEvent? playerEvent;
    public TarvGameEvent? allyEvent;
    public TarvGameEvent? enemyEvent;
}

public class FactionBenefitsSettings(TarvProjectAsset project) : LanguageListSettings<FactionBenefit>(project)
{
    public FactionBenefit[] data = [new("Player")];

    public override string FILENAME => "factionBenefits";
    public override TarvDataType DataType => TarvDataType.FactionBenefit;
    protected override ref FactionBenefit[] Entries => ref data;

    protected override FactionBenefit NewEntry() => new("New");
}
