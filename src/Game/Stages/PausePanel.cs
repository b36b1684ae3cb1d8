using System.Globalization;
using Halden;

/// <summary>Stops the stage and lets the player choose how to go on.</summary>
public class PausePanel : Script
{
    public CanvasText? txtCoins;

    private static GameData Data => GameData.getInstance();

    /// <summary>Opens the pause, unless the stage has ended or another panel is stopping it.</summary>
    public void Open(WorldObject button)
    {
        if (Data.isLock || Data.isWin || Data.isFail || !Data.main.IsAlive())
            return;
        Data.main.buttonHandler(button);
        if (txtCoins.IsAlive())
            txtCoins.Text = Data.coin.ToString(CultureInfo.InvariantCulture);
        // The panel rests a little above the middle of the screen, so that it doesn't cover what an opponent may be saying.
        Sliding.Open(WorldObject, Sliding.Shown);
    }

    /// <summary>
    /// Closes the pause and lets time go on, even if the player leaves the stage: the next screen needs running time too.
    /// </summary>
    public void Close()
    {
        Sliding.Close(WorldObject);
        GameData.StopTime(false);
    }
}
