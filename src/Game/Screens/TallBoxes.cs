using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Arranges the framework's boxes for the shape of the window, since they were designed for a single shape of screen. Without this, they
/// would be too small to read in narrow windows, and far from the edges in wide ones. Each box keeps its distance from the nearest edge or
/// from the middle. In tall windows, the camera for conversations also gets a wider view, so that it doesn't cut off half of each face.
/// </summary>
public class TallBoxes : Script
{
    /// <summary>
    /// Minimum width of the area in which the boxes are laid out, in pixels of the GUI's layout. The widest box still fits into it.
    /// </summary>
    private const float TallWidth = 1350;

    /// <summary>The height of the row of boxes at the top of the screen, in pixels of the GUI's layout.</summary>
    private const float TopRow = 110;

    /// <summary>
    /// How much higher the row of boxes at the top of the screen can become in tall windows, in pixels of the
    /// GUI's layout. The boxes below it are moved down.
    /// </summary>
    private const float TopRowGrows = 34;

    private static Vector2 Wide => Tarv.GameSettings.defaultScreen;

    private (int Width, int Height) window;
    private Vector2 designed;

    /// <summary>The usual field of view of the camera for conversations, in degrees.</summary>
    private float wideView;

    /// <summary>The position of each box on the usual wide screen.</summary>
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

    /// <summary>
    /// Gives the boxes their usual places again. These places are part of the project's data, which
    /// stays in use after this script is destroyed.
    /// </summary>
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

    /// <summary>
    /// Moves all open boxes of one kind by the same distance. Needed if the window changes its shape while a
    /// box is open, for example during a conversation.
    /// </summary>
    private static void TakeAlong(GUIBoxSetting kind, Vector2 way)
    {
        foreach (var box in Tarv.GUI.GetBoxes(kind.layerID))
            if (box.settings == kind)
                box.SetBasePosition(box.bounds.X + way.X, box.bounds.Y + way.Y);
    }

    /// <summary>Returns how far a box has to move down, because the top row above it grows in narrow windows.</summary>
    private static float Lower(Vector2 place, float width)
    {
        var grown = TopRowGrows * MathF.Max(0, Wide.X - width) / (Wide.X - TallWidth);
        return place.Y >= TopRow && place.Y < Wide.Y / 3 ? grown : 0;
    }

    /// <summary>
    /// Returns the new position of a box along one axis, after the screen's length along this axis has changed. In the first third of the
    /// screen, a box keeps its position. In the last third, it moves with the far edge, and between them half as far.
    /// </summary>
    private static float Move(float place, float from, float to) =>
        place < from / 3 ? place : place > from * 2 / 3 ? place + to - from : place + (to - from) / 2;
}
