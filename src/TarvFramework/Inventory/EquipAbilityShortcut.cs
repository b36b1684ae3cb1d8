namespace TarvFramework;

/// <summary>
/// An ability that a combatant has only while wearing a certain piece of equipment. The piece also stores the ability's learning points.
/// </summary>
public class EquipAbilityShortcut : AbilityShortcut
{
    private readonly int index;

    /// <summary>
    /// Whether the equipment currently gives its wearer the ability. <see cref="StatusValueChanged"/> checks this, because it can
    /// still be called just after the wearer has lost the ability.
    /// </summary>
    private bool isLent;

    /// <param name="index">The index of the ability among all abilities that the equipment has at its current level.</param>
    public EquipAbilityShortcut(EquipShortcut equipment, EquipmentAbility equipAbility, int index)
        : base(equipAbility.abilityID, equipAbility.abilityLevel, AbilityActionType.Ability) =>
        (Equipment, EquipmentAbility, this.index) = (equipment, equipAbility, index);

    public EquipShortcut Equipment { get; }

    public EquipmentAbility EquipmentAbility { get; }

    public override int LevelPoints => Equipment.GetAbilityLearnPoints(index);

    public override int MinLevelPoints => 0;

    public override int MaxLevelPoints => EquipmentAbility.learnPoints;

    private LevelCost Cost => new(EquipmentAbility.learnType, EquipmentAbility.expID, MaxLevelPoints - LevelPoints);

    public override void UsesExperience(Combatant combatant, int points)
    {
        if (EquipmentAbility.learnType == LevelUpType.Uses)
            CheckLevelUp(combatant, points);
    }

    /// <summary>
    /// Adds learning points. Once there are enough, the wearer knows the ability for good, even without this piece of equipment.
    /// </summary>
    public override void CheckLevelUp(Combatant combatant, int points)
    {
        if (LevelPoints >= MaxLevelPoints)
            return;
        Equipment.AddAbilityLearnPoints(index, points);
        if (LevelPoints < MaxLevelPoints)
            return;
        EquipmentAbility.Learn(combatant);
        Equipment.CheckAbilities(combatant);
    }

    public override bool CanLevelUp() => EquipmentAbility.learnType != LevelUpType.None && LevelPoints < MaxLevelPoints;

    public override bool CanLevelUpSpend(Combatant combatant) => CanLevelUp() && Cost.CanSpend(combatant);

    public override void SpendExperience(Combatant combatant)
    {
        if (!CanLevelUpSpend(combatant))
            return;
        var cost = Cost;
        CheckLevelUp(combatant, cost.Points);
        cost.Take(combatant);
    }

    public override string GetLevelUpCostString(Combatant combatant) => CanLevelUp() ? Cost.GetText() : "";

    public override void RegisterStatusChanges(Combatant? c)
    {
        isLent = true;
        if (EquipmentAbility.learnType == LevelUpType.Auto && c != null)
            c.Status[EquipmentAbility.expID].Changed += StatusValueChanged;
    }

    public override void UnregisterStatusChanges(Combatant? c)
    {
        isLent = false;
        if (EquipmentAbility.learnType == LevelUpType.Auto && c != null)
            c.Status[EquipmentAbility.expID].Changed -= StatusValueChanged;
    }

    public override void StatusValueChanged(Combatant c, int id, int change)
    {
        if (isLent && id == EquipmentAbility.expID)
            CheckLevelUp(c, change);
    }
}
