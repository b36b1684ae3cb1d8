using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GridExamineShortcut : IShortcut, IContent, IContentSimple, ISaveData
{
    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class GridExamineSettings : BaseData
{
    public bool allowCancel;
    public bool blockActionUse;
    public bool alwaysActive;
    public bool alwaysActiveDuringTargetSelection;
    public bool alwaysActiveDuringActions;
    public bool alwaysActiveOnlyPlayerPhase;
    public bool targetExamineCell;
    public bool targetExamineCellCombatant;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;
    public GridCellInfoChoice[] cellInfo = [];
    public bool showMoveRange;
    public bool moveRangeMaxEnemy = true;
    public bool moveRangeMaxAlly = true;
    public bool moveRangeAuto;
    [TarvEditorInfo(TarvDataType.InputKey)] public int moveRangeKeyID;
    public SoundClip? moveRangeAudio;
    public float moveRangeVolume = 1;
    public bool showAttackRange;
    public bool attackRangeAuto;
    [TarvEditorInfo(TarvDataType.InputKey)] public int attackRangeKeyID;
    public SoundClip? attackRangeAudio;
    public float attackRangeVolume = 1;
    public bool combatantAutoShow;
    public GridExamineBestiaryChoice[] combatantInfoDisplay = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: showCellInfo, cellInfo, combatantInfoDisplay
    }

    public void Start(Combatant combatant, BattleGridCellComponent selectedCell, Notify? notify) => throw new NotImplementedException();

    public void StartAlwaysActive(Combatant combatant, BattleGridCellComponent selectedCell) => throw new NotImplementedException();

    public void Restart(Combatant combatant) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void ExternalExamine(BattleGridCellComponent cell, bool showCellInfo, bool showCombatantInfo) => throw new NotImplementedException();

    public bool IsAlwaysActiveOn => throw new NotImplementedException();

    public bool ExamineTarget => throw new NotImplementedException();

    public void PlayMoveRange() => throw new NotImplementedException();

    public void PlayAttackRange() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void ResumeCellSelection(bool accepted) => throw new NotImplementedException();
}

public class GridExamineBestiaryChoice : BestiaryChoice
{
    public bool useUser;
    public bool hideForUser;
}
