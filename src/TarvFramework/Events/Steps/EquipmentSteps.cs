using System;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

internal static class EquipmentSteps
{
    /// <summary>
    /// Returns whether the combatant wears a certain weapon or piece of armour on an equipment part, such as the left hand.
    /// </summary>
    /// <param name="blocking">Whether a blocked part counts as if the equipment that blocks it were worn there.</param>
    /// <param name="kind">The kind of equipment that must be worn on the part: a weapon or a piece of armour.
    /// <see cref="EquipSet.None"/> means that the part must be empty.</param>
    /// <param name="id">The ID of the required weapon or armour; −1 for any weapon or any armour.</param>
    public static bool Holds(Combatant combatant, int partID, bool blocking, EquipSet kind, int id)
    {
        var slot = combatant.Equipment[partID];
        if (slot.IsLinked || blocking && slot.IsBlocked)
            slot = combatant.Equipment[slot.GetRealPartID(partID)];
        return kind == EquipSet.None ? !slot.Equipped : slot.Equipment is { } piece && piece.Type == kind && (id == -1 || piece.ID == id);
    }
}

[TarvEditorHelp("Change Equipment"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipmentStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether to take off all equipment and put it into the inventory; used only if <see cref="useSelectedData"/> is false.
    /// </summary>
    public bool all;

    /// <summary>The equipment part to change. For a piece of equipment that fills several parts, this can be any of them.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>
    /// Whether the first combatant puts on the equipment that is stored under <see cref="selectedKey"/>. Otherwise all
    /// combatants put on the equipment <see cref="equipID"/>.
    /// </summary>
    public bool useSelectedData;
    public StringValue? selectedKey;

    /// <summary>The kind of equipment to put on. "None" takes off what is worn on the equipment part.</summary>
    public EquipSet equip;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(equip)), OldName("id3")] public int equipID;

    /// <summary>The level of the weapon or armour, counted from 1.</summary>
    public int lvl = 1;

    /// <summary>
    /// Whether to take the equipment from the inventory. If it isn't there, nothing changes. False to
    /// put it on even if the combatant doesn't own it.
    /// </summary>
    public bool fromInventory;

    /// <summary>
    /// Whether the old piece returns to the inventory, instead of being lost. If the new piece doesn't come
    /// from the inventory, the old one is always lost.
    /// </summary>
    public bool keepEquipment = true;

    public override string GetNodeDetails() => $"{usedObject}: {(all ? "Unequip all" : Tarv.EquipmentParts.GetName(partID))}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!useSelectedData)
            foreach (var combatant in usedObject.GetCombatant(baseEvent))
                Change(combatant);
        else if (SelectedDataHelper.GetFirstEquipment(baseEvent.SelectedData.Get(selectedKey?.GetValue() ?? "")) is { } piece
            && usedObject.GetFirstCombatant(baseEvent) is { } wearer)
            Change(wearer, piece);
    }

    private void Change(Combatant wearer, EquipShortcut piece)
    {
        var source = fromInventory ? wearer.Inventory : null;
        var owners = Tarv.Game.PlayerHandler.GetEverybody().Union(wearer.Group.GetEverybody());
        // If the piece stays in an inventory or on somebody else, the wearer gets a copy. Otherwise, the same piece could be sold again
        // and again. A piece that an event has just created is worn itself, so that later steps can change it.
        var isKept = piece.IsWorn && !piece.IsWornBy(wearer)
            || owners.Any(owner => owner.Inventory != source && owner.Inventory.GetContent().Contains(piece));
        wearer.Equipment.Equip(partID, isKept ? (EquipShortcut)piece.GetCopy(1) : piece, source, keepEquipment);
    }

    private void Change(Combatant combatant)
    {
        var (worn, inventory) = (combatant.Equipment, combatant.Inventory);
        if (all)
            worn.UnequipAll(inventory);
        else if (equip == EquipSet.None)
            worn.Unequip(partID, keepEquipment ? inventory : null, reset: true);
        else if (!fromInventory)
            worn.Equip(partID, new(equip, equipID, lvl, 1), null, keepEquipment);
        else if ((equip == EquipSet.Weapon ? inventory.Weapons : inventory.Armors).GetEquipment(equipID, lvl) is { } piece)
            worn.Equip(partID, piece, inventory, keepEquipment);
    }
}

/// <summary>Adds an equipment part to combatants, or removes it.</summary>
[TarvEditorHelp("Change Equipment Part"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipmentPartStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;
    public SimpleChangeType change;

    public override string GetNodeDetails() => $"{change} {Tarv.EquipmentParts.GetName(partID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (change == SimpleChangeType.Add)
                combatant.Equipment.AddEquipmentPart(partID);
            else
                combatant.Equipment.RemoveEquipmentPart(partID);
    }
}

