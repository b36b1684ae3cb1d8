namespace TarvFramework;

/// <summary>An object that can be read from the project's data and written to it.</summary>
public interface IBaseData
{
    DataObject GetData();

    void SetData(DataObject data);

    /// <summary>Called after an editor has changed the field with this name, to update other fields that depend on it.</summary>
    void EditorAutoSetup(string fieldName);
}

/// <summary>A runtime object that is stored in saved games.</summary>
public interface ISaveData
{
    DataObject SaveGame();

    void LoadGame(DataObject? data);
}

/// <summary>
/// A component whose data is saved with a combatant. It is attached to the combatant's object or to a child of that object.
/// </summary>
public interface IComponentSaveData : ISaveData
{
    /// <summary>Returns the key under which the component's data is saved. Each component of a combatant needs a different key.</summary>
    string GetSaveKey();
}

/// <summary>
/// Compresses the texts of saved games, and decompresses them. Used only if the
/// game passes a handler to <see cref="SaveGameHandler.SetCompression"/>.
/// </summary>
public interface ICompressionHandler
{
    string CompressString(string text);

    string DecompressString(string text);
}

/// <summary>Implemented by every kind of shortcut.</summary>
public interface CoreIShortcut;
