using Halden;

namespace TarvFramework;

/// <summary>Stored by number.</summary>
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

    public bool IsSceneIDSet() => useSceneID && Tarv.Game.Scene.IsBattleFinished(sceneName, sceneID);

    public virtual void SetSceneID(bool finished)
    {
        if (useSceneID)
            Tarv.Game.Scene.BattleFinished(sceneName, sceneID, finished);
    }

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) =>
        base.CanInteract(type, startingObject) && !IsSceneIDSet();
}

/// <summary>
/// A battle arena: where a battle is fought, against whom, under which system and with which events before and after.
/// </summary>
public partial class BattleComponent : BaseBattleComponent, IEventStarter
{
    public BattleSystemType battleType;

    /// <summary>A head start can forbid it all the same.</summary>
    public bool canEscape = true;

    /// <summary>Both sides turn to each other when the start event has ended.</summary>
    public bool setLooks;

    /// <summary>The arena is there only by chance.</summary>
    public bool useAppearingChance;

    /// <summary>Within the game's random range.</summary>
    public float appearingChance = 100;

    /// <summary>Where it isn't, its battle counts as finished.</summary>
    public bool appearingChanceFailSetID;
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;

    /// <summary>The grid for <see cref="GridUseBattleType.DefinedGrid"/>.</summary>
    public BattleGridComponent? gridObject;

    /// <summary>All entries fight; else one of them, drawn.</summary>
    public bool allGroups;

    /// <summary>The enemies, unless the battle was begun with groups of its own.</summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>Used before the project's spots. The second and third array of each side hold its spots where the player, or the enemy, has a head start.</summary>
    public bool ownSpots;
    public WorldObject[] playerSpot = [];
    public WorldObject[] playerSpotPA = [];
    public WorldObject[] playerSpotEA = [];
    public WorldObject[] allySpot = [];
    public WorldObject[] allySpotPA = [];
    public WorldObject[] allySpotEA = [];
    public WorldObject[] enemySpot = [];
    public WorldObject[] enemySpotPA = [];
    public WorldObject[] enemySpotEA = [];

    // A head start of the player, and one of the enemies.
    public bool enablePA = true;
    public bool overridePAChance;
    public float paChance;
    public bool enableEA = true;
    public bool overrideEAChance;
    public float eaChance;

    /// <summary>Added to what the battle wins.</summary>
    [TarvEditorArray] public ItemGain[] itemGains = [];

    /// <summary>The battle system's event; else <see cref="startEventAsset"/>, where none is no event at all.</summary>
    public bool useDefaultStart = true;
    public TarvBattleStartEvent? startEventAsset;

    /// <summary>The same for the events that follow a battle, one for each way in which it ends.</summary>
    public bool useDefaultEnd = true;
    public TarvBattleEndEvent? victoryEventAsset;
    public TarvBattleEndEvent? escapeEventAsset;
    public TarvBattleEndEvent? defeatEventAsset;
    public TarvBattleEndEvent? leaveArenaEventAsset;

    /// <summary>The project's settings for who joins by being near; else <see cref="autoJoin"/>, where none lets nobody join.</summary>
    public bool useDefaultAutoJoin = true;
    public AutoJoinBattle? autoJoin;
}
