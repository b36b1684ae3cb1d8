using System;
using Halden;
using TarvFramework;

/// <summary>Shows a stage's name large below the fight, and then small in the place where it stays. On a way between the two it would cross the fighters' faces.</summary>
public class StageTitle : Script
{
    /// <summary>Where the name stays, with its text.</summary>
    public RectLayout? place;

    /// <summary>How much longer than the name its brush stroke is, in canvas units.</summary>
    public float overhang = 130;

    /// <summary>Seconds in full size, and until it is seen only in its place.</summary>
    public float stays = 1.7f, fades = 0.45f;

    private float since;

    protected override void EveryFrame()
    {
        if (!place.IsAlive())
            return;
        if (since == 0 && WorldObject.InChildren<CanvasText>() is { } name)
            Write(name, place.WorldObject.InChildren<CanvasText>()?.Text ?? "");
        since += Clock.RealDelta;
        if (IsSomebodyAtHand)
            since = MathF.Max(since, stays);
        var share = Maths.Clamp01((since - stays) / fades);
        Transform.LocalScale = new(Largest);
        Fade(WorldObject, 1 - share);
        Fade(place.WorldObject, share);
        if (share >= 1)
            WorldObject.Active = false;
    }

    /// <summary>What one can do with him is written in the same place.</summary>
    private static bool IsSomebodyAtHand => Tarv.Initialized
        && Tarv.Game.GetPlayer().Alive()?.InChildren<InteractionController>()?.InteractionAvailable(InteractionType.Any, "") == true;

    private void Write(CanvasText name, string text)
    {
        (name.Text, name.Font) = (text, TextTable.Instance.FontFor(name.Font));
        if (WorldObject.Get<RectLayout>() is { } stroke)
            stroke.SizeDelta = stroke.SizeDelta with { X = MathF.Max(stroke.SizeDelta.X, name.PreferredSize.X + overhang) };
    }

    /// <summary>Narrow windows have no room for the full size.</summary>
    private float Largest => WorldObject.InAncestors<Canvas>()?.WorldObject.Get<RectLayout>() is { } window && WorldObject.Get<RectLayout>() is { } own
        ? MathF.Min(1, (window.Size.X - 30) / own.Size.X) : 1;

    private static void Fade(WorldObject thing, float opacity) => thing.GetOrAdd<CanvasBranch>().Opacity = opacity;
}
