using System;

namespace TarvFramework;

/// <summary>Everything that describes a combatant's condition: its status values, attributes, chances and status effects.</summary>
public partial class CombatantStatus : ISaveData
{
    public CombatantStatus(Combatant owner) => throw new NotImplementedException();

    /// <summary>The status value of that definition.</summary>
    public StatusValue this[int statusID] => throw new NotImplementedException();

    /// <summary>Sets everything to the combatant's level and class level.</summary>
    public void Init(StatusDevelopment? classStatDev) => throw new NotImplementedException();

    public int GetValueAtLevel(int statusID, int level) => throw new NotImplementedException();

    public void SetBaseDevelopmentAtLevel(int level, int[] values) => throw new NotImplementedException();

    public bool GetBaseDevelopmentAtLevel(out int value, int level, int statusID) => throw new NotImplementedException();

    public bool GetBaseDevelopmentBonus(ref int value, int level, int statusID) => throw new NotImplementedException();

    public void SetClassDevelopmentAtLevel(int classID, int level, int[] values) => throw new NotImplementedException();

    public bool GetClassDevelopmentAtLevel(out int value, int classID, int level, int statusID) => throw new NotImplementedException();

    public bool GetClassDevelopmentBonus(ref int value, int classID, int level, int statusID) => throw new NotImplementedException();

    public void CheckStatusBounds() => throw new NotImplementedException();

    /// <summary>Refills the consumable values.</summary>
    public void Regenerate(bool revive) => throw new NotImplementedException();

    public void SetConsumableStartValues() => throw new NotImplementedException();

    /// <summary>Sums all bonuses anew.</summary>
    public void ResetStatus(bool checkDeath) => throw new NotImplementedException();

    /// <summary>The sum of all bonuses, with other equipment than the worn one if given.</summary>
    public StatusPreviewInformation GetStatusChanges(EquipPartSlot[]? equipment) => throw new NotImplementedException();

    public float GetHitBonus() => throw new NotImplementedException();

    public float GetCounterBonus() => throw new NotImplementedException();

    public float GetCriticalBonus() => throw new NotImplementedException();

    public float GetBlockBonus() => throw new NotImplementedException();

    public float GetEscapeBonus() => throw new NotImplementedException();

    public float GetWalkBonus() => throw new NotImplementedException();

    public float GetRunBonus() => throw new NotImplementedException();

    public float GetSprintBonus() => throw new NotImplementedException();

    public float GetItemStealBonus() => throw new NotImplementedException();

    public float GetMoneyStealBonus() => throw new NotImplementedException();

    public float GetItemLimitBonus() => throw new NotImplementedException();

    public float GetRandomBattleBonus() => throw new NotImplementedException();

    public float GetExperienceFactorBonus() => throw new NotImplementedException();

    public float GetGridMoveRangeBonus() => throw new NotImplementedException();

    /// <summary>Percent.</summary>
    public float GetPositiveChangeModifier(int statusID) => throw new NotImplementedException();

    public float GetNegativeChangeModifier(int statusID) => throw new NotImplementedException();

    public AttackAttribute GetAttackAttribute(int index) => throw new NotImplementedException();

    public DefenceAttribute GetDefenceAttribute(int index) => throw new NotImplementedException();

    public DefAttrID GetDefenceAttributeID(int index) => throw new NotImplementedException();

    /// <summary>A new list of the kinds that the combatant is of at the moment.</summary>
    public int[] GetDefenceAttributeIDs() => throw new NotImplementedException();

    public bool PreviewAvailable => throw new NotImplementedException();

    public StatusPreview? Preview => throw new NotImplementedException();

    public void SelectedShortcutChanged(PreviewSelection? selectedPreview) => throw new NotImplementedException();

    public void UpdatePreview() => throw new NotImplementedException();

    public void ResetPreview(StatusPreviewInformation? info) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
