namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Set Exchange Rate")]
[TarvNodeInfo("Game/Game", "Combatant/Inventory")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SetExchangeRateStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>
    /// How many units of the currency <see cref="currencyID"/> are worth one unit of the
    /// project's first currency. The rate of the first currency is always 1.
    /// </summary>
    public EventFloat exchangeRate = new(1);

    public override string GetNodeDetails() => $"{Tarv.Currencies.GetName(currencyID)}: {exchangeRate}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.SetExchangeRate(currencyID, exchangeRate.GetValue(baseEvent));
}

[TarvEditorHelp("Change Area"), TarvNodeInfo("Game/Game")]
public class ChangeAreaStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>
    /// Whether to show a notification with the area's name. If <see cref="GameSettings.showAreasOnce"/>
    /// is true, it appears only on the first visit.
    /// </summary>
    [TarvEditorHelp("Show Notification")] public bool show = true;

    public override string GetNodeDetails() => Tarv.Areas.GetName(areaID);

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.SetArea(areaID, show);
}

/// <summary>Ends the event and returns to the main menu.</summary>
[TarvEditorHelp("Exit Game")]
[TarvNodeInfo("Game/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class ExitGameStep : BaseEventStep
{
    public override string GetNodeDetails() => "Ends the event";

    public override int GetNextCount() => 0;

    protected override void Run(BaseEvent baseEvent) => baseEvent.SetExitGame();
}

/// <summary>Ends the event and makes the player lose the game.</summary>
[TarvEditorHelp("Game Over")]
[TarvNodeInfo("Game/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class GameOverStep : BaseEventStep
{
    public override string GetNodeDetails() => "Ends the event";

    public override int GetNextCount() => 0;

    protected override void Run(BaseEvent baseEvent) => baseEvent.SetGameOver();
}

[TarvEditorHelp("Check Difficulty"), TarvNodeInfo("Game/Game", "Check/Game")]
public class CheckDifficultyStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Difficulty)] public int id;

    /// <summary>
    /// How the game's difficulty is compared with the difficulty <see cref="id"/>. The
    /// later one in the project's list of difficulties counts as higher.
    /// </summary>
    public ValueCheck check;

    public override string GetNodeDetails() => $"{check} {Tarv.Difficulties.GetName(id)}";

    protected override bool Check(BaseEvent baseEvent) => ValueHelper.CheckValue(Tarv.Game.Difficulty, id, check);
}

[TarvEditorHelp("Check Language"), TarvNodeInfo("Game/Game", "Check/Game")]
public class CheckLanguageStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Language)] public int id;

    public override string GetNodeDetails() => Tarv.Languages.GetName(id);

    protected override bool Check(BaseEvent baseEvent) => Tarv.Game.Language == id;
}
