using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a combatant wears.</summary>
public class EquipmentHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>The tooltip explains the equipment part, not what is worn there.</summary>
    public bool usePartTooltip;

    /// <summary>Leaves out equipment parts that the combatant doesn't have.</summary>
    public bool onlyAvailable = true;

    /// <summary>Shows all equipment parts, not only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>How far each equipment part stands from the one before.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The one that is shown; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int id;
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;

    /// <summary>What stands for an equipment part on which nothing is worn, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyPart = PerLanguage.Text("Empty");

    /// <summary>Codes of variables in the text mean those of the worn piece, not those of the game.</summary>
    public bool useEquipVariables;

    /// <summary>
    /// What is written, in each language: "%pn" … are the part's name and so on, "%n", "%d", "%i" those of what is worn there,
    /// "%l" and "%ml" its level points and their limit, "%ed" and "%md" its durability and the limit.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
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

    /// <summary>Of an empty part, or of one whose piece the player doesn't know.</summary>
    private string WriteNothing(EquipmentPart part, bool isKnown)
    {
        var name = (isKnown ? emptyPart : Tarv.GameSettings.bestiary.equipmentText).Spoken();
        var written = text.text.Spoken().FillContent(part, "p").Fill(
            ("%n", name), ("%d", ""), ("%i", ""), ("%ml", ""), ("%l", ""), ("%md2", ""), ("%md1", ""), ("%md", ""), ("%ed2", ""), ("%ed1", ""), ("%ed", ""));
        return TextHelper.ReplaceSpecials(written, useEquipVariables ? null : Tarv.Game.Variables);
    }

    #endregion
}
