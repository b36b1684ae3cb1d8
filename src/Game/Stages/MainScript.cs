using System.Collections.Generic;
using Halden;
using R3;
using TarvFramework;

/// <summary>Leads through a stage: its opening, the running score and the clock, and its end in one of two panels.</summary>
public partial class MainScript : FadingScreen
{
    /// <summary>Whole seconds of game time since the start.</summary>
    public int timeCount;

    /// <summary>The running score.</summary>
    public CanvasText? txtCoin;

    /// <summary>The stage's name.</summary>
    public CanvasText? txtLevel;
    public int clevel;
    public PanelDisplayTip? panelDisplayTip;
    public PanelAskTip? panelAskTip;
    public PanelAskSkip? panelAskSkip;

    /// <summary>Shown when the stage is cleared; it holds a child named "panel".</summary>
    public WorldObject? panelWin;

    /// <summary>Shown when the stage is lost; it holds a child named "panel".</summary>
    public WorldObject? panelFail;

    private static GameData Data => GameData.getInstance();

    private static GameManager Manager => GameManager.getInstance();

    private static VariableHandler Variables => Tarv.Game.Variables;

    protected override void WhenStarted()
    {
        Data.main = this;
        // From the first stage on, and until the player leaves: the menus before it are no game.
        if (Tarv.Initialized && !Tarv.Game.Running && !Tarv.SaveGame.IsLoading)
            Tarv.Game.NewGame(false);
        var isOver = Road.IsOver;
        if (isOver)
            StartRoutine(GoOnWhenLoaded());
        Data.resetData();
        GameData.StopTime(false);
        Data.coin = Preferences.GetInt("coin");
        TextTable.Instance.Select(Data.GetSystemLaguage());

        // A scene of another name is somebody's trial and counts as the first stage.
        clevel = GameData.StageNumber(Scenes.Active.Name) ?? 1;
        Data.cLevel = Data.LastFought = clevel;
        Show(txtLevel, TextTable.Get($"levelname{clevel}"));
        if (isOver)
            stayDark();
        else
            fadeOut();
        // Cuts in the practice yard have left some, too.
        ClearGains();
        // Nobody has seen a cut here.
        Variables.Set(Content.GameVariables.WayBefore, 0f);
        Observable.EveryValueChanged(this, _ => Variables.GetFloat("StackedMoney"))
            .Subscribe(ShowGains)
            .AddTo(WorldObject);
        if (Data.cLevel >= GameData.totalLevel && World.Current.Find("btnSkip") is { } skip)
            skip.Active = false;
        StartRoutine(nameof(waitAsecond));
    }

    /// <summary>On to the next stage without having cleared this one.</summary>
    public void nextLevel() => fadeIn($"level{clevel + 1}");

    public void loadMainScene() => Scenes.Load("LevelMenu");

    public void loadLevelScene() => Scenes.Load("LevelMenu");

    public void refreshView() { }

    public void fadeIn() { }

    /// <summary>A cleared stage keeps showing what it was worth, also when its gains start anew.</summary>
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
