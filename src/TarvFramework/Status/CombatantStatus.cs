using System;

namespace TarvFramework;

public class CombatantStatus : ISaveData
{
    public CombatantStatus(Combatant owner) => throw new NotImplementedException();

    public StatusValue Item => throw new NotImplementedException();

    public int GetValueAtLevel(int statusID, int level) => throw new NotImplementedException();

    public bool GetBaseDevelopmentAtLevel(out bool value, int level, int statusID) => throw new NotImplementedException();

    public bool GetBaseDevelopmentBonus(ref bool value, int level, int statusID) => throw new NotImplementedException();

    public bool GetClassDevelopmentAtLevel(out bool value, int classID, int level, int statusID) => throw new NotImplementedException();

    public bool GetClassDevelopmentBonus(ref bool value, int classID, int level, int statusID) => throw new NotImplementedException();

    public void Regenerate(bool revive) => throw new NotImplementedException();

    public void SetConsumableStartValues() => throw new NotImplementedException();

    public void ResetStatus(bool checkDeath) => throw new NotImplementedException();

    public float GetPositiveChangeModifier(int statusID) => throw new NotImplementedException();

    public float GetNegativeChangeModifier(int statusID) => throw new NotImplementedException();

    public AttackAttribute GetAttackAttribute(int index) => throw new NotImplementedException();

    public DefenceAttribute GetDefenceAttribute(int index) => throw new NotImplementedException();

    public int[] GetDefenceAttributeIDs() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public StatusPreviewInformation GetStatusChanges(EquipShortcut? equipment) => throw new NotImplementedException();

    public void SelectedShortcutChanged(PreviewSelection selectedPreview) => throw new NotImplementedException();

    public void UpdatePreview() => throw new NotImplementedException();

    public bool PreviewAvailable => throw new NotImplementedException();

    public void AddStatusPreviewAbility(PreviewSelection selectedPreview, bool canTarget) => throw new NotImplementedException();

    public void AddStatusPreviewItem(PreviewSelection selectedPreview, bool canTarget) => throw new NotImplementedException();

    public bool IsEffectSet(int effectID) => throw new NotImplementedException();

    public int GetStackedEffectCount(int effectID) => throw new NotImplementedException();

    public bool IsEffectTypeSet(int typeID) => throw new NotImplementedException();

    public void RemoveEffect(StatusEffectCast[] effect) => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void AddComponents() => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant target) => throw new NotImplementedException();

    public void ChangeStopMovement(int add) => throw new NotImplementedException();

    public bool IsAbilityTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsAbilityUseBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsItemUseBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool IsAttackChangesBlocked() => throw new NotImplementedException();

    public bool IsAbilityChangesBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemChangesBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool CanChangeStatusValue(int index, int change) => throw new NotImplementedException();

    public float GetEffectAbsorb(int index, int change) => throw new NotImplementedException();

    public int GetHUDEffectsCount() => throw new NotImplementedException();

    public int[] GetEffectAttackAttributes() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
