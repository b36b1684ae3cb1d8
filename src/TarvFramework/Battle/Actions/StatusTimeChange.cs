/*
 * Holds data for changes to a combatant's status. StatusChange and StatusTimeChange are settings
 * that take stored data through SetData, while StatusChangeInformation is a plain carrier of
 * chances, with separate results for a normal and a critical hit. The types don't refer to one
 * another, and a new object of each starts with the defaults in its field initializers.
 */
using System;
using System.Collections.Generic;

namespace TarvFramework;

public class StatusChange : BaseData
{
    public bool cancelCasts;
    public bool blockable;
    public PlayAudioCombatant audioSetting = new();
    public ValueChange[] consume = [];
    public bool useAttackEffects;
    public bool useDefenceEffects;
    public StatusEffectCast[] effect = [];

    public void ApplyEffects(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();
}

public class StatusChangeInformation
{
    public bool useHitChance;

    /// <summary>Percent.</summary>
    public float hitChance = 100;
    public bool hasCritical;

    /// <summary>Percent.</summary>
    public float criticalChance;
    public StatusValueChangeInformation? statusValue;
    public StatusValueChangeInformation? criticalStatusValue;
    /// <summary>
    /// This list and the three below are null until assigned, not empty, so check them before
    /// looping.
    /// </summary>
    public List<int>? applyStatusEffects;
    public List<int>? removeStatusEffects;
    public List<int>? criticalApplyStatusEffects;
    public List<int>? criticalRemoveStatusEffects;
}

public class StatusTimeChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool ignoreBarrier;
    public bool showText;
    public bool showConsole;
    public bool forcePerSecond;
    public FloatValue value = new();
    /// <summary>
    /// Both checks start as false, although the bounds already have values: 0 for minValue and 9999
    /// for maxValue.
    /// </summary>
    public bool minCheck;
    public int minValue;
    public bool maxCheck;
    public int maxValue = 9999;
    public float valueChange;
    public float time;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useSoundType
    }

    public void Tick(float time, Combatant combatant) => throw new NotImplementedException();
}
