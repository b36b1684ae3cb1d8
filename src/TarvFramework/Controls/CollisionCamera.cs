using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the lines that look for obstacles go: to the centre, also to the sides, above and below, or to all.</summary>
public enum CollisionCameraType { Center = 0, Horizontal = 1, Vertical = 2, Cross = 3 }

public class CollisionCameraSettings : BaseData
{
    // CollisionCamera gets what it has by the same name, and reads it there.

    public bool enable;
    public CollisionCameraType type;

    /// <summary>The layers whose objects can hide the player; the camera comes before them.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>How far before such an object the camera goes, in units; negative is behind it.</summary>
    public float moveTowards;

    /// <summary>How much of the picture must be free of them, from 0 to 1.</summary>
    public float viewSize = 0.5f;

    /// <summary>The path of the player's child that must be seen, like "Body/Head".</summary>
    public string childName = "";

    public void Add(WorldObject? camera)
    {
        if (enable && camera.IsAlive() && !camera.Get<CollisionCamera>().IsAlive())
            Tarv.Core.TypeHandler.CopyFields(this, camera.Add<CollisionCamera>());
    }
}

/// <summary>Shows each picture from before the obstacle that hides the player. Its settings have the meanings of <see cref="CollisionCameraSettings"/>.</summary>
public class CollisionCamera : Script
{
    public CollisionCameraType type;
    public Layers layerMask = Layers.All;
    public float moveTowards;
    public float viewSize = 0.5f;
    public string childName = "";

    private Camera? lens;

    /// <summary>Where the camera goes back to after the picture; none while nothing holds it off its place.</summary>
    public Vector3? OwnPosition { get; private set; }

    protected override void WhenStarted()
    {
        lens = WorldObject.Get<Camera>();
        if (!lens.IsAlive())
            Destroy(this);
    }

    /// <summary>For this picture alone: whatever moves the camera goes on from its own place.</summary>
    protected override void BeforeCulling()
    {
        var position = Transform.Position;
        if (BaseCameraControl.Player is not { } player || !CheckView(TransformHelper.GetChild(childName, player.Transform), ref position))
            return;
        OwnPosition = Transform.Position;
        Transform.Position = Maths.MoveTowards(position, player.Transform.Position, moveTowards);
    }

    protected override void AfterDrawing()
    {
        if (OwnPosition is { } position)
            Transform.Position = position;
        OwnPosition = null;
    }

    /// <summary>True when something is in the way; the position is then before it.</summary>
    public bool CheckView(Transform? start, ref Vector3 position)
    {
        if (!start.IsAlive() || !lens.IsAlive())
            return false;
        var (eye, nearest) = (Transform.Position, float.PositiveInfinity);
        if (Meets(start, eye, out var hit))
            (nearest, position) = (hit.Distance, hit.Point);

        // What is nearer than that isn't drawn, and hides nothing.
        var ahead = Maths.Normalize(start.Position - eye) * lens.NearPlane;
        var half = lens.NearPlane * MathF.Tan(lens.FieldOfView * viewSize * Maths.ToRadians);
        if (type is CollisionCameraType.Horizontal or CollisionCameraType.Cross)
            CheckSides(start, Transform.Right * half * lens.Aspect, ahead, ref nearest, ref position);
        if (type is CollisionCameraType.Vertical or CollisionCameraType.Cross)
            CheckSides(start, Maths.Normalize(Vector3.Cross(ahead, Transform.Right)) * half, ahead, ref nearest, ref position);
        return float.IsFinite(nearest);
    }

    /// <summary>Looks past the middle of the view, first to one side and then to the other.</summary>
    private void CheckSides(Transform start, Vector3 side, Vector3 ahead, ref float nearest, ref Vector3 position)
    {
        for (var sign = -1; sign <= 1; sign += 2)
        {
            var offset = side * sign + ahead;
            if (Meets(start, Transform.Position + offset, out var hit) && hit.Distance < nearest)
                (nearest, position) = (Vector3.Distance(start.Position, hit.Point - offset), hit.Point);
        }
    }

    /// <summary>What belongs to the player never hides him.</summary>
    private bool Meets(Transform start, Vector3 end, out RayHit hit) =>
        Physics.CastLine(start.Position, end, out hit, layerMask) && hit.Transform.Root != start.Root;
}
