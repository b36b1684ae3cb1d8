using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Text;
using Halden;

namespace TarvFramework;

/// <summary>What an ability or item does to a combatant, or what it costs its user.</summary>
public class StatusChange : BaseData
{
    /// <summary>Whether to cancel what the target is casting. A target who blocks continues casting.</summary>
    public bool cancelCasts;

    /// <summary>Whether the target can block the whole change. If so, the target's chance to block decides each time.</summary>
    public bool blockable;
    [OldInlineIf("useSoundType")] public PlayAudioCombatant audioSetting = new();

    /// <summary>The changes of status values, in order. They can lower or raise the values.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ValueChange.statusID))] public ValueChange[] consume = [];

    /// <summary>
    /// Whether the target gets the status effects that come with the attacks of the action's user, for example from a poisoned blade.
    /// </summary>
    public bool useAttackEffects;

    /// <summary>Whether the action's user gets the status effects that the target defends with, for example from thorny armour.</summary>
    public bool useDefenceEffects;
    public StatusEffectCast[] effect = [];

    public void Use(
        Combatant user, Combatant target, float damageFactor = 1, float damageMultiplier = 1, ActionResults? results = null, bool isCritical = false,
        DamageType? damageType = null, VariableHandler? localVariables = null, SelectedDataHandler? selectedData = null)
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
            // The animation for damage is played only if the value decreases.
            if (damageType != null && (entry.IsSub && change > 0 || entry.IsAdd && change < 0 || entry.IsSet && target.Status[entry.statusID].GetValue() < before))
                damageType.PlayDamage(target, isCritical);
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

    /// <summary>
    /// Returns the amount of a status value with which the game's rules calculate. Usually this is the real
    /// amount. If <see cref="StatusValueSetting.realValueCount"/> is true, it is the displayed amount, which
    /// may still be counting up or down after a change.
    /// </summary>
    internal static int Counted(Combatant combatant, int statusID) =>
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

    /// <summary>
    /// Returns whether the user's status values are high enough to pay for this change, for example as the cost of an ability.
    /// </summary>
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

    public string GetCostString(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var text = new StringBuilder();
        foreach (var entry in consume)
            Tarv.TextDisplaySettings.useCostDisplay.Add(text, user, entry, localVariables, selectedData);
        return text.ToString();
    }

    /// <summary>Adds these changes to a preview. Returns whether at least one status value is certain to change.</summary>
    public bool GetChangeInfo(
        StatusValueChangeInformation information, Combatant user, Combatant target, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var isAny = false;
        foreach (var entry in consume)
        {
            var id = entry.statusID;
            var min = entry.GetDisplayChangeMin(user, target, 1, 1, localVariables, selectedData);
            var max = entry.GetDisplayChangeMax(user, target, 1, 1, localVariables, selectedData);
            if (entry.IsSub)
            {
                min = -min;
                max = -max;
            }
            else if (entry.IsSet)
            {
                min -= information.minValue[id];
                max -= information.maxValue[id];
            }
            target.Status[id].AddValuePreview(min, information.minValue, entry.ignoreBarrier);
            target.Status[id].AddValuePreview(max, information.maxValue, entry.ignoreBarrier);
            isAny |= min != 0 && max != 0;
        }
        return isAny;
    }
}

/// <summary>A preview of what an ability or item would do to one combatant.</summary>
public class StatusChangeInformation
{
    public bool useHitChance;

    /// <summary>The chance of a hit, in percent.</summary>
    public float hitChance = 100;
    public bool hasCritical;

    /// <summary>The chance of a critical hit, in percent.</summary>
    public float criticalChance;
    public StatusValueChangeInformation? statusValue;
    public StatusValueChangeInformation? criticalStatusValue;

    // The indexes of the status effects that would be added or removed.
    public List<int>? applyStatusEffects;
    public List<int>? removeStatusEffects;
    public List<int>? criticalApplyStatusEffects;
    public List<int>? criticalRemoveStatusEffects;

    public StatusChangeInformation() { }

    /// <summary>Previews how the use of an item or ability would change its user.</summary>
    public StatusChangeInformation(IShortcut shortcut, Combatant user)
    {
        var selected = new SelectedDataHandler("action", shortcut);
        if (shortcut is ItemShortcut item)
            Add([item.Setting.userChange], user, user, selected);
        else if (shortcut is AbilityShortcut ability && ability.GetActiveLevel() is { } level)
        {
            Add([level.useCost, level.userChange], user, user, selected);
            AddCritical(level, level.userCriticalChange, user, user, selected);
        }
    }

    /// <summary>Previews how the use of an item or ability would change a target.</summary>
    public StatusChangeInformation(IShortcut shortcut, Combatant user, Combatant target)
    {
        var selected = new SelectedDataHandler("action", shortcut);
        if (shortcut is ItemShortcut item)
            Add([item.Setting.targetChange], user, target, selected);
        else if (shortcut is AbilityShortcut ability && ability.GetActiveLevel() is { } level)
        {
            if (level.useHitChance)
            {
                useHitChance = true;
                hitChance = (level.hitChance?.GetValue(user, target, null, selected) ?? 0) + user.Status.GetHitBonus();
            }
            Add([level.targetChange], user, target, selected);
            AddCritical(level, level.targetCriticalChange, user, target, selected);
        }
    }

