using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, after its <see cref="CollisionCamera"/>: keeps the player visible beside walls. If there is too little room behind
/// a walking player, the camera swings round him to where there is more. Until then, it comes nearer and rises, so that it looks down at
/// him. He stays in the middle of the view all the time.
/// </summary>
public class ClearView : Script
{
    /// <summary>Minimum free distance behind a walking player, in metres. If there is less, the camera swings round him.</summary>
    public float roomy = 2.5f;

    /// <summary>
    /// How much free space the camera needs behind the player, in metres: <c>near</c> at its usual height, <c>enough</c> when it has
    /// risen as far as it can. If there is less, the camera rises.
    /// </summary>
    public float near = 2.4f, enough = 1.8f;

    /// <summary>Maximum angle by which the camera rises above its usual direction, in degrees.</summary>
    public float highest = 50;

    /// <summary>Maximum speeds at which the camera swings round the player, rises and sinks, in degrees per second.</summary>
    public float swing = 100, rise = 160, sink = 90;

    /// <summary>
    /// How quickly the camera moves nearer, and back: with a value of 5, it covers most of the distance in half a second.
    /// </summary>
    public float drawNear = 7, drawBack = 5;

    /// <summary>
    /// Maximum change of the speed at which the camera rises or sinks, in degrees per second squared, and of the speed at which it moves
    /// nearer or back, in metres per second squared. Without these limits, the view would tremble beside posts and corners.
    /// </summary>
    private const float Climb = 1000, Draw = 40;

    /// <summary>Distance that the camera keeps from a wall, and that a walking player is expected to keep, in metres.</summary>
    private const float Spare = 0.16f, Elbow = 0.5f;

    /// <summary>Distance from all walls of the point round which the camera moves, in metres.</summary>
    private const float Open = 0.7f;

    /// <summary>Half the width of the player's shoulders, in metres. The camera needs a free view of both of them.</summary>
    private const float Shoulder = 0.2f;

    /// <summary>
    /// How far to each side the camera looks for walls ahead, and the step between two directions that it checks, in degrees.
    /// </summary>
    private const int Widest = 60, Glance = 5;

    /// <summary>
    /// If the free distances in two neighbouring directions differ by more than this, in metres, a wall ends between them.
    /// </summary>
    private const float Edge = 0.4f;

    /// <summary>
    /// How many seconds ahead the camera predicts the path of a walking player, to decide how far to rise and how far to swing.
    /// </summary>
    private const float RiseForesight = 0.4f, SwingForesight = 0.8f;

    /// <summary>How many seconds ahead the camera predicts a turn of the view, to decide how far to rise.</summary>
    private const float TurnForesight = 0.5f;

    /// <summary>
    /// Maximum angle by which the camera rises after the player has turned the view so that a wall is behind him, in degrees.
    /// </summary>
    private const float Steepest = 75;

    /// <summary>Maximum angle by which the camera swings round the player, in degrees.</summary>
    private const float Farthest = 120;

    /// <summary>
    /// If the camera has risen by more than this, in degrees, it swings to a better place even if the player stands still.
    /// </summary>
    private const float Steep = 40;

    /// <summary>
    /// How much shorter a turn in the other direction must be before a swinging camera changes its direction, in degrees.
    /// </summary>
    private const float Detour = 45;

    /// <summary>
    /// A person hides the player if their distance from the line of sight to him is less than <c>Hides</c>. The camera then swings
    /// aside until the distance is <c>Clears</c>. Both in metres.
    /// </summary>
    private const float Hides = 0.35f, Clears = 0.5f;

    /// <summary>Maximum thickness of an obstacle that may hide the player for a moment, such as a post, in metres.</summary>
    private const float Thin = 1;

    /// <summary>
    /// How long a thin obstacle may hide the player before the camera moves nearer to him, in seconds. Without this
    /// delay, the camera would leap whenever he passes a post.
    /// </summary>
    private const float Patience = 0.25f;

    /// <summary>
    /// Distance from the player below which his hair or a shoulder would fill the screen, and how much farther away another place must be for
    /// a cut to it. Both in metres.
    /// </summary>
    private const float Cramped = 1.15f, Better = 0.4f;

    /// <summary>Minimum room for the camera at any angle but the steepest, in metres.</summary>
    private const float Least = 0.7f;

