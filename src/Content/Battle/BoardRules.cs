using Halden;
using TarvFramework;

namespace Content;

/// <summary>The rules, controls and highlights of fights on the practice yard's board. Mouse, keys and gamepad all work there.</summary>
internal static class BoardRules
{
    /// <summary>The length of a cell's sides, in metres. The yard's ground shows cells of the same size.</summary>
    public const float CellSize = 1.5f;

    public static void Fill(BattleSystemSettings section)
    {
        // The sides act in the order of their faction IDs, so the player's side begins.
        section.phase.sorter = new(TypeSorting.ID);
        // Walking costs no action, but is possible only once per turn.
        (section.phase.actionsPerTurn.ownGridMoveCost, section.phase.actionsPerTurn.gridMoveCostSetting) = (true, new() { cost = new(0) });
        // Each turn begins with the choice of a cell to walk to, since most players want to walk first.
        section.phase.playerAutoGridMove = AutoGridMoveType.FirstAction;
        section.phase.startEvent = Events.Get<BoardStartEvent, TarvBattleStartEvent>();
        FillCommands(section.gridSettings);
        FillMarks(section.gridHighlights);
    }

    private static void FillCommands(BattleGridSettings grid)
    {
        grid.cellSize = CellSize;
        grid.cellSelection = new()
        {
            useInputSelection = true, horizontalAxisID = (int)InputKeyID.Across, verticalAxisID = (int)InputKeyID.Up, useCameraDirection = true,
            cursorTimeout = GameControls.CursorTimeout,
            mouseTouch = new(active: true), mouseHoverSelect = true, mouseHoverUIBlock = true, mouseMoveOnly = true,
            mouseLimitSelectionRange = true, mouseSelectionRange = CellSize,
            selectAudio = Sound("WoodKakesound1"), selectVolume = 0.3f, acceptAudio = Sound("WoodKakesound2"), acceptVolume = 0.6f,
            cancelAudio = Sound("WoodKakesound2"), cancelVolume = 0.4f, failAudio = Sound("WoodGuardsound1"), failVolume = 0.3f,
        };
        grid.combatantPlacement.placeOnSelection = true;
        (grid.combatantPlacement.showInfo, grid.combatantPlacement.info) =
            (true, Tell("%unの立つマスを選ぶ。", "Choose the square to start on.", "选择%un的起始格子。"));

        var move = grid.moveCommand;
        move.moveRange = new(4);
        move.useOnlyOnce = true;
        move.allowCancel = true;
        move.useShortestPath = true;
        (move.animate, move.battleEvent) = (true, [new() { evt = Events.Get<BoardMoveEvent, TarvBattleEvent>() }]);
        (move.showInfo, move.info) = (true, Tell("%cn　手番に一度、%m歩まで。自分のマスなら留まる。", "%cn: up to %m steps, once a turn. Choose your own square to stay.", "%cn　每回合一次，最多%m步。选自己的格子则留在原地。"));

        (grid.orientationSelection.showInfo, grid.orientationSelection.info) = (true, Tell("向きを選ぶ。", "Choose which way to face.", "选择朝向。"));
        var examine = grid.examine;
        (examine.allowCancel, examine.showMoveRange, examine.moveRangeAuto) = (true, true, true);
        examine.cellInfo =
        [
            new() { guiBoxID = (int)GUIBoxID.BattleHint, showForOccupied = false, infoText = Words.Each("%n　%d", "%n. %d", "%n　%d") },
            new() { guiBoxID = (int)GUIBoxID.BattleHint, showForEmpty = false, showForMarked = false, infoText = Words.Each("%cn（%n）", "%cn (%n)", "%cn（%n）") },
        ];

        var target = grid.targetCellSelection;
        (target.allowCancel, target.rotateToCell, target.gridRotation) = (true, true, true);
        (target.showInfo, target.info) = (true, Tell("%anの狙いを選ぶ。自分のマスで戻る。", "%an: choose the square to aim at. Your own square leads back.", "%an：选择目标格子。选自己的格子可返回。"));
    }

    private static SoundClip Sound(string name) => Assets.Load<SoundClip>($"Resources/sound/{name}.wav")!;

    private static InfoBoxChoice Tell(string japanese, string english, string chinese) =>
        new() { guiBoxID = (int)GUIBoxID.BattleHint, infoText = Words.Each(japanese, english, chinese) };

    /// <summary>Sets how cells are highlighted: areas by thin washes of colour, and single cells by brush strokes around them.</summary>
    private static void FillMarks(BattleGridHighlightSettings marks)
    {
        // The colour "water" marks large areas. A fainter or darker blue would look grey there, because the ground is yellow.
        const string water = "#2a70a8", indigo = "#2a4068", vermilion = "#c8402b", ink = "#1c1a1f", orange = "#d9731a", crimson = "#7d1714", moss = "#5c6b3c";
        marks.selectingPriority = true;
        marks.placementHighlight = marks.moveRangeHighlight = Wash(water + "a8");
        marks.movePathHighlight = Wash(indigo + "c8");
        marks.useRangeHighlight = Wash(orange + "b0");
        // Dark, not only red: players who can't tell red from orange see what will be hit by its brightness.
        marks.affectRangeHighlight = Wash(crimson + "d8");
        marks.placementSelectionHighlight = marks.moveSelectionHighlight = marks.targetCellSelectionHighlight = marks.examineHighlight = Frame(vermilion + "ff");
        marks.noPlacementSelectionHighlight = marks.noMoveSelectionHighlight = marks.noTargetCellSelectionHighlight = marks.examineBlockedHighlight = Frame(ink + "b0");
        marks.orientationSelectionHighlight = Frame(vermilion + "ff");
        marks.markedCellHighlight = Frame(indigo + "ff");
        (marks.useRangeActionSelection, marks.useRangeTargetSelection) = (true, true);
        (marks.affectRangeTargetSelection, marks.availableTargetTargetSelection) = (true, true);
        marks.availableTargetEnemyHighlight = Frame(vermilion + "c0");
        marks.availableTargetPlayerHighlight = marks.availableTargetAllyHighlight = Frame(moss + "ff");
        (marks.selectingCombatantActionSelection, marks.selectingCombatantTargetSelection) = (true, true);
        marks.selectingPlayerHighlight = marks.selectingAllyHighlight = Frame("#f6f1e3ff");
        marks.selectingEnemyHighlight = Frame(ink + "ff");
    }

    private static GridHighlight Wash(string colour) => Mark("cell-wash", colour, 0.012f);

    private static GridHighlight Frame(string colour) => Mark("cell-frame", colour, 0.018f);

    private static GridHighlight Mark(string picture, string colour, float height) => new()
    {
        enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = BoardCells.Lying(picture, colour, height) },
    };
}
