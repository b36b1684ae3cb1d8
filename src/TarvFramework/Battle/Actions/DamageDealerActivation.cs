using System;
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

    public override void PerformAction() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() { }

    public override void EventEnded() => throw new NotImplementedException();

    public override void AutoActivateUserDamageDealers(bool activate) { }
}

public class DamageDealerActivation : BaseData
{
    public bool addAudio;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public bool targetSound;
    public SoundClip? audioClip;
    public PlayAudioSettings? audio;
    public bool addPrefab;
    public WorldObject? prefab;
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>Seconds.</summary>
    public float stopAfter = 1;

    /// <summary>Seconds.</summary>
    public float after;
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Hands the sound and the object of a hit to a damage dealer.</summary>
    public void Add(DamageDealer dealer, Combatant user) => throw new NotImplementedException();

    public void AddAudio(DamageDealer dealer, Combatant? user) => throw new NotImplementedException();

    public void AddPrefab(DamageDealer dealer) => throw new NotImplementedException();

    /// <summary>Adds the battle events that are to be played for a hit.</summary>
    public void GetAnimations(List<BattleEvent> events, Combatant user) => throw new NotImplementedException();
}
