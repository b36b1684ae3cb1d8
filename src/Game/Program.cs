using System;
using System.IO;
using System.Numerics;
using Halden;
using Halden.Desktop;

/// <summary>The game's start: its options, its folders, its window.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is ["--help"])
        {
            Console.WriteLine(StartOptions.Help);
            return 0;
        }
        if (!StartOptions.TryRead(arguments, out var options))
            return 2;
        using var world = World.Create(new WorldSettings
        {
            Width = 1280,
            Height = 720,
            ContentFolder = ContentFolder(),
            DataFolder = options.Frames > 0 ? null : Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Halden"),
        });
        world.Log.Written += line => Console.Error.WriteLine(line);
        var scene = options.Scene ?? "0 Main Menu";
        if (Scenes.Exists(scene))
            Scenes.Load(scene);
        else if (options.Scene == null)
            Trial(world);
        else
        {
            Console.Error.WriteLine($"There is no scene \"{options.Scene}\".");
            return 2;
        }
        return GameWindow.Run(world, new WindowOptions { Frames = options.Frames, Shot = options.Shot }) ? 0 : 1;
    }

    /// <summary>Lies beside the program or, while it is being developed, above its folder.</summary>
    private static string? ContentFolder()
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, "content")))
                return Path.Combine(folder, "content");
        return null;
    }

    private static void Trial(World world)
    {
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        camera.Transform.Position = new(0, 1.6f, -6);
        camera.Add<Atmosphere>();
        Put(world, Shapes.Plane(Color.FromHex("#b9ab72")), new(0, 0, 0), new(200, 1, 200));
        Put(world, Shapes.Box(Color.FromHex("#1f3a5f")), new(-1.2f, 0.5f, 0), Vector3.One).Transform.EulerAngles = new(0, 30, 0);
        Put(world, Shapes.Ball(Color.FromHex("#b3261e")), new(0.6f, 0.5f, 0.4f), Vector3.One);
        Put(world, Shapes.Capsule(0.3f, 1.8f, Color.FromHex("#e8dcc0")), new(2.2f, 0.9f, 1), Vector3.One);
    }

    private static WorldObject Put(World world, Mesh mesh, Vector3 at, Vector3 size)
    {
        var thing = world.Add(mesh.Name);
        thing.Transform.SetLocalPlace(at, Quaternion.Identity, size);
        thing.Add<MeshRenderer>().Mesh = mesh;
        return thing;
    }
}
