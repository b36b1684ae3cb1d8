using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Shows the possible and the selected targets of an ability or item while the player is choosing.</summary>
public class TargetHighlight(Combatant owner)
{
    private readonly List<Combatant> selectedTargets = [];
    private readonly List<BattleGridCellComponent> useRangeCells = [], affectRangeCells = [];
    private bool useRangeHighlight, affectRangeHighlight;

    /// <summary>Whether the owner has already turned to the selected targets.</summary>
    private bool rotatedToTarget;

    /// <summary>Whether this class has opened the boxes with information about a grid cell, and so has to close them again.</summary>
    private bool isExamining;

    public Combatant Owner => owner;

    /// <summary>The ability or item whose targets are shown.</summary>
    public IShortcut? Shortcut { get; private set; }

    public List<Combatant> AvailableTargets { get; } = [];

    private static BattleGridHighlightSettings Highlights => Tarv.BattleSystem.gridHighlights;

    private static bool HasGrid => Tarv.Battle.Grid.IsAlive();

    #region The ability or item

    /// <summary>
    /// Called when the selection in the menu moves to an ability or item. Shows its possible targets; null removes all highlights.
    /// </summary>
    public void SelectAction(IShortcut? shortcut)
    {
        if (shortcut == Shortcut)
            return;
        Gather(shortcut);
        if (shortcut == null)
            return;
        if (Tarv.MenuSettings.preview.actionSelectionPreview)
            Preview(shortcut);
        if (!HasGrid)
            return;
        if (Highlights.useRangeActionSelection)
            HighlightUseRangeCells(true);
        if (Highlights.affectRangeActionSelection)
            HighlightAffectRangeCells(true);
        if (Highlights.availableTargetActionSelection)
            HighlightAvailableTargetCells(true);
        owner.Actions.SelectingGridHighlight(Highlights.selectingCombatantActionSelection);
    }

    /// <summary>Finds the possible targets of the ability or item that the player has just chosen.</summary>
    public void AcceptAction(IShortcut? shortcut)
    {
        if (shortcut != Shortcut)
            Gather(shortcut);
    }

    public void AcceptHighlights()
    {
        if (Shortcut == null)
            return;
        owner.Shortcuts.Active = Shortcut;
        if (Tarv.MenuSettings.preview.targetSelectionPreview)
            Preview(Shortcut);
        if (!HasGrid)
            return;
        HighlightUseRangeCells(Highlights.useRangeTargetSelection);
        HighlightAffectRangeCells(false);
        HighlightAvailableTargetCells(false);
        owner.Actions.SelectingGridHighlight(Highlights.selectingCombatantTargetSelection);
    }

    /// <summary>
    /// Makes HUDs and texts show what the ability or item would do to the available targets. Passes a copy of the list of targets,
    /// since the list itself changes later.
    /// </summary>
    private void Preview(IShortcut shortcut) => Tarv.GUI.ForcedPreviewShortcut = new(owner, [.. AvailableTargets], shortcut);

    /// <summary>Removes all earlier highlights. Then finds the targets and grid cells that the ability or item can reach.</summary>
    private void Gather(IShortcut? shortcut)
    {
        Clear();
        Shortcut = shortcut;
        if (TargetSettings.Get(shortcut) is not { } settings)
            return;
        if (!HasGrid)
        {
            settings.GetPossibleTargets(AvailableTargets, owner, null);
            return;
        }
        useRangeCells.AddRange(settings.GetUseRangeCells(owner, null) ?? []);
        if (settings.NoneTarget)
            return;
        // A use range without a shape has no cells. The possible targets are then found by their distance, as in battles without a grid.
        if (useRangeCells.Count == 0)
            settings.GetPossibleTargets(AvailableTargets, owner, null);
        foreach (var cell in useRangeCells)
            cell.GetCombatants(AvailableTargets, null);
        settings.CheckTargets(owner, AvailableTargets);
        foreach (var target in AvailableTargets)
            AddAffectRange(settings, target);
    }

    private void AddAffectRange(TargetSettings settings, Combatant target)
    {
        if (target.GridCell.Alive() is { } cell)
            affectRangeCells.AddRange(settings.GetAffectRangeCells(owner, cell, null) ?? []);
    }

    #endregion

    #region The selected targets

    public void SelectTarget(Combatant? target, IShortcut? shortcut)
    {
        ClearSelectedTargets(resetBattleCamera: false);
        Shortcut = shortcut;
        if (target != null)
            selectedTargets.Add(target);
        HighlightSelectedTargets();
    }

