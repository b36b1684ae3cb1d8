using System;

namespace Halden;

/// <summary>
/// Marks a private field that is stored (serialized) with its component, or a class whose objects
/// are stored inside the fields that hold them.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAttribute : Attribute;

/// <summary>Leaves a public field out of files and copies.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;

/// <summary>A name that the field had in older files, which can still be read.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class OldNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Stores a text field of an asset in a file of its own beside the asset.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OwnFileAttribute : Attribute;

/// <summary>The place of the component in an editor's menu.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MenuPathAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>The icon that an editor shows for objects with this component.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneIconAttribute(string picture) : Attribute
{
    public string Picture => picture;
}

/// <summary>Implemented by components, and by objects inside them, that convert their data before storing and after reading.</summary>
public interface IStoreHook
{
    /// <summary>Called before the object's stored fields are written or copied.</summary>
    void BeforeStore() { }

    /// <summary>
    /// Called when the object's stored fields have been read or copied, before any other callback. The game's framework may not have started yet.
    /// </summary>
    void AfterRestore() { }
}

/// <summary>Base of a project's own data classes. Each object is stored in its own ".asset" file.</summary>
public abstract class DataAsset : EngineObject;
