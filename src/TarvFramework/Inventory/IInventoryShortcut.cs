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

    // Each of these methods is called on one occasion, for example when the stack is new. If the settings say so, it marks
    // the stack as new, or removes the mark, and returns true.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>
    /// Called after a list has shown the stack, to remove the mark for new content. <paramref name="unmarkID"/> isn't
    /// used, since no part of a stack has a mark of its own.
    /// </summary>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
