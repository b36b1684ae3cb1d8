using Halden;

/// <summary>Hides people at night, when they are at home. The place's <see cref="Year"/> says when it is night.</summary>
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
