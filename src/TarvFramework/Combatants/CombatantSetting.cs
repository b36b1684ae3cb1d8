using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the loot for defeating a combatant comes from: the combatant's start inventory, loot tables, or both.</summary>
public enum CombatantLootOrigin { StartInventory = 0, Loot = 1, Both = 2 }

/// <summary>
/// When a combatant becomes aggressive: always, when damaged, when chosen as a target, or when an action is used against the combatant.
/// </summary>
public enum AggressionType { Always = 0, OnDamage = 1, OnSelection = 2, OnAction = 3 }

/// <summary>The definition of a combatant.</summary>
public class CombatantSetting : CombatantTraits, IContent
{
    [TarvEditorInfo(TarvDataType.CombatantType)] public int typeID;

    /// <summary>The price of the combatant in shops, in the project's first currency.</summary>
    public int buyPrice;

    /// <summary>The template of the combatant's figure in the scene.</summary>
    public WorldObject? prefab;

    /// <summary>Whether the combatant's figure in the scene gets the combatant's name.</summary>
    public bool setObjectName;

    /// <summary>The path of the child, within the template, that serves as the combatant's figure. Empty for the whole template.</summary>
    public string prefabRoot = "";

    /// <summary>The combatant's radius in units. Distances between combatants are measured from edge to edge.</summary>
    public float boxRadius;

    /// <summary>The offset of the combatant's figure from the position where it is spawned, in units.</summary>
    public Vector3 spawnOffset;

    /// <summary>
    /// Other templates for the combatant's figure under certain conditions. The first one whose conditions are met is used. If there is none,
    /// <see cref="prefab"/> is used. Without that, the combatant leaves the scene, for example a friend who is only visible in battles. But the
    /// player stays, and so do enemies who have come for a battle and combatants who were placed in the scene. Nobody leaves a battle in an arena
    /// before it ends. Combatants who can lead the player's group always need <see cref="prefab"/>, too. Otherwise the player can be invisible and
    /// unable to walk.
    /// </summary>
    public CombatantPrefab[] conditionalPrefab = [];

    /// <summary>
    /// The combatant's sounds, for example for taking damage. An event plays them with the step "Play Sound". Equipment can replace them.
    /// </summary>
    public Sound[] battleSound = [];
    public CombatantPrefabViewPortrait[] portrait = [];

    /// <summary>Whether the combatant's figure in the scene gets its own variables, defined by <see cref="objectVariables"/>.</summary>
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;

    // Console texts that replace those of the console settings. Texts with "Add" in the name appear when an action
    // is chosen, the others when it is carried out.

    /// <summary>Whether this combatant has a special console text for choosing to defend.</summary>
    public bool ownConsoleAddDefend;
    public ConsoleTextActionSimple? consoleAddDefend;
    public bool ownConsoleDefend;
    public ConsoleTextActionSimple? consoleDefend;
    public bool ownConsoleAddEscape;
    public ConsoleTextActionSimple? consoleAddEscape;
    public bool ownConsoleEscape;
    public ConsoleTextActionSimple? consoleEscape;
    public bool ownConsoleAddDeath;
    public ConsoleTextActionSimple? consoleAddDeath;
    public bool ownConsoleDeath;
    public ConsoleTextActionSimple? consoleDeath;
    public bool ownConsoleAddNone;
    public ConsoleTextActionSimple? consoleAddNone;
    public bool ownConsoleNone;
    public ConsoleTextActionSimple? consoleNone;
    public bool ownConsoleAddChangeMember;
    public ConsoleTextActionSingle? consoleAddChangeMember;
    public bool ownConsoleChangeMember;
    public ConsoleTextActionSingle? consoleChangeMember;
    public bool ownConsoleAddJoinBattle;
    public ConsoleTextActionSimple? consoleAddJoinBattle;
    public bool ownConsoleJoinBattle;
    public ConsoleTextActionSimple? consoleJoinBattle;
    public bool ownConsoleAddGridMove;
    public ConsoleTextActionSimple? consoleAddGridMove;
    public bool ownConsoleGridMove;
    public ConsoleTextActionSimple? consoleGridMove;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    public bool ownConsoleLevelUpClass;
    public ConsoleTextLevelUp? consoleLevelUpClass;
    public bool ownConsoleJoinGroup;
    public ConsoleTextCombatant? consoleJoinGroup;
    public bool ownConsoleLeaveGroup;
    public ConsoleTextCombatant? consoleLeaveGroup;

