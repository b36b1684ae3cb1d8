using System;
using Halden;

namespace TarvFramework;

/// <summary>A component about which something is remembered, under a number of its own in its scene.</summary>
public class SceneID : Script
{
    /// <summary>The game remembers what happened to the object; otherwise all is as at first when the player comes back.</summary>
    public bool useSceneID = true;

    /// <summary>The number by which the game remembers the object; −1 means one that is made of its name and place.</summary>
    public int sceneID = -1;

    private int? madeID;

    /// <summary>The same in each visit, and another one for each object: what happened to one must not happen to all.</summary>
    public int RememberedID => sceneID != -1 ? sceneID : madeID ??= MakeID();

    private int MakeID()
    {
        var hash = 17;
        foreach (var letter in WorldObject.Name)
            hash = unchecked(hash * 31 + letter);
        foreach (var along in ArrayHelper.ToArray(Transform.Position))
            hash = unchecked(hash * 31 + (int)MathF.Round(along * 100));
        // Never a number that designers give.
        return -2 - (hash & int.MaxValue >> 1);
    }
}

/// <summary>Holds the variables of a scene object.</summary>
[MenuPath("Tarv Framework/Scenes/Tarv Object Variables"), SceneIcon("ObjectVariables.psd")]
public class ObjectVariablesComponent : SceneID
{
    /// <summary>The object has variables of its own, which end with it.</summary>
    public bool localVariables;

    /// <summary>
    /// Objects with the same ID share their variables, in all scenes, and the game keeps them. Empty means that they are the
    /// object's own.
    /// </summary>
    public string objectID = "";

    /// <summary>The first values are set each time the scene starts, not only the first time.</summary>
    public bool alwaysInitialize;

    /// <summary>The first values of the object's variables.</summary>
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
