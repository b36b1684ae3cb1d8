namespace TarvFramework;

/// <summary>Decides whether actions write to the console.</summary>
internal static class ActionConsole
{
    /// <summary>Whether any console shows actions. Check this before you prepare a text, which nobody would see otherwise.</summary>
    public static bool Prints => Tarv.ConsoleSettings is { displayActions: true } and ({ useConsole: true } or { useCombatantConsoles: true });
}
