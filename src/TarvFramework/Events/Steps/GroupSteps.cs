namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Check Max Battle Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckMaxBattleGroupStep : CompareStep
{
    public override string GetNodeDetails() => Comparison(check, checkValue, checkValue2, " - ");

    protected override float? GetNumber(BaseEvent baseEvent) => Tarv.Battle.PlayerMaxBattleGroupSize;
}

/// <summary>Changes how many members of the player's group can fight at the same time.</summary>
[TarvEditorHelp("Change Max Battle Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class ChangeMaxBattleGroupStep : BaseEventStep
{
    /// <summary>
    /// Whether to reset the maximum number of fighting members to the value in the game's settings,
    /// instead of changing it by <see cref="value"/>.
    /// </summary>
    public bool reset;

    /// <summary>
    /// How <see cref="value"/> changes the maximum number of fighting members: it is added, it is subtracted, or it replaces the number.
    /// </summary>
    public SimpleOperator simpleOperator;
    public EventFloat value = new();

    public override string GetNodeDetails() => reset ? "Reset" : $"{simpleOperator} {value}";

    protected override void Run(BaseEvent baseEvent)
    {
        var size = Tarv.Battle.PlayerMaxBattleGroupSize;
        if (reset)
            size = Tarv.GameSettings.maxBattleGroup;
        else
            ValueHelper.UseSimpleOperator(ref size, (int)value.GetValue(baseEvent), simpleOperator);
        Tarv.Battle.PlayerMaxBattleGroupSize = size;
    }
}

[TarvEditorHelp("Change Active Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class ChangeActiveGroupStep : BaseEventStep
{
    /// <summary>
    /// The number of the player group that the player controls from now on. If there is
    /// no such group, it is created. The game begins with group 0.
    /// </summary>
    public int id;

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.PlayerHandler.SetActiveGroup(id);
}

[TarvEditorHelp("Create Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class CreateGroupStep : BaseEventStep
{
    /// <summary>The number of the new player group. If a group already has this number, nothing changes.</summary>
    public int id = 1;

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.PlayerHandler.AddGroup(id);
}

[TarvEditorHelp("Remove Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class RemoveGroupStep : BaseEventStep
{
    /// <summary>The number of the player group to remove. Afterwards, the player controls group 0, which can't be removed itself.</summary>
    public int id = 1;

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.PlayerHandler.RemoveGroup(id);
}

[TarvEditorHelp("Check Group Size"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckGroupSizeStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>Whether to count only members of the battle group, instead of the whole group.</summary>
    public bool onlyBattle;
    public ValueCheck check;
    public EventFloat value = new();

    public override string GetNodeDetails() => $"{If(onlyBattle, "(Battle) ")}{check} {value}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var size = onlyBattle ? group.BattleSize : group.Size;
        return ValueHelper.CheckValue(size, value.GetValue(baseEvent), check);
    }
}

[TarvEditorHelp("Check Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckGroupStep : BaseEventCheckStep
{
    /// <summary>The number of the player group. The game begins with group 0.</summary>
    public int id;

    /// <summary>Whether the group must be the one that the player controls now. Otherwise the group only has to exist.</summary>
    public bool isActive;

    protected override bool Check(BaseEvent baseEvent)
    {
        var players = Tarv.Game.PlayerHandler;
        return isActive ? players.IsActiveGroup(id) : players.GroupExists(id);
    }
}

[TarvEditorHelp("Check Player"), TarvNodeInfo("Game/Player", "Check/Player Group")]
public class CheckPlayerStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether the player's combatant must be one of those in <see cref="useObject"/>. Otherwise
    /// the player's combatant must have the definition <see cref="id"/>.
    /// </summary>
    public bool checkObject;
    public EventObjectSetting? useObject;
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(checkObject, useObject, id);

    protected override bool Check(BaseEvent baseEvent)
    {
        var player = Tarv.Game.ActiveGroup.Leader;
        return player != null && (checkObject ? useObject?.GetCombatant(baseEvent).Contains(player) == true : player.RealID == id);
    }
}
