using System.Numerics;

namespace Halden;

public enum PointerButton { Left, Right, Middle }

/// <summary>A finger or a mouse button on the canvases, from frame to frame. Positions are pixels from the lower left.</summary>
public sealed class PointerEvent
{
    /// <summary>The finger's number; −1, −2 and −3 for the left, right and middle mouse button.</summary>
    public int Id { get; init; }

    public PointerButton Button => Id < -1 ? (PointerButton)(-1 - Id) : PointerButton.Left;

    public Vector2 Position { get; set; }

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Where it came down.</summary>
    public Vector2 PressPosition { get; set; }

    /// <summary>Notches of the wheel.</summary>
    public float Scroll { get; set; }

    /// <summary>What lies under it now.</summary>
    public WorldObject? Hit { get; set; }

    /// <summary>What it entered last.</summary>
    public WorldObject? Over { get; set; }

    /// <summary>Who hears when the pointer leaves that.</summary>
    internal WorldObject? Entered { get; set; }

    /// <summary>The object that handles the press.</summary>
    public WorldObject? Pressed { get; set; }

    /// <summary>What lay under the press, whoever handles it.</summary>
    public WorldObject? PressHit { get; set; }

    /// <summary>The object that hears the drag.</summary>
    public WorldObject? Dragged { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>The drag begins only after some pixels; whoever hears of a possible drag may clear it.</summary>
    public bool UseDragThreshold { get; set; }

    /// <summary>The release will be a click.</summary>
    public bool IsClick { get; set; }

    /// <summary>Quick presses of the same object, one after the other.</summary>
    public int ClickCount { get; set; }

    /// <summary>Real time of the last press.</summary>
    public double ClickTime { get; set; }

    /// <summary>What the last press was meant for, also after its release.</summary>
    internal WorldObject? LastPressed { get; set; }
}

// A script or canvas component that has one of these hears what happens to its object. What happens to an object
// without any climbs to the nearest one above it that has one.

public interface IPointerDown { void WhenPointerDown(PointerEvent pointer); }

public interface IPointerUp { void WhenPointerUp(PointerEvent pointer); }

public interface IPointerClick { void WhenPointerClicks(PointerEvent pointer); }

public interface IPointerEnter { void WhenPointerEnters(PointerEvent pointer); }

public interface IPointerExit { void WhenPointerLeaves(PointerEvent pointer); }

/// <summary>The pointer came down on something that can be dragged.</summary>
public interface IPossibleDrag { void WhenDragIsPossible(PointerEvent pointer); }

public interface IDragBegin { void WhenDragBegins(PointerEvent pointer); }

public interface IDrag { void WhenDragged(PointerEvent pointer); }

public interface IDragEnd { void WhenDragEnds(PointerEvent pointer); }

/// <summary>Something that was dragged is let go over this object.</summary>
public interface IDrop { void WhenDroppedOn(PointerEvent pointer); }

public interface IScroll { void WhenScrolled(PointerEvent pointer); }

public interface ISelect { void WhenSelected(); }

public interface IDeselect { void WhenDeselected(); }

/// <summary>Comes in every frame while the object is selected.</summary>
public interface IUpdateSelected { void UpdateSelected(); }

/// <summary>An arrow key or the stick was pushed while the object is selected.</summary>
public interface INavigate { void Navigate(Vector2 direction); }

/// <summary>The accept key was pressed while the object is selected.</summary>
public interface IAccept { void Accept(); }
