using System;

namespace TarvFramework;

/// <summary>
/// The queue of battle actions: keeps them until the battle system asks for the next, and ticks those that run. Outside
/// battles it performs them at once.
/// </summary>
public class BattleActionHandler
{
    /// <param name="action">None tells the battle system that no action came.</param>
    public void Add(BaseAction? action) => throw new NotImplementedException();

    /// <summary>Puts an action in front of all others.</summary>
    public void Unshift(BaseAction action) => throw new NotImplementedException();

    /// <summary>Takes out the first action that may be performed now.</summary>
    public BaseAction? NextPerformable() => throw new NotImplementedException();

    public void Perform(BaseAction action) => throw new NotImplementedException();

    public void Finished(BaseAction action) => throw new NotImplementedException();

    public void AddActive(BaseAction action) => throw new NotImplementedException();

    public void RemoveActive(BaseAction action) => throw new NotImplementedException();

    public void AddCasting(BaseAction action) => throw new NotImplementedException();

    public void RemoveCasting(BaseAction action) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    /// <summary>Forgets all actions; <see cref="ClearStack"/> only those that wait.</summary>
    public void Clear() => throw new NotImplementedException();

    /// <summary>
    /// A battle begins: what waits is dropped, and what runs is stopped and comes to its end without the new system
    /// hearing of it.
    /// </summary>
    public void BattleStarts() => throw new NotImplementedException();

    public void ClearStack() => throw new NotImplementedException();

    public void StopActiveActions() => throw new NotImplementedException();

    public void StopActiveActions(Combatant user) => throw new NotImplementedException();

    public bool Has() => throw new NotImplementedException();

    public bool HasActive() => throw new NotImplementedException();

    public bool HasCasting() => throw new NotImplementedException();

    public bool CanEndBattle() => throw new NotImplementedException();

    public bool Contains(ActionType type) => throw new NotImplementedException();

    public bool IsLatestActive(BaseAction action) => throw new NotImplementedException();

    public void RemoveFromUser(Combatant combatant) => throw new NotImplementedException();

    public void RemoveTarget(Combatant target) => throw new NotImplementedException();

    /// <summary>Moves the combatant's actions by so many places.</summary>
    public void ChangeOrderFromUser(Combatant combatant, int change) => throw new NotImplementedException();
}
