using System;
using Halden;

namespace TarvFramework;

public class GUIBoxSkins : BaseData
{
    public GuiSkin? skin;
    public GuiSkin? selectSkin;
    public GuiSkin? okSkin;
    public GuiSkin? nameSkin;
    public GuiSkin? tabsSkin;
    public GuiSkin? tabsSelectSkin;
    public WorldObject? contentBoxPrefab;
    public string contentBoxChild = "";
    public Texture? contentMask;
    public WorldObject? nameBoxPrefab;
    public string nameBoxChild = "";
    public NewUIButtonSettings button = new();
    public NewUIButtonSettings okButton = new();
    public NewUIButtonSettings cancelButton = new();
    public NewUIButtonSettings tabButton = new();
    public Texture? tabMask;
    public WorldObject? scrollbarPrefab;
    public bool limitToScrollbar;
    public WorldObject? textInputPrefab;
    public bool keepTextInputHeight;
    public WorldObject? toggleInputPrefab;
    public bool keepToggleInputHeight;
    public WorldObject? sliderInputPrefab;
    public bool keepSliderInputHeight;
}

public class NewUIButtonSettings : BaseData
{
    public WorldObject? prefab;
    public ChildColorFadeMode fadeMode;
    public bool useInactiveColor;
    public Color inactiveColor = new(1, 1, 1, 0.5f);
}

public enum ChildColorFadeMode { None = 0, Alpha = 1, Color = 2 }

public class ChoiceSkin : BaseData
{
    public GuiSkin? skin;
    public GuiSkin? selectSkin;
    public bool ownInactiveAlpha;
    public float inactiveAlpha = 0.5f;
    public NewUIButtonSettings button = new();
}

public class CustomChoiceSkin : BaseData
{
    public bool useCustomSkin;
    public ChoiceSkin? customSkin;
    public bool setIconSize;
    public IconSizeSetting? iconSize;
}

public class HeaderTexts : BaseData
{
    public bool useHeaders;
    [TarvEditorArray(TarvDataType.Language)] public string[] content = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] info = [];
    public bool setIconSize;
    public IconSizeSetting? iconSize;

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class TitleHeaderTexts : BaseData
{
    public string[] title = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: buttonFadeMode, buttonPrefab, okFadeMode, okPrefab, cancelFadeMode, cancelPrefab, tabFadeMode, tabPrefab
    }

    public GuiContent GetContent() => throw new NotImplementedException();
}
