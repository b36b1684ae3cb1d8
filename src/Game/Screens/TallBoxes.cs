using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Adapts the framework's boxes to the shape of the window. In tall windows, also gives the camera for conversations a wider view.
/// </summary>
public class TallBoxes : Script
{
    /// <summary>
    /// Minimum width of the area in which the boxes are laid out, in pixels of the GUI's layout. The widest box still fits into it.
    /// </summary>
    private const float MinWidth = 1350;

    /// <summary>The height of the row of boxes at the top of the screen, in pixels of the GUI's layout.</summary>
    private const float TopRowHeight = 110;

    /// <summary>How much higher the top row of boxes can become in tall windows, in pixels of the GUI's layout.</summary>
    private const float MaxTopRowGrowth = 34;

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
    /// Gives the boxes their usual places again. This script has changed the places in the project's data, which other scenes also use.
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
        var width = MathF.Max(MinWidth, Wide.Y * shape);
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
    /// Moves all open boxes of one kind by the same distance, for example if the window changes its shape during a conversation.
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
        var grown = MaxTopRowGrowth * MathF.Max(0, Wide.X - width) / (Wide.X - MinWidth);
        return place.Y >= TopRowHeight && place.Y < Wide.Y / 3 ? grown : 0;
    }

    /// <summary>
    /// Returns a box's position along one axis after the screen was resized. The box keeps its
    /// distance from the nearest edge or from the middle.
    /// </summary>
    private static float Move(float place, float from, float to) =>
        place < from / 3 ? place : place > from * 2 / 3 ? place + to - from : place + (to - from) / 2;
}
