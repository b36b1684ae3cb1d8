using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A selectable button of a box: a choice, a menu entry, a tab, an arrow.</summary>
public partial class ChoiceContent
{
    private MultiContent? titleLabel, contentLabel, infoLabel;

    // Icons that don't stand in the text: in the title column, and in the button.
    private Rect titleImage, contentImage;

    /// <summary>None takes the menus' default.</summary>
    public IconSizeSetting? iconSize;

    /// <summary>An icon that the text may place inside itself.</summary>
    public Texture? contentIcon;

    /// <summary>None leaves the box's.</summary>
    public ChoiceSkin? customSkin;
    public bool isButton = true;
    public string description = "";

    /// <summary>Relative to the content area, like <see cref="buttonBounds"/>.</summary>
    public Rect titleBounds;
    public Rect buttonBounds;

    public bool isDragable;
    public bool isTooltip;

    /// <summary>Can be dragged even while it can't be chosen.</summary>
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
    public bool Active
    {
        get;
        set
        {
            field = value;
            if (buttonObject.IsAlive() && buttonObject.Get<CanvasButton>() is { } button)
                button.Interactable = value;
        }
    } = true;

    public bool HasTitle => titleLabel != null;

    public bool HasInfo => infoLabel != null;

    private static GuiContent Replace(GuiContent content) =>
        new(TextHelper.ReplaceSpecials(content.Text), content.Image, content.Tooltip);

    #region Layout: first the title, then the content, and the vertical alignment once the height is known

    /// <param name="titleWidth">−1: as wide as the text.</param>
    /// <param name="adjustHeight">The button becomes as high as its texts.</param>
    public void InitTitle(Rect textBounds, ButtonSettings settings, float titlePadding, float titleWidth, TextAlignment alignment,
        VerticalTextAlignment vAlignment, bool adjustHeight)
    {
        titleBounds.Position = textBounds.Position;
        titleLabel = null;
        if (Title is { Text: "", Image: null })
            return;
        var area = Inside(textBounds, settings.padding);
        if (titleWidth > 0)
            area.Width = titleWidth;
        var icon = SetIconAside(Title.Image, settings, ref area, out titleImage);
        titleLabel = Lay(Title.Text, icon, area, settings, alignment, vAlignment, settings.ownTitleFormat ? settings.titleFormat : settings.textFormat, adjustHeight);
        titleBounds.Size = new(MathF.Max(titleWidth, titleLabel.bounds.Width) + titlePadding,
            MathF.Max(titleLabel.bounds.Height, titleImage.Height) + settings.padding.W);
    }

    public void InitContent(GUIBox box, Rect textBounds, ButtonSettings settings, bool adjustHeight)
    {
        buttonBounds = new(textBounds.X + titleBounds.Width, textBounds.Y, textBounds.Width, textBounds.Height);
        var area = Inside(textBounds, settings.padding);
        var infoArea = SetInfoAside(settings, ref area);
        var icon = SetIconAside(Content.Image, settings, ref area, out contentImage);
        contentLabel = Lay(Content.Text, icon, area, settings, settings.alignment, settings.vAlignment, settings.textFormat, adjustHeight);
        ref var extent = ref contentLabel.bounds;
        infoLabel = null;
        if (Info != "")
        {
            var format = settings.ownInfoFormat ? settings.infoFormat : settings.textFormat;
            infoLabel = Lay(Info, null, infoArea ?? area, settings, settings.alignmentInfo, settings.vAlignmentInfo, format, adjustHeight);
            extent.Width = MathF.Max(extent.Width, infoLabel.bounds.Width);
            if (adjustHeight)
                extent.Height = MathF.Max(extent.Height, infoLabel.bounds.Height);
        }
        // Without a text, the elements have the button for themselves.
        if (data != null && Content is { Text: "", Image: null })
            extent.Width = area.Width;
        data?.CreateHUDContent(box, true, adjustHeight, ref extent);
        buttonBounds.Width = MathF.Max(extent.Width + settings.padding.Z, textBounds.Width);
        if (adjustHeight)
            SetHeight(MathF.Max(extent.Height + settings.padding.W, titleBounds.Height));
    }

    /// <summary>Gives the info its own part of the area, where the settings say so.</summary>
    private Rect? SetInfoAside(ButtonSettings settings, ref Rect area)
    {
        if (Info == "" || !settings.separateInfo)
            return null;
        var width = settings.infoWidthType == ValueSetter.Value ? settings.infoWidth : area.Width * settings.infoWidth / 100;
        if (width <= 0)
            return null;
        var info = area with { Width = width };
        area.Width -= width + settings.infoPadding;
        if (settings.infoPosition == ChoiceInfoPosition.Right)
            info.X += area.Width + settings.infoPadding;
        else
            area.X += width + settings.infoPadding;
        return info;
    }

