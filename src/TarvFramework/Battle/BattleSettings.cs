using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class BattleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "battleSettings";

    public EnemyCounting enemyCounter;
    public bool playDamageAnim;
    public bool playVictoryAnimation = true;

    /// <summary>Percent.</summary>
    public FloatValue defendRate = new(50);
    public FloatValue escapeChance = new(50);

    /// <summary>Percent.</summary>
    public FloatValue randomBattleFactor = new(100);
    public bool useBattleRange = true;
    public Range battleRange = new() { range = 20 };
    public bool useAIRange = true;

    /// <summary>Seconds.</summary>
    public float aiRecheckTime = 4;
    public Range aiRange = new() { range = 100 };
    public bool useMoveAIRange = true;
    public Range moveAIRange = new() { range = 100 };
    public AutoJoinBattle autoJoin = new();
    public UseRangeSettings useRange = new();
    public LevelUpBonus lvlUp = new();
    public LevelUpBonus cLvlUp = new();
    public BattleAdvantage playerAdvantage = new();
    public BattleAdvantage enemyAdvantage = new();
    public BattleCamera camera = new();
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;
    public bool bmDrag;
    public bool bmClick;
    public int bmClickCount = 2;
    public bool bmTooltip;
    public bool useTargetMenu = true;
    public bool rotateToTarget;
    public bool rotateToTargetGridRotation;
    public bool rotateToTargetCursorOver;
    public int targetNextKey;
    public int targetPreviousKey;
    public int targetNearestKey;
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();
    public bool useBlink;
    public bool blinkChildren = true;
    public FadeColorSettings? blink;
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;
    public Layers targetLayerMask = Layers.All;
    public float targetRayDistance = 100;
    public bool targetAcceptOnlySelected;
    public bool targetUseGridCell;
    public bool targetCursorOverSelection;
    public bool targetCursorOverMouseMoveOnly;
    public MouseTouchControl targetMouseTouch = new();
    public TargetInformationChoice[] targetInformation = [];
    public bool showTargetConfirmation;
    public TargetConfirmationChoice? targetConfirmation;
    public TargetSelection[] groupTargetSelection = [];
    public TargetSelection[] individualTargetSelection = [];
    public FactionEventSetting turnStartEvents = new();
    public FactionEventSetting turnEndEvents = new();
    public int[] defaultActionCombo = [];

    public void ShowTargetInformation(Combatant user, List<Combatant> targets, IShortcut shortcut) => throw new NotImplementedException();
}

public class BattleSpot : BaseData
{
    public Vector3 spot;
    public bool addRandom;
    public RandomVector3? random;
    public bool setRotation;
    public Vector3 rotation;
    public bool setScale;
    public Vector3 scale = Vector3.One;
}

public class BattleSpotsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "battleSpots";

    public bool useYRotation = true;
    public bool useScale;
    public bool onGround;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public RandomVector3 rayOffset = new();
    public GroupSpots[] playerSpot = []; // TODO starts as: one per place of the largest battle group (game settings' maximum battle group size)
    public BattleSpot playerExtra = new();
    public GroupSpots[] allySpot = [];
    public BattleSpot allyExtra = new();
    public GroupSpots[] enemySpot = [];
    public BattleSpot enemyExtra = new();
}

public class BattleTextsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "battleTexts";

    public GuiSkin? textSkin;
    public LanguageInfoButton allAlliesButton = new("All Allies");
    public LanguageInfoButton allEnemiesButton = new("All Enemies");
    public LanguageInfoButton allCombatantsButton = new("All Combatants");
    public LanguageInfo[] escapeCommandText = PerLanguage.Info("Escape");
    public LanguageInfo[] defendCommandText = PerLanguage.Info("Defend");
    public LanguageInfo[] noneCommandText = PerLanguage.Info("End Turn");
    public LanguageInfo[] gridMoveCommandText = PerLanguage.Info("Move");
    public LanguageInfo[] gridOrientationCommandText = PerLanguage.Info("Rotate");
    public LanguageInfo[] gridExamineCommandText = PerLanguage.Info("Examine");
    public bool showInfo = true;
    public bool queueInfos;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int infoBoxID;

    /// <summary>Seconds.</summary>
    public float infoTime = 3;
    public bool infoAtCom;
    public bool infoComUpdate = true;
    public string infoChildName = "";
    public Vector2 infoPosOff;
    public bool infoInField;
    public bool infoInTurnBased = true;
    public bool infoInActiveTime = true;
    public bool infoInRealTime = true;
    public bool infoPhase = true;
    public BattleInfo attackInfo = new() { text = PerLanguage.Text("%u attacks") };
    public BattleInfo abilityInfo = new() { text = PerLanguage.Text("%u uses %") };
    public BattleInfo itemInfo = new() { text = PerLanguage.Text("%u uses %") };
    public BattleInfo defendInfo = new() { text = PerLanguage.Text("%u defends") };
    public BattleInfo escapeInfo = new() { text = PerLanguage.Text("%u tries to escape") };
    public BattleInfo counterInfo = new() { text = PerLanguage.Text("%u counters") };
    public BattleInfo deathInfo = new() { text = PerLanguage.Text("%u dies") };
    public BattleInfo noneInfo = new() { text = PerLanguage.Text("%u does nothing") };
    public BattleInfo changeMemberInfo = new() { text = PerLanguage.Text("%u is exchanged for %") };
    public BattleInfo joinBattleInfo = new() { text = PerLanguage.Text("%u joins the battle") };
    public BattleInfo gridMoveInfo = new() { text = PerLanguage.Text("%u moves") };
    public BattleInfo stealItemInfo = new() { text = PerLanguage.Text("%u steals %") };
    public BattleInfo stealItemFailInfo = new() { text = PerLanguage.Text("%u fails to steal") };
    public BattleInfo stealMoneyInfo = new() { text = PerLanguage.Text("%u steals % money") };
    public BattleInfo stealMoneyFailInfo = new() { text = PerLanguage.Text("%u fails to steal money") };
    public bool useEffectNotification = true;
    public DisplayTextSettings? effectTextSettings;
    public bool useEffectRemoveNotification;
    public DisplayTextSettings? effectRemoveTextSettings;
    public bool useMissNotification = true;
    public DisplayTextSettings? missTextSettings;
    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool useCastCancelNotification = true;
    public DisplayTextSettings? castCancelTextSettings;
    public bool useLevelUpNotification = true;
    public DisplayTextSettings? levelUpTextSettings;
    public bool useClassLevelUpNotification = true;
    public DisplayTextSettings? classLevelUpTextSettings;
}

public class BattleInfo : BaseData
{
    public bool enable = true;
    public string[] text = [];
}
