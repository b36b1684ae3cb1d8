using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Shows a stage's name large over the fight, then lets it shrink into the place where it stays.</summary>
public class StageTitle : Script
{
    /// <summary>Where the name stays, with its text.</summary>
    public RectLayout? place;

    /// <summary>How much longer than the name its brush stroke is, in canvas units.</summary>
    public float overhang = 130;

    /// <summary>Seconds in full size, and on the way.</summary>
    public float stays = 1.7f, shrinks = 0.45f;

    private Vector3 home, middle;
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
        var share = Maths.Clamp01((since - stays) / shrinks);
        if (share == 0)
            middle = Transform.Position;
        home = place.Transform.PointToWorld(new(place.Rect.Center, 0));
        var eased = share * share * (3 - 2 * share);
        Transform.Position = Vector3.Lerp(middle, home, eased);
        Transform.LocalScale = new(Maths.Lerp(Largest, 0.32f, eased));
        Fade(place.WorldObject, share < 1 ? 0 : 1);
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
