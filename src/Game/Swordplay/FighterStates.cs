using Content;
using TarvFramework;

internal static class FighterStates
{
    /// <summary>
    /// Gives a fighter a status effect or takes it from him. Does nothing if nothing would change, so it can be called every frame.
    /// </summary>
    public static void Put(this Combatant fighter, StatusEffectID state, bool isOn)
    {
        if (isOn == fighter.Status.IsEffectSet((int)state))
            return;
        if (isOn)
            fighter.Status.AddEffect((int)state, fighter);
        else
            fighter.Status.RemoveEffect((int)state, force: true);
    }
}
