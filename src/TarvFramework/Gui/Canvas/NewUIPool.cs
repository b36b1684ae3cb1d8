using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Collects texts, pictures and instances of templates that boxes no longer need, so that they can be used again.</summary>
public class NewUIPool
{
    private readonly Queue<CanvasText> texts = new();
    private readonly Queue<CanvasImage> images = new();
    private readonly Dictionary<WorldObject, Queue<UIPoolComponent>> instances = [];

    /// <summary>The parent of all objects in the pool. It isn't part of any canvas, so they are invisible.</summary>
    public WorldObject PoolObject { get; } = TarvCore.Instance.AddOwn("UIPool");

    // The Add methods ignore null. The Get methods take the oldest object out of the pool and return it, or null if there is none.

    public void AddTextLabel(CanvasText? element)
    {
        if (!element.IsAlive())
            return;
        element.Text = "";
        Park(element.WorldObject);
        texts.Enqueue(element);
    }

    public void AddImageLabel(CanvasImage? element)
    {
        if (!element.IsAlive())
            return;
        (element.Texture, element.Material) = (null, null);
        Park(element.WorldObject);
        images.Enqueue(element);
    }

    public void AddPrefab(UIPoolComponent? instance)
    {
        if (!instance.IsAlive() || !instance.Prefab.IsAlive())
            return;
        Park(instance.WorldObject);
        instance.WorldObject.Get<UIChoiceButtonComponent>().Alive()?.Clear();
        if (!instances.TryGetValue(instance.Prefab, out var waiting))
            instances[instance.Prefab] = waiting = new();
        waiting.Enqueue(instance);
    }

    public CanvasText? GetTextLabel() => Take(texts);

    public CanvasImage? GetImageLabel() => Take(images);

    public UIPoolComponent? GetPrefab(WorldObject template) => instances.TryGetValue(template, out var waiting) ? Take(waiting) : null;

    private void Park(WorldObject obj) => UIHelper.Hang(obj, PoolObject);

    private static T? Take<T>(Queue<T> waiting) where T : Component
    {
        while (waiting.TryDequeue(out var found))
            if (found.IsAlive())
                return found;
        return null;
    }
}

/// <summary>
/// Attached to an instance of a template: remembers the template, so that the pool can reuse the instance when a box needs the
/// template again.
/// </summary>
public class UIPoolComponent : Script
{
    [Living] public WorldObject? Prefab { get => field.Alive(); set; }
}
