using System.Globalization;
using Halden;
using TarvFramework;

/// <summary>Stops the stage and lets the player choose how to continue.</summary>
public class PausePanel : Script
{
    public CanvasText? txtCoins;

    private static GameData Data => GameData.getInstance();

    /// <summary>Opens the pause panel, unless the stage has ended or is already stopped by another panel.</summary>
    public void Open(WorldObject button)
    {
        if (Data.isLock || Data.isWin || Data.isFail || !Data.main.IsAlive())
            return;
        Data.main.buttonHandler(button);
        if (txtCoins.IsAlive())
            txtCoins.Text = Data.coin.ToString(CultureInfo.InvariantCulture);
        // The panel rests a little above the middle of the screen, so that it doesn't cover what an opponent may be saying.
        Sliding.Open(WorldObject, Sliding.OpenHeight);
    }

    /// <summary>
    /// Closes the panel and lets time continue. This is needed even if the player leaves the stage, since the
    /// next screen can't run while time stands still.
    /// </summary>
    public void Close()
    {
        Sliding.Close(WorldObject);
        GameData.StopTime(false);
    }
}
