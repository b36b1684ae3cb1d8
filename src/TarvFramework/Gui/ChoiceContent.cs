using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A button in a box that can be selected: a choice, a menu entry, a tab or an arrow.</summary>
public partial class ChoiceContent
{
    private MultiContent? titleLabel, contentLabel, infoLabel;

    /// <summary>The area of the title's icon; empty if the icon is part of the text.</summary>
    private Rect titleImage;

    /// <summary>The area of the button's icon; empty if the icon is part of the text.</summary>
    private Rect contentImage;

    /// <summary>The size of icons; null for the size that the box or the menu settings define.</summary>
    public IconSizeSetting? iconSize;

    /// <summary>An icon that the text can show with the code <see cref="TextCode.ContentIcon"/>.</summary>
    public Texture? contentIcon;

    /// <summary>The skin of the choice; null for the skin of its box.</summary>
    public ChoiceSkin? customSkin;
    public bool isButton = true;
    public string description = "";

    /// <summary>The area of the title, relative to the content area of the box.</summary>
    public Rect titleBounds;

    /// <summary>The area of the button, relative to the content area of the box.</summary>
    public Rect buttonBounds;

    public bool isDragable;
    public bool isTooltip;

    /// <summary>Whether the choice can be dragged even while it is inactive.</summary>
    public bool dragInactive;

    /// <summary>
    /// The number of quick clicks that use or pick up the button's content, for example 2 for a double click.
    /// With 0, a single click chooses the button as usual.
    /// </summary>
    public int clickCount;

    /// <summary>Whether a click uses the button's ability or item on the target that the whole group has selected.</summary>
    public bool useOnGroupTarget;

    /// <summary>Whether a click uses the button's ability or item on the target that its user has selected.</summary>
    public bool useOnIndividualTarget;

    /// <summary>Whether a click uses the button's ability or item on targets that are found automatically.</summary>
    public bool useAutoTarget;

    /// <summary>Whether a click lets the player choose a target for the button's ability or item.</summary>
    public bool useClickUse;

    /// <summary>
    /// Provides the HUD elements and the tooltip of the button. If this is a <see cref="DragInfo"/>, the player can
    /// also drag what the button shows, for example an item.
    /// </summary>
    public HUDWrapper? data;

    /// <summary>The portrait that the box shows while the choice is selected.</summary>
    public IPortrait? portrait;

    public ChoiceContent() { }

    public ChoiceContent(GuiContent content, bool active = true, string info = "", GuiContent title = default)
    {
        Content = content;
        Active = active;
        Info = info;
        Title = title;
    }

    /// <summary>
    /// Text and icon of the button. Text codes are replaced when this is set. The same applies to
    /// <see cref="Info"/> and <see cref="Title"/>.
    /// </summary>
    public GuiContent Content { get; set => field = Replace(value); }

    /// <summary>An additional text beside the content, for example a quantity or a cost.</summary>
    public string Info { get; set => field = TextHelper.ReplaceSpecials(value); } = "";

    /// <summary>Text and icon in the column to the left of the button.</summary>
    public GuiContent Title { get; set => field = Replace(value); }

    /// <summary>Whether the choice can be accepted. Inactive choices are faded.</summary>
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

