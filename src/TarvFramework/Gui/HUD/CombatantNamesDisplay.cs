using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The names of combatants in one text. Codes: "%n", "%d", "%i" the combatant, "%cn" … its class, "%tn" … its type.</summary>
public class CombatantNamesDisplay : BaseData
{
    public bool onlyFirst;
    [TarvEditorArray(TarvDataType.Language)] public string[] firstTargetText = PerLanguage.Text("%n");

    /// <summary>Each on its own line.</summary>
    public bool lineSeparation;
    public string separation = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] combatantText = PerLanguage.Text("%n");
    [TarvEditorArray(TarvDataType.Language)] public string[] noCombatantsText = PerLanguage.Text("");

    public string GetNames(List<Combatant>? combatants) => throw new NotImplementedException();

    public string GetName(Combatant? combatant) => throw new NotImplementedException();
}
