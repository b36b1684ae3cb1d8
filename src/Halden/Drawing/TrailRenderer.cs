using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Leaves a trail behind its moving object. With an <see cref="Edge"/>, such as that of a blade, the
/// trail covers the area that the edge has swept.
/// </summary>
public sealed class TrailRenderer : Renderer
{
    /// <summary>The material for trails without a material of their own. It makes them look like brush strokes.</summary>
    private static readonly Material stroke = new("Brush");

    private readonly List<Mark> marks = [];
    [Stored] private bool emits = true;
    private float closing = 1, closingTime;
    private int marked = -1;

    private readonly record struct Mark(Vector3 From, Vector3 To, float Time);

    /// <summary>How long each piece of the trail stays, in seconds.</summary>
    [field: Stored] public float Lifetime { get; set; } = 0.25f;

    /// <summary>Width of a trail without an <see cref="Edge"/>, in world units.</summary>
    [field: Stored] public float Width { get; set; } = 0.1f;

    /// <summary>
    /// The far end of the edge that draws the trail, such as a sword's tip, in the object's own space. Zero for a trail without an edge.
    /// </summary>
    [field: Stored] public Vector3 Edge { get; set; }
    [field: Stored] public Color Color { get; set; } = Color.White;

    /// <summary>Whether the trail still grows. Otherwise the rest of it disappears piece by piece.</summary>
    public bool Emits
    {
        get => emits;
        set
        {
            if (value && !emits)
                marks.Clear();
            emits = value;
            (closing, closingTime) = (1, 0);
        }
    }

    public void Clear() => marks.Clear();

    /// <summary>
    /// Ends the trail. The whole trail fades out within the given number of seconds. With 0 seconds, it
    /// only stops growing, and disappears piece by piece.
    /// </summary>
    public void FadeOut(float seconds)
    {
        if (seconds <= 0)
            Emits = false;
        else
            closingTime = seconds;
    }

    public override Box Bounds
    {
        get
        {
            var bounds = new Box(Transform.Position, Transform.Position).Include(Transform.PointToWorld(Edge));
            foreach (var mark in marks)
                bounds = bounds.Include(mark.From).Include(mark.To);
            return bounds;
        }
    }

    internal override bool IsFlat => true;

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        marks.Clear();
    }

    /// <summary>
    /// Updates the trail. Called every frame, even if no camera sees the trail, because it must be complete when it comes into view.
    /// </summary>
    internal override void Advance(World world)
    {
        if (marked == world.Frame)
            return;
        marked = world.Frame;
        var now = (float)world.Time.Now;
        if (closingTime > 0 && (closing -= world.Time.Delta / closingTime) <= 0)
        {
            Emits = false;
            marks.Clear();
        }
        if (emits)
        {
            var (from, to) = Edge == Vector3.Zero
                ? (Transform.Position, Transform.Position) : (Transform.Position, Transform.PointToWorld(Edge));
            // An object that stands still leaves a single mark, not one per frame.
            if (marks.Count > 0 && Near.Equal(marks[^1].From, from) && Near.Equal(marks[^1].To, to))
                marks[^1] = new(from, to, now);
            else
                marks.Add(new(from, to, now));
        }
        var old = 0;
        while (old < marks.Count && marks[old].Time < now - Lifetime)
            old++;
        marks.RemoveRange(0, old);
    }

    internal override void Draw(CameraView view, bool seen)
    {
        if (marks.Count < 2)
            return;
        var now = (float)World.Current.Time.Now;
        var material = SharedMaterial.IsAlive() ? MaterialFor(0) : stroke;
        var (lastFrom, lastTo) = (default(SceneVertex), default(SceneVertex));
        // Draws several pieces between two recorded positions, since the arc of a quick cut would otherwise have corners.
        const int pieces = 4;
        for (var i = 0; i < marks.Count; i++)
            for (var piece = i == marks.Count - 1 ? pieces - 1 : 0; piece < pieces; piece++)
            {
                var share = i == marks.Count - 1 ? 0 : piece / (float)pieces;
                var mark = Between(i, share);
                var age = Maths.Clamp01((now - mark.Time) / Lifetime);
                var (from, to) = Edge == Vector3.Zero ? Widen(view, i, mark.From, age) : (Vector3.Lerp(mark.To, mark.From, MathF.Sqrt((i + share) / (marks.Count - 1))), mark.To);
                var rgba = Color.WithAlpha(Color.A * (1 - age) * closing).ToRgba();
                var a = new SceneVertex { Position = from, Uv = new(age, 0), Color = rgba };
                var b = new SceneVertex { Position = to, Uv = new(age, 1), Color = rgba };
                if (i > 0 || piece > 0)
                    view.Quads.Add(lastFrom, a, b, lastTo, material);
                (lastFrom, lastTo) = (a, b);
            }
    }

    private Mark Between(int index, float share)
    {
        var (a, b) = (marks[index], marks[Math.Min(index + 1, marks.Count - 1)]);
        var before = index > 0 ? marks[index - 1] : Beyond(b, a);
        var after = index + 2 < marks.Count ? marks[index + 2] : Beyond(a, b);
        return new(Curved(before.From, a.From, b.From, after.From, share), Curved(before.To, a.To, b.To, after.To, share),
            a.Time + (b.Time - a.Time) * share);
    }

    /// <summary>
    /// Returns where the blade would be after <paramref name="b"/> if it kept turning as it did from <paramref name="a"/> to
    /// <paramref name="b"/>. Without this, both ends of a curved trail would be straight.
    /// </summary>
    private static Mark Beyond(Mark a, Mark b)
    {
        var (was, now) = (a.To - a.From, b.To - b.From);
        var turn = Maths.AngleAxis(Maths.Angle(was, now), Vector3.Cross(was, now));
        return new(b.From + Vector3.Transform(b.From - a.From, turn), b.To + Vector3.Transform(b.To - a.To, turn), b.Time);
    }

    /// <summary>
    /// Returns a point on a smooth curve from <paramref name="b"/>, where <paramref name="t"/> is 0, to <paramref name="c"/>, where it is 1
    /// (Catmull-Rom).
    /// </summary>
    private static Vector3 Curved(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>
    /// Returns the left and right border of the trail at one of its points. Used only for trails without an <see cref="Edge"/>. The trail
    /// has its full width at an age of 0, and becomes narrower until it vanishes at 1.
    /// </summary>
    private (Vector3, Vector3) Widen(CameraView view, int index, Vector3 at, float age)
    {
        var along = marks[Math.Min(index + 1, marks.Count - 1)].From - marks[Math.Max(0, index - 1)].From;
        var side = Maths.Normalize(Vector3.Cross(along, view.Position - at)) * Width / 2 * (1 - age);
        return (at - side, at + side);
    }
}
