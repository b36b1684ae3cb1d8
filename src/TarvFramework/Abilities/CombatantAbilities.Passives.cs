/*
 * Passes on what the abilities in the passive list do: start effects, bonuses, effect vetoes,
 * attack and defence effects, and equipment parts. CreateAbilities fills that list and, once the
 * status is initialized and no game is loading, ends the effects of dropped abilities before
 * calling SetStartEffects. Apart from start effects, everything comes from GetPassiveLevel, and
 * abilities for which it returns null are skipped.
 */
using System.Collections.Generic;

namespace TarvFramework;

// The combatant's passive abilities.
public partial class CombatantAbilities
{
    public void SetStartEffects()
    {
        // Applying an ability's status effects can remove that ability from the list. Then the
        // effects that were just applied must end again.
        foreach (var ability in passive)
            if (passive.Contains(ability))
            {
                // This call may replace the list. The loop continues over the old one, while
                // Contains checks the new one.
                ability.SetStartEffects(owner);
                if (!passive.Contains(ability))
                    ability.RemoveStartEffects(owner);
            }
    }

    public void RemoveStartEffects()
    {
        foreach (var ability in passive)
            ability.RemoveStartEffects(owner);
    }

    public void GetStatusChanges(StatusPreviewInformation info)
    {
        foreach (var ability in passive)
            ability.GetPassiveLevel()?.bonus.GetBonus(info);
    }

    public bool CanApplyEffect(int effectID)
    {
        // One veto is enough. Without a level the comparison is null == false, which is false, so
        // the ability vetoes nothing.
        foreach (var ability in passive)
            if (ability.GetPassiveLevel()?.autoEffects.CanApplyEffect(owner, effectID) == false)
                return false;
        return true;
    }

    public bool CanRemoveEffect(int effectID)
    {
        foreach (var ability in passive)
            if (ability.GetPassiveLevel()?.autoEffects.CanRemoveEffect(owner, effectID) == false)
                return false;
        return true;
    }

    public void UseAttackEffects(Combatant target)
    {
        foreach (var ability in passive)
            ability.GetPassiveLevel()?.autoEffects.UseAttackEffects(owner, target);
    }

    public void UseDefenceEffects(Combatant attacker)
    {
        foreach (var ability in passive)
            ability.GetPassiveLevel()?.autoEffects.UseDefenceEffects(owner, attacker);
    }

    /// <summary>Collects the equipment parts that passive abilities add, and those that they block.</summary>
    internal void GetEquipmentParts(List<int> added, List<int> blocked)
    {
        foreach (var ability in passive)
            if (ability.GetPassiveLevel() is { } level)
            {
                // Appends without removing duplicates: two abilities adding part 5 list it twice.
                added.AddRange(level.addEquipmentPart);
                blocked.AddRange(level.blockedEquipmentPart);
            }
    }
}
