using System;
using System.Buffers;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public partial class CombatantStatus
{
    /// <summary>
    /// The combatant's status effects, sorted by priority and then by ID. Effects with the same ID
    /// stay in the order in which they were added.
    /// </summary>
    private readonly List<StatusEffect> effect = [];
    private readonly List<int> beingApplied = [];

    /// <summary>
    /// Maximum number of effects that end one inside the other, because the end of each ends the next. Also the maximum to which other
    /// effects can stack an effect that has no maximum of its own.
    /// </summary>
    private const int MaxNestedEnds = 100;

    /// <summary>Maximum number of effects that can end in one frame because others have ended.</summary>
    private const int MaxEnds = 1000;

    /// <summary>How many effects are ending at the moment, one inside the other.</summary>
    private int nestedEnds;

    /// <summary>How many effects have ended in the frame <see cref="endFrame"/>.</summary>
    private int ends;
    private int endFrame;

    /// <summary>Whether the log already says that one of the limits was reached in this frame.</summary>
    private bool isReported;

    /// <summary>How many effects have ended so far. While this number stays the same, all effects in a copy of the list are still active.</summary>
    private int endedEffects;

    public event StatusEffectChanged? StatusEffectChanged;

    /// <summary>The combatant's status effects. This isn't a copy, so the caller must not change the list.</summary>
    public List<StatusEffect> Effects => effect;

    /// <summary>
    /// Adds a status effect. If the combatant already has this effect and can't have it several times, renews it instead.
    /// <paramref name="source"/> is the cause of the effect; null if there is none.
    /// </summary>
    /// <param name="force">Whether to add the effect even if the combatant is immune to it.</param>
    /// <param name="isAutoEffect">Whether the effect is added automatically, for example by worn equipment. If such an effect is
    /// only renewed, the console shows no line about it.</param>
    public void AddEffect(
        int effectID, Combatant? user, StatusEffectCast? cast = null, bool force = false, bool isAutoEffect = false, object? source = null)
    {
        if (isBattleEnding && Tarv.StatusEffects.Get(effectID).endWithBattle || source != null && TakesOver(effectID, source))
            return;
        // While an effect is being applied, its changes can cause the same effect again. This could go on without end.
        if (IsBeingApplied(effectID))
            return;
        if (IsEffectSet(effectID) && !IsEffectStackable(effectID, user, source))
            ReApply(effectID, user, cast, isAutoEffect);
        else if (Tarv.StatusEffects.Create(effectID) is { } added && Applies(added, user, cast, force, source))
            Enter(added);
    }

    private bool Applies(StatusEffect added, Combatant? user, StatusEffectCast? cast, bool force, object? source)
    {
        beingApplied.Add(added.RealID);
        try
        {
            return added.ApplyEffect(user, owner, cast, force, source);
        }
        finally
        {
            beingApplied.Remove(added.RealID);
        }
    }

    /// <summary>
    /// Returns whether the effect is being applied at the moment. <see cref="Effects"/> doesn't contain the effect yet, but its
    /// changes to the combatant can already cause the same effect again.
    /// </summary>
    internal bool IsBeingApplied(int effectID) => beingApplied.Contains(effectID);

    /// <summary>
    /// Lets a source take over a loaded effect that it gives again, since saved games don't contain the sources of effects, such as
    /// equipment. Returns whether there was such an effect. A new one isn't needed then.
    /// </summary>
    private bool TakesOver(int effectID, object source)
    {
        StatusEffect? loaded = null;
        foreach (var applied in effect)
        {
            if (applied.RealID != effectID)
                continue;
            if (source.Equals(applied.Source))
                return false;
            // An effect that became its own source would keep itself active for ever.
            if (applied is { IsLoaded: true, Source: null } && !IsCause(applied, source))
                loaded ??= applied;
        }
        loaded?.Source = source;
        return loaded != null;
    }

    /// <summary>Returns whether <paramref name="source"/> is this status effect, or was caused by it, directly or through other effects.</summary>
    private static bool IsCause(StatusEffect cause, object? source)
    {
        while (source is StatusEffect effect && effect != cause)
            source = effect.Source;
        return source == cause;
    }

    private void Enter(StatusEffect added)
    {
        var setting = added.Setting;
        // The search begins at the end, so that the new effect comes after older ones of the same kind.
        var place = effect.Count;
        while (place > 0 && StatusEffectSorter.Order(effect[place - 1], added) > 0)
            place--;
        effect.Insert(place, added);
        setting.ShowAddText(owner);
        added.AddPrefabs(owner);
        ChangeEffectCounters(setting, +1);
        TellEffectChange(added, setting.ownConsoleApply, setting.consoleApply, Tarv.ConsoleSettings.statusApplyEffect);
    }

    /// <summary>
    /// Renews a status effect that the combatant already has. If the combatant can have the effect once from
    /// each user, only the one from this user is renewed.
    /// </summary>
    private void ReApply(int effectID, Combatant? user, StatusEffectCast? cast, bool isAutoEffect)
    {
        var applied = effect.Find(candidate => candidate.RealID == effectID
            && (candidate.Setting.stackable != EffectStacking.OncePerCombatant || candidate.User == user));
        if (applied == null)
            return;
        applied.ReApply(user, cast);
        if (!isAutoEffect)
            Print(applied, applied.Setting.ownConsoleReapply, applied.Setting.consoleReapply, Tarv.ConsoleSettings.statusReapplyEffect);
    }

    private void Print(StatusEffect about, bool own, ConsoleTextStatusEffect? ownText, ConsoleTextStatusEffect text)
    {
        if (Tarv.ConsoleSettings.displayStatus)
            OwnOrDefault.Of(own, ownText, text).Print(owner, about);
    }

    private void TellEffectChange(StatusEffect changed, bool own, ConsoleTextStatusEffect? ownText, ConsoleTextStatusEffect text)
    {
        owner.MarkResetStatus();
        Print(changed, own, ownText, text);
        StatusEffectChanged.Tell((owner, changed.RealID), static (listener, news) => listener(news.owner, news.RealID));
        owner.FireChanged();
    }

    public bool IsEffectSet(int effectID) => GetStackedEffectCount(effectID) > 0;

    public bool IsEffectStackable(int effectID, Combatant? user, object? source)
    {
        var setting = Tarv.StatusEffects.Get(effectID);
        if (setting.stackable == EffectStacking.None)
            return false;
        foreach (var applied in effect)
            if (applied.RealID == effectID && (applied.Source != null && applied.Source.Equals(source)
                || setting.stackable == EffectStacking.OncePerCombatant && applied.User == user
                || applied.IsChanging && !setting.setMaxStack))
                return false;
        var count = GetStackedEffectCount(effectID);
        if (setting.setMaxStack)
            return count < setting.maxStack;
        // Without a maximum, effects that cause themselves or each other would multiply until the game stands still.
        var isCausedByEffect = nestedEnds > 0 || source is StatusEffect;
        return !ComesFrom(effectID, source) && (!isCausedByEffect || count < MaxNestedEnds);
    }

    /// <summary>
    /// Returns whether <paramref name="source"/> is a status effect with this ID, or was caused by one, directly or through other effects.
    /// </summary>
    private static bool ComesFrom(int effectID, object? source)
    {
        while (source is StatusEffect cause)
        {
            if (cause.RealID == effectID)
                return true;
            source = cause.Source;
        }
        return false;
    }

    public int GetStackedEffectCount(int effectID)
    {
        var count = 0;
        foreach (var applied in effect)
            if (applied.RealID == effectID)
                count++;
        return count;
    }

    public bool IsEffectTypeSet(int typeID)
    {
        foreach (var applied in effect)
            if (applied.TypeID == typeID)
                return true;
        return false;
    }

    public void RemoveEffect(int effectID, bool force = false, bool single = false, object? source = null)
    {
        var setting = Tarv.StatusEffects.Get(effectID);
        var stacks = setting.stackable != EffectStacking.None;
        var chosen = effect.FindAll(applied => applied.RealID == effectID);
        if (chosen.Count > 0 && MustStay(setting))
            return;
        if (chosen.Count > 1 && (single || !stacks))
            chosen.RemoveRange(1, chosen.Count - 1);
        foreach (var applied in chosen)
            // When one effect ends, it can end others too. Those are no longer in the list.
            if (effect.Contains(applied))
                applied.RemoveEffect(owner, force || stacks && applied.Source != null && applied.Source.Equals(source));
    }

    /// <summary>
    /// Ends an effect. Its end can cause or end other effects, and these can cause this one again. If
    /// that would go on for ever, the effect stays.
    /// </summary>
    internal void End(StatusEffect ending)
    {
        if (MustStay(ending.Setting))
            return;
        nestedEnds++;
        ends++;
        try
        {
            ending.End(owner);
        }
        finally
        {
            nestedEnds--;
        }
    }

    /// <summary>Returns whether the effect has to stay, because too many effects are ending each other.</summary>
    private bool MustStay(StatusEffectSetting ending)
    {
        if (endFrame != Clock.Frame)
            (endFrame, ends, isReported) = (Clock.Frame, 0, false);
        // An effect that ends by itself has a higher limit, so that it can end even after others have reached theirs.
        if (nestedEnds < MaxNestedEnds && ends < (nestedEnds == 0 ? 2 * MaxEnds : MaxEnds))
            return false;
        if (!isReported)
            EngineLog.Error($"The status effect \"{ending.GetName()}\" would begin and end again and again, so now it stays. "
                + "Its settings contradict each other: change what causes it or what ends it, including its conditions.");
        isReported = true;
        return true;
    }

    /// <summary>Removes an effect from the list. Called by the effect when it ends.</summary>
    /// <returns>False if the effect has already ended.</returns>
    public bool RemoveEffect(StatusEffect ended)
    {
        if (!effect.Remove(ended))
            return false;
        endedEffects++;
        var setting = ended.Setting;
        setting.ShowRemoveText(owner);
        ended.DestroyPrefabs();
        ChangeEffectCounters(setting, -1);
        TellEffectChange(ended, setting.ownConsoleRemove, setting.consoleRemove, Tarv.ConsoleSettings.statusRemoveEffect);
        return true;
    }

    // The following checks go through a copy of the list, since the end of one effect can end or add others.

    public void CheckEffectsTime(float t) => ForEach(t, static (applied, t) => applied.TimeCheck(t));

    public void CheckEffectsTurn(bool turnStart) => ForEach(turnStart, static (applied, turnStart) => applied.TurnCheck(turnStart));

    private void ForEach<T>(T what, Action<StatusEffect, T> check)
    {
        var count = effect.Count;
        if (count == 0)
            return;
        // Called every frame of a fight, so the copy comes from a pool to avoid garbage.
        var (copy, endedBefore) = (ArrayPool<StatusEffect>.Shared.Rent(count), endedEffects);
        effect.CopyTo(copy);
        try
        {
            foreach (var applied in copy.AsSpan(0, count))
                if (endedEffects == endedBefore || effect.Contains(applied))
                    check(applied, what);
        }
        finally
        {
            ArrayPool<StatusEffect>.Shared.Return(copy, clearArray: true);
        }
    }

    /// <summary>
    /// Whether the effects that end with the battle are being removed. Meanwhile, no such
    /// effects can be added, since they would stay after the battle.
    /// </summary>
    private bool isBattleEnding;

    public void EndBattle()
    {
        isBattleEnding = true;
        try
        {
            End(static setting => setting.endWithBattle);
        }
        finally
        {
            isBattleEnding = false;
        }
    }

    public void CheckEffectEndAttack() => End(static setting => setting.endOnAttack);

    public void CheckEffectEndAbility(int abilityID, int typeID) => End(setting => setting.EndOnAbility(abilityID, typeID));

    public void CheckEffectEndItem(int itemID, int typeID) => End(setting => setting.EndOnItem(itemID, typeID));

    public void CheckEffectEndDeath() => End(static setting => setting.endOnDeath);

    private void End(Predicate<StatusEffectSetting> ends)
    {
        foreach (var applied in effect.FindAll(applied => ends(applied.Setting)))
            if (effect.Contains(applied))
                applied.RemoveEffect(owner, false);
    }

    /// <summary>Creates the objects in the scene that belong to the combatant's status effects, for example flames.</summary>
    public void AddComponents()
    {
        foreach (var applied in effect)
            applied.AddPrefabs(owner);
    }

    public void SetStartEffects() =>
        ForEach(owner, static (applied, owner) => applied.Setting.autoEffects.ChangeEffects(owner, owner, applied));

    public bool CanApplyEffect(int effectID)
    {
        foreach (var applied in effect)
            if (!applied.Setting.autoEffects.CanApplyEffect(owner, effectID))
                return false;
        return true;
    }

    public bool CanRemoveEffect(int effectID)
    {
        foreach (var applied in effect)
            if (!applied.Setting.autoEffects.CanRemoveEffect(owner, effectID))
                return false;
        return true;
    }

    public void UseAttackEffects(Combatant target) =>
        ForEach((owner, target), static (applied, sides) => applied.Setting.autoEffects.UseAttackEffects(sides.owner, sides.target));

    public void UseDefenceEffects(Combatant target) =>
        ForEach((owner, target), static (applied, sides) => applied.Setting.autoEffects.UseDefenceEffects(sides.owner, sides.target));

    public bool CanChangeStatusValue(int index, int change)
    {
        foreach (var applied in effect)
            if (!applied.CanChangeStatusValue(index, change))
                return false;
        return true;
    }

    /// <summary>
    /// When the combatant changes a target's status value, status effects can give the combatant a share of that
    /// change. Returns this share in percent; 0 for none.
    /// </summary>
    public float GetEffectAbsorb(int index, int change)
    {
        foreach (var applied in effect)
            if (applied.GetEffectAbsorb(index, change) is not 0 and var absorb)
                return absorb;
        return 0;
    }

    public int GetHUDEffectsCount()
    {
        var count = 0;
        foreach (var applied in effect)
            if (!applied.Setting.hidden)
                count++;
        return count;
    }

    /// <summary>
    /// Returns a new list of the effects that aren't hidden, optionally only those of certain types. If
    /// combineStacked is true, each stacked effect appears only once.
    /// </summary>
    public List<StatusEffect> GetHUDEffects(bool combineStacked, List<int>? types = null)
    {
        List<StatusEffect> shown = [];
        foreach (var applied in effect)
            if (!applied.Setting.hidden && types?.Contains(applied.TypeID) != false
                && !(combineStacked && shown.Exists(other => other.RealID == applied.RealID)))
                shown.Add(applied);
        return shown;
    }

    public void GetAnimationSettings(List<AnimationSetting> list)
    {
        foreach (var applied in effect)
        {
            if (applied.Setting.ownAnimsBattle && owner.Battle.InBattle)
                list.Add(Tarv.Animations.Get(applied.Setting.animationBattleID));
            if (applied.Setting.ownAnims)
                list.Add(Tarv.Animations.Get(applied.Setting.animationID));
        }
    }

    /// <summary>
    /// Returns, for each attack attribute such as "Element", the index of the sub-attribute that the combatant's status
    /// effects select, such as "Fire"; −1 if they select none.
    /// </summary>
    public int[] GetEffectAttackAttributes()
    {
        var kinds = PerEntry.Of(TarvDataType.AttackAttributes, -1);
        foreach (var applied in effect)
            for (var i = 0; i < kinds.Length && i < applied.Setting.setAttackAttribute.Length; i++)
                if (kinds[i] == -1 && applied.Setting.setAttackAttribute[i].setAttribute)
                    kinds[i] = applied.Setting.setAttackAttribute[i].attribute;
        return kinds;
    }
}
