using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// The types of touch controls. A button sets the axis of its input key to 1 or −1. The other
/// types set values from −1 to 1, depending on how far the finger is from their middle.
/// </summary>
public enum HUDControlType { PositiveButton = 0, NegativeButton = 1, Axis = 2, Joystick = 3 }

/// <summary>A control on a touch screen, such as a button or a joystick. Touching it sets the axes of input keys.</summary>
public class HUDControl : BaseData
{
    /// <summary>The kind of control: a button, an axis or a joystick. Only a joystick uses <see cref="keyID2"/>.</summary>
    public HUDControlType type;

    /// <summary>The input key whose axis the touch control sets.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// Whether <see cref="keyID"/> reacts to horizontal or to vertical movements of the finger; used only for an axis or joystick. On a
    /// joystick, <see cref="keyID2"/> reacts to the other direction.
    /// </summary>
    public ColumnFill axisType = ColumnFill.Horizontal;
    public bool invertAxis;

    /// <summary>
    /// The input key for a joystick's other direction: vertical if <see cref="axisType"/> is "Horizontal", otherwise horizontal.
    /// </summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID2;
    public bool invertAxis2;

    /// <summary>The middle of the axis or joystick, relative to the control's upper left corner, in pixels of the GUI.</summary>
    public Vector2 axisCenter;

    /// <summary>The finger's distance from the middle at which the stick or axis is pushed fully, in pixels of the GUI.</summary>
    public float maxDist = 50;

    /// <summary>Whether the stick or axis is released when the finger is farther than <see cref="releaseDist"/> from its middle.</summary>
    public bool autoRelease;

    /// <summary>
    /// How far the finger can be from the middle of the stick or axis without releasing it, in pixels of the
    /// GUI; used only if <see cref="autoRelease"/> is true.
    /// </summary>
    public float releaseDist = 200;

    /// <summary>
    /// Whether the button is released as soon as the finger leaves it. Otherwise it stays pressed until the finger is lifted.
    /// </summary>
    public bool autoRelB;
    public BaseImage image = new();

    /// <summary>
    /// The position and size of the picture in the control. On an axis or joystick, the picture
    /// follows the finger, and its position is an offset from <see cref="axisCenter"/>.
    /// </summary>
    public Rect imgBounds = new(0, 0, 100, 100);
    public bool usePressed;
    public BaseImage? pressedImage;

    /// <summary>The position and size of the picture for the pressed control, measured as in <see cref="imgBounds"/>.</summary>
    public Rect pImgBounds = new(0, 0, 100, 100);

    /// <summary>How long the control still looks pressed after it was used, in seconds.</summary>
    public float pTime;
    public bool box;
    public bool noFlash;
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>Seconds until the control stops looking pressed after its last use. Starts at <see cref="pTime"/>.</summary>
    private float timeout;

    /// <summary>The ID of the finger that holds the control; −1 for none.</summary>
    private int finger = -1;
    private bool isPressed;
    private WorldObject? shown;

    /// <summary>Whether the control looks pressed, because it is being used or was used less than <see cref="pTime"/> seconds ago.</summary>
    public bool IsPressed => isPressed || timeout > 0;

    /// <summary>How far the axis or joystick has moved from its middle, in pixels of the GUI.</summary>
    public Vector2 PositionOffset { get; private set; }

    private bool IsStick => type is HUDControlType.Axis or HUDControlType.Joystick;

    private HUDFrame Frame => new(box, noFlash, false, showBackground ? bg : null);

    #region The finger's input

    /// <summary>Called every frame. While a finger holds the control, passes the finger's input on to the control's input keys.</summary>
    /// <param name="index">The index of this control's input keys in the lists Keys and Keys2 of the content.</param>
    public void Tick(ControlHUDContent hudContent, int index)
    {
        (isPressed, PositionOffset) = (false, Vector2.Zero);
        timeout = MathF.Max(0, timeout - TarvCore.Instance.GUITimeDelta);
        var (touch, layer) = (Tarv.Control.Touch, hudContent.Box!.guiLayer);
        if (finger == -1)
            finger = touch.GetStartWithin(FindArea(hudContent), layer);
        if (finger == -1)
            return;
        var place = layer.GetScreenPosition(touch.GetPosition(finger));
        hudContent.GetInBoxPosition(ref place);
        if (IsReleased(place))
        {
            finger = -1;
            return;
        }
        Press(place - bounds.Position - axisCenter, hudContent.Keys[index], hudContent.Keys2[index]);
        touch.Use(finger);
        if (touch.IsPhase(finger, InputHandling.Up) || !touch.HasFingerID(finger))
            finger = -1;
    }

    /// <summary>Returns the visible part of the control, in the coordinates of its box's GUI layer.</summary>
    private Rect FindArea(ControlHUDContent hudContent)
    {
        var corner = Vector2.Zero;
        hudContent.GetInBoxPosition(ref corner);
        return new Rect(bounds.Position - corner, bounds.Size).Cut(hudContent.Box!.windowRect);
    }

