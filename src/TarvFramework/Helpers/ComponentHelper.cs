using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Finds components, switches them on and off, and finds the combatant or content that an object represents.</summary>
public static class ComponentHelper
{
    public static bool IsAlive(object? obj) => EngineObjects.IsAlive(obj);

    /// <summary>Returns the object's component of this type, and adds one if it is missing. Null if the object is null or destroyed.</summary>
    public static T? Get<T>(WorldObject? obj) where T : Component, new() => obj.IsAlive() ? obj.Get<T>() ?? obj.Add<T>() : null;

    /// <summary>Returns the first component that is found on one of the objects, or null. Doesn't search their children.</summary>
    public static T? Get<T>(List<WorldObject>? list) where T : class => First(list, obj => obj.Get<T>());

    public static List<T> GetAll<T>(List<WorldObject>? list) where T : class
    {
        var found = new List<T>();
        foreach (var obj in list ?? [])
            if (obj.IsAlive() && obj.Get<T>() is { } component)
                found.Add(component);
        return found;
    }

    public static T? GetInChildren<T>(WorldObject? obj) where T : class =>
        obj.IsAlive() ? obj.Get<T>() ?? obj.InChildren<T>() : null;

    public static T? GetInChildren<T>(List<WorldObject>? list) where T : class => First(list, GetInChildren<T>);

    private static T? First<T>(List<WorldObject>? list, Func<WorldObject, T?> find) where T : class
    {
        foreach (var obj in list ?? [])
            if (obj.IsAlive() && find(obj) is { } found)
                return found;
        return null;
    }

    public static Component? Get(WorldObject? obj, string className) =>
        obj.IsAlive() && ClassOf(className) is { } type ? obj.Get(type) : null;

    public static Component? GetInChildren(WorldObject? obj, string className) =>
        Get(obj, className) ?? (GetAllInChildren(obj, className) is [var first, ..] ? first : null);

    public static Component[]? GetAllInChildren(WorldObject? obj, string className) =>
        obj.IsAlive() && ClassOf(className) is { } type ? obj.AllInChildren<Component>().FindAll(type.IsInstanceOfType).ToArray() : null;

    public static Component? Add(WorldObject? obj, string className) =>
        obj.IsAlive() && ClassOf(className) is { IsAbstract: false } type ? obj.Add(type) : null;

    /// <summary>
    /// Returns the component class with this name, or null if there is none. Checks the class, since the type handler can
    /// also return classes that aren't components.
    /// </summary>
    private static Type? ClassOf(string className) =>
        Tarv.Core.TypeHandler.GetType(className, typeof(Component)) is { } type && typeof(Component).IsAssignableFrom(type) ? type : null;

    /// <summary>Returns the component of this type that is nearest to the position, or null. Skips components that are switched off.</summary>
    public static T? GetNearest<T>(Vector3 position) where T : Component =>
        Nearest(World.Current.FindAll<T>(), position, component => component.IsActiveAndEnabled ? component.Transform : null);

    /// <summary>
    /// Returns the entry that is nearest to the position; if several are equally near, the first of them. Skips
    /// entries for which <paramref name="place"/> returns null.
    /// </summary>
    internal static T? Nearest<T>(List<T> list, Vector3 position, Func<T, Transform?> place) where T : class
    {
        var (best, nearest) = (float.PositiveInfinity, (T?)null);
        foreach (var entry in list)
            if (place(entry) is { } at && Vector3.Distance(position, at.Position) is var distance && distance < best)
                (best, nearest) = (distance, entry);
        return nearest;
    }

    /// <summary>
    /// Returns the combatant to whose figure the object belongs. If the object is a cell of the battle grid, returns the
    /// combatant who stands on it. Null if there is none.
    /// </summary>
    public static Combatant? GetCombatant(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return null;
        return Carrier(obj) is { } carrier ? carrier.combatant : obj.Get<BattleGridCellComponent>()?.Combatant;
    }

    public static List<Combatant> GetCombatants(List<WorldObject>? list)
    {
        var found = new List<Combatant>();
        foreach (var obj in list ?? [])
        {
            if (!obj.IsAlive())
                continue;
            if (Carrier(obj) is { } carrier)
            {
                if (carrier.combatant != null)
                    found.Add(carrier.combatant);
            }
            else if (obj.Get<BattleGridCellComponent>() is { IsEmpty: false } cell)
                cell.GetCombatants(found, null);
        }
        return found;
    }

