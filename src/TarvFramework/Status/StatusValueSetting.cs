using System;

namespace TarvFramework;

/// <summary>A quantity that every combatant has: strength, maximum health, health, experience.</summary>
public class StatusValueSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.StatusType)] public int statusTypeID;

    /// <summary>Left out of all lists; texts that name it still show it.</summary>
    public bool hidden;

    public StatusValueType type;

    /// <summary>The bounds are the amounts of two other values.</summary>
    public bool useOtherMinMax;

    /// <summary>Only with <see cref="useOtherMinMax"/>; normal values alone.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMinID;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMaxID;

    /// <summary>A consumable value has that of its maximum, not this.</summary>
    public int minValue;

    /// <summary>Also bounds experience, while there are levels to reach.</summary>
    public int maxValue = int.MaxValue;

    /// <summary>Normal values alone: a formula makes the amount after all bonuses.</summary>
    public bool combined;

    [TarvEditorInfo(TarvDataType.Formula)] public int combinedFormulaID;

    /// <summary>What the formula begins with.</summary>
    public float initialValueCombined;

    /// <summary>The value that bounds a consumable one, as maximum health bounds health.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int maxStatusID;

    /// <summary>At which bound a consumable value kills its owner.</summary>
    public StatusValueDeathType deathOn;

    /// <summary>With which a consumable value of a new combatant begins.</summary>
    public int startValue = 100;

    /// <summary>Percent of the maximum, or the amount itself.</summary>
    public ValueSetter startSetIn;

    /// <summary>Nothing refills it when a combatant's consumable values are refilled.</summary>
    public bool noRegeneration;
    public ExperienceType expType;

    /// <summary>How far experience goes that raises no level.</summary>
    public NoneExperienceMaxType expNoneMaxType;

    /// <summary>Experience that raises no level: it grows with each level as a normal value does.</summary>
    public bool expEarnOnLevelUp;

    /// <summary>Experience that raises no level: its levels are those of the class.</summary>
    public bool expNoneClassDev;

    /// <summary>Each level starts at the minimum again.</summary>
    public bool expFromMinimum;

    /// <summary>A new combatant has what its level needs, not the minimum.</summary>
    public bool initExpToLevel = true;

    /// <summary>What a defeated combatant gives depends on the difference in level.</summary>
    public bool useLevelDifference;

    /// <summary>Compares the levels of the classes.</summary>
    public bool lvlDiffClass;

    /// <summary>The one whose difference is nearest counts.</summary>
    public LevelDifferenceFactor[] expLevelFactor = [];

    /// <summary>What soaks up damage before it, one after the other.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(BarrierStatusValue.statusID))] public BarrierStatusValue[] barrier = [];

    /// <summary>The displayed amount counts to the real one instead of jumping.</summary>
    public bool countToValue;

    public EaseType countInterpolate;

    /// <summary>Seconds.</summary>
    public float countTime = 0.5f;

    /// <summary>Everybody reads the counted amount, not only displays.</summary>
    public bool realValueCount;

    /// <summary>How displays draw it, unless they say otherwise.</summary>
    public ValueBar bar = new();
    public bool useAddNotification;

    /// <summary>"%" in the text is the amount.</summary>
    public DisplayTextSettings? addText;

    /// <summary>The combatant's display flashes.</summary>
    public bool addFlashHUD;
    public FadeColorSettings? addHUD;

    /// <summary>Critical hits have the settings below.</summary>
    public bool ownCriticalRefresh;

    public bool useCritAddNotification;
    public DisplayTextSettings? critAddText;
    public bool critAddFlashHUD;
    public FadeColorSettings? critAddHUD;

    /// <summary>Damage of 0 isn't told.</summary>
    public bool subIgnoreZero;
    public bool useSubNotification;
    public DisplayTextSettings? subText;
    public bool subFlashHUD;
    public FadeColorSettings? subHUD;
    public bool critSubIgnoreZero;

    /// <summary>Critical hits have the settings below.</summary>
    public bool ownCriticalDamage;
    public bool useCritSubNotification;
    public DisplayTextSettings? critSubText;
    public bool critSubFlashHUD;
    public FadeColorSettings? critSubHUD;

    /// <summary>Overrules the battle texts.</summary>
    public bool ownBlockNotification;

    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool previewOwnNoChangeValueText;

    /// <summary>
    /// With the field before, which overrules the menu settings: a text stands in place of a value that a preview leaves
    /// unchanged. The next three do the same for the change.
    /// </summary>
    public bool previewUseNoChangeValueText;

    /// <summary>"%" is the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;

    /// <summary>"%" is the change.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];

    /// <summary>A change by 0 writes no line.</summary>
    public bool consoleIgnoreZeroDamage;
    public bool ownConsoleIncrease;
    public ConsoleTextStatusValue? consoleIncrease;
    public bool ownConsoleDecrease;
    public ConsoleTextStatusValue? consoleDecrease;
    public bool ownConsoleSet;
    public ConsoleTextStatusValue? consoleSet;

    public StatusValueSetting() { }

    public StatusValueSetting(string name) : base(name) { }

    protected override string IconWord => "statusvalue";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("killChar", false))
            deathOn = StatusValueDeathType.OnMinimum;
        if (data.Get("levelUp", false))
            expType = ExperienceType.Level;
        if (data.Get("levelUpClass", false))
            expType = ExperienceType.ClassLevel;
    }

    public bool IsNormal() => type == StatusValueType.Normal;

    public bool IsConsumable() => type == StatusValueType.Consumable;

    public bool IsExperience() => type == StatusValueType.Experience;

    public int TypeID => statusTypeID;

    public IContentSimple? GetTypeContent() => Tarv.StatusTypes.Get(statusTypeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>What the receiver gets of a defeated combatant's experience; the differences are the receiver's level minus the other's.</summary>
    public int GetExperience(int exp, int baseDifference, int classDifference)
    {
        var difference = lvlDiffClass ? classDifference : baseDifference;
        LevelDifferenceFactor? nearest = null;
        foreach (var factor in expLevelFactor)
            if (nearest == null || Math.Abs(factor.levelDifference - difference) < Math.Abs(nearest.levelDifference - difference))
                nearest = factor;
        return useLevelDifference && nearest != null ? nearest.GetExperience(exp) : exp;
    }
}

