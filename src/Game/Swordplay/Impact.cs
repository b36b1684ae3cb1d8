using System;
using System.Numerics;
using Halden;

/// <summary>
/// Shows that a blow has arrived: freezes the fighters, throws the struck one back, and jolts the camera. Decides nothing about the fight.
/// </summary>
public class Impact : Script
{
    /// <summary>Draws the brush stroke of a cut in the world.</summary>
    public BrushRenderer? slash;
    public ParticleSystem? sparks;

    /// <summary>The component that jolts the camera when a blow hits; null for the one on the main camera.</summary>
    public CameraKick? camera;

    /// <summary>How long both fighters freeze, in seconds: after a scratch (x) and after the heaviest blow (y).</summary>
    public Vector2 hold = new(0.05f, 0.12f);

    /// <summary>Additional time for which both fighters freeze after the blow that ends a fight, in seconds.</summary>
    public float lastHold = 0.12f;

    /// <summary>
    /// How far a fighter is thrown back when he is hit, in metres. An attacker whose blow is blocked is thrown back 0.6 times as far.
    /// </summary>
    public float push = 0.3f;

    /// <summary>Half the length of the brush stroke that shows where a cut has hit, in metres.</summary>
    public float reach = 0.75f;

    /// <summary>
    /// Blows with a weight below this only scratch. Weights are from 0 to 1. A scratch is shown by a
    /// brush stroke of about a third of the usual size, unless it ends the fight.
    /// </summary>
    public const float ScratchWeight = 0.08f;

    private const float ScratchSize = 0.35f;

    private Vector3 from, to;
    private float drawn = 1, width;

    protected override void WhenStarted() => width = slash.Alive()?.Width ?? 0;

    /// <summary>
    /// How long the guarding blade takes to reach the attacker's blade, in seconds. The attacker's blade stands still meanwhile.
    /// </summary>
    private const float CatchTime = 0.04f;

    /// <summary>
    /// How long the attacker is held in place, in seconds. His blade must still be there when the guarding blade
    /// arrives after <see cref="CatchTime"/>, at any frame rate.
    /// </summary>
    private const float StopTime = 0.08f;

    private WorldObject? blocked, blocker;
    private bool sparked = true;
    private Parry parry;

    /// <summary>Shows that a blade has hit: both fighters freeze, and then the struck one is thrown back.</summary>
    /// <param name="angle">The direction of the cut as the camera sees it, in degrees anticlockwise from the right.</param>
    /// <param name="weight">How heavy the blow is, from 0 to 1.</param>
    /// <param name="isLast">Whether this blow ends the fight. Both fighters then freeze for longer.</param>
    public void Hit(WorldObject attacker, WorldObject struck, float angle, float weight = 0.3f, bool isLast = false)
    {
        attacker.InChildren<BladeTrail>()?.Meet();
        var seconds = Maths.Lerp(hold.X, hold.Y, weight) + (isLast ? lastHold : 0);
        Stillness.HoldInCut(attacker, struck, seconds);
        var size = weight < ScratchWeight && !isLast ? ScratchSize : 1;
        Throw(attacker, struck, angle, 1, seconds, shake: size);
        // Draws the stroke between the camera and the body. Inside the body, the stroke would be hidden.
        var middle = Before(struck, Camera.Main?.Transform.Position ?? attacker.Transform.Position, 0.75f);
        var way = OnScreen(angle) * reach * size;
        (from, to, drawn) = (middle - way, middle + way, 0);
        if (!slash.IsAlive())
            return;
        slash.Width = width * size;
        slash.Begin(from);
    }

    /// <summary>Shows a blow without a blade, such as a kick: both fighters freeze, and then the struck one is thrown back.</summary>
    public void Shove(WorldObject attacker, WorldObject struck)
    {
        Stillness.Hold(attacker, hold.X);
        Stillness.Hold(struck, hold.X);
        Throw(attacker, struck, angle: 90, strength: 1, hold.X);
    }

    /// <summary>Shows that a guard has stopped a blow: the attacker is thrown back, and sparks fly as soon as the blades meet.</summary>
    public void Block(WorldObject attacker, WorldObject defender, float angle)
    {
        attacker.InChildren<BladeTrail>()?.Meet();
        Stillness.Hold(attacker, StopTime);
        Throw(defender, attacker, angle + 180, 0.6f, StopTime);
        blocked = attacker;
        blocker = defender;
        sparked = false;
        parry = new Parry(CatchTime, StopTime);
    }

    protected override void LateInFrame()
    {
        // While time stands still, no animation resets the hands, so each frame would turn them further.
        if (Clock.Delta <= 0 || parry.IsOver || !blocked.IsAlive() || !blocker.IsAlive())
            return;
        parry.Turn(blocker, blocked, Clock.Delta);
        if (sparked || !parry.HasCome || !sparks.IsAlive())
            return;
        sparked = true;
        sparks.Transform.Position = Blade.Of(blocked) is { } blade && Blade.Of(blocker) is { } other ? blade.Meets(other) : Before(blocker, blocked.Transform.Position, 0.3f);
        sparks.Emit(34);
    }

    protected override void EveryFrame()
    {
        if (drawn >= 1 || !slash.IsAlive())
            return;
        // Draws the whole stroke within a twentieth of a second. That is about three frames, enough to show the direction of the cut.
        drawn = MathF.Min(1, drawn + Clock.RealDelta / 0.05f);
        slash.DrawTo(Vector3.Lerp(from, to, drawn));
        if (drawn >= 1)
            slash.Lift();
    }

    private void Throw(WorldObject holder, WorldObject thrown, float angle, float strength, float seconds, float shake = 1)
    {
        var way = thrown.Transform.Position - holder.Transform.Position;
        FighterMovement.Push(thrown, Maths.Normalize(way with { Y = 0 }) * push * strength, delay: seconds);
        (camera.Alive() ?? Camera.Main?.WorldObject.Get<CameraKick>())?.Kick(angle, strength * shake);
    }

    /// <summary>Returns a point at the height of a fighter's chest, at a given distance from him towards another place.</summary>
    private static Vector3 Before(WorldObject struck, Vector3 other, float metres)
    {
        var place = struck.Transform.Position;
        var chest = Blade.TrunkOf(struck) is { } trunk ? (trunk.Hilt.Y + trunk.Point.Y) / 2 - place.Y : 1.2f * struck.Transform.WorldScale.Y;
        return place + Maths.Normalize((other - place) with { Y = 0 }) * metres + Vector3.UnitY * chest;
    }

    private static Vector3 OnScreen(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
        return Camera.Main is { } eye ? eye.Transform.Right * cos + eye.Transform.Up * sin : new(cos, sin, 0);
    }
}
