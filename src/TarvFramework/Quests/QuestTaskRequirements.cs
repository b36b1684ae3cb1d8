namespace TarvFramework;

/// <summary>The requirements for a task to be activated, finished or failed.</summary>
public class QuestTaskRequirements : BaseData
{
    /// <summary>Whether all tasks in <see cref="finishedTask"/> have to be finished, or only one.</summary>
    public Needed finishedTasksNeeded;

    /// <summary>Tasks that have to be finished. They can belong to other quests.</summary>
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

/// <summary>Items that the player must have or collect.</summary>
public class QuestItemRequirement : BaseData
{
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int id;

    /// <summary>
    /// The level that the player sees for a required weapon or piece of armour. Equipment of any level meets the requirement.
    /// </summary>
    public int level = 1;

    public int quantity = 1;

    /// <summary>
    /// Whether to count only items that the player gets later, not those that are already in the inventory when the counting begins.
    /// </summary>
    public bool collect;

    /// <summary>
    /// Whether the count goes down again when items leave the inventory. Otherwise, items that were counted once stay counted.
    /// </summary>
    public bool allowRemove;

    /// <summary>Whether to keep counting beyond the number that is needed, for example to 12 of 10.</summary>
    public bool allowOvercount;

    /// <summary>Returns whether this requirement counts a change of the player's inventory.</summary>
    /// <param name="change">How many items were added; negative if they were removed.</param>
    public bool Check(ItemDropType type, int id, int level, int change) =>
        type == this.type && id == this.id && (change > 0 || allowRemove);

    /// <summary>Creates the required item in the required quantity, for example to show it in a list.</summary>
    public IShortcut? CreateShortcut() => ItemKind.CreateShortcut(type, id, level, quantity);
}

public class QuestEnemyKillRequirement : BaseData
{
    public bool useCombatantType;

    /// <summary>Whether enemies of a subtype of <see cref="combatantTypeID"/> are counted too.</summary>
    public bool allowSubTypes;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int combatantTypeID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    public int quantity = 1;

    /// <summary>Whether to keep counting beyond the number that is needed, for example to 12 of 10.</summary>
    public bool allowOvercount;

    /// <summary>
    /// Whether enemies that were killed before the task began are counted too. For that, the game's statistic must count each kind
    /// of enemy (<see cref="GameStatistic.logSingleEnemies"/>).
    /// </summary>
    public bool countEarlier;

    /// <summary>Returns the combatant or combatant type that represents this requirement in lists.</summary>
    public IContentSimple? GetTarget() => useCombatantType ? Tarv.CombatantTypes.Get(combatantTypeID) : Tarv.Combatants.Get(combatantID);

    public bool Check(Combatant enemy) => Check(enemy.ID, enemy.TypeID);

    private bool Check(int id, int typeID) => !useCombatantType
        ? id == combatantID
        : typeID == combatantTypeID || allowSubTypes && Tarv.CombatantTypes.Get(typeID).IsSubTypeOf(combatantTypeID);

    /// <summary>Returns how many enemies of the required kind the player has killed in the whole game.</summary>
    internal int CountKilled()
    {
        var killed = 0;
        for (var id = 0; id < Tarv.Combatants.Count; id++)
            if (Check(id, Tarv.Combatants.Get(id).TypeID))
                killed += Tarv.Statistic.Get(StatisticType.SingleKilled, id);
        return killed;
    }
}

/// <summary>A requirement about a counter, which events change. It is met when the counter reaches <see cref="targetCount"/>.</summary>
public class QuestCountRequirement : BaseData
{
    /// <summary>The counter's name, by which events refer to it.</summary>
    public string tag = "";
    public int targetCount = 1;

    /// <summary>Whether to keep counting beyond the number that is needed, for example to 12 of 10.</summary>
    public bool allowOvercount;

    /// <summary>The scene object that represents the counter in lists, with its name, description and icon.</summary>
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;
}
