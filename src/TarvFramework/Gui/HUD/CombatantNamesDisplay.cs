using System;
using System.Collections.Generic;

namespace TarvFramework;

public class CombatantNamesDisplay : BaseData
{
    public bool onlyFirst;
    [TarvEditorArray(TarvDataType.Language)] public string[] firstTargetText = PerLanguage.Text("%n");
    public bool lineSeparation;
    public string separation = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] combatantText = PerLanguage.Text("%n");
    [TarvEditorArray(TarvDataType.Language)] public string[] noCombatantsText = PerLanguage.Text("");

    public string GetNames(List<Combatant> combatants) => throw new NotImplementedException();

    public string GetName(Combatant combatant) => throw new NotImplementedException();

    public string GetText(string text, Combatant combatant) => throw new NotImplementedException();
}
