namespace TarvFramework;

/// <summary>
/// Chooses between a definition's own notice, console text or sound and the general one: <c>OwnOrDefault.Of(ownConsoleAdd,
/// consoleAdd, Tarv.ConsoleSettings.inventoryAddItem)</c>.
/// </summary>
public static class OwnOrDefault
{
    /// <summary>
    /// Returns the definition's own object if <paramref name="own"/> is true and the data contains one. Otherwise returns the general one.
    /// </summary>
    public static T Of<T>(bool own, T? ownOne, T general) where T : class? => own && ownOne != null ? ownOne : general;
}
