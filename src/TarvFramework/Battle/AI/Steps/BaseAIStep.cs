using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.AI.Steps;

/// <summary>The data that all steps share during one call of a battle AI.</summary>
/// <param name="asker">The call of another AI that has started this call; null if no other AI was involved.</param>
public sealed class BattleAICall(Combatant user, List<Combatant> allies, List<Combatant> enemies, BattleAICall? asker = null)
{
    public Combatant User => user;

    // These lists belong to the caller, so steps must not change them.
    public List<Combatant> Allies => allies;
    public List<Combatant> Enemies => enemies;

    /// <summary>How many other AIs are waiting for the result of this call; 0 for the first AI.</summary>
    public int Depth { get; } = asker == null ? 0 : asker.Depth + 1;

    /// <summary>
    /// The call of the first AI, from which all other calls started, directly or through other AIs. Null if this call is itself the first.
    /// </summary>
    private readonly BattleAICall? first = asker?.first ?? asker;

    /// <summary>
    /// The number of steps that can still run in all AIs that the first AI calls. Without this limit, AIs could call each other endlessly.
    /// </summary>
    private int stepsOfOthers = 20_000;

    /// <summary>Returns whether this AI can run another step, and counts this step. Steps of the first AI aren't counted here.</summary>
    internal bool TakeStep() => first == null || --first.stepsOfOthers >= 0;

    /// <summary>
    /// The targets that the steps have found so far. If a later step chooses an action, these combatants are its preferred targets.
    /// </summary>
    public List<Combatant> FoundTargets { get; } = [];
}

/// <summary>One step of a battle AI. The AI goes from step to step until one of them returns an action.</summary>
public abstract class BaseAIStep : CoreAIStep
{
    /// <summary>Executes the step. Returns the action that the AI has chosen, or null to continue with the next step.</summary>
    /// <param name="currentStep">Set to the index of the next step; −1 ends the AI.</param>
    public virtual BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        Run(call);
        currentStep = next;
        return null;
    }

    /// <summary>
    /// Does the work of a step that always continues at its first exit. Other steps override <see cref="Execute"/> instead.
    /// </summary>
    protected virtual void Run(BattleAICall call) { }

    /// <summary>Returns the combatants of a type, such as enemies, in a new list that the caller can change.</summary>
    /// <param name="excludeSelf">Whether to exclude the acting combatant; ignored if <paramref name="type"/> is Self.</param>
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

    /// <summary>
    /// Chooses targets among the combatants of a type, such as enemies, and adds them to the found targets. Before that,
    /// <paramref name="foundType"/> decides which targets of earlier steps remain.
    /// </summary>
    /// <param name="choose">Receives the possible targets. Returns a new list that contains only the chosen ones.</param>
    /// <returns>Whether <paramref name="choose"/> has chosen anybody.</returns>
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

    /// <summary>
    /// Returns the targets that earlier steps have found. If there are none, the user's definition decides whether to
    /// return the targets of the user's last action instead.
    /// </summary>
    protected static List<Combatant> GetPreferredTargets(BattleAICall call) =>
        call.FoundTargets.Count > 0 ? call.FoundTargets : call.User.Setting.attackLastTarget ? [.. call.User.Battle.LastTargets] : [];

    protected static bool IsOnGrid(Combatant user) => Tarv.Battle.Grid.IsAlive() && user.GridCell.IsAlive();

    /// <summary>Returns the variables of the combatant's object, or null if there are none.</summary>
    protected static VariableHandler? GetObjectVariables(Combatant combatant) =>
        combatant.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>()?.GetHandler();

    /// <summary>
    /// Returns whether the user can know a certain value of the target. If the game settings limit this, AIs on the player's
    /// side know only what the bestiary contains about enemies.
    /// </summary>
    /// <param name="reveals">Returns whether an incomplete bestiary entry contains the value.</param>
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

/// <summary>
/// A step that checks something. If the check succeeds, the AI continues at
/// <see cref="BaseStep.next"/>, otherwise at <see cref="nextFail"/>.
/// </summary>
public abstract class BaseAICheckStep : BaseAIStep
{
    /// <summary>The index of the next step if the check fails; −1 to end the AI without an action.</summary>
    public int nextFail = -1;

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        currentStep = Check(call) ? next : nextFail;
        return null;
    }

    protected abstract bool Check(BattleAICall call);

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref nextFail;
}

/// <summary>
/// Base class of steps that test combatants and add those who pass to the found targets. The check succeeds if anybody passes.
/// </summary>
public abstract class BaseAITargetCheckStep : BaseAICheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) => Gather(
        foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets, call, list => list.FindAll(target => Passes(call.User, target)));

    protected abstract bool Passes(Combatant user, Combatant target);
}

/// <summary>Base class of steps that find combatants who stand out among others, for example the nearest one.</summary>
public abstract class BaseAIPickStep : BaseAIStep
{
    /// <summary>
    /// What happens to the targets of earlier steps. All of them stay in the list, all are removed, or only those stay whom this step picks.
    /// </summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override void Run(BattleAICall call) =>
        Gather(foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets, call, list => Pick(call.User, list));

    /// <summary>Chooses the combatants that the step looks for, for example the nearest one, and returns them in a new list.</summary>
    protected abstract List<Combatant> Pick(Combatant user, List<Combatant> list);

    /// <summary>
    /// Returns a list with the combatant who has the highest or lowest value. If several combatants share this value, the list contains the
    /// first of them, or all if <paramref name="all"/> is true. It is empty if nobody has a value.
    /// </summary>
    /// <param name="valueOf">Returns a combatant's value, or null to leave the combatant out.</param>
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
    /// <summary>
    /// Returns the classes of all steps that an editor can offer for battle AIs, with their help texts and places in the menu.
    /// </summary>
    public static Dictionary<Type, NodeInfo> GetSteps() => NodeInfo.In(typeof(BaseAIStep).Namespace, ProgramCode.Assemblies());
}