    /// <param name="titleWidth">The width of the title; −1 for the width of its text.</param>
    /// <param name="adjustHeight">Whether the title becomes as high as its text. Otherwise it fills the
    /// height of <paramref name="textBounds"/>.</param>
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
        // Without text, the HUD elements can use the whole width of the button.
        if (data != null && Content is { Text: "", Image: null })
            extent.Width = area.Width;
        data?.CreateHUDContent(box, true, adjustHeight, ref extent);
        buttonBounds.Width = MathF.Max(extent.Width + settings.padding.Z, textBounds.Width);
        if (adjustHeight)
            SetHeight(MathF.Max(extent.Height + settings.padding.W, titleBounds.Height));
    }

    /// <summary>
    /// Reserves an area beside the text for the button's info, such as a price. Returns null if the info gets no area of its own.
    /// </summary>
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

    /// <summary>
    /// Returns the icon if the settings place it within the text. Otherwise reserves an area to the
    /// left of the text for the icon, and returns null.
    /// </summary>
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
        // Replaces an empty text with a space, so that the button is as high as a line of text.
        new(text == "" ? " " : text, area, settings.lineSpacing, alignment, vAlignment,
            adjustHeight ? BoxHeightAdjustment.Auto : BoxHeightAdjustment.None, settings.oneline, format, iconSize, startIcon: icon, contentIcon: contentIcon);

    /// <param name="padding">Free space at the left, top, right and bottom.</param>
    private static Rect Inside(Rect outer, Vector4 padding) =>
        new(padding.X, padding.Y, outer.Width - padding.X - padding.Z, outer.Height - padding.Y - padding.W);

    /// <summary>Aligns the texts vertically if the button is taller than they are.</summary>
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

    /// <summary>Returns how far a text or icon has to be moved down to be aligned.</summary>
    /// <param name="free">How much taller the area is than the text or icon.</param>
    internal static float Drop(VerticalTextAlignment alignment, float free) => free <= 0 ? 0 : alignment switch
    {
        VerticalTextAlignment.Middle => free / 2,
        VerticalTextAlignment.Bottom => free,
        _ => 0,
    };

    #endregion

    #region Position and size

    /// <summary>Sets the position and size of a button without a title.</summary>
    public void SetBounds(Rect bounds)
    {
        titleBounds = buttonBounds = bounds;
        UpdateObjectBounds();
    }

    /// <summary>Sets the position of the title. The button is placed to its right.</summary>
    public void SetPosition(Vector2 position)
    {
        titleBounds.Position = position;
        buttonBounds.Position = position + new Vector2(titleBounds.Width, 0);
        UpdateObjectBounds();
    }

    /// <summary>Moves title and button together, so that the anchor point of their common area is at <paramref name="position"/>.</summary>
    public void SetPosition(Vector2 position, TextAnchor anchor) =>
        SetPosition(position - GUIHelper.GetRectAnchor(new(0, 0, titleBounds.Width + buttonBounds.Width, buttonBounds.Height), anchor));

    public void SetHeight(float height) => titleBounds.Height = buttonBounds.Height = height;

    /// <summary>Makes the button as large as its text with the padding around it.</summary>
    public void SetToContentSize(Vector4 padding)
    {
        // Removes the free space on the text's left. The bounds already include the padding on the left
        // and at the top, so only the rest is added.
        contentLabel!.TrimLeft();
        buttonBounds.Size = contentLabel.bounds.Size + new Vector2(padding.Z, padding.W);
    }

    /// <summary>
    /// Enlarges the button to <paramref name="size"/>, and keeps its text in the middle. Before the call, the button must be
    /// just as large as its text.
    /// </summary>
    internal void Enlarge(Vector2 size)
    {
        var room = (size - buttonBounds.Size) / 2;
        contentLabel!.ChangePosition(room.X, room.Y);
        contentImage.Position += room;
        buttonBounds.Size = size;
    }

    /// <summary>
    /// Widens the button to <paramref name="width"/>, and aligns its text. Before the call, the button must be just as wide
    /// as its text.
    /// </summary>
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

    /// <summary>Enlarges <paramref name="size"/> until it is at least as wide and as high as this button.</summary>
    public void CheckBiggestContent(ref Vector2 size) => size = Vector2.Max(size, buttonBounds.Size);

    #endregion

    /// <summary>Converts a position in the content area of the box into one relative to the button's upper left corner.</summary>
    public void GetInButtonPosition(ref Vector2 position) => position -= buttonBounds.Position;

    /// <summary>Passes a click to the HUD elements inside the button. Returns whether they have used it.</summary>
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

    /// <summary>Limits the opacity of everything that is drawn next. Never increases it.</summary>
    internal static void LowerAlpha(float alpha) => Gui.Color = Gui.Color.WithAlpha(MathF.Min(Gui.Color.A, alpha));

    /// <summary>Draws the title to the left of the button.</summary>
    internal void ShowTitle()
    {
        if (titleLabel == null)
            return;
        Gui.BeginGroup(titleBounds);
        Gui.DrawTexture(titleImage, Title.Image);
        titleLabel.Show();
        Gui.EndGroup();
    }

    /// <summary>Draws everything inside the button. Positions are relative to the button's corner.</summary>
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
    /// <summary>Free space inside the button's border, in pixels: left, top, right, bottom.</summary>
    public Vector4 padding = new(10, 10, 10, 10);

    /// <summary>Whether the button is drawn behind the text. Otherwise only the text is shown.</summary>
    public bool showButton = true;

    /// <summary>Whether each text on the button is shortened to its first line.</summary>
    public bool oneline;
    public float lineSpacing = 10;

    /// <summary>How the text is aligned if the button is taller than the text: at the top, middle or bottom.</summary>
    public VerticalTextAlignment contentVerticalAlignment;

    /// <summary>The vertical alignment of the additional info, such as a price, on a button that is taller than the info.</summary>
    public VerticalTextAlignment infoVerticalAlignment;
    public TextAlignment alignment;

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextAlignment alignmentInfo = TextAlignment.Right;

    /// <summary>
    /// How texts and icons of different heights are aligned in a line of the button's additional info, such
    /// as a price: at their tops, middles or bottoms.
    /// </summary>
    public VerticalTextAlignment vAlignmentInfo = VerticalTextAlignment.Bottom;

    /// <summary>
    /// Whether the button's text and its additional info, such as a price, have separate areas. Otherwise long texts can overlap the info.
    /// </summary>
    public bool separateInfo;

    /// <summary>
    /// The end of the button at which the additional info, such as a price, is shown; used only if <see cref="separateInfo"/> is true.
    /// </summary>
    public ChoiceInfoPosition infoPosition = ChoiceInfoPosition.Right;

    /// <summary>
    /// Free space between the button's text and the area of its additional info, such as a price; used
    /// only if <see cref="separateInfo"/> is true.
    /// </summary>
    public float infoPadding = 5;

    /// <summary>
    /// The width of the area for the button's additional info, such as a price: in pixels or in percent of the button's inner width,
    /// depending on <see cref="infoWidthType"/>. Used only if <see cref="separateInfo"/> is true.
    /// </summary>
    public float infoWidth = 100;
    public ValueSetter infoWidthType = ValueSetter.Value;

    /// <summary>
    /// Whether the button's icon is part of the first line of text. Otherwise the icon has its own area to the left of the
    /// text.
    /// </summary>
    public bool alignIcons = true;

    /// <summary>Free space between an icon and the text to its right; used only if <see cref="alignIcons"/> is false.</summary>
    public float iconPadding = 5;
    public TextFormat textFormat = new();

    /// <summary>
    /// Whether the button's additional info has its own text format, <see cref="infoFormat"/>, instead of <see cref="textFormat"/>.
    /// </summary>
    public bool ownInfoFormat;
    public TextFormat infoFormat = new();

    /// <summary>
    /// Whether the title to the left of the button has its own text format, <see cref="titleFormat"/>, instead of <see cref="textFormat"/>.
    /// </summary>
    public bool ownTitleFormat;
    public TextFormat titleFormat = new();
}

