/*
 * Defines action combos as nested data and holds a combatant's progress through one.
 * ActionCombosSettings keeps the list of combos; each combo has stages, and each stage has the
 * requirements for its actions and an optional replacement action. ActionCombo refers to a combo
 * by its ID and to a stage by its index. The defaults give a new combo one stage with one
 * requirement, so index 0 exists at both levels.
 */
using System;

namespace TarvFramework;

public class ComboInputKey : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int inputKeyID;

    /// <summary>Seconds.</summary>
    public float timeout = 1;
    [TarvEditorInfo(TarvDataType.InputKey)] public int[] ignoreKeyID = [];
    public int[] ignore = [];
}

public class ActionComboSettings : BaseIndexData
{
    public string name = "";
    public ActionTimeDecreaseType decreaseTime;
    public ActionComboStageSettings[] action = [new()];

    public ActionComboSettings() { }

    public ActionComboSettings(string name) => this.name = name;
}

public class ActionComboStageSettings : BaseData
{
    /// <summary>Seconds; 0 means no limit.</summary>
    public float availableTime;
    public ActionComboRequirement[] requirementAction = [new()];
    public bool useReplacementAction;
    public bool resetStageOnFail;
    public ActionSelection? replacementAction;
}

public class ActionComboRequirement : BaseData
{
    /// <summary>
    /// A new requirement starts as Attack, since that is 0, with anyAttack set to true.
    /// </summary>
    public ActionSelectType type;
    public bool anyAttack = true;
    public int attackIndex;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool abilityAnyLevel = true;
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public ShortcutSlot slot = new();

    public bool CheckAction(BaseAction action) => throw new NotImplementedException();
}

public class ActionCombosSettings(TarvProjectAsset project) : ListSettings<ActionComboSettings>(project)
{
    public ActionComboSettings[] data = [new("Default Combo")];

    public override string FILENAME => "actionCombos";
    public override TarvDataType DataType => TarvDataType.ActionCombo;
    /// <summary>
    /// Returns the field itself by reference, so the base class can assign a longer or shorter
    /// array and data changes with it. Returning a copy of the reference would lose such an
    /// assignment.
    /// </summary>
    protected override ref ActionComboSettings[] Entries => ref data;
    protected override string Word => "ActionComboSetting";

    protected override ActionComboSettings NewEntry() => new("New");

    protected override string NameOf(ActionComboSettings entry) => entry.name;
}

public class ActionCombo : ISaveData
{
    /// <summary>
    /// Starts at −1, which is no array index, so an unset progress can't be mistaken for the combo
    /// at 0.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID = -1;
    public int stage;

    /// <summary>Seconds.</summary>
    public float availableTime;
    public ActionComboSettings? settings;
    public BaseAction? usedAction;

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>
/// Values 0 to 8 match ActionType, but 9 and 10 don't: 9 is ClassAbility here and Join there. A
/// cast between the two is therefore right only up to 8.
/// </summary>
public enum ActionSelectType
{
    Attack = 0, CounterAttack = 1, Ability = 2, Item = 3, Defend = 4, Escape = 5, Death = 6, None = 7, ChangeMember = 8,
    ClassAbility = 9, Shortcut = 10,
}
