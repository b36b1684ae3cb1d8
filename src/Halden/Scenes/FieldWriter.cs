using System.Collections.Generic;
using System.Text;
using System.Text.Json;

namespace Halden;

/// <summary>Writes stored fields into a file. References are written as ids within the file, or as paths of assets.</summary>
internal class FieldWriter(AssetSet assets, string file)
{
    private readonly Dictionary<EngineObject, int> ids = [];

    private readonly HashSet<string> warnings = [];
    private int depth;

    /// <summary>The component or asset whose fields are being written; null for none.</summary>
    private EngineObject? holder;

    /// <summary>
    /// The texts that are written to files of their own, with the file names as keys. Null to write all texts into the main file.
    /// </summary>
    public Dictionary<string, string>? OwnFiles { get; init; }

    /// <summary>The objects that are stored in this file. References to them are written as ids.</summary>
    public HashSet<WorldObject> Inside { get; } = [];

    /// <summary>How many objects and components have an id so far.</summary>
    public int Numbered => ids.Count;

    /// <summary>Returns an object's id in the file. The first call assigns it.</summary>
    public int IdOf(EngineObject thing)
    {
        if (!ids.TryGetValue(thing, out var id))
            ids[thing] = id = ids.Count + 1;
        return id;
    }

    public bool IsReferenced(EngineObject thing) => ids.ContainsKey(thing);

    public void Fields(Utf8JsonWriter json, object owner)
    {
        StoredClass.CheckDepth(++depth, owner);
        if (owner is IStoreHook hook)
            hook.BeforeStore();
        foreach (var field in StoredClass.Of(owner.GetType()).Fields)
            Field(json, owner, field);
        depth--;
    }

    public void Field(Utf8JsonWriter json, object owner, StoredField field)
    {
        if (owner is EngineObject thing)
            holder = thing;
        json.WritePropertyName(field.Name);
        var value = field.Get(owner);
        if (OwnFiles != null && field.InOwnFile && value is string { Length: > 0 } text)
            Link(json, "file", Beside(OwnFiles, owner, field, text));
        else
            field.Form.Write(json, value, this);
    }

    public virtual void Reference(Utf8JsonWriter json, EngineObject? thing)
    {
        if (!thing.IsAlive())
            json.WriteNullValue();
        else if (Inside.Contains(thing.Host!))
        {
            json.WriteStartObject();
            json.WriteNumber("id", IdOf(thing is Transform ? ((Component)thing).WorldObject : thing));
            json.WriteEndObject();
        }
        else if (assets.PathOf(thing) is { } path)
            Link(json, "asset", path);
        else
        {
            var from = holder.IsAlive() ? $" from {holder}" : "";
            Warn($"the reference{from} to {thing} can't be stored, because its target is neither in this file nor in one of its own.");
            json.WriteNullValue();
        }
    }

    /// <summary>Logs a warning, but each one only once. The same file can be written several times until its final form is known.</summary>
    public void Warn(string problem)
    {
        if (warnings.Add(problem))
            EngineLog.Warning($"{file}: {problem}");
    }

    private static void Link(Utf8JsonWriter json, string kind, string path)
    {
        json.WriteStartObject();
        json.WriteString(kind, path);
        json.WriteEndObject();
    }

    /// <summary>Adds a file that contains only this text, and returns the file's name, for example "TarvProject.combatants.txt".</summary>
    private string Beside(Dictionary<string, string> files, object owner, StoredField field, string text)
    {
        var label = StoredClass.Of(owner.GetType()).Find("name")?.Get(owner) as string is { Length: > 0 } own ? own : field.Name;
        var name = new StringBuilder(System.IO.Path.GetFileNameWithoutExtension(file)).Append('.');
        foreach (var letter in label)
            name.Append(char.IsLetterOrDigit(letter) || letter is '-' or '_' ? letter : '_');
        var stem = name.ToString();
        for (var i = 2; !files.TryAdd(name + ".txt", text); i++)
            name.Clear().Append(stem).Append('-').Append(i);
        return name + ".txt";
    }
}
