using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum FindObjectType { Name = 0, Tag = 1, Component = 2 }

/// <summary>Finds objects of the scene.</summary>
public class FindObjectSetting : BaseData
{
    public FindObjectType type;
    public bool multiple;

    /// <summary>A name, which can be a path, a tag or a component's class.</summary>
    public string name = "";

    public bool useRange;

    /// <summary>From who asks.</summary>
    public float range = 10;

    public bool ignoreHeightDistance;
    public bool useNearest;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("isTag", false))
            type = FindObjectType.Tag;
        ignoreHeightDistance = data.Get("ignoreYDistance", ignoreHeightDistance);
    }

    public List<WorldObject> Find(WorldObject? user)
    {
        var list = new List<WorldObject>();
        Find(user, list);
        return list;
    }

    public void Find(WorldObject? user, List<WorldObject> list) => throw new NotImplementedException();
}
