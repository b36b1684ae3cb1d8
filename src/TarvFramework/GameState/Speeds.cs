using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// The speeds that different owners, such as menus, have set. The newest one applies. Owners can remove their own at any time.
/// </summary>
internal sealed class Speeds
{
    private readonly List<(object Owner, float Scale)> set = [];

    public float? Last => set is [.., var last] ? last.Scale : null;

    public void Add(object owner, float scale) => set.Add((owner, scale));

    /// <summary>Removes the owner's speed. Returns whether there was one.</summary>
    public bool Remove(object owner)
    {
        var place = set.FindLastIndex(one => one.Owner == owner);
        if (place >= 0)
            set.RemoveAt(place);
        return place >= 0;
    }

    public void Clear() => set.Clear();
}

/// <summary>Changes the speed of the game while something, such as a menu, is open.</summary>
internal sealed class SpeedChange
{
    private bool isFramework;

    /// <param name="isFramework">Whether to change only the speed of battles and events, not of everything.</param>
    public void Begin(bool isFramework, float scale) => Tarv.Game.SetSpeed(this, this.isFramework = isFramework, scale);

    public void End() => Tarv.Game.EndSpeed(this, isFramework);
}
