using System;
using Halden;

namespace TarvFramework;

/// <summary>A state that combatants can be in for some time, for example poisoned or asleep.</summary>
public class StatusEffectSetting : BaseContentData, IStatusChanged
{
    /// <summary>The effect's priority in the list of a combatant's effects. The effect with the lowest number comes first.</summary>
    public int priority;

    /// <summary>Whether HUDs and menus hide the effect.</summary>
    public bool hidden;

    /// <summary>
    /// How often a combatant can have the effect: only once, once from each combatant who causes it, or any number of times.
    /// </summary>
    public EffectStacking stackable;
    public bool setMaxStack;

    /// <summary>How many times a combatant can have the effect at once; used only if <see cref="setMaxStack"/> is true.</summary>
    public int maxStack = 99;
    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    public bool useHitChance;

    /// <summary>
    /// The chance that the effect is applied, in percent. An ability or item can have its own chance instead.
    /// Used only if <see cref="useHitChance"/> is true.
    /// </summary>
    public FloatValue? hitChance;

    /// <summary>Whether a combatant with the effect can't act. To also prevent walking, set <see cref="stopMovement"/>.</summary>
    public bool stopMove;

    /// <summary>Whether a combatant with the effect can't walk.</summary>
    public bool stopMovement;

    /// <summary>Whether the AI controls a combatant with the effect, even in the player's group.</summary>
    public bool forceAIControlled;

    /// <summary>Whether a combatant with the effect attacks automatically, instead of choosing an action.</summary>
    public bool autoAttack;

    /// <summary>Whether a combatant with the effect automatically attacks allies, instead of choosing an action.</summary>
    public bool attackAllies;
    public bool blockAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockEquipmentChange;

    /// <summary>Whether a combatant with the effect can't give commands to others.</summary>
    public bool blockCommand;

    /// <summary>
    /// Whether a combatant with the effect reflects abilities, so that they hit their user instead.
    /// Used only for abilities that can be reflected.
    /// </summary>
    public bool reflectAbilities;

    /// <summary>Whether the effect keeps others from moving the combatant forward or back in the turn order.</summary>
    public bool noTurnOrderChange;

    /// <summary>Whether a combatant with the effect keeps their turn when others try to take it away.</summary>
    public bool noTurnRemove;
    public bool blockAbilities;

    /// <summary>
    /// The abilities that a combatant with the effect can't use. If <see cref="blockAbilities"/> is true, the combatant can't use any.
    /// </summary>
    public LimitAbility blockAbilityUse = new();

    public bool blockItems;

    /// <summary>
    /// The items that a combatant with the effect can't use. If <see cref="blockItems"/> is true, the combatant can't use any.
    /// </summary>
    public LimitItem blockItemUse = new();

    /// <summary>
    /// For each attack attribute, the sub-attribute that the combatant's attacks have while the effect lasts, such as "Fire" for
    /// "Element". An entry can also leave the sub-attribute as it is.
    /// </summary>
    [TarvEditorArray(TarvDataType.AttackAttributes)] public AttributeSetter[] setAttackAttribute = PerEntry.New<AttributeSetter>(TarvDataType.AttackAttributes);

    /// <summary>
    /// For each defence attribute, the sub-attribute that the combatant has while the effect lasts, such as "Water" for
    /// "Element". An entry can also leave the sub-attribute as it is.
    /// </summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public AttributeSetter[] setDefenceAttribute = PerEntry.New<AttributeSetter>(TarvDataType.DefenceAttributes);

    /// <summary>When the effect ends automatically: never, after some turns or after some time.</summary>
    public EndAfterType endAfter;

    /// <summary>How long the effect lasts, in turns or seconds: <see cref="endAfter"/> decides which.</summary>
    public FloatValue? endAfterDuration;

    /// <summary>
    /// Whether the effect lasts one turn longer for combatants who apply it to themselves. Used only
    /// for effects that end at the end of a turn.
    /// </summary>
    public bool endUserExtraTurn;

    /// <summary>
    /// The chance that the effect ends once its number of turns is over, in percent. If it doesn't end, each further turn has the
    /// same chance.
    /// </summary>
    public float endChance;

