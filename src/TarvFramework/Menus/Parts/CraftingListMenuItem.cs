namespace TarvFramework;

/// <summary>A button of the crafting list, or the list itself.</summary>
public class CraftingListMenuItem : BaseData
{
    public CraftingListMenuItemType type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];

    /// <summary>The gathered items are buttons; else plain entries.</summary>
    public bool isButtonList = true;
    public TitleContentLayout contentLayout = new() { titleType = ContentLayoutType.None };
    public CustomChoiceSkin customSkin = new();
}

/// <summary>How recipes are tried. Stored by number.</summary>
public enum CraftingListCreationType
{
    /// <summary>One that uses exactly these ingredients.</summary>
    Exact = 0,

    /// <summary>The first that they allow.</summary>
    One = 1,

    /// <summary>As many as they allow.</summary>
    Multi = 2,
}

/// <summary>Stored by number.</summary>
public enum CraftingListMenuItemType { Back = 0, Cancel = 1, Create = 2, Clear = 3, Items = 4 }
