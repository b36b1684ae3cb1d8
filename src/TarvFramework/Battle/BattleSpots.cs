using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Where combatants stand in battles, unless the battle arena has spots of its own. If the arena was made or moved for the battle, nobody stands
/// where the player couldn't walk.
/// </summary>
public class BattleSpotsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Whether combatants face in the same direction as their spot.</summary>
    public bool useYRotation = true;

    /// <summary>Whether combatants take over the scale of their spot.</summary>
    public bool useScale;

    /// <summary>
    /// Whether battle spots are moved down to the ground when they are created. Spots that an arena already contains are moved only by the
    /// event step "Place Spots On Ground", or when a new scene is loaded during the battle.
    /// </summary>
    public bool onGround;

    /// <summary>
    /// How far below a spot the ground can be, in world units; used only if <see cref="onGround"/> is true. Higher spots aren't moved.
    /// </summary>
    public float distance = 100;

    /// <summary>The layers that count as ground for the spots; used only if <see cref="onGround"/> is true.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>The offset of the spots from the ground; used only if <see cref="onGround"/> is true.</summary>
    public RandomVector3 rayOffset = new();

    /// <summary>Where the player's combatants stand, with one entry for each place in the battle group.</summary>
    public GroupSpots[] playerSpot = ForLargestGroup();

    /// <summary>The spot of player combatants without an entry in <see cref="playerSpot"/>.</summary>
    public BattleSpot playerExtra = new();
    public GroupSpots[] allySpot = [];
    public BattleSpot allyExtra = new();
    public GroupSpots[] enemySpot = [];
    public BattleSpot enemyExtra = new();

    public override string FILENAME => "battleSpots";

    private static GroupSpots[] ForLargestGroup()
    {
        var spots = new GroupSpots[Math.Max(0, TarvCore.Data?.Get<GameSettings>()?.maxBattleGroup ?? 0)];
        for (var i = 0; i < spots.Length; i++)
            spots[i] = new();
        return spots;
    }

    /// <summary>Moves <paramref name="spot"/> to the place in the arena that these settings define for one of the player's combatants.</summary>
    /// <param name="index">An index into <see cref="playerSpot"/>. If there is no such entry, <see cref="playerExtra"/> defines the place.</param>
    public void SetPlayerSpot(int index, GroupAdvantageType advantage, WorldObject arena, WorldObject spot) =>
        SetSpot(playerSpot, playerExtra, index, advantage, arena, spot);

    public void SetAllySpot(int index, GroupAdvantageType advantage, WorldObject arena, WorldObject spot) =>
        SetSpot(allySpot, allyExtra, index, advantage, arena, spot);

    public void SetEnemySpot(int index, GroupAdvantageType advantage, WorldObject arena, WorldObject spot) =>
        SetSpot(enemySpot, enemyExtra, index, advantage, arena, spot);

    private static void SetSpot(
        GroupSpots[] spots, BattleSpot extra, int index, GroupAdvantageType advantage, WorldObject arena, WorldObject spot)
    {
        if (index >= 0 && index < spots.Length)
            spots[index].SetSpot(advantage, arena.Transform, spot.Transform);
        else
            extra.SetSpot(arena.Transform, spot.Transform);
    }
}

public class BattleSpot : BaseData
{
    /// <summary>The position at which a combatant stands, relative to the arena.</summary>
    public Vector3 spot;

    /// <summary>Whether the random offset <see cref="random"/> is added to the position. Each battle gets a new offset.</summary>
    public bool addRandom;
    public RandomVector3? random;

    /// <summary>
    /// Whether combatants at this spot look in the direction of <see cref="rotation"/>, instead of along the world's Z axis.
    /// </summary>
    public bool setRotation;

    /// <summary>
    /// The direction in which combatants at this spot look: Euler angles in degrees, in the world and not relative to the arena.
    /// </summary>
    public Vector3 rotation;
    public bool setScale;
    public Vector3 scale = Vector3.One;

    /// <summary>
    /// Moves <paramref name="place"/>, the object that marks the spot in the scene, to the spot's position. Also turns and
    /// scales this object if the spot defines a rotation or scale.
    /// </summary>
    public void SetSpot(Transform arena, Transform place)
    {
        place.Position = arena.PointToWorld(addRandom && random != null ? spot + random.GetValue() : spot);
        if (setRotation)
            place.EulerAngles = rotation;
        if (setScale)
            place.LocalScale = scale;
    }
}
