using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What happens to more text than there is room for: it runs over pages, the box grows, or it scrolls.</summary>
public enum BoxHeightAdjustment { None = 0, Auto = 1, Scroll = 2 }

public enum TextAlignment { Left = 0, Center = 1, Right = 2 }

public enum VerticalTextAlignment { Top = 0, Middle = 1, Bottom = 2 }

/// <summary>In rows and columns, on a circle, or each at a place of its own.</summary>
public enum ChoiceButtonMode { List = 0, Circle = 1, Position = 2 }

/// <summary>Which way a grid is filled; see the fields, since displays mean it the other way round.</summary>
public enum ColumnFill { Vertical = 0, Horizontal = 1 }

public enum TabsPosition { Top = 0, Bottom = 1 }

/// <summary>Both arrows before the tabs, one at each end, or both behind them.</summary>
public enum ArrowButtonPosition { Left = 0, LeftRight = 1, Right = 2 }

/// <summary>
/// The template of a kind of box: its place and size, how texts, choices and tabs are laid out in it, how it opens and
/// closes, and which of the menus' defaults it replaces. One template serves any number of boxes.
/// </summary>
public class GUIBoxSetting : BaseIndexData
{
    public string name = "";

    /// <summary>The GUI layer in which the box lies; higher layers lie over lower ones.</summary>
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;

    /// <summary>The box notices the pointer, so that it has tooltips, and what lies behind it doesn't.</summary>
    public bool cursorOver = true;

    /// <summary>A key that accepts or cancels here does nothing else in the same moment, as make the player jump.</summary>
    public bool resetHaldenInput = true;

    /// <summary>Whether the box grows with its text, or scrolls it. Otherwise a text that is too long goes on on further pages.</summary>
    public BoxHeightAdjustment heightAdjustment;

    /// <summary>Free space between the text and the scroll bar.</summary>
    public float scrollPadding = 5;

    /// <summary>How fast keys scroll the text is said here, not by the menu settings.</summary>
    public bool ownScrollSpeed;

    /// <summary>How far the text scrolls with each step of a key, in pixels.</summary>
    public float scrollSpeed = 3;

    /// <summary>A box that grows with its text is never lower than <see cref="boxBounds"/> say.</summary>
    public bool useAutoMinHeight;

    /// <summary>Of a text without choices only the first line is shown.</summary>
    public bool oneline;

    // Place.

    /// <summary>The box is moved back into the screen wherever it would reach beyond it, as beside a cursor at the edge.</summary>
    public bool limitToScreen;

    /// <summary>How near the box may come to the screen's edges: left, top, right, bottom.</summary>
    public Vector4 screenPadding;
    public bool dragable;

    /// <summary>The area with which the player drags the whole box, counted from its upper left corner.</summary>
    public Rect dragBounds = new(0, 0, 1920, 20);

    // The box itself.

    /// <summary>The box opens where the cursor is; its position is counted from there.</summary>
    public bool atCursor;

    /// <summary>The box goes on following the cursor; only with <see cref="atCursor"/>.</summary>
    public bool followCursor;

    /// <summary>The box also follows the cursor while it closes; only with <see cref="followCursor"/>.</summary>
    public bool followAtClose;

    /// <summary>
    /// The box's position and size, in pixels of the screen that <see cref="GameSettings.defaultScreen"/> describes. At the
    /// position lies the point that <see cref="boxAnchor"/> names.
    /// </summary>
    public Rect boxBounds = new(100, 100, 300, 200);

    /// <summary>Which point of the box lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor boxAnchor;

    /// <summary>Free space within the border: left, top, right, bottom.</summary>
    public Vector4 boxPadding = new(10, 10, 10, 10);
    public float lineSpacing = 10;

    /// <summary>Draws a frame; otherwise the content stands alone.</summary>
    public bool showBox = true;

    /// <summary>Where the content stands in a box that is higher than it: at the top, in the middle, at the bottom.</summary>
    public VerticalTextAlignment contentVerticalAlignment;
    public TextFormat textFormat = new();
    public TextAlignment alignment;

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public int textColumns = 1;
    public float textColumnSpacing = 10;

    // Texts that type themselves.

    /// <summary>Texts appear letter by letter.</summary>
    public bool useTextTyping;

    /// <summary>How many letters appear at once while a text is being typed.</summary>
    public int typingIncrease = 1;

