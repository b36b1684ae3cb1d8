using System;
using Halden;

public partial class MainScript
{
    private static bool HasEnded => Data.isWin || Data.isFail;

    /// <summary>
    /// Called when a button of a result panel is clicked. "btnRetry" starts the stage again. The other buttons lead back to the journey. If
    /// the player isn't on a journey, they lead to the list of stages.
    /// </summary>
    public void OnClick(WorldObject button)
    {
        switch (button.Name)
        {
            case "btnLevel" or "btnTitle" or "btnNext" when Road.IsInterrupted:
                Road.GoOn();
                break;
            case "btnLevel" or "btnTitle" or "btnNext":
                fadeIn("LevelMenu");
                break;
            case "btnRetry":
                fadeIn(Scenes.Active.Name);
                break;
        }
    }

    /// <summary>
    /// Called when a button of the running stage is clicked. The button's name decides what happens: for example, "btnPause"
    /// stops the game, and "btnRetry" starts the stage again.
    /// </summary>
    public void buttonHandler(WorldObject button)
    {
        switch (button.Name)
        {
            case "btnMain" or "btnLevel" or "btnTitle":
                Click();
                break;
            case "btnRewind" or "btnRestart" or "btnRetry":
                Click();
                Scenes.Load(Scenes.Active.Name);
                break;
            case "btnContinue":
                Click();
                Data.cLevel = Math.Min(Data.cLevel + 1, GameData.totalLevel);
                Scenes.Load($"level{Data.cLevel}");
                break;
            case "btnAction":
                if (Data.maing.IsAlive())
                    Data.maing.Send("action");
                break;
            case "btnPauseClose":
                GameData.StopTime(false);
                break;
            case "btnPause":
                GameData.StopTime(true);
                break;
            case "btnTip" when !HasEnded && !Data.isLock:
                Click();
                Open(panelAskTip);
                break;
            case "btnSkip" when !HasEnded:
                Click();
                if (!Data.isLock)
                    Open(panelAskSkip);
                break;
            case "btnMoneyBuy" when !HasEnded:
                Data.lockGame(true, stopTime: true);
                Click();
                OpenSkipPanel();
                Open(panelDisplayTip);
                break;
            case "btnNotEnoughCoin" when !HasEnded:
                Data.lockGame(true, stopTime: true);
                break;
            case "btnSkipMenu" when !HasEnded:
                Click();
                OpenSkipPanel();
                break;
        }
    }

    private static void Click() => Manager.playSfx("click");

    /// <summary>
    /// Opens a panel. Activates its object first, since an open panel stops the game, and the player couldn't close an invisible one.
    /// </summary>
    private static void Open(SlidingPanel? panel)
    {
        if (!panel.IsAlive())
            return;
        panel.WorldObject.Active = true;
        panel.showMe();
    }

    private static void OpenSkipPanel() => Open(World.Current.Find("PanelAskSkip")?.Get<PanelAskSkip>());
}
