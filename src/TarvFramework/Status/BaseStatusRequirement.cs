using Halden;

namespace TarvFramework;

/// <summary>
/// The property of a combatant that a status requirement checks. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum StatusNeeded
{
    StatusValue = 0,
    StatusEffect = 1,
    AttackAttribute = 2,
    DefenceAttribute = 3,
    Level = 4,

    /// <summary>
    /// Whether the combatant has an ability. <see cref="AbilityCheckType"/> can restrict this, for example to learned abilities.
    /// </summary>
    Ability = 5,
    Class = 6,

    /// <summary>
    /// Whether the combatant is dead. A death alone doesn't trigger a new check of the requirements. It only counts at the next check.
    /// </summary>
    Death = 7,
    Weapon = 8,
    Armor = 9,

    /// <summary>Whether the combatant was created from a certain definition.</summary>
    Combatant = 10,
    GroupLeader = 11,
    GroupSize = 12,
    Inventory = 13,

    /// <summary>Whether the combatant has any status effect of a type.</summary>
    StatusEffectType = 14,

    /// <summary>Whether the combatant wears any weapon of a type.</summary>
    WeaponItemType = 15,
    ArmorItemType = 16,
    CombatantType = 17,
    InBattle = 18,
    InAction = 19,
    IsCasting = 20,
    IsChoosing = 21,

    /// <summary>Whether the combatant's turn in battle is still to come, is running or has ended.</summary>
    TurnState = 22,

    /// <summary>How far the combatant can still move on the battle grid.</summary>
    GridMoveRange = 23,
    ResearchTree = 24,
    ResearchItem = 25,

    /// <summary>Whether one of the combatant's AI slots holds a behaviour or ruleset of a certain type.</summary>
    AIType = 26,
    AIBehaviour = 27,
    AIRuleset = 28,
    AIBehaviourSlotCount = 29,
    AIRulesetSlotCount = 30,
}

public enum AbilityCheckType
{
    /// <summary>An ability from any source: learned, or given by equipment, the class or the group.</summary>
    Known = 0,

    /// <summary>An ability that the combatant has learned.</summary>
    Learned = 1,
    GroupAbility = 2,
    Temporary = 3,
}

public enum MenuCombatantScope
{
    /// <summary>Only the combatant, without the rest of the group.</summary>
    Current = 0,

    /// <summary>The battle group: those members of the combatant's group who take part in battles.</summary>
    Battle = 1,

    /// <summary>All members of the combatant's group.</summary>
    Group = 2,
}

public enum CombatantTurnState { BeforeTurn = 0, InTurn = 1, AfterTurn = 2 }

/// <summary>One condition that a combatant has to meet. <see cref="statusNeeded"/> decides which of the other fields are used.</summary>
public class BaseStatusRequirement : BaseData
{
    /// <summary>What is checked, for example a status value or the level. Only the fields that belong to this choice are used.</summary>
    public StatusNeeded statusNeeded;

    /// <summary>
    /// The index of the thing that is checked. <see cref="statusNeeded"/> decides what it is, for example a status value or an ability.
    /// </summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded))] public int selectionID;

    /// <summary>
    /// The index of the checked sub-attribute of <see cref="selectionID"/>, such as "Fire" of "Element".
    /// Used only for attack and defence attributes.
    /// </summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int selectionID2;

    /// <summary>
    /// Whether to compare the combatant's value for a sub-attribute with a number, for example the defence against "Fire". If false, checks
    /// whether the combatant's own sub-attribute is <see cref="selectionID2"/>. Used only for defence attributes.
    /// </summary>
    public bool checkDefAttrVal;

    /// <summary>Which value of the combatant's attribute is compared, for example the current one or the one without bonuses.</summary>
    public AttributeGetValue attrGetValue;

    /// <summary>Which amount of the status value is compared, for example the current one or the maximum.</summary>
    public StatusValueGetValue svGetValue;

    /// <summary>How the combatant's value is compared with <see cref="value"/>.</summary>
    public ValueCheck comparison;

    /// <summary>Whether to compare the combatant's value with another status value, instead of with <see cref="value"/>.</summary>
    public bool compareWithOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherStatusValueID;
    public StatusValueGetValue svOtherGetValue;

    /// <summary>The number with which the combatant's value is compared.</summary>
    public float value;

