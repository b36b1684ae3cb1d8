using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Finds the combatants that a step changes.</summary>
internal static class EventCombatants
{
    /// <summary>
    /// Returns the selected combatants in a new list. If <paramref name="wholeGroup"/> is true, returns all members of their groups
    /// instead. If <paramref name="onlyBattle"/> is true as well, returns only the members of their battle groups. If several of the
    /// selected combatants share a group, its members are listed several times.
    /// </summary>
    public static List<Combatant> GetAffected(this EventObjectSetting who, BaseEvent baseEvent, bool wholeGroup = false, bool onlyBattle = false)
    {
        List<Combatant> affected = [];
        foreach (var combatant in who.GetCombatant(baseEvent))
            affected.AddRange(Of(combatant, wholeGroup, onlyBattle));
        return affected;
    }

    public static List<Combatant> Of(Combatant combatant, bool wholeGroup, bool onlyBattle) =>
        !wholeGroup ? [combatant] : onlyBattle ? combatant.Group.GetBattle() : combatant.Group.GetGroup();
}

/// <summary>Base class of the steps that change combatants, or everybody in the combatants' groups.</summary>
public abstract class ChangeCombatantsStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>Whether to change everybody in each combatant's group, not only the combatant.</summary>
    [TarvEditorHelp("Whole Group")] public bool wholeGroup;

    /// <summary>Whether to include only members of the battle group; used only if <see cref="wholeGroup"/> is true.</summary>
    [TarvEditorHelp("Only Battle Group")] public bool onlyBattle;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetAffected(baseEvent, wholeGroup, onlyBattle))
            Change(baseEvent, combatant);
    }

    protected abstract void Change(BaseEvent baseEvent, Combatant combatant);
}

[TarvEditorHelp("Change Status Value"), TarvNodeInfo("Combatant/Status")]
public class ChangeStatusValueStep : ChangeCombatantsStep
{
    [TarvEditorInfo(TarvDataType.StatusValue), OldName("id2")] public int statusValueID;

    /// <summary>
    /// Whether to set the status value directly to <see cref="value"/>. No message is shown then, barriers absorb nothing, and
    /// <see cref="op"/> and <see cref="setIn"/> have no effect.
    /// </summary>
    public bool init;

    /// <summary>Whether a loss ignores barriers, which are other status values that would absorb a part of the loss.</summary>
    public bool ignoreBarrier;
    public bool notify;

    /// <summary>Whether the notification of the change looks like that of a critical hit.</summary>
    public bool notifyCritical;
    public bool console;

    /// <summary>The unit of <see cref="value"/>: percent of the status value's maximum, or points.</summary>
    public ValueSetter setIn = ValueSetter.Value;
    public SimpleOperator op;
    public EventInteger value = new();

    public override string GetNodeDetails() => $"{Tarv.StatusValues.GetName(statusValueID)} {op} {value}";

    /// <summary>Changes the combatant's status value. Only the combatant's next tick checks whether this causes death or a new level.</summary>
    protected override void Change(BaseEvent baseEvent, Combatant combatant)
    {
        var amount = value.GetValue(baseEvent);
        var changed = combatant.Status[statusValueID];
        if (!init && setIn == ValueSetter.Percent)
            amount = (int)((float)amount * changed.GetMaxValue() / 100);
        if (init)
            changed.InitValue(amount);
        else if (op == SimpleOperator.Set)
        {
            // At each reset, normal status values are calculated from their base values. So the base value has to change too.
            if (changed.IsNormal())
                changed.SetBaseValue(amount);
            changed.SetValue(amount, notifyCritical, ignoreBarrier: ignoreBarrier, showNotification: notify, showConsole: console);
        }
        else
        {
            if (op == SimpleOperator.Sub)
                amount = -amount;
            if (changed.IsNormal())
                changed.AddBaseValue(amount);
            changed.AddValue(amount, notifyCritical, ignoreBarrier: ignoreBarrier, showNotification: notify, showConsole: console);
        }
        combatant.MarkStatusBoundsCheck();
    }
}

[TarvEditorHelp("Change Status Effect"), TarvNodeInfo("Combatant/Status")]
public class ChangeStatusEffectStep : ChangeCombatantsStep
{
    public StatusEffectCast[] effect = [new()];

    protected override void Change(BaseEvent baseEvent, Combatant combatant)
    {
        foreach (var cast in effect)
            cast.ChangeEffect(combatant, combatant, false, null);
    }
}

[TarvEditorHelp("Revive"), TarvNodeInfo("Combatant/Status")]
public class ReviveStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    /// <summary>Whether to revive each combatant's whole group, not only the combatant.</summary>
    [TarvEditorHelp("Whole Group")] public bool wholeGroup;

    /// <summary>Whether to include only members of the battle group; used only if <see cref="wholeGroup"/> is true.</summary>
    [TarvEditorHelp("Only Battle Group")] public bool onlyBattle;

    public override string GetNodeDetails() => $"{useObject}{If(wholeGroup, onlyBattle ? " (Battle Group)" : " (Group)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in useObject.GetAffected(baseEvent, wholeGroup, onlyBattle))
        {
            combatant.Dead = false;
            combatant.MarkResetStatus();
        }
    }
}

[TarvEditorHelp("Level Up"), TarvNodeInfo("Combatant/Status")]
public class LevelUpStep : ChangeCombatantsStep
{
    /// <summary>Whether to raise the level of the combatants' classes, instead of their own.</summary>
    [TarvEditorHelp("Class Level Up")] public bool doClass;