    /// <summary>Seconds until the next letters appear; 0 means some in each frame.</summary>
    public float typingInterval;
    public SoundClip? typingClip;

    /// <summary>Seconds from one sound of typing to the next.</summary>
    public float typingAudioInterval = 0.5f;
    public float typingVolume = 1;

    // Input fields.
    public float inputFieldSpacing = 10;

    /// <summary>All input fields of the box are as wide as the widest.</summary>
    public bool alignInputFields = true;

    // The name box.

    /// <summary>The place and size of the field with the speaker's name or the title.</summary>
    public Rect nameBounds = new(0, 0, 150, 50);

    /// <summary>Which point of the name field lies at its place: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor nameAnchor = TextAnchor.LowerLeft;

    /// <summary>The name field's place counts from the box; otherwise from the screen.</summary>
    public bool nameRelative = true;

    /// <summary>From which point of the box the name field's place counts: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor nameRelativeTo;
    public Vector4 namePadding = new(5, 1, 5, 1);
    public float nameLineSpacing = 10;
    public bool showNameBox = true;

    /// <summary>The name field is as wide as the name needs.</summary>
    public bool nameAdjWidth;
    public bool nameAdjHeight;

    /// <summary>Where the name stands in a field that is higher than it: at the top, in the middle, at the bottom.</summary>
    public VerticalTextAlignment nameVerticalAlignment;
    public TextFormat nameTextFormat = new();
    public TextAlignment alignmentName;

    /// <summary>How letters and icons of different height stand in one line of the name: by their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignmentName = VerticalTextAlignment.Bottom;

    // Choices.

    /// <summary>How choices are arranged: in a list, a circle, or at places of their own. Those that have none follow in a list.</summary>
    public ChoiceButtonMode choiceMode;

    /// <summary>Free space between the text and the first choice.</summary>
    public float choiceOffsetToText = 10;

    /// <summary>Free space between columns (X) and rows (Y) of choices.</summary>
    public Vector2 choiceSpacing = new(10, 10);
    public int choiceColumns = 1;

    /// <summary>Whether choices fill one column after the other ("Vertical") or one row after the other ("Horizontal").</summary>
    public ColumnFill columnFill;

    /// <summary>How far the choices of a circle stand from its middle, in pixels.</summary>
    public float circleRadius = 100;

    /// <summary>How much of a circle they fill, in degrees; 360 is all of it.</summary>
    public float circleDegree = 360;

    /// <summary>Where the circle begins, in degrees from the top, clockwise.</summary>
    public float circleFirstOffset;

    /// <summary>The choices follow each other counter-clockwise.</summary>
    public bool circleInverse;

    /// <summary>Which point of a choice lies on the circle.</summary>
    public TextAnchor circleChoiceAnchor = TextAnchor.MiddleCenter;

    /// <summary>The circle turns until the selected choice is where the first one was.</summary>
    public bool circleRotateSelection;

    /// <summary>The circle turns slowly; otherwise it is there at once. Only with <see cref="circleRotateSelection"/>.</summary>
    public bool circleInterpolate;
    public ChoiceCircleInterpolation? circleInterpolation;

    /// <summary>A stick selects the choice towards which it is pushed.</summary>
    public bool circleRadialSelection;

    /// <summary>The places of the choices, the first one's first; only where <see cref="choiceMode"/> asks for them.</summary>
    public ChoicePositionSetting[] choicePosition = [];
    public ButtonSettings buttonSettings = new();

    /// <summary>How clearly inactive choices are seen, from 0 to 1.</summary>
    public float choiceInactiveAlpha = 0.5f;

    /// <summary>Free space between a choice's title, to its left, and its button.</summary>
    public float choiceTitlePadding = 10;

    /// <summary>Where a title stands beside a choice that is higher than it: at the top, in the middle, at the bottom.</summary>
    public VerticalTextAlignment choiceTitleVerticalAlignment;
    public bool choiceSetTitleWidth;

    /// <summary>How wide the column of titles is; only with <see cref="choiceSetTitleWidth"/>, otherwise as the longest one needs.</summary>
    public float choiceTitleWidth = 200;
    public TextAlignment alignmentTitle;

    /// <summary>How letters and icons of different height stand in one line of a title: by their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignmentTitle = VerticalTextAlignment.Bottom;

    /// <summary>After the last choice comes the first again.</summary>
    public bool loop;

    /// <summary>The first click on a choice selects it, and the second accepts it; otherwise the first accepts it.</summary>
    public bool selectFirst;

