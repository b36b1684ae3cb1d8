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

    // These methods mark the stack as new, or remove the mark, if the rule in the settings says so. They return whether they did.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>
    /// Removes the mark after a list has shown the stack. <paramref name="unmarkID"/> has no effect, since
    /// stacks have no parts with marks of their own.
    /// </summary>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
