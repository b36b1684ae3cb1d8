using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// On a camera, after the one that keeps it before walls: where a wall pushes the picture into who is followed, it looks past his shoulder,
/// so that he neither fills it nor vanishes from it. When the wall is passed it draws back gently.
/// </summary>
public class ShoulderLook : Script
{
    /// <summary>Metres from what it looks at: from the second on all is as usual, at the first it has stepped aside wholly.</summary>
    public float near = 0.9f, whole = 1.9f;

    /// <summary>Metres to the side, and above what it looks at.</summary>
    public float aside = 0.85f, rise = 0.3f;

    /// <summary>Degrees from the picture's middle to where he is at most.</summary>
    public float edge = 27;

    /// <summary>How quickly it draws back: at 5 it has gone most of the way in half a second.</summary>
    public float drawBack = 5;

    private CollisionCamera? keeper;

    /// <summary>Metres from what it looks at in the last picture, as long as a wall holds it or has just held it.</summary>
    private float? held;
    private Vector3 own, way;
    private Quaternion? level;
    private int side = 1;

    protected override void WhenStarted() => keeper = WorldObject.Get<CollisionCamera>();

    // Here the picture's own place is known, which lies before the wall.
    protected override void BeforeCulling()
    {
        if (!Tarv.Initialized || !keeper.IsAlive() || keeper.OwnPosition == null && held == null || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        own = keeper.OwnPosition ?? Transform.Position;
        var eyes = (player.Child("Sight").Alive() ?? player).Transform.Position;
        level = Transform.Rotation;
        DrawBack(eyes);
        var share = 1 - Maths.Clamp01((Vector3.Distance(Transform.Position, eyes) - near) / (whole - near));
        if (share > 0)
            StepAside(eyes, share * share * (3 - 2 * share));
    }

    /// <summary>A wall takes hold at once, or one would see through it.</summary>
    private void DrawBack(Vector3 eyes)
    {
        // Another camera's picture, or he is elsewhere.
        if (Vector3.Distance(way, own - eyes) > 1)
            held = null;
        way = own - eyes;
        var away = Vector3.Distance(Transform.Position, eyes);
        var eased = held < away ? Maths.Lerp(held.Value, away, 1 - MathF.Exp(-drawBack * Clock.Delta)) : away;
        held = keeper!.OwnPosition == null && away - eased < 0.01f ? null : eased;
        if (eased < away)
            Transform.Position = eyes + (Transform.Position - eyes) * (eased / away);
    }

    private void StepAside(Vector3 eyes, float share)
    {
        var place = Transform.Position with { Y = Maths.Lerp(Transform.Position.Y, eyes.Y + rise, share) };
        // He stays on the side that he was on while there is room.
        var room = Room(eyes, place, side);
        if (room < aside && Room(eyes, place, -side) is var other && other > room)
            (side, room) = (-side, other);
        var step = MathF.Min(aside, room) * share;
        var behind = MathF.Max(0.05f, Vector3.Dot(eyes - place, Maths.Normalize(Transform.Forward with { Y = 0 })));
        var turn = MathF.Max(0, MathF.Atan2(step, behind) * Maths.ToDegrees - edge);

        Transform.Position = place + Transform.Right * (side * step);
        Transform.Rotation = Maths.FromEuler(new(0, -side * turn, 0)) * Transform.Rotation;
    }

    /// <summary>Beside him and beside the picture's place: a wall that runs aslant leaves them different room.</summary>
    private float Room(Vector3 eyes, Vector3 place, int way) => MathF.Min(Room(eyes, way), Room(place, way));

    /// <summary>Free metres, with some for the picture's own width.</summary>
    private float Room(Vector3 from, int way)
    {
        const float spare = 0.25f;
        return Physics.CastLine(from, from + Transform.Right * (way * (aside + spare)), out var hit, keeper!.layerMask) ? hit.Distance - spare : aside;
    }

    protected override void AfterDrawing()
    {
        if (level is { } rotation)
            Transform.SetPlace(own, rotation);
        level = null;
    }
}
