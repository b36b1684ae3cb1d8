using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// What happens to text that is longer than its box: it is split into pages ("None"), the box grows ("Auto"), or the text scrolls.
/// </summary>
public enum BoxHeightAdjustment { None = 0, Auto = 1, Scroll = 2 }

public enum TextAlignment { Left = 0, Center = 1, Right = 2 }

public enum VerticalTextAlignment { Top = 0, Middle = 1, Bottom = 2 }

/// <summary>How choices are arranged: in rows and columns, on a circle, or each at its own position.</summary>
public enum ChoiceButtonMode { List = 0, Circle = 1, Position = 2 }

/// <summary>
/// A direction. In a GUI box, "Vertical" fills a grid column by column, and "Horizontal" row by row. In HUDs, it is the other way round.
/// </summary>
public enum ColumnFill { Vertical = 0, Horizontal = 1 }

public enum TabsPosition { Top = 0, Bottom = 1 }

/// <summary>Where the arrows for tabs are: both before the tabs, one at each end, or both after them.</summary>
public enum ArrowButtonPosition { Left = 0, LeftRight = 1, Right = 2 }

/// <summary>The template for a kind of box: its position and size, its layout, and settings that replace the defaults in the menu settings.</summary>
public class GUIBoxSetting : BaseNamedData
{
    /// <summary>The GUI layer that contains the box. Higher layers are drawn over lower ones.</summary>
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;

    /// <summary>Whether the box can show tooltips, and keeps the pointer from reaching anything behind the box.</summary>
    public bool cursorOver = true;

    /// <summary>
    /// Whether a key that accepts or cancels in the box does nothing else in the same frame. Otherwise the
    /// same key press could also make the player jump.
    /// </summary>
    public bool resetHaldenInput = true;

    /// <summary>
    /// How the box handles text that is too long: "None" splits it into pages, "Auto" makes the
    /// box taller, "Scroll" lets the player scroll.
    /// </summary>
    public BoxHeightAdjustment heightAdjustment;

    /// <summary>Free space between the text and the scroll bar.</summary>
    public float scrollPadding = 5;

    /// <summary>Whether the box has its own <see cref="scrollSpeed"/> for keys, instead of the one in the menu settings.</summary>
    public bool ownScrollSpeed;

    /// <summary>
    /// How far the text scrolls in a sixtieth of a second while a scroll key is held, in pixels. On a canvas, one notch
    /// of the mouse wheel scrolls ten times as far.
    /// </summary>
    public float scrollSpeed = 3;

    /// <summary>Whether a box that grows with its text always has at least the height of <see cref="boxBounds"/>.</summary>
    public bool useAutoMinHeight;

    /// <summary>Whether a text without choices is shortened to its first line.</summary>
    public bool oneline;

    // Position on the screen.

    /// <summary>Whether the box is moved back if it would extend beyond the screen, for example beside a cursor at the edge.</summary>
    public bool limitToScreen;

    /// <summary>The minimum distance between the box and the edges of the screen: left, top, right, bottom.</summary>
    public Vector4 screenPadding;
    public bool dragable;

    /// <summary>The area that the player can grab to drag the whole box, relative to the box's upper left corner.</summary>
    public Rect dragBounds = new(0, 0, 1920, 20);

    // The position and size of the box, and the layout of its content.

    /// <summary>Whether the box opens at the cursor. If so, its position is an offset from the cursor.</summary>
    public bool atCursor;

    /// <summary>Whether the box keeps following the cursor; used only if <see cref="atCursor"/> is true.</summary>
    public bool followCursor;

    /// <summary>Whether the box follows the cursor even while it is closing; used only if <see cref="followCursor"/> is true.</summary>
    public bool followAtClose;

    /// <summary>
    /// The box's position and size, in pixels of <see cref="GameSettings.defaultScreen"/>. X and Y are the position
    /// of the point that <see cref="boxAnchor"/> selects.
    /// </summary>
    public Rect boxBounds = new(100, 100, 300, 200);

    /// <summary>
    /// The point of the box that lies at the position in <see cref="boxBounds"/>: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor boxAnchor;

    /// <summary>Free space inside the box's border: left, top, right, bottom.</summary>
    public Vector4 boxPadding = new(10, 10, 10, 10);
    public float lineSpacing = 10;

    /// <summary>Whether the box has a visible frame. Otherwise only its content is shown.</summary>
    public bool showBox = true;

