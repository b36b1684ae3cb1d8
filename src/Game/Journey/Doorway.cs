using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an exit beside a road, facing outwards. The exit works only for a player who walks towards it or has clicked into it.
/// </summary>
public class Doorway : Script
{
    /// <summary>
    /// How far the player's direction may differ from the exit's, in degrees. If it differs more,
    /// the exit works only after a click into it.
    /// </summary>
    public float angle = 50;

    /// <summary>
    /// A click near the exit sends the player through it. <c>MaxClickAside</c> is the maximum distance from the middle of the exit, and
    /// <c>MaxClickAhead</c> the maximum distance in front of it, both in metres.
    /// </summary>
    private const float MaxClickAside = 5, MaxClickAhead = 0.5f;

    private SceneChanger? exit;

    protected override void WhenStarted() => exit = WorldObject.Get<SceneChanger>();

    protected override void EveryFrame()
    {
        if (exit.IsAlive() && Tarv.Initialized)
            exit.Enabled = Tarv.Game.GetPlayer().Alive() is { } player && (Maths.Angle(player.Transform.Forward, Transform.Forward) < angle || IsSentOut(player));
    }

    private bool IsSentOut(WorldObject player)
    {
        if (player.Get<NavigationAgent>() is not { } walk || walk.Velocity == default)
            return false;
        var way = walk.Destination - Transform.Position;
        return way.Length() < MaxClickAside && Vector3.Dot(way, Transform.Forward) > -MaxClickAhead;
    }
}
