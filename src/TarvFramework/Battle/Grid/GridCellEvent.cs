using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The occasion on which an event of a cell starts. <see cref="StartTurn"/> and <see cref="EndTurn"/> refer to the turns of combatants
/// on the cell, and <see cref="Any"/> includes both. Events of the other types start only through the event step "Grid Cell Event".
/// Stored data contains these numbers, so they must not change.
/// </summary>
public enum GridCellEventStartType { None = 0, Any = 1, MoveTo = 2, MoveOver = 3, StartTurn = 4, EndTurn = 5 }

public enum GridCellEventType { Ability = 0, StatusEffect = 1, GameEvent = 2 }

/// <summary>An ability, a status effect or a game event that affects the combatants on a cell.</summary>
public class GridCellEvent : BaseData
{
    /// <summary>
    /// What happens: an ability, a status effect or a game event. Only the fields below that belong to this choice are used.
    /// </summary>
    public GridCellEventType type;

    public GridCellEventStartType startType;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>Whether the ability plays its battle events. Otherwise only its effect is applied.</summary>
    public bool animateAbility = true;

    /// <summary>The faction of the combatant who is created to use the ability.</summary>
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>The combatant who is created to use the ability, without appearing in the scene.</summary>
    public CombatantGroupMember? combatantSetting;
    public StatusEffectCast? statusEffect;
    public TarvGameEvent? gameEvent;

    /// <param name="finishedCallback">Called when the event has ended, which can be much later.</param>
    public void StartEvent(BattleGridCellComponent cell, List<Combatant> targets, Notify? finishedCallback)
    {
        switch (type)
        {
            // Passes a copy of the list, since the ability removes all targets that it can't hit. The next events still need them.
            case GridCellEventType.Ability when UseAbility(cell, [.. targets], finishedCallback):
                return;
            case GridCellEventType.StatusEffect:
                foreach (var target in targets)
                    if (target != null)
                        statusEffect?.ChangeEffect(target, target, false, null);
                break;
            case GridCellEventType.GameEvent when gameEvent.IsAlive():
                Tarv.Core.RootObject!.Add<GameEventTicker>().StartEvent(gameEvent, targets, null, inPause: false, finishedCallback);
                return;
        }
        finishedCallback?.Invoke();
    }

    /// <summary>
    /// Uses the ability. Returns whether this has started an action, which calls <paramref name="finishedCallback"/> at its end. If not,
    /// the caller has to call <paramref name="finishedCallback"/>.
    /// </summary>
    private bool UseAbility(BattleGridCellComponent cell, List<Combatant> targets, Notify? finishedCallback)
    {
        if (CreateUser(cell) is not { } user || user.Abilities.GetUseable(abilityID) is not { } ability)
            return false;
        ability.SetUseLevel(level);
        if (ability.GetActiveLevel() is not { } active || !active.targetSettings.CanTargetAny(user, targets))
            return false;
        if (animateAbility)
        {
            CreateAction(cell, user, ability, active.targetSettings, targets, finishedCallback).PerformAction();
            return true;
        }
        active.targetSettings.CheckTargets(user, targets);
        active.Use(user, targets, ability.Setting, animate: true, ability.Type, null,
            SelectedDataHelper.CreateSelectedData(SelectedDataHelper.Action, ability));
        return false;
    }

    /// <summary>
    /// Creates a combatant who uses the ability for the cell. This combatant has no body: the cell itself serves as its object.
    /// </summary>
    private Combatant? CreateUser(BattleGridCellComponent cell)
    {
        if (combatantSetting?.Create(new Group(factionID)) is not { } user)
            return null;
        user.Abilities.Learn(abilityID, level);
        user.SetSpawnedObjectSimple(cell.WorldObject);
        user.Battle.StartBattle();
        return user;
    }

    private static AbilityAction CreateAction(
        BattleGridCellComponent cell, Combatant user, AbilityShortcut ability, TargetSettings settings, List<Combatant> targets, Notify? finishedCallback)
    {
        var action = new AbilityAction(user, ability) { finishedCallback = _ => finishedCallback?.Invoke() };
        if (settings is { NoneTarget: true, noneSelectGridCell: true })
        {
            action.rayTargetSet = true;
            action.rayPoint = cell.Transform.Position;
            action.rayObject = cell.WorldObject;
            action.target = targets;
        }
        else
            settings.SetTargets(action, user, targets);
        return action;
    }
}

/// <summary>An event and the cell on which it happens.</summary>
public class GridCellEventCall(BattleGridCellComponent cell, GridCellEvent settings)
{
    public void Start(List<Combatant> targets, Notify? finishedCallback) => settings.StartEvent(cell, targets, finishedCallback);
}

/// <summary>Runs the events of cells, one after the other.</summary>
public class GridCellEventHandler
{
    private readonly List<GridCellEventCall> cellEvents = [];
    private List<Combatant> targets = [];
    private Notify? finishedCallback;
    private int index;

    public GridCellEventHandler(BattleGridCellComponent cell, GridCellEventStartType startType) => cell.GetCellEvents(cellEvents, startType);

    public GridCellEventHandler(List<BattleGridCellComponent> cells, GridCellEventStartType startType)
    {
        foreach (var cell in cells)
            if (cell.IsAlive())
                cell.GetCellEvents(cellEvents, startType);
    }

    /// <summary>
    /// Whether there are any events. Check this before you call <c>Start</c>, which never calls its callback if there are none.
    /// </summary>
    public bool HasEvents => cellEvents.Count > 0;

    public void Start(Combatant target, Notify? finishedCallback) => Start([target], finishedCallback);

    public void Start(List<Combatant> targets, Notify? finishedCallback)
    {
        (this.targets, this.finishedCallback) = (targets, finishedCallback);
        NextEvent();
    }

    private void NextEvent()
    {
        if (index < cellEvents.Count)
            cellEvents[index++].Start(targets, EventFinished);
    }

    private void EventFinished()
    {
        if (index < cellEvents.Count)
            NextEvent();
        else
            finishedCallback?.Invoke();
    }
}
