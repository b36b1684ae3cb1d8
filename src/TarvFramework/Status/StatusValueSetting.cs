using System;

namespace TarvFramework;

/// <summary>A quantity that every combatant has: strength, maximum health, health, experience.</summary>
public class StatusValueSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.StatusType)] public int statusTypeID;

    /// <summary>Left out of all lists; texts that name it still show it.</summary>
    public bool hidden;

    /// <summary>Whether it is a plain value, as strength, one that is used up, as health, or experience.</summary>
    public StatusValueType type;

    /// <summary>The lowest and highest amount are those of two other status values, not <see cref="minValue"/> and <see cref="maxValue"/>.</summary>
    public bool useOtherMinMax;

    /// <summary>
    /// The status value whose amount is the lowest that this one can have; only for normal values with
    /// <see cref="useOtherMinMax"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMinID;

    /// <summary>
    /// The status value whose amount is the highest that this one can have; only for normal values with
    /// <see cref="useOtherMinMax"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMaxID;

    /// <summary>The lowest amount. For a consumable value, as health, that of its maximum counts instead.</summary>
    public int minValue;

    /// <summary>The highest amount, also of experience while there are levels to reach.</summary>
    public int maxValue = int.MaxValue;

    /// <summary>A formula makes the amount, after all bonuses; only for normal values.</summary>
    public bool combined;

    [TarvEditorInfo(TarvDataType.Formula)] public int combinedFormulaID;

    /// <summary>The number with which the formula of a combined value begins.</summary>
    public float initialValueCombined;

    /// <summary>The value that bounds a consumable one, as maximum health bounds health.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int maxStatusID;

    /// <summary>Whether the combatant dies when this consumable value reaches its minimum or its maximum.</summary>
    public StatusValueDeathType deathOn;

    /// <summary>
    /// The amount that a new combatant has of a consumable value, in the unit of <see cref="startSetIn"/>. A value that would kill
    /// him because it is full begins empty.
    /// </summary>
    public int startValue = 100;

    /// <summary>The unit of <see cref="startValue"/>: percent of the value's maximum, or the amount itself.</summary>
    public ValueSetter startSetIn;

    /// <summary>The value stays as it is when a combatant is refilled, as by a night's rest.</summary>
    public bool noRegeneration;
    public ExperienceType expType;

    /// <summary>How high experience can go that raises no level.</summary>
    public NoneExperienceMaxType expNoneMaxType;

    /// <summary>The value grows with each level, as a normal one does; only for experience that raises no level.</summary>
    public bool expEarnOnLevelUp;

    /// <summary>The value grows with the class's levels, not with the combatant's own; only for experience that raises no level.</summary>
    public bool expNoneClassDev;

    /// <summary>At each new level the experience starts again at its minimum; otherwise it goes on growing.</summary>
    public bool expFromMinimum;

    /// <summary>A new combatant has the experience that his level needs; otherwise the minimum.</summary>
    public bool initExpToLevel = true;

    /// <summary>How much experience a defeated combatant brings depends on how far his level is from the winner's.</summary>
    public bool useLevelDifference;

    /// <summary>The difference is that of the classes' levels, not of the combatants' own; only with <see cref="useLevelDifference"/>.</summary>
    public bool lvlDiffClass;

    /// <summary>
    /// Factors of the experience for some differences in level; the nearest one counts. Only with
    /// <see cref="useLevelDifference"/>.
    /// </summary>
    public LevelDifferenceFactor[] expLevelFactor = [];

    /// <summary>Status values that soak up damage before this one suffers, one after the other.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(BarrierStatusValue.statusID))] public BarrierStatusValue[] barrier = [];

    /// <summary>The displayed amount counts to the real one instead of jumping.</summary>
    public bool countToValue;

    public EaseType countInterpolate;

    /// <summary>Seconds that a display takes to count to the new amount; only with <see cref="countToValue"/>.</summary>
    public float countTime = 0.5f;

    /// <summary>While a display still counts, the game's rules see the counted amount too, not the real one.</summary>
    public bool realValueCount;

    /// <summary>How HUDs and menus draw the value as a bar, unless they have settings of their own.</summary>
    public ValueBar bar = new();
    public bool useAddNotification;

    /// <summary>The text that flies up when the value rises; "%" in it is the amount.</summary>
    public DisplayTextSettings? addText;

    /// <summary>The combatant's HUD flashes when the value rises.</summary>
    public bool addFlashHUD;
    public FadeColorSettings? addHUD;

    /// <summary>A rise by a critical hit is shown by settings of its own, which follow.</summary>
    public bool ownCriticalRefresh;

    public bool useCritAddNotification;
    public DisplayTextSettings? critAddText;
    public bool critAddFlashHUD;
    public FadeColorSettings? critAddHUD;

    /// <summary>A loss of 0 isn't shown.</summary>
    public bool subIgnoreZero;
    public bool useSubNotification;
    public DisplayTextSettings? subText;
    public bool subFlashHUD;
    public FadeColorSettings? subHUD;
    public bool critSubIgnoreZero;

    /// <summary>A loss by a critical hit is shown by settings of its own, which follow.</summary>
    public bool ownCriticalDamage;
    public bool useCritSubNotification;
    public DisplayTextSettings? critSubText;
    public bool critSubFlashHUD;
    public FadeColorSettings? critSubHUD;

    /// <summary>What is shown when a change of this value is blocked is said here, not by the battle texts.</summary>
    public bool ownBlockNotification;

    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool previewOwnNoChangeValueText;

    /// <summary>
    /// Where a preview leaves the value as it is, <see cref="previewNoChangeValueText"/> stands in its place. Only where this
    /// value overrules the menu settings.
    /// </summary>
    public bool previewUseNoChangeValueText;

    /// <summary>Shown by previews in place of a value that stays as it is; "%" is the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;

    /// <summary>Shown by previews in place of a change that is none; "%" is the change.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];

    /// <summary>A change by 0 writes no line into the console.</summary>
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
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list both together.</summary>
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

    /// <summary>Returns null for an index outside the list.</summary>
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