    /// <summary>Answers the icon if it stands in the text; else it gets its own place to the left.</summary>
    private MultiContentIcon? SetIconAside(Texture? image, ButtonSettings settings, ref Rect area, out Rect place)
    {
        place = default;
        if (!image.IsAlive())
            return null;
        var icon = (iconSize ?? Tarv.MenuSettings.defaultIconSize).GetIcon(image);
        if (settings.alignIcons)
            return icon;
        place = new(settings.padding.X, settings.padding.Y, icon.Size.X, icon.Size.Y);
        area = new(area.X + icon.Size.X + settings.iconPadding, area.Y, area.Width - icon.Size.X - settings.iconPadding, area.Height);
        return null;
    }

    private MultiContent Lay(string text, MultiContentIcon? icon, Rect area, ButtonSettings settings, TextAlignment alignment,
        VerticalTextAlignment vAlignment, TextFormat format, bool adjustHeight) =>
        // A button without a text is as high as one with a line of it.
        new(text == "" ? " " : text, area, settings.lineSpacing, alignment, vAlignment,
            adjustHeight ? BoxHeightAdjustment.Auto : BoxHeightAdjustment.None, settings.oneline, format, iconSize, startIcon: icon, contentIcon: contentIcon);

    /// <param name="padding">Left, top, right, bottom.</param>
    private static Rect Inside(Rect outer, Vector4 padding) =>
        new(padding.X, padding.Y, outer.Width - padding.X - padding.Z, outer.Height - padding.Y - padding.W);

    /// <summary>Moves texts that are lower than the button.</summary>
    public void AdjustVerticalContentPosition(VerticalTextAlignment titleAlignment, ButtonSettings settings)
    {
        var room = buttonBounds.Height - settings.padding.W;
        var title = Drop(titleAlignment, titleBounds.Height - settings.padding.W - MathF.Max(titleLabel?.bounds.Height ?? 0, titleImage.Height));
        titleLabel?.ChangePosition(0, title);
        titleImage.Y += title;
        var content = Drop(settings.contentVerticalAlignment, room - (contentLabel?.bounds.Height ?? room));
        contentLabel?.ChangePosition(0, content);
        contentImage.Y += content;
        data?.MoveDown(content);
        infoLabel?.ChangePosition(0, Drop(settings.infoVerticalAlignment, room - infoLabel.bounds.Height));
    }

    /// <summary>How far something moves down that leaves so much height free.</summary>
    internal static float Drop(VerticalTextAlignment alignment, float free) => free <= 0 ? 0 : alignment switch
    {
        VerticalTextAlignment.Middle => free / 2,
        VerticalTextAlignment.Bottom => free,
        _ => 0,
    };

    #endregion

    #region Place

    /// <summary>For buttons without a title.</summary>
    public void SetBounds(Rect bounds)
    {
        titleBounds = buttonBounds = bounds;
        UpdateObjectBounds();
    }

    /// <summary>The button stands to the right of its title.</summary>
    public void SetPosition(Vector2 position)
    {
        titleBounds.Position = position;
        buttonBounds.Position = position + new Vector2(titleBounds.Width, 0);
        UpdateObjectBounds();
    }

    /// <summary>Places a point of title and button together.</summary>
    public void SetPosition(Vector2 position, TextAnchor anchor) =>
        SetPosition(position - GUIHelper.GetRectAnchor(new(0, 0, titleBounds.Width + buttonBounds.Width, buttonBounds.Height), anchor));

    public void SetHeight(float height) => titleBounds.Height = buttonBounds.Height = height;

    /// <summary>Makes the button as large as its text, with a padding around it.</summary>
    public void SetToContentSize(Vector4 padding)
    {
        // It was aligned in a wider area. What is left and above of it counts to its extent already.
        contentLabel!.TrimLeft();
        buttonBounds.Size = contentLabel.bounds.Size + new Vector2(padding.Z, padding.W);
    }

    /// <summary>Enlarges a button that is as large as its text, which stays in the middle.</summary>
    internal void Enlarge(Vector2 size)
    {
        var room = (size - buttonBounds.Size) / 2;
        contentLabel!.ChangePosition(room.X, room.Y);
        contentImage.Position += room;
        buttonBounds.Size = size;
    }

    /// <summary>Gives a button that is as large as its text another width, in which the text is aligned.</summary>
    internal void Widen(float width, TextAlignment alignment)
    {
        var room = MathF.Max(0, width - buttonBounds.Width) * (alignment switch { TextAlignment.Right => 1, TextAlignment.Center => 0.5f, _ => 0 });
        contentLabel!.ChangePosition(room, 0);
        contentImage.X += room;
        buttonBounds.Width = width;
    }

