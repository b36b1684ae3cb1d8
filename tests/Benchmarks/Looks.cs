extern alias game;

using System;
using System.IO;
using System.Linq;
using game::Content;
using Game.Tests;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using TarvFramework;

/// <summary>
/// Draws all places, seasons, duels and menus, each as a graphics card and as the processor does it, and prints how much the images
/// differ. Needs a screen: <c>xvfb-run -a dotnet run -c Release --project tests/Benchmarks -- looks FOLDER [scenes]</c>. Later runs with
/// the same folder compare their images with those of the first run, which shows what a change of the shaders has changed.
/// </summary>
internal sealed class Looks : IDisposable
{
    private const int Width = 1280, Height = 720;

    /// <summary>The processor keeps images of things that have stood still for a while. So it has to draw this many frames.</summary>
    private const int Frames = 16;

    /// <summary>The greatest difference of a colour's channel that nobody sees, out of 255.</summary>
    private const int Invisible = 5;

    private static readonly string[] others = ["0 Main Menu", "LevelMenu", "StartMenu", "Help_Renew", "Dojo", "level1", "level2", "level3", "level4", "Temple"];
    private static readonly string[] places = ["Town", "Yard", "Meadow"];

    /// <summary>The ways of drawing. <c>Samples</c> is the number of samples along each side of a pixel.</summary>
    private readonly (string Name, Painter Painter, int Samples)[] ways =
        [("card", new(hasCard: true), 1), ("processor", new(hasCard: false), 1), ("card, four samples", new(hasCard: true), 2)];

    private readonly string folder;

    private Looks(string folder)
    {
        this.folder = folder;
        // The processor draws simpler meshes, which would look like differences in light.
        foreach (var (_, painter, _) in ways)
            painter.Details.IsOn = false;
    }

    public static void Run(string folder, string[] names)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        GameWindow.KeepMemory();
        Raylib.InitWindow(Width, Height, "Looks");
        Directory.CreateDirectory(folder);
        using (var looks = new Looks(folder))
            foreach (var scene in names.Length > 0 ? names : [.. others, .. places])
            {
                using var game = new Played(scene);
                if (places.Contains(scene))
                    looks.TakeSeasons(game, scene);
                else
                    looks.Take(scene);
            }
        Raylib.CloseWindow();
    }

    public void Dispose()
    {
        foreach (var (_, painter, _) in ways)
            painter.Dispose();
    }

    private void TakeSeasons(Played game, string place)
    {
        foreach (var (season, won) in ((string, string?)[])[("spring", null), ("summer", "level1"), ("autumn", "level2"), ("winter", "level3")])
        {
            if (won != null)
                Tarv.Game.Variables.Set(GameVariables.Won(won), true);
            foreach (var hour in (string[])["evening", "night"])
            {
                // Night falls after two victories on the same day.
                for (var fight = 0; fight < 2 && hour == "night"; fight++)
                    Tarv.Statistic.BattleWon();
                Scenes.Load(place);
                game.Pass(2);
                Take($"{place}, {season} {hour}");
            }
        }
    }

    /// <summary>Draws what the player sees first, and again after a few steps with a turning camera.</summary>
    private void Take(string name)
    {
        Draw(name);
        World.Current.Press(Key.W);
        World.Current.Press(Key.E);
        for (var frame = 0; frame < 90; frame++)
            World.Current.Step(1 / 60f);
        World.Current.Release(Key.W);
        World.Current.Release(Key.E);
        Draw($"{name}, later");
    }

    private void Draw(string name)
    {
        var images = new Image[ways.Length];
        for (var frame = 1; frame <= Frames; frame++)
        {
            World.Current.Step(1 / 60f);
            for (var i = 0; i < ways.Length; i++)
            {
                Raylib.BeginDrawing();
                ways[i].Painter.Draw(World.Current, Quality.Of(World.Current.QualityLevel), ways[i].Samples);
                if (frame == Frames)
                    images[i] = GameWindow.ReadImage();
                Raylib.EndDrawing();
            }
        }
        Console.WriteLine($"{name}: card and processor {Compare(images[0], images[1])}");
        for (var i = 0; i < ways.Length; i++)
        {
            Keep(images[i], $"{name}, {ways[i].Name}");
            Raylib.UnloadImage(images[i]);
        }
    }

    /// <summary>Saves an image. If the first run has saved it already, saves it under another name if it has changed since.</summary>
    private void Keep(Image image, string name)
    {
        var file = Path.Combine(folder, $"{name}.png");
        if (File.Exists(file))
        {
            var first = Raylib.LoadImage(file);
            var change = Compare(image, first);
            Raylib.UnloadImage(first);
            if (change == Same)
                return;
            Console.WriteLine($"  {name}: now and at first {change}");
            file = Path.Combine(folder, $"{name}, now.png");
        }
        if (!Raylib.ExportImage(image, file))
            throw new IOException($"The image can't be saved as {file}.");
    }

    private const string Same = "look the same";

    private static unsafe string Compare(Image a, Image b)
    {
        var (different, seen, most) = (0, 0, 0);
        for (var i = 0; i < a.Width * a.Height; i++)
        {
            var difference = 0;
            for (var channel = 0; channel < 3; channel++)
                difference = Math.Max(difference, Math.Abs(((byte*)a.Data)[i * 4 + channel] - ((byte*)b.Data)[i * 4 + channel]));
            different += difference > 0 ? 1 : 0;
            seen += difference > Invisible ? 1 : 0;
            most = Math.Max(most, difference);
        }
        return different == 0 ? Same : $"differ in {different} pixels, {seen} of them visibly, by up to {most} of 255";
    }
}
