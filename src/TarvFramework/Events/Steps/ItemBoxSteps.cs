using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Item Box"), TarvNodeInfo("Game/Scene", "Combatant/Inventory", "Game Object/Component")]
public class AddToItemBoxStep : BaseEventStep
{
    /// <summary>
    /// Whether to add the things to all item boxes in the scenes visited so far, instead of only to the box <see cref="name"/>.
    /// </summary>
    public bool all;

    /// <summary>The ID of the item box, which is set in <see cref="ItemCollector.boxID"/>.</summary>
    public StringValue name = new();

    /// <summary>
    /// Whether new things are stacked by the rules of an inventory: equal items are merged into one stack, and items that can't be stacked
    /// are added one by one. If this is false, each entry of <see cref="item"/> becomes a separate stack.
    /// </summary>
    public bool useAddType;

    [TarvEditorArray] public ItemGain[] item = [new()];

    public override string GetNodeDetails() => all ? "All" : $"{name}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.Scene.AddToItemBox(all ? "" : name.GetValue(), item, useAddType);
}

[TarvEditorHelp("Change Item Box ID"), TarvNodeInfo("Game/Scene", "Combatant/Inventory", "Game Object/Component")]
public class ChangeItemBoxIDStep : BaseEventStep
{
    /// <summary>The new ID of the item box. Item boxes with the same ID share their content.</summary>
    public StringValue boxID = new();
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}: {boxID}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var thing in onObject.GetObject(baseEvent))
            if (thing.Alive()?.Get<ItemCollector>() is { collectionType: CollectionType.Box } box)
                box.boxID = boxID.GetValue();
    }
}

[TarvEditorHelp("Remove Item Box Data"), TarvNodeInfo("Game/Scene", "Combatant/Inventory", "Game Object/Component")]
public class RemoveItemBoxDataStep : BaseEventStep
{
    /// <summary>Whether to change all item boxes in the scenes visited so far, instead of only the box <see cref="name"/>.</summary>
    public bool all;

    /// <summary>The ID of the item box, which is set in <see cref="ItemCollector.boxID"/>.</summary>
    public StringValue name = new();

    /// <summary>
    /// Whether to empty the item box. Otherwise it gets its original content again when it next opens. Has no effect on
    /// a box whose scene hasn't been visited yet.
    /// </summary>
    public bool empty;

    public override string GetNodeDetails() => $"{(all ? "All" : name)}{If(empty, " (empty)")}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.Scene.ClearBox(all ? "" : name.GetValue(), empty);
}

/// <summary>Checks how many stacks of things are in an item box. A box whose scene hasn't been visited yet counts as empty.</summary>
[TarvEditorHelp("Check Item Box"), TarvNodeInfo("Combatant/Inventory", "Check/Inventory")]
public class CheckItemBoxStep : CompareStep
{
    /// <summary>The ID of the item box, which is set in <see cref="ItemCollector.boxID"/>.</summary>
    public StringValue name = new();

    public override string GetNodeDetails() => $"{name} {Comparison(check, checkValue, checkValue2)}";

    protected override float? GetNumber(BaseEvent baseEvent) => Tarv.Game.Scene.GetItemBoxQuantity(name.GetValue());
}

[TarvEditorHelp("Start Item Collector"), TarvNodeInfo("Combatant/Inventory", "Game Object/Component")]
public class StartItemCollectorStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var thing in onObject.GetObject(baseEvent))
            if (thing.IsAlive() && thing.InChildren<ItemCollector>() is { } collector)
            {
                baseEvent.SetNextStep(next);
                collector.StartEvent(baseEvent);
                return;
            }
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Close Item Collection"), TarvNodeInfo("Combatant/Inventory", "UI/Dialogue")]
public class CloseItemCollectionStep : BaseEventStep
{
    /// <summary>Whether to close the dialogue of an item box, instead of the one for a single item.</summary>
    public bool itemBox;

    /// <summary>
    /// Whether the player takes the offered item. Otherwise the player refuses it, if the dialogue allows
    /// that. Used only if <see cref="itemBox"/> is false.
    /// </summary>
    public bool accept;

    public override string GetNodeDetails() => itemBox ? "Item Box" : accept ? "Accept Item Collection" : "Cancel Item Collection";

    protected override void Run(BaseEvent baseEvent)
    {
        if (itemBox)
            Tarv.InventorySettings.itemBoxCollection.Close();
        else
            Tarv.InventorySettings.itemCollection.Close(accept);
    }
}
