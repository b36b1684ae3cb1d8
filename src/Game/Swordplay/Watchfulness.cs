using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// On the player in a duel: sees whether he answers the blows that come, by a guard, a leap or a walk aside that begins at their sight. Whoever
/// doesn't, but goes by a beat of his own, is foreseen: after their blows opponents cover themselves instead of lying open.
/// </summary>
public class Watchfulness : Script
{
    /// <summary>Seconds from a blow's beginning until somebody can have seen it.</summary>
    private const float Sight = 0.12f;

    /// <summary>Seconds from a blow's end within which a guard was meant for it: he was only slow, and it doesn't count.</summary>
    private const float Slowness = 0.6f;

    /// <summary>The same for a leap. Nobody is slower than the weapons that one leaps from.</summary>
    private const float Dawdle = 0.2f;

    /// <summary>Seconds for which a guard is up before it counts. A finger that draws a cut rests no longer.</summary>
    private const float Rest = 0.1f;

    /// <summary>Seconds of a walk aside that have taken him out of a blow's way.</summary>
    private const float Steps = 0.3f;

    /// <summary>Seconds after which a guard has waited for nothing, even if a cut comes out of it.</summary>
    private const float Wait = 0.3f;

    /// <summary>Answers that he owes for a blow that he has let pass, and for one at which he has guessed.</summary>
    private const int Missed = 1, Guessed = 2;

    /// <summary>Metres between their middles at which no great cut arrives, and of the shortest leap out of it: who was on his way in still comes nearer.</summary>
    private const float Safe = 3.1f, Leap = 1.5f;

    /// <summary>Answers beyond what he owes, until a spear lets him in for a lock: there that takes half of a life.</summary>
    private const int Proof = 2;

    /// <summary>The same against these opponents.</summary>
    private int proof;

    /// <summary>Metres that only a spear reaches.</summary>
    private const float Spear = 1.5f;

    /// <summary>Metres that a sword reaches: only out of longer weapons' way one walks.</summary>
    private const float Sword = 1;

    private bool canWalkAside;

    private enum Defence { None, Answer, Late, Guess, Counted }

    private List<BladeContact> opponents = [];
    private BladeContact? striker;
    private Defence defence;

    /// <summary>That began with a finger on the sword zone, not with a leap.</summary>
    private bool isTouch;

    private Defence walk;

    /// <summary>He has walked aside while there was no blow. People do that, but then it can't be seen whether the next walk is an answer.</summary>
    private bool hasStrolled;

    /// <summary>Seconds since the newest blow began, since no blow is on its way, and since his guard or leap, and his walk aside began.</summary>
    private float blow, pause = Slowness, defends, walks;

    /// <summary>Who has leapt out of his great cut.</summary>
    private readonly List<BladeContact> evaders = [];

    /// <summary>The newest blow has still to be answered.</summary>
    private bool isAsked;

    /// <summary>He has guarded or leapt while there was no blow; that spoils his next answer.</summary>
    private bool hasGuessed;

    /// <summary>Blows in a row that he has still to answer until nobody foresees him: also the first one of a duel. Below zero he has answered more.</summary>
    private int owed = Missed;

