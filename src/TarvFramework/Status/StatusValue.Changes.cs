using System;
using Halden;

namespace TarvFramework;

// AddValue and SetValue take the same steps in the same order. They check whether the change is blocked, apply barriers, show texts,
// apply the limits, check for death, notify listeners, and finally check for a new level.
public partial class StatusValue
{
    /// <summary>
    /// Counts the displayed amount gradually up or down to the real one. Null before the first change,
    /// and after <see cref="InitValue"/> or <see cref="LoadGame"/> has set the amount.
    /// </summary>
    private SimpleFader? fader;
    private float counted;

    /// <returns>False if a status effect blocks the change.</returns>
    public bool AddValue(
        int add, bool isCritical = false, bool checkDeath = false, bool checkLevelUp = false, bool ignoreBarrier = false,
        bool showNotification = false, bool showConsole = false)
    {
        if (!Change(ref add, isCritical, checkDeath, checkLevelUp, ignoreBarrier, showNotification, showConsole))
            return false;
        if (showConsole && Tarv.ConsoleSettings.displayStatus)
            PrintChange(add);
        CheckBounds(checkDeath, checkLevelUp);
        return true;
    }

    /// <returns>False if a status effect blocks the change.</returns>
    public bool SetValue(
        int val, bool isCritical = false, bool checkDeath = false, bool checkLevelUp = false, bool ignoreBarrier = false,
        bool showNotification = false, bool showConsole = false)
    {
        var add = ValueHelper.Saturated((long)val - currentValue);
        if (!Change(ref add, isCritical, checkDeath, checkLevelUp, ignoreBarrier, showNotification, showConsole))
            return false;
        if (showConsole && Tarv.ConsoleSettings.displayStatus)
            OwnOrDefault.Of(Setting.ownConsoleSet, Setting.consoleSet, Tarv.ConsoleSettings.statusSetSV).Print(owner, Setting, currentValue);
        CheckBounds(checkDeath, checkLevelUp);
        return true;
    }

    /// <summary>
    /// Changes the value by <paramref name="add"/>. Barriers can absorb a part of a loss; <paramref name="add"/> is then set to the
    /// rest. Returns false if a status effect blocks the change.
    /// </summary>
    private bool Change(
        ref int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool ignoreBarrier, bool showNotification, bool showConsole)
    {
        if (!owner.Status.CanChangeStatusValue(realID, add))
        {
            ShowBlockNotification();
            return false;
        }
        if (add < 0 && !ignoreBarrier && IsConsumable())
            foreach (var barrier in Setting.barrier)
                barrier.Consume(owner, ref add, isCritical, checkDeath, checkLevelUp, showNotification, showConsole);
        if (showNotification)
            ShowNotification(add, isCritical);
        currentValue = ValueHelper.Saturated((long)currentValue + add);
        KeepCountFromKilling();
        return true;
    }

    private void PrintChange(int add)
    {
        var console = Tarv.ConsoleSettings;
        if (add > 0)
            OwnOrDefault.Of(Setting.ownConsoleIncrease, Setting.consoleIncrease, console.statusIncreaseSV).Print(owner, Setting, add);
        else if (add < 0 || !Setting.consoleIgnoreZeroDamage)
            OwnOrDefault.Of(Setting.ownConsoleDecrease, Setting.consoleDecrease, console.statusDecreaseSV).Print(owner, Setting, -add);
    }

    private void ShowNotification(int add, bool isCritical)
    {
        if (owner.Setting.blockNotificationsStatusValue)
            return;
        if (add > 0)
        {
            if (isCritical && Setting.ownCriticalRefresh)
                Show(add, Setting.useCritAddNotification, Setting.critAddText, Setting.critAddFlashHUD, Setting.critAddHUD);
            else
                Show(add, Setting.useAddNotification, Setting.addText, Setting.addFlashHUD, Setting.addHUD);
        }
        else if (isCritical && Setting.ownCriticalDamage)
        {
            if (add != 0 || !Setting.critSubIgnoreZero)
                Show(-add, Setting.useCritSubNotification, Setting.critSubText, Setting.critSubFlashHUD, Setting.critSubHUD);
        }
        else if (add != 0 || !Setting.subIgnoreZero)
            Show(-add, Setting.useSubNotification, Setting.subText, Setting.subFlashHUD, Setting.subHUD);
    }

    private void Show(int amount, bool useText, DisplayTextSettings? text, bool flashes, FadeColorSettings? flash)
    {
        if (useText)
            text?.ShowNumber(amount, owner.SpawnedObject);
        if (flashes && flash != null)
            owner.HUDStartFade(flash);
    }

    public void ShowBlockNotification()
    {
        if (owner.Setting.blockNotificationsBlocking || !owner.SpawnedObject.IsAlive())
            return;
        var (use, text) = Setting.ownBlockNotification
            ? (Setting.useBlockNotification, Setting.blockTextSettings)
            : (Tarv.BattleTexts.useBlockNotification, Tarv.BattleTexts.blockTextSettings);
        if (use)
            text?.ShowText("", owner.SpawnedObject);
    }

