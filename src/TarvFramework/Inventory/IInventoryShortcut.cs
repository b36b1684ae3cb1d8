namespace TarvFramework;

/// <summary>A stack in an inventory.</summary>
public interface IInventoryShortcut : IShortcut, IMarkNewContent
{
    /// <summary>Moves a part of this stack into a new one, and returns the new one.</summary>
    IInventoryShortcut Split(int newQuantity);

    InventoryAddType InventoryAddType { get; }

    /// <summary>The inventory space that a single unit takes up.</summary>
    float InventorySpace { get; }

    bool Stealable { get; }

    bool Sellable { get; }

    // Each of these methods is called on the occasion that its name describes, and returns whether the stack's mark as new has changed.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>Called after a list has shown the stack. Removes the stack's mark as new if the settings say so.</summary>
    /// <param name="unmarkID">Has no meaning for stacks.</param>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
