using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public enum GridCellEventType { Ability = 0, StatusEffect = 1, GameEvent = 2 }

public class GridCellEvent : BaseData
{
    public GridCellEventType type;
    public GridCellEventStartType startType;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public bool animateAbility = true;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember? combatantSetting;
    public StatusEffectCast? statusEffect;
    public TarvGameEvent? gameEvent;

    public void StartEvent(BattleGridCellComponent cell, List<Combatant> targets, Notify? finishedCallback) => throw new NotImplementedException();
}

public class GridCellEventCall
{
    public BattleGridCellComponent? cell;
    public GridCellEvent? settings;

    public GridCellEventCall(BattleGridCellComponent cell, object settings) => throw new NotImplementedException();

    public void Start(List<Combatant> targets, Notify finishedCallback) => throw new NotImplementedException();
}

public class GridCellEventHandler : BaseData
{
    public int index; // TODO starts as: the next call to start, from 0

    public bool HasEvents => throw new NotImplementedException();

    public void Start(Combatant target, Notify finishedCallback) => throw new NotImplementedException();

    public void NextEvent() => throw new NotImplementedException();

    public void EventFinished() => throw new NotImplementedException();
}

public class GridCellInfoChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool uiHidesBox;
    public ToggleKeySetting toggleKey = new();
    public bool showForEmpty = true;
    public bool showForOccupied = true;
    public bool showForMarked = true;
    public bool showForGuests = true;
    public bool atCellObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool toggleState = true;
    public GUIBox? box;

    public void Show(Combatant combatant, BattleGridCellComponent gridCell) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void CellInfoReplace(string text, BattleGridCellComponent cell, Combatant combatant) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