    /// <summary>How the content is aligned if the box is taller than the content: at the top, middle or bottom.</summary>
    public VerticalTextAlignment contentVerticalAlignment;
    public TextFormat textFormat = new();
    public TextAlignment alignment;

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public int textColumns = 1;
    public float textColumnSpacing = 10;

    // Texts that appear letter by letter.

    /// <summary>Whether texts appear letter by letter.</summary>
    public bool useTextTyping;

    /// <summary>How many characters appear at once while text is being typed.</summary>
    public int typingIncrease = 1;

    /// <summary>Seconds until the next characters appear, at a text speed of 1; 0 to add characters every frame.</summary>
    public float typingInterval;
    public SoundClip? typingClip;

    /// <summary>Seconds between two sounds while text is being typed, at a text speed of 1.</summary>
    public float typingAudioInterval = 0.5f;
    public float typingVolume = 1;

    // Settings for input fields.
    public float inputFieldSpacing = 10;

    /// <summary>
    /// Whether the controls of all input fields are aligned: they begin at the same horizontal position, and have the same width.
    /// </summary>
    public bool alignInputFields = true;

    // Settings for the field that shows the speaker's name or the title.

    /// <summary>The position and size of the field that shows the speaker's name or the title.</summary>
    public Rect nameBounds = new(0, 0, 150, 50);

    /// <summary>
    /// The point of the name field that lies at the position in <see cref="nameBounds"/>: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor nameAnchor = TextAnchor.LowerLeft;

    /// <summary>Whether the position of the name field is relative to the box, instead of the screen.</summary>
    public bool nameRelative = true;

    /// <summary>The point of the box from which the name field's position is measured, for example a corner.</summary>
    public TextAnchor nameRelativeTo;
    public Vector4 namePadding = new(5, 1, 5, 1);
    public float nameLineSpacing = 10;
    public bool showNameBox = true;

    /// <summary>Whether the name field is only as wide as the name.</summary>
    public bool nameAdjWidth;
    public bool nameAdjHeight;

    /// <summary>How the name is aligned if its field is taller than the name: at the top, middle or bottom.</summary>
    public VerticalTextAlignment nameVerticalAlignment;
    public TextFormat nameTextFormat = new();
    public TextAlignment alignmentName;

    /// <summary>How texts and icons of different heights are aligned in a line of the name: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignmentName = VerticalTextAlignment.Bottom;

    // Choices.

    /// <summary>
    /// How choices are arranged: in a list, on a circle, or each at its own position. Choices for
    /// which there is no position follow in a list.
    /// </summary>
    public ChoiceButtonMode choiceMode;

    /// <summary>Free space between the text and the first choice, in pixels.</summary>
    public float choiceOffsetToText = 10;

    /// <summary>Free space between columns (X) and rows (Y) of choices, in pixels.</summary>
    public Vector2 choiceSpacing = new(10, 10);
    public int choiceColumns = 1;

    /// <summary>Whether choices fill one column after the other ("Vertical") or one row after the other ("Horizontal").</summary>
    public ColumnFill columnFill;

    /// <summary>The distance of the choices from the centre of their circle, in pixels.</summary>
    public float circleRadius = 100;

    /// <summary>How much of the circle the choices fill, in degrees; 360 for the whole circle.</summary>
    public float circleDegree = 360;

    /// <summary>The angle at which the first choice is placed on the circle, in degrees clockwise from the top.</summary>
    public float circleFirstOffset;

    /// <summary>Whether the choices on the circle follow each other counter-clockwise.</summary>
    public bool circleInverse;

    /// <summary>Which point of a choice lies on the circle: its centre, a corner or the middle of an edge.</summary>
    public TextAnchor circleChoiceAnchor = TextAnchor.MiddleCenter;

    /// <summary>Whether the circle turns until the selected choice is at the angle <see cref="circleFirstOffset"/>.</summary>
    public bool circleRotateSelection;

    /// <summary>
    /// Whether the circle turns gradually, instead of immediately; used only if <see cref="circleRotateSelection"/> is true.
    /// </summary>
    public bool circleInterpolate;
    public ChoiceCircleInterpolation? circleInterpolation;

    /// <summary>
    /// Whether pushing a stick selects the choice in that direction on the circle; used only if
    /// <see cref="circleRotateSelection"/> is false.
    /// </summary>
    public bool circleRadialSelection;

    /// <summary>The positions of the choices, in order; used only if <see cref="choiceMode"/> is "Position".</summary>
    public ChoicePositionSetting[] choicePosition = [];
    public ButtonSettings buttonSettings = new();

