namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>
    /// Reads from older data how stacks are added to an inventory. Such data contains two flags instead of
    /// <paramref name="addType"/>. Does nothing for newer data.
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
