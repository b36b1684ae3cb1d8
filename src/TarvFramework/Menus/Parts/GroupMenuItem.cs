namespace TarvFramework;

public class GroupMenuItem : BaseData
{
    public GroupMenuAction action = GroupMenuAction.Cancel;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool ownContent;
    public LanguageInfo[] button = []; // TODO starts as: —
    public CustomChoiceSkin customSkin = new();
}
