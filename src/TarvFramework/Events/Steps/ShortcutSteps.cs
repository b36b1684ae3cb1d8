using System;

namespace TarvFramework.Events.Steps;

public enum ShortcutListChange { Next = 0, Previous = 1, DefinedIndex = 2 }

[TarvEditorHelp("Change Shortcut List"), TarvNodeInfo("Combatant/Shortcut")]
public class ChangeShortcutListStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool isGroupShortcut;
    public ShortcutListChange change;
    public EventFloat? index;
    public bool loop;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Arrange Shortcuts"), TarvNodeInfo("Combatant/Shortcut")]
public class AutoArrangeShortcutsStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool groupShortcuts;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Shortcut"), TarvNodeInfo("Combatant/Shortcut")]
public class ChangeShortcutStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public ShortcutSlotAssignment[] shortcut = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Shortcut"), TarvNodeInfo("Combatant/Shortcut", "Check/Combatant")]
public class CheckShortcutStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    public ShortcutSlotAssignment shortcut = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class AddActionComboStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class RemoveActionComboStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class HasActionComboStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;
    public Needed needed;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Reset Action Combos"), TarvNodeInfo("Combatant/Action Combo")]
public class ResetActionCombosStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
