using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>A person or a small object that <see cref="NearFade"/> fades as a whole.</summary>
internal sealed class FadingThing
{
    /// <summary>The width of a person's shoulders and the height of a person, in metres.</summary>
    private const float Shoulders = 0.5f, Height = 1.75f;

    /// <summary>Maximum width of an object that fades, in metres. For a tree, only the trunk counts.</summary>
    private const float Widest = 4;

    /// <summary>How visible somebody must be to be clicked, from 0 to 1.</summary>
    private const float Visible = 0.15f;

    /// <summary>The object's bounds, relative to its position.</summary>
    private readonly Box space;

    /// <summary>The parts of an object between which the player can stand, such as the posts and the roof of a well.</summary>
    private readonly BoxCollider[] parts;

    private readonly MeshOpacity opacity;
    private readonly BaseInteraction? talk;
    private readonly bool isPasserBy;

    /// <summary>The object's original layer while clicks pass through it; otherwise null.</summary>
    private int? layer;

    private FadingThing(Transform owner, Box space, List<MeshRenderer> renderers)
    {
        (Owner, this.space, opacity) = (owner, space, new(renderers));
        parts = [.. owner.WorldObject.GetAll<BoxCollider>()];
        talk = owner.WorldObject.Get<BaseInteraction>();
        isPasserBy = owner.WorldObject.Get<PasserBy>().IsAlive();
        IsFigure = owner.WorldObject.Get<StateAnimator>().IsAlive();
        IsSolid = owner.WorldObject.InChildren<Collider>().IsAlive();
        IsCompanion = owner.WorldObject.InAncestors<Fellow>().IsAlive();
    }

    /// <summary>
    /// Returns the object, for example a whole person, that fades together with a renderer; null if the renderer never fades.
    /// </summary>
    public static Transform? FindOwner(MeshRenderer renderer)
    {
        if (renderer.WorldObject.InAncestors<StateAnimator>().Alive() is { } figure)
            return figure.WorldObject.Tag == "Player" ? null : figure.Transform;
        for (var at = renderer.Transform; at != null; at = at.Parent)
            if (at.WorldObject.Layer == Wanderer.Borders)
                return at;
        return null;
    }

    /// <summary>Returns null if the object is too large to fade.</summary>
    public static FadingThing? Create(Transform owner)
    {
        var renderers = owner.WorldObject.AllInChildren<MeshRenderer>();
        if (owner.WorldObject.Get<StateAnimator>().IsAlive())
            return new(owner, Box.Around(new(0, Height / 2, 0), new(Shoulders, Height, Shoulders)), renderers);
        var bounds = renderers[0].Bounds;
        foreach (var renderer in renderers)
            bounds = bounds.Include(renderer.Bounds);
        // For a tree, only the trunk counts. Otherwise the whole tree would fade whenever the camera is among its branches.
        if (bounds.Size is not { X: < Widest, Z: < Widest } && owner.WorldObject.Get<CapsuleCollider>() is { } trunk)
            bounds = trunk.Bounds;
        return bounds.Size is { X: < Widest, Z: < Widest } ? new(owner, new(bounds.Min - owner.Position, bounds.Max - owner.Position), renderers) : null;
    }

    public Transform Owner { get; }

    public bool IsThere => Owner.IsAlive();

    /// <summary>Whether this is a person.</summary>
    public bool IsFigure { get; }

    /// <summary>Whether the object has a collider that stops the player.</summary>
    public bool IsSolid { get; }

    public bool IsCompanion { get; }

    /// <summary>Whether this is a person who has no part in the current conversation.</summary>
    public bool IsBystander => isPasserBy || IsCompanion || talk.IsAlive() && !talk.EventStarted;

    public Vector3 Middle => Owner.Position + space.Center;

    /// <summary>Returns the distance between the object's surface and a point, in metres; infinity if the object has been destroyed.</summary>
    public float Distance(Vector3 point)
    {
        if (!IsThere)
            return float.PositiveInfinity;
        if (parts.Length < 2)
            return Vector3.Distance(point, space.ClosestPoint(point - Owner.Position) + Owner.Position);
        var (least, own) = (float.PositiveInfinity, Owner.PointToLocal(point));
        foreach (var part in parts)
            if (part.IsAlive())
                least = MathF.Min(least, Vector3.Distance(own, Box.Around(part.Center, part.Size).ClosestPoint(own)) * Owner.WorldScale.Y);
        return least;
    }

    /// <param name="wanted">The opacity that the object is to have in the end, from 0 to 1.</param>
    /// <param name="most">Maximum change of the opacity in this frame.</param>
    public void Show(float wanted, float most)
    {
        if (!IsThere)
            return;
        opacity.MoveTowards(wanted, most);
        LetClicksPass(opacity.Now < Visible);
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
}
