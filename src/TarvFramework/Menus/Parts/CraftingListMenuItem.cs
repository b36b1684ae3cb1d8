namespace TarvFramework;

public class CraftingListMenuItem : BaseData
{
    public CraftingListMenuItemType type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool ownContent;
    public LanguageInfo[] button = [];
    public bool isButtonList = true;
    public TitleContentLayout contentLayout = new() { titleType = ContentLayoutType.None };
    public CustomChoiceSkin customSkin = new();
}

public enum CraftingListCreationType { Exact = 0, One = 1, Multi = 2 }

public enum CraftingListMenuItemType { Back = 0, Cancel = 1, Create = 2, Clear = 3, Items = 4 }
