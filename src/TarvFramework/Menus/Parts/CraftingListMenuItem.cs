namespace TarvFramework;

/// <summary>An element of the crafting list menu: a button, or all gathered ingredients together.</summary>
public class CraftingListMenuItem : BaseData
{
    public CraftingListMenuItemType type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// Whether a back or cancel button has its own texts, which are stored in <see cref="button"/>. Otherwise it has the texts from the
    /// menu settings. Buttons of other types always have their own texts.
    /// </summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];

    /// <summary>
    /// Whether the gathered ingredients are shown as buttons. Choosing such a button takes its ingredient out of the list again.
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
/// The elements that a crafting list menu can have: four buttons, and the gathered ingredients. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum CraftingListMenuItemType { Back = 0, Cancel = 1, Create = 2, Clear = 3, Items = 4 }
