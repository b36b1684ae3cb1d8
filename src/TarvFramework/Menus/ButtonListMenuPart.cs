namespace TarvFramework.Menu.Parts;

public class ButtonListMenuPart : BaseMenuPart
{
    public bool close;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddBackButton? backButton;
    public MenuScreenItem[] item = [];
}
