using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Finds or creates the arena for a battle against given enemies.
public partial class BattleComponent
{
    /// <summary>Whether the arena was made or moved for its current battle, so that there can be walls anywhere in it.</summary>
    private bool isWhereFightBegins;

    /// <summary>
    /// Whether the framework has made the arena, because a battle was to begin without one. In a real-time area, such a battle can begin before
    /// the area has noticed the player, for example after loading.
    /// </summary>
    internal bool WasMadeForBattle { get; private set; }

    /// <summary>
    /// Prepares the arena for a battle against these enemies and the other members of their groups. Creates an arena if the enemies have
    /// none. Returns null if the list is empty, or if the leader of the player's group isn't in the scene.
    /// </summary>
    public static BattleComponent? CreateBattle(List<Combatant> enemies)
    {
        if (enemies.Count == 0 || Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive() is not { } leader)
            return null;
        List<WorldObject> fighters = [];
        List<Group> groups = [];
        foreach (var enemy in enemies)
        {
            if (groups.Contains(enemy.Group))
                continue;
            groups.Add(enemy.Group);
            foreach (var member in enemy.Group.GetBattle())
                if (member.SpawnedObject.IsAlive())
                    fighters.Add(member.SpawnedObject);
        }
        fighters.Add(leader);
        var center = TransformHelper.GetCenterPosition(fighters);
        var arena = FindOrMake(enemies, center, leader.Transform);
        arena.startGroup = groups;
        return arena;
    }

    /// <summary>Returns the arena of the first enemy who has one, or else a new arena that looks in the same direction as the leader.</summary>
    internal static BattleComponent FindOrMake(List<Combatant> enemies, Vector3 center, Transform leader) =>
        FindArena(enemies, center, leader.EulerAngles) ?? MakeArena(center, leader.Rotation, enemies[0].Group.BattleType);

    private static BattleComponent? FindArena(List<Combatant> enemies, Vector3 center, Vector3 rotation)
    {
        foreach (var enemy in enemies)
            if (enemy.Group.Spawner.Alive() is { } spawner)
                return spawner.GetBattleComponent(center, rotation);
            // If the enemy has another figure by now, this component was destroyed with the old one. Its settings still apply.
            else if (enemy.Component.Alive()?.addCombatantComponent is { } placed)
                return placed.GetBattleComponent(center, rotation);
        return null;
    }

    /// <summary>
    /// Returns the arena that is attached to <paramref name="linked"/>. If there is none, returns the nearest arena if
    /// <paramref name="useNearest"/> is true, or else a new one.
    /// </summary>
    /// <param name="setPosition">Whether an arena on <paramref name="linked"/> is moved to <paramref name="position"/>.</param>
    /// <param name="setRotation">Whether an arena on <paramref name="linked"/> is turned to <paramref name="rotation"/>.</param>
    /// <param name="rotation">The arena's rotation, as Euler angles in degrees.</param>
    internal static BattleComponent Find(
        WorldObject? linked, bool setPosition, bool setRotation, bool useNearest, Vector3 position, Vector3 rotation, string name, out bool isNew)
    {
        isNew = false;
        if (linked.Alive()?.Get<BattleComponent>().Alive() is { } arena)
        {
            var place = arena.Transform;
            place.SetPlace(setPosition ? position : place.Position, setRotation ? Maths.FromEuler(rotation) : place.Rotation);
            arena.isWhereFightBegins = setPosition;
            return arena;
        }
        if (useNearest && ComponentHelper.GetNearest<BattleComponent>(position) is { } nearest)
            return nearest;
        isNew = true;
        return Make(name, position, Maths.FromEuler(rotation));
    }

    private static BattleComponent MakeArena(Vector3 position, Quaternion rotation, BattleSystemType type)
    {
        var arena = Make("_Battle", position, rotation);
        arena.battleType = type;
        arena.useSceneID = false;
        arena.DontDestroy();
        return arena;
    }

    private static BattleComponent Make(string name, Vector3 position, Quaternion rotation)
    {
        var made = World.Current.Add(name);
        made.Transform.SetPlace(position, rotation);
        var arena = made.Add<BattleComponent>();
        arena.isWhereFightBegins = arena.WasMadeForBattle = true;
        return arena;
    }
}
