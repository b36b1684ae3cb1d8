using Halden;

namespace TarvFramework;

/// <summary>The look of a box: skins for the immediate-mode GUI, and templates for the canvas.</summary>
public class GUIBoxSkins : BaseData
{
    /// <summary>The general skin, for all parts of the box that don't have their own.</summary>
    public GuiSkin? skin;

    /// <summary>The skin of the selected choice; null to look like the other choices.</summary>
    public GuiSkin? selectSkin;

    /// <summary>The skin of the OK and Cancel buttons; null for the box's general skin.</summary>
    public GuiSkin? okSkin;

    /// <summary>The skin of the name box, which shows the speaker's name or a title; null for the box's general skin.</summary>
    public GuiSkin? nameSkin;

    /// <summary>The skin of the tabs; null for the box's general skin.</summary>
    public GuiSkin? tabsSkin;

    /// <summary>The skin of the selected tab; null for the skin of a selected choice.</summary>
    public GuiSkin? tabsSelectSkin;
    public WorldObject? contentBoxPrefab;

    /// <summary>
    /// The path of the object in <see cref="contentBoxPrefab"/> to which the text and the choices are added; empty for the template's root.
    /// </summary>
    public string contentBoxChild = "";

    /// <summary>A picture whose shape limits where the content is visible; null for a plain rectangle.</summary>
    public Texture? contentMask;
    public WorldObject? nameBoxPrefab;

    /// <summary>The path of the object in <see cref="nameBoxPrefab"/> to which the name is added; empty for the template's root.</summary>
    public string nameBoxChild = "";
    public NewUIButtonSettings button = new();
    public NewUIButtonSettings okButton = new();
    public NewUIButtonSettings cancelButton = new();
    public NewUIButtonSettings tabButton = new();

    /// <summary>A picture whose shape limits where the tabs are visible; null for a plain rectangle.</summary>
    public Texture? tabMask;
    public WorldObject? scrollbarPrefab;

    /// <summary>Whether only the scroll bar scrolls the content, not dragging or the mouse wheel. Has an effect only on the canvas.</summary>
    public bool limitToScrollbar;
    public WorldObject? textInputPrefab;

    /// <summary>Whether text fields are as high as their template. Otherwise their height depends on the font.</summary>
    public bool keepTextInputHeight;
    public WorldObject? toggleInputPrefab;

    /// <summary>Whether check boxes are as high as their template. Otherwise their height depends on the font.</summary>
    public bool keepToggleInputHeight;
    public WorldObject? sliderInputPrefab;

    /// <summary>Whether sliders are as high as their template. Otherwise their height depends on the font.</summary>
    public bool keepSliderInputHeight;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        button.SetOlderData(data, "button");
        okButton.SetOlderData(data, "ok");
        cancelButton.SetOlderData(data, "cancel");
        tabButton.SetOlderData(data, "tab");
    }
}

/// <summary>The look of one kind of button on the canvas.</summary>
public class NewUIButtonSettings : BaseData
{
    public WorldObject? prefab;

    /// <summary>
    /// Which part of a button's colour also applies to its texts and icons: only the alpha, the whole colour, or nothing.
    /// </summary>
    public ChildColorFadeMode fadeMode;

    /// <summary>
    /// Whether the texts and icons of an inactive choice get their colour from <see cref="inactiveColor"/>, instead of the button.
    /// <see cref="fadeMode"/> decides whether they get the whole colour or only its alpha.
    /// </summary>
    public bool useInactiveColor;
    public Color inactiveColor = new(1, 1, 1, 0.5f);

    /// <summary>Reads older data, which stored these values directly in <see cref="GUIBoxSkins"/>.</summary>
    /// <param name="kind">The prefix of the values' names in the older data, for example "ok" in "okPrefab".</param>
    internal void SetOlderData(DataObject data, string kind)
    {
        if (!data.TryRead(kind + "FadeMode", out ChildColorFadeMode mode))
            return;
        fadeMode = mode;
        prefab = data.Get(kind + "Prefab", prefab);
    }
}

/// <summary>Which part of a button's colour also applies to its texts and icons: only the alpha, the whole colour, or nothing.</summary>
public enum ChildColorFadeMode { None = 0, Alpha = 1, Color = 2 }

/// <summary>The look of a single choice.</summary>
public class ChoiceSkin : BaseData
{
    /// <summary>The skin of the choice; null to look like the box's other choices.</summary>
    public GuiSkin? skin;
    public GuiSkin? selectSkin;
    public bool ownInactiveAlpha;
    public float inactiveAlpha = 0.5f;
    public NewUIButtonSettings button = new();
}

/// <summary>A skin and an icon size for a single choice. Whatever isn't set here is the same as in the choice's box.</summary>
public class CustomChoiceSkin : BaseData
{
    public bool useCustomSkin;
    public ChoiceSkin? customSkin;
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    /// <summary>Applies the skin and the icon size to a choice. Whichever of the two isn't set here stays unchanged.</summary>
    public void SetSkin(ChoiceContent content)
    {
        if (useCustomSkin)
            content.customSkin = customSkin;
        if (setIconSize)
            content.iconSize = iconSize;
    }
}

/// <summary>
/// The headers above a list of choices: one for the column with the choices' texts, and one for the
/// column with additional texts such as prices.
/// </summary>
public class HeaderTexts : BaseData
{
    /// <summary>
    /// Whether there are headers above the columns of choices. Only GUI boxes that arrange their choices in a list show them.
    /// </summary>
    public bool useHeaders;

    /// <summary>The header above the texts of the choices, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];

    /// <summary>The header above the additional texts of the choices, such as prices, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    /// <summary>Returns the headers in the current language, or null if <see cref="useHeaders"/> is false.</summary>
    public HeaderContent? GetContent() => !useHeaders ? null
        : new(content.Spoken(), info.Spoken()) { IconSize = setIconSize ? iconSize : null };
}

/// <summary>Headers above the columns of a list of choices: the titles, the texts, and additional texts such as prices.</summary>
public class TitleHeaderTexts : BaseData
{
    public bool useHeaders;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The header above the texts of the choices, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];

    /// <summary>The header above the additional texts of the choices, such as prices, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    public HeaderContent? GetContent() => !useHeaders ? null
        : new(title.Spoken(), content.Spoken(), info.Spoken()) { IconSize = setIconSize ? iconSize : null };
}
