using Halden;

namespace TarvFramework;

/// <summary>
/// Which battle grid is used: none, the nearest one, or a certain one. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum GridUseBattleType { NoGrid = 0, NearestGrid = 1, DefinedGrid = 2 }

/// <summary>
/// Base class of battle arenas and combatant spawners. If <see cref="SceneID.useSceneID"/> is true, the game remembers whether their
/// battle is finished, even after the player has left the scene.
/// </summary>
public abstract class BaseBattleComponent : BaseInteraction
{
    /// <summary>The scene that was active when the component was created.</summary>
    protected string sceneName = "";

    public override InteractionType Type => InteractionType.Battle;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        sceneName = Scenes.Active.Name;
    }

    public bool IsSceneIDSet() => useSceneID && Tarv.Game.Scene.IsBattleFinished(sceneName, RememberedID);

    public virtual void SetSceneID(bool finished)
    {
        if (useSceneID)
            Tarv.Game.Scene.BattleFinished(sceneName, RememberedID, finished);
    }

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) =>
        base.CanInteract(type, startingObject) && !IsSceneIDSet();
}

/// <summary>
/// A battle arena. Defines where a battle is fought, against whom, with which battle system, and which events run before and after it.
/// </summary>
[MenuPath("Tarv Framework/Battles/Battle")]
public partial class BattleComponent : BaseBattleComponent, IEventStarter
{
    public BattleSystemType battleType;

    /// <summary>
    /// Whether the battle menu lets the player flee. An advantage of one side can still forbid it. Enemies can always flee, unless a
    /// status effect prevents it.
    /// </summary>
    public bool canEscape = true;

    /// <summary>Whether the combatants of both sides turn to face each other after the start event.</summary>
    public bool setLooks;

    /// <summary>
    /// Whether the battle exists only with the probability <see cref="appearingChance"/>. Chance decides this when the scene starts.
    /// </summary>
    public bool useAppearingChance;

    /// <summary>
    /// The chance that the battle exists, in percent. The game settings can define another range for chances. Used
    /// only if <see cref="useAppearingChance"/> is true.
    /// </summary>
    public float appearingChance = 100;

    /// <summary>
    /// Whether the battle is gone for good if chance decides against it. Otherwise chance decides again at the player's next visit.
    /// </summary>
    public bool appearingChanceFailSetID;
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;

    /// <summary>The battle grid on which this battle is fought; used only if <see cref="gridUseType"/> is "DefinedGrid".</summary>
    public BattleGridComponent? gridObject;

    /// <summary>Whether all entries of <see cref="combatant"/> fight together. Otherwise one of them is chosen at random.</summary>
    public bool allGroups;

    /// <summary>
    /// The enemies, unless the battle is started with others. Each entry is a group of the project or a single combatant.
    /// </summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>
    /// Whether combatants stand at this arena's own places, such as <see cref="playerSpot"/>, instead of those
    /// in the <see cref="BattleSpotsSettings"/>.
    /// </summary>
    public bool ownSpots;

    /// <summary>
    /// Where the members of the player's group stand, one object for each; used only if <see cref="ownSpots"/> is true. If there are too
    /// few objects, <see cref="BattleSpotsSettings"/> places the remaining members.
    /// </summary>
    public WorldObject[] playerSpot = [];

    /// <summary>
    /// Where the player's group stands if the player has an advantage; used only if <see cref="ownSpots"/> is true. Members
    /// without a place here stand at <see cref="playerSpot"/>.
    /// </summary>
    public WorldObject[] playerSpotPA = [];

    /// <summary>
    /// Where the player's group stands if the enemies have an advantage; used only if <see cref="ownSpots"/> is true. Members
    /// without a place here stand at <see cref="playerSpot"/>.
    /// </summary>
    public WorldObject[] playerSpotEA = [];

    /// <summary>
    /// Where the player's allies stand, one object for each; used only if <see cref="ownSpots"/> is true. If there are too few objects,
    /// <see cref="BattleSpotsSettings"/> places the remaining allies.
    /// </summary>
    public WorldObject[] allySpot = [];

    /// <summary>
    /// Where the player's allies stand if the player has an advantage; used only if <see cref="ownSpots"/> is true. Allies
    /// without a place here stand at <see cref="allySpot"/>.
    /// </summary>
    public WorldObject[] allySpotPA = [];

    /// <summary>
    /// Where the player's allies stand if the enemies have an advantage; used only if <see cref="ownSpots"/> is true. Allies
    /// without a place here stand at <see cref="allySpot"/>.
    /// </summary>
    public WorldObject[] allySpotEA = [];

    /// <summary>
    /// Where the enemies stand, one object for each; used only if <see cref="ownSpots"/> is true. If there are too few objects,
    /// <see cref="BattleSpotsSettings"/> places the remaining enemies.
    /// </summary>
    public WorldObject[] enemySpot = [];

    /// <summary>
    /// Where the enemies stand if the player has an advantage; used only if <see cref="ownSpots"/> is true. Enemies
    /// without a place here stand at <see cref="enemySpot"/>.
    /// </summary>
    public WorldObject[] enemySpotPA = [];

    /// <summary>
    /// Where the enemies stand if they have an advantage; used only if <see cref="ownSpots"/> is true. Enemies
    /// without a place here stand at <see cref="enemySpot"/>.
    /// </summary>
    public WorldObject[] enemySpotEA = [];

    // The advantage that the player or the enemies can have.

    /// <summary>Whether the player can have an advantage in this battle.</summary>
    public bool enablePA = true;

    /// <summary>Whether the player's chance of an advantage is <see cref="paChance"/>, instead of the one in the battle settings.</summary>
    public bool overridePAChance;

    /// <summary>
    /// The chance that the player has an advantage, in percent. The game settings can define another range for chances.
    /// Used only if <see cref="overridePAChance"/> is true.
    /// </summary>
    public float paChance;

    /// <summary>Whether the enemies can have an advantage in this battle.</summary>
    public bool enableEA = true;

    /// <summary>Whether the enemies' chance of an advantage is <see cref="eaChance"/>, instead of the one in the battle settings.</summary>
    public bool overrideEAChance;

    /// <summary>
    /// The chance that the enemies have an advantage. It is a percentage, unless the game settings define another range for
    /// chances. Used only if <see cref="overrideEAChance"/> is true.
    /// </summary>
    public float eaChance;

    /// <summary>What the player wins in this battle in addition to the enemies' loot.</summary>
    [TarvEditorArray] public ItemGain[] itemGains = [];

    /// <summary>
    /// Whether the battle begins with the start event of its battle system. Otherwise it begins with
    /// <see cref="startEventAsset"/>, or immediately if that is null.
    /// </summary>
    public bool useDefaultStart = true;
    public TarvBattleStartEvent? startEventAsset;

    /// <summary>
    /// Whether the end events of its battle system run after the battle. Otherwise one of the four events below runs, depending on the outcome.
    /// </summary>
    public bool useDefaultEnd = true;
    public TarvBattleEndEvent? victoryEventAsset;
    public TarvBattleEndEvent? escapeEventAsset;
    public TarvBattleEndEvent? defeatEventAsset;
    public TarvBattleEndEvent? leaveArenaEventAsset;

    /// <summary>
    /// Whether the battle settings decide which nearby combatants join the battle. Otherwise
    /// <see cref="autoJoin"/> decides. If that is null, nobody joins.
    /// </summary>
    public bool useDefaultAutoJoin = true;
    public AutoJoinBattle? autoJoin;
}
