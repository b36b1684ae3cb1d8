using Halden;

/// <summary>The eight directions of a cut, numbered as in the animation clips: clockwise from 1, which is down, to 8.</summary>
public static class StrokeDirection
{
    /// <summary>Returns which of the eight directions of a cut is nearest to an angle, as a number from 1 to 8.</summary>
    /// <param name="angle">The direction of the cut, in degrees anticlockwise from the right. An angle exactly between two
    /// directions belongs to the one further anticlockwise.</param>
    public static int Of(float angle)
    {
        var eighth = (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8;
        return eighth == 7 ? 8 : 7 - eighth;
    }
}
