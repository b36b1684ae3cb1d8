using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// How a worn piece of equipment changes its wearer, and how it reacts to changes in the wearer's status.
public partial class EquipShortcut : IStatusChanged
{
    /// <summary>
    /// The combatant who wears the equipment; null if nobody does. Changes in a combatant's status or experience are ignored
    /// if they are reported after the equipment was taken off.
    /// </summary>
    private Combatant? wearer;

    /// <summary>Whether <see cref="CheckAbilities"/> is running. It can cause further calls of itself, which then do nothing.</summary>
    private bool isLending;

    public bool IsWorn => wearer != null;

    public bool IsWornBy(Combatant combatant) => wearer == combatant;

    public EquipRequirements? GetEquipRequirements() =>
        GetEquipmentLevel() is { ownEquipRequirements: true, equipRequirements: { } own } ? own : Setting?.equipRequirements;

    public bool CanEquip(Combatant combatant) => Setting is { } equipment
        && (IsDurable || GetEquipmentLevel() is not { durabilityType: not EquipmentDurabilityType.NoBonuses })
        && equipment.CanEquip(id, combatant) && GetEquipRequirements()!.Check(combatant);

    public void Equipped(Combatant combatant)
    {
        RegisterStatusChanges(combatant);
        // The equipment may have come off again at once: it can lend the wearer an ability, and with this ability, the
        // wearer may no longer meet the equipment's requirements.
        if (!IsWornBy(combatant))
            return;
        SetStartEffects(combatant);
        StartEvent(GetEquipmentLevel()?.equipGameEvent, combatant);
    }

    public void Unequipped(Combatant combatant)
    {
        UnregisterStatusChanges(combatant);
        RemoveStartEffects(combatant);
        StartEvent(GetEquipmentLevel()?.unequipGameEvent, combatant);
    }

    private void StartEvent(TarvGameEvent? asset, Combatant combatant)
    {
        if (asset.IsAlive())
            Tarv.Core.RootObject!.Add<GameEventTicker>().StartEvent(asset, null, combatant, SelectedData, inPause: true);
    }

    #region Status

    /// <summary>
    /// Adds the equipment's bonuses to the preview, and sets the defence attributes that the equipment changes. Has
    /// no effect if the equipment has no durability left.
    /// </summary>
    public void GetStatusChanges(StatusPreviewInformation info)
    {
        GetBonus(info);
        GetDefenceAttributeIDs(info.defIDs);
    }

    public void GetBonus(StatusPreviewInformation info)
    {
        if (!IsDurable || GetEquipmentLevel() is not { } current)
            return;
        for (var i = 0; i < statusValue.Length && i < info.statusValue.Length; i++)
            info.statusValue[i] += statusValue[i];
        Add(atkAttr, info.atkAttr);
        Add(defAttr, info.defAttr);
        current.bonus.GetBonus(info);
    }

    private static void Add(AttributeChange[]? own, AttributeChange[] sum)
    {
        for (var i = 0; own != null && i < own.Length && i < sum.Length; i++)
            for (var kind = 0; kind < own[i].bonus.Length && kind < sum[i].bonus.Length; kind++)
                sum[i].bonus[kind] += own[i].bonus[kind];
    }

    public void GetDefenceAttributeIDs(int[] ids)
    {
        if (!IsDurable || GetEquipmentLevel() is not { setDefenceAttribute: var setters })
            return;
        for (var i = 0; i < setters.Length && i < ids.Length; i++)
            if (setters[i].setAttribute)
                ids[i] = setters[i].attribute;
    }

    public void ChangeStatusValueBonus(int statusValueID, int value, SimpleOperator op)
    {
        if (DefinitionList.Has(statusValue, statusValueID))
            ValueHelper.UseSimpleOperator(ref statusValue[statusValueID], value, op);
    }

    /// <summary>The equipment's settings for status effects; null if the equipment is worn out.</summary>
    internal AutoEffects? Effects => IsDurable ? GetEquipmentLevel()?.autoEffects : null;

    public void SetStartEffects(Combatant owner)
    {
        Effects?.ChangeEffects(owner, owner, this);
        // One of these effects may have made the wearer unfit for the equipment, which has then come off immediately. The
        // effects that were added after that are removed here.
        if (!IsWornBy(owner))
            RemoveStartEffects(owner);
    }

    /// <summary>
    /// Takes back the status effects that the equipment has given its wearer. This works even if the equipment is worn out.
    /// </summary>
    public void RemoveStartEffects(Combatant owner) => GetEquipmentLevel()?.autoEffects.RemoveEffects(owner, this);

    public bool CanApplyEffect(Combatant owner, int effectID) => Effects?.CanApplyEffect(owner, effectID) ?? true;

