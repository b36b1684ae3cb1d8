using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class DamageBase : Script
{
    /// <summary>The owner: whoever the object's root belongs to, unless it was set.</summary>
    public Combatant? Combatant
    {
        // Combatants come to their objects after these have been made.
        get => field ??= ComponentHelper.GetCombatant(Transform.Root.WorldObject);
        set;
    }
}

/// <summary>The contact that deals damage. Stored by number.</summary>
public enum DamageDealerType
{
    TriggerEnter = 0, TriggerExit = 1, TriggerStay = 2, CollisionEnter = 3, CollisionExit = 4, CollisionStay = 5, Custom = 6,
}

/// <summary>A blade, a projectile or an effect that hits whom it touches, while an action has it switched on.</summary>
[MenuPath("Tarv Framework/Battles/Damage Dealer")]
public class DamageDealer : DamageBase
{
    /// <summary>Which contact hurts: the beginning of a touch, its end, or each moment of it; by triggers or by solid colliders.</summary>
    public DamageDealerType type;

    /// <summary>While the damage dealer hurts, its collider grows, by <see cref="expand"/>.</summary>
    public bool changeCollider;

    /// <summary>How fast the collider grows, in units per second of battle time; only with <see cref="changeCollider"/>.</summary>
    public float expand;

    /// <summary>The damage dealer hurts from the start, without an action, as fire on the ground does.</summary>
    public bool alwaysOn;

    /// <summary>The ability with which it hurts from the start; only with <see cref="alwaysOn"/>.</summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int alwaysOnAbilityID;

    /// <summary>The damage dealer makes the combatant himself who counts as its owner.</summary>
    public bool setCombatant;

    /// <summary>The faction of that owner; only with <see cref="setCombatant"/>.</summary>
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public bool destroyAfterTime;

    /// <summary>Seconds until the damage dealer's object is destroyed.</summary>
    public float destroyTime;

    /// <summary>The damage dealer's whole object is destroyed when it has hurt somebody, as an arrow.</summary>
    public bool destroyOnDamage;

    /// <summary>The damage dealer's whole object is destroyed when it touches anything.</summary>
    public bool destroyOnCollision;

    // In which modes the user's actions activate the dealer by themselves.

    /// <summary>Outside battles, actions of its owner switch the damage dealer on by themselves.</summary>
    public bool autoField;

    /// <summary>In turn-based battles, actions of its owner switch the damage dealer on by themselves.</summary>
    public bool autoTurnBased;

    /// <summary>In active-time battles, actions of its owner switch the damage dealer on by themselves.</summary>
    public bool autoActiveTime;

    /// <summary>In real-time battles, actions of its owner switch the damage dealer on by themselves.</summary>
    public bool autoRealTime;

    /// <summary>In phase battles, actions of its owner switch the damage dealer on by themselves.</summary>
    public bool autoPhase;

    /// <summary>Whether actions switch it on only in battles on a grid ("Yes"), only in those without one ("No"), or in all.</summary>
    public Consider autoGridBattles = Consider.Ignore;

    /// <summary>Each combatant is hurt only once by an action, as by the stroke of a sword.</summary>
    public bool oneTimeDamage;

    /// <summary>Only the first combatant whom it touches is hurt.</summary>
    public bool oneTarget;

    /// <summary>Who was hurt can be hurt again after <see cref="targetResetTime"/>.</summary>
    public bool resetTargets;

    /// <summary>Seconds of battle time until the same combatant can be hurt again; only with <see cref="resetTargets"/>.</summary>
    public float targetResetTime = 1;

    /// <summary>Seconds of battle time from one hit on a combatant to the next while they touch.</summary>
    public float damageEvery;

    // Whose actions the dealer takes.

    /// <summary>Base attacks of its owner hurt with it.</summary>
    public bool baseAttack;

    /// <summary>Counter attacks of its owner hurt with it.</summary>
    public bool counterAttack;

