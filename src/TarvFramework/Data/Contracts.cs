namespace TarvFramework;

/// <summary>An object that can be read from the project's data and written to it.</summary>
public interface IBaseData
{
    DataObject GetData();

    void SetData(DataObject data);

    /// <summary>Called when an editor has changed a field, to update other parts that depend on it.</summary>
    void EditorAutoSetup(string fieldName);
}

/// <summary>A runtime object that is stored in saved games.</summary>
public interface ISaveData
{
    DataObject SaveGame();

    void LoadGame(DataObject? data);
}

/// <summary>A component that is saved together with the combatant whose object it is attached to.</summary>
public interface IComponentSaveData : ISaveData
{
    string GetSaveKey();
}

/// <summary>
/// Compresses the texts of saved games. They are compressed only if the game passes its own handler to
/// <see cref="SaveGameHandler.SetCompression"/>.
/// </summary>
public interface ICompressionHandler
{
    string CompressString(string text);

    string DecompressString(string text);
}

/// <summary>Implemented by every kind of shortcut.</summary>
public interface CoreIShortcut;
