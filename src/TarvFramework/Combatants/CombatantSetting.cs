using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a defeat yields: what the combatant had at first, loot tables, or both.</summary>
public enum CombatantLootOrigin { StartInventory = 0, Loot = 1, Both = 2 }

/// <summary>What makes a combatant aggressive: nothing needed, damage, being chosen as a target, or an action against it.</summary>
public enum AggressionType { Always = 0, OnDamage = 1, OnSelection = 2, OnAction = 3 }

/// <summary>A kind of character as data. Its blocks stand in the order in which they are stored.</summary>
public class CombatantSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.CombatantType)] public int typeID;

    /// <summary>What the combatant costs where shops sell him, in the project's first currency.</summary>
    public int buyPrice;

    /// <summary>The template of the combatant's figure in the scene.</summary>
    public WorldObject? prefab;

    /// <summary>His figure in the scene is called what he is called.</summary>
    public bool setObjectName;

    /// <summary>The path of a child, within the template, that is his figure; empty means all of it.</summary>
    public string prefabRoot = "";

    /// <summary>Half of his width, in units: distances between combatants are measured from edge to edge.</summary>
    public float boxRadius;

    /// <summary>How far from his place in the scene his figure appears.</summary>
    public Vector3 spawnOffset;

    /// <summary>Other templates for his figure under certain conditions. The first whose conditions hold is taken.</summary>
    public CombatantPrefab[] conditionalPrefab = [];

    /// <summary>His sounds, as for being hurt. What he wears can have others in their place.</summary>
    public Sound[] battleSound = [];
    public CombatantPrefabViewPortrait[] portrait = [];

    /// <summary>Control maps that count while the player controls him: keys that start actions.</summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];

    /// <summary>His figure in the scene gets variables of its own, as <see cref="objectVariables"/> says.</summary>
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;

    // Texts in the console instead of the console settings' ones: when an action is chosen (add) and when it is done.

    /// <summary>
    /// What the console says when he has chosen to defend is said here, not by the console settings. The fields whose names
    /// begin with "ownConsoleAdd" are for chosen actions, the others for those that he does.
    /// </summary>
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

    // Which notices don't fly up from it.

    /// <summary>No texts fly up from him when his status values change.</summary>
    public bool blockNotificationsStatusValue;

    /// <summary>No texts fly up from him when status effects come or go.</summary>
    public bool blockNotificationsStatusEffect;

    /// <summary>No text tells that something can't harm him because he is immune to its kind.</summary>
    public bool blockNotificationsAttributeImmunity;

    /// <summary>No texts fly up from him when he reaches a new level.</summary>
    public bool blockNotificationsLevelUp;

    /// <summary>No texts fly up from him when his casting is broken off.</summary>
    public bool blockNotificationsCastCancel;

    /// <summary>No texts fly up from him when an attack misses him.</summary>
    public bool blockNotificationsMiss;

    /// <summary>No texts fly up from him when he blocks an attack.</summary>
    public bool blockNotificationsBlocking;

    /// <summary>What the player is told when he joins or leaves the group is said here, not by the game settings.</summary>
    public bool ownPlayerGroupNotifications;
    public PlayerGroupNotifications? playerGroupNotifications;

    /// <summary>Events that run when he is made and when he appears; he is their starting object.</summary>
    public CombatantEventSettings eventSettings = new();

    /// <summary>The level with which he begins, unless his group or spawner names another.</summary>
    public int startLevel = 1;
    [TarvEditorInfo(TarvDataType.Class)] public int startClassID;

    /// <summary>The level with which he begins any class.</summary>
    public int startClassLevel = 1;

    /// <summary>The bestiary never learns his status, even if he is scanned.</summary>
    public bool notScanable;

    /// <summary>The bestiary has no entry for him.</summary>
    public bool noBestiaryEntry;

    /// <summary>His status values are the same at every level, as <see cref="startValue"/> says.</summary>
    public bool noStatusDevelopment;

    /// <summary>His status values, in the order of the project's list; only with <see cref="noStatusDevelopment"/>.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(noStatusDevelopment), true)] public int[] startValue = [];

    /// <summary>How his status values grow with his level, and how high he can rise; only without <see cref="noStatusDevelopment"/>.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>How much experience his defeat brings is said here; otherwise it is as much as he has himself.</summary>
    public bool useExpReward;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ExperienceReward.statusID))] public ExperienceReward[] expReward = [];

    /// <summary>Status values of the victors that his defeat raises for good.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(NormalStatusValueReward.statusID))] public NormalStatusValueReward[] normalSVReward = [];

    // Status values that change with time, outside battles and in them.

    /// <summary>Status values that change with time while he is in no battle, as strength that returns.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] fieldStatusChange = [];

    /// <summary>Status values that change with time while he is in a battle.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] battleStatusChange = [];

    /// <summary>Of which kind he is, as fire: one entry for each defence attribute, with the kind's place in it.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes), TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defenceAttributeID = PerEntry.Of(TarvDataType.DefenceAttributes, 0);

    /// <summary>Attack attributes that begin with other values than usual. They come before those of his class.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];

    /// <summary>Defence attributes that begin with other values than usual. They come before those of his class.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];

    /// <summary>What always raises or lowers his status values, attributes, chances and speed, besides what he wears.</summary>
    public BonusSettings bonus = new();

    /// <summary>Status effects that he always has, that never take hold of him, or that go over to whom he fights.</summary>
    public AutoEffects autoEffects = new();

    /// <summary>What a new level brings him is said here, not by the battle settings.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>The attacks that he uses one after the other as a combo, when he simply attacks.</summary>
    public AbilitySetting[] baseAttack = [new()];

    /// <summary>The attack with which he answers attacks. How often, <see cref="counterChance"/> says.</summary>
    public AbilitySetting counterAttack = new();

    /// <summary>Attacks that he makes by himself between his actions. They take no turn and cost no time.</summary>
    public AutoAttack autoAttack = new();

    /// <summary>The abilities that he knows at first and learns with his levels.</summary>
    public LearnAbilitySetting abilityDevelopment = new();

    /// <summary>He knows only the action combos below, not those of the battle settings as well.</summary>
    public bool replaceDefaultActionCombos;
    [TarvEditorInfo(TarvDataType.ActionCombo, noAutoAdd = true)] public int[] actionCombo = [];

    // What it has when it begins to exist.

    /// <summary>How much of each currency he has when he is made.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);

    /// <summary>Things that he has. His defeat leaves them, drawn anew, where <see cref="lootOrigin"/> says so.</summary>
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    // What its defeat yields.

    /// <summary>What his defeat leaves: the things that he had at first, what the loots below say, or both.</summary>
    public CombatantLootOrigin lootOrigin;

    /// <summary>His defeat leaves one of the loots, drawn by lot, not all of them.</summary>
    public bool lootRandom;

    /// <summary>The loots that his defeat can leave; only where <see cref="lootOrigin"/> asks for them.</summary>
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    /// <summary>What he may wear is said here, not by his class.</summary>
    public bool ownEquipment;
    public AvailableEquipment? equipment;

    /// <summary>What he wears at first, for different levels.</summary>
    public StartEquipment[] startEquipment = [];

    // When a battle begins because the player comes near.

    /// <summary>A battle begins by itself when the player comes near him.</summary>
    public bool autoStartBattles = true;

    /// <summary>How near the player must come for a battle to begin; only with <see cref="autoStartBattles"/>.</summary>
    public Range battleStartRange = new() { range = 2 };

    /// <summary>A battle also begins when he notices the player, even if the player is out of <see cref="battleStartRange"/>.</summary>
    public bool useAutoStartMoveDetection;
    public BattleStartMoveDetection? autoStartMoveDetection;

    /// <summary>Who must meet the requirement for a battle to begin by itself: nobody, this combatant ("User") or the player ("Target").</summary>
    public RequirementTargetType autoStartBattleRequirementType;
    public SimpleCombatantRequirement? autoStartBattleRequirement;

    /// <summary>The combatant has a battle menu of his own, not that of his class or of the battle settings.</summary>
    public bool ownBM;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;

    /// <summary>In turn-based battles he has another battle menu.</summary>
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;

    /// <summary>In active-time battles he has another battle menu.</summary>
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;

    /// <summary>In real-time battles he has another battle menu.</summary>
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;

    /// <summary>In phase battles he has another battle menu.</summary>
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    // Percent.

    /// <summary>Percent: how likely he answers an attack with his counter attack.</summary>
    public FloatValue counterChance = new();

    /// <summary>Percent: how likely he blocks an attack that can be blocked.</summary>
    public FloatValue blockChance = new();

    /// <summary>How far he can walk in a turn on a battle grid is said here, not by the grid settings.</summary>
    public bool ownGridMoveRange;

    /// <summary>How many cells he can walk in a turn on a battle grid; only with <see cref="ownGridMoveRange"/>.</summary>
    public FloatValue? gridMoveRange;

    /// <summary>How much time he has to choose his actions is said here, not by the battle system.</summary>
    public bool ownActionTime;

    /// <summary>Seconds that he has to choose his actions; only with <see cref="ownActionTime"/>.</summary>
    public FloatValue? actionTime;

    /// <summary>His experience is multiplied by this: 2 lets him rise twice as fast.</summary>
    public FloatValue experienceFactor = new(1);

    /// <summary>Once dead he stays so: neither abilities nor items nor rest bring him back.</summary>
    public bool noRevive;

    /// <summary>When he dies he leaves his group for good.</summary>
    public bool leaveOnDeath;

    /// <summary>When he dies and leaves his group, his figure stays lying in the scene.</summary>
    public bool deathKeepPrefab;

    /// <summary>What his death adds to how his faction thinks of the attackers'; negative makes it think worse of them.</summary>
    public float sympathyChange;

    /// <summary>His death teaches the player a log text or, with <see cref="completeLog"/>, a whole log.</summary>
    public bool learnLog;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>Whose variables his death changes: those of the game, of his own or of the spawner that made him.</summary>
    public LootVariableOrigin deathVarOrigin;

    /// <summary>The variables that his death changes.</summary>
    public VariableSetter variables = new();

    // What can be stolen from it. Factors apply to the thief's chance.

    /// <summary>Items can be stolen from him.</summary>
    public bool stealItem;

    /// <summary>The thief's chance for an item is multiplied by this: 0.5 makes it half as likely.</summary>
    public float stealItemFactor = 1;

    /// <summary>Thieves take the item below from him; otherwise any that he has.</summary>
    public bool stealFixItem = true;
    public ItemDropTypeSimple stealItemType;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(stealItemType))] public int stealItemID;

    /// <summary>Only one item can be stolen from him in a battle.</summary>
    public bool stealItemOnce;

    /// <summary>Money can be stolen from him.</summary>
    public bool stealMoney;

    /// <summary>The thief's chance for money is multiplied by this: 0.5 makes it half as likely.</summary>
    public float stealMoneyFactor = 1;

    /// <summary>How much money thieves take from him, where their ability names no sum.</summary>
    public int stealMoneyAmount;

    /// <summary>Money can be stolen from him only once in a battle.</summary>
    public bool stealMoneyOnce;

    // Who chooses its actions, and whom they aim at.

    /// <summary>In the player's group an AI chooses his actions, unless he leads the group.</summary>
    public bool aiControlled = true;

    /// <summary>An AI chooses his actions even while he is the player's own figure.</summary>
    public bool aiControlledPlayer;

    /// <summary>While an AI chooses for him the player can't switch to him; events can still make him the player's figure.</summary>
    public bool notControllable;

    /// <summary>His AI does nothing until an event allows it.</summary>
    public bool aiStartBlocked;

    /// <summary>The abilities that his AI chooses find their targets by their own rules.</summary>
    public bool aiAutoTarget;

    /// <summary>His AI aims at the nearest combatant within reach; otherwise at any of them.</summary>
    public bool aiNearestTarget;

    /// <summary>His AI prefers whom he attacked last, if that one is within reach.</summary>
    public bool attackLastTarget;

    /// <summary>The target that is locked for his whole group comes before all others.</summary>
    public bool attackGroupTarget;

    /// <summary>The target that is locked for him alone comes before those that his AI finds.</summary>
    public bool attackIndividualTarget;

    // When it begins to hunt its enemies, and who hears of it.

    /// <summary>
    /// What makes him aggressive, so that he hunts his enemies: nothing needed, damage, being chosen as a target, or an action
    /// against him.
    /// </summary>
    public AggressionType aggressionType;

    /// <summary>When he becomes aggressive, or calm again, his group hears of it.</summary>
    public bool aggressionNotifyGroup = true;

    /// <summary>When another member of his group becomes aggressive, or calm again, so does he.</summary>
    public bool aggressionReactGroup = true;

    /// <summary>When he becomes aggressive, or calm again, all groups of his faction in the scene hear of it.</summary>
    public bool aggressionNotifyFaction;

    /// <summary>When another group of his faction becomes aggressive, or calm again, so does he.</summary>
    public bool aggressionReactFaction;

    /// <summary>How near members of his group must be to hear of it.</summary>
    public Range aggressionNotifyRangeGroup = new() { range = 20 };

    /// <summary>How near other groups of his faction must be to hear of it.</summary>
    public Range aggressionNotifyRangeFaction = new() { range = 20 };

    /// <summary>In real-time battles his AI acts only near the leader of the player's group.</summary>
    public bool limitAIRange;

    /// <summary>How near the leader of the player's group must be for his AI to act; only with <see cref="limitAIRange"/>.</summary>
    public Range? aiRange;

    /// <summary>Seconds from one action of his AI to the next, in real-time battles.</summary>
    public float aiTimeout;

    /// <summary>How long his AI seems to think is said here, not by the battle system.</summary>
    public bool ownAIDecisionTime;
    public AIDecisionTime? aiDecisionTime;

    /// <summary>
    /// The battle AIs that choose his actions, after those in his slots. The first that finds an action decides; where none
    /// does he uses his base attack.
    /// </summary>
    public BattleAISelection[] aiBehaviour = [];

    /// <summary>Slots for AI behaviours that can be exchanged while the game runs, as equipment can.</summary>
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    // Events that show its actions.

    /// <summary>Battle events, <see cref="defendEvent"/>, show how he defends.</summary>
    public bool animateDefend;
    public BattleAnimation[] defendEvent = [];

    /// <summary>Battle events, <see cref="escapeEvent"/>, show how he flees.</summary>
    public bool animateEscape;
    public BattleAnimation[] escapeEvent = [];

    /// <summary>Battle events, <see cref="deathEvent"/>, show how he dies.</summary>
    public bool animateDeath;
    public BattleAnimation[] deathEvent = [];

    /// <summary>Battle events, <see cref="noneEvent"/>, show how he does nothing.</summary>
    public bool animateNone;

    /// <summary>Battle events that are shown when he does nothing.</summary>
    public BattleAnimation[] noneEvent = [];

    /// <summary>Battle events are shown when another member takes his place in the battle.</summary>
    public bool animateRetreat;

    /// <summary>
    /// The battle events that are shown when another member takes his place. One of their steps must calculate the action, or
    /// nobody changes places.
    /// </summary>
    public BattleAnimation[] retreatEvent = [];

    /// <summary>Battle events are shown when he takes another member's place in the battle.</summary>
    public bool animateEnterBattle;
    public BattleAnimation[] enterBattleEvent = [];

    /// <summary>Battle events are shown when he comes into a battle that runs already.</summary>
    public bool animateJoinBattle;

    /// <summary>When he joins a battle he turns to his enemies.</summary>
    public bool joinLookAt;
    public BattleAnimation[] joinBattleEvent = [];

    /// <summary>How his moves on a battle grid are shown is said here, not by the grid settings.</summary>
    public bool ownGridMoveAnimation;

    /// <summary>Battle events, <see cref="gridMoveEvent"/>, show how he moves on a battle grid.</summary>
    public bool animateGridMove;
    public BattleAnimation[] gridMoveEvent = [];

    /// <summary>The events before his turns are named here, not by the battle settings.</summary>
    public bool ownTurnStartEvents;
    public FactionEventSetting? turnStartEvents;
    public bool ownTurnEndEvents;
    public FactionEventSetting? turnEndEvents;

    // Its shortcut lists.

    /// <summary>He has shortcut lists of their own for each of his classes.</summary>
    public bool useClassShortcuts;

    /// <summary>How many shortcut lists he has is said here, not by the shortcut settings.</summary>
    public bool ownShortcutListCount;

    /// <summary>How many shortcut lists he has; only with <see cref="ownShortcutListCount"/>.</summary>
    public int shortcutListCount = 1;

    /// <summary>Only these shortcuts are assigned at first, not those of the shortcut settings as well.</summary>
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>New abilities, items and equipment go only into these slots, not into those of the shortcut settings as well.</summary>
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>Only these slots are filled by themselves when they become empty, not those of the shortcut settings as well.</summary>
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];

    /// <summary>What animates him: plain clips, an animator, or a component of the game.</summary>
    public AnimationSystem animationSystem;

    /// <summary>The class of a component of the game that animates him, by methods that are named below.</summary>
    public string animationCustomName = "";
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;

    /// <summary>In battle he has other animations than outside.</summary>
    public bool useBattleAnims;

    /// <summary>His animations in battle; what they lack comes from <see cref="animationID"/>. Only with <see cref="useBattleAnims"/>.</summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>Walking, running and standing play their animations by themselves.</summary>
    public bool autoMoveAnimation;
    public AutoAnimationSetting? autoAnimation;
    public MovementSettings moveSettings = new();

    /// <summary>A move AI walks him about while the player doesn't.</summary>
    public bool useMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;

    /// <summary>In battle another move AI walks him about than outside.</summary>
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
        if (!data.Contains<bool>("ownShortcutListCount") && data.Contains<int>("shortcutListCount"))
            ownShortcutListCount = true;
    }

    /// <summary>What he may wear at first.</summary>
    internal AvailableEquipment AvailableEquipment => OwnOrDefault.Of(ownEquipment, equipment, Tarv.Classes.Get(startClassID).equipment);

    /// <summary>The set that is meant for the level, without what the start class can't wear; none if there is no such set.</summary>
    public StartEquipment? GetStartEquipment(int level)
    {
        var available = AvailableEquipment;
        for (var i = 0; i < startEquipment.Length; i++)
            startEquipment[i].CheckEquipment(available, i == 0 ? 0 : startEquipment[i - 1].maxLevel);
        return Array.Find(startEquipment, set => set.InLevelRange(level));
    }

    /// <summary>The template that is due now.</summary>
    /// <param name="prefabIndex">Becomes its place among the conditional ones, or −1.</param>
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

    /// <summary>None when its status doesn't develop.</summary>
    public StatusDevelopment? GetStatusDevelopment() => noStatusDevelopment ? null : Tarv.StatusDevelopments.Get(statusDevelopmentID);

    /// <summary>What its death teaches the player, and which variables it changes.</summary>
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

    /// <summary>"%n" in it stands for the name and "%bonus" for the bonuses.</summary>
    public string GetDescription(string name) => StatusPreviewInformation.Describe(base.GetDescription().Replace("%n", name), bonus);

    public CombatantPrefabViewPortrait? GetPortrait(int typeID)
    {
        var found = Array.Find(portrait, candidate => candidate.typeID == typeID);
        found?.SetPrefab(prefab);
        return found;
    }
}

