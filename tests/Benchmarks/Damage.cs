using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using Font = Halden.Font;
using Material = Halden.Material;
using Model = Halden.Model;

/// <summary>
/// Checks that the game survives damaged content files. Needs a screen: <c>dotnet run -c Release --project
/// tests/Benchmarks -- damage [rounds] [first round]</c>.
/// </summary>
internal static class Damage
{
    /// <summary>Seconds after which a round counts as frozen.</summary>
    private const int Patience = 120;

    private const int PlayedFrames = 90;

    private static readonly Key[] keys = [Key.Return, Key.Return, Key.Escape, Key.Up, Key.Down, Key.Left, Key.Right, Key.Space, Key.M, Key.X, Key.R];

    /// <summary>If no scene refers to the damaged file, a random one of these scenes is played.</summary>
    private static readonly string[] places = ["0 Main Menu", "level1", "Town", "Yard", "Meadow"];

    private static readonly string[] oddTexts = ["null", "-1", "0", "1e9", "-1e30", "99999999999", "\"NaN\"", "\"\"", "[]", "{}", "true", "\u0001", "\"�", "["];

    public static int Run(string[] options)
    {
        var rounds = options.Length > 0 ? int.Parse(options[0], CultureInfo.InvariantCulture) : 500;
        var first = options.Length > 1 ? int.Parse(options[1], CultureInfo.InvariantCulture) : 1;
        var source = ContentFolder.Find();
        var folder = Directory.CreateTempSubdirectory("halden-damage-").FullName;
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        GameWindow.KeepMemory();
        Raylib.InitWindow(320, 180, "Damage");
        try
        {
            var files = Link(source, folder);
            var texts = files.Where(file => Path.GetExtension(file) is ".scene" or ".template" or ".animator" or ".material" or ".asset")
                .ToDictionary(file => file, file => File.ReadAllText(Path.Combine(source, file)));
            var kinds = files.GroupBy(Path.GetExtension).OrderBy(kind => kind.Key).Select(kind => kind.ToArray()).ToArray();
            var (logged, faults) = (0, 0);
            for (var round = first; round < first + rounds; round++)
            {
                var chance = new Random(round);
                var kind = kinds[round % kinds.Length];
                var file = kind[chance.Next(kind.Length)];
                var scene = FindPlace(file, texts) ?? places[chance.Next(places.Length)];
                using var alarm = new Timer(_ => EndFrozen($"Round {round}, {file}: frozen.", folder), null, Patience * 1000, Timeout.Infinite);
                var fault = Try(folder, source, file, scene, chance, ref logged);
                if (fault == "")
                    continue;
                faults++;
                Console.WriteLine($"Round {round}, {file}: {fault}");
            }
            Console.WriteLine($"{rounds} damaged files, {logged} of them logged, {faults} faults.");
            return faults == 0 ? 0 : 1;
        }
        finally
        {
            Raylib.CloseWindow();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Plays one round with a damaged file. Returns the exception that ended the round or the first one in the log; empty if there
    /// is none. Exceptions in the log don't count if the log also names the file.
    /// </summary>
    private static string Try(string folder, string source, string file, string scene, Random chance, ref int logged)
    {
        var path = Path.Combine(folder, file);
        File.Delete(path);
        File.WriteAllBytes(path, Spoil(File.ReadAllBytes(Path.Combine(source, file)), chance));
        try
        {
            using var world = World.Create(new WorldSettings { Width = 320, Height = 180, ContentFolder = folder });
            using var painter = new Painter();
            Use(world, file);
            var sound = new float[9600];
            for (var frame = 0; frame < 4 + PlayedFrames && !world.HasQuit; frame++)
            {
                if (frame == 4)
                    Scenes.Load(scene);
                if (frame > 4)
                    PlayOn(world, chance);
                world.Step(0.05f);
                world.Sound.Read(sound);
                if (frame > 4 && frame % 10 > 0)
                    continue;
                Raylib.BeginDrawing();
                painter.Draw(world, Quality.Of(world.QualityLevel));
                Raylib.EndDrawing();
            }
            // Ignores the error that is logged for every file that isn't an asset, even if the file is undamaged.
            var problems = world.Log.Lines.Where(line => line.Level != LogLevel.Message && !line.Text.Contains("files of this kind can't be loaded"))
                .Select(line => line.Text).ToArray();
            // The log names parts of the project without their folder and extension.
            var name = file.StartsWith("Project/", StringComparison.Ordinal) ? Path.GetFileNameWithoutExtension(file).Split('.')[^1] : Path.GetFileName(file);
            var isLogged = problems.Any(line => line.Contains(name));
            logged += isLogged ? 1 : 0;
            return isLogged ? "" : problems.FirstOrDefault(line => line.Contains("Exception")) ?? "";
        }
        catch (Exception error)
        {
            return error.ToString();
        }
        finally
        {
            File.Delete(path);
            File.CreateSymbolicLink(path, Path.Combine(source, file));
        }
    }

    /// <summary>Called by a timer if a round takes too long. Ends the process, since the game's own thread is frozen.</summary>
    private static void EndFrozen(string fault, string folder)
    {
        Console.WriteLine(fault);
        Directory.Delete(folder, recursive: true);
        Environment.Exit(1);
    }

    /// <summary>
    /// Returns the name of a scene that refers to the file, directly or through other files; null if no scene does. For the
    /// file of a scene, returns that scene.
    /// </summary>
    private static string? FindPlace(string file, Dictionary<string, string> texts)
    {
        var found = new List<string> { file };
        for (var i = 0; i < found.Count; i++)
        {
            if (Path.GetExtension(found[i]) == ".scene")
                return Path.GetFileNameWithoutExtension(found[i]);
            found.AddRange(texts.Where(text => !found.Contains(text.Key) && text.Value.Contains(Path.GetFileName(found[i]))).Select(text => text.Key));
        }
        return null;
    }

    private static void PlayOn(World world, Random chance)
    {
        var key = keys[chance.Next(keys.Length)];
        world.Press(key);
        world.Move(new(chance.Next(world.Width), chance.Next(world.Height)));
        world.PressMouse(0);
        world.Step(0.05f);
        world.Release(key);
        world.ReleaseMouse(0);
    }

    private static byte[] Spoil(byte[] bytes, Random chance)
    {
        var isText = !bytes.AsSpan(0, Math.Min(bytes.Length, 1000)).Contains((byte)0);
        switch (chance.Next(isText ? 6 : 4))
        {
            case 0:
                return bytes[..chance.Next(bytes.Length)];
            case 1:
                bytes[chance.Next(bytes.Length)] = (byte)chance.Next(256);
                return bytes;
            case 2:
                // Damages the beginning, where files describe their content.
                for (var i = chance.Next(1, 6); i > 0; i--)
                    bytes[chance.Next(Math.Min(bytes.Length, 400))] = (byte)chance.Next(256);
                return bytes;
            case 3:
                var from = chance.Next(bytes.Length);
                bytes.AsSpan(from, Math.Min(bytes.Length - from, chance.Next(1, 64))).Fill((byte)(chance.Next(2) * 255));
                return bytes;
            default:
                return Replace(Encoding.UTF8.GetString(bytes), chance);
        }
    }

    /// <summary>Replaces a random value in a text with one of the <see cref="oddTexts"/>.</summary>
    private static byte[] Replace(string text, Random chance)
    {
        const string marks = "[]{},: \n";
        var start = chance.Next(text.Length);
        while (start > 0 && !marks.Contains(text[start - 1]))
            start--;
        var end = start;
        while (end < text.Length && !marks.Contains(text[end]))
            end++;
        return Encoding.UTF8.GetBytes(text[..start] + oddTexts[chance.Next(oddTexts.Length)] + text[end..]);
    }

    /// <summary>
    /// Loads the file and uses it in a small scene, for example by showing a picture or playing a sound. For text files and
    /// files that aren't assets, opens the title screen instead.
    /// </summary>
    private static void Use(World world, string file)
    {
        if (Path.GetExtension(file) == ".scene")
        {
            Scenes.Load(Path.GetFileNameWithoutExtension(file));
            return;
        }
        var camera = world.Add("Camera").Add<Camera>();
        camera.WorldObject.Tag = "MainCamera";
        camera.Transform.Position = new(0, 1, -4);
        var user = world.Add("User").Add<User>();
        switch (Assets.Load<EngineObject>(file))
        {
            case WorldObject template:
                world.Copy(template);
                break;
            case SoundClip clip:
                var source = user.WorldObject.Add<SoundSource>();
                (source.Clip, source.Loop) = (clip, true);
                source.Play();
                break;
            case Material material:
                var renderer = user.WorldObject.Add<MeshRenderer>();
                (renderer.Mesh, renderer.SharedMaterial) = (Shapes.Box(), material);
                break;
            case AnimatorGraph graph:
                if (Assets.Load<WorldObject>("Models/swordsman.glb") is { } figure)
                    world.Copy(figure).Add<StateAnimator>().Graph = graph;
                break;
            case Texture picture:
                user.Picture = picture;
                break;
            case GuiSkin skin:
                user.Skin = skin;
                break;
            case Font font:
                user.Skin.label.font = font;
                break;
            case var other when other is not Halden.TextFile and not null:
                break;
            default:
                Scenes.Load("0 Main Menu");
                break;
        }
        if (Path.GetExtension(file) == ".glb" && Assets.Load<Model>(file) is { Clips: [var walk, ..] })
        {
            var player = user.WorldObject.Add<ClipPlayer>();
            player.Add(walk, loop: true);
            player.Play(walk.Name);
        }
    }

    private sealed class User : Script
    {
        public Texture? Picture;
        public GuiSkin Skin = new();

        protected override void EveryGuiPass()
        {
            Gui.Skin = Skin;
            Gui.DrawTexture(new(0, 0, 100, 100), Picture);
            Gui.Label(new(0, 0, 100, 50), new GuiContent("Text 文字"));
            Gui.Button(new(0, 50, 100, 50), new GuiContent("Button"));
        }
    }

    private static List<string> Link(string source, string folder)
    {
        var files = new List<string>();
        foreach (var file in Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var path = Path.GetRelativePath(source, file);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
            File.CreateSymbolicLink(Path.Combine(folder, path), file);
            if (new FileInfo(file).Length > 0 && Path.GetExtension(path) != ".md")
                files.Add(path.Replace('\\', '/'));
        }
        return files;
    }
}
