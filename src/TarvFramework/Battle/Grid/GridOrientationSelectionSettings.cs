using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Without a player it turns to its targets' centre, or to the first of them.</summary>
public class GridOrientationShortcut(bool useCenter) : CommandShortcut
{
    private bool useCenter = useCenter;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridOrientationCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridOrientationShortcut other && other.useCenter == useCenter;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("useCenter", useCenter);
        return data;
    }

    public override void LoadGame(DataObject? data) => useCenter = data?.Get("useCenter", useCenter) ?? useCenter;
}

public class GridOrientationSelectionSettings : BaseData
{
    public bool onlyNeighbourCells = true;
    public bool blockActionUse;
    public bool rotateOnSelection = true;
    public bool examineCell;
    public bool examineCellCombatant;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;
}
