using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A selectable button of a box: a choice, a menu entry, a tab, an arrow.</summary>
public class ChoiceContent
{
    /// <summary>None takes the menus' default.</summary>
    public IconSizeSetting? iconSize;

    /// <summary>An icon that the text may place inside itself.</summary>
    public Texture? contentIcon;

    public ChoiceSkin? customSkin;
    public bool isButton = true;
    public string description = "";

    /// <summary>Relative to the content area, like <see cref="buttonBounds"/>.</summary>
    public Rect titleBounds;
    public Rect buttonBounds;

    public bool isDragable;
    public bool isTooltip;
    public bool dragInactive;

    /// <summary>The number of clicks that use the entry.</summary>
    public int clickCount;
    public bool useOnGroupTarget;
    public bool useOnIndividualTarget;
    public bool useAutoTarget;
    public bool useClickUse;

    /// <summary>What is dragged from here, or what a HUD shows inside the button.</summary>
    public HUDWrapper? data;

    /// <summary>Shown by the box while the entry is selected.</summary>
    public IPortrait? portrait;

    public ChoiceContent() { }

    public ChoiceContent(GuiContent content, bool active = true, string info = "", GuiContent title = default) =>
        (Content, Active, Info, Title) = (content, active, info, title);

    /// <summary>Text codes are replaced when it is set, as in <see cref="Info"/> and <see cref="Title"/>.</summary>
    public GuiContent Content { get; set => field = Replace(value); }

    /// <summary>Shown beside the content: a quantity, a cost.</summary>
    public string Info { get; set => field = TextHelper.ReplaceSpecials(value); } = "";

    /// <summary>Stands in a column before the button.</summary>
    public GuiContent Title { get; set => field = Replace(value); }

    /// <summary>Inactive choices are faded and can't be accepted.</summary>
    public bool Active { get; set; } = true;

    private static GuiContent Replace(GuiContent content) =>
        new(TextHelper.ReplaceSpecials(content.Text), content.Image, content.Tooltip);
}

/// <summary>How the texts of a button are laid out.</summary>
public class ButtonSettings : BaseData
{
    /// <summary>Left, top, right, bottom.</summary>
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

    /// <summary>Content and info have areas of their own; else they may overlap.</summary>
    public bool separateInfo;
    public ChoiceInfoPosition infoPosition = ChoiceInfoPosition.Right;
    public float infoPadding = 5;
    public float infoWidth = 100;
    public ValueSetter infoWidthType = ValueSetter.Value;

    /// <summary>Icons stand in the text; else to the left of it.</summary>
    public bool alignIcons = true;
    public float iconPadding = 5;
    public TextFormat textFormat = new();
    public bool ownInfoFormat;
    public TextFormat infoFormat = new();
    public bool ownTitleFormat;
    public TextFormat titleFormat = new();
}

public delegate void ButtonClick(int index);

/// <summary>The icon that marks the selected choice.</summary>
public class ChoiceIconSettings : BaseData
{
    public Texture? icon;
    public TextAnchor anchor = TextAnchor.MiddleCenter;

    /// <summary>The point of the choice at which the icon stands.</summary>
    public TextAnchor choiceAnchor = TextAnchor.MiddleLeft;

    /// <summary>Also while the box has no focus.</summary>
    public bool showUnfocused;
    public Vector2 offset;

    /// <summary>The icon moves to and fro.</summary>
    public bool fadePosition;
    public Vector2 fadeOffset;

    /// <summary>Seconds one way.</summary>
    public float fadeTime = 1;
    public EaseType interpolate;
    public EaseType interpolateBack;
}

/// <summary>How choices on a circle turn to a new selection.</summary>
public class ChoiceCircleInterpolation : BaseData
{
    /// <summary>Seconds.</summary>
    public float time = 0.3f;
    public EaseType interpolation;

    /// <summary>The box takes no input while they turn.</summary>
    public bool block;
}

/// <summary>The texts of buttons that many menus have.</summary>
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
}

public enum ChoiceInfoPosition { Left = 0, Right = 1 }
