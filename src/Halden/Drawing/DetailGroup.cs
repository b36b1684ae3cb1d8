using System.Numerics;

namespace Halden;

/// <summary>One level of detail: the renderers that show an object up to a certain distance from the camera.</summary>
[Stored]
public sealed class DetailLevel
{
    /// <summary>Distance from the camera up to which this level of detail is shown, in world units.</summary>
    public float distance = 20;
    public Renderer?[] renderers = [];
}

/// <summary>
/// Levels of detail: shows an object in more or less detail, depending on its distance from each camera. While this
/// component is disabled, all of its renderers are shown.
/// </summary>
public sealed class DetailGroup : ScenePart
{
    /// <summary>The levels, from the nearest to the farthest. Beyond the last one nothing is shown.</summary>
    public DetailLevel[] levels = [];

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var level in levels ?? [])
            Replace(level, false);
    }

    internal void Choose(CameraView view)
    {
        var distance = Vector3.Distance(Transform.Position, view.Position);
        DetailLevel? chosen = null;
        foreach (var level in levels ?? [])
        {
            Replace(level, true);
            if (distance <= level.distance)
                chosen ??= level;
        }
        // Shows the chosen level only after the loop has hidden all levels. A renderer can belong to
        // several levels, so the loop might hide it again.
        if (chosen != null)
            Replace(chosen, false);
    }

    private static void Replace(DetailLevel level, bool isReplaced)
    {
        foreach (var renderer in level.renderers)
            if (renderer.IsAlive())
                renderer.IsReplaced = isReplaced;
    }
}
