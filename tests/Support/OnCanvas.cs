using System.Numerics;
using System.Reflection;
using Halden;

namespace Support;

/// <summary>Builds objects on a canvas, and touches them with a finger.</summary>
public static class OnCanvas
{
    public static World Small() => World.Create(new WorldSettings { Width = 400, Height = 300 });

    /// <summary>
    /// Adds a child with a component. Its area is measured from the upper left corner of the parent, with y pointing down.
    /// </summary>
    public static T Put<T>(WorldObject parent, Rect area) where T : Component, new()
    {
        var layout = World.Current.Add(typeof(T).Name, parent).GetOrAdd<RectLayout>();
        layout.PinTo(new(0, 1));
        layout.AnchoredPosition = new(area.X, -area.Y);
        layout.Size = area.Size;
        return layout.WorldObject.GetOrAdd<T>();
    }

    /// <summary>Adds a control with a plain image, so that a finger can hit it.</summary>
    public static T PutControl<T>(WorldObject parent, Rect area) where T : CanvasControl, new()
    {
        var control = Put<T>(parent, area);
        control.WorldObject.Add<CanvasImage>();
        return control;
    }

    /// <summary>Sets one of the control's private fields, which scene files usually fill.</summary>
    public static void Tie(this CanvasControl control, string field, params EventBinding[] bindings) =>
        control.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(control, bindings);

    public static void Step(this World world) => world.Step(0.05f);

    /// <summary>Puts a finger down at a point, in pixels from the upper left, and lifts it one frame later.</summary>
    public static void Tap(this World world, float x, float y)
    {
        world.Down(x, y);
        world.Up();
    }

    public static void Down(this World world, float x, float y)
    {
        world.Touch(0, new Vector2(x, world.Height - y));
        world.Step();
    }

    public static void Up(this World world)
    {
        world.Lift(0);
        world.Step();
    }
}
