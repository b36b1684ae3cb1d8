using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, before its <see cref="NearFade"/>: decides what happens if a wall comes between the camera and the player. While he
/// walks or turns the view, the camera keeps its place, and the wall fades. In a view that the game has chosen, for example in a talk or
/// after a cut, the camera comes in front of the wall instead. It cuts to another side of the player if it would have too little room
/// there, or if he walks into a wall that has faded.
/// </summary>
public class ClearView : Script
{
    /// <summary>Distance that the camera keeps from walls, in metres.</summary>
    private const float Spare = 0.3f;

    /// <summary>Half the width of the player's shoulders, in metres. The camera needs a free view of both of them.</summary>
    private const float Shoulder = 0.2f;

    /// <summary>The camera cuts to another side if a wall is nearer to the player than <c>Cramped</c>, in metres.</summary>
    private const float Cramped = 1.6f;

    /// <summary>Minimum time between two cuts, in seconds.</summary>
    private const float Settles = 0.5f;

    /// <summary>The step between two directions that the camera tries, in degrees.</summary>
    private const int Glance = 15;

    /// <summary>How quickly the camera returns to its own distance from the player; higher is quicker.</summary>
    private const float DrawsBack = 5;

    private CollisionCamera? walls;
    private TopDownBorderCamera? walk;

    /// <summary>The camera's own place, to which it returns after the frame has been drawn.</summary>
    private Vector3 own;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>The place of the player's eyes in the last frame, and the vector from there to the camera's own place.</summary>
    private Vector3 lastEyes, lastWay;

    /// <summary>The camera's distance from the player, in metres.</summary>
    private float away;

    /// <summary>How far the player had turned the view by the last frame, in degrees.</summary>
    private float lastTurned;

    /// <summary>Whether the player has walked or turned the view since the last cut.</summary>
    private bool isSteered;

    /// <summary>Seconds since the last cut.</summary>
    private float sinceCut;

    /// <summary>Returns the place from which the last frame was drawn.</summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ClearView>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted()
    {
        (walls, walk) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>());
        // This script replaces it, and only uses its settings.
        walls.Alive()?.Enabled = false;
    }

    // Runs after the scripts that move the camera.
    protected override void BeforeCulling()
    {
        own = Transform.Position;
        if (Tarv.Initialized && walls.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player)
            Place((player.Child("Sight").Alive() ?? player).Transform.Position);
        taken = Transform.Position;
    }

    private void Place(Vector3 eyes)
    {
        var (way, pace) = (own - eyes, eyes - lastEyes);
        var isCut = Vector3.Distance(way, lastWay) > 1 || pace.Length() > 1;
        var isWalk = walk.IsAlive() && walk.IsActiveAndEnabled;
        if (isCut)
            (isSteered, sinceCut) = (false, 0);
        else if (isWalk)
            isSteered |= walk!.Turned != lastTurned || pace.Length() > Clock.Delta;
        isSteered &= isWalk;
        sinceCut += Clock.Delta;
        var room = FindRoom(eyes, way);
        var isHeading = Vector3.Dot(pace, Maths.Normalize(way)) > Clock.Delta;
        if (isWalk && room < Cramped && sinceCut > Settles && (!isSteered || isHeading))
        {
            var turn = FindFreeSide(eyes, way);
            CutTo(eyes, turn);
            way = Vector3.Transform(way, Maths.AngleAxis(turn, Vector3.UnitY));
            room = FindRoom(eyes, way);
            isCut = true;
        }
        (lastEyes, lastWay, lastTurned) = (eyes, way, walk.Alive()?.Turned ?? 0);
        var most = isSteered ? way.Length() : room;
        away = isCut || most < away ? most : Maths.Lerp(away, most, DrawsBack * Clock.Delta);
        Transform.Position = eyes + Maths.Normalize(way) * away;
    }

    /// <summary>Returns the smallest turn that gives the camera enough room, or else the one with the most room, in degrees.</summary>
    private float FindFreeSide(Vector3 eyes, Vector3 way)
    {
        var (found, most) = (0, 0f);
        for (var turn = Glance; turn <= 180; turn += Glance)
            for (var sign = -1; sign <= 1; sign += 2)
                if (MathF.Min(2 * Cramped, FindRoom(eyes, Vector3.Transform(way, Maths.AngleAxis(sign * turn, Vector3.UnitY)))) is var room && room > most)
                    (found, most) = (sign * turn, room);
        return found;
    }

    /// <summary>Shows the player from another side at once. Keys and compass turn with the view.</summary>
    private void CutTo(Vector3 eyes, float turn)
    {
        sinceCut = 0;
        walk!.TurnAtOnce(turn);
        Tarv.Game.GetPlayer().Alive()?.Get<Walker>().Alive()?.KeepDirection(turn);
        var round = Maths.AngleAxis(turn, Vector3.UnitY);
        own = eyes + Vector3.Transform(own - eyes, round);
        Transform.SetPlace(own, round * Transform.Rotation);
    }

    /// <summary>Returns how far the camera can move from the player's eyes until a wall hides his head or a shoulder, in metres.</summary>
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
