using System;
using System.Threading.Tasks;

namespace Halden;

/// <summary>A model with its parts: the whole model as an object to copy, and its meshes, materials and clips by name.</summary>
internal sealed class ModelFile : EngineObject, IAssetParts
{
    private readonly AssetFile file;
    private readonly Lazy<Model> model;
    private Task<Model>? ahead;
    private readonly WorldObject template;

    public ModelFile(AssetFile file)
    {
        (this.file, Name) = (file, file.Name);
        model = new(Read);
        template = WorldObject.ReadLater(root =>
        {
            root.Name = file.Name;
            model.Value.Unfold(root, Make);
        });
    }

    /// <summary>Begins to read the file in the background. Code that uses the model too early waits until the file has been read.</summary>
    public void Prepare()
    {
        if (!model.IsValueCreated)
            ahead ??= Task.Run(() => Model.FromFile(file.FullPath));
    }

    /// <summary>Reads the model. If the file is damaged, logs that once and returns an empty model.</summary>
    private Model Read()
    {
        try
        {
            return ahead == null ? Model.FromFile(file.FullPath) : ahead.GetAwaiter().GetResult();
        }
        catch (Exception error)
        {
            EngineLog.Error($"{file.Path}: expected a model. {error.Message}");
            return new Model(file.Name, [], []);
        }
        finally
        {
            ahead = null;
        }
    }

    public EngineObject? Part(string name, Type wanted)
    {
        if (wanted.IsAssignableFrom(typeof(WorldObject)) && name == "")
            return template;
        if (wanted.IsAssignableFrom(typeof(Model)) && name == "")
            return model.Value;
        if (wanted.IsAssignableFrom(typeof(MotionClip)) && model.Value.Clip(name) is { } clip)
            return clip;
        foreach (var node in model.Value.Nodes)
        {
            foreach (var mesh in node.Meshes)
                if (wanted.IsAssignableFrom(typeof(Mesh)) && (mesh.Name == name || name == ""))
                    return mesh;
            foreach (var material in node.Materials)
                if (wanted.IsAssignableFrom(typeof(Material)) && (material.Name == name || name == ""))
                    return material;
        }
        return null;
    }

    private static WorldObject Make(string name, WorldObject parent)
    {
        var made = new WorldObject(null, name);
        made.Transform.SetParent(parent.Transform, keepPlace: false);
        return made;
    }
}
