namespace TarvFramework;

/// <summary>How the gains of a battle are handed out and shown.</summary>
public class CollectBattleGainsSettings : BaseData
{
    /// <summary>Whether a dialogue shows the gains and new levels to the player.</summary>
    public bool display;

    /// <summary>Whether the dialogue that shows the gains closes automatically.</summary>
    public bool autoClose;

    /// <summary>How long each page of the dialogue is shown, in seconds; used only if <see cref="autoClose"/> is true.</summary>
    public float closeTime = 3;

    /// <summary>
    /// Whether the player has to wait until the dialogue closes automatically, instead of closing it
    /// earlier; used only if <see cref="autoClose"/> is true.
    /// </summary>
    public bool blockAccept;

    /// <summary>Whether the player receives money and items immediately. Otherwise they are kept until they are collected later.</summary>
    public bool collectLoot = true;

    /// <summary>
    /// Whether experience and other status values are given immediately. Otherwise they are kept until they are collected later.
    /// </summary>
    public bool collectExp = true;

    /// <summary>Whether items that were won go into an item box, instead of the inventory.</summary>
    public bool useItemBox;

    /// <summary>Whether the item box merges or splits stacks as an inventory would. Otherwise each gain becomes a separate stack.</summary>
    public bool useAddType = true;

    /// <summary>
    /// The ID of the item box that receives the items; used only if <see cref="useItemBox"/> is true. If the ID is empty, each item box
    /// whose content the game remembers gets a copy of the items.
    /// </summary>
    public StringValue? itemBoxID;

    /// <param name="baseEvent">The event that continues after the dialogue; null if no event waits for it. If
    /// <see cref="display"/> is false, the caller has to continue the event.</param>
    /// <param name="next">The step with which the event continues.</param>
    public void CollectGains(BaseEvent? baseEvent, int next) => Tarv.Battle.CollectGains(
        collectLoot, collectExp, display, autoClose ? closeTime : -1, autoClose && blockAccept, useItemBox, useAddType,
        useItemBox ? itemBoxID?.GetValue() ?? "" : "", baseEvent, next);
}
