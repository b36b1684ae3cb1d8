using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The base attack that is next in the row, one by its place there, or all.</summary>
public enum BaseAttackScope { Current = 0, Index = 1, All = 2 }

// Base attacks follow one another as a combo, which begins anew when the next one is too long in coming.
public partial class CombatantAbilities
{
    // Counting down never gets there: the combo ends at 0.
    private const float NoTimeout = -10;

    // A weapon's take the place of its wearer's.
    private readonly List<AbilityShortcut> equipAttack = [];
    private AbilityShortcut? equipCounter;
    private int attackIndex;

    /// <summary>Seconds until the combo begins anew.</summary>
    private float attackTimeout = NoTimeout;

    /// <summary>Where the combo of base attacks stands.</summary>
    public int AttackIndex { get => attackIndex; set => attackIndex = value; }

    public void ResetEquipmentAttacks()
    {
        equipAttack.Clear();
        equipCounter = null;
        var parts = Tarv.EquipmentParts.Count;
        for (var i = 0; i < parts; i++)
            if (owner.Equipment[i].Equipment?.GetBaseAttacks(equipAttack) == true)
                break;
        for (var i = 0; i < parts && equipCounter == null; i++)
            equipCounter = owner.Equipment[i].Equipment?.GetCounterAttack();
    }

    public AbilityShortcut? GetCurrentBaseAttack() => GetBaseAttack(ref attackIndex);

    /// <summary>Past the end the index starts again.</summary>
    public AbilityShortcut? GetBaseAttack(ref int index)
    {
        var ofWeapon = equipAttack.Count > 0 && index >= 0;
        if (index >= (ofWeapon ? equipAttack.Count : attack.Length))
            index = 0;
        if (ofWeapon)
            return equipAttack[index];
        return index >= 0 && index < attack.Length ? attack[index] : null;
    }

    public AbilityShortcut? GetBaseAttack(int index) => GetBaseAttack(ref index);

    public List<AbilityShortcut> GetBaseAttacks()
    {
        List<AbilityShortcut> attacks = [];
        GetBaseAttacks(attacks);
        return attacks;
    }

    public void GetBaseAttacks(List<AbilityShortcut> list)
    {
        foreach (var ability in equipAttack.Count > 0 ? equipAttack : (IEnumerable<AbilityShortcut>)attack)
            if (!list.Contains(ability))
                list.Add(ability);
    }

    /// <summary>After a base attack: the next one has to follow within its own time.</summary>
    public void NextBaseAttack()
    {
        attackIndex++;
        if (GetCurrentBaseAttack() is { } next)
            attackTimeout = next.GetAvailableTime() is > 0 and var seconds ? seconds : NoTimeout;
    }

    public void ResetBaseAttack() => (attackIndex, attackTimeout) = (0, NoTimeout);

    public bool InAttackRange(Combatant target) => GetCurrentBaseAttack()?.InRange(owner, target) ?? false;

    /// <summary>The time stands still while the combatant acts.</summary>
    public void TickBaseAttackTimeout(float t)
    {
        if (attackTimeout == NoTimeout || owner.Actions.ActionState != CombatantActionState.Available)
            return;
        attackTimeout -= t;
        if (attackTimeout <= 0)
            ResetBaseAttack();
    }

    public AbilityShortcut GetCounterAttack() => equipCounter ?? counter;

    /// <summary>Draws whether the combatant strikes back. In real time it does so by itself, and the answer is false.</summary>
    public bool UseCounter(Combatant attacker)
    {
        if (owner.Dead || !Tarv.Battle.CanCounter || !Tarv.GameSettings.CheckRandom(owner.GetCounterChance(attacker)))
            return false;
        if (!Tarv.Battle.IsRealTime)
            return true;
        owner.AI.RealTimeCounterTarget = attacker;
        return false;
    }
}
