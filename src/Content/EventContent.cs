using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>An event graph, written to a file of its own that scenes, templates and definitions refer to.</summary>
internal abstract class EventContent
{
    /// <summary>What has the same one is the same event. Whoever makes several of a class tells them apart by it.</summary>
    public virtual object Key => GetType();

    public abstract TarvEventAsset Write();
}

/// <typeparam name="TAsset">Says where the event can be used.</typeparam>
internal abstract class EventContent<TAsset> : EventContent where TAsset : TarvEventAsset, new()
{
    /// <summary>Below the content folder's "Project/Events", without an ending.</summary>
    protected abstract string Name { get; }

    protected abstract BaseEvent Make();

    /// <summary>One text for each language, in the order in which the project lists them.</summary>
    protected static string[] Texts(string japanese, string english, string chinese) => Words.Each(japanese, english, chinese);

    public sealed override TarvEventAsset Write()
    {
        Events.Claim(Name, GetType());
        var asset = new TAsset { Version = Tarv.VERSION };
        Slip.Within(Name, () => asset.SetData(Make()));
        Assets.Store(asset, $"Project/Events/{Name}.asset");
        return asset;
    }
}

/// <summary>Hands event assets to the definitions that name them; each is written once.</summary>
internal static class Events
{
    private static readonly Dictionary<object, TarvEventAsset> written = [];

    // Some systems don't tell capital letters in the names of files.
    private static readonly Dictionary<string, Type> owners = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Also those that only scenes and templates name.</summary>
    public static IEnumerable<TarvEventAsset> All => written.Values;

    public static TAsset Get<TEvent, TAsset>() where TEvent : EventContent<TAsset>, new() where TAsset : TarvEventAsset, new() => Get(new TEvent());

    public static TAsset Get<TAsset>(EventContent<TAsset> content) where TAsset : TarvEventAsset, new() => (TAsset)Write(content);

    public static TarvEventAsset Write(EventContent content)
    {
        if (!written.TryGetValue(content.Key, out var asset))
            written[content.Key] = asset = content.Write();
        return asset;
    }

    /// <summary>Reports events that have no name, or the same one, and so the same file.</summary>
    public static void Claim(string name, Type owner)
    {
        if (string.IsNullOrWhiteSpace(name) || name.EndsWith('/'))
            EngineLog.Error($"{owner.Name} has no Name, after which its file is called. Give it one of its own.");
        else if (!owners.TryAdd(name, owner))
            EngineLog.Error($"{owners[name].Name} and {owner.Name} have the same Name, \"{name}\", and one would overwrite the other. Give each event its own.");
    }
}