    public static Combatant? GetFirstCombatant(List<WorldObject>? list) => First(list, obj =>
        Carrier(obj)?.combatant ?? obj.Get<BattleGridCellComponent>()?.Combatant);

    /// <summary>
    /// Returns the component of this type that belongs to the same figure as the object, or null. If combatants carry each other, their
    /// figures are in the same tree, but each has its own components.
    /// </summary>
    internal static T? GetInFigure<T>(WorldObject part) where T : Component
    {
        var found = part.Get<T>() ?? Root(part).InChildren<T>();
        return found == null || AreOneFigure(part, found.WorldObject) ? found : Search(part);

        // A separate function, because its lambda would otherwise allocate memory even if no search is needed.
        static T? Search(WorldObject part) => Root(part).AllInChildren<T>().Find(component => AreOneFigure(part, component.WorldObject));
    }

    internal static Component? GetInFigure(WorldObject part, string className) =>
        Get(part, className) ?? Array.Find(GetAllInChildren(Root(part), className) ?? [], component => AreOneFigure(part, component.WorldObject));

    private static bool AreOneFigure(WorldObject one, WorldObject other) => GetCombatant(one) == GetCombatant(other);

    /// <summary>
    /// Returns the component of the combatant to whose figure the object belongs, or null. There can be several figures in one tree, for
    /// example a rider and a horse, or all enemies that are children of the same object.
    /// </summary>
    internal static CombatantComponent? Carrier(WorldObject obj) =>
        // Searches the ancestors first: a saddle, for example, belongs to the horse above it, not to the rider below it.
        obj.InAncestors<CombatantComponent>() is { WorldObject.ActiveInHierarchy: true } bearer ? bearer
        : obj.InChildren<CombatantComponent>() ?? Beside(obj);

    /// <summary>
    /// Returns the component of the combatant who is nearest to the object in the tree, for example if the object is a collider beside the
    /// combatant's own object. Null if there are several, since the object is then something else, such as the ground under all of them.
    /// </summary>
    private static CombatantComponent? Beside(WorldObject obj)
    {
        for (var up = obj.Transform.Parent; up != null; up = up.Parent)
            if (up.WorldObject.InChildren<CombatantComponent>() != null)
                return up.WorldObject.AllInChildren<CombatantComponent>() is [var only] ? only : null;
        return null;
    }

    /// <summary>
    /// Returns whether two objects are parts of the same thing or figure, for example a horse and its rider. False if the first is null or destroyed.
    /// </summary>
    internal static bool BelongTogether(Transform? one, Transform other) => one.IsAlive() && WholeOf(one) == WholeOf(other);

    /// <summary>
    /// Returns the object that contains everything to which a part belongs, for example a horse and its rider. This is the topmost object above
    /// the part. But for combatants who were placed in the scene, it is their own object, since the topmost one can be a whole village.
    /// </summary>
    private static Transform WholeOf(Transform part)
    {
        var whole = part.Root;
        for (var up = part; up.IsAlive(); up = up.Parent)
            if (up.WorldObject.Get<AddCombatant>() != null)
                whole = up;
            else if (up.WorldObject.Get<CombatantComponent>() != null)
                whole = part.Root;
        return whole;
    }

    private static WorldObject Root(WorldObject obj) => obj.Transform.Root.WorldObject;

    public static IContent? GetContent(Combatant? combatant) =>
        combatant?.SpawnedObject is { } spawned && spawned.IsAlive() ? GetContent(spawned, true) : combatant;

    public static IContent? GetContent(WorldObject? obj) => GetContent(obj, true);

