namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>
    /// Reads the rule for adding stacks to an inventory. Older data contains two flags instead, which decided whether stacks are merged.
    /// </summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
