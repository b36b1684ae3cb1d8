using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Where something can be used. "None" is for things that are never used, such as passive abilities.</summary>
public enum UseableIn { Field = 0, Battle = 1, Both = 2, None = 3 }

/// <summary>Anything that a shortcut slot, a menu, a shop or an inventory can contain, such as an ability or an item.</summary>
public interface IShortcut : IContent, ISaveData, CoreIShortcut
{
    /// <summary>
    /// Returns a copy with the given quantity. If <paramref name="quantity"/> is negative, the copy has the same quantity as the original.
    /// </summary>
    IShortcut GetCopy(int quantity);

    /// <summary>Returns whether two shortcuts have equal content, whatever their quantities. Equal stacks are merged.</summary>
    bool IsEqual(IShortcut? shortcut);

    /// <summary>The number of pieces in a stack. Always 0 for content without a quantity, such as abilities.</summary>
    int Quantity { get; set; }

    /// <summary>The price of one piece.</summary>
    int BuyPrice { get; }

    int SellPrice { get; }

    DragInfo GetDrag(IDragOrigin? origin, Combatant? user);

    /// <summary>Returns text with the remaining cost of the next level; "" if there is none.</summary>
    string GetLevelUpCostString(Combatant combatant);

    bool IsUseable(UseableIn useIn);

    bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts);

    /// <summary>Returns whether the content can be dropped from an inventory into the scene.</summary>
    bool IsDropable();

    /// <summary>
    /// Uses the content, for example an item. If <paramref name="useAction"/> is true, the user performs an action to do this. Otherwise
    /// the content takes effect immediately. Returns false if nothing was done.
    /// </summary>
    bool Use(Combatant? user, List<Combatant> targets, bool useAction);

    /// <summary>
    /// Returns the turns or seconds until the content can be used again, as text. "" if the content
    /// isn't blocked, or if the block has no time limit.
    /// </summary>
    string GetReuseTimeText(Combatant user, int decimals);

    bool TargetEnemy();

    /// <summary>Returns whether the ability or item affects a whole group at once.</summary>
    bool GroupTarget();

    /// <summary>
    /// Returns the possible targets in a new list, which the caller can change. They are chosen from
    /// <paramref name="available"/>, or from everybody in range if it is null.
    /// </summary>
    List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available);

    bool CanTarget(Combatant? user, Combatant? target);

    IPortrait? GetPortrait(int typeID);
}

/// <summary>Content that menus mark as new until the player has looked at it.</summary>
public interface IMarkNewContent
{
    /// <summary>
    /// Called when the content is no longer new. Only bestiary entries use <paramref name="id"/>: it is the index of
    /// the area that is no longer new, or −1 for all areas.
    /// </summary>
    void UnmarkID(int id);

    bool IsNewContent { get; set; }
}
