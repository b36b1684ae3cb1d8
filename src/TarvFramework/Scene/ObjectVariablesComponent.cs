/*
 * Holds the data for a scene object's variables: the base component carries a scene ID, and the
 * derived one adds an object ID, initial values and a handler.
 */
using System;
using Halden;

namespace TarvFramework;

public class SceneID : Script
{
    public bool useSceneID = true;
    public int sceneID = -1;
}

/// <summary>Holds the variables of a scene object.</summary>
public class ObjectVariablesComponent : SceneID
{
    public bool localVariables;
    public string objectID = "";
    public bool alwaysInitialize;
    public VariableSetter initialVariables = new();
    /// <summary>
    /// Null until something assigns it, unlike the initial variables, so check it before use.
    /// </summary>
    public VariableHandler? handler;

    public virtual VariableHandler GetHandler() => throw new NotImplementedException();

    public void HandlerExists() => throw new NotImplementedException();

    public void SetHandler(VariableHandler variableHandler) => throw new NotImplementedException();
}
