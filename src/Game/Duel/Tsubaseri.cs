using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a trigger before the player: locks the swords of fighters who stand so near to each other.</summary>
public class Tsubaseri : Script
{
    /// <summary>How long both have to give each other room after a lock before the next one can begin, in seconds.</summary>
    private const float Parting = 0.6f;

    private readonly KeyPresses keys = new();

    [NotStored] public CombatantComponent? PlayerCombatant;

    /// <summary>When the player was locked last.</summary>
    private float lastLocked = float.NegativeInfinity;

    protected override void WhenStarted()
    {
        if (Tarv.Initialized)
            PlayerCombatant = Tarv.Game.GetPlayer().Alive()?.Get<CombatantComponent>();
    }

    protected override void WhenInContact(Contact contact)
    {
        // An opponent who still strikes can't be locked, so the player may already stand before him when he can.
        if (contact is not { IsTrigger: true, Phase: not ContactPhase.Exit } || contact.OtherObject.Tag != "Enemy"
            || !Tarv.Initialized || PlayerCombatant.Alive()?.combatant is not { } player)
            return;
        if (player.Status.IsEffectSet((int)StatusEffectID.SwordLock))
            lastLocked = Clock.Now;
        // In fights by turns a lock would take the place of the cut that the player chooses.
        else if (Tarv.Battle.IsRealTime && Clock.Now - lastLocked > Parting)
            keys.Hold(InputKeyID.SwordLock);
    }

    protected override void LateInFrame() => keys.Tick();

    protected override void WhenDisabled() => keys.ReleaseAll();
}
