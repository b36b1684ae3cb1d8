using System;

namespace TarvFramework;

/// <summary>One key in a series of keys that the player has to press one after the other.</summary>
public class ComboInputKey : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int inputKeyID;

    /// <summary>How long the player has after this key to press the next one, in seconds.</summary>
    public float timeout = 1;

    /// <summary>Input keys that are ignored while the series waits for this key. Any other wrong key breaks the series.</summary>
    [TarvEditorInfo(TarvDataType.InputKey, noAutoAdd = true)] public int[] ignoreKeyID = [];

    public bool GetButton() => Tarv.InputKeys.Get(inputKeyID).GetButton();

    /// <summary>Returns whether the player has pressed a wrong key, which breaks the series of keys.</summary>
    /// <param name="parentKeyID">The input key that the whole series stands for. It never counts as wrong.</param>
    public bool OtherButton(int parentKeyID)
    {
        var keys = Tarv.InputKeys.data;
        for (var i = 0; i < keys.Length; i++)
            if (i != parentKeyID && i != inputKeyID && Array.IndexOf(ignoreKeyID, i) < 0 && keys[i].GetButton())
                return true;
        return false;
    }
}

/// <summary>
/// A series of actions. Each stage names the actions that lead to the next stage. When the combatant chooses one of these, the stage can
/// replace it with another action, for example a stronger attack.
/// </summary>
public class ActionComboSettings : BaseNamedData
{
    /// <summary>
    /// When time counts towards the limit for the next action: always, only while the combatant is
    /// choosing, or only while the combatant is acting.
    /// </summary>
    public ActionTimeDecreaseType decreaseTime;
    public ActionComboStageSettings[] action = [new()];

    public ActionComboSettings() { }

    public ActionComboSettings(string name) => this.name = name;
}

public class ActionComboStageSettings : BaseData
{
    /// <summary>
    /// How much time the combatant has for one of this stage's actions, in seconds; 0 for no limit. When the time is over, the
    /// combo goes back to its first stage, which never has a limit.
    /// </summary>
    public float availableTime;

    /// <summary>The actions that lead to the next stage. Any one of them is enough.</summary>
    public ActionComboRequirement[] requirementAction = [new()];

    /// <summary>
    /// Whether an action that leads to the next stage is replaced with <see cref="replacementAction"/>. The
    /// replacement gets the same targets if it can be used on them.
    /// </summary>
    public bool useReplacementAction;

    /// <summary>
    /// Has no effect, but stored data contains it. If <see cref="replacementAction"/> isn't possible,
    /// the combo always goes back to its first stage.
    /// </summary>
    public bool resetStageOnFail;
    public ActionSelection? replacementAction;
}

public class ActionComboRequirement : BaseData
{
    /// <summary>The kind of action that leads to the combo's next stage. Of the fields below, only those for this kind are used.</summary>
    public ActionSelectType type;

    /// <summary>Whether any base attack leads to the combo's next stage, instead of only the one at <see cref="attackIndex"/>.</summary>
    public bool anyAttack = true;

    /// <summary>
    /// Which of the combatant's base attacks leads to the combo's next stage, counted from 0; used
    /// only if <see cref="anyAttack"/> is false.
    /// </summary>
    public int attackIndex;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>Whether the ability can have any level, instead of only <see cref="abilityLevel"/>.</summary>
    public bool abilityAnyLevel = true;

    /// <summary>
    /// The level at which the ability has to be used, counted from 1; used only if <see cref="abilityAnyLevel"/> is false.
    /// </summary>
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>The shortcut slot whose content leads to the next stage; used only if <see cref="type"/> is "Shortcut".</summary>
    public ShortcutSlot slot = new();

    public bool CheckAction(BaseAction action)
    {
        if (action.User is not { } user)
            return false;
        var shortcut = action.Shortcut;
        return type switch
        {
            ActionSelectType.Attack => action.IsType(ActionType.Attack) && (anyAttack || shortcut == user.Abilities.GetBaseAttack(attackIndex)),
            ActionSelectType.CounterAttack => action.IsType(ActionType.CounterAttack),
            ActionSelectType.Ability => action.IsType(ActionType.Ability) && shortcut is AbilityShortcut ability && ability.ID == abilityID
                && (abilityAnyLevel || abilityLevel == ability.GetLevel() + 1),
            ActionSelectType.Item => action.IsType(ActionType.Item) && shortcut?.ID == itemID,
            ActionSelectType.Defend => action.IsType(ActionType.Defend),
            ActionSelectType.Escape => action.IsType(ActionType.Escape),
            ActionSelectType.Death => action.IsType(ActionType.Death),
            ActionSelectType.None => action.IsType(ActionType.None),
            ActionSelectType.ChangeMember => action.IsType(ActionType.ChangeMember),
            ActionSelectType.ClassAbility => action.IsType(ActionType.Ability) && shortcut != null && shortcut == user.Abilities.GetClassAbility(),
            _ => shortcut != null && slot.IsShortcut(user, shortcut),
        };
    }
}