public enum StatusValueType
{
    /// <summary>What a combatant is made of, as strength or his greatest health. Bonuses change it.</summary>
    Normal = 0,

    /// <summary>What is used up and refilled, as health. Another value is its maximum.</summary>
    Consumable = 1,

    /// <summary>What is gained, and at certain amounts raises a level.</summary>
    Experience = 2,
}

public enum StatusValueDeathType { None = 0, OnMinimum = 1, OnMaximum = 2 }

public enum ExperienceType
{
    /// <summary>It raises no level; it may be spent, for instance.</summary>
    None = 0,
    Level = 1,

    /// <summary>That of his present class.</summary>
    ClassLevel = 2,
}

public enum NoneExperienceMaxType
{
    /// <summary>What the development asks for the next level.</summary>
    NextLevel = 0,

    /// <summary>What it asks for the present one.</summary>
    CurrentLevel = 1,
    MaxValue = 2,
}

public enum ValueSetter { Percent = 0, Value = 1 }

/// <summary>Groups status values for displays.</summary>
public class StatusType : BaseTreeType
{
    /// <summary>It stands below <see cref="parentTypeID"/>.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.StatusType)] public int parentTypeID;

    public StatusType() { }

    public StatusType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.StatusTypes.data;

    protected override string IconWord => "statustype";
}

public class StatusValuesSettings(TarvProjectAsset project) : LanguageListSettings<StatusValueSetting>(project)
{
    public StatusValueSetting[] data = [new("Default Value")];

    public override string FILENAME => "statusValues";
    public override TarvDataType DataType => TarvDataType.StatusValue;
    protected override ref StatusValueSetting[] Entries => ref data;
    protected override string Word => "StatusValue";

    protected override StatusValueSetting NewEntry() => new("New");

    /// <summary>Two values that raise the same level would both raise it, so the copy raises none.</summary>
    public override int Copy(int index)
    {
        var copy = base.Copy(index);
        data[copy].expType = ExperienceType.None;
        return copy;
    }

    /// <summary>For editors: a value has become another kind, so it is nobody's barrier any more.</summary>
    public void SetStatusValueType(int index, StatusValueType val)
    {
        foreach (var value in data)
            if (value.IsConsumable())
                value.barrier = Array.FindAll(value.barrier, barrier => barrier.statusID != index);
    }

    /// <summary>None for an index outside the list.</summary>
    public StatusValue? Create(int index, Combatant owner) => DefinitionList.Has(data, index) ? new(index, owner) : null;

    public int GetFirstConsumable() => Array.FindIndex(data, static value => value.IsConsumable());
}

public class StatusTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusType>(project)
{
    public StatusType[] data = [new("Default Type")];

    public override string FILENAME => "statusTypes";
    public override TarvDataType DataType => TarvDataType.StatusType;
    protected override ref StatusType[] Entries => ref data;

    protected override StatusType NewEntry() => new("New");
}
