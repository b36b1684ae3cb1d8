using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Random"), TarvNodeInfo("Base")]
public class RandomStep : BaseAIStep
{
    /// <summary>The indexes of the steps from which the next one is chosen at random; −1 ends the AI without an action.</summary>
    public int[] random = [-1];

    public override string GetNextName(int index) => $"Random {index}";

    public override int GetNextCount() => random.Length;

    protected override ref int Exit(int index) => ref random[index];

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        currentStep = GetNext(Chance.Int(0, random.Length));
        return null;
    }
}

/// <summary>Draws a random number, and continues at the exit of the first range that contains it.</summary>
[TarvEditorHelp("Chance Fork"), TarvNodeInfo("Base", "Check")]
public class ChanceForkStep : BaseAIStep
{
    public ChanceAINextNode[] range = [new()];

    // Exit 0 is used if no range contains the random number. The other exits belong to the ranges.

    public override string GetNextName(int index) => index == 0 ? "Failed"
        : $"{index - 1}: {range[index - 1]}";

    public override int GetNextCount() => range.Length + 1;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref range[index - 1].next;

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        var (user, drawn) = (call.User, Tarv.GameSettings.GetRandom());
        currentStep = Array.Find(range, entry => entry.minimum.GetValue(user, user) <= drawn && drawn <= entry.maximum.GetValue(user, user))?.next ?? next;
        return null;
    }
}

public class ChanceAINextNode : BaseData
{
    /// <summary>
    /// The lowest random number for which this exit is taken. Random numbers are between 0 and 100,
    /// unless the game settings define another range.
    /// </summary>
    public AIFloat minimum = new();
    public AIFloat maximum = new();
    public int next = -1;

    public override string GetInfoText() => $"{minimum} - {maximum}";
}

[TarvEditorHelp("Check Chance"), TarvNodeInfo("Base", "Check")]
public class CheckChanceStep : BaseAICheckStep
{
    /// <summary>The chance that the check succeeds, in percent. The game settings can define another range for random numbers.</summary>
    public AIFloat chance = new();

    public override string GetNodeDetails() => $"{chance}";

    protected override bool Check(BattleAICall call) => Tarv.GameSettings.CheckRandom(chance.GetValue(call.User, call.User));
}

[TarvEditorHelp("Check Difficulty"), TarvNodeInfo("Base", "Check")]
public class CheckDifficultyStep : BaseAICheckStep
{
    [TarvEditorInfo(TarvDataType.Difficulty)] public int id;

    /// <summary>
    /// How to compare the game's difficulty with the difficulty <see cref="id"/>. Difficulties that come
    /// later in the project's list count as higher.
    /// </summary>
    public ValueCheck check;

    public override string GetNodeDetails() => $"{check} {Tarv.Difficulties.GetName(id)}";

    protected override bool Check(BattleAICall call) => ValueHelper.CheckValue(Tarv.Game.Difficulty, id, check);
}

[TarvEditorHelp("Check Target Count"), TarvNodeInfo("Base", "Check")]
public class CheckTargetCountStep : BaseAICheckStep
{
    public ValueCheck check;
    public AIFloat value = new();

    protected override bool Check(BattleAICall call) =>
        ValueHelper.CheckValue(call.FoundTargets.Count, value.GetValue(call.User, call.User), check);
}

[TarvEditorHelp("Clear Found Targets"), TarvNodeInfo("Base")]
public class ClearFoundTargetsStep : BaseAIStep
{
    protected override void Run(BattleAICall call) => call.FoundTargets.Clear();
}

[TarvEditorHelp("Comment"), TarvNodeInfo("Base")]
public class CommentStep : BaseAIStep
{
    public string comment = "";

    public override string GetNodeDetails() => comment;
}

/// <summary>
/// Base class of steps that find targets in the memory of certain combatants, for example everybody who has attacked them.
/// </summary>
public abstract class BaseAIMemoryStep : BaseAIStep
{
    /// <summary>
    /// The combatants whose memory is used, for example the acting combatant or all members of the acting combatant's group.
    /// </summary>
    public BattleAITargetOrigin targetOrigin;

    public override string GetNodeDetails() => $"{targetOrigin}";

    protected override void Run(BattleAICall call)
    {
        List<Combatant> origins = targetOrigin switch
        {
            BattleAITargetOrigin.Leader => call.User.Group.Leader is { } leader ? [leader] : [],
            BattleAITargetOrigin.Group => call.User.Group.GetBattle(),
            BattleAITargetOrigin.Allies => call.Allies,
            BattleAITargetOrigin.Enemies => call.Enemies,
            BattleAITargetOrigin.FoundTargets => [.. call.FoundTargets],
            _ => [call.User],
        };
        foreach (var origin in origins)
            foreach (var remembered in Recall(origin.Battle))
                if (!call.FoundTargets.Contains(remembered))
                    call.FoundTargets.Add(remembered);
    }

    protected abstract List<Combatant> Recall(CombatantBattle battle);
}

[TarvEditorHelp("Use Last Targets"), TarvNodeInfo("Base")]
public class UseLastTargetsStep : BaseAIMemoryStep
{
    protected override List<Combatant> Recall(CombatantBattle battle) => battle.LastTargets;
}

[TarvEditorHelp("Use Attacked By"), TarvNodeInfo("Base")]
public class UseAttackedByStep : BaseAIMemoryStep
{
    protected override List<Combatant> Recall(CombatantBattle battle) => battle.GetAttackedBy();
}

/// <summary>
/// Calls another battle AI, which searches for its own targets. If that AI chooses an action, the calling AI returns this action and ends.
/// </summary>
[TarvEditorHelp("Battle AI"), TarvNodeInfo("Base")]
public class BattleAIStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.BattleAI)] public int id;

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        currentStep = next;
        return id >= 0 && id < Tarv.BattleAIs.Count ? Tarv.BattleAIs.Get(id).GetAction(call.User, call.Allies, call.Enemies, call) : null;
    }
}
