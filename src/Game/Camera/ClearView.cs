using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, before its <see cref="OccluderFade"/>: moves the camera in front of a wall that comes between it and the player.
/// This happens only in views that the game has chosen, for example in a talk. While the player controls the camera, and in fights, it
/// keeps its place, and the wall fades.
/// </summary>
public class ClearView : Script
{
    /// <summary>Distance that the camera keeps from a wall, and half the width of the player's shoulders, in metres.</summary>
    private const float WallDistance = 0.16f, HalfWidth = 0.2f;

    /// <summary>How quickly the camera returns to its own place from the front of a wall; higher is quicker.</summary>
    private const float ReturnRate = 5;

    /// <summary>How quickly the camera moves in front of a wall while the image glides to a new view; higher is quicker.</summary>
    private const float ApproachRate = 3;

    /// <summary>If two positions of the camera are farther apart than this, in metres, they count as different views.</summary>
    internal const float NewViewDistance = 1;

    private CollisionCamera? walls;
    private TopDownBorderCamera? walk;
    private CameraGlide? glide;

    /// <summary>The camera's own place, to which it returns after the frame has been drawn.</summary>
    private Vector3 own;

    /// <summary>The camera's own place when the player last controlled it.</summary>
    private Vector3 steered;

    /// <summary>The place from which the last frame was drawn.</summary>
    private Vector3? taken;

    /// <summary>How much nearer to the player than its own place the camera is, in metres.</summary>
    private float nearer;

    /// <summary>Whether the camera is where the player has turned it. Otherwise, the game has chosen the view.</summary>
    internal bool IsSteered { get; private set; }

    /// <summary>Whether the camera moves in front of walls now, so that they needn't fade.</summary>
    internal bool IsBeforeWalls { get; private set; }

    /// <summary>Returns the place from which the last frame was drawn. It can be nearer to the player than the camera's own place.</summary>
    internal static Vector3 FindEye(Camera camera) =>
        camera.WorldObject.Get<ClearView>().Alive()?.taken ?? camera.Transform.Position;

    protected override void WhenStarted()
    {
        (walls, walk, glide) = (WorldObject.Get<CollisionCamera>(), WorldObject.Get<TopDownBorderCamera>(), WorldObject.Get<CameraGlide>());
        // CollisionCamera would move the camera abruptly. Only its setting for the layers of walls is needed.
        walls.Alive()?.Enabled = false;
    }

    // Runs late in the frame, when the other scripts have moved the camera.
    protected override void BeforeCulling()
    {
        var isCut = Vector3.Distance(Transform.Position, own) > NewViewDistance;
        own = Transform.Position;
        if (Tarv.Initialized && walls.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player)
            Place((player.Child("Sight").Alive() ?? player).Transform, isCut);
        taken = Transform.Position;
    }

    /// <param name="isCut">Whether the whole view has just changed.</param>
    private void Place(Transform sight, bool isCut)
    {
        if (walk.IsAlive() && walk.IsActiveAndEnabled && !Tarv.Control.CameraBlocked)
            steered = own;
        // An event takes the camera away from the player some time before it shows its own view.
        IsSteered = Vector3.Distance(own, steered) < NewViewDistance;
        // The player can fight anywhere. In front of a wall right behind him, the camera would be inside him.
        var isFading = IsSteered || Tarv.Control.InBattle;
        var isGliding = glide.Alive() is { IsGliding: true };
        // While the image glides to a new view, the walls on its way fade. Only at its end must the camera be in front of them, so it
        // moves there gradually.
        var end = (isGliding ? glide!.Goal : own) - sight.Position;
        var least = isFading ? 0 : end.Length() - FindRoom(sight.Position, end);
        if (isCut || least > nearer && !isGliding)
            nearer = least;
        else
            nearer = Maths.Lerp(nearer, least, (least > nearer ? ApproachRate : ReturnRate) * Clock.Delta);
        Transform.Position = own - Maths.Normalize(own - sight.Position) * nearer;
        IsBeforeWalls = !isFading && !isGliding;
    }

    /// <summary>Returns how far the camera can move away from the player until a wall hides his head or a shoulder, in metres.</summary>
    private float FindRoom(Vector3 eyes, Vector3 way)
    {
        var (room, shoulder) = (way.Length(), Maths.Normalize(Vector3.Cross(way, Vector3.UnitY)) * HalfWidth);
        for (var side = -1; side <= 1; side++)
            if (Physics.CastLine(eyes + side * shoulder, eyes + side * shoulder + way, out var hit, walls!.layerMask))
                room = MathF.Min(room, MathF.Max(0, hit.Distance - WallDistance));
        return room;
    }

    protected override void AfterDrawing() => Transform.Position = own;
}
