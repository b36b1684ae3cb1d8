using System;
using System.Linq;
using Halden;
using Halden.Desktop;
using Raylib_cs;

/// <summary>
/// Measures the processor time for drawing one frame of each scene, in milliseconds summed over all cores. Needs a screen. Run it with
/// <c>dotnet run -c Release --project tests/Benchmarks -- scenes [names]</c>.
/// </summary>
internal static class SceneCost
{
    private const int Frames = 80;

    /// <summary>
    /// How many successive frames are averaged into one result. A single frame says little, because some things aren't drawn every frame.
    /// </summary>
    private const int Judged = 4;

    public static void Run(string[] names)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        GameWindow.KeepMemory();
        Raylib.InitWindow(1280, 720, "Scenes");
        foreach (var name in names.Length > 0 ? names : ["0 Main Menu", "level1", "Town", "Yard", "Meadow"])
            Measure(name);
        Raylib.CloseWindow();
    }

    private static void Measure(string scene)
    {
        using var world = World.Create(new WorldSettings { Width = 1280, Height = 720, Seed = 1, ContentFolder = ContentFolder.Find() });
        using var painter = new Painter();
        Scenes.Load(scene);
        for (var i = 0; i < 120; i++)
            world.Step(1 / 60f);
        var cost = FindCost(world, painter);
        Clock.Scale = 0;
        var paused = FindCost(world, painter);
        Clock.Scale = 1;
        var meshes = world.Drawing.Views.SelectMany(view => view.Meshes).ToArray();
        var seen = meshes.Where(mesh => mesh.IsSeen).ToArray();
        var description = $"{Describe(seen)} seen, {Describe([.. meshes.Where(mesh => mesh.CastsShadow)])} cast shadows";
        world.Press(Key.W);
        var walking = FindCost(world, painter);
        world.Release(Key.W);
        Console.WriteLine($"{scene,-11} {cost,6:0.0} ms, walking {walking,6:0.0}, paused {paused,5:0.0}   {description}");
    }

    private static double FindCost(World world, Painter painter)
    {
        var times = new double[Frames / Judged];
        for (var i = -20; i < Frames; i++)
        {
            world.Step(1 / 60f);
            var start = Environment.CpuUsage.TotalTime;
            Raylib.BeginDrawing();
            painter.Draw(world, Quality.Of(world.QualityLevel));
            Raylib.EndDrawing();
            if (i >= 0)
                times[i / Judged] += (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / Judged;
        }
        Array.Sort(times);
        return times[times.Length / 4];
    }

    private static string Describe(MeshDraw[] meshes) => $"{meshes.Length} meshes of {meshes.Sum(mesh => mesh.Mesh.Indices.Length) / 3} triangles";
}
