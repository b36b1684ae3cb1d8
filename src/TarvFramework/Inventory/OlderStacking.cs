namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>
    /// Reads <paramref name="own"/> and <paramref name="addType"/> from older data, which stores them as two
    /// flags. If the data is newer, keeps both as they are.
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
