using System;

namespace Halden;

/// <summary>Base class of everything that cameras see.</summary>
public abstract class Renderer : ScenePart
{
    [Stored] private Material?[] materials = [];
    private bool? reportedSeen;
    private int seenFrame = -10;

    /// <summary>Whether cameras can see the renderer. Even while hidden, it keeps running: particles fly, and trails grow.</summary>
    [field: Stored] public bool Visible { get; set; } = true;

    /// <summary>
    /// The renderer's own copy of its first material, so that changes don't affect other renderers. Null if no material has been set.
    /// </summary>
    public Material? Material
    {
        get => materials.Length == 0 ? null : Own(0);
        set
        {
            if (materials.Length == 0)
                materials = new Material?[1];
            materials[0] = value;
        }
    }

    /// <summary>
    /// The renderer's first material. Unlike <see cref="Material"/>, this isn't a copy, so other renderers may use it too.
    /// </summary>
    public Material? SharedMaterial
    {
        get => materials.Length == 0 ? null : materials[0];
        set => Material = value;
    }

    /// <summary>
    /// A new list of the renderer's own copies of its materials. To use other materials, change the list and assign it to this property.
    /// </summary>
    public Material?[] Materials
    {
        get
        {
            for (var i = 0; i < materials.Length; i++)
                Own(i);
            return (Material?[])materials.Clone();
        }
        set => SharedMaterials = value;
    }

    /// <summary>
    /// The materials themselves, which other renderers may share. The array is a copy: to replace a material,
    /// change the array and assign it to this property.
    /// </summary>
    public Material?[] SharedMaterials
    {
        get => (Material?[])materials.Clone();
        set => materials = (Material?[]?)value?.Clone() ?? [];
    }

    /// <summary>
    /// Whether a camera saw the renderer in the last frame. Once code has set this, for example in a
    /// test, the value no longer changes by itself.
    /// </summary>
    public bool IsSeen
    {
        get => reportedSeen ?? seenFrame >= WorldObject.World?.Frame - 1;
        set => reportedSeen = value;
    }

    /// <summary>A box in the world that contains everything the renderer draws.</summary>
    public abstract Box Bounds { get; }

    /// <summary>Whether the renderer draws flat shapes. These are drawn after the solid meshes, the farthest first.</summary>
    internal virtual bool IsFlat => false;

    internal virtual bool CastsShadows => false;

    /// <summary>
    /// Whether a <see cref="DetailGroup"/> hides this renderer, because it shows another level of detail or the object is too far away.
    /// </summary>
    internal bool IsReplaced;

    /// <summary>
    /// Updates what changes with time, for example moves particles. Called once per frame, even if no camera sees the renderer.
    /// </summary>
    internal virtual void Advance(World world) { }

    /// <summary>Adds the renderer's meshes or other shapes to a camera's view.</summary>
    /// <param name="seen">False if the renderer itself is outside the image. Its shadow may still be visible.</param>
    internal abstract void Draw(CameraView view, bool seen);

    internal void MarkSeen(int frame) => seenFrame = frame;

    /// <summary>
    /// Returns the material for the mesh with this index. If there are more meshes than materials,
    /// the remaining meshes use the last material.
    /// </summary>
    internal Material MaterialFor(int index)
    {
        if (materials.Length == 0)
            return Material.Default;
        index = Math.Min(index, materials.Length - 1);
        // A copied object still refers to the material of the original. The copy gets its own material here, so
        // that changing one object doesn't change the other.
        var material = materials[index] is { Owner: { } owner } && owner != this ? Own(index) : materials[index];
        return material is { IsDestroyed: false } ? material : Material.Default;
    }

    private Material? Own(int index)
    {
        if (materials[index] is not { IsDestroyed: false } shared)
            return null;
        return shared.Owner == this ? shared : materials[index] = new Material(shared) { Owner = this };
    }
}
