using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where combatants stand in an arena that has no spots of its own.</summary>
public class BattleSpotsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Combatants look where their spot looks.</summary>
    public bool useYRotation = true;

    /// <summary>Combatants become as large as their spot's scale says.</summary>
    public bool useScale;

    /// <summary>Spots that the project places come down to the ground below them.</summary>
    public bool onGround;

    /// <summary>How far below a spot the ground may lie.</summary>
    public float distance = 100;

    /// <summary>The layers that are ground for the spots; only with <see cref="onGround"/>.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>How far from the ground the spots lie; only with <see cref="onGround"/>.</summary>
    public RandomVector3 rayOffset = new();

    /// <summary>Where the player's combatants stand: one entry for each place of the battle group.</summary>
    public GroupSpots[] playerSpot = ForLargestGroup();

    /// <summary>Where those of the player's combatants stand who have no spot of their own.</summary>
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
    /// <summary>The spot's place, counted from the arena's middle.</summary>
    public Vector3 spot;

    /// <summary>Each battle moves the spot a little, by <see cref="random"/>.</summary>
    public bool addRandom;
    public RandomVector3? random;

    /// <summary>Who stands here looks as <see cref="rotation"/> says; otherwise along the world's Z axis, however the arena is turned.</summary>
    public bool setRotation;

    /// <summary>Where who stands here looks, in degrees, counted in the world and not from the arena.</summary>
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
