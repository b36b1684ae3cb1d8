using System;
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
    public VariableSetter variableSetter = new();
    public QuestCondition questCondition = new();

    public bool CheckConditions() => CheckVariables() && questCondition.Check();

    public bool CheckVariables() => throw new NotImplementedException();

    public void SetVariables() => throw new NotImplementedException();

    /// <summary>Answers whether it destroyed the object.</summary>
    public bool CheckAutoDestroy() => throw new NotImplementedException();

    /// <summary>Before the component does its work: the object must outlive it.</summary>
    protected void StopAutoDestroy() => throw new NotImplementedException();
}
