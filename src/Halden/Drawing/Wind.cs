namespace Halden;

/// <summary>
/// Attached to a plant, a flag or anything else that moves in the wind. The top bends more than the foot, and the outer parts
/// flutter more than the stem.
/// </summary>
public sealed class Wind : Script
{
    /// <summary>How far the wind moves the plant for each metre of height, in metres.</summary>
    public float bend;

    /// <summary>How far the wind moves the outer parts of the plant for each metre of distance from the stem, in metres.</summary>
    public float flutter;

    protected internal override void WhenStarted()
    {
        foreach (var renderer in WorldObject.AllInChildren<MeshRenderer>())
        {
            var material = renderer.SharedMaterial.IsAlive() ? new Material(renderer.SharedMaterial) : new Material();
            material.SetFloat("_Wind", bend);
            material.SetFloat("_Flutter", flutter);
            renderer.SharedMaterial = material;
        }
    }
}
