using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Two colliders that touch each other.</summary>
internal sealed class TouchingPair(ColliderBase a, ColliderBase b)
{
    public readonly ColliderBase A = a, B = b;
    public readonly Contact ForA = new() { Own = a, Other = b }, ForB = new() { Own = b, Other = a };

    /// <summary>The last step in which the two colliders were found touching; −1 if they have moved apart.</summary>
    public int Seen;

    /// <summary>
    /// Whether the contact has ended. The scripts are notified as soon as this becomes true. If the colliders have moved
    /// apart, <see cref="Seen"/> becomes −1 shortly before.
    /// </summary>
    public bool Over;

    /// <summary>Whether the scripts on at least one of the two objects have been notified of the contact.</summary>
    public bool IsTold;

    /// <summary>Returns the contact as the scripts on a collider's object see it.</summary>
    public Contact SideOf(ColliderBase collider) => collider == A ? ForA : ForB;

    public bool Joins(ColliderBase x, ColliderBase y) => A == x && B == y || A == y && B == x;
}

/// <summary>Keeps a record of all contacts between colliders, in 3D and 2D, and reports them to the scripts on both objects.</summary>
internal sealed partial class ContactTracker(PhysicsSpace space)
{
    private readonly List<ColliderBase> changed = [];
    private readonly List<TouchingPair> touches = [];
    private int step;

    /// <summary>Makes a collider search for its contacts in the next physics step.</summary>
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

        // Scripts that are notified here can end other contacts in this list, which are then skipped. They can also replace an object, which adds
        // the new object's contacts at the end.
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

    /// <summary>Returns whether two colliders still have to be checked for a contact in this step.</summary>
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

    /// <summary>Records that two colliders touch now.</summary>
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
        // Colliders that don't move keep their contacts without new checks. But their layers may have changed, so the layers are checked here.
        if (touch.Seen < 0 || PassThrough(touch.A, touch.B))
        {
            End(touch, vanished: false);
            return;
        }
        Tell(touch, isOver: false, vanished: false);
    }

    /// <summary>
    /// Ends all contacts of a collider that is being disabled or removed. Notifies the scripts before this method returns, unless an object is
    /// being replaced.
    /// </summary>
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
        if (vanished && ended != null)
            ended.Add(touch);
        else
            Tell(touch, isOver: true, vanished);
    }

    private void Tell(TouchingPair touch, bool isOver, bool vanished)
    {
        touch.IsTold = true;
        touch.ForA.Vanished = touch.ForB.Vanished = vanished;
        Tell(touch.ForA, touch, isOver);
        Tell(touch.ForB, touch, isOver);
    }

    /// <summary>
    /// Reports a contact to the scripts on one of its two objects. Each script receives "enter" once, then "stay" in every physics step, and
    /// finally "exit" once.
    /// </summary>
    /// <param name="isMeant">Selects the scripts to notify; null for all.</param>
    private void Tell(Contact contact, TouchingPair touch, bool isOver, Predicate<Script>? isMeant = null)
    {
        var listeners = space.Listeners.Of(contact.Own.WorldObject, static traits => traits.HasContact);
        foreach (var script in listeners)
        {
            var knows = contact.Informed.Contains(script);
            if (HasEnded(script) || isOver && !knows || isMeant?.Invoke(script) == false)
                continue;
            // Another script may have added this one during the same step. It has to start before it is notified.
            if (script.Live && !script.HasStarted)
                script.Begin();
            if (HasEnded(script))
                continue;
            // An earlier script in this loop may have ended the contact. All scripts that knew of the
            // contact have then already received "exit".
            if (touch.Over != isOver)
                break;
            if (isOver)
                contact.Informed.Remove(script);
            else if (!knows)
                contact.Informed.Add(script);
            contact.Phase = isOver ? ContactPhase.Exit : knows ? ContactPhase.Stay : ContactPhase.Enter;
            Safely.Run(script, (script, contact), static call => call.script.WhenInContact(call.contact));
        }
        space.Listeners.GiveBack(listeners);
    }

    private static bool HasEnded(Script script) => script.IsDestroyed || script.WillBeDestroyed || script.WorldObject.WillBeDestroyed;
}
