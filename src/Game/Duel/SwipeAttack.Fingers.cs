using System.Collections.Generic;
using System.Numerics;
using Halden;

// Fingers. Several can touch the screen, but only one at a time leads the sword.
public partial class SwipeAttack
{
    /// <summary>The number of the finger that leads the sword; −1 for none.</summary>
    [NotStored] public int AtkFingerID = -1;
    public bool HittestFlag => AtkFingerID >= 0;

    /// <summary>All fingers by their number. Each is kept until the next finger with the same number touches the screen.</summary>
    private readonly Dictionary<int, SwordFinger> fingers = [];

    private bool IsInZone(Vector2 point) => SwipeArea.IsAlive() && SwipeArea.Layout.ContainsScreenPoint(point);

    /// <summary>Returns whether the finger came down in the sword zone. Such a finger never makes the player step aside.</summary>
    public bool HasTaken(int finger) => fingers.TryGetValue(finger, out var taken) && taken.BeganInZone;

    /// <summary>
    /// Returns whether the finger leads the sword. A finger that came down outside the sword zone must first move farther than a flick.
    /// </summary>
    private bool LeadsSword(Finger touch) =>
        IsInZone(touch.Position) && fingers.TryGetValue(touch.Id, out var finger) && !finger.IsOnButton
        && (finger.BeganInZone || Vector2.Distance(finger.Began, touch.Position) > Gestures.LongestFlick);

    /// <summary>Returns the newest finger that can lead the sword, or −1 if there is none.</summary>
    private int FindLeader()
    {
        var touches = Input.Fingers;
        for (var i = touches.Count - 1; i >= 0; i--)
            if (LeadsSword(touches[i]))
                return touches[i].Id;
        return -1;
    }

    /// <summary>
    /// Changes which finger leads the sword; −1 for none. If the previous finger was drawing a stroke, this stroke becomes a cut.
    /// </summary>
    private void ChangeLeader(int leader)
    {
        if (AtkSwipingFlag && leader != AtkFingerID)
            AttackFire();
        AtkFingerID = leader;
    }

    /// <summary>How a finger touched the screen.</summary>
    /// <param name="Began">Where the finger came down, in pixels.</param>
    /// <param name="BeganInZone">Whether the finger came down in the sword zone. Such a finger
    /// also makes a cut when it is lifted outside the zone.</param>
    /// <param name="IsOnButton">Whether the finger came down on a button. Such a finger never leads the sword.</param>
    private readonly record struct SwordFinger(Vector2 Began, bool BeganInZone, bool IsOnButton);
}
