using System.Numerics;
using Halden;

namespace TarvFramework;

// Opens, closes and moves the box, and updates it every frame.
public partial class GUIBox
{
    private BoxStep fade, move, scale;
    private Color fadeStart;

    /// <summary>Where the box begins to move when it opens; used only if <see cref="GUIBoxFade.useMoveCurve"/> is false.</summary>
    private Vector2 moveInStart;

    /// <summary>Where the box ends its move when it closes; used only if <see cref="GUIBoxFade.useMoveCurve"/> is false.</summary>
    private Vector2 moveOutEnd;

    /// <summary>Where the current move began; used only if <see cref="GUIBoxFade.useMoveCurve"/> is false.</summary>
    private Vector2 moveStart;

    /// <summary>
    /// How far the box moves from the beginning of the current move to its end; used only if
    /// <see cref="GUIBoxFade.useMoveCurve"/> is false.
    /// </summary>
    private Vector2 moveDistance;

    private float moveLength;
    private Vector2 scaleStart, scaleDistance;
    private float scaleLength;
    private TextAnchor scaleAnchor;

    /// <summary>The point of the box that doesn't move while the box is scaled.</summary>
    internal TextAnchor ScaleAnchor => scaleAnchor;

    /// <summary>Seconds until the box begins to close automatically; null if it doesn't.</summary>
    public float? ClosesIn { get; private set; }

    public bool IsOpened => !blocked && fade.IsOpened && move.IsOpened && scale.IsOpened;

    public bool IsClosing => fade.InDone && move.InDone && scale.InDone && (fade.IsClosing || move.IsClosing || scale.IsClosing);

    public bool IsClosed => fade.OutDone && move.OutDone && scale.OutDone;

    /// <summary>Whether the box takes input now.</summary>
    public bool Controlable => controlable && IsOpened && Works;

    public bool Focused => controlable && focusable && Tarv.GUI.Focus == this;

    public bool IsTooltip => Content is TooltipHUDContent or DragContent;

    internal bool Works => inPause || !Tarv.Game.Paused;

    /// <summary>Returns whether the box exists and is neither closing nor closed.</summary>
    public static bool IsActive(GUIBox? box) => box is { IsClosing: false, IsClosed: false };

    public void SetFocus()
    {
        if (controlable && focusable && IsActive(this))
            Tarv.GUI.Focus = this;
    }

    /// <summary>Opens the box.</summary>
    public void InitIn()
    {
        closingBehaviour = GUIBoxClosingBehaviour.Default;
        // A box that opens during a pause has to work in the pause. Otherwise the player could never answer its question.
        inPause |= controlable && Tarv.Game.Paused;
        (fade, move, scale) = (BoxStep.Opened, BoxStep.Opened, BoxStep.Opened);
        if (settings.atCursor)
            SetBaseToCursor();
        currentPos = bounds.Position;
        Begin(settings.openBoxBehaviour, opens: true);
        windowRect = new(currentPos + BaseOffset, bounds.Size);
        Register();
    }

    /// <summary>Closes the box. Its controller is notified after the closing animation.</summary>
    public void InitOut()
    {
        ClosesIn = null;
        (fade, move, scale) = (BoxStep.Closed, BoxStep.Closed, BoxStep.Closed);
        Begin(settings.closeBoxBehaviour, opens: false);
    }

    public void InitOut(GUIBoxClosingBehaviour closingBehaviour)
    {
        this.closingBehaviour = closingBehaviour;
        InitOut();
    }

    /// <summary>Prepares a closed box to be opened again.</summary>
    public void Reset()
    {
        closingBehaviour = GUIBoxClosingBehaviour.Default;
        (fade, move, scale) = (default, default, default);
        currentPos = Vector2.Zero;
        currentScale = Vector2.One;
        color = Color.White;
        ClosesIn = null;
        if (Content != null)
            Content.NewContent = true;
    }

