using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text.Json;

namespace Halden;

/// <summary>Creates the objects of a scene or a template from their file, without adding them to a world.</summary>
/// <remarks>
/// <code>
/// { "names": ["further names of a scene"], "objects": [
///   { "id": 1, "name": "Start", "position": [0, 0, 5], "rotation": [0, 90, 0], "components": [
///     { "type": "GameStarter", "fields": { "project": { "asset": "TarvProject.asset" }, "callAfter": 2 } } ] },
///   { "id": 2, "model": "Models/hero.glb", "parent": 1 },
///   { "parent": 2, "node": "mixamorig:RightHand", "tag": "hand" },
///   { "template": "Templates/enemy.template", "position": [2, 0, 5] } ] }
/// </code>
/// Every entry is optional. "parent" is the id of another object. Fields refer to objects and components of
/// the same file by { "id": … }, and to assets by { "asset": … }.
/// An entry with a "node" changes an existing part of a model or template. "node" is the part's name, and "parent" is the id of the
/// model or template.
/// If a template already has a component of the given "type", this component is changed. Otherwise a new one is added.
/// </remarks>
internal sealed class TreeReader
{
    private static readonly string[] knownKeys =
        ["id", "name", "tag", "layer", "active", "parent", "position", "rotation", "scale", "components", "template", "model", "node"];

    private readonly AssetSet assets;
    private readonly FieldReader fields;
    private readonly RestoreHooks hooks = new();
    private readonly List<(JsonElement Json, WorldObject Made)> entries = [];
    private readonly List<(JsonElement Json, Component Made)> components = [];

    public TreeReader(AssetSet assets, string file)
    {
        this.assets = assets;
        fields = new FieldReader(assets, file, hooks);
    }

    /// <summary>
    /// Creates all objects of the file and fills their fields. Then calls <see cref="IStoreHook.AfterRestore"/> on everything
    /// that implements it. Returns the objects without a parent.
    /// </summary>
    /// <param name="top">An empty object to use for the first object in the file; null to create a new one.</param>
    public List<WorldObject> Read(JsonElement file, WorldObject? top = null)
    {
        var roots = new List<WorldObject>();
        if (!file.TryGet("objects", out var objects) || objects.ValueKind != JsonValueKind.Array)
        {
            fields.Expected("""{ "objects": [ … ] }""", file);
            return roots;
        }
        MakeObjects(objects, top);
        foreach (var (json, made) in entries)
        {
            Locate(json);
            Describe(json, made);
            if (made.Transform.Parent == null && !Hang(json, made))
                roots.Add(made);
            AddComponents(json, made);
        }
        FillComponents();
        hooks.Run();
        return roots;
    }

    private void MakeObjects(JsonElement objects, WorldObject? top)
    {
        foreach (var json in objects.EnumerateArray())
        {
            Locate(json);
            if (json.ValueKind != JsonValueKind.Object)
                fields.Expected("an object { … }", json);
            else if (!json.TryGet("node", out _))
                Enter(json, Make(json, entries.Count == 0 ? top : null));
        }
        // These entries change parts of models and templates. The parts exist only now, since the loop
        // above has copied the models and templates.
        foreach (var json in objects.EnumerateArray())
        {
            Locate(json);
            if (json.TryGet("node", out var node) && FindNode(json, node) is { } made)
                Enter(json, made);
        }
    }

    private void Enter(JsonElement json, WorldObject made)
    {
        entries.Add((json, made));
        fields.Register(json, made);
    }

    private void FillComponents()
    {
        foreach (var (json, made) in components)
        {
            fields.CurrentObject = $"object \"{made.WorldObject.Name}\", {made.GetType().Name}";
            if (json.TryGet("fields", out var given) && Is(given, JsonValueKind.Object, "fields { … }"))
                fields.Fields(made, given);
            else
                hooks.Add(made);
        }
    }

    private void Locate(JsonElement json)
    {
        var name = json.TryGet("name", out var given) ? given
            : json.TryGet("node", out given) || json.TryGet("template", out given) || json.TryGet("model", out given)
                ? given : default;
        fields.CurrentObject = $"object \"{name}\"" + (json.TryGet("id", out var id) ? $" (id {id})" : "");
    }

    private WorldObject Make(JsonElement json, WorldObject? into)
    {
        into = into.Alive() ?? new WorldObject(null, "");
        if (!json.TryGet("template", out var source) && !json.TryGet("model", out source))
            return into;
        if (!Is(source, JsonValueKind.String, "the path of a template or a model"))
            return into;
        if (fields.Asset(source.GetString()!, typeof(WorldObject)) is not WorldObject original)
            return into;
        if (!assets.BeingRead.Contains(original))
            return new TreeCopier(hooks).Copy(original, into);
        fields.Report($"\"{source}\" would contain itself.");
        return into;
    }

