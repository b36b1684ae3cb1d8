/*
 * Builds the scene first, then hands it to the window; from there the box's Walker changes its own
 * Transform, by keys or by a button.
 */
#:project ../src/Halden.Desktop/Halden.Desktop.csproj
using System;
using System.Numerics;
using Halden;
using Halden.Desktop;

// A window with a box that walks. Move it with the arrow keys.
using var world = World.Create();
// Without this line the console shows only errors, no messages and warnings.
world.Log.Written += line => Console.Error.WriteLine(line);
world.Add("Sun").Add<Light>().Transform.EulerAngles = new(50, -30, 0);
world.Add("Ground").Add<MeshRenderer>().Mesh = Shapes.Plane(new Color(0.58f, 0.67f, 0.34f));
world.Find("Ground")!.Transform.LocalScale = new(12, 1, 12);

var camera = world.Add("Camera").Add<Camera>();
// The window would stay empty without this tag.
camera.WorldObject.Tag = "MainCamera";
camera.Transform.Position = new(0, 5, -9);
camera.Transform.LookAt(Vector3.Zero);

var box = world.Add("Box").Add<Walker>();
box.WorldObject.Add<MeshRenderer>().Mesh = Shapes.Box(new Color(0.7f, 0.2f, 0.15f));
GameWindow.Run(world, new WindowOptions { Title = "A box that walks" });

public class Walker : Script
{
    protected override void WhenCreated() => GoHome();

    /// <summary>
    /// Multiplying by the frame's time keeps the speed the same at any frame rate: an axis at 1 for
    /// half a second moves the box 2 units.
    /// </summary>
    protected override void EveryFrame() =>
        Transform.Position += new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")) * 4 * Clock.Delta;

    protected override void EveryGuiPass()
    {
        if (Gui.Button(new(20, 20, 140, 40), "Go home"))
            GoHome();
    }

    /// <summary>
    /// EveryFrame adds 0 to the height, so the 0.5 set here lasts while the box walks.
    /// </summary>
    private void GoHome() => Transform.Position = new(0, 0.5f, 0);
}
