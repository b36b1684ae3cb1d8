namespace TarvFramework;

public static class OlderPortraits
{
    /// <summary>Reads data from before portraits had types. Such data contains a single portrait, and whether to use it.</summary>
    public static void Read<T>(DataObject data, ref T[] portrait) where T : BaseData, new()
    {
        if (!data.TryRead("usePortrait", out bool used))
            return;
        portrait = used ? [new()] : [];
        if (used && data.GetFile("portrait") is { } only)
            portrait[0].SetData(only);
    }
}
