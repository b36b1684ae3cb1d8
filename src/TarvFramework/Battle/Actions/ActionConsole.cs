namespace TarvFramework;

/// <summary>Decides whether actions write to the console.</summary>
internal static class ActionConsole
{
    /// <summary>
    /// Whether any console shows actions. Check this before you prepare a text, since the work is wasted if no console shows it.
    /// </summary>
    public static bool Prints => Tarv.ConsoleSettings is { displayActions: true } and ({ useConsole: true } or { useCombatantConsoles: true });
}
