using System;
using System.Numerics;

namespace TarvFramework;

public class NavigationMarker : BaseData, ISaveData
{
    public string markerType = "";
    public string sceneName = "";
    public bool isFindObject;
    public FindObjectSetting? findObject;
    public Vector3 position;

    public void AddPosition(Vector3 pos) => throw new NotImplementedException();

    public bool Found => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();

    public Item Item => throw new NotImplementedException();

    public void ClearHUDList() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
