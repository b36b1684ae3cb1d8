using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// An event that runs when a faction's phase begins or ends. Its actors are the faction's members (index 0) and the camera (index 1).
/// </summary>
public class PhaseChangeEvent : ArenaEvent
{
    private List<Combatant> factionMembers = [];

    /// <summary>Sets the members of the faction whose phase begins or ends. The event keeps the list itself, not a copy.</summary>
    public void SetMembers(List<Combatant> members) => factionMembers = members;

    public override List<Combatant> GetActorCombatant(int index) => index == 0 ? factionMembers : [];

    public override List<WorldObject> GetActorObject(int index) =>
        index == 1 ? ListOf(GetCamera().Alive()?.WorldObject) : GetObjects(GetActorCombatant(index));

    public override List<WorldObject> GetWaypoint(int index) =>
        index == 1 ? [Tarv.Battle.GetArenaCenter()] : GetSpots(GetActorCombatant(index));
}
