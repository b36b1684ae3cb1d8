using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that damage or repair equipment. If several combatants share a piece, the step changes it only once.
/// </summary>
public abstract class DurabilityChangeStep : BaseEventStep
{
    /// <summary>Whether to restore the full durability. <see cref="value"/> has no effect then.</summary>
    public bool reset;
    public EventFloat value = new();
    public SimpleOperator op;

    /// <summary>
    /// The combatants whose equipment changes. If the step changes selected equipment, the first of these combatants counts as its
    /// owner. Without any combatant, nothing changes.
    /// </summary>
    public EventObjectSetting usedObject = new();

    protected string Changes => reset ? "Reset" : $"{op} {value}";

    protected void Change(BaseEvent baseEvent, Func<Combatant, List<EquipShortcut>> find)
    {
        var amount = reset ? 0 : value.GetValue(baseEvent);
        HashSet<EquipShortcut> changed = [];
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            foreach (var piece in find(combatant))
                if (!changed.Add(piece))
                    continue;
                else if (reset)
                    piece.ResetDurability(combatant);
                else
                    piece.ChangeDurability(combatant, amount, op);
    }
}

/// <summary>Base class of the steps that check the durability of equipment. They ignore pieces that never wear out.</summary>
public abstract class DurabilityCheckStep : BaseEventCheckStep
{
    /// <summary>Whether all pieces must pass the check, or only one.</summary>
    public Needed needed = Needed.One;

    public VariableValueCheck check;
    public EventFloat value = new();
    public EventFloat? value2;

    protected Predicate<List<EquipShortcut>> Prepare(BaseEvent baseEvent)
    {
        var limit = value.GetValue(baseEvent);
        var limit2 = value2?.GetValue(baseEvent) ?? 0;
        return pieces => needed.AnyOrAll(
            pieces.Where(Wears).Select(piece => ValueHelper.CheckVariableValue(piece.Durability, limit, limit2, check)));
    }

    protected static bool Wears(EquipShortcut piece) => piece.Durability != -1;
}

[TarvEditorHelp("Change Equip Durability"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipDurabilityStep : DurabilityChangeStep
{
    public bool allParts;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override string GetNodeDetails() => $"{usedObject}: {(allParts ? "All Parts" : Tarv.EquipmentParts.GetName(partID))} {Changes}";

    protected override void Run(BaseEvent baseEvent) =>
        Change(baseEvent, combatant => allParts ? combatant.Equipment.GetWorn(-1) : combatant.Equipment.GetWorn(partID, -1) is { } piece ? [piece] : []);
}

[TarvEditorHelp("Change Inventory Durability"), TarvNodeInfo("Combatant/Equipment", "Combatant/Inventory")]
public class ChangeInventoryDurabilityStep : DurabilityChangeStep
{
    public bool weapons = true;
    public bool armors = true;

    /// <summary>Whether to change what is worn on all equipment parts, instead of only on <see cref="partID"/>.</summary>
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override string GetNodeDetails() => $"{usedObject}: {(anyPart ? "Any Part" : Tarv.EquipmentParts.GetName(partID))} {Changes}";

    protected override void Run(BaseEvent baseEvent) =>
        Change(baseEvent, combatant => combatant.Inventory.GetEquipmentByPart(anyPart ? -1 : partID, weapons, armors));
}

[TarvEditorHelp("Change Selected Durability"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeSelectedDurabilityStep : DurabilityChangeStep
{
    public StringValue selectedKey = new();

    public override string GetNodeDetails() => $"{selectedKey}: {Changes}";

    protected override void Run(BaseEvent baseEvent)
    {
        var pieces = SelectedDataHelper.GetEquipment(baseEvent.SelectedData.Get(selectedKey.GetValue()));
        Change(baseEvent, _ => pieces);
    }
}

[TarvEditorHelp("Check Equip Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckEquipDurabilityStep : DurabilityCheckStep
{
    public bool allParts;

    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public EventObjectSetting usedObject = new();

    /// <summary>Whether all combatants must pass the check, or only one.</summary>
    public Needed neededCom = Needed.One;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(allParts ? "All Parts" : Tarv.EquipmentParts.GetName(partID))} {Comparison(check, value, value2, " - ")}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var passes = Prepare(baseEvent);
        var worn = usedObject.GetCombatant(baseEvent)
            .Select(combatant => allParts ? combatant.Equipment.GetWorn(-1) : combatant.Equipment.GetWorn(partID, -1) is { } piece ? [piece] : []);
        // If only one part is checked, this leaves out combatants who wear nothing there, or whose piece never wears out.
        return neededCom.Passes(worn.Where(pieces => allParts || pieces.Exists(Wears)).Select(pieces => passes(pieces)));
    }
}

[TarvEditorHelp("Check Inventory Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckInventoryDurabilityStep : DurabilityCheckStep
{
    public bool weapons = true;
    public bool armors = true;

    /// <summary>Whether to check what is worn on all equipment parts, instead of only on <see cref="partID"/>.</summary>
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public EventObjectSetting usedObject = new();

    /// <summary>Whether all combatants must pass the check, or only one.</summary>
    public Needed neededCom = Needed.One;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(anyPart ? "Any Part" : Tarv.EquipmentParts.GetName(partID))} {Comparison(check, value, value2, " - ")}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var passes = Prepare(baseEvent);
        return neededCom.Passes(usedObject.GetCombatant(baseEvent).Select(combatant =>
            passes(combatant.Inventory.GetEquipmentByPart(anyPart ? -1 : partID, weapons, armors))));
    }
}

[TarvEditorHelp("Check Selected Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckSelectedDurabilityStep : DurabilityCheckStep
{
    public StringValue selectedKey = new();

    public override string GetNodeDetails() => $"{selectedKey}: {Comparison(check, value, value2, " - ")}";

    protected override bool Check(BaseEvent baseEvent) =>
        Prepare(baseEvent)(SelectedDataHelper.GetEquipment(baseEvent.SelectedData.Get(selectedKey.GetValue())));
}
