using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Base class of particle systems, which draw many small flat images that fly, such as sparks, smoke or falling petals.</summary>
public abstract class ParticleRenderer : Renderer
{
    /// <summary>Number of new particles per second.</summary>
    public float rate = 10;

    /// <summary>Maximum number of particles at a time.</summary>
    public int most = 500;

    /// <summary>Shortest and longest life of a particle, in seconds.</summary>
    public Vector2 lifetime = new(1, 2);

    /// <summary>Lowest and highest speed of a particle at its start, in units per second.</summary>
    public Vector2 speed = new(1, 2);

    /// <summary>
    /// Maximum angle between the object's z axis and the direction of a new particle, in degrees: 0
    /// for a straight jet, 180 for all directions.
    /// </summary>
    public float spread = 25;

    /// <summary>
    /// Size of the box around the object in which particles start, in the object's own units; zero to start at a single point.
    /// </summary>
    public Vector3 room;

    /// <summary>The height of a particle in world units: X when it appears, Y when it disappears.</summary>
    public Vector2 size = new(0.1f, 0.1f);

    /// <summary>
    /// Makes each particle longer along its path. Both ends grow by the distance that the particle flies
    /// in this number of seconds. 0 for no stretching.
    /// </summary>
    public float stretch;

    public Vector3 gravity;

    /// <summary>The share of its speed that a particle loses to the air per second.</summary>
    public float drag;

    /// <summary>How quickly particles stray to the sides, like falling leaves, in units per second.</summary>
    public float flutter;

    /// <summary>
    /// Maximum speed at which a particle turns, in degrees per second. Each particle turns at a random speed, in either direction.
    /// </summary>
    public float spin;

    /// <summary>
    /// Distance from the camera below which a particle fades, so that a petal can't hide a whole figure. At
    /// half this distance it is invisible. 0 for no fading.
    /// </summary>
    public float fadesWithin;
    public Color startColor = Color.White;
    public Color endColor = new(1, 1, 1, 0);

    private readonly List<Particle> living = [];
    // The fixed seed gives the same numbers in each run, so that images can be compared.
    private readonly Random chance = new(1);
    private float waiting;
    private int advanced = -1;

    private struct Particle
    {
        public Vector3 Position, Speed;
        public float Age, Lifetime, Turn, Spin;
    }

    public int Count => living.Count;

    public override Box Bounds
    {
        get
        {
            var (bounds, fastest) = (Box.Around(Transform.Position, room), 0f);
            foreach (var particle in living)
            {
                bounds = bounds.Include(particle.Position);
                fastest = MathF.Max(fastest, particle.Speed.Length());
            }
            var margin = new Vector3(MathF.Max(size.X, size.Y) * Transform.WorldScale.Y + stretch * fastest);
            return new(bounds.Min - margin, bounds.Max + margin);
        }
    }

    internal override bool IsFlat => true;

    private protected abstract bool Emits { get; }

    public void Emit(int count)
    {
        for (var i = 0; i < count && living.Count < most; i++)
            living.Add(Start());
    }

