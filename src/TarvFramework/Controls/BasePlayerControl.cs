using Halden;

namespace TarvFramework;

/// <summary>Lets the player move an object.</summary>
public abstract class BasePlayerControl : Script
{
    /// <summary>The player begins to walk to an interaction.</summary>
    public virtual void MoveToInteractionStartet(BaseInteraction interaction) { }
}