    /// <summary>
    /// Closes the box automatically, so that its closing animation ends after the given number of seconds.
    /// Delays in the animation can make it end later.
    /// </summary>
    /// <param name="controlable">Whether the player can use the box until then.</param>
    public void CloseAfter(float seconds, bool controlable)
    {
        ClosesIn = seconds - settings.closeBoxBehaviour.Length;
        this.controlable = controlable;
    }

    /// <summary>Closes the box without any animation.</summary>
    public void SetOutDone()
    {
        fade.SetOutDone();
        move.SetOutDone();
        scale.SetOutDone();
    }

    private void Begin(GUIBoxFade way, bool opens)
    {
        way.PlayAudioClip();
        if (way.useFade && !hidden)
        {
            // A box without the focus can have another colour. Its closing fade begins with that colour, so that the box doesn't flash.
            fadeStart = !opens && controlable && focusable && !Focused && InactiveColor.setColor ? InactiveColor.color : color;
            way.fade.GetStart(ref fadeStart);
            color = fadeStart;
            fade = BoxStep.Begin(opens, way.fadeDelay);
        }
        if (way.useMove && !hidden)
            BeginMove(way, opens);
        if (opens)
            currentScale = Vector2.One;
        if (way.useScale)
            BeginScale(way, opens);
    }

    private void BeginMove(GUIBoxFade way, bool opens)
    {
        moveLength = way.MoveLength;
        // A box can close while it is still opening. It then moves and shrinks from where it is, so that it doesn't jump.
        moveStart = opens ? moveInStart : currentPos;
        moveDistance = (opens ? bounds.Position : moveOutEnd) - moveStart;
        currentPos = way.useMoveCurve ? MoveAlong(way, 0, bounds.Position) : moveStart;
        move = BoxStep.Begin(opens, way.moveDelay);
    }

    private void BeginScale(GUIBoxFade way, bool opens)
    {
        (scaleLength, scaleAnchor) = (way.ScaleLength, way.scaleAnchor);
        scaleStart = opens ? way.scale : currentScale;
        scaleDistance = (opens ? Vector2.One : way.scale) - scaleStart;
        currentScale = way.useScaleCurve ? ScaleAlong(way, 0) : scaleStart;
        scale = BoxStep.Begin(opens, way.scaleDelay);
    }

    /// <summary>
    /// Returns the box's position after <paramref name="time"/> seconds of its movement. An axis whose curve has no
    /// keys keeps its value from <paramref name="place"/>.
    /// </summary>
    private Vector2 MoveAlong(GUIBoxFade way, float time, Vector2 place)
    {
        var from = way.moveRelative ? bounds.Position : Vector2.Zero;
        return new(way.moveCurveX is { Keys.Length: > 0 } x ? from.X + x.At(time) : place.X,
            way.moveCurveY is { Keys.Length: > 0 } y ? from.Y + y.At(time) : place.Y);
    }

    private Vector2 ScaleAlong(GUIBoxFade way, float time) =>
        new(way.scaleCurveX is { Keys.Length: > 0 } x ? x.At(time) : currentScale.X, way.scaleCurveY is { Keys.Length: > 0 } y ? y.At(time) : currentScale.Y);

    #region Each frame

    /// <param name="delta">Real seconds since the last tick; 0 for a layout before the first frame.</param>
    public void Tick(float delta)
    {
        if (Works)
        {
            Follow();
            if (ClosesIn is { } left)
            {
                ClosesIn = left - delta;
                if (ClosesIn <= 0)
                    InitOut();
            }
            DoFade(delta);
            DoMove(delta);
            DoScale(delta);
            // If no time has passed, this call only lays the box out. The box must not react to keys yet.
            if (delta > 0)
                Content?.Tick();
            if (IsClosed && registered)
            {
                Unregister();
                Content?.Closed();
            }
        }
        UpdateCanvas();
    }

