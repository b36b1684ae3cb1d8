using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GridExamineShortcut : CommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridExamineCommandText;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();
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
