using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows what a combatant wears.</summary>
public class EquipmentHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the tooltip explains the equipment part, instead of the equipment that is worn there.</summary>
    public bool usePartTooltip;

    /// <summary>Whether to hide equipment parts that the combatant doesn't have.</summary>
    public bool onlyAvailable = true;

    /// <summary>Whether to show all equipment parts, instead of only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>The offset from each equipment part to the next, in pixels of the GUI; used only if <see cref="list"/> is true.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The equipment part to show; used only if <see cref="list"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int id;
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;

    /// <summary>The name that is shown for an equipment part where nothing is worn, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyPart = PerLanguage.Text("Empty");

    /// <summary>Whether codes of variables in the text refer to the variables of the worn piece, instead of the game's.</summary>
    public bool useEquipVariables;

    /// <summary>
    /// The text, in each language. Equipment part: "%pn" (name), "%pd" (description), "%pi" (icon). The equipment worn there: "%n", "%d",
    /// "%i", "%l" (level points), "%ml" (their maximum), "%ed" (durability), "%md" (its maximum).
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide equipment that the player doesn't know yet, as the bestiary does.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        List<BaseLabel> labels = [];
        var isKnown = !isBestiary || combatant.Bestiary is not { Status.Equipment: false };
        if (!list && IsShown(combatant, id))
            AddPart(labels, box, combatant, id, isKnown, bounds);
        for (int part = 0, place = 0; list && part < Tarv.EquipmentParts.Count; part++)
            if (IsShown(combatant, part))
                AddPart(labels, box, combatant, part, isKnown, new(off * place++, setSize ? size : bounds.Size));
        return labels;
    }

    private bool IsShown(Combatant combatant, int part) => !onlyAvailable || combatant.Equipment[part].Available;

    private void AddPart(List<BaseLabel> labels, GUIBox box, Combatant combatant, int partID, bool isKnown, Rect area)
    {
        var (part, piece) = (Tarv.EquipmentParts.Get(partID), combatant.Equipment[partID].Equipment);
        var made = !useBar ? text.Lay(isKnown && piece != null ? Write(part, piece) : WriteNothing(part, isKnown), box, area)
            : isKnown && piece != null ? CreateBar(barType, bar, piece, area) ?? [] : [];
        if (enableTooltip && made.Count > 0)
            labels.Add(new TooltipLabel(usePartTooltip || piece == null ? part : piece, made));
        else
            labels.AddRange(made);
    }

    internal static List<BaseLabel>? CreateBar(HUDShortcutValueType type, ValueBar? bar, EquipShortcut piece, Rect area) => type switch
    {
        HUDShortcutValueType.Durability when piece.UseDurability => NumberLabels.Bar(bar, area, piece.Durability, piece.MaxDurability),
        HUDShortcutValueType.LevelPoints when piece.CanLevelUp() => NumberLabels.Bar(bar, area, piece.LevelPoints, piece.MaxLevelPoints, piece.MinLevelPoints),
        _ => null,
    };

    #region The text

    private string Write(EquipmentPart part, EquipShortcut piece)
    {
        var written = text.text.Spoken().FillContent(part, "p").FillContent(piece);
        written = TextHelper.ReplaceSpecials(written, useEquipVariables ? piece.Variables : Tarv.Game.Variables);
        return HUDTooltip.FillNumbers(written, piece, "");
    }

    /// <summary>
    /// Returns the text for an equipment part on which nothing is worn, or for one where the player doesn't know what is worn.
    /// </summary>
    private string WriteNothing(EquipmentPart part, bool isKnown)
    {
        var name = (isKnown ? emptyPart : Tarv.GameSettings.bestiary.equipmentText).Spoken();
        var written = text.text.Spoken().FillContent(part, "p").Fill(
            ("%n", name), ("%d", ""), ("%i", ""), ("%ml", ""), ("%l", ""), ("%md2", ""), ("%md1", ""), ("%md", ""), ("%ed2", ""), ("%ed1", ""), ("%ed", ""));
        return TextHelper.ReplaceSpecials(written, useEquipVariables ? null : Tarv.Game.Variables);
    }

    #endregion
}
