using Halden;

namespace TarvFramework;

/// <summary>A component that is only there under certain conditions, and changes variables when it has done its work.</summary>
public abstract class BaseConditionComponent : SceneID
{
    /// <summary>The object is destroyed when its conditions don't hold, and doesn't come back when they do.</summary>
    public bool autoDestroy = true;

    /// <summary>The conditions are asked again and again; otherwise only at the start.</summary>
    public bool repeatDestroy;

    /// <summary>Seconds until the conditions are asked again; only with <see cref="repeatDestroy"/>.</summary>
    public float destroyCheckTime = 1;

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();

    /// <summary><see cref="variableSetter"/> changes the object's own variables, not those of the game.</summary>
    public bool setObjectVariables;

    /// <summary>Variables that change when it has done its work.</summary>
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

    /// <summary>For work that ends later, whatever becomes of the object until then.</summary>
    private protected LateVariables SetVariablesLater() => new(variableSetter, setObjectVariables, setObjectVariables ? ObjectVariables : null);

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

/// <summary>
/// Variables that change after a while. Who saves before has them in his game, or what they note could be done again there;
/// another game than the present one never gets them.
/// </summary>
internal sealed class LateVariables
{
    private readonly VariableSetter setter;
    private readonly bool isObject;
    private readonly VariableHandler? store;
    private readonly int game = Tarv.GameNumber;
    private bool isDone;

    /// <param name="store">The object's own variables; none where they are the game's, or where the object has none.</param>
    public LateVariables(VariableSetter setter, bool isObject, VariableHandler? store)
    {
        (this.setter, this.isObject, this.store) = (setter, isObject, store);
        Tarv.Game.Saves += Set;
    }

    /// <summary>Once.</summary>
    public void Set()
    {
        Tarv.Game.Saves -= Set;
        if (isDone || game != Tarv.GameNumber)
            return;
        isDone = true;
        if (isObject)
            setter.SetVariables(store);
        else
            setter.SetVariables();
    }
}