    public void MoveX(float add)
    {
        titleBounds.X += add;
        buttonBounds.X += add;
        UpdateObjectBounds();
    }

    /// <summary>Widens a running maximum.</summary>
    public void CheckBiggestContent(ref Vector2 size) => size = Vector2.Max(size, buttonBounds.Size);

    #endregion

    public void GetInButtonPosition(ref Vector2 position) => position -= buttonBounds.Position;

    /// <summary>Hands a click to the HUD inside the button.</summary>
    public bool CheckClick(Vector2 position)
    {
        GetInButtonPosition(ref position);
        return data?.CheckClick(position) == true;
    }

    #region The immediate GUI

    public void SetCustomSkin()
    {
        if (customSkin?.skin is { } skin && skin.IsAlive())
            Gui.Skin = skin;
    }

    public void SetSelectedSkin(GUIBox? box, bool isTab)
    {
        var skin = customSkin != null ? customSkin.selectSkin
            : isTab && box?.Skins.tabsSelectSkin.IsAlive() == true ? box.Skins.tabsSelectSkin : box?.Skins.selectSkin;
        if (skin.IsAlive())
            Gui.Skin = skin;
        else
            Tarv.GUI.PlainSkin?.Choose();
    }

    public void SetInactiveAlpha(GUIBox box, bool isTab)
    {
        if (!Active)
            LowerAlpha(customSkin is { ownInactiveAlpha: true } ? customSkin.inactiveAlpha
                : isTab ? box.settings.tabsInactiveAlpha : box.settings.choiceInactiveAlpha);
    }

    /// <summary>Nothing becomes more opaque than it is.</summary>
    internal static void LowerAlpha(float alpha) => Gui.Color = Gui.Color.WithAlpha(MathF.Min(Gui.Color.A, alpha));

    /// <summary>Draws the title into its column.</summary>
    internal void ShowTitle()
    {
        if (titleLabel == null)
            return;
        Gui.BeginGroup(titleBounds);
        Gui.DrawTexture(titleImage, Title.Image);
        titleLabel.Show();
        Gui.EndGroup();
    }

    /// <summary>Draws what is inside the button; positions count from its corner.</summary>
    internal void ShowContent(GUIBox box)
    {
        data?.Show(box, MultiContent.LabelStyle, Active ? 1 : Gui.Color.A);
        if (contentImage.Width > 0)
            Gui.DrawTexture(contentImage, Content.Image);
        contentLabel?.Show();
        infoLabel?.Show();
    }

    #endregion
}

/// <summary>How the texts of a button are laid out.</summary>
public class ButtonSettings : BaseData
{
    /// <summary>Free space within the border: left, top, right, bottom.</summary>
    public Vector4 padding = new(10, 10, 10, 10);

    /// <summary>Draws the button behind the text; otherwise the text stands alone.</summary>
    public bool showButton = true;

    /// <summary>Long texts aren't broken into several lines.</summary>
    public bool oneline;
    public float lineSpacing = 10;

    /// <summary>Where the text stands in a button that is higher than it: at the top, in the middle, at the bottom.</summary>
    public VerticalTextAlignment contentVerticalAlignment;

    /// <summary>Where the info stands in a button that is higher than it: at the top, in the middle, at the bottom.</summary>
    public VerticalTextAlignment infoVerticalAlignment;
    public TextAlignment alignment;

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextAlignment alignmentInfo = TextAlignment.Right;

    /// <summary>How letters and icons of different height stand in one line of the info: by their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignmentInfo = VerticalTextAlignment.Bottom;

    /// <summary>The text and the info at the button's other end have areas of their own; otherwise long ones overlap.</summary>
    public bool separateInfo;

    /// <summary>At which end of the button the info's area lies; only with <see cref="separateInfo"/>.</summary>
    public ChoiceInfoPosition infoPosition = ChoiceInfoPosition.Right;

    /// <summary>Free space between the text and the info's area; only with <see cref="separateInfo"/>.</summary>
    public float infoPadding = 5;

    /// <summary>How wide the info's area is, in the unit of <see cref="infoWidthType"/>; only with <see cref="separateInfo"/>.</summary>
    public float infoWidth = 100;
    public ValueSetter infoWidthType = ValueSetter.Value;

    /// <summary>Icons stand in the line of the text; otherwise to the left of all lines.</summary>
    public bool alignIcons = true;

    /// <summary>Free space between an icon and the text to its right; only without <see cref="alignIcons"/>.</summary>
    public float iconPadding = 5;
    public TextFormat textFormat = new();

    /// <summary>The info at the button's other end has a text format of its own; otherwise that of the text.</summary>
    public bool ownInfoFormat;
    public TextFormat infoFormat = new();

