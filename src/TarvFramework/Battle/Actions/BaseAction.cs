using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The sum of a calculation's <see cref="ActionResults"/>.</summary>
public enum BattleActionResult { Hit = 0, Critical = 1, Miss = 2, Block = 3 }

public enum CombatantAffiliationType { Player = 0, Ally = 1, Enemy = 2 }

/// <summary>
/// What a combatant does in a battle. The action queue owns it from the moment it is added until it has ended; while it
/// is performed its battle events run one after another.
/// </summary>
public abstract class BaseAction(Combatant? user) : IEventStarter, IVariableOwner
{
    /// <summary>Combatants in use range, and those that would be targets if they were nearer.</summary>
    public List<Combatant>? target;
    public List<Combatant>? outOfRange;

    /// <summary>Those who strike back when the action has ended.</summary>
    public List<Combatant> counter = [];

    /// <summary>When the action has to find targets itself, it prefers those that it has.</summary>
    public bool forceFoundTargets;

    /// <summary>The user still walks towards the targets; the queue waits.</summary>
    public bool moveToTarget;

    /// <summary>The battle camera doesn't turn to the user.</summary>
    public bool blockBattleCamera;

    /// <summary>The latest calculation's.</summary>
    public ActionResults? results;

    /// <summary>Told of the end in place of the queue.</summary>
    public ActionFinished? finishedCallback;

    /// <summary>Told by a sub action's parent that the sub action has ended.</summary>
    public ActionFinished? subActionFinishedCallback;

    /// <summary>Auto attacks cost no time.</summary>
    public bool autoAttackFlag;

    /// <summary>The end of the action ends the phase of its faction, too.</summary>
    public bool endPhaseFlag;

    /// <summary>Kept by the battle systems.</summary>
    public bool isPerforming;
    public bool notifiedFinished;

    public TargetRaycast targetRaycast = new();

    /// <summary>A point was chosen as target.</summary>
    public bool rayTargetSet;
    public Vector3 rayPoint;

    /// <summary>The object at the target point; destroyed at the end if it was created for this action.</summary>
    public WorldObject? rayObject;
    public bool rayObjectCreated;

    public float damageMultiplier = 1;

    /// <summary>Battle events that are still to run, in order.</summary>
    protected List<BattleEvent>? events;

    public Combatant? User { get; protected set; } = user;

    /// <summary>The ability, item or command that displays show for the action.</summary>
    public virtual IShortcut? Shortcut => null;

    /// <summary>Time, part of the action bar, or actions per turn, as the battle system counts.</summary>
    public float ActionCost { get; protected set; }

    /// <summary>The end of the action charges its cost.</summary>
    public bool ConsumeTime { get; set; } = true;

    /// <summary>The use costs have been paid.</summary>
    public virtual bool ConsumeDone { get; set; }

    public GridPath? GridPath { get; set; }

    public CombatantAffiliationType ActionAffiliation { get; protected set; }

    /// <summary>Which targets count, by whether they are dead.</summary>
    public Consider TargetDead { get; protected set; } = Consider.No;

    /// <summary>Shared by all battle events of the action, as are the selected data and found objects.</summary>
    public VariableHandler Variables { get => field ??= new(); set; }

    public SelectedDataHandler SelectedData
    {
        get => field ??= SelectedDataHelper.CreateSelectedData(SelectedDataHelper.Action, GetSelectedData()) ?? new();
        set;
    }

    public Dictionary<string, List<WorldObject>> FoundObjects { get => field ??= []; set; }

    public virtual WorldObject? StarterObject => User?.SpawnedObject;

    public virtual void DontDestroy() { }

    public virtual void OnSceneLoaded() { }

    public abstract bool IsType(ActionType type);

    public virtual string GetName() => "";

    public virtual void SetTarget(Combatant combatant) { }

    public virtual void SetTargets(List<Combatant> list) { }

    /// <summary>Chooses targets without the player; false when none were found.</summary>
    public virtual bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    public virtual bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>Takes the target that the user's group has selected.</summary>
    public virtual bool SetGroupTarget() => false;

