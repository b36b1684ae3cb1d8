using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>The part of the line between the camera and a person's chest that has to be free.</summary>
internal readonly record struct SightLine(Vector3 Eye, Vector3 End)
{
    public float Length => Vector3.Distance(Eye, End);

    /// <summary>Returns where the line will be if both ends go on moving as they have since the last frame.</summary>
    /// <param name="frames">The number of frames to look ahead.</param>
    public SightLine Continue(SightLine last, float frames) => new(Eye + (Eye - last.Eye) * frames, End + (End - last.End) * frames);
}

/// <summary>A person, a small thing or a wall that can hide the player. <see cref="OccluderFade"/> fades it as a whole.</summary>
internal sealed class Occluder
{
    /// <summary>The width of a person's shoulders and the height of a person, in metres.</summary>
    private const float ShoulderWidth = 0.5f, Height = 1.75f;

    /// <summary>
    /// Maximum width of a thing whose whole shape counts, in metres. Only the solid parts of a wider one count, such as a tree's trunk.
    /// </summary>
    private const float MaxWidth = 4;

    /// <summary>
    /// Minimum height of a thing that can hide the player's chest, in metres. The ground, herbs and chests are lower, and stay visible even
    /// under a low camera.
    /// </summary>
    private const float MinHeight = 0.8f;

    /// <summary>
    /// The number of parts into which a line is divided. Their ends are compared with a thing. If the parts were longer, a thin post between
    /// two ends could be missed.
    /// </summary>
    private const int SightLineParts = 40;

    /// <summary>
    /// Boxes around the solid parts, in the object's own space. There can be room between them, for example under the roof of a well.
    /// </summary>
    private readonly Box[] parts;

    /// <summary>Maximum distance between the object's position and a point of its surface, in metres.</summary>
    private readonly float reach;

    private readonly BaseInteraction? talk;
    private readonly bool isPasserBy;

    /// <summary>The object's own layer, to which it returns when it is visible again.</summary>
    private readonly int layer;

    /// <summary>The object's own copies of its materials. They are made when it fades for the first time.</summary>
    private List<Material>? materials;

    /// <summary>Whether clicks pass through the object now.</summary>
    private bool isPassable;

    /// <summary>How visible the object is now, from 0 (invisible) to 1 (solid).</summary>
    private float opacity = 1;

    /// <summary>Seconds until a wall appears again.</summary>
    public float TimeUntilVisible;

    public Occluder(Transform owner)
    {
        var body = owner.WorldObject;
        (Owner, layer) = (owner, body.Layer);
        IsPerson = body.Get<StateAnimator>().IsAlive();
        parts = IsPerson ? [Box.Around(new(0, Height / 2, 0), new(ShoulderWidth, Height, ShoulderWidth))] : FindParts(body);
        foreach (var part in parts)
            reach = MathF.Max(reach, (Vector3.Max(Vector3.Abs(part.Min), Vector3.Abs(part.Max)) * owner.WorldScale).Length());
        (talk, isPasserBy) = (body.Get<BaseInteraction>(), body.Get<PasserBy>().IsAlive());
        IsCompanion = body.InAncestors<Fellow>().IsAlive();
    }

    private static Box[] FindParts(WorldObject body)
    {
        var solid = body.GetAll<Collider>();
        // The cloth of a banner isn't solid, but hides the player too.
        if (solid.Count == 1 && body.InChildren<MeshRenderer>().Alive()?.Mesh.Alive()?.Bounds is { Size: { X: < MaxWidth, Z: < MaxWidth } } whole)
            return [whole];
        return solid.ConvertAll(static part => part switch
        {
            BoxCollider box => Box.Around(box.Center, box.Size),
            RoundCollider trunk => Box.Around(trunk.Center, new(2 * trunk.Radius, trunk.Height, 2 * trunk.Radius)),
            _ => new(part.Center, part.Center),
        }).ToArray();
    }

    /// <summary>Returns the object, for example a whole person, that fades together with a renderer; null if the renderer never fades.</summary>
    public static Transform? FindOwner(MeshRenderer renderer)
    {
        if (renderer.WorldObject.InAncestors<StateAnimator>().Alive() is { } person)
            return person.WorldObject.Tag == "Player" ? null : person.Transform;
        if (renderer.WorldObject.InAncestors<Collider>().Alive() is not { } solid)
            return null;
        return solid.WorldObject.GetAll<Collider>().Exists(static part => part.Bounds.Max.Y > MinHeight) ? solid.Transform : null;
    }

    public Transform Owner { get; }

    public bool IsPerson { get; }

