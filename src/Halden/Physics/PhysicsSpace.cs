using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Solver = Jitter2.World;

namespace Halden;

/// <summary>All colliders, bodies and contacts of a world.</summary>
internal sealed partial class PhysicsSpace : IDisposable
{
    private readonly World world;
    private readonly int[] ignored = new int[32];
    private readonly List<Transform> moved = [];
    private Solver? solver;
    private bool warnedOfLost;

    public PhysicsSpace(World world)
    {
        this.world = world;
        Contacts = new ContactTracker(this);
        keepForNearest = KeepForNearest;
        keepForAll = KeepForAll;
        mayMeet = MayMeet;
    }

    public ContactTracker Contacts { get; }

    public ScriptListPool Listeners { get; } = new();

    /// <summary>The shapes found by the last search for nearby colliders. The next search reuses the list.</summary>
    public List<IDynamicTreeProxy> Nearby { get; } = [];

    public bool RaysMeetTriggers { get; set; }

    /// <summary>
    /// Whether a scene is being loaded. Colliders that are placed meanwhile report no contact with each other until one of them moves.
    /// </summary>
    public bool IsLoading { get; private set; } = true;

    public void BeginLoading()
    {
        // Moves during loading cause no contacts, but earlier moves do, so these are handled now. The first frame is an exception: objects
        // that code has built before it count as part of the scene, and cause no contacts either.
        if (world.Frame > 1)
            Sync();
        IsLoading = true;
    }

    public void EndLoading()
    {
        Sync();
        IsLoading = false;
    }

    /// <summary>The 3D solver. Created with the first collider, since most worlds in tests need none.</summary>
    public Solver Solver => solver ??= MakeSolver();

    private Solver MakeSolver()
    {
        var made = new Solver { Gravity = Physics.Gravity, SolveMode = Jitter2.SolveMode.Deterministic, SubstepCount = 2 };
        made.DynamicTree.Filter = MayCollide;
        made.BroadPhaseFilter = new LayerFilter(this);
        return made;
    }

    /// <summary>
    /// Returns whether two shapes can push each other. Two colliders without a <see cref="Body"/> can't, so the solver ignores such pairs.
    /// </summary>
    private static bool MayCollide(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var (first, second) = (((RigidBodyShape)a).RigidBody, ((RigidBodyShape)b).RigidBody);
        return first != second && (first.Tag is Body || second.Tag is Body);
    }

    private sealed class LayerFilter(PhysicsSpace space) : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        {
            var (first, second) = (Collider.Of(a), Collider.Of(b));
            return !first.IsTrigger && !second.IsTrigger && !space.LayersIgnored(first.WorldObject.Layer, second.WorldObject.Layer);
        }
    }

    /// <summary>
    /// Sets whether two layers ignore each other. Makes all colliders search for their contacts again, which is slow but rarely needed.
    /// </summary>
    public void IgnoreLayers(int a, int b, bool ignore)
    {
        if (a is < 0 or > 31 || b is < 0 or > 31 || LayersIgnored(a, b) == ignore)
            return;
        ignored[a] ^= 1 << b;
        if (a != b)
            ignored[b] ^= 1 << a;
        if (solver != null)
            foreach (var proxy in solver.DynamicTree.Proxies)
                Contacts.Recheck(Collider.Of(proxy));
        if (flatSolver != null)
            RefilterFlat();
        foreach (var body in Bodies)
            body.Wake();
    }

    public bool LayersIgnored(int a, int b) => (ignored[a & 31] & 1 << (b & 31)) != 0;

    /// <summary>Makes the transform report its moves, so that physics needn't check all transforms.</summary>
    public void Watch(Transform transform) => transform.ReportTo(moved);

    /// <summary>Updates physics for all transforms that have moved.</summary>
    public void Sync()
    {
        for (var i = 0; i < moved.Count; i++)
        {
            moved[i].Reported = false;
            if (!IsPlace(moved[i].LocalToWorld))
            {
                WarnOfLost(moved[i]);
                continue;
            }
            var components = moved[i].WorldObject.Components;
            for (var j = 0; j < components.Count; j++)
                if (components[j] is IPlaced placed && components[j].Live)
                    placed.Follow();
        }
        moved.Clear();
    }

    /// <summary>Returns whether the solver can handle an object at this place. A single NaN or a huge number would stop the whole solver.</summary>
    public static bool IsPlace(Matrix4x4 place) =>
        float.IsFinite(place.GetDeterminant()) && place.Translation.LengthSquared() < Farthest * Farthest &&
        new Vector3(place.M11, place.M12, place.M13).LengthSquared() + new Vector3(place.M21, place.M22, place.M23).LengthSquared() +
        new Vector3(place.M31, place.M32, place.M33).LengthSquared() < Farthest * Farthest;

    private const float Farthest = 1e7f;

    /// <summary>
    /// Limits a length or mass to values that the solvers can use. Negative values become positive. NaN and values near zero become
    /// <paramref name="least"/>.
    /// </summary>
    public static float Amount(float value, float least = 0.0001f) =>
        MathF.Abs(value) > least ? MathF.Min(MathF.Abs(value), Farthest) : least;

    public static Vector3 Amount(Vector3 size) => new(Amount(size.X), Amount(size.Y), Amount(size.Z));

    /// <summary>Returns the centre of a shape within its object, or zero if it is too far away or not a number.</summary>
    public static Vector3 Middle(Vector3 center) => center.LengthSquared() < Farthest * Farthest ? center : default;

    private void WarnOfLost(Transform transform)
    {
        if (!warnedOfLost)
            EngineLog.Warning($"Physics ignores that \"{transform.Name}\" has moved to {transform.Position}: its position or scale is invalid.");
        warnedOfLost = true;
    }

    public void Step(float seconds)
    {
        Sync();
        StepBodies(seconds);
        StepFlat(seconds);
        Contacts.Step();
    }

    public void Dispose() => solver?.Dispose();
}
