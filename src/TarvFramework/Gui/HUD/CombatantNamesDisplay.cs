using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>The names of combatants in one text. Codes: "%n", "%d", "%i" the combatant, "%cn" … its class, "%tn" … its type.</summary>
public class CombatantNamesDisplay : BaseData
{
    public bool onlyFirst;

    /// <summary>How a single name is written, in each language, with the same codes as several.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] firstTargetText = PerLanguage.Text("%n");

    /// <summary>Each name stands on a line of its own.</summary>
    public bool lineSeparation;
    public string separation = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] combatantText = PerLanguage.Text("%n");
    [TarvEditorArray(TarvDataType.Language)] public string[] noCombatantsText = PerLanguage.Text("");

    /// <summary>Who is missing among them is left out.</summary>
    public string GetNames(List<Combatant>? combatants)
    {
        var there = combatants?.FindAll(static combatant => combatant != null) ?? [];
        return there.Count == 0 || onlyFirst ? GetName(there.FirstOrDefault()) : string.Join(lineSeparation ? "\n" : separation, there.Select(GetName));
    }

    public string GetName(Combatant? combatant) => combatant == null ? noCombatantsText.Spoken()
        : (onlyFirst ? firstTargetText : combatantText).Spoken()
            .FillContent(Tarv.Classes.Get(combatant.ClassID), "c").FillContent(combatant.GetTypeContent(), "t").FillContent(combatant);
}
