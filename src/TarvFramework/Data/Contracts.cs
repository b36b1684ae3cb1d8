namespace TarvFramework;

/// <summary>Everything that is read from and written to the project's data.</summary>
public interface IBaseData
{
    DataObject GetData();

    void SetData(DataObject data);

    /// <summary>Brings dependent parts in line with a field that has changed.</summary>
    void EditorAutoSetup(string fieldName);
}

/// <summary>A runtime object that a saved game holds.</summary>
public interface ISaveData
{
    DataObject SaveGame();

    void LoadGame(DataObject? data);
}

/// <summary>A component that is saved with the combatant whose object carries it.</summary>
public interface IComponentSaveData : ISaveData
{
    string GetSaveKey();
}

/// <summary>Makes the texts of saved games shorter; a game may bring one.</summary>
public interface ICompressionHandler
{
    string CompressString(string text);

    string DecompressString(string text);
}

/// <summary>Marks every kind of shortcut.</summary>
public interface CoreIShortcut;
