using System;
using System.Reflection;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>
/// Builds events in code. Write the event's settings, then its steps: <c>new GameEvent { blockPlayer = true }.WithSteps(new
/// ShowDialogueStep { … }, new ExitGameStep())</c>. The result is what definitions and objects in scenes refer to.
/// </summary>
public static class EventBuilder
{
    /// <summary>Gives an event its steps, which run one after the other. <see cref="StepOrder"/> says how a step leads elsewhere.</summary>
    public static TarvGameEvent WithSteps(this GameEvent settings, params BaseEventStep[] steps) => Make<TarvGameEvent>(settings, steps);

    /// <inheritdoc cref="WithSteps(GameEvent, BaseEventStep[])" />
    public static TarvBattleEvent WithSteps(this BattleEvent settings, params BaseEventStep[] steps) => Make<TarvBattleEvent>(settings, steps);

    /// <inheritdoc cref="WithSteps(GameEvent, BaseEventStep[])" />
    public static TarvBattleStartEvent WithSteps(this BattleStartEvent settings, params BaseEventStep[] steps) => Make<TarvBattleStartEvent>(settings, steps);

    /// <inheritdoc cref="WithSteps(GameEvent, BaseEventStep[])" />
    public static TarvBattleEndEvent WithSteps(this BattleEndEvent settings, params BaseEventStep[] steps) => Make<TarvBattleEndEvent>(settings, steps);

    /// <inheritdoc cref="WithSteps(GameEvent, BaseEventStep[])" />
    public static TarvPhaseChangeEvent WithSteps(this PhaseChangeEvent settings, params BaseEventStep[] steps) => Make<TarvPhaseChangeEvent>(settings, steps);

    /// <inheritdoc cref="WithSteps(GameEvent, BaseEventStep[])" />
    public static TarvMoveEvent WithSteps(this MoveEvent settings, params BaseEventStep[] steps) => Make<TarvMoveEvent>(settings, steps);

    private static TAsset Make<TAsset>(BaseEvent settings, BaseEventStep[] steps) where TAsset : TarvEventAsset, new()
    {
        (settings.startIndex, settings.step) = (0, StepOrder.InOrder(steps));
        foreach (var step in steps)
            if (HasFunction(step))
                EngineLog.Error($"{step.GetType().Name}: the step's function never runs, because events are stored as data. Write it as a method of a script, and call that with {nameof(MessageStep)}.");
        var asset = new TAsset();
        asset.SetData(settings);
        return asset;
    }

    private static bool HasFunction(BaseEventStep step) => Array.Exists(
        step.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), field => field.GetValue(step) is Delegate);
}
