using System.Numerics;

/// <summary>A finger in a duel, from when it comes down until the next one with its number does.</summary>
/// <param name="began">Where it came down, in pixels.</param>
/// <param name="beganInZone">It draws cuts, also where it leaves the sword's zone.</param>
/// <param name="isOnButton">It came down on a button, and never leads the sword.</param>
internal sealed class SwordFinger(Vector2 began, bool beganInZone, bool isOnButton)
{
    public readonly Vector2 Began = began;
    public readonly bool BeganInZone = beganInZone, IsOnButton = isOnButton;

    /// <summary>The movement that it makes has already been a cut.</summary>
    public bool HasCut;
}
