using System;
using Halden;

namespace TarvFramework;

/// <summary>Brings a project's own player and camera controls under the blocks of the framework.</summary>
public class CustomControlSettings : BaseData
{
    public ControlBehaviour[] behaviours = [];

    public void AddControlsToPlayer(WorldObject player) => throw new NotImplementedException();

    public void RemoveControlsFromPlayer(WorldObject player) => throw new NotImplementedException();

    public void AddControlsToCamera(WorldObject camera) => throw new NotImplementedException();

    public void RemoveControlsFromCamera(WorldObject camera) => throw new NotImplementedException();
}

public class ControlBehaviour : BaseData
{
    /// <summary>Which block switches it off.</summary>
    public CustomControlType blockType;

    /// <summary>On which object it is.</summary>
    public CustomControlType objectType;

    /// <summary>The component's class.</summary>
    public string name = "";

    /// <summary>Looks from the object's root down.</summary>
    public bool fromRoot;

    public bool onChild;

    /// <summary>Adds it when there is none.</summary>
    public bool add;

    /// <summary>Where it is added, as a path below the object.</summary>
    public string childName = "";

    public bool setFields;
    public bool changeOnlyAdd;
    public ChangeFields? fields;

    public void Add(WorldObject obj) => throw new NotImplementedException();

    public void Remove(WorldObject obj) => throw new NotImplementedException();
}

public enum CustomControlType { Player = 0, Camera = 1 }