    private void Add(StatusChange[] changes, Combatant user, Combatant target, SelectedDataHandler selected)
    {
        statusValue = Preview(changes, user, target, selected);
        AddEffects(changes, target, ref applyStatusEffects, ref removeStatusEffects);
    }

    private void AddCritical(ActiveAbility level, StatusChange? change, Combatant user, Combatant target, SelectedDataHandler selected)
    {
        if (!level.hasCritical)
            return;
        hasCritical = true;
        criticalChance = (level.criticalChance?.GetValue(user, target, null, selected) ?? 0) + user.Status.GetCriticalBonus();
        if (change == null)
            return;
        criticalStatusValue = Preview([change], user, target, selected);
        AddEffects([change], target, ref criticalApplyStatusEffects, ref criticalRemoveStatusEffects);
    }

    /// <summary>
    /// Returns how much these changes would raise or lower the target's status values; null if they affect no status value.
    /// </summary>
    private static StatusValueChangeInformation? Preview(StatusChange[] changes, Combatant user, Combatant target, SelectedDataHandler selected)
    {
        if (Array.TrueForAll(changes, static change => change.consume.Length == 0))
            return null;
        var preview = new StatusValueChangeInformation();
        for (var i = 0; i < preview.minValue.Length; i++)
            preview.minValue[i] = preview.maxValue[i] = StatusChange.Counted(target, i);
        foreach (var change in changes)
            change.GetChangeInfo(preview, user, target, null, selected);
        for (var i = 0; i < preview.minValue.Length; i++)
        {
            preview.minValue[i] -= StatusChange.Counted(target, i);
            preview.maxValue[i] -= StatusChange.Counted(target, i);
        }
        preview.CheckValues();
        return preview;
    }

    private static void AddEffects(StatusChange[] changes, Combatant target, ref List<int>? apply, ref List<int>? remove)
    {
        foreach (var change in changes)
            foreach (var cast in change.effect)
                if (!cast.useType)
                    AddEffect(cast.effectID, cast.effectCast, target, ref apply, ref remove);
                else
                    foreach (var effect in Tarv.StatusEffects.data)
                        if (effect.typeID == cast.typeID)
                            AddEffect(effect.RealID, cast.effectCast, target, ref apply, ref remove);
    }

    private static void AddEffect(int id, EffectCast cast, Combatant target, ref List<int>? apply, ref List<int>? remove)
    {
        if (cast == EffectCast.None)
            return;
        var removes = cast == EffectCast.Remove || cast == EffectCast.Toggle && target.Status.IsEffectSet(id);
        var list = removes ? remove ??= [] : apply ??= [];
        if (!list.Contains(id))
            list.Add(id);
    }
}

/// <summary>Changes a status value steadily, for example to regenerate health.</summary>
public class StatusTimeChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Whether the change ignores barriers: other status values that would absorb a part of it.</summary>
    public bool ignoreBarrier;

    /// <summary>Whether each change is shown as text that flies up.</summary>
    public bool showText;
    public bool showConsole;

    /// <summary>Whether the value changes only once a second. Otherwise it changes gradually.</summary>
    public bool forcePerSecond;

    /// <summary>The change of the status value per second.</summary>
    public FloatValue value = new();

    /// <summary>Whether the status value stays unchanged while it is below <see cref="minValue"/>.</summary>
    public bool minCheck;
    public int minValue;

    /// <summary>Whether the status value stays unchanged while it is above <see cref="maxValue"/>.</summary>
    public bool maxCheck;
    public int maxValue = 9999;

    // For each combatant, the remainder that is still too small to have an effect: a change of less than 1, or a time of less than a second.
    private readonly ConditionalWeakTable<Combatant, Rest> rests = [];

    private sealed class Rest
    {
        public float Change, Time;
    }

    /// <param name="time">Seconds since the last call.</param>
    public void Tick(float time, Combatant combatant)
    {
        var (status, counted) = (combatant.Status[statusID], StatusChange.Counted(combatant, statusID));
        if (minCheck && counted < minValue || maxCheck && counted > maxValue)
            return;
        var rest = rests.GetValue(combatant, static _ => new());
        if (forcePerSecond)
        {
            rest.Time += time;
            if (rest.Time < 1)
                return;
            rest.Time--;
            time = 1;
        }
        var change = value.GetValue(combatant, combatant) * time;
        // A status value at its maximum can't grow, but it can still shrink.
        if (change > 0 && status.MaxReached())
            return;
        rest.Change += change;
        // Status values are whole numbers, so the fraction is kept until it has grown to a whole number.
        var whole = (int)rest.Change;
        if (whole == 0)
            return;
        rest.Change -= whole;
        status.AddValue(
            whole, checkDeath: true, ignoreBarrier: ignoreBarrier, showNotification: showText, showConsole: showConsole);
    }
}
