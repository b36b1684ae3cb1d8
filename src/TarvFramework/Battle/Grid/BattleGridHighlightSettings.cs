using System;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// The reasons for highlighting a cell. Values that differ only in "Player", "Ally" and "Enemy" must follow one another in this order,
/// since <see cref="BattleGridHighlightSettings.GetSelectionHighlight"/> calculates with their numbers.
/// </summary>
public enum GridHighlightType
{
    None = 0, Placement = 1, PlacementSelection = 2, NoPlacementSelection = 3, PlacementSelectionPlayer = 4,
    PlacementSelectionAlly = 5, PlacementSelectionEnemy = 6, MoveRange = 7, MoveRangeBlocked = 8, MoveRangePassable = 9,
    MoveSelection = 10, NoMoveSelection = 11, MovePath = 12, MoveSelectionPlayer = 13, MoveSelectionAlly = 14,
    MoveSelectionEnemy = 15, OrientationSelection = 16, OrientationSelectionPlayer = 17, OrientationSelectionAlly = 18,
    OrientationSelectionEnemy = 19, MarkedCell = 20, UseRange = 21, AffectRange = 22, AvailableTargetPlayer = 23,
    AvailableTargetAlly = 24, AvailableTargetEnemy = 25, TargetCellSelection = 26, NoTargetCellSelection = 27,
    TargetCellSelectionPlayer = 28, TargetCellSelectionAlly = 29, TargetCellSelectionEnemy = 30, ExamineSelection = 31,
    ExamineSelectionBlocked = 32, ExamineMoveRange = 33, ExamineMoveRangeBlocked = 34, ExamineMoveRangePassable = 35,
    ExamineUseRange = 36, ExamineSelectionPlayer = 37, ExamineSelectionAlly = 38, ExamineSelectionEnemy = 39,
    SelectingPlayer = 40, SelectingAlly = 41, SelectingEnemy = 42,
}

/// <summary>The general highlights: for areas, for a selected cell, and for a selected cell that the player can't accept.</summary>
public enum BaseGridHighlightType { Area = 0, Selection = 1, NoSelection = 2 }

/// <summary>
/// How cells are highlighted: an object is placed on them, they blink, or both. All cells with the same highlight blink in step.
/// </summary>
public class BaseGridHighlight : BaseData
{
    /// <summary>Whether a copy of <see cref="template"/> is placed on highlighted cells.</summary>
    public bool useTemplate;

    /// <summary>
    /// Whether the object that normally shows a cell is hidden while the cell is highlighted; used
    /// only if <see cref="useTemplate"/> is true.
    /// </summary>
    public bool replaceCellTemplate;

    public GridCellTemplate? template;

    /// <summary>
    /// Whether the object that normally shows a cell blinks while the cell is highlighted, unless
    /// <see cref="replaceCellTemplate"/> hides it.
    /// </summary>
    public bool useBlink;

    public bool blinkChildren = true;

    /// <summary>Whether the object that is placed on highlighted cells also blinks; used only if <see cref="useBlink"/> is true.</summary>
    public bool blinkHighlightTemplate;

    public FadeColorSettings? blink;

    private float linkedTime;
    private bool linkedReverting;

    private bool ReplacesCell => useTemplate && replaceCellTemplate;

    public void Highlight(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive())
            return;
        if (useTemplate && template is { } shown && shown.template.IsAlive())
        {
            if (replaceCellTemplate)
                cell.TemplateInstance?.Active = false;
            if (cell.HighlightTemplateInstance is { } instance)
                instance.Active = true;
            else
                cell.HighlightTemplateInstance = shown.CreateTemplateInstance(cell.Transform);
        }
        if (!ReplacesCell)
            Blink(cell.TemplateInstance);
        if (blinkHighlightTemplate)
            Blink(cell.HighlightTemplateInstance);
    }

    private void Blink(WorldObject? instance)
    {
        if (!useBlink || blink == null || !instance.IsAlive())
            return;
        var blinker = instance.Get<TargetBlinker>() ?? GridCellTemplate.AddBlinker(instance);
        blinker.LinkedTime = GetColorFade;
        blinker.Blink(blink, blinkChildren);
        if (!blink.fromCurrent)
            blinker.StoreCurrentColors();
    }

    public void StopHighlight(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive())
            return;
        if (useTemplate && (template?.template).IsAlive())
        {
            if (replaceCellTemplate)
                cell.TemplateInstance?.Active = true;
            cell.HighlightTemplateInstance?.Active = false;
        }
        if (!ReplacesCell)
            StopBlink(cell.TemplateInstance);
        if (blinkHighlightTemplate)
            StopBlink(cell.HighlightTemplateInstance);
    }

    private void StopBlink(WorldObject? instance)
    {
        if (!useBlink || blink == null || !instance.IsAlive() || instance.Get<TargetBlinker>() is not { } blinker)
            return;
        blinker.StopBlink();
        blinker.LinkedTime = null;
        blinker.RestoreCurrentColors();
    }

    public void Tick(float time)
    {
        if (!useBlink || blink == null)
            return;
        if (linkedTime >= blink.time)
        {
            linkedTime = 0;
            linkedReverting = !linkedReverting;
        }
        linkedTime += time;
    }

    /// <summary>
    /// Returns how long the current change of colour has lasted, in seconds, and whether it goes back to the old
    /// colour. All cells with this highlight share these values.
    /// </summary>
    public void GetColorFade(ref float time, ref bool reverting) => (time, reverting) = (linkedTime, linkedReverting);
}

