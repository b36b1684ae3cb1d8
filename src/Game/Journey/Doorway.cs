using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>On a way out beside a road, looking out: it takes only who walks towards it or has clicked into it, not who is led past it by a wall.</summary>
public class Doorway : Script
{
    /// <summary>Degrees between his way and the way out.</summary>
    public float angle = 50;

    /// <summary>Metres from its middle, and before it, where a click still means it.</summary>
    private const float Wide = 5, Before = 0.5f;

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
        return way.Length() < Wide && Vector3.Dot(way, Transform.Forward) > -Before;
    }
}
