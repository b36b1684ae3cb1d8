using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Attached to an object in the scene: turns it into a combatant with a group of its own.</summary>
[MenuPath("Tarv Framework/Scenes/Add Combatant"), SceneIcon("Combatant.psd")]
public class AddCombatant : Script
{
    /// <summary>The battle system for fights with this combatant.</summary>
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    /// <summary>
    /// The object whose arena is used for fights with this combatant. If the object is null or has no arena, the fight takes place in the
    /// nearest arena or in a new one, depending on <see cref="useNearestArena"/>.
    /// </summary>
    public WorldObject? battleComponentObject;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is moved to the place where the battle
    /// begins. New arenas are always created there.
    /// </summary>
    public bool setBCPos;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is turned in the direction in which the
    /// player looks. New arenas always face that way.
    /// </summary>
    public bool setBCRot;

    /// <summary>Whether to use the nearest arena, instead of a new one, if <see cref="battleComponentObject"/> has none.</summary>
    public bool useNearestArena;

    /// <summary>Whether the combatant has no move AI; used only if <see cref="ownMoveAI"/> is false.</summary>
    public bool blockMoveAI;

    /// <summary>Whether the combatant uses the move AI <see cref="moveAIID"/>, instead of the one in their definition.</summary>
    public bool ownMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveAIID;
    public bool randomWaypointOrder;

    /// <summary>The waypoints between which the move AI moves the combatant.</summary>
    public WorldObject?[] waypoints = [];

    protected override void WhenStarted()
    {
        if (WorldObject.Get<CombatantComponent>().IsAlive())
            return;
        var group = new Group(factionID) { BattleType = battleType };
        if (combatantSetting.Create(group) is not { } combatant)
        {
            EngineLog.Warning($"\"{Name}\" doesn't become a combatant. Choose an existing one in its Add Combatant component.");
            return;
        }
        // Setting the object also creates the combatant's move AI. So the waypoints can be set only after that.
        combatant.CanBeMetAgain = true;
        combatant.SpawnedObject = WorldObject;
        combatant.Component.Alive()?.addCombatantComponent = this;
        if (waypoints.Length > 0)
            combatant.MoveAI.Alive()?.SetWaypoints(waypoints, randomWaypointOrder);
    }

    /// <summary>Returns the arena for a battle with the combatant. Creates an arena if there is none to use.</summary>
    /// <param name="rotation">The rotation in degrees.</param>
    public BattleComponent GetBattleComponent(Vector3 position, Vector3 rotation)
    {
        var arena = BattleComponent.Find(battleComponentObject, setBCPos, setBCRot, useNearestArena, position, rotation, "_Battle", out _);
        (arena.battleType, arena.useSceneID, arena.sceneID) = (battleType, false, -1);
        return arena;
    }
}
