using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A status effect that a combatant currently has, for example poison.</summary>
public class StatusEffect : IContent, ISaveData
{
    private StatusCondition[] condition = [];

    /// <summary>Turns or seconds until the effect ends; <see cref="StatusEffectSetting.endAfter"/> decides which.</summary>
    private float endAfter;

    private Combatant? target;

    /// <summary>Whether the effect has been applied to the combatant. Until then, no time passes for it.</summary>
    private bool applied;

    /// <summary>The objects that the effect has created on the combatant, one for each template in its settings.</summary>
    private WorldObject?[] spawnedPrefabs = [];

    public StatusEffect(int index) => Begin(index);

    /// <summary>Creates the effect from a saved game.</summary>
    public StatusEffect(DataObject data, Combatant owner)
    {
        User = target = owner;
        IsLoaded = true;
        LoadGame(data);
    }

    public StatusEffectSetting Setting { get; private set; } = null!;

    /// <summary>The combatant who has applied the effect. After loading a saved game, this is the combatant who has the effect.</summary>
    public Combatant? User { get; private set; }

    /// <summary>What keeps the effect active, for example a piece of equipment; null if the effect doesn't depend on anything.</summary>
    public object? Source { get; internal set; }

    /// <summary>Whether the effect comes from a saved game, which doesn't contain its source.</summary>
    internal bool IsLoaded { get; }

    /// <summary>Whether the effect is changing status values at the moment. These changes can cause other effects, or the same one again.</summary>
    internal bool IsChanging { get; private set; }

    private void Begin(int index)
    {
        RealID = index;
        Setting = Tarv.StatusEffects.Get(index);
        condition = Array.ConvertAll(Setting.condition, static setting => new StatusCondition(setting));
    }

    /// <summary>Applies the effect. Returns false if its chance has failed, or if something prevents it.</summary>
    public bool ApplyEffect(Combatant? user, Combatant target, StatusEffectCast? cast, bool force, object? source)
    {
        if (!force && !target.CanApplyEffect(RealID) || Setting.AutoRemove(target) || !Hits(user, target, cast))
            return false;
        Source = source;
        User = user;
        this.target = target;
        applied = true;
        Change(target, static entry => entry.OnApply());
        if (Setting.endAfter != EndAfterType.None)
            endAfter = GetDuration(user);
        if (Tarv.Battle.IsRealTime && target.Battle.InBattle && Setting is { stopMove: true, endAfter: EndAfterType.TurnStart or EndAfterType.TurnEnd, endOnAttack: false, endOnAbilities: false })
            EngineLog.WarningOnce($"The status effect \"{Setting.GetName()}\" won't end in this fight: in real time, those who can't act have no turns. Set its \"{nameof(Setting.endAfter)}\" to \"{EndAfterType.Time}\".");
        return true;
    }

    private bool Hits(Combatant? user, Combatant target, StatusEffectCast? cast)
    {
        if (cast is { ownHitChance: true })
            return cast.CheckHit(user, target);
        return !Setting.useHitChance || Setting.hitChance == null || Tarv.GameSettings.CheckRandom(Setting.hitChance.GetValue(user, target));
    }

    private float GetDuration(Combatant? user)
    {
        // If combatants apply an effect to themselves, the end of their current turn already counts as one turn
        // of the effect. An extra turn makes up for this.
        var outlastsTurn = Setting.endAfter == EndAfterType.TurnEnd && Setting.endUserExtraTurn && user == target;
        return (Setting.endAfterDuration?.GetValue(user, target) ?? 0) + (outlastsTurn ? 1 : 0);
    }

    public void ReApply(Combatant? user, StatusEffectCast? cast)
    {
        if (Setting.endAfter == EndAfterType.None || !Hits(user, target!, cast))
            return;
        if (Setting.effectRecast == EffectRecast.Add)
            endAfter += Setting.endAfterDuration?.GetValue(user, target) ?? 0;
        else if (Setting.effectRecast == EffectRecast.Reset)
            endAfter = GetDuration(user);
    }

    /// <summary>
    /// Ends the effect. If <paramref name="force"/> is false, the effect stays if something such as a piece of equipment keeps it active.
    /// </summary>
    public void RemoveEffect(Combatant target, bool force)
    {
        if (force || Source == null || target.CanRemoveEffect(RealID) || Setting.AutoRemove(target))
            StopEffect(target);
    }

    public void StopEffect(Combatant target) => target.Status.End(this);

    /// <summary>Called by the combatant's status, which limits how many effects can end because of others.</summary>
    internal void End(Combatant target)
    {
        // The effect's last change may have met the conditions that end it, so it may already have ended.
        if (!target.Status.RemoveEffect(this))
            return;
        Setting.autoEffects.RemoveEffects(target, this);
        Change(target, static entry => entry.OnRemove());
        foreach (var cast in Setting.endCast)
            cast.ChangeEffect(target, target, false, null);
        Setting.UseEndAction(target);
    }

    private bool Change(Combatant target, Predicate<StatusCondition> isDue)
    {
        var changed = false;
        IsChanging = true;
        try
        {
            foreach (var entry in condition)
                if (entry.IsChangeStatus() && isDue(entry))
                {
                    entry.SetChange(User, target);
                    changed = true;
                }
        }
        finally
        {
            IsChanging = false;
        }
        return changed;
    }