    // Texts above the combatant that can be hidden.

    /// <summary>Whether to hide the texts above the combatant about changed status values.</summary>
    public bool blockNotificationsStatusValue;

    /// <summary>Whether to hide the texts above the combatant about status effects that begin or end.</summary>
    public bool blockNotificationsStatusEffect;

    /// <summary>Whether to hide the text that says that the combatant is immune to an attack's attribute.</summary>
    public bool blockNotificationsAttributeImmunity;

    /// <summary>Whether to hide the texts above the combatant about a new level.</summary>
    public bool blockNotificationsLevelUp;

    /// <summary>Whether to hide the text that appears above the combatant when a cast is cancelled.</summary>
    public bool blockNotificationsCastCancel;

    /// <summary>Whether to hide the text that says that an attack has missed the combatant.</summary>
    public bool blockNotificationsMiss;

    /// <summary>Whether to hide the text that says that an attack on the combatant was blocked.</summary>
    public bool blockNotificationsBlocking;

    /// <summary>
    /// Whether the combatant has their own notifications for joining and leaving the player's group, instead of those in the game settings.
    /// </summary>
    public bool ownPlayerGroupNotifications;
    public PlayerGroupNotifications? playerGroupNotifications;

    /// <summary>
    /// Events that start when the combatant is created and when the combatant appears in a scene. The combatant is their starting object.
    /// </summary>
    public CombatantEventSettings eventSettings = new();

    /// <summary>The combatant's start level, unless the group or spawner sets another one.</summary>
    public int startLevel = 1;
    [TarvEditorInfo(TarvDataType.Class)] public int startClassID;

    /// <summary>The class level with which the combatant starts in each class.</summary>
    public int startClassLevel = 1;

    /// <summary>
    /// Whether the combatant's status stays unknown in the bestiary. Abilities, items and event steps can
    /// ignore this setting, and reveal the status anyway.
    /// </summary>
    public bool notScanable;

    /// <summary>Whether the combatant gets no entry in the bestiary. Abilities, items and event steps can ignore this setting.</summary>
    public bool noBestiaryEntry;

    /// <summary>Whether the combatant's status values are the same at every level, as set in <see cref="startValue"/>.</summary>
    public bool noStatusDevelopment;

    /// <summary>
    /// The combatant's status values, in the order of the project's list; used only if <see cref="noStatusDevelopment"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(noStatusDevelopment), true)] public int[] startValue = [];

