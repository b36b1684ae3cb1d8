namespace TarvFramework.Menu.Parts;

public class OptionsMenuPart : BaseMenuPart
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public GameOption[] gameOptions = [];
}
