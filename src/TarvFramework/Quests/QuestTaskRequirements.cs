namespace TarvFramework;

/// <summary>What must be done for a task to begin, to be finished or to fail.</summary>
public class QuestTaskRequirements : BaseData
{
    /// <summary>All of the tasks or one; each kind of requirement has its own choice, and all kinds must hold.</summary>
    public Needed finishedTasksNeeded;

    /// <summary>Also tasks of other quests.</summary>
    [TarvEditorInfo(TarvDataType.QuestTask, noAutoAdd = true)] public int[] finishedTask = [];

    public Needed itemsNeeded;
    [TarvEditorArray(removeCheckField = nameof(QuestItemRequirement.id), typeCheckField = nameof(QuestItemRequirement.type))] public QuestItemRequirement[] item = [];
    public Needed enemyKillsNeeded;
    public QuestEnemyKillRequirement[] enemyKill = [];
    public Needed countsNeeded;
    public QuestCountRequirement[] count = [];

    /// <summary>Asks the running game's own variables.</summary>
    public VariableCondition variables = new();

    public bool HasRequirements =>
        finishedTask.Length + item.Length + enemyKill.Length + count.Length + variables.gameVariable.Length > 0;
}

/// <summary>Something that the player must have, or gather.</summary>
public class QuestItemRequirement : BaseData
{
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int id;

    /// <summary>Only shown; any level counts.</summary>
    public int level = 1;

    public int quantity = 1;

    /// <summary>Only what is gained from now on counts.</summary>
    public bool collect;

    /// <summary>What leaves the inventory counts no longer.</summary>
    public bool allowRemove;

    /// <summary>Counts beyond the needed quantity.</summary>
    public bool allowOvercount;

    /// <param name="change">How many came, or left when it is negative.</param>
    public bool Check(ItemDropType type, int id, int level, int change) =>
        type == this.type && id == this.id && (change > 0 || allowRemove);

    /// <summary>Stands for the requirement in lists.</summary>
    public IShortcut? CreateShortcut() => ItemKind.CreateShortcut(type, id, level, quantity);
}

public class QuestEnemyKillRequirement : BaseData
{
    public bool useCombatantType;

    /// <summary>Kills of types below this one count, too.</summary>
    public bool allowSubTypes;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int combatantTypeID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    public int quantity = 1;

    /// <summary>Counts beyond the needed quantity.</summary>
    public bool allowOvercount;

    /// <summary>Stands for the requirement in lists.</summary>
    public IContentSimple? GetTarget() => useCombatantType ? Tarv.CombatantTypes.Get(combatantTypeID) : Tarv.Combatants.Get(combatantID);

    public bool Check(Combatant enemy) => !useCombatantType
        ? enemy.ID == combatantID
        : enemy.TypeID == combatantTypeID || allowSubTypes && Tarv.CombatantTypes.Get(enemy.TypeID).IsSubTypeOf(combatantTypeID);
}

/// <summary>A counter that events change by its tag.</summary>
public class QuestCountRequirement : BaseData
{
    /// <summary>Events count by it.</summary>
    public string tag = "";
    public int targetCount = 1;

    /// <summary>Counts beyond the target.</summary>
    public bool allowOvercount;

    /// <summary>Lends the counter its name, description and icon in lists.</summary>
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;
}
