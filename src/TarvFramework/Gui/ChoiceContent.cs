using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A selectable button of a box.</summary>
public class ChoiceContent
{
    public ChoiceSkin? customSkin;
    public string content = "";
    public IconSizeSetting? iconSize;
    public string info = "";
    public string[] title = [];
    public Texture? contentIcon;
    public bool active = true;
    public bool isButton = true;
    public string description = "";
    public MultiContent? titleLabel;
    public MultiContent? contentLabel;
    public MultiContent? infoLabel;
    public Rect titleBounds;
    public Rect buttonBounds;
    public Rect tImgBounds;
    public Rect cImgBounds;
    public bool isDragable;
    public bool isTooltip;
    public bool dragInactive;
    public int clickCount;
    public bool useOnGroupTarget;
    public bool useOnIndividualTarget;
    public bool useAutoTarget;
    public bool useClickUse;
    public HUDWrapper? data;
    public IPortrait? portrait;
    public RectLayout? titleObject;
    public RectLayout? buttonObject;
    public UIChoiceButtonComponent? choiceButtonComponent;
}

public class ButtonSettings : BaseData
{
    public Vector4 padding = new(10, 10, 10, 10);
    public bool showButton = true;
    public bool oneline;
    public float lineSpacing = 10;
    public VerticalTextAlignment contentVerticalAlignment;
    public VerticalTextAlignment infoVerticalAlignment;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextAlignment alignmentInfo = TextAlignment.Right;
    public VerticalTextAlignment vAlignmentInfo = VerticalTextAlignment.Bottom;
    public bool separateInfo;
    public ChoiceInfoPosition infoPosition = ChoiceInfoPosition.Right;
    public float infoPadding = 5;
    public float infoWidth = 100;
    public ValueSetter infoWidthType = ValueSetter.Value;
    public bool alignIcons = true;
    public float iconPadding = 5;
    public TextFormat textFormat = new();
    public bool ownInfoFormat;
    public TextFormat infoFormat = new();
    public bool ownTitleFormat;
    public TextFormat titleFormat = new();
}

public delegate void ButtonClick(int index);

public class ChoiceIconSettings : BaseData
{
    public Texture? icon;
    public TextAnchor anchor = TextAnchor.MiddleCenter;
    public bool showUnfocused;
    public Vector2 offset;
    public bool fadePosition;
    public Vector2 fadeOffset;

    /// <summary>Seconds.</summary>
    public float fadeTime = 1;
}

public class ChoiceCircleInterpolation : BaseData
{
    /// <summary>Seconds.</summary>
    public float time = 0.3f;
    public bool block;
}

public class DefaultButtonSettings : BaseData
{
    public LanguageInfoButton cancelButton = new("Cancel");
    public LanguageInfoButton backButton = new("Back");
    public LanguageInfoButton useButton = new("Use");
    public LanguageInfoButton giveButton = new("Give");
    public LanguageInfoButton equipButton = new("Equip");
    public LanguageInfoButton unequipButton = new("Unequip");
    public LanguageInfoButton removeButton = new("Remove");
    public LanguageInfoButton dropButton = new("Drop");
    public LanguageInfoButton levelUpButton = new("Level Up");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: cancelButton, backButton, useButton, giveButton, equipButton, unequipButton, removeButton, dropButton, levelUpButton
    }
}

public enum ChoiceInfoPosition { Left = 0, Right = 1 }
