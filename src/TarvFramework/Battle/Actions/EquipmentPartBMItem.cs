/*
 * Holds the data behind entries of the battle menu, in small classes that don't call each other.
 * Some derive from BaseData, the others are plain objects.
 */
using System;

namespace TarvFramework;

public class EquipmentPartBMItem : BaseData
{
    /// <summary>
    /// Starts at -1, so a new object doesn't point to part 0, as a new EquipmentBMItem does.
    /// </summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID = -1;
    public BattleMenuItem? parent;

    public bool CommandAvailable(Combatant owner) => throw new NotImplementedException();
}

public class EquipmentBMItem
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public EquipShortcut? equip;
}

public class AIBehaviourSlotBMItem : BaseData
{
    public int slotIndex = -1;
    public BattleMenuItem? parent;
}

public class AIBehaviourBMItem : BaseData
{
    /// <summary>
    /// Starts at 0, while the index in AIBehaviourSlotBMItem starts at -1.
    /// </summary>
    public int slotIndex;
}

public class AIRulesetSlotBMItem
{
    public AIRulesetShortcut? ruleset;
}

public class AIRulesetBMItem
{
    public AIRulesetShortcut? ruleset;
}

public class CommandBMItem
{
    public Combatant? combatant;
    public BattleMenuItem? parent;
}

public class ChangeMemberBMItem
{
    public Combatant? combatant;
}

public class AutoBMItem
{
    public bool wholeGroup;
}
