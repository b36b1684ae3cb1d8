using System;
using System.Linq;
using Halden;
using TarvFramework;

/// <summary>Attached to the result panel of a duel: slides it to a place on the screen where it doesn't hide the winner's face.</summary>
public class ResultPlace : Script
{
    /// <summary>
    /// The panel's usual distance from the middle of the screen, in canvas units. It is smaller on
    /// narrow screens and larger on very wide ones.
    /// </summary>
    private const float SideDistance = 250;

    /// <summary>The panel's minimum distance from the side of the screen, in canvas units.</summary>
    private const float Margin = 12;

    /// <summary>The height of the strip at the upper edge of the screen that is kept free for the score, in canvas units.</summary>
    private const float ScoreHeight = 58;

    /// <summary>
    /// How far the panel moves aside on a very wide screen, from 0 (the middle) to 1 (the edge). With a smaller value, it would
    /// hide the loser although there is enough room beside him.
    /// </summary>
    private const float WideScreenShare = 0.85f;

    private float side, height;

    protected override void WhenEnabled()
    {
        side = StandsRight() ? -1 : 1;
        Sliding.Fade(WorldObject, 1);
        Tweens.Value(this, 420, 0, 1, left => height = left, Ease.OutExponential, realTime: true);
        Place();
    }

    // Runs every frame, since the window may change its shape while the result is shown.
    protected override void EveryFrame() => Place();

    private void Place()
    {
        if (WorldObject.Get<RectLayout>() is not { } layout || Transform.Parent?.WorldObject.Get<RectLayout>() is not { } screen)
            return;
        var room = (screen.Rect.Size - layout.Rect.Size) / 2;
        var x = Math.Clamp(room.X - Margin, 0, Math.Max(SideDistance, room.X * WideScreenShare));
        // A tall window has no room for the panel beside the winner, so the panel stays near the lower edge, below his face.
        var y = screen.Rect.Height > screen.Rect.Width ? Margin - room.Y - height : room.Y - ScoreHeight + height;
        layout.AnchoredPosition = new(side * x, y);
    }

    private static bool StandsRight()
    {
        var standing = Tarv.Game.Combatants.GetAll().Where(fighter => !fighter.Dead && fighter.SpawnedObject.IsAlive()).ToArray();
        return Camera.Main is { } camera && standing.Length > 0
            && standing.Average(fighter => camera.WorldToViewport(fighter.SpawnedObject!.Transform.Position).X) > 0.5f;
    }
}
