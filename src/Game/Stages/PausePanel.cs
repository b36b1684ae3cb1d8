using System.Globalization;
using Halden;

/// <summary>Stops the stage and offers the ways on.</summary>
public class PausePanel : Script
{
    public CanvasText? txtCoins;

    private static GameData Data => GameData.getInstance();

    /// <summary>Nothing is left to stop once the stage has ended, and other panels stop it themselves.</summary>
    public void Open(WorldObject button)
    {
        if (Data.isLock || Data.isWin || Data.isFail || !Data.main.IsAlive())
            return;
        Data.main.buttonHandler(button);
        if (txtCoins.IsAlive())
            txtCoins.Text = Data.coin.ToString(CultureInfo.InvariantCulture);
        // Above what an opponent may just be saying.
        Sliding.Open(WorldObject, Sliding.Shown);
    }

    /// <summary>Time goes on, also for the screen that comes next.</summary>
    public void Close()
    {
        Sliding.Close(WorldObject);
        GameData.StopTime(false);
    }
}
