using System;

namespace TarvFramework;

/// <summary>An ability that a worn piece lends. What its wearer has learned of it stays with the piece.</summary>
public class EquipAbilityShortcut : AbilityShortcut
{
    public EquipAbilityShortcut(EquipShortcut equipment, EquipmentAbility equipAbility, int index) => throw new NotImplementedException();

    public EquipShortcut Equipment => throw new NotImplementedException();

    public override void UsesExperience(Combatant combatant, int points) => throw new NotImplementedException();

    public override bool CanLevelUp() => throw new NotImplementedException();

    public override bool CanLevelUpSpend(Combatant combatant) => throw new NotImplementedException();

    public override void SpendExperience(Combatant combatant) => throw new NotImplementedException();

    public override string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public override void RegisterStatusChanges(Combatant? c) => throw new NotImplementedException();

    public override void UnregisterStatusChanges(Combatant? c) => throw new NotImplementedException();

    public override void StatusValueChanged(Combatant c, int id, int change) => throw new NotImplementedException();
}
