using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to the camera of a duel: fades whatever comes between the camera and the player, for example an opponent.</summary>
public class SeeThrough : Script
{
    /// <summary>The opacity to which an object fades while it hides the player, from 0 (invisible) to 1.</summary>
    private const float Veil = 0.3f;

    /// <summary>How quickly objects fade and appear again. With 1, an object would need a second from invisible to fully visible.</summary>
    private const float Haste = 8;

    /// <summary>Half the width of the view that must be free, and the heights of the player's shoulders and knees, in metres.</summary>
    private const float Side = 0.4f, Shoulders = 1.35f, Knees = 0.45f;

    /// <summary>When the search has found an object, it continues this far behind the point that it has hit, in metres.</summary>
    private const float Behind = 0.01f;

    /// <summary>The objects that hide the player now, and those that no longer hide him but are still fading in.</summary>
    private readonly Dictionary<Transform, MeshOpacity> faded = [];

    private readonly HashSet<Transform> hiding = [];

    // Runs late in the frame, when the camera has reached its final position.
    protected override void BeforeCulling()
    {
        if (Clock.Delta <= 0 || World.Current.FindWithTag("Player") is not { } player)
            return;
        hiding.Clear();
        for (var side = -1; side <= 1; side++)
        {
            FindHiding(player, side * Side, Knees);
            FindHiding(player, side * Side, Shoulders);
        }
        foreach (var thing in hiding)
            if (!faded.ContainsKey(thing))
                faded[thing] = new(thing.WorldObject.AllInChildren<MeshRenderer>());
        foreach (var (thing, opacity) in faded)
        {
            opacity.MoveTowards(hiding.Contains(thing) ? Veil : 1, Haste * Clock.Delta);
            if (!thing.IsAlive() || opacity.Now == 1)
                faded.Remove(thing);
        }
    }

    private void FindHiding(WorldObject player, float right, float height)
    {
        var aside = Transform.Right * right;
        var (from, to) = (Transform.Position + aside, player.Transform.Position + Vector3.UnitY * height + aside);
        // The mask leaves out only the player's own layer. Without a mask, the ray would ignore layer 2, which contains
        // the trees and lanterns.
        for (; Physics.CastLine(from, to, out var hit, ~(1 << player.Layer)); from = hit.Point + Maths.Normalize(to - from) * Behind)
            // A dying man sinks out of the way by himself, and the player wants to see him fall.
            if (ComponentHelper.GetCombatant(hit.Transform.WorldObject) is not { Dead: true })
                hiding.Add(hit.Transform);
    }
}
