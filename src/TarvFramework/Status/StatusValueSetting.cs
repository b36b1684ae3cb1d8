using System;

namespace TarvFramework;

/// <summary>A quantity that every combatant has, for example strength, maximum health, health or experience.</summary>
public class StatusValueSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.StatusType)] public int statusTypeID;

    /// <summary>Whether the value is left out of lists in HUDs and of the texts about gains after a battle.</summary>
    public bool hidden;

    /// <summary>The kind of value: normal (such as strength), consumable (such as health) or experience.</summary>
    public StatusValueType type;

    /// <summary>
    /// Whether two other status values limit this one, instead of <see cref="minValue"/> and
    /// <see cref="maxValue"/>. Used only for normal values.
    /// </summary>
    public bool useOtherMinMax;

    /// <summary>
    /// Another status value that serves as the minimum of this one; used only if this is a normal
    /// value and <see cref="useOtherMinMax"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMinID;

    /// <summary>
    /// Another status value that serves as the maximum of this one; used only if this is a normal
    /// value and <see cref="useOtherMinMax"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherMaxID;

    /// <summary>
    /// The lowest possible amount. For consumable values, such as health, the minimum of the status
    /// value <see cref="maxStatusID"/> applies instead.
    /// </summary>
    public int minValue;

    /// <summary>
    /// The highest possible amount. Consumable values are limited by <see cref="maxStatusID"/>
    /// instead. For experience that raises no level, <see cref="expNoneMaxType"/> can choose another maximum.
    /// </summary>
    public int maxValue = int.MaxValue;

    /// <summary>
    /// Whether a formula calculates the value from other status values, after their bonuses have been added. Used only for normal values.
    /// </summary>
    public bool combined;

    [TarvEditorInfo(TarvDataType.Formula)] public int combinedFormulaID;

    /// <summary>The value with which the formula <see cref="combinedFormulaID"/> begins its calculation.</summary>
    public float initialValueCombined;

    /// <summary>
    /// The status value that sets the maximum of this consumable value. For example, health has the status value "maximum health" here.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int maxStatusID;

    /// <summary>The limit of this consumable value at which the combatant dies: its minimum, its maximum or neither.</summary>
    public StatusValueDeathType deathOn;

    /// <summary>
    /// The amount of this consumable value that a new combatant has, in the unit <see cref="startSetIn"/>. If combatants die when this
    /// value is full, it starts at its minimum instead of its maximum.
    /// </summary>
    public int startValue = 100;

    /// <summary>The unit of <see cref="startValue"/>: percent of the value's maximum, or the amount itself.</summary>
    public ValueSetter startSetIn;

    /// <summary>Whether the value stays as it is when combatants recover completely, for example by a night's rest.</summary>
    public bool noRegeneration;
    public ExperienceType expType;

    /// <summary>
    /// Where the value's maximum comes from: <see cref="maxValue"/>, or the amount that the status development sets for the current or
    /// the next level. Used only for experience that raises no level.
    /// </summary>
    public NoneExperienceMaxType expNoneMaxType;

    /// <summary>
    /// Whether each new level gives the combatant more of this experience. Used only for experience that raises no level itself.
    /// </summary>
    public bool expEarnOnLevelUp;

    /// <summary>
    /// Whether the value depends on the level of the combatant's class, instead of the combatant's own;
    /// used only for experience that raises no level.
    /// </summary>
    public bool expNoneClassDev;

    /// <summary>Whether a new level uses up the experience that it costs, so that the combatant keeps only the rest.</summary>
    public bool expFromMinimum;

    /// <summary>
    /// Whether a new combatant begins with the experience that their level requires, instead of the minimum. If
    /// <see cref="expFromMinimum"/> is true, experience that raises a level always begins at the minimum.
    /// </summary>
    public bool initExpToLevel = true;

    /// <summary>
    /// Whether the experience for a defeated combatant depends on the difference between that combatant's level and the winner's.
    /// </summary>
    public bool useLevelDifference;

    /// <summary>
    /// Whether to compare the combatants' class levels, instead of their normal levels; used only
    /// if <see cref="useLevelDifference"/> is true.
    /// </summary>
    public bool lvlDiffClass;

    /// <summary>
    /// The factors by which the experience for a defeated enemy is multiplied, depending on the difference in level. The entry with the
    /// nearest difference applies. Used only if <see cref="useLevelDifference"/> is true.
    /// </summary>
    public LevelDifferenceFactor[] expLevelFactor = [];

    /// <summary>Status values that absorb damage to this one. Each absorbs a part of the damage that the previous ones have let through.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(BarrierStatusValue.statusID))] public BarrierStatusValue[] barrier = [];

    /// <summary>Whether the displayed amount counts up or down to the real one, instead of jumping.</summary>
    public bool countToValue;

    public EaseType countInterpolate;

    /// <summary>
    /// How long the displayed amount counts until it reaches the real one, in seconds; used only if <see cref="countToValue"/> is true.
    /// </summary>
    public float countTime = 0.5f;

    /// <summary>
    /// Whether the game's rules use the displayed amount, even while it is still counting up or down. Otherwise they use the new amount
    /// immediately. Used only if <see cref="countToValue"/> is true.
    /// </summary>
    public bool realValueCount;

    /// <summary>How HUDs and menus show the value as a bar, unless they have their own settings.</summary>
    public ValueBar bar = new();
    public bool useAddNotification;

    /// <summary>The text that appears when the value rises. "%" in it is replaced with the amount.</summary>
    public DisplayTextSettings? addText;

    /// <summary>Whether the combatant's HUD flashes when the value rises.</summary>
    public bool addFlashHUD;
    public FadeColorSettings? addHUD;

    /// <summary>
    /// Whether there is a different text and flash if a critical hit raises the value. The fields that
    /// begin with "critAdd" or "useCritAdd" define them.
    /// </summary>
    public bool ownCriticalRefresh;

    public bool useCritAddNotification;
    public DisplayTextSettings? critAddText;
    public bool critAddFlashHUD;
    public FadeColorSettings? critAddHUD;

    /// <summary>Whether a loss of 0 is ignored, so that no text and no flash appear.</summary>
    public bool subIgnoreZero;
    public bool useSubNotification;
    public DisplayTextSettings? subText;
    public bool subFlashHUD;
    public FadeColorSettings? subHUD;
    public bool critSubIgnoreZero;

    /// <summary>
    /// Whether there is a different text and flash if a critical hit lowers the value. The fields that
    /// begin with "critSub" or "useCritSub" define them.
    /// </summary>
    public bool ownCriticalDamage;
    public bool useCritSubNotification;
    public DisplayTextSettings? critSubText;
    public bool critSubFlashHUD;
    public FadeColorSettings? critSubHUD;

    /// <summary>Whether the value has its own text for changes that are blocked, instead of the one in the battle texts.</summary>
    public bool ownBlockNotification;

    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool previewOwnNoChangeValueText;

    /// <summary>
    /// Whether previews show <see cref="previewNoChangeValueText"/> instead of a value that doesn't change. Used only
    /// if <see cref="previewOwnNoChangeValueText"/> is true.
    /// </summary>
    public bool previewUseNoChangeValueText;

    /// <summary>
    /// The text that previews show instead of an unchanged value, in each language. "%" in it is replaced with the value.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;

    /// <summary>The text that previews show if a value doesn't change, in each language. "%" stands for the change, which is 0.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];

    /// <summary>Whether the console leaves out losses of 0, for example from an attack without damage.</summary>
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

    /// <summary>
    /// Returns how much experience the receiver gets for a defeated combatant who is worth <paramref name="exp"/>. The differences are the
    /// receiver's level and class level, minus those of the defeated combatant.
    /// </summary>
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
    /// <summary>A property of the combatant, such as strength or maximum health. Bonuses change it.</summary>
    Normal = 0,

    /// <summary>An amount that is used up and refilled, such as health. Another status value sets its maximum.</summary>
    Consumable = 1,

    /// <summary>An amount that the combatant collects. When it is high enough, it can raise a level.</summary>
    Experience = 2,
}

