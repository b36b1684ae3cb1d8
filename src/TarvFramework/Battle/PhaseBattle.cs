namespace TarvFramework;

public class PhaseBattle : BaseData
{
    public bool activeCommand;
    public bool dynamicCombat;
    public float minTimeBetween;
    public bool calculatePhase;
    [TarvEditorInfo(TarvDataType.Formula)] public int phaseFormulaID;
    public float initialValuePhase;
    public bool sumValues;
    public TypeSorter sorter = new();
    public bool calculateCombatantOrder;
    [TarvEditorInfo(TarvDataType.Formula)] public int combatantOrderFormulaID;
    public float initialValueCombatantOrder;
    public TypeSorter? combatantSorter;
    public bool autoCallBattleMenu = true;
    public int battleMenuKey;
    public bool battleMenuKeyCloses;
    public bool battleMenuKeyBack;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;
    public bool selectingControlMap;
    public ActionsPerTurnSettings actionsPerTurn = new();
    public ActionTimeSettings actionTime = new();
    public PhaseCombatantChoice combatantChoice = new();
}
