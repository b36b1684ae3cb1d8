using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, after its <see cref="CollisionCamera"/>: moves the camera nearer to the player before a wall gets in its
/// way, and back when the wall has been passed. When the camera is very near the player, it looks past his shoulder, or from above if
/// there is no room beside him. Otherwise he would fill the screen.
/// </summary>
public class ShoulderLook : Script
{
    /// <summary>
    /// Distances between the camera and the point at which it looks, in metres. At the first or nearer, the camera has moved aside
    /// completely. At the second or farther, it doesn't move aside at all.
    /// </summary>
    public float near = 0.9f, whole = 2.6f;

    /// <summary>
    /// How far the camera moves aside, and how far it then is above the point at which it looks. The third value is added to that
    /// height if there is no room to move aside. All in metres.
    /// </summary>
    public float aside = 0.85f, rise = 0.3f, above = 0.9f;

    /// <summary>
    /// Maximum angle between the middle of the view and the player, in degrees. Up to this angle, his whole head is visible.
    /// </summary>
    public float edge = 19;

    /// <summary>
    /// How quickly the camera moves nearer, and back: with a value of 5, it covers most of the distance in half a second.
    /// </summary>
    public float drawNear = 100, drawBack = 5;

    /// <summary>How fast the camera moves from one shoulder to the other, in metres per second.</summary>
    public float glide = 3;

    /// <summary>
    /// Maximum speed at which the view turns towards the player while a wall keeps the camera near him, in degrees per second.
    /// </summary>
    public float turns = 200;

    /// <summary>Maximum speed at which the camera swings round a walking player, in degrees per second.</summary>
    public float swing = 150;

    /// <summary>Minimum free distance behind a walking player, in metres. If there is less, the camera swings round him.</summary>
    public float roomy = 2;

    /// <summary>Distance that the camera keeps from a wall, in metres.</summary>
    private const float Spare = 0.5f;

    /// <summary>
    /// How far to each side the camera looks for walls ahead, and the step between two directions that it checks, in degrees.
    /// </summary>
    private const int Widest = 60, Glance = 5;

    /// <summary>How far ahead the camera predicts the path of a walking player, in seconds.</summary>
    private const float Foresight = 0.4f;

    /// <summary>Maximum angle by which the camera swings round the player, in degrees.</summary>
    private const float Farthest = 120;

    /// <summary>
    /// How much shorter a turn in the other direction must be before a swinging camera changes its direction, in degrees.
    /// </summary>
    private const float Detour = 45;

    private CollisionCamera? keeper;
    private TopDownBorderCamera? walk;

    /// <summary>The camera's distance from the player in the last frame, in metres; null if that was its usual distance.</summary>
    private float? held;

    /// <summary>The camera's own place, and the path to it from the point at which it looks.</summary>
    private Vector3 own, way;

    /// <summary>The camera's own rotation, which it gets back after the frame has been drawn; null if nothing has changed it.</summary>
    private Quaternion? level;

    /// <summary>The side to which the camera moves: 1 for the right, −1 for the left.</summary>
    private int side = 1;

    /// <summary>How far the camera moves aside when it is very near the player, in metres; negative for the left.</summary>
    private float step;

    /// <summary>
    /// The direction in which the camera looked in the last frame, in degrees from north; null if it
    /// was at its usual distance from the player.
    /// </summary>
    private float? shown;
    private Vector3 lastEyes;

    /// <summary>
    /// The direction in which the camera swings round the player: 1 for greater angles, −1 for smaller ones, 0 if it doesn't swing.
    /// </summary>
    private int swings;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>
    /// Returns the place from which the last frame was drawn. In front of a wall, it is nearer to the player than the camera's own place.
    /// </summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ShoulderLook>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted() => (keeper, walk) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>());

    // Runs after CollisionCamera, which has just moved the camera in front of the wall.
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
    /// Swings the camera round a player who walks to a place where a wall would hide him. This turns the camera itself, not only the
    /// drawn image, so that keys and compass turn with the view.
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

    /// <summary>
    /// Returns the turn that gives the camera room behind the player, in degrees; 0 if it already has room or no turn helps.
    /// </summary>
    private float FindTurn(Vector3 eyes)
    {
        var (right, left) = (FindTurn(eyes, 1), FindTurn(eyes, -1));
        // Prefers the direction in which the camera is already swinging. Otherwise the camera would swing
        // to and fro if both directions are equally good.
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

    /// <summary>Updates the camera's distance from the player, which changes gradually.</summary>
    private void Approach(Vector3 eyes)
    {
        // The view has cut to another camera, or the player has been moved elsewhere. The distance then changes at once.
        if (Vector3.Distance(way, own - eyes) > 1)
            held = shown = null;
        way = own - eyes;
        var reach = way.Length();
        var most = keeper!.OwnPosition == null ? reach : MathF.Min(Vector3.Distance(Transform.Position, eyes), Free(eyes, way));
        // In talks and fights, the camera's place was chosen on purpose, so only a wall that is really in the way changes it.
        var wanted = walk.IsAlive() && walk.IsActiveAndEnabled ? MathF.Min(most, LookAhead(eyes, reach)) : most;
        var last = held ?? wanted;
        // Even while the distance changes gradually, the camera must not be behind a wall, or the player would see through it.
        var away = MathF.Min(most, Maths.Lerp(last, wanted, 1 - MathF.Exp(-(wanted < last ? drawNear : drawBack) * Clock.Delta)));
        held = reach - away < 0.01f ? null : away;
    }

    /// <summary>
    /// Returns how far from the player the camera should be, in metres, considering the walls to both sides of it. The
    /// farther a wall lies to the side, the less it matters.
    /// </summary>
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

    /// <summary>
    /// Returns how far the camera can be from the player in a direction, in metres: up to a little
    /// before the nearest wall, or the whole distance.
    /// </summary>
    private float Free(Vector3 eyes, Vector3 way) =>
        Physics.CastLine(eyes, eyes + way, out var hit, keeper!.layerMask) ? MathF.Max(0, hit.Distance - Spare) : way.Length();

    private void StepAside(Vector3 eyes, float share)
    {
        var place = Transform.Position;
        // While the camera swings round the player, it moves aside in the direction of the swing. Otherwise the view
        // would first turn against the swing, and then back.
        if (swings != 0)
            side = -swings;
        var (right, left) = (Room(eyes, place, 1), Room(eyes, place, -1));
        var (room, other) = side > 0 ? (right, left) : (left, right);
        // The camera stays at the same shoulder as long as there is room.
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

    /// <summary>
    /// Returns how far the camera can move to one side, in metres. Checks the room beside the player and beside the
    /// camera, which differs if a wall runs at an angle.
    /// </summary>
    private float Room(Vector3 eyes, Vector3 place, int way) => MathF.Min(Room(eyes, way), Room(place, way));

    /// <summary>
    /// Returns the free distance to one side of a point, in metres, but no more than <see cref="aside"/>.
    /// Leaves some space for the width of the image.
    /// </summary>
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
