using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Game.Tests;
using Game.Tests.Proofs;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using TarvFramework;

/// <summary>
/// Films a scene while a simulated player acts in it, and lists faults of single frames, such as blades inside bodies. Needs a screen.
/// </summary>
internal sealed class Film
{
    private const string Help = """
        Films a scene while a simulated player acts in it: images on one sheet, and lists of joints and
        cameras that jump within a frame, of blades inside bodies and legs inside fallen fighters, and of
        the sounds that fighters ask for.

          xvfb-run -a dotnet run -c Release --project tests/Benchmarks -- film SCENE [options]

          --who NAME       how the player fights. "able" in duels; elsewhere, the player doesn't fight unless told.
                           Others are "beginner", "flails", "strolls", "walks left", "runs in", "charges" (see Way in
                           tests/Game.Tests/Proofs/SeriesTests.cs), or repeated moves: "cut 0.4, holding W"
          --keys "W 2, W+D 0.5, None 1, Return 0.1"   keys held one after the other, and for how many seconds
          --turns "RRR,DRR"   the player's keys in each turn of a turn-based fight. The last turn is repeated.
                           R is Return, U up, D down, E Escape, and _ a pause
          --with friend    brings the companion
          --at OBJECT      puts the player in front of an object. At "Turn Based Arena" in the Yard a fight begins
          --near M         metres between the player and that object; default 3, negative to put him north of it.
                           At 1, people in the Meadow fight
          --won N          opens the roads as if the player had won this many duels: 0 opens only the first one
          --seed N         changes the course of the fight
          --from S         seconds before the first image, in which nothing is drawn or listed
          --for S          seconds to film; default 10. The film ends earlier if the fight is over
          --every S        seconds between images; default 0.5. 0 draws every frame, and none only prints the lists
          --width N        width of an image in pixels; default 480
          --window WxH     size of the window; default 1280x720
          --out PATH       default film.png. A path without an extension is a folder for single images
          --sound PATH     also writes what is heard, as a .wav file

        Look at a whole fight first, and then at each frame of a jump from the list:

          film level2 --for 60 --every none
          film level2 --from 12.3 --for 0.3 --every 0

        The way from the meadow into the third duel, with the talk before it:

          film Meadow --won 2 --at Barrier --near 6 --for 30 \
            --keys "W 5, Return 0.1, None 1, Up 0.1, Return 0.1, None 6, Return 0.1"

        A turn-based fight in which the player always cuts at the first opponent:

          film Yard --at "Turn Based Arena" --turns RRR

        An animated image with 15 frames per second, from a folder "shots". Without -kmax 1, patches of
        earlier frames would stay visible:

          film level1 --from 20 --for 5 --every 0.0667 --out shots
          img2webp -loop 0 -kmin 0 -kmax 1 -lossy -q 50 -d 67 shots/*.png -o duel.webp
        """;

    private string scene = "";
    private string? who, keys, place;

    /// <summary>
    /// The keys that the player presses in a turn-based fight, with one text for each of his turns: "RRR" presses Return three times. The
    /// last text also applies to all later turns. Empty to press no keys.
    /// </summary>
    private string[] turns = [];

    /// <summary>Whether the companion comes along.</summary>
    private bool isAccompanied;

    private int seed;

    /// <summary>How many duels the player has won before the film; null to leave the roads as they are.</summary>
    private int? won;

    /// <summary>The size of the window, in pixels.</summary>
    private int across = 1280, down = 720;
    private float near = 3, from, length = 10;

    /// <summary>Seconds between two images; 0 to draw every frame, null to draw none.</summary>
    private float? every = 0.5f;

    private int width = 480;
    private string file = "film.png";

    /// <summary>The .wav file for the film's sound; null for none.</summary>
    private string? sound;

    public static int Run(string[] arguments)
    {
        var film = new Film();
        if (!film.TryRead(arguments))
        {
            Console.WriteLine(Help);
            return arguments is ["--help"] ? 0 : 2;
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        GameWindow.KeepMemory();
        if (film.every != null)
            Raylib.InitWindow(film.across, film.down, "Film");
        film.Take();
        return 0;
    }

    private bool TryRead(string[] arguments)
    {
        if (arguments.Length % 2 == 0 || arguments[0].StartsWith('-'))
            return false;
        scene = arguments[0];
        for (var i = 1; i < arguments.Length; i += 2)
            if (!TryRead(arguments[i], arguments[i + 1]))
                return false;
        return true;
    }

    private bool TryRead(string option, string value)
    {
        switch (option)
        {
            case "--who": who = value; return true;
            case "--keys": keys = value; return true;
            case "--turns": turns = value.Split(',', StringSplitOptions.RemoveEmptyEntries); return true;
            case "--with" when value == "friend": return isAccompanied = true;
            case "--at": place = value; return true;
            case "--out": file = value; return true;
            case "--sound": sound = value; return true;
            case "--seed": return int.TryParse(value, out seed);
            case "--won" when int.TryParse(value, out var duels): won = duels; return true;
            case "--window" when value.Split('x') is [var x, var y]: return int.TryParse(x, out across) && int.TryParse(y, out down);
            case "--width": return int.TryParse(value, out width) && width > 0;
            case "--near": return float.TryParse(value, CultureInfo.InvariantCulture, out near);
            case "--from": return TryRead(value, out from);
            case "--for": return TryRead(value, out length);
            case "--every" when value == "none": every = null; return true;
            case "--every" when TryRead(value, out var seconds): every = seconds; return true;
            default: return false;
        }
    }

    private static bool TryRead(string text, out float seconds) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out seconds) && seconds >= 0;

