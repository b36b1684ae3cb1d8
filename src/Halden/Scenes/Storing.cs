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

/// <summary>An earlier name of the field. Files that still contain this name can be read.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class OldNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Stores a text field of an asset in a file of its own beside the asset.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OwnFileAttribute : Attribute;

/// <summary>
/// The place of the component in an editor's menu: the names of the submenus and of the entry, for example "Halden/Prepared Tweens".
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MenuPathAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>
/// The icon that an editor shows for objects with this component: the file name of an image, for example "Combatant.psd".
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneIconAttribute(string picture) : Attribute
{
    public string Picture => picture;
}

/// <summary>Lets a component, or an object inside it, convert its data before the data is stored and after it has been read.</summary>
public interface IStoreHook
{
    /// <summary>Called before the object's stored fields are written or copied.</summary>
    void BeforeStore() { }

    /// <summary>
    /// Called when the object's stored fields have been read or copied, before any other callback. Use only the object's own data
    /// here, since the systems of the game may not have started yet.
    /// </summary>
    void AfterRestore() { }
}

/// <summary>Base of a project's own data classes. Each object is stored in its own ".asset" file.</summary>
public abstract class DataAsset : EngineObject;
