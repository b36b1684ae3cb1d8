using Halden;
using TarvFramework;

/// <summary>On an opponent: he keeps no time that a hand could learn.</summary>
public class Patience : Script
{
    /// <summary>Most seconds for which he lets the other wait beyond his pause. Who keeps away needs no haste.</summary>
    public float longest = 1;

    private bool fights;

    /// <summary>Not even his first blow comes when one expects it, but never before one has come near.</summary>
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
