using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an arena's camera: looks over a fighter's shoulder during an action, and shows all
/// fighters while the player chooses in a menu.
/// </summary>
public class LeaningView : Script
{
    /// <summary>
    /// The camera's position during an action, relative to the fighter on the player's side: metres
    /// to the right, above his feet and behind him.
    /// </summary>
    public Vector3 shoulder = new(1.5f, 1.35f, 2.7f);

    /// <summary>The height of the point between the two fighters at which the camera looks, in metres above their feet.</summary>
    public float height = 1.1f;

    /// <summary>The camera's field of view during an action, in degrees.</summary>
    public float fieldOfView = 40;

    /// <summary>
    /// How long the camera takes to move close to the fighters, in seconds. Moving back takes as long. Long ways take longer.
    /// </summary>
    public float duration = 0.7f;

    /// <summary>How long the camera waits near the fighters for the next action, in seconds.</summary>
    public float patience = 0.5f;

    /// <summary>How quickly the camera turns to the next opponent; higher values are faster.</summary>
    private const float TurnRate = 6;

    /// <summary>Maximum speed at which the camera turns to the next opponent, in degrees per second.</summary>
    private const float MaxTurnSpeed = 120;

    /// <summary>Maximum acceleration of the camera's turn, in degrees per second squared.</summary>
    private const float MaxTurnAcceleration = 720;

    /// <summary>
    /// Maximum speed at which the camera moves with a fighter, in metres per second. It needs this limit when the player falls and a
    /// companion, who may be far away, fights on.
    /// </summary>
    private const float MaxFollowSpeed = 4;

    /// <summary>Maximum angle between the camera's direction and an opponent whom the player sees well, in degrees.</summary>
    private const float MaxViewAngle = 25;

    /// <summary>The camera's maximum speeds on its way to the fighters and back, in metres and in degrees per second.</summary>
    private const float MaxGlideSpeed = 11, MaxGlideTurnSpeed = 165;

    private readonly ActingFighters fighters = new();
    private VirtualCamera? view;

    /// <summary>The camera's own place, rotation and field of view, which it has while nobody acts.</summary>
    private Vector3 place;
    private Quaternion turn;
    private float wideView;

    /// <summary>How near the fighters the camera is, from 0 (in its own place) to 1 (behind the player's shoulder).</summary>
    private float share;

    /// <summary>Where the camera moves: 1 to the fighters, −1 back to its own place. Changes gradually if the camera turns back on its way.</summary>
    private float direction;

    /// <summary>How quickly <see cref="direction"/> changes, per second.</summary>
    private const float ReversalRate = 8;

    /// <summary>The place of the fighter on the player's side, which the camera follows smoothly.</summary>
    private Vector3 mine;

    /// <summary>The direction from that fighter to his opponent, in degrees from north. The camera turns there smoothly.</summary>
    private float heading;

    /// <summary>How fast <see cref="heading"/> changes, in degrees per second.</summary>
    private float turning;

    /// <summary>How far <see cref="heading"/> still is from the opponent, in degrees.</summary>
    private float remaining;

    /// <summary>The distance between the two fighters, in metres. It changes smoothly as well.</summary>
    private float distance;

    /// <summary>How fast <see cref="distance"/> changes, in metres per second.</summary>
    private float parting;

    /// <summary>How long the camera needs for the whole way between its own place and the fighters, in seconds.</summary>
    private float needed;

    /// <summary>
    /// The place behind the player's shoulder in the last frame, which moves when he walks or the camera turns. Null while the camera is in
    /// its own place.
    /// </summary>
    private Vector3? lastNear;

    /// <summary>
    /// How far the camera turns to the right on its way to the fighters, in degrees; negative to the left. More than 180 if the fighters
    /// have moved round it meanwhile.
    /// </summary>
    private float swing;

    /// <summary>Seconds since a fighter last acted; infinity if nobody has acted yet.</summary>
    private float since = float.PositiveInfinity;

    private bool isLeaning;

    /// <summary>
    /// The player's position and direction when he last had a choice or moved on the board; null before the first menu. His retreat is
    /// measured from there.
    /// </summary>
    private (Vector3 Place, Vector3 Ahead)? own;

    /// <summary>How far the player has walked backwards out of the fight, in metres.</summary>
    private float left;

