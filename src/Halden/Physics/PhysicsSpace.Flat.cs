using System.Collections.Generic;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;
using FlatWorld = nkast.Aether.Physics2D.Dynamics.World;

namespace Halden;

internal sealed partial class PhysicsSpace
{
    private readonly List<Fixture> flatNear = [];
    private FlatWorld? flatSolver;
    private BroadPhaseQueryCallback? gather;

    /// <summary>The 2D solver. Created with the first 2D collider or body, so that it costs other scenes nothing.</summary>
    public FlatWorld FlatSolver => flatSolver ??= MakeFlatSolver();

    private FlatWorld MakeFlatSolver()
    {
        var made = new FlatWorld(new FlatVector(Physics.Gravity.X, Physics.Gravity.Y));
        made.ContactManager.ContactFilter = (a, b) =>
            !LayersIgnored(((Collider2D)a.Tag).WorldObject.Layer, ((Collider2D)b.Tag).WorldObject.Layer);
        gather = proxy =>
        {
            flatNear.Add(made.ContactManager.BroadPhase.GetProxy(proxy).Fixture);
            return true;
        };
        return made;
    }

    /// <summary>Returns the shapes whose bounding boxes overlap a box. The next search overwrites the list.</summary>
    public List<Fixture> FlatNear(AABB box)
    {
        flatNear.Clear();
        FlatSolver.ContactManager.BroadPhase.Query(gather!, ref box);
        return flatNear;
    }

    public List<RayHit> FlatCastAll(Ray ray, float length, Layers mask)
    {
        var hits = new List<RayHit>();
        if (flatSolver == null || ray.Direction == default)
            return hits;
        Sync();
        mask = RayMask(mask);
        if (FlatRay.From(ray, length) is not { } flat)
        {
            FlatPickAll(ray, length, mask, hits);
            return hits;
        }
        var input = flat.Input;
        flatSolver.ContactManager.BroadPhase.RayCast((ref RayCastInput part, int proxy) =>
        {
            var fixture = flatSolver.ContactManager.BroadPhase.GetProxy(proxy).Fixture;
            var collider = (Collider2D)fixture.Tag;
            if ((RaysMeetTriggers || !collider.IsTrigger) && mask.Has(collider.WorldObject.Layer) && flat.Meets(fixture, out var hit))
                hits.Add(hit);
            return part.MaxFraction;
        }, ref input);
        hits.Sort(NearestFirst);
        return hits;
    }

    /// <summary>Adds all 2D colliders that a ray hits to a list, the nearest first. The ray has to run along the z axis.</summary>
    private void FlatPickAll(Ray ray, float length, Layers mask, List<RayHit> hits)
    {
        var point = new FlatVector(ray.Origin.X, ray.Origin.Y);
        foreach (var fixture in FlatNear(new AABB(point, point)))
            if (fixture.Tag is Collider2D collider && (RaysMeetTriggers || !collider.IsTrigger) && mask.Has(collider.WorldObject.Layer)
                && collider.Meets(ray, out var hit, length))
                hits.Add(hit);
        hits.Sort(NearestFirst);
    }

    private void RefilterFlat()
    {
        foreach (var body in FlatSolver.BodyList)
            foreach (var fixture in body.FixtureList)
            {
                // Changes the group of each shape and restores it. Only after such a change does the solver ask its filter again.
                fixture.CollisionGroup = -1;
                fixture.CollisionGroup = 0;
                Contacts.Recheck((Collider2D)fixture.Tag);
            }
    }

    private void StepFlat(float seconds)
    {
        if (flatSolver == null || !Bodies.Exists(static body => body is Body2D { IsKinematic: false }))
            return;
        foreach (var body in Bodies)
            body.LimitSpeed();
        flatSolver.Step(seconds);
        WriteBack();
    }
}
