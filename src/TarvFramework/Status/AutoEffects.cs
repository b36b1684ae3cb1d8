using System;
using Halden;

namespace TarvFramework;

/// <summary>Status effects that come by themselves, with what carries this.</summary>
public class AutoEffects : BaseData
{
    /// <summary>
    /// Effects on the combatant himself, for as long as he carries this. What it adds can't be removed otherwise; what it
    /// removes can't be applied.
    /// </summary>
    public StatusEffectCast[] effect = [];

    /// <summary>
    /// Effects on whom the combatant strikes, or uses an ability or item on, as a burning blade has. Only where that change has
    /// <see cref="StatusChange.useAttackEffects"/>.
    /// </summary>
    public StatusEffectCast[] attackEffect = [];

    /// <summary>
    /// Effects on whoever strikes the combatant, or uses an ability or item on him. Only where that change has
    /// <see cref="StatusChange.useDefenceEffects"/>.
    /// </summary>
    public StatusEffectCast[] defenceEffect = [];

    // Whoever carries the cure of an effect is immune to it, and what is cast anew all the time can't be cured.

    public bool CanApplyEffect(Combatant combatant, int effectID) => !Casts(EffectCast.Remove, effectID, combatant);

    public bool CanRemoveEffect(Combatant combatant, int effectID) => !Casts(EffectCast.Add, effectID, combatant);

    private bool Casts(EffectCast kind, int effectID, Combatant combatant)
    {
        foreach (var cast in effect)
            if (cast.effectCast == kind && cast.Means(effectID) && cast.CheckRequirements(combatant, combatant))
                return true;
        return false;
    }

    public void ChangeEffects(Combatant user, Combatant target, object? source)
    {
        foreach (var cast in effect)
            cast.ChangeEffect(user, target, true, source);
    }

    public void RemoveEffects(Combatant target, object? source)
    {
        foreach (var cast in effect)
            cast.RemoveEffect(target, source);
    }

    public void UseAttackEffects(Combatant user, Combatant target)
    {
        foreach (var cast in attackEffect)
            cast.ChangeEffect(user, target, false, null);
    }

    public void UseDefenceEffects(Combatant user, Combatant target)
    {
        foreach (var cast in defenceEffect)
            cast.ChangeEffect(user, target, false, null);
    }
}

/// <summary>A status value that soaks up part of the damage aimed at another one.</summary>
public class BarrierStatusValue : BaseData
{
    /// <summary>The consumable status value that serves as the barrier.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Percent of the damage that the barrier takes; above 100 counts as 100.</summary>
    public FloatValue consumedDamage = new(100);

    /// <summary>The barrier takes its whole share, even beyond what it has left.</summary>
    public bool fullConsume;

    /// <summary>Takes its share of damage to another value; the amount is what remains of it.</summary>
    public void Consume(
        Combatant combatant, ref int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool showNotification, bool showConsole)
    {
        var share = GetShare(combatant, add);
        if (share == 0)
            return;
        combatant.Status[statusID].AddValue(share, isCritical, checkDeath, checkLevelUp, showNotification: showNotification, showConsole: showConsole);
        add -= share;
    }

    public void ConsumePreview(Combatant combatant, ref int add, int[] statusValue)
    {
        var share = GetShare(combatant, add);
        if (share == 0)
            return;
        combatant.Status[statusID].AddValuePreview(share, statusValue, false);
        add -= share;
    }

    private int GetShare(Combatant combatant, int add)
    {
        var potential = combatant.Status[statusID].GetConsumePotential();
        var percent = Math.Min(100, consumedDamage.GetValue(combatant, combatant));
        if (potential < 1 || percent <= 0)
            return 0;
        var share = (int)(percent * add / 100);
        // Damage is negative: the greater number takes less.
        return fullConsume ? share : Math.Max(share, -potential);
    }
}

/// <summary>An object that a combatant carries while it has a status effect.</summary>
public class EffectPrefab : BaseData
{
    public WorldObject? prefab;

    /// <summary>Where it sits on the combatant.</summary>
    public MountSettings mount = new();

    /// <summary>Its particles stop when the effect ends, and the object goes <see cref="destroyAfter"/> later.</summary>
    public bool stopParticles;

    /// <summary>Seconds from the end of the effect until the object goes.</summary>
    public float destroyAfter;

    public WorldObject? Create(Combatant combatant)
    {
        if (!prefab.IsAlive() || !combatant.SpawnedObject.IsAlive())
            return null;
        var spawned = HaldenWrapper.Instantiate(prefab);
        mount.MountTo(combatant.SpawnedObject.Transform, spawned.Transform);
        return spawned;
    }

    public void Destroy(WorldObject? spawned)
    {
        if (!spawned.IsAlive())
            return;
        if (stopParticles)
            ComponentHelper.EmitParticles(spawned, false);
        HaldenWrapper.Destroy(spawned, Math.Max(0, destroyAfter));
    }
}

/// <summary>What a new level brings besides higher values.</summary>
public class LevelUpBonus : BaseData
{
    /// <summary>Refills the combatant's consumable values, as his health, at the new level.</summary>
    public bool recover;

    /// <summary>The event that runs when he reaches the new level, with the combatant as its starting object.</summary>
    public TarvGameEvent? eventAsset;

    /// <summary>The event starts for members of the player's group alone.</summary>
    public bool onlyPlayerGroup;

    /// <summary>With <see cref="onlyPlayerGroup"/>: only for the group's leader.</summary>
    public bool onlyPlayer;
    public StatusEffectCast[] effect = [];

    public void LevelUp(Combatant combatant)
    {
        if (recover)
            combatant.Status.Regenerate(false);
        foreach (var cast in effect)
            cast.ChangeEffect(combatant, combatant, false, null);
        if (eventAsset.IsAlive() && (!onlyPlayerGroup || combatant.IsPlayerControlled() && (!onlyPlayer || combatant.IsLeader)))
            Tarv.Core.RootObject!.Add<GameEventTicker>().StartEvent(eventAsset, null, combatant, null, inPause: false);
    }
}
