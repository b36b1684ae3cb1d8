/*
 * Lets a seeded random player loose on the game and compares counts of the objects that the world
 * still refers to. Faults surface inside the player's Play, where Watch fails the test after a
 * frame, so the random tests don't assert them here. Both census helpers return to the main menu
 * before they count, so a place's objects weigh in only if something still holds them.
 */
using System;
using Halden;
using Xunit;

namespace Game.Tests.Restless;

/// <summary>Tests that players can't break the game, however senselessly they play.</summary>
public class RestlessTests
{
    private const float Minute = 60;

    [Theory]
    [InlineData(1, "0 Main Menu")]
    [InlineData(2, "Town")]
    [InlineData(3, "Yard")]
    public void AMinuteOfRandomPlayFindsNoFault(int seed, string scene)
    {
        using var player = new RestlessPlayer(seed, scene);
        player.Play(Minute);
    }

    [Fact]
    public void PlacesThatThePlayerHasLeftAreReleased()
    {
        using var game = new Played("Town");
        // Not counted: what stays in memory after a first visit to the meadow is then already part
        // of the count before.
        Visit("Meadow");
        var (before, after) = (Visit("Town"), Visit("Meadow"));
        for (var times = 0; times < 2; times++)
            after = Visit("Meadow");
        Assert.True(after.Total < before.Total + 500, after.Since(before));

        Census Visit(string place)
        {
            Scenes.Load(place);
            game.Pass(1);
            Scenes.Load("0 Main Menu");
            game.Pass(1);
            return new Census(World.Current);
        }
    }

    /// <param name="seed">The seed of the random play; 0 for a new one each time. The test prints it. To repeat
    /// a failure, write the printed seed here.</param>
    [Theory(Explicit = true)]
    [InlineData(0, "0 Main Menu")]
    [InlineData(0, "Town")]
    [InlineData(0, "Yard")]
    [InlineData(0, "Meadow")]
    public void HoursOfRandomPlayFindNoFault(int seed, string scene)
    {
        // Draws 1 to 99,999 and never 0, so a printed seed written above is used unchanged.
        seed = seed > 0 ? seed : Random.Shared.Next(1, 100_000);
        Console.WriteLine($"The restless player begins in \"{scene}\" with seed {seed}.");
        using var player = new RestlessPlayer(seed, scene);
        var first = Play();
        for (var round = 0; round < 3; round++)
        {
            var now = Play();
            // Growth is measured against the first half hour, not an empty game: after 50,000
            // objects, 100,000 fail.
            Assert.True(now.Total < 2 * first.Total, $"The game keeps more and more objects: {now.Since(first)}");
        }

        Census Play()
        {
            player.Play(30 * Minute);
            player.GoToTitle();
            return new Census(World.Current);
        }
    }
}
