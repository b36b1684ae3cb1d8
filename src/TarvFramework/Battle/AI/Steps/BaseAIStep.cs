using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.AI.Steps;

/// <summary>What the steps of one way through a battle AI share.</summary>
/// <param name="asker">None for the AI that was asked first.</param>
public sealed class BattleAICall(Combatant user, List<Combatant> allies, List<Combatant> enemies, BattleAICall? asker = null)
{
    public Combatant User => user;

    // As the caller gave them: steps don't change them.
    public List<Combatant> Allies => allies;
    public List<Combatant> Enemies => enemies;

    /// <summary>How many AIs have asked one another before this one.</summary>
    public int Depth { get; } = asker == null ? 0 : asker.Depth + 1;

    private readonly BattleAICall? first = asker?.first ?? asker;

    /// <summary>
    /// What all together may still take that are asked for one another: each of them could ask several more. Who was asked first
    /// doesn't share it, and can go on.
    /// </summary>
    private int stepsOfOthers = 20_000;

    internal bool TakeStep() => first == null || --first.stepsOfOthers >= 0;

    /// <summary>What the steps gathered so far, for the action to aim at.</summary>
    public List<Combatant> FoundTargets { get; } = [];
}

/// <summary>
/// One step of a battle AI, which goes from step to step until one answers an action. Fields that many steps repeat mean the
/// same in all: <c>foundType</c> says what becomes of those found so far, and the <c>target…</c> fields among whom else the step
/// looks. A side is seen from the user, who counts as his own ally.
/// </summary>
public abstract class BaseAIStep : CoreAIStep
{
    /// <summary>Without this the step does nothing, and the AI goes on at its first exit.</summary>
    public bool active = true;

    /// <summary>The step that follows, by its place in the AI; −1 ends the AI without an action.</summary>
    public int next = -1;

    public override string GetNodeName() => "";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Next";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => next;

    public override void SetNext(int index, int next) => this.next = next;

    public override bool IsEnabled => active;

    /// <summary>Answers an action only when the AI is to end with it.</summary>
    /// <param name="currentStep">Becomes the index of the step that follows; −1 ends the AI.</param>
    public virtual BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        Run(call);
        currentStep = next;
        return null;
    }

    /// <summary>What a step does that neither asks anything nor chooses an action.</summary>
    protected virtual void Run(BattleAICall call) { }

    /// <summary>Returns a new list.</summary>
    /// <param name="excludeSelf">The user doesn't count as its own ally.</param>
    protected static List<Combatant> GetTargetList(BattleAITargetType type, bool excludeSelf, bool excludeFoundTargets, BattleAICall call)
    {
        if (type == BattleAITargetType.Self)
            return [call.User];
        List<Combatant> targets = [
            .. type is BattleAITargetType.Ally or BattleAITargetType.All ? call.Allies : [],
            .. type is BattleAITargetType.Enemy or BattleAITargetType.All ? call.Enemies : [],
        ];
        targets.RemoveAll(target => excludeSelf && target == call.User || excludeFoundTargets && call.FoundTargets.Contains(target));
        return targets;
    }

    /// <summary>What most steps do: choose among the found targets, as the type says, then among others, and add those that are chosen.</summary>
    /// <param name="choose">Answers a new list.</param>
    /// <returns>Whether anybody was chosen.</returns>
    protected static bool Gather(
        FoundTargets foundType, BattleAITargetType targetType, bool excludeSelf, bool excludeFoundTargets, BattleAICall call,
        Func<List<Combatant>, List<Combatant>> choose)
    {
        var found = call.FoundTargets;
        var isAny = false;
        if (foundType is FoundTargets.Check or FoundTargets.CheckKeep)
        {
            var passed = choose(found);
            isAny = passed.Count > 0;
            if (foundType == FoundTargets.Check)
            {
                found.Clear();
                found.AddRange(passed);
            }
        }
        else if (foundType == FoundTargets.Clear)
            found.Clear();
        foreach (var combatant in choose(GetTargetList(targetType, excludeSelf, excludeFoundTargets, call)))
        {
            isAny = true;
            if (!found.Contains(combatant))
                found.Add(combatant);
        }
        return isAny;
    }

    /// <summary>The found targets; without any, those of the user's last action where its definition asks for them.</summary>
    protected static List<Combatant> GetPreferredTargets(BattleAICall call) =>
        call.FoundTargets.Count > 0 ? call.FoundTargets : call.User.Setting.attackLastTarget ? [.. call.User.Battle.LastTargets] : [];

    protected static bool IsOnGrid(Combatant user) => Tarv.Battle.Grid.IsAlive() && user.GridCell.IsAlive();

    /// <summary>None for who has no object with variables.</summary>
    protected static VariableHandler? GetObjectVariables(Combatant combatant) =>
        combatant.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>()?.GetHandler();

    /// <summary>Whether the user may look at a value: a player's AI knows no more of enemies than the bestiary, where the game says so.</summary>
    protected static bool Knows(Combatant user, Combatant target, Predicate<BestiaryStatus> reveals)
    {
        if (!IsKnowledgeLimited(user, target))
            return true;
        target.FindBestiaryEntry();
        return target.Bestiary is { } entry && (entry.Status is not { } status || reveals(status));
    }

    protected static bool IsKnowledgeLimited(Combatant user, Combatant target) =>
        Tarv.GameSettings.bestiary is { useBestiary: true, useInBattleAI: true } && user.IsPlayerControlled() && user.IsEnemy(target);
}

