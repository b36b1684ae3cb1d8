using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// How the GUI is fitted to a screen whose size differs from the size that the GUI is designed for. Stored data
/// contains this enum's numeric values, so they must not change.
/// </summary>
public enum GUIScaleMode
{
    /// <summary>Fills the screen, but may distort the GUI.</summary>
    StretchToFill = 0,

    /// <summary>Fills the screen without distortion. Parts of the GUI may be outside the screen.</summary>
    ScaleAndCrop = 1,

    /// <summary>Fits the whole GUI into the screen without distortion. There may be empty space at the edges.</summary>
    ScaleToFit = 2,
    NoScale = 3,
}

/// <summary>
/// Maps GUI coordinates to the real screen. GUI coordinates are pixels on the screen that the GUI is designed for, with y pointing down.
/// </summary>
public sealed class UIMatrix
{
    private Vector2 screenSize = new(1920, 1080);

    /// <summary>Free space at the left, top, right and bottom of the real screen, in pixels.</summary>
    private Vector4 padding;
    private GUIScaleMode scaleMode;
    private TextAnchor anchor;

    public UIMatrix() { }

    public UIMatrix(Vector4 padding, GUIScaleMode scaleMode, TextAnchor anchor) => Init(padding, scaleMode, anchor);

    /// <summary>The matrix from GUI coordinates to the screen; all zero before the first <see cref="CreateMatrix"/>.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>The same as <see cref="Matrix"/>, but for the canvas UI, whose y axis points up instead of down.</summary>
    public Matrix4x4 NewUIMatrix { get; private set; }
    public Matrix4x4 RevertMatrix { get; private set; }
    public Vector3 Scale { get; private set; } = Vector3.One;
    public Vector3 Translate { get; private set; }
    public Vector3 NewUITranslate { get; private set; }

    public void Init(Vector4 padding, GUIScaleMode scaleMode, TextAnchor anchor) =>
        (this.padding, this.scaleMode, this.anchor) = (padding, scaleMode, anchor);

    public void CreateMatrix()
    {
        Scale = Vector3.One;
        if (!World.Current.IsPlaying)
        {
            Matrix = RevertMatrix = Matrix4x4.Identity;
            return;
        }
        var designed = TarvCore.Instance.DefaultScreenSize;
        var free = new Vector2(Display.Width, Display.Height) - FitFactor() * designed;
        var shift = scaleMode == GUIScaleMode.StretchToFill ? Vector2.Zero : GUIHelper.GetVector2Anchor(free, anchor);
        if (scaleMode == GUIScaleMode.StretchToFill)
            free = Vector2.Zero;
        Translate = new(shift.X + padding.X, shift.Y + padding.Y, 0);
        screenSize = new Vector2(Display.Width - padding.X - padding.Z, Display.Height - padding.Y - padding.W) - free;
        Scale = new(Unify(screenSize / designed), 1);
        // On the canvas, y points up.
        NewUITranslate = Translate with { Y = -Translate.Y };
        Matrix = Maths.Compose(Translate, Quaternion.Identity, Scale);
        NewUIMatrix = Maths.Compose(NewUITranslate, Quaternion.Identity, Scale);
        RevertMatrix = Matrix4x4.Invert(Matrix, out var revert) ? revert : Matrix4x4.Identity;
    }

    private float FitFactor()
    {
        var real = TarvCore.Instance.RealScale;
        return scaleMode switch
        {
            GUIScaleMode.ScaleToFit => MathF.Min(real.X, real.Y),
            GUIScaleMode.ScaleAndCrop => MathF.Max(real.X, real.Y),
            _ => 1,
        };
    }

    private Vector2 Unify(Vector2 scale) => scaleMode switch
    {
        GUIScaleMode.NoScale => Vector2.One,
        GUIScaleMode.ScaleToFit => new(MathF.Min(scale.X, scale.Y)),
        GUIScaleMode.ScaleAndCrop => new(MathF.Max(scale.X, scale.Y)),
        _ => scale,
    };
}

/// <summary>Aligns things in an area by one of nine anchors: the centre, a corner or the middle of an edge.</summary>
public static class GUIHelper
{
    /// <summary>
    /// Returns how far to move something to the right and down, so that it is aligned within a larger area.
    /// <paramref name="offset"/> is the free space: the area's size minus the size of the thing.
    /// </summary>
    public static Vector2 GetVector2Anchor(Vector2 offset, TextAnchor anchor) => offset * Shares(anchor);

    /// <summary>Returns the anchor's point on a rectangle. For an undefined anchor, returns zero instead.</summary>
    public static Vector2 GetRectAnchor(Rect rect, TextAnchor anchor) =>
        IsAnchor(anchor) ? rect.Position + rect.Size * Shares(anchor) : Vector2.Zero;

    /// <summary>
    /// Moves a rectangle to the right by a share of <paramref name="width"/>, and down by a share of <paramref name="height"/>. The anchor
    /// decides the share: nothing for the upper left corner, half for the centre, and all for the lower right corner.
    /// </summary>
    public static void GetRectAnchor(ref Rect rect, float width, float height, TextAnchor anchor) =>
        rect.Position += new Vector2(width, height) * Shares(anchor);

    public static void GetRectAnchorReverse(ref Rect rect, float width, float height, TextAnchor anchor) =>
        rect.Position -= new Vector2(width, height) * Shares(anchor);

    /// <summary>
    /// Returns where the upper left corner of an element has to be, relative to the upper left corner of its cell. The element's
    /// <paramref name="anchor"/> then lies at <paramref name="position"/>.
    /// </summary>
    /// <param name="relativeTo">The point of the cell from which the position is measured, for example its centre.</param>
    internal static Vector2 GetOffset(Vector2 position, Vector2 size, TextAnchor anchor, Rect cell, TextAnchor relativeTo) =>
        position + GetRectAnchor(cell, relativeTo) - cell.Position - GetVector2Anchor(size, anchor);

    /// <summary>Returns the column (X) and row (Y) of an entry in a grid, both counted from 0.</summary>
    internal static Vector2 GetCell(int index, int rows, int columns, ColumnFill fill) =>
        fill == ColumnFill.Vertical ? new(index % columns, index / columns) : new(index / rows, index % rows);

    private static bool IsAnchor(TextAnchor anchor) => (int)anchor is >= 0 and <= 8;

    private static Vector2 Shares(TextAnchor anchor) =>
        IsAnchor(anchor) ? new((int)anchor % 3 / 2f, (int)anchor / 3 / 2f) : Vector2.Zero;
}