    /// <summary>Updates the box's objects on the canvas, even while the game is paused. Does nothing if the box has just closed.</summary>
    private void UpdateCanvas()
    {
        if (!uiComponent.IsAlive())
            return;
        if (Content != null)
        {
            PlaceWindow();
            if (Content.NewContent)
            {
                Content.Init(this);
                Content.NewName = true;
                Content.CreateNewUI();
            }
            if (Content.NewName)
                Content.CalculateName();
            // The sizes of the content and the name may have changed, so the box is placed again.
            PlaceWindow();
            uiComponent.UpdateBox();
        }
        var isShown = !blocked && !hidden && Content != null;
        if (uiComponent.WorldObject.Active != isShown)
            uiComponent.WorldObject.Active = isShown;
    }

    private void Follow()
    {
        if (atObject.IsAlive())
            FollowObject(atObject.Transform.Position);
        else if (relativeToBox != null)
            SetBasePosition(GUIHelper.GetRectAnchor(relativeToBox.windowRect, relativeToBoxAnchor));
        else if (settings is { atCursor: true, followCursor: true } && (settings.followAtClose || !IsClosing))
            SetBaseToCursor();
        // If the object that the box followed was destroyed, the player must still be able to see and close the box.
        if (!atObject.IsAlive() && controlable)
            blocked = false;
    }

    private void FollowObject(Vector3 place)
    {
        blocked = !VectorHelper.IsVisible(place);
        var point = guiLayer.WorldToScreenPosition(place);
        SetBasePosition(point.X, point.Y);
    }

    private GUIBoxFade Way(BoxStep step) => step.InDone ? settings.closeBoxBehaviour : settings.openBoxBehaviour;

    private void DoFade(float delta)
    {
        if (fade.Advance(delta) && Way(fade).fade.Fade(ref color, fadeStart, fade.Time))
            fade.Finish();
    }

    private void DoMove(float delta)
    {
        if (!move.Advance(delta))
            return;
        var way = Way(move);
        if (way.useMoveCurve)
            currentPos = MoveAlong(way, move.Time, currentPos);
        else if (Interpolate.Ease(way.moveInterpolation) is { } ease)
            currentPos = new(moveDistance.X == 0 ? currentPos.X : ease(moveStart.X, moveDistance.X, move.Time, moveLength),
                moveDistance.Y == 0 ? currentPos.Y : ease(moveStart.Y, moveDistance.Y, move.Time, moveLength));
        if (move.Time >= moveLength)
            move.Finish();
    }

    private void DoScale(float delta)
    {
        if (!scale.Advance(delta))
            return;
        var way = Way(scale);
        if (way.useScaleCurve)
            currentScale = ScaleAlong(way, scale.Time);
        else if (Interpolate.Ease(way.scaleInterpolation) is { } ease)
            currentScale = Interpolate.Ease(ease, scaleStart, scaleDistance, scale.Time, scaleLength);
        if (scale.Time < scaleLength)
            return;
        if (!scale.InDone)
            currentScale = Vector2.One;
        scale.Finish();
    }

    #endregion

    private void Register()
    {
        if (registered)
            return;
        (registered, ShownSince) = (true, Clock.Frame);
        if (IsTooltip)
            Tarv.GUI.AddTooltip(this);
        else
            Tarv.GUI.AddBox(this);
        // Lays out the canvas objects before their first frame.
        if (uiComponent.IsAlive())
            Tick(0);
    }

    private void Unregister()
    {
        registered = false;
        if (IsTooltip)
            Tarv.GUI.RemoveTooltip(this);
        else
            Tarv.GUI.RemoveBox(this);
        // First gives the reusable objects back to the pool. Otherwise they would be destroyed together with the box's object.
        uiComponent.Alive()?.ToPoolUnregister();
        Content?.Clear();
        if (uiComponent.IsAlive())
            HaldenWrapper.Destroy(uiComponent.WorldObject);
        uiComponent = null;
    }
}
