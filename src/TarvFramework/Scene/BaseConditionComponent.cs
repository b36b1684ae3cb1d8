using Halden;

namespace TarvFramework;

/// <summary>A component whose object exists only under certain conditions. It can change variables when its work is done.</summary>
public abstract class BaseConditionComponent : SceneID
{
    /// <summary>
    /// Whether the object is destroyed if its conditions aren't met. A destroyed object doesn't
    /// come back when the conditions are met later.
    /// </summary>
    public bool autoDestroy = true;

    /// <summary>Whether the conditions are checked repeatedly. Otherwise they are checked only at the start.</summary>
    public bool repeatDestroy;

    /// <summary>Seconds between two checks of the conditions; only with <see cref="repeatDestroy"/>.</summary>
    public float destroyCheckTime = 1;

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();

    /// <summary>Whether <see cref="variableSetter"/> changes the object's own variables, instead of the game's.</summary>
    public bool setObjectVariables;

    /// <summary>Changes to variables when the component's work is done.</summary>
    public VariableSetter variableSetter = new();
    public QuestCondition questCondition = new();

    private bool isChecking;

    /// <summary>The object's own variables, or null if it has none.</summary>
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

    /// <summary>Prepares the changes to variables for a later time, when the object may already have been destroyed.</summary>
    private protected LateVariables SetVariablesLater() => new(variableSetter, setObjectVariables, setObjectVariables ? ObjectVariables : null);

    /// <summary>Destroys the object if its conditions aren't met. Returns whether it was destroyed.</summary>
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

    /// <summary>Called repeatedly. Destroys the object as soon as its conditions are no longer met.</summary>
    public void AutoDestroy()
    {
        if (CheckAutoDestroy())
            StopAutoDestroy();
    }

    /// <summary>
    /// Ends the repeated checks. Called when the component's work begins, since the object must not be destroyed during it.
    /// </summary>
    protected void StopAutoDestroy()
    {
        CancelCalls(nameof(AutoDestroy));
        isChecking = false;
    }
}

/// <summary>
/// Changes variables after a delay. If the game is saved during the delay, they change just before that. Otherwise the player could load
/// the game and repeat the interaction. Nothing changes if another game has begun in the meantime.
/// </summary>
internal sealed class LateVariables
{
    private readonly VariableSetter setter;
    private readonly bool isObject;
    private readonly VariableHandler? store;
    private readonly int game = Tarv.GameNumber;
    private bool isDone;

    /// <param name="store">The object's own variables. Null if the game's are changed, or if the object has none.</param>
    public LateVariables(VariableSetter setter, bool isObject, VariableHandler? store)
    {
        (this.setter, this.isObject, this.store) = (setter, isObject, store);
        Tarv.Game.Saves += Set;
    }

    /// <summary>Changes the variables, unless this has already been done.</summary>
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
