using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of components whose state the game remembers under an id, for example whether an item
/// was collected. The id must be unique in its scene.
/// </summary>
public class SceneID : Script
{
    /// <summary>Whether the game remembers the object's state after the player has left the scene.</summary>
    public bool useSceneID = true;

    /// <summary>The id under which the game remembers the object; −1 to create one from the object's name and position.</summary>
    public int sceneID = -1;

    private int? madeID;

    /// <summary>
    /// The id under which the game remembers the object. If <see cref="sceneID"/> is −1, it is made from the object's name and position.
    /// </summary>
    public int RememberedID => sceneID != -1 ? sceneID : madeID ??= MakeID();

    private int MakeID()
    {
        var hash = 17;
        foreach (var letter in WorldObject.Name)
            hash = unchecked(hash * 31 + letter);
        foreach (var along in ArrayHelper.ToArray(Transform.Position))
            hash = unchecked(hash * 31 + (int)MathF.Round(along * 100));
        // The id is below −1, so that it can't be the same as an id that was set by hand.
        return -2 - (hash & int.MaxValue >> 1);
    }
}

/// <summary>The variables of an object in the scene.</summary>
[MenuPath("Tarv Framework/Scenes/Tarv Object Variables"), SceneIcon("ObjectVariables.psd")]
public class ObjectVariablesComponent : SceneID
{
    /// <summary>Whether the variables belong to this object alone, and are lost when it is destroyed.</summary>
    public bool localVariables;

    /// <summary>
    /// Objects with the same ID share their variables, even in different scenes. Empty if the variables belong to this object alone.
    /// </summary>
    public string objectID = "";

    /// <summary>
    /// Whether the variables get their initial values each time the scene starts. Otherwise they get them only the first time.
    /// </summary>
    public bool alwaysInitialize;

    /// <summary>The initial values of the object's variables.</summary>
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
        // Stores the new handler first, since calculating the initial values may read the object's
        // variables, which calls this method again.
        return handler ?? Initialize(handler = new());
    }

    private VariableHandler Initialize(VariableHandler store)
    {
        initialVariables.SetVariables(store);
        return store;
    }

    public bool HandlerExists() => IsLocal ? handler != null : Tarv.Game.Scene.ObjectVariablesExist(objectID);

    /// <summary>Makes the object use the variables of its combatant, unless it shares its variables under an <see cref="objectID"/>.</summary>
    public void SetHandler(VariableHandler handler) => this.handler = handler;
}
