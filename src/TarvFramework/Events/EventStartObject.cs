using Halden;

namespace TarvFramework;

/// <summary>The conditions that an object must meet to start a scene interaction.</summary>
[Stored]
public class EventStartObject
{
    public bool checkName;

    /// <summary>Whether <see cref="name"/> is a tag instead of a name.</summary>
    public bool isTag;

    /// <summary>The name or tag that the starting object must have; used only if <see cref="checkName"/> is true.</summary>
    public string name = "";

    /// <summary>The names of the component classes that the object must have.</summary>
    public string[] components = [];

    public bool CheckObject(WorldObject obj) => CheckName(obj) && CheckComponents(obj);

    public bool CheckName(WorldObject obj) => !checkName || (isTag ? obj.Tag : obj.Name) == name;

    public bool CheckComponents(WorldObject obj)
    {
        foreach (var component in components)
            if (!ComponentHelper.Get(obj, component).IsAlive())
                return false;
        return true;
    }
}