/// <summary>
/// How cells are highlighted on one occasion, for example while the player chooses a target: with a
/// look of their own, or with a general highlight.
/// </summary>
public class GridHighlight : BaseData
{
    public bool enable;

    /// <summary>
    /// Whether <see cref="highlight"/> defines how the highlighted cells look. Otherwise they have the
    /// general highlight that <see cref="baseType"/> chooses.
    /// </summary>
    public bool ownHighlight;

    public BaseGridHighlight? highlight;
    public BaseGridHighlightType baseType;

    private BaseGridHighlight? Used => ownHighlight ? highlight : baseType switch
    {
        BaseGridHighlightType.Area => Tarv.BattleSystem.gridHighlights.areaHighlight,
        BaseGridHighlightType.Selection => Tarv.BattleSystem.gridHighlights.selectionHighlight,
        BaseGridHighlightType.NoSelection => Tarv.BattleSystem.gridHighlights.noSelectionHighlight,
        _ => null,
    };

    public void Highlight(BattleGridCellComponent? cell)
    {
        if (enable)
            Used?.Highlight(cell);
    }

    public void StopHighlight(BattleGridCellComponent? cell)
    {
        if (enable)
            Used?.StopHighlight(cell);
    }

    /// <summary>
    /// Continues the blinking of highlighted cells if these settings have their own <see cref="highlight"/>. Called every frame.
    /// <see cref="BattleGridHighlightSettings"/> does the same for the general highlights.
    /// </summary>
    /// <param name="time">The time since the last frame, in seconds.</param>
    public void Tick(float time)
    {
        if (enable && ownHighlight)
            highlight?.Tick(time);
    }

    public void GetColorFade(ref float time, ref bool reverting) => Used?.GetColorFade(ref time, ref reverting);
}

/// <summary>
/// How cells are highlighted, for example while the player chooses a target. Flags that begin with "uiHides"
/// hide highlights while the cursor is over a GUI box.
/// </summary>
public class BattleGridHighlightSettings : BaseData
{
    /// <summary>
    /// The general highlight for areas of cells, for example a range. Highlights such as
    /// <see cref="moveRangeHighlight"/> can have their own look instead.
    /// </summary>
    public BaseGridHighlight areaHighlight = new();

    /// <summary>
    /// The general highlight for a selected cell. Highlights such as <see cref="moveSelectionHighlight"/> can have their own look instead.
    /// </summary>
    public BaseGridHighlight selectionHighlight = new();

    /// <summary>
    /// The general highlight for a selected cell that the player can't accept. Highlights such as
    /// <see cref="noMoveSelectionHighlight"/> can have their own look instead.
    /// </summary>
    public BaseGridHighlight noSelectionHighlight = new();

    /// <summary>
    /// Whether the highlight of a selected cell depends on who stands there: a combatant of the player, an ally or an enemy.
    /// </summary>
    public bool useCombatantSelections;

    public bool uiHidesCombatantSelections;
    public GridHighlight? combatantSelectionPlayer;
    public GridHighlight? combatantSelectionAlly;
    public GridHighlight? combatantSelectionEnemy;
    public bool uiHidesPlacement;
    public GridHighlight placementHighlight = new();
    public GridHighlight placementSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noPlacementSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public bool uiHidesMoveCommand;
    public GridHighlight moveRangeHighlight = new();
    public GridHighlight moveRangeBlockedHighlight = new();
    public GridHighlight moveRangePassableHighlight = new();
    public GridHighlight moveSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noMoveSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public GridHighlight movePathHighlight = new();
    public bool uiHidesAvailableTarget;

    /// <summary>
    /// Whether the cells of all possible targets are highlighted while an ability or item is selected in the battle menu.
    /// </summary>
    public bool availableTargetActionSelection;

