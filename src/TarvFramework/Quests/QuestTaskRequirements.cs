namespace TarvFramework;

/// <summary>What must be done for a task to begin, to be finished or to fail.</summary>
public class QuestTaskRequirements : BaseData
{
    /// <summary>Whether all of <see cref="finishedTask"/> must be finished, or one.</summary>
    public Needed finishedTasksNeeded;

    /// <summary>Tasks that must be finished, also those of other quests.</summary>
    [TarvEditorInfo(TarvDataType.QuestTask, noAutoAdd = true)] public int[] finishedTask = [];

    public Needed itemsNeeded;
    [TarvEditorArray(removeCheckField = nameof(QuestItemRequirement.id), typeCheckField = nameof(QuestItemRequirement.type))] public QuestItemRequirement[] item = [];
    public Needed enemyKillsNeeded;
    public QuestEnemyKillRequirement[] enemyKill = [];
    public Needed countsNeeded;
    public QuestCountRequirement[] count = [];

    /// <summary>Game variables that must have certain values.</summary>
    public VariableCondition variables = new();

    public bool HasRequirements =>
        finishedTask.Length + item.Length + enemyKill.Length + count.Length + variables.gameVariable.Length > 0;
}

/// <summary>Something that the player must have, or gather.</summary>
public class QuestItemRequirement : BaseData
{
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int id;

    /// <summary>The level that is shown for a weapon or armour; any level counts.</summary>
    public int level = 1;

    public int quantity = 1;

    /// <summary>Only things count that the player gets from now on, not those that he has already.</summary>
    public bool collect;

    /// <summary>Things that leave the inventory don't count any longer.</summary>
    public bool allowRemove;

    /// <summary>Whether to go on counting beyond the number that is needed, for example to 12 of 10.</summary>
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

    /// <summary>Whether to go on counting beyond the number that is needed, for example to 12 of 10.</summary>
    public bool allowOvercount;

    /// <summary>
    /// Whether enemies count that were killed before the task began. The game's statistic must count each kind of enemy for that
    /// (<see cref="GameStatistic.logSingleEnemies"/>).
    /// </summary>
    public bool countEarlier;

    /// <summary>Stands for the requirement in lists.</summary>
    public IContentSimple? GetTarget() => useCombatantType ? Tarv.CombatantTypes.Get(combatantTypeID) : Tarv.Combatants.Get(combatantID);

    public bool Check(Combatant enemy) => Check(enemy.ID, enemy.TypeID);

    private bool Check(int id, int typeID) => !useCombatantType
        ? id == combatantID
        : typeID == combatantTypeID || allowSubTypes && Tarv.CombatantTypes.Get(typeID).IsSubTypeOf(combatantTypeID);

    /// <summary>Returns how many of them the player has killed in the whole game.</summary>
    internal int CountKilled()
    {
        var killed = 0;
        for (var id = 0; id < Tarv.Combatants.Count; id++)
            if (Check(id, Tarv.Combatants.Get(id).TypeID))
                killed += Tarv.Statistic.Get(StatisticType.SingleKilled, id);
        return killed;
    }
}

/// <summary>A counter that events change by its tag.</summary>
public class QuestCountRequirement : BaseData
{
    /// <summary>The name by which events count here.</summary>
    public string tag = "";
    public int targetCount = 1;

    /// <summary>Whether to go on counting beyond the number that is needed, for example to 12 of 10.</summary>
    public bool allowOvercount;

    /// <summary>The scene object whose name, description and icon lists show for the counter.</summary>
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;
}
