using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Check Formula Value"), TarvNodeInfo("Value", "Check")]
public class CheckFormulaValueStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;
    public FormulaFloat value = new();

    /// <summary>The upper end of the range; used only for comparisons with a range.</summary>
    public FormulaFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    public override int Calculate(FormulaCall call) => Compare(call, call.result, check, value, value2);
}

[TarvEditorHelp("Check Chance"), TarvNodeInfo("Base", "Check")]
public class CheckChanceStep : BaseFormulaCheckStep
{
    /// <summary>
    /// The chance that the check succeeds, in percent. If the game's settings change the range of random
    /// numbers, the chance is a number in that range instead.
    /// </summary>
    public FormulaFloat chance = new();

    public override string GetNodeDetails() => $"{chance}";

    public override int Calculate(FormulaCall call) => Choose(Tarv.GameSettings.CheckRandom(chance.GetValue(call)));
}

[TarvEditorHelp("Chance Fork"), TarvNodeInfo("Base", "Check")]
public class ChanceForkStep : BaseFormulaStep
{
    public ChanceFormulaNextNode[] range = [new()];

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"{index - 1}: {range[index - 1].GetInfoText()}";

    public override int GetNextCount() => range.Length + 1;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref range[index - 1].next;

    public override int Calculate(FormulaCall call)
    {
        // All ranges are compared with the same random number, so that the chance of each range equals its width.
        var drawn = Tarv.GameSettings.GetRandom();
        foreach (var part in range)
            if (part.Contains(drawn, call))
                return part.next;
        return next;
    }
}

[TarvEditorHelp("Random"), TarvNodeInfo("Base")]
public class RandomStep : BaseFormulaStep
{
    /// <summary>The indexes of the steps that can follow; −1 ends the formula. One is chosen at random; all are equally likely.</summary>
    public int[] random = [-1];

    public override string GetNextName(int index) => $"Random {index}";

    public override int GetNextCount() => random.Length;

    protected override ref int Exit(int index) => ref random[index];

    public override int Calculate(FormulaCall call) => random.Length == 0 ? -1 : random[Chance.Int(0, random.Length)];
}

[TarvEditorHelp("Check Status"), TarvNodeInfo("Combatant", "Check")]
public class CheckStatusStep : BaseFormulaCheckStep
{
    /// <summary>The combatant who has to meet the requirements.</summary>
    public FormulaStatusOrigin origin = new();
    public Needed needed;
    public StatusRequirement[] req = [new()];

    public override string GetNodeDetails() => $"{origin}";

    public override int Calculate(FormulaCall call) =>
        Choose(origin.GetCombatant(call) is { } combatant && StatusRequirement.Check(combatant, req, needed));

    public override int CalculatePreview(FormulaCall call) =>
        Choose(origin.GetCombatant(call) is { } combatant && StatusRequirement.CheckPreview(combatant, req, needed));
}

[TarvEditorHelp("Status Fork"), TarvNodeInfo("Check", "Combatant")]
public class StatusForkStep : BaseFormulaStep
{
    public FormulaStatusOrigin origin = new();
    public StatusRequirementNextNode[] req = [new()];

    public override string GetNodeDetails() => $"{origin}";

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"Requirement {index - 1}: {req[index - 1].GetInfoText()}";

    public override int GetNextCount() => req.Length + 1;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref req[index - 1].next;

    public override int Calculate(FormulaCall call) => Choose(call, static (requirement, combatant) => requirement.CheckRequirement(combatant));

    public override int CalculatePreview(FormulaCall call) =>
        Choose(call, static (requirement, combatant) => requirement.CheckRequirementPreview(combatant));

    private int Choose(FormulaCall call, Func<StatusRequirement, Combatant, bool> holds)
    {
        if (origin.GetCombatant(call) is { } combatant)
            foreach (var requirement in req)
                if (holds(requirement, combatant))
                    return requirement.next;
        return next;
    }
}

