using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a closing asked for; the box's controller chooses what to show next. Stored by number.</summary>
public enum GUIBoxClosingBehaviour { None = 0, Default = 1, Cancel = 2, Root = 3, Exit = 4 }

/// <summary>
/// A box on the screen, made from a template: it has a place, opens, closes, may have the focus, and shows a content.
/// Whoever made it sets its fields, gives it a content and calls <see cref="InitIn"/>.
/// </summary>
public class GUIBox
{
    /// <summary>The template; never changed by the box.</summary>
    public readonly GUIBoxSetting settings;
    public readonly TarvGUILayer guiLayer;

    /// <summary>The box goes on while the game is paused.</summary>
    public bool inPause;

    /// <summary>Contents can't change its size.</summary>
    public bool forceSize;
    public bool openFocused = true;

    /// <summary>The press that gave the box its focus still goes on; it chooses nothing unless the template allows it.</summary>
    public bool unfocusedClick;
    public GUIBoxClosingBehaviour closingBehaviour = GUIBoxClosingBehaviour.Default;

    /// <summary>The size, and the place of the point that the template's anchor names.</summary>
    public Rect bounds;

    /// <summary>The name box as it is drawn.</summary>
    public Rect nameBounds;

    /// <summary>From the drawn corner of the box.</summary>
    public Vector2 nameOffset;

    /// <summary>The box as it is drawn.</summary>
    public Rect windowRect;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 boxPadding;

    /// <summary>The drawn place of the anchor's point, which differs from <see cref="bounds"/> while the box moves.</summary>
    public Vector2 currentPos;
    public Vector2 currentScale = Vector2.One;

    public Color color = Color.White;

    /// <summary>Draws with <see cref="flashColor"/>.</summary>
    public bool doFlash;
    public Color flashColor;

    /// <summary>The box may have focus and input.</summary>
    public bool controlable = true;

    /// <summary>Together with <see cref="controlable"/>: it can be focused, and is tinted while it isn't.</summary>
    public bool focusable = true;

    /// <summary>The choices can't be accepted now.</summary>
    public bool disableChoice;

    /// <summary>The object that the box follows is out of view.</summary>
    public bool blocked;
    public bool hidden;

    /// <summary>The GUI driver knows the box: from its opening until it has closed.</summary>
    public bool registered;

    /// <summary>The skin of the last drawing, for the sizes of its parts.</summary>
    public GuiSkin? lastSkin;

    /// <summary>On the canvas: what the box is built of.</summary>
    public GUIBoxComponent? uiComponent;

    public GUIBox(GUIBoxSetting settings)
    {
        this.settings = settings;
        guiLayer = Tarv.GUILayers.Get(settings.layerID);
        bounds = windowRect = settings.boxBounds;
        nameBounds = settings.nameBounds;
        boxPadding = settings.boxPadding;
        currentPos = new(bounds.X, bounds.Y);
        nameOffset = new(nameBounds.X, nameBounds.Y);
        if (!settings.nameRelative)
            nameOffset -= currentPos;
    }

    #region The template's own settings, or the menus'

    public MenuAudioClips Audio => throw new NotImplementedException();

    public GUIBoxSkins Skins => throw new NotImplementedException();

    public ChoiceIconSettings ChoiceIcon => throw new NotImplementedException();

    public HeaderSettings Headers => throw new NotImplementedException();

    public float ScrollSpeed => throw new NotImplementedException();

    public MenuControls Controls => throw new NotImplementedException();

    public IconSizeSetting IconSize => throw new NotImplementedException();

    public InactiveColor InactiveColor => throw new NotImplementedException();

    #endregion

    /// <summary>A new content takes the place of the old one, which is cleared.</summary>
    public GUIBoxContent? Content { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    #region Place

    /// <summary>The box follows this object.</summary>
    public WorldObject? AtObject { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Added to the drawn place.</summary>
    public Vector2 BaseOffset { get; set; }

    /// <summary>Follows a point of another box; none ends it.</summary>
    public void SetRelativeTo(GUIBox? box, TextAnchor anchor) => throw new NotImplementedException();

    public void SetBasePosition(float newX, float newY) => throw new NotImplementedException();

    public void SetBaseToCursor() => throw new NotImplementedException();

    public void MoveBasePosition(Vector2 change) => throw new NotImplementedException();

    /// <summary>The content has changed the size.</summary>
    public void ContentUpdated() => throw new NotImplementedException();

    #endregion

    #region Opening and closing

    public bool IsOpened => throw new NotImplementedException();

    public bool IsClosing => throw new NotImplementedException();

    public bool IsClosed => throw new NotImplementedException();

    /// <summary>The box takes input now.</summary>
    public bool Controlable => throw new NotImplementedException();

    public bool Focused => throw new NotImplementedException();

    public bool IsTooltip => throw new NotImplementedException();

    /// <summary>The box is there and not about to go.</summary>
    public static bool IsActive(GUIBox? box) => box is { IsClosing: false, IsClosed: false };

    public void SetFocus() => throw new NotImplementedException();

    /// <summary>Opens the box.</summary>
    public void InitIn() => throw new NotImplementedException();

    /// <summary>Closes the box; its controller hears of it when the closing has ended.</summary>
    public void InitOut() => throw new NotImplementedException();

    public void InitOut(GUIBoxClosingBehaviour closingBehaviour)
    {
        this.closingBehaviour = closingBehaviour;
        InitOut();
    }

    /// <summary>Makes a closed box ready to open again.</summary>
    public void Reset() => throw new NotImplementedException();

    /// <summary>The box closes by itself, and is gone after about so many seconds.</summary>
    public void CloseAfter(float seconds, bool controlable) => throw new NotImplementedException();

    /// <summary>Closes without any animation.</summary>
    public void SetOutDone() => throw new NotImplementedException();

    #endregion

    public void Tick(float t) => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    /// <summary>Sets the tint for what is drawn next.</summary>
    public void SetGUIColor(bool blockFlash) => throw new NotImplementedException();

    /// <summary>Draws a choice's button; true when it was clicked.</summary>
    /// <param name="last">The last button of the content, after which a press that hit none is forgotten.</param>
    public bool Button(Rect buttonBounds, bool showButton, int index, bool last) => throw new NotImplementedException();

    public bool TabButton(Rect buttonBounds) => throw new NotImplementedException();

    /// <summary>The pointer is over something in the box that previews the shortcut.</summary>
    public static bool IsHoveringOver(GUIBox? box, IShortcut? shortcut) => throw new NotImplementedException();
}
