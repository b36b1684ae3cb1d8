using System;
using System.Numerics;
using Halden;

/// <summary>Attached to a fighter whom an AI moves: lets his visible figure follow smoothly, since the AI moves him in jerks.</summary>
public class Glide : Script
{
    /// <summary>How long the visible figure lags behind its fighter, in seconds.</summary>
    private const float Delay = 0.035f;

    /// <summary>
    /// Maximum distance between the figure and its fighter, in metres. Small, so that a cut at the figure also hits the fighter.
    /// </summary>
    private const float Farthest = 0.06f;

    private Transform? figure;
    private Vector3 rest, last, behind;

    protected override void WhenStarted()
    {
        figure = WorldObject.InChildren<StateAnimator>()?.Skeleton.BoneEnding("Hips")?.Parent;
        // If the bones are attached to the fighter himself, there is no separate figure that could move without him.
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
