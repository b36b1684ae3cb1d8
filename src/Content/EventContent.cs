using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>Describes an event, which is written to a file of its own. Scenes, templates and definitions refer to this file.</summary>
internal abstract class EventContent
{
    /// <summary>
    /// Identifies the event. Objects with equal keys describe the same event, which is written only once. A class that
    /// describes several events needs a key for each of them.
    /// </summary>
    public virtual object Key => GetType();

    public abstract TarvEventAsset Write();
}

/// <typeparam name="TAsset">The type of the asset that contains the event, such as <see cref="TarvGameEvent"/>. The
/// type decides where the event can be used.</typeparam>
internal abstract class EventContent<TAsset> : EventContent where TAsset : TarvEventAsset, new()
{
    /// <summary>The path of the event's file below "Project/Events" in the content folder, without the file's extension.</summary>
    protected abstract string Name { get; }

    /// <summary>Returns the event. It begins with the first of its steps.</summary>
    protected abstract BaseEvent Make();

    /// <summary>Returns one text for each language, in the order in which the project lists the languages.</summary>
    protected static string[] Texts(string japanese, string english, string chinese) => Words.Each(japanese, english, chinese);

    public sealed override TarvEventAsset Write()
    {
        Events.Claim(Name, GetType());
        var asset = new TAsset { Version = Tarv.VERSION };
        ContentException.Within(Name, () =>
        {
            var made = Make();
            made.startIndex = 0;
            asset.SetData(made);
        });
        Assets.Store(asset, $"Project/Events/{Name}.asset");
        return asset;
    }
}

/// <summary>Writes event assets and hands them to the definitions that use them. Each event is written only once.</summary>
internal static class Events
{
    private static readonly Dictionary<object, TarvEventAsset> written = [];

    // The class that describes each event, by the event's name. Ignores case, since some systems don't
    // distinguish between upper and lower case in file names.
    private static readonly Dictionary<string, Type> owners = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>All events that have been written, including those that only scenes and templates refer to.</summary>
    public static IEnumerable<TarvEventAsset> All => written.Values;

    public static TAsset Get<TEvent, TAsset>() where TEvent : EventContent<TAsset>, new() where TAsset : TarvEventAsset, new() => Get(new TEvent());

    public static TAsset Get<TAsset>(EventContent<TAsset> content) where TAsset : TarvEventAsset, new() => (TAsset)Write(content);

    public static TarvEventAsset Write(EventContent content)
    {
        if (!written.TryGetValue(content.Key, out var asset))
            written[content.Key] = asset = content.Write();
        return asset;
    }

    /// <summary>
    /// Reserves a name for an event and its file. Logs an error if the name is empty or already belongs to another event.
    /// </summary>
    public static void Claim(string name, Type owner)
    {
        if (string.IsNullOrWhiteSpace(name) || name.EndsWith('/'))
            EngineLog.Error($"The event {owner.Name} has an empty Name, but needs one for its file. Give it a name that no other event has.");
        else if (!owners.TryAdd(name, owner))
            EngineLog.Error($"The events {owners[name].Name} and {owner.Name} have the same Name, \"{name}\", so one would overwrite the other's file. Rename one of them.");
    }
}
