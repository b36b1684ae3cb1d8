using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Base class of damage dealers and damage zones, which belong to a combatant.</summary>
public abstract class DamageBase : Script
{
    /// <summary>The owner: the combatant to whose figure the object belongs, unless another one was set. Null if there is none.</summary>
    public Combatant? Combatant
    {
        // The combatant is looked up only when needed, since objects get their combatants only after they were created.
        get => field ??= ComponentHelper.GetCombatant(WorldObject);
        set;
    }
}

/// <summary>The kind of contact that causes damage. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum DamageDealerType
{
    TriggerEnter = 0, TriggerExit = 1, TriggerStay = 2, CollisionEnter = 3, CollisionExit = 4, CollisionStay = 5, Custom = 6,
}

/// <summary>
/// Attached to a blade, a projectile or an effect: hurts the combatants whom it touches while it is
/// switched on. Usually, actions switch it on and off.
/// </summary>
[MenuPath("Tarv Framework/Battles/Damage Dealer")]
public class DamageDealer : DamageBase
{
    /// <summary>
    /// The kind of contact that causes damage. For <see cref="DamageDealerType.Custom"/>, no contact causes damage. Other
    /// code has to report hits to <see cref="CustomDamage"/>.
    /// </summary>
    public DamageDealerType type;

    /// <summary>Whether the collider grows while the damage dealer is switched on. <see cref="expand"/> says how fast.</summary>
    public bool changeCollider;

    /// <summary>
    /// How fast the collider grows, in units per second of battle time; used only if <see cref="changeCollider"/> is true.
    /// </summary>
    public float expand;

    /// <summary>
    /// Whether the damage dealer is switched on from the start, without an action of its owner. An example is fire on the ground.
    /// </summary>
    public bool alwaysOn;

    /// <summary>
    /// The owner's ability that causes the damage; used only if <see cref="alwaysOn"/> is true. If the owner doesn't know this ability
    /// when the damage dealer appears, nobody is ever hurt.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int alwaysOnAbilityID;

    /// <summary>
    /// Whether the damage dealer creates a combatant as its owner, who then counts as the attacker;
    /// used only if <see cref="alwaysOn"/> is true.
    /// </summary>
    public bool setCombatant;

    /// <summary>
    /// The faction of the combatant whom the damage dealer creates as its owner; used only if <see cref="setCombatant"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>The combatant whom the damage dealer creates as its owner; used only if <see cref="setCombatant"/> is true.</summary>
    public CombatantGroupMember? combatantSetting;
    public bool destroyAfterTime;

    /// <summary>Seconds until the damage dealer's object is destroyed; used only if <see cref="destroyAfterTime"/> is true.</summary>
    public float destroyTime;

    /// <summary>
    /// Whether the damage dealer's object is destroyed when it hits a combatant, even if the hit causes no damage. Useful for arrows.
    /// </summary>
    public bool destroyOnDamage;

    /// <summary>
    /// Whether the object is destroyed when the damage dealer touches anything except its owner, such as a wall. Has
    /// no effect while the damage dealer is switched off.
    /// </summary>
    public bool destroyOnCollision;

    // The following fields decide in which situations the owner's actions switch the damage dealer on automatically.

    /// <summary>Whether actions of the owner switch the damage dealer on automatically outside battles.</summary>
    public bool autoField;

    /// <summary>Whether actions of the owner switch the damage dealer on automatically in turn-based battles.</summary>
    public bool autoTurnBased;

    /// <summary>Whether actions of the owner switch the damage dealer on automatically in active-time battles.</summary>
    public bool autoActiveTime;

    /// <summary>Whether actions of the owner switch the damage dealer on automatically in real-time battles.</summary>
    public bool autoRealTime;

    /// <summary>Whether actions of the owner switch the damage dealer on automatically in phase battles.</summary>
    public bool autoPhase;

    /// <summary>
    /// The battles in which the owner's actions switch the damage dealer on automatically: only those on a grid
    /// ("Yes"), only those without one ("No"), or both ("Ignore").
    /// </summary>
    public Consider autoGridBattles = Consider.Ignore;

    /// <summary>Whether the damage dealer can hurt each combatant only once per action, even if it touches them several times.</summary>
    public bool oneTimeDamage;

    /// <summary>Whether the damage dealer can hurt only one combatant per action: the first whom it hits.</summary>
    public bool oneTarget;

    /// <summary>
    /// Whether hits are forgotten after <see cref="targetResetTime"/>. Until then, <see cref="oneTimeDamage"/> and
    /// <see cref="oneTarget"/> can prevent further hits.
    /// </summary>
    public bool resetTargets;

    /// <summary>
    /// Time until a hit no longer counts for <see cref="oneTimeDamage"/> and <see cref="oneTarget"/>, in seconds of battle
    /// time; used only if <see cref="resetTargets"/> is true.
    /// </summary>
    public float targetResetTime = 1;

    /// <summary>Minimum time between two hits on the same combatant, in seconds of battle time; 0 for no minimum.</summary>
    public float damageEvery;

    // The following fields decide which actions can switch the damage dealer on.