public delegate void ButtonClick(int index);

/// <summary>The icon that marks the selected choice.</summary>
public class ChoiceIconSettings : BaseData
{
    public Texture? icon;

    /// <summary>
    /// Which point of the icon lies at <see cref="choiceAnchor"/> of the selected choice: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor anchor = TextAnchor.MiddleCenter;

    /// <summary>The point of the selected choice at which the icon is placed: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor choiceAnchor = TextAnchor.MiddleLeft;

    /// <summary>Whether the icon is also shown while the GUI box doesn't have the focus.</summary>
    public bool showUnfocused;

    /// <summary>The icon's offset from the point that <see cref="choiceAnchor"/> selects.</summary>
    public Vector2 offset;

    /// <summary>Whether the icon moves back and forth.</summary>
    public bool fadePosition;

    /// <summary>How far the icon moves back and forth; used only if <see cref="fadePosition"/> is true.</summary>
    public Vector2 fadeOffset;

    /// <summary>How long the icon moves in each direction, in seconds; used only if <see cref="fadePosition"/> is true.</summary>
    public float fadeTime = 1;

    /// <summary>
    /// How the icon's speed changes while it moves away from the selected choice; used only if <see cref="fadePosition"/> is true.
    /// </summary>
    public EaseType interpolate;

    /// <summary>
    /// How the icon's speed changes while it moves back to the selected choice; used only if <see cref="fadePosition"/> is true.
    /// </summary>
    public EaseType interpolateBack;

