using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Those for whom the player is to choose where they look, because their turn ends or an event asks. Somebody waits for each
/// answer and is always told of it, although the battle goes on meanwhile: whoever opens a menu or selects a cell comes first,
/// and the choice that this pushes aside begins anew afterwards.
/// </summary>
internal sealed class GridFacingChoices(BattleGridSettings grid)
{
    private sealed record Choice(Combatant Combatant, Notify Told, bool CanCancel);

    private readonly List<Choice> waiting = [];

    /// <summary>For which the grid's selection runs.</summary>
    private Choice? current;

    /// <summary>Who is told of the end may ask for the next one at once, as events do that ask several.</summary>
    private bool isEnding;

    public bool IsChoosing => current != null;

    /// <summary>The same keys choose in a menu now.</summary>
    public bool IsPaused => IsChoosing && Tarv.Battle.MenuActive;

    public void Add(Combatant combatant, Notify told, bool canCancel)
    {
        if (isEnding)
        {
            told();
            return;
        }
        waiting.Add(new(combatant, told, canCancel));
        StartNext();
    }

    public void Tick()
    {
        if (waiting.Count == 0)
            return;
        // Each leaves the list as it ends, and whoever is told can bring another one.
        foreach (var choice in waiting.ToArray())
            if (!CanChoose(choice.Combatant))
                End(choice);
        StartNext();
    }

    /// <summary>The player chooses for the combatant, and it can turn.</summary>
    public static bool CanChoose(Combatant combatant) => combatant is { Dead: false, Status: { StopMove: false, StopMovement: false } }
        && combatant.GridCell.IsAlive() && combatant.IsPlayerControlled() && !combatant.IsAIControlled();

    private void StartNext()
    {
        if (!grid.IsFree || Tarv.Battle.MenuActive || waiting is not [var next, ..])
            return;
        grid.orientationSelection.Start(next.Combatant, notify: _ => End(next), canCancel: next.CanCancel);
        // Only now, since to begin puts aside whoever was choosing.
        current = next;
    }

    /// <summary>Another selection takes its place.</summary>
    public void PutAside() => current = null;

    private void End(Choice choice)
    {
        if (!waiting.Remove(choice))
            return;
        if (choice == current)
            grid.CloseSelections(choice.Combatant);
        current = null;
        choice.Told();
    }

    /// <summary>Nobody chooses any more.</summary>
    public void EndAll()
    {
        var ended = waiting.ToArray();
        waiting.Clear();
        isEnding = true;
        foreach (var choice in ended)
            choice.Told.Tell();
        isEnding = false;
    }
}
