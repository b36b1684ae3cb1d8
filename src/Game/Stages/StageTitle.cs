using System;
using Halden;
using TarvFramework;

/// <summary>
/// Shows the name of a stage or place in large letters below the middle of the screen, and then in small ones at its usual place. The name
/// fades instead of moving, so that it doesn't cross the fighters' faces.
/// </summary>
public class StageTitle : Script
{
    /// <summary>The small text that appears when the large one has faded. The large text copies the name from it.</summary>
    public RectLayout? place;

    /// <summary>How much longer than the name the brush stroke has to be, in canvas units.</summary>
    public float overhang = 130;

    /// <summary>How long the name is shown in full size, in seconds.</summary>
    public float stays = 1.7f;

    /// <summary>How long the large name takes to fade out while the small one fades in, in seconds.</summary>
    public float fades = 0.45f;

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

    /// <summary>
    /// Whether the player can interact with somebody or something now. The hint that says so needs the place of the large name.
    /// </summary>
    private static bool IsSomebodyAtHand => Tarv.Initialized
        && Tarv.Game.GetPlayer().Alive()?.InChildren<InteractionController>()?.InteractionAvailable(InteractionType.Any, "") == true;

    private void Write(CanvasText name, string text)
    {
        name.Text = text;
        name.Font = TextTable.Instance.FontFor(name.Font);
        if (WorldObject.Get<RectLayout>() is { } stroke)
            stroke.SizeDelta = stroke.SizeDelta with { X = MathF.Max(stroke.SizeDelta.X, name.PreferredSize.X + overhang) };
    }

    /// <summary>The scale of the large name: 1, or less if the window is too narrow.</summary>
    private float Largest => WorldObject.InAncestors<Canvas>()?.WorldObject.Get<RectLayout>() is { } window && WorldObject.Get<RectLayout>() is { } own
        ? MathF.Min(1, (window.Size.X - 30) / own.Size.X) : 1;

    private static void Fade(WorldObject thing, float opacity) => thing.GetOrAdd<CanvasBranch>().Opacity = opacity;
}
