using Halden;

/// <summary>Gives the player a new tip if he has none left and has waited for at least three minutes.</summary>
public class PanelNoTip : Script
{
    private const int Pause = 20, Seconds = 180;

    public bool canTick = true;

    private int n;

    protected override void EveryFrame()
    {
        if (n++ < Pause)
            return;
        n = 0;
        var data = GameData.getInstance();
        if (!canTick || data.tipRemain != 0 || !long.TryParse(data.tickStartTime, out var start)
            || GameData.Seconds(Clock.Local) - start < Seconds)
            return;
        data.tipRemain = 1;
        Preferences.SetInt("tipRemain", 1);
    }

    public void showMe(bool isVis)
    {
        if (isVis)
            GameData.getInstance().lockGame(true, stopTime: true);
    }
}