    public void Clear() => living.Clear();

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        living.Clear();
    }

    internal override void Advance(World world)
    {
        if (advanced == world.Frame)
            return;
        advanced = world.Frame;
        var seconds = world.Time.Delta;
        for (var i = living.Count - 1; i >= 0; i--)
        {
            var particle = living[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                living[i] = living[^1];
                living.RemoveAt(living.Count - 1);
                continue;
            }
            particle.Speed = (particle.Speed + gravity * seconds) * MathF.Max(0, 1 - drag * seconds);
            var sway = particle.Turn * Maths.ToRadians * 0.7f + particle.Age * 2.2f;
            particle.Position += (particle.Speed + new Vector3(MathF.Sin(sway), 0, MathF.Cos(sway * 0.8f)) * flutter) * seconds;
            particle.Turn += particle.Spin * seconds;
            living[i] = particle;
        }
        if (!Emits)
            return;
        waiting += rate * seconds;
        Emit((int)waiting);
        // An infinite rate makes "waiting" infinite. Without the 0, it would stay infinite even after the rate has been corrected.
        waiting = float.IsFinite(waiting) ? waiting - (int)waiting : 0;
    }

    internal override void Draw(CameraView view, bool seen)
    {
        var material = MaterialFor(0);
        var scale = Transform.WorldScale.Y;
        foreach (var particle in living)
        {
            var age = particle.Age / particle.Lifetime;
            var half = Maths.Lerp(size.X, size.Y, age) * scale / 2;
            var (sin, cos) = MathF.SinCos(particle.Turn * Maths.ToRadians);
            var up = view.Up * cos + view.Right * sin;
            var right = view.Right * cos - view.Up * sin;
            if (stretch > 0)
            {
                up = Maths.Normalize(particle.Speed);
                right = Maths.Normalize(Vector3.Cross(up, particle.Position - view.Position));
                up *= 1 + stretch * particle.Speed.Length() / MathF.Max(0.001f, half);
            }
            up *= half;
            right *= half;
            var at = particle.Position;
            var color = Color.Lerp(startColor, endColor, age);
            if (fadesWithin > 0)
                color.A *= Maths.Clamp01(Vector3.Distance(at, view.Position) / fadesWithin * 2 - 1);
            var rgba = color.ToRgba();
            view.Quads.Add(
                new() { Position = at - right + up, Uv = new(0, 0), Color = rgba },
                new() { Position = at + right + up, Uv = new(1, 0), Color = rgba },
                new() { Position = at + right - up, Uv = new(1, 1), Color = rgba },
                new() { Position = at - right - up, Uv = new(0, 1), Color = rgba }, material);
        }
    }

    private Particle Start()
    {
        var from = new Vector3(Between(-0.5f, 0.5f), Between(-0.5f, 0.5f), Between(-0.5f, 0.5f)) * room;
        // Spreads the directions evenly over the cone.
        var along = Between(MathF.Cos(Math.Clamp(spread, 0, 180) * Maths.ToRadians), 1);
        var (sin, cos) = MathF.SinCos(Between(0, MathF.Tau));
        var across = MathF.Sqrt(MathF.Max(0, 1 - along * along));
        return new()
        {
            Position = Transform.PointToWorld(from),
            Speed = Transform.DirectionToWorld(new(across * cos, across * sin, along)) * Between(speed.X, speed.Y),
            // A particle with a lifetime of NaN would never disappear. The comparison is false for NaN, so the particle gets the shortest lifetime.
            Lifetime = Between(lifetime.X, lifetime.Y) is > 0.001f and var seconds ? seconds : 0.001f,
            Turn = spin == 0 ? 0 : Between(0, 360),
            Spin = Between(-spin, spin),
        };
    }

    private float Between(float low, float high) => low + (high - low) * chance.NextSingle();
}

/// <summary>Particles that can be played and stopped. After a stop, existing particles stay until the end of their lives.</summary>
public sealed class ParticleSystem : ParticleRenderer
{
    /// <summary>How long particles are emitted after each start, in seconds; 0 for no end.</summary>
    public float duration;

    /// <summary>
    /// Whether the system starts automatically whenever its object becomes active. To keep a new system from starting,
    /// set this to false in the frame in which it is added.
    /// </summary>
    public bool playsAtStart = true;

    private bool plays;

    /// <summary>
    /// Whether the system has just started automatically. Code that sets <see cref="playsAtStart"/> to
    /// false in the same frame cancels this start.
    /// </summary>
    private bool startedItself;
    private float since;

    public override bool HasSwitch => false;

    public bool IsEmitting => plays && (playsAtStart || !startedItself);

    /// <summary>Whether the system still emits particles, or some of its particles are still alive.</summary>
    public bool IsPlaying => IsEmitting || Count > 0;

    private protected override bool Emits => plays;

    public void Play(bool withChildren = true)
    {
        (plays, since) = (true, 0);
        startedItself = false;
        if (withChildren)
            foreach (var system in WorldObject.AllInChildren<ParticleSystem>())
                if (system != this)
                    system.Play(withChildren: false);
    }

    public void Stop(bool withChildren = true)
    {
        plays = false;
        if (withChildren)
            foreach (var system in WorldObject.AllInChildren<ParticleSystem>())
                system.plays = false;
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        plays = false;
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (!playsAtStart)
            return;
        Play(withChildren: false);
        startedItself = true;
    }

    internal override void Advance(World world)
    {
        plays = IsEmitting;
        startedItself = false;
        base.Advance(world);
        since += world.Time.Delta;
        if (duration > 0 && since >= duration)
            plays = false;
    }
}

/// <summary>An older kind of particle system, which can only be switched on and off.</summary>
public sealed class ParticleEmitter : ParticleRenderer
{
    [Stored] private bool emit = true;

    public bool IsEmitting { get => emit; set => emit = value; }

    private protected override bool Emits => emit;
}