/// <summary>
/// Base class of steps that check a number of a combatant, such as the number of the turn, or the average of the combatant's group.
/// </summary>
public abstract class BaseFormulaGroupCheckStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new();

    /// <summary>Whether to use the average of the combatant's group, instead of the combatant's own number.</summary>
    public bool useAverage;

    /// <summary>Whether the average includes only members of the battle group; used only if <see cref="useAverage"/> is true.</summary>
    public bool onlyBattle = true;
    public VariableValueCheck check;

    /// <summary>The number to compare with.</summary>
    public FormulaFloat turn = new();

    /// <summary>The upper end of the range; used only for comparisons with a range.</summary>
    public FormulaFloat? turn2;

    public override string GetNodeDetails() => $"{origin}: {Comparison(check, turn, turn2)}";

    public override int Calculate(FormulaCall call) =>
        Compare(call, origin.GetCombatant(call) is { } combatant ? Read(combatant) : null, check, turn, turn2);

    protected abstract float Read(Combatant combatant);
}

[TarvEditorHelp("Check Turn"), TarvNodeInfo("Combatant", "Check")]
public class CheckTurnStep : BaseFormulaGroupCheckStep
{
    protected override float Read(Combatant combatant) => CombatantReadings.Turn(combatant, useAverage, onlyBattle);
}

