using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.AI.Steps;

namespace TarvFramework;

/// <summary>Which combatants a step looks at, as seen from the AI's user.</summary>
public enum BattleAITargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, None = 4 }

/// <summary>
/// What a step does with the targets found so far: leave them, keep only those that pass its test, forget them, or test them
/// and keep all. The step adds what passes among its other targets.
/// </summary>
public enum FoundTargets { Keep = 0, Check = 1, Clear = 2, CheckKeep = 3 }

public enum BattleAITargetOrigin { User = 0, Leader = 1, Group = 2, Allies = 3, Enemies = 4, FoundTargets = 5 }

/// <summary>A graph of steps that chooses a combatant's action.</summary>
public class BattleAI : BaseNode
{
    public string name = "";

    /// <summary>The step with which the AI begins, by its place in <see cref="step"/>; −1 means that it does nothing.</summary>
    public int startIndex = -1;
    public BaseAIStep[] step = [];

    public BattleAI() { }

    public BattleAI(string name) => this.name = name;

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Battle AI Settings";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => startIndex;

    public override void SetNext(int index, int next) => startIndex = next;

    /// <summary>More steps than any sensible AI takes, so that one that leads in a circle ends.</summary>
    private const int MaxSteps = 1000;

    /// <summary>How deep AIs may ask each other.</summary>
    private const int MaxDepth = 20;

    /// <summary>Walks through the steps until one of them answers with an action.</summary>
    /// <param name="asker">Another AI that asks this one.</param>
    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies, BattleAICall? asker = null)
    {
        try
        {
            return Walk(new(user, allies, enemies, asker));
        }
        catch (Exception error)
        {
            // Data can name what there is no more. Whoever failed to choose would be asked in each frame, and the battle stand.
            EngineLog.Error(error, user.SpawnedObject);
            return null;
        }
    }

    private BaseAction? Walk(BattleAICall call)
    {
        var index = startIndex;
        // A step whose class there is no more ends the search.
        for (var steps = 0; index >= 0 && index < step.Length && step[index] is { } next; steps++)
            if (steps >= MaxSteps || call.Depth >= MaxDepth || !call.TakeStep())
            {
                EngineLog.Error($"Battle AI {name} goes round in a circle at step {index}, {next}.");
                return null;
            }
            else if (!next.IsEnabled)
                index = next.GetNext(0);
            else if (next.Execute(ref index, call) is { } action)
                return action;
        return null;
    }
}

public class BattleAIsSettings(TarvProjectAsset project) : ListSettings<BattleAI>(project)
{
    public BattleAI[] data = [new("Default AI")];

    public override string FILENAME => "battleAIs";
    public override TarvDataType DataType => TarvDataType.BattleAI;
    protected override ref BattleAI[] Entries => ref data;

    protected override BattleAI NewEntry() => new("New");

    protected override string NameOf(BattleAI entry) => entry.name;
}

/// <summary>A battle AI, and when it is asked.</summary>
public class BattleAISelection : BaseData
{
    [TarvEditorInfo(TarvDataType.BattleAI)] public int battleAI;

    /// <summary>Percent: how likely this AI is asked, drawn anew each time.</summary>
    public FloatValue chanceValue = new(100);
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>Draws anew with each question.</summary>
    public bool CanUse(Combatant user) =>
        Tarv.GameSettings.CheckRandom(chanceValue.GetValue(user, user)) && !(useRequirements && requirement?.Check(user) == false);

    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies) =>
        battleAI >= 0 && battleAI < Tarv.BattleAIs.Count && CanUse(user) ? Tarv.BattleAIs.Get(battleAI).GetAction(user, allies, enemies) : null;
}
