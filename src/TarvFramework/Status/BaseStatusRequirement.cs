namespace TarvFramework;

/// <summary>What a status requirement asks for. Stored by number.</summary>
public enum StatusNeeded
{
    StatusValue = 0, StatusEffect = 1, AttackAttribute = 2, DefenceAttribute = 3, Level = 4, Ability = 5, Class = 6,
    Death = 7, Weapon = 8, Armor = 9, Combatant = 10, GroupLeader = 11, GroupSize = 12, Inventory = 13,
    StatusEffectType = 14, WeaponItemType = 15, ArmorItemType = 16, CombatantType = 17, InBattle = 18, InAction = 19,
    IsCasting = 20, IsChoosing = 21, TurnState = 22, GridMoveRange = 23, ResearchTree = 24, ResearchItem = 25,
    AIType = 26, AIBehaviour = 27, AIRuleset = 28, AIBehaviourSlotCount = 29, AIRulesetSlotCount = 30,
}

public enum AbilityCheckType { Known = 0, Learned = 1, GroupAbility = 2, Temporary = 3 }

public enum MenuCombatantScope { Current = 0, Battle = 1, Group = 2 }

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

    public AttributeGetValue attrGetValue;
    public StatusValueGetValue svGetValue;
    public ValueCheck comparison;
    public bool compareWithOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherStatusValueID;
    public StatusValueGetValue svOtherGetValue;
    public float value;

    /// <summary>Percent of the status value's maximum, or the amount itself.</summary>
    public ValueSetter setter = ValueSetter.Value;

    public bool classLevel;

    /// <summary>The level in a certain class, not in the current one.</summary>
    public bool checkDefinedClassLevel;

    [TarvEditorInfo(TarvDataType.Class)] public int classLevelID;

    /// <summary>The lowest level of the ability or equipment that counts.</summary>
    public int level = 1;

    public AbilityCheckType abilityCheck;

    /// <summary>False turns the answer round, as the other flags that begin as true do.</summary>
    public bool abilityValid = true;

    public bool applied;
    public bool checkStacked;
    public ValueCheck stackComparison;
    public int stackedQuantity;
    public bool appliedEffectType;
    public bool isDead = true;
    public MenuCombatantScope deadScope;
    public bool isEquipped = true;
    public bool isClass = true;
    public bool isCombatantType = true;
    public bool isCombatant = true;
    public MenuCombatantScope combatantScope;
    public bool isLeader = true;
    public bool battleGroup = true;
    public ValueCheck groupSizeComparison;
    public int groupSize;
    public ItemGain? itemCheck;
    public bool inInventory = true;
    public bool isInBattle = true;
    public bool isInAction = true;
    public bool isCasting = true;
    public bool isChoosing = true;
    public CombatantTurnState turnState = CombatantTurnState.AfterTurn;
    public bool isTurnStateValid = true;
    public bool maxGridMoveRange;
    public ResearchTreeStateCheck researchTreeState;

    /// <summary>The item's place in the research tree.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(statusNeeded), idFieldName = nameof(selectionID))] public int researchItem;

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
