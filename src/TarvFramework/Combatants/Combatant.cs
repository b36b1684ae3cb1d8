using Halden;

namespace TarvFramework;

/// <summary>A character of the game. What it does is still to be written; others know it by its object and its variables.</summary>
public class Combatant : UnbuiltContent
{
    /// <summary>Its object in the scene; none while it is not spawned.</summary>
    public WorldObject? SpawnedObject { get; set; }
}

/// <summary>Ties an object of the scene to its combatant.</summary>
public class CombatantComponent : Script
{
    [NotStored] public Combatant? combatant;
}
