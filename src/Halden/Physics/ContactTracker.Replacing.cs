using System;
using System.Collections.Generic;

namespace Halden;

// Lets a new object take over the contacts of the old one that it replaces.
internal sealed partial class ContactTracker
{
    /// <summary>
    /// The contacts that have ended during the current replacement; null if nothing is being replaced. Scripts are notified of these ends
    /// only after the beginnings of the new object's contacts.
    /// </summary>
    private List<TouchingPair>? ended;

    /// <inheritdoc cref="Physics.Replace"/>
    public void Replace(WorldObject old, Func<WorldObject?> exchange)
    {
        // The old object may have reached others since the last physics step. Their scripts don't know of it yet.
        FindTouching(old);
        var (outer, before) = (ended, new List<TouchingPair>());
        ended = before;
        WorldObject? made = null;
        try
        {
            made = exchange();
        }
        finally
        {
            ended = outer;
            if (made.IsAlive())
                TakeOver(made, before);
            foreach (var touch in before)
                Tell(touch, isOver: true, vanished: true);
        }
    }

    private void FindTouching(WorldObject thing)
    {
        space.Sync();
        foreach (var collider in thing.AllInChildren<ColliderBase>())
            collider.FindTouching(this);
    }

    /// <param name="before">The contacts of the old object.</param>
    private void TakeOver(WorldObject made, List<TouchingPair> before)
    {
        var known = touches.Count;
        FindTouching(made);
        // All these pairs are new. Their first collider belongs to the new object, because the search began there.
        foreach (var touch in touches.GetRange(known, touches.Count - known))
        {
            var old = before.FindAll(one => one.A == touch.B || one.B == touch.B);
            if (old.Count > 0 && !old.Exists(static one => one.IsTold))
                continue;
            var isOwn = touch.B.Transform.IsBelow(made.Transform);
            touch.ForA.TakesOver = true;
            // If the other object was replaced too since the last physics step, its own scripts haven't been notified yet.
            touch.ForB.TakesOver = isOwn || old.Exists(one => one.SideOf(touch.B).TakesOver);
            if (!isOwn)
                TellOthers(touch, old);
        }
    }

    /// <summary>
    /// Notifies the scripts of an object that the new object has taken over the old one's contact. Leaves out scripts that the old one had
    /// reached, but that don't know of it yet: <see cref="Step"/> notifies them in the usual way.
    /// </summary>
    private void TellOthers(TouchingPair touch, List<TouchingPair> old)
    {
        touch.IsTold = touch.ForB.IsTakenOver = true;
        Tell(touch.ForB, touch, isOver: false,
            script => old.Count == 0 || old.Exists(one => one.SideOf(touch.B).Informed.Contains(script)));
        touch.ForB.IsTakenOver = false;
    }
}
