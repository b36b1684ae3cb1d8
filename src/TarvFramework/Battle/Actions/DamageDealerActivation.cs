using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>One hit of a weapon that plays battle events of its own for the combatant that it met.</summary>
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

    /// <summary>Costs are paid once for all hits of an action.</summary>
    public override bool ConsumeDone { get => baseAction.ConsumeDone; set => baseAction.ConsumeDone = value; }

    public override bool IsType(ActionType type) => false;

    public override bool CanTarget(Combatant combatant) => baseAction.CanTarget(combatant);

    public override object? GetSelectedData() => baseAction;

    protected override void ActionStartSetup() { }

    /// <summary>Its user may be in the middle of the action that dealt the hit, and stays there.</summary>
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

    /// <summary>Nobody waits for it: it costs no time, and the queue isn't told.</summary>
    public override void EventEnded()
    {
        if (!EndEvents())
            return;
        Tarv.Battle.Actions.RemoveActive(this);
        Tarv.Battle.CheckBattleEnd();
        LowerBlocks();
    }

    /// <summary>The weapon stays with the action that dealt the hit.</summary>
    public override void AutoActivateUserDamageDealers(bool activate) { }
}

/// <summary>What a weapon does where it hits, while an action has it switched on.</summary>
public class DamageDealerActivation : BaseData
{
    /// <summary>Each hit makes a sound.</summary>
    public bool addAudio;

    /// <summary>Plays the combatant's own sound of a type, not <see cref="audioClip"/>.</summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>The sound is that of whoever carries the weapon, not that of the action's user.</summary>
    public bool targetSound;
    public SoundClip? audioClip;
    public PlayAudioSettings? audio;

    /// <summary>An object appears where a hit lands, as a spark.</summary>
    public bool addPrefab;
    public WorldObject? prefab;

    /// <summary>The object that appears moves with the body that was hit.</summary>
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>Seconds until the object that appears emits no more particles; only with <see cref="stopParticles"/>.</summary>
    public float stopAfter = 1;

    /// <summary>Seconds until the object that appears is destroyed; 0 means never.</summary>
    public float after;

    /// <summary>Each hit plays battle events, whose steps calculate what it does; otherwise that is calculated at once.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Hands the sound and the object of a hit to a damage dealer.</summary>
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

    /// <summary>Adds the battle events that are to be played for a hit.</summary>
    public void GetAnimations(List<BattleEvent> events, Combatant user)
    {
        if (!animate)
            return;
        foreach (var entry in animation)
            entry.GetEvent(events, user);
    }
}
