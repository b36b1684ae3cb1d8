using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halden;
using Halden.Desktop;
using Raylib_cs;

/// <summary>
/// What a frame of scenes of the game costs to draw, in milliseconds of all processors together, and how many meshes
/// and triangles it holds. Needs a screen: <c>dotnet run -c Release --project tests/Benchmarks -- scenes [names]</c>.
/// </summary>
internal static class SceneCost
{
    private const int Frames = 60;

    public static void Run(string[] names)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        GameWindow.KeepMemory();
        Raylib.InitWindow(1280, 720, "Scenes");
        foreach (var name in names.Length > 0 ? names : ["Dojo", "level1", "Town", "Yard", "Meadow"])
            Measure(name);
        Raylib.CloseWindow();
    }

    private static void Measure(string scene)
    {
        using var world = World.Create(new WorldSettings { Width = 1280, Height = 720, Seed = 1, ContentFolder = ContentFolder() });
        using var painter = new Painter();
        Scenes.Load(scene);
        for (var i = 0; i < 120; i++)
            world.Step(1 / 60f);
        var times = new List<double>();
        for (var i = -20; i < Frames; i++)
        {
            var start = Environment.CpuUsage.TotalTime;
            Raylib.BeginDrawing();
            painter.Draw(world, Quality.Of(world.QualityLevel));
            Raylib.EndDrawing();
            if (i >= 0)
                times.Add((Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
        }
        times.Sort();
        var meshes = world.Drawing.Views.SelectMany(view => view.Meshes).ToArray();
        var seen = meshes.Where(mesh => mesh.IsSeen).ToArray();
        Console.WriteLine($"{scene,-8} {times[Frames / 10],6:0.0} ms   {Tell(seen)} seen, {Tell([.. meshes.Where(mesh => mesh.CastsShadow)])} cast shadows");
    }

    private static string Tell(MeshDraw[] meshes) => $"{meshes.Length} meshes of {meshes.Sum(mesh => mesh.Mesh.Indices.Length) / 3} triangles";

    private static string ContentFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content");
        return Path.Combine(folder, "content");
    }
}
