using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Copies an object and its descendants, with their stored fields. References between them lead to the copies. The copies belong to no world yet.
/// </summary>
internal sealed class TreeCopier(RestoreHooks hooks)
{
    private readonly Dictionary<EngineObject, EngineObject> copies = [];
    private readonly List<(Component From, Component To)> components = [];
    private int depth;

    /// <summary>
    /// Returns a separate copy of a plain object that belongs to an asset. Changes to the copy don't affect others who use the asset.
    /// </summary>
    public static T Own<T>(T original) where T : class
    {
        var hooks = new RestoreHooks();
        var copy = (T)StoredClass.Construct(original.GetType());
        new TreeCopier(hooks).Fields(original, copy);
        hooks.Run();
        return copy;
    }

    /// <param name="into">An empty object that becomes the copy; null to create one.</param>
    public WorldObject Copy(WorldObject original, WorldObject? into = null)
    {
        var top = Shape(original, into.Alive() ?? new WorldObject(null, ""));
        foreach (var (from, to) in components)
            Fields(from, to);
        return top;
    }

    /// <summary>
    /// Returns the copy of an object or component. Returns the original itself if it isn't being copied, and null if it has been destroyed.
    /// </summary>
    public EngineObject? CopyOf(EngineObject? original) =>
        original.IsAlive() ? copies.GetValueOrDefault(original, original) : null;

    public void Fields(object from, object to)
    {
        StoredClass.CheckDepth(++depth, from);
        if (from is IStoreHook hook)
            hook.BeforeStore();
        foreach (var field in StoredClass.Of(from.GetType()).Fields)
            field.Set(to, field.Form.Copy(field.Get(from), this));
        hooks.Add(to);
        depth--;
    }

    private WorldObject Shape(WorldObject original, WorldObject copy)
    {
        copies[original] = copy;
        copies[original.Transform] = copy.Transform;
        copy.Original = original.IsTemplate ? original : original.Original;
        copy.Name = original.Name;
        copy.Tag = original.Tag;
        copy.Layer = original.Layer;
        copy.NeverStored = original.NeverStored;
        copy.Active = original.Active;
        copy.Transform.SetLocalPlace(original.Transform.LocalPosition, original.Transform.LocalRotation, original.Transform.LocalScale);
        foreach (var component in original.Components)
            if (component is not Halden.Transform && !component.WillBeDestroyed)
                Add(component, copy);
        foreach (var child in original.Transform.Children)
            if (!child.WorldObject.WillBeDestroyed)
                Shape(child.WorldObject, new WorldObject(null, "")).Transform.SetParent(copy.Transform, keepPlace: false);
        return copy;
    }

    private void Add(Component original, WorldObject copy)
    {
        var made = (Component)Activator.CreateInstance(original.GetType(), nonPublic: true)!;
        made.Enabled = original.Enabled;
        copy.AttachSilently(made);
        copies[original] = made;
        components.Add((original, made));
    }
}
