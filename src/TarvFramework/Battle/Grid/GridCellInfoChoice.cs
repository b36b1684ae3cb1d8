using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A box that tells about a cell.</summary>
public class GridCellInfoChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The box is hidden while the cursor is over another one.</summary>
    public bool uiHidesBox;

    /// <summary>The key with which the player closes and opens the box.</summary>
    public ToggleKeySetting toggleKey = new();

    /// <summary>Tells about cells on which nobody stands.</summary>
    public bool showForEmpty = true;

    /// <summary>Tells about cells on which a combatant stands.</summary>
    public bool showForOccupied = true;

    /// <summary>Tells about cells to which somebody is on his way.</summary>
    public bool showForMarked = true;

    public bool showForGuests = true;

    /// <summary>The box stands beside the cell, or beside its child <see cref="childName"/>.</summary>
    public bool atCellObject;

    public string childName = "";
    public Vector2 positionOffset;
    public bool useTitle;

    /// <summary>
    /// The box's title, in each language. "%n", "%d", "%i" are the cell type's name, description and icon; with "%u", "%c" or
    /// "%mc" before the letter those of the user, of who stands there or is on his way; "%" and "%1" are the costs of moving.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    private bool isOn = true;
    private GUIBox? box;
    private Combatant? combatant;
    private BattleGridCellComponent? gridCell;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        isOn = toggleKey.toggleStartState;
    }

    /// <param name="combatant">For whom the texts are.</param>
    public void Show(Combatant? combatant, BattleGridCellComponent? gridCell)
    {
        if (!gridCell.IsAlive() || !IsShownFor(gridCell))
        {
            Close();
            return;
        }
        (this.combatant, this.gridCell) = (combatant, gridCell);
        Show();
    }

    private bool IsShownFor(BattleGridCellComponent cell) => showForEmpty && cell.IsEmpty || showForOccupied && cell.Combatant != null
        || showForMarked && cell.MarkedForCombatant != null || showForGuests && cell.HasGuests;

    public void Show()
    {
        var text = CellInfoReplace(infoText.Spoken(), gridCell, combatant);
        var shownTitle = useTitle ? CellInfoReplace(title.Spoken(), gridCell, combatant) : "";
        if (GUIBox.IsActive(box) && box!.Content is DialogueContent open)
            open.Update(text, shownTitle, resetScrollPosition: true);
        else
        {
            box = Tarv.GUIBoxes.Create(guiBoxID);
            box.controlable = false;
            box.Content = new DialogueContent(text, shownTitle, controller: this);
            box.InitIn();
        }
        if (atCellObject && gridCell.IsAlive())
            (box.BaseOffset, box.AtObject) = (positionOffset, TransformHelper.GetChildObject(childName, gridCell.WorldObject));
    }

    public void Close()
    {
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }

    public static string CellInfoReplace(string text, BattleGridCellComponent? cell, Combatant? combatant)
    {
        if (!text.Contains('%'))
            return text;
        // The plain "%" comes last, since the other codes begin with it.
        if (combatant == null || !cell.IsAlive())
            return text.FillContent(null, "u").FillContent(null, "mc").FillContent(null, "c").FillContent(null).Fill(("%2", ""), ("%1", ""), ("%", ""));
        var type = cell.Settings;
        return text.FillContent(combatant, "u").FillContent(cell.MarkedForCombatant, "mc").FillContent(cell.Combatant, "c")
            .Fill(("%n", type.GetName(combatant)), ("%d", type.GetDescription(combatant)), ("%i", type.GetIconTextCode()))
            .FillNumber("%", type.moveCost.GetValue(combatant, combatant));
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public bool IsOKButtonActive(GUIBox origin) => false;

    public bool IsCancelButtonActive(GUIBox origin) => false;

    public bool Tick(GUIBox origin)
    {
        if (origin != box)
            return false;
        isOn = toggleKey.GetToggleState(isOn);
        box.hidden = !isOn || uiHidesBox && Tarv.GUI.IsCursorOverOther(box);
        return false;
    }

    public bool UnfocusedTick(GUIBox origin) => Tick(origin);

    public bool NotControlableTick(GUIBox origin) => Tick(origin);

    public void Closed(GUIBox origin) => (combatant, gridCell) = (null, null);

    public void ChoiceSelected(int index, GUIBox origin) { }

    public void Canceled(GUIBox origin) { }
}
