using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of components that can destroy their object if certain conditions aren't met, and
/// can change variables when their work is done.
/// </summary>
public abstract class BaseConditionComponent : SceneID
{
    /// <summary>
    /// Whether the object is destroyed if its conditions aren't met. A destroyed object doesn't
    /// come back when the conditions are met later.
    /// </summary>
    public bool autoDestroy = true;

    /// <summary>
    /// Whether the object's conditions are checked repeatedly, instead of only when the object starts. Only with <see cref="autoDestroy"/>.
    /// </summary>
    public bool repeatDestroy;

    /// <summary>Seconds between two checks of the conditions; only with <see cref="repeatDestroy"/>.</summary>
    public float destroyCheckTime = 1;

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();

    /// <summary>Whether <see cref="variableSetter"/> changes the object's own variables, instead of the game's.</summary>
    public bool setObjectVariables;

    /// <summary>Changes to variables when the component has done its work, for example when an item was collected.</summary>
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
    /// Returns an object that makes this component's changes to variables later, even after the component has been destroyed.
    /// </summary>
    private protected LateVariables SetVariablesLater() => new(variableSetter, setObjectVariables, setObjectVariables ? ObjectVariables : null);

    /// <summary>
    /// Destroys the object if its conditions aren't met; only with <see cref="autoDestroy"/>. Returns whether it was destroyed.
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
    /// Called when the component begins its work: stops checking the conditions, which could destroy the object before the work is done.
    /// </summary>
    protected void StopAutoDestroy()
    {
        CancelCalls(nameof(AutoDestroy));
        isChecking = false;
    }
}

/// <summary>
/// Changes variables when <see cref="Set"/> is called, or earlier if the game is saved. Otherwise, players could load that game and repeat
/// the interaction.
/// </summary>
internal sealed class LateVariables
{
    private readonly VariableSetter setter;
    private readonly bool isObject;
    private readonly VariableHandler? store;
    private readonly int game = Tarv.GameNumber;
    private bool isDone;

    /// <param name="isObject">Whether to change the object's own variables, instead of the game's.</param>
    /// <param name="store">The object's own variables; null if it has none. Only used with <paramref name="isObject"/>.</param>
    public LateVariables(VariableSetter setter, bool isObject, VariableHandler? store)
    {
        (this.setter, this.isObject, this.store) = (setter, isObject, store);
        Tarv.Game.Saves += Set;
    }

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
