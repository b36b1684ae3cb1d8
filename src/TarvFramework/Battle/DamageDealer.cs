using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class DamageBase : Script
{
    /// <summary>The combatant to whom the object belongs. Unless another one was set, this is the combatant of the root object.</summary>
    public Combatant? Combatant
    {
        // Found only when needed, since an object gets its combatant only after it was created.
        get => field ??= ComponentHelper.GetCombatant(Transform.Root.WorldObject);
        set;
    }
}

/// <summary>The kind of contact that causes damage. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum DamageDealerType
{
    TriggerEnter = 0, TriggerExit = 1, TriggerStay = 2, CollisionEnter = 3, CollisionExit = 4, CollisionStay = 5, Custom = 6,
}

/// <summary>A blade, a projectile or an effect that hurts those it touches, while an action has switched it on.</summary>
[MenuPath("Tarv Framework/Battles/Damage Dealer")]
public class DamageDealer : DamageBase
{
    /// <summary>
    /// When a touch causes damage: at its beginning, at its end, or all the time. With
    /// <see cref="DamageDealerType.Custom"/>, only hits that other code reports cause damage.
    /// </summary>
    public DamageDealerType type;

    /// <summary>Whether the collider grows while the damage dealer is switched on. <see cref="expand"/> says how fast.</summary>
    public bool changeCollider;

    /// <summary>How fast the collider grows, in units per second of battle time; only with <see cref="changeCollider"/>.</summary>
    public float expand;

    /// <summary>Whether the damage dealer is switched on from the start, without an action. An example is fire on the ground.</summary>
    public bool alwaysOn;

    /// <summary>The ability that causes the damage; only with <see cref="alwaysOn"/>.</summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int alwaysOnAbilityID;

    /// <summary>Whether the damage dealer creates a combatant as its owner, who then counts as the attacker.</summary>
    public bool setCombatant;

    /// <summary>The faction of the combatant whom the damage dealer creates as its owner; only with <see cref="setCombatant"/>.</summary>
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public bool destroyAfterTime;

    /// <summary>Seconds until the damage dealer's object is destroyed; only with <see cref="destroyAfterTime"/>.</summary>
    public float destroyTime;

    /// <summary>Whether the damage dealer's whole object is destroyed when it has hurt somebody. Useful for arrows.</summary>
    public bool destroyOnDamage;

    /// <summary>Whether the damage dealer's whole object is destroyed when it touches anything.</summary>
    public bool destroyOnCollision;

    // The following fields decide when actions of the owner switch the damage dealer on automatically.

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
    /// The battles in which actions switch the damage dealer on automatically: only those on a grid ("Yes"),
    /// only those without one ("No"), or both ("Ignore").
    /// </summary>
    public Consider autoGridBattles = Consider.Ignore;

    /// <summary>Whether an action can hurt each combatant only once, even if the damage dealer touches them several times.</summary>
    public bool oneTimeDamage;

    /// <summary>Whether only the first combatant who is touched is hurt.</summary>
    public bool oneTarget;

    /// <summary>
    /// Whether <see cref="oneTimeDamage"/> and <see cref="oneTarget"/> forget earlier hits after
    /// <see cref="targetResetTime"/>, so that the same combatants can be hurt again.
    /// </summary>
    public bool resetTargets;

    /// <summary>Time until the same combatant can be hurt again, in seconds of battle time; only with <see cref="resetTargets"/>.</summary>
    public float targetResetTime = 1;

    /// <summary>Minimum time between two hits on the same combatant, in seconds of battle time; 0 for no minimum.</summary>
    public float damageEvery;

    // The actions that use the damage dealer.

    /// <summary>Whether the owner's base attacks use the damage dealer.</summary>
    public bool baseAttack;

    /// <summary>Whether the owner's counter attacks use the damage dealer.</summary>
    public bool counterAttack;

    /// <summary>The owner's abilities that use the damage dealer.</summary>
    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] abilityID = [];

    /// <summary>The items whose use can switch the damage dealer on, so that it hurts those it touches.</summary>
    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] itemID = [];

    /// <summary>
    /// The damage dealer's tags. Abilities and items that name one of these use the damage dealer, even if
    /// <see cref="abilityID"/> and <see cref="itemID"/> don't list them.
    /// </summary>
    public string[] activationTag = [];

    private BaseAction? action;
    private bool isActive;
    private bool isGrowing;

    /// <summary>
    /// The combatants who were hit since the damage dealer was switched on. With
    /// <see cref="resetTargets"/>, they are forgotten after a while.
    /// </summary>
    private readonly HitTimes hits = new();

    /// <summary>The combatants who were hit too recently to be hurt again.</summary>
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

    /// <summary>Switches the damage dealer on or off. It can't be switched on for an action that doesn't use it.</summary>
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

    /// <summary>Sets the sound for hits: the combatant's own sound of the given type.</summary>
    public void SetAudioType(int typeID, PlayAudioSettings settings) => SetAudioClip(Combatant?.Animations.GetAudioClip(typeID), settings);

    /// <summary>Sets the effect that appears where somebody is hit.</summary>
    /// <param name="destroyAfterTime">Seconds until the effect is destroyed; 0 for never.</param>
    /// <param name="emitTime">Seconds until the effect emits no more particles; below 0 for never.</param>
    public void SetPrefab(WorldObject? template, bool mountPrefab, float destroyAfterTime, float emitTime)
    {
        effect = template;
        mountsEffect = mountPrefab;
        effectTime = destroyAfterTime;
        this.emitTime = emitTime;
    }

    protected override void WhenInContact(Contact contact)
    {
        // A contact that ends because the other object vanishes isn't a hit.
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

    /// <summary>Reports a hit that other code has found. Works only with <see cref="DamageDealerType.Custom"/>.</summary>
    public void CustomDamage(WorldObject hit, Vector3 position, Quaternion rotation)
    {
        if (hit.IsAlive() && isActive && type == DamageDealerType.Custom)
            Touch(hit, position, rotation);
    }

    private void Touch(WorldObject other, Vector3 position, Quaternion rotation)
    {
        var root = other.Transform.Root;
        // Combatants can't hurt themselves.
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
        // Reads these fields before the damage is done, since the hit can end the action, which clears them.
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

    /// <summary>Enlarges the collider. It doesn't shrink again, so this suits missiles rather than blades.</summary>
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

    /// <summary>Remembers which combatants were hit. <see cref="Add"/> sets for how long.</summary>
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

        /// <summary>Remembers a combatant for a time, in seconds. If the combatant is already remembered, the old time goes on.</summary>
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
