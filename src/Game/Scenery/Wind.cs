using Halden;

/// <summary>Lets a plant sway in the wind. Its top bends more than its foot, and its outer parts flutter more than its stem.</summary>
public class Wind : Script
{
    /// <summary>How far the wind moves the plant for each metre of height, in metres.</summary>
    public float bend;

    /// <summary>How far the wind moves the outer parts of the plant for each metre of distance from the stem, in metres.</summary>
    public float flutter;

    protected override void WhenStarted()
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
