using System;
using System.Collections.Generic;

namespace TarvFramework;

public class Group : ISaveData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public Inventory? inventory;
    public List<IShortcut> loot = [];
    public GroupAbilities abilities = new();
    public SelectedTargets? selectedTargets;
    public GroupShortcuts shortcuts = new();
    public List<Combatant> members = [];
    public List<Combatant> battleMembers = [];
    public List<Combatant> lockedBattleMembers = [];
    public List<Combatant> inactiveMembers = [];
    public List<Combatant> hiddenMembers = [];
    public int battleLeaderIndex;
    public CombatantSpawner? spawner;
    public int spawnerIndex = -1;
    public bool spawnerRespawn;
    public BattleSystemType battleType;
    public GroupChanged? changedHandler;

    public void FireChanged() => throw new NotImplementedException();

    public void Tick(float time, float battleTime) => throw new NotImplementedException();

    public bool IsMember(int id) => throw new NotImplementedException();

    public bool IsBattleMember(int id) => throw new NotImplementedException();

    public bool IsInactive(int id) => throw new NotImplementedException();

    public bool IsLockedBattleMember(Combatant c) => throw new NotImplementedException();

    public bool IsHiddenMember(Combatant c) => throw new NotImplementedException();

    public bool HasLockedBattleMembers() => throw new NotImplementedException();

    public void Join(Combatant c, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void JoinBattle(Combatant combatant) => throw new NotImplementedException();

    public void Leave(int id, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Remove(int id, bool setGroup, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void LeaveBattle(Combatant combatant, bool destroyObject) => throw new NotImplementedException();

    public void ChangeBattle(Combatant oldCombatant, Combatant newCombatant) => throw new NotImplementedException();

    public void LockBattleMember(Combatant c) => throw new NotImplementedException();

    public void UnlockBattleMember(Combatant c) => throw new NotImplementedException();

    public void HideMember(Combatant c) => throw new NotImplementedException();

    public void UnhideMember(Combatant c) => throw new NotImplementedException();

    public void SetLeader(Combatant newLeader, bool moveOldBack) => throw new NotImplementedException();

    public void PlayerChangeCheck(Combatant combatant) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public enum BattleSystemType { TurnBased = 0, ActiveTime = 1, RealTime = 2, Phase = 3 }

public delegate void GroupChanged(Group group);
