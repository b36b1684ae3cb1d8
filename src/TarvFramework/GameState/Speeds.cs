using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The speeds that were set, one over the other: the last one holds. Each ends by itself, whatever lies over it.</summary>
internal sealed class Speeds
{
    private readonly List<(object Owner, float Scale)> set = [];

    public float? Last => set is [.., var last] ? last.Scale : null;

    public void Add(object owner, float scale) => set.Add((owner, scale));

    /// <summary>Answers whether the owner had set one.</summary>
    public bool Remove(object owner)
    {
        var place = set.FindLastIndex(one => one.Owner == owner);
        if (place >= 0)
            set.RemoveAt(place);
        return place >= 0;
    }

    public void Clear() => set.Clear();
}

/// <summary>Another speed of the game for as long as something is open.</summary>
internal sealed class SpeedChange
{
    private bool isFramework;

    /// <param name="isFramework">Only battles and events have it; else everything.</param>
    public void Begin(bool isFramework, float scale) => Tarv.Game.SetSpeed(this, this.isFramework = isFramework, scale);

    public void End() => Tarv.Game.EndSpeed(this, isFramework);
}