    protected override void WhenStarted()
    {
        opponents = World.Current.FindAll<BladeContact>().FindAll(other => other.WorldObject != WorldObject);
        canWalkAside = opponents.Exists(static opponent => opponent.reach > Sword);
        proof = opponents.Exists(static opponent => opponent.reach > Spear) ? Proof : 0;
    }

    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true, Status: var status } fighter)
            return;
        // Whom the blow has hit can raise his guard only now.
        FollowBlows(isFree: !status.IsEffectSet((int)StatusEffectID.Staggered));
        // The first lesson is about the guard: a leap is no answer there, and no guard is held against him.
        var (guards, learns) = (status.IsEffectSet((int)StatusEffectID.Guard), Tarv.Game.Variables.GetBool(GameVariables.Learns));
        FollowDefence(guards, leaps: status.IsEffectSet((int)StatusEffectID.SideStep) && !learns);
        FollowWalk(canWalkAside && WorldObject.Get<CNCameraRelativeSetup>()?.WalksAside == true);
        var isSpared = guards && learns;
        Set(fighter, StatusEffectID.Foreseen, owed > 0 && !isSpared);
        Set(fighter, StatusEffectID.Untried, owed > -proof && !isSpared);
        // Who guards against nothing is hunted like somebody who runs about.
        if (hasGuessed && owed > 0)
            status.AddEffect((int)StatusEffectID.Circling, fighter);
    }

    private static void Set(Combatant fighter, StatusEffectID effect, bool isOn)
    {
        if (isOn && !fighter.Status.IsEffectSet((int)effect))
            fighter.Status.AddEffect((int)effect, fighter);
        else if (!isOn && fighter.Status.IsEffectSet((int)effect))
            fighter.Status.RemoveEffect((int)effect, force: true);
    }

    private void FollowBlows(bool isFree)
    {
        var now = opponents.Find(static opponent => opponent.IsAlive() && ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false } fighter
            && fighter.Status.IsEffectSet((int)StatusEffectID.Committed));
        if (now != null && now != striker)
        {
            Miss();
            // Who still guards against a companion's blow has answered this one, too.
            (isAsked, blow) = (defence != Defence.Counted || hasGuessed, 0);
        }
        if (now == null && pause == 0)
            hasStrolled = false;
        striker = now;
        blow += Clock.Delta;
        pause = now != null ? 0 : isFree ? pause + Clock.Delta : pause;
        if (pause > Slowness)
            Miss();
    }

    private void Miss()
    {
        if (isAsked)
            (isAsked, hasGuessed, owed) = (false, false, Math.Max(owed, hasGuessed ? Guessed : Missed));
    }

    private void FollowDefence(bool guards, bool leaps)
    {
        var isUp = guards || leaps;
        if (isUp && defence == Defence.None)
            (defence, defends, isTouch) = (Judge(late: guards ? Slowness : Dawdle), 0, guards);
        defends += Clock.Delta;
        if (defence == Defence.Guess && (!isUp || defends > Wait))
            (defence, hasGuessed) = (Defence.Counted, !Tarv.Game.Variables.GetBool(GameVariables.Learns));
        else if (isUp && defence is Defence.Answer or Defence.Late && defends > Rest)
            defence = Answer(isSeen: defence == Defence.Answer);
        if (!isUp)
            defence = Defence.None;
    }

    private void FollowWalk(bool isAside)
    {
        if (!isAside)
            walk = Defence.None;
        else if (walk == Defence.None)
        {
            (walk, walks) = (Judge(late: Slowness), 0);
            hasStrolled |= walk == Defence.Guess;
        }
        walks += Clock.Delta;
        if (walk == Defence.Answer && walks > Steps)
            walk = hasStrolled || pause > 0 ? Defence.Counted : Answer(isSeen: true);
    }

    /// <summary>Out of breath nobody leaps from anything, but one sees that he leaps whether there is a blow or not.</summary>
    public void LeapInVain() => hasGuessed |= pause > Dawdle && !Tarv.Game.Variables.GetBool(GameVariables.Learns);

    private Defence Judge(float late) => pause > late ? Defence.Guess : pause > 0 ? Defence.Late : blow > Sight ? Defence.Answer : Defence.Counted;

    private Defence Answer(bool isSeen)
    {
        if (hasGuessed)
            Miss();
        else if (isAsked && isSeen)
            owed = Math.Max(-proof, owed - 1);
        isAsked = false;
        return Defence.Counted;
    }

    /// <summary>A blow has reached him. If he guarded, it was one that no guard stops, and that was no answer.</summary>
    public void Struck()
    {
        if (ComponentHelper.GetCombatant(WorldObject)?.Status.IsEffectSet((int)StatusEffectID.Guard) == true)
            owed = Math.Max(owed, Missed);
    }

    /// <summary>They have foreseen what no guard stops: whoever has his feet free leaps out of its way.</summary>
    public void GiveWay()
    {
        evaders.Clear();
        foreach (var opponent in opponents)
            if (opponent.IsAlive() && ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false, Status: { StopMovement: false } status }
                && !status.IsEffectSet((int)StatusEffectID.Committed) && Safe - Vector3.Distance(opponent.Transform.Position, Transform.Position) is > 0 and var missing)
            {
                opponent.Stride(new(0, 0, -Math.Max(missing, Leap)));
                evaders.Add(opponent);
            }
    }

    /// <summary>His great cut still carries him to who lies there, or strikes himself.</summary>
    public void FollowWhoStays()
    {
        if (!evaders.Exists(evader => evader.WorldObject == WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject))
            WorldObject.Get<BladeContact>()?.StepIn();
    }

    /// <summary>The finger that came down has drawn a cut: it was no guard.</summary>
    public void ForgetTouch()
    {
        if (isTouch && defends < Wait)
            defence = Defence.Counted;
    }
}