    /// <summary>
    /// How the combatant's status values grow with the level, and the maximum level; used only if
    /// <see cref="noStatusDevelopment"/> is false.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>
    /// Whether <see cref="expReward"/> sets the experience for defeating the combatant. Otherwise the
    /// reward is the experience that the combatant has.
    /// </summary>
    public bool useExpReward;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ExperienceReward.statusID))] public ExperienceReward[] expReward = [];

    /// <summary>Status values of the victors that permanently increase when the combatant is defeated.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(NormalStatusValueReward.statusID))] public NormalStatusValueReward[] normalSVReward = [];

    /// <summary>Status values that change with time while the combatant isn't in a battle, for example health that regenerates.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] fieldStatusChange = [];

    /// <summary>Status values that change with time while the combatant is in a battle.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] battleStatusChange = [];

    /// <summary>For each defence attribute, the index of the sub-attribute that the combatant has, such as "Water" for "Element".</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes), TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defenceAttributeID = PerEntry.Of(TarvDataType.DefenceAttributes, 0);

    /// <summary>Whether the combatant has their own bonuses for a new level, instead of those in the battle settings.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>The combatant's base attacks. They follow each other as a combo.</summary>
    public AbilitySetting[] baseAttack = [new()];

    /// <summary>The attack that the combatant uses as a counter attack. <see cref="counterChance"/> sets how often.</summary>
    public AbilitySetting counterAttack = new();

    /// <summary>
    /// Attacks that the combatant makes automatically between chosen actions. They don't use up a turn or any action time.
    /// </summary>
    public AutoAttack autoAttack = new();

    /// <summary>
    /// Whether the combatant knows only the combos in <see cref="actionCombo"/>. Otherwise the
    /// combatant also knows those in the battle settings.
    /// </summary>
    public bool replaceDefaultActionCombos;
    [TarvEditorInfo(TarvDataType.ActionCombo, noAutoAdd = true)] public int[] actionCombo = [];

    // The possessions of a new combatant.

    /// <summary>How much a new combatant has of each currency.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);

    /// <summary>
    /// The items that a new combatant can have, each with its own chance. If <see cref="lootOrigin"/> allows it, this list also defines the
    /// loot for defeating the combatant. Chance then decides again, so the loot can differ from what the combatant had.
    /// </summary>
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    // Loot for defeating the combatant.

    /// <summary>
    /// Where the loot for defeating the combatant comes from: <see cref="money"/> and
    /// <see cref="itemDrop"/>, the tables in <see cref="lootID"/>, or both.
    /// </summary>
    public CombatantLootOrigin lootOrigin;

    /// <summary>Whether only one table in <see cref="lootID"/> is used, chosen at random. Otherwise all tables are used.</summary>
    public bool lootRandom;

    /// <summary>The loot tables for defeating the combatant. They are used only if <see cref="lootOrigin"/> includes them.</summary>
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    /// <summary>
    /// Whether the combatant has their own list of equipment that they can wear. Otherwise the list of their class is used.
    /// </summary>
    public bool ownEquipment;
    public AvailableEquipment? equipment;

    /// <summary>The equipment that a new combatant wears. Each entry is for a range of the combatant's levels.</summary>
    public StartEquipment[] startEquipment = [];

    // Battles that begin because the player comes near.

    /// <summary>
    /// Whether a battle begins automatically when the player comes near the combatant. In a real-time battle area, enemies also fight without it.
    /// </summary>
    public bool autoStartBattles = true;

    /// <summary>
    /// How near the player must come to the combatant for a battle to begin; used only if <see cref="autoStartBattles"/> is true.
    /// </summary>
    public Range battleStartRange = new() { range = 2 };

    /// <summary>Whether a battle begins when the combatant notices the player, even outside <see cref="battleStartRange"/>.</summary>
    public bool useAutoStartMoveDetection;
    public BattleStartMoveDetection? autoStartMoveDetection;

    /// <summary>
    /// Defines who must meet <see cref="autoStartBattleRequirement"/> for a battle to begin automatically: this combatant ("User") or the
    /// player ("Target"). With "None", the requirement isn't checked.
    /// </summary>
    public RequirementTargetType autoStartBattleRequirementType;
    public SimpleCombatantRequirement? autoStartBattleRequirement;

    /// <summary>The chance that the combatant responds to an attack with the counter attack, in percent.</summary>
    public FloatValue counterChance = new();

    /// <summary>The chance that the combatant blocks an attack that can be blocked, in percent.</summary>
    public FloatValue blockChance = new();

    /// <summary>Whether the combatant has their own movement range on battle grids, instead of the one in the grid settings.</summary>
    public bool ownGridMoveRange;

    /// <summary>
    /// How far the combatant can move in a turn on a battle grid, in cells with a move cost of 1; used
    /// only if <see cref="ownGridMoveRange"/> is true.
    /// </summary>
    public FloatValue? gridMoveRange;

    /// <summary>Whether the combatant has their own time limit for each turn, instead of that of the battle system.</summary>
    public bool ownActionTime;

    /// <summary>How long the combatant has for each turn, in seconds; used only if <see cref="ownActionTime"/> is true.</summary>
    public FloatValue? actionTime;

    /// <summary>The factor for experience that the combatant gains in battles. 2 doubles it.</summary>
    public FloatValue experienceFactor = new(1);

    /// <summary>Whether abilities, items and rest can't revive the combatant.</summary>
    public bool noRevive;

    /// <summary>Whether the combatant leaves the group for good when dying.</summary>
    public bool leaveOnDeath;

    /// <summary>
    /// Whether the combatant's figure stays in the scene after death. In the player's group, the figures of members
    /// whose <see cref="leaveOnDeath"/> is false always stay.
    /// </summary>
    public bool deathKeepPrefab;

    /// <summary>
    /// How much the sympathy between the combatant's faction and the attackers' faction changes when the combatant dies, in addition to
    /// <see cref="FactionSetting.changeKill"/>. Negative values lower it.
    /// </summary>
    public float sympathyChange;

    /// <summary>
    /// Whether the player's log book gets a new text when the combatant dies. If <see cref="completeLog"/> is
    /// true, the log book gets a whole chapter instead.
    /// </summary>
    public bool learnLog;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>Which variables change when the combatant dies: the game's, the combatant's own or those of the spawner.</summary>
    public LootVariableOrigin deathVarOrigin;

    /// <summary>The changes to variables when the combatant dies.</summary>
    public VariableSetter variables = new();

    // Stealing from the combatant.

    /// <summary>Whether items can be stolen from the combatant.</summary>
    public bool stealItem;

    /// <summary>The factor for a thief's chance of stealing an item from the combatant. 0.5 halves it.</summary>
    public float stealItemFactor = 1;

    /// <summary>
    /// Whether thieves get the item <see cref="stealItemID"/>, instead of a random one from the combatant's
    /// inventory. Abilities that define their own item ignore this.
    /// </summary>
    public bool stealFixItem = true;
    public ItemDropTypeSimple stealItemType;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(stealItemType))] public int stealItemID;

    /// <summary>Whether only one item can be stolen from the combatant in a battle.</summary>
    public bool stealItemOnce;

    /// <summary>Whether money can be stolen from the combatant.</summary>
    public bool stealMoney;

    /// <summary>The factor for a thief's chance of stealing money from the combatant. 0.5 halves it.</summary>
    public float stealMoneyFactor = 1;

    /// <summary>How much money is stolen from the combatant, if the thief's ability doesn't set an amount.</summary>
    public int stealMoneyAmount;

    /// <summary>Whether money can be stolen from the combatant only once in a battle.</summary>
    public bool stealMoneyOnce;

    // The AI that chooses the combatant's actions and their targets.

    /// <summary>
    /// Whether an AI chooses the combatant's actions while the combatant is in the player's group. For the group's leader,
    /// <see cref="aiControlledPlayer"/> must be true as well.
    /// </summary>
    public bool aiControlled = true;

    /// <summary>
    /// Whether an AI chooses the combatant's actions even while the combatant leads the player's group;
    /// used only if <see cref="aiControlled"/> is true.
    /// </summary>
    public bool aiControlledPlayer;

    /// <summary>Whether the player can't switch to the combatant while an AI chooses the combatant's actions.</summary>
    public bool notControllable;

    /// <summary>Whether the combatant's AI is blocked at first. Until an event allows it to act, it only makes counter attacks.</summary>
    public bool aiStartBlocked;

    /// <summary>Whether the combatant's AI uses the automatic target selection of abilities and items, if they have one.</summary>
    public bool aiAutoTarget;

    /// <summary>Whether the combatant's AI aims at the nearest combatant within range. Otherwise it chooses at random.</summary>
    public bool aiNearestTarget;

    /// <summary>Whether the combatant's AI prefers the targets of the combatant's previous action, if they are within range.</summary>
    public bool attackLastTarget;

    /// <summary>Whether the combatant's AI prefers the group's selected target to all other targets.</summary>
    public bool attackGroupTarget;

    /// <summary>Whether the combatant's AI prefers the target that is selected for the combatant over those that the AI finds.</summary>
    public bool attackIndividualTarget;

    // When the combatant becomes aggressive and hunts enemies, and how this spreads to the group and the faction.

    /// <summary>
    /// When the combatant becomes aggressive and hunts enemies: always, when damaged, when chosen as a target,
    /// or when an action is used against the combatant.
    /// </summary>
    public AggressionType aggressionType;

    /// <summary>
    /// Whether nearby members of the group are notified when the combatant becomes aggressive or calms down. Members whose
    /// <see cref="aggressionReactGroup"/> is true then do the same.
    /// </summary>
    public bool aggressionNotifyGroup = true;

    /// <summary>Whether the combatant also becomes aggressive or calms down when a nearby member of the same group does.</summary>
    public bool aggressionReactGroup = true;

    /// <summary>
    /// Whether nearby members of the combatant's faction are notified when the combatant becomes aggressive or calms down. Members whose
    /// <see cref="aggressionReactFaction"/> is true then do the same.
    /// </summary>
    public bool aggressionNotifyFaction;

    /// <summary>Whether the combatant also becomes aggressive or calms down when a nearby member of the same faction does.</summary>
    public bool aggressionReactFaction;

    /// <summary>
    /// Maximum distance at which members of the same group are notified that the combatant has become aggressive or calmed down.
    /// </summary>
    public Range aggressionNotifyRangeGroup = new() { range = 20 };

    /// <summary>Maximum distance at which the combatant notifies members of the same faction of a change in aggression.</summary>
    public Range aggressionNotifyRangeFaction = new() { range = 20 };

    /// <summary>
    /// Whether the combatant's AI acts only while the leader of the combatant's own group is within
    /// <see cref="aiRange"/>. Used only in real-time battles.
    /// </summary>
    public bool limitAIRange;

    /// <summary>
    /// How near the leader of the combatant's group must be for the combatant's AI to act; used only if <see cref="limitAIRange"/> is true.
    /// </summary>
    public Range? aiRange;

    /// <summary>Seconds between two actions of the combatant's AI in real-time battles.</summary>
    public float aiTimeout;

    /// <summary>
    /// Whether the combatant has their own setting for how long the AI waits before it acts, as if it were
    /// thinking. Otherwise the battle system's setting is used.
    /// </summary>
    public bool ownAIDecisionTime;
    public AIDecisionTime? aiDecisionTime;

    /// <summary>
    /// The battle AIs that choose the combatant's actions, after those in <see cref="aiBehaviourSlot"/>. The first AI that finds an
    /// action decides. If none does, the combatant uses the base attack.
    /// </summary>
    public BattleAISelection[] aiBehaviour = [];

    /// <summary>
    /// The combatant's slots for AI behaviours. The behaviours in the slots can be exchanged during the game, like equipment.
    /// </summary>
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    // Battle events that animate actions.

    /// <summary>Whether <see cref="defendEvent"/> is played when the combatant defends.</summary>
    public bool animateDefend;
    public BattleAnimation[] defendEvent = [];

    /// <summary>Whether <see cref="escapeEvent"/> is played when the combatant escapes.</summary>
    public bool animateEscape;
    public BattleAnimation[] escapeEvent = [];

    /// <summary>Whether <see cref="deathEvent"/> is played when the combatant dies.</summary>
    public bool animateDeath;
    public BattleAnimation[] deathEvent = [];

    /// <summary>Whether <see cref="noneEvent"/> is played when the combatant lets a turn pass without doing anything.</summary>
    public bool animateNone;

    /// <summary>Battle events that are played when the combatant lets a turn pass without doing anything.</summary>
    public BattleAnimation[] noneEvent = [];

    /// <summary>Whether <see cref="retreatEvent"/> is played when another member takes the combatant's place in the battle.</summary>
    public bool animateRetreat;

    /// <summary>
    /// Battle events that are played when another member replaces the combatant in the battle. The two change
    /// places when the event reaches a "Calculate" step. Without such a step, they change places at the end of the
    /// event, if <see cref="BattleEvent.calcNeeded"/> is true.
    /// </summary>
    public BattleAnimation[] retreatEvent = [];

    /// <summary>Whether <see cref="enterBattleEvent"/> is played when the combatant takes another member's place in the battle.</summary>
    public bool animateEnterBattle;
    public BattleAnimation[] enterBattleEvent = [];

    /// <summary>Whether <see cref="joinBattleEvent"/> is played when the combatant joins a battle that has already begun.</summary>
    public bool animateJoinBattle;

    /// <summary>Whether the combatant turns towards the enemies when joining a battle.</summary>
    public bool joinLookAt;
    public BattleAnimation[] joinBattleEvent = [];

    /// <summary>
    /// Whether the combatant has their own animation for moving on a battle grid, instead of the one in the grid settings.
    /// </summary>
    public bool ownGridMoveAnimation;

    /// <summary>
    /// Whether <see cref="gridMoveEvent"/> is played when the combatant moves on a battle grid; used only
    /// if <see cref="ownGridMoveAnimation"/> is true.
    /// </summary>
    public bool animateGridMove;
    public BattleAnimation[] gridMoveEvent = [];

    /// <summary>Whether the combatant has their own events at the start of a turn, instead of those in the battle settings.</summary>
    public bool ownTurnStartEvents;
    public FactionEventSetting? turnStartEvents;
    public bool ownTurnEndEvents;
    public FactionEventSetting? turnEndEvents;

    /// <summary>Whether the combatant has separate shortcut lists for each class.</summary>
    public bool useClassShortcuts;

    /// <summary>The system that animates the combatant: plain clips, an animator, or a component from the game's code.</summary>
    public AnimationSystem animationSystem;

    /// <summary>
    /// The class name of the component from the game's code that animates the combatant; used only if
    /// <see cref="animationSystem"/> is "Custom". Each animation names the methods to call.
    /// </summary>
    public string animationCustomName = "";
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;

    /// <summary>Whether the combatant uses the animations <see cref="animationBattleID"/> in battles.</summary>
    public bool useBattleAnims;

    /// <summary>
    /// The combatant's animations in battle; used only if <see cref="useBattleAnims"/> is true. Missing
    /// ones are taken from <see cref="animationID"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>
    /// Whether the combatant's movement is animated automatically: standing, walking, running, jumping, falling and landing.
    /// </summary>
    public bool autoMoveAnimation;
    public AutoAnimationSetting? autoAnimation;
    public MovementSettings moveSettings = new();

    /// <summary>Whether a move AI moves the combatant while the player doesn't control them.</summary>
    public bool useMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;

    /// <summary>Whether the combatant uses a different move AI in battles.</summary>
    public bool useBattleMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int battleMoveID;

    public CombatantSetting() { }

    public CombatantSetting(string name) : base(name) { }

    public int TypeID => typeID;

    protected override string IconWord => "combatant";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useObjectVariables && data.TryRead("objectVariablesLocal", out bool local))
            objectVariables = new() { isLocal = local, objectVariablesID = data.Get("objectVariablesID", "") };
        if (data.TryRead("lootInventory", out bool inventory))
            lootOrigin = inventory ? CombatantLootOrigin.StartInventory : CombatantLootOrigin.Loot;
        if (autoMoveAnimation && data.Contains<float>("amaMinFallTime"))
        {
            autoAnimation = new();
            data.Get("amaMinFallTime", ref autoAnimation.minFallTime);
            data.Get("amaMinRunSpeed", ref autoAnimation.minRunSpeed);
            data.Get("amaRunSpeedThreshold", ref autoAnimation.runSpeedThreshold);
            data.Get("amaMinSprintSpeed", ref autoAnimation.minSprintSpeed);
            data.Get("amaSprintSpeedThreshold", ref autoAnimation.sprintSpeedThreshold);
        }
    }

    /// <summary>
    /// The equipment that the combatant can wear. This is the combatant's own list, or the start class's list if there is none.
    /// </summary>
    internal AvailableEquipment AvailableEquipment => OwnOrDefault.Of(ownEquipment, equipment, Tarv.Classes.Get(startClassID).equipment);

    /// <summary>
    /// Returns the equipment with which a new combatant starts at a level, without pieces that the combatant can't
    /// wear. Returns null if none is defined for this level.
    /// </summary>
    public StartEquipment? GetStartEquipment(int level)
    {
        var available = AvailableEquipment;
        for (var i = 0; i < startEquipment.Length; i++)
            startEquipment[i].CheckEquipment(available, i == 0 ? 0 : startEquipment[i - 1].maxLevel);
        return Array.Find(startEquipment, set => set.InLevelRange(level));
    }

    /// <summary>
    /// Returns the template for the combatant's figure. This is the first conditional template whose
    /// conditions are met, or else the usual one.
    /// </summary>
    /// <param name="prefabIndex">Receives the index of the conditional template, or −1 for the usual one.</param>
    public WorldObject? GetPrefab(Combatant combatant, ref int prefabIndex)
    {
        prefabIndex = -1;
        for (var i = 0; i < conditionalPrefab.Length; i++)
            if (conditionalPrefab[i].Check(combatant))
            {
                prefabIndex = i;
                return conditionalPrefab[i].prefab;
            }
        return prefab;
    }

    /// <summary>Returns how the combatant's status values grow from level to level; null if they are the same at every level.</summary>
    public StatusDevelopment? GetStatusDevelopment() => noStatusDevelopment ? null : Tarv.StatusDevelopments.Get(statusDevelopmentID);

    /// <summary>
    /// Called when the combatant dies. If the definition says so, teaches the player a log or one of its texts, and changes variables.
    /// </summary>
    public void DoDeathChanges(Combatant combatant)
    {
        if (learnLog && completeLog)
            Tarv.Game.Logs.Learn(logID, logShowConsole);
        else if (learnLog)
            Tarv.Game.Logs.LearnText(logTextID, logShowConsole);
        if (!variables.HasChanges)
            return;
        if (deathVarOrigin == LootVariableOrigin.Global)
            variables.SetVariables();
        else
            variables.SetVariables((deathVarOrigin == LootVariableOrigin.Combatant ? combatant.SpawnedObject : combatant.Group.Spawner.Alive()?.WorldObject)
                .Alive()?.InChildren<ObjectVariablesComponent>()?.GetHandler());
    }

    public bool CheckAutoStartBattleRequirements(Combatant user, Combatant target) => autoStartBattleRequirementType switch
    {
        RequirementTargetType.User => autoStartBattleRequirement?.Check(user) != false,
        RequirementTargetType.Target => autoStartBattleRequirement?.Check(target) != false,
        _ => true,
    };

    public IContentSimple? GetTypeContent() => Tarv.CombatantTypes.Get(typeID);

    public string GetInfo(Combatant? c) => "";

    public override string GetDescription() => GetDescription(GetName());

    /// <summary>Returns the description, in which "%n" is replaced with the name and "%bonus" with the bonuses.</summary>
    public string GetDescription(string name) => StatusPreviewInformation.Describe(base.GetDescription().Replace("%n", name), bonus);

    public CombatantPrefabViewPortrait? GetPortrait(int typeID)
    {
        var found = Array.Find(portrait, candidate => candidate.typeID == typeID);
        found?.SetPrefab(prefab);
        return found;
    }
}

