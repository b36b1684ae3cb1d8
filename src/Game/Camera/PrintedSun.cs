using System;
using System.Numerics;
using Halden;

/// <summary>
/// Turns the sun or moon red while the image looks like a woodblock print, at the end of a duel. If the sun or moon is
/// hidden, this class also moves it to a gap between the trees.
/// </summary>
internal sealed class PrintedSun
{
    /// <summary>The height in the image to which a hidden sun moves, from 0 (bottom) to 1 (top). It moves higher if trees are in the way.</summary>
    private const float Height = 0.8f;

    /// <summary>
    /// The minimum and maximum diameter of a sun that has to appear elsewhere, in degrees. A larger one would reach down behind the hills.
    /// </summary>
    private const float MinBreadth = 7, MaxBreadth = 10;

    /// <summary>
    /// The sun moves only to a place where more than the share <c>MinShare</c> of it is visible. If there are several, it moves to the one
    /// with the highest score. The score is the visible share, minus a penalty for the distance from the ideal place: <c>WidthPenalty</c>
    /// for each image width and <c>HeightPenalty</c> for each image height.
    /// </summary>
    private const float MinShare = 0.7f, WidthPenalty = 0.7f, HeightPenalty = 0.2f;

    /// <summary>
    /// The minimum ratio of the gap's size to the sun's. <see cref="VisibleSky"/> can't notice hills that hide only the lowest
    /// part of the sun. Perspective also stretches the sun near the edges of the image.
    /// </summary>
    private const float Margin = 1.15f;

    private static readonly Color red = Color.FromHex("#d13324");

    private readonly Atmosphere sky;
    private readonly Color own;

    /// <param name="winner">The fighter who has won. If the sun isn't visible yet, it appears beside the
    /// loser, on the side away from the winner. No brush stroke crosses it there.</param>
    public PrintedSun(Atmosphere sky, Camera eye, WorldObject loser, WorldObject winner)
    {
        (this.sky, own) = (sky, sky.sun);
        var seen = new VisibleSky(eye);
        if (sky.sunSize > 0 && seen.Share(InPicture(eye, sky.SunDirection), Radius(eye, sky.sunSize)) > MinShare)
            return;
        var breadth = Math.Clamp(sky.sunSize, MinBreadth, MaxBreadth);
        var radius = Radius(eye, breadth);
        var (x, other) = (eye.WorldToViewport(loser.Transform.Position).X, eye.WorldToViewport(winner.Transform.Position).X);
        if (FindGap(seen, radius * Margin, x + (x < other ? -radius.X : radius.X)) is not { } gap)
            return;
        var way = eye.ViewportToWorld(new(gap, 1)) - eye.ViewportToWorld(default);
        sky.SunDirection = way;
        // Perspective enlarges the sun towards the edges of the image, where it would no longer fit into the gap.
        sky.sunSize = breadth / way.Length();
    }

    /// <param name="share">How much the image looks like a print, from 0 to 1.</param>
    public void Print(float share) => sky.sun = Color.Lerp(own, red, share);

    private static Vector2? FindGap(VisibleSky seen, Vector2 radius, float wanted)
    {
        const float step = 0.02f;
        var (best, found) = (float.NegativeInfinity, default(Vector2?));
        for (var x = radius.X; x <= 1 - radius.X; x += step)
            for (var y = Height; y <= 1 - radius.Y; y += step)
            {
                var share = seen.Share(new(x, y), radius);
                var worth = share - MathF.Abs(x - wanted) * WidthPenalty - (y - Height) * HeightPenalty;
                if (share > MinShare && worth > best)
                    (best, found) = (worth, new(x, y));
            }
        return found;
    }

    private static Vector2 InPicture(Camera eye, Vector3 way)
    {
        var place = eye.WorldToViewport(eye.Transform.Position + way * 1000);
        return place.Z > 0 ? new(place.X, place.Y) : new(-1);
    }

    /// <summary>Returns the radius of the sun as shares of the image's width and height.</summary>
    private static Vector2 Radius(Camera eye, float degrees)
    {
        var half = MathF.Tan(degrees / 2 * Maths.ToRadians) / MathF.Tan(eye.FieldOfView / 2 * Maths.ToRadians) / 2;
        return new(half / eye.Aspect, half);
    }
}
