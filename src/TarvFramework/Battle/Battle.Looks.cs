using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Turns combatants towards each other, and places objects in the middle of those who fight.
public partial class Battle
{
    private WorldObject? groupCenter;
    private WorldObject? combatantCenter;

    // The living fighters whose middle the camera looks at. The list is reused, since the camera asks for this middle every frame.
    private readonly List<Combatant> fighting = [];

    /// <summary>Turns the fighters of both sides towards each other, except those who are acting.</summary>
    /// <param name="user">The combatant whose allies and enemies turn towards each other. This combatant turns even while
    /// acting. Null for the player's allies and enemies.</param>
    public void SetLooks(Combatant? user)
    {
        var origin = user ?? Tarv.Game.ActiveGroup.Leader;
        DoLookAt(user, GetFighting(origin, Consider.No, Consider.Ignore), GetFighting(origin, Consider.Yes, Consider.Ignore));
    }

    private static List<Combatant> GetFighting(Combatant? user, Consider isEnemy, Consider isDead) =>
        Tarv.Game.Combatants.Get(user, addPlayerGroup: true, isEnemy: isEnemy, isDead: isDead, inBattle: Consider.Yes);

    /// <summary>Turns the user towards the middle of the targets.</summary>
    public void DoLookAt(Combatant? user, List<Combatant> targets)
    {
        if (user != null && targets.Count > 0)
            UserLookAt(user, GetGroupCenterPosition(targets));
    }

    public void DoLookAt(Combatant? user, List<Combatant> group, List<Combatant> enemies)
    {
        if (group.Count == 0 || enemies.Count == 0)
            return;
        var (groupPlace, enemyPlace) = (GetGroupCenterPosition(group), GetGroupCenterPosition(enemies));
        GroupLookAt(user, group, enemyPlace);
        GroupLookAt(user, enemies, groupPlace);
    }

    /// <summary>
    /// Turns the members of a group towards a position. Members who are casting or acting don't
    /// turn, unless they are <paramref name="user"/>.
    /// </summary>
    public void GroupLookAt(Combatant? user, List<Combatant> group, Vector3 position)
    {
        foreach (var member in group)
            if (member == user || member.Actions.ActionState == CombatantActionState.Available)
                UserLookAt(member, position);
    }

    /// <summary>Turns a combatant towards a position. Parts of another one's figure, for example a dragon's tail, only turn with it.</summary>
    public void UserLookAt(Combatant? user, Vector3 position)
    {
        if (user == null || !user.SpawnedObject.IsAlive() || user.IsPartOfAnother)
            return;
        user.LookAt(position);
        if (!Grid.IsAlive())
            return;
        var transform = user.SpawnedObject.Transform;
        // In a battle on a grid, combatants can only look in the directions of the grid, even if they stand beside it.
        transform.EulerAngles = transform.EulerAngles with { Y = BattleGridHelper.GetDirectionRotation(transform.WorldObject, GridDirectionRotationType.Nearest) };
    }

    /// <summary>Returns the point in the middle between the members who are in the scene; zero if there are none.</summary>
    public Vector3 GetGroupCenterPosition(List<Combatant> group) => TransformHelper.GetCenterPosition(group);

    /// <summary>
    /// Moves a marker object to the middle of the group, and returns this object. All calls use the same object, so the next call moves it
    /// again. If no member is in the scene, the object isn't moved. Returns null if the object doesn't exist yet.
    /// </summary>
    public WorldObject? GetGroupCenter(List<Combatant> group)
    {
        if (group.Exists(static member => member.SpawnedObject.IsAlive()))
            PlaceGroupCenter(GetGroupCenterPosition(group));
        return groupCenter.Alive();
    }

    /// <summary>
    /// Moves a marker object to the middle of the members' battle spots, and returns it.
    /// <see cref="GetGroupCenter"/> moves the same object.
    /// </summary>
    public WorldObject? GetGroupBaseCenter(List<Combatant> group)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var member in group)
            if (member.SpawnedObject.IsAlive() && member.BattleSpot.Alive() is { } spot)
            {
                sum += spot.Transform.Position;
                count++;
            }
        if (count > 0)
            PlaceGroupCenter(sum / count);
        return groupCenter.Alive();
    }

    private void PlaceGroupCenter(Vector3 position)
    {
        if (!groupCenter.IsAlive())
            groupCenter = World.Current.Add("_tmp", BattleArena.Alive()?.Transform.Parent.Alive()?.WorldObject);
        groupCenter.Transform.Position = position;
    }

    /// <summary>Moves an object to the middle of all living fighters, and returns it. Each call moves the same object.</summary>
    public WorldObject GetCombatantCenter()
    {
        fighting.Clear();
        Tarv.Game.Combatants.Get(fighting, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        if (!combatantCenter.IsAlive())
            combatantCenter = World.Current.Add("_CombatantCenter");
        combatantCenter.Transform.Position = TransformHelper.GetCenterPosition(fighting);
        return combatantCenter;
    }

    private void DestroyCenters()
    {
        if (groupCenter.IsAlive())
            HaldenWrapper.Destroy(groupCenter);
        if (combatantCenter.IsAlive())
            HaldenWrapper.Destroy(combatantCenter);
        groupCenter = combatantCenter = null;
    }

    public WorldObject GetArenaCenter() => BattleArena.IsAlive() ? BattleArena.WorldObject : GetCombatantCenter();
}
