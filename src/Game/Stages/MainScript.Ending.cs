using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

public partial class MainScript
{
    /// <summary>Whether the player has cleared the stage. <see cref="GameData.isWin"/> becomes true only a second later.</summary>
    private bool isCleared;

    /// <summary>
    /// The time to store for the stage if the player leaves while his beaten opponent is still
    /// falling, in seconds. Null until the player has won.
    /// </summary>
    private int? end;

    /// <summary>The score to store for the stage if the player leaves while his beaten opponent is still falling.</summary>
    private int worth;

    /// <summary>Estimated time from the last stroke until the result panel appears, in seconds.</summary>
    private const int FallTime = 3;

    private const string KnowsDojo = "knowsDojo";

    private static string WayOut => Road.IsInterrupted ? "btnRoad" : "btnTitle";

    private static int Gains => Math.Max(0, (int)Variables.GetFloat("StackedMoney") + (int)Variables.GetFloat("StackedExp"));

    /// <summary>
    /// Counts the duel as won. Called at the last stroke, since the player may leave while his opponent is still falling.
    /// </summary>
    /// <param name="directWin">Whether to leave this victory out of the statistics.</param>
    public void Decide(bool directWin = false)
    {
        if (end != null)
            return;
        end = timeCount + FallTime;
        worth = Gains + (Tarv.Game.ActiveGroup.Leader?.Status[(int)Content.StatusValueID.Health].GetValue() ?? 0);
        foreach (var fighter in Tarv.Game.Combatants.GetAll())
            if (Tarv.Battle.Actions.IsFalling(fighter))
                foreach (var gain in fighter.Setting.variables.gameVariable)
                    worth += (int)(gain.floatValue?.GetValue(fighter, fighter) ?? 0);
        // Where the journey leads next depends on this variable.
        Variables.Set(Content.GameVariables.Won(Scenes.Active.Name), true);
        if (FirstLesson.IsRunning)
            FirstLesson.End();
        Leniency.ForgetDefeats(clevel);
        // Counts the victory, since the framework doesn't do so for real-time fights. Only duels of the journey count.
        if (!directWin && Road.IsInterrupted)
            Tarv.Statistic.BattleWon();
        // Saves the result immediately, because the player can start over or close the game before the result panel appears.
        Road.KeepResult();
    }

    /// <summary>
    /// Ends the stage with a victory: stores the result, and shows it a second later. Does nothing if the stage has already ended.
    /// </summary>
    /// <param name="directWin">Whether to leave this victory out of the statistics.</param>
    public void gameWin(bool directWin)
    {
        if (isCleared || Data.isFail)
            return;
        isCleared = true;
        Decide(directWin);
        Data.lockGame(true, stopTime: false);
        Manager.playSfx("applaud");
        ClosingMusic.Play("victory");
        StartRoutine(ClosingMusic.GoOn());
        // Stores the victory now, in case the player leaves before the result panel appears. The panel opens a second later, and
        // the clock runs until then, so that second is added here.
        Store(Gains, timeCount + 1);
        Road.KeepResult();
        StartRoutine(nameof(win));
    }

    /// <summary>Ends the stage with a defeat, and shows the result a second later. Does nothing if the stage has already ended.</summary>
    public void gameFailed()
    {
        if (isCleared || Data.isWin || Data.isFail)
            return;
        Data.lockGame(true, stopTime: false);
        Manager.playSfx("gamelose");
        ClosingMusic.Play("defeat");
        StartRoutine(ClosingMusic.GoOn());
        Data.isFail = true;
        Road.KeepResult();
        StartRoutine(nameof(fail));
    }

    private IEnumerator<Wait> win()
    {
        yield return Wait.Seconds(1);
        EngineLog.Message("win");
        var isLast = Data.cLevel >= GameData.totalLevel;
        var panel = panelWin.Below("panel");
        if (panel.Below(isLast ? "btnNext" : "btnTitle") is { } unused)
            unused.Active = false;
        Data.isWin = true;
        Open(panelWin);
        panel.ShowText("wintitle", "wintitle");
        panel.ShowText("btnTitle", WayOut);
        panel.ShowText("btnNext", Road.IsInterrupted ? WayOut : "btnNext");

        var score = Gains;
        Show(panel.TextIn("levelscore"), $"{TextTable.Get("levelscore")} {score}");
        // The score on the screen is updated only when the player wins money, so experience that he won after
        // that is still missing. This shows the final score.
        Show(txtCoin, Culture.Text(score));
        var stars = StarsFor(timeCount);
        for (var i = 1; i <= 3; i++)
            if (World.Current.Find($"star{i}")?.Get<CanvasImage>() is { } star)
                star.Enabled = i <= stars;

        Store(score, timeCount);
        ClearGains();
    }