public enum StatusValueDeathType { None = 0, OnMinimum = 1, OnMaximum = 2 }

public enum ExperienceType
{
    /// <summary>The experience raises no level. The combatant can spend it, for example on upgrades.</summary>
    None = 0,
    Level = 1,

    /// <summary>The experience raises the level of the combatant's current class.</summary>
    ClassLevel = 2,
}

/// <summary>Where the maximum of an experience value comes from, if that experience raises no level.</summary>
public enum NoneExperienceMaxType
{
    /// <summary>The maximum is what the status development defines for the combatant's next level.</summary>
    NextLevel = 0,

    /// <summary>The maximum is what the status development defines for the combatant's current level.</summary>
    CurrentLevel = 1,
    MaxValue = 2,
}

public enum ValueSetter { Percent = 0, Value = 1 }

/// <summary>A group of status values. Menus and HUDs can sort status values by these groups.</summary>
public class StatusType : BaseTreeType
{
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.StatusType)] public int parentTypeID;

    public StatusType() { }

    public StatusType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.StatusTypes.data;

    protected override string IconWord => "statustype";
}

public class StatusValuesSettings(TarvProjectAsset project) : LanguageListSettings<StatusValueSetting>(project, [new("Default Value")])
{
    public override string FILENAME => "statusValues";
    public override TarvDataType DataType => TarvDataType.StatusValue;

    /// <summary>Copies a status value. The copy never raises a combatant's level, so that only the original does.</summary>
    public override int Copy(int index)
    {
        var copy = base.Copy(index);
        data[copy].expType = ExperienceType.None;
        return copy;
    }

    /// <summary>
    /// Called by editors when a status value's type has changed. The value then no longer absorbs damage to other status values.
    /// </summary>
    public void SetStatusValueType(int index, StatusValueType val)
    {
        foreach (var value in data)
            if (value.IsConsumable())
                value.barrier = Array.FindAll(value.barrier, barrier => barrier.statusID != index);
    }

    /// <summary>Creates the status value with this index. Returns null for an index outside the list.</summary>
    public StatusValue? Create(int index, Combatant owner) => DefinitionList.Has(data, index) ? new(index, owner) : null;

    public int GetFirstConsumable() => Array.FindIndex(data, static value => value.IsConsumable());
}

public class StatusTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusType>(project, [new("Default Type")])
{
    public override string FILENAME => "statusTypes";
    public override TarvDataType DataType => TarvDataType.StatusType;
}
