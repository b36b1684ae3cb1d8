using System;
using System.Collections.Generic;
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
    private const float Haste = 6;

    /// <summary>Maximum speed at which the camera turns to the next opponent, in degrees per second.</summary>
    private const float Fastest = 120;

    /// <summary>Maximum angle between the camera's direction and an opponent whom the player sees well, in degrees.</summary>
    private const float Aside = 25;

    /// <summary>The camera's maximum speeds on its way to the fighters and back, in metres and in degrees per second.</summary>
    private const float Swiftest = 11, SwiftestTurn = 165;

    private readonly List<Combatant> fighters = [];
    private VirtualCamera? view;

    /// <summary>The camera's own place, rotation and field of view, which it has while nobody acts.</summary>
    private Vector3 place;
    private Quaternion turn;
    private float wideView;

    /// <summary>How near the fighters the camera is, from 0 (in its own place) to 1 (behind the player's shoulder).</summary>
    private float share;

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

    /// <summary>How long the camera needs for the whole way between its own place and the fighters, in seconds.</summary>
    private float needed;

    /// <summary>Seconds since a fighter last acted; infinity if nobody has acted yet.</summary>
    private float since = float.PositiveInfinity;

    private bool isLeaning;

    /// <summary>The player's position and direction when a menu last waited for his choice; null before the first menu.</summary>
    private (Vector3 Place, Vector3 Ahead)? own;

    /// <summary>
    /// <c>left</c> is how far the player has walked backwards out of the fight. <c>followed</c> is how far the camera has moved back with
    /// him. Both in metres.
    /// </summary>
    private float left, followed;

    /// <summary>How far the player has to walk backwards before the camera follows him, in metres. Blows don't push him this far.</summary>
    private const float Leaves = 0.6f;

    /// <summary>Whether a camera is still moving or turning towards fighters who act. Blows wait until it shows them.</summary>
    public static bool IsComing => World.Current.Find<LeaningView>() is { } view && (view.share < 1 || MathF.Abs(view.remaining) > Aside) && view.HasSomebodyToShow();

    protected override void WhenStarted() => view = WorldObject.Get<VirtualCamera>();

    protected override void WhenDisabled()
    {
        share = 0;
        since = float.PositiveInfinity;
        followed = 0;
        own = null;
        Lean(0);
    }

    protected override void LateInFrame()
    {
        if (!view.IsAlive() || !Tarv.Initialized || Tarv.Game.Paused)
            return;
        FindFighters();
        since = Follow() ? 0 : since + Clock.Delta;
        var isAsked = IsAsked();
        MeasureRetreat(isAsked);
        var isNear = since < patience && !isAsked && left == 0;
        share = Maths.Clamp01(share + (isNear ? 1 : -1) * Clock.Delta / MathF.Max(duration, needed));
        Lean(share * share * (3 - 2 * share));
    }

    /// <summary>
    /// Measures how far the player has walked backwards out of the fight, so that the camera can keep his feet in the image.
    /// </summary>
    /// <param name="isAsked">Whether a menu is waiting for the player. The distance is measured from
    /// where he stood when this was last true.</param>
    private void MeasureRetreat(bool isAsked)
    {
        if (Tarv.Game.GetPlayer().Alive()?.Transform is not { } player)
            return;
        if (isAsked)
            own = (player.Position, player.Forward);
        left = own is { } from ? Vector3.Dot(from.Place - player.Position, from.Ahead) : 0;
        if (left < Leaves)
            left = 0;
        followed = Maths.Lerp(followed, left, 1 - MathF.Exp(-5 * Clock.Delta));
    }

    private void FindFighters()
    {
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
    }

    private bool HasSomebodyToShow()
    {
        FindFighters();
        return !IsAsked() && left == 0 && FindActing(out _) != null;
    }

    /// <summary>Returns whether a menu waits for the player.</summary>
    private bool IsAsked()
    {
        foreach (var fighter in fighters)
            if (fighter.Actions.IsChoosing && fighter.IsPlayerControlled())
                return true;
        return false;
    }

    /// <summary>
    /// Lets the camera follow the acting fighter and his opponent. Returns whether anybody acts. Falling doesn't count as acting.
    /// </summary>
    private bool Follow()
    {
        if (FindActing(out var other) is not { } fighter)
            return false;
        var (here, there) = (fighter.SpawnedObject!.Transform.Position, other!.Position);
        var leader = Tarv.Game.ActiveGroup.Leader;
        if (leader?.IsEnemy(fighter) == true)
            (here, there) = (there, here);
        // Always looks over the player's own shoulder. Beside a companion's shoulder, the edge of the screen would cut the player in half.
        if (leader is { Dead: false, Battle.InBattle: true } && leader.SpawnedObject.Alive() is { } player)
            here = player.Transform.Position;
        // The camera moves back faster from a fighter who walks towards it, or he would fill the screen.
        var haste = Vector3.Dot(here - mine, Ahead) < 0 ? 15 : 5;
        mine = Vector3.Lerp(mine, here, Ease(haste));
        distance = Maths.Lerp(distance, VectorHelper.Distance(here, there, ignoreHeightDistance: true), Ease(5));
        Turn(MathF.Atan2(there.X - here.X, there.Z - here.Z) * Maths.ToDegrees);
        return true;
    }

    /// <summary>The direction from the fighter on the player's side to his opponent.</summary>
    private Vector3 Ahead => Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(heading, Vector3.UnitY));

    /// <summary>Turns the camera to the next opponent slowly, so that the player's eyes can follow. Begins and ends gently.</summary>
    private void Turn(float wanted)
    {
        if (share == 0)
            (heading, turning) = (wanted, 0);
        remaining = Maths.DeltaAngle(heading, wanted);
        turning += (Haste * remaining - 2 * turning) * Haste * Clock.Delta;
        turning = Math.Clamp(turning, -Fastest, Fastest);
        heading += turning * Clock.Delta;
    }

    /// <summary>
    /// Returns how far the camera catches up with the fighters in this frame, from 0 (not at all) to 1 (completely). Always 1 while the
    /// camera is still in its usual place, since nobody sees a jump then.
    /// </summary>
    private float Ease(float haste) => share > 0 ? 1 - MathF.Exp(-haste * Clock.Delta) : 1;

    /// <summary>Returns the first fighter who is performing an action and has an enemy, or null if there is none.</summary>
    /// <param name="other">The enemy whom the fighter is most likely fighting; null if the method returns null.</param>
    private Combatant? FindActing(out Transform? other)
    {
        foreach (var fighter in fighters)
            if (!fighter.Dead && fighter.Battle.IsActing && fighter.SpawnedObject.IsAlive() && (other = FindOther(fighter)) != null)
                return fighter;
        other = null;
        return null;
    }

    /// <summary>Returns the enemy whom the fighter is most likely fighting, or null if there is none.</summary>
    private Transform? FindOther(Combatant fighter)
    {
        var own = fighter.SpawnedObject!.Transform;
        var (found, least) = ((Transform?)null, float.MaxValue);
        foreach (var other in fighters)
        {
            if (!fighter.IsEnemy(other) || !other.SpawnedObject.IsAlive())
                continue;
            // The player has to see an enemy fall before the camera turns to the next one.
            if (other.Dead && other.SpawnedObject.InChildren<StateAnimator>()?.GetStateTime() < RestingBlade.Lies)
                return other.SpawnedObject.Transform;
            var way = other.SpawnedObject.Transform.Position - own.Position;
            var far = way.Length() * (1.3f - Vector3.Dot(own.Forward, Maths.Normalize(way)));
            if (far < least)
                (found, least) = (other.SpawnedObject.Transform, far);
        }
        return found;
    }

    private void Lean(float part)
    {
        var leaves = part > 0 || followed > 0.01f;
        if (isLeaning != leaves)
            Leave(leaves);
        if (!isLeaning || !view.IsAlive())
            return;
        Transform.LocalPosition = place;
        Transform.LocalRotation = turn;
        if (own is { } from)
            Transform.Position -= from.Ahead * followed;
        if (part == 0)
            return;
        view.FieldOfView = Maths.Lerp(wideView, fieldOfView, part);
        var ahead = Ahead;
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        var near = mine + right * shoulder.X + Vector3.UnitY * shoulder.Y - ahead * shoulder.Z;
        var look = VectorHelper.LookAt(near, mine + ahead * (distance / 2) + Vector3.UnitY * height);
        // In the middle of the way, the camera is 1.5 times as fast as on average.
        needed = 1.5f * MathF.Max(Vector3.Distance(Transform.Position, near) / Swiftest, Maths.Angle(Transform.Rotation, look) / SwiftestTurn);
        Transform.SetPlace(Vector3.Lerp(Transform.Position, near, part), Maths.Slerp(Transform.Rotation, look, part));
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
