using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, before its <see cref="NearFade"/>: keeps the player visible if a wall comes between him and the camera. While he
/// walks or turns the view, the camera keeps its place, and the wall fades. In a view that the game has chosen, for example in a talk or
/// after it, the camera moves in front of the wall instead.
/// </summary>
public class ClearView : Script
{
    /// <summary>
    /// In a view that the game has chosen, the camera cuts to another side of the player if it has less room behind him than this, in metres.
    /// </summary>
    private const float Cramped = 1.6f;

    /// <summary>Maximum distance between the player and a faded wall against which he pushes, in metres.</summary>
    private const float Touches = 0.5f;

    /// <summary>Minimum time between two cuts, in seconds.</summary>
    private const float Settles = 0.5f;

    /// <summary>The smallest turn of a cut, and the step between two directions that the camera tries, in degrees.</summary>
    private const int Smallest = 60, Step = 15;

    /// <summary>Distance that the camera keeps from a wall, and half the width of the player's shoulders, in metres.</summary>
    private const float Spare = 0.16f, Shoulder = 0.2f;

    /// <summary>Minimum speed of a walking player, in metres per second.</summary>
    private const float Slowest = 1;

    /// <summary>How quickly the camera returns to its own place from the front of a wall; higher is quicker.</summary>
    private const float DrawsBack = 5;

    private CollisionCamera? walls;
    private WallFade? fade;
    private TopDownBorderCamera? walk;

    /// <summary>The camera's own place, to which it returns after the frame has been drawn.</summary>
    private Vector3 own;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>The place of the player's eyes in the last frame.</summary>
    private Vector3 lastEyes;

    /// <summary>How far the player had turned the view by the last frame, in degrees.</summary>
    private float? lastTurned;

    /// <summary>Whether the player has walked or turned the view since the game last chose it.</summary>
    private bool isSteered;

    /// <summary>Seconds since the last cut; 0 in its first frame.</summary>
    private float sinceCut;

    /// <summary>How much nearer to the player than its own place the camera is, in metres.</summary>
    private float nearer;

    /// <summary>Returns the place from which the last frame was drawn. It can be nearer to the player than the camera's own place.</summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ClearView>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted()
    {
        (walls, walk) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>());
        if (!walls.IsAlive())
            return;
        fade = new(walls.layerMask);
        // CollisionCamera would move the camera abruptly. Only its setting for the layers of walls is needed.
        walls.Enabled = false;
    }

    // Runs late in the frame, when the other scripts have moved the camera.
    protected override void BeforeCulling()
    {
        own = Transform.Position;
        if (Tarv.Initialized && walls.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player)
            Place((player.Child("Sight").Alive() ?? player).Transform);
        taken = Transform.Position;
    }

    private void Place(Transform sight)
    {
        var eyes = sight.Position;
        var step = Vector3.Distance(eyes, lastEyes);
        var isWalking = step > Slowest * Clock.Delta;
        var isTurning = walk.Alive()?.Turned != lastTurned;
        (lastEyes, lastTurned) = (eyes, walk.Alive()?.Turned);
        sinceCut += Clock.Delta;
        // The player can't walk a metre within a frame, so the game has put him there.
        if (step > 1 || !walk.IsAlive() || !walk.IsActiveAndEnabled || Tarv.Control.CameraBlocked)
            (isSteered, sinceCut) = (false, 0);
        else if (isTurning || isWalking)
            isSteered = true;
        if (sinceCut > Settles && !isTurning && !isWalking && IsBadSide(sight))
            CutToFreeSide(eyes);
        var way = own - eyes;
        var least = isSteered ? 0 : way.Length() - FindRoom(eyes, way);
        nearer = sinceCut == 0 || least > nearer ? least : Maths.Lerp(nearer, least, DrawsBack * Clock.Delta);
        Transform.Position = own - Maths.Normalize(way) * nearer;
        fade!.Update(eyes, Transform.Position, isSteered, sinceCut == 0);
    }

    /// <summary>Returns whether the camera should show the player from another side.</summary>
    private bool IsBadSide(Transform sight)
    {
        var way = own - sight.Position;
        var room = FindRoom(sight.Position, way);
        if (!isSteered)
            return room < Cramped;
        // The player pushes against a wall that he can't see, because it has faded.
        return room < Touches && Walker.IsSteering && Maths.Angle(sight.Forward, way) < Smallest;
    }

    /// <summary>
    /// Shows the player from another side at once: from the nearest one with enough room, or else from the one with the most room. Keys and
    /// compass turn with the view.
    /// </summary>
    private void CutToFreeSide(Vector3 eyes)
    {
        var (turn, most) = (0, 0f);
        for (var angle = Smallest; angle <= 180; angle += Step)
            for (var sign = -1; sign <= 1; sign += 2)
                if (FindRoom(eyes, Vector3.Transform(own - eyes, Turn(sign * angle))) is var room && room > most)
                    (turn, most) = (sign * angle, room);
        walk!.TurnAtOnce(turn);
        Tarv.Game.GetPlayer().Alive()?.Get<Walker>().Alive()?.KeepDirection(turn);
        own = eyes + Vector3.Transform(own - eyes, Turn(turn));
        Transform.Rotation = Turn(turn) * Transform.Rotation;
        sinceCut = 0;
    }

    private static Quaternion Turn(float angle) => Maths.AngleAxis(angle, Vector3.UnitY);

    /// <summary>Returns how far the camera can move away from the player until a wall hides his head or a shoulder, in metres.</summary>
    private float FindRoom(Vector3 eyes, Vector3 way)
    {
        var (room, shoulder) = (way.Length(), Maths.Normalize(Vector3.Cross(way, Vector3.UnitY)) * Shoulder);
        for (var side = -1; side <= 1; side++)
            if (Physics.CastLine(eyes + side * shoulder, eyes + side * shoulder + way, out var hit, walls!.layerMask))
                room = MathF.Min(room, MathF.Max(0, hit.Distance - Spare));
        return room;
    }

    protected override void AfterDrawing() => Transform.Position = own;
}
