using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The rules of battles that all systems share.</summary>
public class BattleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>How enemies of the same kind are told apart, as "Wolf A" and "Wolf B". A single one has no sign.</summary>
    public EnemyCounting enemyCounter;

    /// <summary>Who is hit in the middle of an action plays his animation for being hurt; otherwise that of the action goes on.</summary>
    public bool playDamageAnim;
    public bool playVictoryAnimation = true;

    /// <summary>Percent of the damage that a defending combatant takes.</summary>
    public FloatValue defendRate = new(50);

    /// <summary>How likely an attempt to flee succeeds, in percent unless the game's settings give chances another range.</summary>
    public FloatValue escapeChance = new(50);

    /// <summary>How often random battles come, in percent of what their areas say: 100 is as they say, 0 means never.</summary>
    public FloatValue randomBattleFactor = new(100);

    // Around the player: who takes part in a battle, whose AI acts, and whose move AI does.

    /// <summary>Only combatants within <see cref="battleRange"/> of the player take part in a battle.</summary>
    public bool useBattleRange = true;
    public Range battleRange = new() { range = 20 };

    /// <summary>AIs choose actions only for combatants within <see cref="aiRange"/> of the player.</summary>
    public bool useAIRange = true;

    /// <summary>Seconds until an AI that is too far from the player is asked again.</summary>
    public float aiRecheckTime = 4;
    public Range aiRange = new() { range = 100 };

    /// <summary>Move AIs walk only combatants within <see cref="moveAIRange"/> of the player.</summary>
    public bool useMoveAIRange = true;
    public Range moveAIRange = new() { range = 100 };
    public AutoJoinBattle autoJoin = new();

    /// <summary>How far abilities and items reach that have no range of their own.</summary>
    public UseRangeSettings useRange = new();

    /// <summary>What a new level brings besides higher status values. A combatant can have settings of his own.</summary>
    public LevelUpBonus lvlUp = new();

    /// <summary>What a new class level brings besides higher status values. A class can have settings of its own.</summary>
    public LevelUpBonus cLvlUp = new();
    public BattleAdvantage playerAdvantage = new();
    public BattleAdvantage enemyAdvantage = new();
    public BattleCamera camera = new();

    // The default battle menu, and those of single battle systems.

    /// <summary>The battle menu of combatants whose definition and class name none.</summary>
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;

    /// <summary>In turn-based battles the usual battle menu is another one.</summary>
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;

    /// <summary>In active-time battles the usual battle menu is another one.</summary>
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;

    /// <summary>In real-time battles the usual battle menu is another one.</summary>
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;

    /// <summary>In phase battles the usual battle menu is another one.</summary>
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>The player can drag entries of the battle menu onto their targets.</summary>
    public bool bmDrag;

    /// <summary>The player can click <see cref="bmClickCount"/> times on an entry of the battle menu and then on its target.</summary>
    public bool bmClick;
    public int bmClickCount = 2;
    public bool bmTooltip;

    /// <summary>A box lists the possible targets.</summary>
    public bool useTargetMenu = true;

    /// <summary>While the player chooses a target, the user turns to the selected one.</summary>
    public bool rotateToTarget;

    /// <summary>On a battle grid the user turns only to the directions of the grid; only with <see cref="rotateToTarget"/>.</summary>
    public bool rotateToTargetGridRotation;

    /// <summary>The user turns only to a target over which the cursor comes; only with <see cref="rotateToTarget"/>.</summary>
    public bool rotateToTargetCursorOver;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNextKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetPreviousKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNearestKey;

    /// <summary>An object, <see cref="cursorPrefab"/>, stands at the selected target.</summary>
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();

    /// <summary>The selected target's body blinks.</summary>
    public bool useBlink;

    /// <summary>All parts of the target blink; otherwise only its topmost object.</summary>
    public bool blinkChildren = true;
    public FadeColorSettings? blink;

    /// <summary>The HUDs that show the selected target blink.</summary>
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;

    /// <summary>The layers whose objects the player can click on as targets.</summary>
    public Layers targetLayerMask = Layers.All;

    /// <summary>How far from the camera targets can be clicked on, in units.</summary>
    public float targetRayDistance = 100;

    /// <summary>The first click on a target selects it, and the second accepts it; otherwise the first accepts it.</summary>
    public bool targetAcceptOnlySelected;

    /// <summary>A click on a cell of the battle grid means who stands there.</summary>
    public bool targetUseGridCell;

    /// <summary>A target is selected as soon as the cursor is over it.</summary>
    public bool targetCursorOverSelection;

    /// <summary>The cursor selects targets only while the mouse moves, so that keys can select them, too.</summary>
    public bool targetCursorOverMouseMoveOnly;
    public MouseTouchControl targetMouseTouch = new();

    /// <summary>Boxes that tell what an action would do to the selected targets.</summary>
    public TargetInformationChoice[] targetInformation = [];

    /// <summary>The player must confirm his choice of targets.</summary>
    public bool showTargetConfirmation;
    public TargetConfirmationChoice? targetConfirmation;

    // Targets that a group, or one combatant, keeps locked.

    /// <summary>How the player locks targets for his whole group.</summary>
    public TargetSelection[] groupTargetSelection = [];

    /// <summary>How the player locks targets for a single combatant.</summary>
    public TargetSelection[] individualTargetSelection = [];

    /// <summary>Events that run before a combatant chooses his action. Combatants can have events of their own.</summary>
    public FactionEventSetting turnStartEvents = new();
    public FactionEventSetting turnEndEvents = new();

    /// <summary>The action combos that all combatants know.</summary>
    [TarvEditorInfo(TarvDataType.ActionCombo, noAutoAdd = true)] public int[] defaultActionCombo = [];

    public override string FILENAME => "battleSettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.GetFile("groupTarget") is { } older && older.Get("useGroupTarget", false))
            groupTargetSelection = [ReadGroupTarget(older)];
        bmClick = data.Get("bmDoubleClick", bmClick);
        if (data.GetFile("targetInformation") is not { } single)
            return;
        var information = new TargetInformationChoice();
        information.SetData(single);
        targetInformation = [.. targetInformation, information];
    }

    /// <summary>There used to be one target lock for the group, with other names.</summary>
    private static TargetSelection ReadGroupTarget(DataObject data)
    {
        var target = new TargetSelection
        {
            onlyInBattleRange = data.Get("onlyInBattleRange", true),
            noActionOnly = data.Get("noActionOnly", false),
            autoSelect = data.Get("autoSelectTarget", false),
            autoAttackTarget = data.Get("autoAttackTarget", false),
            aaPlayerOnly = data.Get("aaPlayerOnly", false),
            nextKey = data.Get("nextTargetKey", 0),
            previousKey = data.Get("previousTargetKey", 0),
            nearestKey = data.Get("nearestTargetKey", 0),
            removeKey = data.Get("clearTargetKey", 0),
            allowClickRemove = data.Get("allowTargetRemove", false),
            useTargetCursor = data.Get("useTargetCursor", false),
            cursorPrefab = data.Get("cursorPrefab", (WorldObject?)null),
        };
        if (data.GetFile("groupMouseTouch") is { } click)
            target.clickControl.SetData(click);
        if (data.GetFile("cursorMount") is { } mount)
            target.cursorMount.SetData(mount);
        return target;
    }

    public void ShowTargetInformation(Combatant user, List<Combatant> targets, IShortcut shortcut)
    {
        foreach (var information in targetInformation)
            information.Show(user, targets, shortcut);
    }

    public void CursorOverTargetInformation(Combatant? combatant, bool changed)
    {
        foreach (var information in targetInformation)
            information.CombatantCursorOver(combatant, changed);
    }

    public void CloseTargetInformation()
    {
        foreach (var information in targetInformation)
            information.Close();
    }
}