    public void SelectTargets(List<Combatant> targets, IShortcut? shortcut)
    {
        ClearSelectedTargets(resetBattleCamera: false);
        Shortcut = shortcut;
        selectedTargets.AddRange(targets);
        if (shortcut != null && Tarv.MenuSettings.preview.targetSelectionPreview)
            Preview(shortcut);
        HighlightSelectedTargets();
    }

    private void HighlightSelectedTargets()
    {
        if (Shortcut != null)
            Tarv.BattleSettings.ShowTargetInformation(owner, selectedTargets, Shortcut);
        // If rotateToTargetCursorOver is true, the owner turns only to targets under the pointer, not to those that are selected with keys.
        if (!Tarv.BattleSettings.rotateToTargetCursorOver
            || Tarv.Battle.CursorOverCombatant is { } hovered && selectedTargets.Contains(hovered))
            RotateToTarget();
        var settings = TargetSettings.Get(Shortcut);
        if (HasGrid)
            ShowGridOfTargets(settings);
        foreach (var target in selectedTargets)
        {
            if (HasGrid && Highlights.affectRangeTargetSelection && settings is { NoneTarget: false })
                AddAffectRange(settings, target);
            TargetHelper.Blink(target, true);
        }
        LookAtFirst();
        if (!HasGrid)
            return;
        HighlightAffectRangeCells(true);
        if (Highlights.availableTargetTargetSelection)
            HighlightAvailableTargetCells(true);
    }

    /// <summary>
    /// Updates the highlighted use range, since the owner may have turned. Depending on the settings, also opens the information
    /// about the first target that stands on the grid.
    /// </summary>
    private void ShowGridOfTargets(TargetSettings? settings)
    {
        if (settings != null && Highlights.useRangeTargetSelection)
        {
            HighlightUseRangeCells(false);
            useRangeCells.Clear();
            useRangeCells.AddRange(settings.GetUseRangeCells(owner, null) ?? []);
            HighlightUseRangeCells(true);
        }
        var grid = Tarv.BattleSystem.gridSettings;
        if (!grid.examine.ExamineTarget || selectedTargets.Find(static target => target.GridCell.IsAlive()) is not { } examined)
        {
            StopExamining();
            return;
        }
        isExamining = true;
        grid.SelectedCell = examined.GridCell;
        grid.examine.ExternalExamine(examined.GridCell, grid.examine.targetExamineCell, grid.examine.targetExamineCellCombatant);
    }

    private void StopExamining()
    {
        if (isExamining)
            Tarv.BattleSystem.gridSettings.examine.ExternalExamine(null);
        isExamining = false;
    }

    private void LookAtFirst()
    {
        var camera = Tarv.BattleSettings.camera;
        if (!camera.IsNone && selectedTargets.Find(static target => target.SpawnedObject.IsAlive()) is { } seen)
            camera.SetSelection(owner.SpawnedObject, seen.SpawnedObject);
    }

    private void ClearSelectedTargets(bool resetBattleCamera)
    {
        rotatedToTarget = false;
        // Switches the highlights off before the lists are cleared. Afterwards, nothing would know which cells are still highlighted.
        HighlightAffectRangeCells(false);
        affectRangeCells.Clear();
        HighlightAvailableTargetCells(false);
        if (selectedTargets.Count == 0)
            return;
        if (resetBattleCamera && !Tarv.BattleSettings.camera.IsNone)
            Tarv.BattleSettings.camera.SetSelection(null, null);
        foreach (var target in selectedTargets)
            TargetHelper.Blink(target, false);
        selectedTargets.Clear();
    }

    /// <summary>
    /// Turns the owner towards the selected targets if the battle settings ask for that, but only once for each selection.
    /// </summary>
    public void RotateToTarget()
    {
        var settings = Tarv.BattleSettings;
        if (!settings.rotateToTarget || rotatedToTarget || selectedTargets.Count == 0 || !owner.SpawnedObject.IsAlive())
            return;
        owner.LookAt(TransformHelper.GetCenterPosition(selectedTargets));
        rotatedToTarget = true;
        var place = owner.SpawnedObject.Transform;
        if (HasGrid && settings.rotateToTargetGridRotation)
            place.EulerAngles = place.EulerAngles with { Y = BattleGridHelper.GetDirectionRotation(place.WorldObject, GridDirectionRotationType.Nearest) };
    }

    #endregion

    /// <summary>Removes all highlights, previews and information boxes, and forgets the ability or item and its targets.</summary>
    public void Clear()
    {
        Tarv.GUI.ForcedPreviewShortcut = null;
        Shortcut = null;
        // Shows the highlight of the owner's cell again. It may have been hidden while an action was selected.
        owner.Actions.SelectingGridHighlight(true);
        HighlightUseRangeCells(false);
        useRangeCells.Clear();
        ClearSelectedTargets(resetBattleCamera: true);
        StopExamining();
        AvailableTargets.Clear();
        Tarv.BattleSettings.CloseTargetInformation();
        Tarv.Control.Cursor.RemoveTargetSelection();
    }

