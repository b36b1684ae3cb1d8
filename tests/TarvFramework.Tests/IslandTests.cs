/*
 * Plays the example game through simulated keys or mouse clicks and checks goals, scenes, menus,
 * fights and music on the way. Play deletes earlier saved games and runs a test's steps inside a
 * game window; World.Current and the properties that read the game are used only there. Begin gets
 * from the title into the game, GoTo walks, Use talks or interacts, and Fight attacks until the
 * robbers are dead. These helpers read hasMouse to decide which device to use, so it has to be set
 * before Begin.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework.Tests.Menus;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Plays the example in 2D, from its title to the end.</summary>
public class IslandTests
{
    /// <summary>Whether the player has only a mouse. Otherwise there is only a keyboard.</summary>
    private bool hasMouse;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheIslandCanBePlayedToItsEnd(bool hasMouse) => Play(() =>
    {
        this.hasMouse = hasMouse;
        Begin();
        Assert.Equal("Find somebody who can help you", Goal);
        // GoTo walks in straight lines and finds no way around obstacles, so longer routes are
        // given as several points.
        GoTo(19, -18);
        GoTo(20, -9);
        Use("Monk");
        Assert.Equal("Take the oil from the two robbers in the cave", Goal);
        GoToCave();
        // The chest stays shut while the robbers live. It opens once after the fight and can't be
        // used a second time.
        Assert.False(CanOpenChest);
        Fight();
        GoTo(17, -2);
        Use("Chest");
        Assert.Equal("Light the large lantern on the beach", Goal);
        Assert.False(CanOpenChest);
        GoTo(14, -11);
        // Walks out of the cave. GoTo stops by itself when the scene changes, so the target need
        // not be reached.
        GoTo(14, -14);
        Assert.Equal("Island", Scenes.Active.Name);
        GoTo(19, -18);
        GoTo(20, -20);
        Use("Lantern");
        Assert.Equal("[New Game] Load Game! Exit", PlayedMenu.Shown);
    });

    [Fact]
    public void APlayerCanTryAgainAfterADefeatAndContinueLater()
    {
        Play(() =>
        {
            Begin();
            GoTo(19, -12);
            GoTo(19, -5);
            GoTo(15, -5);
            World.Current.Tap(Key.Return);
            Assert.Equal("[Save] Load! Cancel", PlayedMenu.Shown);
            // Confirms the selected Save and whatever follows it, until no menu is shown any more.
            for (var i = 0; i < 3; i++)
                World.Current.Tap(Key.Return);
            Assert.Equal("-", PlayedMenu.Shown);
            GoTo(19, -5);
            GoTo(19, -2);
            GoTo(14, -6);
            // The player stands still among the robbers for this long and is expected to lose.
            World.Current.Pass(20);
            Assert.Equal("Game over: [Retry] Load Exit", PlayedMenu.Shown);
            World.Current.Tap(Key.Return, 3);
            // Retry has to bring the player back into the cave with full health, not to the place
            // of the saved game.
            Assert.Equal(("Cave", 100), (Scenes.Active.Name, Sen.Status[1].GetValue()));
            GoTo(14, -6);
            Fight();
        });
        // Starts the game again without Play, which would delete the game saved above. That is why
        // the title now offers Continue.
        GameWindow.Start("Island", world =>
        {
            world.Pass(1);
            Assert.Equal("[Continue] New Game Load Game Exit", PlayedMenu.Shown);
            world.Tap(Key.Return, 3);
            Assert.Equal("Island", Scenes.Active.Name);
            // The saved place is the one where the menu was opened, at (15, -5), not the cave
            // where the player fought last.
            Assert.True(Vector3.Distance(Place, new(15, 0, -5)) < 1);
        });
    }

    [Fact]
    public void OnePieceOfMusicPlaysAtATime() => Play(() =>
    {
        const int Town = 0, Fight = 1;
        Begin();
        Assert.True(Tarv.Music[0].IsPlaying(Town));
        // Changing scenes directly skips the walk; the wait gives the music time to change before
        // it is checked.
        Scenes.Load("Cave");
        World.Current.Pass(2);
        Assert.True(Tarv.Music[0].IsPlaying(Fight));
        Scenes.Load("Island");
        World.Current.Pass(2);
        Assert.True(Tarv.Music[0].IsPlaying(Town));
        // The end has a piece of its own.
        World.Current.Find("Lantern")!.Send("Fall");
        World.Current.Pass(2);
        Assert.False(Tarv.Music[0].IsPlaying());
    });

    /// <summary>Outside the cave, there is no real-time area. Makers who add an enemy there start the battle themselves.</summary>
    [Fact]
    public void AFightThatAnEventBeginsCanBeLost() => Play(() =>
    {
        Begin();
        // Builds one robber outside any scene's own setup and places it right beside the player,
        // then starts the battle by hand.
        var robber = new CombatantGroupMember { id = 1 }.Create(new(1) { BattleType = BattleSystemType.RealTime })!;
        robber.Spawn(Place + Vector3.UnitX, setRotation: true);
        BattleComponent.CreateBattle([robber])!.StartEvent((IEventStarter?)null);
        // The player never strikes back, so the battle has to end in defeat within this time.
        World.Current.Pass(30);
        Assert.Equal("Game over: [Retry] Load! Exit", PlayedMenu.Shown);
    });

    private static void Play(Action deeds)
    {
        var saved = Path.Combine(GameWindow.Folder, "The island");
        // Without saved games the title has no Continue entry and New Game comes first, which
        // Choose relies on.
        if (Directory.Exists(saved))
            Directory.Delete(saved, recursive: true);
        GameWindow.Start("Island", _ => deeds());
    }

    private static Combatant Sen => Tarv.Game.ActiveGroup.Leader!;
    /// <summary>
    /// Includes the dead, since Fight counts both robbers after they have fallen.
    /// </summary>
    private static List<Combatant> Robbers => Tarv.Game.Combatants.GetAll().FindAll(one => one != Sen);
    private static Vector3 Place => Tarv.Game.GetPlayer()!.Transform.Position;
    private static string Goal => Tarv.Game.Variables.GetString("goal");
    private static bool CanOpenChest =>
        World.Current.Find("Chest")!.Get<EventInteraction>()!.CanInteract(EventStartType.Interact, Tarv.Game.GetPlayer());

    /// <summary>
    /// The waits let the title and then the first scene appear before anything is pressed; Read
    /// clears the opening texts.
    /// </summary>
    private void Begin()
    {
        World.Current.Pass(1);
        Choose();
        World.Current.Pass(2);
        Read();
    }

    /// <summary>
    /// The mouse clicks where the first entry of the title menu is drawn, so a new layout needs new
    /// fractions. The keyboard confirms the entry selected at the start.
    /// </summary>
    private void Choose()
    {
        if (hasMouse)
            ClickAt(0.167f, 0.8f);
        else
            World.Current.Tap(Key.Return);
    }

    private void GoToCave()
    {
        GoTo(19, -8);
        GoTo(19, -2);
        Assert.Equal("Cave", Scenes.Active.Name);
        GoTo(14, -6);
    }

    /// <summary>Talks to somebody or uses something, and reads all texts.</summary>
    private void Use(string name)
    {
        // Aims at the picture of the object, which may sit elsewhere than the object itself.
        if (hasMouse)
            Click(OnScreen(World.Current.Find(name)!.InChildren<SpriteRenderer>()!.Transform.Position));
        else
            World.Current.Tap(Key.Return);
        // An interaction that has begun blocks the controls. If nothing was hit, the test fails
        // here and names the target and the player's place.
        Assert.True(Tarv.Control.Blocked, $"{name} {Place}");
        Read();
    }

    private void Read()
    {
        // Also stops when the game is no longer running, as after the last texts, where the
        // controls might stay blocked for good.
        while (Tarv.Control.Blocked && Tarv.Game.Running)
            if (hasMouse)
                ClickAt(0.74f, 0.035f);
            else
                World.Current.Tap(Key.Return);
        World.Current.Pass(2);
    }

    private void Fight()
    {
        // The limit of 100 strikes keeps a fight that can't be won from running forever. The check
        // afterwards also demands exactly two robbers, so a place without enemies does not pass as
        // a victory.
        for (var i = 0; i < 100 && Robbers.Exists(robber => !robber.Dead); i++)
            if (hasMouse)
                ClickAt(0.5f, 0.53f);
            else
                World.Current.Tap(Key.Return, 0.4f);
        Assert.True(!Sen.Dead && Robbers.Count == 2 && Robbers.TrueForAll(robber => robber.Dead));
    }

    /// <summary>Walks straight to a point. Gives up after some seconds if somebody is in the way, and stops on another map.</summary>
    private void GoTo(float x, float z)
    {
        var scene = Scenes.Active;
        // At most 400 steps of 0.02 seconds, so 8 seconds. The height is taken from the player, so
        // only the distance on the ground counts.
        for (var i = 0; i < 400 && Scenes.Active == scene && Vector3.Distance(Place, new(x, Place.Y, z)) > 0.4f; i++)
        {
            if (hasMouse)
            {
                // The point is projected anew in each step, because the same place can move across
                // the window while the player walks.
                World.Current.Move(OnScreen(new(x, 0, z)));
                World.Current.PressMouse(0);
            }
            else
            {
                // Within 0.1 of the target along an axis neither key is held, which keeps the
                // player from swinging back and forth.
                Hold(Key.Right, x - Place.X > 0.1f);
                Hold(Key.Left, x - Place.X < -0.1f);
                Hold(Key.Up, z - Place.Z > 0.1f);
                Hold(Key.Down, z - Place.Z < -0.1f);
            }
            World.Current.Step(0.02f);
        }
        // Players who still hold the key or the button on arrival mustn't walk straight back.
        if (Scenes.Active != scene)
            World.Current.Pass(1);
        World.Current.ReleaseMouse(0);
        foreach (var key in new[] { Key.Right, Key.Left, Key.Up, Key.Down })
            World.Current.Release(key);
        World.Current.Pass(0.2f);
    }

    private static Vector2 OnScreen(Vector3 place)
    {
        var point = Camera.Main!.WorldToScreen(place);
        // Places outside the view are moved to 10 pixels inside the edge, so a click still lands
        // in the window and leads in about the right direction.
        return Vector2.Clamp(new(point.X, point.Y), new(10), new(World.Current.Width - 10, World.Current.Height - 10));
    }

    /// <summary>Clicks on a point in the window, from (0, 0) at the lower left to (1, 1) at the upper right.</summary>
    private static void ClickAt(float x, float y) => Click(new(World.Current.Width * x, World.Current.Height * y));

    /// <summary>
    /// Moving, pressing and releasing are separated by steps, so that the game sees each of them in
    /// a frame of its own.
    /// </summary>
    private static void Click(Vector2 point)
    {
        World.Current.Move(point);
        World.Current.Step(0.02f);
        World.Current.PressMouse(0);
        World.Current.Step(0.05f);
        World.Current.ReleaseMouse(0);
        World.Current.Pass(0.3f);
    }

    private static void Hold(Key key, bool isHeld)
    {
        if (isHeld)
            World.Current.Press(key);
        else
            World.Current.Release(key);
    }
}
