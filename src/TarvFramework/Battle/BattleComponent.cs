using Halden;

namespace TarvFramework;

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum GridUseBattleType { NoGrid = 0, NearestGrid = 1, DefinedGrid = 2 }

/// <summary>Remembers that its battle is finished, also when the scene is entered again.</summary>
public abstract class BaseBattleComponent : BaseInteraction
{
    /// <summary>The scene that was active when the component was made.</summary>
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
/// A battle arena: where a battle is fought, against whom, under which system and with which events before and after.
/// </summary>
[MenuPath("Tarv Framework/Battles/Battle")]
public partial class BattleComponent : BaseBattleComponent, IEventStarter
{
    public BattleSystemType battleType;

    /// <summary>Combatants may flee from this battle, unless a head start forbids it.</summary>
    public bool canEscape = true;

    /// <summary>When the start event has ended, both sides turn to each other.</summary>
    public bool setLooks;

    /// <summary>Whether the battle is there at all is drawn by lot when the scene starts.</summary>
    public bool useAppearingChance;

    /// <summary>How likely it is there, in percent unless the game's settings give chances another range.</summary>
    public float appearingChance = 100;

    /// <summary>When the lot is against it, it counts as fought for good and isn't drawn again.</summary>
    public bool appearingChanceFailSetID;
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;

    /// <summary>The battle grid on which this battle is fought; only for <see cref="GridUseBattleType.DefinedGrid"/>.</summary>
    public BattleGridComponent? gridObject;

    /// <summary>All of the entries below fight together; otherwise one of them, drawn by lot.</summary>
    public bool allGroups;

    /// <summary>The enemies, unless whoever starts the battle brings some. Each entry names a group of the project, or a single fighter.</summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>
    /// Where combatants stand is said here, not by the project's battle spots. Each side's second and third list hold its
    /// places when the player or the enemy has a head start.
    /// </summary>
    public bool ownSpots;

    /// <summary>Where the player's group stands; only with <see cref="ownSpots"/>.</summary>
    public WorldObject[] playerSpot = [];

    /// <summary>
    /// Where the player's group stands when the player has a head start. Whoever has no place here takes that of
    /// <see cref="playerSpot"/>.
    /// </summary>
    public WorldObject[] playerSpotPA = [];

    /// <summary>
    /// Where the player's group stands when the enemies have a head start. Whoever has no place here takes that of
    /// <see cref="playerSpot"/>.
    /// </summary>
    public WorldObject[] playerSpotEA = [];

    /// <summary>Where the player's allies stand; only with <see cref="ownSpots"/>.</summary>
    public WorldObject[] allySpot = [];

    /// <summary>
    /// Where the player's allies stand when the player has a head start. Whoever has no place here takes that of
    /// <see cref="allySpot"/>.
    /// </summary>
    public WorldObject[] allySpotPA = [];

    /// <summary>
    /// Where the player's allies stand when the enemies have a head start. Whoever has no place here takes that of
    /// <see cref="allySpot"/>.
    /// </summary>
    public WorldObject[] allySpotEA = [];

    /// <summary>Where the enemies stand; only with <see cref="ownSpots"/>.</summary>
    public WorldObject[] enemySpot = [];

    /// <summary>Where the enemies stand when the player has a head start. Whoever has no place here takes that of <see cref="enemySpot"/>.</summary>
    public WorldObject[] enemySpotPA = [];

    /// <summary>
    /// Where the enemies stand when the enemies have a head start. Whoever has no place here takes that of
    /// <see cref="enemySpot"/>.
    /// </summary>
    public WorldObject[] enemySpotEA = [];

    // A head start of the player, and one of the enemies.

    /// <summary>The player can have a head start in this battle.</summary>
    public bool enablePA = true;

    /// <summary>How likely the player has a head start is said here, not by the battle settings.</summary>
    public bool overridePAChance;

    /// <summary>How likely the player has a head start, in percent; only with <see cref="overridePAChance"/>.</summary>
    public float paChance;

    /// <summary>The enemies can have a head start in this battle.</summary>
    public bool enableEA = true;

    /// <summary>How likely the enemies have a head start is said here, not by the battle settings.</summary>
    public bool overrideEAChance;

    /// <summary>How likely the enemies have a head start, in percent; only with <see cref="overrideEAChance"/>.</summary>
    public float eaChance;

    /// <summary>Things that the player wins here besides what the enemies leave.</summary>
    [TarvEditorArray] public ItemGain[] itemGains = [];

    /// <summary>
    /// The battle begins with the battle system's event; otherwise with <see cref="startEventAsset"/>, or with none if that is
    /// empty.
    /// </summary>
    public bool useDefaultStart = true;
    public TarvBattleStartEvent? startEventAsset;

    /// <summary>The battle ends with the battle system's events; otherwise with those below, one for each way in which it ends.</summary>
    public bool useDefaultEnd = true;
    public TarvBattleEndEvent? victoryEventAsset;
    public TarvBattleEndEvent? escapeEventAsset;
    public TarvBattleEndEvent? defeatEventAsset;
    public TarvBattleEndEvent? leaveArenaEventAsset;

    /// <summary>Who joins by being near is up to the project's settings; otherwise to <see cref="autoJoin"/>, where none lets nobody join.</summary>
    public bool useDefaultAutoJoin = true;
    public AutoJoinBattle? autoJoin;
}
