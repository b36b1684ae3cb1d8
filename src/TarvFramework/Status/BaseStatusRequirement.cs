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
    public StatusNeeded statusNeeded;

    /// <summary>The definition that is asked about.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded))] public int selectionID;

    /// <summary>The kind of the attribute.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int selectionID2;

    /// <summary>Asks for the value of a defence attribute's kind, not whether the combatant is of it.</summary>
    public bool checkDefAttrVal;

    /// <summary>Which value of the attribute is compared.</summary>
    public AttributeGetValue attrGetValue;

    /// <summary>Which value of the status value is compared.</summary>
    public StatusValueGetValue svGetValue;

    /// <summary>For whatever is compared with <see cref="value"/>.</summary>
    public ValueCheck comparison;

    /// <summary>
    /// With another status value, not with <see cref="value"/>. A change of that one alone tells nobody who waits for the
    /// answer.
    /// </summary>
    public bool compareWithOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherStatusValueID;
    public StatusValueGetValue svOtherGetValue;
    public float value;

    /// <summary>Percent of the status value's maximum, or the amount itself.</summary>
    public ValueSetter setter = ValueSetter.Value;

    /// <summary>The level of his class, not his own.</summary>
    public bool classLevel;

    /// <summary>The level in a certain class, not in the current one.</summary>
    public bool checkDefinedClassLevel;

    [TarvEditorInfo(TarvDataType.Class)] public int classLevelID;

    /// <summary>The lowest level of the ability or equipment that counts.</summary>
    public int level = 1;

    public AbilityCheckType abilityCheck;

    /// <summary>False turns the answer round, as the other flags that begin as true do.</summary>
    public bool abilityValid = true;

    /// <summary>Whether he must have the effect, or must not have it.</summary>
    public bool applied;

    /// <summary>Also compares how many times he has it.</summary>
    public bool checkStacked;
    public ValueCheck stackComparison;
    public int stackedQuantity;

    /// <summary>Whether he must have an effect of the type, or must not have one.</summary>
    public bool appliedEffectType;
    public bool isDead = true;

    /// <summary>For a group: whether all of them are dead.</summary>
    public MenuCombatantScope deadScope;
    public bool isEquipped = true;
    public bool isClass = true;
    public bool isCombatantType = true;
    public bool isCombatant = true;

    /// <summary>For a group: whether one of them is that combatant.</summary>
    public MenuCombatantScope combatantScope;
    public bool isLeader = true;

    /// <summary>Counts those who fight, not all members.</summary>
    public bool battleGroup = true;
    public ValueCheck groupSizeComparison;
    public int groupSize;

    /// <summary>What is looked for, and how many.</summary>
    public ItemGain? itemCheck;
    public bool inInventory = true;
    public bool isInBattle = true;
    public bool isInAction = true;
    public bool isCasting = true;
    public bool isChoosing = true;
    public CombatantTurnState turnState = CombatantTurnState.AfterTurn;
    public bool isTurnStateValid = true;

    /// <summary>The range of a whole turn, not what is left of it.</summary>
    public bool maxGridMoveRange;
    public ResearchTreeStateCheck researchTreeState;

    /// <summary>The item's place in the research tree.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int researchItem;

    /// <summary>Compares how often the item was researched, instead of asking for its state.</summary>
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

    public string GetInfoText() => statusNeeded.ToString();
}
