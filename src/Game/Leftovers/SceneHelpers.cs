using System.Numerics;
using Halden;
using TarvFramework;

// Small components that designers attach to objects of a scene.

/// <summary>Attached to a camera: follows a target at a distance and looks at it.</summary>
public class CameraController : Script
{
    public WorldObject? mTarget;

    /// <summary>The camera's position relative to its target, in metres along the axes of the world.</summary>
    public Vector3 mDistance;

    /// <summary>How quickly the camera approaches its target. With 5, it moves at five times the remaining distance per second.</summary>
    public float mSpeed = 5;

    protected override void EveryFrame()
    {
        if (!mTarget.IsAlive())
            return;
        Transform.LookAt(mTarget.Transform.Position);
        Transform.Position += (mTarget.Transform.Position + mDistance - Transform.Position) * (mSpeed * Clock.Delta);
    }
}

/// <summary>Turns its object in the direction in which the camera looks.</summary>
public class CameraFacingBillboard : Script
{
    protected override void LateInFrame()
    {
        if (Camera.Main is { } camera)
            Transform.Rotation = camera.Transform.Rotation;
    }
}

public class DisableCameraOnce : Script
{
    protected override void WhenStarted() => WorldObject.Get<Camera>()?.Enabled = false;
}

/// <summary>Keeps its object where the player is.</summary>
public class FollowTransform : Script
{
    protected override void EveryFrame()
    {
        if (Tarv.Initialized && Tarv.Game.GetPlayer() is { } player && player.IsAlive())
            Transform.Position = player.Transform.Position;
    }
}

/// <summary>Attached to a trigger below the ground: brings back fighters who have fallen through the ground.</summary>
public class HitFloor : Script
{
    protected override void WhenInContact(Contact contact)
    {
        if (contact is not { IsTrigger: true, Phase: ContactPhase.Enter } || !Tarv.Game.GetPlayer().IsAlive())
            return;
        var fallen = contact.OtherObject;
        if (fallen.Tag == "Enemy")
            fallen.Transform.Position = fallen.Transform.Position with { Y = Tarv.Game.GetPlayer()!.Transform.Position.Y + 2 };
        else if (fallen.Tag == "Player")
            fallen.Transform.Position += new Vector3(0, 50, 0);
    }
}

/// <summary>Calls "shake" on its object's scripts when the device is shaken.</summary>
public class DetectShake : Script
{
    /// <summary>Seconds between two measurements. Should equal the length of a physics step, since each step measures once.</summary>
    public float accelerometerUpdateInterval = 1 / 60f;

    /// <summary>
    /// How long the component takes to get used to a new position of the device, in
    /// seconds. Only faster movements count as shaking.
    /// </summary>
    public float lowPassKernelWidthInSeconds = 1;

    /// <summary>
    /// Minimum change of the acceleration that counts as shaking, in multiples of
    /// gravity. The component squares this value when it starts.
    /// </summary>
    public float shakeDetectionThreshold = 2;

    private float share;
    private Vector3 held;

    protected override void WhenStarted()
    {
        share = accelerometerUpdateInterval / lowPassKernelWidthInSeconds;
        shakeDetectionThreshold *= shakeDetectionThreshold;
        held = Input.Acceleration;
    }

    protected override void EveryPhysicsStep()
    {
        held = Maths.Lerp(held, Input.Acceleration, share);
        if ((Input.Acceleration - held).LengthSquared() >= shakeDetectionThreshold)
            WorldObject.Send("shake");
    }
}

/// <summary>Holds the bosses of levels 1 to 10. <see cref="ActivateBoss"/> activates the boss of one level.</summary>
public class BossBattleEventManager : Script
{
    public WorldObject? Lv1Boss, Lv2Boss, Lv3Boss, Lv4Boss, Lv5Boss, Lv6Boss, Lv7Boss, Lv8Boss, Lv9Boss, Lv10Boss;

    public void ActivateBoss(int BossLevel)
    {
        var boss = BossLevel switch
        {
            1 => Lv1Boss,
            2 => Lv2Boss,
            3 => Lv3Boss,
            4 => Lv4Boss,
            5 => Lv5Boss,
            6 => Lv6Boss,
            7 => Lv7Boss,
            8 => Lv8Boss,
            9 => Lv9Boss,
            10 => Lv10Boss,
            _ => null,
        };
        boss.Alive()?.Active = true;
    }

    public void DestroyThis(WorldObject EventBoss) => HaldenWrapper.Destroy(EventBoss);

    /// <summary>Returns whether the player is the only combatant who is left.</summary>
    public bool IsEnemyZero() => Tarv.Game.Combatants.GetAll().Count == 1;
}

/// <summary>Does nothing. Kept for scenes that contain it.</summary>
public class ColliderNameCheck : Script;

public enum MouseAxis { x = 0, y = 1 }

public static class Helper
{
    public static float GetMouseAxis(MouseAxis axis) => axis switch
    {
        MouseAxis.x => Input.Axis("Mouse X"),
        MouseAxis.y => Input.Axis("Mouse Y"),
        _ => 0,
    };
}
