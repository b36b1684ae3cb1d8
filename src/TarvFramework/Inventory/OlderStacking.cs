namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>Converts the two flags in older data to <paramref name="addType"/>. Does nothing for newer data.</summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
