using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class CombatantSetting : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.CombatantType)] public int typeID;
    public int buyPrice;
    public WorldObject? prefab;
    public bool setObjectName;
    public string prefabRoot = "";
    public float boxRadius;
    public Vector3 spawnOffset;
    public CombatantPrefab[] conditionalPrefab = [];
    // TODO battleSound: which type? `Sound[]` empty
    public CombatantPrefabViewPortrait[] portrait = [];
    public int[] controlMap = [];
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;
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
    public bool blockNotificationsStatusValue;
    public bool blockNotificationsStatusEffect;
    public bool blockNotificationsAttributeImmunity;
    public bool blockNotificationsLevelUp;
    public bool blockNotificationsCastCancel;
    public bool blockNotificationsMiss;
    public bool blockNotificationsBlocking;
    public bool ownPlayerGroupNotifications;
    public PlayerGroupNotifications? playerGroupNotifications;
    public CombatantEventSettings eventSettings = new();
    public int startLevel = 1;
    [TarvEditorInfo(TarvDataType.Class)] public int startClassID;
    public int startClassLevel = 1;
    public bool notScanable;
    public bool noBestiaryEntry;
    public bool noStatusDevelopment;
    public int[] startValue = [];
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;
    public bool useExpReward;
    public ExperienceReward[] expReward = [];
    public NormalStatusValueReward[] normalSVReward = [];
    public StatusTimeChange[] fieldStatusChange = [];
    public StatusTimeChange[] battleStatusChange = [];
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defenceAttributeID = []; // TODO starts as: one 0 per defence attribute definition
    public AtkAttrStartValue[] atkAttrStart = [];
    public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;
    public AbilitySetting[] baseAttack = [new()];
    public AbilitySetting counterAttack = new();
    public AutoAttack autoAttack = new();
    public LearnAbilitySetting abilityDevelopment = new();
    public bool replaceDefaultActionCombos;
    public int[] actionCombo = [];
    public int[] money = []; // TODO starts as: one 0 per currency
    public ItemGain[] itemDrop = [];
    public CombatantLootOrigin lootOrigin;
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot)] public int[] lootID = [];
    public bool ownEquipment;
    public AvailableEquipment? equipment;
    public StartEquipment[] startEquipment = [];
    public bool autoStartBattles = true;
    public Range battleStartRange = new() { range = 2 };
    public bool useAutoStartMoveDetection;
    public BattleStartMoveDetection? autoStartMoveDetection;
    public RequirementTargetType autoStartBattleRequirementType;
    public SimpleCombatantRequirement? autoStartBattleRequirement;
    public bool ownBM;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;
    public FloatValue counterChance = new();
    public FloatValue blockChance = new();
    public bool ownGridMoveRange;
    public FloatValue? gridMoveRange;
    public bool ownActionTime;
    public FloatValue? actionTime;
    public FloatValue experienceFactor = new(1);
    public bool noRevive;
    public bool leaveOnDeath;
    public bool deathKeepPrefab;
    public float sympathyChange;
    public bool learnLog;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;
    public LootVariableOrigin deathVarOrigin;
    public VariableSetter variables = new();
    public bool stealItem;
    public float stealItemFactor = 1;
    public bool stealFixItem = true;
    public ItemDropTypeSimple stealItemType;
    [TarvEditorInfo(TarvDataType.Item)] public int stealItemID;
    public bool stealItemOnce;
    public bool stealMoney;
    public float stealMoneyFactor = 1;
    public int stealMoneyAmount;
    public bool stealMoneyOnce;
    public bool aiControlled = true;
    public bool aiControlledPlayer;
    public bool notControllable;
    public bool aiStartBlocked;
    public bool aiAutoTarget;
    public bool aiNearestTarget;
    public bool attackLastTarget;
    public bool attackGroupTarget;
    public bool attackIndividualTarget;
    public AggressionType aggressionType;
    public bool aggressionNotifyGroup = true;
    public bool aggressionReactGroup = true;
    public bool aggressionNotifyFaction;
    public bool aggressionReactFaction;
    public Range aggressionNotifyRangeGroup = new() { range = 20 };
    public Range aggressionNotifyRangeFaction = new() { range = 20 };
    public bool limitAIRange;
    public Range? aiRange;
    public float aiTimeout;
    public bool ownAIDecisionTime;
    public AIDecisionTime? aiDecisionTime;
    public BattleAISelection[] aiBehaviour = [];
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];
    public AIRulesetSlotSetting[] aiRulesetSlot = [];
    public bool animateDefend;
    public BattleAnimation[] defendEvent = [];
    public bool animateEscape;
    public BattleAnimation[] escapeEvent = [];
    public bool animateDeath;
    public BattleAnimation[] deathEvent = [];
    public bool animateNone;
    public BattleAnimation[] noneEvent = [];
    public bool animateRetreat;
    public BattleAnimation[] retreatEvent = [];
    public bool animateEnterBattle;
    public BattleAnimation[] enterBattleEvent = [];
    public bool animateJoinBattle;
    public bool joinLookAt;
    public BattleAnimation[] joinBattleEvent = [];
    public bool ownGridMoveAnimation;
    public bool animateGridMove;
    public BattleAnimation[] gridMoveEvent = [];
    public bool ownTurnStartEvents;
    public FactionEventSetting? turnStartEvents;
    public bool ownTurnEndEvents;
    public FactionEventSetting? turnEndEvents;
    public bool useClassShortcuts;
    public bool ownShortcutListCount;
    public int shortcutListCount = 1;
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public AnimationSystem animationSystem;
    public string animationCustomName = "";
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool useBattleAnims;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;
    public bool autoMoveAnimation;
    public AutoAnimationSetting? autoAnimation;
    public MovementSettings moveSettings = new();
    public bool useMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public bool useBattleMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int battleMoveID;

    public CombatantSetting() { }

    public CombatantSetting(string name) : base(name) { }

    public WorldObject GetPrefab(Combatant combatant, ref int prefabIndex) => throw new NotImplementedException();

    public void DoDeathChanges(Combatant combatant) => throw new NotImplementedException();

    public bool CheckAutoStartBattleRequirements(Combatant user, Combatant target) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public CombatantPrefabViewPortrait GetPortrait(int typeID) => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();
}

public class CombatantPrefab : BaseData
{
    public WorldObject? prefab;
    public string prefabRoot = "";
    public float boxRadius;
    public Vector3 spawnOffset;
    public bool useSpawnedScale = true;
    public Needed needed;
    public StatusRequirement[] req = [];
    public bool useObjectVariable;
    public VariableCondition condition = new();

    public bool Check(Combatant combatant) => throw new NotImplementedException();

    public bool CheckVariables(Combatant combatant) => throw new NotImplementedException();
}

public class CombatantsSettings(TarvProjectAsset project) : LanguageListSettings<CombatantSetting>(project)
{
    public CombatantSetting[] data = [new("Default Combatant")];

    public override string FILENAME => "combatants";
    public override TarvDataType DataType => TarvDataType.Combatant;
    protected override ref CombatantSetting[] Entries => ref data;
    protected override string Word => "Combatant";

    protected override CombatantSetting NewEntry() => new("New");

    public void SetStatusValueType(int index, StatusValueType val) => throw new NotImplementedException();

    public void StatusDevelopmentLevels(int index) => throw new NotImplementedException();
}

public enum CombatantLootOrigin { StartInventory = 0, Loot = 1, Both = 2 }

public enum AggressionType { Always = 0, OnDamage = 1, OnSelection = 2, OnAction = 3 }
