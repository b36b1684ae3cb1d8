using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Abilities that a group has learned, and that all its members can use.</summary>
public class GroupAbilities : ISaveData
{
    public GroupAbilities(Group owner) => throw new NotImplementedException();

    public event GroupChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void FireChanged() => throw new NotImplementedException();

    public void LeaderChanged(Combatant? oldLeader, Combatant? newLeader) => throw new NotImplementedException();

    /// <summary>A new list of the learned objects themselves.</summary>
    public List<AbilityShortcut> GetAbilities() => throw new NotImplementedException();

    public bool HasLearned(int id, int lvl) => throw new NotImplementedException();

    public AbilityShortcut? GetLearned(int id) => throw new NotImplementedException();

    /// <summary>False when nothing has changed.</summary>
    public bool Learn(int id, int lvl, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Learn(AbilityShortcut ability, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Forget(int id, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
