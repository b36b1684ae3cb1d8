using System;
using System.Linq;
using Halden;
using TarvFramework;

/// <summary>Lets the result of a duel slide in from above, beside whoever still stands there: nobody wants his victory covered up.</summary>
public class ResultPlace : Script
{
    /// <summary>
    /// From the middle of the screen to that of the panel, where the screen is wide enough, from the panel to the screen's side, and from its
    /// upper edge, along which the score stands.
    /// </summary>
    private const float Aside = 250, Margin = 12, Above = 58;

    /// <summary>Of the way to the side: on a very wide screen it leaves both fighters in sight.</summary>
    private const float Outwards = 0.85f;

    private float side, height;

    protected override void WhenEnabled()
    {
        side = StandsRight() ? -1 : 1;
        Sliding.Fade(WorldObject, 1);
        Tweens.Value(this, 420, 0, 1, left => height = left, Ease.OutExponential, realTime: true);
        Place();
    }

    // The window may change its shape meanwhile.
    protected override void EveryFrame() => Place();

    private void Place()
    {
        if (WorldObject.Get<RectLayout>() is not { } layout || Transform.Parent?.WorldObject.Get<RectLayout>() is not { } screen)
            return;
        var room = (screen.Rect.Size - layout.Rect.Size) / 2;
        var x = Math.Clamp(room.X - Margin, 0, Math.Max(Aside, room.X * Outwards));
        // Tall windows have no room beside him for a whole panel: there it comes from below, and leaves his face free.
        var y = screen.Rect.Height > screen.Rect.Width ? Margin - room.Y - height : room.Y - Above + height;
        layout.AnchoredPosition = new(side * x, y);
    }

    private static bool StandsRight()
    {
        var standing = Tarv.Game.Combatants.GetAll().Where(fighter => !fighter.Dead && fighter.SpawnedObject.IsAlive()).ToArray();
        return Camera.Main is { } camera && standing.Length > 0
            && standing.Average(fighter => camera.WorldToViewport(fighter.SpawnedObject!.Transform.Position).X) > 0.5f;
    }
}
