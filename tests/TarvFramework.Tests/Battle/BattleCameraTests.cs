/*
 * Tests where the battle camera looks during a fight and whether it returns to its first view.
 * Start applies a test's camera settings, places the view and begins a battle. The tests then
 * announce targets through the Set methods, let time pass with Wait, and measure the result as a
 * position or as Yaw. Expected angles follow from the view at (0, 2, -10), so moving it would
 * change them.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class BattleCameraTests
{
    /// <summary>Starts a fight with the camera at (0, 2, −10), looking forward.</summary>
    private static ArenaFight Start(Action<BattleCamera> fill)
    {
        var fight = new ArenaFight(project => project
            .With<BattleSystemSettings>(section => section.realTime.cameraControl = BattleControlBlock.Battle)
            .With<BattleSettings>(section =>
            {
                section.camera.type = BattleCameraType.BlockEvents;
                fill(section.camera);
            }));
        // The view is placed before the battle begins, because later checks expect the camera to
        // return to exactly this position.
        View.Position = new(0, 2, -10);
        fight.Begin();
        fight.World.Step(0.02f);
        return fight;
    }

    private static Transform View => Camera.Main!.Transform;

    private static BattleCamera Battle => Tarv.BattleSettings.camera;

    /// <summary>
    /// The turn from straight ahead as a signed angle, so that 340 degrees reads as -20 and can be
    /// compared with limits on both sides.
    /// </summary>
    private static float Yaw => Maths.DeltaAngle(0, View.EulerAngles.Y);

    private static void Wait(ArenaFight fight, float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            fight.World.Step(0.02f);
    }

    [Fact]
    public void TheCameraLooksAtDamageForAWhileAndTurnsBack()
    {
        using var fight = Start(camera => camera.latestDamage = new() { enable = true, time = 1, type = CameraLookAtType.SimpleLook });
        var target = fight.World.Add("Target");
        // The target is 10 units to the right and 10 ahead of the camera, at the same height,
        // which gives a yaw of 45 degrees.
        target.Transform.Position = new(10, 2, 0);
        Battle.SetLatestDamage(null, target);
        // After 0.9 seconds the look of 1 second is still on. After 0.3 more it has ended, and the
        // view must be straight again.
        Wait(fight, 0.9f);
        Assert.Equal(45, Yaw, 1f);
        Wait(fight, 0.3f);
        Assert.Equal(0, Yaw, 0.1f);
    }

    /// <summary>
    /// An attacker and the target belong together, so the camera turns directly from one to the other. Before it
    /// turns to anything else, it returns to its first view.
    /// </summary>
    [Theory]
    [InlineData(true, 45), InlineData(false, 0)]
    public void TheCameraJumpsBackBetweenUnrelatedTargets(bool belongTogether, float yaw)
    {
        using var fight = Start(camera => camera.latestUser = camera.latestDamage = camera.menuUser = new() { enable = true, type = CameraLookAtType.SimpleLook });
        // Keeps the enemy from attacking, which would attract the camera.
        fight.Enemies.Single().AI.RealTimeTimeout = 99;
        var target = fight.World.Add("Target");
        target.Transform.Position = new(10, 2, 0);
        Battle.SetLatestUser(null, target);
        Wait(fight, 1);
        if (belongTogether)
            Battle.SetLatestDamage(null, target);
        else
            Battle.SetMenuUser(null, target);
        // Only one frame passes, so this sees the immediate reaction: still 45 degrees for a
        // related target, or back at 0 before turning to an unrelated one.
        fight.World.Step(0.02f);
        Assert.Equal(yaw, Yaw, 1f);
    }

    [Fact]
    public void ABattleEventHasSoleControlOfTheCameraAndReturnsIt()
    {
        using var fight = Start(camera => camera.rotationSpeed = 90);
        // Releasing the camera when nothing has blocked it must do no harm. While it is blocked,
        // the position set by the event has to stay untouched, and the release restores the view
        // from before.
        Battle.BlockedByAnimation(false);
        Battle.BlockedByAnimation(true);
        View.Position = new(5, 5, 5);
        Wait(fight, 0.5f);
        Assert.Equal(new(5, 5, 5), View.Position);
        Battle.BlockedByAnimation(false);
        fight.World.Step(0.02f);
        Assert.Equal(new(0, 2, -10), View.Position);
    }

    [Fact]
    public void TheCameraCirclesTheArenaWithinItsLimits()
    {
        using var fight = Start(camera =>
        {
            camera.rotationAxis = Vector3.UnitY;
            camera.rotationSpeed = 30;
            camera.limitRotation = true;
            camera.minRotation = new(-90, -20, -90);
            camera.maxRotation = new(90, 20, 90);
        });
        var (least, most) = (0f, 0f);
        for (var i = 0; i < 300; i++)
        {
            // Steps of 0.01, 0.02 and 0.03 seconds alternate, so the limits are tested at an
            // uneven frame rate. In all, 6 seconds at 30 degrees per second make 180 degrees,
            // enough to reach both limits. The longest step turns 0.9 degrees, which is why up to
            // one degree beyond a limit is accepted.
            fight.World.Step(i % 3 * 0.01f + 0.01f);
            least = Math.Min(least, Yaw);
            most = Math.Max(most, Yaw);
        }
        Assert.InRange(most, 20, 21);
        Assert.InRange(least, -21, -20);
        // The camera began 10 units from the origin on the ground plane and must keep that
        // distance while circling.
        Assert.Equal(10, (View.Position with { Y = 0 }).Length(), 0.01f);
    }

    [Fact]
    public void TheCameraTurnsOnlyToTargetsFarFromTheMiddleOfTheView()
    {
        using var fight = Start(camera =>
        {
            camera.selection = new() { enable = true, type = CameraLookAtType.SimpleLook, requirement = new() { useViewport = true } };
            camera.cameraControlTarget = true;
        });
        Assert.Equal(fight.Player.SpawnedObject, Tarv.Control.CameraControlTarget);
        var (near, far) = (fight.World.Add("Near"), fight.World.Add("Far"));
        (near.Transform.Position, far.Transform.Position) = (new(0.5f, 2, 0), new(15, 2, 0));
        Battle.SetSelection(null, near);
        Assert.False(Battle.selection.Target.IsAlive());
        Battle.SetSelection(null, far);
        Assert.Equal(far, Battle.selection.Target);
        // Killing the only enemy ends the fight, and the camera must then let go of both the
        // player and the selected target.
        ArenaFight.Kill(fight.Enemies.Single(), by: fight.Player);
        Wait(fight, 0.2f);
        Assert.Null(Tarv.Control.CameraControlTarget);
        Assert.Null(Battle.selection.Target);
    }
}
