using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Makes a combatant of its object, in a group of its own.</summary>
public class AddCombatant : Script
{
    /// <summary>Of the battles that it begins.</summary>
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    /// <summary>The arena of its battles, which may be moved to where one begins.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>Moves that arena to where the battle begins; the next turns it as the player stands.</summary>
    public bool setBCPos;
    public bool setBCRot;

    /// <summary>Without one: the nearest arena.</summary>
    public bool useNearestArena;

    /// <summary>Nothing moves it by itself.</summary>
    public bool blockMoveAI;

    /// <summary>Another move AI than its definition's.</summary>
    public bool ownMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveAIID;
    public bool randomWaypointOrder;

    /// <summary>Where its move AI leads it, one after the other, instead of to places by lot.</summary>
    public WorldObject?[] waypoints = [];

    protected override void WhenStarted()
    {
        if (WorldObject.Get<CombatantComponent>().IsAlive())
            return;
        var group = new Group(factionID) { BattleType = battleType };
        if (combatantSetting.Create(group) is not { } combatant)
            return;
        // It looks here for its move AI.
        combatant.SpawnedObject = WorldObject;
        combatant.Component.Alive()?.addCombatantComponent = this;
        if (waypoints.Length > 0)
            combatant.MoveAI.Alive()?.SetWaypoints(waypoints, randomWaypointOrder);
    }

    /// <summary>The arena for a battle that it begins.</summary>
    /// <param name="rotation">Degrees.</param>
    public BattleComponent GetBattleComponent(Vector3 position, Vector3 rotation)
    {
        var arena = BattleComponent.Find(battleComponentObject, setBCPos, setBCRot, useNearestArena, position, rotation, "_Battle", out _);
        (arena.battleType, arena.useSceneID, arena.sceneID) = (battleType, false, -1);
        return arena;
    }
}
