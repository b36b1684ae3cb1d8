using System;

namespace TarvFramework;

// What definitions, class, passive abilities, equipment and effects add, always summed as a whole.
public partial class CombatantStatus
{
    // Replaced by each sum.
    private float[] chanceBonus = new float[14];
    private float[] positiveChangeModifier = PerEntry.Of(TarvDataType.StatusValue, 100f);
    private float[] negativeChangeModifier = PerEntry.Of(TarvDataType.StatusValue, 100f);

    /// <summary>Sums all bonuses anew and puts them into effect.</summary>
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

    /// <summary>Bonuses can dampen changes, but not strengthen them.</summary>
    private static void LimitModifiers(float[] modifiers)
    {
        for (var i = 0; i < modifiers.Length; i++)
            modifiers[i] = Math.Clamp(modifiers[i], 0, 100);
    }

    private void ResetValues(StatusPreviewInformation info, bool checkDeath)
    {
        // A loop for each stage: combined values need what all others have become, and bounds can be other values.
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

    /// <summary>The sum of all bonuses, with other equipment than the worn one if given.</summary>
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
        // The first effect has the last word on the kinds of defence attributes.
        for (var i = effect.Count - 1; i >= 0; i--)
        {
            effect[i].Setting.bonus.GetBonus(info);
            effect[i].Setting.GetDefenceAttributeIDs(info.defIDs);
        }
        // Combined values take their percentage when their formula has run.
        for (var i = 0; i < value.Length; i++)
            if (value[i].IsNormal() && !value[i].Setting.combined && info.statusValuePercent[i] != 0)
                info.statusValue[i] += (int)((value[i].GetBaseValue() + info.statusValue[i]) * (info.statusValuePercent[i] / 100));
        return info;
    }

    // In the order of StatusBonusSetting's first fields.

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

    /// <summary>Percent.</summary>
    public float GetPositiveChangeModifier(int statusID) => ModifierAt(positiveChangeModifier, statusID);

    public float GetNegativeChangeModifier(int statusID) => ModifierAt(negativeChangeModifier, statusID);

    private static float ModifierAt(float[] modifiers, int statusID) => statusID >= 0 && statusID < modifiers.Length ? modifiers[statusID] : 100;
}
