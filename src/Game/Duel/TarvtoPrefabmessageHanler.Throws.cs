using System;
using System.Numerics;
using Halden;

// Throws. While one fighter throws another, their bodies pass through each other.
public partial class TarvtoPrefabmessageHanler
{
    private static readonly int nageId = StateAnimator.Hash("NageIDfloat"), nagerareId = StateAnimator.Hash("NagerareID");

    private const int FlinchLayer = 3, PlayerLayer = 14, EnemyLayer = 15;

    /// <summary>
    /// Distance between the thrower and the place where the other fighter lands, in metres. It leaves room for both swords.
    /// </summary>
    private const float ThrowDistance = 1.9f;

    private bool bodiesPass;

    /// <summary>Throws the fighter whom the player's blade last met, in the direction of the stroke.</summary>
    public void Nage()
    {
        if (!MyAnimator.IsAlive() || !PlayerOBJ.IsAlive() || !(TargetCombatant?.SpawnedObject).IsAlive() || !CameraObj.IsAlive())
            return;
        var thrown = TargetCombatant!.SpawnedObject!;
        var stroke = MyAnimator.GetFloat(atkAngle);
        var id = ThrowID(ThrowAngle(PlayerOBJ.Transform, CameraObj.Transform, stroke));
        var lands = LandsAt(PlayerOBJ.Transform, thrown.Transform, CameraObj.Transform, stroke);
        PlayerOBJ.Transform.LookAt(thrown.Transform.Position);
        thrown.Transform.LookAt(PlayerOBJ.Transform.Position);
        if (!MyAnimator.IsInitialised)
            MyAnimator.Rebind();
        MyAnimator.SetFloat(nageId, id);
        if (thrown.InChildren<StateAnimator>() is { } other)
        {
            other.SetFloat(nagerareId, id);
            other.SetLayerWeight(FlinchLayer, 0);
        }
        SetLookUp(PlayerOBJ, false);
        SetLookUp(thrown, false);
        SwitchBodies(pass: true);
        // Ends any push, so that the thrower stands firm.
        FighterMovement.Push(PlayerOBJ, Vector3.Zero);
        FighterMovement.Push(thrown, lands - thrown.Transform.Position, seconds: 0.42f, delay: 0.14f);
        CallLater(nameof(LookAfter), 0.4f);
        CallLater(nameof(EndThrow), 0.7f);
        CallLater(nameof(RiseTowards), 1.1f);
    }

    /// <summary>Returns where the thrown fighter lands. This is never behind the thrower, because the camera would have to turn round.</summary>
    private static Vector3 LandsAt(Transform thrower, Transform thrown, Transform camera, float stroke)
    {
        var (sin, cos) = MathF.SinCos(stroke * Maths.ToRadians);
        if (sin < -0.3f)
        {
            var place = thrown.Position + Maths.Normalize(camera.Right with { Y = 0 }) * (cos * 0.9f);
            var apart = (place - thrower.Position) with { Y = 0 };
            return place + Maths.Normalize(apart) * MathF.Max(0, ThrowDistance - apart.Length());
        }
        var way = Vector3.Transform(new(cos, 0, MathF.Max(0, sin)), camera.Rotation);
        var (aside, ahead) = (Vector3.Dot(thrower.Right, way), MathF.Max(0.5f, Vector3.Dot(thrower.Forward, way)));
        return thrower.Position + Maths.Normalize((thrower.Right * aside + thrower.Forward * ahead) with { Y = 0 }) * ThrowDistance;
    }

    /// <summary>Lets the thrown fighter turn to his opponent while he gets up.</summary>
    private void RiseTowards() => SetLookUp(TargetCombatant?.SpawnedObject, true);

    /// <summary>Lets the thrower turn to the fighter whom he has thrown, so that his next cut is aimed at that fighter.</summary>
    private void LookAfter() => SetLookUp(PlayerOBJ, true);

    private void EndThrow()
    {
        // If the other fighter lies too near, the thrower steps back from him.
        if ((TargetCombatant?.SpawnedObject).IsAlive() && PlayerOBJ.IsAlive()
            && ThrowDistance - Vector3.Distance(PlayerOBJ.Transform.Position, TargetCombatant!.SpawnedObject!.Transform.Position) is > 0.1f and var missing)
            PlayerOBJ.Get<FightingSteps>()?.Stride(new(0, 0, -missing));
        SwitchBodies(pass: false);
    }

    /// <summary>
    /// Returns the direction from which the player's stroke on the screen comes, as seen by the thrower. In degrees: 0
    /// is in front of him, 90 on his right, 180 behind him.
    /// </summary>
    private static float ThrowAngle(Transform thrower, Transform camera, float stroke)
    {
        var way = StrokeBegins(camera, stroke);
        var ahead = Maths.Normalize(thrower.Forward with { Y = 0 });
        var angle = Maths.Angle(ahead, way);
        return Vector3.Dot(new(ahead.Z, 0, -ahead.X), way) >= 0 ? angle : 360 - angle;
    }

    /// <summary>
    /// Converts a stroke on the screen into the direction in the scene from which the stroke comes. An
    /// upward stroke, for example, comes from the camera.
    /// </summary>
    private static Vector3 StrokeBegins(Transform camera, float stroke)
    {
        var (sin, cos) = MathF.SinCos(stroke * Maths.ToRadians);
        return Vector3.Transform(new(-cos, 0, -sin), camera.Rotation);
    }

    /// <summary>
    /// Returns the direction of a throw as a number from 1 to 8. 1 is straight ahead, and the
    /// others follow clockwise in steps of 45 degrees.
    /// </summary>
    public static int ThrowID(float angle) => (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8 + 1;

    private void SwitchBodies(bool pass) => Physics.IgnoreLayers(PlayerLayer, EnemyLayer, bodiesPass = pass);

    private static void SetLookUp(WorldObject? fighter, bool looks) => fighter.Alive()?.Get<LookUpEnemysCS>().Alive()?.LookUp = looks;
}
