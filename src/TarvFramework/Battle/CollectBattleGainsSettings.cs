namespace TarvFramework;

/// <summary>How the gains of a battle are handed out and shown.</summary>
public class CollectBattleGainsSettings : BaseData
{
    /// <summary>Whether a dialogue shows the gains and new levels to the player.</summary>
    public bool display;

    /// <summary>Whether the dialogue that shows the gains closes automatically.</summary>
    public bool autoClose;

    /// <summary>How long each page of the dialogue is shown, in seconds; only with <see cref="autoClose"/>.</summary>
    public float closeTime = 3;

    /// <summary>Whether the player can't close the dialogue before it closes by itself; only with <see cref="autoClose"/>.</summary>
    public bool blockAccept;

    /// <summary>Whether the player receives money and items at once. Otherwise they are kept until they are collected later.</summary>
    public bool collectLoot = true;

    /// <summary>
    /// Whether experience and other status values are given at once. Otherwise they are kept until they are collected later.
    /// </summary>
    public bool collectExp = true;

    /// <summary>Whether items that were won go into an item box, instead of the inventory.</summary>
    public bool useItemBox;

    /// <summary>Whether the item box merges or splits stacks as an inventory would. Otherwise each gain becomes a separate stack.</summary>
    public bool useAddType = true;

    /// <summary>
    /// The ID of the item box that receives the items; only with <see cref="useItemBox"/>. If the ID is empty, each item box
    /// whose content the game remembers gets a copy of the items.
    /// </summary>
    public StringValue? itemBoxID;

    /// <param name="baseEvent">The event that continues after the dialogue; null if no event waits for it. Without
    /// <see cref="display"/>, the caller has to continue the event.</param>
    /// <param name="next">The step with which the event continues.</param>
    public void CollectGains(BaseEvent? baseEvent, int next) => Tarv.Battle.CollectGains(
        collectLoot, collectExp, display, autoClose ? closeTime : -1, autoClose && blockAccept, useItemBox, useAddType,
        useItemBox ? itemBoxID?.GetValue() ?? "" : "", baseEvent, next);
}
