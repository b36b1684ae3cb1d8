using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using System.Text.Unicode;

namespace Halden;

/// <summary>The assets of a world. Each file becomes a single object, however often it is referred to, and stays loaded.</summary>
internal sealed class AssetSet(World world)
{
    private static readonly JsonDocumentOptions forgiving = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly Dictionary<string, EngineObject?> loaded = [];
    private readonly Dictionary<EngineObject, string> paths = [];
    private readonly Dictionary<(string, Type), EngineObject?> resources = [];
    private readonly Queue<Action> fills = [];
    private bool isFilling;

    public ContentPlace Folder { get; } = new(world.Settings.ContentFolder);

    /// <summary>
    /// Templates whose files are being read right now. If one of them is used inside itself, that is reported as a mistake.
    /// </summary>
    public HashSet<WorldObject> BeingRead { get; } = [];

    public void Register(string path, EngineObject asset)
    {
        loaded[path] = asset;
        paths[asset] = path;
    }

    public string? PathOf(EngineObject asset) => paths.GetValueOrDefault(asset);

    /// <summary>
    /// Returns the asset of the class <paramref name="wanted"/> with a path such as "Models/hero.glb#Walk". If there is none,
    /// returns null and describes why in <paramref name="problem"/>.
    /// </summary>
    public EngineObject? Load(string path, Type wanted, out string? problem)
    {
        var mark = path.IndexOf('#');
        var part = mark < 0 ? "" : path[(mark + 1)..];
        var file = ContentFolder.Clean(mark < 0 ? path : path[..mark]);
        problem = null;
        if (file == null || LoadFile(file) is not { } asset)
        {
            problem = $"there is no asset \"{path}\".";
            return null;
        }
        if (part == "" && wanted.IsInstanceOfType(asset))
            return asset;
        var found = asset switch
        {
            IAssetParts parts => parts.Part(part, wanted),
            WorldObject template when part == "" && typeof(Component).IsAssignableFrom(wanted) => template.Get(wanted),
            _ => null,
        };
        if (found.IsAlive())
            paths.TryAdd(found, path);
        else if (asset is IAssetParts && part != "")
            problem = $"\"{file}\" has no {wanted.Name} \"{part}\".";
        else
            problem = $"expected a {wanted.Name}, but \"{path}\" is {asset}.";
        return found;
    }

    public void Prepare(string path)
    {
        if (ContentFolder.Clean(path) is { } file && LoadFile(file) is ModelFile model)
            model.Prepare();
    }

    /// <summary>Postpones work until the asset that is being read is registered, so that other assets can refer back to it.</summary>
    public void Enqueue(Action fill) => fills.Enqueue(fill);

    private void FillAll()
    {
        if (isFilling)
            return;
        isFilling = true;
        while (fills.TryDequeue(out var fill))
            Safely.Run(null, fill);
        isFilling = false;
    }

    private EngineObject? LoadFile(string path)
    {
        if (loaded.TryGetValue(path, out var known) && known is not { IsDestroyed: true })
            return known;
        // While a file is being read, references to it are null. Otherwise a file that refers to itself would be read forever.
        loaded[path] = null;
        if (!Folder.Has(path))
            return null;
        if (AssetKinds.For(Path.GetExtension(path)) is not { } read)
        {
            EngineLog.Error($"{path}: files of this kind can't be loaded. These can: {AssetKinds.Known}.");
            return null;
        }
        try
        {
            if (read(new AssetFile(this, path)) is { } asset)
                Register(path, asset);
            FillAll();
        }
        catch (Exception error)
        {
            EngineLog.Error($"{path}: {error}");
        }
        return loaded[path];
    }

    /// <summary>
    /// Reads a file as JSON, which may contain comments and trailing commas. If the file can't be read
    /// or isn't JSON, logs the error and returns null.
    /// </summary>
    public JsonDocument? Json(string path)
    {
        try
        {
            var bytes = Folder.Read(path);
            // Checks the encoding of the whole file now. The parser would notice a wrongly encoded
            // string only when the game reads that string.
            if (!Utf8.IsValid(bytes))
                throw new JsonException("expected a text in UTF-8.");
            return JsonDocument.Parse(bytes, forgiving);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{path}: {error.Message}");
            return null;
        }
    }

    public void Store(EngineObject asset, string path)
    {
        path = Writable(path);
        switch (asset)
        {
            case WorldObject thing:
                StoreTrees([thing], path, []);
                // Forgets an older object from this path, so that the next load reads the new file.
                // Existing references keep the old object.
                if (loaded.GetValueOrDefault(path) != asset)
                    loaded.Remove(path);
                return;
            case DataAsset data:
                SafeFile.Write(Folder.FullPath(path), DataAssetFile.Write(this, data, path));
                break;
            case Material material:
                SafeFile.Write(Folder.FullPath(path), MaterialFile.Write(this, material, path));
                break;
            default:
                throw new ArgumentException($"{asset} can't be stored: only objects, data assets and materials can.", nameof(asset));
        }
        // From now on, loading this path returns the asset that was stored.
        asset.Name = Path.GetFileNameWithoutExtension(path);
        Register(path, asset);
    }

    public void StoreTrees(List<WorldObject> roots, string path, string[] names)
    {
        path = Writable(path);
        SafeFile.Write(Folder.FullPath(path), new TreeWriter(this, path).Write(roots, names));
    }

    private static string Writable(string path) =>
        ContentFolder.Clean(path) ?? throw new ArgumentException($"\"{path}\" is no path inside the content folder.", nameof(path));

    public string? TextBeside(string file, string name)
    {
        var path = file[..(file.LastIndexOf('/') + 1)] + name;
        return ContentFolder.Clean(path) != null && Folder.Has(path) ? Folder.ReadText(path) : null;
    }

    /// <summary>
    /// Returns an asset by its path in the folder "Resources", without the extension and with either kind of slash. If there is none,
    /// returns null and logs a warning the first time.
    /// </summary>
    public EngineObject? Resource(string name, Type wanted)
    {
        if (resources.TryGetValue((name, wanted), out var known) && known is not { IsDestroyed: true })
            return known;
        var found = FindResource(name, wanted);
        if (found == null)
            EngineLog.Warning($"There is no {wanted.Name} \"{name}\" in the folder \"Resources\".");
        return resources[(name, wanted)] = found;
    }

    private EngineObject? FindResource(string name, Type wanted)
    {
        if (ContentFolder.Clean(name) is not { } clean)
            return null;
        var path = "Resources/" + clean;
        foreach (var file in Folder.List("", path[..path.LastIndexOf('/')]))
            if (Path.ChangeExtension(file, null) == path && Load(file, wanted, out _) is { } found)
                return found;
        return null;
    }
}