    /// <summary>The camera's distance from the player when it looks down on him as steeply as it can, in metres.</summary>
    private const float Close = 1.25f;

    /// <summary>Minimum time between two cuts, in seconds.</summary>
    private const float Settles = 0.4f;

    /// <summary>How long the camera leaves the view as it is after the player has turned it, in seconds.</summary>
    private const float Rests = 0.7f;

    /// <summary>How quickly the point round which the camera moves gets away from a wall; higher is quicker.</summary>
    private const float StepsAside = 8;

    private CollisionCamera? keeper;
    private TopDownBorderCamera? walk;

    /// <summary>
    /// <c>own</c> is the camera's place before this script moves it. <c>way</c> leads there from the point at which the camera looks.
    /// </summary>
    private Vector3 own, way;

    /// <summary>The camera's own rotation, which it gets back after the frame has been drawn; null if nothing has changed it.</summary>
    private Quaternion? level;

    /// <summary>The camera's distance from the player in the last frame, in metres; null if that was its usual distance.</summary>
    private float? held;

    /// <summary>How far the camera has risen above its usual direction, in degrees.</summary>
    private float lift;

    /// <summary>
    /// How fast the camera rises, in degrees per second, and how fast it moves away from the player, in metres per second. Negative if it
    /// sinks or comes nearer.
    /// </summary>
    private float liftSpeed, drawSpeed;

    /// <summary>
    /// The direction in which the camera swings round the player: 1 for greater angles, −1 for smaller ones, 0 if it doesn't swing.
    /// </summary>
    private int swings;

    /// <summary>The vector from the player to the person he can talk to now; null if there is nobody.</summary>
    private Vector3? host;

    /// <summary>How long a thin obstacle has hidden the player, in seconds.</summary>
    private float hidden;

    /// <summary>Seconds since the camera last cut to another side of the player.</summary>
    private float sinceCut = Settles;

    /// <summary>The place of the player's eyes in the last frame.</summary>
    private Vector3 lastEyes;

    /// <summary>The player's velocity, in metres per second.</summary>
    private Vector3 pace;

    /// <summary>
    /// The vector from the player's eyes to the point round which the camera moves. Beside a wall, this point is a little farther away from
    /// it than he is, because the camera would have no room behind him otherwise.
    /// </summary>
    private Vector3 aside;

    /// <summary>Seconds since the player last turned the view.</summary>
    private float sinceTurn = Rests;

    /// <summary>How far the camera may rise now, in degrees.</summary>
    private float top;

    /// <summary>How far the player had turned the view by the last frame, in degrees.</summary>
    private float lastTurned;

