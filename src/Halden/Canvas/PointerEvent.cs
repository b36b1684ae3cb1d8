using System.Numerics;

namespace Halden;

public enum PointerButton { Left, Right, Middle }

/// <summary>
/// The state of a finger or a mouse button on the canvases. The same instance is updated every frame. Positions are in
/// pixels, measured from the window's lower left corner.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The finger's number; −1, −2 and −3 for the left, right and middle mouse button.</summary>
    public int Id { get; init; }

    public PointerButton Button => Id < -1 ? (PointerButton)(-1 - Id) : PointerButton.Left;

    public Vector2 Position { get; set; }

    /// <summary>Movement since the last frame, in pixels.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Where the pointer was when its button was pressed or its finger touched the screen.</summary>
    public Vector2 PressPosition { get; set; }

    /// <summary>How far the mouse wheel has turned in this frame, in notches. Positive values scroll up.</summary>
    public float Scroll { get; set; }

    /// <summary>The canvas object directly under the pointer; null if there is none.</summary>
    public WorldObject? Hit { get; set; }

    /// <summary>
    /// The object that was under the pointer when objects were last notified of entering and leaving; null if there was none.
    /// <see cref="Hit"/> changes earlier, before such a notification.
    /// </summary>
    public WorldObject? Over { get; set; }

    /// <summary>
    /// The object to notify when the pointer leaves <see cref="Over"/>: that object itself, or its nearest
    /// ancestor that handles the event. Null if there is none.
    /// </summary>
    internal WorldObject? Entered { get; set; }

    /// <summary>
    /// The object that handles the current press. Null if nothing is pressed, or if the press has
    /// become a drag that another object handles.
    /// </summary>
    public WorldObject? Pressed { get; set; }

    /// <summary>
    /// The object directly under the pointer at the press. The object that handles the press,
    /// <see cref="Pressed"/>, can be one of its ancestors.
    /// </summary>
    public WorldObject? PressHit { get; set; }

    /// <summary>The object that handles the drag. It is set at the press, even before <see cref="IsDragging"/> becomes true.</summary>
    public WorldObject? Dragged { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>
    /// Whether a drag begins only after the pointer has moved by
    /// <see cref="EventSystem.DragThreshold"/>. Otherwise it begins with the first movement.
    /// </summary>
    public bool UseDragThreshold { get; set; }

    /// <summary>Whether the press can still become a click. It becomes one if the pointer is released over the pressed object.</summary>
    public bool IsClick { get; set; }

    /// <summary>Number of quick presses on the same object, one after the other: 2 for a double click.</summary>
    public int ClickCount { get; set; }

    /// <summary>When the last press was, in seconds of real time.</summary>
    public double ClickTime { get; set; }

    /// <summary>The object that handled the last press, kept after the release to count quick presses.</summary>
    internal WorldObject? LastPressed { get; set; }
}

// Scripts and canvas components can implement these interfaces. If the object under the pointer doesn't handle an event, the event goes to
// the nearest ancestor that handles it. Events of keys and of the selection only reach the selected object itself.

public interface IPointerDown { void WhenPointerDown(PointerEvent pointer); }

public interface IPointerUp { void WhenPointerUp(PointerEvent pointer); }

public interface IPointerClick { void WhenPointerClicks(PointerEvent pointer); }

public interface IPointerEnter { void WhenPointerEnters(PointerEvent pointer); }

public interface IPointerExit { void WhenPointerLeaves(PointerEvent pointer); }

/// <summary>
/// Called when a pointer is pressed on an object that implements <see cref="IDrag"/>. The handler can
/// change <see cref="PointerEvent.UseDragThreshold"/>.
/// </summary>
public interface IPossibleDrag { void WhenDragIsPossible(PointerEvent pointer); }

public interface IDragBegin { void WhenDragBegins(PointerEvent pointer); }

/// <summary>
/// Called in every frame in which a pointer moves while it drags the object. Without this interface, an object can't be dragged
/// and receives none of the other drag events, except <see cref="IDrop"/>.
/// </summary>
public interface IDrag { void WhenDragged(PointerEvent pointer); }

public interface IDragEnd { void WhenDragEnds(PointerEvent pointer); }

/// <summary>Called when a dragged object is dropped on this one.</summary>
public interface IDrop { void WhenDroppedOn(PointerEvent pointer); }

public interface IScroll { void WhenScrolled(PointerEvent pointer); }

public interface ISelect { void WhenSelected(); }

public interface IDeselect { void WhenDeselected(); }

/// <summary>Called every frame while the object is selected.</summary>
public interface IUpdateSelected { void UpdateSelected(); }

/// <summary>Called when an arrow key or the stick is pushed while the object is selected.</summary>
public interface INavigate { void Navigate(Vector2 direction); }

/// <summary>Called when the accept key is pressed while the object is selected.</summary>
public interface IAccept { void Accept(); }
