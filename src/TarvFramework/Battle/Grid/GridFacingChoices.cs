using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// A queue of combatants for whom the player has to choose the direction in which they look. An interrupted choice starts again later.
/// </summary>
internal sealed class GridFacingChoices(BattleGridSettings grid)
{
    private sealed record Choice(Combatant Combatant, Notify Told, bool CanCancel);

    private readonly List<Choice> waiting = [];

    /// <summary>The choice that the player is making now; null if there is none.</summary>
    private Choice? current;

    /// <summary>Whether <see cref="EndAll"/> is running. A choice that is added meanwhile also ends immediately.</summary>
    private bool isEnding;

    public bool IsChoosing => current != null;

    /// <summary>Whether the current choice has to wait, since an open menu uses the same keys.</summary>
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
        // Loops over a copy, because End removes the choice from the list, and the choice's callback can add a new one.
        foreach (var choice in waiting.ToArray())
            if (!CanChoose(choice.Combatant))
                End(choice);
        StartNext();
    }

    /// <summary>Returns whether the player can choose the direction in which the combatant looks.</summary>
    public static bool CanChoose(Combatant combatant) => combatant is { Dead: false, Status: { StopMove: false, StopMovement: false } }
        && combatant.GridCell.IsAlive() && combatant.IsPlayerControlled() && !combatant.IsAIControlled();

    private void StartNext()
    {
        if (!grid.IsFree || Tarv.Battle.MenuActive || waiting is not [var next, ..])
            return;
        grid.orientationSelection.Start(next.Combatant, notify: _ => End(next), canCancel: next.CanCancel);
        // Set only now, since starting the selection calls PutAside, which sets this field to null.
        current = next;
    }

    /// <summary>
    /// Interrupts the current choice, for example because another selection begins on the grid. The choice starts again later.
    /// </summary>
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

    /// <summary>Ends all choices that the player hasn't made yet, and notifies the turns and events that wait for them.</summary>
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
