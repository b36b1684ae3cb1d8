using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>Runs a game event on behalf of other code, such as an item collector. Destroyed at the end of the event.</summary>
public class GameEventTicker : Script, IEventStarter
{
    private GameEvent? gameEvent;
    private IEventStarter? starter;
    private Notify? finished;
    private bool inPause;

    public bool IsExecuting => gameEvent is { Executing: true };

    public WorldObject? StarterObject => (starter.Alive()?.StarterObject).Alive() ?? WorldObject.Present;

    /// <param name="eventAsset">The event to run. If it is null, the ticker ends immediately.</param>
    /// <param name="inPause">Whether the event continues while the game is paused. During the pause it uses real time.</param>
    public void StartEvent(TarvGameEvent? eventAsset, IEventStarter? starter, object? startingObject, SelectedDataHandler? selectedData, bool inPause)
    {
        this.starter = starter;
        Begin(eventAsset, startingObject, selectedData, inPause);
    }

    public void StartEvent(TarvGameEvent? eventAsset, object? startingObject, SelectedDataHandler? selectedData, bool inPause, Notify? finishedCallback)
    {
        finished = finishedCallback;
        Begin(eventAsset, startingObject, selectedData, inPause);
    }

    private void Begin(TarvGameEvent? eventAsset, object? startingObject, SelectedDataHandler? selectedData, bool inPause)
    {
        this.inPause = inPause;
        Bind(new End(this));
        if (!eventAsset.IsAlive())
        {
            EventEnded();
            return;
        }
        eventAsset.Lend(gameEvent = new());
        if (selectedData != null)
            gameEvent.SelectedData = selectedData;
        gameEvent.StartEvent(this, startingObject);
        if (IsExecuting)
            Tarv.StartRoutine(Run());
    }

    /// <summary>Continues a running event whose own object has been destroyed.</summary>
    internal void TakeOver(GameEvent running, Notify finishedCallback)
    {
        (gameEvent, finished) = (running, finishedCallback);
        Bind(new End(this));
        Tarv.StartRoutine(Run());
    }

    /// <summary>Called when this ticker's object has replaced another one: continues the event of that object's ticker.</summary>
    private void TakeOver(GameEventTicker old)
    {
        (gameEvent, old.gameEvent) = (old.gameEvent, null);
        (starter, old.starter) = (old.starter, null);
        (finished, old.finished) = (old.finished, null);
        inPause = old.inPause;
        gameEvent!.Starter = this;
        Bind(new End(this));
        Tarv.StartRoutine(Run());
    }

    /// <summary>Continues the event every frame, even if it hides the ticker's object, for example an enemy who digs into the ground.</summary>
    private IEnumerator<Wait> Run()
    {
        do
        {
            yield return Wait.Frame;
            if (IsExecuting && (inPause || !Tarv.Game.Paused))
                gameEvent!.Tick(inPause && Tarv.Game.DeltaTime <= 0 ? Clock.RealDelta : Tarv.Game.DeltaTime);
        }
        while (IsExecuting);
        // An event that was taken over has another starter, so it doesn't notify this ticker of its end.
        EventEnded();
    }

    public void EventEnded()
    {
        EngineObject.Destroy(this);
        TellEnd();
    }

    private void TellEnd()
    {
        var (starter, finished) = (this.starter, this.finished);
        (this.starter, this.finished) = (null, null);
        if (starter.IsAlive())
            starter.EventEnded();
        else
            finished.Tell();
    }

    public void DontDestroy() => starter.Alive()?.DontDestroy();

    public void OnSceneLoaded() => starter.Alive()?.OnSceneLoaded();

    /// <summary>
    /// Ends the event when the ticker is destroyed, even if that happens before its first frame. But if another object has replaced the ticker's
    /// own, for example at the beginning of a boss's turn, the event goes on there.
    /// </summary>
    private sealed class End(GameEventTicker ticker) : IDisposable
    {
        public void Dispose()
        {
            if (!Tarv.Instantiated)
                return;
            var heir = ticker.WorldObject.Present;
            if (ticker.IsExecuting && heir != ticker.WorldObject && heir.IsStaying())
                heir.Add<GameEventTicker>().TakeOver(ticker);
            ticker.gameEvent?.BreakOff();
            ticker.TellEnd();
        }
    }

    /// <summary>
    /// Called when a game is over: ends the events of all tickers. Their starters aren't notified, since they belong to that game.
    /// </summary>
    internal static void EndAll()
    {
        // Most tickers are attached to the root object. But those for a combatant's turns are attached to the combatant's figure, which an event
        // may have hidden.
        foreach (var ticker in World.Current.Objects.SelectMany(static thing => thing.GetAll<GameEventTicker>()).ToArray())
        {
            (ticker.starter, ticker.finished) = (null, null);
            ticker.gameEvent?.BreakOff();
        }
    }
}
