using Content;
using Halden;
using TarvFramework;

/// <summary>On a trigger before the player: blades that meet there lock.</summary>
public class Tsubaseri : Script
{
    private readonly KeyPresses keys = new();

    [NotStored] public CombatantComponent? PlayerCombatant;

    protected override void WhenStarted()
    {
        if (Tarv.Initialized)
            PlayerCombatant = Tarv.Game.GetPlayer().Alive()?.Get<CombatantComponent>();
    }

    protected override void WhenInContact(Contact contact)
    {
        // In fights by turns a lock would take the place of the cut that the player chooses.
        if (Tarv.Initialized && Tarv.Battle.IsRealTime && contact is { IsTrigger: true, Phase: ContactPhase.Enter } && contact.OtherObject.Tag == "Enemy"
            && PlayerCombatant.Alive()?.combatant?.Status.IsEffectSet((int)StatusEffectID.SwordLock) == false)
            keys.Hold(InputKeyID.SwordLock);
    }

    protected override void LateInFrame() => keys.Tick();

    protected override void WhenDisabled() => keys.ReleaseAll();
}