    /// <summary>The opacity of inactive choices, from 0 to 1.</summary>
    public float choiceInactiveAlpha = 0.5f;

    /// <summary>Free space between the title of a choice and its button.</summary>
    public float choiceTitlePadding = 10;

    /// <summary>How a title is aligned beside a taller choice: at the top, middle or bottom.</summary>
    public VerticalTextAlignment choiceTitleVerticalAlignment;
    public bool choiceSetTitleWidth;

    /// <summary>
    /// The width of the column of titles; used only if <see cref="choiceSetTitleWidth"/> is true.
    /// Otherwise the column is as wide as the longest title.
    /// </summary>
    public float choiceTitleWidth = 200;
    public TextAlignment alignmentTitle;

    /// <summary>How texts and icons of different heights are aligned in a line of a title: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignmentTitle = VerticalTextAlignment.Bottom;

    /// <summary>Whether the selection moves from the last choice on to the first, and from the first back to the last.</summary>
    public bool loop;

    /// <summary>
    /// Whether a click accepts a choice only if it was already selected. Otherwise the first click both selects and accepts it.
    /// </summary>
    public bool selectFirst;

    /// <summary>Seconds until a choice can be accepted, counted from when the content appears. Choices can be selected immediately.</summary>
    public float choiceReadTime;

    /// <summary>Whether choices can be clicked while the box doesn't have the focus.</summary>
    public bool unfocusedChoice;

    /// <summary>How far the selected choice is moved to the right, in pixels.</summary>
    public float selectedChoiceOffset;

    /// <summary>
    /// Whether the player has to click on a choice to select it. Otherwise it is enough to move the pointer over the choice.
    /// </summary>
    public bool choiceBlockMouseOver;

    /// <summary>Whether choices have the width <see cref="choiceWidth"/>, instead of filling the box.</summary>
    public bool choiceDefineWidth;
    public float choiceWidth = 300;

    /// <summary>
    /// How far each row of choices is shifted to the right of the row above it, in pixels; used only
    /// if <see cref="choiceDefineWidth"/> is true.
    /// </summary>
    public float choiceOffsetX;

    /// <summary>Whether choices have the height <see cref="choiceHeight"/>, instead of the height of their content.</summary>
    public bool choiceDefineHeight;
    public float choiceHeight = 100;

    /// <summary>Whether all choices are as tall as the tallest one.</summary>
    public bool cAdjustHeight;

    // Headers above the choices.

    /// <summary>Whether the box has its own settings for the headers above its choices, instead of those in the menu settings.</summary>
    public bool ownHeaders;
    public HeaderSettings? headerSettings;

    // Tabs.
    public TabsPosition tabsPosition;
    public Vector4 tabsPadding = new(10, 10, 10, 10);
    public float tabsSpacing;
    public ButtonSettings tabsButtonSettings = new();

    /// <summary>The opacity of inactive tabs, from 0 to 1.</summary>
    public float tabsInactiveAlpha = 0.5f;

    /// <summary>
    /// Whether all tabs have the width <see cref="tabsWidth"/>, whatever their content. Takes
    /// precedence over <see cref="tabsAdjustWidth"/>.
    /// </summary>
    public bool tabsSetWidth;
    public float tabsWidth = 200;

    /// <summary>Whether all tabs are as wide as the widest one.</summary>
    public bool tabsAdjustWidth = true;

    /// <summary>The position of the arrows that scroll the tabs. They only appear if there are more tabs than fit.</summary>
    public ArrowButtonPosition tabsArrowPosition;
    public LanguageContentButton tabsLeftArrow = new("<");
    public LanguageContentButton tabsRightArrow = new(">");

    // Opening and closing.
    public GUIBoxFade openBoxBehaviour = new();
    public GUIBoxFade closeBoxBehaviour = new(closes: true);

    // The box's own settings, in place of those in the menu settings.

    /// <summary>Whether the box has its own colours for when it doesn't have the focus, instead of those in the menu settings.</summary>
    public bool ownInactive;
    public InactiveColor? inactive;

    /// <summary>Whether the box has its own GUI skins, instead of those in the menu settings.</summary>
    public bool ownSkins;
    public GUIBoxSkins? skins;

    /// <summary>Whether the box has its own sounds, instead of those in the menu settings.</summary>
    public bool ownAudio;
    public MenuAudioClips? audio;

