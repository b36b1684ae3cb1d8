namespace TarvFramework;

/// <summary>What a status requirement asks for. Stored by number.</summary>
public enum StatusNeeded
{
    StatusValue = 0,
    StatusEffect = 1,
    AttackAttribute = 2,
    DefenceAttribute = 3,
    Level = 4,

    /// <summary>Whether he can use it; <see cref="AbilityCheckType"/> says from where.</summary>
    Ability = 5,
    Class = 6,

    /// <summary>Nobody who waits for the answer is told of a death; he sees it at his next look.</summary>
    Death = 7,
    Weapon = 8,
    Armor = 9,

    /// <summary>Whether he is a certain one of the project's combatants.</summary>
    Combatant = 10,
    GroupLeader = 11,
    GroupSize = 12,
    Inventory = 13,

    /// <summary>Any effect of a type.</summary>
    StatusEffectType = 14,

    /// <summary>Whether he wears any weapon of a type.</summary>
    WeaponItemType = 15,
    ArmorItemType = 16,
    CombatantType = 17,
    InBattle = 18,
    InAction = 19,
    IsCasting = 20,
    IsChoosing = 21,

    /// <summary>Whether he has had his turn.</summary>
    TurnState = 22,

    /// <summary>How far he can still go on the battle grid.</summary>
    GridMoveRange = 23,
    ResearchTree = 24,
    ResearchItem = 25,

    /// <summary>Whether any behaviour or ruleset of a type has a slot.</summary>
    AIType = 26,
    AIBehaviour = 27,
    AIRuleset = 28,
    AIBehaviourSlotCount = 29,
    AIRulesetSlotCount = 30,
}

public enum AbilityCheckType
{
    /// <summary>From wherever he has it: learned, from his equipment, his class, his group.</summary>
    Known = 0,

    /// <summary>By himself.</summary>
    Learned = 1,
    GroupAbility = 2,
    Temporary = 3,
}

public enum MenuCombatantScope
{
    /// <summary>The combatant himself.</summary>
    Current = 0,

    /// <summary>The members of his group who fight.</summary>
    Battle = 1,

    /// <summary>All members of his group.</summary>
    Group = 2,
}

public enum CombatantTurnState { BeforeTurn = 0, InTurn = 1, AfterTurn = 2 }

/// <summary>One condition on a combatant. Its kind decides which of the other fields count.</summary>
public class BaseStatusRequirement : BaseData
{
    /// <summary>
    /// What is asked about the combatant: a status value, an effect, an ability, his level and so on. Of the fields below only
    /// those count that belong to it.
    /// </summary>
    public StatusNeeded statusNeeded;

    /// <summary>
    /// What is asked about, by its place in its list: the status value, effect, ability or whatever <see cref="statusNeeded"/>
    /// names.
    /// </summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded))] public int selectionID;

    /// <summary>The kind of the attribute, by its place among the attribute's kinds; only where an attribute is asked about.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int selectionID2;

    /// <summary>Asks for the value of a defence attribute's kind, not whether the combatant is of it.</summary>
    public bool checkDefAttrVal;

    /// <summary>Which value of the attribute is compared.</summary>
    public AttributeGetValue attrGetValue;

    /// <summary>Which value of the status value is compared.</summary>
    public StatusValueGetValue svGetValue;

    /// <summary>How the combatant's value must stand to <see cref="value"/>.</summary>
    public ValueCheck comparison;

    /// <summary>
    /// With another status value, not with <see cref="value"/>. A change of that one alone tells nobody who waits for the
    /// answer.
    /// </summary>
    public bool compareWithOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherStatusValueID;
    public StatusValueGetValue svOtherGetValue;

    /// <summary>The number with which the combatant's value is compared.</summary>
    public float value;

    /// <summary>Whether <see cref="value"/> is percent of the status value's maximum, or the amount itself.</summary>
    public ValueSetter setter = ValueSetter.Value;

    /// <summary>Asks for the level of the combatant's class, not for his own.</summary>
    public bool classLevel;

    /// <summary>Asks for his level in one certain class, not in the one that he has now.</summary>
    public bool checkDefinedClassLevel;

    [TarvEditorInfo(TarvDataType.Class)] public int classLevelID;

    /// <summary>The lowest level of the ability or equipment that counts.</summary>
    public int level = 1;

    public AbilityCheckType abilityCheck;

    /// <summary>True: he must know the ability. False: he must not.</summary>
    public bool abilityValid = true;

    /// <summary>True: he must have the status effect. False: he must not.</summary>
    public bool applied;

    /// <summary>Also compares how many times he has the status effect.</summary>
    public bool checkStacked;
    public ValueCheck stackComparison;
    public int stackedQuantity;

    /// <summary>True: he must have a status effect of the type. False: he must have none.</summary>
    public bool appliedEffectType;
    public bool isDead = true;

    /// <summary>Whether the combatant must be dead, or everybody in his group.</summary>
    public MenuCombatantScope deadScope;
    public bool isEquipped = true;
    public bool isClass = true;
    public bool isCombatantType = true;
    public bool isCombatant = true;

    /// <summary>Whether the combatant himself must be the asked one, or anybody in his group.</summary>
    public MenuCombatantScope combatantScope;
    public bool isLeader = true;

    /// <summary>Only those members count who fight, not the whole group.</summary>
    public bool battleGroup = true;
    public ValueCheck groupSizeComparison;
    public int groupSize;

    /// <summary>The thing that he must have, and how many of it.</summary>
    public ItemGain? itemCheck;
    public bool inInventory = true;
    public bool isInBattle = true;
    public bool isInAction = true;
    public bool isCasting = true;
    public bool isChoosing = true;
    public CombatantTurnState turnState = CombatantTurnState.AfterTurn;
    public bool isTurnStateValid = true;

    /// <summary>Asks for the cells that he can walk in a whole turn, not for those that are left of it.</summary>
    public bool maxGridMoveRange;
    public ResearchTreeStateCheck researchTreeState;

    /// <summary>The research item, by its place in its research tree.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int researchItem;

    /// <summary>Asks how often the item was researched, not in which state it is.</summary>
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
        isTurnStateValid = data.Get("turnEnded", isTurnStateValid);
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
