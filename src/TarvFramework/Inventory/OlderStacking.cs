namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>Data from when stacks either merged or not tells it by two flags.</summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
