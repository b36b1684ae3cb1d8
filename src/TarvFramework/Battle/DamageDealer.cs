using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class DamageBase : Script
{
    /// <summary>The owner.</summary>
    public Combatant? Combatant { get; set; }
}

/// <summary>The contact that deals damage. Stored by number.</summary>
public enum DamageDealerType
{
    TriggerEnter = 0, TriggerExit = 1, TriggerStay = 2, CollisionEnter = 3, CollisionExit = 4, CollisionStay = 5, Custom = 6,
}

/// <summary>A blade, a projectile or an effect that hits whom it touches, while an action has it switched on.</summary>
public class DamageDealer : DamageBase
{
    public DamageDealerType type;

    /// <summary>The collider grows while the dealer is active.</summary>
    public bool changeCollider;

    /// <summary>Units per second of battle time.</summary>
    public float expand;

    /// <summary>Deals damage from the start, with an ability of its owner.</summary>
    public bool alwaysOn;
    [TarvEditorInfo(TarvDataType.Ability)] public int alwaysOnAbilityID;

    /// <summary>It makes that owner itself.</summary>
    public bool setCombatant;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public bool destroyAfterTime;

    /// <summary>Seconds.</summary>
    public float destroyTime;

    /// <summary>The dealer's whole object.</summary>
    public bool destroyOnDamage;

    /// <summary>With every contact, damage or not.</summary>
    public bool destroyOnCollision;

    // In which modes the user's actions activate the dealer by themselves.
    public bool autoField;
    public bool autoTurnBased;
    public bool autoActiveTime;
    public bool autoRealTime;
    public bool autoPhase;
    public Consider autoGridBattles = Consider.Ignore;

    /// <summary>Each combatant is hit once in an activation, or until its entry expires.</summary>
    public bool oneTimeDamage;

    /// <summary>Only the first combatant that is hit.</summary>
    public bool oneTarget;

    /// <summary>Who was hit can be hit again after a while.</summary>
    public bool resetTargets;

    /// <summary>Seconds of battle time.</summary>
    public float targetResetTime = 1;

    /// <summary>Seconds of battle time between two hits on the same combatant.</summary>
    public float damageEvery;

    // Whose actions the dealer takes.
    public bool baseAttack;
    public bool counterAttack;
    [TarvEditorInfo(TarvDataType.Ability)] public int[] abilityID = [];
    [TarvEditorInfo(TarvDataType.Item)] public int[] itemID = [];

    /// <summary>Also activations that name one of these.</summary>
    public string[] activationTag = [];

    /// <param name="action">Whose hits are dealt; none at its end.</param>
    public void SetAction(BaseAction? action) => throw new NotImplementedException();

    public void SetDamageActive(bool active, IReadOnlyList<string>? tags) => throw new NotImplementedException();

    public void SetAudioClip(SoundClip? clip, PlayAudioSettings settings) => throw new NotImplementedException();

    /// <summary>The owner's sound of a type.</summary>
    public void SetAudioType(int typeID, PlayAudioSettings settings) => throw new NotImplementedException();

    /// <summary>The effect that appears where somebody is hit.</summary>
    /// <param name="emitTime">Seconds until it emits nothing more; below 0 for never.</param>
    public void SetPrefab(WorldObject? template, bool mountPrefab, float destroyAfterTime, float emitTime) => throw new NotImplementedException();

    /// <summary>A hit that other code has found.</summary>
    public void CustomDamage(WorldObject hit, Vector3 position, Vector3 rotation) => throw new NotImplementedException();
}

/// <summary>A part of a combatant's body that can be hit.</summary>
public class DamageZone : DamageBase, IEventStarter
{
    /// <summary>Of the damage that hits here.</summary>
    public float damageFactor = 1;

    /// <summary>The zone takes none.</summary>
    public bool blockDamage;
    public bool showBlockNotification;
    public bool playSound;
    public PlayAudioCombatant? sound;

    /// <summary>Started by every hit.</summary>
    public TarvGameEvent? eventAsset;

    public WorldObject? StarterObject => WorldObject;

    public void Damage(BaseAction action) => throw new NotImplementedException();

    public void EventEnded() { }

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() { }
}
