namespace TarvFramework;

// Temporary abilities, and those that the combatant has from worn equipment.
public partial class CombatantAbilities
{
    /// <param name="endAfter">Whether <paramref name="time"/> is in turns or in seconds; "None" for no limit.
    /// Adding the ability again restarts the time.</param>
    public void AddTemporaryAbility(int id, int level, EndAfter endAfter, float time)
    {
        if (!RaiseTemporary(id, level))
        {
            var ability = new AbilityShortcut(id, level, AbilityActionType.Ability);
            AddTemporary(ability);
            AutoAddShortcut(ability);
        }
        SetRemoval(id, endAfter, time);
    }

    public void AddTemporaryAbility(AbilityShortcut ability, EndAfter endAfter, float time)
    {
        if (!RaiseTemporary(ability.ID, ability.Level))
            AddTemporary((AbilityShortcut)ability.GetCopy(-1));
        SetRemoval(ability.ID, endAfter, time);
    }

    private bool RaiseTemporary(int id, int level)
    {
        if (temporary.Find(ability => ability.ID == id) is not { } known)
            return false;
        if (known.Level >= level)
            return true;
        var before = known.GetPassiveLevel();
        known.Level = level;
        MarkNewContent.Ability.MarkEachChange(known);
        // The old level's effects were read before the change, since the ability now returns those of its new level.
        before?.autoEffects.RemoveEffects(owner, known);
        CreateAbilities();
        owner.MarkResetStatus();
        return true;
    }

    private void AddTemporary(AbilityShortcut ability)
    {
        ability.IsTemporary = true;
        temporary.Add(ability);
        learned.CheckAddNew(ability);
        CreateAbilities();
        owner.MarkResetStatus();
    }

    /// <summary>
    /// Limits how long the combatant keeps a temporary ability. If <paramref name="endAfter"/> is
    /// <see cref="EndAfter.None"/> or the time is 0, removes any earlier limit instead.
    /// </summary>
    private void SetRemoval(int id, EndAfter endAfter, float time)
    {
        if (endAfter != EndAfter.None && time > 0)
            owner.Battle.AddAutoRemoveTemporaryAbility(new(id, time, endAfter));
        else
            owner.Battle.RemoveAutoRemoveTemporaryAbility(id);
    }

    public void RemoveTemporaryAbility(int id)
    {
        owner.Battle.RemoveAutoRemoveTemporaryAbility(id);
        if (temporary.Find(ability => ability.ID == id) is not { } known)
            return;
        temporary.Remove(known);
        CreateAbilities();
        owner.MarkResetStatus();
    }

    public void ClearTemporaryAbilities()
    {
        temporary.Clear();
        owner.Battle.ClearAutoRemoveTemporaryAbility();
        CreateAbilities();
        owner.MarkResetStatus();
    }

    public bool HasTemporary(int id, int level) => temporary.Exists(ability => ability.ID == id && ability.Level >= level);

    public EquipAbilityShortcut? GetEquipmentAbility(EquipmentAbility ability) => equip.Find(lent => lent.EquipmentAbility == ability);

    /// <returns>False if the combatant already has the ability from this piece of equipment, or
    /// from another piece of the same kind.</returns>
    public bool AddEquipmentAbility(EquipShortcut equipment, EquipmentAbility ability, int index)
    {
        if (GetEquipmentAbility(ability) != null)
            return false;
        var lent = new EquipAbilityShortcut(equipment, ability, index);
        equip.Add(lent);
        if (!owner.IsLoading)
            learned.CheckAddNew(lent);
        Watch(lent, true);
        CreateAbilities();
        owner.MarkResetStatus();
        AutoAddShortcut(lent);
        return true;
    }

    /// <returns>False if the combatant doesn't have the ability, or has it from another piece of equipment.</returns>
    public bool RemoveEquipmentAbility(EquipShortcut equipment, EquipmentAbility ability)
    {
        if (GetEquipmentAbility(ability) is not { } lent || lent.Equipment != equipment)
            return false;
        Watch(lent, false);
        equip.Remove(lent);
        CreateAbilities();
        owner.MarkResetStatus();
        // If another worn piece offers the same ability, that piece now gives it to the combatant.
        for (var i = 0; i < Tarv.EquipmentParts.Count; i++)
            if (owner.Equipment[i].Equipment is { } worn && worn != equipment)
                worn.CheckAbilities(owner);
        return true;
    }

    /// <summary>Updates the abilities that worn equipment gives the combatant.</summary>
    public void ResetEquipmentAbilities()
    {
        for (var i = 0; i < Tarv.EquipmentParts.Count; i++)
            owner.Equipment[i].Equipment?.CheckAbilities(owner);
        CreateAbilities();
    }
}