    /// <summary>Whether the box has its own settings for its OK and Cancel buttons, instead of those in the menu settings.</summary>
    public bool ownButtons;
    public GUIBoxButtons? buttons;

    /// <summary>
    /// Whether the player can click anywhere in the box, or outside all boxes, instead of on the OK
    /// button; used only in a box without choices and without a cancel button.
    /// </summary>
    public bool clickAccepts;

    /// <summary>Whether the box has its own position for portraits, instead of the one in the menu settings.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>Whether the box has its own icon to mark the selected choice, instead of the one in the menu settings.</summary>
    public bool ownChoiceIcon;
    public ChoiceIconSettings? choiceIcon;

    /// <summary>Whether the box has its own keys, instead of those in the game control settings.</summary>
    public bool ownControls;
    public MenuControls? controls;

    /// <summary>Whether the box has its own size for icons, instead of the one in the menu settings.</summary>
    public bool ownIconSize;
    public IconSizeSetting? iconSize;

    public GUIBoxSetting() { }

    public GUIBoxSetting(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Converts data from older projects, which stored the alignment, the offset of choices, and the
        // opening and closing of boxes in other fields.
        if (data.Get("centerPosition", false))
            contentVerticalAlignment = VerticalTextAlignment.Middle;
        if (data.Contains<bool>("useFadeIn"))
        {
            openBoxBehaviour.SetOlderData(data, "In", "moveInStart");
            closeBoxBehaviour.SetOlderData(data, "Out", "moveOutEnd");
        }
        if (!data.Contains<float>(nameof(choiceOffsetToText)))
            choiceOffsetToText = lineSpacing;
    }
}

/// <summary>How a box opens or closes: with a sound, and by fading, moving or scaling.</summary>
public class GUIBoxFade : BaseData
{
    public SoundClip? audioClip;
    public float audioVolume = 1;
    public bool useFade;

    /// <summary>How long an opening or closing box waits before it begins to fade, in seconds.</summary>
    public float fadeDelay;
    public FadeColorSettings fade = new(0.3f, 0, 1);
    public bool useMove;

    /// <summary>
    /// Whether <see cref="movePosition"/> and the movement curves are relative to the box's usual
    /// position. Otherwise they are positions on the screen.
    /// </summary>
    public bool moveRelative;

    /// <summary>How long an opening or closing box waits before it begins to move, in seconds.</summary>
    public float moveDelay;
    public bool useMoveCurve;

    /// <summary>
    /// The box's horizontal position while it moves. The curve's time is in seconds. The move ends when this
    /// curve and <see cref="moveCurveY"/> have both ended.
    /// </summary>
    public Curve? moveCurveX;

    /// <summary>The box's vertical position while it moves. The curve's time is in seconds.</summary>
    public Curve? moveCurveY;

    /// <summary>How long the box moves, in seconds; used only if <see cref="useMoveCurve"/> is false.</summary>
    public float moveTime = 0.3f;

    /// <summary>Where an opening box comes from, or where a closing box goes; used only if <see cref="useMoveCurve"/> is false.</summary>
    public Vector2 movePosition;
    public EaseType moveInterpolation;
    public bool useScale;

    /// <summary>The point of the box that doesn't move while the box is scaled.</summary>
    public TextAnchor scaleAnchor = TextAnchor.MiddleCenter;

    /// <summary>How long an opening or closing box waits before it begins to grow or shrink, in seconds.</summary>
    public float scaleDelay;
    public bool useScaleCurve;

    /// <summary>The box's width while it grows or shrinks, where 1 is the usual width. The curve's time is in seconds.</summary>
    public Curve? scaleCurveX;

    /// <summary>The box's height while it grows or shrinks, where 1 is the usual height. The curve's time is in seconds.</summary>
    public Curve? scaleCurveY;

    /// <summary>How long the box grows or shrinks, in seconds; used only if <see cref="useScaleCurve"/> is false.</summary>
    public float scaleTime = 0.3f;

    /// <summary>The size of the box when it begins to open or has just closed; 1 for the usual size.</summary>
    public Vector2 scale = new(0.5f, 0.5f);
    public EaseType scaleInterpolation;

    public GUIBoxFade() { }

    public GUIBoxFade(bool closes)
    {
        if (closes)
            fade = new(0.3f, 1, 0);
    }