    /// <summary>Whether the cells of all possible targets are highlighted while the player is choosing a target.</summary>
    public bool availableTargetTargetSelection;

    public GridHighlight availableTargetPlayerHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight availableTargetAllyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight availableTargetEnemyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesTargetCell;
    public GridHighlight targetCellSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noTargetCellSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public bool uiHidesOrientation;
    public GridHighlight orientationSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesMarkedCell;
    public GridHighlight markedCellHighlight = new();
    public bool uiHidesUseRange;

    /// <summary>Whether the cells in range of an action are highlighted while the action is selected in the battle menu.</summary>
    public bool useRangeActionSelection;

    /// <summary>Whether the cells in range of an action are highlighted while the player is choosing its target.</summary>
    public bool useRangeTargetSelection;

    public GridHighlight useRangeHighlight = new();
    public bool uiHidesAffectRange;

    /// <summary>
    /// Whether selecting an action in the battle menu highlights the cells that the action would affect around each possible target.
    /// </summary>
    public bool affectRangeActionSelection;

    /// <summary>Whether the cells that an action would affect are highlighted while the player is choosing its target.</summary>
    public bool affectRangeTargetSelection;

    public GridHighlight affectRangeHighlight = new();
    public bool uiHidesExamine;

    /// <summary>Whether a cell with a combatant is highlighted like a blocked cell while the player is examining the grid.</summary>
    public bool examineCombatantIsBlocked;

    public GridHighlight examineHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight examineBlockedHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesSelectingCombatant;

    /// <summary>
    /// Whether two highlights hide all others on the same cell: the highlight of a combatant who is choosing an action, and
    /// the highlight of a cell to which a combatant is moving.
    /// </summary>
    public bool selectingPriority;

    /// <summary>
    /// Whether the cell of the combatant who is choosing an action stays highlighted while an
    /// ability or item is selected in the battle menu.
    /// </summary>
    public bool selectingCombatantActionSelection;

    /// <summary>
    /// Whether the cell of the combatant who is choosing an action stays highlighted while the player is choosing a target.
    /// </summary>
    public bool selectingCombatantTargetSelection;

    public GridHighlight selectingPlayerHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight selectingAllyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight selectingEnemyHighlight = new() { baseType = BaseGridHighlightType.Selection };

    private GridHighlight?[]? ticking;

    private bool HidesAny => uiHidesCombatantSelections || uiHidesPlacement || uiHidesMoveCommand || uiHidesAvailableTarget
        || uiHidesTargetCell || uiHidesOrientation || uiHidesMarkedCell || uiHidesUseRange || uiHidesAffectRange || uiHidesExamine
        || uiHidesSelectingCombatant;

    public void Tick()
    {
        var t = Tarv.Game.DeltaTime;
        areaHighlight.Tick(t);
        selectionHighlight.Tick(t);
        noSelectionHighlight.Tick(t);
        // Several types can share one highlight. It is updated only once, because it would blink too fast otherwise.
        foreach (var highlight in ticking ??= [.. Enum.GetValues<GridHighlightType>().Select(GetHighlight).Distinct()])
            highlight?.Tick(t);
        if (HidesAny)
            Tarv.Battle.Grid.Alive()?.HighlightsHidden = Tarv.GUI.IsCursorOver;
    }

    /// <summary>Returns the settings for a type of highlight, or null if it has none.</summary>
    internal GridHighlight? GetHighlight(GridHighlightType type) => Get(type).Highlight;

    /// <summary>Returns whether the highlight is hidden because the cursor is over a GUI box.</summary>
    public bool IsHidden(GridHighlightType type) => Tarv.GUI.IsCursorOver && Get(type).GivesWay;

