using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What an ability or item does to one combatant, or costs it.</summary>
public class StatusChange : BaseData
{
    /// <summary>Ends the target's casting, unless it blocks.</summary>
    public bool cancelCasts;

    /// <summary>The target may block the whole change.</summary>
    public bool blockable;
    public PlayAudioCombatant audioSetting = new();
    public ValueChange[] consume = [];

    /// <summary>The user's attacks cast status effects on the target.</summary>
    public bool useAttackEffects;

    /// <summary>The target's defence casts status effects on the user.</summary>
    public bool useDefenceEffects;
    public StatusEffectCast[] effect = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The sound once stood among the other settings.
        if (data.Contains<bool>(nameof(PlayAudioCombatant.useSoundType)))
            audioSetting.SetData(data);
    }

    public void Use(
        Combatant user, Combatant target, float damageFactor, float damageMultiplier, ActionResults? results, bool isCritical,
        DamageType? damageType, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        audioSetting.Play(target);
        if (blockable && Tarv.GameSettings.CheckRandom(target.GetBlockChance(user)))
        {
            results?.block += 1;
            ShowBlock(target, damageType);
            return;
        }
        if (cancelCasts)
            target.Actions.CancelCast();
        foreach (var entry in consume)
        {
            if (!entry.CheckRequirements(user, target))
                continue;
            var before = Counted(target, entry.statusID);
            var change = entry.ChangeValue(
                user, target, damageFactor, damageMultiplier, results, isCritical, damageType, localVariables, selectedData);
            if (damageType != null && (entry.IsSub && change > 0 || entry.IsAdd && change < 0 || entry.IsSet && change < before))
                PlayDamage(target, damageType, isCritical);
        }
        ApplyEffects(user, target);
    }

    private static void ShowBlock(Combatant target, DamageType? damageType)
    {
        if (damageType is { useBlock: true })
            target.Animations.Play(damageType.blockAnimationTypeID);
        if (Tarv.BattleTexts is { useBlockNotification: true, blockTextSettings: { } text } && !target.Setting.blockNotificationsBlocking
            && target.SpawnedObject.IsAlive())
            text.ShowText("", target.SpawnedObject);
    }

    private static void PlayDamage(Combatant target, DamageType damageType, bool isCritical)
    {
        if (isCritical && damageType.useCriticalDamage)
            target.Animations.Play(damageType.criticalDamageAnimationTypeID);
        else if (damageType.useDamage)
            target.Animations.Play(damageType.damageAnimationTypeID);
    }

    /// <summary>The value that everybody sees, also while it still counts to the real one.</summary>
    private static int Counted(Combatant combatant, int statusID) =>
        combatant.Status[statusID] is { Setting.realValueCount: true } counting ? counting.GetDisplayValue() : combatant.Status[statusID].GetValue();

    public void ApplyEffects(Combatant user, Combatant target)
    {
        if (useAttackEffects)
            user.UseAttackEffects(target);
        if (useDefenceEffects)
            target.UseDefenceEffects(user);
        foreach (var entry in effect)
            entry.ChangeEffect(user, target, false, null);
    }

    /// <summary>The user can pay this as a cost.</summary>
    public bool CanUse(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        foreach (var entry in consume)
        {
            var change = entry.GetChange(user, user, 1, 1, localVariables, selectedData);
            var cost = entry.IsSub ? change : entry.IsAdd ? -change : 0;
            if (cost > 0 && cost > Counted(user, entry.statusID))
                return false;
        }
        return true;
    }

    public string GetCostString(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();

    /// <summary>Adds what would change to a preview, and answers whether anything does.</summary>
    public bool GetChangeInfo(StatusValueChangeInformation information, Combatant user, Combatant target, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();
}

/// <summary>A preview of what an ability or item would do to one combatant.</summary>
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

    // Indexes of status effects.
    public List<int>? applyStatusEffects;
    public List<int>? removeStatusEffects;
    public List<int>? criticalApplyStatusEffects;
    public List<int>? criticalRemoveStatusEffects;

    public StatusChangeInformation() { }

    /// <summary>What happens to the user.</summary>
    public StatusChangeInformation(IShortcut shortcut, Combatant user) => throw new NotImplementedException();

    /// <summary>What happens to the target.</summary>
    public StatusChangeInformation(IShortcut shortcut, Combatant user, Combatant target) => throw new NotImplementedException();
}

/// <summary>Changes a status value steadily, as regeneration does.</summary>
public class StatusTimeChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool ignoreBarrier;
    public bool showText;
    public bool showConsole;

    /// <summary>Once a second instead of steadily.</summary>
    public bool forcePerSecond;

    /// <summary>The change in a second.</summary>
    public FloatValue value = new();

    /// <summary>Nothing changes while the status value is below.</summary>
    public bool minCheck;
    public int minValue;

    /// <summary>Nothing changes while the status value is above.</summary>
    public bool maxCheck;
    public int maxValue = 9999;

    /// <param name="t">Seconds.</param>
    public void Tick(float t, Combatant combatant) => throw new NotImplementedException();
}
