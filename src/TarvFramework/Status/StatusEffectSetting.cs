using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A state that a combatant can be in: poisoned, asleep, protected. It lasts for some turns or seconds, or until something
/// ends it.
/// </summary>
public class StatusEffectSetting : BaseContentData, IStatusChanged
{
    /// <summary>A combatant's effects are sorted by it, the lowest first.</summary>
    public int priority;

    /// <summary>Displays leave it out.</summary>
    public bool hidden;

    public EffectStacking stackable;
    public bool setMaxStack;

    /// <summary>How many a combatant can have at once; only with <see cref="setMaxStack"/>.</summary>
    public int maxStack = 99;
    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    public bool useHitChance;

    /// <summary>Percent; only with <see cref="useHitChance"/>, and unless the cast has a chance of its own.</summary>
    public FloatValue? hitChance;

    /// <summary>The combatant can't act.</summary>
    public bool stopMove;

    /// <summary>The combatant can't walk.</summary>
    public bool stopMovement;

    /// <summary>His AI decides for him, even in the player's group.</summary>
    public bool forceAIControlled;

    /// <summary>He attacks whenever he could choose.</summary>
    public bool autoAttack;

    /// <summary>His attacks go against his own side.</summary>
    public bool attackAllies;
    public bool blockAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockEquipmentChange;

    /// <summary>He can't give orders to others.</summary>
    public bool blockCommand;

    /// <summary>Abilities that can be reflected hit who uses them.</summary>
    public bool reflectAbilities;

    /// <summary>Others can't change his place in the order of turns.</summary>
    public bool noTurnOrderChange;

    /// <summary>Others can't take his turn away.</summary>
    public bool noTurnRemove;
    public bool blockAbilities;

    /// <summary>Counts while not all are blocked, as the other limits here do.</summary>
    public LimitAbility blockAbilityUse = new();

    public bool blockItems;
    public LimitItem blockItemUse = new();

    /// <summary>The kind of each attack attribute that the combatant's attacks are of.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes)] public AttributeSetter[] setAttackAttribute = PerEntry.New<AttributeSetter>(TarvDataType.AttackAttributes);

    /// <summary>The kind of each defence attribute that the combatant becomes.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public AttributeSetter[] setDefenceAttribute = PerEntry.New<AttributeSetter>(TarvDataType.DefenceAttributes);

    public EndAfterType endAfter;

    /// <summary>Turns or seconds.</summary>
    public FloatValue? endAfterDuration;

    /// <summary>Who applies it to itself has it a turn longer, so that it outlasts the turn in which it began.</summary>
    public bool endUserExtraTurn;

    /// <summary>Percent, tested at each turn after the last.</summary>
    public float endChance;

    /// <summary>What applying it once more does to the time that remains.</summary>
    public EffectRecast effectRecast = EffectRecast.Reset;

    public bool endWithBattle;

    /// <summary>When an attack hits him.</summary>
    public bool endOnAttack;
    public bool endOnDeath = true;

    /// <summary>When any ability hits him; else only those below.</summary>
    public bool endOnAbilities;
    public LimitAbility endOnAbilityUse = new();

    /// <summary>When any item is used on him; else only those below.</summary>
    public bool endOnItems;
    public LimitItem endOnItemUse = new();

    /// <summary>From the combatant on itself, when the effect ends.</summary>
    public StatusEffectCast[] endCast = [];

    public bool useEndAction;

    /// <summary>Behind what he already has before him, before it, or in its place.</summary>
    public NextBattleActionChange endActionChange;

    /// <summary>What he does next when the effect ends; only with <see cref="useEndAction"/>.</summary>
    public ActionSelection? endAction;

    /// <summary>The battle camera stays as it is.</summary>
    public bool endActionBlockBattleCamera;

    /// <summary>What it does to status values.</summary>
    public StatusConditionSetting[] condition = [];

    /// <summary>Attacks on him change nothing.</summary>
    public bool blockChangesAttacks;

    /// <summary>Abilities used on him change nothing; if not set, only those below do nothing.</summary>
    public bool blockChangesAbilities;
    public LimitAbility blockAbilityChanges = new();

    /// <summary>Items used on him change nothing; if not set, only those below do nothing.</summary>
    public bool blockChangesItems;
    public LimitItem blockItemChanges = new();

    /// <summary>Parts that he can wear things on while he has it.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Parts that must be empty; what they hold comes off.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();

    /// <summary>Further effects that come and go with this one.</summary>
    public AutoEffects autoEffects = new();