    /// <summary>
    /// Returns what texts and HUDs show for an object: its combatant, scene object or collectable item. Null if there is nothing to show.
    /// </summary>
    /// <param name="inChildren">Whether the object's children and the objects above it are searched too, instead of only its own
    /// components.</param>
    public static IContent? GetContent(WorldObject? obj, bool inChildren)
    {
        if (!obj.IsAlive())
            return null;
        var item = GetItem(obj, inChildren: false) ?? obj.Get<BattleGridCellComponent>()?.Combatant;
        if (!inChildren)
            return GetNamed(obj, inChildren: false) ?? item;
        for (var up = obj.Transform; up != null; up = up.Parent)
        {
            // This comes before the item, since a chest keeps its own name even if there is an item in its lid.
            if (GetNamed(up.WorldObject, inChildren: false) is { } whole)
                return whole;
            // A parent with several named children is a place, such as a village. The ground there has no name.
            if (Below(up, GetNamed) is { Count: > 0 } named)
                return item ?? (named.Count == 1 ? named[0] : null);
            item ??= GetItem(up.WorldObject, inChildren: false) ?? (Below(up, GetItem) is [var only] ? only : null);
        }
        return item;
    }

    /// <summary>Returns one content for each child that has any, either itself or below it.</summary>
    private static List<IContent> Below(Transform parent, Func<WorldObject, bool, IContent?> find)
    {
        var found = new List<IContent>();
        foreach (var child in parent.Children)
            if (find(child.WorldObject, true) is { } content)
                found.Add(content);
        return found;
    }

    private static IContent? GetNamed(WorldObject obj, bool inChildren)
    {
        if (All<CombatantComponent>(obj, inChildren) is [{ combatant: { } combatant }, ..])
            return combatant;
        foreach (var component in All<SceneObjectComponent>(obj, inChildren))
            if (component.Enabled && component.GetSceneObject() is { } content)
                return content;
        return null;
    }

    private static IContent? GetItem(WorldObject obj, bool inChildren)
    {
        foreach (var collector in All<ItemCollector>(obj, inChildren))
            if (collector.Enabled && FirstItem(collector) is { } item)
                return item;
        foreach (var forwarder in All<InteractionForwarder>(obj, inChildren))
            if (forwarder.Enabled && forwarder.baseInteraction is ItemCollector collector && FirstItem(collector) is { } item)
                return item;
        return null;
    }

    private static List<T> All<T>(WorldObject obj, bool inChildren) where T : class => inChildren ? obj.AllInChildren<T>() : obj.GetAll<T>();

    private static IContent? FirstItem(ItemCollector collector) =>
        collector.collectionType != CollectionType.Box && collector.ItemList is [var first, ..] ? first : null;

    public static IContent? GetFirstContent(List<Combatant>? list) => GetContent(list?.Find(combatant => combatant != null));

    public static IContent? GetFirstContent(List<WorldObject>? list) => First(list, GetContent);

    public static void EmitParticles(WorldObject? obj, bool emit)
    {
        if (!obj.IsAlive())
            return;
        foreach (var emitter in obj.AllInChildren<ParticleEmitter>())
            emitter.IsEmitting = emit;
        foreach (var particles in obj.AllInChildren<ParticleSystem>())
            if (emit)
                particles.Play();
            else
                particles.Stop();
    }

    /// <summary>Starts or stops the particles of an object and its children, and destroys the object after a delay.</summary>
    /// <param name="destroyTime">Seconds until the object is destroyed; 0 to destroy it immediately.</param>
    public static void EmitParticles(WorldObject? obj, bool emit, float destroyTime)
    {
        if (!obj.IsAlive())
            return;
        EmitParticles(obj, emit);
        if (destroyTime > 0)
            HaldenWrapper.Destroy(obj, destroyTime);
        else
            HaldenWrapper.Destroy(obj);
    }

    public static void EmitParticlesAfter(WorldObject? obj, bool emit, float time) =>
        Tarv.StartRoutine(EmitParticlesAfter2(obj, emit, time));

    public static IEnumerator<Wait> EmitParticlesAfter2(WorldObject? obj, bool emit, float time)
    {
        if (!obj.IsAlive())
            yield break;
        yield return Wait.Seconds(time);
        EmitParticles(obj, emit);
    }

    public static void EnableComponentsInChildren<T>(WorldObject? obj, bool enable) where T : Component
    {
        if (obj.IsAlive())
            foreach (var component in obj.AllInChildren<T>())
                component.Enabled = enable;
    }

    public static void EnableCollidersInChildren(WorldObject? obj, bool enable) => EnableComponentsInChildren<Collider>(obj, enable);

    /// <summary>Switches a component on or off. Does nothing for components that can't be switched, such as a transform.</summary>
    public static void EnableComponent(Component? component, bool enable)
    {
        if (component.IsAlive())
            component.Enabled = enable;
    }
}