/// <summary>A step that asks something: <see cref="BaseAIStep.next"/> follows when it holds.</summary>
public abstract class BaseAICheckStep : BaseAIStep
{
    /// <summary>The step that follows when the check fails, by its place in the AI; −1 ends the AI without an action.</summary>
    public int nextFail = -1;

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        currentStep = Check(call) ? next : nextFail;
        return null;
    }

    protected abstract bool Check(BattleAICall call);

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextFail, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextFail = next;
    }
}

/// <summary>Asks whether any combatant passes its test, and finds those that do.</summary>
public abstract class BaseAITargetCheckStep : BaseAICheckStep
{
    protected bool CheckAny(
        BattleAICall call, FoundTargets foundType, BattleAITargetType targetType, bool excludeSelf, bool excludeFoundTargets) =>
        Gather(foundType, targetType, excludeSelf, excludeFoundTargets, call, list => list.FindAll(target => Passes(call.User, target)));

    protected abstract bool Passes(Combatant user, Combatant target);
}

/// <summary>Finds the one, or those, that stand out among others.</summary>
public abstract class BaseAIPickStep : BaseAIStep
{
    protected void Find(
        BattleAICall call, FoundTargets foundType, BattleAITargetType targetType, bool excludeSelf, bool excludeFoundTargets) =>
        Gather(foundType, targetType, excludeSelf, excludeFoundTargets, call, list => Pick(call.User, list));

    /// <summary>Answers a new list.</summary>
    protected abstract List<Combatant> Pick(Combatant user, List<Combatant> list);

    /// <summary>The first with the highest or lowest value, or all that share it.</summary>
    /// <param name="valueOf">None for who doesn't take part.</param>
    protected static List<Combatant> PickBy(List<Combatant> list, bool highest, bool all, Func<Combatant, float?> valueOf)
    {
        List<Combatant> picked = [];
        var best = 0f;
        foreach (var combatant in list)
        {
            if (valueOf(combatant) is not { } value)
                continue;
            if (picked.Count == 0 || (highest ? value > best : value < best))
                (best, picked) = (value, [combatant]);
            else if (all && value == best)
                picked.Add(combatant);
        }
        return picked;
    }
}

public static class AIStepHelper
{
    /// <summary>The steps that an editor offers for battle AIs, with their help texts and places in its menu.</summary>
    public static Dictionary<Type, NodeInfo> GetSteps() => NodeInfo.In(typeof(BaseAIStep).Namespace, ProgramCode.Assemblies());
}
