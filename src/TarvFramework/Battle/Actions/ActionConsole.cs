namespace TarvFramework;

/// <summary>Decides whether actions write to the console.</summary>
internal static class ActionConsole
{
    /// <summary>Whether the console shows actions at all. Check this before preparing a text, which would be wasted otherwise.</summary>
    public static bool Prints => Tarv.ConsoleSettings is { displayActions: true } and ({ useConsole: true } or { useCombatantConsoles: true });
}
