/*
 * Pairs conditions with the branches of an event: each class holds one condition, either inherited
 * from its base class or kept in its own fields, together with next, which is −1 until it is set.
 */
using System;

namespace TarvFramework;

public class CheckVariableNextNode : CheckVariableBase
{
    public int next = -1;
}

public class ChanceEventNextNode : BaseData
{
    public EventFloat minimum = new();
    public EventFloat maximum = new();
    public int next = -1;

    public bool Contains(float chance, BaseEvent baseEvent) => throw new NotImplementedException();
}

public class InputKeyNextNode : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int inputKeyID;
    public int next = -1;
}

public class EquipmentConditionNextNode : BaseData
{
    public int next = -1;
    public EquipSet equip;
    public int id; // TODO which kind of data?

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>
/// Inherits its condition from StatusRequirement, which dialogue choices also use, so a change to
/// that base class affects both.
/// </summary>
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
