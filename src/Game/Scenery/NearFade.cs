using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera where the player walks, after the scripts that move it. Fades people and small things when the
/// camera comes close to them or when they hide the player. During a talk, it hides people who have no part in it and would
/// draw the eye. The companion is hidden in every view that an event has chosen.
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
    private const float Widest = 4;

    /// <summary>
    /// How much is left of what hides the player, who still can't walk through it, and can click on people. Nothing is left of somebody
    /// who has no body to bump into: his outlines alone fill a quarter of the screen.
    /// </summary>
    private const float Veil = 0.2f;

    /// <summary>Metres between two frames beyond which the camera has cut to another view.</summary>
    private const float Cut = 1;

    /// <summary>Metres above the ground to the player's chest, and from there to his sides.</summary>
    private const float Chest = 1.2f, Side = 0.3f;

    /// <summary>How much of the player's side a thing covers when it is as faint as it gets, in metres.</summary>
    private const float Covers = 0.2f;

    /// <summary>Metres across somebody's shoulders, and from the ground to the top of the head.</summary>
    private const float Shoulders = 0.5f, Height = 1.75f;

    /// <summary>Metres from the camera up to which somebody draws the eye from others' talk, and up to which the screen's edge must not cut him.</summary>
    private const float Distracts = 3, Cuts = 8;

    /// <summary>Metres from somebody's middle to what he carries on his back.</summary>
    private const float Half = 0.4f;

    /// <summary>How much of a thing may appear or vanish within a second; 1 is all of it.</summary>
    private const float Haste = 6;

    private readonly List<Thing> things = [];
    private Camera? camera;
    private CollisionCamera? keeper;
    private Vector3 lastEye;

    /// <summary>Where the camera stood before an event took it.</summary>
    private Vector3 ownEye;
    private bool wasFree;

    protected override void WhenStarted()
    {
        (camera, keeper) = (WorldObject.Get<Camera>(), WorldObject.Get<CollisionCamera>());
        ownEye = Transform.Position;
    }

    // Only now does the camera stand where it takes the picture from.
    protected override void BeforeCulling()
    {
        if (!keeper.IsAlive() || !Tarv.Initialized)
            return;
        var isFree = Rest.IsFree;
        // Talks and fights may have brought somebody, or taken somebody away.
        if (things.Count == 0 || isFree != wasFree)
            LookRound();
        wasFree = isFree;
        var eye = Transform.Position;
        var player = Tarv.Game.GetPlayer().Alive()?.Transform.Position ?? eye;
        var haste = Vector3.Distance(eye, lastEye) > Cut ? 1 : Haste * Clock.Delta;
        lastEye = eye;
        if (!Tarv.Control.CameraBlocked)
            ownEye = eye;
        foreach (var thing in things)
            thing.Show(Tarv.Control.InBattle ? 1 : Share(thing, eye, player), haste);
    }

    /// <summary>Returns how much of a thing is to be seen, from 0 to 1.</summary>
    private float Share(Thing thing, Vector3 eye, Vector3 player)
    {
        // The companion would run across the view, or stand behind the player. Once the camera is back, he is seen even during the event.
        if (thing.IsCompanion && Vector3.Distance(eye, ownEye) > Cut)
            return 0;
        var away = thing.Distance(eye);
        if (Tarv.Control.InEvent && away < Cuts && thing.IsBystander && (away < Distracts || IsCut(thing.Middle)))
            return 0;
        var most = Tarv.Control.InEvent && thing.IsFigure ? 1 : Uncovered(thing, eye, player);
        if (away > whole + hiding)
            return most;
        var aside = new Keepout(eye, player, default, 0).Distance(thing.Middle, 0);
        return MathF.Min(most, Maths.Clamp01((away - gone - hiding * Maths.Clamp01(1 - aside / Beside)) / (whole - gone)));
    }

    /// <summary>Returns how much of a thing may be seen so that the player is seen behind it.</summary>
    private static float Uncovered(Thing thing, Vector3 eye, Vector3 player)
    {
        var chest = player + Chest * Vector3.UnitY;
        if (thing.Distance(eye) > Vector3.Distance(eye, chest))
            return 1;
        var room = float.PositiveInfinity;
        // A thing right beside the player doesn't hide him.
        for (var share = 0.1f; share < 0.9f; share += 0.05f)
            room = MathF.Min(room, thing.Distance(Vector3.Lerp(eye, chest, share)) - Side * share);
        return Maths.Lerp(thing.IsSolid ? Veil : 0, 1, Maths.Clamp01(1 + room / Covers));
    }

    private bool IsCut(Vector3 middle)
    {
        if (!camera.IsAlive())
            return false;
        var (left, right) = (camera.WorldToViewport(middle - Transform.Right * Half).X, camera.WorldToViewport(middle + Transform.Right * Half).X);
        return left < 0 || right > 1;
    }

    protected override void WhenDisabled()
    {
        foreach (var thing in things)
            thing.Restore();
        things.Clear();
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
        /// <summary>How much of somebody must be seen for clicks to meet him.</summary>
        private const float Visible = 0.15f;

        private readonly BaseInteraction? talk = Owner.WorldObject.Get<BaseInteraction>();
        private readonly bool isPasserBy = Owner.WorldObject.Get<PasserBy>().IsAlive();
        private float shown = 1;

        /// <summary>The owner's layer while clicks pass through him; otherwise null.</summary>
        private int? layer;

        /// <summary>Copies that nobody shares, made when it first fades.</summary>
        private List<Material>? materials;

        public bool IsThere => Owner.IsAlive();

        public bool IsFigure { get; } = Owner.WorldObject.Get<StateAnimator>().IsAlive();

        /// <summary>Whether the player bumps into it.</summary>
        public bool IsSolid { get; } = Owner.WorldObject.InChildren<Collider>().IsAlive();

        public bool IsCompanion { get; } = Owner.WorldObject.InAncestors<Fellow>().IsAlive();

        /// <summary>Whether it is somebody who has no part in the talk that goes on.</summary>
        public bool IsBystander => IsFigure && (isPasserBy || IsCompanion || talk.IsAlive() && !talk.EventStarted);

        public Vector3 Middle => Owner.Position + Space.Center;

        public float Distance(Vector3 eye) => IsThere ? Vector3.Distance(eye, Space.ClosestPoint(eye - Owner.Position) + Owner.Position) : float.PositiveInfinity;

        /// <param name="most">How much of it may appear or vanish now.</param>
        public void Show(float share, float most)
        {
            if (share != shown && IsThere)
                Set(Maths.MoveTowards(shown, share, most));
        }

        public void Restore()
        {
            if (shown != 1 && IsThere)
                Set(1);
        }

        private void Set(float share)
        {
            shown = share;
            foreach (var material in materials ??= FindMaterials())
                if (material.IsAlive())
                    material.MainColor = material.MainColor.WithAlpha(share);
            LetClicksPass(share < Visible);
        }

        /// <summary>Rays pass through the layer of unseen things, and bodies don't: the player can't get to where somebody will appear again.</summary>
        private void LetClicksPass(bool pass)
        {
            if (pass == layer.HasValue)
                return;
            var before = Owner.WorldObject.Layer;
            Owner.WorldObject.Layer = layer ?? Wanderer.Borders;
            layer = pass ? before : null;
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
