using System;
using System.Numerics;
using Halden;

/// <summary>
/// What a blow does to the eye: both fighters hold for a moment, the struck one is thrown back, the picture jumps along
/// the cut, and a slash of the brush or sparks show where the blade arrived. It decides nothing; who fights calls it.
/// </summary>
public class Impact : Script
{
    /// <summary>Draws the slashes in the world.</summary>
    public BrushRenderer? slash;
    public ParticleSystem? sparks;

    /// <summary>None: the main camera's.</summary>
    public CameraKick? camera;

    /// <summary>Seconds for which both stand still: after a scratch, and after the heaviest blow.</summary>
    public Vector2 hold = new(0.05f, 0.12f);

    /// <summary>Seconds more for the blow that ends a fight.</summary>
    public float lastHold = 0.12f;

    /// <summary>Metres by which the struck one is thrown back.</summary>
    public float push = 0.3f;

    /// <summary>Half the length of the slash, in metres.</summary>
    public float reach = 0.75f;

    /// <summary>Below this weight a blow only scratches, and leaves a line of a third of that.</summary>
    public const float Light = 0.08f;

    private const float Scratch = 0.35f;

    private Vector3 from, to;
    private float drawn = 1, width;

    protected override void WhenStarted() => width = slash.Alive()?.Width ?? 0;

    /// <summary>Seconds until the catching blade stands where the other one has stopped.</summary>
    private const float CatchTime = 0.04f;

    /// <summary>Seconds for which the other one is held: he is still there when it comes, whatever the frame rate.</summary>
    private const float StopTime = 0.08f;

    private WorldObject? blocked, blocker;
    private bool sparked = true;
    private Parry parry;

    /// <param name="angle">Of the cut, in degrees upwards from the right, as the camera sees it.</param>
    /// <param name="weight">Of the blow, from 0 to 1.</param>
    public void Hit(WorldObject attacker, WorldObject struck, float angle, float weight = 0.3f, bool isLast = false)
    {
        attacker.InChildren<BladeTrail>()?.Meet();
        var seconds = Maths.Lerp(hold.X, hold.Y, weight) + (isLast ? lastHold : 0);
        Stillness.HoldInCut(attacker, struck, seconds);
        var size = weight < Light && !isLast ? Scratch : 1;
        Throw(attacker, struck, angle, 1, seconds, shake: size);
        // Whoever is seen from behind would hide it with his own body.
        var middle = Before(struck, Camera.Main?.Transform.Position ?? attacker.Transform.Position, 0.45f);
        var way = OnScreen(angle) * reach * size;
        (from, to, drawn) = (middle - way, middle + way, 0);
        if (!slash.IsAlive())
            return;
        slash.Width = width * size;
        slash.Begin(from);
    }

    /// <summary>Without a blade: nothing bleeds, but both feel it.</summary>
    public void Shove(WorldObject attacker, WorldObject struck)
    {
        Stillness.Hold(attacker, hold.X);
        Stillness.Hold(struck, hold.X);
        Throw(attacker, struck, angle: 90, strength: 1, hold.X);
    }

    /// <summary>Blade meets blade: sparks instead of a slash, and the attacker gives way. Who catches it is still on his way there.</summary>
    public void Block(WorldObject attacker, WorldObject defender, float angle)
    {
        attacker.InChildren<BladeTrail>()?.Meet();
        Stillness.Hold(attacker, StopTime);
        Throw(defender, attacker, angle + 180, 0.6f, StopTime);
        (blocked, blocker, sparked, parry) = (attacker, defender, false, new Parry(CatchTime, StopTime));
    }

    protected override void LateInFrame()
    {
        if (parry.IsOver || !blocked.IsAlive() || !blocker.IsAlive())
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
        // Three frames are enough to see which way it went.
        drawn = MathF.Min(1, drawn + Clock.RealDelta / 0.05f);
        slash.DrawTo(Vector3.Lerp(from, to, drawn));
        if (drawn >= 1)
            slash.Lift();
    }

    private void Throw(WorldObject holder, WorldObject thrown, float angle, float strength, float seconds, float shake = 1)
    {
        var way = thrown.Transform.Position - holder.Transform.Position;
        Push.Away(thrown, Maths.Normalize(way with { Y = 0 }) * push * strength, delay: seconds);
        (camera.Alive() ?? Camera.Main?.WorldObject.Get<CameraKick>())?.Kick(angle, strength * shake);
    }

    /// <summary>At the height of the chest, a little before it for whoever stands there, however far away.</summary>
    private static Vector3 Before(WorldObject struck, Vector3 other, float metres)
    {
        var place = struck.Transform.Position;
        return place + Maths.Normalize((other - place) with { Y = 0 }) * metres + Vector3.UnitY * 1.2f * struck.Transform.WorldScale.Y;
    }

    private static Vector3 OnScreen(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
        return Camera.Main is { } eye ? eye.Transform.Right * cos + eye.Transform.Up * sin : new(cos, sin, 0);
    }
}