    /// <summary>What happens to the remaining time when the effect is applied again but can't stack.</summary>
    public EffectRecast effectRecast = EffectRecast.Reset;

    /// <summary>Whether the effect ends with the battle.</summary>
    public bool endWithBattle;

    /// <summary>Whether the effect ends when the combatant is hit by a base attack or a counter attack.</summary>
    public bool endOnAttack;
    public bool endOnDeath = true;

    /// <summary>
    /// Whether the effect ends when the combatant is hit by any ability. Otherwise only the
    /// abilities in <see cref="endOnAbilityUse"/> end it.
    /// </summary>
    public bool endOnAbilities;
    public LimitAbility endOnAbilityUse = new();

    /// <summary>
    /// Whether the effect ends when any item is used on the combatant. Otherwise only the items in <see cref="endOnItemUse"/> end it.
    /// </summary>
    public bool endOnItems;
    public LimitItem endOnItemUse = new();

    /// <summary>Status effects that are added to the combatant, or removed, when this one ends.</summary>
    public StatusEffectCast[] endCast = [];

    public bool useEndAction;

    /// <summary>Whether the combatant performs <see cref="endAction"/> before or after other forced actions, or instead of them.</summary>
    public NextBattleActionChange endActionChange;

    /// <summary>What the combatant does if the effect ends during a battle; used only if <see cref="useEndAction"/> is true.</summary>
    public ActionSelection? endAction;

    /// <summary>Whether the battle camera ignores <see cref="endAction"/>.</summary>
    public bool endActionBlockBattleCamera;

    /// <summary>What the effect does to status values. Poison, for example, takes some health at regular intervals.</summary>
    public StatusConditionSetting[] condition = [];

    /// <summary>Whether the effect protects the combatant from status changes by base attacks and counter attacks.</summary>
    public bool blockChangesAttacks;

    /// <summary>
    /// Whether the effect prevents status changes by all abilities. Otherwise it prevents only those by the
    /// abilities in <see cref="blockAbilityChanges"/>.
    /// </summary>
    public bool blockChangesAbilities;
    public LimitAbility blockAbilityChanges = new();

    /// <summary>
    /// Whether all items are prevented from changing the combatant's status while the effect lasts. Otherwise,
    /// only the items in <see cref="blockItemChanges"/> are.
    /// </summary>
    public bool blockChangesItems;
    public LimitItem blockItemChanges = new();

    /// <summary>Additional equipment parts that the combatant has while the effect lasts.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that the combatant can't use while the effect lasts. Anything worn there is taken off.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();

    /// <summary>
    /// Other status effects that this one causes while it lasts: on the combatant, on the combatant's targets, or on attackers.
    /// </summary>
    public AutoEffects autoEffects = new();

    /// <summary>
    /// Whether all combatants get the effect as soon as they meet <see cref="applyRequirement"/>, even enemies far away.
    /// </summary>
    public bool autoApply;
    public Needed applyNeeded;
    public StatusRequirement[] applyRequirement = [];

    /// <summary>
    /// Whether the effect ends automatically as soon as <see cref="removeRequirement"/> is met. While this
    /// requirement is met, the effect can't be applied either.
    /// </summary>
    public bool autoRemove;
    public Needed removeNeeded;
    public StatusRequirement[] removeRequirement = [];

    /// <summary>Objects that are attached to the combatant while the effect lasts, for example flames.</summary>
    public EffectPrefab[] prefab = [];
    public bool ownAnims;

    /// <summary>
    /// The animations that the combatant plays while the effect lasts. Missing ones are taken from the combatant's usual
    /// animations. Used only if <see cref="ownAnims"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool ownAnimsBattle;

    /// <summary>
    /// The animations that the combatant plays in battles while the effect lasts. They have priority over
    /// <see cref="animationID"/>. Used only if <see cref="ownAnimsBattle"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>Whether the effect has its own texts for its beginning and end, instead of those in the battle texts.</summary>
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

