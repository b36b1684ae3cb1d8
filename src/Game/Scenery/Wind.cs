using Halden;

/// <summary>Lets the meshes of its object sway: bent from the root upwards, fluttering the more the farther from the stem.</summary>
public class Wind : Script
{
    /// <summary>Metres for each metre of height, and for each metre from the stem.</summary>
    public float bend, flutter;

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
