using System;
using Halden;

namespace TarvFramework;

/// <summary>Runs a game event for somebody who is no component of the scene. Code adds it to an object, and it goes with its event.</summary>
public class GameEventTicker : Script, IEventStarter
{
    private GameEvent? gameEvent;
    private IEventStarter? starter;
    private Notify? finished;
    private bool inPause;

    public bool IsExecuting => gameEvent is { Executing: true };

    public WorldObject? StarterObject => (starter.Alive()?.StarterObject).Alive() ?? WorldObject;

    /// <param name="eventAsset">Without one all is over at once.</param>
    /// <param name="inPause">The event goes on while the game is paused, and counts real seconds while its time stands still.</param>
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
    }

    protected override void EveryFrame()
    {
        if (IsExecuting && (inPause || !Tarv.Game.Paused))
            gameEvent!.Tick(inPause && Tarv.Game.DeltaTime <= 0 ? Clock.RealDelta : Tarv.Game.DeltaTime);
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
    /// The object has gone, perhaps before the ticker was met: whoever waits for the events goes on, since they tell nobody
    /// who is gone himself.
    /// </summary>
    private sealed class End(GameEventTicker ticker) : IDisposable
    {
        public void Dispose()
        {
            if (!Tarv.Instantiated)
                return;
            ticker.gameEvent?.BreakOff();
            ticker.TellEnd();
        }
    }

    /// <summary>The game that began the events is over. Nobody hears of their end, since nobody of that game is left.</summary>
    internal static void EndAll()
    {
        foreach (var ticker in Tarv.Core.RootObject.Alive()?.GetAll<GameEventTicker>() ?? [])
        {
            (ticker.starter, ticker.finished) = (null, null);
            ticker.gameEvent?.BreakOff();
        }
    }
}