    public bool CanRemoveEffect(Combatant owner, int effectID) => Effects?.CanRemoveEffect(owner, effectID) ?? true;

    #endregion

    #region Attacks

    /// <summary>Adds the equipment's own base attacks to a list. Returns false if it has none.</summary>
    public bool GetBaseAttacks(List<AbilityShortcut> list) => Setting is Weapon weapon && weapon.GetBaseAttacks(list);

    /// <summary>Returns the equipment's own base attack with the given index, or null if there is none that can be used.</summary>
    public AbilityShortcut? GetCurrentBaseAttack(int index) =>
        Setting is Weapon { ownAttack: true } weapon && DefinitionList.Has(weapon.baseAttack, index)
        && weapon.baseAttack[index].GetAbility(AbilityActionType.BaseAttack) is { Setting.useableIn: not UseableIn.None } attack ? attack : null;

    public AbilityShortcut? GetCounterAttack() => (Setting as Weapon)?.GetCounterAttack();

    #endregion

    #region Reacting to the wearer's status

    /// <summary>
    /// Begins to watch the wearer's status, and lends the wearer the equipment's abilities.
    /// <see cref="UnregisterStatusChanges"/> ends both.
    /// </summary>
    public void RegisterStatusChanges(Combatant c)
    {
        if (Setting == null)
            return;
        wearer = c;
        Listen(c, true);
        CheckAbilities(c);
    }

    public void UnregisterStatusChanges(Combatant c)
    {
        if (Setting == null)
            return;
        wearer = null;
        Listen(c, false);
        foreach (var ability in GetEquipmentLevel()?.equipmentAbility ?? [])
            c.Abilities.RemoveEquipmentAbility(this, ability);
    }

    private void Listen(Combatant c, bool on)
    {
        if (GetEquipRequirements() is { autoUnequip: true } requirements)
            if (on)
                requirements.RegisterChanges(c, this);
            else
                requirements.UnregisterChanges(c, this);
        foreach (var ability in GetEquipmentLevel()?.equipmentAbility ?? [])
            foreach (var requirement in ability.statusRequirement)
                if (on)
                    requirement.RegisterStatusChanges(c, this);
                else
                    requirement.UnregisterStatusChanges(c, this);
        if (Setting is not { lvlType: LevelUpType.Auto, expID: var expID })
            return;
        if (on)
            c.Status[expID].Changed += ExperienceChanged;
        else
            c.Status[expID].Changed -= ExperienceChanged;
    }

    /// <summary>
    /// Called once for each change of the wearer's experience. Adds the change to the points with which the equipment gains levels.
    /// </summary>
    private void ExperienceChanged(Combatant c, int id, int change)
    {
        if (wearer == c)
            CheckLevelUp(c, change);
    }

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckStatus(combatant);

    /// <summary>
    /// Takes the equipment off if <see cref="EquipRequirements.autoUnequip"/> is true and the wearer no longer meets its
    /// requirements. Otherwise updates the abilities that the equipment lends.
    /// </summary>
    public void CheckStatus(Combatant c)
    {
        if (wearer != c)
            return;
        if (!c.IsLoading && GetEquipRequirements() is { autoUnequip: true } requirements && !requirements.Check(c))
            c.Equipment.Unequip(this, c.Inventory);
        else
            CheckAbilities(c);
    }

    /// <summary>
    /// Updates which abilities of the equipment its wearer can use. The equipment lends only those whose requirements the wearer meets.
    /// </summary>
    public void CheckAbilities(Combatant c)
    {
        if (isLending)
            return;
        isLending = true;
        try
        {
            // Lending or taking back an ability can change whether the wearer meets the requirements of other abilities. So
            // the check is repeated until nothing changes. The limit prevents an endless loop if abilities exclude each other.
            for (var passes = abilityLearnPoints.Length; passes >= 0 && Lend(c); passes--) { }
        }
        finally
        {
            isLending = false;
        }
    }

    /// <returns>Whether any ability was lent or taken back.</returns>
    private bool Lend(Combatant c)
    {
        var abilities = GetEquipmentLevel()?.equipmentAbility ?? [];
        var hasChanged = false;
        for (var i = 0; i < abilities.Length && wearer == c; i++)
        {
            var ability = abilities[i];
            var isLent = IsDurable && ability.CanUseSkill(c) && (ability.learnType == LevelUpType.None || GetAbilityLearnPoints(i) < ability.learnPoints);
            hasChanged |= isLent ? c.Abilities.AddEquipmentAbility(this, ability, i) : c.Abilities.RemoveEquipmentAbility(this, ability);
        }
        return hasChanged;
    }

    #endregion
}
