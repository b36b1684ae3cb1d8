using System.Collections.Generic;
using System.Text.Json;

namespace Halden;

/// <summary>Writes stored fields into a file. References are written by number or as assets.</summary>
internal sealed class FieldWriter(AssetSet assets, string file)
{
    private readonly Dictionary<EngineObject, int> ids = [];

    /// <summary>The number of something in the file, given to it when it is first asked for.</summary>
    public int IdOf(EngineObject thing)
    {
        if (!ids.TryGetValue(thing, out var id))
            ids[thing] = id = ids.Count + 1;
        return id;
    }

    public void Fields(Utf8JsonWriter json, object owner)
    {
        if (owner is IStoreHook hook)
            hook.BeforeStore();
        foreach (var field in StoredClass.Of(owner.GetType()).Fields)
        {
            json.WritePropertyName(field.Name);
            field.Form.Write(json, field.Get(owner), this);
        }
    }

    public void Reference(Utf8JsonWriter json, EngineObject? thing)
    {
        if (thing == null || thing.Gone)
            json.WriteNullValue();
        else if (assets.PathOf(thing) is { } path)
            json.WriteRawValue($$"""{ "asset": {{JsonSerializer.Serialize(path)}} }""");
        else if (thing is WorldObject or Component)
            json.WriteRawValue($$"""{ "id": {{IdOf(thing)}} }""");
        else
        {
            EngineLog.Warning($"{file}: {thing} lies in no file and can't be stored.");
            json.WriteNullValue();
        }
    }
}
