namespace TarvFramework;

/// <summary>Names one member of a combatant's group.</summary>
public class GroupMemberSelection : BaseData
{
    public GroupMemberSelectionType type;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>The member's place in the group, counted from 0. Where the group has fewer, the first is meant.</summary>
    public int index;

    /// <summary>How many places after the combatant himself the member stands.</summary>
    public int offset;

    public Combatant? GetGroupMember(Combatant combatant) => type switch
    {
        GroupMemberSelectionType.Combatant => combatant.Group.Get(combatantID),
        GroupMemberSelectionType.Leader => combatant.Group.Leader,
        GroupMemberSelectionType.Index => combatant.Group.MemberAt(index),
        GroupMemberSelectionType.Offset => combatant.Group.GetOffset(combatant, offset, battleGroup: false),
        _ => null,
    };

    public Combatant? GetBattleGroupMember(Combatant combatant) => type switch
    {
        GroupMemberSelectionType.Combatant => combatant.Group.GetBattle(combatantID),
        GroupMemberSelectionType.Leader => combatant.Group.BattleLeader,
        GroupMemberSelectionType.Index => combatant.Group.BattleMemberAt(index),
        GroupMemberSelectionType.Offset => combatant.Group.GetOffset(combatant, offset, battleGroup: true),
        _ => null,
    };
}

public enum GroupMemberSelectionType { Combatant = 0, Leader = 1, Index = 2, Offset = 3 }
