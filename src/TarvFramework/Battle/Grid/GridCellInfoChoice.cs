using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>A box that tells about a cell.</summary>
public class GridCellInfoChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool uiHidesBox;
    public ToggleKeySetting toggleKey = new();
    public bool showForEmpty = true;
    public bool showForOccupied = true;
    public bool showForMarked = true;
    public bool showForGuests = true;
    public bool atCellObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool useTitle;

    /// <summary>
    /// Codes: "%n", "%d", "%i" the cell type's name, description and icon; the same after "%u" for the user, "%c" for who
    /// stands here, "%mc" for who is on the way; "%" and "%1" the cost of moving.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    public void Show(Combatant? combatant, BattleGridCellComponent? gridCell) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public static string CellInfoReplace(string text, BattleGridCellComponent cell, Combatant combatant) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