/// <summary>Checks a combatant's turn value, the number that decides the turn order.</summary>
[TarvEditorHelp("Check Turn Value"), TarvNodeInfo("Check", "Combatant")]
public class CheckTurnValueStep : BaseFormulaGroupCheckStep
{
    protected override float Read(Combatant combatant) => CombatantReadings.TurnValue(combatant, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Action Bar"), TarvNodeInfo("Check", "Combatant")]
public class CheckActionBarStep : BaseFormulaGroupCheckStep
{
    /// <summary>Whether to check how much of the action bar is reserved for chosen actions, instead of how full the bar is.</summary>
    public bool usedActionBar;

    protected override float Read(Combatant combatant) => CombatantReadings.ActionBar(combatant, usedActionBar, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Action Time"), TarvNodeInfo("Check", "Combatant")]
public class CheckActionTimeStep : BaseFormulaGroupCheckStep
{
    /// <summary>Whether to use the whole time that the combatant has for the turn, instead of what is left of it.</summary>
    public bool useMax;

    protected override float Read(Combatant combatant) => CombatantReadings.ActionTime(combatant, useMax, useAverage, onlyBattle);
}

/// <summary>
/// Base class of steps that compare a distance or an angle between user and target with the number that the formula has calculated so far,
/// or with another number.
/// </summary>
public abstract class BaseFormulaPositionCheckStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;

    /// <summary>
    /// Whether to compare with the number that the formula has calculated so far, instead of <see cref="value"/>.
    /// </summary>
    public bool useCurrent = true;
    public FormulaFloat? value;

    /// <summary>
    /// Whether a range ends at the number that the formula has calculated so far. Otherwise it ends at <see cref="value2"/>.
    /// </summary>
    public bool useCurrent2 = true;

    /// <summary>The upper end of the range; used only if the comparison needs a range and <see cref="useCurrent2"/> is false.</summary>
    public FormulaFloat? value2;

    public override string GetNodeDetails() => $"{check} {(useCurrent ? "current" : value)}";

    public override int Calculate(FormulaCall call) => Choose(Measure(call) is { } measured && ValueHelper.CheckVariableValue(
        measured, useCurrent ? call.result : value?.GetValue(call) ?? 0, useCurrent2 ? call.result : value2?.GetValue(call) ?? 0, check));

    /// <summary>Returns the distance or angle; null to let the check fail.</summary>
    protected abstract float? Measure(FormulaCall call);
}

[TarvEditorHelp("Check Distance"), TarvNodeInfo("Position", "Check")]
public class CheckDistanceStep : BaseFormulaPositionCheckStep
{
    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    [OldName("ignY")] public bool ignoreHeightDistance;

    /// <summary>Whether to measure between the combatants' centres, instead of the edges of their bodies.</summary>
    public bool ignComRad;

    protected override float? Measure(FormulaCall call) =>
        call.user!.DistanceTo(call.target!, ignoreHeightDistance, ignComRad, Tarv.GameSettings.horizontalPlane);
}

[TarvEditorHelp("Check Grid Distance"), TarvNodeInfo("Position", "Check")]
public class CheckGridDistanceStep : BaseFormulaPositionCheckStep
{
    /// <summary>
    /// Whether two cells that touch only at a corner are always 2 cells apart. Otherwise the grid's settings decide whether
    /// their distance is 1 or 2.
    /// </summary>
    public bool blockDiagonalDistance1;

    protected override float? Measure(FormulaCall call) =>
        Tarv.Battle.Grid.IsAlive() && call.user?.GridCell.Alive() is { } from && call.target?.GridCell.Alive() is { } to
            ? from.CubeCoord.Distance(to.CubeCoord, blockDiagonalDistance1) : null;
}

/// <summary>
/// Checks an angle between user and target, from −180 to 180 degrees. 0 is straight ahead, 90 to the right, and −90 to the left.
/// </summary>
[TarvEditorHelp("Check Angle"), TarvNodeInfo("Position", "Check")]
public class CheckAngleStep : BaseFormulaPositionCheckStep
{
    /// <summary>
    /// Whether to check the angle between the directions in which both combatants look, instead of
    /// how far one must turn to look at the other.
    /// </summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to measure how far the target would have to turn to look at the user. Otherwise this is how far the user would have to turn
    /// to look at the target. Has no effect if <see cref="direction"/> is true.
    /// </summary>
    public bool fromTarget;

    public override string GetNodeDetails() =>
        $"{base.GetNodeDetails()}{If(direction, " Direction")}{If(fromTarget, " from Target")}";

    protected override float? Measure(FormulaCall call) =>
        CombatantReadings.Angle(call.user, call.target, direction, horizontalPlane, fromTarget) ?? 0;
}

[TarvEditorHelp("Check Orientation"), TarvNodeInfo("Position", "Check")]
public class CheckOrientationStep : BaseFormulaCheckStep
{
    /// <summary>
    /// The side of the user on which the target has to be; "None" for any side. If
    /// <see cref="fromTarget"/> is true, user and target are exchanged.
    /// </summary>
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to check where the user is, as seen by the target. Otherwise the step checks where the target is, as seen by the user.
    /// </summary>
    public bool fromTarget;

    public override string GetNodeDetails() => $"{orientation}{If(fromTarget, ", from Target")}";

    public override int Calculate(FormulaCall call) => Choose(
        orientation == Orientation.None || CombatantReadings.Orientation(call.user, call.target, horizontalPlane, fromTarget) == orientation);
}

/// <summary>Base class of steps that check variables, for example those of the game or of a scene object.</summary>
public abstract class BaseFormulaVariableCheckStep : BaseFormulaCheckStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>The combatant whose scene object has the variables; used only if <see cref="variableOrigin"/> is "Object".</summary>
    public FormulaStatusOrigin? origin;

    /// <summary>
    /// The key under which the objects with the variables were selected, for example by an earlier step; used
    /// only if <see cref="variableOrigin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    public override string GetNodeDetails() => variableOrigin.GetInfoText(origin);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useObjectVariable", false))
            variableOrigin = VariableOrigin.Object;
    }

    protected List<VariableHandler> GetStores(FormulaCall call) => call.GetStores(variableOrigin, selectedKey, origin);
}

/// <summary>Checks variables. If several objects were selected, only the first is checked.</summary>
[TarvEditorHelp("Check Game Variables"), TarvNodeInfo("Variable", "Check")]
public class CheckGameVariableStep : BaseFormulaVariableCheckStep
{
    public VariableCondition condition = new();

    public override int Calculate(FormulaCall call) =>
        Choose(GetStores(call) is [var store, ..] && condition.CheckVariables(store));
}

[TarvEditorHelp("Game Variable Fork"), TarvNodeInfo("Variable", "Check")]
public class GameVariableForkStep : BaseFormulaVariableCheckStep
{
    public StringValue key = new();
    public CheckVariableNextNode[] condition = [new()];

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"Condition {index - 1}: {condition[index - 1].GetInfoText()}";

    public override int GetNextCount() => condition.Length + 1;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref condition[index - 1].next;

    public override int Calculate(FormulaCall call)
    {
        foreach (var store in GetStores(call))
        {
            var name = key.GetValue();
            foreach (var entry in condition)
                if (entry.Check(name, store))
                    return entry.next;
        }
        return next;
    }
}
