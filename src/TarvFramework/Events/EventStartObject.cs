using Halden;

namespace TarvFramework;

/// <summary>Which objects may start a scene interaction.</summary>
[Stored]
public class EventStartObject
{
    public bool checkName;

    /// <summary>The name is a tag.</summary>
    public bool isTag;

    /// <summary>Only with <see cref="checkName"/>.</summary>
    public string name = "";

    /// <summary>The names of the component classes that the object needs.</summary>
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
