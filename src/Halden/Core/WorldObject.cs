using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// A game object in a scene, or a template (prefab) that belongs to no scene. It has a name, a transform and other components.
/// </summary>
public sealed partial class WorldObject : EngineObject
{
    private readonly List<Component> components = [];
    private readonly Transform transform;
    private string tag = "";
    private bool active = true, activeInHierarchy = true;
    private int layer;

    internal WorldObject(World? world, string name)
    {
        World = world;
        base.Name = name;
        transform = new Transform { WorldObject = this };
        Successor = this;
        components.Add(transform);
    }

    /// <summary>The world that the object is in; null for templates.</summary>
    internal World? World { get; private set; }

    /// <summary>
    /// Whether this object is a template, from which other objects are copied. Templates get no callbacks, aren't drawn, and aren't
    /// found by searches in the world.
    /// </summary>
    public bool IsTemplate => World == null;

    public Scene? Scene { get; internal set; }

    [Living] public Transform Transform { get { ReadContent(); return transform; } }

    public override string Name { get { ReadContent(); return base.Name; } set { ReadContent(); base.Name = value; } }

    public string Tag { get { ReadContent(); return tag; } set { ReadContent(); tag = value; } }

    /// <summary>The object's layer, from 0 to 31.</summary>
    public int Layer
    {
        get { ReadContent(); return layer; }
        set { ReadContent(); layer = Math.Clamp(value, 0, 31); }
    }

    /// <summary>
    /// The object that has taken this one's place, for example the figure of somebody who has drawn a sword. If there is none, this object itself.
    /// </summary>
    public WorldObject Successor { get; set; }

    /// <summary>
    /// The object that stands for the same person or thing now: this one, or its latest <see cref="Successor"/>. If this object is a part of
    /// a replaced one, the part with the same path, or the nearest one above it.
    /// </summary>
    public WorldObject Present
    {
        get
        {
            if (Successor != this)
                return Successor.Present;
            if (Transform.Parent is not { } parent)
                return this;
            var whole = parent.WorldObject.Present;
            return whole == parent.WorldObject ? this : whole.Child(Name) ?? whole;
        }
    }

    /// <summary>Whether the object is left out when scenes are stored.</summary>
    public bool NeverStored { get; set; }

    public IReadOnlyList<Component> Components => Parts;

    internal List<Component> Parts { get { ReadContent(); return components; } }

    /// <summary>Whether the object itself is active. <see cref="ActiveInHierarchy"/> also considers its ancestors.</summary>
    public bool Active
    {
        get { ReadContent(); return active; }
        set
        {
            if (Active == value)
                return;
            active = value;
            RefreshActivity();
        }
    }

    /// <summary>Whether the object and all its ancestors are active.</summary>
    public bool ActiveInHierarchy { get { ReadContent(); return activeInHierarchy; } private set => activeInHierarchy = value; }

    /// <summary>
    /// Updates whether the object and its descendants count as active, and enables or disables their components accordingly. Called when
    /// the object or one of its ancestors was activated or deactivated.
    /// </summary>
    internal void RefreshActivity()
    {
        var on = active && (Transform.Parent?.WorldObject.ActiveInHierarchy ?? true);
        if (on == ActiveInHierarchy)
            return;
        ActiveInHierarchy = on;
        if (IsTemplate)
        {
            foreach (var child in Transform.Children)
                child.WorldObject.RefreshActivity();
            return;
        }
        foreach (var component in Parts.ToArray())
        {
            component.Refresh();
            if (!on)
                component.HostSwitchedOff();
        }
        foreach (var child in new List<Transform>(Transform.Children))
            child.WorldObject.RefreshActivity();
    }

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    /// <summary>Adds a component of a class that is only known at run time. The class needs a constructor without arguments.</summary>
    public Component Add(Type type)
    {
        if (!typeof(Component).IsAssignableFrom(type) || type.IsAbstract)
            throw new ArgumentException($"{type} can't be added to an object: it is abstract or no component.", nameof(type));
        return Attach((Component)Activator.CreateInstance(type)!);
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    private Component Attach(Component component)
    {
        // An object has only one transform, from the beginning.
        if (component is Transform)
            return Transform;
        AttachSilently(component);
        component.Refresh();
        return component;
    }

    /// <summary>Adds a component without calling any of its methods yet, so that the caller can fill its fields first.</summary>
    internal void AttachSilently(Component component)
    {
        component.WorldObject = this;
        component.Serial = World?.NextSerial() ?? 0;
        Parts.Add(component);
        World?.Register(component);
    }

    internal void Forget(Component component) => Parts.Remove(component);

    /// <summary>Keeps the object when another scene is loaded, instead of destroying it. Does nothing if the object has a parent.</summary>
    public void KeepAcrossLoads()
    {
        if (World != null && Transform.Parent == null)
            World.MoveToScene(this, World.KeptScene);
    }

    /// <summary>
    /// Undoes <see cref="KeepAcrossLoads"/>: moves the object to the active scene, so that it is destroyed together with that scene.
    /// </summary>
    public void GiveBackToScene()
    {
        if (World != null && Transform.Parent == null)
            World.MoveToScene(this, World.ActiveScene);
    }

    internal void LeaveRoots()
    {
        if (Transform.Parent == null)
            Scene?.Roots.Remove(Transform);
    }

    internal void JoinRoots()
    {
        if (Transform.Parent is { } parent)
            SetScene(parent.WorldObject.Scene);
        else
            Scene?.Roots.Add(Transform);
    }

    internal void SetScene(Scene? scene)
    {
        Scene = scene;
        foreach (var child in Transform.Children)
            child.WorldObject.SetScene(scene);
    }
}
