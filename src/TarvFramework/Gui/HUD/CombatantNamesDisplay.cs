using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// Lists combatants in a text. "%n", "%d" and "%i" are a combatant's name, description and icon. "%cn" is the name of the combatant's
/// class, and "%tn" that of the combatant's type.
/// </summary>
public class CombatantNamesDisplay : BaseData
{
    public bool onlyFirst;

    /// <summary>
    /// The text for the first combatant, in each language; used only if <see cref="onlyFirst"/> is true. "%n" is the combatant's name.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] firstTargetText = PerLanguage.Text("%n");

    /// <summary>Whether each name has its own line. Otherwise the entries are separated by <see cref="separation"/>.</summary>
    public bool lineSeparation;
    public string separation = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] combatantText = PerLanguage.Text("%n");
    [TarvEditorArray(TarvDataType.Language)] public string[] noCombatantsText = PerLanguage.Text("");

    /// <summary>
    /// Returns the names of the combatants as one text; if <see cref="onlyFirst"/> is true, only the first name. Null entries are
    /// ignored. If nobody is left, returns <see cref="noCombatantsText"/>.
    /// </summary>
    public string GetNames(List<Combatant>? combatants)
    {
        var there = combatants?.FindAll(static combatant => combatant != null) ?? [];
        return there.Count == 0 || onlyFirst ? GetName(there.FirstOrDefault()) : string.Join(lineSeparation ? "\n" : separation, there.Select(GetName));
    }

    public string GetName(Combatant? combatant) => combatant == null ? noCombatantsText.Spoken()
        : (onlyFirst ? firstTargetText : combatantText).Spoken()
            .FillContent(Tarv.Classes.Get(combatant.ClassID), "c").FillContent(combatant.GetTypeContent(), "t").FillContent(combatant);
}
