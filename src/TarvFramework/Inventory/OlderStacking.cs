namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>Reads both values from the two flags that older data has instead. Keeps them as they are if the data is newer.</summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