    /// <summary>
    /// For each defence attribute, writes the index of the sub-attribute that this effect selects, such as "Fire" for "Element". Where the
    /// effect selects nothing, the entry in the array doesn't change.
    /// </summary>
    public void GetDefenceAttributeIDs(int[] ids)
    {
        for (var i = 0; i < ids.Length && i < setDefenceAttribute.Length; i++)
            if (setDefenceAttribute[i].setAttribute)
                ids[i] = setDefenceAttribute[i].attribute;
    }

    public override string GetDescription() => StatusPreviewInformation.Describe(base.GetDescription(), bonus);

    /// <summary>Returns whether the conditions that end the effect automatically are met.</summary>
    public bool AutoRemove(Combatant c) => autoRemove && StatusRequirement.Check(c, removeRequirement, removeNeeded);

    public void UseEndAction(Combatant user)
    {
        // Only a living combatant in a battle can perform the action. Without this check, the player might be
        // asked for the target of an action that never happens.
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

    /// <summary>
    /// Applies the effect if its conditions for beginning automatically are met. Removes it if its
    /// conditions for ending automatically are met.
    /// </summary>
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

    /// <summary>
    /// Returns whether the combatant can have the effect. Dead combatants can't have an effect that ends with death. The
    /// exception is an effect whose conditions require death.
    /// </summary>
    private bool CanStayWith(Combatant combatant) => !combatant.Dead || !endOnDeath || StatusRequirement.AskForDeath(applyRequirement);
}

/// <summary>
/// How often a combatant can have the same status effect: only once, once from each combatant who causes it, or any number of times.
/// </summary>
public enum EffectStacking
{
    /// <summary>
    /// A combatant can have the effect only once. If it is applied again, <see cref="EffectRecast"/> decides how long it lasts.
    /// </summary>
    None = 0,

    /// <summary>
    /// A combatant can have the effect several times. If <see cref="StatusEffectSetting.setMaxStack"/> is false, the effect can't add itself
    /// again, for example by its changes every turn, and other effects can add it only up to 100 times.
    /// </summary>
    Enabled = 1,

    /// <summary>A combatant can have the effect several times, but only once from each combatant who causes it.</summary>
    OncePerCombatant = 2,
}

public enum EndAfterType
{
    None = 0,

    /// <summary>The effect lasts for a number of the combatant's turns. Each turn counts when it begins.</summary>
    TurnStart = 1,

    /// <summary>The effect lasts for a number of the combatant's turns. Each turn counts when it ends.</summary>
    TurnEnd = 2,
    Time = 3,
}

/// <summary>What happens to the duration of a status effect when it is applied again but can't stack.</summary>
public enum EffectRecast
{
    /// <summary>If the effect is applied again, the new duration is added to its remaining time.</summary>
    Add = 0,

    /// <summary>If the effect is applied again, its duration starts from the beginning.</summary>
    Reset = 1,

    /// <summary>If the effect is applied again, its remaining time doesn't change.</summary>
    None = 2,
}

public class StatusEffectType : BaseContentData
{
    public StatusEffectType() { }

    public StatusEffectType(string name) : base(name) { }

    protected override string IconWord => "statuseffecttype";
}

public class StatusEffectsSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectSetting>(project, [new("Default Effect")])
{
    public override string FILENAME => "statusEffects";
    public override TarvDataType DataType => TarvDataType.StatusEffect;

    /// <summary>
    /// Returns the description of the entry with this index. In its text, "%bonus" is replaced with a list of the entry's bonuses.
    /// </summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    /// <summary>Creates the status effect with this index. Returns null for an index outside the list.</summary>
    public StatusEffect? Create(int index) => DefinitionList.Has(data, index) ? new(index) : null;

    /// <summary>
    /// Applies all status effects whose conditions for beginning automatically are met. Removes those
    /// whose conditions for ending automatically are met.
    /// </summary>
    public void CheckAuto(Combatant c)
    {
        foreach (var effect in data)
            effect.CheckAuto(c);
    }

    /// <summary>
    /// Makes automatic status effects check their conditions again whenever something changes that these conditions refer to.
    /// </summary>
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

public class StatusEffectTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectType>(project, [new("Default Type")])
{
    public override string FILENAME => "statusEffectTypes";
    public override TarvDataType DataType => TarvDataType.StatusEffectType;
}
