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

    // Each of these methods is called on the occasion that its name describes. The settings decide whether the stack is then marked as new,
    // or loses its mark. Each method returns whether it has set or removed the mark.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>
    /// Called after a list has shown the stack. If the settings say so, removes the mark that shows that the stack is new.
    /// <paramref name="unmarkID"/> has no meaning for stacks.
    /// </summary>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
