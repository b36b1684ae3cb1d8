namespace TarvFramework;

public static class OlderPortraits
{
    /// <summary>Data from before portraits had types holds a flag and the one portrait.</summary>
    public static void Read<T>(DataObject data, ref T[] portrait) where T : BaseData, new()
    {
        if (!data.TryRead("usePortrait", out bool used))
            return;
        portrait = used ? [new()] : [];
        if (used && data.GetFile("portrait") is { } only)
            portrait[0].SetData(only);
    }
}
