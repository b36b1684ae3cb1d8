using System.Numerics;

/// <summary>Remembers how a touch began in a duel, and whether the finger has already made a cut.</summary>
/// <param name="began">Where the finger came down, in pixels.</param>
/// <param name="beganInZone">Whether the finger came down in the sword zone. Such a finger
/// also makes a cut when it is lifted outside the zone.</param>
/// <param name="isOnButton">Whether the finger came down on a button. Such a finger never leads the sword.</param>
internal sealed class SwordFinger(Vector2 began, bool beganInZone, bool isOnButton)
{
    public readonly Vector2 Began = began;
    public readonly bool BeganInZone = beganInZone, IsOnButton = isOnButton;

    /// <summary>Whether the finger's current movement has already made a cut.</summary>
    public bool HasCut;
}
