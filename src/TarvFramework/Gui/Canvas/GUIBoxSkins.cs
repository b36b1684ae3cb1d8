using Halden;

namespace TarvFramework;

/// <summary>The looks of a box: skins for the immediate GUI, templates for the canvas. Without a skin, the base one serves.</summary>
public class GUIBoxSkins : BaseData
{
    /// <summary>The base.</summary>
    public GuiSkin? skin;

    /// <summary>Of the selected choice; none, as for those below, takes the base.</summary>
    public GuiSkin? selectSkin;
    public GuiSkin? okSkin;
    public GuiSkin? nameSkin;
    public GuiSkin? tabsSkin;

    /// <summary>None takes that of the selected choice.</summary>
    public GuiSkin? tabsSelectSkin;
    public WorldObject? contentBoxPrefab;

    /// <summary>The path of the child in which the content stands.</summary>
    public string contentBoxChild = "";

    /// <summary>Cuts the content; else its rectangle does.</summary>
    public Texture? contentMask;
    public WorldObject? nameBoxPrefab;

    /// <summary>As for the content.</summary>
    public string nameBoxChild = "";
    public NewUIButtonSettings button = new();
    public NewUIButtonSettings okButton = new();
    public NewUIButtonSettings cancelButton = new();
    public NewUIButtonSettings tabButton = new();

    /// <summary>Cuts the tabs; else their rectangle does.</summary>
    public Texture? tabMask;
    public WorldObject? scrollbarPrefab;

    /// <summary>Neither dragging nor the wheel scrolls.</summary>
    public bool limitToScrollbar;
    public WorldObject? textInputPrefab;

    /// <summary>As high as the template; else as the font asks.</summary>
    public bool keepTextInputHeight;
    public WorldObject? toggleInputPrefab;

    /// <summary>As for text fields.</summary>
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

    /// <summary>What texts and icons in the button take over of its tint.</summary>
    public ChildColorFadeMode fadeMode;

    /// <summary>Texts and icons of an inactive choice have this colour instead of the button's.</summary>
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
    /// <summary>None leaves the box's.</summary>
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
    /// <summary>The box must show them, too.</summary>
    public bool useHeaders;

    /// <summary>Above the choices' own column; the other stands above their infos.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];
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
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    public HeaderContent? GetContent() => !useHeaders ? null
        : new(title.Spoken(), content.Spoken(), info.Spoken()) { IconSize = setIconSize ? iconSize : null };
}