    /// <summary>
    /// Adds the effect's changes to the combatant's status values again. Called when these values are calculated from the beginning.
    /// </summary>
    public void ResetChange(Combatant target)
    {
        if (condition.Length == 0)
            return;
        foreach (var entry in condition)
            if (entry.IsChangeStatus())
                entry.ResetChange(target);
        target.MarkStatusBoundsCheck();
    }

    /// <summary>
    /// Applies the effect's changes to <paramref name="amounts"/>, the status values of a preview. Called when the preview is calculated
    /// from the beginning. The combatant's own values stay the same.
    /// </summary>
    public void ResetChange(Combatant target, int[] amounts)
    {
        foreach (var entry in condition)
            if (entry.IsChangeStatus())
                entry.ResetChange(target, amounts);
    }

    public void TurnCheck(bool turnStart)
    {
        if (target == null)
            return;
        if (turnStart ? Change(target, static entry => entry.OnTurnStart()) : Change(target, static entry => entry.OnTurnEnd()))
            target.MarkStatusBoundsCheck();
        if (Setting.endAfter != (turnStart ? EndAfterType.TurnStart : EndAfterType.TurnEnd))
            return;
        CountDown(1);
        if (endAfter <= 0 && Tarv.GameSettings.CheckRandom(Setting.endChance))
            RemoveEffect(target, false);
    }

    /// <param name="t">Seconds since the last check.</param>
    public void TimeCheck(float t)
    {
        if (!applied || target == null || Tarv.Game.Paused)
            return;
        foreach (var entry in condition)
            if (entry.OnTime())
                entry.SetAfter -= t;
        if (Change(target, static entry => entry.OnTime() && entry.SetAfter <= 0))
            target.MarkStatusBoundsCheck();
        if (Setting.endAfter != EndAfterType.Time)
            return;
        CountDown(t);
        if (endAfter <= 0)
            RemoveEffect(target, false);
    }

    private void CountDown(float step)
    {
        if (endAfter <= 0)
            return;
        endAfter -= step;
        // HUDs don't show hidden effects, so there is nothing to update.
        if (!Setting.hidden)
            target!.MarkHUDUpdate();
    }

    public bool CanChangeStatusValue(int index, int change)
    {
        foreach (var entry in condition)
            if (!entry.Setting.CanChange(index, change))
                return false;
        return true;
    }

    /// <summary>
    /// Returns how much the combatant's own status value rises when they change the same value of somebody else, in percent of
    /// that change. Returns 0 if no status effect causes this.
    /// </summary>
    public float GetEffectAbsorb(int index, int change)
    {
        foreach (var entry in condition)
            if (entry.Setting.Absorbs(index, change))
                return entry.Setting.absorbePercent;
        return 0;
    }

    public int GetStackedCount() => target?.Status.GetStackedEffectCount(RealID) ?? 0;

    public string RemainingTimeHUD(int decimals, string noTimeText)
    {
        var left = Math.Max(0, endAfter);
        return Setting.endAfter switch
        {
            EndAfterType.None => noTimeText,
            EndAfterType.Time when decimals is 1 or 2 => left.ToString(decimals == 1 ? "0.0" : "0.00", System.Globalization.CultureInfo.InvariantCulture),
            EndAfterType.Time => Culture.Text((int)left),
            _ => left.ToString("0", System.Globalization.CultureInfo.InvariantCulture),
        };
    }

    /// <summary>Creates the effect's objects on the combatant. Destroys the old ones first.</summary>
    public void AddPrefabs(Combatant c)
    {
        DestroyPrefabs();
        if (Setting.prefab.Length > 0)
            spawnedPrefabs = Array.ConvertAll(Setting.prefab, entry => entry.Create(c));
    }

    public void DestroyPrefabs()
    {
        for (var i = 0; i < spawnedPrefabs.Length; i++)
            Setting.prefab[i].Destroy(spawnedPrefabs[i]);
        spawnedPrefabs = [];
    }

    public int RealID { get; private set; } = -1;

    public int ID => RealID;

    public int TypeID => Setting.typeID;

    public IContentSimple? GetTypeContent() => Tarv.StatusEffectTypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode();

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => Setting.GetContent();

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("realID", RealID);
        data.Set("endAfter", endAfter);
        data.Set("applied", applied);
        if (condition.Length > 0)
            data.Set("condition", Array.ConvertAll(condition, static entry => entry.SaveGame()));
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        Begin(data.Get("realID", -1));
        data.Get("endAfter", ref endAfter);
        data.Get("applied", ref applied);
        var saved = data.GetFileArray("condition") ?? [];
        for (var i = 0; i < condition.Length && i < saved.Length; i++)
            condition[i].LoadGame(saved[i]);
        if (target != null)
            AddPrefabs(target);
    }
}

/// <summary>
/// Sorts status effects by their priority, lowest number first. Effects of equal priority keep their order in the project.
/// </summary>
public class StatusEffectSorter : IComparer<StatusEffect>
{
    public int Compare(StatusEffect? x, StatusEffect? y) => Order(x!, y!);

    internal static int Order(StatusEffect x, StatusEffect y) =>
        x.Setting.priority.CompareTo(y.Setting.priority) is not 0 and var order ? order : x.RealID.CompareTo(y.RealID);
}
