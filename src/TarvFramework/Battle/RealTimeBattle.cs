namespace TarvFramework;

public class RealTimeBattle : BaseData
{
    public int battleMenuKey;
    public bool keyCloses;
    public bool menuPause = true;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;
    public bool blockMenu;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public bool leaveAreaCollectGains;
    public CollectBattleGainsSettings? collectGainsLeaveArea;
}
