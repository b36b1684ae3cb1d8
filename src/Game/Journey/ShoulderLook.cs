using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// On a camera, after the one that keeps it before walls. It draws near before a wall takes hold, and back when that is passed. Where this
/// brings it into who is followed, it looks past his shoulder, or from above him where there is no room beside him, so that he neither
/// fills the picture nor stands in it by halves.
/// </summary>
public class ShoulderLook : Script
{
    /// <summary>Metres from what it looks at: from the second on all is as usual, at the first it has stepped aside wholly.</summary>
    public float near = 0.9f, whole = 2.6f;

    /// <summary>Metres to the side, above what it looks at, and above that where it can't step aside.</summary>
    public float aside = 0.85f, rise = 0.3f, above = 0.9f;

    /// <summary>Degrees from the picture's middle to where he is at most: his whole head is in it.</summary>
    public float edge = 19;

    /// <summary>How quickly it draws near, and back: at 5 it has gone most of the way in half a second.</summary>
    public float drawNear = 100, drawBack = 5;

    /// <summary>Metres a second from one shoulder to the other.</summary>
    public float glide = 3;

    /// <summary>Maximum speed at which the view turns towards the player beside a wall, in degrees per second.</summary>
    public float turns = 200;

    /// <summary>Maximum speed at which the camera swings round a walking player, in degrees per second.</summary>
    public float swing = 150;

    /// <summary>Free distance behind a walking player that the camera looks for, in metres.</summary>
    public float roomy = 2;

    /// <summary>Metres that it leaves before a wall.</summary>
    private const float Spare = 0.5f;

    /// <summary>Degrees to both sides of its way where it looks for walls that it is coming to, and from one glance to the next.</summary>
    private const int Widest = 60, Glance = 5;

    /// <summary>How far ahead the camera expects a walking player, in seconds.</summary>
    private const float Foresight = 0.4f;

    /// <summary>Maximum angle by which the camera swings round the player, in degrees.</summary>
    private const float Farthest = 120;

    /// <summary>How much farther the camera swings in its present direction before it turns back, in degrees.</summary>
    private const float Detour = 45;

    private CollisionCamera? keeper;
    private TopDownBorderCamera? walk;

    /// <summary>Metres from what it looks at in the last picture, as long as a wall holds it or has just held it.</summary>
    private float? held;
    private Vector3 own, way;
    private Quaternion? level;
    private int side = 1;

    /// <summary>Metres to the right.</summary>
    private float step;

    /// <summary>The direction of the last frame's view, in degrees from north; null if no wall holds the camera.</summary>
    private float? shown;
    private Vector3 lastEyes;

    /// <summary>The direction in which the camera swings round the player: 1 to greater angles, −1 to smaller ones, 0 if it doesn't.</summary>
    private int swings;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>Returns the place from which the last frame was drawn. Before a wall it is nearer to the player than the camera's own.</summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ShoulderLook>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted() => (keeper, walk) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>());

    // Here the picture's own place is known, which lies before the wall.
    protected override void BeforeCulling()
    {
        Place();
        taken = Transform.Position;
    }

