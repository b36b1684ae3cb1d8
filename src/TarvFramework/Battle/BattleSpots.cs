using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where combatants stand in an arena that has no spots of its own.</summary>
public class BattleSpotsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Combatants take the spot's rotation about the vertical axis.</summary>
    public bool useYRotation = true;

    /// <summary>And its size.</summary>
    public bool useScale;

    /// <summary>Spots that the project places are put on the ground below them.</summary>
    public bool onGround;

    /// <summary>How far below a spot the ground may lie.</summary>
    public float distance = 100;

    /// <summary>What counts as ground.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>Added to the point on the ground.</summary>
    public RandomVector3 rayOffset = new();

    /// <summary>For each place of the battle group.</summary>
    public GroupSpots[] playerSpot = ForLargestGroup();

    /// <summary>For members beyond.</summary>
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

    /// <param name="index">The member's place in its side.</param>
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
    /// <summary>Within the arena.</summary>
    public Vector3 spot;

    /// <summary>Each battle moves the spot a little, by <see cref="random"/>.</summary>
    public bool addRandom;
    public RandomVector3? random;

    /// <summary>Else the spot faces along the world's z axis, however its arena is turned.</summary>
    public bool setRotation;

    /// <summary>Angles in degrees, in the world and not within the arena.</summary>
    public Vector3 rotation;
    public bool setScale;
    public Vector3 scale = Vector3.One;

    /// <summary>Places the spot's object.</summary>
    public void SetSpot(Transform arena, Transform place)
    {
        place.Position = arena.PointToWorld(addRandom && random != null ? spot + random.GetValue() : spot);
        if (setRotation)
            place.EulerAngles = rotation;
        if (setScale)
            place.LocalScale = scale;
    }
}