/// <summary>A template that replaces the combatant's usual one while its conditions are met.</summary>
public class CombatantPrefab : BaseData
{
    /// <summary>
    /// The template of the combatant's figure while the conditions of this entry are met. An entry without a template is skipped.
    /// </summary>
    public WorldObject? prefab;

    /// <summary>The path of the child, within <see cref="prefab"/>, that serves as the combatant's figure. Empty for the whole template.</summary>
    public string prefabRoot = "";

    /// <summary>The combatant's radius while this template is used, in units. Even 0 replaces the radius in the definition.</summary>
    public float boxRadius;

    /// <summary>The figure's offset from the spawn position, in units. Even 0 replaces the offset in the definition.</summary>
    public Vector3 spawnOffset;

    /// <summary>Whether the new figure gets the size of the figure that it replaces.</summary>
    public bool useSpawnedScale = true;

    /// <summary>Whether all status requirements must be met, or only one.</summary>
    public Needed needed;
    public StatusRequirement[] req = [];

    /// <summary>Whether the conditions check the variables of the combatant's figure, instead of those of the game.</summary>
    public bool useObjectVariable;
    public VariableCondition condition = new();

    public bool Check(Combatant? combatant) =>
        prefab.IsAlive() && combatant != null && StatusRequirement.Check(combatant, req, needed) && CheckVariables(combatant);

