using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Why a box was closed. The code that opened the box can use this to choose what to show next: the next box for "Default", the previous
/// one for "Cancel", the first one for "Root", and nothing for "None" and "Exit".
/// </summary>
public enum GUIBoxClosingBehaviour { None = 0, Default = 1, Cancel = 2, Root = 3, Exit = 4 }

/// <summary>
/// A box on the screen, created from a template. Its creator sets its fields and its
/// <see cref="Content"/>, and then calls <see cref="InitIn"/>.
/// </summary>
public partial class GUIBox
{
    /// <summary>The template. Several boxes can share a template, so boxes never change it.</summary>
    public readonly GUIBoxSetting settings;
    public readonly TarvGUILayer guiLayer;

    /// <summary>Whether the box keeps working while the game is paused.</summary>
    public bool inPause;

    /// <summary>Whether the box keeps its size, whatever its content needs.</summary>
    public bool forceSize;

    /// <summary>Whether the box takes the focus when it opens.</summary>
    public bool openFocused = true;

    /// <summary>
    /// Whether the player is still holding the click or touch that gave the box its focus. Releasing it chooses nothing in the box,
    /// unless <see cref="GUIBoxSetting.unfocusedChoice"/> allows that.
    /// </summary>
    public bool unfocusedClick;
    public GUIBoxClosingBehaviour closingBehaviour = GUIBoxClosingBehaviour.Default;

    /// <summary>
    /// The box's size and position. The position is that of the box's anchor point
    /// (<see cref="GUIBoxSetting.boxAnchor"/>), which isn't always the upper left corner.
    /// </summary>
    public Rect bounds;

    /// <summary>The size of the name box, and the position of its anchor point (<see cref="GUIBoxSetting.nameAnchor"/>).</summary>
    public Rect nameBounds;

    /// <summary>
    /// The position of the name box, measured from the upper left corner of this box. If <see cref="GUIBoxSetting.nameRelative"/>
    /// is false, it is measured from the anchor point of this box.
    /// </summary>
    public Vector2 nameOffset;

    /// <summary>The area in which the box is drawn.</summary>
    public Rect windowRect;

    /// <summary>Free space inside the box's border: left, top, right, bottom.</summary>
    public Vector4 boxPadding;

    /// <summary>Where the box's anchor point is now. Differs from the position in <see cref="bounds"/> while the box moves.</summary>
    public Vector2 currentPos;
    public Vector2 currentScale = Vector2.One;

    public Color color = Color.White;

    /// <summary>Whether the box is drawn in <see cref="flashColor"/>.</summary>
    public bool doFlash;
    public Color flashColor;

    /// <summary>Whether the player can use the box at all.</summary>
    public bool controlable = true;

    /// <summary>
    /// Whether the box needs the focus before the player can use it. Otherwise it never gets the focus, but always reacts to
    /// clicks. Used only if <see cref="controlable"/> is true.
    /// </summary>
    public bool focusable = true;

    /// <summary>
    /// Whether the choices and tabs of the box ignore clicks, and the box ignores the accept key. Its content can still be scrolled.
    /// </summary>
    public bool disableChoice;

    /// <summary>Whether the box is hidden because the object that it follows is out of view.</summary>
    public bool blocked;

    /// <summary>Whether the box is invisible. It then opens and closes without fading or moving.</summary>
    public bool hidden;

    /// <summary>Whether the player uses the box with keys even while it is <see cref="hidden"/>.</summary>
    internal bool usedWhileHidden;

    /// <summary>
    /// Whether <see cref="GUIHandler"/> manages the box. This is true from the moment when the box opens until it has closed.
    /// </summary>
    public bool registered;

    /// <summary>The skin with which the box was last drawn. Some sizes depend on it.</summary>
    public GuiSkin? lastSkin;

    /// <summary>The component that manages the box's objects on the canvas; null in the immediate-mode GUI.</summary>
    public GUIBoxComponent? uiComponent;

    private WorldObject? atObject;
    private GUIBox? relativeToBox;
    private TextAnchor relativeToBoxAnchor;

    /// <summary>
    /// The index of the button that was pressed while the box had no focus; −1 for none. If the pointer is
    /// released over the same button, this counts as a click.
    /// </summary>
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

    #region Settings from the template or, if it has none, from the menu settings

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

    /// <summary>The frame in which the box has opened, or in which its content or page last changed.</summary>
    internal int ShownSince { get; set; }

    /// <summary>What the box shows. Setting this clears the previous content.</summary>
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

    #region Position

    /// <summary>The object in the scene that the box follows; null for none.</summary>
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

    /// <summary>
    /// An offset that is added to the box's position when the box is drawn. For example, HUDs use this to place
    /// the boxes of several combatants below one another.
    /// </summary>
    public Vector2 BaseOffset { get; set; }

    /// <summary>Makes the box follow a point of another box; null to stop that.</summary>
    public void SetRelativeTo(GUIBox? box, TextAnchor anchor) => (relativeToBox, relativeToBoxAnchor) = (box, anchor);

