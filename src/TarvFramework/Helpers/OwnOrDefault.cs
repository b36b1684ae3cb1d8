namespace TarvFramework;

/// <summary>
/// Chooses between a definition's own notice, console text or sound and the general one: <c>OwnOrDefault.Of(ownConsoleAdd,
/// consoleAdd, Tarv.ConsoleSettings.inventoryAddItem)</c>.
/// </summary>
public static class OwnOrDefault
{
    /// <summary>
    /// Returns the definition's own object if it is switched on. If that is missing from the data, returns the general one.
    /// </summary>
    public static T Of<T>(bool own, T? ownOne, T general) where T : class? => own && ownOne != null ? ownOne : general;
}
