using System.Collections.Generic;
using Halden;

namespace TarvFramework.AI.Steps;

/// <summary>
/// Base class of the steps that choose an action. If the acting combatant can't perform this action, the AI continues with the next step.
/// </summary>
public abstract class BaseAIActionStep : BaseAIStep
{
    /// <summary>Whether the action ends the phase of the user's faction.</summary>
    public bool endPhase;

    /// <summary>Whether the battle camera ignores the action.</summary>
    public bool blockBattleCamera;

    public override string GetNodeDetails() => If(endPhase, "Ends Phase");

    /// <summary>Returns the action from <see cref="Choose"/>, or null if the acting combatant can't perform it.</summary>
    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        currentStep = GetNext(0);
        if (Choose(ref currentStep, call) is not { } action || !Accepts(action, call) || call.User.Actions.IsEndless(action))
            return null;
        (action.endPhaseFlag, action.blockBattleCamera) = (endPhase, blockBattleCamera);
        return action;
    }

    /// <summary>Returns the chosen action, or null to make the AI continue with the next step.</summary>
    /// <param name="currentStep">The index of the step with which the AI continues. At first, this is the next step.
    /// Change it to continue with a different one.</param>
    protected abstract BaseAction? Choose(ref int currentStep, BattleAICall call);

    protected virtual bool Accepts(BaseAction action, BattleAICall call) =>
        !Tarv.Battle.IsActiveTime || call.User.Battle.UsedActionBar + action.ActionCost <= Tarv.BattleSystem.activeTime.maxTimebar;
}

/// <summary>Base class of steps that choose an action and its targets. Targets that earlier steps have found are preferred.</summary>
public abstract class BaseAITargetedActionStep : BaseAIActionStep
{
    /// <summary>
    /// Whether targets that earlier steps have found take priority over the choice of the combatant's AI
    /// rulesets. Otherwise the rulesets choose first.
    /// </summary>
    public bool forceFoundTargets;

    /// <summary>Whether to choose the action only if there is a target for it.</summary>
    public bool needTargets;

    protected override bool Accepts(BaseAction action, BattleAICall call)
    {
        if (!call.User.AI.CanUseAction(action))
            return false;
        // A shortcut slot can also contain a command, such as "Defend", for which no targets have to be chosen.
        if (action is not TargetedAction)
            return true;
        action.forceFoundTargets = forceFoundTargets;
        var isAimed = call.User.AI.SetActionTargets(action, GetPreferredTargets(call), call.Allies, call.Enemies);
        return (isAimed || !needTargets && !action.TargetNone()) && base.Accepts(action, call);
    }
}

/// <summary>Base class of the steps that always end the AI, even if they don't return an action.</summary>
public abstract class BaseAILastActionStep : BaseAIActionStep
{
    public override string GetNodeDetails() => $"Ends the AI{If(endPhase, ", Ends Phase")}";

    public override int GetNextCount() => 0;

    protected override bool Accepts(BaseAction action, BattleAICall call) => true;
}

[TarvEditorHelp("Attack"), TarvNodeInfo("Action")]
public class AttackStep : BaseAITargetedActionStep
{
    /// <summary>Whether the acting combatant performs the counter attack, instead of the base attack.</summary>
    public bool useCounter;

    public override string GetNodeDetails() => $"{(useCounter ? "Counter Attack" : "Base Attack")}{If(endPhase, ", Ends Phase")}";

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call)
    {
        var (user, abilities) = (call.User, call.User.Abilities);
        return user.Status.BlockAttack ? null
            : BaseAction.CreateAbility(user, useCounter ? abilities.GetCounterAttack() : abilities.GetCurrentBaseAttack(), -2);
    }
}

[TarvEditorHelp("Ability"), TarvNodeInfo("Action")]
public class AbilityStep : BaseAITargetedActionStep
{
    public bool useRandom;

    /// <summary>
    /// Whether the random ability has to belong to the type <see cref="typeID"/>; used only if <see cref="useRandom"/> is true.
    /// </summary>
    public bool limitType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int typeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int id;

    /// <summary>
    /// Whether to use the highest level of the ability that the acting combatant can use now, instead of <see cref="level"/>.
    /// </summary>
    public bool useHighest;
    public int level = 1;

    public override string GetNodeDetails() =>
        $"{(useRandom ? $"Random {If(limitType, Tarv.AbilityTypes.GetName(typeID))}" : Tarv.Abilities.GetName(id))}{If(endPhase, ", Ends Phase")}";

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call)
    {
        var abilities = call.User.Abilities;
        var ability = !useRandom ? abilities.Get(id) : Draw(limitType
            ? abilities.GetByType(typeID, UseableIn.Battle, IncludeCheckType.Yes, checkParent: true)
            : abilities.GetAbilities(UseableIn.Battle, IncludeCheckType.Yes));
        return BaseAction.CreateAbility(call.User, ability, useHighest ? -1 : level);
    }

    internal static T? Draw<T>(List<T> list) where T : class => list.Count > 0 ? list[Chance.Int(0, list.Count)] : null;
}

[TarvEditorHelp("Class Ability"), TarvNodeInfo("Action")]
public class ClassAbilityStep : BaseAITargetedActionStep
{
    public override string GetNodeDetails() => $"Class Ability{If(endPhase, ", Ends Phase")}";

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) =>
        BaseAction.CreateAbility(call.User, call.User.Abilities.GetClassAbility(), -1);
}

