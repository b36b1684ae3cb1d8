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
/// Levels of detail: shows an object in more or less detail, depending on its distance from each
/// camera. While disabled, shows all of its renderers.
/// </summary>
public sealed class DetailGroup : ScenePart
{
    /// <summary>The levels, from the nearest to the farthest. Beyond the last one nothing is shown.</summary>
    public DetailLevel[] levels = [];

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var level in levels ?? [])
            foreach (var renderer in level.renderers)
                if (renderer.IsAlive())
                    renderer.IsReplaced = false;
    }

    internal void Choose(CameraView view)
    {
        var distance = Vector3.Distance(Transform.Position, view.Position);
        var isOpen = true;
        foreach (var level in levels ?? [])
        {
            var isChosen = isOpen && distance <= level.distance;
            isOpen &= !isChosen;
            foreach (var renderer in level.renderers)
                if (renderer.IsAlive())
                    renderer.IsReplaced = !isChosen;
        }
    }
}