    public virtual bool SetIndividualTarget() => false;

    public virtual void ConsumeCosts() => ConsumeDone = true;

    public virtual bool CanTarget(Combatant combatant) => combatant == User;

    /// <summary>Begins to cast when the action needs it; true while it does.</summary>
    public virtual bool IsCastingAbility() => false;

    public virtual bool CancelAbilityCast() => false;

    public virtual void SetRandomTarget() { }

    /// <summary>The action needs no target.</summary>
    public virtual bool TargetNone() => false;

    public virtual bool InRange(Combatant? combatant) => true;

    public virtual bool InRange(Vector3 point) => true;

    /// <summary>What the action was made of: an ability, an item, another action; none for the rest.</summary>
    public virtual object? GetSelectedData() => null;

    public virtual bool CanUse() => User != null;

    /// <summary>The queue has taken the action.</summary>
    public virtual void ActionAdded() { }

    /// <summary>Prepares the start and chooses the battle events.</summary>
    protected abstract void ActionStartSetup();

    public virtual void PerformAction() => throw new NotImplementedException();

    /// <summary>Applies the outcome to the targets.</summary>
    public abstract void Calculate(List<Combatant> targets, float damageFactor, bool animate);

    protected abstract void ActionEndSetup();

    /// <summary>A battle event has ended: starts the next one, or ends the action.</summary>
    public virtual void EventEnded() => throw new NotImplementedException();

    public virtual void AutoActivateUserDamageDealers(bool activate) => throw new NotImplementedException();

    /// <summary>Whether a weapon's damage dealer belongs to this action.</summary>
    public virtual bool CheckDamageDealer(DamageDealer damageDealer) => false;

    public virtual string[] GetActivationTags() => [];

    public virtual DamageDealerActivation? GetDamageDealerActivation() => null;

    /// <summary>Finds out anew whose side the action is on.</summary>
    public void CheckActionAffiliation() => throw new NotImplementedException();

    /// <summary>Sorts the targets by whether they are in range now.</summary>
    public void UpdateTargets() => throw new NotImplementedException();

    public void PerformCheckTargets() => throw new NotImplementedException();

    public bool HasTargets() => HasTargets(target);

    /// <summary>True also for an empty list.</summary>
    public bool HasTargets(List<Combatant>? list) => throw new NotImplementedException();

    public bool HasOutOfRangeTargets() => outOfRange is { Count: > 0 };

    public Combatant? GetNearestTarget() => throw new NotImplementedException();

    public bool InRange() => TargetNone() || InRange(GetNearestTarget());

    public bool InBattleRange() => throw new NotImplementedException();

    public void CheckTargetAggressive() => throw new NotImplementedException();

    public void CheckBestiary(List<Combatant> targets) => throw new NotImplementedException();

    public List<Combatant> GetTargetsWithAffectRange(TargetSettings settings, List<Combatant> targets) => throw new NotImplementedException();

    public void CheckCanTarget() => throw new NotImplementedException();

    public void MoveAITick() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void StopAction() => throw new NotImplementedException();

    /// <summary>Forgets the battle events that still wait.</summary>
    public void ClearEvents() => throw new NotImplementedException();

    /// <summary>Performs another action at once; this one waits for its end.</summary>
    public void AddSubAction(BaseAction action, bool shareVariables, bool shareFoundObjects) => throw new NotImplementedException();

    public void ShowTooltip() => throw new NotImplementedException();

    public void RemoveTooltip() => throw new NotImplementedException();
}

/// <summary>How often a calculation hit, missed and so on.</summary>
public class ActionResults
{
    public int hit;
    public int critical;
    public int miss;
    public int block;

    /// <summary>The highest count; of equal ones critical hits come first, then misses, then blocks.</summary>
    public BattleActionResult GetResult() =>
        critical >= Math.Max(hit, Math.Max(miss, block)) ? BattleActionResult.Critical
        : miss >= Math.Max(hit, block) ? BattleActionResult.Miss
        : block >= hit ? BattleActionResult.Block
        : BattleActionResult.Hit;
}

public delegate void ActionFinished(BaseAction action);
