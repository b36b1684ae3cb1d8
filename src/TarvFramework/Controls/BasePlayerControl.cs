using Halden;

namespace TarvFramework;

/// <summary>Base class of the components with which the player moves an object.</summary>
public abstract class BasePlayerControl : Script
{
    /// <summary>Called when the player begins to walk to an interaction.</summary>
    public virtual void MoveToInteractionStartet(BaseInteraction interaction) { }
}