    /// <summary>The title before the button has a text format of its own; otherwise that of the text.</summary>
    public bool ownTitleFormat;
    public TextFormat titleFormat = new();
}

public delegate void ButtonClick(int index);

/// <summary>The icon that marks the selected choice.</summary>
public class ChoiceIconSettings : BaseData
{
    public Texture? icon;

    /// <summary>Which point of the icon lies at its place: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor = TextAnchor.MiddleCenter;

    /// <summary>At which point of the selected choice the icon stands.</summary>
    public TextAnchor choiceAnchor = TextAnchor.MiddleLeft;

    /// <summary>The icon is also shown while the GUI box has no focus.</summary>
    public bool showUnfocused;

    /// <summary>How far the icon stands from that point.</summary>
    public Vector2 offset;

    /// <summary>The icon moves to and fro.</summary>
    public bool fadePosition;

    /// <summary>How far the icon moves; only with <see cref="fadePosition"/>.</summary>
    public Vector2 fadeOffset;

    /// <summary>Seconds that the icon moves one way; only with <see cref="fadePosition"/>.</summary>
    public float fadeTime = 1;

    /// <summary>How the icon's speed changes on its way out.</summary>
    public EaseType interpolate;

    /// <summary>How the icon's speed changes on its way back.</summary>
    public EaseType interpolateBack;

    /// <summary>Draws the icon at a choice in the immediate GUI.</summary>
    public void Show(Rect choice, Vector2 fadePos)
    {
        if (icon.IsAlive())
            Gui.DrawTexture(GetBounds(choice, fadePos), icon);
    }

    /// <summary>The same on the canvas; none without an icon.</summary>
    public RectLayout? CreateObject(WorldObject parent)
    {
        if (!icon.IsAlive())
            return null;
        var made = UIHelper.CreateImage(icon, null, new(0, 0, icon.Width, icon.Height), parent).Layout;
        made.WorldObject.Name = "Choice Icon";
        return made;
    }

    /// <param name="scroll">How far the choices are scrolled; the icon hides with its choice.</param>
    public void SetObjectPosition(RectLayout iconObject, Vector2 fadePos, Rect buttonBounds, Rect contentBounds, float scroll, bool isFocused)
    {
        if (!icon.IsAlive())
            return;
        var place = GetBounds(buttonBounds, fadePos);
        place.Position += contentBounds.Position - new Vector2(0, scroll);
        iconObject.AnchoredPosition = new(place.X, -place.Y);
        iconObject.WorldObject.Active = (isFocused || showUnfocused) && place.YMax >= contentBounds.Y && place.Y < contentBounds.YMax;
    }

    private Rect GetBounds(Rect choice, Vector2 fadePos)
    {
        var place = new Rect(GUIHelper.GetRectAnchor(choice, choiceAnchor) + offset + fadePos, new(icon!.Width, icon.Height));
        GUIHelper.GetRectAnchor(ref place, -place.Width, -place.Height, anchor);
        return place;
    }

    /// <summary>Moves the icon on its way, and turns it at the ends.</summary>
    public void Tick(float delta, ref bool fadingBack, ref Vector2 fadePos, ref float time)
    {
        if (!fadePosition || !icon.IsAlive())
            return;
        time += delta;
        if (Interpolate.Ease(fadingBack ? interpolateBack : interpolate) is { } ease)
            fadePos = fadingBack ? Interpolate.Ease(ease, fadeOffset, -fadeOffset, time, fadeTime) : Interpolate.Ease(ease, Vector2.Zero, fadeOffset, time, fadeTime);
        if (time >= fadeTime)
            (time, fadingBack) = (0, !fadingBack);
    }
}

/// <summary>How choices on a circle turn to a new selection.</summary>
public class ChoiceCircleInterpolation : BaseData
{
    /// <summary>Seconds that the choices take to turn.</summary>
    public float time = 0.3f;
    public EaseType interpolation;

    /// <summary>The player can choose nothing while the choices turn.</summary>
    public bool block;
}

/// <summary>One turn of the choices on a circle. Each box has its own, since they share the template.</summary>
public struct ChoiceCircleTurn
{
    private float start, distance, elapsed;

    public float Offset { get; private set; }

    public bool IsRunning { get; private set; }

    public void Start(float start, float distance) =>
        (this.start, this.distance, elapsed, Offset, IsRunning) = (start, distance, 0, start, true);

    public void Tick(ChoiceCircleInterpolation settings)
    {
        elapsed += TarvCore.Instance.GUITimeDelta;
        if (Interpolate.Ease(settings.interpolation) is { } ease)
            Offset = ease(start, distance, elapsed, settings.time);
        IsRunning = elapsed < settings.time;
    }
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
