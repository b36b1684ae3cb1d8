using System;
using System.Numerics;

namespace TarvFramework;

public class HUDResearchItem : BaseData
{
    public HUDResearchItemType type;
    public StatusTextHUD? informationText;
    public ValueBar? bar;

    public bool RegisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public bool UnregisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public bool CheckClick(Vector3 position) => throw new NotImplementedException();
}

public enum HUDResearchItemType { Information = 0, Progress = 1, ResearchCount = 2 }
