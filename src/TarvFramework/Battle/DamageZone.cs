using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Attached to a part of a combatant's body that damage dealers can hit.</summary>
[MenuPath("Tarv Framework/Battles/Damage Zone")]
public class DamageZone : DamageBase, IEventStarter
{
    /// <summary>
    /// The factor for damage from hits on this part, for example 2 for a head or 0.5 for a shield. Ignored for
    /// actions whose hits play their own battle events.
    /// </summary>
    public float damageFactor = 1;

    /// <summary>Whether hits on this part of the body cause no damage.</summary>
    public bool blockDamage;

    /// <summary>Whether text appears when this part blocks a hit; used only if <see cref="blockDamage"/> is true.</summary>
    public bool showBlockNotification;

    /// <summary>Whether every hit on this part plays <see cref="sound"/>, even if it causes no damage.</summary>
    public bool playSound;
    public PlayAudioCombatant? sound;

    /// <summary>The event that starts whenever this part of the combatant's body is hit.</summary>
    public TarvGameEvent? eventAsset;

    public WorldObject? StarterObject => WorldObject;

    /// <summary>
    /// Called by the damage dealer that has hit this part of the combatant's body. Plays the sound and starts the event. Also
    /// causes the action's damage, unless this part blocks it.
    /// </summary>
    public void Damage(BaseAction action)
    {
        if (playSound)
            sound?.Play(Combatant);
        if (!blockDamage)
            TakeDamage(action);
        else if (showBlockNotification && Combatant is { Setting.blockNotificationsBlocking: false })
            Tarv.BattleTexts.blockTextSettings?.ShowText("", WorldObject);
        if (eventAsset.IsAlive())
            Tarv.Core.RootObject.Alive()?.Add<GameEventTicker>().StartEvent(
                eventAsset, this, action.User?.SpawnedObject.Alive() ?? WorldObject, null, inPause: false);
    }

    private void TakeDamage(BaseAction action)
    {
        if (Combatant is not { } hit || !TargetHelper.CheckDeath(hit, action.TargetDead))
            return;
        if (action.GetDamageDealerActivation() is { animate: true } activation && action.User is { } user)
        {
            List<BattleEvent> events = [];
            activation.GetAnimations(events, user);
            new DamageDealerAction(action, [hit], events).PerformAction();
        }
        else
            action.Calculate([hit], damageFactor, animate: true);
    }

    public void EventEnded() { }

    public void DontDestroy() => Transform.Root.WorldObject.KeepAcrossLoads();
}
