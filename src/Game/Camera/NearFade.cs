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

    /// <summary>If two positions of the camera are farther apart than this, in metres, they count as different views.</summary>
    internal const float Cut = 1;

    /// <summary>The height of the player's chest above the ground, in metres.</summary>
    private const float Chest = 1.2f;

    /// <summary>Half of the player's width, in metres.</summary>
    private const float Side = 0.3f;

    /// <summary>How much of the player an object has to cover to become as faint as possible, in metres.</summary>
    private const float Covers = 0.2f;

    /// <summary>Distance from the camera within which bystanders are hidden during a conversation, in metres.</summary>
    private const float Distracts = 3;

    /// <summary>
    /// Distance from the camera within which bystanders are hidden during a conversation if the edge
    /// of the screen would cut them off, in metres.
    /// </summary>
    private const float Cuts = 8;

    /// <summary>Half the width of a person, including a load on the back, in metres.</summary>
    private const float Half = 0.4f;

    /// <summary>The minimum opacity of an object while the player pushes against it, from 0 to 1.</summary>
    private const float Veil = 0.4f;

    /// <summary>How quickly objects appear and disappear: with a value of 1, it takes a whole second.</summary>
    private const float Haste = 6;

    /// <summary>What a person or thing is at the moment, and how faint that can become: from 0 (invisible) to 1 (solid).</summary>
    /// <param name="NearCamera">Minimum opacity, which is reached right in front of the camera.</param>
    /// <param name="BeforePlayer">The opacity while the person or thing hides the player.</param>
    /// <param name="BesideTalk">The opacity in the foreground of a conversation.</param>
    private sealed record Role(float NearCamera, float BeforePlayer, float BesideTalk);

    private static readonly Role
        fighter = new(1, 1, 1),
        speaker = new(0, 1, 1),
        bystander = new(0, 1, 0),
        // Somebody whom the player can talk to now, and therefore wants to see.
        host = new(0.5f, 0.2f, 1),
        companion = new(0, 0.2f, 1),
        // Something solid. If it were invisible, the player could run into it.
        obstacle = new(0, 0.2f, 1),
        // Somebody without a collider, such as a passer-by.
        passable = new(0, 0, 1);

    private readonly List<FadingThing> things = [];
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
        var stuck = StuckPlayer.Current;
        var haste = Vector3.Distance(eye, lastEye) > Cut ? 1 : Haste * Clock.Delta;
        lastEye = eye;
        if (!Tarv.Control.CameraBlocked)
            ownEye = eye;
        var addressed = Addressee.FindHost();
        foreach (var thing in things)
        {
            var role = FindRole(thing, addressed);
            var least = stuck.IsAlive() && stuck.IsStoppedBy(thing.Owner) ? MathF.Max(role.NearCamera, Veil) : role.NearCamera;
            thing.Show(MathF.Max(least, Share(thing, role, eye, player)), haste);
        }
    }

    private void LookRound()
    {
        things.RemoveAll(static thing => !thing.IsThere);
        foreach (var renderer in World.Current.FindAll<MeshRenderer>())
            if (FadingThing.FindOwner(renderer) is { } owner && !things.Exists(thing => thing.Owner == owner) && FadingThing.Create(owner) is { } found)
                things.Add(found);
    }

    /// <param name="addressed">The person whom the player can talk to now, or null.</param>
    private static Role FindRole(FadingThing thing, Transform? addressed)
    {
        if (!thing.IsFigure)
            return obstacle;
        if (Tarv.Control.InBattle)
            return fighter;
        if (Tarv.Control.InEvent)
            return thing.IsBystander ? bystander : speaker;
        if (thing.Owner == addressed)
            return host;
        if (thing.IsCompanion)
            return companion;
        return thing.IsSolid ? obstacle : passable;
    }

    /// <summary>Returns how much of a person or thing should be visible, from 0 to 1.</summary>
    private float Share(FadingThing thing, Role role, Vector3 eye, Vector3 player)
    {
        // Hides the companion while an event shows the scene from another place, since he might run through the image.
        if (thing.IsCompanion && Vector3.Distance(eye, ownEye) > Cut)
            return 0;
        var away = thing.Distance(eye);
        if (role.BesideTalk < 1 && away < Cuts && (away < Distracts || IsCut(thing.Middle)))
            return role.BesideTalk;
        var most = Uncovered(thing, role.BeforePlayer, eye, player);
        if (away > whole + hiding)
            return most;
        var aside = new Keepout(eye, player, default, 0).Distance(thing.Middle, 0);
        // The companion often comes between the camera and the player when the player turns back, and mustn't vanish each time.
        var early = thing.IsCompanion ? 0 : hiding * Maths.Clamp01(1 - aside / Beside);
        return MathF.Min(most, Maths.Clamp01((away - gone - early) / (whole - gone)));
    }

    private bool IsCut(Vector3 middle)
    {
        if (!camera.IsAlive())
            return false;
        var (left, right) = (camera.WorldToViewport(middle - Transform.Right * Half).X, camera.WorldToViewport(middle + Transform.Right * Half).X);
        return left < 0 || right > 1;
    }

    /// <summary>Returns how opaque an object can be without hiding the player, from <paramref name="least"/> to 1.</summary>
    /// <param name="least">The opacity of an object that covers the player completely.</param>
    private static float Uncovered(FadingThing thing, float least, Vector3 eye, Vector3 player)
    {
        var chest = player + Chest * Vector3.UnitY;
        if (thing.Distance(eye) > Vector3.Distance(eye, chest))
            return 1;
        var room = float.PositiveInfinity;
        // Leaves out both ends of the line of sight. An object right beside the player doesn't hide him, and one right in front of the
        // camera fades anyway.
        for (var share = 0.1f; share < 0.9f; share += 0.05f)
            room = MathF.Min(room, thing.Distance(Vector3.Lerp(eye, chest, share)) - Side * share);
        return Maths.Lerp(least, 1, Maths.Clamp01(1 + room / Covers));
    }

    protected override void WhenDisabled()
    {
        foreach (var thing in things)
            thing.Show(1, most: 1);
        things.Clear();
    }
}
