namespace TarvFramework;

/// <summary>The running game.</summary>
public sealed class GameHandler
{
    /// <summary>The index of the language in which the game speaks.</summary>
    public int Language { get; set; }
}
