using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Which base attacks of a combatant are meant: the current one of the combo, the one at an index, or all.</summary>
public enum BaseAttackScope { Current = 0, Index = 1, All = 2 }

// Base attacks follow each other as a combo. If the next attack takes too long, the combo starts again from the beginning.
public partial class CombatantAbilities
{
    // Means that the combo has no time limit. A real countdown never gets this low, since the combo ends at 0.
    private const float NoTimeout = -10;

    // The base attacks of the worn weapon. If there are any, they replace the combatant's own.
    private readonly List<AbilityShortcut> equipAttack = [];
    private AbilityShortcut? equipCounter;
    private int attackIndex;

    /// <summary>Seconds until the combo starts again from the beginning; <see cref="NoTimeout"/> if it has no time limit.</summary>
    private float attackTimeout = NoTimeout;

    /// <summary>The index of the current base attack. Several base attacks can form a combo, in which one follows the other.</summary>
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

    /// <summary>
    /// Returns the base attack at an index, or null if the index is negative or there is no attack. An index beyond
    /// the end is set to 0 and returns the first attack.
    /// </summary>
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

    /// <summary>Called after a base attack. Makes the next attack of the combo the current one, and starts the time limit for it.</summary>
    public void NextBaseAttack()
    {
        attackIndex++;
        if (GetCurrentBaseAttack() is { } next)
            attackTimeout = next.GetAvailableTime() is > 0 and var seconds ? seconds : NoTimeout;
    }

    public void ResetBaseAttack() => (attackIndex, attackTimeout) = (0, NoTimeout);

    public bool InAttackRange(Combatant target) => GetCurrentBaseAttack()?.InRange(owner, target) ?? false;

    /// <summary>
    /// Counts down the time limit for the next base attack by <paramref name="t"/> seconds, except while the combatant acts.
    /// </summary>
    public void TickBaseAttackTimeout(float t)
    {
        if (attackTimeout == NoTimeout || owner.Actions.ActionState != CombatantActionState.Available)
            return;
        attackTimeout -= t;
        if (attackTimeout <= 0)
            ResetBaseAttack();
    }

    public AbilityShortcut GetCounterAttack() => equipCounter ?? counter;

    /// <summary>
    /// Decides at random whether the combatant counters an attack. Always returns false in real-time battles, where
    /// the combatant's AI makes the counter attack instead.
    /// </summary>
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
