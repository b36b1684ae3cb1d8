using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The battle rules that all battle systems share.</summary>
public class BattleSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// Whether enemies of the same kind get letters or numbers behind their names, such as "Wolf A" and
    /// "Wolf B". The only enemy of its kind gets none.
    /// </summary>
    public EnemyCounting enemyCounter;

    /// <summary>
    /// Whether combatants who are hit during their own action play the animation for being hurt.
    /// Otherwise the animation of their action continues.
    /// </summary>
    public bool playDamageAnim;
    public bool playVictoryAnimation = true;

    /// <summary>How much of the damage a defending combatant takes, in percent.</summary>
    public FloatValue defendRate = new(50);

    /// <summary>The chance that an attempt to flee succeeds, in percent. The game settings can define another range for chances.</summary>
    public FloatValue escapeChance = new(50);

    /// <summary>How often random battles occur, in percent of the chance that their areas define; 0 for never.</summary>
    public FloatValue randomBattleFactor = new(100);

    // battleRange is the distance between two combatants. aiRange and moveAIRange are distances from the player.

    /// <summary>Whether a combatant's actions and AI ignore everybody who is farther away than <see cref="battleRange"/>.</summary>
    public bool useBattleRange = true;
    public Range battleRange = new() { range = 20 };

    /// <summary>Whether a combatant's AI acts only while the combatant is within <see cref="aiRange"/> of the player.</summary>
    public bool useAIRange = true;

    /// <summary>
    /// How long an AI that was too far from the player waits before it chooses its next action, in seconds; used only in real-time battles.
    /// </summary>
    public float aiRecheckTime = 4;
    public Range aiRange = new() { range = 100 };

    /// <summary>
    /// Whether move AIs outside battles work only for combatants within <see cref="moveAIRange"/> of the player. In a
    /// battle, the range of its battle system applies instead.
    /// </summary>
    public bool useMoveAIRange = true;
    public Range moveAIRange = new() { range = 100 };
    public AutoJoinBattle autoJoin = new();

    /// <summary>The range of abilities and items that have no range of their own.</summary>
    public UseRangeSettings useRange = new();

    /// <summary>What a new level brings besides higher status values. Combatants can have their own settings.</summary>
    public LevelUpBonus lvlUp = new();

    /// <summary>What a new class level brings besides higher status values. Classes can have their own settings.</summary>
    public LevelUpBonus cLvlUp = new();
    public BattleAdvantage playerAdvantage = new();
    public BattleAdvantage enemyAdvantage = new();
    public BattleCamera camera = new();

    // The default battle menu, and separate menus for each battle system.

    /// <summary>The battle menu of combatants who get none from their definition or class.</summary>
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;

    /// <summary>
    /// Whether turn-based battles have <see cref="turnBasedMenuID"/> as their default battle menu, instead of <see cref="menuID"/>.
    /// </summary>
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;

    /// <summary>
    /// Whether active-time battles have <see cref="activeTimeMenuID"/> as their default battle menu, instead of <see cref="menuID"/>.
    /// </summary>
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;

    /// <summary>
    /// Whether real-time battles have <see cref="realTimeMenuID"/> as their default battle menu, instead of <see cref="menuID"/>.
    /// </summary>
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;

    /// <summary>
    /// Whether phase battles have <see cref="phaseMenuID"/> as their default battle menu, instead of <see cref="menuID"/>.
    /// </summary>
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>Whether the player can drag entries of the battle menu onto their targets.</summary>
    public bool bmDrag;

    /// <summary>
    /// Whether the player can use an entry of the battle menu by clicking it <see cref="bmClickCount"/> times, then clicking the target.
    /// </summary>
    [OldName("bmDoubleClick")] public bool bmClick;
    public int bmClickCount = 2;
    public bool bmTooltip;

    /// <summary>Whether a box lists the possible targets while the player is choosing one.</summary>
    public bool useTargetMenu = true;

    /// <summary>Whether the user of an action turns to the selected target while the player is choosing one.</summary>
    public bool rotateToTarget;

    /// <summary>
    /// Whether the user of an action turns to the nearest direction of the battle grid, instead of exactly towards the target. Has no
    /// effect in battles without a grid. Used only if <see cref="rotateToTarget"/> is true.
    /// </summary>
    public bool rotateToTargetGridRotation;

    /// <summary>
    /// Whether the user of an action turns only to targets under the cursor, not to those that are selected with keys;
    /// used only if <see cref="rotateToTarget"/> is true.
    /// </summary>
    public bool rotateToTargetCursorOver;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNextKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetPreviousKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int targetNearestKey;

    /// <summary>Whether <see cref="cursorPrefab"/> marks the selected target.</summary>
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();

    /// <summary>Whether the body of the selected target blinks.</summary>
    public bool useBlink;

    /// <summary>
    /// Whether all parts of the target's body blink, instead of only its root object; used only if <see cref="useBlink"/> is true.
    /// </summary>
    public bool blinkChildren = true;
    public FadeColorSettings? blink;

    /// <summary>Whether HUDs blink while they show the selected target.</summary>
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;

    /// <summary>The layers whose objects the player can click on as targets.</summary>
    public Layers targetLayerMask = Layers.All;

    /// <summary>The maximum distance between the camera and a target that the player can click on, in units.</summary>
    public float targetRayDistance = 100;

    /// <summary>Whether a click accepts only the target that is already selected. A click on another target then only selects that one.</summary>
    public bool targetAcceptOnlySelected;

    /// <summary>Whether pointing at a cell of the battle grid, or clicking it, targets the combatant who stands there.</summary>
    public bool targetUseGridCell;

    /// <summary>Whether a target is selected as soon as the cursor is over it.</summary>
    public bool targetCursorOverSelection;

    /// <summary>
    /// Whether each movement of the mouse over a target selects it. Otherwise the target is selected only when the cursor reaches it.
    /// Used only if <see cref="targetCursorOverSelection"/> is true.
    /// </summary>
    public bool targetCursorOverMouseMoveOnly;
    public MouseTouchControl targetMouseTouch = new();

    /// <summary>The boxes that show what an action would do to the selected targets.</summary>
    public TargetInformationChoice[] targetInformation = [];

    /// <summary>Whether the player has to confirm the choice of targets.</summary>
    public bool showTargetConfirmation;
    public TargetConfirmationChoice? targetConfirmation;

    // Targets that the player locks for the whole group or for one combatant.

    /// <summary>
    /// The targets that the player can lock for the actions of the whole group. Each entry defines how the player locks one target.
    /// </summary>
    public TargetSelection[] groupTargetSelection = [];

    /// <summary>
    /// The ways in which the player can lock a target for the actions of a single combatant. Each entry
    /// locks one target, with its own keys and conditions.
    /// </summary>
    public TargetSelection[] individualTargetSelection = [];

    /// <summary>
    /// The events that run at the start of a combatant's turn, before the combatant chooses an action. Combatants can have their own events.
    /// </summary>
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
        if (data.GetFile("targetInformation") is not { } single)
            return;
        var information = new TargetInformationChoice();
        information.SetData(single);
        targetInformation = [.. targetInformation, information];
    }

    /// <summary>
    /// Reads older data, in which the player could lock only one target for the whole group. The settings had other names there.
    /// </summary>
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
