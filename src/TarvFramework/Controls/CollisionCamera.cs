using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Where in the view to search for obstacles. All types search the middle. "Horizontal" adds the left and right edges,
/// "Vertical" the top and bottom, and "Cross" all four.
/// </summary>
public enum CollisionCameraType { Center = 0, Horizontal = 1, Vertical = 2, Cross = 3 }

/// <summary>How the camera moves in front of obstacles that hide the player.</summary>
public class CollisionCameraSettings : BaseData
{
    // These values are copied to the fields with the same names in CollisionCamera, which uses them.

    public bool enable;
    public CollisionCameraType type;

    /// <summary>The layers whose objects can hide the player. The camera moves in front of them.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>
    /// How far in front of an obstacle the camera is placed, towards the player, in units; negative for the opposite direction.
    /// </summary>
    public float moveTowards;

    /// <summary>
    /// How far from the middle of the view to search for obstacles: 0.5 reaches the edges of the
    /// screen. Has no effect with the type "Center".
    /// </summary>
    public float viewSize = 0.5f;

    /// <summary>
    /// The path of the player's child object that has to be visible, for example "Body/Head"; empty for the player's object itself.
    /// </summary>
    public string childName = "";

    public void Add(WorldObject? camera)
    {
        if (enable && camera.IsAlive() && !camera.Get<CollisionCamera>().IsAlive())
            Tarv.Core.TypeHandler.CopyFields(this, camera.Add<CollisionCamera>());
    }
}

/// <summary>
/// Attached to a camera: moves the camera in front of obstacles that hide the player. The settings are
/// explained in <see cref="CollisionCameraSettings"/>.
/// </summary>
public class CollisionCamera : Script
{
    public CollisionCameraType type;
    public Layers layerMask = Layers.All;
    public float moveTowards;
    public float viewSize = 0.5f;
    public string childName = "";

    private Camera? lens;

    /// <summary>The camera's position before it was moved in front of an obstacle. Null if it hasn't been moved in this frame.</summary>
    private Vector3? ownPosition;

    protected override void WhenStarted()
    {
        lens = WorldObject.Get<Camera>();
        if (!lens.IsAlive())
            Destroy(this);
    }

    /// <summary>
    /// If an obstacle hides the player, moves the camera between the obstacle and the player. <see cref="AfterDrawing"/> moves
    /// the camera back, so that its controller notices nothing.
    /// </summary>
    protected override void BeforeCulling()
    {
        var position = Transform.Position;
        if (BaseCameraControl.Player is not { } player || !CheckView(TransformHelper.GetChild(childName, player.Transform), ref position))
            return;
        ownPosition = Transform.Position;
        Transform.Position = Maths.MoveTowards(position, player.Transform.Position, moveTowards);
    }

    protected override void AfterDrawing()
    {
        if (ownPosition is { } position)
            Transform.Position = position;
        ownPosition = null;
    }

    /// <summary>
    /// Returns whether an obstacle hides the player from the camera. If so, sets <paramref name="position"/> to the
    /// point nearest to the player at which the view is blocked.
    /// </summary>
    public bool CheckView(Transform? start, ref Vector3 position)
    {
        if (!start.IsAlive() || !lens.IsAlive())
            return false;
        var (eye, nearest) = (Transform.Position, float.PositiveInfinity);
        if (Meets(start, eye, out var hit))
            (nearest, position) = (hit.Distance, hit.Point);

        // Objects nearer than the near plane aren't drawn, so they hide nothing.
        var ahead = Maths.Normalize(start.Position - eye) * lens.NearPlane;
        var half = lens.NearPlane * MathF.Tan(lens.FieldOfView * viewSize * Maths.ToRadians);
        if (type is CollisionCameraType.Horizontal or CollisionCameraType.Cross)
            CheckSides(start, Transform.Right * half * lens.Aspect, ahead, ref nearest, ref position);
        if (type is CollisionCameraType.Vertical or CollisionCameraType.Cross)
            CheckSides(start, Maths.Normalize(Vector3.Cross(ahead, Transform.Right)) * half, ahead, ref nearest, ref position);
        return float.IsFinite(nearest);
    }

    /// <summary>
    /// Looks for obstacles between the player and two opposite edges of the view. If one is nearer than
    /// <paramref name="nearest"/>, stores its distance and position.
    /// </summary>
    private void CheckSides(Transform start, Vector3 side, Vector3 ahead, ref float nearest, ref Vector3 position)
    {
        for (var sign = -1; sign <= 1; sign += 2)
        {
            var offset = side * sign + ahead;
            if (Meets(start, Transform.Position + offset, out var hit) && hit.Distance < nearest)
                (nearest, position) = (Vector3.Distance(start.Position, hit.Point - offset), hit.Point);
        }
    }

    /// <summary>Returns whether an obstacle lies between the player and a point. The player's own objects don't count.</summary>
    private bool Meets(Transform start, Vector3 end, out RayHit hit) =>
        Physics.CastLine(start.Position, end, out hit, layerMask) && hit.Transform.Root != start.Root;
}
