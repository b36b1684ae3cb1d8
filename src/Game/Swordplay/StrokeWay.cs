using Halden;

/// <summary>The eight ways of a cut, as clips number them: 1 down, then clockwise to 8 down right.</summary>
public static class StrokeWay
{
    /// <param name="angle">In degrees upwards from the right; a way reaches from its lower bound up to, but without, its upper one.</param>
    public static int Of(float angle)
    {
        var eighth = (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8;
        return eighth == 7 ? 8 : 7 - eighth;
    }
}
