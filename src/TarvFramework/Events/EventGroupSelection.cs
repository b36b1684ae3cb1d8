using System;

namespace TarvFramework;

public enum GroupSelectionType { ActivePlayerGroup = 0, PlayerGroupID = 1, Combatant = 2 }

public class EventGroupSelection : BaseData
{
    public GroupSelectionType origin;
    public EventFloat? playerGroupID;

    /// <summary>Whose group is meant.</summary>
    public EventObjectSetting? combatantObject;

    /// <summary>Always a group; one that belongs to nothing when the combatant is missing.</summary>
    public Group GetGroup(BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
