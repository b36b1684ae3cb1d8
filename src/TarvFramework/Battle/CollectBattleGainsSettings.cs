namespace TarvFramework;

/// <summary>How what a battle has won is handed out and shown.</summary>
public class CollectBattleGainsSettings : BaseData
{
    /// <summary>A dialogue tells the player what he has won, and of new levels.</summary>
    public bool display;

    /// <summary>The dialogue that shows the gains closes by itself.</summary>
    public bool autoClose;

    /// <summary>Seconds for which each page of the dialogue stands; only with <see cref="autoClose"/>.</summary>
    public float closeTime = 3;

    /// <summary>The player can't close the dialogue before its time is over; only with <see cref="autoClose"/>.</summary>
    public bool blockAccept;

    /// <summary>The player gets money and things now; otherwise they wait until they are collected later.</summary>
    public bool collectLoot = true;

    /// <summary>Experience and other status values are given now; otherwise they wait until they are collected later.</summary>
    public bool collectExp = true;

    /// <summary>Won things go into an item box, not into the inventory.</summary>
    public bool useItemBox;

    /// <summary>Things join what is in the item box as they would in an inventory: as one stack or several.</summary>
    public bool useAddType = true;

    /// <summary>The ID of the item box that gets them; empty means all boxes that there are.</summary>
    public StringValue? itemBoxID;

    /// <param name="next">The event's step behind the dialogue.</param>
    public void CollectGains(BaseEvent? baseEvent, int next) => Tarv.Battle.CollectGains(
        collectLoot, collectExp, display, autoClose ? closeTime : -1, autoClose && blockAccept, useItemBox, useAddType,
        useItemBox ? itemBoxID?.GetValue() ?? "" : "", baseEvent, next);
}
