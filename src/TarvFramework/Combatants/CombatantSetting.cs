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

    /// <summary>In shops, in the first currency.</summary>
    public int buyPrice;

    /// <summary>The template of its object.</summary>
    public WorldObject? prefab;

    /// <summary>Its object bears its name.</summary>
    public bool setObjectName;

    /// <summary>A child's path inside the template that serves as its object.</summary>
    public string prefabRoot = "";

    /// <summary>Its width: distances between combatants are measured from edge to edge.</summary>
    public float boxRadius;

    /// <summary>Added to the place where it is spawned.</summary>
    public Vector3 spawnOffset;

    /// <summary>The first whose conditions hold stands in for the template.</summary>
    public CombatantPrefab[] conditionalPrefab = [];

    /// <summary>What it sounds like, unless its equipment sounds otherwise.</summary>
    public Sound[] battleSound = [];
    public CombatantPrefabViewPortrait[] portrait = [];

    /// <summary>While the player controls it.</summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;

    // Texts in the console instead of the console settings' ones: when an action is chosen (add) and when it is done.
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
    public bool blockNotificationsStatusValue;
    public bool blockNotificationsStatusEffect;

    /// <summary>That an attack or defence attribute can't harm it.</summary>
    public bool blockNotificationsAttributeImmunity;
    public bool blockNotificationsLevelUp;
    public bool blockNotificationsCastCancel;
    public bool blockNotificationsMiss;
    public bool blockNotificationsBlocking;

    /// <summary>Its own notices of joining and leaving the player's group.</summary>
    public bool ownPlayerGroupNotifications;
    public PlayerGroupNotifications? playerGroupNotifications;

    /// <summary>Game events of this kind alone, which start with the combatant as their starting object.</summary>
    public CombatantEventSettings eventSettings = new();

    /// <summary>Where it begins, unless its group or spawner says otherwise.</summary>
    public int startLevel = 1;
    [TarvEditorInfo(TarvDataType.Class)] public int startClassID;

    /// <summary>Also where a class begins that it takes up later, or anew.</summary>
    public int startClassLevel = 1;

    /// <summary>The bestiary can't learn its status.</summary>
    public bool notScanable;

    /// <summary>The bestiary doesn't know it at all.</summary>
    public bool noBestiaryEntry;

    /// <summary>The same status values at every level: <see cref="startValue"/>.</summary>
    public bool noStatusDevelopment;

    /// <summary>One for each status value; those of consumable ones stay unused.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(noStatusDevelopment), true)] public int[] startValue = [];

    /// <summary>Also says how far it can rise.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>Its defeat yields this instead of its own experience.</summary>
    public bool useExpReward;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ExperienceReward.statusID))] public ExperienceReward[] expReward = [];

    /// <summary>Raises the victors' normal status values for good.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(NormalStatusValueReward.statusID))] public NormalStatusValueReward[] normalSVReward = [];

    // Status values that change with time, outside battles and in them.
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] fieldStatusChange = [];
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusTimeChange.statusID))] public StatusTimeChange[] battleStatusChange = [];

    /// <summary>For each kind of defence attribute the one that it has from birth.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes), TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defenceAttributeID = PerEntry.Of(TarvDataType.DefenceAttributes, 0);

    /// <summary>Only for attributes that begin otherwise than usual; they go before the class's.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];

    /// <summary>The same for defence.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>What each new base level does to it, instead of what the battle settings say.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>One after the other.</summary>
    public AbilitySetting[] baseAttack = [new()];

    /// <summary>With what it answers an attack, when <see cref="counterChance"/> lets it.</summary>
    public AbilitySetting counterAttack = new();

    /// <summary>Strikes by itself in between, without a turn and without cost of action time.</summary>
    public AutoAttack autoAttack = new();
    public LearnAbilitySetting abilityDevelopment = new();

    /// <summary>Else those below come beside the battle settings' ones.</summary>
    public bool replaceDefaultActionCombos;
    [TarvEditorInfo(TarvDataType.ActionCombo, noAutoAdd = true)] public int[] actionCombo = [];

    // What it has when it begins to exist.
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);

    /// <summary>Also what its defeat yields, drawn anew, while <see cref="lootOrigin"/> says so.</summary>
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    // What its defeat yields.
    public CombatantLootOrigin lootOrigin;

    /// <summary>One of the tables by lot instead of all.</summary>
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    /// <summary>What it may wear, instead of what its class allows.</summary>
    public bool ownEquipment;
    public AvailableEquipment? equipment;

    /// <summary>For each range of levels another set.</summary>
    public StartEquipment[] startEquipment = [];

    // When a battle begins because the player comes near.
    public bool autoStartBattles = true;
    public Range battleStartRange = new() { range = 2 };

    /// <summary>Also when it sees or hears the player, however far <see cref="battleStartRange"/> reaches.</summary>
    public bool useAutoStartMoveDetection;
    public BattleStartMoveDetection? autoStartMoveDetection;

    /// <summary>Who must fulfil the requirement: nobody, this combatant (the user) or the player (the target).</summary>
    public RequirementTargetType autoStartBattleRequirementType;
    public SimpleCombatantRequirement? autoStartBattleRequirement;

    /// <summary>A battle menu of its own; for each battle system another one if need be.</summary>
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

    // Percent.
    public FloatValue counterChance = new();
    public FloatValue blockChance = new();

    /// <summary>How far it comes on the battle grid in one turn, instead of the grid settings' range.</summary>
    public bool ownGridMoveRange;
    public FloatValue? gridMoveRange;

    /// <summary>Its own time to choose an action, instead of the battle system's.</summary>
    public bool ownActionTime;
    public FloatValue? actionTime;

    /// <summary>What it gains of each point of experience.</summary>
    public FloatValue experienceFactor = new(1);

    /// <summary>Nothing brings it back, whether item, ability or regeneration.</summary>
    public bool noRevive;

    /// <summary>Death takes it out of its group for good.</summary>
    public bool leaveOnDeath;

    /// <summary>When it leaves its group by death, its object stays in the scene.</summary>
    public bool deathKeepPrefab;

    /// <summary>What its death adds to how its faction thinks of the attackers'.</summary>
    public float sympathyChange;

    /// <summary>Its death teaches the player a log text, or with <see cref="completeLog"/> a whole log.</summary>
    public bool learnLog;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>Whose variables its death changes.</summary>
    public LootVariableOrigin deathVarOrigin;

    /// <summary>Changed by its death.</summary>
    public VariableSetter variables = new();

    // What can be stolen from it. Factors apply to the thief's chance.
    public bool stealItem;
    public float stealItemFactor = 1;

    /// <summary>The item below instead of any that it has.</summary>
    public bool stealFixItem = true;
    public ItemDropTypeSimple stealItemType;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(stealItemType))] public int stealItemID;

    /// <summary>Until its battle ends.</summary>
    public bool stealItemOnce;
    public bool stealMoney;
    public float stealMoneyFactor = 1;

    /// <summary>Where the theft names no sum itself.</summary>
    public int stealMoneyAmount;
    public bool stealMoneyOnce;

    // Who chooses its actions, and whom they aim at.

    /// <summary>In the player's group its AI chooses for it, unless it leads.</summary>
    public bool aiControlled = true;

    /// <summary>Even while it is the player.</summary>
    public bool aiControlledPlayer;

    /// <summary>Who steps through the group passes over it while its AI acts; events can still make it the player.</summary>
    public bool notControllable;

    /// <summary>Its AI does nothing before an event allows it to.</summary>
    public bool aiStartBlocked;

    /// <summary>Abilities choose their targets by their own rules.</summary>
    public bool aiAutoTarget;

    /// <summary>Else a random one within reach.</summary>
    public bool aiNearestTarget;

    /// <summary>Among those within reach it prefers whom it attacked last.</summary>
    public bool attackLastTarget;

    /// <summary>The target that was selected for its whole group goes before all others.</summary>
    public bool attackGroupTarget;

    /// <summary>Next the target that was selected for itself.</summary>
    public bool attackIndividualTarget;

    // When it begins to hunt its enemies, and who hears of it.
    public AggressionType aggressionType;

    /// <summary>Its group hears when it becomes aggressive, or calm again.</summary>
    public bool aggressionNotifyGroup = true;

    /// <summary>It takes over what it hears from its group.</summary>
    public bool aggressionReactGroup = true;

    /// <summary>The same among all groups of its faction in the scene.</summary>
    public bool aggressionNotifyFaction;
    public bool aggressionReactFaction;
    public Range aggressionNotifyRangeGroup = new() { range = 20 };
    public Range aggressionNotifyRangeFaction = new() { range = 20 };

    /// <summary>In real time battles its AI acts only near the leader.</summary>
    public bool limitAIRange;
    public Range? aiRange;

    /// <summary>Seconds between two actions in real time battles.</summary>
    public float aiTimeout;

    /// <summary>Its own time to think instead of the battle system's.</summary>
    public bool ownAIDecisionTime;
    public AIDecisionTime? aiDecisionTime;

    /// <summary>Asked one after the other, behind those in the slots.</summary>
    public BattleAISelection[] aiBehaviour = [];

    /// <summary>Behaviours that can be exchanged during the game, like equipment.</summary>
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    // Events that show its actions.
    public bool animateDefend;
    public BattleAnimation[] defendEvent = [];
    public bool animateEscape;
    public BattleAnimation[] escapeEvent = [];
    public bool animateDeath;
    public BattleAnimation[] deathEvent = [];
    public bool animateNone;

    /// <summary>For doing nothing.</summary>
    public BattleAnimation[] noneEvent = [];

    /// <summary>When another member takes its place in battle.</summary>
    public bool animateRetreat;

    /// <summary>One of them must calculate the action, else nobody changes places.</summary>
    public BattleAnimation[] retreatEvent = [];

    /// <summary>When it takes another member's place in battle.</summary>
    public bool animateEnterBattle;
    public BattleAnimation[] enterBattleEvent = [];

    /// <summary>When it comes into a battle that runs already.</summary>
    public bool animateJoinBattle;

    /// <summary>It turns to its enemies.</summary>
    public bool joinLookAt;
    public BattleAnimation[] joinBattleEvent = [];

    /// <summary>Its own events on the battle grid, or none, instead of the grid settings' ones.</summary>
    public bool ownGridMoveAnimation;
    public bool animateGridMove;
    public BattleAnimation[] gridMoveEvent = [];

    /// <summary>Its own game events instead of the battle settings' ones.</summary>
    public bool ownTurnStartEvents;
    public FactionEventSetting? turnStartEvents;
    public bool ownTurnEndEvents;
    public FactionEventSetting? turnEndEvents;

    // Its shortcut lists.

    /// <summary>Each class has lists of its own.</summary>
    public bool useClassShortcuts;

    /// <summary>Else it has as many as the shortcut settings say.</summary>
    public bool ownShortcutListCount;
    public int shortcutListCount = 1;

    /// <summary>Else its own are assigned after the shortcut settings' ones; so with the next two.</summary>
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public AnimationSystem animationSystem;

    /// <summary>The component whose methods animate it.</summary>
    public string animationCustomName = "";
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;

    /// <summary>In battle another set goes before its usual one.</summary>
    public bool useBattleAnims;

    /// <summary>What the set lacks comes from <see cref="animationID"/>.</summary>
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    /// <summary>Movement is animated by itself.</summary>
    public bool autoMoveAnimation;
    public AutoAnimationSetting? autoAnimation;
    public MovementSettings moveSettings = new();

    /// <summary>An AI moves it while the player doesn't.</summary>
    public bool useMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;

    /// <summary>In battle another one moves it.</summary>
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

    /// <summary>The set that is meant for the level, without what the start class can't wear; none if there is no such set.</summary>
    public StartEquipment? GetStartEquipment(int level)
    {
        var available = OwnOrDefault.Of(ownEquipment, equipment, Tarv.Classes.Get(startClassID).equipment);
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
    /// <summary>An entry without one is passed over.</summary>
    public WorldObject? prefab;

    /// <summary>This and the next two stand in for those of the definition.</summary>
    public string prefabRoot = "";
    public float boxRadius;
    public Vector3 spawnOffset;

    /// <summary>When it replaces another object it takes that one's scale.</summary>
    public bool useSpawnedScale = true;

    /// <summary>Whether all status requirements must hold, or one of them.</summary>
    public Needed needed;
    public StatusRequirement[] req = [];

    /// <summary>The conditions ask the variables of its object instead of the game's.</summary>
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
