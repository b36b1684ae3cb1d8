using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// The framework's boxes are laid out for one shape of screen: they would shrink with a narrower window until nobody could read them,
/// and hang far from the edges of a wider one. So they get a screen of the window's shape, in which each keeps its distance from the edge
/// or the middle that it belongs to.
/// The lens that shows two who talk becomes wider, or each would lose half of his face.
/// </summary>
public class TallBoxes : Script
{
    /// <summary>So wide that the widest box still fits.</summary>
    private const float TallWidth = 1350;

    /// <summary>In tall windows the canvas's buttons and title shrink less than the boxes: what stands below that row makes room for it.</summary>
    private const float TopRow = 110, TopRowGrows = 34;

    private static Vector2 Wide => Tarv.GameSettings.defaultScreen;

    private (int Width, int Height) window;
    private Vector2 designed;

    /// <summary>Of those who talk, in degrees.</summary>
    private float wideView;

    /// <summary>Each box's place on the wide screen.</summary>
    private Vector2[] places = [];

    protected override void WhenCreated()
    {
        if (!Tarv.Initialized)
            return;
        places = Array.ConvertAll(Tarv.GUIBoxes.data, static box => new Vector2(box.boxBounds.X, box.boxBounds.Y));
        (designed, wideView) = (Wide, Talk.fieldOfView);
        Fit();
    }

    private static CameraPosition Talk => Tarv.CameraPositions.Get((int)CameraPositionID.Talk);

    protected override void EveryFrame()
    {
        if (places.Length > 0 && window != (Display.Width, Display.Height))
            Fit();
    }

    /// <summary>The project's data outlives this script.</summary>
    protected override void WhenDestroyed()
    {
        if (places.Length > 0)
            Lay(Wide);
    }

    private void Fit()
    {
        window = (Display.Width, Display.Height);
        var shape = (float)window.Width / window.Height;
        var width = MathF.Max(TallWidth, Wide.Y * shape);
        Lay(new(width, width / shape));
    }

    private void Lay(Vector2 screen)
    {
        if (screen == designed)
            return;
        designed = screen;
        for (var i = 0; i < places.Length; i++)
        {
            var (box, place) = (Tarv.GUIBoxes.data[i], places[i]);
            var before = box.boxBounds.Position;
            box.boxBounds = box.boxBounds with { X = Move(place.X, Wide.X, screen.X), Y = Move(place.Y, Wide.Y, screen.Y) + Lower(place, screen.X) };
            TakeAlong(box, box.boxBounds.Position - before);
        }
        Talk.fieldOfView = MathF.Atan(MathF.Tan(wideView / 2 * Maths.ToRadians) * MathF.Max(1, screen.Y / screen.X * 1.1f)) * 2 * Maths.ToDegrees;
        var game = Tarv.GameSettings;
        TarvCore.InitializeMatrix(screen, game.guiPadding, game.guiScaleMode, game.guiAnchor);
        Tarv.GUI.RecreateHUDs();
    }

    /// <summary>Somebody may be speaking while the window changes.</summary>
    private static void TakeAlong(GUIBoxSetting kind, Vector2 way)
    {
        foreach (var box in Tarv.GUI.GetBoxes(kind.layerID))
            if (box.settings == kind)
                box.SetBasePosition(box.bounds.X + way.X, box.bounds.Y + way.Y);
    }

    /// <summary>What the top row needs of the room below it.</summary>
    private static float Lower(Vector2 place, float width)
    {
        var grown = TopRowGrows * MathF.Max(0, Wide.X - width) / (Wide.X - TallWidth);
        return place.Y >= TopRow && place.Y < Wide.Y / 3 ? grown : 0;
    }

    /// <summary>What lies in the first third stays, in the last third it moves with the edge, and between with the middle.</summary>
    private static float Move(float place, float from, float to) =>
        place < from / 3 ? place : place > from * 2 / 3 ? place + to - from : place + (to - from) / 2;
}
