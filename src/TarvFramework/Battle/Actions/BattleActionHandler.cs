using System;

namespace TarvFramework;

public class BattleActionHandler
{
    public void Add(BaseAction? action) => throw new NotImplementedException();

    public void Unshift(BaseAction action) => throw new NotImplementedException();

    public void NextPerformable() => throw new NotImplementedException();

    public void Perform(BaseAction action) => throw new NotImplementedException();

    public void Finished(BaseAction action) => throw new NotImplementedException();

    public void AddActive(BaseAction action) => throw new NotImplementedException();

    public void RemoveActive(BaseAction action) => throw new NotImplementedException();

    public void AddCasting(BaseAction action) => throw new NotImplementedException();

    public void RemoveCasting(BaseAction action) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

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

    public void ChangeOrderFromUser(Combatant combatant, int change) => throw new NotImplementedException();
}
