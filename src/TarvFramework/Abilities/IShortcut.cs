using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Where something can be used; what is used in None never is, as a passive ability.</summary>
public enum UseableIn { Field = 0, Battle = 1, Both = 2, None = 3 }

/// <summary>
/// Anything usable that a shortcut slot, a menu, a shop or an inventory holds. All of them show, price, use, copy and
/// save it through these operations alone.
/// </summary>
public interface IShortcut : IContent, ISaveData, CoreIShortcut
{
    /// <summary>A new object of the same content. Stacks keep their own quantity for a negative one.</summary>
    IShortcut GetCopy(int quantity);

    /// <summary>Equal stacks are merged.</summary>
    bool IsEqual(IShortcut? shortcut);

    /// <summary>How many a stack holds; 0 for what isn't counted, which also ignores a new value.</summary>
    int Quantity { get; set; }

    /// <summary>The price of one.</summary>
    int BuyPrice { get; }

    int SellPrice { get; }

    DragInfo GetDrag(IDragOrigin? origin, Combatant? user);

    /// <summary>What the next level still costs.</summary>
    string GetLevelUpCostString(Combatant combatant);

    bool IsUseable(UseableIn useIn);

    bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts);

    /// <summary>It may leave an inventory for the world.</summary>
    bool IsDropable();

    /// <summary>Queues an action for the user, or takes effect at once. False leaves everything as it was.</summary>
    bool Use(Combatant? user, List<Combatant> targets, bool useAction);

    string GetReuseTimeText(Combatant user, int decimals);

    bool TargetEnemy();

    /// <summary>It affects a whole group at once.</summary>
    bool GroupTarget();

    /// <summary>A new list, which belongs to the caller.</summary>
    List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available);

    bool CanTarget(Combatant? user, Combatant? target);

    IPortrait? GetPortrait(int typeID);
}

/// <summary>Something that menus mark as new until the player has looked at it.</summary>
public interface IMarkNewContent
{
    void UnmarkID(int id);

    bool IsNewContent { get; set; }
}
