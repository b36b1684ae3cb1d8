#:project ../../src/Halden.Desktop/Halden.Desktop.csproj
#:project ../../src/TarvFramework/TarvFramework.csproj
// Shows a model from above and from the front, as games in 2D do, first on black and then on white. flat.py makes a picture from that.
// Arguments: the folder for the screenshots, the model's name, its scale, and for people the moments that the columns show.
using System.Globalization;
using System.IO;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework;

var (folder, name, scale, moments) = (args[0], args[1], float.Parse(args[2], CultureInfo.InvariantCulture), args[3..]);
var isPerson = moments.Length > 0;
// The size of each part of the picture, in metres. People have four rows, which show them from the front, the left, the back and the right.
var (columns, rows, cell) = isPerson ? (moments.Length, 4, 3.2f) : (1, 1, 10);
// The window shows twice as many pixels per metre as the picture has, since thin lines would break up.
const int Pixels = 160;
// Smaller models have thicker outlines. So everything is three quarters as large, and the camera nearer.
const float Near = 0.75f;

foreach (var (background, file) in new[] { (Color.Black, "black.png"), (Color.White, "white.png") })
{
    using var world = World.Create(new WorldSettings { ContentFolder = ContentFolder.Find() });
    var sun = world.Add("Sun").Add<Light>();
    (sun.Transform.EulerAngles, sun.Intensity, sun.CastsShadows) = (new(50, 30, 0), 1.15f, false);
    var eye = world.Add("Eye").Add<Camera>();
    (eye.Orthographic, eye.OrthographicSize, eye.Clear, eye.Background) = (true, rows * cell * Near / 2, ClearMode.Color, background);
    eye.Transform.EulerAngles = new(35, 0, 0);
    eye.Transform.Position = eye.Transform.Forward * -5;
    for (var i = 0; i < rows * columns; i++)
    {
        var model = world.Copy(Assets.Load<WorldObject>($"Models/{name}.glb")!);
        // The feet are in the middle, a third above the lower edge.
        var place = new Vector2(i % columns - (columns - 1) / 2f, (rows - 1) / 2f - i / columns - 1 / 6f) * cell * Near;
        model.Transform.SetPlace(eye.Transform.Right * place.X + eye.Transform.Up * place.Y, Maths.FromEuler(new(0, isPerson ? 180 + i / columns * 90 : 0, 0)));
        model.Transform.LocalScale = new(scale * Near);
        // This part is only meant for great distances.
        foreach (var part in model.AllInChildren<MeshRenderer>())
            part.Visible = part.WorldObject.Name != "far";
        if (isPerson)
            Pose(model, moments[i % columns].Split(' '));
    }
    var size = new Vector2(columns, rows) * cell * Pixels;
    GameWindow.Run(world, new() { HasPaper = false, Width = (int)size.X, Height = (int)size.Y, Frames = 5, Shot = Path.Combine(folder, file) });
}

// A moment is the name of a movement, how far it has got, from 0 to 1, and perhaps what the person holds.
static void Pose(WorldObject person, string[] moment)
{
    if (moment.Length > 2)
        person.PutIntoHand(Assets.Load<WorldObject>($"Models/{moment[2]}.glb")!);
    var player = person.Add<ClipPlayer>();
    player.Add(Assets.Load<MotionClip>($"Models/motion.glb#{moment[0]}")!, "Pose");
    player.Play("Pose");
    (player["Pose"]!.NormalizedTime, player["Pose"]!.Speed) = (float.Parse(moment[1], CultureInfo.InvariantCulture) * 0.999f, 0);
}
