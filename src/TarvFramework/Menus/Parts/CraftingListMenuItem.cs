namespace TarvFramework;

/// <summary>An entry of the crafting list: a button, or the list of gathered ingredients.</summary>
public class CraftingListMenuItem : BaseData
{
    public CraftingListMenuItemType type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// Whether a button for going back or cancelling has its own texts, instead of the usual ones.
    /// All other buttons always have their own texts.
    /// </summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];

    /// <summary>
    /// Whether the gathered ingredients are buttons with which the player can take them out again. Otherwise they are plain entries.
    /// </summary>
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

    /// <summary>Returns the button for a gathered ingredient.</summary>
    internal ChoiceContent? GetButton(IShortcut gathered, Combatant? user)
    {
        var choice = contentLayout.GetChoiceContent(gathered, user);
        choice?.Title = contentLayout.GetTitleContent(gathered);
        choice?.isButton = isButtonList;
        return choice;
    }
}

/// <summary>
/// How recipes are crafted from the gathered ingredients. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum CraftingListCreationType
{
    /// <summary>Crafts one recipe, which must need exactly the gathered ingredients.</summary>
    Exact = 0,

    /// <summary>Crafts one recipe: the first for which the gathered ingredients are enough.</summary>
    One = 1,

    /// <summary>Crafts one recipe after another, as long as the gathered ingredients are enough.</summary>
    Multi = 2,
}

/// <summary>
/// The entries that a crafting list can have: four buttons, and the list of gathered things. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum CraftingListMenuItemType { Back = 0, Cancel = 1, Create = 2, Clear = 3, Items = 4 }