    /// <summary>Whether this is a house, a wall or anything else that also stops the camera and clicks, unless the player can use it.</summary>
    public bool IsWall => !IsPerson && !talk.IsAlive() && layer != Wanderer.BorderLayer;

    public bool IsCompanion { get; }

    /// <summary>Whether this is the person to whom the player is talking, or was until a moment ago.</summary>
    public bool IsTalking => IsPerson && talk.Alive() is { EventStarted: true };

    /// <summary>Whether this is a person who has no part in the current talk.</summary>
    public bool IsBystander => IsPerson && (isPasserBy || IsCompanion || talk.IsAlive() && !talk.EventStarted);

    /// <summary>Whether this is somebody who can fight, and not just an onlooker.</summary>
    public bool IsCombatant => ComponentHelper.GetCombatant(Owner.WorldObject) != null;

    /// <summary>Whether this is somebody who fights on the player's side.</summary>
    public bool IsFellowFighter => ComponentHelper.GetCombatant(Owner.WorldObject)?.IsPlayerControlled() == true;

    /// <summary>Whether this is a fallen fighter.</summary>
    public bool IsDead => ComponentHelper.GetCombatant(Owner.WorldObject) is { Dead: true };

    public Vector3 Middle => Owner.PointToWorld(parts[0].Center);

    /// <summary>Returns whether the distance between the object's surface and a line is less than <paramref name="room"/>, in metres.</summary>
    public bool IsNear(SightLine sight, float room)
    {
        // Most things are so far away that nothing else has to be compared.
        if (Vector3.Distance(Owner.Position, sight.Eye) > reach + sight.Length + room)
            return false;
        for (var i = 0; i <= SightLineParts; i++)
            if (Distance(Vector3.Lerp(sight.Eye, sight.End, (float)i / SightLineParts)) < room)
                return true;
        return false;
    }

    /// <summary>Returns the distance between the object's surface and a point, in metres.</summary>
    public float Distance(Vector3 point)
    {
        var (least, own) = (float.PositiveInfinity, Owner.PointToLocal(point));
        foreach (var part in parts)
            least = MathF.Min(least, Vector3.Distance(own, part.ClosestPoint(own)));
        return least * Owner.WorldScale.Y;
    }

    /// <param name="wanted">The opacity that the object is to have in the end, from 0 to 1.</param>
    /// <param name="most">Maximum change of the opacity in this frame.</param>
    public void Show(float wanted, float most)
    {
        if (!Owner.IsAlive())
            return;
        LetClicksPass(IsWall ? wanted < 1 : wanted == 0);
        var next = Maths.MoveTowards(opacity, wanted, most);
        if (next == opacity)
            return;
        opacity = next;
        foreach (var material in materials ??= FindMaterials())
            if (material.IsAlive())
                material.MainColor = material.MainColor.WithAlpha(opacity);
    }

    /// <summary>
    /// Sets whether clicks pass through the object. The player still collides with it, since it may appear again. Faded walls have a layer
    /// of their own, because <see cref="ClearView"/> still has to notice them.
    /// </summary>
    private void LetClicksPass(bool pass)
    {
        if (pass == isPassable)
            return;
        isPassable = pass;
        Owner.WorldObject.Layer = !pass ? layer : IsWall ? Wanderer.FadedLayer : Wanderer.BorderLayer;
    }

    private List<Material> FindMaterials()
    {
        var renderers = Owner.WorldObject.AllInChildren<MeshRenderer>();
        if (IsWall)
        {
            KeepShadow(renderers);
            // Whatever hangs on the wall or lies on its step has to fade with it.
            var space = renderers[0].Bounds;
            foreach (var other in Owner.Parent?.Children ?? [])
                if (other.Position.Y > 0.1f && space.Contains(other.Position))
                    renderers.AddRange(other.WorldObject.AllInChildren<MeshRenderer>());
        }
        var found = new List<Material>();
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
                if (material.IsAlive())
                    found.Add(material);
        return found;
    }

    /// <summary>
    /// Lets an invisible copy of the wall cast its shadow. Otherwise, the ground would suddenly be sunny while the wall is faded.
    /// </summary>
    private static void KeepShadow(List<MeshRenderer> renderers)
    {
        // The first renderer shows the wall from nearby, the others show it from afar.
        var shadow = World.Current.Add("Shadow", renderers[0].WorldObject).Add<MeshRenderer>();
        shadow.Meshes = renderers[0].Meshes;
        // Surfaces are invisible where their texture is transparent, but shadows don't depend on textures.
        shadow.Material = new Material("Flat") { MainTexture = new Texture(1, 1) };
        foreach (var renderer in renderers)
            renderer.CastsShadow = false;
    }
}
