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
public partial class GUIBox
{
    /// <summary>The template; never changed by the box.</summary>
    public readonly GUIBoxSetting settings;
    public readonly TarvGUILayer guiLayer;

    /// <summary>The box goes on while the game is paused.</summary>
    public bool inPause;

    /// <summary>Contents can't change its size.</summary>
    public bool forceSize;

    /// <summary>Takes the focus when it opens.</summary>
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

    /// <summary>It isn't drawn, and opens and closes at once.</summary>
    public bool hidden;

    /// <summary>The GUI driver knows the box: from its opening until it has closed.</summary>
    public bool registered;

    /// <summary>The skin of the last drawing, for the sizes of its parts.</summary>
    public GuiSkin? lastSkin;

    /// <summary>On the canvas: what the box is built of.</summary>
    public GUIBoxComponent? uiComponent;

    private WorldObject? atObject;
    private GUIBox? relativeToBox;
    private TextAnchor relativeToBoxAnchor;

    /// <summary>The button that was pressed while the box had no focus; −1 for none.</summary>
    private int choiceDown = -1;

    public GUIBox(GUIBoxSetting settings)
    {
        this.settings = settings;
        guiLayer = Tarv.GUILayers.Get(settings.layerID);
        bounds = windowRect = settings.boxBounds;
        nameBounds = settings.nameBounds;
        boxPadding = settings.boxPadding;
        currentPos = bounds.Position;
        nameOffset = settings.nameRelative ? nameBounds.Position : nameBounds.Position - currentPos;
        moveInStart = MoveEnd(settings.openBoxBehaviour);
        moveOutEnd = MoveEnd(settings.closeBoxBehaviour);
    }

    #region The template's own settings, or the menus'

    public MenuAudioClips Audio => OwnOrDefault.Of(settings.ownAudio, settings.audio, Tarv.MenuSettings.audio);

    public GUIBoxSkins Skins => OwnOrDefault.Of(settings.ownSkins, settings.skins, Tarv.MenuSettings.skins);

    public ChoiceIconSettings ChoiceIcon => OwnOrDefault.Of(settings.ownChoiceIcon, settings.choiceIcon, Tarv.MenuSettings.choiceIcon);

    public HeaderSettings Headers => OwnOrDefault.Of(settings.ownHeaders, settings.headerSettings, Tarv.MenuSettings.headerSettings);

    public float ScrollSpeed => settings.ownScrollSpeed ? settings.scrollSpeed : Tarv.MenuSettings.scrollSpeed;

    public MenuControls Controls => OwnOrDefault.Of(settings.ownControls, settings.controls, Tarv.GameControls.menuControls);

    public IconSizeSetting IconSize => OwnOrDefault.Of(settings.ownIconSize, settings.iconSize, Tarv.MenuSettings.defaultIconSize);

    public InactiveColor InactiveColor => OwnOrDefault.Of(settings.ownInactive, settings.inactive, Tarv.MenuSettings.inactive);

    public GUIBoxButtons Buttons => OwnOrDefault.Of(settings.ownButtons, settings.buttons, Tarv.MenuSettings.okCancel);

    #endregion

    /// <summary>The frame in which the box opened, or got its present content or page.</summary>
    internal int ShownSince { get; set; }

