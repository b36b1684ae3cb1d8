using System;
using Halden;

namespace TarvFramework;

/// <summary>Status effects that come by themselves, with what carries this.</summary>
public class AutoEffects : BaseData
{
    /// <summary>On the combatant itself. What it adds can't be removed otherwise, what it removes can't be applied.</summary>
    public StatusEffectCast[] effect = [];

    /// <summary>On whom the combatant uses an ability or item.</summary>
    public StatusEffectCast[] attackEffect = [];

    /// <summary>On who uses an ability or item on the combatant.</summary>
    public StatusEffectCast[] defenceEffect = [];

    public bool CanApplyEffect(Combatant combatant, int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(Combatant combatant, int effectID) => throw new NotImplementedException();

    public void ChangeEffects(Combatant user, Combatant target, object? source) => throw new NotImplementedException();

    public void RemoveEffects(Combatant target, object? source) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant user, Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant user, Combatant target) => throw new NotImplementedException();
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

    public void Consume(
        Combatant combatant, ref int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool showNotification, bool showConsole) =>
        throw new NotImplementedException();

    public void ConsumePreview(Combatant combatant, ref int add, int[] statusValue) => throw new NotImplementedException();
}

/// <summary>An object that a combatant carries while it has a status effect.</summary>
public class EffectPrefab : BaseData
{
    public WorldObject? prefab;
    public MountSettings mount = new();

    /// <summary>Particles stop when the effect ends; the object itself goes later.</summary>
    public bool stopParticles;

    /// <summary>Seconds after the end of the effect.</summary>
    public float destroyAfter;

    public WorldObject? Create(Combatant combatant) => throw new NotImplementedException();

    public void Destroy(WorldObject? spawned) => throw new NotImplementedException();
}

/// <summary>What a new level brings besides higher values.</summary>
public class LevelUpBonus : BaseData
{
    /// <summary>Refills the consumable values.</summary>
    public bool recover;

    public TarvGameEvent? eventAsset;

    /// <summary>The event starts for members of the player's group alone.</summary>
    public bool onlyPlayerGroup;

    public bool onlyPlayer;
    public StatusEffectCast[] effect = [];

    public void LevelUp(Combatant combatant) => throw new NotImplementedException();
}