    #region Cells

    public void HighlightUseRangeCells(bool on) =>
        Highlight(on, useRangeCells, Highlights.useRangeHighlight, GridHighlightType.UseRange, ref useRangeHighlight);

    public void HighlightAffectRangeCells(bool on) =>
        Highlight(on, affectRangeCells, Highlights.affectRangeHighlight, GridHighlightType.AffectRange, ref affectRangeHighlight);

    private static void Highlight(bool on, List<BattleGridCellComponent> cells, GridHighlight setting, GridHighlightType type, ref bool isOn)
    {
        if (!setting.enable || cells.Count == 0 || on == isOn)
            return;
        isOn = on;
        if (on)
            BattleGridHelper.Highlight(cells, type);
        else
            BattleGridHelper.StopHighlight(cells, type);
    }

    /// <summary>
    /// The cells that are highlighted because an available target stood on them. They are stored because the target may leave its
    /// cell before the highlight ends.
    /// </summary>
    private readonly List<(BattleGridCellComponent Cell, GridHighlightType Type)> availableCells = [];

    public void HighlightAvailableTargetCells(bool on)
    {
        foreach (var (cell, type) in availableCells)
            cell.Alive()?.StopHighlight(type);
        availableCells.Clear();
        if (!on)
            return;
        foreach (var target in AvailableTargets)
        {
            var type = target.Group == owner.Group ? GridHighlightType.AvailableTargetPlayer
                : target.IsEnemy(owner) ? GridHighlightType.AvailableTargetEnemy : GridHighlightType.AvailableTargetAlly;
            if (target.GridCell.Alive() is not { } cell || Highlights.GetHighlight(type) is not { enable: true })
                continue;
            cell.Highlight(type);
            availableCells.Add((cell, type));
        }
    }

    #endregion
}

/// <summary>
/// How an object in the scene is marked: with a cursor, with blinking colours, with a blinking HUD, or with several of these.
/// </summary>
public class HighlightSceneObjectSetting : BaseData
{
    public bool useCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();
    public bool useBlink;

    /// <summary>Whether the object's children blink as well.</summary>
    public bool blinkChildren = true;
    public FadeColorSettings? blink;
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;

    private ObjectMark Mark => new(
        useCursor ? cursorPrefab : null, cursorMount, useBlink ? blink : null, blinkChildren, useBlinkHUD ? blinkHUD : null);

    /// <param name="cursor">The cursor object. It is created when it is first needed. The caller stores it, and passes it to
    /// <see cref="StopHighlight"/>.</param>
    public void Highlight(WorldObject? obj, ref WorldObject? cursor)
    {
        if (obj.IsAlive())
            Mark.Begin(obj, ComponentHelper.GetCombatant(obj), ref cursor);
    }

    public void StopHighlight(WorldObject? obj, ref WorldObject? cursor)
    {
        if (obj.IsAlive())
            Mark.End(obj, ComponentHelper.GetCombatant(obj), cursor);
    }
}

/// <summary>The marks that show the player a target: a cursor, blinking colours and a blinking HUD. Unused marks are null.</summary>
internal readonly record struct ObjectMark(
    WorldObject? CursorTemplate, MountSettings CursorMount, FadeColorSettings? Blink, bool BlinksChildren, FadeColorSettings? BlinkHUD)
{
    /// <param name="cursor">The cursor object. It is created when it is first needed, and then used again.</param>
    public void Begin(WorldObject obj, Combatant? combatant, ref WorldObject? cursor)
    {
        if (CursorTemplate.IsAlive())
        {
            if (!cursor.IsAlive())
                cursor = HaldenWrapper.Instantiate(CursorTemplate);
            cursor.Active = true;
            CursorMount.MountTo(obj.Transform, cursor.Transform);
        }
        if (Blink != null)
            obj.GetOrAdd<TargetBlinker>().Blink(Blink, BlinksChildren);
        if (BlinkHUD != null)
            combatant?.HUDStartFade(BlinkHUD, blink: true);
    }

    public void End(WorldObject obj, Combatant? combatant, WorldObject? cursor)
    {
        if (BlinkHUD != null)
            combatant?.HUDStopFade();
        if (Blink != null)
            obj.Get<TargetBlinker>().Alive()?.StopBlink();
        if (CursorTemplate.IsAlive() && cursor.IsAlive())
            cursor.Active = false;
    }
}