    /// <summary>A new content takes the place of the old one, which is cleared.</summary>
    public GUIBoxContent? Content
    {
        get;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            if (field != null)
                uiComponent.Alive()?.ToPoolRecalculate();
            field?.Clear();
            field = value;
            (value.Box, value.NewContent) = (this, true);
            ShownSince = Clock.Frame;
        }
    }

    #region Place

    /// <summary>The box follows this object.</summary>
    public WorldObject? AtObject
    {
        get => atObject;
        set
        {
            if (atObject == value)
                return;
            atObject = value;
            if (value.IsAlive())
                FollowObject(value.Transform.Position);
        }
    }

    /// <summary>Added to the drawn place.</summary>
    public Vector2 BaseOffset { get; set; }

    /// <summary>Follows a point of another box; none ends it.</summary>
    public void SetRelativeTo(GUIBox? box, TextAnchor anchor) => (relativeToBox, relativeToBoxAnchor) = (box, anchor);

    public void SetBasePosition(float newX, float newY) => SetBasePosition(new(newX, newY));

    /// <summary>Places the box; moves that run keep their shape.</summary>
    private void SetBasePosition(Vector2 place)
    {
        if (settings.limitToScreen)
            place = KeepOnScreen(place, settings.screenPadding);
        var change = place - bounds.Position;
        if (change == Vector2.Zero)
            return;
        bounds.Position = place;
        currentPos += change;
        if (settings.openBoxBehaviour.useMove)
        {
            moveInStart += change;
            if (!move.InDone)
                moveDistance = place - moveInStart;
        }
        if (settings.closeBoxBehaviour.useMove)
            moveOutEnd += change;
    }

    public void SetBaseToCursor() => SetBasePosition(guiLayer.GetPoint(Tarv.Control.MousePosition) + settings.boxBounds.Position);

    /// <summary>Drags the box.</summary>
    public void MoveBasePosition(Vector2 change)
    {
        if (change == Vector2.Zero)
            return;
        var place = currentPos + change;
        if (Tarv.GameSettings.secureWindowDrag)
            place = KeepOnScreen(place + BaseOffset, Vector4.Zero) - BaseOffset;
        SetBasePosition(place);
    }

    /// <summary>The content has changed the size.</summary>
    public void ContentUpdated()
    {
        if (settings.limitToScreen)
            SetBasePosition(bounds.Position);
        // The name may hang on an edge that has moved.
        Content?.NewName = true;
    }

    /// <param name="padding">Left, top, right, bottom.</param>
    private Vector2 KeepOnScreen(Vector2 place, Vector4 padding)
    {
        var corner = AnchorToCorner(new(place, bounds.Size)).Position;
        var area = new Rect(corner.X - padding.X, corner.Y - padding.Y, bounds.Width + padding.X + padding.Z, bounds.Height + padding.Y + padding.W);
        var kept = area;
        Tarv.GameSettings.CheckDragWindowPosition(ref kept);
        return place + kept.Position - area.Position;
    }

    /// <summary>From a rectangle at the anchor's point to the one that is drawn.</summary>
    private Rect AnchorToCorner(Rect rect)
    {
        GUIHelper.GetRectAnchor(ref rect, -rect.Width, -rect.Height, settings.boxAnchor);
        return rect;
    }

    /// <summary>Where the box is drawn while it does not move.</summary>
    internal Rect PlacedRect => AnchorToCorner(new(bounds.Position + BaseOffset, bounds.Size));

    private Vector2 MoveEnd(GUIBoxFade way) => way.moveRelative ? way.movePosition + bounds.Position : way.movePosition;

    /// <summary>Works out where the box and its name are drawn now.</summary>
    private void PlaceWindow()
    {
        if (forceSize)
            bounds.Size = settings.boxBounds.Size;
        windowRect = AnchorToCorner(new(currentPos + BaseOffset, bounds.Size));
        nameBounds.Position = windowRect.Position + nameOffset;
        // A name with a place of its own goes with the placed point of the box, not with its corner.
        if (!settings.nameRelative)
            GUIHelper.GetRectAnchor(ref nameBounds, windowRect.Width, windowRect.Height, settings.boxAnchor);
    }

    #endregion

    #region The immediate GUI

    private static readonly GuiStyle noButton = new();

    public void ShowGUI()
    {
        if (blocked || Content == null)
            return;
        using var frame = new BoxFrame();
        if (forceSize)
            bounds.Size = settings.boxBounds.Size;
        if (Skins.skin.IsAlive())
            Gui.Skin = Skins.skin;
        else
            Tarv.GUI.PlainSkin?.Begin();
        lastSkin = Gui.Skin;
        Content.Init(this);
        Gui.Color = color;
        SetGUIColor(false);
        PlaceWindow();
        if (currentScale != Vector2.One)
            ScaleMatrix();
        // Only now: keys still choose in a hidden box, and others may stand beside it.
        if (hidden)
            return;
        Content.ShowBefore();
        if (settings.showBox)
            Gui.Box(windowRect, "");
        Gui.BeginGroup(windowRect);
        Content.ShowWindow();
        Gui.EndGroup();
        Content.ShowButtons();
        Content.ShowName();
        Content.ShowSelectionIcon();
        Content.ShowAfter();
    }

    private void ScaleMatrix()
    {
        var anchor = GUIHelper.GetRectAnchor(windowRect, scaleAnchor);
        var size = Vector2.Max(currentScale, new(0.0001f));
        Gui.Matrix = Matrix4x4.CreateScale(size.X, size.Y, 1, new(anchor, 0)) * guiLayer.Matrix;
    }

    /// <summary>Sets the tint for what is drawn next.</summary>
    public void SetGUIColor(bool blockFlash)
    {
        if (doFlash && !blockFlash)
            Gui.Color = Gui.BackgroundColor = Gui.ContentColor = flashColor;
        else if (controlable && focusable && !Focused)
            InactiveColor.SetColors();
        else
            Gui.Color = Gui.BackgroundColor = Gui.ContentColor = color;
    }

    /// <summary>Draws a choice's button; true when it was clicked.</summary>
    /// <param name="last">The last button of the content, after which a press that hit none is forgotten.</param>
    public bool Button(Rect buttonBounds, bool showButton, int index, bool last)
    {
        // The press that only brought the focus is not yet one on a button.
        if (!(focusable ? Focused : controlable) || unfocusedClick || !IsOpened)
        {
            if (showButton)
                Gui.Box(buttonBounds, "", Gui.Skin.button);
            // The button itself sees no press, so its release counts as the click, below.
            if (settings.unfocusedChoice && Gui.Event.Kind == GuiEventKind.Press && IsUnderPointer(buttonBounds))
                choiceDown = index;
            return false;
        }
        if (Gui.Button(buttonBounds, "", showButton ? Gui.Skin.button : noButton))
            return true;
        if (choiceDown < 0 || Gui.Event.Kind != GuiEventKind.Release || choiceDown != index && !last)
            return false;
        var isPressed = choiceDown == index;
        choiceDown = -1;
        return isPressed && IsUnderPointer(buttonBounds);
    }

    public bool TabButton(Rect buttonBounds)
    {
        var style = settings.tabsButtonSettings.showButton ? Gui.Skin.button : noButton;
        if (World.Current.IsPlaying && IsOpened)
            return Gui.Button(buttonBounds, "", style);
        Gui.Box(buttonBounds, "", style);
        return false;
    }

    private bool IsUnderPointer(Rect buttonBounds)
    {
        var point = guiLayer.GetPoint(Tarv.Control.MousePosition);
        Content!.GetInBoxPosition(ref point);
        return buttonBounds.Contains(point);
    }

    #endregion

    /// <summary>The pointer is over something in the box that previews the shortcut.</summary>
    public static bool IsHoveringOver(GUIBox? box, IShortcut? shortcut)
    {
        if (shortcut == null || box?.Content?.GetTooltip(box.guiLayer.GetPoint(Tarv.Control.MousePosition)) is not PreviewSelection preview)
            return false;
        return (preview.Shortcut is AbilityLinkShortcut link ? link.Shortcut : preview.Shortcut) == shortcut;
    }
}