    public bool CheckVariables(Combatant? combatant) => useObjectVariable
        ? combatant?.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>() is { } component && condition.CheckVariables(component.GetHandler())
        : condition.CheckVariables();
}

public class CombatantsSettings(TarvProjectAsset project) : LanguageListSettings<CombatantSetting>(project, [new("Default Combatant")])
{
    public override string FILENAME => "combatants";
    public override TarvDataType DataType => TarvDataType.Combatant;

    /// <summary>Returns a combatant's description, with the name and the bonuses filled in.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    /// <summary>Returns a new combatant, still without level, class and inventory. Null for an index outside the list.</summary>
    /// <param name="group">The group to join; null for a new one.</param>
    public Combatant? Create(int index, Group? group)
    {
        if (index < 0 || index >= Count)
            return null;
        var combatant = new Combatant();
        combatant.BaseInit(data[index], index, group, loadGame: false);
        return combatant;
    }

    /// <summary>
    /// Called by editors when the type of a status value has changed. Resets the combatants' settings for
    /// this value, since they were meant for the old type.
    /// </summary>
    public void SetStatusValueType(int index, StatusValueType val)
    {
        foreach (var combatant in data)
        {
            if (combatant.noStatusDevelopment)
                combatant.startValue[index] = 0;
            combatant.expReward = Array.FindAll(combatant.expReward, reward => reward.statusID != index);
            combatant.fieldStatusChange = Array.FindAll(combatant.fieldStatusChange, change => change.statusID != index);
            combatant.battleStatusChange = Array.FindAll(combatant.battleStatusChange, change => change.statusID != index);
        }
    }

    /// <summary>
    /// Called by editors when the lowest or highest level of a status development has changed. Corrects start levels beyond these limits.
    /// </summary>
    public void StatusDevelopmentLevels(int index)
    {
        var development = Tarv.StatusDevelopments.Get(index);
        foreach (var combatant in data)
            if (combatant.statusDevelopmentID == index)
                combatant.startLevel = Math.Clamp(combatant.startLevel, development.minLevel, development.maxLevel);
    }
}
