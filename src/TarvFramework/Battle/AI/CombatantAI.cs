using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Chooses a combatant's actions in battle, from its equipped rulesets and behaviours and its own battle AIs.</summary>
public partial class CombatantAI : ISaveData
{
    public CombatantAI(Combatant owner) => throw new NotImplementedException();

    /// <summary>The AI chooses although the player controls the group.</summary>
    public bool AIControlled { get; set; }

    /// <summary>It does nothing but counter attacks.</summary>
    public bool Blocked { get; set; }

    /// <summary>Seconds that it still thinks.</summary>
    public float DecisionTime { get; set; }

    /// <summary>Seconds until it chooses again in a real time battle.</summary>
    public float RealTimeTimeout { get; set; }

    /// <summary>Whom to counter at the next choice in a real time battle.</summary>
    public Combatant? RealTimeCounterTarget { get; set; }

    public void Init() => throw new NotImplementedException();

    /// <summary>For the end of the combatant's actions.</summary>
    public void Clear() => throw new NotImplementedException();

    /// <param name="time">Seconds of the battle.</param>
    public void Tick(float time) => throw new NotImplementedException();

    public void TickDecisionTime(float time, bool checkConditions) => throw new NotImplementedException();

    public BaseAction? GetAction(List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();

    /// <summary>Answers whether the action has targets.</summary>
    public bool SetActionTargets(BaseAction action, List<Combatant> preferredTargets, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();

    // Whether no ruleset forbids it.

    public bool CanUseAction(BaseAction action) => throw new NotImplementedException();

    public bool CanUseAbility(int abilityID) => throw new NotImplementedException();

    public bool CanUseAttack() => throw new NotImplementedException();

    public bool CanUseCounterAttack() => throw new NotImplementedException();

    public bool CanUseItem(int itemID) => throw new NotImplementedException();

    /// <summary>Answers whether something equipped changed it.</summary>
    public bool ChangeMoveAI() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
