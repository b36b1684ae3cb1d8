using Halden;
using TarvFramework;

/// <summary>Attached to an opponent: varies the pause before each of his blows, so that nobody can guard by rhythm alone.</summary>
public class Patience : Script
{
    /// <summary>
    /// Maximum time that the opponent waits in addition to his usual pause, in seconds. Can be longer for an
    /// opponent who keeps his distance, since he is in no hurry.
    /// </summary>
    public float longest = 1;

    private bool fights;

    /// <summary>
    /// Delays the first blow too by a random time, so that the player can't expect it. Unlike later pauses, this one never gets
    /// shorter than usual, since the player has to come near first.
    /// </summary>
    protected override void EveryFrame()
    {
        if (fights || ComponentHelper.GetCombatant(WorldObject)?.Battle.InBattle != true)
            return;
        fights = true;
        Hesitate(least: 0);
    }

    public void BeginBlow() => Hesitate(least: -0.6f);

    private void Hesitate(float least) => ComponentHelper.GetCombatant(WorldObject)?.AI.RealTimeTimeout += Chance.Float(least, longest);
}
