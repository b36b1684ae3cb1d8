using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum BoxHeightAdjustment { None = 0, Auto = 1, Scroll = 2 }

public enum VerticalTextAlignment { Top = 0, Middle = 1, Bottom = 2 }

public enum ChoiceButtonMode { List = 0, Circle = 1, Position = 2 }

public enum ColumnFill { Vertical = 0, Horizontal = 1 }

public enum TabsPosition { Top = 0, Bottom = 1 }

public enum ArrowButtonPosition { Left = 0, LeftRight = 1, Right = 2 }

public class GUIBoxSetting : BaseIndexData
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public bool cursorOver = true;
    public bool resetHaldenInput = true;
    public BoxHeightAdjustment heightAdjustment;
    public float scrollPadding = 5;
    public bool ownScrollSpeed;

    /// <summary>Pixels.</summary>
    public float scrollSpeed = 3;
    public bool useAutoMinHeight;
    public bool oneline;
    public bool limitToScreen;
    public Vector4 screenPadding;
    public bool dragable;
    public Rect dragBounds = new(0, 0, 1920, 20);
    public bool atCursor;
    public bool followCursor;
    public bool followAtClose;
    public Rect boxBounds = new(100, 100, 300, 200);
    public TextAnchor boxAnchor;
    public Vector4 boxPadding = new(10, 10, 10, 10);
    public float lineSpacing = 10;
    public bool showBox = true;
    public VerticalTextAlignment contentVerticalAlignment;
    public TextFormat textFormat = new();
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public int textColumns = 1;
    public float textColumnSpacing = 10;
    public bool useTextTyping;
    public int typingIncrease = 1;

    /// <summary>Seconds.</summary>
    public float typingInterval;
    public SoundClip? typingClip;

    /// <summary>Seconds.</summary>
    public float typingAudioInterval = 0.5f;
    public float typingVolume = 1;
    public float inputFieldSpacing = 10;
    public bool alignInputFields = true;
    public Rect nameBounds = new(0, 0, 150, 50);
    public TextAnchor nameAnchor = TextAnchor.LowerLeft;
    public bool nameRelative = true;
    public TextAnchor nameRelativeTo;
    public Vector4 namePadding = new(5, 1, 5, 1);
    public float nameLineSpacing = 10;
    public bool showNameBox = true;
    public bool nameAdjWidth;
    public bool nameAdjHeight;
    public VerticalTextAlignment nameVerticalAlignment;
    public TextFormat nameTextFormat = new();
    public TextAlignment alignmentName;
    public VerticalTextAlignment vAlignmentName = VerticalTextAlignment.Bottom;
    public ChoiceButtonMode choiceMode;
    public float choiceOffsetToText = 10;
    public Vector2 choiceSpacing = new(10, 10);
    public int choiceColumns = 1;
    public ColumnFill columnFill;
    public float circleRadius = 100;

    /// <summary>Degrees.</summary>
    public float circleDegree = 360;

    /// <summary>Degrees.</summary>
    public float circleFirstOffset;
    public bool circleInverse;
    public TextAnchor circleChoiceAnchor = TextAnchor.MiddleCenter;
    public bool circleRotateSelection;
    public bool circleInterpolate;
    public ChoiceCircleInterpolation? circleInterpolation;
    public bool circleRadialSelection;
    public ChoicePositionSetting[] choicePosition = [];
    public ButtonSettings buttonSettings = new();
    public float choiceInactiveAlpha = 0.5f;
    public float choiceTitlePadding = 10;
    public VerticalTextAlignment choiceTitleVerticalAlignment;
    public bool choiceSetTitleWidth;
    public float choiceTitleWidth = 200;
    public TextAlignment alignmentTitle;
    public VerticalTextAlignment vAlignmentTitle = VerticalTextAlignment.Bottom;
    public bool loop;
    public bool selectFirst;
    public bool unfocusedChoice;
    public float selectedChoiceOffset;
    public bool choiceBlockMouseOver;
    public bool choiceDefineWidth;
    public float choiceWidth = 300;
    public float choiceOffsetX;
    public bool choiceDefineHeight;
    public float choiceHeight = 100;
    public bool cAdjustHeight;
    public bool ownHeaders;
    public HeaderSettings? headerSettings;
    public TabsPosition tabsPosition;
    public Vector4 tabsPadding = new(10, 10, 10, 10);
    public float tabsSpacing;
    public ButtonSettings tabsButtonSettings = new();
    public float tabsInactiveAlpha = 0.5f;
    public bool tabsSetWidth;
    public float tabsWidth = 200;
    public bool tabsAdjustWidth = true;
    public ArrowButtonPosition tabsArrowPosition;
    public LanguageContentButton tabsLeftArrow = new("<");
    public LanguageContentButton tabsRightArrow = new(">");
    public GUIBoxFade openBoxBehaviour = new(); // TODO starts as: opening defaults (below)
    public GUIBoxFade closeBoxBehaviour = new(); // TODO starts as: closing defaults (below)
    public bool ownInactive;
    public InactiveColor? inactive;
    public bool ownSkins;
    public GUIBoxSkins? skins;
    public bool ownAudio;
    public MenuAudioClips? audio;
    public bool ownButtons;
    public GUIBoxButtons? buttons;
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
}

public class GUIBoxFade : BaseData
{
    public SoundClip? audioClip;
    public float audioVolume = 1;
    public bool useFade;

    /// <summary>Seconds.</summary>
    public float fadeDelay;
    public FadeColorSettings fade = new(); // TODO starts as: opening: 0.3 seconds, linear easing, alpha only, from (0, 0, 0, 0) to (0, 0, 0, 1); closing: the same from (0, 0, 0, 1) to (0, 0, 0, 0)
    public bool useMove;
    public bool moveRelative;

    /// <summary>Seconds.</summary>
    public float moveDelay;
    public bool useMoveCurve;
    public Curve? moveCurveX;
    public Curve? moveCurveY;

    /// <summary>Seconds.</summary>
    public float moveTime = 0.3f;
    public Vector2 movePosition;
    public EaseType moveInterpolation;
    public bool useScale;
    public TextAnchor scaleAnchor = TextAnchor.MiddleCenter;

    /// <summary>Seconds.</summary>
    public float scaleDelay;
    public bool useScaleCurve;
    public Curve? scaleCurveX;
    public Curve? scaleCurveY;

    /// <summary>Seconds.</summary>
    public float scaleTime = 0.3f;
    public Vector2 scale = new(0.5f, 0.5f);
    public EaseType scaleInterpolation;
}

public class GUIBoxButton : BaseData
{
    public TextAnchor anchor = TextAnchor.LowerRight;
    public Rect bounds = new(-150, 30, 150, 30);
    public ButtonSettings settings = new();
    public LanguageContentButton content = new();
}

public class GUIBoxButtons : BaseData
{
    public float inactiveAlpha = 0.5f;
    public bool useOk = true;
    public GUIBoxButton ok = new(); // TODO starts as: bounds (-150, -30, 150, 30), named "Ok"
    public bool useCancel = true;
    public GUIBoxButton cancel = new(); // TODO starts as: bounds (-300, -30, 150, 30), named "Cancel"
}

public class ChoicePositionSetting : BaseData
{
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

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();

    protected override string NameOf(GUIBoxSetting entry) => entry.name;
}
