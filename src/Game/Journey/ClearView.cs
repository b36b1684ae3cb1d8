using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, before its <see cref="NearFade"/>: decides what happens if a wall comes between the camera and the player.
/// <list type="bullet">
/// <item>While the player walks or turns the view, the camera keeps its place, and the wall fades.</item>
/// <item>If the game has chosen the view, for example in a talk or after it, the camera moves in front of the wall.</item>
/// <item>If it has too little room there, or if the player is about to walk into a faded wall, it cuts to another side of him.</item>
/// </list>
/// </summary>
public class ClearView : Script
{
    /// <summary>
    /// Minimum distance between the player and a wall behind which the camera would be, in metres: <c>Cramped</c> in a view that the game has
    /// chosen, <c>Ahead</c> if the player walks towards the wall.
    /// </summary>
    private const float Cramped = 1.6f, Ahead = 0.5f;

    /// <summary>Minimum time between two cuts, in seconds.</summary>
    private const float Settles = 0.5f;

    /// <summary>The smallest turn of a cut, and the step between two directions that the camera tries, in degrees.</summary>
    private const int Smallest = 60, Step = 15;

    /// <summary>Distance that the camera keeps from a wall, and half the width of the player's shoulders, in metres.</summary>
    private const float Spare = 0.16f, Shoulder = 0.2f;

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
    private float lastTurned;

    /// <summary>Whether the player has walked or turned the view since the game last chose it.</summary>
    private bool isSteered;

    /// <summary>Seconds since the last cut; 0 in its first frame.</summary>
    private float sinceCut;

    /// <summary>The camera's distance from the player in the last frame, in metres.</summary>
    private float away;

    /// <summary>Returns the place from which the last frame was drawn. It can be nearer to the player than the camera's own place.</summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ClearView>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted()
    {
        (walls, walk) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>());
        // This script does the same work more calmly, and only needs the layers of the walls.
        if (!walls.IsAlive())
            return;
        walls.Enabled = false;
        fade = new(walls.layerMask);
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
        var pace = Vector3.Distance(eyes, lastEyes);
        var isWalk = walk.IsAlive() && walk.IsActiveAndEnabled && !Tarv.Control.CameraBlocked;
        var isTurning = isWalk && walk!.Turned != lastTurned;
        (lastEyes, lastTurned) = (eyes, walk.Alive()?.Turned ?? 0);
        sinceCut += Clock.Delta;
        // The player can't walk a metre within a frame, so the game has put him there.
        if (!isWalk || pace > 1)
            (isSteered, sinceCut) = (false, 0);
        else if (isTurning || pace > Clock.Delta)
            isSteered = true;
        if (sinceCut > Settles && !isTurning && (!isSteered || pace < Clock.Delta) && IsCramped(sight))
            CutToFreeSide(eyes);
        var way = own - eyes;
        var most = isSteered ? way.Length() : FindRoom(eyes, way);
        away = sinceCut == 0 || most < away ? most : Maths.Lerp(away, most, DrawsBack * Clock.Delta);
        Transform.Position = eyes + Maths.Normalize(way) * away;
        fade!.Update(eyes, Transform.Position, isSteered, sinceCut == 0);
    }

    private bool IsCramped(Transform sight)
    {
        var way = own - sight.Position;
        if (!isSteered)
            return FindRoom(sight.Position, way) < Cramped;
        var isAhead = Walker.IsSteering && Maths.Angle(sight.Forward, way) < Smallest;
        return isAhead && FindRoom(sight.Position, way) < Ahead;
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
