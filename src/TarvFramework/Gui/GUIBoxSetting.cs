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

    /// <summary>Higher layers lie over lower ones.</summary>
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;

    /// <summary>The box keeps the pointer from what is behind it.</summary>
    public bool cursorOver = true;

    /// <summary>Accepting and cancelling here clears the engine's input axes.</summary>
    public bool resetHaldenInput = true;

    /// <summary>Without, a text that is too long runs over pages.</summary>
    public BoxHeightAdjustment heightAdjustment;

    /// <summary>Between text and scroll bar.</summary>
    public float scrollPadding = 5;
    public bool ownScrollSpeed;

    /// <summary>Pixels for each step of the scroll key.</summary>
    public float scrollSpeed = 3;

    /// <summary>With automatic height, the template's height is the least.</summary>
    public bool useAutoMinHeight;

    /// <summary>Of a text without choices only the first line is shown.</summary>
    public bool oneline;

    // Place.
    public bool limitToScreen;

    /// <summary>Left, top, right, bottom, as all paddings.</summary>
    public Vector4 screenPadding;
    public bool dragable;

    /// <summary>Where a drag of the whole box begins, relative to its upper left corner.</summary>
    public Rect dragBounds = new(0, 0, 1920, 20);

    // The box itself.

    /// <summary>The box opens at the cursor; its position is an offset from there.</summary>
    public bool atCursor;

    /// <summary>All the time, not only when it opens; only with <see cref="atCursor"/>.</summary>
    public bool followCursor;

    /// <summary>Also while it closes.</summary>
    public bool followAtClose;

    /// <summary>The point that <see cref="boxAnchor"/> names lies at the position.</summary>
    public Rect boxBounds = new(100, 100, 300, 200);
    public TextAnchor boxAnchor;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 boxPadding = new(10, 10, 10, 10);
    public float lineSpacing = 10;

    /// <summary>Off: the content stands alone, without a frame.</summary>
    public bool showBox = true;

    /// <summary>Of content that is lower than the box.</summary>
    public VerticalTextAlignment contentVerticalAlignment;
    public TextFormat textFormat = new();
    public TextAlignment alignment;

    /// <summary>Of the labels of one line to each other, as text beside icons.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public int textColumns = 1;
    public float textColumnSpacing = 10;

    // Texts that type themselves.
    public bool useTextTyping;

    /// <summary>Letters for each step.</summary>
    public int typingIncrease = 1;

    /// <summary>Seconds between two steps; 0 for one each frame.</summary>
    public float typingInterval;
    public SoundClip? typingClip;

    /// <summary>Seconds.</summary>
    public float typingAudioInterval = 0.5f;
    public float typingVolume = 1;

    // Input fields.
    public float inputFieldSpacing = 10;

    /// <summary>All input fields get the same width.</summary>
    public bool alignInputFields = true;

    // The name box.
    public Rect nameBounds = new(0, 0, 150, 50);
    public TextAnchor nameAnchor = TextAnchor.LowerLeft;

    /// <summary>Relative to the box; else to the screen.</summary>
    public bool nameRelative = true;

    /// <summary>The point of the box that the name box counts from.</summary>
    public TextAnchor nameRelativeTo;
    public Vector4 namePadding = new(5, 1, 5, 1);
    public float nameLineSpacing = 10;
    public bool showNameBox = true;

    /// <summary>As wide as the name asks.</summary>
    public bool nameAdjWidth;
    public bool nameAdjHeight;
    public VerticalTextAlignment nameVerticalAlignment;
    public TextFormat nameTextFormat = new();
    public TextAlignment alignmentName;
    public VerticalTextAlignment vAlignmentName = VerticalTextAlignment.Bottom;

    // Choices.
    /// <summary>By position, choices that have none of their own follow below in a list.</summary>
    public ChoiceButtonMode choiceMode;

    /// <summary>Between the text and the first choice.</summary>
    public float choiceOffsetToText = 10;

    /// <summary>Between columns and between rows.</summary>
    public Vector2 choiceSpacing = new(10, 10);
    public int choiceColumns = 1;

    /// <summary>Vertical goes down one column after the other, horizontal along one row after the other.</summary>
    public ColumnFill columnFill;
    public float circleRadius = 100;

    /// <summary>Degrees.</summary>
    public float circleDegree = 360;

    /// <summary>Degrees from the top to the first choice, clockwise.</summary>
    public float circleFirstOffset;

    /// <summary>Counter-clockwise.</summary>
    public bool circleInverse;
    public TextAnchor circleChoiceAnchor = TextAnchor.MiddleCenter;

    /// <summary>The choices turn until the selected one stands at the first place.</summary>
    public bool circleRotateSelection;

    /// <summary>They take their time for it.</summary>
    public bool circleInterpolate;
    public ChoiceCircleInterpolation? circleInterpolation;

    /// <summary>The axes select the choice at their angle.</summary>
    public bool circleRadialSelection;

    /// <summary>For the first choice, the second, and so on; only in that mode.</summary>
    public ChoicePositionSetting[] choicePosition = [];
    public ButtonSettings buttonSettings = new();

    /// <summary>From 0, unseen, to 1.</summary>
    public float choiceInactiveAlpha = 0.5f;

    /// <summary>Between a choice's title, which stands to its left, and its button.</summary>
    public float choiceTitlePadding = 10;
    public VerticalTextAlignment choiceTitleVerticalAlignment;
    public bool choiceSetTitleWidth;

    /// <summary>Only with <see cref="choiceSetTitleWidth"/>; else as the longest title asks.</summary>
    public float choiceTitleWidth = 200;
    public TextAlignment alignmentTitle;
    public VerticalTextAlignment vAlignmentTitle = VerticalTextAlignment.Bottom;

    /// <summary>From the last choice the selection goes on to the first.</summary>
    public bool loop;

    /// <summary>The first click selects a choice, the second accepts it.</summary>
    public bool selectFirst;

    /// <summary>Choices can be pressed while the box has no focus.</summary>
    public bool unfocusedChoice;

    /// <summary>How far to the right the selected choice stands out.</summary>
    public float selectedChoiceOffset;

    /// <summary>The pointer alone selects nothing.</summary>
    public bool choiceBlockMouseOver;

    /// <summary>Else a choice is as wide as the box.</summary>
    public bool choiceDefineWidth;
    public float choiceWidth = 300;

    /// <summary>Each choice stands so much to the right of the one before; only with <see cref="choiceDefineWidth"/>.</summary>
    public float choiceOffsetX;

    /// <summary>Else a choice is as high as its content.</summary>
    public bool choiceDefineHeight;
    public float choiceHeight = 100;

    /// <summary>All choices are as high as the highest.</summary>
    public bool cAdjustHeight;

    // Headers above the choices.
    public bool ownHeaders;
    public HeaderSettings? headerSettings;

    // Tabs.
    public TabsPosition tabsPosition;
    public Vector4 tabsPadding = new(10, 10, 10, 10);
    public float tabsSpacing;
    public ButtonSettings tabsButtonSettings = new();

    /// <summary>From 0, unseen, to 1.</summary>
    public float tabsInactiveAlpha = 0.5f;
    public bool tabsSetWidth;
    public float tabsWidth = 200;

    /// <summary>All tabs are as wide as the widest.</summary>
    public bool tabsAdjustWidth = true;

    /// <summary>Arrows appear when the tabs need more room than there is.</summary>
    public ArrowButtonPosition tabsArrowPosition;
    public LanguageContentButton tabsLeftArrow = new("<");
    public LanguageContentButton tabsRightArrow = new(">");

    // Opening and closing.
    public GUIBoxFade openBoxBehaviour = new();
    public GUIBoxFade closeBoxBehaviour = new(closes: true);

    // What replaces the menus' defaults.
    public bool ownInactive;
    public InactiveColor? inactive;
    public bool ownSkins;
    public GUIBoxSkins? skins;
    public bool ownAudio;
    public MenuAudioClips? audio;
    public bool ownButtons;
    public GUIBoxButtons? buttons;

    /// <summary>Without choices, a click anywhere on the box counts as its OK button.</summary>
    public bool clickAccepts;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool ownChoiceIcon;
    public ChoiceIconSettings? choiceIcon;
    public bool ownControls;
    public MenuControls? controls;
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

    /// <summary>Seconds.</summary>
    public float fadeDelay;
    public FadeColorSettings fade = new(0.3f, 0, 1);
    public bool useMove;

    /// <summary>Position and curves count from the box's place.</summary>
    public bool moveRelative;

    /// <summary>Seconds.</summary>
    public float moveDelay;
    public bool useMoveCurve;

    /// <summary>Position over the seconds; the move ends with the later of the two.</summary>
    public Curve? moveCurveX;
    public Curve? moveCurveY;

    /// <summary>Seconds.</summary>
    public float moveTime = 0.3f;

    /// <summary>Where the opening move starts, or the closing one ends.</summary>
    public Vector2 movePosition;
    public EaseType moveInterpolation;
    public bool useScale;

    /// <summary>The point of the box that stays where it is.</summary>
    public TextAnchor scaleAnchor = TextAnchor.MiddleCenter;

    /// <summary>Seconds.</summary>
    public float scaleDelay;
    public bool useScaleCurve;

    /// <summary>Size over the seconds.</summary>
    public Curve? scaleCurveX;
    public Curve? scaleCurveY;

    /// <summary>Seconds.</summary>
    public float scaleTime = 0.3f;

    /// <summary>The size at which opening starts, or closing ends; the box itself has 1.</summary>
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
    /// <summary>The corner of the box that the bounds count from.</summary>
    public TextAnchor anchor = TextAnchor.LowerRight;

    /// <summary>Counted from the anchor's corner.</summary>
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
    /// <summary>Counted from the end of the text, at the left.</summary>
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
        for (var i = 0; i < names.Length; i++)
            names[i] = $"{Tarv.GUILayers.GetName(data[i].layerID)}/{names[i]}";
        return names;
    }

    protected override string NameOf(GUIBoxSetting entry) => entry.name;
}
