using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class AICollectionHandler : ISaveData
{
    public void Clear() => throw new NotImplementedException();

    public bool MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public void UpdateLists() => throw new NotImplementedException();

    public List<int> GetAIBehaviourTypes(int parentType) => throw new NotImplementedException();

    public bool HasNewAIBehaviourTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public bool HasAIBehaviourType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public void AddAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void AddAIBehaviour(int id, int quantity, bool showNotification, bool showConsole, bool markNew) => throw new NotImplementedException();

    public void AddNewBehaviour(int id, int quantity, bool markNew) => throw new NotImplementedException();

    public bool HasAIBehaviour(int id, int quantity) => throw new NotImplementedException();

    public void RemoveAllAIBehaviours() => throw new NotImplementedException();

    public void RemoveAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveAIBehaviour(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public int GetAIBehaviourQuantity(int id) => throw new NotImplementedException();

    public int GetEquippedAIBehaviourQuantity(int id) => throw new NotImplementedException();

    public bool GetEquipAIBehaviour(int id) => throw new NotImplementedException();

    public List<object> GetAIBehavioursByType(int typeID, bool checkParent) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class AINotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(IContent content, int quantity) => throw new NotImplementedException();
}