    private void Take()
    {
        var isDuel = scene.StartsWith("level", StringComparison.Ordinal);
        who ??= isDuel ? "able" : null;
        using var game = isDuel ? SeriesTests.Enter(scene, seed, learns: false) : isAccompanied ? CompanionTests.StartWithHim() : new Played(scene, seed: seed + 1);
        if (isAccompanied)
        {
            Scenes.Load(scene);
            game.Pass(2);
        }
        World.Current.Resize(across, down);
        if (won is { } duels)
            Played.OpenRoad(duels);
        if (place != null)
            Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = game.Find(place).Transform.Position - near * Vector3.UnitZ;
        var fencer = new Fencer(seed, reaction: 0.25f);
        var hand = who == null ? null : SeriesTests.Way(fencer, who);
        var held = Hold(keys ?? "").GetEnumerator();
        using var choices = Choose(turns).GetEnumerator();
        using var pictures = every == null ? null : new Pictures(file, width);
        using var recording = sound == null ? null : new Recording(sound);
        var (joints, camera, blades, sounds) = (new Joints(), new CameraJumps(), new Blades(), new Sounds());
        // Times are counted in frames, since sums of seconds would drift.
        var (first, last) = (Frames(from), Frames(from + length));
        for (var frame = 0; frame < last && !(isDuel && IsOver(frame)); frame++)
        {
            held.MoveNext();
            choices.MoveNext();
            if (hand != null)
                fencer.Pass(hand);
            else
                World.Current.Step(Fencer.Frame);
            recording?.Take(World.Current, isKept: frame >= first);
            if (frame < first)
                continue;
            var time = frame * Fencer.Frame;
            joints.Watch(time);
            camera.Watch(time);
            blades.Watch(time);
            sounds.Watch(time);
            if (every is { } pause && (frame - first) % Math.Max(1, Frames(pause)) == 0)
                pictures!.Take(World.Current, time);
        }
        joints.Print();
        camera.Print();
        blades.Print();
        sounds.Print(blades);
    }

    private static int Frames(float seconds) => (int)MathF.Round(seconds / Fencer.Frame);

    /// <summary>The frame in which the film of a duel ends, three seconds after a side has fallen; null while both sides still fight.</summary>
    private int? end;

    private bool IsOver(int frame)
    {
        if (end == null && (Fencer.Hero.Dead || Fencer.Opponents.All(static enemy => enemy.Dead)))
            end = frame + Frames(3);
        return frame > end;
    }

    /// <summary>Presses the player's keys in a turn-based fight. Has to be continued once per frame.</summary>
    /// <param name="turns">The keys that the player presses in each turn, one letter for each key. The last
    /// entry is used for all later turns too.</param>
    private static IEnumerable<int> Choose(string[] turns)
    {
        for (var turn = 0; turns.Length > 0; turn++)
        {
            while (!Tarv.Battle.MenuActive || Tarv.Game.ActiveGroup.Leader is not { Actions.IsChoosing: true })
                yield return 0;
            foreach (var letter in turns[Math.Min(turn, turns.Length - 1)])
            {
                var key = letter switch { 'R' => "Return", 'U' => "Up", 'D' => "Down", 'E' => "Escape", '_' => "None", _ => throw new FormatException($"\"{letter}\" isn't a letter for a turn's keys.") };
                foreach (var frame in Hold($"{key} 0.1, None 0.3"))
                    yield return frame;
            }
            // Waits until the menu has closed.
            foreach (var frame in Hold("None 1"))
                yield return frame;
        }
    }

    /// <summary>Holds keys, one after the other. Has to be continued once per frame.</summary>
    /// <param name="text">Keys and how long each of them is held, in seconds: "W 2, W+D 0.5".</param>
    private static IEnumerable<int> Hold(string text)
    {
        foreach (var step in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var (names, seconds) = step.Split(' ') is [var first, var second] ? (first, second) : throw new FormatException($"\"{step}\" isn't a key with its seconds, such as \"W 2\".");
            var pressed = names.Split('+').Select(Enum.Parse<Key>).Where(static key => key != Key.None).ToArray();
            foreach (var key in pressed)
                World.Current.Press(key);
            for (var frame = Frames(float.Parse(seconds, CultureInfo.InvariantCulture)); frame > 0; frame--)
                yield return 0;
            foreach (var key in pressed)
                World.Current.Release(key);
        }
    }
}
