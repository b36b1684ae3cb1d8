using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Scene components whose subsystems are still to be written, with what others read of them.

public class BaseInteraction : Script;

/// <summary>Stored by number.</summary>
public enum CollectionType { Single = 0, Random = 1, Box = 2 }

/// <summary>Items to take up from the scene.</summary>
public class ItemCollector : BaseInteraction
{
    public CollectionType collectionType;

    public virtual List<IShortcut> ItemList => throw new NotImplementedException();
}

/// <summary>Hands interactions on to another object.</summary>
public class InteractionForwarder : Script
{
    public BaseInteraction? baseInteraction;
}

/// <summary>Gives an object of the scene a name, a description and an icon.</summary>
public class SceneObjectComponent : Script
{
    public virtual IContent? GetSceneObject() => throw new NotImplementedException();
}

/// <summary>Holds the variables of a scene object.</summary>
public class ObjectVariablesComponent : Script
{
    public virtual VariableHandler GetHandler() => throw new NotImplementedException();
}

/// <summary>A cell of a battle grid.</summary>
public class BattleGridCellComponent : Script
{
    /// <summary>Who stands on the cell.</summary>
    public virtual Combatant? Combatant => throw new NotImplementedException();
    public virtual bool IsEmpty => throw new NotImplementedException();

    public virtual void GetCombatants(List<Combatant> list, Func<Combatant, bool>? check) => throw new NotImplementedException();
}