public class ActionCombosSettings(TarvProjectAsset project) : ListSettings<ActionComboSettings>(project, [new("Default Combo")])
{
    public override string FILENAME => "actionCombos";
    public override TarvDataType DataType => TarvDataType.ActionCombo;
    protected override string Word => "ActionComboSetting";
}

/// <summary>A combatant's progress in a combo.</summary>
public class ActionCombo : ISaveData
{
    // The action that the combatant performs instead of the chosen one; null if the combo hasn't replaced any. Kept until it has been performed.
    private BaseAction? replacement;

    public ActionCombo(int comboID) => ID = comboID;

    public ActionCombo(DataObject data) => LoadGame(data);

    public int ID { get; private set; } = -1;

    /// <summary>The index of the current stage. If the combatant performs one of this stage's actions, the next stage begins.</summary>
    public int Stage { get; private set; }

    /// <summary>Seconds left for the next action of the combo; 0 for no limit.</summary>
    public float AvailableTime { get; private set; }

    private ActionComboSettings Settings => Tarv.ActionCombos.Get(ID);

    /// <summary>The current stage; null if a saved game was at a stage that the combo no longer has.</summary>
    private ActionComboStageSettings? StageSettings => Stage >= 0 && Stage < Settings.action.Length ? Settings.action[Stage] : null;

    /// <summary>Counts down the time for the next action. When it runs out, the combo goes back to its first stage.</summary>
    public void Tick(Combatant combatant)
    {
        if (AvailableTime <= 0 || replacement != null || !IsRunningFor(combatant.Actions))
            return;
        AvailableTime -= Tarv.Core.GUITimeDelta;
        if (AvailableTime <= 0)
            Reset();
    }

    private bool IsRunningFor(CombatantActions actions) => Settings.decreaseTime switch
    {
        ActionTimeDecreaseType.WhileChoosing => actions.IsChoosing,
        ActionTimeDecreaseType.WhileInAction => actions.ActionState == CombatantActionState.InAction,
        _ => true,
    };

    /// <summary>Returns the action that the combatant performs instead of the chosen one, or null to keep the chosen one.</summary>
    public BaseAction? GetReplacementAction(BaseAction action)
    {
        if (replacement != null || action.User == null || StageSettings is not { useReplacementAction: true, replacementAction: { } selection } stage
            || !Leads(stage, action))
            return null;
        selection.GetAction(
            out replacement, action.User, checkTime: true, checkUseCosts: true, useAutoTarget: true, noTargetSelection: true, blockBattleCamera: action.blockBattleCamera);
        replacement ??= action.User.Actions.TakeAddedMeanwhile();
        // If the combatant can't perform the replacement now, the combo starts again.
        if (replacement == null)
            Reset();
        else if (action.target?.FindAll(replacement.CanTarget) is { Count: > 0 } targets)
            replacement.SetTargets(targets);
        return replacement;
    }

    private static bool Leads(ActionComboStageSettings stage, BaseAction action) =>
        Array.Exists(stage.requirementAction, requirement => requirement.CheckAction(action));

    /// <summary>
    /// Called when the combatant has performed an action. If the current stage was waiting for this action, the next stage begins. After
    /// any other action, and after the last stage, the combo starts again from its first stage.
    /// </summary>
    public void CheckStageIncrease(BaseAction performedAction)
    {
        var isRight = StageSettings is { } stage && (performedAction == replacement || Leads(stage, performedAction));
        var next = Stage + 1;
        Reset();
        if (isRight && next < Settings.action.Length)
            (Stage, AvailableTime) = (next, Settings.action[next].availableTime);
    }

    public void Reset() => (replacement, Stage, AvailableTime) = (null, 0, 0);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("comboID", ID);
        data.Set("stage", Stage);
        data.Set("availableTime", AvailableTime);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data != null)
        {
            ID = data.Get("comboID", ID);
            Stage = data.Get("stage", Stage);
            AvailableTime = data.Get("availableTime", AvailableTime);
        }
    }
}

/// <summary>
/// The kinds of actions that the project's data can refer to. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum ActionSelectType
{
    Attack = 0, CounterAttack = 1, Ability = 2, Item = 3, Defend = 4, Escape = 5, Death = 6, None = 7, ChangeMember = 8,
    ClassAbility = 9, Shortcut = 10,
}
