using System.Collections.Generic;
using Halden;
using R3;
using TarvFramework;

/// <summary>Runs a stage: its opening, the score, the clock, and the result panel at the end.</summary>
public partial class MainScript : FadingScreen
{
    /// <summary>Game time since the start of the stage, in whole seconds.</summary>
    public int timeCount;

    /// <summary>The text that shows the running score.</summary>
    public CanvasText? txtCoin;

    /// <summary>The text that shows the stage's name.</summary>
    public CanvasText? txtLevel;
    public int clevel;
    public PanelDisplayTip? panelDisplayTip;
    public PanelAskTip? panelAskTip;
    public PanelAskSkip? panelAskSkip;

    /// <summary>The panel that appears when the stage is cleared. Has to contain a child named "panel".</summary>
    public WorldObject? panelWin;

    /// <summary>The panel that appears when the stage is lost. Has to contain a child named "panel".</summary>
    public WorldObject? panelFail;

    private static GameData Data => GameData.getInstance();

    private static GameManager Manager => GameManager.getInstance();

    private static VariableHandler Variables => Tarv.Game.Variables;

    protected override void WhenStarted()
    {
        Data.main = this;
        // The first stage starts the framework's game, and later stages continue it. The menus before the first stage need no game.
        if (Tarv.Initialized && !Tarv.Game.Running && !Tarv.SaveGame.IsLoading)
            Tarv.Game.NewGame(false);
        var isOver = Road.IsOver;
        if (isOver)
            StartRoutine(GoOnWhenLoaded());
        Data.resetData();
        GameData.StopTime(false);
        Data.coin = Preferences.GetInt("coin");
        TextTable.Instance.Select(Data.GetSystemLaguage());

        // A scene with any other name is only for testing, and counts as the first stage.
        clevel = GameData.StageNumber(Scenes.Active.Name) ?? 1;
        Data.cLevel = Data.LastFought = clevel;
        Show(txtLevel, TextTable.Get($"levelname{clevel}"));
        if (isOver)
            stayDark();
        else
            fadeOut();
        // In the practice yard, cuts also earn points. Those points must not count for this duel.
        ClearGains();
        // Masters expect another cut in the direction of the last one. This forgets that direction, since it belongs to an earlier duel.
        Variables.Set(Content.GameVariables.WayBefore, 0f);
        Observable.EveryValueChanged(this, _ => Variables.GetFloat("StackedMoney"))
            .Subscribe(ShowGains)
            .AddTo(WorldObject);
        if (Data.cLevel >= GameData.totalLevel && World.Current.Find("btnSkip") is { } skip)
            skip.Active = false;
        StartRoutine(nameof(waitAsecond));
    }

    /// <summary>Leaves the current stage, which doesn't count as cleared, and starts the next one.</summary>
    public void nextLevel() => fadeIn($"level{clevel + 1}");

    public void loadMainScene() => Scenes.Load("LevelMenu");

    public void loadLevelScene() => Scenes.Load("LevelMenu");

    public void refreshView() { }

    public void fadeIn() { }

    /// <summary>
    /// Shows the current score until the stage is cleared. Then the score's variables are reset, but the final score stays on the screen.
    /// </summary>
    private void ShowGains(float money)
    {
        if (!isCleared)
            Show(txtCoin, Culture.Text(Variables.GetFloat("StackedExp") + money));
    }

    private static IEnumerator<Wait> GoOnWhenLoaded()
    {
        do
            yield return Wait.Frame;
        while (Tarv.SaveGame.IsLoading || Tarv.Control.ChangingScene);
        Road.GoOn();
    }

    private IEnumerator<Wait> waitAsecond()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            timeCount++;
        }
    }

    private static void Show(CanvasText? text, string shown)
    {
        if (text.IsAlive())
            text.Text = shown;
    }
}
