/*
 * Plays the lamp example in a simulated world and follows its story through the game variable
 * "hint". The first test loses a round, waits with a hidden lamp and then wins, so its steps
 * depend on their order, while the second loads another scene. Light and Press turn a player's
 * move into world steps, and WaitFor steps until a hint appears.
 */
using System.Numerics;
using Halden;
using Halden.Desktop;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Plays the example "lamp.cs".</summary>
public class LampTests
{
    [Fact]
    public void TheGiantBlowsOutAllLampsThatHeSeesAndTheSunRisesAfterTheLastOne() => GameWindow.Start("Lamp", static world =>
    {
        world.Step(0.1f);
        var figures = world.FindAll<BaseInteraction>();
        Light(world, figures[0]);
        WaitFor(world, "The giant comes to the new lamp. Hide yours until he leaves!\nFigures still in the dark: 3");
        WaitFor(world, "The giant has blown out all lamps. Try again!");
        WaitFor(world, "Four stone figures stand in the dark. Light a lamp for each.\nHide your own with F when the giant comes.");

        // With a hidden lamp, the player is safe beside the path, but can't light others.
        Press(world, Key.F);
        Light(world, figures[0]);
        WaitFor(world, "You can only light a lamp with your own. Take it out with F.");
        for (var time = 0f; time < 60; time += 0.05f)
            world.Step(0.05f);
        Press(world, Key.F);
        // Each call takes 0.22 of game time (0.1 + 0.02 + 0.1), so the lamps are lit in quick
        // succession.
        figures.ForEach(figure => Light(world, figure));
        WaitFor(world, "The sun rises, and the giant is gone. The end.\nEscape leaves the grove.");
        Assert.DoesNotContain(EngineLog.Lines, static line => line.Level != LogLevel.Message);
    });

    [Fact]
    public void ThePlayerCanGoToAnotherPlace() => GameWindow.Start("Lamp", static world =>
    {
        world.Step(0.1f);
        Scenes.Load("Village");
        world.Step(0.1f);
        Assert.True(Tarv.Game.ActiveGroup.Leader!.Spawn(default).IsAlive());
    });

    private static void Light(World world, BaseInteraction figure)
    {
        // Puts the player a tenth of the way from the figure to the world's origin and one unit
        // higher: a figure at (10, 0, 0) gives (9, 1, 0).
        Tarv.Game.GetPlayer()!.Transform.Position = figure.Transform.Position * 0.9f + Vector3.UnitY;
        world.Step(0.1f);
        Press(world, Key.E);
    }

    private static void Press(World world, Key key)
    {
        world.Press(key);
        // The key is held during one step and up during the next, so the game can see both states.
        world.Step(0.02f);
        world.Release(key);
        world.Step(0.1f);
    }

    private static void WaitFor(World world, string hint)
    {
        // The hint is compared before each step, so one that already stands passes at once. After
        // 30 of game time the loop gives up, and the assertion shows the hint that stood instead.
        for (var time = 0f; time < 30 && Tarv.Game.Variables.GetString("hint") != hint; time += 0.05f)
            world.Step(0.05f);
        Assert.Equal(hint, Tarv.Game.Variables.GetString("hint"));
    }
}
