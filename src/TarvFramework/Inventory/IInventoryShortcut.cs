namespace TarvFramework;

/// <summary>A stack that an inventory keeps.</summary>
public interface IInventoryShortcut : IShortcut, IMarkNewContent
{
    /// <summary>Takes so many off this stack into a new one.</summary>
    IInventoryShortcut Split(int newQuantity);

    InventoryAddType InventoryAddType { get; }

    /// <summary>What one of them occupies.</summary>
    float InventorySpace { get; }

    bool Stealable { get; }

    bool Sellable { get; }

    // These mark it as new, or clear the mark, if the rules say so, and answer whether they did.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>−1 clears any mark.</summary>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