    /// <summary>How far the camera has moved back with the player, in metres along the world's axes.</summary>
    private Vector3 followed;

    /// <summary>How far the player has to walk backwards before the camera follows him, in metres. Blows don't push him this far.</summary>
    private const float MinRetreat = 0.6f;

    /// <summary>Whether a camera is still moving or turning towards fighters who act. Blows wait until it shows them.</summary>
    public static bool IsComing => World.Current.Find<LeaningView>() is { } view && (view.share < 1 || MathF.Abs(view.remaining) > MaxViewAngle)
        && view.left == 0 && view.fighters.Find() && !view.fighters.IsAsked;

    protected override void WhenStarted() => view = WorldObject.Get<VirtualCamera>();

    protected override void WhenDisabled()
    {
        share = 0;
        since = float.PositiveInfinity;
        followed = default;
        own = null;
        Lean(0);
    }

    protected override void LateInFrame()
    {
        if (!view.IsAlive() || !Tarv.Initialized || Tarv.Game.Paused)
            return;
        since = fighters.Find() ? 0 : since + Clock.Delta;
        // The camera still moves on to the fighters when their action is over. A sudden stop would jerk.
        if (since == 0 || share > 0)
            Follow(fighters.Here, fighters.There);
        MeasureRetreat();
        Approach(since < patience && !fighters.IsAsked && left == 0);
        Lean(share * share * (3 - 2 * share));
    }

    /// <summary>Moves the camera a bit further to the fighters, or back to its own place.</summary>
    private void Approach(bool isNear)
    {
        var wanted = isNear ? 1 : -1;
        // At both ends of its way the camera stands still, so it can leave at once. In between, a sudden return would jerk.
        direction = share is 0 or 1 ? wanted : Maths.MoveTowards(direction, wanted, ReversalRate * Clock.Delta);
        share = Maths.Clamp01(share + direction * Clock.Delta / MathF.Max(duration, needed));
    }

    /// <summary>
    /// Measures how far the player has walked backwards out of the fight, so that the camera can keep his feet in the image.
    /// </summary>
    private void MeasureRetreat()
    {
        if (Tarv.Game.GetPlayer().Alive()?.Transform is not { } player)
            return;
        // On a board, the player can also walk backwards without leaving the fight.
        if (fighters.IsAsked || Tarv.Game.ActiveGroup.Leader?.Battle.GridMoveState == GridMoveState.Selected)
            own = (player.Position, player.Forward);
        left = own is { } from ? Vector3.Dot(from.Place - player.Position, from.Ahead) : 0;
        if (left < MinRetreat)
            left = 0;
        followed = Vector3.Lerp(followed, own is { } place ? place.Ahead * left : default, 1 - MathF.Exp(-5 * Clock.Delta));
    }

    /// <param name="here">The position of the fighter on the player's side.</param>
    /// <param name="there">The position of his opponent.</param>
    private void Follow(Vector3 here, Vector3 there)
    {
        var ahead = Ahead;
        var back = MathF.Min(0, Vector3.Dot(here - mine, ahead));
        // The camera moves back faster from a fighter who walks towards it, or he would fill the screen.
        var next = Vector3.Lerp(mine, here, Ease(5)) + ahead * (back * (Ease(15) - Ease(5)));
        mine = share > 0 ? Maths.MoveTowards(mine, next, MaxFollowSpeed * Clock.Delta) : next;
        ChangeDistance(VectorHelper.Distance(here, there, ignoreHeightDistance: true));
        Turn(MathF.Atan2(there.X - here.X, there.Z - here.Z) * Maths.ToDegrees);
    }

    /// <summary>Changes the distance gently. Otherwise the camera would turn abruptly when the next opponent is much farther away.</summary>
    private void ChangeDistance(float wanted)
    {
        if (share == 0)
            (distance, parting) = (wanted, 0);
        parting += (TurnRate * (wanted - distance) - 2 * parting) * TurnRate * Clock.Delta;
        distance += parting * Clock.Delta;
    }

