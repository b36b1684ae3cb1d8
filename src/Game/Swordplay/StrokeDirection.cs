using Halden;

/// <summary>Numbers the eight directions of a cut as clips do: 1 is down, then clockwise to 8, down and right.</summary>
public static class StrokeDirection
{
    /// <param name="angle">The direction of the cut, in degrees anticlockwise from the right. An angle exactly between two
    /// directions belongs to the one further anticlockwise.</param>
    public static int Of(float angle)
    {
        var eighth = (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8;
        return eighth == 7 ? 8 : 7 - eighth;
    }
}
