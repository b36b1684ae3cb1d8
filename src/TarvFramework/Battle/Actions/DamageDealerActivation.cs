using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// One hit by a damage dealer, such as a blade or a missile. The hit has its own battle events, beside those of its action.
/// </summary>
public class DamageDealerAction : BaseAction
{
    private readonly BaseAction baseAction;

    public DamageDealerAction(BaseAction baseAction, List<Combatant> targets, List<BattleEvent> events) : base(baseAction.User)
    {
        this.baseAction = baseAction;
        this.events = events;
        target = targets;
        CheckActionAffiliation();
    }

    /// <summary>Whether the action's user no longer has to pay for the ability or item. All hits of the action share this.</summary>
    public override bool ConsumeDone { get => baseAction.ConsumeDone; set => baseAction.ConsumeDone = value; }

    public override bool IsType(ActionType type) => false;

    public override bool CanTarget(Combatant combatant) => baseAction.CanTarget(combatant);

    public override object? GetSelectedData() => baseAction;

    protected override void ActionStartSetup() { }

    /// <summary>
    /// Performs the hit. Doesn't change the user's action state, since the user may still be performing the hit's action.
    /// </summary>
    public override void PerformAction()
    {
        RaiseBlocks();
        Tarv.Battle.Actions.AddActive(this);
        if (CanUse())
        {
            TellTargets(User!, baseAction);
            if (events is { Count: > 0 })
            {
                StartNextEvent();
                return;
            }
            if (target is { Count: > 0 })
                Calculate(target, 1, animate: true);
        }
        EventEnded();
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        baseAction.Calculate(targets, damageFactor, animate);
        results = baseAction.results;
    }

    protected override void ActionEndSetup() { }

    /// <summary>
    /// Called when a battle event of the hit has ended. After the last event, the hit is over, but the
    /// action to which it belongs may still be running.
    /// </summary>
    public override void EventEnded()
    {
        if (!EndEvents())
            return;
        Tarv.Battle.Actions.RemoveActive(this);
        Tarv.Battle.CheckBattleEnd();
        LowerBlocks();
    }

    /// <summary>Does nothing. The weapon is switched on and off by the action to which this hit belongs.</summary>
    public override void AutoActivateUserDamageDealers(bool activate) { }
}

/// <summary>What happens at each hit of a weapon that an action has switched on: sounds, objects that appear, and battle events.</summary>
public class DamageDealerActivation : BaseData
{
    /// <summary>Whether each hit plays a sound.</summary>
    public bool addAudio;

    /// <summary>
    /// Whether hits play a combatant's own sound of the type <see cref="soundTypeID"/>, instead of <see cref="audioClip"/>.
    /// </summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>
    /// Whether a hit plays the sound of the combatant who carries the weapon, instead of the sound of the action's user. The
    /// two can differ only if an event has switched the weapon on. Despite its name, this field never selects the target's
    /// sound. Used only if <see cref="useSoundType"/> is true.
    /// </summary>
    public bool targetSound;
    public SoundClip? audioClip;
    public PlayAudioSettings? audio;

    /// <summary>Whether an object appears where a hit lands, for example a spark.</summary>
    public bool addPrefab;
    public WorldObject? prefab;

    /// <summary>Whether the object that appears at a hit moves with the body that was hit.</summary>
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>
    /// Seconds until the object that appears at a hit stops emitting particles; used only if <see cref="stopParticles"/> is true.
    /// </summary>
    public float stopAfter = 1;

    /// <summary>Seconds until the object that appears at a hit is destroyed; 0 for never.</summary>
    public float after;

    /// <summary>
    /// Whether each hit plays battle events, whose steps calculate the hit's effect. Otherwise this effect is calculated immediately.
    /// </summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Sets the sound that a damage dealer plays at each hit, and the object that appears where the hit lands.</summary>
    public void Add(DamageDealer dealer, Combatant? user)
    {
        AddAudio(dealer, user);
        AddPrefab(dealer);
    }

    public void AddAudio(DamageDealer dealer, Combatant? user)
    {
        if (!addAudio)
            return;
        var settings = audio ?? new();
        if (useSoundType && targetSound)
            dealer.SetAudioType(soundTypeID, settings);
        else
            dealer.SetAudioClip(useSoundType ? user?.Animations.GetAudioClip(soundTypeID) : audioClip, settings);
    }

    public void AddPrefab(DamageDealer dealer)
    {
        if (addPrefab)
            dealer.SetPrefab(prefab, mountPrefab, after, stopParticles ? stopAfter : -1);
    }

    /// <summary>Adds the battle events of a hit to <paramref name="events"/>. Adds none if <see cref="animate"/> is false.</summary>
    public void GetAnimations(List<BattleEvent> events, Combatant user)
    {
        if (!animate)
            return;
        foreach (var entry in animation)
            entry.GetEvent(events, user);
    }
}
