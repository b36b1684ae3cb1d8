using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// The game speeds that different owners, such as menus, have set. The one that was set last applies. When its owner removes it,
/// the one before it applies again.
/// </summary>
internal sealed class Speeds
{
    private readonly List<(object Owner, float Scale)> set = [];

    /// <summary>The speed that was set last, which applies now; null if no owner has set one.</summary>
    public float? Last => set is [.., var last] ? last.Scale : null;

    public void Add(object owner, float scale) => set.Add((owner, scale));

    /// <summary>Removes the latest speed that the given owner has set. Returns false if this owner has set none.</summary>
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

    /// <param name="isFramework">Whether to change only the speed of battles and events, instead of the whole engine's.</param>
    /// <param name="scale">The new speed; 1 is normal.</param>
    public void Begin(bool isFramework, float scale) => Tarv.Game.SetSpeed(this, this.isFramework = isFramework, scale);

    public void End() => Tarv.Game.EndSpeed(this, isFramework);
}
