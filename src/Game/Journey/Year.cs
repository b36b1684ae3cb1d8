using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Shows a place in the current season of the journey, either late in the day or at night.</summary>
public class Year : Script
{
    /// <summary>The number of won fights after which a day is over and it is night.</summary>
    private const int Day = 2;

    /// <summary>The season if no journey is running: the name of a file in the "Seasons" folder.</summary>
    public string season = "spring";

    /// <summary>Whether it is night. The value that is set in the scene counts only if no journey is running.</summary>
    public bool isNight;

    /// <summary>Whether the place is outside the town. The player arrives there later in the day, at dusk.</summary>
    public bool isOutside;

    /// <summary>Everything that is lit only at night.</summary>
    public WorldObject? lanterns;

    private Season? shown;
    private WorldObject? air, filled;

    protected override void EveryFrame()
    {
        if (shown.IsAlive())
        {
            if (Tarv.Initialized && Tarv.Game.Variables.GetBool(GameVariables.Slept))
                ShowHour(shown, IsLate());
            return;
        }
        if (Tarv.Initialized && Tarv.Game.Running)
            (season, isNight) = (Journey.Season, IsLate());
        shown = Assets.Load<Season>($"Seasons/{season}.asset");
        if (!shown.IsAlive())
            return;
        foreach (var piece in Transform.Children)
            shown.Dress(piece.WorldObject);
        foreach (var glow in lanterns.Alive()?.Transform.Children ?? [])
            shown.Dress(glow.WorldObject);
        ShowHour(shown, isNight);
    }

    /// <summary>Moves the falling snow, petals or leaves along with the camera. In a new place, the air is full of them at once.</summary>
    protected override void LateInFrame()
    {
        if (!air.IsAlive() || Camera.Main is not { } camera)
            return;
        var place = (camera.Transform.Position + 10 * camera.Transform.Forward) with { Y = 0 };
        var isElsewhere = filled != air || Vector3.Distance(place, air.Transform.Position) > 12;
        air.Transform.Position = place;
        if (isElsewhere && air.InChildren<ParticleSystem>() is { } falling)
        {
            filled = air;
            falling.Clear();
            falling.Emit((int)(falling.rate * falling.lifetime.X * 0.7f));
        }
    }

    /// <summary>Returns whether it is night. Night falls when the player has won enough fights on one day.</summary>
    private static bool IsLate()
    {
        var (variables, won) = (Tarv.Game.Variables, Tarv.Statistic.wonBattles);
        if (variables.GetBool(GameVariables.Slept) || variables.GetString(GameVariables.Season) != Journey.Season)
        {
            variables.Set(GameVariables.Slept, false);
            variables.Set(GameVariables.Season, Journey.Season);
            variables.Set(GameVariables.WonBefore, (float)won);
        }
        return won >= variables.GetFloat(GameVariables.WonBefore) + Day;
    }

    private void ShowHour(Season season, bool isNight)
    {
        this.isNight = isNight;
        Destroy(air);
        var due = isNight ? season.night : isOutside ? season.dusk : season.evening;
        air = due.IsAlive() ? World.Current.Copy(due, WorldObject) : null;
        lanterns.Alive()?.Active = isNight;
    }
}
