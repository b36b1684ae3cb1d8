using Halden;

/// <summary>The game's IDs and web pages in the stores that sell it. Stored in "Resources/stores.asset".</summary>
public sealed class StoreSettings : DataAsset
{
    private static readonly PerWorld<StoreSettings> single = new();

    public string leaderboardId = "";

    /// <summary>The ID that the store has given to this game.</summary>
    public string appId = "";

    /// <summary>The name of the game's package on phones, for example "com.example.game".</summary>
    public string packageId = "";

    /// <summary>Address of the page with the maker's other games; empty if there is none.</summary>
    public string searchPage = "";

    /// <summary>Address of the page for reviews; empty if there is none. "{appid}" stands for the ID in <see cref="appId"/>.</summary>
    public string reviewPage = "";

    public static StoreSettings Current => single.Value ??= Assets.Resource<StoreSettings>("stores") ?? new StoreSettings();
}

/// <summary>The game's IDs in the stores, names of kinds of devices, and a few other constants.</summary>
public static class Const
{
    public const string IPAD = "ipad";
    public const string IPHONE = "iphone";
    public const string IPHONE5 = "iphone5";
    public const int Gravity = 10;
    public const bool IS_PC = false;
    public const string deviceType = "";

    public static string LEADER_BOARD_ID => StoreSettings.Current.leaderboardId;
    public static string appid => StoreSettings.Current.appId;
    public static string AndroidBuddleId => StoreSettings.Current.packageId;
}
