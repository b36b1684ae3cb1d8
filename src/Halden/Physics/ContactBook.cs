using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Two colliders that touch.</summary>
internal sealed class TouchingPair(ColliderBase a, ColliderBase b)
{
    public readonly ColliderBase A = a, B = b;
    public readonly Contact ForA = new() { Own = a, Other = b }, ForB = new() { Own = b, Other = a };

    /// <summary>The step that last found them touching.</summary>
    public int Seen;

    public bool Over;

    public bool Joins(ColliderBase x, ColliderBase y) => A == x && B == y || A == y && B == x;
}

/// <summary>
/// Knows who touches whom, in 3D and 2D, and tells the scripts on the objects of both. Only colliders that have changed
/// look around; what touches and rests is told from the book.
/// </summary>
internal sealed class ContactBook(PhysicsSpace space)
{
    private readonly List<ColliderBase> changed = [];
    private readonly List<TouchingPair> touches = [];
    private int step;

    public void Recheck(ColliderBase collider)
    {
        if (collider.Queued)
            return;
        collider.Queued = true;
        changed.Add(collider);
    }

    public void Step()
    {
        step++;
        for (var i = 0; i < changed.Count; i++)
        {
            changed[i].Queued = false;
            if (changed[i].Live)
                LookAround(changed[i]);
        }
        changed.Clear();

        // What the scripts do meanwhile may begin nothing new before the next step, but it may end any touch.
        for (var i = 0; i < touches.Count; i++)
            if (!touches[i].Over)
                Tell(touches[i]);
        touches.RemoveAll(static touch => touch.Over);
    }

    private void LookAround(ColliderBase collider)
    {
        collider.FindTouching(this);
        foreach (var touch in collider.Touches)
            if (touch.Seen != step)
                touch.Seen = -1;
    }

    /// <summary>May these two have something to tell each other, and is it still unknown in this step?</summary>
    public bool MayMeet(ColliderBase a, ColliderBase b)
    {
        if (a.WorldObject == b.WorldObject || a.Carrier != null && a.Carrier == b.Carrier)
            return false;
        if (PassThrough(a, b))
            return false;
        return Known(a, b) is { } touch ? touch.Seen != step : !(a.Settled && b.Settled) || a.IsCarried || b.IsCarried;
    }

    private bool PassThrough(ColliderBase a, ColliderBase b) =>
        !a.IsTrigger && !b.IsTrigger && space.LayersIgnored(a.WorldObject.Layer, b.WorldObject.Layer);

    /// <summary>Writes down that two colliders touch now.</summary>
    public void Meet(ColliderBase a, ColliderBase b, Vector3 point)
    {
        var touch = Known(a, b);
        if (touch == null)
        {
            touch = new TouchingPair(a, b);
            touches.Add(touch);
            a.Touches.Add(touch);
            b.Touches.Add(touch);
        }
        touch.Seen = step;
        var points = a.IsTrigger || b.IsTrigger ? 0 : 1;
        if (touch.ForA.Points.Length != points)
            touch.ForA.Points = touch.ForB.Points = new Vector3[points];
        if (points > 0)
            touch.ForA.Points[0] = point;
    }

    private static TouchingPair? Known(ColliderBase a, ColliderBase b)
    {
        var shorter = a.Touches.Count <= b.Touches.Count ? a.Touches : b.Touches;
        foreach (var touch in shorter)
            if (touch.Joins(a, b))
                return touch;
        return null;
    }

    private void Tell(TouchingPair touch)
    {
        // Their layers may have changed while they rest.
        if (touch.Seen < 0 || PassThrough(touch.A, touch.B))
        {
            End(touch, vanished: false);
            return;
        }
        Tell(touch, isOver: false, vanished: false);
    }

    /// <summary>Ends all touches of a collider that is no longer there, inside the call that took it away.</summary>
    public void Vanish(ColliderBase collider)
    {
        while (collider.Touches.Count > 0)
            End(collider.Touches[0], vanished: true);
    }

    private void End(TouchingPair touch, bool vanished)
    {
        touch.Over = true;
        touch.A.Touches.Remove(touch);
        touch.B.Touches.Remove(touch);
        Tell(touch, isOver: true, vanished);
    }

    private void Tell(TouchingPair touch, bool isOver, bool vanished)
    {
        touch.ForA.Vanished = touch.ForB.Vanished = vanished;
        Tell(touch.ForA, touch, isOver);
        Tell(touch.ForB, touch, isOver);
    }

    /// <summary>Each script hears "enter" first and "exit" last, once, whenever it came and whatever another one does to the touch.</summary>
    private void Tell(Contact contact, TouchingPair touch, bool isOver)
    {
        var listeners = space.Listeners.Of(contact.Own.WorldObject, static traits => traits.HasContact);
        foreach (var script in listeners)
        {
            var knows = contact.Informed.Contains(script);
            if (HasEnded(script) || isOver && !knows)
                continue;
            // Whoever was added by another listener of this step starts first.
            if (script.Live && !script.HasStarted)
                script.Begin();
            if (HasEnded(script))
                continue;
            // A script may have ended the touch: then all who knew of it have heard of its end already.
            if (touch.Over != isOver)
                break;
            if (isOver)
                contact.Informed.Remove(script);
            else if (!knows)
                contact.Informed.Add(script);
            contact.Phase = isOver ? ContactPhase.Exit : knows ? ContactPhase.Stay : ContactPhase.Enter;
            Guard.Run(script, (script, contact), static call => call.script.WhenInContact(call.contact));
        }
        space.Listeners.GiveBack(listeners);
    }

    private static bool HasEnded(Script script) => script.Gone || script.Doomed || script.WorldObject.Doomed;
}
