using System;
using Halden;

namespace TarvFramework;

public class Battle : ISaveData
{
    private static readonly PerWorld<Battle> instance = new();

    // Registered first, since what it sets up already asks for it.
    private Battle() => instance.Value = this;

    public static Battle Instance => instance.Value ?? new Battle();

    public void Tick() => throw new NotImplementedException();

    public BattleComponent SetBattleArena(BattleComponent arena) => throw new NotImplementedException();

    public BattleSystemType SetType(BattleSystemType battleSystemType) => throw new NotImplementedException();

    public bool StartBattle(bool canEscape) => throw new NotImplementedException();

    public Combatant RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public BattleOutcome EndBattle(BattleOutcome battleOutcome) => throw new NotImplementedException();

    public void ClearBattle() => throw new NotImplementedException();

    public void ClearObjectsAndAnimations() => throw new NotImplementedException();

    public int RealTimeAreaCount(int value) => throw new NotImplementedException();

    public Combatant FireLatestTurn(Combatant combatant) => throw new NotImplementedException();

    public Combatant EnemyDefeated(Combatant enemy) => throw new NotImplementedException();

    public ItemGain AddLoot(ItemGain itemGain) => throw new NotImplementedException();

    public int AddExperienceReward(int statusID, int exp, int level, int classLevel) => throw new NotImplementedException();

    public int AddNormalStatusValueReward(int statusID, int value) => throw new NotImplementedException();

    public bool HasGains => throw new NotImplementedException();

    public void ClearGains() => throw new NotImplementedException();

    public void CollectGains(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public DataObject LoadGame() => throw new NotImplementedException();

    public bool InBattle => throw new NotImplementedException();

    public bool BattleEnd => throw new NotImplementedException();

    public bool CanEscape => throw new NotImplementedException();

    public BattleComponent BattleArena => throw new NotImplementedException();

    public BattleGridComponent Grid { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public BattleActionHandler Actions => throw new NotImplementedException();

    public bool HasChoosingCombatants => throw new NotImplementedException();

    public bool IsTargetSelectionActive => throw new NotImplementedException();

    public bool CanUseMoveAI(Combatant combatant) => throw new NotImplementedException();

    public int DoBattleBlock(int add) => throw new NotImplementedException();

    public int DoAllActionsBlock(int add) => throw new NotImplementedException();

    public int DoPlayerActionsBlock(int add) => throw new NotImplementedException();

    public int DoBattleMenuBlock(int add) => throw new NotImplementedException();

    public int DoMoveAIBlock(int add) => throw new NotImplementedException();

    public int AllowPlayerTurnControl(int add, Combatant combatant, AllowTurnControl state) => throw new NotImplementedException();

    public Combatant TransferPlayerControl(Combatant combatant, bool reset) => throw new NotImplementedException();

    public Combatant AddChoosingCombatant(Combatant combatant) => throw new NotImplementedException();

    public Combatant RemoveChoosingCombatant(Combatant combatant) => throw new NotImplementedException();

    public Combatant ClearChoosingCombatants(Combatant combatant) => throw new NotImplementedException();

    public void AddMenuUser() => throw new NotImplementedException();

    public void RemoveMenuUser() => throw new NotImplementedException();

    public void ClearMenuUsers() => throw new NotImplementedException();

    public void ChangeMenuUserIndex(int change) => throw new NotImplementedException();

    public void ChangeMenuAbilityLevel(int change) => throw new NotImplementedException();

    public bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public bool CombatantCursorOver(Combatant combatant) => throw new NotImplementedException();

    public void ResetCursorOverCombatant() => throw new NotImplementedException();

    public Combatant CombatantChanged(Combatant old) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public enum BattleOutcome { None = 0, Victory = 1, Escape = 2, Defeat = 3, LeaveArena = 4 }
