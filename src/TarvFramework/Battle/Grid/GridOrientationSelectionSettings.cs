namespace TarvFramework;

public class GridOrientationShortcut
{
    public bool useCenter;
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
