namespace TarvFramework;

/// <summary>
/// The settings for the console, the game's message log. The general text settings decide how names are listed. If a flag such as
/// <see cref="ownActionTargetNames"/> is true, the console's own setting is used instead, here <see cref="actionTargetNames"/>.
/// </summary>
public class ConsoleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Whether the game has a console, a log of what happens. Combatants can have their own consoles even without it.</summary>
    public bool useConsole;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public bool haldenConsole;

    /// <summary>The console keeps at most this many lines of each type, and shows at most this many lines in total.</summary>
    public int maxLines = 50;

    /// <summary>Whether each combatant has a console of their own, in addition to the game's console.</summary>
    public bool useCombatantConsoles;
    public int maxLinesCombatant = 30;

    /// <summary>The text before each line, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");

    /// <summary>The text after each line, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] afterLineText = PerLanguage.Text("");

    /// <summary>
    /// Whether the console shows the actions that combatants choose and use, with lines such as <see cref="actionAbility"/>. Flags such as
    /// <see cref="displayLearning"/> do the same for other kinds of lines.
    /// </summary>
    public bool displayActions = true;

    /// <summary>How near the player a combatant must be for the console to show their actions.</summary>
    public ConsoleRange actionRange = new();
    public bool ownActionTargetNames;
    public CombatantNamesDisplay actionTargetNames = new();
    public StatusValueChangeDisplay actionStatusValueChanges = new();

    /// <summary>
    /// The line that appears when a combatant chooses an ability. Lines without "Add" in their names, such as
    /// <see cref="actionAbility"/>, appear when the action is carried out.
    /// </summary>
    public ConsoleTextActionPreview actionAddAbility = new() { enabled = false };
    public ConsoleTextActionPreview actionAddItem = new() { enabled = false };
    public ConsoleTextActionSimple actionAddDefend = new() { enabled = false };
    public ConsoleTextActionSimple actionAddEscape = new() { enabled = false };
    public ConsoleTextActionSimple actionAddDeath = new() { enabled = false };
    public ConsoleTextActionSimple actionAddNone = new() { enabled = false };
    public ConsoleTextActionSingle actionAddChangeMember = new() { enabled = false };
    public ConsoleTextActionSimple actionAddJoinBattle = new() { enabled = false };
    public ConsoleTextActionSimple actionAddGridMove = new() { enabled = false };
    public ConsoleTextActionPreview actionAbility = new("%un uses %n on %tn.");
    public ConsoleTextActionPreview actionCast = new("%un casts %n.");
    public ConsoleTextActionPreview actionCastCancel = new("%un cancels casting %n.");
    public ConsoleTextActionPreview actionItem = new("%un uses %n on %tn.");
    public ConsoleTextActionSimple actionDefend = new("%un defends himself.");
    public ConsoleTextActionSimple actionEscape = new("%un tries to escape.");
    public ConsoleTextActionSimple actionDeath = new("%un dies.");
    public ConsoleTextActionSimple actionNone = new("%un does nothing.");
    public ConsoleTextActionSingle actionChangeMember = new("%un is exchanged for %tn.");
    public ConsoleTextActionSimple actionJoinBattle = new("%un joins the battle.");
    public ConsoleTextActionSimple actionGridMove = new("%un moves.");

    public bool displayLearning = true;
    public ConsoleRange learningRange = new();
    public bool ownLearningGroupNames;
    public CombatantNamesDisplay learningGroupNames = new();
    public ConsoleTextLearning learnAbilityTree = new("%un learns %n.");
    public ConsoleTextLearning learnAbility = new("%un learns %n");
    public ConsoleTextGroupLearning learnGroupAbility = new("%un learn %n");
    public ConsoleTextCrafting learnCraftingRecipe = new("%un receives %n.");
    public ConsoleTextLearning learnLog = new("%un learns %n.");
    public ConsoleTextLearning learnLogUpdate = new("%n updated.");

    public bool displayForgetting = true;
    public ConsoleRange forgettingRange = new();
    public bool ownForgettingGroupNames;
    public CombatantNamesDisplay forgettingGroupNames = new();
    public ConsoleTextLearning forgetAbilityTree = new("%un forgets %n.");
    public ConsoleTextLearning forgetAbility = new("%un forgets %n.");
    public ConsoleTextGroupLearning forgetGroupAbility = new("%un forget %n");
    public ConsoleTextCrafting forgetCraftingRecipe = new("%un removes %n.");
    public ConsoleTextLearning forgetLog = new("%un forgets %n.");
    public ConsoleTextLearning forgetLogUpdate = new("%n updated.");

    public bool displayStatus = true;
    public ConsoleRange statusRange = new();
    public ConsoleTextStatusValue statusIncreaseSV = new("%un +% %n.");
    public ConsoleTextStatusValue statusDecreaseSV = new("%un -% %n.");
    public ConsoleTextStatusValue statusSetSV = new("%un %n set to %.");
    public ConsoleTextStatusEffect statusApplyEffect = new("%n added to %un.");
    public ConsoleTextStatusEffect statusReapplyEffect = new("%n renewed on %un.");
    public ConsoleTextStatusEffect statusRemoveEffect = new("%n removed from %un.");

    public bool displayLevelUp = true;
    public ConsoleRange levelUpRange = new();
    public ConsoleTextLevelUp levelUp = new("%un reaches level %.");
    public ConsoleTextLevelUp levelUpClass = new("%un reaches class level %.");
    public ConsoleTextLevelUp levelUpAbility = new("%un %n reaches level %.");
    public ConsoleTextLevelUp levelUpWeapon = new("%un %n reaches level %.");
    public ConsoleTextLevelUp levelUpArmor = new("%un %n reaches level %.");

    public bool displayInventory = true;
    public bool ownInventoryOwnerNames;
    public CombatantNamesDisplay inventoryOwnerNames = new();
    public ConsoleTextInventory inventoryAddItem = new("%un finds %n (%).");
    public ConsoleTextInventory inventoryRemoveItem = new("%un drops %n (%).");
    public ConsoleTextInventory inventoryAddCurrency = new("%un finds %n (%).");
    public ConsoleTextInventory inventoryRemoveCurrency = new("%un drops %n (%).");
    public ConsoleTextInventory inventorySetCurrency = new("%un %n set to %.");
    public ConsoleTextInventory inventoryAddWeapon = new("%un finds %n (%).");
    public ConsoleTextInventory inventoryRemoveWeapon = new("%un drops %n (%).");
    public ConsoleTextDurability durabilityIncreaseWeapon = new("%un's %n increased to %.");
    public ConsoleTextDurability durabilityDecreaseWeapon = new("%un's %n dropped to %.");
    public ConsoleTextDurability durabilityOutwornWeapon = new("%un's %n is outworn.");
    public ConsoleTextInventory inventoryAddArmor = new("%un finds %n (%).");
    public ConsoleTextInventory inventoryRemoveArmor = new("%un drops %n (%).");
    public ConsoleTextDurability durabilityIncreaseArmor = new("%un's %n increased to %.");
    public ConsoleTextDurability durabilityDecreaseArmor = new("%un's %n dropped to %.");
    public ConsoleTextDurability durabilityOutwornArmor = new("%un's %n is outworn.");
    public ConsoleTextAI aiBehaviourAdd = new("%n (%) added.");
    public ConsoleTextAI aiBehaviourRemove = new("%n (%) removed.");
    public ConsoleTextAI aiRulesetAdd = new("%n (%) added.");
    public ConsoleTextAI aiRulesetRemove = new("%n (%) removed.");

    public bool displayQuests = true;

    /// <summary>Whether the console also shows the tasks that a new quest begins with.</summary>
    public bool displayInitialTasks;
    public ConsoleTextLearning addQuest = new("'%n' added.");
    public ConsoleTextLearning removeQuest = new("'%n' removed.");
    public ConsoleTextLearning inactivateQuest = new("'%n' is inactive.");
    public ConsoleTextLearning activateQuest = new("'%n' is active.");
    public ConsoleTextLearning finishQuest = new("'%n' finished.");
    public ConsoleTextLearning failQuest = new("'%n' failed.");
    public ConsoleTextLearning inactivateTask = new("Task '%n' removed.");
    public ConsoleTextLearning activateTask = new("Task '%n' added.");
    public ConsoleTextLearning finishTask = new("Task '%n' finished.");
    public ConsoleTextLearning failTask = new("Task '%n' failed.");

    public bool displayResearch = true;
    public ConsoleTextLearning addResearchTree = new("%un learns %n.");
    public ConsoleTextLearning removeResearchTree = new("%un forgets %n.");
    public ConsoleTextResearchItem startResearch = new("%un started researching %n.");
    public ConsoleTextResearchItem cancelResearch = new("%un canceled researching %n.");
    public ConsoleTextResearchItem finishResearch = new("%un finished researching %n.");

    public bool displayPlayerGroup = true;
    public ConsoleTextCombatant joinGroup = new("%n joins the group.");
    public ConsoleTextCombatant leaveGroup = new("%n leaves the group.");

    public override string FILENAME => "consoleSettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data lacks these flags, since the console always used its own settings for names then. The data of a new
        // project is empty, and keeps the defaults.
        if (data.GetData<bool>() != null && !data.Contains<bool>(nameof(ownActionTargetNames)))
            ownActionTargetNames = ownLearningGroupNames = ownForgettingGroupNames = ownInventoryOwnerNames = true;
    }
}

/// <summary>Decides by distance whether the console shows what a combatant does.</summary>
public class ConsoleRange : BaseData
{
    /// <summary>Maximum distance between the combatant and the leader of the player's group.</summary>
    public Range maxDistance = new(20);

    /// <summary>Whether the console always includes members of the player's group, however far away they are.</summary>
    public bool alwaysPlayerGroup = true;

    public bool InRange(Combatant? user) =>
        user != null && (alwaysPlayerGroup && user.IsPlayerControlled() || maxDistance.InRange(user, Tarv.Game.ActiveGroup.Leader));
}
