using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>A point of interest on compass bars. In another scene it stands for the ways that lead there.</summary>
public class NavigationMarker : BaseData, ISaveData
{
    /// <summary>Elements show markers of their own type alone.</summary>
    public string markerType = "";
    public string sceneName = "";

    /// <summary>It stands for the objects that are found, not for <see cref="position"/>.</summary>
    public bool isFindObject;
    public FindObjectSetting? findObject;
    public Vector3 position;

    public NavigationMarker() { }

    public NavigationMarker(DataObject data) => SetData(data);

    /// <summary>Finds its places anew, if it must.</summary>
    public void Check(string currentSceneName, bool recalc) => throw new NotImplementedException();

    public void AddPosition(Vector3 pos) => throw new NotImplementedException();

    public bool Found => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();

    public Vector3 this[int index] => throw new NotImplementedException();

    /// <summary>The entries that show it on the canvas.</summary>
    public List<NavHUDElementComponent>? HUDList => throw new NotImplementedException();

    public void CheckHUDList() => throw new NotImplementedException();

    public void ClearHUDList() => throw new NotImplementedException();

    public DataObject SaveGame() => GetData();

    public void LoadGame(DataObject? data)
    {
        if (data != null)
            SetData(data);
    }
}
