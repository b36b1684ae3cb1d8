using Halden;

namespace TarvFramework;

/// <summary>The looks of a box: skins for the immediate GUI, templates for the canvas. Without a skin, the base one serves.</summary>
public class GUIBoxSkins : BaseData
{
    /// <summary>The skin from which all parts of the box take their looks, unless another one below is set.</summary>
    public GuiSkin? skin;

    /// <summary>How the selected choice looks; none means as the others. The same holds for the skins below.</summary>
    public GuiSkin? selectSkin;
    public GuiSkin? okSkin;
    public GuiSkin? nameSkin;
    public GuiSkin? tabsSkin;

    /// <summary>How the selected tab looks; none means as a selected choice.</summary>
    public GuiSkin? tabsSelectSkin;
    public WorldObject? contentBoxPrefab;

    /// <summary>The path of the child, in the box's template, in which the text and the choices stand.</summary>
    public string contentBoxChild = "";

    /// <summary>A picture whose shape cuts off the content; without one the content's rectangle does.</summary>
    public Texture? contentMask;
    public WorldObject? nameBoxPrefab;

    /// <summary>The path of the child, in the name box's template, in which the name stands.</summary>
    public string nameBoxChild = "";
    public NewUIButtonSettings button = new();
    public NewUIButtonSettings okButton = new();
    public NewUIButtonSettings cancelButton = new();
    public NewUIButtonSettings tabButton = new();

    /// <summary>A picture whose shape cuts off the tabs; without one their rectangle does.</summary>
    public Texture? tabMask;
    public WorldObject? scrollbarPrefab;

    /// <summary>Only the scroll bar scrolls; dragging and the mouse wheel don't.</summary>
    public bool limitToScrollbar;
    public WorldObject? textInputPrefab;

    /// <summary>Text fields are as high as their template; otherwise as their font needs.</summary>
    public bool keepTextInputHeight;
    public WorldObject? toggleInputPrefab;

    /// <summary>Check boxes are as high as their template; otherwise as their font needs.</summary>
    public bool keepToggleInputHeight;
    public WorldObject? sliderInputPrefab;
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

/// <summary>One kind of button on the canvas.</summary>
public class NewUIButtonSettings : BaseData
{
    public WorldObject? prefab;

    /// <summary>What texts and icons in a button take over of the button's colour.</summary>
    public ChildColorFadeMode fadeMode;

    /// <summary>Texts and icons of an inactive choice have a colour of their own, not the button's.</summary>
    public bool useInactiveColor;
    public Color inactiveColor = new(1, 1, 1, 0.5f);

    /// <summary>Reads what once stood among the keys of the skins.</summary>
    internal void SetOlderData(DataObject data, string kind)
    {
        if (!data.TryRead(kind + "FadeMode", out ChildColorFadeMode mode))
            return;
        fadeMode = mode;
        prefab = data.Get(kind + "Prefab", prefab);
    }
}

/// <summary>What texts and icons in a button take over of its tint.</summary>
public enum ChildColorFadeMode { None = 0, Alpha = 1, Color = 2 }

/// <summary>The look of a single choice.</summary>
public class ChoiceSkin : BaseData
{
    /// <summary>How the choice looks; none means as the box's other choices.</summary>
    public GuiSkin? skin;
    public GuiSkin? selectSkin;
    public bool ownInactiveAlpha;
    public float inactiveAlpha = 0.5f;
    public NewUIButtonSettings button = new();
}

/// <summary>What a choice may have otherwise than its box.</summary>
public class CustomChoiceSkin : BaseData
{
    public bool useCustomSkin;
    public ChoiceSkin? customSkin;
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    /// <summary>Gives a choice the skin and the icon size that are set.</summary>
    public void SetSkin(ChoiceContent content)
    {
        if (useCustomSkin)
            content.customSkin = customSkin;
        if (setIconSize)
            content.iconSize = iconSize;
    }
}

/// <summary>Texts above a list of choices.</summary>
public class HeaderTexts : BaseData
{
    /// <summary>Columns of choices have headers. The GUI box must allow them, too.</summary>
    public bool useHeaders;

    /// <summary>The header above the choices' texts, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];

    /// <summary>The header above the infos at the choices' other end, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    /// <summary>None without headers.</summary>
    public HeaderContent? GetContent() => !useHeaders ? null
        : new(content.Spoken(), info.Spoken()) { IconSize = setIconSize ? iconSize : null };
}

/// <summary>The same with a text above the choices' titles.</summary>
public class TitleHeaderTexts : BaseData
{
    public bool useHeaders;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The header above the choices' texts, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];

    /// <summary>The header above the infos at the choices' other end, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    public HeaderContent? GetContent() => !useHeaders ? null
        : new(title.Spoken(), content.Spoken(), info.Spoken()) { IconSize = setIconSize ? iconSize : null };
}
