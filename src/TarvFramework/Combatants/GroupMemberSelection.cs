using System;

namespace TarvFramework;

/// <summary>Names one member of a combatant's group.</summary>
public class GroupMemberSelection : BaseData
{
    public GroupMemberSelectionType type;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    public int index;

    /// <summary>Counted from the combatant that asks.</summary>
    public int offset;

    public Combatant? GetGroupMember(Combatant combatant) => throw new NotImplementedException();

    public Combatant? GetBattleGroupMember(Combatant combatant) => throw new NotImplementedException();
}

public enum GroupMemberSelectionType { Combatant = 0, Leader = 1, Index = 2, Offset = 3 }