    public void SetBasePosition(float newX, float newY) => SetBasePosition(new(newX, newY));

    /// <summary>Moves the box. Its animations continue from the new position.</summary>
    private void SetBasePosition(Vector2 place)
    {
        if (settings.limitToScreen)
            place = KeepOnScreen(place, settings.screenPadding);
        var change = place - bounds.Position;
        if (change == Vector2.Zero)
            return;
        bounds.Position = place;
        currentPos += change;
        moveInStart += change;
        moveOutEnd += change;
        moveStart += change;
    }

    public void SetBaseToCursor() => SetBasePosition(guiLayer.GetPoint(Tarv.Control.MousePosition) + settings.boxBounds.Position);

    /// <summary>Moves the box while the player drags it.</summary>
    public void MoveBasePosition(Vector2 change)
    {
        if (change == Vector2.Zero)
            return;
        var place = currentPos + change;
        if (Tarv.GameSettings.secureWindowDrag)
            place = KeepOnScreen(place + BaseOffset, Vector4.Zero) - BaseOffset;
        SetBasePosition(place);
    }

    /// <summary>Adjusts the positions of the box and of its name after the content may have changed the size of the box.</summary>
    public void ContentUpdated()
    {
        if (settings.limitToScreen)
            SetBasePosition(bounds.Position);
        // The box's name can be placed at one of its edges, and has to move with that edge.
        Content?.NewName = true;
    }

    /// <param name="padding">Free space to the edges of the screen: left, top, right, bottom.</param>
    private Vector2 KeepOnScreen(Vector2 place, Vector4 padding)
    {
        var corner = AnchorToCorner(new(place, bounds.Size)).Position;
        var area = new Rect(corner.X - padding.X, corner.Y - padding.Y, bounds.Width + padding.X + padding.Z, bounds.Height + padding.Y + padding.W);
        var kept = area;
        Tarv.GameSettings.CheckDragWindowPosition(ref kept);
        return place + kept.Position - area.Position;
    }

    /// <summary>Converts a rectangle whose position is the box's anchor point into one whose position is the upper left corner.</summary>
    private Rect AnchorToCorner(Rect rect)
    {
        GUIHelper.GetRectAnchor(ref rect, -rect.Width, -rect.Height, settings.boxAnchor);
        return rect;
    }

    /// <summary>The area of the box when it has finished moving, for example after it has slid onto the screen.</summary>
    internal Rect PlacedRect => AnchorToCorner(new(bounds.Position + BaseOffset, bounds.Size));

    private Vector2 MoveEnd(GUIBoxFade way) => way.moveRelative ? way.movePosition + bounds.Position : way.movePosition;

    /// <summary>Calculates where the box and its name are drawn now.</summary>
    private void PlaceWindow()
    {
        if (forceSize)
            bounds.Size = settings.boxBounds.Size;
        windowRect = AnchorToCorner(new(currentPos + BaseOffset, bounds.Size));
        nameBounds.Position = windowRect.Position + nameOffset;
        // If nameRelative is false, nameOffset is measured from the box's anchor point, not from its upper left corner.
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
        // A hidden box still needs the layout above, since its keys work and other boxes can be
        // placed beside it. Only the drawing is skipped.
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

    /// <summary>
    /// Sets the colours for everything that is drawn next. If <paramref name="blockFlash"/> is
    /// true, a flash of the box doesn't change them.
    /// </summary>
    public void SetGUIColor(bool blockFlash)
    {
        if (doFlash && !blockFlash)
            Gui.Color = Gui.BackgroundColor = Gui.ContentColor = flashColor;
        else if (controlable && focusable && !Focused)
            InactiveColor.SetColors();
        else
            Gui.Color = Gui.BackgroundColor = Gui.ContentColor = color;
    }

    /// <summary>Draws the button of a choice. Returns whether it was clicked.</summary>
    /// <param name="last">Whether this is the last button in the box. The last one makes the box forget
    /// a press that no button has reacted to.</param>
    public bool Button(Rect buttonBounds, bool showButton, int index, bool last)
    {
        // A press that has only given the focus to the box must not click on a button too.
        if (!(focusable ? Focused : controlable) || unfocusedClick || !IsOpened)
        {
            if (showButton)
                Gui.Box(buttonBounds, "", Gui.Skin.button);
            // Gui.Button doesn't see this press, so it won't report a click at the release. The end of this method reports the click.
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

    /// <summary>Returns whether the pointer is over the shortcut's button or slot in the given box.</summary>
    public static bool IsHoveringOver(GUIBox? box, IShortcut? shortcut)
    {
        if (shortcut == null || box?.Content?.GetTooltip(box.guiLayer.GetPoint(Tarv.Control.MousePosition)) is not PreviewSelection preview)
            return false;
        return (preview.Shortcut is AbilityLinkShortcut link ? link.Shortcut : preview.Shortcut) == shortcut;
    }
}
