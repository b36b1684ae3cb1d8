using System;

namespace TarvFramework;

// How much the inventory can hold, and the status effects of carrying too much.
public partial class Inventory
{
    /// <summary>The space that the content takes up.</summary>
    public float Space { get; private set; }

    public float TotalSpace { get; private set; }

    public bool Full { get; private set; }

    /// <summary>
    /// Returns whether the inventory accepts something that needs this much space. Also updates the status effects of carrying too much.
    /// </summary>
    /// <param name="space">The space that is needed, for example for an item. A negative number frees space.</param>
    /// <param name="add">Whether to take up the space if there is enough of it.</param>
    public bool CheckSpace(float space, bool add)
    {
        Full = false;
        if (!Tarv.InventorySettings.limit || !HasOwners)
        {
            if (add)
                Space = Sum(space);
            return true;
        }
        TotalSpace = GetTotalSpace();
        Full = Sum(space) > TotalSpace;
        var fits = !Full || space <= 0 || !Tarv.InventorySettings.blockAdd;
        if (add && fits)
        {
            Space = Sum(space);
            ForOwners(static member => member.MarkHUDUpdate());
        }
        CastFullEffects();
        return fits;
    }

    /// <summary>
    /// Returns <see cref="Space"/> plus <paramref name="added"/>. Rounds the result, because ten things with a space of 0.1
    /// would otherwise take up slightly more than 1.
    /// </summary>
    private float Sum(float added) => MathF.Round(Space + added, 4);

    private float GetTotalSpace()
    {
        if (Owner != null)
            return Owner.GetInventoryLimit();
        var total = 0f;
        foreach (var member in Group!.GetGroup())
            total += member.GetInventoryLimit();
        return total;
    }

    /// <summary>
    /// Adds and removes the status effects for carrying too much. If several entries of <see cref="InventorySettings.fullCast"/> apply,
    /// only the last one takes effect. If the inventory belongs to a group, only the group's first member gets the status effect.
    /// </summary>
    private void CastFullEffects()
    {
        // How much the owners can carry depends on their status values. Until these are ready, it
        // isn't known whether anybody carries too much.
        if (Owner != null ? !IsReady(Owner) : !Group!.GetGroup().TrueForAll(IsReady))
            return;
        var levels = Tarv.InventorySettings.fullCast;
        var isCast = false;
        for (var i = levels.Length - 1; i >= 0; i--)
        {
            var level = levels[i];
            ForOwners(member =>
            {
                // If the owners can't carry anything, TotalSpace is 0, and the division gives infinity. So every
                // level applies, unless the inventory is empty.
                if (!isCast && Space * 100 / TotalSpace >= level.percent)
                {
                    // Adds the effect as an automatic one, so that the console reports it only once. Otherwise each further
                    // item would cause another line about the same effect.
                    member.Status.AddEffect(level.effectID, member, isAutoEffect: true, source: this);
                    isCast = true;
                }
                else
                    member.Status.RemoveEffect(level.effectID, source: this);
            });
        }
    }

    private static readonly Predicate<Combatant> IsReady = static member => member is { IsLoading: false, Status.IsInitialized: true };

    /// <summary>
    /// Increases <see cref="Space"/> by the space that a stack needs, without checking whether the inventory has enough room.
    /// </summary>
    public void AddOccupiedSpace(IInventoryShortcut shortcut) => Space = Sum(shortcut.Quantity * shortcut.InventorySpace);

    /// <summary>Returns how many more copies of a thing the quantity limit allows; −1 for any number. Ignores the space.</summary>
    public int GetAllowedCount(IShortcut? item)
    {
        item = Unwrapped(item);
        return item is MoneyShortcut or AIBehaviourShortcut or AIRulesetShortcut or CraftingRecipeShortcut
            ? -1 : Of(item)?.GetAllowedCount(item!.ID) ?? 0;
    }

    public int GetAllowedQuantity(IShortcut shortcut, int quantity)
    {
        if (quantity == -1)
            quantity = shortcut.Quantity;
        return GetAllowedCount(shortcut) is >= 0 and var allowed ? Math.Min(allowed, quantity) : quantity;
    }

    /// <summary>
    /// Reduces a stack to the quantity that the quantity limit still allows. Doesn't check whether
    /// the inventory has enough space for the stack.
    /// </summary>
    public void CheckQuantity(IShortcut shortcut) => shortcut.Quantity = GetAllowedQuantity(shortcut, -1);

    public bool CanCollect(IShortcut? item)
    {
        item = Unwrapped(item);
        if (item is MoneyShortcut or AIBehaviourShortcut or AIRulesetShortcut or CraftingRecipeShortcut)
            return true;
        return Of(item) != null && CheckSpace(item!.Quantity * ((IInventoryShortcut)item).InventorySpace, false)
            && GetAllowedQuantity(item, -1) >= item.Quantity;
    }
}