    /// <summary>The direction from the fighter on the player's side to his opponent.</summary>
    private Vector3 Ahead => Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(heading, Vector3.UnitY));

    /// <summary>Turns the camera to the next opponent slowly, so that the player's eyes can follow. Begins and ends gently.</summary>
    private void Turn(float wanted)
    {
        if (share == 0)
            (heading, turning) = (wanted, 0);
        remaining = Maths.DeltaAngle(heading, wanted);
        turning += Math.Clamp((TurnRate * remaining - 2 * turning) * TurnRate, -MaxTurnAcceleration, MaxTurnAcceleration) * Clock.Delta;
        // A camera far behind the player moves a long way when it turns.
        var fastest = MathF.Min(MaxTurnSpeed, (MaxGlideSpeed - MaxFollowSpeed) / new Vector2(shoulder.X, shoulder.Z).Length() * Maths.ToDegrees);
        turning = Math.Clamp(turning, -fastest, fastest);
        heading += turning * Clock.Delta;
    }

    /// <summary>
    /// Returns how far the camera catches up with the fighters in this frame, from 0 (not at all) to 1 (completely). Always 1 while the
    /// camera is still in its usual place, since nobody sees a jump then.
    /// </summary>
    private float Ease(float haste) => share > 0 ? 1 - MathF.Exp(-haste * Clock.Delta) : 1;

    private void Lean(float part)
    {
        if (part == 0)
            lastNear = null;
        var leaves = part > 0 || followed.Length() > 0.01f;
        if (isLeaning != leaves)
            Leave(leaves);
        if (!isLeaning || !view.IsAlive())
            return;
        Transform.LocalPosition = place;
        Transform.LocalRotation = turn;
        Transform.Position -= followed;
        if (part == 0)
            return;
        view.FieldOfView = Maths.Lerp(wideView, fieldOfView, part);
        var ahead = Ahead;
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        var near = mine + right * shoulder.X + Vector3.UnitY * shoulder.Y - ahead * shoulder.Z;
        var angles = Transform.EulerAngles;
        var look = Maths.ToEuler(VectorHelper.LookAt(near, mine + ahead * (distance / 2) + Vector3.UnitY * height));
        var shortest = Maths.DeltaAngle(angles.Y, look.Y);
        // On its way, the camera keeps turning in the same direction, even if the other one becomes shorter. Otherwise it would jump.
        swing = share < 1 && lastNear != null ? swing + Maths.DeltaAngle(swing, shortest) : shortest;
        MeasureWay(near, part);
        Transform.SetPlace(Vector3.Lerp(Transform.Position, near, part),
            Maths.FromEuler(new(angles.X + Maths.DeltaAngle(angles.X, look.X) * part, angles.Y + swing * part, 0)));
    }

    /// <summary>
    /// Calculates how long the camera needs for its way, so that it never exceeds its maximum speeds. It takes more time while its
    /// goal is moving.
    /// </summary>
    /// <param name="near">The place behind the player's shoulder.</param>
    /// <param name="part">How near to this place the camera is, from 0 to 1.</param>
    private void MeasureWay(Vector3 near, float part)
    {
        var drift = lastNear is { } last && Clock.Delta > 0 ? part * Vector3.Distance(last, near) / Clock.Delta : 0;
        lastNear = near;
        var speed = MaxGlideSpeed - MathF.Min(drift, MaxGlideSpeed / 2);
        var turnSpeed = MaxGlideTurnSpeed - MathF.Min(part * MathF.Abs(turning), MaxGlideTurnSpeed / 2);
        // In the middle of the way, the camera is 1.5 times as fast as on average.
        needed = 1.5f * MathF.Max(Vector3.Distance(Transform.Position, near) / speed, MathF.Abs(swing) / turnSpeed);
    }

    /// <summary>
    /// Remembers the camera's own place before the camera leaves it, or puts the camera back there. In between,
    /// <see cref="TallFraming"/> is switched off, so that it doesn't move the camera.
    /// </summary>
    /// <param name="leaves">True if the camera is about to leave its own place, false to put it back.</param>
    private void Leave(bool leaves)
    {
        isLeaning = leaves;
        if (leaves)
            (place, turn, wideView) = (Transform.LocalPosition, Transform.LocalRotation, view!.FieldOfView);
        else
        {
            (Transform.LocalPosition, Transform.LocalRotation) = (place, turn);
            view.Alive()?.FieldOfView = wideView;
        }
        WorldObject.Get<TallFraming>().Alive()?.Enabled = !leaves;
    }
}
