using System;

namespace TarvFramework;

public class CollectBattleGainsSettings : BaseData
{
    public bool display;
    public bool autoClose;

    /// <summary>Seconds.</summary>
    public float closeTime = 3;
    public bool blockAccept;
    public bool collectLoot = true;
    public bool collectExp = true;
    public bool useItemBox;
    public bool useAddType = true;
    public StringValue? itemBoxID;

    public BaseEvent CollectGains(BaseEvent baseEvent, int next) => throw new NotImplementedException();
}
