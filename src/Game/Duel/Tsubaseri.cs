using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a trigger in front of the player: begins a sword lock with an opponent who comes into the trigger.</summary>
public class Tsubaseri : Script
{
    /// <summary>Minimum time between two sword locks, in seconds. It lets both fighters step apart before they can lock again.</summary>
    private const float MinLockPause = 0.6f;

    private readonly KeyPresses keys = new();

    [NotStored] public CombatantComponent? PlayerCombatant;

    /// <summary>The game time at which the player was last in a sword lock, in seconds.</summary>
    private float lastLocked = float.NegativeInfinity;

    protected override void WhenStarted()
    {
        if (Tarv.Initialized)
            PlayerCombatant = Tarv.Game.GetPlayer().Alive()?.Get<CombatantComponent>();
    }

    protected override void WhenInContact(Contact contact)
    {
        // Continues in every frame of the contact, not only in the first one, because an opponent who is
        // striking can't be locked until his blow has ended.
        if (contact is not { IsTrigger: true, Phase: not ContactPhase.Exit } || contact.OtherObject.Tag != "Enemy"
            || !Tarv.Initialized || PlayerCombatant.Alive()?.combatant is not { } player)
            return;
        if (player.Status.IsEffectSet((int)StatusEffectID.SwordLock))
            lastLocked = Clock.Now;
        // In a turn-based fight, a lock would take the place of the cut that the player chooses.
        else if (Tarv.Battle.IsRealTime && Clock.Now - lastLocked > MinLockPause)
            keys.Hold(InputKeyID.SwordLock);
    }

    protected override void LateInFrame() => keys.Tick();

    protected override void WhenDisabled() => keys.ReleaseAll();
}
