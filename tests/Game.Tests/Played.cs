using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Plays the game's real scenes without a window. The player's data survives a restart of the game.</summary>
internal sealed class Played : IDisposable
{
    private readonly string data;
    private readonly bool isBeside;
    private World world;

    private readonly int seed;

    /// <param name="seed">Decides everything that is random. Each seed leads to a different fight.</param>
    public Played(string scene, Action? before = null, int seed = 1)
    {
        (this.seed, data) = (seed, Directory.CreateTempSubdirectory("played").FullName);
        world = Start(scene, before);
    }

    /// <summary>Opens the same player's game in a second window. Time passes only in the window whose methods the test calls.</summary>
    public Played(string scene, Played beside)
    {
        (data, isBeside) = (beside.data, true);
        world = Start(scene, null);
    }

    /// <summary>Enters a duel like players who follow the story: walks to its gate and chooses to continue.</summary>
    public static Played ByRoad(string stage, int seed = 1, Action? before = null)
    {
        var isFirst = stage == "level1";
        var game = new Played(isFirst ? "Town" : "Meadow", before, seed);
        OpenRoad(won: stage[^1] - '1');
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = new(0, 0, isFirst ? -6.9f : 20.5f);
        // The last answer to each question continues the story. The Up key leads from the first answer directly to the last.
        for (var answers = 0; answers < 60 && Scenes.Active.Name != stage; answers++)
        {
            game.Press(Key.Up);
            game.Press(Key.Return);
        }
        Assert.Equal(stage, Scenes.Active.Name);
        game.Pass(1.2f);
        return game;
    }

    /// <summary>Reads why the player sets out on a new journey, and expects that this leads to the first duel.</summary>
    public void ReadPicture()
    {
        Assert.Equal(("Town", "Way"), (Scenes.Active.Name, Tarv.GUI.Focus?.settings.name));
        for (var i = 0; i < 9 && Scenes.Active.Name == "Town"; i++, Pass(0.5f))
            Press(Key.Return);
        Assert.Equal("level1", Scenes.Active.Name);
        Pass(1);
    }

    /// <summary>Leaves the first duel of a new journey without a fight, which leads to the town.</summary>
    public void LeaveFirstDuel()
    {
        Click("Stage UI/Overlay/btnLevel");
        Pass(4);
    }

    /// <summary>Opens the roads as if the player had already won this many duels.</summary>
    public static void OpenRoad(int won)
    {
        for (var stage = 1; stage <= won; stage++)
            Tarv.Game.Variables.Set(GameVariables.Won($"level{stage}"), true);
    }

    /// <summary>The scenes of all duels.</summary>
    public static IEnumerable<TheoryDataRow<string>> Stages => Enumerable.Range(1, GameData.totalLevel).Select(static stage => new TheoryDataRow<string>($"level{stage}"));

    public MainScript Stage => GameData.getInstance().main!;

    /// <summary>
    /// Closes the game without saving, as in a crash, and starts it again. To end it as players do,
    /// call <see cref="World.TellClosing"/> first.
    /// </summary>
    public void Restart(string scene)
    {
        world.Dispose();
        world = Start(scene, null);
    }

    /// <summary>Lets the game run for this many seconds, in frames of a twentieth of a second.</summary>
    public void Pass(float seconds) => world.Pass(seconds, frame: 0.05f);

    public WorldObject Find(string path) => world.Find(path) ?? throw new InvalidOperationException($"There is no \"{path}\".");

    public string Text(string path) => Find(path).InChildren<CanvasText>(inactive: true)!.Text;

    /// <summary>Returns where the middle of a user interface object is on the screen, in pixels.</summary>
    public Vector2 Middle(string path)
    {
        var layout = Find(path).Get<RectLayout>()!;
        var middle = layout.Transform.PointToWorld(new(layout.Rect.Center, 0));
        return new(middle.X, middle.Y);
    }

    /// <summary>Clicks in the middle of an object. If something else covers the object there, it receives the click instead.</summary>
    public void Click(string path)
    {
        world.Touch(0, Middle(path));
        world.Step(0.05f);
        world.Lift(0);
        Pass(0.1f);
    }

    public void Press(Key key) => Hold(key, 0.05f);

    public void Hold(Key key, float seconds)
    {
        world.Press(key);
        Pass(seconds);
        world.Release(key);
        world.Step(0.05f);
    }

    /// <summary>Returns the names of all controls that the arrow keys reach from the selected one.</summary>
    public HashSet<string> ReachedByKeys()
    {
        var reached = new HashSet<string>();
        var open = new Queue<WorldObject>([EventSystem.Current.Selected!]);
        while (open.TryDequeue(out var from))
            if (reached.Add(from.Name))
                foreach (var key in new[] { Key.Up, Key.Down, Key.Left, Key.Right })
                {
                    EventSystem.Current.Selected = from;
                    Press(key);
                    open.Enqueue(EventSystem.Current.Selected!);
                }
        return reached;
    }

    public void Dispose()
    {
        world.Dispose();
        if (!isBeside)
            Directory.Delete(data, recursive: true);
    }

    private World Start(string scene, Action? before)
    {
        world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content, DataFolder = data, Width = 1280, Height = 720, Seed = seed });
        before?.Invoke();
        Scenes.Load(scene);
        Pass(1.2f);
        return world;
    }
}
