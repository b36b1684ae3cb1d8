using System;

namespace TarvFramework;

// The bonuses from definitions, classes, passive abilities, equipment and effects. All of them are added up again after each change.
public partial class CombatantStatus
{
    // These arrays are replaced whenever the bonuses are added up.
    private float[] chanceBonus = new float[14];
    private float[] positiveChangeModifier = PerEntry.Of(TarvDataType.StatusValue, 100f);
    private float[] negativeChangeModifier = PerEntry.Of(TarvDataType.StatusValue, 100f);

    /// <summary>Adds up all bonuses again and applies them.</summary>
    public void ResetStatus(bool checkDeath)
    {
        var info = GetStatusChanges(null);
        (chanceBonus, positiveChangeModifier, negativeChangeModifier) = (info.chanceBonus, info.positiveChange, info.negativeChange);
        LimitModifiers(positiveChangeModifier);
        LimitModifiers(negativeChangeModifier);
        for (var i = 0; i < attackAttribute.Length; i++)
            attackAttribute[i].ResetValues(info.atkAttr[i].bonus);
        for (var i = 0; i < defenceAttribute.Length; i++)
            defenceAttribute[i].ResetValues(info.defAttr[i].bonus);
        for (var i = 0; i < defAttrID.Length; i++)
            if (defAttrID[i].GetID() != info.defIDs[i])
                defAttrID[i].SetID(info.defIDs[i]);
        ResetValues(info, checkDeath);
        UpdateWhatFollows();
        foreach (var attribute in attackAttribute)
            attribute.Notify();
        foreach (var attribute in defenceAttribute)
            attribute.Notify();
    }

    /// <summary>
    /// Keeps the modifiers between 0 and 100 percent, so that bonuses can weaken changes of status values but not strengthen them.
    /// </summary>
    private static void LimitModifiers(float[] modifiers)
    {
        for (var i = 0; i < modifiers.Length; i++)
            modifiers[i] = Math.Clamp(modifiers[i], 0, 100);
    }

    private void ResetValues(StatusPreviewInformation info, bool checkDeath)
    {
        // Each loop must be finished before the next one begins, since some values depend on others. For example, a combined value is
        // calculated from other values, and health can be limited by another value.
        for (var i = 0; i < value.Length; i++)
            if (value[i].IsNormal())
                value[i].ResetValue(info.statusValue[i], false);
        foreach (var applied in effect)
            applied.ResetChange(owner);
        foreach (var entry in value)
            if (entry.IsPlain)
                entry.Restore(entry.RealValue);
        for (var i = 0; i < value.Length; i++)
            value[i].FinalValue(info.statusValuePercent[i]);
        foreach (var entry in value)
            entry.CheckBounds(checkDeath);
    }

    private void UpdateWhatFollows()
    {
        owner.Inventory.CheckSpace(0, false);
        owner.Animations.UpdateAnimations();
        owner.UpdateMoveSpeed();
        owner.MarkHUDUpdate();
        owner.Equipment.CheckAvailableParts(true);
        UpdatePreview();
    }

    /// <summary>
    /// Returns the sum of all bonuses. If <paramref name="equipment"/> is given, its bonuses count
    /// instead of those that the worn equipment gives.
    /// </summary>
    public StatusPreviewInformation GetStatusChanges(EquipPartSlot[]? equipment)
    {
        var info = new StatusPreviewInformation(owner);
        owner.Setting.bonus.GetBonus(info);
        Tarv.Classes.Get(owner.ClassID).bonus.GetBonus(info);
        owner.Abilities.GetStatusChanges(info);
        if (equipment == null)
            owner.Equipment.GetStatusChanges(info);
        else
            CombatantEquipment.GetStatusChanges(equipment, info);
        // Several status effects can set different sub-attributes for the same defence attribute, for example "Fire" and "Water" for
        // "Element". The first effect in the list has to win, so it is applied last.
        for (var i = effect.Count - 1; i >= 0; i--)
        {
            effect[i].Setting.bonus.GetBonus(info);
            effect[i].Setting.GetDefenceAttributeIDs(info.defIDs);
        }
        // A combined value is calculated by a formula from other values. Its bonus in percent is
        // applied later, to the result of the formula.
        for (var i = 0; i < value.Length; i++)
            if (value[i].IsNormal() && !value[i].Setting.combined && info.statusValuePercent[i] != 0)
                info.statusValue[i] += (int)((value[i].GetBaseValue() + info.statusValue[i]) * info.statusValuePercent[i] / 100);
        return info;
    }

    // chanceBonus contains the values of the first fourteen fields of StatusBonusSetting, in the same order.

    public float GetHitBonus() => chanceBonus[0];

    public float GetCounterBonus() => chanceBonus[1];

    public float GetCriticalBonus() => chanceBonus[2];

    public float GetBlockBonus() => chanceBonus[3];

    public float GetEscapeBonus() => chanceBonus[4];

    public float GetWalkBonus() => chanceBonus[5];

    public float GetRunBonus() => chanceBonus[6];

    public float GetSprintBonus() => chanceBonus[7];

    public float GetItemStealBonus() => chanceBonus[8];

    public float GetMoneyStealBonus() => chanceBonus[9];

    public float GetItemLimitBonus() => chanceBonus[10];

    public float GetRandomBattleBonus() => chanceBonus[11];

    public float GetExperienceFactorBonus() => chanceBonus[12];

    public float GetGridMoveRangeBonus() => chanceBonus[13];

    /// <summary>
    /// Returns the percentage of each increase of a status value that takes effect: 100 for the whole increase, 50 for half of it.
    /// </summary>
    public float GetPositiveChangeModifier(int statusID) => ModifierAt(positiveChangeModifier, statusID);

    public float GetNegativeChangeModifier(int statusID) => ModifierAt(negativeChangeModifier, statusID);

    private static float ModifierAt(float[] modifiers, int statusID) => statusID >= 0 && statusID < modifiers.Length ? modifiers[statusID] : 100;
}