    /// <summary>Seconds from the box's appearance on in which choices can be selected, but not accepted: nobody has read them yet.</summary>
    public float choiceReadTime;

    /// <summary>Choices can be clicked on while the box has no focus.</summary>
    public bool unfocusedChoice;

    /// <summary>How far the selected choice is moved to the right.</summary>
    public float selectedChoiceOffset;

    /// <summary>The pointer selects no choice before a click.</summary>
    public bool choiceBlockMouseOver;

    /// <summary>Choices are as wide as is said here; otherwise as the box.</summary>
    public bool choiceDefineWidth;
    public float choiceWidth = 300;

    /// <summary>How far each choice stands to the right of the one before; only with <see cref="choiceDefineWidth"/>.</summary>
    public float choiceOffsetX;

    /// <summary>Choices are as high as is said here; otherwise as their content needs.</summary>
    public bool choiceDefineHeight;
    public float choiceHeight = 100;

    /// <summary>All choices are as high as the highest.</summary>
    public bool cAdjustHeight;

    // Headers above the choices.

    /// <summary>How headers above columns of choices look is said here, not by the menu settings.</summary>
    public bool ownHeaders;
    public HeaderSettings? headerSettings;

    // Tabs.
    public TabsPosition tabsPosition;
    public Vector4 tabsPadding = new(10, 10, 10, 10);
    public float tabsSpacing;
    public ButtonSettings tabsButtonSettings = new();

    /// <summary>How clearly tabs are seen that aren't selected, from 0 to 1.</summary>
    public float tabsInactiveAlpha = 0.5f;

    /// <summary>All tabs are as wide as <see cref="tabsWidth"/> says, whatever they hold. This comes before <see cref="tabsAdjustWidth"/>.</summary>
    public bool tabsSetWidth;
    public float tabsWidth = 200;

    /// <summary>All tabs are as wide as the widest.</summary>
    public bool tabsAdjustWidth = true;

    /// <summary>Where arrows stand that lead to further tabs. They appear when there are more tabs than fit.</summary>
    public ArrowButtonPosition tabsArrowPosition;
    public LanguageContentButton tabsLeftArrow = new("<");
    public LanguageContentButton tabsRightArrow = new(">");

    // Opening and closing.
    public GUIBoxFade openBoxBehaviour = new();
    public GUIBoxFade closeBoxBehaviour = new(closes: true);

    // What replaces the menus' defaults.

    /// <summary>How the box looks without the focus is said here, not by the menu settings.</summary>
    public bool ownInactive;
    public InactiveColor? inactive;

    /// <summary>Which GUI skins the box has is said here, not by the menu settings.</summary>
    public bool ownSkins;
    public GUIBoxSkins? skins;

    /// <summary>Which sounds the box makes is said here, not by the menu settings.</summary>
    public bool ownAudio;
    public MenuAudioClips? audio;

    /// <summary>How its OK and cancel buttons look is said here, not by the menu settings.</summary>
    public bool ownButtons;
    public GUIBoxButtons? buttons;

    /// <summary>In a box without choices a click anywhere, also beside all boxes, counts as its OK button.</summary>
    public bool clickAccepts;

    /// <summary>Where portraits stand beside the box is said here, not by the menu settings.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>How the selected choice is marked is said here, not by the menu settings.</summary>
    public bool ownChoiceIcon;
    public ChoiceIconSettings? choiceIcon;

    /// <summary>Which keys work in the box is said here, not by the menu settings.</summary>
    public bool ownControls;
    public MenuControls? controls;

    /// <summary>How large icons are is said here, not by the menu settings.</summary>
    public bool ownIconSize;
    public IconSizeSetting? iconSize;

    public GUIBoxSetting() { }

