namespace TarvFramework;

public class ActiveTimeBattle : BaseData
{
    public bool dynamicCombat;

    /// <summary>Seconds.</summary>
    public float minTimeBetween;
    [TarvEditorInfo(TarvDataType.Formula)] public int timeFormulaID;
    public float initialValueTime;
    [TarvEditorInfo(TarvDataType.Formula)] public int startFormulaID;
    public float initialValueStart;
    public float menuBorder = 1000;
    public float actionBorder = 1000;
    public float maxTimebar = 1000;

    /// <summary>Seconds.</summary>
    public float tickInterval = 0.05f;
    public bool menuPause = true;
    public bool choosingPause;
    public bool actionPause;
    public bool multiChoice;
    public bool useAllActions;
    public UseTimebarAction useTimebarAction;
    public bool autoCallBattleMenu = true;
    public int battleMenuKey;
    public bool battleMenuKeyCloses;
    public bool battleMenuKeyEndsTurn;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;
    public bool selectingControlMap;
    public bool itemEndTurn = true;
    public float itemTimebarUse = 1000;
    public bool defendEndTurn = true;
    public float defendTimebarUse = 1000;
    public bool escapeEndTurn = true;
    public float escapeTimebarUse = 1000;
    public bool noneEndTurn = true;
    public float noneTimebarUse = 1000;
    public bool changeEndTurn = true;
    public float changeTimebarUse = 1000;
    public bool gridMoveEndTurn = true;
    public float gridMoveTimebarUse = 1000;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public ActionTimeSettings actionTime = new();
}

public class ActionTimeSettings : BaseData
{
    public bool useActionTime;
    public bool keepUnusedTime;
    public ActionTimeDecreaseType decreaseType;

    /// <summary>Seconds.</summary>
    public FloatValue actionTime = new(1);
}

public class ActionCost : BaseData
{
    public bool useRemaining;
    public FloatValue cost = new(1);
}

public enum UseTimebarAction { ActionBorder = 0, MaxTimebar = 1, EndTurn = 2 }

public enum ActionTimeDecreaseType { Always = 0, WhileChoosing = 1, WhileInAction = 2 }
