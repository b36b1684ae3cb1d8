/*
 * Opens a window and compares four kinds of work on the same crowd: simulating it, drawing it with
 * the painter with and without reduced details, and drawing the unanimated meshes with Raylib
 * alone. Run prepares the world, the window and the uploaded meshes, then Compare measures the
 * parts in turn and prints their times and ratios. The result of Raylib alone serves as the
 * yardstick for the painter. Uploading and drawing need the open window, so they happen between
 * InitWindow and CloseWindow.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Numerics;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using Color = Halden.Color;
using Mesh = Halden.Mesh;
using Model = Halden.Model;

/// <summary>
/// Measures how long it takes to draw fifty animated figures. Needs a screen:
/// <c>dotnet run -c Release --project tests/Benchmarks -- crowd</c>.
/// </summary>
public static class CrowdBenchmark
{
    private const int Figures = 50, Frames = 200;

    public static void Run()
    {
        using var world = World.Create(new WorldSettings { Width = 1280, Height = 720 });
        var model = Model.FromFile(Path.Combine(ContentFolder.Find(), "Models/swordsman.glb"));
        Place(world, model);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        GameWindow.KeepMemory();
        Raylib.InitWindow(1280, 720, "Crowd");
        var meshes = model.Nodes.SelectMany(node => node.Meshes).ToArray();
        Console.WriteLine($"{Figures} figures of {meshes.Sum(mesh => mesh.Indices.Length) / 3} triangles, {Frames} frames, milliseconds per frame");

        // The block ends the painter's life before the window closes.
        using (var painter = new Painter())
            Compare(world, painter, [.. meshes.Select(Upload)]);
        Raylib.CloseWindow();
    }

    /// <summary>
    /// Prints how long a frame takes to simulate, and to draw in different ways. Each time is the 10th percentile of many frames,
    /// since other programs may have interrupted the slower ones.
    /// </summary>
    private static void Compare(World world, Painter painter, Raylib_cs.Mesh[] plain)
    {
        var material = Raylib.LoadMaterialDefault();
        // The order matters: the printed lines below refer to the parts by index. The simulation
        // comes first, so that the painter draws a newly calculated pose in each round.
        Action[] parts =
        [
            () => world.Step(1f / 60),
            () => Draw(world, painter, hasDetails: true),
            () => Draw(world, painter, hasDetails: false),
            () => Frame(() => DrawPlainly(plain, material)),
        ];
        var times = Array.ConvertAll(parts, _ => new double[Frames]);
        // The 20 rounds with negative numbers run everything but store nothing, so that compiling
        // and first-time loading don't count. The parts alternate within each round, so that a
        // slow phase of the machine affects all of them rather than just one.
        for (var frame = -20; frame < Frames; frame++)
            for (var part = 0; part < parts.Length; part++)
            {
                var watch = Stopwatch.StartNew();
                parts[part]();
                if (frame >= 0)
                    times[part][frame] = watch.Elapsed.TotalMilliseconds;
            }
        foreach (var sorted in times)
            Array.Sort(sorted);
        // After sorting, index 200 / 10 = 20 holds a time that only 20 of the 200 frames could
        // beat.
        var quick = Array.ConvertAll(times, sorted => sorted[Frames / 10]);
        Console.WriteLine($"animation {quick[0]:0.0}   drawing {quick[1]:0.0}, with all triangles {quick[2]:0.0}   Raylib alone {quick[3]:0.0}");
        Console.WriteLine($"Drawing takes {quick[1] / quick[3]:0.00} times what Raylib alone takes, with all triangles {quick[2] / quick[3]:0.00} times.");
    }

    private static void Draw(World world, Painter painter, bool hasDetails)
    {
        // Must be set before each drawing, since both variants share one painter.
        painter.Details.IsOn = hasDetails;
        Frame(() => painter.Draw(world, Quality.Of(world.QualityLevel)));
    }

    private static void Place(World world, Model model)
    {
        var motion = Model.FromFile(Path.Combine(ContentFolder.Find(), "Models/motion.glb"));
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>().FieldOfView = 45;
        camera.Transform.SetPlace(new(0, 2.2f, -6), Maths.FromEuler(new(8, 0, 0)));
        camera.Add<Atmosphere>();
        var ground = world.Add("Ground");
        ground.Transform.LocalScale = new(200, 1, 200);
        ground.Add<MeshRenderer>().Mesh = Shapes.Plane(Color.FromHex("#bfae82"));
        for (var i = 0; i < Figures; i++)
        {
            var figure = world.Add($"Figure {i}");
            // The figure stays inactive until its parts, its player and its place are complete.
            // Playing starts only after it is active again.
            figure.Active = false;
            model.Unfold(figure, (name, parent) => world.Add(name, parent));
            // The remainder reuses the clips in turn: with 3 clips, figure 4 plays clip 1.
            var clip = motion.Clips[i % motion.Clips.Length];
            var player = figure.Add<ClipPlayer>();
            player.Add(clip, loop: true);
            // Ten figures form a row, centred on x = 0: the first stands at -4.5 * 1.3 = -5.85,
            // the last at 5.85. The integer division moves each further row back by 2.2.
            // DrawPlainly repeats these numbers, so change both together.
            figure.Transform.SetPlace(new((i % 10 - 4.5f) * 1.3f, 0, i / 10 * 2.2f), Maths.FromEuler(new(0, i * 37, 0)));
            figure.Active = true;
            player.Play(clip.Name);
        }
    }

    /// <summary>
    /// Wraps a drawing in a whole Raylib frame. EndDrawing also swaps the buffers, so that this
    /// time counts equally for the painter and for Raylib alone.
    /// </summary>
    private static void Frame(Action draw)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Beige);
        draw();
        Raylib.EndDrawing();
    }

    /// <summary>
    /// Copies a mesh into memory that Raylib allocates, and sends it to the graphics card. The
    /// arrays must be allocated before the views of them are filled. Normals and colors may not
    /// outnumber the positions, or CopyTo throws an exception.
    /// </summary>
    private static unsafe Raylib_cs.Mesh Upload(Mesh from)
    {
        var mesh = new Raylib_cs.Mesh(from.Positions.Length, from.Indices.Length / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocTexCoords();
        mesh.AllocColors();
        mesh.AllocIndices();
        from.Positions.CopyTo(mesh.VerticesAs<Vector3>());
        from.Normals.CopyTo(mesh.NormalsAs<Vector3>());
        mesh.TexCoordsAs<Vector2>().Clear();
        from.Colors.CopyTo(mesh.ColorsAs<uint>());
        // Raylib's indices have 16 bits, so this requires a mesh of at most 65,536 vertices.
        for (var i = 0; i < from.Indices.Length; i++)
            mesh.IndicesAs<ushort>()[i] = (ushort)from.Indices[i];
        // Takes the mesh by reference, since Raylib stores the numbers of the created buffers in
        // it. Only the mesh returned afterwards can be drawn. The argument false marks the data as
        // unchanging.
        Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }

    private static void DrawPlainly(Raylib_cs.Mesh[] meshes, Raylib_cs.Material material)
    {
        // Culls triangles that face away from the camera, as Raylib does by default. The painter has switched this off.
        Culling.Begin(Culling.Back);
        // This camera shows the figures at the same place on the screen as the painter does. In Raylib, z points in the opposite direction.
        Raylib.BeginMode3D(new Camera3D(new(0, 2.2f, 6), new(0, 2.2f - 0.1405f * 6, 0), Vector3.UnitY, 45, CameraProjection.Perspective));
        Raylib.DrawPlane(default, new(200, 200), Raylib_cs.Color.Brown);
        for (var i = 0; i < Figures; i++)
        {
            // Rotates before moving, so that each figure turns on its own spot instead of around
            // the centre of the world.
            var place = Matrix4x4.CreateRotationY(i * 37 * Maths.ToRadians)
                * Matrix4x4.CreateTranslation((i % 10 - 4.5f) * 1.3f, 0, -(i / 10) * 2.2f);
            // .NET's matrices keep the translation in the last row, Raylib expects it in the last
            // column. Without transposing, the figures would not stand in their places.
            foreach (var mesh in meshes)
                Raylib.DrawMesh(mesh, material, Matrix4x4.Transpose(place));
        }
        Raylib.EndMode3D();
    }
}
