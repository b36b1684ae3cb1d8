using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Game options, which change while the player moves them; cancelling puts them back.</summary>
public class OptionsMenuPart : BoxMenuPart, IValueInputChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public GameOption[] gameOptions = [];

    public override void ChangeCombatant(Combatant? old) { }

    public void ValueInputChanged(int index, GUIBox origin) => throw new NotImplementedException();
}
