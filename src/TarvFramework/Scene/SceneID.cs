using System;
using Halden;

namespace TarvFramework;

/// <summary>A component about which something is remembered, under a number of its own in its scene.</summary>
public class SceneID : Script
{
    public bool useSceneID = true;
    public int sceneID = -1;
}

/// <summary>Holds the variables of a scene object.</summary>
public class ObjectVariablesComponent : SceneID
{
    /// <summary>Nobody else shares the variables.</summary>
    public bool localVariables;

    /// <summary>All objects with the same id share their variables, across scenes too. Empty means local.</summary>
    public string objectID = "";

    /// <summary>Set the variables anew at every start, not only the first time.</summary>
    public bool alwaysInitialize;
    public VariableSetter initialVariables = new();

    public virtual VariableHandler GetHandler() => throw new NotImplementedException();

    public bool HandlerExists() => throw new NotImplementedException();

    /// <summary>For combatants, which share their variables with their object.</summary>
    public void SetHandler(VariableHandler handler) => throw new NotImplementedException();
}
