namespace TarvFramework;

/// <summary>Selects one member of a combatant's group.</summary>
public class GroupMemberSelection : BaseData
{
    public GroupMemberSelectionType type;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>
    /// The member's position in the group, starting at 0; used only if <see cref="type"/> is "Index". If the
    /// group is smaller, the first member is selected.
    /// </summary>
    public int index;

    /// <summary>
    /// The offset from the combatant to the selected member in the group's list, for example 1 for the next
    /// member; used only if <see cref="type"/> is "Offset".
    /// </summary>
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
