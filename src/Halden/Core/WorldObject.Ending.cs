using System.Collections.Generic;

namespace Halden;

/// <summary>How an object ends, with everything below it.</summary>
public sealed partial class WorldObject
{
    /// <summary>Something that leaves an heir below it whenever it ends would go on for ever.</summary>
    private const int MostRounds = 50;

    internal override void Doom()
    {
        if (Doomed)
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
        Doomed = true;
        foreach (var component in Parts.ToArray())
            component.Marked();
        // Whoever hears of it may move or add objects.
        foreach (var child in new List<Transform>(Transform.Children))
            if (!child.WorldObject.Doomed && child.Parent == Transform)
                child.WorldObject.MarkTree();
    }

    internal override void End()
    {
        if (!Gone && !Ending)
            End([this]);
    }

    /// <summary>Everything in the trees hears "disabled", then "destroyed"; only then does any of it count as none.</summary>
    internal static void End(List<WorldObject> tops)
    {
        var all = new List<WorldObject>();
        // What the callbacks add to the trees ends in the next round.
        for (var round = 0; round < MostRounds && CollectNew(tops, all) is { Count: > 0 } ending; round++)
            TellEnd(ending);
        if (CollectNew(tops, all) is { Count: > 0 } heirs)
            EngineLog.Error($"Below \"{tops[0].Name}\" something new appears whenever something ends. \"{heirs[0].Name}\" ends without a word.");
        foreach (var thing in all)
            thing.DieWithParts();
        foreach (var thing in all)
            if (thing.Transform.Parent is not { Gone: true })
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
        if (!Ending)
            into.Add(this);
        Doomed = Ending = true;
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
            // Added by a callback of the end: it has heard nothing, but may hold something.
            component.EndOnce();
            component.Die();
        }
    }
}
