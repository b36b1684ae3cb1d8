using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player in a duel: watches how he defends himself against each blow. Only the right defence lets him hit the opponent.
/// </summary>
public class Watchfulness : Script
{
    private readonly Answer answer = new();
    private readonly Reminder reminder = new();
    private List<BladeContact> opponents = [];

    private BladeContact? striker;

    /// <summary>The opponent whose blow is on its way; null if there is none.</summary>
    public WorldObject? Striker => striker.Alive()?.WorldObject;

    protected override void WhenStarted() => opponents = World.Current.FindAll<BladeContact>().FindAll(other => other.WorldObject != WorldObject);

    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true, Status: var status })
            return;
        striker = opponents.Find(Strikes);
        // The first lesson is only about guarding, so leaping or walking aside doesn't count as an answer to a blow.
        var leaps = !Learns && status.IsEffectSet((int)StatusEffectID.SideStep);
        var feet = WorldObject.Get<CNCameraRelativeSetup>();
        var walks = !Learns && feet?.IsLedAside == true;
        // A player who has just been hit can't walk, whatever key is held.
        var staysInLine = feet?.IsLedStraight == true && !status.StopMovement;
        // A leap keeps the guard down. But a player who meanwhile rests his finger on the sword also tries to guard. This counts only against
        // blows that no guard stops. Against all others, his mistake is the leap itself.
        var triesToGuard = leaps && striker.Alive()?.Blow is { CanBeStopped: false } && World.Current.Find<SwipeAttack>()?.HittestFlag == true;
        var guards = triesToGuard || status.IsEffectSet((int)StatusEffectID.Guard);
        var slip = answer.Tick(Clock.Delta, striker.Alive()?.Blow, guards, leaps, walks, staysInLine);
        if (!Learns)
            reminder.Notice(slip);
        Show();
    }

    /// <summary>Whether a leap aside would now be the right defence against the current blow.</summary>
    public bool MustLeap => answer.AsksForLeap;

    /// <summary>
    /// Whether the player keeps walking round his opponents instead of reacting to their blows. They then turn with him, since
    /// otherwise a blow that no guard stops could never hit him.
    /// </summary>
    public bool KeepsStrolling => answer.KeepsStrolling;

    private static bool Learns => FirstLesson.IsRunning;

    /// <summary>Returns the opponent who strikes or, if nobody does, the one who lies open. Null if there is neither.</summary>
    public Combatant? FindStrikerOrOpen() => ComponentHelper.GetCombatant((opponents.Find(Strikes).Alive() ?? opponents.Find(LiesOpen)).Alive()?.WorldObject);

    private static bool Strikes(BladeContact opponent) => Has(opponent, StatusEffectID.Committed);

    private static bool LiesOpen(BladeContact opponent) => Has(opponent, StatusEffectID.Open);

    private static bool Has(BladeContact opponent, StatusEffectID effect) =>
        opponent.IsAlive() && ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false } fighter && fighter.Status.IsEffectSet((int)effect);

    /// <summary>
    /// Ends the player's chance to hit the opponent, because a blow has hit the player, or because his own cut has used up the chance.
    /// </summary>
    public void LoseAnswer()
    {
        answer.Lose();
        Show();
    }

    /// <summary>
    /// Called when the player begins a cut. If the finger rested before the swipe, that rest no longer counts as a guard.
    /// </summary>
    public void Cuts() => answer.Cut();

    /// <summary>
    /// Called when the player leaps but the leap can't answer a blow, because he is out of breath, is already leaping, or
    /// leaps forward or back. Such a leap counts as a guess.
    /// </summary>
    public void LeapsForNothing(bool isAside) => answer.Guess(isAside);

    private void Show()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Status: var status } fighter)
            return;
        // During the lesson every guard counts as an answer, no matter how often the player has raised it.
        var isAnswered = answer.IsGiven || Learns && status.IsEffectSet((int)StatusEffectID.Guard);
        fighter.Put(StatusEffectID.Unanswered, !isAnswered);
    }
}