    /// <summary>Whether the owner's base attacks can switch the damage dealer on.</summary>
    public bool baseAttack;

    /// <summary>Whether the owner's counter attacks can switch the damage dealer on.</summary>
    public bool counterAttack;

    /// <summary>
    /// The abilities that can switch the damage dealer on when the owner uses them, except as base attacks or counter attacks.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] abilityID = [];

    /// <summary>The items that can switch the damage dealer on when the owner uses them.</summary>
    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] itemID = [];

    /// <summary>
    /// The damage dealer's tags. Abilities and items with one of these tags can switch it on, even if
    /// <see cref="abilityID"/> and <see cref="itemID"/> don't list them.
    /// </summary>
    public string[] activationTag = [];

    private BaseAction? action;
    private bool isActive;
    private bool isGrowing;

    /// <summary>
    /// The combatants who were hit since the damage dealer was switched on. <see cref="oneTimeDamage"/> and
    /// <see cref="oneTarget"/> use this list to prevent further hits. If <see cref="resetTargets"/> is true, a combatant
    /// is removed after <see cref="targetResetTime"/>.
    /// </summary>
    private readonly HitTimes hits = new();

    /// <summary>The combatants who can't be hurt again yet, because of <see cref="damageEvery"/>.</summary>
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

    /// <param name="action">The action that causes the damage; null when it has ended.</param>
    public void SetAction(BaseAction? action)
    {
        this.action = action;
        // A missile isn't part of a combatant's body, so only the action shows whose missile it is.
        Combatant ??= action?.User;
    }

    /// <summary>
    /// Switches the damage dealer on or off. If <see cref="alwaysOn"/> is false, it can be switched on only for an action that uses it.
    /// </summary>
    /// <param name="tags">The tags of the damage dealers that the current action uses. This damage dealer is one of them if
    /// <see cref="activationTag"/> contains any of these tags.</param>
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

    /// <summary>Sets the sound that is played at each hit: the owner's own sound of the given type.</summary>
    public void SetAudioType(int typeID, PlayAudioSettings settings) => SetAudioClip(Combatant?.Animations.GetAudioClip(typeID), settings);

    /// <summary>Sets the effect that appears where somebody is hit.</summary>
    /// <param name="destroyAfterTime">Seconds until the effect is destroyed; 0 for never.</param>
    /// <param name="emitTime">Seconds until the effect stops emitting particles; below 0 if it never does.</param>
    public void SetPrefab(WorldObject? template, bool mountPrefab, float destroyAfterTime, float emitTime)
    {
        effect = template;
        mountsEffect = mountPrefab;
        effectTime = destroyAfterTime;
        this.emitTime = emitTime;
    }

    protected override void WhenInContact(Contact contact)
    {
        // Some damage dealers hit when a contact ends. But if the contact ended only because an object was
        // destroyed or switched off, that isn't a hit.
        if (!isActive || contact.Vanished || type != TypeOf(contact) || contact.IsTakenOver)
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

    /// <summary>
    /// Makes the damage dealer hit an object, as if it had touched that object. Works only with the type
    /// <see cref="DamageDealerType.Custom"/>, while the damage dealer is switched on.
    /// </summary>
    public void CustomDamage(WorldObject hit, Vector3 position, Quaternion rotation)
    {
        if (hit.IsAlive() && isActive && type == DamageDealerType.Custom)
            Touch(hit, position, rotation);
    }

    private void Touch(WorldObject other, Vector3 position, Quaternion rotation)
    {
        // Combatants can't hurt themselves.
        if (ComponentHelper.GetCombatant(other) is { } touched ? touched == Combatant : other.Transform.Root == Transform.Root)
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
        // In the scene of a game that has ended, hits could start events that change the next game.
        return hit != null && !Tarv.Game.IsInOldScene && action!.CanTarget(hit)
            && !(oneTimeDamage && hits.Contains(hit))
            && !(oneTarget && hits.Count > 0 && !(hits.Count == 1 && hits.Contains(hit)))
            && !pauses.Contains(hit);
    }

    private void Hit(DamageZone zone, Combatant hit, Vector3 position, Quaternion rotation)
    {
        // These fields are read before the damage is done. The damage can end the action, and that clears them.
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

    /// <summary>Enlarges the collider. Nothing makes it smaller again, so this suits missiles rather than blades.</summary>
    private void Grow(float by)
    {
        switch (WorldObject.Get<Collider>())
        {
            case BoxCollider box: box.Size += new Vector3(by); return;
            case SphereCollider sphere: sphere.Radius += by; return;
            case CapsuleCollider capsule:
                capsule.Radius += by;
                capsule.Height += by;
                return;
            case not null: return;
        }
        switch (WorldObject.Get<Collider2D>())
        {
            case BoxCollider2D box: box.Size += new Vector2(by); break;
            case CircleCollider2D circle: circle.Radius += by; break;
        }
    }

    /// <summary>Remembers which combatants were hit, each for the time that was passed to <see cref="Add"/>.</summary>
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

        /// <summary>
        /// Remembers a combatant for a time, in seconds. If the combatant is already remembered, the remaining time doesn't change.
        /// </summary>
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
