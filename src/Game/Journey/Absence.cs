using Halden;
using TarvFramework;

/// <summary>Attached to an opponent on the road: once the player has beaten him, he stays away until the next season.</summary>
public class Absence : Script
{
    private Combatant? owner;

    /// <summary>The name of the variable that contains the season in which the player has beaten this opponent.</summary>
    private string Beaten => $"{Name} beaten in";

    protected override void WhenCreated()
    {
        if (!Tarv.Initialized)
            return;
        if (Tarv.Game.Variables.GetString(Beaten) == Journey.Season)
            WorldObject.Active = false;
        else
            // The journey ends in spring, as it has begun. An old defeat mustn't count again then.
            Tarv.Game.Variables.Remove(Beaten);
    }

    protected override void EveryFrame()
    {
        owner ??= ComponentHelper.GetCombatant(WorldObject);
        // If the player loses against an accomplice of his, he gets up again.
        if (owner is { Dead: true } && Tarv.Battle.BattleArena.Alive()?.Outcome == BattleOutcome.Victory)
            Tarv.Game.Variables.Set(Beaten, Journey.Season);
    }
}
