using System.Collections.Generic;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Restless;

/// <summary>Checks the game after each frame. If something is wrong, the test fails and lists what the player has done before.</summary>
internal sealed class Watch
{
    private const int Remembered = 80;

    private readonly Queue<string> journal = [];
    private readonly Purse purse = new();
    private int lines;

    public void Note(string act)
    {
        if (journal.Count == Remembered)
            journal.Dequeue();
        journal.Enqueue($"{Scenes.Active.Name} {Clock.RealNow:0.0}: {act}");
    }

    public void Fault(string fault) => Assert.Fail($"{fault}\nIn \"{Scenes.Active.Name}\", after:\n{string.Join('\n', journal)}");

    public void Look(float seconds)
    {
        if (EngineLog.Lines.Count != lines && EngineLog.Lines.FirstOrDefault(static line => line.Level != LogLevel.Message) is { Text: not null } line)
            Fault(line.ToString());
        lines = EngineLog.Lines.Count;
        if (purse.Check(seconds) is { } fault)
            Fault(fault);
        if (!Tarv.Initialized || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        if (StrokesCount && player.Get<NavigationAgent>() is { } walk && walk.Velocity != default)
            Fault("A click leads the player away, although his strokes count.");
        if (IsOnTheRoad && Journey.IsPlayerFree && player.Get<StateAnimator>()?.GetState() is "Death" or "Felled")
            Fault("The player can walk, but lies on the ground.");
    }

    /// <summary>Whether the player is travelling: in one of the places of the journey, and not in a duel.</summary>
    public static bool IsOnTheRoad => Tarv.Initialized && Tarv.Game.Running && Tarv.Game.Variables.GetBool(GameVariables.Travels);

    /// <summary>Whether the player is in a fight in which each stroke is a cut.</summary>
    public static bool StrokesCount => Tarv.Initialized && Tarv.Battle is { IsBattleRunning: true, IsRealTime: true };

    /// <summary>The reason why the player can't continue, for example "a menu is open"; empty if he can.</summary>
    public static string Hindrance
    {
        get
        {
            if (Clock.Scale != 1)
                return $"the engine's speed is {Clock.Scale}";
            if (World.Current.FindAll<FadingScreen>().Exists(static screen => screen.mask.Alive()?.WorldObject.Active == true))
                return "the screen is dark";
            if (!Tarv.Initialized || !Tarv.Game.Running)
                return "";
            var (control, game) = (Tarv.Control, Tarv.Game);
            return game.TimeScale != 1 ? $"the game's speed is {game.TimeScale}"
                : control.InMenu ? "a menu is open"
                : control.InShop ? "a shop is open"
                : control.InEvent ? "an event runs"
                : control.InBattle ? $"a fight goes on: {Tarv.Battle.System?.GetType().Name}"
                : control.ChangingScene ? "the scene changes"
                : game.Paused ? "the game is paused"
                : !control.CanInteract ? "his controls are blocked"
                : "";
        }
    }
}
