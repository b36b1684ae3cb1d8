using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Saves the running game into slots and loads it from there. Slots count from 0; automatic ones from
/// <see cref="AUTOSAVE_INDEX"/> downwards.
/// </summary>
public class SaveGameHandler
{
    /// <summary>The point to try again from, kept in memory only.</summary>
    public const int RETRY_INDEX = -1;
    public const int AUTOSAVE_INDEX = -2;

    private static readonly PerWorld<SaveGameHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private SaveGameHandler() => instance.Value = this;

    public static SaveGameHandler Instance => instance.Value ?? new SaveGameHandler();

    /// <summary>How often the running game was saved.</summary>
    internal int SaveCount { get; private set; }

    public bool IsLoading => throw new NotImplementedException();

    /// <summary>A new game has no saves yet.</summary>
    public void Clear() => SaveCount = 0;

    public void SetCompression(ICompressionHandler compressionHandler) => throw new NotImplementedException();

    /// <summary>Puts data from outside the framework into every saved game.</summary>
    /// <param name="beforeSceneLoad">Loaded before the saved scene instead of after it.</param>
    public void RegisterCustomData(string name, ISaveData saveData, bool beforeSceneLoad) => throw new NotImplementedException();

    public void UnregisterCustomData(string name, bool beforeSceneLoad) => throw new NotImplementedException();

    public void Save(int index) => throw new NotImplementedException();

    public void Load(int index) => throw new NotImplementedException();

    /// <summary>Loads what needs no scene and changes to the saved one, which ends with <see cref="Loaded"/>.</summary>
    public void SetLoadData(DataObject data) => throw new NotImplementedException();

    public void Loaded(DataObject data) => throw new NotImplementedException();

    public void DeleteFile(int index) => throw new NotImplementedException();

    public bool FileExists(int index) => throw new NotImplementedException();

    /// <summary>Any slot is in use.</summary>
    public bool FileExists() => throw new NotImplementedException();

    public string GetFileName(int index) => throw new NotImplementedException();

    public bool RetryAvailable() => throw new NotImplementedException();

    /// <summary>The slots' texts are out of date.</summary>
    public void FilesChanged() => HaveFilesChanged = true;

    internal bool HaveFilesChanged { get; private set; } = true;

    public GuiContent GetFileInfo(int index) => throw new NotImplementedException();

    /// <summary>Adds a menu's choices, and for each the slot that it stands for.</summary>
    public void GetFileList(bool isLoad, bool allAutoSlots, List<ChoiceContent> choices, List<int> actions, AddCancelButton cancelButton, CustomChoiceSkin fileSkin, CustomChoiceSkin emptySkin) => throw new NotImplementedException();

    public List<ChoiceContent> GetAutoSaveSlotChoice() => throw new NotImplementedException();

    public bool HasContinue() => throw new NotImplementedException();

    /// <summary>Loads the newest saved game.</summary>
    public void Continue() => throw new NotImplementedException();
}