    /// <summary>The unit of <see cref="value"/>: percent of the status value's maximum, or the amount itself.</summary>
    public ValueSetter setter = ValueSetter.Value;

    /// <summary>Whether to check the level of the combatant's class, instead of the combatant's own.</summary>
    public bool classLevel;

    /// <summary>
    /// Whether to check the combatant's level in the class <see cref="classLevelID"/>, instead of the current
    /// class. Used only if <see cref="classLevel"/> is true.
    /// </summary>
    public bool checkDefinedClassLevel;

    [TarvEditorInfo(TarvDataType.Class)] public int classLevelID;

    /// <summary>Minimum level of the ability or equipment. The combatant's own level is compared with <see cref="value"/>.</summary>
    public int level = 1;

    public AbilityCheckType abilityCheck;

    /// <summary>Whether the combatant has to have the ability. Otherwise the combatant must not have it.</summary>
    public bool abilityValid = true;

    /// <summary>Whether the combatant has to have the status effect. Otherwise the combatant must not have it.</summary>
    public bool applied;

    /// <summary>Whether to also check how many times the combatant has the status effect.</summary>
    public bool checkStacked;
    public ValueCheck stackComparison;
    public int stackedQuantity;

    /// <summary>Whether the combatant has to have a status effect of the chosen type. Otherwise the combatant must not have one.</summary>
    public bool appliedEffectType;
    public bool isDead = true;

    /// <summary>
    /// The combatants whose death <see cref="isDead"/> checks: only this one, all fighting members of the group, or the whole group.
    /// Several combatants count as dead only if all of them are.
    /// </summary>
    public MenuCombatantScope deadScope;
    public bool isEquipped = true;
    public bool isClass = true;
    public bool isCombatantType = true;
    public bool isCombatant = true;

    /// <summary>
    /// The combatants who are compared with the chosen definition: only the checked combatant, the fighting members of the
    /// group, or all members. It is enough if one of them matches.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public bool isLeader = true;

    /// <summary>Whether to count only members of the battle group, instead of the combatant's whole group.</summary>
    public bool battleGroup = true;
    public ValueCheck groupSizeComparison;
    public int groupSize;

    /// <summary>The thing to look for in the combatant's inventory, and its minimum quantity.</summary>
    public ItemGain? itemCheck;
    public bool inInventory = true;
    public bool isInBattle = true;
    public bool isInAction = true;
    public bool isCasting = true;
    public bool isChoosing = true;
    public CombatantTurnState turnState = CombatantTurnState.AfterTurn;
    [OldName("turnEnded")] public bool isTurnStateValid = true;

    /// <summary>
    /// Whether to check how far the combatant can move in a whole turn, instead of how far they can still move in this turn.
    /// </summary>
    public bool maxGridMoveRange;
    public ResearchTreeStateCheck researchTreeState;

    /// <summary>The research item, by its index in its research tree.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int researchItem;

    /// <summary>Whether to check how many times the item has been researched, instead of its state.</summary>
    public bool checkResearchCount;
    public ValueCheck researchCountComparison;
    public int researchCount;
    public ResearchItemState researchItemState;
    public bool aiEquipped = true;
    public ValueCheck aiSlotComparison;
    public int aiSlotCount;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("knowsAbility", out bool knows))
        {
            abilityCheck = knows && data.Get("learned", false) ? AbilityCheckType.Learned : AbilityCheckType.Known;
            abilityValid = knows;
        }
    }

    public bool CheckRequirement(Combatant? combatant) => combatant != null && new StatusRequirementCheck(this, combatant).Holds();

    public bool CheckRequirementPreview(Combatant? combatant) =>
        combatant != null && new StatusRequirementCheck(this, combatant, preview: true).Holds();

    public bool CheckRequirementBestiary(Combatant? combatant) =>
        combatant != null && new StatusRequirementCheck(this, combatant) is var check && check.IsKnown() && check.Holds();

    public void RegisterStatusChanges(Combatant? combatant, IStatusChanged notify) => Subscribe(combatant, notify, true);

    public void UnregisterStatusChanges(Combatant? combatant, IStatusChanged notify) => Subscribe(combatant, notify, false);

    private void Subscribe(Combatant? combatant, IStatusChanged notify, bool on)
    {
        if (combatant != null)
            StatusRequirementEvents.Subscribe(this, combatant, notify, on);
    }

    public override string GetInfoText() => statusNeeded.ToString();
}
