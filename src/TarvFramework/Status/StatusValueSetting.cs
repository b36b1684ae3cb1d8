using System;
using Halden;

namespace TarvFramework;

public class StatusValueSetting : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.StatusType)] public int statusTypeID;
    public bool hidden;
    public StatusValueType type;
    public bool useOtherMinMax;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMinID;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMaxID;
    public int minValue;
    public int maxValue = 2147483647;
    public bool combined;
    [TarvEditorInfo(TarvDataType.Formula)] public int combinedFormulaID;
    public float initialValueCombined;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int maxStatusID;
    public StatusValueDeathType deathOn;
    public int startValue = 100;
    public ValueSetter startSetIn;
    public bool noRegeneration;
    public ExperienceType expType;
    public NoneExperienceMaxType expNoneMaxType;
    public bool expEarnOnLevelUp;
    public bool expNoneClassDev;
    public bool expFromMinimum;
    public bool initExpToLevel = true;
    public bool useLevelDifference;
    public bool lvlDiffClass;
    public LevelDifferenceFactor[] expLevelFactor = [];
    public BarrierStatusValue[] barrier = [];
    public bool countToValue;
    public EaseType countInterpolate;

    /// <summary>Seconds.</summary>
    public float countTime = 0.5f;
    public bool realValueCount;
    public ValueBar bar = new();
    public bool useAddNotification;
    public DisplayTextSettings? addText;
    public bool addFlashHUD;
    public FadeColorSettings? addHUD;
    public bool ownCriticalRefresh;
    public bool useCritAddNotification;
    public DisplayTextSettings? critAddText;
    public bool critAddFlashHUD;
    public FadeColorSettings? critAddHUD;
    public bool subIgnoreZero;
    public bool useSubNotification;
    public DisplayTextSettings? subText;
    public bool subFlashHUD;
    public FadeColorSettings? subHUD;
    public bool critSubIgnoreZero;
    public bool ownCriticalDamage;
    public bool useCritSubNotification;
    public DisplayTextSettings? critSubText;
    public bool critSubFlashHUD;
    public FadeColorSettings? critSubHUD;
    public bool ownBlockNotification;
    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool previewOwnNoChangeValueText;
    public bool previewUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];
    public bool consoleIgnoreZeroDamage;
    public bool ownConsoleIncrease;
    public ConsoleTextStatusValue? consoleIncrease;
    public bool ownConsoleDecrease;
    public ConsoleTextStatusValue? consoleDecrease;
    public bool ownConsoleSet;
    public ConsoleTextStatusValue? consoleSet;

    public StatusValueSetting() { }

    public StatusValueSetting(string name) : base(name) { }

    public bool IsNormal() => throw new NotImplementedException();

    public bool IsConsumable() => throw new NotImplementedException();

    public bool IsExperience() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();
}

public enum StatusValueType { Normal = 0, Consumable = 1, Experience = 2 }

public enum StatusValueDeathType { None = 0, OnMinimum = 1, OnMaximum = 2 }

public enum ExperienceType { None = 0, Level = 1, ClassLevel = 2 }

public enum NoneExperienceMaxType { NextLevel = 0, CurrentLevel = 1, MaxValue = 2 }

public enum ValueSetter { Percent = 0, Value = 1 }

public class StatusType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.StatusType)] public int parentTypeID;

    public StatusType() { }

    public StatusType(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: killChar, levelUp, levelUpClass
    }

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public class StatusValuesSettings(TarvProjectAsset project) : LanguageListSettings<StatusValueSetting>(project)
{
    public StatusValueSetting[] data = [new("Default Value")];

    public override string FILENAME => "statusValues";
    public override TarvDataType DataType => TarvDataType.StatusValue;
    protected override ref StatusValueSetting[] Entries => ref data;
    protected override string Word => "StatusValue";

    protected override StatusValueSetting NewEntry() => new("New");

    public int GetFirstConsumable() => throw new NotImplementedException();
}

public class StatusTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusType>(project)
{
    public StatusType[] data = [new("Default Type")];

    public override string FILENAME => "statusTypes";
    public override TarvDataType DataType => TarvDataType.StatusType;
    protected override ref StatusType[] Entries => ref data;

    protected override StatusType NewEntry() => new("New");
}
