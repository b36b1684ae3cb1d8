using System.Numerics;

namespace Halden;

/// <summary>Renderers for one range of distances.</summary>
[Stored]
public sealed class DetailLevel
{
    /// <summary>Shown up to this distance from the camera.</summary>
    public float distance = 20;
    public Renderer?[] renderers = [];
}

/// <summary>Levels of detail: shows the same thing finer or coarser, by its distance from each camera. Switched off, it shows all of its renderers.</summary>
public sealed class DetailGroup : ScenePart
{
    /// <summary>From the nearest to the farthest; beyond the last one nothing is shown.</summary>
    public DetailLevel[] levels = [];

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        foreach (var level in levels ?? [])
            foreach (var renderer in level.renderers)
                if (renderer.IsAlive())
                    renderer.TooFine = false;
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
                    renderer.TooFine = !isChosen;
        }
    }
}