    /// <summary>
    /// Reads these settings from older data, where a single delay and a single interpolation apply to both moving and scaling.
    /// </summary>
    internal void SetOlderData(DataObject data, string way, string position)
    {
        useFade = data.Get($"useFade{way}", useFade);
        if (data.GetFile($"fade{way}") is { } colors)
            fade.SetData(colors);
        fadeDelay = data.Get($"fade{way}Delay", fadeDelay);
        useMove = data.Get($"move{way}", useMove);
        moveTime = data.Get($"move{way}Time", moveTime);
        movePosition = Read(data, position, movePosition);
        if (data.TryRead($"move{way}Interpolation", out EaseType ease))
            moveInterpolation = scaleInterpolation = ease;
        if (data.TryRead($"move{way}Delay", out float delay))
            moveDelay = scaleDelay = delay;
        if (useMove)
            useScale = data.Get($"move{way}UseScale", useScale);
        scale = Read(data, $"move{way}Scale", scale);
        scaleAnchor = data.Get($"move{way}ScaleAnchor", scaleAnchor);
    }

    private static Vector2 Read(DataObject data, string key, Vector2 value) =>
        data.TryRead(key, out float[]? parts) ? ArrayHelper.GetVector2(parts) : value;

    /// <summary>How long the box takes to open or close, in seconds and without the delays.</summary>
    internal float Length => MathF.Max(useFade ? MathF.Max(0, fade.time) : 0, MathF.Max(useMove ? MoveLength : 0, useScale ? ScaleLength : 0));

    internal float MoveLength => useMoveCurve ? MathF.Max(moveCurveX?.Length ?? 0, moveCurveY?.Length ?? 0) : moveTime;

    internal float ScaleLength => useScaleCurve ? MathF.Max(scaleCurveX?.Length ?? 0, scaleCurveY?.Length ?? 0) : scaleTime;

    public void PlayAudioClip() => MenuAudioClips.Play(audioClip, audioVolume);
}

/// <summary>The OK or the Cancel button of a box.</summary>
public class GUIBoxButton : BaseData
{
    /// <summary>The point of the box that the button's position is relative to: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor anchor = TextAnchor.LowerRight;

    /// <summary>
    /// The button's position and size. The position is relative to the point of the box that <see cref="anchor"/> selects.
    /// </summary>
    public Rect bounds = new(-150, 30, 150, 30);
    public ButtonSettings settings = new();
    public LanguageContentButton content = new();

    public GUIBoxButton() { }

    public GUIBoxButton(Rect bounds, string name) => (this.bounds, content) = (bounds, new(name));

    /// <summary>
    /// Creates this button for the given box. The position of the created button is always relative to the box's upper left corner.
    /// </summary>
    public ChoiceContent GetButton(GUIBox box)
    {
        var button = content.GetChoiceContent();
        button.iconSize ??= box.IconSize;
        button.InitContent(box, new(Vector2.Zero, bounds.Size), settings, true);
        var place = bounds;
        GUIHelper.GetRectAnchor(ref place, box.bounds.Width, box.bounds.Height, anchor);
        button.SetBounds(place);
        button.AdjustVerticalContentPosition(VerticalTextAlignment.Top, settings);
        return button;
    }
}

public class GUIBoxButtons : BaseData
{
    public float inactiveAlpha = 0.5f;
    public bool useOk = true;
    public GUIBoxButton ok = new(new(-150, -30, 150, 30), "Ok");
    public bool useCancel = true;
    public GUIBoxButton cancel = new(new(-300, -30, 150, 30), "Cancel");
}

/// <summary>The position of a choice in a box whose choices have the mode <see cref="ChoiceButtonMode.Position"/>.</summary>
public class ChoicePositionSetting : BaseData
{
    /// <summary>
    /// The position of the choice, relative to the upper left corner of the area for choices. This area begins below the text.
    /// </summary>
    public Vector2 position;
    public TextAnchor anchor = TextAnchor.MiddleCenter;
    public bool setSize;
    public Vector2 size = new(50, 50);
}

public class GUIBoxesSettings(TarvProjectAsset project) : ListSettings<GUIBoxSetting>(project, [new("Default Position")])
{
    public override string FILENAME => "guiBoxes";
    public override TarvDataType DataType => TarvDataType.GUIBox;
    protected override string Word => "GUIBox";

    /// <summary>Creates a box from the template with this index, which must exist.</summary>
    public GUIBox Create(int index) => new(data[index]);

    protected override string TypeOf(int index) => Tarv.GUILayers.GetName(data[index].layerID);
}
