using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a place: shows it in the current season of the journey, either late in the day or at night.</summary>
public class Year : Script
{
    /// <summary>How many fights the player has to win on one day before night falls.</summary>
    private const int WinsPerDay = 2;

    /// <summary>
    /// The season that the place shows: the name of a file in the folder "Seasons". The season of a running journey replaces it.
    /// </summary>
    public string season = "spring";

    /// <summary>Whether it is night. The value that the scene sets counts only if no journey is running.</summary>
    public bool isNight;

    /// <summary>
    /// Whether the place is outside the town. Such a place is shown at dusk instead of
    /// in the evening, since the player arrives there later.
    /// </summary>
    public bool isOutside;

    /// <summary>Parent of the lanterns and other lights. It is active only at night.</summary>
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
        if (shown.steps.Length > 0)
            WorldObject.Add<Underfoot>().steps = shown.steps;
        ShowHour(shown, isNight);
    }

    /// <summary>
    /// Keeps the falling snow, petals or leaves in front of the camera. When they first appear or the
    /// camera jumps, fills the air with them immediately.
    /// </summary>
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

    /// <summary>
    /// Returns whether the player has won enough fights today for night to fall. Begins
    /// a new day if he has slept or the season has changed.
    /// </summary>
    private static bool IsLate()
    {
        var (variables, won) = (Tarv.Game.Variables, Tarv.Statistic.wonBattles);
        if (variables.GetBool(GameVariables.Slept) || variables.GetString(GameVariables.Season) != Journey.Season)
        {
            variables.Set(GameVariables.Slept, false);
            variables.Set(GameVariables.Season, Journey.Season);
            variables.Set(GameVariables.WonBefore, (float)won);
        }
        return won >= variables.GetFloat(GameVariables.WonBefore) + WinsPerDay;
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
