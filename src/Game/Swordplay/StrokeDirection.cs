using Halden;

/// <summary>The eight directions of a cut, numbered as in the animation clips: clockwise from 1, which is down, to 8.</summary>
public static class StrokeDirection
{
    /// <summary>Returns the number of the direction that is nearest to an angle.</summary>
    /// <param name="angle">The direction of the cut, in degrees anticlockwise from the right. An angle exactly between two
    /// directions belongs to the one further anticlockwise.</param>
    public static int Of(float angle)
    {
        var eighth = (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8;
        return eighth == 7 ? 8 : 7 - eighth;
    }
}