    private (GridHighlight? Highlight, bool GivesWay) Get(GridHighlightType type) => type switch
    {
        GridHighlightType.Placement => (placementHighlight, uiHidesPlacement),
        GridHighlightType.PlacementSelection => (placementSelectionHighlight, uiHidesPlacement),
        GridHighlightType.NoPlacementSelection => (noPlacementSelectionHighlight, uiHidesPlacement),
        GridHighlightType.MoveRange => (moveRangeHighlight, uiHidesMoveCommand),
        GridHighlightType.MoveRangeBlocked => (moveRangeBlockedHighlight, uiHidesMoveCommand),
        GridHighlightType.MoveRangePassable => (moveRangePassableHighlight, uiHidesMoveCommand),
        GridHighlightType.MoveSelection => (moveSelectionHighlight, uiHidesMoveCommand),
        GridHighlightType.NoMoveSelection => (noMoveSelectionHighlight, uiHidesMoveCommand),
        GridHighlightType.MovePath => (movePathHighlight, uiHidesMoveCommand),
        GridHighlightType.OrientationSelection => (orientationSelectionHighlight, uiHidesOrientation),
        GridHighlightType.MarkedCell => (markedCellHighlight, uiHidesMarkedCell),
        GridHighlightType.UseRange => (useRangeHighlight, uiHidesUseRange),
        GridHighlightType.AffectRange => (affectRangeHighlight, uiHidesAffectRange),
        GridHighlightType.AvailableTargetPlayer => (availableTargetPlayerHighlight, uiHidesAvailableTarget),
        GridHighlightType.AvailableTargetAlly => (availableTargetAllyHighlight, uiHidesAvailableTarget),
        GridHighlightType.AvailableTargetEnemy => (availableTargetEnemyHighlight, uiHidesAvailableTarget),
        GridHighlightType.TargetCellSelection => (targetCellSelectionHighlight, uiHidesTargetCell),
        GridHighlightType.NoTargetCellSelection => (noTargetCellSelectionHighlight, uiHidesTargetCell),
        GridHighlightType.ExamineSelection => (examineHighlight, uiHidesExamine),
        GridHighlightType.ExamineSelectionBlocked => (examineBlockedHighlight, uiHidesExamine),
        GridHighlightType.ExamineMoveRange => (moveRangeHighlight, uiHidesExamine),
        GridHighlightType.ExamineMoveRangeBlocked => (moveRangeBlockedHighlight, uiHidesExamine),
        GridHighlightType.ExamineMoveRangePassable => (moveRangePassableHighlight, uiHidesExamine),
        GridHighlightType.ExamineUseRange => (useRangeHighlight, uiHidesExamine),
        GridHighlightType.SelectingPlayer => (selectingPlayerHighlight, uiHidesSelectingCombatant),
        GridHighlightType.SelectingAlly => (selectingAllyHighlight, uiHidesSelectingCombatant),
        GridHighlightType.SelectingEnemy => (selectingEnemyHighlight, uiHidesSelectingCombatant),
        GridHighlightType.PlacementSelectionPlayer or GridHighlightType.MoveSelectionPlayer or GridHighlightType.OrientationSelectionPlayer
            or GridHighlightType.TargetCellSelectionPlayer or GridHighlightType.ExamineSelectionPlayer =>
            (combatantSelectionPlayer, uiHidesCombatantSelections),
        GridHighlightType.PlacementSelectionAlly or GridHighlightType.MoveSelectionAlly or GridHighlightType.OrientationSelectionAlly
            or GridHighlightType.TargetCellSelectionAlly or GridHighlightType.ExamineSelectionAlly =>
            (combatantSelectionAlly, uiHidesCombatantSelections),
        GridHighlightType.PlacementSelectionEnemy or GridHighlightType.MoveSelectionEnemy or GridHighlightType.OrientationSelectionEnemy
            or GridHighlightType.TargetCellSelectionEnemy or GridHighlightType.ExamineSelectionEnemy =>
            (combatantSelectionEnemy, uiHidesCombatantSelections),
        _ => default,
    };

    /// <summary>
    /// Returns the variant of the highlight <paramref name="type"/> for the combatant on the cell. Returns <paramref name="type"/> itself
    /// if nobody stands there, or if the settings don't enable the variant.
    /// </summary>
    public GridHighlightType GetSelectionHighlight(GridHighlightType type, BattleGridCellComponent? cell)
    {
        if (!useCombatantSelections || !cell.IsAlive() || cell.Combatant is not { } occupant)
            return type;
        // A highlight can have variants for the player, an ally and an enemy. In the enumeration, they follow one another in this order.
        var (variant, side) = occupant.IsPlayerControlled() ? (combatantSelectionPlayer, 0)
            : Tarv.Game.ActiveGroup.Leader is { } leader && occupant.IsEnemy(leader) ? (combatantSelectionEnemy, 2) : (combatantSelectionAlly, 1);
        return variant is not { enable: true } ? type : type switch
        {
            GridHighlightType.PlacementSelection or GridHighlightType.NoPlacementSelection => GridHighlightType.PlacementSelectionPlayer + side,
            GridHighlightType.MoveSelection or GridHighlightType.NoMoveSelection => GridHighlightType.MoveSelectionPlayer + side,
            GridHighlightType.OrientationSelection => GridHighlightType.OrientationSelectionPlayer + side,
            GridHighlightType.TargetCellSelection or GridHighlightType.NoTargetCellSelection => GridHighlightType.TargetCellSelectionPlayer + side,
            GridHighlightType.ExamineSelection or GridHighlightType.ExamineSelectionBlocked => GridHighlightType.ExamineSelectionPlayer + side,
            _ => type,
        };
    }
}
