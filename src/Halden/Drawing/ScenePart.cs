using System.Collections.Generic;

namespace Halden;

/// <summary>Base of what takes part in the pictures while it is switched on.</summary>
public abstract class ScenePart : Component
{
    internal override void SwitchedOn() => WorldObject.World?.Drawing.ListOf(this).Insert(this);

    internal override void SwitchedOff() => WorldObject.World?.Drawing.ListOf(this).Remove(this);
}

/// <summary>Parts of one kind, by their creation, whatever the order of switching on.</summary>
internal interface IPartList
{
    void Insert(ScenePart part);
    void Remove(ScenePart part);
}

internal sealed class PartList<T> : List<T>, IPartList where T : ScenePart
{
    public void Insert(ScenePart part)
    {
        var at = Count;
        while (at > 0 && this[at - 1].Serial > part.Serial)
            at--;
        Insert(at, (T)part);
    }

    public void Remove(ScenePart part) => base.Remove((T)part);
}
