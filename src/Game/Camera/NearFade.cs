using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera, after the scripts that move it: fades people and small objects that are very near the camera or hide the player.
/// </summary>
public class NearFade : Script
{
    /// <summary>The distance from the camera at which an object becomes invisible, in metres.</summary>
    public float gone = 0.6f;

    /// <summary>The distance from the camera beyond which an object is fully visible, in metres.</summary>
    public float whole = 1.7f;

    /// <summary>
    /// Added to the distance from the camera at which an object begins to fade, in metres. Applies only to
    /// objects that hide the player, so that they fade earlier.
    /// </summary>
    public float hiding = 1;

    /// <summary>
    /// An object counts as hiding the player only if it is nearer than this to the line between the camera and him, in metres.
    /// </summary>
    private const float Beside = 0.6f;

    /// <summary>Maximum width of an object that fades, in metres. For a tree, only the trunk counts.</summary>
    private const float Widest = 4;

    /// <summary>
    /// How much of an object stays visible while it hides the player, from 0 to 1. The object doesn't disappear completely, because the
    /// player could then run into something invisible. People without a collider do disappear, except companions.
    /// </summary>
    private const float Veil = 0.2f;

    /// <summary>Minimum opacity of the person whom the player can talk to now, so that both are visible.</summary>
    private const float Host = 0.5f;

    /// <summary>If two positions of the camera are farther apart than this, in metres, they count as different views.</summary>
    internal const float Cut = 1;

    /// <summary>The height of the player's chest above the ground, in metres.</summary>
    private const float Chest = 1.2f;

    /// <summary>Half of the player's width, in metres.</summary>
    private const float Side = 0.3f;

    /// <summary>How much of the player an object has to cover to become as faint as possible, in metres.</summary>
    private const float Covers = 0.2f;

    /// <summary>The width of a person's shoulders, in metres.</summary>
    private const float Shoulders = 0.5f;

    /// <summary>The height of a person, in metres.</summary>
    private const float Height = 1.75f;

    /// <summary>Distance from the camera within which bystanders are hidden during a conversation, in metres.</summary>
    private const float Distracts = 3;

    /// <summary>
    /// Distance from the camera within which bystanders are hidden during a conversation if the edge
    /// of the screen would cut them off, in metres.
    /// </summary>
    private const float Cuts = 8;

    /// <summary>Half the width of a person, including a load on the back, in metres.</summary>
    private const float Half = 0.4f;

    /// <summary>How quickly objects appear and disappear: with a value of 1, it takes a whole second.</summary>
    private const float Haste = 6;

    private readonly List<Thing> things = [];
    private Camera? camera;
    private CollisionCamera? keeper;
    private Vector3 lastEye;

    /// <summary>Where the camera was before an event moved it.</summary>
    private Vector3 ownEye;
    private bool wasFree;

    protected override void WhenStarted()
    {
        (camera, keeper) = (WorldObject.Get<Camera>(), WorldObject.Get<CollisionCamera>());
        ownEye = Transform.Position;
    }

    // Runs late in the frame, when the camera has reached its final position.
    protected override void BeforeCulling()
    {
        if (!keeper.IsAlive() || !Tarv.Initialized)
            return;
        var isFree = Journey.IsPlayerFree;
        // Looks for people again, since a conversation or a fight may have brought or removed some.
        if (things.Count == 0 || isFree != wasFree)
            LookRound();
        wasFree = isFree;
        var eye = Transform.Position;
        var player = Tarv.Game.GetPlayer().Alive()?.Transform.Position ?? eye;
        var haste = Vector3.Distance(eye, lastEye) > Cut ? 1 : Haste * Clock.Delta;
        lastEye = eye;
        if (!Tarv.Control.CameraBlocked)
            ownEye = eye;
        var host = Addressee.FindHost();
        foreach (var thing in things)
        {
            var isFighting = thing.IsFigure && Tarv.Control.InBattle;
            thing.Show(isFighting ? 1 : MathF.Max(thing.Owner == host ? Host : 0, Share(thing, eye, player)), haste);
        }
    }

