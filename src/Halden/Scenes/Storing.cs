using System;

namespace Halden;

/// <summary>On a private field: serialized with its component. On a class: its objects are stored inside the fields of others.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAttribute : Attribute;

/// <summary>On a public field: left out of files and copies.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;

/// <summary>A field's name in older files.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class OldNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>On a text field: it lies in a file of its own beside the asset.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OwnFileAttribute : Attribute;

/// <summary>Where an editor's menu lists the component.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MenuPathAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>The picture that an editor shows at the component's object.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneIconAttribute(string picture) : Attribute
{
    public string Picture => picture;
}

/// <summary>For components, and plain objects inside them, that keep their data in another form than they store.</summary>
public interface IStoreHook
{
    /// <summary>Before the fields are written or copied.</summary>
    void BeforeStore() { }

    /// <summary>After the fields were filled and before any callback, perhaps before the framework exists.</summary>
    void AfterRestore() { }
}

/// <summary>Base of an own class whose single object lies in an ".asset" file.</summary>
public abstract class DataAsset : EngineObject;