    private WorldObject? FindNode(JsonElement json, JsonElement name)
    {
        if (!Is(name, JsonValueKind.String, "the name of a node"))
            return null;
        if (fields.Find(ParentId(json)) is not WorldObject parent)
            fields.Report("a node needs the id of its model or template as parent.");
        else if (FindPart(parent, name.GetString()!) is { } found)
            return found;
        else
            fields.Report($"\"{parent.Name}\" has no part of that name.");
        return null;
    }

    /// <summary>Returns the first descendant with this name, at any depth. The name can also be a path, such as "Body/Head".</summary>
    internal static WorldObject? FindPart(WorldObject top, string name) => Below(top.Transform, name) ?? top.Child(name);

    private static WorldObject? Below(Transform above, string name)
    {
        foreach (var child in above.Children)
            if (child.Name == name)
                return child.WorldObject;
            else if (Below(child, name) is { } found)
                return found;
        return null;
    }

    private int ParentId(JsonElement json)
    {
        if (!json.TryGet("parent", out var parent))
            return 0;
        if (parent.TryGetWhole(out var id))
            return id;
        fields.Expected("the id of another object as parent", parent);
        return 0;
    }

    private void Describe(JsonElement json, WorldObject made)
    {
        var place = made.Transform;
        foreach (var given in json.EnumerateObject())
        {
            var value = given.Value;
            fields.Enter(given.Name);
            switch (given.Name)
            {
                case "name" when Is(value, JsonValueKind.String, "a text"):
                    made.Name = value.GetString()!;
                    break;
                case "tag" when Is(value, JsonValueKind.String, "a text"):
                    made.Tag = value.GetString()!;
                    break;
                case "layer":
                    if (value.TryGetWhole(out var layer) && layer is >= 0 and < 32)
                        made.Layer = layer;
                    else
                        fields.Expected("a layer from 0 to 31", value);
                    break;
                case "active":
                    made.Active = Switch(value, made.Active);
                    break;
                case "position":
                    place.LocalPosition = Vector(value, place.LocalPosition);
                    break;
                case "scale":
                    place.LocalScale = Vector(value, place.LocalScale);
                    break;
                case "rotation":
                    if (PlainForms.Rotation(value, out var rotation))
                        place.LocalRotation = rotation;
                    else
                        fields.Expected("[x, y, z] in degrees", value);
                    break;
                default:
                    if (Array.IndexOf(knownKeys, given.Name) < 0)
                        fields.Report($"objects have no such entry. They have {string.Join(", ", knownKeys)}.");
                    break;
            }
            fields.Leave();
        }
    }

    /// <summary>Makes the object a child of its parent in the file. Returns false if the file names no parent, or an invalid one.</summary>
    private bool Hang(JsonElement json, WorldObject made)
    {
        var id = ParentId(json);
        if (id == 0)
            return false;
        if (fields.Find(id) is WorldObject parent && !parent.Transform.IsBelow(made.Transform))
        {
            made.Transform.SetParent(parent.Transform, keepPlace: false);
            return true;
        }
        return fields.Report($"expected the id of another object as parent, and not of a descendant; found {id}.");
    }

    private void AddComponents(JsonElement json, WorldObject made)
    {
        if (!json.TryGet("components", out var list) || !Is(list, JsonValueKind.Array, "a list of components [ … ]"))
            return;
        // If the template already has a component of a class, the first entry for this class changes
        // that component. Further entries add new ones.
        var present = new List<Component>(made.Components);
        foreach (var entry in list.EnumerateArray())
        {
            if (!Is(entry, JsonValueKind.Object, "a component { … }"))
                continue;
            if (!entry.TryGet("type", out var name) || ClassNames.Find(name.ToString(), typeof(Component)) is not { } type)
            {
                fields.Expected("the name of one class of components as type", name);
                continue;
            }
            var component = present.Find(component => component.GetType() == type);
            if (component != null)
                present.Remove(component);
            else if ((component = MakeComponent(type)) != null)
                made.AttachSilently(component);
            else
                continue;
            if (entry.TryGet("enabled", out var enabled))
                component.Enabled = Switch(enabled, component.Enabled);
            fields.Register(entry, component);
            components.Add((entry, component));
        }
    }

    private Component? MakeComponent(Type type)
    {
        try
        {
            return (Component)Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (Exception error)
        {
            fields.Failed(error.InnerException ?? error);
            return null;
        }
    }

    private Vector3 Vector(JsonElement json, Vector3 otherwise)
    {
        if (PlainForms.Numbers(json, 3, 3, out var numbers))
            return new(numbers[0], numbers[1], numbers[2]);
        fields.Expected("[x, y, z]", json);
        return otherwise;
    }

    private bool Switch(JsonElement json, bool otherwise)
    {
        if (json.ValueKind is JsonValueKind.True or JsonValueKind.False)
            return json.GetBoolean();
        fields.Expected("true or false", json);
        return otherwise;
    }

    private bool Is(JsonElement json, JsonValueKind kind, string expected) =>
        json.ValueKind == kind || fields.Expected(expected, json);
}
