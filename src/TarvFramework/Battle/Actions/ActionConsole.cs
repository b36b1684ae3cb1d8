namespace TarvFramework;

/// <summary>What actions write to the console.</summary>
internal static class ActionConsole
{
    /// <summary>Asked first, so that nobody prepares texts that nobody reads.</summary>
    public static bool Prints => Tarv.ConsoleSettings is { displayActions: true } and ({ useConsole: true } or { useCombatantConsoles: true });
}
