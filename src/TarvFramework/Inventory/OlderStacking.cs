namespace TarvFramework;

internal static class OlderStacking
{
    /// <summary>Reads how stacks are added from older data, in which two flags decided whether they are merged.</summary>
    public static void Read(DataObject data, ref bool own, ref InventoryAddType addType)
    {
        if (!data.TryRead("overrideAutoStack", out bool overrides))
            return;
        own = overrides;
        if (overrides && data.Get("autoStack", false))
            addType = InventoryAddType.AutoStack;
    }
}
