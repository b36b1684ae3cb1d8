using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>On the player in a duel: tells his <see cref="Answer"/> what happens, and the framework what comes of it. Only to who has answered do opponents lie open.</summary>
public class Watchfulness : Script
{
    private readonly Answer answer = new();
    private readonly Reminder reminder = new();
    private List<BladeContact> opponents = [];

    private BladeContact? striker;

    /// <summary>Whose blow is on its way.</summary>
    public WorldObject? Striker => striker.Alive()?.WorldObject;

    protected override void WhenStarted() => opponents = World.Current.FindAll<BladeContact>().FindAll(other => other.WorldObject != WorldObject);

    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true, Status: var status })
            return;
        striker = opponents.Find(Strikes);
        // The first lesson is about the guard alone.
        var leaps = !Learns && status.IsEffectSet((int)StatusEffectID.SideStep);
        var feet = WorldObject.Get<CNCameraRelativeSetup>();
        var walks = !Learns && feet?.IsLedAside == true;
        var threat = !striker.IsAlive() ? Threat.None : striker.Blow is { CanBeStopped: true } ? Threat.ForGuard : Threat.ForStep;
        var slip = answer.Tick(Clock.Delta, threat, status.IsEffectSet((int)StatusEffectID.Guard), leaps, walks);
        // Whom it has hit can't walk.
        if (feet?.IsLedStraight == true && !status.StopMovement)
            answer.StayInLine();
        if (!Learns)
            reminder.Notice(slip);
        Show();
    }

    /// <summary>He leaps because he must, for which everybody has breath.</summary>
    public bool MustLeap => answer.AsksForLeap;

    private static bool Learns => Tarv.Game.Variables.GetBool(GameVariables.Learns);

    private static bool Strikes(BladeContact opponent) =>
        opponent.IsAlive() && ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false } fighter && fighter.Status.IsEffectSet((int)StatusEffectID.Committed);

    /// <summary>A blow has reached him; or his cut bites, which uses up what he has won.</summary>
    public void LoseAnswer()
    {
        answer.Lose();
        Show();
    }

    /// <summary>He draws a cut.</summary>
    public void Cuts() => answer.Cut();

    /// <summary>Before he has caught his breath, or not aside.</summary>
    public void LeapsForNothing(bool isAside) => answer.Guess(isAside);

    private void Show()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Status: var status } fighter)
            return;
        // Whoever learns to guard may do so as often as he likes.
        var isAnswered = answer.IsGiven || Learns && status.IsEffectSet((int)StatusEffectID.Guard);
        fighter.Put(StatusEffectID.Unanswered, !isAnswered);
    }
}