/// <summary>A template that stands in for the definition's one while its conditions hold.</summary>
public class CombatantPrefab : BaseData
{
    /// <summary>The template of his figure under these conditions. An entry without one is left out.</summary>
    public WorldObject? prefab;

    /// <summary>
    /// The path of a child, within the template, that is his figure. This and the next two fields take the place of those of
    /// his definition.
    /// </summary>
    public string prefabRoot = "";
    public float boxRadius;
    public Vector3 spawnOffset;

    /// <summary>When this figure takes another one's place it becomes as large as that one was.</summary>
    public bool useSpawnedScale = true;

    /// <summary>Whether all of the status requirements must hold, or one.</summary>
    public Needed needed;
    public StatusRequirement[] req = [];

    /// <summary>The conditions ask the variables of his figure in the scene, not those of the game.</summary>
    public bool useObjectVariable;
    public VariableCondition condition = new();

    public bool Check(Combatant? combatant) =>
        prefab.IsAlive() && combatant != null && StatusRequirement.Check(combatant, req, needed) && CheckVariables(combatant);

    public bool CheckVariables(Combatant? combatant) => useObjectVariable
        ? combatant?.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>() is { } component && condition.CheckVariables(component.GetHandler())
        : condition.CheckVariables();
}

public class CombatantsSettings(TarvProjectAsset project) : LanguageListSettings<CombatantSetting>(project)
{
    public CombatantSetting[] data = [new("Default Combatant")];

    public override string FILENAME => "combatants";
    public override TarvDataType DataType => TarvDataType.Combatant;
    protected override ref CombatantSetting[] Entries => ref data;
    protected override string Word => "Combatant";

    protected override CombatantSetting NewEntry() => new("New");

    /// <summary>With the name and the bonuses that the text asks for.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    /// <summary>A new combatant, still without level, class and inventory; none for an index outside the list.</summary>
    /// <param name="group">None: a new group of its own.</param>
    public Combatant? Create(int index, Group? group)
    {
        if (index < 0 || index >= Count)
            return null;
        var combatant = new Combatant();
        combatant.BaseInit(data[index], index, group, loadGame: false);
        return combatant;
    }

    /// <summary>For editors: a status value has become another kind, so what was set for the old one goes.</summary>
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

    /// <summary>For editors: a development has other levels.</summary>
    public void StatusDevelopmentLevels(int index)
    {
        var development = Tarv.StatusDevelopments.Get(index);
        foreach (var combatant in data)
            if (combatant.statusDevelopmentID == index)
                combatant.startLevel = Math.Clamp(combatant.startLevel, development.minLevel, development.maxLevel);
    }
}
