using System;

namespace TarvFramework;

public enum GroupSelectionType { ActivePlayerGroup = 0, PlayerGroupID = 1, Combatant = 2 }

/// <summary>Whose members a step looks at: the group that plays, another one of the player's, or a combatant's own.</summary>
public class EventGroupSelection : BaseData
{
    public GroupSelectionType origin;

    /// <summary>The player group's number, counted from 0. A group that doesn't exist is made, empty.</summary>
    public EventFloat? playerGroupID;

    /// <summary>The combatant whose group is taken.</summary>
    public EventObjectSetting? combatantObject;

    /// <summary>Always a group; one that belongs to nothing when the combatant is missing.</summary>
    public Group GetGroup(BaseEvent baseEvent) => origin switch
    {
        GroupSelectionType.ActivePlayerGroup => Tarv.Game.ActiveGroup,
        GroupSelectionType.PlayerGroupID => Tarv.Game.PlayerHandler.GetGroup(Math.Max(0, (int)(playerGroupID?.GetValue(baseEvent) ?? 0))),
        GroupSelectionType.Combatant when combatantObject?.GetFirstCombatant(baseEvent) is { } combatant => combatant.Group,
        _ => new(),
    };

    public override string GetInfoText() => origin switch
    {
        GroupSelectionType.ActivePlayerGroup => "ActivePlayerGroup",
        GroupSelectionType.PlayerGroupID => $"PlayerGroupID({playerGroupID?.GetInfoText()})",
        GroupSelectionType.Combatant => $"Combatant({combatantObject?.GetInfoText()})",
        _ => "",
    };
}
