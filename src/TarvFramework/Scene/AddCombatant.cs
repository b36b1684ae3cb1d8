using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Makes a combatant of its object, in a group of its own.</summary>
[MenuPath("Tarv Framework/Scenes/Add Combatant"), SceneIcon("Combatant.psd")]
public class AddCombatant : Script
{
    /// <summary>The battle system in which one fights this combatant.</summary>
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    /// <summary>The object with the arena in which one fights him.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>The arena moves to where the battle begins.</summary>
    public bool setBCPos;

    /// <summary>The arena turns as the player looks when the battle begins.</summary>
    public bool setBCRot;

    /// <summary>Without an arena of his own the nearest one is taken; otherwise one is made.</summary>
    public bool useNearestArena;

    /// <summary>No move AI walks him about.</summary>
    public bool blockMoveAI;

    /// <summary>He moves by another move AI than his definition's.</summary>
    public bool ownMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveAIID;
    public bool randomWaypointOrder;

    /// <summary>Places between which his move AI leads him, one after the other.</summary>
    public WorldObject?[] waypoints = [];

    protected override void WhenStarted()
    {
        if (WorldObject.Get<CombatantComponent>().IsAlive())
            return;
        var group = new Group(factionID) { BattleType = battleType };
        if (combatantSetting.Create(group) is not { } combatant)
        {
            EngineLog.Warning($"\"{Name}\" is no combatant, and never fights.");
            return;
        }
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
