using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A state that a combatant can be in: poisoned, asleep, protected. It lasts for some turns or seconds, or until something
/// ends it.
/// </summary>
public class StatusEffectSetting : BaseContentData, IStatusChanged
{
    /// <summary>Where the effect stands among those of a combatant: the lowest number comes first.</summary>
    public int priority;

    /// <summary>HUDs and menus don't show the effect.</summary>
    public bool hidden;

    /// <summary>Whether a combatant can have the effect several times at once.</summary>
    public EffectStacking stackable;
    public bool setMaxStack;

    /// <summary>How many a combatant can have at once; only with <see cref="setMaxStack"/>.</summary>
    public int maxStack = 99;
    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    public bool useHitChance;

    /// <summary>
    /// Percent of the attempts that take hold, unless the ability or item names another chance; only with
    /// <see cref="useHitChance"/>.
    /// </summary>
    public FloatValue? hitChance;

    /// <summary>Who has the effect can't act.</summary>
    public bool stopMove;

    /// <summary>Who has the effect can't walk.</summary>
    public bool stopMovement;

    /// <summary>The AI chooses for whoever has the effect, even in the player's group.</summary>
    public bool forceAIControlled;

    /// <summary>Who has the effect attacks whenever he could choose an action.</summary>
    public bool autoAttack;

    /// <summary>Who has the effect attacks his own side.</summary>
    public bool attackAllies;
    public bool blockAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockEquipmentChange;

    /// <summary>Who has the effect can't give orders to others.</summary>
    public bool blockCommand;

    /// <summary>Abilities that can be reflected hit their user instead of whoever has the effect.</summary>
    public bool reflectAbilities;

    /// <summary>Others can't change the place in the order of turns of who has the effect.</summary>
    public bool noTurnOrderChange;

    /// <summary>Others can't take away the turn of who has the effect.</summary>
    public bool noTurnRemove;
    public bool blockAbilities;

    /// <summary>Abilities that can't be used by who has the effect; only while <see cref="blockAbilities"/> doesn't forbid them all.</summary>
    public LimitAbility blockAbilityUse = new();

    public bool blockItems;

    /// <summary>Items that can't be used by who has the effect; only while <see cref="blockItems"/> doesn't forbid them all.</summary>
    public LimitItem blockItemUse = new();

    /// <summary>Changes of which kind his attacks are, as fire: one entry for each attack attribute, which may leave it as it is.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes)] public AttributeSetter[] setAttackAttribute = PerEntry.New<AttributeSetter>(TarvDataType.AttackAttributes);

    /// <summary>Changes of which kind he himself is: one entry for each defence attribute, which may leave it as it is.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public AttributeSetter[] setDefenceAttribute = PerEntry.New<AttributeSetter>(TarvDataType.DefenceAttributes);

    /// <summary>Whether the effect ends by itself after some time or turns.</summary>
    public EndAfterType endAfter;

    /// <summary>How long the effect lasts: seconds or turns, as <see cref="endAfter"/> says.</summary>
    public FloatValue? endAfterDuration;

    /// <summary>Who applies the effect to himself has it for one turn more, so that the turn in which it began doesn't count.</summary>
    public bool endUserExtraTurn;

    /// <summary>Percent: how likely the effect ends at each turn, once its turns are over. Of use only for effects that last for turns.</summary>
    public float endChance;

    /// <summary>What becomes of the time that is left when the effect is applied once more.</summary>
    public EffectRecast effectRecast = EffectRecast.Reset;

    /// <summary>The effect ends when the battle does.</summary>
    public bool endWithBattle;

    /// <summary>The effect ends when an attack hits who has it.</summary>
    public bool endOnAttack;
    public bool endOnDeath = true;

    /// <summary>The effect ends when any ability hits who has it; without this only those of <see cref="endOnAbilityUse"/> end it.</summary>
    public bool endOnAbilities;
    public LimitAbility endOnAbilityUse = new();

    /// <summary>The effect ends when any item is used on who has it; without this only those of <see cref="endOnItemUse"/> end it.</summary>
    public bool endOnItems;
    public LimitItem endOnItemUse = new();

    /// <summary>Status effects that come or go, for the same combatant, when this one ends.</summary>
    public StatusEffectCast[] endCast = [];

    public bool useEndAction;

    /// <summary>
    /// Where <see cref="endAction"/> goes among the actions that he has chosen already: behind them, before them, or in their
    /// place.
    /// </summary>
    public NextBattleActionChange endActionChange;

    /// <summary>What he does next when the effect ends; only with <see cref="useEndAction"/>.</summary>
    public ActionSelection? endAction;

    /// <summary>The battle camera doesn't turn to <see cref="endAction"/>.</summary>
    public bool endActionBlockBattleCamera;

    /// <summary>What the effect does to status values, as poison that takes life with time.</summary>
    public StatusConditionSetting[] condition = [];

    /// <summary>Attacks change nothing in who has the effect.</summary>
    public bool blockChangesAttacks;

    /// <summary>Abilities change nothing in who has the effect; without this only those of <see cref="blockAbilityChanges"/> are kept off.</summary>
    public bool blockChangesAbilities;
    public LimitAbility blockAbilityChanges = new();

    /// <summary>Items change nothing in who has the effect; without this only those of <see cref="blockItemChanges"/> are kept off.</summary>
    public bool blockChangesItems;
    public LimitItem blockItemChanges = new();

    /// <summary>Equipment parts that the combatant has besides his own while the effect lasts.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that must stay empty while the effect lasts; what he wears there comes off.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();

    /// <summary>Further status effects that come and go with this one.</summary>
    public AutoEffects autoEffects = new();

    /// <summary>The effect comes by itself as soon as <see cref="applyRequirement"/> holds.</summary>
    public bool autoApply;
    public Needed applyNeeded;
    public StatusRequirement[] applyRequirement = [];

    /// <summary>The effect goes by itself as soon as <see cref="removeRequirement"/> holds, and doesn't come while it does.</summary>
    public bool autoRemove;
    public Needed removeNeeded;
    public StatusRequirement[] removeRequirement = [];

    /// <summary>Objects that appear on the combatant while the effect lasts, such as flames.</summary>
    public EffectPrefab[] prefab = [];
    public bool ownAnims;

    /// <summary>The animations that he plays while the effect lasts; those that it lacks stay his own. Only with <see cref="ownAnims"/>.</summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool ownAnimsBattle;

    /// <summary>
    /// The animations that he plays in battle while the effect lasts; they come before <see cref="animationID"/>. Only with
    /// <see cref="ownAnimsBattle"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>The texts that tell of this effect's coming and going are said here, not by the battle texts.</summary>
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
        // In the field nobody would ever do it, but the player could be asked for its target. Nor do the dead, before they are revived.
        if (useEndAction && endAction != null && user.Battle.InBattle && !user.Dead)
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
        else if (autoApply && !status.IsEffectSet(RealID) && CanStayWith(combatant) && StatusRequirement.Check(combatant, applyRequirement, applyNeeded))
            status.AddEffect(RealID, combatant, isAutoEffect: true);
    }

    /// <summary>What ends with death comes to no dead, unless it is meant for them.</summary>
    private bool CanStayWith(Combatant combatant) => !combatant.Dead || !endOnDeath || StatusRequirement.AskForDeath(applyRequirement);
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

    /// <summary>Returns the description with the bonuses that its text refers to.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    /// <summary>Returns null for an index outside the list.</summary>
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
