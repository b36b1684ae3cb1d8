using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera where the player walks, after whatever moves it. People and small things that no wall keeps
/// out of its way fade when it comes close to them. They would fill the screen and hide the player. In talks people also
/// fade whom the screen's edge would cut, such as the companion.
/// </summary>
public class NearFade : Script
{
    /// <summary>Metres between the camera and a thing: up to the first it can't be seen, from the second on it is whole.</summary>
    public float gone = 0.6f, whole = 1.7f;

    /// <summary>Metres added to both for what stands right before the player.</summary>
    public float hiding = 1;

    /// <summary>Metres from the line of sight to the player where a thing hides nothing any more.</summary>
    private const float Beside = 0.6f;

    /// <summary>Metres across. The camera may stand in the branches of a tree, which is wider.</summary>
    private const float Widest = 2.5f;

    /// <summary>Metres across somebody's shoulders, and from the ground to the top of the head.</summary>
    private const float Shoulders = 0.5f, Height = 1.75f;

    /// <summary>Metres from the camera up to which somebody at the screen's edge draws the eye from a talk, and half of somebody's width.</summary>
    private const float Distracts = 3, Half = 0.4f;

    /// <summary>How much of a thing may appear or vanish within a second; 1 is all of it.</summary>
    private const float Haste = 6;

    private readonly List<Thing> things = [];
    private Camera? camera;
    private CollisionCamera? keeper;
    private bool wasFree;

    protected override void WhenStarted() => (camera, keeper) = (WorldObject.Get<Camera>(), WorldObject.Get<CollisionCamera>());

    // Only now does the camera stand where it takes the picture from.
    protected override void BeforeCulling()
    {
        if (!keeper.IsAlive() || !Tarv.Initialized)
            return;
        var isFree = Rest.IsFree;
        // Talks and fights may have brought somebody, or taken somebody away.
        if (things.Count == 0 || isFree && !wasFree)
            LookRound();
        wasFree = isFree;
        var eye = Transform.Position;
        var player = Tarv.Game.GetPlayer().Alive()?.Transform.Position ?? eye;
        foreach (var thing in things)
            thing.Show(Tarv.Control.InBattle ? 1 : Share(thing, eye, player));
    }

    /// <summary>Returns how much of a thing is to be seen, from 0 to 1.</summary>
    private float Share(Thing thing, Vector3 eye, Vector3 player)
    {
        var away = thing.Distance(eye);
        if (Tarv.Control.InEvent && away < Distracts && thing.IsFigure && IsCut(thing.Middle))
            return 0;
        if (away > whole + hiding)
            return 1;
        var aside = new Keepout(eye, player, default, 0).Distance(thing.Middle, 0);
        return Maths.Clamp01((away - gone - hiding * Maths.Clamp01(1 - aside / Beside)) / (whole - gone));
    }

    private bool IsCut(Vector3 middle)
    {
        if (!camera.IsAlive())
            return false;
        var (left, right) = (camera.WorldToViewport(middle - Transform.Right * Half).X, camera.WorldToViewport(middle + Transform.Right * Half).X);
        return left < 0 || right > 1;
    }

    private void LookRound()
    {
        things.RemoveAll(static thing => !thing.IsThere);
        foreach (var renderer in World.Current.FindAll<MeshRenderer>())
            if (FindOwner(renderer) is { } owner && !things.Exists(thing => thing.Owner == owner))
                Add(owner);
    }

    /// <summary>Returns the topmost object of what a renderer belongs to, or null if the camera never comes close to it.</summary>
    private Transform? FindOwner(MeshRenderer renderer)
    {
        if (renderer.WorldObject.InAncestors<StateAnimator>().Alive() is { } figure)
            return figure.WorldObject.Tag == "Player" ? null : figure.Transform;
        for (var at = renderer.Transform; at != null; at = at.Parent)
            if (at.WorldObject.Layer == Wanderer.Borders)
                return at;
        return null;
    }

    private void Add(Transform owner)
    {
        var renderers = owner.WorldObject.AllInChildren<MeshRenderer>();
        if (owner.WorldObject.Get<StateAnimator>().IsAlive())
        {
            things.Add(new(owner, Box.Around(new(0, Height / 2, 0), new(Shoulders, Height, Shoulders)), renderers));
            return;
        }
        var bounds = renderers[0].Bounds;
        foreach (var renderer in renderers)
            bounds = bounds.Include(renderer.Bounds);
        if (bounds.Size is { X: < Widest, Z: < Widest })
            things.Add(new(owner, new(bounds.Min - owner.Position, bounds.Max - owner.Position), renderers));
    }

    /// <summary>Something that fades as a whole.</summary>
    /// <param name="Space">The space that it fills, from its own place on.</param>
    private sealed record Thing(Transform Owner, Box Space, List<MeshRenderer> Renderers)
    {
        private float shown = 1;

        /// <summary>Copies that nobody shares, made when it first fades.</summary>
        private List<Material>? materials;

        public bool IsThere => Owner.IsAlive();

        public bool IsFigure { get; } = Owner.WorldObject.Get<StateAnimator>().IsAlive();

        public Vector3 Middle => Owner.Position + Space.Center;

        public float Distance(Vector3 eye) => IsThere ? Vector3.Distance(eye, Space.ClosestPoint(eye - Owner.Position) + Owner.Position) : float.PositiveInfinity;

        public void Show(float share)
        {
            if (share == shown)
                return;
            shown = share = Maths.MoveTowards(shown, share, Haste * Clock.Delta);
            foreach (var material in materials ??= FindMaterials())
                material.MainColor = material.MainColor.WithAlpha(share);
        }

        private List<Material> FindMaterials()
        {
            var found = new List<Material>();
            foreach (var renderer in Renderers)
                if (renderer.IsAlive())
                    foreach (var material in renderer.Materials)
                        if (material.IsAlive())
                            found.Add(material);
            return found;
        }
    }
}
