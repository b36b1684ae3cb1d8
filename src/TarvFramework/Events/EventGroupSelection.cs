using System;

namespace TarvFramework;

public enum GroupSelectionType { ActivePlayerGroup = 0, PlayerGroupID = 1, Combatant = 2 }

/// <summary>The group that a step works with: the active player group, another player group or a combatant's own group.</summary>
public class EventGroupSelection : BaseData
{
    public GroupSelectionType origin;

    /// <summary>The player group's number, counted from 0. If the group doesn't exist, an empty one is created.</summary>
    public EventFloat? playerGroupID;

    /// <summary>The combatant whose group is used.</summary>
    public EventObjectSetting? combatantObject;

    /// <summary>Returns the selected group. If the chosen combatant doesn't exist, returns a new, empty group.</summary>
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
