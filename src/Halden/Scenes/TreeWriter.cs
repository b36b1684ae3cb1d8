using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text.Json;

namespace Halden;

/// <summary>Writes objects as scene or template files. For copies of templates and models, writes only the changes.</summary>
internal sealed class TreeWriter(AssetSet assets, string file)
{
    private readonly FieldWriter fields = new(assets, file);
    private readonly DifferenceFinder differences = new(assets, file);

    public byte[] Write(IReadOnlyList<WorldObject> roots, string[] names)
    {
        foreach (var root in roots)
            Include(root);
        // Objects only get an id if something refers to them. So the file is written again as long as new references are found.
        byte[] text;
        int numbered;
        do
        {
            numbered = fields.Numbered;
            text = WriteAll(roots, names);
        }
        while (fields.Numbered > numbered);
        return text;
    }

    private void Include(WorldObject thing)
    {
        if (thing.NeverStored || thing.WillBeDestroyed)
            return;
        fields.Inside.Add(thing);
        foreach (var child in thing.Transform.Children)
            Include(child.WorldObject);
    }

    private byte[] WriteAll(IReadOnlyList<WorldObject> roots, string[] names) => JsonText.Write(json =>
    {
        json.WriteStartObject();
        if (names.Length > 0)
            json.WriteTexts("names", names);
        json.WriteStartArray("objects");
        foreach (var root in roots)
            WriteTree(json, root, null);
        json.WriteEndArray();
        json.WriteEndObject();
    });

    /// <param name="unfolded">If the object's parent belongs to a copy of a template or model, the
    /// topmost object of this copy; otherwise null.</param>
    private void WriteTree(Utf8JsonWriter json, WorldObject thing, WorldObject? unfolded)
    {
        if (!fields.Inside.Contains(thing))
            return;
        var isPart = unfolded.IsAlive() && IsPartOfCopy(thing);
        differences.Copy = unfolded;
        if (isPart)
            WritePart(json, thing, unfolded!);
        else
        {
            unfolded = thing.Original.Alive() is { } original && PathOf(original) != null ? thing : null;
            differences.Copy = unfolded;
            WriteWhole(json, thing, unfolded.IsAlive() ? thing.Original : null);
        }
        if (unfolded.IsAlive())
            WarnOfMissingParts(thing);
        foreach (var child in thing.Transform.Children)
            WriteTree(json, child.WorldObject, unfolded);
    }

    private string? PathOf(WorldObject original) => original.Transform.Parent == null ? assets.PathOf(original) : null;

    private static bool IsPartOfCopy(WorldObject thing) =>
        thing.Original.Alive()?.Transform.Parent is { } above && thing.Transform.Parent?.WorldObject.Original == above.WorldObject;

    private void WriteWhole(Utf8JsonWriter json, WorldObject thing, WorldObject? original)
    {
        json.WriteStartObject();
        if (fields.IsReferenced(thing))
            json.WriteNumber("id", fields.IdOf(thing));
        if (original.IsAlive())
            json.WriteString(PathOf(original)!.EndsWith(".template", StringComparison.OrdinalIgnoreCase) ? "template" : "model", PathOf(original));
        if (thing.Transform.Parent is { } parent && fields.Inside.Contains(parent.WorldObject))
            json.WriteNumber("parent", fields.IdOf(parent.WorldObject));
        WriteChanges(json, thing, original.Alive() ?? new WorldObject(null, ""));
        WriteComponents(json, thing, original);
        json.WriteEndObject();
    }

    private void WritePart(Utf8JsonWriter json, WorldObject thing, WorldObject top)
    {
        // Writes the entry to a separate text first, to find out whether it contains any changes.
        var entry = JsonText.Write(part =>
        {
            part.WriteStartObject();
            WriteChanges(part, thing, thing.Original!);
            WriteComponents(part, thing, thing.Original);
            part.WriteEndObject();
        });
        using var changes = JsonDocument.Parse(entry);
        var isChanged = changes.RootElement.GetPropertyCount() > 0;
        if (!isChanged && !fields.IsReferenced(thing))
            return;
        json.WriteStartObject();
        if (fields.IsReferenced(thing))
            json.WriteNumber("id", fields.IdOf(thing));
        json.WriteNumber("parent", fields.IdOf(top));
        json.WriteString("node", NodeName(thing, top));
        WriteChanges(json, thing, thing.Original!);
        WriteComponents(json, thing, thing.Original);
        json.WriteEndObject();
    }

    /// <summary>
    /// Returns the name of the object's original in its template or model. If several objects there have
    /// this name, returns the original's path instead.
    /// </summary>
    private string NodeName(WorldObject thing, WorldObject top)
    {
        var (part, whole) = (thing.Original!, top.Original!);
        if (TreeReader.FindPart(whole, part.Name) == part)
            return part.Name;
        var path = part.Name;
        for (var up = part.Transform.Parent!; up != whole.Transform; up = up.Parent!)
            path = $"{up.Name}/{path}";
        if (TreeReader.FindPart(whole, path) != part)
            fields.Warn($"\"{path}\" in \"{top.Name}\" has the same name as another part, which will get its changes when the file is loaded.");
        return path;
    }

    private static void WriteChanges(Utf8JsonWriter json, WorldObject thing, WorldObject original)
    {
        var (place, before) = (thing.Transform, original.Transform);
        if (thing.Name != original.Name)
            json.WriteString("name", thing.Name);
        if (thing.Tag != original.Tag)
            json.WriteString("tag", thing.Tag);
        if (thing.Layer != original.Layer)
            json.WriteNumber("layer", thing.Layer);
        if (thing.Active != original.Active)
            json.WriteBoolean("active", thing.Active);
        if (place.LocalPosition != before.LocalPosition)
            WriteVector(json, "position", place.LocalPosition);
        if (!PlainForms.IsSameTurn(place.LocalRotation, before.LocalRotation))
        {
            json.WritePropertyName("rotation");
            PlainForms.WriteRotation(json, place.LocalRotation);
        }
        if (place.LocalScale != before.LocalScale)
            WriteVector(json, "scale", place.LocalScale);
    }