    protected override void Change(BaseEvent baseEvent, Combatant combatant)
    {
        if (doClass)
            combatant.ForceClassLevelUp();
        else
            combatant.ForceLevelUp();
    }
}

/// <summary>Resets combatants to a certain level, as if they had just been created.</summary>
[TarvEditorHelp("Initialize to Level"), TarvNodeInfo("Combatant/Status")]
public class InitializeToLevelStep : ChangeCombatantsStep
{
    /// <summary>Whether the combatants also get the items and the money from their definition, in addition to what they have.</summary>
    public bool useStartInventory = true;
    public bool useStartEquipment = true;
    public bool useInitEvent = true;
    public LevelInitSettings level = new();
    public LevelInitSettings classLevel = new();

    protected override void Change(BaseEvent baseEvent, Combatant combatant)
    {
        combatant.Equipment.UnequipAll(combatant.Inventory);
        combatant.Init(level.GetLevel(combatant), classLevel.GetClassLevel(combatant), combatant.ClassID,
            useStartInventory, useStartEquipment, useInitEvent);
    }
}

[TarvEditorHelp("Reset Combatant Status"), TarvNodeInfo("Combatant/Status")]
public class ResetCombatantStatusStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    /// <summary>Whether to calculate the combatants' bonuses again immediately. Otherwise that happens in their next tick.</summary>
    [TarvEditorHelp("Immediate Recalculation")] public bool immediately;

    public override string GetNodeDetails() => $"{useObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in useObject.GetAffected(baseEvent))
            if (immediately)
                combatant.Status.ResetStatus(true);
            else
                combatant.MarkResetStatus();
    }
}

[TarvEditorHelp("Change Class"), TarvNodeInfo("Combatant/Status")]
public class ChangeClassStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public ClassChange change = new();

    public override string GetNodeDetails() => $"{usedObject}: {change}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetAffected(baseEvent))
            change.Change(combatant);
    }
}

/// <summary>
/// Fully restores status values that can be used up, such as health. Doesn't change status values whose
/// <see cref="StatusValueSetting.noRegeneration"/> is true.
/// </summary>
[TarvEditorHelp("Regenerate"), TarvNodeInfo("Combatant/Status")]
public class RegenerateStep : ChangeCombatantsStep
{
    /// <summary>Whether to also revive and restore dead combatants. Otherwise, they stay dead.</summary>
    public bool reviveDead;

    protected override void Change(BaseEvent baseEvent, Combatant combatant) => combatant.Status.Regenerate(reviveDead);
}

[TarvEditorHelp("Change Defence Attribute"), TarvNodeInfo("Combatant/Status")]
public class ChangeDefenceAttributeStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>
    /// The index of the sub-attribute that the combatants get for the attribute <see cref="id"/>, such as "Water" for "Element".
    /// </summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    public override string GetNodeDetails() =>
        $"{useObject}: {Tarv.DefenceAttributes.GetName(id)} = {Tarv.DefenceAttributes.GetName(id, id2)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in useObject.GetAffected(baseEvent))
        {
            combatant.Status.GetDefenceAttributeID(id).InitID(id2);
            combatant.MarkResetStatus();
        }
    }
}

[TarvEditorHelp("Status Fork"), TarvNodeInfo("Combatant/Status")]
public class StatusForkStep : ForkStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public StatusRequirementNextNode[] req = [new()];

    protected override int BranchCount => req.Length;

    protected override ref int Branch(int index) => ref req[index].next;

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"Requirement {index - 1}: ";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(Choose(baseEvent)?.next ?? next);

    /// <summary>
    /// Checks one combatant after the other. Returns the first branch whose requirement the combatant meets, or null if nobody meets any.
    /// </summary>
    private StatusRequirementNextNode? Choose(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (Array.Find(req, one => one.CheckRequirement(combatant)) is { } met)
                return met;
        return null;
    }
}

[TarvEditorHelp("Check Status"), TarvNodeInfo("Combatant/Status", "Check/Combatant")]
public class CheckStatusStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>Whether to check each combatant's whole group, not only the combatant.</summary>
    [TarvEditorHelp("Whole Group")] public bool wholeGroup;

    /// <summary>Whether to include only members of the battle group; used only if <see cref="wholeGroup"/> is true.</summary>
    [TarvEditorHelp("Only Battle Group")] public bool onlyBattle;

    /// <summary>
    /// Whether to store the objects of combatants who fail the check, so that later steps can use them as found objects.
    /// <see cref="foundObject"/> defines where they are stored.
    /// </summary>
    public bool storeCombatants;

    public FoundObjectSetting? foundObject;
    public Needed needed;
    public StatusRequirement[] req = [new()];

    public override bool ExecuteOnStop => true;

    protected override bool Check(BaseEvent baseEvent)
    {
        var tested = usedObject.GetCombatant(baseEvent);
        var failed = tested.FindAll(combatant => !Passes(combatant));
        if (storeCombatants && foundObject != null && !foundObject.IsClear(baseEvent))
            foundObject.Store([.. GetObjects(failed).Distinct()], baseEvent);
        return tested.Count > 0 && failed.Count == 0;
    }

    private bool Passes(Combatant combatant) =>
        EventCombatants.Of(combatant, wholeGroup, onlyBattle).TrueForAll(one => StatusRequirement.Check(one, req, needed));

    private static IEnumerable<WorldObject> GetObjects(List<Combatant> combatants)
    {
        foreach (var combatant in combatants)
            if (combatant.SpawnedObject.Alive() is { } thing)
                yield return thing;
    }
}
