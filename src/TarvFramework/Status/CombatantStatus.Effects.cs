using System;
using System.Collections.Generic;

namespace TarvFramework;

public partial class CombatantStatus
{
    public event StatusEffectChanged StatusEffectChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>The list itself, to read only.</summary>
    public List<StatusEffect> Effects => throw new NotImplementedException();

    /// <summary>Applies the effect once more, or adds a further one. The source is what it came from, if anything.</summary>
    public void AddEffect(
        int effectID, Combatant? user, StatusEffectCast? cast, bool force, bool isAutoEffect, object? source) => throw new NotImplementedException();

    public bool IsEffectSet(int effectID) => throw new NotImplementedException();

    public bool IsEffectStackable(int effectID, Combatant? user, object? source) => throw new NotImplementedException();

    public int GetStackedEffectCount(int effectID) => throw new NotImplementedException();

    public bool IsEffectTypeSet(int typeID) => throw new NotImplementedException();

    public void RemoveEffect(int effectID, bool force, bool single, object? source) => throw new NotImplementedException();

    public void RemoveEffect(StatusEffect effect) => throw new NotImplementedException();

    public void CheckEffectsTime(float t) => throw new NotImplementedException();

    public void CheckEffectsTurn(bool turnStart) => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void CheckEffectEndAttack() => throw new NotImplementedException();

    public void CheckEffectEndAbility(int abilityID, int typeID) => throw new NotImplementedException();

    public void CheckEffectEndItem(int itemID, int typeID) => throw new NotImplementedException();

    public void CheckEffectEndDeath() => throw new NotImplementedException();

    /// <summary>Every effect spawns its objects on the combatant.</summary>
    public void AddComponents() => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant target) => throw new NotImplementedException();

    public bool StopMove => throw new NotImplementedException();

    public bool StopMovement => throw new NotImplementedException();

    public bool AutoAttack => throw new NotImplementedException();

    public bool AttackAllies => throw new NotImplementedException();

    public bool Reflect => throw new NotImplementedException();

    public bool NoTurnOrderChange => throw new NotImplementedException();

    public bool NoTurnRemove => throw new NotImplementedException();

    public bool ForceAIControlled => throw new NotImplementedException();

    public bool BlockAttack => throw new NotImplementedException();

    public bool BlockAbilities => throw new NotImplementedException();

    public bool BlockItems => throw new NotImplementedException();

    public bool BlockEquipmentChange => throw new NotImplementedException();

    public bool BlockCommand => throw new NotImplementedException();

    public bool BlockDefend => throw new NotImplementedException();

    public bool BlockEscape => throw new NotImplementedException();

    public void ChangeStopMovement(int add) => throw new NotImplementedException();

    public bool IsAbilityTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsAbilityUseBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsItemUseBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool IsAttackChangesBlocked() => throw new NotImplementedException();

    public bool IsAbilityChangesBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemChangesBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool CanChangeStatusValue(int index, int change) => throw new NotImplementedException();

    /// <summary>Percent.</summary>
    public float GetEffectAbsorb(int index, int change) => throw new NotImplementedException();

    public int GetHUDEffectsCount() => throw new NotImplementedException();

    /// <summary>A new list without hidden effects, of the given types only if any.</summary>
    public List<StatusEffect> GetHUDEffects(bool combineStacked, List<int>? types = null) => throw new NotImplementedException();

    public void GetAnimationSettings(List<AnimationSetting> list) => throw new NotImplementedException();

    /// <summary>The kinds of each attack attribute that effects choose; −1 for none.</summary>
    public int[] GetEffectAttackAttributes() => throw new NotImplementedException();
}
