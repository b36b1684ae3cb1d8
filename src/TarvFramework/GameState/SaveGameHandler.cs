using System;
using Halden;

namespace TarvFramework;

public class SaveGameHandler
{
    private static readonly PerWorld<SaveGameHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private SaveGameHandler() => instance.Value = this;

    public static SaveGameHandler Instance => instance.Value ?? new SaveGameHandler();

    public bool isLoading;
    public bool filesChanged = true;
    public string retryData = "";
    public int lastIndex = -2;
    public int saveCount;
    public int latestSaveIndex = -10;
    public int latestTimestamp;
    // TODO customSave: which type? reflected method
    // TODO customLoad: which type? reflected method
    // TODO customExists: which type? reflected method
    // TODO customDelete: which type? reflected method
    public int savetimestamp;
    public string scenename = "";
    public float[] campos = [];
    public float[] camrot = [];
    public float camfov;
    public string fileInfo = "";

    public void Clear() => throw new NotImplementedException();

    public void SetCompression(ICompressionHandler compressionHandler) => throw new NotImplementedException();

    public void RegisterCustomData(string name, ISaveData saveData, bool beforeSceneLoad) => throw new NotImplementedException();

    public void UnregisterCustomData(string name, bool beforeSceneLoad) => throw new NotImplementedException();

    public void Save(int index) => throw new NotImplementedException();

    public void Load(int index) => throw new NotImplementedException();

    public void SetLoadData(DataObject data) => throw new NotImplementedException();

    public void Loaded(DataObject data) => throw new NotImplementedException();

    public bool IsLoading => throw new NotImplementedException();

    public DataObject SaveFile(int index, string data) => throw new NotImplementedException();

    public DataObject LoadFile(int index) => throw new NotImplementedException();

    public void DeleteFile(int index) => throw new NotImplementedException();

    public bool FileExists(int index) => throw new NotImplementedException();

    public bool FileExists() => throw new NotImplementedException();

    public string GetFileName(int index) => throw new NotImplementedException();

    public void RetryAvailable() => throw new NotImplementedException();

    public void FilesChanged() => throw new NotImplementedException();

    public GuiContent GetFileInfo(int index) => throw new NotImplementedException();

    public string CreateInfos() => throw new NotImplementedException();

    public string CreateFileInfo(int index) => throw new NotImplementedException();

    public bool HasContinue() => throw new NotImplementedException();

    public bool Continue() => throw new NotImplementedException();

    public void LoadCustomFunctions() => throw new NotImplementedException();
}