    private bool IsReleased(Vector2 place) => IsStick
        ? autoRelease && Vector2.Distance(place - bounds.Position, axisCenter) > releaseDist
        : autoRelB && !bounds.Contains(place);

    /// <param name="way">The finger's offset from the middle of the stick or axis.</param>
    private void Press(Vector2 way, InputKey key, InputKey? other)
    {
        var touch = Tarv.Control.Touch;
        if (touch.IsPhase(finger, InputHandling.Down))
        {
            key.SetDownTime();
            other?.SetDownTime();
        }
        else if (touch.IsPhase(finger, InputHandling.Up))
        {
            key.ReleaseDownTime();
            other?.ReleaseDownTime();
        }
        if (!touch.IsPhase(finger, key.handling))
            return;
        (isPressed, timeout) = (true, pTime);
        if (IsStick)
            MoveStick(way, key, other);
        else
            key.SetAxisHUD(type == HUDControlType.PositiveButton != invertAxis ? 1 : -1);
    }

    private void MoveStick(Vector2 way, InputKey key, InputKey? other)
    {
        var isHorizontal = axisType == ColumnFill.Horizontal;
        if (type == HUDControlType.Axis)
            way *= isHorizontal ? Vector2.UnitX : Vector2.UnitY;
        PositionOffset = way.Length() > maxDist ? Vector2.Normalize(way) * maxDist : way;
        // On the screen, y increases downwards. On a vertical input axis, 1 means up.
        SetAxis(key, isHorizontal ? way.X : -way.Y, invertAxis);
        if (other != null)
            SetAxis(other, isHorizontal ? -way.Y : way.X, invertAxis2);
    }

    private void SetAxis(InputKey key, float way, bool isInverted) =>
        key.SetAxisHUD((isInverted ? -1 : 1) * (maxDist > 0 ? way / maxDist : MathF.Sign(way)));

    public void Close() => (timeout, finger, isPressed) = (0, -1, false);

    #endregion

    #region Drawing

    /// <summary>Draws the control in the immediate-mode GUI.</summary>
    public void Show()
    {
        Frame.Show(null, bounds, MultiContent.LabelStyle);
        Gui.BeginGroup(bounds);
        if (usePressed && IsPressed)
            pressedImage?.Show(Place(pImgBounds));
        else
            image.Show(Place(imgBounds));
        Gui.EndGroup();
    }

    private Rect Place(Rect area) => IsStick ? new(area.Position + axisCenter + PositionOffset, area.Size) : area;

    /// <summary>Creates the control's objects on the canvas. Destroys those of an earlier call.</summary>
    public void CreateObjects(GUIBox guiBox, WorldObject parent)
    {
        if (shown.IsAlive())
            HaldenWrapper.Destroy(shown);
        var area = new Rect(Vector2.Zero, bounds.Size);
        shown = UIHelper.CreateBaseObject("ControlHUD", bounds, parent);
        Frame.CreateObjects(guiBox, guiBox, null, area, shown);
        var element = UIHelper.CreateBaseObject("HUD Element", area, shown);
        var pressed = usePressed ? CreateImage(pressedImage, pImgBounds, element) : null;
        if (pressed.IsAlive())
            pressed.WorldObject.Active = false;
        shown.Add<ControlHUDElementComponent>().Init(CreateImage(image, imgBounds, element), pressed, this);
    }

    private RectLayout? CreateImage(BaseImage? picture, Rect area, WorldObject parent)
    {
        var label = picture?.Create(Place(area));
        label?.CreateObject(null, parent, noFlash);
        return label?.Layout;
    }

    #endregion
}

/// <summary>
/// The content of a box with touch controls. Only one box can show the same controls, because each control stores the finger that holds it.
/// </summary>
public class ControlHUDContent(ControlHUDSetting setting) : HUDContent(setting.image)
{
    /// <summary>The first input key of each control.</summary>
    public List<InputKey> Keys { get; } = [.. setting.element.Select(static control => Tarv.InputKeys.Get(control.keyID))];

    /// <summary>The second input key of each joystick; null for all other controls.</summary>
    public List<InputKey?> Keys2 { get; } =
        [.. setting.element.Select(static control => control.type == HUDControlType.Joystick ? Tarv.InputKeys.Get(control.keyID2) : null)];

    public override void Tick()
    {
        base.Tick();
        if (Box == null)
            return;
        IsInterfaceTick();
        for (var i = 0; i < setting.element.Length; i++)
            setting.element[i].Tick(this, i);
    }

    public override void Closed()
    {
        foreach (var control in setting.element)
            control.Close();
        base.Closed();
    }

    protected override float Lay(float width)
    {
        var height = 0f;
        foreach (var control in setting.element)
            height = MathF.Max(height, control.bounds.YMax);
        return height;
    }

    public override void ShowWindow()
    {
        BeginContent();
        foreach (var control in setting.element)
        {
            Box!.SetGUIColor(control.noFlash);
            control.Show();
        }
        EndContent();
        Box!.SetGUIColor(false);
    }

    protected override void CreateObjects(WorldObject panel)
    {
        foreach (var control in setting.element)
            control.CreateObjects(Box!, panel);
    }
}
