namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>Reads from older data how stacks are added. Two flags told there whether stacks are merged.</summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