[TarvEditorHelp("Change Blocked Part"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeBlockedPartStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>"Add" blocks the equipment part, "Remove" unblocks it. Nothing can be worn on a blocked part.</summary>
    public SimpleChangeType change;

    public override string GetNodeDetails() => $"{change} {Tarv.EquipmentParts.GetName(partID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (change == SimpleChangeType.Add)
                combatant.Equipment.AddBlockedEquipmentPart(partID);
            else
                combatant.Equipment.RemoveBlockedEquipmentPart(partID);
    }
}

/// <summary>Hides what combatants wear on an equipment part, or shows it again.</summary>
[TarvEditorHelp("Change Blocked Viewer"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeBlockedViewerStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>"Add" hides what is worn on the equipment part, "Remove" shows it again.</summary>
    public SimpleChangeType change;

    public override string GetNodeDetails() => $"{change} {Tarv.EquipmentParts.GetName(partID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (change == SimpleChangeType.Add)
                combatant.Equipment.AddBlockedViewer(partID);
            else
                combatant.Equipment.RemoveBlockedViewer(partID);
    }
}

/// <summary>Locks or unlocks equipment parts. While a part is locked, nobody can change what is worn there.</summary>
[TarvEditorHelp("Lock Equipment Part"), TarvNodeInfo("Combatant/Equipment")]
public class LockEquipmentPartStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public bool all;
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>Whether to lock the part, so that its equipment can't be changed; false to unlock it.</summary>
    public bool lockPart = true;

    public override string GetNodeDetails() => all ? "All" : Tarv.EquipmentParts.GetName(partID);

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (all)
                combatant.Equipment.LockAll(lockPart);
            else
                combatant.Equipment.Lock(partID, lockPart);
    }
}

/// <summary>
/// Tells the equipment viewers on scene objects whose equipment to show: that of the combatant to whom the object
/// belongs. Viewers that already have a combatant don't change.
/// </summary>
[TarvEditorHelp("Equipment Viewer Combatant"), TarvNodeInfo("Combatant/Equipment")]
public class EquipmentViewerCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var thing in usedObject.GetObject(baseEvent))
            if (thing.IsAlive())
                foreach (var viewer in thing.AllInChildren<EquipmentViewer>())
                    if (viewer.Enabled)
                        viewer.FindCombatant();
    }
}

[TarvEditorHelp("Equipment Fork"), TarvNodeInfo("Combatant/Equipment")]
public class EquipmentForkStep : ForkStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>Whether a blocked part counts as if the equipment that blocks it were worn there.</summary>
    public bool checkBlockingPart;
    public EquipmentConditionNextNode[] condition = [new()];

    public override string GetNodeDetails() => Tarv.EquipmentParts.GetName(partID);

    protected override int BranchCount => condition.Length;

    protected override ref int Branch(int index) => ref condition[index].next;

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"Condition {index - 1}: {condition[index - 1].GetInfoText()}";

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (Array.Find(condition, one => EquipmentSteps.Holds(combatant, partID, checkBlockingPart, one.equip, one.id)) is { } met)
            {
                baseEvent.StepFinished(met.next);
                return;
            }
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Check Equipment"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckEquipmentStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    /// <summary>Whether a blocked part counts as if the equipment that blocks it were worn there.</summary>
    public bool checkBlockingPart;

    /// <summary>The kind of equipment that must be worn on the part; "None" if the part must be empty.</summary>
    public EquipSet equip;

    /// <summary>
    /// Whether the check accepts any weapon or any armour on the part, depending on <see cref="equip"/>. Otherwise
    /// it accepts only the equipment <see cref="equipID"/>.
    /// </summary>
    public bool checkPart;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(equip)), OldName("id3")] public int equipID;

    public override string GetNodeDetails() => Tarv.EquipmentParts.GetName(partID);

    protected override bool Check(BaseEvent baseEvent) =>
        usedObject.GetCombatant(baseEvent).Exists(combatant => EquipmentSteps.Holds(combatant, partID, checkBlockingPart, equip, checkPart ? -1 : equipID));
}

/// <summary>Checks whether at least one of the combatants can use the equipment part.</summary>
[TarvEditorHelp("Check Part Available"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckPartAvailableStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    public override string GetNodeDetails() => Tarv.EquipmentParts.GetName(partID);

    protected override bool Check(BaseEvent baseEvent) =>
        usedObject.GetCombatant(baseEvent).Exists(combatant => combatant.Equipment[partID].Available);
}

[TarvEditorHelp("Check Part Locked"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckPartLockedStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart), OldName("id2")] public int partID;

    public override string GetNodeDetails() => Tarv.EquipmentParts.GetName(partID);

    protected override bool Check(BaseEvent baseEvent) => usedObject.GetCombatant(baseEvent).Exists(combatant => combatant.Equipment[partID].Locked);
}
