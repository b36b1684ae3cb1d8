namespace TarvFramework;

// Each class is a branch of an event step: a condition, and the index of the step that follows if it is met. −1 ends the event.

public class CheckVariableNextNode : CheckVariableBase
{
    public int next = -1;
}

/// <summary>A branch that is taken if the step's random number lies between the minimum and the maximum, or equals one of them.</summary>
public class ChanceEventNextNode : BaseData
{
    public EventFloat minimum = new();
    public EventFloat maximum = new();
    public int next = -1;

    public bool Contains(float chance, BaseEvent baseEvent) =>
        minimum.GetValue(baseEvent) <= chance && chance <= maximum.GetValue(baseEvent);

    public override string GetInfoText() => $"{minimum.GetInfoText()} - {maximum.GetInfoText()}";
}

public class InputKeyNextNode : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int inputKeyID;
    public int next = -1;
}

public class EquipmentConditionNextNode : BaseData
{
    public int next = -1;

    /// <summary>What the combatant must wear on the equipment part that the step checks: a weapon, armour, or nothing ("None").</summary>
    public EquipSet equip;

    /// <summary>The weapon or armour that the combatant must wear; −1 for any.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(equip))] public int id;

    public override string GetInfoText() => equip switch
    {
        EquipSet.Weapon => $"{Tarv.Weapons.GetName(id)} (Weapon)",
        EquipSet.Armor => $"{Tarv.Armors.GetName(id)} (Armor)",
        _ => "Unequipped",
    };
}

public class StatusRequirementNextNode : StatusRequirement
{
    public int next = -1;
}

public class CheckQuestStatusNextNode : CheckQuestStatus
{
    public int next = -1;
}

public class CheckQuestTaskStatusNextNode : CheckQuestTaskStatus
{
    public int next = -1;
}
