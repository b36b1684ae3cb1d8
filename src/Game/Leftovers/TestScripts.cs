using System.Numerics;
using Halden;

/// <summary>The same reading under the name that stage scenes use.</summary>
public class FpsDisplay : FrameRate;

/// <summary>Flies about with the axes.</summary>
public class FPSFlyerMouse : Script
{
    public float speed = 6;

    protected override void EveryPhysicsStep()
    {
        var way = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical"));
        WorldObject.Get<CharacterMover>()?.Move(Transform.DirectionToWorld(way) * speed * Clock.Delta);
    }
}

/// <summary>Flies about with the axes and has weight.</summary>
public class FPSFlyerMousePhysics : Script
{
    public float fwdForce = 6;
    public float sideForce = 6;

    protected override void EveryPhysicsStep()
    {
        if (WorldObject.Get<Body>() is not { } body)
            return;
        body.AddForce(Transform.Forward * fwdForce * Input.Axis("Vertical"));
        body.AddForce(Transform.Right * sideForce * Input.Axis("Horizontal"));
    }
}

/// <summary>Moves its object over and over until it is told to stop.</summary>
public class TempTestingCancel : Script
{
    public bool isTweening;
    public bool tweenOverride;

    protected override void WhenStarted() =>
        Tweens.Move(Transform, Transform.Position + new Vector3(3), 2).Repeat();

    protected override void EveryFrame()
    {
        if (tweenOverride)
            Tweens.Cancel(WorldObject);
        isTweening = Tweens.IsTweening(WorldObject);
    }
}

/// <summary>The one manager of a scene; it outlives the others.</summary>
public class ManagerSingleton : Script
{
    private static readonly PerWorld<ManagerSingleton> single = new();

    public static ManagerSingleton? Instance => single.Value;

    protected override void WhenCreated()
    {
        single.Value = this;
        WorldObject.KeepAcrossLoads();
    }
}

/// <summary>Leads from a splash screen to the title.</summary>
public class StartSplash : Script
{
    protected override void WhenStarted() => Scenes.Load("mainMenu");
}

public static class Util
{
    /// <summary>Lets an object jump up and down for a moment.</summary>
    public static void shake(WorldObject obj) => Tweens.Shake(obj.Transform, new(0, 10, 0), 0.4f);

    /// <summary>The point of the plane z = 0 under a point of the screen.</summary>
    /// <param name="locky">The dragged object keeps its height on the screen.</param>
    /// <param name="lockx">The dragged object keeps its place from left to right.</param>
    public static Vector3 GetWorldPos(Vector2 screenPos, WorldObject dragobject, bool locky, bool lockx)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var dragged = camera.WorldToScreen(dragobject.Transform.Position);
        var ray = camera.ScreenPointToRay(new(lockx ? dragged.X : screenPos.X, locky ? dragged.Y : screenPos.Y));
        return ray.Direction.Z == 0 ? ray.Origin with { Z = 0 } : ray.Origin - ray.Direction * (ray.Origin.Z / ray.Direction.Z);
    }
}
