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

/// <summary>The player looks at cells and at who stands on them.</summary>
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

    // The whole range of a turn, not what is left of it.

    public bool moveRangeMaxEnemy = true;
    public bool moveRangeMaxAlly = true;

    /// <summary>Always; otherwise a key shows it.</summary>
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
        if (!data.TryRead("showCellInfo", out bool showCellInfo))
            return;
        if (showCellInfo)
        {
            cellInfo = [new()];
            if (data.GetFile("cellInfo") is { } box)
                cellInfo[0].SetData(box);
        }
        combatantInfoDisplay = [new()];
        if (data.GetFile("combatantInfoDisplay") is { } info)
            combatantInfoDisplay[0].SetData(info);
    }

    public void Start(Combatant combatant, BattleGridCellComponent? selectedCell, Notify? notify) => throw new NotImplementedException();

    /// <summary>Runs beside everything else, until something else selects cells.</summary>
    public void StartAlwaysActive(Combatant combatant, BattleGridCellComponent? selectedCell) => throw new NotImplementedException();

    public bool IsAlwaysActiveOn => throw new NotImplementedException();

    /// <summary>Selecting a target shows the boxes too.</summary>
    public bool ExamineTarget => (targetExamineCell || targetExamineCellCombatant) && !(alwaysActive && alwaysActiveDuringTargetSelection);

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent? cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    /// <summary>Shows the boxes for a cell that something else selects; none closes them.</summary>
    public void ExternalExamine(BattleGridCellComponent? cell, bool showCellInfo, bool showCombatantInfo) => throw new NotImplementedException();

    public void Restart(Combatant combatant) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}

/// <summary>A box that tells what the player knows about the combatant on the cell.</summary>
public class GridExamineBestiaryChoice : BestiaryChoice
{
    /// <summary>Tells about who examines instead.</summary>
    public bool useUser;

    public bool hideForUser;
}
