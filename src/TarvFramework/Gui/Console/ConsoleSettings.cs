/*
 * Holds the console's settings: which events write a line, within what range and with which text,
 * and the list of types that lines can have. ConsoleSettings groups its fields by kind of event,
 * mostly as a display switch followed by one object for each message, so a message has both its
 * group's switch and its own enabled flag. Field initialisers supply the defaults, so a new object
 * needs no further setup calls. The texts are patterns with codes such as %un, %n, %tn and %.
 * These classes only store them, so the code that prints a line has to fill them in.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A category of line that a message chooses through its typeID. The texts before and after a line
/// have the same names as the ones in ConsoleSettings, so check which class a change is meant for.
/// </summary>
public class ConsoleType : BaseLanguageData, IContentSimple
{
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] afterLineText = PerLanguage.Text("");

    /// <summary>
    /// Written out because the constructor with a name removes the implicit one without parameters.
    /// Code that creates a type without a name needs it to compile.
    /// </summary>
    public ConsoleType() { }

    public ConsoleType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class ConsoleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "consoleSettings";

    /// <summary>
    /// Starts false, like haldenConsole and useCombatantConsoles, because none of them has an
    /// initialiser. The groups' display switches start true, so the messages are already set up
    /// when the console is turned on.
    /// </summary>
    public bool useConsole;
    public bool haldenConsole;
    /// <summary>
    /// Separate from maxLinesCombatant, which starts at 30, so changing one limit leaves the other
    /// as it is.
    /// </summary>
    public int maxLines = 50;
    public bool useCombatantConsoles;
    public int maxLinesCombatant = 30;
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] afterLineText = PerLanguage.Text("");
    public bool displayActions = true;
    /// <summary>
    /// Each group with a range creates its own ConsoleRange. Changing the distance for actions
    /// therefore doesn't change it for learning, forgetting, status or level-ups, although all five
    /// start with the same values.
    /// </summary>
    public ConsoleRange actionRange = new();
    public bool ownActionTargetNames;
    /// <summary>
    /// Created even while ownActionTargetNames is false, so it isn't null when the switch is turned
    /// on. The name displays for learning, forgetting and inventory follow the same pattern.
    /// </summary>
    public CombatantNamesDisplay actionTargetNames = new();
    public StatusValueChangeDisplay actionStatusValueChanges = new();
    /// <summary>
    /// The actionAdd messages are switched off here and get no text, so they keep the one their
    /// class starts with. To use one, set both enabled and text.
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
    /// <summary>
    /// Sets only the text, so enabled stays true from the class. With Ada for %un, Fireball for %n
    /// and Orc for %tn, the line reads "Ada uses Fireball on Orc."
    /// </summary>
    public ConsoleTextActionPreview actionAbility = new() { text = PerLanguage.Text("%un uses %n on %tn.") };
    /// <summary>
    /// This pattern and the next have no %tn, so they name no target, although they use the same
    /// class as abilities and items.
    /// </summary>
    public ConsoleTextActionPreview actionCast = new() { text = PerLanguage.Text("%un casts %n.") };
    public ConsoleTextActionPreview actionCastCancel = new() { text = PerLanguage.Text("%un cancels casting %n.") };
    public ConsoleTextActionPreview actionItem = new() { text = PerLanguage.Text("%un uses %n on %tn.") };
    public ConsoleTextActionSimple actionDefend = new() { text = PerLanguage.Text("%un defends himself.") };
    public ConsoleTextActionSimple actionEscape = new() { text = PerLanguage.Text("%un tries to escape.") };
    public ConsoleTextActionSimple actionDeath = new() { text = PerLanguage.Text("%un dies.") };
    public ConsoleTextActionSimple actionNone = new() { text = PerLanguage.Text("%un does nothing.") };
    /// <summary>
    /// The order of the codes matters: %un is the member who goes and %tn the one who comes.
    /// Swapping them would reverse the meaning.
    /// </summary>
    public ConsoleTextActionSingle actionChangeMember = new() { text = PerLanguage.Text("%un is exchanged for %tn.") };
    public ConsoleTextActionSimple actionJoinBattle = new() { text = PerLanguage.Text("%un joins the battle.") };
    public ConsoleTextActionSimple actionGridMove = new() { text = PerLanguage.Text("%un moves.") };
    public bool displayLearning = true;
    public ConsoleRange learningRange = new();
    public bool ownLearningGroupNames;
    public CombatantNamesDisplay learningGroupNames = new();
    public ConsoleTextLearning learnAbilityTree = new() { text = PerLanguage.Text("%un learns %n.") };
    public ConsoleTextLearning learnAbility = new() { text = PerLanguage.Text("%un learns %n") };
    /// <summary>
    /// The verb is plural here and in forgetGroupAbility, so %un has to be filled with something
    /// that suits it, such as a group's name or several names.
    /// </summary>
    public ConsoleTextGroupLearning learnGroupAbility = new() { text = PerLanguage.Text("%un learn %n") };
    public ConsoleTextCrafting learnCraftingRecipe = new() { text = PerLanguage.Text("%un receives %n.") };
    public ConsoleTextLearning learnLog = new() { text = PerLanguage.Text("%un learns %n.") };
    public ConsoleTextLearning learnLogUpdate = new() { text = PerLanguage.Text("%n updated.") };
    public bool displayForgetting = true;
    public ConsoleRange forgettingRange = new();
    public bool ownForgettingGroupNames;
    public CombatantNamesDisplay forgettingGroupNames = new();
    public ConsoleTextLearning forgetAbilityTree = new() { text = PerLanguage.Text("%un forgets %n.") };
    public ConsoleTextLearning forgetAbility = new() { text = PerLanguage.Text("%un forgets %n.") };
    public ConsoleTextGroupLearning forgetGroupAbility = new() { text = PerLanguage.Text("%un forget %n") };
    public ConsoleTextCrafting forgetCraftingRecipe = new() { text = PerLanguage.Text("%un removes %n.") };
    public ConsoleTextLearning forgetLog = new() { text = PerLanguage.Text("%un forgets %n.") };
    public ConsoleTextLearning forgetLogUpdate = new() { text = PerLanguage.Text("%n updated.") };
    public bool displayStatus = true;
    public ConsoleRange statusRange = new();
    /// <summary>
    /// The pattern already contains the sign, so % needs the size of the change without one. A gain
    /// of 5 reads "Ada +5 HP.", but a loss passed as -5 to the next pattern would read "Ada --5
    /// HP."
    /// </summary>
    public ConsoleTextStatusValue statusIncreaseSV = new() { text = PerLanguage.Text("%un +% %n.") };
    public ConsoleTextStatusValue statusDecreaseSV = new() { text = PerLanguage.Text("%un -% %n.") };
    public ConsoleTextStatusValue statusSetSV = new() { text = PerLanguage.Text("%un %n set to %.") };
    public ConsoleTextStatusEffect statusApplyEffect = new() { text = PerLanguage.Text("%n added to %un.") };
    public ConsoleTextStatusEffect statusReapplyEffect = new() { text = PerLanguage.Text("%n renewed on %un.") };
    public ConsoleTextStatusEffect statusRemoveEffect = new() { text = PerLanguage.Text("%n removed from %un.") };
    public bool displayLevelUp = true;
    public ConsoleRange levelUpRange = new();
    /// <summary>
    /// A lone % is also the first character of %un and %n, so the longer codes have to be replaced
    /// first. Putting 3 in for % too early would turn %un into 3un.
    /// </summary>
    public ConsoleTextLevelUp levelUp = new() { text = PerLanguage.Text("%un reaches level %.") };
    public ConsoleTextLevelUp levelUpClass = new() { text = PerLanguage.Text("%un reaches class level %.") };
    /// <summary>
    /// Needs %n as well, for the thing that gains the level, as in "Ada Fireball reaches level 3."
    /// The two patterns above name only the combatant.
    /// </summary>
    public ConsoleTextLevelUp levelUpAbility = new() { text = PerLanguage.Text("%un %n reaches level %.") };
    public ConsoleTextLevelUp levelUpWeapon = new() { text = PerLanguage.Text("%un %n reaches level %.") };
    public ConsoleTextLevelUp levelUpArmor = new() { text = PerLanguage.Text("%un %n reaches level %.") };
    /// <summary>
    /// This group has no ConsoleRange, and neither do quests, research and the player group, so no
    /// distance can be set for their messages here.
    /// </summary>
    public bool displayInventory = true;
    public bool ownInventoryOwnerNames;
    public CombatantNamesDisplay inventoryOwnerNames = new();
    /// <summary>
    /// The number in brackets is the quantity, as in "Ada finds Potion (3)."
    /// </summary>
    public ConsoleTextInventory inventoryAddItem = new() { text = PerLanguage.Text("%un finds %n (%).") };
    public ConsoleTextInventory inventoryRemoveItem = new() { text = PerLanguage.Text("%un drops %n (%).") };
    public ConsoleTextInventory inventoryAddCurrency = new() { text = PerLanguage.Text("%un finds %n (%).") };
    public ConsoleTextInventory inventoryRemoveCurrency = new() { text = PerLanguage.Text("%un drops %n (%).") };
    public ConsoleTextInventory inventorySetCurrency = new() { text = PerLanguage.Text("%un %n set to %.") };
    public ConsoleTextInventory inventoryAddWeapon = new() { text = PerLanguage.Text("%un finds %n (%).") };
    public ConsoleTextInventory inventoryRemoveWeapon = new() { text = PerLanguage.Text("%un drops %n (%).") };
    /// <summary>
    /// The wording calls for the value after the change: a sword that goes from 40 to 60 reads
    /// "Ada's Sword increased to 60." The outworn patterns have no %, so they show no number.
    /// </summary>
    public ConsoleTextDurability durabilityIncreaseWeapon = new() { text = PerLanguage.Text("%un's %n increased to %.") };
    public ConsoleTextDurability durabilityDecreaseWeapon = new() { text = PerLanguage.Text("%un's %n dropped to %.") };
    public ConsoleTextDurability durabilityOutwornWeapon = new() { text = PerLanguage.Text("%un's %n is outworn.") };
    public ConsoleTextInventory inventoryAddArmor = new() { text = PerLanguage.Text("%un finds %n (%).") };
    public ConsoleTextInventory inventoryRemoveArmor = new() { text = PerLanguage.Text("%un drops %n (%).") };
    public ConsoleTextDurability durabilityIncreaseArmor = new() { text = PerLanguage.Text("%un's %n increased to %.") };
    public ConsoleTextDurability durabilityDecreaseArmor = new() { text = PerLanguage.Text("%un's %n dropped to %.") };
    public ConsoleTextDurability durabilityOutwornArmor = new() { text = PerLanguage.Text("%un's %n is outworn.") };
    /// <summary>
    /// No display switch is named for the AI messages, but each has its own enabled flag.
    /// </summary>
    public ConsoleTextAI aiBehaviourAdd = new() { text = PerLanguage.Text("%n (%) added.") };
    public ConsoleTextAI aiBehaviourRemove = new() { text = PerLanguage.Text("%n (%) removed.") };
    public ConsoleTextAI aiRulesetAdd = new() { text = PerLanguage.Text("%n (%) added.") };
    public ConsoleTextAI aiRulesetRemove = new() { text = PerLanguage.Text("%n (%) removed.") };
    public bool displayQuests = true;
    /// <summary>
    /// The only display switch that starts false.
    /// </summary>
    public bool displayInitialTasks;
    /// <summary>
    /// Quests and tasks use the same class as abilities, logs and research trees, so a changed
    /// default there reaches all of them. These patterns contain only %n and name no combatant.
    /// </summary>
    public ConsoleTextLearning addQuest = new() { text = PerLanguage.Text("'%n' added.") };
    public ConsoleTextLearning removeQuest = new() { text = PerLanguage.Text("'%n' removed.") };
    public ConsoleTextLearning inactivateQuest = new() { text = PerLanguage.Text("'%n' is inactive.") };
    public ConsoleTextLearning activateQuest = new() { text = PerLanguage.Text("'%n' is active.") };
    public ConsoleTextLearning finishQuest = new() { text = PerLanguage.Text("'%n' finished.") };
    public ConsoleTextLearning failQuest = new() { text = PerLanguage.Text("'%n' failed.") };
    public ConsoleTextLearning inactivateTask = new() { text = PerLanguage.Text("Task '%n' removed.") };
    public ConsoleTextLearning activateTask = new() { text = PerLanguage.Text("Task '%n' added.") };
    public ConsoleTextLearning finishTask = new() { text = PerLanguage.Text("Task '%n' finished.") };
    public ConsoleTextLearning failTask = new() { text = PerLanguage.Text("Task '%n' failed.") };
    public bool displayResearch = true;
    public ConsoleTextLearning addResearchTree = new() { text = PerLanguage.Text("%un learns %n.") };
    public ConsoleTextLearning removeResearchTree = new() { text = PerLanguage.Text("%un forgets %n.") };
    public ConsoleTextResearchItem startResearch = new() { text = PerLanguage.Text("%un started researching %n.") };
    public ConsoleTextResearchItem cancelResearch = new() { text = PerLanguage.Text("%un canceled researching %n.") };
    public ConsoleTextResearchItem finishResearch = new() { text = PerLanguage.Text("%un finished researching %n.") };
    public bool displayPlayerGroup = true;
    /// <summary>
    /// The combatant goes into %n here, while the action patterns use %un, so code that fills only
    /// %un would leave the code visible.
    /// </summary>
    public ConsoleTextCombatant joinGroup = new() { text = PerLanguage.Text("%n joins the group.") };
    public ConsoleTextCombatant leaveGroup = new() { text = PerLanguage.Text("%n leaves the group.") };
}

public class ConsoleRange : BaseData
{
    /// <summary>
    /// Sets only the distance; the other members of Range keep their own defaults.
    /// </summary>
    public Range maxDistance = new() { range = 20 };
    public bool alwaysPlayerGroup = true;
}

public class ConsoleTypesSettings(TarvProjectAsset project) : LanguageListSettings<ConsoleType>(project)
{
    /// <summary>
    /// Starts with one entry, so there is a type to choose before any is added.
    /// </summary>
    public ConsoleType[] data = [new("Default Type")];

    public override string FILENAME => "consoleTypes";
    public override TarvDataType DataType => TarvDataType.ConsoleType;
    /// <summary>
    /// Returns a reference to the field itself, so the base class can put a longer or shorter array
    /// into data. A plain return would let it change entries but not replace the array.
    /// </summary>
    protected override ref ConsoleType[] Entries => ref data;

    protected override ConsoleType NewEntry() => new("New");
}

/// <summary>
/// Text is a single string here, not an array with an entry for each language as in the settings,
/// so a line holds one wording.
/// </summary>
public class ConsoleLine : BaseData
{
    public string text = "";
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
}

public class ConsoleHandler
{
    public ConsoleHandler(bool isCombatantConsole) => throw new NotImplementedException();

    public bool Enabled => throw new NotImplementedException();

    public string AddLine => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public void Changed(PlayerChanged playerChanged) => throw new NotImplementedException();
}
