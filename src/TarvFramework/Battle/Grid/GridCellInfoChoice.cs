using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A box with information about a cell.</summary>
public class GridCellInfoChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the box is hidden while the cursor is over another box.</summary>
    public bool uiHidesBox;

    /// <summary>The key with which the player hides the box and shows it again.</summary>
    public ToggleKeySetting toggleKey = new();

    /// <summary>Whether the box is shown for free cells, where nobody stands and to which nobody is moving.</summary>
    public bool showForEmpty = true;

    /// <summary>Whether the box is shown for cells on which a combatant stands.</summary>
    public bool showForOccupied = true;

    /// <summary>Whether the box is shown for cells that a combatant is moving to.</summary>
    public bool showForMarked = true;

    /// <summary>Whether the box is shown for cells that several combatants share.</summary>
    public bool showForGuests = true;

    /// <summary>
    /// Whether the box is placed at the cell, instead of where the settings of the GUI box place it. If <see cref="childName"/> isn't
    /// empty, the box is placed at this child object of the cell.
    /// </summary>
    public bool atCellObject;

    public string childName = "";
    public Vector2 positionOffset;
    public bool useTitle;

    /// <summary>
    /// The box's title, in each language. It can contain codes for names: "%n" for the cell type, "%un" for the user, "%cn" for the
    /// combatant on the cell and "%mcn" for a combatant who is moving there. With "d" instead of "n", a code gives the description, for
    /// example "%ud". With "i", it gives the icon. A "%" without letters gives the cost of entering the cell.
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

    /// <param name="combatant">The combatant who would walk to the cell. The texts can show this
    /// combatant's name and the cost of the move.</param>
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
        // "%" has to be replaced last, since all other codes begin with it. On its own, it stands for the cost of the cell.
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

    public bool CanCancel(GUIBox origin) => false;
}
