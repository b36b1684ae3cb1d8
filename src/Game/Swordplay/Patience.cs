using Halden;
using TarvFramework;

/// <summary>Attached to an opponent: varies the pause before each of his blows, so that nobody can guard by rhythm alone.</summary>
public class Patience : Script
{
    /// <summary>Maximum random time that is added to the opponent's usual pause, in seconds.</summary>
    public float longest = 1;

    private bool fights;

    /// <summary>
    /// When the opponent's first fight starts, makes the pause before the first blow longer by a random time. Never makes it
    /// shorter, since the player needs time to come near.
    /// </summary>
    protected override void EveryFrame()
    {
        if (fights || ComponentHelper.GetCombatant(WorldObject)?.Battle.InBattle != true)
            return;
        fights = true;
        Hesitate(least: 0);
    }

    /// <summary>Called when the opponent begins a blow: makes the pause before his next one longer or shorter by a random time.</summary>
    public void BeginBlow() => Hesitate(least: -0.6f);

    private void Hesitate(float least) => ComponentHelper.GetCombatant(WorldObject)?.AI.RealTimeTimeout += Chance.Float(least, longest);
}
