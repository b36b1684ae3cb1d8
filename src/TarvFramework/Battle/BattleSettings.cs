using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The rules of battles that all systems share.</summary>
public class BattleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Enemies of a kind are told apart by a letter or number. A single one has none.</summary>
    public EnemyCounting enemyCounter;

    /// <summary>Also who is acting shows that he is hit; else his action's own animation goes on.</summary>
    public bool playDamageAnim;
    public bool playVictoryAnimation = true;

    /// <summary>Percent of the damage that a defending combatant takes.</summary>
    public FloatValue defendRate = new(50);

    /// <summary>Within the game's random range.</summary>
    public FloatValue escapeChance = new(50);

    /// <summary>Percent of the areas' own chances.</summary>
    public FloatValue randomBattleFactor = new(100);

    // Around the player: who takes part in a battle, whose AI acts, and whose move AI does.
    public bool useBattleRange = true;
    public Range battleRange = new() { range = 20 };
    public bool useAIRange = true;

    /// <summary>Seconds until somebody out of range is asked again.</summary>
    public float aiRecheckTime = 4;
    public Range aiRange = new() { range = 100 };
    public bool useMoveAIRange = true;
    public Range moveAIRange = new() { range = 100 };
    public AutoJoinBattle autoJoin = new();

    /// <summary>How far abilities and items reach that have no range of their own.</summary>
    public UseRangeSettings useRange = new();

    /// <summary>What a new base level brings. A combatant can have its own.</summary>
    public LevelUpBonus lvlUp = new();

    /// <summary>What a new class level brings. A class can have its own.</summary>
    public LevelUpBonus cLvlUp = new();
    public BattleAdvantage playerAdvantage = new();
    public BattleAdvantage enemyAdvantage = new();
    public BattleCamera camera = new();

    // The default battle menu, and those of single battle systems.
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>Entries of the battle menu can be dragged onto their target.</summary>
    public bool bmDrag;

    /// <summary>An entry that was clicked <see cref="bmClickCount"/> times is used on whom the next click hits.</summary>
    public bool bmClick;
    public int bmClickCount = 2;
    public bool bmTooltip;

    /// <summary>Targets are listed in a box.</summary>
    public bool useTargetMenu = true;

    /// <summary>While the player aims, the user turns to whom he has selected.</summary>
    public bool rotateToTarget;

    /// <summary>Only to the directions of the grid.</summary>
    public bool rotateToTargetGridRotation;

    /// <summary>Only when the cursor comes over the target.</summary>
    public bool rotateToTargetCursorOver;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNextKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetPreviousKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNearestKey;

    /// <summary><see cref="cursorPrefab"/> stands at the selected target.</summary>
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();

    /// <summary>The selected target's body blinks.</summary>
    public bool useBlink;

    /// <summary>All parts of the target; else its root.</summary>
    public bool blinkChildren = true;
    public FadeColorSettings? blink;

    /// <summary>So do the displays that show it.</summary>
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;

    /// <summary>What clicks and the cursor can hit.</summary>
    public Layers targetLayerMask = Layers.All;

    /// <summary>From the camera.</summary>
    public float targetRayDistance = 100;

    /// <summary>The first click selects.</summary>
    public bool targetAcceptOnlySelected;

    /// <summary>Clicking a cell selects who stands on it.</summary>
    public bool targetUseGridCell;

    /// <summary>Hovering selects.</summary>
    public bool targetCursorOverSelection;

    /// <summary>Only after the cursor has moved.</summary>
    public bool targetCursorOverMouseMoveOnly;
    public MouseTouchControl targetMouseTouch = new();

    /// <summary>What using something on the targets would change.</summary>
    public TargetInformationChoice[] targetInformation = [];

    /// <summary>The player must confirm the targets he has chosen.</summary>
    public bool showTargetConfirmation;
    public TargetConfirmationChoice? targetConfirmation;

    // Targets that a group, or one combatant, keeps locked.
    public TargetSelection[] groupTargetSelection = [];
    public TargetSelection[] individualTargetSelection = [];

    /// <summary>Run before a combatant chooses. Combatants can have their own, as for the end of a turn.</summary>
    public FactionEventSetting turnStartEvents = new();
    public FactionEventSetting turnEndEvents = new();

    /// <summary>For all combatants.</summary>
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
