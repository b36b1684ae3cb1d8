using Halden;

namespace TarvFramework;

/// <summary>Base class of the components with which the player moves an object.</summary>
public abstract class BasePlayerControl : Script
{
    /// <summary>
    /// Called when the player begins to walk to an interaction. Overrides should forget any other
    /// destination, or the player would keep walking there.
    /// </summary>
    public virtual void MoveToInteractionStartet(BaseInteraction interaction) { }
}
