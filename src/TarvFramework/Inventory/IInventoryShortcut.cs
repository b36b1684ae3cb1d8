namespace TarvFramework;

/// <summary>A stack of equal things in an inventory, for example of five potions.</summary>
public interface IInventoryShortcut : IShortcut, IMarkNewContent
{
    /// <summary>Moves <paramref name="newQuantity"/> units from this stack into a new stack, and returns the new stack.</summary>
    IInventoryShortcut Split(int newQuantity);

    InventoryAddType InventoryAddType { get; }

    /// <summary>The inventory space that a single unit takes up.</summary>
    float InventorySpace { get; }

    bool Stealable { get; }

    bool Sellable { get; }

    // These methods mark a stack as new, if the settings say so for the occasion in the method's name. They return whether they have
    // marked it.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