    private static void WriteVector(Utf8JsonWriter json, string name, Vector3 vector)
    {
        json.WritePropertyName(name);
        PlainForms.WriteFloats(json, vector.X, vector.Y, vector.Z);
    }

    private void WriteComponents(Utf8JsonWriter json, WorldObject thing, WorldObject? original)
    {
        var entries = Compare(thing, original);
        // The reader finds a component by counting those of its class. So unchanged components are written too if a changed one follows.
        var last = entries.FindLastIndex(entry => entry.IsNeeded);
        if (last < 0)
            return;
        json.WriteStartArray("components");
        foreach (var entry in entries.GetRange(0, last + 1))
            WriteComponent(json, entry);
        json.WriteEndArray();
    }

    private List<ComponentEntry> Compare(WorldObject thing, WorldObject? original)
    {
        var entries = new List<ComponentEntry>();
        foreach (var component in thing.Components)
        {
            if (component is Transform || component.WillBeDestroyed)
                continue;
            var before = original.IsAlive() ? Counterpart(component, original) : null;
            var changed = before == null ? null : differences.Changed(component, before);
            var isSwitched = component.Enabled != (before?.Enabled ?? true);
            entries.Add(new(component, changed, isSwitched, changed is not { Count: 0 } || isSwitched || fields.IsReferenced(component)));
        }
        return entries;
    }

    private void WriteComponent(Utf8JsonWriter json, ComponentEntry entry)
    {
        var component = entry.Component;
        json.WriteStartObject();
        if (fields.IsReferenced(component))
            json.WriteNumber("id", fields.IdOf(component));
        json.WriteString("type", ClassNames.NameOf(component.GetType()));
        if (entry.IsSwitched)
            json.WriteBoolean("enabled", component.Enabled);
        if (entry.Changed is not { Count: 0 } && StoredClass.Of(component.GetType()).Fields.Length > 0)
        {
            json.WriteStartObject("fields");
            if (entry.Changed == null)
                fields.Fields(json, component);
            else
                foreach (var field in entry.Changed)
                    fields.Field(json, component, field);
            json.WriteEndObject();
        }
        json.WriteEndObject();
    }

    private void WarnOfMissingParts(WorldObject thing)
    {
        var present = 0;
        foreach (var child in thing.Transform.Children)
            present += IsPartOfCopy(child.WorldObject) ? 1 : 0;
        if (present < thing.Original!.Transform.Children.Count)
            fields.Warn($"\"{thing.Name}\" lacks parts of its template, which will be there again when it is loaded.");
    }

    /// <summary>
    /// Returns the component of the original object from which <paramref name="component"/> was copied. If there are several of
    /// the same class, their order decides which belong together.
    /// </summary>
    internal static Component? Counterpart(Component component, WorldObject original)
    {
        var turn = 0;
        foreach (var other in component.WorldObject.Components)
            if (other == component)
                break;
            else if (other.GetType() == component.GetType())
                turn++;
        foreach (var other in original.Components)
            if (other.GetType() == component.GetType() && turn-- == 0)
                return other;
        return null;
    }
}

/// <summary>A component that is being saved, and how it differs from the original of which it is a copy.</summary>
/// <param name="Changed">The fields that differ from the original; null if there is no original.</param>
/// <param name="IsSwitched">Whether the component is enabled while its original is disabled, or the other way round. Without an
/// original, this is true if the component is disabled.</param>
/// <param name="IsNeeded">Whether the file has to contain the component. This is the case if it has no original, if it differs
/// from its original, or if something else refers to it.</param>
internal sealed record ComponentEntry(Component Component, List<StoredField>? Changed, bool IsSwitched, bool IsNeeded);

/// <summary>
/// Finds the fields in which a copy differs from its original. References are equal if they lead to corresponding parts of the copy and of the
/// original.
/// </summary>
internal sealed class DifferenceFinder(AssetSet assets, string file) : FieldWriter(assets, file)
{
    private bool readsCopy;

    /// <summary>The top object of the copy that is being compared with its original; null if there is none.</summary>
    public WorldObject? Copy { get; set; }

    public List<StoredField> Changed(Component component, Component before)
    {
        (component as IStoreHook)?.BeforeStore();
        (before as IStoreHook)?.BeforeStore();
        var changed = new List<StoredField>();
        foreach (var field in StoredClass.Of(component.GetType()).Fields)
        {
            readsCopy = true;
            var now = Text(component, field);
            readsCopy = false;
            if (!now.AsSpan().SequenceEqual(Text(before, field)))
                changed.Add(field);
        }
        return changed;
    }

    private byte[] Text(object owner, StoredField field) => JsonText.Write(json => field.Form.Write(json, field.Get(owner), this));

    public override void Reference(Utf8JsonWriter json, EngineObject? thing)
    {
        if (!thing.IsAlive())
            json.WriteNullValue();
        else
            json.WriteNumberValue(IdOf(readsCopy ? InOriginal(thing) : thing));
    }

    private EngineObject InOriginal(EngineObject thing)
    {
        var owner = thing.Host;
        if (owner?.Original is not { } original || !owner.Transform.IsBelow(Copy!.Transform))
            return thing;
        return thing is Component component ? TreeWriter.Counterpart(component, original) ?? thing : original;
    }
}
