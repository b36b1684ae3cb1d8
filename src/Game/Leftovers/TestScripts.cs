using System.Numerics;
using Halden;

/// <summary>Does the same as its base class, which shows the frame rate. Only exists because the stages' scenes use this name.</summary>
public class FpsDisplay : FrameRate;

/// <summary>Lets the player fly about with the movement keys.</summary>
public class FPSFlyerMouse : Script
{
    public float speed = 6;

    protected override void EveryPhysicsStep()
    {
        var way = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical"));
        WorldObject.Get<CharacterMover>()?.Move(Transform.DirectionToWorld(way) * speed * Clock.Delta);
    }
}

/// <summary>Pushes a physical body about with the movement keys.</summary>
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

/// <summary>Moves its object again and again until <see cref="tweenOverride"/> is set.</summary>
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

/// <summary>Attached to an object that stays when the scene changes. Other scripts find it through <see cref="Instance"/>.</summary>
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

/// <summary>Attached to a splash screen: loads the main menu immediately.</summary>
public class StartSplash : Script
{
    protected override void WhenStarted() => Scenes.Load("mainMenu");
}

public static class Util
{
    /// <summary>Shakes an object up and down for 0.4 seconds.</summary>
    public static void shake(WorldObject obj) => Tweens.Shake(obj.Transform, new(0, 10, 0), 0.4f);

    /// <summary>
    /// Returns the point on the plane z = 0 that the camera shows at a point on the screen, or the origin if there is no camera.
    /// </summary>
    /// <param name="locky">Whether to replace the height of <paramref name="screenPos"/> by the height at which
    /// the dragged object appears on the screen.</param>
    /// <param name="lockx">Whether to use the dragged object's horizontal position on the screen, instead
    /// of that of <paramref name="screenPos"/>.</param>
    public static Vector3 GetWorldPos(Vector2 screenPos, WorldObject dragobject, bool locky, bool lockx)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var dragged = camera.WorldToScreen(dragobject.Transform.Position);
        var ray = camera.ScreenPointToRay(new(lockx ? dragged.X : screenPos.X, locky ? dragged.Y : screenPos.Y));
        return ray.Direction.Z == 0 ? ray.Origin with { Z = 0 } : ray.Origin - ray.Direction * (ray.Origin.Z / ray.Direction.Z);
    }
}
