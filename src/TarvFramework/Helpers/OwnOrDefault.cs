namespace TarvFramework;

/// <summary>
/// Many definitions can replace a general notice, console text or sound by their own:
/// <c>OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.inventoryAddItem)</c>.
/// </summary>
public static class OwnOrDefault
{
    /// <summary>The general one also when the own one is switched on and missing from the data.</summary>
    public static T Of<T>(bool own, T? ownOne, T general) where T : class? => own && ownOne != null ? ownOne : general;
}