    /// <summary>It comes by itself as soon as <see cref="applyRequirement"/> hold.</summary>
    public bool autoApply;
    public Needed applyNeeded;
    public StatusRequirement[] applyRequirement = [];

    /// <summary>It goes by itself as soon as <see cref="removeRequirement"/> hold, and doesn't come while they do.</summary>
    public bool autoRemove;
    public Needed removeNeeded;
    public StatusRequirement[] removeRequirement = [];

    /// <summary>What he carries while he has it, such as flames.</summary>
    public EffectPrefab[] prefab = [];
    public bool ownAnims;

    /// <summary>Replaces those of his animations that it has; only with <see cref="ownAnims"/>.</summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool ownAnimsBattle;

    /// <summary>The same in battle alone, and before the other; only with <see cref="ownAnimsBattle"/>.</summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>Overrules the battle texts.</summary>
    public bool ownNotification;

    public bool useNotification;
    public DisplayTextSettings? textSettings;
    public bool useRemoveNotification;
    public DisplayTextSettings? removeTextSettings;
    public bool ownConsoleApply;
    public ConsoleTextStatusEffect? consoleApply;
    public bool ownConsoleReapply;
    public ConsoleTextStatusEffect? consoleReapply;
    public bool ownConsoleRemove;
    public ConsoleTextStatusEffect? consoleRemove;

    public StatusEffectSetting() { }

    public StatusEffectSetting(string name) : base(name) { }

    protected override string IconWord => "statuseffect";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderEnd(data);
        if (!blockAbilities)
            blockAbilityUse.UpdateData(data, "blockUseAbilityType", "blockUseAbility");
        if (!blockItems)
            blockItemUse.UpdateData(data, "blockUseItemType", "blockUseItem");
        if (!endOnAbilities)
            endOnAbilityUse.UpdateData(data, "endOnAbilityType", "endOnAbility");
        if (!endOnItems)
            endOnItemUse.UpdateData(data, "endOnItemType", "endOnItem");
        if (!blockChangesAbilities)
            blockAbilityChanges.UpdateData(data, "blockChangesAbilityType", "blockChangesAbility");
        if (!blockChangesItems)
            blockItemChanges.UpdateData(data, "blockChangesItemType", "blockChangesItem");
    }

    private void ReadOlderEnd(DataObject data)
    {
        switch (data.Get("end", -1))
        {
            case 0:
                endAfter = EndAfterType.None;
                break;
            case 1:
                endAfter = EndAfterType.TurnStart;
                endChance = data.Get("endChance", 0);
                endAfterDuration = data.TryRead("endAfterTurns", out int turns) ? new(turns) : OlderCalculation(data, "endTurnCalc");
                break;
            case 2:
                endAfter = EndAfterType.Time;
                endAfterDuration = data.TryRead("endTime", out float time) ? new(time) : OlderCalculation(data, "endTimeCalc");
                break;
        }
    }

    private static FloatValue OlderCalculation(DataObject data, string key)
    {
        var value = new FloatValue();
        if (data.GetFile(key) is { } calculation)
            value.SetData(calculation);
        return value;
    }

    public bool IsAbilityTypeBlocked(int typeID) => blockAbilities || blockAbilityUse.ContainsType(typeID);

    public bool IsAbilityUseBlocked(int abilityID, int typeID) => blockAbilities || blockAbilityUse.Contains(abilityID, typeID);

    public bool IsItemTypeBlocked(int typeID) => blockItems || blockItemUse.ContainsType(typeID);

    public bool IsItemUseBlocked(int itemID, int typeID) => blockItems || blockItemUse.Contains(itemID, typeID);

    public bool IsAbilityChangesBlocked(int abilityID, int typeID) => blockChangesAbilities || blockAbilityChanges.Contains(abilityID, typeID);

    public bool IsItemChangesBlocked(int itemID, int typeID) => blockChangesItems || blockItemChanges.Contains(itemID, typeID);

    public bool EndOnAbility(int abilityID, int typeID) => endOnAbilities || endOnAbilityUse.Contains(abilityID, typeID);

    public bool EndOnItem(int itemID, int typeID) => endOnItems || endOnItemUse.Contains(itemID, typeID);

    /// <summary>Writes the kinds that this effect chooses into the list.</summary>
    public void GetDefenceAttributeIDs(int[] ids)
    {
        for (var i = 0; i < ids.Length && i < setDefenceAttribute.Length; i++)
            if (setDefenceAttribute[i].setAttribute)
                ids[i] = setDefenceAttribute[i].attribute;
    }

    public override string GetDescription() => StatusPreviewInformation.Describe(base.GetDescription(), bonus);

    /// <summary>What removes the effect by itself holds.</summary>
    public bool AutoRemove(Combatant c) => autoRemove && StatusRequirement.Check(c, removeRequirement, removeNeeded);

    public void UseEndAction(Combatant user)
    {
        if (useEndAction && endAction != null)
            user.Actions.AddNextAction(endAction.GetAction(user, checkTime: false, checkUseCosts: true, endActionBlockBattleCamera), endActionChange);
    }

    public void ShowAddText(Combatant combatant)
    {
        var general = Tarv.BattleTexts;
        ShowText(combatant, general.useEffectNotification, general.effectTextSettings, useNotification, textSettings);
    }

    public void ShowRemoveText(Combatant combatant)
    {
        var general = Tarv.BattleTexts;
        ShowText(combatant, general.useEffectRemoveNotification, general.effectRemoveTextSettings, useRemoveNotification, removeTextSettings);
    }

    private void ShowText(Combatant combatant, bool use, DisplayTextSettings? text, bool useOwn, DisplayTextSettings? ownText)
    {
        if (ownNotification)
            (use, text) = (useOwn, ownText);
        if (use && text != null && !combatant.Setting.blockNotificationsStatusEffect && combatant.SpawnedObject.IsAlive())
            text.ShowText(GetName(), combatant.SpawnedObject);
    }

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckAuto(combatant);

    /// <summary>Applies or removes the effect as its automatic conditions say.</summary>
    public void CheckAuto(Combatant combatant)
    {
        var status = combatant.Status;
        if (!autoApply && !autoRemove || status.IsBeingApplied(RealID))
            return;
        if (AutoRemove(combatant))
        {
            if (status.IsEffectSet(RealID))
                status.RemoveEffect(RealID);
        }
        else if (autoApply && !status.IsEffectSet(RealID) && StatusRequirement.Check(combatant, applyRequirement, applyNeeded))
            status.AddEffect(RealID, combatant, isAutoEffect: true);
    }
}

