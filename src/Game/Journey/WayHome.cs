using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to a pupil who stands beside a ring: lets him walk back to his place after a fight.</summary>
public class WayHome : Script
{
    /// <summary>How fast the pupil walks, in metres per second.</summary>
    private const float WalkSpeed = 1.5f;

    /// <summary>Distance that the pupil keeps from a player who is in his way, in metres.</summary>
    private const float PlayerDistance = 1.2f;

    private Vector3 home;
    private Quaternion stance;
    private bool isAway;

    protected override void WhenCreated() => (home, stance) = (Transform.Position, Transform.Rotation);

    /// <summary>Moves the pupil to the place where his fight has ended, and lets him walk home from there.</summary>
    public void Begin(Vector3 place, Quaternion rotation)
    {
        isAway = true;
        Transform.SetPlace(place with { Y = home.Y }, rotation);
    }

    protected override void EveryFrame()
    {
        // The pupil stops while the player talks to somebody.
        if (!isAway || Tarv.Control.InEvent)
            return;
        var way = (home - Transform.Position) with { Y = 0 };
        var step = WalkSpeed * Clock.Delta;
        if (way.Length() <= step)
            Arrive();
        else if (!IsPlayerAhead(way))
            Transform.SetPlace(Transform.Position + Maths.Normalize(way) * step, VectorHelper.LookAt(Vector3.Zero, way));
    }

    private bool IsPlayerAhead(Vector3 way)
    {
        var player = Tarv.Game.GetPlayer().Alive()?.Transform.Position - Transform.Position;
        return player is { } there && there.Length() < PlayerDistance && Vector3.Dot(there, way) > 0;
    }

    private void Arrive()
    {
        isAway = false;
        Transform.SetPlace(home, stance);
    }

    /// <summary>Puts the pupil back in his place if the next fight begins before he has arrived there.</summary>
    protected override void WhenDisabled()
    {
        if (isAway)
            Arrive();
    }
}
