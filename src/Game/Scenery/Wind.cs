using Halden;

/// <summary>
/// Lets the meshes of an object sway in the wind. They bend more towards the top, and flutter more the farther they are from the stem.
/// </summary>
public class Wind : Script
{
    /// <summary>How far a mesh bends for each metre of height, and how far it flutters for each metre from its stem, in metres.</summary>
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