/// <summary>Whether a combatant can have it several times.</summary>
public enum EffectStacking
{
    /// <summary>Who has it gets no second one; it begins anew instead.</summary>
    None = 0,
    Enabled = 1,

    /// <summary>Each who applies it can do so once.</summary>
    OncePerCombatant = 2,
}

public enum EndAfterType
{
    None = 0,

    /// <summary>Counts his turns as they begin.</summary>
    TurnStart = 1,

    /// <summary>Counts his turns as they end.</summary>
    TurnEnd = 2,
    Time = 3,
}

public enum EffectRecast
{
    /// <summary>The time is added to what remains.</summary>
    Add = 0,

    /// <summary>It lasts as long again as at its start.</summary>
    Reset = 1,

    /// <summary>Nothing.</summary>
    None = 2,
}

public class StatusEffectType : BaseContentData
{
    public StatusEffectType() { }

    public StatusEffectType(string name) : base(name) { }

    protected override string IconWord => "statuseffecttype";
}

public class StatusEffectsSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectSetting>(project)
{
    public StatusEffectSetting[] data = [new("Default Effect")];

    public override string FILENAME => "statusEffects";
    public override TarvDataType DataType => TarvDataType.StatusEffect;
    protected override ref StatusEffectSetting[] Entries => ref data;
    protected override string Word => "StatusEffect";

    protected override StatusEffectSetting NewEntry() => new("New");

    /// <summary>With the bonuses that the text asks for.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    /// <summary>None for an index outside the list.</summary>
    public StatusEffect? Create(int index) => DefinitionList.Has(data, index) ? new(index) : null;

    /// <summary>Applies or removes every effect as its automatic conditions say.</summary>
    public void CheckAuto(Combatant c)
    {
        foreach (var effect in data)
            effect.CheckAuto(c);
    }

    /// <summary>Lets every effect that comes or goes by itself watch what its conditions depend on.</summary>
    public void RegisterStatusChanges(Combatant c)
    {
        foreach (var effect in data)
        {
            if (effect.autoApply)
                Array.ForEach(effect.applyRequirement, entry => entry.RegisterStatusChanges(c, effect));
            if (effect.autoRemove)
                Array.ForEach(effect.removeRequirement, entry => entry.RegisterStatusChanges(c, effect));
        }
    }
}

public class StatusEffectTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectType>(project)
{
    public StatusEffectType[] data = [new("Default Type")];

    public override string FILENAME => "statusEffectTypes";
    public override TarvDataType DataType => TarvDataType.StatusEffectType;
    protected override ref StatusEffectType[] Entries => ref data;

    protected override StatusEffectType NewEntry() => new("New");
}
