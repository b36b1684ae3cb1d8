using System.Collections.Generic;

namespace Halden;

// This part of the class destroys an object with all its descendants.
public sealed partial class WorldObject
{
    /// <summary>
    /// Maximum number of rounds in which callbacks can add children to an object that is being destroyed. Without this limit, its
    /// destruction might never end.
    /// </summary>
    private const int MaxRounds = 50;

    internal override void MarkForDestruction()
    {
        if (WillBeDestroyed)
            return;
        if (IsTemplate)
        {
            End();
            return;
        }
        World!.Ends.Add(this);
        MarkTree();
    }

    private void MarkTree()
    {
        WillBeDestroyed = true;
        foreach (var component in Parts.ToArray())
            component.Marked();
        // Loops over a copy of the list, since callbacks may move or add objects.
        foreach (var child in new List<Transform>(Transform.Children))
            if (!child.WorldObject.WillBeDestroyed && child.Parent == Transform)
                child.WorldObject.MarkTree();
    }

    internal override void End()
    {
        if (!IsDestroyed && !IsBeingDestroyed)
            End([this]);
    }

    /// <summary>
    /// Destroys objects and all their descendants. First disables all their components, then notifies these components of their
    /// destruction. References to the objects and components count as null only after that.
    /// </summary>
    internal static void End(List<WorldObject> tops)
    {
        var all = new List<WorldObject>();
        // Callbacks can add new children to the objects that are being destroyed. The next round also notifies these children.
        for (var round = 0; round < MaxRounds && CollectNew(tops, all) is { Count: > 0 } ending; round++)
            TellEnd(ending);
        if (CollectNew(tops, all) is { Count: > 0 } heirs)
            EngineLog.Error($"Destroying \"{tops[0].Name}\" keeps adding new objects to it. \"{heirs[0].Name}\" is destroyed without being notified.");
        foreach (var thing in all)
            thing.DieWithParts();
        foreach (var thing in all)
            if (thing.Transform.Parent is not { IsDestroyed: true })
            {
                thing.LeaveRoots();
                thing.Transform.Unhook();
                thing.World?.SweepLater();
            }
    }

    private static List<WorldObject> CollectNew(List<WorldObject> tops, List<WorldObject> all)
    {
        var known = all.Count;
        foreach (var top in tops)
            top.CollectNew(all);
        return all.GetRange(known, all.Count - known);
    }

    private void CollectNew(List<WorldObject> into)
    {
        if (!IsBeingDestroyed)
            into.Add(this);
        WillBeDestroyed = IsBeingDestroyed = true;
        foreach (var child in Transform.Children)
            child.WorldObject.CollectNew(into);
    }

    private static void TellEnd(List<WorldObject> ending)
    {
        foreach (var thing in ending)
            foreach (var component in thing.Parts.ToArray())
                component.SwitchOffForGood();
        foreach (var thing in ending)
            foreach (var component in thing.Parts.ToArray())
                component.EndOnce();
    }

    private void DieWithParts()
    {
        Die();
        foreach (var component in Parts.ToArray())
        {
            // A callback may have added this component during the object's destruction. It must be notified
            // too, since it may hold something to release.
            component.EndOnce();
            component.Die();
        }
    }
}
