using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using System.Text.Json;

namespace Halden;

/// <summary>
/// Fills stored fields from a file. Reports each mistake with its place in the file, and still reads everything that is correct.
/// </summary>
internal sealed class FieldReader(AssetSet assets, string file, RestoreHooks hooks)
{
    private readonly Dictionary<int, EngineObject> ids = [];
    private readonly List<(string? Name, int Index)> path = [];

    /// <summary>The name and id of the object that is being read, for error messages.</summary>
    public string CurrentObject { get; set; } = "";

    /// <summary>Adds a field to the path that error messages show, until <see cref="Leave"/> removes it.</summary>
    public void Enter(string name) => path.Add((name, 0));

    public void Enter(int index) => path.Add((null, index));

    public void Leave() => path.RemoveAt(path.Count - 1);

    /// <summary>Fills an object's fields by name. Fields that the file doesn't mention keep their values.</summary>
    /// <param name="leaveOut">The name of an entry to skip, because it isn't a field; null if there is none.</param>
    public void Fields(object owner, JsonElement json, string? leaveOut = null)
    {
        var known = StoredClass.Of(owner.GetType());
        foreach (var given in json.EnumerateObject())
        {
            if (given.Name == leaveOut)
                continue;
            Enter(given.Name);
            if (known.Find(given.Name) is { } field)
                Field(owner, field, given.Value);
            else
                Report($"{owner.GetType().Name} has no such field. It has {Names(known)}.");
            Leave();
        }
        hooks.Add(owner);
    }

    /// <summary>Reads a single value that isn't part of a field. Returns the type's default if it can't be read.</summary>
    public T? Value<T>(JsonElement json) =>
        ValueForm.For(typeof(T))!.Read(json, null, this, out var value) ? (T?)value : default;

    public bool IsObject(JsonElement json) =>
        json.ValueKind == JsonValueKind.Object || Expected("{ … } with values by name", json);

    private void Field(object owner, StoredField field, JsonElement json)
    {
        object? value;
        if (field.InOwnFile && json.ValueKind == JsonValueKind.Object)
        {
            if (!OwnFile(json, out value))
                return;
        }
        else if (!field.Form.Read(json, field.Form is ObjectForm ? field.Get(owner) : null, this, out value))
            return;
        if (value == null && field.NeedsValue)
        {
            Expected("a value", json);
            return;
        }
        if (value is object?[] or IList and not Array && ((IList)value).Contains(null) && field.NeedsItems)
        {
            Report("left out items that are null or can't be read.");
            value = WithoutGaps((IList)value);
        }
        try
        {
            field.Set(owner, value);
        }
        catch (Exception error)
        {
            Failed(error);
        }
    }

    private static IList WithoutGaps(IList items)
    {
        var whole = new ArrayList();
        foreach (var item in items)
            if (item != null)
                whole.Add(item);
        if (items is Array)
            return whole.ToArray(items.GetType().GetElementType()!);
        items.Clear();
        foreach (var item in whole)
            items.Add(item);
        return items;
    }

    private bool OwnFile(JsonElement json, out object? text)
    {
        text = null;
        if (!json.TryGet("file", out var name) || name.ValueKind != JsonValueKind.String)
            return Expected("""a text or { "file": … }""", json);
        // Only allows files in the same folder: a name with folders in it could lead anywhere.
        if (name.GetString()!.AsSpan().ContainsAny("/\\") || (text = assets.TextBeside(file, name.GetString()!)) == null)
            return Expected("the name of a file beside this one", name);
        return true;
    }

    /// <summary>Registers an object or a component under its id in the file.</summary>
    public void Register(JsonElement entry, EngineObject thing)
    {
        if (!entry.TryGet("id", out var id))
            return;
        if (!id.TryGetWhole(out var number) || number == 0)
            Expected("a whole number other than 0 as id", id);
        else if (!ids.TryAdd(number, thing))
            Report($"the id {number} is already used by {ids[number]}.");
    }

    public EngineObject? Find(int id) => ids.GetValueOrDefault(id);

    /// <summary>
    /// Returns the object or component with this id. If a component is wanted, this can also be the id of the object that has it. Returns
    /// null for the id 0. If nothing suitable has the id, reports the problem and returns null.
    /// </summary>
    public EngineObject? Resolve(int id, Type wanted)
    {
        if (id == 0)
            return null;
        var found = Find(id);
        if (wanted.IsInstanceOfType(found))
            return found;
        if (found is WorldObject thing && typeof(Component).IsAssignableFrom(wanted) && thing.Get(wanted) is { } component)
            return component;
        Report(found == null ? $"nothing in this file has the id {id}; expected a {wanted.Name}."
            : $"expected a {wanted.Name}, but {id} is {found}.");
        return null;
    }

    public EngineObject? Asset(string path, Type wanted)
    {
        var found = assets.Load(path, wanted, out var problem);
        if (problem != null)
            Report(problem, isMissing: true);
        return found;
    }

    /// <summary>
    /// Logs what the file should contain at this place, and what it contains instead. Always returns false, like <see cref="Report"/>.
    /// </summary>
    public bool Expected(string what, JsonElement found)
    {
        var text = found.ValueKind == JsonValueKind.Undefined ? "nothing" : found.GetRawText();
        return Report($"expected {what}, found {(text.Length > 60 ? text[..60] + " …" : text)}.");
    }

    public bool Failed(Exception error) => Report($"{error.GetType().Name}: {error.Message}");

    /// <summary>
    /// Logs a mistake with its place in the file. Always returns false, so that a method that couldn't read
    /// something can return the result of this call.
    /// </summary>
    /// <param name="isMissing">Whether the mistake is an asset that can't be loaded, which is only logged as a warning.</param>
    public bool Report(string problem, bool isMissing = false)
    {
        var text = new StringBuilder(file);
        if (CurrentObject != "")
            text.Append(", ").Append(CurrentObject);
        for (var i = 0; i < path.Count; i++)
            if (path[i].Name is { } name)
                text.Append(i == 0 ? ", " : ".").Append(name);
            else
                text.Append('[').Append(path[i].Index).Append(']');
        text.Append(": ").Append(problem);
        if (isMissing)
            EngineLog.Warning(text.ToString());
        else
            EngineLog.Error(text.ToString());
        return false;
    }

    private static string Names(StoredClass known) =>
        known.Fields.Length == 0 ? "none" : string.Join(", ", Array.ConvertAll(known.Fields, field => field.Name));
}

/// <summary>
/// Notifies objects that their fields have been read from a file or copied. Waits until all objects are complete. Objects that are
/// stored inside another object are notified before that object.
/// </summary>
internal sealed class RestoreHooks
{
    private readonly List<IStoreHook> waiting = [];
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public void Add(object filled)
    {
        if (filled is IStoreHook hook && seen.Add(filled))
            waiting.Add(hook);
    }

    public void Run()
    {
        foreach (var hook in waiting)
            Safely.Run(hook as EngineObject, hook, static hook => hook.AfterRestore());
    }
}
