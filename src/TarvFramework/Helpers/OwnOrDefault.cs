namespace TarvFramework;

/// <summary>
/// Chooses which notice, console text or sound to use: a definition's own one, or the general one from the settings. An example is
/// <c>OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.inventoryAddItem)</c>.
/// </summary>
public static class OwnOrDefault
{
    /// <summary>
    /// Returns <paramref name="ownOne"/> if <paramref name="own"/> is true. Otherwise, or if
    /// <paramref name="ownOne"/> is null, returns <paramref name="general"/>.
    /// </summary>
    public static T Of<T>(bool own, T? ownOne, T general) where T : class? => own && ownOne != null ? ownOne : general;
}
