namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Check Max Battle Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckMaxBattleGroupStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override string GetNodeDetails() => Comparison(check, checkValue, checkValue2, " - ");

    public override void Execute(BaseEvent baseEvent)
    {
        var first = checkValue.GetValue(baseEvent);
        var second = checkValue2?.GetValue(baseEvent) ?? 0;
        baseEvent.StepFinished(ValueHelper.CheckVariableValue(Tarv.Battle.PlayerMaxBattleGroupSize, first, second, check) ? next : nextFail);
    }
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

    public override void Execute(BaseEvent baseEvent)
    {
        var size = Tarv.Battle.PlayerMaxBattleGroupSize;
        if (reset)
            size = Tarv.GameSettings.maxBattleGroup;
        else
            ValueHelper.UseSimpleOperator(ref size, (int)value.GetValue(baseEvent), simpleOperator);
        Tarv.Battle.PlayerMaxBattleGroupSize = size;
        baseEvent.StepFinished(next);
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

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Game.PlayerHandler.SetActiveGroup(id);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Create Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class CreateGroupStep : BaseEventStep
{
    /// <summary>The number of the new player group. If a group already has this number, nothing changes.</summary>
    public int id = 1;

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Game.PlayerHandler.AddGroup(id);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Remove Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class RemoveGroupStep : BaseEventStep
{
    /// <summary>The number of the player group to remove. Afterwards, the player controls group 0, which can't be removed itself.</summary>
    public int id = 1;

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Game.PlayerHandler.RemoveGroup(id);
        baseEvent.StepFinished(next);
    }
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

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var size = onlyBattle ? group.BattleSize : group.Size;
        baseEvent.StepFinished(ValueHelper.CheckValue(size, value.GetValue(baseEvent), check) ? next : nextFail);
    }
}

[TarvEditorHelp("Check Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckGroupStep : BaseEventCheckStep
{
    /// <summary>The number of the player group. The game begins with group 0.</summary>
    public int id;

    /// <summary>Whether the group must be the one that the player controls now. Otherwise the group only has to exist.</summary>
    public bool isActive;

    public override void Execute(BaseEvent baseEvent)
    {
        var players = Tarv.Game.PlayerHandler;
        baseEvent.StepFinished((isActive ? players.IsActiveGroup(id) : players.GroupExists(id)) ? next : nextFail);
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

    public override void Execute(BaseEvent baseEvent)
    {
        var player = Tarv.Game.ActiveGroup.Leader;
        var isPlayer = player != null && (checkObject ? useObject?.GetCombatant(baseEvent).Contains(player) == true : player.RealID == id);
        baseEvent.StepFinished(isPlayer ? next : nextFail);
    }
}
