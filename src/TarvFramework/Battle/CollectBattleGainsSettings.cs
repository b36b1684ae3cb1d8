namespace TarvFramework;

/// <summary>How what a battle has won is handed out and shown.</summary>
public class CollectBattleGainsSettings : BaseData
{
    /// <summary>The gains and new levels are told.</summary>
    public bool display;

    /// <summary>The dialogue closes by itself.</summary>
    public bool autoClose;

    /// <summary>Seconds for each page.</summary>
    public float closeTime = 3;

    /// <summary>Only the time closes the dialogue.</summary>
    public bool blockAccept;

    /// <summary>Else it stays for a later collection.</summary>
    public bool collectLoot = true;

    /// <summary>The rewards to normal status values too.</summary>
    public bool collectExp = true;

    /// <summary>The loot goes into an item box instead of the inventory.</summary>
    public bool useItemBox;

    /// <summary>Things stack there as in the inventory.</summary>
    public bool useAddType = true;

    /// <summary>Empty for all boxes that there are.</summary>
    public StringValue? itemBoxID;

    /// <param name="next">The event's step behind the dialogue.</param>
    public void CollectGains(BaseEvent? baseEvent, int next) => Tarv.Battle.CollectGains(
        collectLoot, collectExp, display, autoClose ? closeTime : -1, autoClose && blockAccept, useItemBox, useAddType,
        useItemBox ? itemBoxID?.GetValue() ?? "" : "", baseEvent, next);
}
