using System.Collections.Generic;
using Halden;

/// <summary>The opacity of meshes that fade together, for example of all parts of a house.</summary>
internal sealed class MeshOpacity(List<MeshRenderer> renderers)
{
    /// <summary>The renderers' own copies of their materials. They are made when the meshes fade for the first time.</summary>
    private List<Material>? materials;

    /// <summary>How visible the meshes are now, from 0 (invisible) to 1 (solid).</summary>
    public float Now { get; private set; } = 1;

    /// <param name="wanted">The opacity that the meshes are to have in the end, from 0 to 1.</param>
    /// <param name="most">Maximum change of the opacity in this frame.</param>
    public void MoveTowards(float wanted, float most)
    {
        var next = Maths.MoveTowards(Now, wanted, most);
        if (next == Now)
            return;
        Now = next;
        foreach (var material in materials ??= FindMaterials())
            if (material.IsAlive())
                material.MainColor = material.MainColor.WithAlpha(Now);
    }

    private List<Material> FindMaterials()
    {
        var found = new List<Material>();
        foreach (var renderer in renderers)
            if (renderer.IsAlive())
                foreach (var material in renderer.Materials)
                    if (material.IsAlive())
                        found.Add(material);
        return found;
    }
}
