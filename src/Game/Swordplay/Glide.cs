using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a fighter whom an AI leads: lets his figure glide after him. The AI walks him in jerks, because it stops whenever he is
/// near enough, and begins again a frame later.
/// </summary>
public class Glide : Script
{
    /// <summary>Seconds in which the figure would catch up if it kept its speed.</summary>
    private const float Delay = 0.035f;

    /// <summary>How far the figure may be from its fighter, in metres. A cut that is aimed at one should hit the other.</summary>
    private const float Farthest = 0.06f;

    private Transform? figure;
    private Vector3 rest, last, behind;

    protected override void WhenStarted()
    {
        figure = WorldObject.InChildren<StateAnimator>()?.Skeleton.BoneEnding("Hips")?.Parent;
        // Where the bones hang on the fighter himself, nothing can move without him.
        if (figure == Transform)
            figure = null;
        rest = figure.IsAlive() ? figure.LocalPosition : default;
        last = Transform.Position;
    }

    protected override void LateInFrame()
    {
        if (!figure.IsAlive())
            return;
        behind = (behind + last - Transform.Position) with { Y = 0 } * MathF.Exp(-Clock.Delta / Delay);
        behind *= MathF.Min(1, Farthest / MathF.Max(Farthest, behind.Length()));
        last = Transform.Position;
        figure.Position = Transform.PointToWorld(rest) + behind;
    }
}