    /// <summary>The abilities of its owner that hurt with it.</summary>
    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] abilityID = [];

    /// <summary>The items that hurt with it when its owner uses them.</summary>
    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] itemID = [];

    /// <summary>Actions that name one of these tags make it hurt, too.</summary>
    public string[] activationTag = [];

    private BaseAction? action;
    private bool isActive;
    private bool isGrowing;

    /// <summary>Who was hit in this activation, and who was hit too short a time ago.</summary>
    private readonly HitTimes hits = new();
    private readonly HitTimes pauses = new();
    private SoundClip? sound;
    private PlayAudioSettings? soundSettings;
    private WorldObject? effect;
    private bool mountsEffect;
    private float effectTime;
    private float emitTime = -1;

    protected override void WhenStarted()
    {
        if (destroyAfterTime)
            HaldenWrapper.Destroy(WorldObject, destroyTime);
        if (!alwaysOn)
            return;
        if (setCombatant && combatantSetting != null)
            MakeOwner(combatantSetting);
        if (Combatant is not { } owner)
            return;
        if (owner.Abilities.GetUseable(alwaysOnAbilityID) is { } ability)
        {
            SetAction(new AbilityAction(owner, ability));
            action!.GetDamageDealerActivation()?.Add(this, owner);
        }
        SetDamageActive(true);
    }

    private void MakeOwner(CombatantGroupMember setting)
    {
        if (setting.Create(new Group(factionID)) is not { } owner)
            return;
        owner.SetSpawnedObjectSimple(WorldObject);
        owner.Battle.StartBattle();
        Combatant = owner;
    }

    /// <param name="action">Whose hits are dealt; none at its end.</param>
    public void SetAction(BaseAction? action)
    {
        this.action = action;
        // A missile flies by itself, and belongs to nobody before.
        Combatant ??= action?.User;
    }

    /// <summary>Opens or closes the time in which contacts hit. An action that doesn't use this dealer leaves it closed.</summary>
    public void SetDamageActive(bool active, IReadOnlyList<string>? tags = null)
    {
        isActive = isGrowing = active && (alwaysOn || action != null && (IsNamed(tags) || action.CheckDamageDealer(this)));
        if (isActive)
            return;
        hits.Clear();
        pauses.Clear();
        (effect, sound, soundSettings) = (null, null, null);
    }

    private bool IsNamed(IReadOnlyList<string>? tags)
    {
        for (var i = 0; i < tags?.Count; i++)
            if (Array.IndexOf(activationTag, tags[i]) >= 0)
                return true;
        return false;
    }

    public void SetAudioClip(SoundClip? clip, PlayAudioSettings settings) => (sound, soundSettings) = (clip, settings);

    /// <summary>The owner's sound of a type.</summary>
    public void SetAudioType(int typeID, PlayAudioSettings settings) => SetAudioClip(Combatant?.Animations.GetAudioClip(typeID), settings);

    /// <summary>The effect that appears where somebody is hit.</summary>
    /// <param name="destroyAfterTime">Seconds; 0 for never.</param>
    /// <param name="emitTime">Seconds until it emits nothing more; below 0 for never.</param>
    public void SetPrefab(WorldObject? template, bool mountPrefab, float destroyAfterTime, float emitTime) =>
        (effect, mountsEffect, effectTime, this.emitTime) = (template, mountPrefab, destroyAfterTime, emitTime);

    protected override void WhenInContact(Contact contact)
    {
        // Who vanishes isn't hit.
        if (!isActive || contact.Vanished || type != TypeOf(contact))
            return;
        var other = contact.OtherObject;
        var position = contact.Points is [var point, ..] ? point : other.Transform.Position;
        Touch(other, position, other.Transform.Rotation);
    }

    private static DamageDealerType TypeOf(Contact contact) => (contact.Phase, contact.IsTrigger) switch
    {
        (ContactPhase.Enter, true) => DamageDealerType.TriggerEnter,
        (ContactPhase.Exit, true) => DamageDealerType.TriggerExit,
        (ContactPhase.Stay, true) => DamageDealerType.TriggerStay,
        (ContactPhase.Enter, false) => DamageDealerType.CollisionEnter,
        (ContactPhase.Exit, false) => DamageDealerType.CollisionExit,
        _ => DamageDealerType.CollisionStay,
    };

    /// <summary>A hit that other code has found.</summary>
    public void CustomDamage(WorldObject hit, Vector3 position, Quaternion rotation)
    {
        if (hit.IsAlive() && isActive && type == DamageDealerType.Custom)
            Touch(hit, position, rotation);
    }

    private void Touch(WorldObject other, Vector3 position, Quaternion rotation)
    {
        var root = other.Transform.Root;
        // Nobody cuts himself.
        if (root == Transform.Root || Combatant?.SpawnedObject is { } bearer && bearer.IsAlive() && root == bearer.Transform.Root)
            return;
        if (CanHit(other, out var zone, out var hit))
            Hit(zone, hit, position, rotation);
        if (destroyOnCollision)
            HaldenWrapper.Destroy(WorldObject);
    }

    private bool CanHit(WorldObject other, [NotNullWhen(true)] out DamageZone? zone, [NotNullWhen(true)] out Combatant? hit)
    {
        zone = action == null ? null : other.Get<DamageZone>();
        hit = zone.Alive()?.Combatant;
        return hit != null && action!.CanTarget(hit)
            && !(oneTimeDamage && hits.Contains(hit))
            && !(oneTarget && hits.Count > 0 && !(hits.Count == 1 && hits.Contains(hit)))
            && !pauses.Contains(hit);
    }

    private void Hit(DamageZone zone, Combatant hit, Vector3 position, Quaternion rotation)
    {
        // The hit can end the action, and with it this activation.
        var (shown, heard, settings) = (effect, sound, soundSettings);
        zone.Damage(action!);
        if (shown.IsAlive())
            ShowEffect(shown, zone.Transform, position, rotation);
        if (heard.IsAlive())
            (settings ?? new()).PlayAudio(zone.WorldObject, heard);
        if (isActive)
        {
            hits.Add(hit, resetTargets ? targetResetTime : float.PositiveInfinity);
            if (damageEvery != 0)
                pauses.Add(hit, damageEvery);
        }
        if (destroyOnDamage)
            HaldenWrapper.Destroy(WorldObject);
    }

    private void ShowEffect(WorldObject template, Transform zone, Vector3 position, Quaternion rotation)
    {
        var shown = HaldenWrapper.Instantiate(template, position, rotation);
        if (emitTime >= 0)
            ComponentHelper.EmitParticlesAfter(shown, false, emitTime);
        if (effectTime > 0)
            HaldenWrapper.Destroy(shown, effectTime);
        if (mountsEffect)
            shown.Transform.Parent = zone;
    }

    protected override void EveryFrame()
    {
        if (hits.Count == 0 && pauses.Count == 0 && !(changeCollider && isGrowing))
            return;
        var delta = Tarv.Game.DeltaBattleTime;
        if (damageEvery > 0)
            pauses.CountDown(delta);
        if (resetTargets)
            hits.CountDown(delta);
        if (changeCollider && isGrowing)
            Grow(expand * delta);
    }

    /// <summary>Stays grown, so it suits missiles rather than blades.</summary>
    private void Grow(float by)
    {
        switch (WorldObject.Get<Collider>())
        {
            case BoxCollider box: box.Size += new Vector3(by); return;
            case SphereCollider sphere: sphere.Radius += by; return;
            case CapsuleCollider capsule: (capsule.Radius, capsule.Height) = (capsule.Radius + by, capsule.Height + by); return;
            case not null: return;
        }
        switch (WorldObject.Get<Collider2D>())
        {
            case BoxCollider2D box: box.Size += new Vector2(by); break;
            case CircleCollider2D circle: circle.Radius += by; break;
        }
    }

    /// <summary>Combatants with the battle time for which they are remembered; each once.</summary>
    private sealed class HitTimes
    {
        private readonly List<(Combatant Combatant, float Time)> entries = [];

        public int Count => entries.Count;

        public void Clear() => entries.Clear();

        public bool Contains(Combatant combatant)
        {
            foreach (var entry in entries)
                if (entry.Combatant == combatant)
                    return true;
            return false;
        }

        /// <summary>Who is remembered already keeps its time.</summary>
        public void Add(Combatant combatant, float time)
        {
            if (!Contains(combatant))
                entries.Add((combatant, time));
        }

        public void CountDown(float delta)
        {
            for (var i = entries.Count - 1; i >= 0; i--)
            {
                var (combatant, time) = entries[i];
                if (time > delta)
                    entries[i] = (combatant, time - delta);
                else
                    entries.RemoveAt(i);
            }
        }
    }
}
