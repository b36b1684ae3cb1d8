using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class DamageBase : Script
{
    public Combatant combatant = new(); // TODO starts as: read and write
}

public enum DamageDealerType
{
    TriggerEnter = 0, TriggerExit = 1, TriggerStay = 2, CollisionEnter = 3, CollisionExit = 4, CollisionStay = 5, Custom = 6,
}

public class DamageDealer : DamageBase
{
    public DamageDealerType type;
    public bool changeCollider;
    public float expand;
    public bool alwaysOn;
    [TarvEditorInfo(TarvDataType.Ability)] public int alwaysOnAbilityID;
    public bool setCombatant;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public bool destroyAfterTime;

    /// <summary>Seconds.</summary>
    public float destroyTime;
    public bool destroyOnDamage;
    public bool destroyOnCollision;
    public bool autoField;
    public bool autoTurnBased;
    public bool autoActiveTime;
    public bool autoRealTime;
    public bool autoPhase;
    public Consider autoGridBattles = Consider.Ignore;
    public bool oneTimeDamage;
    public bool oneTarget;
    public bool resetTargets;

    /// <summary>Seconds.</summary>
    public float targetResetTime = 1;

    /// <summary>Seconds.</summary>
    public float damageEvery;
    public bool baseAttack;
    public bool counterAttack;
    [TarvEditorInfo(TarvDataType.Ability)] public int[] abilityID = [];
    [TarvEditorInfo(TarvDataType.Item)] public int[] itemID = [];
    public string[] activationTag = [];
    public BaseAction? action;
    public bool damageActive;
    public Dictionary<Combatant, float> blocked = [];
    public Dictionary<Combatant, float> damageBlocked = [];
    public PlayAudioSettings? audioClip;
    public PlayAudioSettings? audioSettings;
    public bool doExpand;
    public WorldObject? prefab;
    public bool mountPrefab;
    public float destroyPrefabAfter;
    public float stopEmittingAfter = -1;
    public WorldObject? colliderComponent;
    public WorldObject? collider2DComponent;

    public void SetAction(BaseAction action) => throw new NotImplementedException();
}

public class DamageZone : DamageBase, IEventStarter
{
    public float damageFactor = 1;
    public bool blockDamage;
    public bool showBlockNotification;
    public bool playSound;
    public PlayAudioCombatant? sound;
    public TarvGameEvent? eventAsset;

    public void Damage(BaseAction action) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}