    private void Place()
    {
        if (!Tarv.Initialized || !keeper.IsAlive() || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        own = keeper.OwnPosition ?? Transform.Position;
        var eyes = (player.Child("Sight").Alive() ?? player).Transform.Position;
        Approach(eyes);
        SwingRound(eyes);
        if (held is not { } away)
        {
            shown = null;
            return;
        }
        level = Transform.Rotation;
        Transform.Position = eyes + Maths.Normalize(way) * away;
        var share = 1 - Maths.Clamp01((away - near) / (whole - near));
        StepAside(eyes, share * share * (3 - 2 * share));
    }

    /// <summary>
    /// Swings the camera round a player who walks to where a wall would hide him. This turns the camera itself, so that keys and
    /// compass turn with the view.
    /// </summary>
    private void SwingRound(Vector3 eyes)
    {
        var step = eyes - lastEyes;
        lastEyes = eyes;
        if (!walk.IsAlive() || !walk.IsActiveAndEnabled || !Tarv.Control.CanInteract || step.Length() > 1 || !Walker.IsSteering && step.Length() < Clock.Delta)
            return;
        var ahead = step * (Foresight / Clock.Delta);
        if (Physics.CastLine(eyes, eyes + ahead, out var hit, keeper!.layerMask))
            ahead = Maths.Normalize(ahead) * MathF.Max(0, hit.Distance - Spare);
        walk.rotation += Math.Clamp(FindTurn(eyes + ahead), -swing * Clock.Delta, swing * Clock.Delta);
    }

    /// <summary>Returns the turn that gives the camera room behind the player, in degrees; 0 if it has room or no turn helps.</summary>
    private float FindTurn(Vector3 eyes)
    {
        var (right, left) = (FindTurn(eyes, 1), FindTurn(eyes, -1));
        // If both directions are equally good, the camera would swing to and fro.
        var isRight = swings == 0 ? right < left : swings > 0 ? right < left + Detour : right + Detour < left;
        var turn = isRight ? right : left;
        swings = turn == 0 ? 0 : isRight ? 1 : -1;
        return turn > Farthest ? 0 : turn * swings;
    }

    private float FindTurn(Vector3 eyes, int sign)
    {
        var turn = 0;
        while (turn <= Farthest && Free(eyes, Vector3.Transform(way, Maths.AngleAxis(sign * turn, Vector3.UnitY))) < roomy)
            turn += Glance;
        return turn;
    }

    /// <summary>Finds how far away it may be, and goes there.</summary>
    private void Approach(Vector3 eyes)
    {
        // Another camera's picture, or he is elsewhere.
        if (Vector3.Distance(way, own - eyes) > 1)
            held = shown = null;
        way = own - eyes;
        var reach = way.Length();
        var most = keeper!.OwnPosition == null ? reach : MathF.Min(Vector3.Distance(Transform.Position, eyes), Free(eyes, way));
        // Whoever directs a talk or a fight has chosen its pictures.
        var wanted = walk.IsAlive() && walk.IsActiveAndEnabled ? MathF.Min(most, LookAhead(eyes, reach)) : most;
        var last = held ?? wanted;
        // One would see through a wall that it passes.
        var away = MathF.Min(most, Maths.Lerp(last, wanted, 1 - MathF.Exp(-(wanted < last ? drawNear : drawBack) * Clock.Delta)));
        held = reach - away < 0.01f ? null : away;
    }

    /// <summary>The farther a wall lies to the side of its way, the less it holds the camera.</summary>
    private float LookAhead(Vector3 eyes, float reach)
    {
        var least = reach;
        for (var glance = Glance; glance < Widest; glance += Glance)
            for (var sign = -1; sign <= 1; sign += 2)
            {
                var there = Vector3.Transform(way, Maths.AngleAxis(sign * glance, Vector3.UnitY));
                least = MathF.Min(least, Free(eyes, there) + reach * glance / Widest);
            }
        return least;
    }

    /// <summary>Metres before the nearest wall, or the whole way.</summary>
    private float Free(Vector3 eyes, Vector3 way) =>
        Physics.CastLine(eyes, eyes + way, out var hit, keeper!.layerMask) ? MathF.Max(0, hit.Distance - Spare) : way.Length();

    private void StepAside(Vector3 eyes, float share)
    {
        var place = Transform.Position;
        // Otherwise the view would first turn against the camera's swing, and then back.
        if (swings != 0)
            side = -swings;
        var (right, left) = (Room(eyes, place, 1), Room(eyes, place, -1));
        var (room, other) = side > 0 ? (right, left) : (left, right);
        // He stays on the side that he was on while there is room.
        if (room < aside && other > room + 0.1f)
        {
            side = -side;
            room = other;
        }
        step = share == 0 ? side * room : Math.Clamp(Maths.MoveTowards(step, side * room, glide * Clock.Delta), -left, right);
        var past = MathF.Abs(step) / aside;
        var behind = MathF.Max(0.05f, Vector3.Dot(eyes - place, Maths.Normalize(Transform.Forward with { Y = 0 })));
        var toRight = Transform.Right;
        Turn(MathF.Max(0, MathF.Atan2(aside * share, behind) * Maths.ToDegrees - edge) * MathF.Sign(step) * past);
        if (share == 0)
            return;
        place.Y = Maths.Lerp(place.Y, eyes.Y + rise + above * (1 - past), share);
        Transform.Position = place + toRight * (step * share);
    }

    /// <summary>Turns the view, but no faster than <see cref="turns"/>.</summary>
    /// <param name="aside">The wanted angle to the left of the camera's own direction, in degrees.</param>
    private void Turn(float aside)
    {
        var heading = Transform.EulerAngles.Y;
        var most = turns * Clock.Delta;
        shown = shown is { } last ? last + Math.Clamp(Maths.DeltaAngle(last, heading - aside), -most, most) : heading - aside;
        Transform.Rotation = Maths.FromEuler(new(0, Maths.DeltaAngle(heading, shown.Value), 0)) * Transform.Rotation;
    }

    /// <summary>Beside him and beside the picture's place: a wall that runs aslant leaves them different room.</summary>
    private float Room(Vector3 eyes, Vector3 place, int way) => MathF.Min(Room(eyes, way), Room(place, way));

    /// <summary>Free metres, with some for the picture's own width.</summary>
    private float Room(Vector3 from, int way)
    {
        const float spare = 0.25f;
        return Physics.CastLine(from, from + Transform.Right * (way * (aside + spare)), out var hit, keeper!.layerMask) ? MathF.Max(0, hit.Distance - spare) : aside;
    }

    protected override void AfterDrawing()
    {
        if (level is { } rotation)
            Transform.SetPlace(own, rotation);
        level = null;
    }
}