    /// <summary>Returns how much of an object should be visible, from 0 to 1.</summary>
    private float Share(Thing thing, Vector3 eye, Vector3 player)
    {
        // Hides the companion while an event shows the scene from another place, since he might run through the image.
        if (thing.IsCompanion && Vector3.Distance(eye, ownEye) > Cut)
            return 0;
        var away = thing.Distance(eye);
        if (Tarv.Control.InEvent && away < Cuts && thing.IsBystander && (away < Distracts || IsCut(thing.Middle)))
            return 0;
        var most = Tarv.Control.InEvent && thing.IsFigure ? 1 : Uncovered(thing, eye, player);
        if (away > whole + hiding)
            return most;
        var aside = new Keepout(eye, player, default, 0).Distance(thing.Middle, 0);
        // The companion often comes between the camera and the player when the player turns back, and mustn't vanish each time.
        var early = thing.IsCompanion ? 0 : hiding * Maths.Clamp01(1 - aside / Beside);
        return MathF.Min(most, Maths.Clamp01((away - gone - early) / (whole - gone)));
    }

    /// <summary>Returns how opaque an object can be without hiding the player: 0 is invisible, 1 is solid.</summary>
    private static float Uncovered(Thing thing, Vector3 eye, Vector3 player)
    {
        var chest = player + Chest * Vector3.UnitY;
        if (thing.Distance(eye) > Vector3.Distance(eye, chest))
            return 1;
        var room = float.PositiveInfinity;
        // Leaves out both ends of the line of sight. An object right beside the player doesn't hide him, and one right in front of the
        // camera fades anyway.
        for (var share = 0.1f; share < 0.9f; share += 0.05f)
            room = MathF.Min(room, thing.Distance(Vector3.Lerp(eye, chest, share)) - Side * share);
        return Maths.Lerp(thing.IsSolid || thing.IsCompanion ? Veil : 0, 1, Maths.Clamp01(1 + room / Covers));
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

    /// <summary>
    /// Returns the object, for example a whole person, that fades together with a renderer; null if the renderer never fades.
    /// </summary>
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
        // For a tree, only the trunk counts. Otherwise the whole tree would fade whenever the camera is among its branches.
        if (bounds.Size is not { X: < Widest, Z: < Widest } && owner.WorldObject.Get<CapsuleCollider>() is { } trunk)
            bounds = trunk.Bounds;
        if (bounds.Size is { X: < Widest, Z: < Widest })
            things.Add(new(owner, new(bounds.Min - owner.Position, bounds.Max - owner.Position), renderers));
    }

    /// <summary>An object that fades as a whole.</summary>
    /// <param name="Space">The object's bounds, relative to its position.</param>
    private sealed record Thing(Transform Owner, Box Space, List<MeshRenderer> Renderers)
    {
        /// <summary>How visible somebody must be to be clicked, from 0 to 1.</summary>
        private const float Visible = 0.15f;

        private readonly BaseInteraction? talk = Owner.WorldObject.Get<BaseInteraction>();
        private readonly bool isPasserBy = Owner.WorldObject.Get<PasserBy>().IsAlive();
        private float shown = 1;

        /// <summary>The object's original layer while clicks pass through it; otherwise null.</summary>
        private int? layer;

        /// <summary>The object's own copies of its materials. They are made when the object fades for the first time.</summary>
        private List<Material>? materials;

        /// <summary>The parts of an object between which the player can stand, such as the posts and the roof of a well.</summary>
        private readonly BoxCollider[] parts = FindParts(Owner);

        public bool IsThere => Owner.IsAlive();

        public bool IsFigure { get; } = Owner.WorldObject.Get<StateAnimator>().IsAlive();

        /// <summary>Whether the object has a collider that stops the player.</summary>
        public bool IsSolid { get; } = Owner.WorldObject.InChildren<Collider>().IsAlive();

        public bool IsCompanion { get; } = Owner.WorldObject.InAncestors<Fellow>().IsAlive();

        /// <summary>Whether this is a person who has no part in the current conversation.</summary>
        public bool IsBystander => IsFigure && (isPasserBy || IsCompanion || talk.IsAlive() && !talk.EventStarted);

        public Vector3 Middle => Owner.Position + Space.Center;

        public float Distance(Vector3 eye)
        {
            if (!IsThere)
                return float.PositiveInfinity;
            if (parts.Length < 2)
                return Vector3.Distance(eye, Space.ClosestPoint(eye - Owner.Position) + Owner.Position);
            var (least, own) = (float.PositiveInfinity, Owner.PointToLocal(eye));
            foreach (var part in parts)
                if (part.IsAlive())
                    least = MathF.Min(least, Vector3.Distance(own, Box.Around(part.Center, part.Size).ClosestPoint(own)) * Owner.WorldScale.Y);
            return least;
        }

        private static BoxCollider[] FindParts(Transform owner) => [.. owner.WorldObject.GetAll<BoxCollider>()];

        /// <param name="most">Maximum change of the opacity in this frame.</param>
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

        /// <summary>Sets whether clicks pass through the faded object. People still collide with it, since it may appear again.</summary>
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
