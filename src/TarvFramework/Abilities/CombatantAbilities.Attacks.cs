using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The base attack that is next in the row, one by its place there, or all.</summary>
public enum BaseAttackScope { Current = 0, Index = 1, All = 2 }

public partial class CombatantAbilities
{
    /// <summary>Where the combo of base attacks stands.</summary>
    public int AttackIndex { get; set; }

    public void ResetEquipmentAttacks() => throw new NotImplementedException();

    public AbilityShortcut? GetCurrentBaseAttack() => throw new NotImplementedException();

    /// <summary>Past the end the index starts again.</summary>
    public AbilityShortcut? GetBaseAttack(ref int index) => throw new NotImplementedException();

    public AbilityShortcut? GetBaseAttack(int index) => GetBaseAttack(ref index);

    public void GetBaseAttacks(List<AbilityShortcut> list) => throw new NotImplementedException();

    public void NextBaseAttack() => throw new NotImplementedException();

    public void ResetBaseAttack() => throw new NotImplementedException();

    public bool InAttackRange(Combatant target) => throw new NotImplementedException();

    public void TickBaseAttackTimeout(float t) => throw new NotImplementedException();

    public AbilityShortcut? GetCounterAttack() => throw new NotImplementedException();

    /// <summary>Draws whether the combatant strikes back.</summary>
    public bool UseCounter(Combatant attacker) => throw new NotImplementedException();
}