    public GUIBoxSetting(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older projects knew no other alignment, kept both fades in one place, and spaced choices like lines.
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

/// <summary>How a box opens or closes: with a sound, a fade, a move and a change of size.</summary>
public class GUIBoxFade : BaseData
{
    public SoundClip? audioClip;
    public float audioVolume = 1;
    public bool useFade;

    /// <summary>Seconds until the box begins to fade.</summary>
    public float fadeDelay;
    public FadeColorSettings fade = new(0.3f, 0, 1);
    public bool useMove;

    /// <summary>Places are counted from where the box stands; otherwise from the screen.</summary>
    public bool moveRelative;

    /// <summary>Seconds until the box begins to move.</summary>
    public float moveDelay;
    public bool useMoveCurve;

    /// <summary>The box's X at each second of the move. The longer of the two curves says when it ends.</summary>
    public Curve? moveCurveX;

    /// <summary>The box's Y at each second of the move.</summary>
    public Curve? moveCurveY;

    /// <summary>Seconds that the box moves; only without curves.</summary>
    public float moveTime = 0.3f;

    /// <summary>Where the box comes from when it opens, or goes to when it closes.</summary>
    public Vector2 movePosition;
    public EaseType moveInterpolation;
    public bool useScale;

    /// <summary>Which point of the box stays in its place while its size changes.</summary>
    public TextAnchor scaleAnchor = TextAnchor.MiddleCenter;

    /// <summary>Seconds until the box begins to grow or shrink.</summary>
    public float scaleDelay;
    public bool useScaleCurve;

    /// <summary>The box's width at each second; 1 is the usual.</summary>
    public Curve? scaleCurveX;

    /// <summary>The box's height at each second; 1 is the usual.</summary>
    public Curve? scaleCurveY;

    /// <summary>Seconds that the box grows or shrinks; only without curves.</summary>
    public float scaleTime = 0.3f;

    /// <summary>How large the box is when it begins to open, or has closed; 1 is the usual size.</summary>
    public Vector2 scale = new(0.5f, 0.5f);
    public EaseType scaleInterpolation;

    public GUIBoxFade() { }

    public GUIBoxFade(bool closes)
    {
        if (closes)
            fade = new(0.3f, 1, 0);
    }

    /// <summary>Reads the keys that once stood among the template's own; some served for move and scale alike.</summary>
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

    /// <summary>Seconds, without the delays.</summary>
    internal float Length => MathF.Max(useFade ? MathF.Max(0, fade.time) : 0, MathF.Max(useMove ? MoveLength : 0, useScale ? ScaleLength : 0));

    internal float MoveLength => useMoveCurve ? MathF.Max(moveCurveX?.Length ?? 0, moveCurveY?.Length ?? 0) : moveTime;

    internal float ScaleLength => useScaleCurve ? MathF.Max(scaleCurveX?.Length ?? 0, scaleCurveY?.Length ?? 0) : scaleTime;

    public void PlayAudioClip() => MenuAudioClips.Play(audioClip, audioVolume);
}

/// <summary>The OK or the Cancel button of a box.</summary>
public class GUIBoxButton : BaseData
{
    /// <summary>From which corner of the box <see cref="bounds"/> count.</summary>
    public TextAnchor anchor = TextAnchor.LowerRight;

    /// <summary>The button's place and size, counted from the corner that <see cref="anchor"/> names.</summary>
    public Rect bounds = new(-150, 30, 150, 30);
    public ButtonSettings settings = new();
    public LanguageContentButton content = new();

    public GUIBoxButton() { }

    public GUIBoxButton(Rect bounds, string name) => (this.bounds, content) = (bounds, new(name));

    /// <summary>The button as the box shows it; its place counts from the upper left corner of the box.</summary>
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

/// <summary>The place of one choice in <see cref="ChoiceButtonMode.Position"/>.</summary>
public class ChoicePositionSetting : BaseData
{
    /// <summary>The choice's place, counted from the left end of the text's last line.</summary>
    public Vector2 position;
    public TextAnchor anchor = TextAnchor.MiddleCenter;
    public bool setSize;
    public Vector2 size = new(50, 50);
}

public class GUIBoxesSettings(TarvProjectAsset project) : ListSettings<GUIBoxSetting>(project)
{
    public GUIBoxSetting[] data = [new("Default Position")];

    public override string FILENAME => "guiBoxes";
    public override TarvDataType DataType => TarvDataType.GUIBox;
    protected override ref GUIBoxSetting[] Entries => ref data;
    protected override string Word => "GUIBox";

    protected override GUIBoxSetting NewEntry() => new("New");

    /// <summary>A new box made from a template, which must exist.</summary>
    public GUIBox Create(int index) => new(data[index]);

    public override string[] GetTypedNames(bool addIndex)
    {
        var names = GetNames(addIndex);
        if (addIndex)
            for (var i = 0; i < names.Length; i++)
                names[i] = $"{Tarv.GUILayers.GetName(data[i].layerID)}/{names[i]}";
        return names;
    }

    protected override string NameOf(GUIBoxSetting entry) => entry.name;
}
