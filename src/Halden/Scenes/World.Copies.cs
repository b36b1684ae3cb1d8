using System.Collections.Generic;
using System.Numerics;

namespace Halden;

public sealed partial class World
{
    /// <summary>
    /// Returns a copy of an object, named "…(Clone)". With a parent, the copy keeps the original's local position,
    /// rotation and scale, otherwise those in the world.
    /// </summary>
    public WorldObject Copy(WorldObject original, WorldObject? parent = null)
    {
        var copy = CopyTree(original);
        if (!parent.IsAlive())
        {
            copy.Transform.SetPlace(original.Transform.Position, original.Transform.Rotation);
            copy.Transform.LocalScale = original.Transform.WorldScale;
        }
        return Settle(copy, parent);
    }

    /// <summary>Returns a copy of an object with the given position and rotation. Both are in world space, even if the copy gets a parent.</summary>
    public WorldObject Copy(WorldObject original, Vector3 position, Quaternion rotation, WorldObject? parent = null)
    {
        var copy = CopyTree(original);
        copy.Transform.SetPlace(
            parent.IsAlive() ? parent.Transform.PointToLocal(position) : position,
            parent.IsAlive() ? Quaternion.Inverse(parent.Transform.Rotation) * rotation : rotation);
        return Settle(copy, parent);
    }

    private static WorldObject CopyTree(WorldObject original)
    {
        var hooks = new RestoreHooks();
        var copy = new TreeCopier(hooks).Copy(original);
        copy.Name = original.Name + "(Clone)";
        hooks.Run();
        return copy;
    }

    private WorldObject Settle(WorldObject copy, WorldObject? parent)
    {
        if (parent.IsAlive())
            copy.Transform.SetParent(parent.Transform, keepPlace: false);
        // A copy below a template becomes a part of that template, and so doesn't enter the world.
        if (parent is not { IsTemplate: true })
            Enter([copy], parent.Alive()?.Scene ?? ActiveScene);
        return copy;
    }

    /// <summary>
    /// Adds complete object trees to a scene, and notifies their components. The engine's own components come
    /// first, so that they already work when scripts use them.
    /// </summary>
    /// <param name="atOnce">Whether the scripts take part in the current frame. Those from a scene file do; scripts of
    /// objects that code creates wait for the next frame.</param>
    internal void Enter(List<WorldObject> trees, Scene scene, bool atOnce = false)
    {
        var entered = new List<Component>();
        foreach (var tree in trees)
        {
            if (tree.Transform.Parent == null)
                scene.Roots.Add(tree.Transform);
            tree.Enter(this, scene, entered);
        }
        if (atOnce)
            JoinFrames();
        foreach (var component in entered)
            if (component is not Script)
                component.Refresh();
        var scripts = new List<Script>();
        foreach (var component in entered)
            if (component is Script script)
                scripts.Add(script);
        scripts.Sort(ByOrder);
        foreach (var script in scripts)
            script.Refresh();
    }
}
