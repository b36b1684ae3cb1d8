using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.AI.Steps;

namespace TarvFramework;

/// <summary>
/// Which combatants a step examines. <see cref="Ally"/> and <see cref="Enemy"/> mean the allies and enemies of the acting combatant. For
/// <see cref="None"/>, the step examines only targets that earlier steps have found.
/// </summary>
public enum BattleAITargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, None = 4 }

/// <summary>
/// What a step does with the targets of earlier steps before it adds its own. <see cref="Keep"/> keeps them, and
/// <see cref="Clear"/> removes them. <see cref="Check"/> keeps only those who pass the step's test. <see cref="CheckKeep"/> keeps
/// all, but the step also succeeds if only an earlier target passes the test.
/// </summary>
public enum FoundTargets { Keep = 0, Check = 1, Clear = 2, CheckKeep = 3 }

/// <summary>
/// The combatants in whose memory a step looks for targets, for example the acting combatant or all enemies. Combatants
/// remember their last targets and who has attacked them.
/// </summary>
public enum BattleAITargetOrigin { User = 0, Leader = 1, Group = 2, Allies = 3, Enemies = 4, FoundTargets = 5 }

/// <summary>A graph of steps that chooses a combatant's action.</summary>
public class BattleAI : BaseNode, INamed
{
    public string name = "";

    /// <summary>The index of the first step in <see cref="step"/>; −1 if the AI does nothing.</summary>
    public int startIndex = -1;
    public BaseAIStep[] step = [];

    public BattleAI() { }

    public BattleAI(string name) => this.name = name;

    string INamed.Name { get => name; set => name = value; }

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Battle AI Settings";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    protected override ref int Exit(int index) => ref startIndex;

    /// <summary>Maximum number of steps. No sensible AI needs that many, so this only ends AIs whose steps form a loop.</summary>
    private const int MaxSteps = 1000;

    /// <summary>Maximum number of AIs that can call one another in a row.</summary>
    private const int MaxDepth = 20;

    /// <summary>Runs the steps until one of them returns an action. Returns null if none does.</summary>
    /// <param name="asker">The call of another AI that asks this AI for an action; null if no other AI is involved.</param>
    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies, BattleAICall? asker = null)
    {
        try
        {
            return Walk(new(user, allies, enemies, asker));
        }
        catch (Exception error)
        {
            // If the error weren't caught, the combatant would be asked again every frame, and the battle would stop.
            EngineLog.Error(error, user.SpawnedObject);
            return null;
        }
    }

    private BaseAction? Walk(BattleAICall call)
    {
        var index = startIndex;
        // A step is null if its class no longer exists. The AI ends there.
        for (var steps = 0; index >= 0 && index < step.Length && step[index] is { } next; steps++)
            if (steps >= MaxSteps || call.Depth >= MaxDepth || !call.TakeStep())
            {
                EngineLog.Error($"Battle AI {name} was stopped at step {index} ({next}), because its steps or the AIs that they call "
                    + "form a circle. Connect one of the steps differently.");
                return null;
            }
            else if (!next.IsEnabled)
                index = next.GetNext(0);
            else if (next.Execute(ref index, call) is { } action)
                return action;
        return null;
    }
}

public class BattleAIsSettings(TarvProjectAsset project) : ListSettings<BattleAI>(project, [new("Default AI")])
{
    public override string FILENAME => "battleAIs";
    public override TarvDataType DataType => TarvDataType.BattleAI;
}

/// <summary>A battle AI, and the conditions under which it is used.</summary>
public class BattleAISelection : BaseData
{
    [TarvEditorInfo(TarvDataType.BattleAI)] public int battleAI;

    /// <summary>The chance that this AI is used, in percent. Decided again each time the combatant looks for an action.</summary>
    public FloatValue chanceValue = new(100);
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>Returns whether the AI is used this time. This depends on chance, so each call can have another result.</summary>
    public bool CanUse(Combatant user) =>
        Tarv.GameSettings.CheckRandom(chanceValue.GetValue(user, user)) && !(useRequirements && requirement?.Check(user) == false);

    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies) =>
        battleAI >= 0 && battleAI < Tarv.BattleAIs.Count && CanUse(user) ? Tarv.BattleAIs.Get(battleAI).GetAction(user, allies, enemies) : null;
}
