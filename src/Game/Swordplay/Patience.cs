using Halden;
using TarvFramework;

/// <summary>Attached to an opponent: varies the pause before each of his blows, so that nobody can guard by rhythm alone.</summary>
public class Patience : Script
{
    /// <summary>Maximum random time that is added to the opponent's usual pause, in seconds.</summary>
    public float longest = 1;

    /// <summary>
    /// How much longer the opponent waits before his first blow if the fight starts without a talk, in seconds. The player's
    /// hand may still be on its way from the keyboard to the mouse.
    /// </summary>
    private const float SuddenStartDelay = 1;

    /// <summary>Maximum time from the beginning of the scene until a fight without a talk starts, in seconds.</summary>
    private const float SuddenStartTime = 2;

    /// <summary>
    /// How much longer the opponent waits before his first blow if a hint has just appeared that explains his blows, in seconds.
    /// </summary>
    private const float HintDelay = 3;

    private bool fights, letsRead;

    /// <summary>The game time at which the opponent appeared, in seconds.</summary>
    private float appeared;

    protected override void WhenStarted() => appeared = Clock.Now;

    /// <summary>
    /// When a fight starts, makes the pause before the opponent's first blow longer by a random time. Never makes it shorter,
    /// since the player needs time to come near.
    /// </summary>
    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { } fighter || fights == fighter.Battle.InBattle)
            return;
        fights = !fights;
        letsRead &= fights;
        if (!fights)
            return;
        Hesitate(least: 0);
        if (letsRead)
            fighter.AI.RealTimeTimeout += HintDelay;
        else if (Clock.Now - appeared < SuddenStartTime)
            fighter.AI.RealTimeTimeout += SuddenStartDelay;
    }

    /// <summary>Called when the talk before the duel ends with a hint that explains the opponent's blows.</summary>
    private void LetRead() => letsRead = true;

    /// <summary>Called when the opponent begins a blow: makes the pause before his next one longer or shorter by a random time.</summary>
    public void BeginBlow() => Hesitate(least: -0.6f);

    private void Hesitate(float least) => ComponentHelper.GetCombatant(WorldObject)?.AI.RealTimeTimeout += Chance.Float(least, longest);
}
