using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of interactions and battle areas. Their object can be destroyed automatically if its conditions aren't met. They can also
/// change variables when they have done their work, for example when an item has been collected.
/// </summary>
public abstract class BaseConditionComponent : SceneID
{
    /// <summary>
    /// Whether the object is destroyed if its conditions aren't met. A destroyed object doesn't
    /// come back when the conditions are met later.
    /// </summary>
    public bool autoDestroy = true;

    /// <summary>
    /// Whether the object's conditions are checked repeatedly, instead of only when the object starts.
    /// Used only if <see cref="autoDestroy"/> is true.
    /// </summary>
    public bool repeatDestroy;

    /// <summary>Seconds between two checks of the conditions; used only if <see cref="repeatDestroy"/> is true.</summary>
    public float destroyCheckTime = 1;

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();

    /// <summary>Whether <see cref="variableSetter"/> changes the object's own variables, instead of the game's.</summary>
    public bool setObjectVariables;

    /// <summary>
    /// The changes to variables that are made when the component has done its work, for example when an item was collected.
    /// </summary>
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

    /// <summary>
    /// Returns an object that makes this component's changes to variables later, even after the component has been destroyed. If the game is
    /// saved before that, makes them right then. Otherwise, players could load that game and repeat the interaction.
    /// </summary>
    private protected LateVariables SetVariablesLater()
    {
        var variables = KeepVariables();
        Tarv.Game.Saves += variables.Set;
        return variables;
    }

    /// <summary>Like <see cref="SetVariablesLater"/>, but saving the game doesn't change the variables.</summary>
    private protected LateVariables KeepVariables() => new(variableSetter, setObjectVariables, setObjectVariables ? ObjectVariables : null);

    /// <summary>
    /// Destroys the object if <see cref="autoDestroy"/> is true and the object's conditions aren't met. Returns whether it was destroyed.
    /// </summary>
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
    /// Stops the repeated checks of the conditions. Call this before the component begins its work. Otherwise a failed
    /// check could destroy the object before the work is done.
    /// </summary>
    protected void StopAutoDestroy()
    {
        CancelCalls(nameof(AutoDestroy));
        isChecking = false;
    }
}

/// <summary>Changes an interaction's variables when <see cref="Set"/> is called.</summary>
/// <param name="isObject">Whether to change the object's own variables, instead of the game's.</param>
/// <param name="store">The object's own variables; null if it has none. Used only if <paramref name="isObject"/> is true.</param>
internal sealed class LateVariables(VariableSetter setter, bool isObject, VariableHandler? store)
{
    private readonly int game = Tarv.GameNumber;
    private bool isDone;

    /// <summary>Changes the variables now. Does nothing if they have already been changed, or if another game has begun.</summary>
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
