using System.Numerics;

/// <summary>A finger in a duel, from the moment when it comes down until the next one with its number does.</summary>
/// <param name="began">Where it came down, in pixels.</param>
/// <param name="beganInZone">Whether it came down in the sword zone. It then draws cuts, even after it has left the zone.</param>
/// <param name="isOnButton">Whether it came down on a button. It then never leads the sword.</param>
internal sealed class SwordFinger(Vector2 began, bool beganInZone, bool isOnButton)
{
    public readonly Vector2 Began = began;
    public readonly bool BeganInZone = beganInZone, IsOnButton = isOnButton;

    /// <summary>Whether its current movement has already made a cut.</summary>
    public bool HasCut;
}
