using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Draws brush strokes through points in the local space of its object. Finished strokes fade away.</summary>
public sealed class BrushRenderer : Renderer
{
    /// <summary>The material for brush renderers that have no material of their own.</summary>
    private static readonly Material ink = new("Brush");

    /// <summary>How long a stroke's width takes to cover two thirds of the way to its new value when the hand's speed changes, in seconds.</summary>
    private const float Lag = 0.018f;

    private readonly List<Stroke> strokes = [];

    private sealed class Stroke
    {
        public readonly List<(Vector3 Place, float Way, float Width)> Points = [];

        /// <summary>When the last point was added, in seconds of real time.</summary>
        public double Last;
        public float Age;
        public bool IsOver;
    }

    /// <summary>Width of a stroke where it is widest, in world units.</summary>
    [field: Stored] public float Width { get; set; } = 0.05f;

    /// <summary>
    /// Speed at which a stroke reaches its full width, in units per second. Slower strokes are thinner; 0 for full width at any speed.
    /// </summary>
    [field: Stored] public float FullSpeed { get; set; }

    /// <summary>How long a finished stroke takes to disappear, in seconds.</summary>
    [field: Stored] public float Drying { get; set; } = 0.33f;
    [field: Stored] public Color Color { get; set; } = Color.Black;

    public override Box Bounds
    {
        get
        {
            var bounds = new Box(Transform.Position, Transform.Position);
            foreach (var stroke in strokes)
                foreach (var (place, _, _) in stroke.Points)
                    bounds = bounds.Include(Transform.PointToWorld(place));
            return new(bounds.Min - new Vector3(Width), bounds.Max + new Vector3(Width));
        }
    }

    internal override bool IsFlat => true;

    /// <summary>Finishes the current stroke and begins a new one at a point in the object's local space.</summary>
    public void Begin(Vector3 point)
    {
        Lift();
        strokes.Add(new Stroke { Last = Clock.ExactRealNow });
        strokes[^1].Points.Add((point, 0, FullSpeed > 0 ? 0.4f : 1));
    }

    /// <summary>
    /// Continues the current stroke to a point in the object's local space. Does nothing after <see cref="Lift"/>, until a new stroke begins.
    /// </summary>
    public void DrawTo(Vector3 point)
    {
        if (strokes.Count == 0 || strokes[^1] is not { IsOver: false } stroke)
            return;
        var (before, way, width) = stroke.Points[^1];
        var step = Vector3.Distance(before, point);
        if (step < Width * 0.05f)
            return;
        var seconds = MathF.Max(0.001f, (float)(Clock.ExactRealNow - stroke.Last));
        var speed = step / seconds;
        // The width follows the speed of the hand with a short delay, as with the hairs of a real brush.
        var wanted = FullSpeed > 0 ? Maths.Lerp(0.4f, 1, Maths.Clamp01(speed / FullSpeed)) : 1;
        stroke.Points.Add((point, way + step, Maths.Lerp(width, wanted, 1 - MathF.Exp(-seconds / Lag))));
        stroke.Last = Clock.ExactRealNow;
    }

    public void Lift()
    {
        if (strokes.Count > 0)
            strokes[^1].IsOver = true;
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        strokes.Clear();
    }

    internal override void Advance(World world)
    {
        foreach (var stroke in strokes)
            if (stroke.IsOver)
                stroke.Age += world.Time.Delta / MathF.Max(0.001f, Drying);
        strokes.RemoveAll(static stroke => stroke.Age >= 1);
    }

    internal override void Draw(CameraView view, bool seen)
    {
        var material = SharedMaterial.IsAlive() ? MaterialFor(0) : ink;
        foreach (var stroke in strokes)
            if (stroke.Points.Count > 1)
                Draw(view, stroke, material);
    }

    private void Draw(CameraView view, Stroke stroke, Material material)
    {
        const int pieces = 6;
        var points = stroke.Points;
        var rgba = Color.WithAlpha(Color.A * (1 - stroke.Age * stroke.Age)).ToRgba();
        var (lastA, lastB) = (default(SceneVertex), default(SceneVertex));
        for (var i = 0; i <= (points.Count - 1) * pieces; i++)
        {
            var at = PointAt(points, i / (float)pieces, out var way, out var width);
            var along = PointAt(points, i / (float)pieces + 0.05f, out _, out _) - PointAt(points, i / (float)pieces - 0.05f, out _, out _);
            var share = way / points[^1].Way;
            var place = Transform.PointToWorld(at);
            var side = Maths.Normalize(Vector3.Cross(Transform.DirectionToWorld(along), view.Position - place)) * (Width * width * Shape(share) / 2);
            // Towards the end of a stroke the brush runs out of ink.
            var dry = 0.04f + 0.42f * share * share + stroke.Age * 0.8f;
            var a = new SceneVertex { Position = place - side, Uv = new(dry, 0), Color = rgba };
            var b = new SceneVertex { Position = place + side, Uv = new(dry, 1), Color = rgba };
            if (i > 0)
                view.Quads.Add(lastA, a, b, lastB, material);
            (lastA, lastB) = (a, b);
        }
    }

    /// <summary>Returns how wide a stroke is at a point, from 0 to 1 for its full width.</summary>
    /// <param name="share">The point's position along the stroke, from 0 at its beginning to 1 at its end.</param>
    private static float Shape(float share) =>
        MathF.Sqrt(MathF.Min(1, share / 0.16f)) * MathF.Pow(MathF.Min(1, (1 - share) / 0.55f), 0.7f);

    private static Vector3 PointAt(List<(Vector3 Place, float Way, float Width)> points, float index, out float way, out float width)
    {
        index = Math.Clamp(index, 0, points.Count - 1);
        var i = Math.Min((int)index, points.Count - 2);
        var (t, a, b) = (index - i, points[i], points[i + 1]);
        (way, width) = (Maths.Lerp(a.Way, b.Way, t), Maths.Lerp(a.Width, b.Width, t));
        var (before, after) = (points[Math.Max(0, i - 1)].Place, points[Math.Min(i + 2, points.Count - 1)].Place);
        // Catmull-Rom: a smooth curve through all points.
        return a.Place + 0.5f * t * (b.Place - before + t * (2 * before - 5 * a.Place + 4 * b.Place - after
            + t * (3 * (a.Place - b.Place) + after - before)));
    }
}
