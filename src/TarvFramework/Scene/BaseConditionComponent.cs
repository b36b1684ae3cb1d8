using Halden;

namespace TarvFramework;

/// <summary>A component that is only there under certain conditions, and changes variables when it has done its work.</summary>
public abstract class BaseConditionComponent : SceneID
{
    /// <summary>Destroy the object when the conditions don't hold.</summary>
    public bool autoDestroy = true;

    /// <summary>Not only at the start.</summary>
    public bool repeatDestroy;

    /// <summary>Seconds.</summary>
    public float destroyCheckTime = 1;

    /// <summary>The conditions ask the object's variables instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();

    /// <summary>The changes go to the object's variables instead of the game's.</summary>
    public bool setObjectVariables;

    /// <summary>What its work changes.</summary>
    public VariableSetter variableSetter = new();
    public QuestCondition questCondition = new();

    private bool isChecking;

    /// <summary>None without a component that holds them.</summary>
    private VariableHandler? ObjectVariables => WorldObject.InChildren<ObjectVariablesComponent>()?.GetHandler();

    protected override void WhenStarted() => CheckAutoDestroy();

    public bool CheckConditions() => CheckVariables() && questCondition.Check();

    public bool CheckVariables() => checkObjectVariables
        ? ObjectVariables is { } store && variableCondition.CheckVariables(store) : variableCondition.CheckVariables();

    public void SetVariables()
    {
        if (setObjectVariables)
            variableSetter.SetVariables(ObjectVariables);
        else
            variableSetter.SetVariables();
    }

    /// <summary>Answers whether it destroyed the object.</summary>
    public bool CheckAutoDestroy()
    {
        if (!autoDestroy)
            return false;
        if (!CheckConditions())
        {
            HaldenWrapper.Destroy(WorldObject);
            return true;
        }
        if (repeatDestroy && !isChecking)
        {
            isChecking = true;
            CallEvery(nameof(AutoDestroy), destroyCheckTime, destroyCheckTime);
        }
        return false;
    }

    /// <summary>The repeated look at the conditions.</summary>
    public void AutoDestroy()
    {
        if (CheckAutoDestroy())
            StopAutoDestroy();
    }

    /// <summary>Before the component does its work: the object must outlive it.</summary>
    protected void StopAutoDestroy()
    {
        CancelCalls(nameof(AutoDestroy));
        isChecking = false;
    }
}
