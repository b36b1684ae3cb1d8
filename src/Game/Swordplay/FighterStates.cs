using Content;
using TarvFramework;

internal static class FighterStates
{
    /// <summary>For what is looked at in each frame: he is given the state, or it is taken from him, only when that changes.</summary>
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