    protected override void WhenDestroyed()
    {
        if (end is { } second && !isCleared)
        {
            // Finishes all deaths now. Otherwise the opponent would keep falling in the next duel, and add to its score.
            Tarv.Battle.Actions.LetDeadFall();
            Store(worth, second);
        }
        // The gains of a duel that was lost or left must not count in the next one.
        ClearGains();
        // The sword can't cut while the game is paused or shows a result. Removes this lock for the
        // next scene, and lets the game's time continue.
        Data.lockGame(false, stopTime: true);
    }

    private static void ClearGains()
    {
        foreach (var gain in new[] { "StackedExp", "StackedTotalScore", "StackedMoney" })
            Variables.Set(gain, 0f);
    }

    private static int StarsFor(int seconds) => (seconds - Data.getLevelBestScore()) switch { <= 0 => 3, <= 3 => 2, <= 5 => 1, _ => 0 };

    private static void Store(int score, int seconds)
    {
        // Reads the stored progress again, since another running copy of the game may have got further meanwhile.
        Preferences.Refresh();
        Data.levelPassed = Math.Max(Data.levelPassed, Preferences.GetInt("levelPassed"));
        Unlock(Data.cLevel >= GameData.totalLevel ? 0 : Data.cLevel + 1);
        StoreBest(score, StarsFor(seconds));
        var best = Preferences.GetInt($"levelTime_{Data.cLevel}");
        if (best == 0 || seconds < best)
            Preferences.SetInt($"levelTime_{Data.cLevel}", seconds);
        Preferences.Flush();
    }

    private static void Unlock(int stage)
    {
        if (Data.levelPassed >= stage)
            return;
        EngineLog.Message("saving..");
        Preferences.SetInt("levelPassed", stage);
        Data.levelPassed = stage;
        Data.LastFought = 0;
        Preferences.SetInt("tipRemain", Data.tipRemain);
    }

    private static void StoreBest(int score, int stars)
    {
        var stage = Data.cLevel;
        if (Preferences.GetInt($"levelScore_{stage}") >= score)
            return;
        EngineLog.Message($"{score}tallscore {stage}");
        Preferences.SetInt($"levelScore_{stage}", score);
        // A better score in a slower fight takes no stars away.
        stars = Math.Max(stars, Preferences.GetInt($"levelStar_{stage}"));
        Preferences.SetInt($"levelStar_{stage}", stars);
        if (Data.lvStar.Count == 0)
            return;
        Data.lvStar[stage] = stars;
        Data.bestScore = GameManager.StoredTotal();
        Manager.submitRanking();
    }

    private IEnumerator<Wait> fail()
    {
        yield return Wait.Seconds(1);
        Open(panelFail);
        var panel = panelFail.Below("panel");
        panel.ShowText("failTitle", "failtitle");
        // Tells the player which blow he has lost to.
        panel.ShowText("reason", $"lost to {Variables.GetString(Content.GameVariables.LastBlow)}");
        SendToPractice(panel);
        panel.ShowText("btnTitle", WayOut);
        panel.ShowText("btnRetry", "btnRetry");
    }

    /// <summary>
    /// Recommends a place to practise, in a line below the reason for the defeat: the yard in the town if the player is on the journey,
    /// otherwise the dojo. Does this only after the player's very first defeat.
    /// </summary>
    private static void SendToPractice(WorldObject? panel)
    {
        if (Preferences.Has(KnowsDojo) || panel.TextIn("reason") is not { } reason)
            return;
        reason.Text += $"\n{TextTable.Get(Road.IsInterrupted ? "yardAdvice" : "dojoAdvice")}";
        Preferences.SetInt(KnowsDojo, 1);
        Preferences.Flush();
    }

    private static void Open(WorldObject? panel)
    {
        if (panel.IsAlive())
            panel.Active = true;
    }
}
