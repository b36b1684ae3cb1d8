using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Base class of the components that take part in drawing the scene while they are enabled, such as cameras, renderers and lights.
/// </summary>
public abstract class ScenePart : Component
{
    internal override void SwitchedOn() => WorldObject.World?.Drawing.ListOf(this).Insert(this);

    internal override void SwitchedOff() => WorldObject.World?.Drawing.ListOf(this).Remove(this);
}

/// <summary>A list of all enabled parts of one kind. They are sorted by when they were created, no matter when they were enabled.</summary>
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
