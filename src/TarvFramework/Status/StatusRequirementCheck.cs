/*
 * Evaluates one condition against one combatant and answers two separate questions: whether the
 * condition holds, and whether the player already knows what it tests. Holds picks a branch by
 * statusNeeded and leaves the longer tests to the private helpers, while IsKnown reads the
 * bestiary entry and doesn't depend on the result of Holds. Nothing is cached, so each call reads
 * the combatant as it is at that moment. The preview flag affects only status values and attribute
 * values; the other conditions use the current state even in a preview.
 */
namespace TarvFramework;

/// <summary>Checks a single condition on a combatant, for example a minimum health, with the current or the previewed values.</summary>
internal readonly ref struct StatusRequirementCheck(BaseStatusRequirement asked, Combatant combatant, bool preview = false)
{
    /// <summary>
    /// The meaning of this number depends on statusNeeded: it selects a status value for
    /// StatusValue, but a class for Class.
    /// </summary>
    private int ID => asked.selectionID;

    /// <summary>
    /// Chained comparisons run from left to right, so the last operand is the wanted answer. With
    /// ClassID 3, ID 5 and isClass false, (3 == 5) == false gives true: the combatant is required
    /// not to have class 5. A kind without a branch gives false, and so does an inventory condition
    /// without an itemCheck, even if the item is wanted to be absent.
    /// </summary>
    public bool Holds() => asked.statusNeeded switch
    {
        StatusNeeded.StatusValue => CheckStatusValue(),
        StatusNeeded.StatusEffect => CheckEffect(),
        StatusNeeded.AttackAttribute => CheckAttribute(combatant.Status.GetAttackAttribute(ID)),
        StatusNeeded.DefenceAttribute => asked.checkDefAttrVal ? CheckAttribute(combatant.Status.GetDefenceAttribute(ID))
            : combatant.Status.GetDefenceAttributeID(ID).GetID() == asked.selectionID2,
        StatusNeeded.Level => Compare(GetLevel(), asked.value, asked.comparison),
        StatusNeeded.Ability => CheckAbility(),
        StatusNeeded.Class => combatant.ClassID == ID == asked.isClass,
        StatusNeeded.Death => CheckScope(asked.deadScope, combatant.Dead, combatant.Group.AllDeadBattle(), combatant.Group.AllDead(), asked.isDead),
        StatusNeeded.Weapon => combatant.Equipment.IsEquipped(EquipSet.Weapon, ID, asked.level) == asked.isEquipped,
        StatusNeeded.Armor => combatant.Equipment.IsEquipped(EquipSet.Armor, ID, asked.level) == asked.isEquipped,
        StatusNeeded.Combatant => CheckScope(
            asked.combatantScope, combatant.RealID == ID, combatant.Group.IsBattleMember(ID), combatant.Group.IsMember(ID), asked.isCombatant),
        StatusNeeded.GroupLeader => combatant.IsLeader == asked.isLeader,
        StatusNeeded.GroupSize => Compare(
            asked.battleGroup ? combatant.Group.BattleSize : combatant.Group.Size, asked.groupSize, asked.groupSizeComparison),
        StatusNeeded.Inventory => asked.itemCheck != null && combatant.Inventory.Has(asked.itemCheck) == asked.inInventory,
        StatusNeeded.StatusEffectType => combatant.Status.IsEffectTypeSet(ID) == asked.appliedEffectType,
        StatusNeeded.WeaponItemType => combatant.Equipment.IsTypeEquipped(EquipSet.Weapon, ID) == asked.isEquipped,
        StatusNeeded.ArmorItemType => combatant.Equipment.IsTypeEquipped(EquipSet.Armor, ID) == asked.isEquipped,
        StatusNeeded.CombatantType => combatant.TypeID == ID == asked.isCombatantType,
        StatusNeeded.InBattle => combatant.Battle.InBattle == asked.isInBattle,
        StatusNeeded.InAction => combatant.Actions.ActionState != CombatantActionState.Available == asked.isInAction,
        StatusNeeded.IsCasting => combatant.Actions.IsCastingAbility == asked.isCasting,
        StatusNeeded.IsChoosing => combatant.Actions.IsChoosing == asked.isChoosing,
        StatusNeeded.TurnState => combatant.Battle.TurnState == asked.turnState == asked.isTurnStateValid,
        StatusNeeded.GridMoveRange => Compare(
            asked.maxGridMoveRange ? combatant.Battle.GridMoveRangeMax : combatant.Battle.GridMoveRange, asked.value, asked.comparison),
        StatusNeeded.ResearchTree => combatant.Research.CheckTreeState(ID, asked.researchTreeState),
        StatusNeeded.ResearchItem => asked.checkResearchCount
            ? combatant.Research.CheckItemResearchCount(ID, asked.researchItem, asked.researchCount, asked.researchCountComparison)
            : combatant.Research.CheckItemState(ID, asked.researchItem, asked.researchItemState),
        StatusNeeded.AIType => combatant.AI.IsAITypeEquipped(ID, checkParent: false) == asked.aiEquipped,
        StatusNeeded.AIBehaviour => combatant.AI.IsAIBehaviourEquipped(ID) == asked.aiEquipped,
        StatusNeeded.AIRuleset => combatant.AI.IsAIRulesetEquipped(ID) == asked.aiEquipped,
        StatusNeeded.AIBehaviourSlotCount => Compare(combatant.AI.AIBehaviourSlot.Length, asked.aiSlotCount, asked.aiSlotComparison),
        StatusNeeded.AIRulesetSlotCount => Compare(combatant.AI.AIRulesetSlot.Length, asked.aiSlotCount, asked.aiSlotComparison),
        _ => false,
    };

    private static bool Compare(float value, float wanted, ValueCheck comparison) => ValueHelper.CheckValue(value, wanted, comparison);

    private bool CheckStatusValue()
    {
        var status = combatant.Status;
        var other = asked.compareWithOther ? combatant.Status[asked.otherStatusValueID] : null;
        // The fixed number is used only if there is no other status value to compare with. The
        // cast cuts off its fraction, so 49.9 is compared as 49. A preview doesn't use svGetValue
        // and svOtherGetValue.
        return preview
            ? status[ID].CompareToPreview(other?.GetPreviewValue(false) ?? (int)asked.value, asked.comparison, asked.setter)
            : status[ID].CompareTo(asked.svGetValue, other?.GetTypeValue(asked.svOtherGetValue) ?? (int)asked.value, asked.comparison, asked.setter);
    }

    private bool CheckEffect()
    {
        var count = combatant.Status.GetStackedEffectCount(ID);
        // Both parts must hold. With applied true, a stack count of 2 passes the first part, and
        // the stack comparison then decides. With applied false the count must be 0, and if
        // checkStacked is set, that 0 is still compared with stackedQuantity.
        return count > 0 == asked.applied && (!asked.checkStacked || ValueHelper.CheckValue(count, asked.stackedQuantity, asked.stackComparison));
    }

    /// <summary>
    /// ID has already selected the attribute; selectionID2 selects the entry within it.
    /// </summary>
    private bool CheckAttribute(AttributeValues values) => Compare(
        preview ? values.GetPreviewValue(asked.selectionID2) : values.GetTypeValue(asked.selectionID2, asked.attrGetValue), asked.value, asked.comparison);

    /// <summary>
    /// The setting checkDefinedClassLevel matters only if classLevel is set; otherwise the
    /// combatant's general level counts.
    /// </summary>
    private int GetLevel() => !asked.classLevel ? combatant.Level
        : asked.checkDefinedClassLevel ? combatant.GetLevelOfClass(asked.classLevelID) : combatant.ClassLevel;

    private bool CheckAbility() => asked.abilityCheck switch
    {
        AbilityCheckType.Known => combatant.Abilities.Has(ID, asked.level) == asked.abilityValid,
        AbilityCheckType.Learned => combatant.Abilities.HasLearned(ID, asked.level) == asked.abilityValid,
        AbilityCheckType.GroupAbility => combatant.Group.Abilities.HasLearned(ID, asked.level) == asked.abilityValid,
        AbilityCheckType.Temporary => combatant.Abilities.HasTemporary(ID, asked.level) == asked.abilityValid,
        _ => false,
    };

    /// <summary>
    /// The caller computes all three facts beforehand, and the scope selects the one that counts.
    /// For Death with scope Battle and isDead false, the condition holds as long as AllDeadBattle
    /// is false, even if this combatant is dead.
    /// </summary>
    private static bool CheckScope(MenuCombatantScope scope, bool current, bool battle, bool group, bool wanted) => scope switch
    {
        MenuCombatantScope.Current => current == wanted,
        MenuCombatantScope.Battle => battle == wanted,
        MenuCombatantScope.Group => group == wanted,
        _ => false,
    };

    /// <summary>
    /// Returns whether the player already knows what the condition checks. For a status value, for example, this depends on whether the
    /// bestiary already shows it. Things that never appear in the bestiary always count as known.
    /// </summary>
    public bool IsKnown()
    {
        if (asked.statusNeeded is not (StatusNeeded.StatusValue or StatusNeeded.AttackAttribute or StatusNeeded.DefenceAttribute
            or StatusNeeded.Weapon or StatusNeeded.Armor or StatusNeeded.WeaponItemType or StatusNeeded.ArmorItemType))
            return true;
        combatant.FindBestiaryEntry();
        // Without an entry, even after the lookup above, the condition counts as unknown.
        if (combatant.Bestiary is not { } entry)
            return false;
        // An entry without a Status part hides nothing, so the condition counts as known. The last
        // branch serves the four weapon and armor kinds, because the test at the top lets no
        // others through. A kind added to that test needs its own branch here, or it is judged by
        // the Equipment flag.
        return entry.Status is not { } known || asked.statusNeeded switch
        {
            StatusNeeded.StatusValue => known.StatusValues,
            StatusNeeded.AttackAttribute => known.AttackAttribute[ID][asked.selectionID2],
            StatusNeeded.DefenceAttribute => asked.checkDefAttrVal ? known.DefenceAttribute[ID][asked.selectionID2] : known.DefAttrID[ID],
            _ => known.Equipment,
        };
    }
}
