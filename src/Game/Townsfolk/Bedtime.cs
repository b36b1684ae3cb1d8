using Halden;

/// <summary>Sends people home at night, by the hour of the place's <see cref="Year"/>.</summary>
public class Bedtime : Script
{
    public WorldObject[] people = [];

    private Year? year;

    protected override void WhenStarted() => year = World.Current.FindAll<Year>() is [var found, ..] ? found : null;

    protected override void EveryFrame()
    {
        if (year.IsAlive())
            foreach (var one in people)
                one.Alive()?.Active = !year.isNight;
    }
}
