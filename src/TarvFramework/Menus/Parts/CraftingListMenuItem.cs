namespace TarvFramework;

/// <summary>A button of the crafting list, or the list itself.</summary>
public class CraftingListMenuItem : BaseData
{
    public CraftingListMenuItemType type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// The button has texts of its own; otherwise the usual ones for going back and cancelling. All other buttons always have
    /// their own.
    /// </summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];

    /// <summary>The gathered things are buttons, which the player can take out again; otherwise plain entries.</summary>
    public bool isButtonList = true;
    public TitleContentLayout contentLayout = new() { titleType = ContentLayoutType.None };
    public CustomChoiceSkin customSkin = new();

    internal ChoiceContent? GetButton(ContentLayout layout)
    {
        var general = Tarv.MenuSettings.defaultButtons;
        var choice = ownContent || type is not (CraftingListMenuItemType.Back or CraftingListMenuItemType.Cancel) ? layout.GetChoiceContent(button)
            : layout.GetChoiceContent(type == CraftingListMenuItemType.Back ? general.backButton : general.cancelButton);
        if (choice != null)
            customSkin.SetSkin(choice);
        return choice;
    }

    /// <summary>For something that lies in the list.</summary>
    internal ChoiceContent? GetButton(IShortcut gathered, Combatant? user)
    {
        var choice = contentLayout.GetChoiceContent(gathered, user);
        choice?.Title = contentLayout.GetTitleContent(gathered);
        choice?.isButton = isButtonList;
        return choice;
    }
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

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum CraftingListMenuItemType { Back = 0, Cancel = 1, Create = 2, Clear = 3, Items = 4 }
