using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Shows a place in the season that the journey has reached, at the end of the day or at night. Its pieces stay where they are, and so
/// does the ground on which one walks.
/// </summary>
public class Year : Script
{
    /// <summary>After so many victories it has become night.</summary>
    private const int Day = 2;

    /// <summary>A file in the folder "Seasons", shown where no journey says anything else.</summary>
    public string season = "spring";

    /// <summary>As the season.</summary>
    public bool isNight;

    /// <summary>Out of town the day is over when one gets there.</summary>
    public bool isOutside;

    /// <summary>What burns at night alone.</summary>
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

    /// <summary>It snows wherever one looks, and has snowed before one came.</summary>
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

    /// <summary>A night's rest ends the day, and so does the way back from a duel, which takes a season.</summary>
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
