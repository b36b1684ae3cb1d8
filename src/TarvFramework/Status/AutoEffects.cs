using System;
using Halden;

namespace TarvFramework;

/// <summary>Status effects that are added or removed automatically, for example by a piece of equipment or by another status effect.</summary>
public class AutoEffects : BaseData
{
    /// <summary>
    /// Status effects that a combatant automatically gains or loses, for example because of worn equipment. While the cause lasts, only a
    /// change with <see cref="StatusEffectCast.force"/> can undo this.
    /// </summary>
    public StatusEffectCast[] effect = [];

    /// <summary>
    /// Status effects that the combatant's attacks, abilities and items also add to their targets or remove from them. Used only
    /// if <see cref="StatusChange.useAttackEffects"/> is true.
    /// </summary>
    public StatusEffectCast[] attackEffect = [];

    /// <summary>
    /// Status effects that others gain or lose when they use an action on the combatant, for example when they hit thorny armour. Used only
    /// if the action's <see cref="StatusChange.useDefenceEffects"/> is true.
    /// </summary>
    public StatusEffectCast[] defenceEffect = [];

    // While these settings remove an effect automatically, only a forced change can apply it. While they add
    // an effect, only a forced change can remove it.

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

/// <summary>A status value that absorbs a part of the damage to another status value.</summary>
public class BarrierStatusValue : BaseData
{
    /// <summary>The consumable status value that absorbs the damage, for example a magic shield.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much of the damage the barrier absorbs, in percent. Numbers above 100 count as 100.</summary>
    public FloatValue consumedDamage = new(100);

    /// <summary>
    /// Whether the barrier absorbs its whole share of the damage, even if less of the barrier is left. An empty barrier absorbs nothing.
    /// </summary>
    public bool fullConsume;

    /// <summary>
    /// Lets the barrier absorb its part of the damage. Afterwards, <paramref name="add"/> is the damage
    /// that is left for the protected status value.
    /// </summary>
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
        // Damage is a negative number here, so Math.Max returns the smaller damage.
        return fullConsume ? share : Math.Max(share, -potential);
    }
}

/// <summary>An object that is attached to combatants while they have a status effect.</summary>
public class EffectPrefab : BaseData
{
    public WorldObject? prefab;

    /// <summary>Where the object is placed on the combatant.</summary>
    public MountSettings mount = new();

    /// <summary>
    /// Whether the object's particles stop when the status effect ends. The object itself is destroyed after <see cref="destroyAfter"/> seconds.
    /// </summary>
    public bool stopParticles;

    /// <summary>Seconds from the end of the status effect until the attached object is destroyed.</summary>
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

/// <summary>What a new level gives a combatant, in addition to higher status values.</summary>
public class LevelUpBonus : BaseData
{
    /// <summary>Whether a new level refills the combatant's consumable values, such as health.</summary>
    public bool recover;

    /// <summary>
    /// The event that runs when a combatant reaches a new level. Its steps can refer to the
    /// combatant as the object that has started the event.
    /// </summary>
    public TarvGameEvent? eventAsset;

    /// <summary>Whether the event runs only for members of the player's group.</summary>
    public bool onlyPlayerGroup;

    /// <summary>
    /// Whether the event runs only for the leader of the player's group; used only if <see cref="onlyPlayerGroup"/> is true.
    /// </summary>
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
