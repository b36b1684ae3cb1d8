using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum GridCellEventStartType { None = 0, Any = 1, MoveTo = 2, MoveOver = 3, StartTurn = 4, EndTurn = 5 }

public enum GridCellEventType { Ability = 0, StatusEffect = 1, GameEvent = 2 }

/// <summary>Something that happens to who is on a cell.</summary>
public class GridCellEvent : BaseData
{
    public GridCellEventType type;
    public GridCellEventStartType startType;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>Off: only its outcome counts.</summary>
    public bool animateAbility = true;

    // Who uses the ability.

    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public StatusEffectCast? statusEffect;
    public TarvGameEvent? gameEvent;

    public void StartEvent(BattleGridCellComponent cell, List<Combatant> targets, Notify? finishedCallback) => throw new NotImplementedException();
}

/// <summary>An event with the cell on which it happens.</summary>
public class GridCellEventCall(BattleGridCellComponent cell, GridCellEvent settings)
{
    public void Start(List<Combatant> targets, Notify? finishedCallback) => settings.StartEvent(cell, targets, finishedCallback);
}

/// <summary>Runs the events of cells one after the other.</summary>
public class GridCellEventHandler
{
    public GridCellEventHandler(BattleGridCellComponent cell, GridCellEventStartType startType) => throw new NotImplementedException();

    public GridCellEventHandler(List<BattleGridCellComponent> cells, GridCellEventStartType startType) => throw new NotImplementedException();

    public bool HasEvents => throw new NotImplementedException();

    public void Start(Combatant target, Notify? finishedCallback) => throw new NotImplementedException();

    public void Start(List<Combatant> targets, Notify? finishedCallback) => throw new NotImplementedException();
}