    /// <summary>Draws the icon at the selected choice; used only in the immediate-mode GUI.</summary>
    public void Show(Rect choice, Vector2 fadePos)
    {
        if (icon.IsAlive())
            Gui.DrawTexture(GetBounds(choice, fadePos), icon);
    }

    /// <summary>Creates the icon on the canvas. Returns null if the settings have no icon.</summary>
    public RectLayout? CreateObject(WorldObject parent)
    {
        if (!icon.IsAlive())
            return null;
        var made = UIHelper.CreateImage(icon, null, new(0, 0, icon.Width, icon.Height), parent).Layout;
        made.WorldObject.Name = "Choice Icon";
        return made;
    }

    /// <param name="scroll">How far the choices are scrolled, in pixels. The icon is hidden if this moves it out of view.</param>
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

    /// <summary>Called every frame. Moves the icon back and forth near the selected choice.</summary>
    public void Tick(float delta, ref bool fadingBack, ref Vector2 fadePos, ref float time)
    {
        if (!fadePosition || !icon.IsAlive())
            return;
        time += delta;
        if (Interpolate.Ease(fadingBack ? interpolateBack : interpolate) is { } ease)
            fadePos = fadingBack ? Interpolate.Ease(ease, fadeOffset, -fadeOffset, time, fadeTime) : Interpolate.Ease(ease, Vector2.Zero, fadeOffset, time, fadeTime);
        if (time >= fadeTime)
        {
            time = 0;
            fadingBack = !fadingBack;
        }
    }
}

/// <summary>The animation that turns a circle of choices when another choice is selected.</summary>
public class ChoiceCircleInterpolation : BaseData
{
    /// <summary>How long the circle of choices takes to turn to the newly selected one, in seconds.</summary>
    public float time = 0.3f;
    public EaseType interpolation;

    /// <summary>Whether the choices are blocked while their circle is turning.</summary>
    public bool block;
}

/// <summary>
/// The current rotation of choices that are arranged in a circle. Each box has its own, since boxes
/// with the same template share their settings.
/// </summary>
public struct ChoiceCircleTurn
{
    private float start, distance, elapsed;

    public float Offset { get; private set; }

    public bool IsRunning { get; private set; }

    public void Start(float start, float distance)
    {
        this.start = start;
        this.distance = distance;
        elapsed = 0;
        Offset = start;
        IsRunning = true;
    }

    public void Tick(ChoiceCircleInterpolation settings)
    {
        elapsed += TarvCore.Instance.GUITimeDelta;
        if (Interpolate.Ease(settings.interpolation) is { } ease)
            Offset = ease(start, distance, elapsed, settings.time);
        IsRunning = elapsed < settings.time;
    }
}

/// <summary>The texts of buttons that appear in many menus.</summary>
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
