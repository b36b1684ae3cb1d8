using System;

namespace TarvFramework;

public class GroupAbilities : ISaveData
{
    public GroupAbilities(Group owner) => throw new NotImplementedException();

    public event GroupChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void FireChanged() => throw new NotImplementedException();

    public void LeaderChanged(Combatant oldLeader, Combatant newLeader) => throw new NotImplementedException();

    public bool HasLearned(int id, int lvl) => throw new NotImplementedException();

    public AbilityShortcut? GetLearned(int id) => throw new NotImplementedException();

    public void Learn(int id, int lvl, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Learn(AbilityShortcut ability, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Forget(int id, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void AutoAddShortcut(AbilityShortcut ability) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
