using Halden;

namespace TarvFramework;

/// <summary>A component about which something is remembered, under a number of its own in its scene.</summary>
public class SceneID : Script
{
    /// <summary>Off: nothing is remembered, and all is as at first when the player comes back.</summary>
    public bool useSceneID = true;

    /// <summary>−1 until a number is given.</summary>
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

    /// <summary>For variables that nobody has had before.</summary>
    public VariableSetter initialVariables = new();

    private VariableHandler? handler;

    private bool IsLocal => localVariables || objectID == "";

    protected override void WhenStarted()
    {
        if (alwaysInitialize || !HandlerExists())
            initialVariables.SetVariables(GetHandler());
    }

    public virtual VariableHandler GetHandler()
    {
        if (!IsLocal)
            return Tarv.Game.Scene.ObjectVariablesExist(objectID)
                ? Tarv.Game.Scene.GetObjectVariables(objectID) : Initialize(Tarv.Game.Scene.GetObjectVariables(objectID));
        // Kept before it is filled, since the changes may ask for it.
        return handler ?? Initialize(handler = new());
    }

    private VariableHandler Initialize(VariableHandler store)
    {
        initialVariables.SetVariables(store);
        return store;
    }

    public bool HandlerExists() => IsLocal ? handler != null : Tarv.Game.Scene.ObjectVariablesExist(objectID);

    /// <summary>For combatants, which share their variables with their object.</summary>
    public void SetHandler(VariableHandler handler) => this.handler = handler;
}
