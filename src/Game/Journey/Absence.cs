using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an opponent on the road, who may be absent when the player comes: once the player has beaten him, he stays away until the next
/// season.
/// </summary>
public class Absence : Script
{
    /// <summary>
    /// Whether the opponent waits only for a player whose companion fights. Otherwise, he waits only for a player who fights alone.
    /// </summary>
    public bool isForTwo;

    private Combatant? owner;

    /// <summary>The name of the variable that contains the season in which the player has beaten this opponent.</summary>
    private string Beaten => $"{Name} beaten in";

    /// <summary>
    /// Whether the companion fights in this place. If the player comes from a duel or the practice yard, the companion is still hidden, and
    /// joins only after the scene has started.
    /// </summary>
    private static bool IsForTwo => Tarv.Game.ActiveGroup is var group && group.GetMember((int)CombatantID.Companion) is { } friend
        && (group.IsHiddenMember(friend) ? !Tarv.Game.Variables.GetBool(GameVariables.CompanionStaysBack) : group.IsBattleMember(friend));

    protected override void WhenCreated()
    {
        if (!Tarv.Initialized)
            return;
        if (Tarv.Game.Variables.GetString(Beaten) == Journey.Season || isForTwo != IsForTwo)
            WorldObject.Active = false;
        else
            // The journey ends in spring, as it has begun. An old defeat mustn't count again then.
            Tarv.Game.Variables.Remove(Beaten);
    }

    protected override void EveryFrame()
    {
        owner ??= ComponentHelper.GetCombatant(WorldObject);
        if (owner is { Dead: true })
            Tarv.Game.Variables.Set(Beaten, Journey.Season);
    }
}
