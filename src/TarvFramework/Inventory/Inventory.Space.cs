using System;

namespace TarvFramework;

// How much it may hold, and what weighs its owners down.
public partial class Inventory
{
    /// <summary>What its stacks occupy.</summary>
    public float Space { get; private set; }

    public float TotalSpace { get; private set; }

    public bool Full { get; private set; }

    /// <summary>Whether there is room; <c>add</c> also takes it. Negative space gives some back.</summary>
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

    /// <summary>Rounded, or ten things of 0.1 would need more than 1.</summary>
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

    /// <summary>The last level reached casts its effect, in a group on the first member alone; all others are lifted.</summary>
    private void CastFullEffects()
    {
        // Before all owners have their strength, nobody knows who carries too much.
        if (Owner != null ? !IsReady(Owner) : !Group!.GetGroup().TrueForAll(IsReady))
            return;
        var levels = Tarv.InventorySettings.fullCast;
        var isCast = false;
        for (var i = levels.Length - 1; i >= 0; i--)
        {
            var level = levels[i];
            ForOwners(member =>
            {
                // Full of nothing is no level, full of something without any room is each.
                if (!isCast && Space / TotalSpace * 100 >= level.percent)
                {
                    // Automatic, or each further find would tell of the burden again.
                    member.Status.AddEffect(level.effectID, member, isAutoEffect: true, source: this);
                    isCast = true;
                }
                else
                    member.Status.RemoveEffect(level.effectID, source: this);
            });
        }
    }

    private static readonly Predicate<Combatant> IsReady = static member => member is { IsLoading: false, Status.IsInitialized: true };

    /// <summary>Takes the room of a stack whether there is any or not.</summary>
    public void AddOccupiedSpace(IInventoryShortcut shortcut) => Space = Sum(shortcut.Quantity * shortcut.InventorySpace);

    /// <summary>How many more may be added; −1 for any number.</summary>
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

    /// <summary>Cuts a stack to what may still be added.</summary>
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