[TarvEditorHelp("Item"), TarvNodeInfo("Action")]
public class ItemStep : BaseAITargetedActionStep
{
    public bool useRandom;

    /// <summary>
    /// Whether the random item has to belong to the type <see cref="typeID"/>; used only if <see cref="useRandom"/> is true.
    /// </summary>
    public bool limitType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    [TarvEditorInfo(TarvDataType.Item)] public int id;

    /// <summary>
    /// Whether the acting combatant can use the item <see cref="id"/> only if they own it. Not used if <see cref="useRandom"/> is true.
    /// </summary>
    public bool inInventory;

    public override string GetNodeDetails() =>
        $"{(useRandom ? $"Random {If(limitType, Tarv.ItemTypes.GetName(typeID))}" : Tarv.Items.GetName(id))}{If(endPhase, ", Ends Phase")}";

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call)
    {
        var inventory = call.User.Inventory;
        var item = useRandom ? AbilityStep.Draw(limitType
                ? inventory.Items.GetUseableItemsByType(typeID, UseableIn.Battle, checkParent: true)
                : inventory.Items.GetUseableItems(UseableIn.Battle))
            : inInventory ? inventory.GetItem(id) as ItemShortcut : new(id, 1);
        return item?.CanUse(call.User, checkTime: true, checkUseCosts: true) == true ? new ItemAction(call.User, item) : null;
    }
}

[TarvEditorHelp("Defend"), TarvNodeInfo("Action")]
public class DefendStep : BaseAIActionStep
{
    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) =>
        call.User.Status.BlockDefend ? null : new DefendAction(call.User);
}

[TarvEditorHelp("Escape"), TarvNodeInfo("Action")]
public class EscapeStep : BaseAIActionStep
{
    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) =>
        call.User.Status.BlockEscape ? null : new EscapeAction(call.User);
}

[TarvEditorHelp("Death"), TarvNodeInfo("Action")]
public class DeathStep : BaseAILastActionStep
{
    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) => new DeathAction(call.User, natural: false);
}

[TarvEditorHelp("None"), TarvNodeInfo("Action")]
public class NoneStep : BaseAILastActionStep
{
    /// <summary>Whether to show no text and play no event when the acting combatant does nothing.</summary>
    public bool isSilent;

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) => new NoneAction(call.User, isSilent);
}

[TarvEditorHelp("Change Member"), TarvNodeInfo("Action")]
public class ChangeMemberStep : BaseAILastActionStep
{
    /// <summary>
    /// Which group member takes the place of the acting combatant: an index, from 0, among the members who aren't fighting. If the
    /// index is too high, the first of these members is chosen.
    /// </summary>
    public int memberIndex;

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call) =>
        call.User.Group.NonBattleMemberAt(memberIndex) is { } newcomer ? new ChangeMemberAction(call.User, newcomer) : null;
}

[TarvEditorHelp("Grid Move"), TarvNodeInfo("Action")]
public class GridMoveStep : BaseAIActionStep
{
    [OldInlineIf("stopDistance")] public GridMoveSettings gridMove = new();

    /// <summary>
    /// The index of the next step if the acting combatant already stands near enough to a target,
    /// or can't pay for the move; −1 to end the AI.
    /// </summary>
    public int nextReachable = -1;

    public override string GetNodeDetails() => $"{gridMove}{If(endPhase, ", Ends Phase")}";

    public override string GetNextName(int index) => index switch { 0 => "Next", 1 => "Reachable", _ => "" };

    public override int GetNextCount() => 2;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref nextReachable;

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call)
    {
        if (gridMove.GetMoveAction(call.User, GetPreferredTargets(call), call.Allies, call.Enemies, out var action, null))
            currentStep = nextReachable;
        return action;
    }
}

[TarvEditorHelp("Shortcut Slot"), TarvNodeInfo("Action")]
public class ShortcutSlotStep : BaseAITargetedActionStep
{
    public ShortcutSlot slot = new();

    public override string GetNodeDetails() => $"{slot}{If(endPhase, ", Ends Phase")}";

    protected override BaseAction? Choose(ref int currentStep, BattleAICall call)
    {
        var (user, status) = (call.User, call.User.Status);
        var shortcut = slot.TakeShortcut(user, out var owner);
        if (owner != user)
            return null;
        switch (shortcut)
        {
            case AbilityShortcut ability when !(ability.Type == AbilityActionType.Ability ? status.BlockAbilities : status.BlockAttack):
                // −2 keeps the ability's current level. TakeShortcut has already set it to the level that the slot stores.
                return BaseAction.CreateAbility(user, ability, -2);
            case ItemShortcut item when !status.BlockItems:
                return new ItemAction(user, item);
            case DefendShortcut when !status.BlockDefend:
                return new DefendAction(user);
            case EscapeShortcut when !status.BlockEscape:
                return new EscapeAction(user);
            case NoneShortcut:
                return new NoneAction(user);
            case GridMoveShortcut { GridMove: var move }:
                return move.GetMoveAction(user, GetPreferredTargets(call), call.Allies, call.Enemies, out var action, null) ? action : null;
            case GridOrientationShortcut orientation:
                orientation.Use(user, GetPreferredTargets(call), useAction: false);
                return null;
            default:
                return null;
        }
    }
}