    /// <summary>How fast the camera moves round the player, in degrees per second.</summary>
    private float turnSpeed;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>
    /// Returns the place from which the last frame was drawn. If walls leave the camera too little room, it is
    /// nearer to the player than the camera's own place.
    /// </summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ClearView>().Alive()?.taken ?? camera.Transform.Position;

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
        var isWalk = walk.IsAlive() && walk.IsActiveAndEnabled;
        var next = own - eyes;
        var isCut = Vector3.Distance(way, next) > 1 || Vector3.Distance(eyes, lastEyes) > 1;
        turnSpeed = isCut || Clock.Delta <= 0 ? 0 : Maths.DeltaAngle(FindHeading(way), FindHeading(next)) / Clock.Delta;
        way = next;
        pace = Clock.Delta > 0 ? (eyes - lastEyes) / Clock.Delta : default;
        lastEyes = eyes;
        aside = isWalk ? Maths.Lerp(aside, FindAside(eyes), isCut ? 1 : StepsAside * Clock.Delta) : default;
        if (isWalk && !isCut)
        {
            NoticeTurn();
            Swing(eyes);
        }
        eyes += aside;
        if (isCut)
            Cut(eyes, isWalk);
        else if (isWalk)
            Rise(FindLiftAhead(eyes));
        Approach(eyes, isWalk);
        sinceCut += Clock.Delta;
        if (isWalk && held < Cramped && sinceCut > Settles && sinceTurn > Rests && FindFreeSide(eyes) is { } turn)
        {
            sinceCut = 0;
            CutTo(eyes, turn);
            Approach(eyes, isWalk);
        }
        if (held == null && lift == 0 && aside == default)
            return;
        level = Transform.Rotation;
        var away = Maths.Normalize(Lifted(lift)) * (held ?? way.Length());
        Transform.SetPlace(eyes + away, Raised(MathF.Min(Steepest, lift + FindTilt(away))) * Transform.Rotation);
    }

    /// <summary>
    /// Returns how much farther down the camera looks than at the point round which it moves, in degrees. The nearer the camera is, the more
    /// it turns to the player's head, which would otherwise be at the lower edge of the screen.
    /// </summary>
    private float FindTilt(Vector3 away)
    {
        var back = Maths.Normalize(way with { Y = 0 });
        return FindHeight(away + aside * (1 - away.Length() / way.Length())) - FindHeight(away);

        float FindHeight(Vector3 to) => MathF.Atan2(to.Y, Vector3.Dot(to, back)) * Maths.ToDegrees;
    }

    private static float FindHeading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    /// <summary>Returns the vector that leads from the player's eyes to a point far enough from all walls.</summary>
    private Vector3 FindAside(Vector3 eyes)
    {
        var found = Vector3.Zero;
        for (var angle = 0; angle < 360; angle += 45)
            if (Physics.CastLine(eyes, eyes + Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(angle, Vector3.UnitY)) * Open, out var hit, keeper!.layerMask))
            {
                var away = Maths.Normalize(hit.Normal with { Y = 0 });
                found += away * MathF.Max(0, Open - Vector3.Dot(eyes + found - hit.Point, away));
            }
        return found;
    }

    /// <summary>
    /// Lets the camera rise farther while the player turns the view. It would otherwise end up between him and a wall.
    /// </summary>
    private void NoticeTurn()
    {
        var turned = Maths.DeltaAngle(lastTurned, walk!.Turned);
        lastTurned = walk.Turned;
        sinceTurn = turned == 0 ? sinceTurn + Clock.Delta : 0;
        if (turned != 0)
            (swings, top) = (MathF.Sign(turned), Steepest);
        else if (sinceTurn > Rests && lift <= highest)
            top = highest;
    }

    /// <summary>
    /// Lets the camera jump to its new place, instead of moving there gradually. Used after a cut to another camera, after the player has
    /// been moved elsewhere, and when he is so near a wall that the camera would otherwise be inside him.
    /// </summary>
    private void Cut(Vector3 eyes, bool isWalk)
    {
        held = null;
        hidden = Patience;
        top = highest;
        // In talks and fights, the camera's direction was chosen on purpose.
        lift = isWalk ? FindLift(eyes) : 0;
        liftSpeed = drawSpeed = 0;
    }

    /// <summary>Shows the player from another side at once. Keys and compass turn with the view.</summary>
    private void CutTo(Vector3 eyes, float turn)
    {
        var round = Maths.AngleAxis(turn, Vector3.UnitY);
        walk!.TurnAtOnce(turn);
        Tarv.Game.GetPlayer().Alive()?.Get<Walker>().Alive()?.KeepDirection(turn);
        way = Vector3.Transform(way, round);
        own = eyes + way;
        Transform.SetPlace(own, round * Transform.Rotation);
        level = Transform.Rotation;
        Cut(eyes, isWalk: true);
    }

    /// <summary>
    /// Returns the smallest turn that takes the camera to where it has enough room, or else to where it has the most room, in degrees.
    /// Returns null if no other side is much better.
    /// </summary>
    private float? FindFreeSide(Vector3 eyes)
    {
        var (found, most) = (default(float?), held!.Value + Better);
        // If the camera had room only for a moment, it would soon have to cut again.
        var ahead = eyes + FindStep(eyes, RiseForesight);
        for (var turn = 3 * Glance; turn <= 180; turn += 3 * Glance)
            for (var sign = -1; sign <= 1; sign += 2)
            {
                var there = Vector3.Transform(way, Maths.AngleAxis(sign * turn, Vector3.UnitY));
                if (MathF.Min(roomy, MathF.Min(FindRoom(eyes, there), FindRoom(ahead, there))) is var room && room > most && !IsHiddenByHost(there))
                    (found, most) = (sign * turn, room);
            }
        return found;
    }

    /// <summary>
    /// Swings the camera round the player if he walks to a place where a wall would hide him. If he stands still, the
    /// camera swings only if it looks down on him steeply, or if a post or the person he can talk to hides him. The
    /// walking keys and the compass turn with the camera.
    /// </summary>
    private void Swing(Vector3 eyes)
    {
        host = Addressee.FindHost()?.Position - eyes;
        var isWalking = Walker.IsSteering || pace.Length() > 1;
        var isBad = hidden > 0 || lift > Steep || IsHiddenByHost(way);
        if (Tarv.Control.CanInteract && sinceTurn > Rests && (isWalking || isBad))
            walk!.rotation += Math.Clamp(FindTurn(eyes + FindStep(eyes, SwingForesight)), -swing * Clock.Delta, swing * Clock.Delta);
    }

    /// <summary>Returns the path of a walking player in the next seconds, which ends before a wall.</summary>
    private Vector3 FindStep(Vector3 eyes, float seconds)
    {
        var ahead = pace * seconds;
        return Physics.CastLine(eyes, eyes + ahead, out var hit, keeper!.layerMask) ? Maths.Normalize(ahead) * MathF.Max(0, hit.Distance - Elbow) : ahead;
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
        while (turn <= Farthest && !IsClear(eyes, Vector3.Transform(way, Maths.AngleAxis(sign * turn, Vector3.UnitY))))
            turn += Glance;
        return turn;
    }

    private bool IsClear(Vector3 eyes, Vector3 way) => !IsHiddenByHost(way) && FindRoom(eyes, way) >= roomy;

    private bool IsHiddenByHost(Vector3 way)
    {
        if (host is not { } to)
            return false;
        var sight = Maths.Normalize(way with { Y = 0 });
        return to.X * sight.X + to.Z * sight.Z > 0 && MathF.Abs(to.X * sight.Z - to.Z * sight.X) < (swings == 0 ? Hides : Clears);
    }

    private void Rise(float wanted)
    {
        liftSpeed = Maths.MoveTowards(liftSpeed, Math.Clamp((wanted - lift) * 8, -sink, MathF.Max(rise, 2 * MathF.Abs(turnSpeed))), Climb * Clock.Delta);
        lift = Math.Clamp(lift + liftSpeed * Clock.Delta, 0, Steepest);
    }

    /// <summary>
    /// Returns how far the camera has to rise for the place to which the player walks and for the directions to which the view turns.
    /// </summary>
    private float FindLiftAhead(Vector3 eyes)
    {
        var ahead = eyes + FindStep(eyes, RiseForesight);
        var (most, turn) = (FindLift(ahead), Math.Clamp(turnSpeed * TurnForesight, -90, 90));
        for (var part = MathF.Abs(turn); part > 1; part -= 2 * Glance)
            most = MathF.Max(most, FindLift(ahead, MathF.CopySign(part, turn)));
        return most;
    }

    /// <summary>
    /// Returns the lowest angle above the camera's usual direction at which there is enough room for it, in degrees. If there is too little
    /// room everywhere, for example under an awning, returns the angle with the most room, or the steepest one if no other has more than
    /// <see cref="Least"/>.
    /// </summary>
    private float FindLift(Vector3 eyes, float turn = 0)
    {
        var (last, round) = (0f, Maths.AngleAxis(turn, Vector3.UnitY));
        var (best, most) = (top, Least);
        for (var up = 0f; up < top; up += Glance)
        {
            var wanted = up < highest ? Maths.Lerp(near, enough, up / highest) : Maths.Lerp(enough, Close, (up - highest) / (Steepest - highest));
            var room = FindRoom(eyes, Vector3.Transform(Lifted(up), round));
            var lack = MathF.Min(way.Length(), wanted) - room;
            // If there is suddenly much more room at this angle, the camera looks just over the edge of a low wall. It rises one step more,
            // to keep clear of the edge. Otherwise the exact angle lies between the last two that were tried.
            if (lack <= 0.01f)
                return last > Edge ? up + Glance : last > 0 ? up + Glance * lack / (last - lack) : up;
            last = lack;
            if (room > most)
                (best, most) = (up, room);
        }
        return best;
    }

    private Quaternion Raised(float angle) => Maths.AngleAxis(angle, Transform.Right);

    /// <summary>
    /// Returns the path from the player to the camera if the camera is at its usual distance and has risen by this angle.
    /// </summary>
    private Vector3 Lifted(float angle) => Vector3.Transform(way, Raised(angle));

    /// <summary>Updates the camera's distance from the player, which changes gradually.</summary>
    private void Approach(Vector3 eyes, bool isWalk)
    {
        var (usual, lifted) = (way.Length(), Lifted(lift));
        // The higher the camera has risen, the nearer it is. Otherwise it would fly up along the walls.
        var reach = Maths.Lerp(usual, MathF.Min(usual, enough), MathF.Min(1, lift / highest));
        var most = MathF.Min(reach, FindRoom(eyes, lifted));
        var last = held ?? reach;
        hidden = isWalk && most < last && IsThin(eyes, eyes + Maths.Normalize(lifted) * last) ? hidden + Clock.Delta : 0;
        if (hidden > 0 && hidden < Patience)
            return;
        // In talks and fights, the camera's place was chosen on purpose, so only a wall that is really in the way changes it.
        var wanted = isWalk ? MathF.Min(most, MathF.Max(enough, LookAhead(eyes, lifted, reach))) : most;
        drawSpeed = Maths.MoveTowards(drawSpeed, (wanted - last) * (wanted < last ? drawNear : drawBack), Draw * Clock.Delta);
        var away = last + drawSpeed * Clock.Delta;
        // Even while the distance changes gradually, the camera must not be behind a wall, or the player would see through it.
        if (away > most)
            (away, drawSpeed) = (most, 0);
        held = usual - away < 0.01f ? null : away;
    }

    /// <summary>
    /// Returns whether only something thin, such as a post, is between the player's upper body and a place, and the place isn't too
    /// close to it.
    /// </summary>
    private bool IsThin(Vector3 eyes, Vector3 place)
    {
        var (shoulder, isHidden) = (FindShoulder(place - eyes), false);
        for (var side = -1; side <= 1; side++)
        {
            var (from, to) = (eyes + side * shoulder, place + side * shoulder);
            if (!Physics.CastLine(from, to, out var front, keeper!.layerMask))
                continue;
            isHidden = true;
            if (MathF.Abs(front.Normal.Y) >= 0.5f || !Physics.CastLine(to, from, out var back, keeper.layerMask)
                || back.Distance <= Spare || Vector3.Distance(front.Point, back.Point) >= Thin)
                return false;
        }
        return isHidden;
    }

    /// <summary>
    /// Returns how far from the player the camera should be, in metres. Walls beside the line of sight count too, but
    /// the farther they lie to the side, the less they matter.
    /// </summary>
    private float LookAhead(Vector3 eyes, Vector3 lifted, float reach)
    {
        var least = reach;
        for (var glance = Glance; glance < Widest; glance += Glance)
            for (var sign = -1; sign <= 1; sign += 2)
            {
                var there = Vector3.Transform(lifted, Maths.AngleAxis(sign * glance, Vector3.UnitY));
                least = MathF.Min(least, FindRoom(eyes, there) + reach * glance / Widest);
            }
        return least;
    }

    /// <summary>
    /// Returns how far the camera can be from the player's eyes in a direction, in metres: the length of <paramref name="way"/>, or less if
    /// a wall would hide his head or a shoulder.
    /// </summary>
    private float FindRoom(Vector3 eyes, Vector3 way)
    {
        var shoulder = FindShoulder(way);
        return MathF.Min(FindRoomOnLine(eyes, way), MathF.Min(FindRoomOnLine(eyes + shoulder, way), FindRoomOnLine(eyes - shoulder, way)));
    }

    /// <summary>Returns the vector from the player's middle to the shoulder that is on one side if he is seen from a direction.</summary>
    private static Vector3 FindShoulder(Vector3 way) => Maths.Normalize(Vector3.Cross(way, Vector3.UnitY)) * Shoulder;

    private float FindRoomOnLine(Vector3 start, Vector3 way)
    {
        var reach = way.Length();
        if (!Physics.CastLine(start, start + way * (1 + Spare / reach), out var hit, keeper!.layerMask))
            return reach;
        // Along a wall, the camera needs a longer path to get away from it.
        var slant = MathF.Max(0.2f, MathF.Abs(Vector3.Dot(way, hit.Normal)) / reach);
        return Math.Clamp(hit.Distance - Spare / slant, 0, reach);
    }

    protected override void AfterDrawing()
    {
        if (level is { } rotation)
            Transform.SetPlace(own, rotation);
        level = null;
    }
}