    /// <summary>Sets the base, the current and the displayed amount, without notifying listeners.</summary>
    public void InitValue(int val)
    {
        baseValue = currentValue = displayValue = lastCurrentValue = val;
        fader = null;
        // A consumable value such as health gets the same limits as the status value that is its maximum. Some code reads the
        // limits only from the consumable value's own definition.
        if (Maximum is { } maximum)
            (Setting.minValue, Setting.maxValue) = (maximum.Setting.minValue, maximum.Setting.maxValue);
    }

    public void SetBaseValue(int val)
    {
        baseValue = val;
        if (IsNormal())
            owner.MarkResetStatus();
    }

    public void AddBaseValue(int add) => SetBaseValue(ValueHelper.Saturated((long)baseValue + add));

    public void ResetValue(int bonus, bool checkBounds)
    {
        currentValue = ValueHelper.Saturated((long)baseValue + bonus);
        if (checkBounds)
            CheckBounds(checkDeath: true);
    }

    /// <summary>
    /// Sets the current value, kept within its limits. Listeners are notified only later, when all status values have been calculated.
    /// </summary>
    internal void Restore(int amount) => currentValue = Limit(amount, GetMinValue(), GetMaxValue());

    /// <summary>
    /// Calculates a combined value by its formula, and adds its bonus in percent. Called last, since the formula can use all other values.
    /// </summary>
    public void FinalValue(float percentBonus)
    {
        if (!IsNormal() || !Setting.combined)
            return;
        var result = (int)Tarv.Formulas.Get(Setting.combinedFormulaID).Calculate(new(Setting.initialValueCombined, owner, owner));
        currentValue = Limit(result + (int)(result * percentBonus / 100), GetMinValue(), GetMaxValue());
        KeepCountFromKilling();
        UpdateDisplay();
    }

    /// <summary>Prevents the death of a combatant who was healed just in time, but whose displayed health is still 0.</summary>
    private void KeepCountFromKilling()
    {
        if (!IsConsumable() || !IsCountedReal)
            return;
        if (Setting.deathOn == StatusValueDeathType.OnMinimum && displayValue <= GetMinValue() && currentValue > GetMinValue())
            displayValue = GetMinValue() + 1;
        else if (Setting.deathOn == StatusValueDeathType.OnMaximum && displayValue >= GetMaxValue() && currentValue < GetMaxValue())
            displayValue = GetMaxValue() - 1;
    }

    public void CheckBounds(bool checkDeath = false, bool checkLevelUp = false)
    {
        var (min, max) = Bounds;
        currentValue = Limit(currentValue, min, max);
        // Limits that depend on another status value can fall for a moment and rise again. They don't lower the base
        // value, because it wouldn't rise again with them.
        if (!IsBoundByOthers)
            baseValue = Limit(baseValue, min, max);
        if (checkDeath && IsConsumable() && Setting.deathOn != StatusValueDeathType.None)
            owner.CheckDeath();
        Announce();
        // Comes last, because a new level can use up experience. Before that, Announce has reported the whole gain to the
        // abilities and equipment that grow with this experience.
        if (checkLevelUp && (IsBaseLevel() || IsClassLevel()))
            owner.CheckLevelUp();
    }

    private (int Min, int Max) Bounds => (GetMinValue(), LeadsToLevel ? Setting.maxValue : GetMaxValue());

    private void Announce()
    {
        var change = currentValue - lastCurrentValue;
        // If a change was still due when the game was saved, the first tick after loading reports it, when listeners such as automatic status
        // effects are there again.
        if (change == 0 || owner.IsLoading)
            return;
        // Stores the new value before notifying listeners. If one of them changes the value again, this
        // change would otherwise be reported twice.
        lastCurrentValue = currentValue;
        TellChanged(change);
        UpdateDisplay();
        owner.FireChanged();
    }

    /// <summary>
    /// Subtracts the experience that a new level costs. Listeners receive a change of 0, so that
    /// abilities and equipment don't lose experience as well.
    /// </summary>
    internal void PayForLevel(int price)
    {
        var (min, max) = Bounds;
        currentValue = lastCurrentValue = Limit(currentValue - price, min, max);
        TellChanged(0);
        UpdateDisplay();
        owner.FireChanged();
    }

    private void TellChanged(int change) =>
        Changed.Tell((owner, realID, change), static (changed, news) => changed(news.owner, news.realID, news.change));

    private void UpdateDisplay()
    {
        if (!Setting.countToValue)
        {
            displayValue = currentValue;
            return;
        }
        counted = displayValue;
        fader ??= new(Setting.countInterpolate, Setting.countTime);
        fader.Start(counted, currentValue);
    }

    /// <param name="t">Seconds of real time since the last frame. The displayed amount continues to count while the game is paused.</param>
    public void Tick(float t)
    {
        if (fader is not { Fading: true })
            return;
        fader.Fade(ref counted, t);
        var shown = (int)MathF.Round(counted);
        if (shown == displayValue)
            return;
        displayValue = shown;
        if (!IsCountedReal)
        {
            owner.MarkHUDUpdate();
            return;
        }
        // Death and new levels depend on the displayed amount of this status value, not on the real one.
        CheckBounds(checkDeath: true, checkLevelUp: true);
        TellChanged(0);
        owner.FireChanged();
    }
}
