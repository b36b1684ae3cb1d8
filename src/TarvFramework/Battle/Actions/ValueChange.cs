using System;

namespace TarvFramework;

public enum ValueOrigin { Value = 0, Status = 1, Formula = 2, Random = 3 }

/// <summary>A change of one status value: damage, healing, a cost.</summary>
public class ValueChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool ignoreBarrier;
    public bool ignoreStatusChangeModifier;
    public bool showNotification = true;
    public bool showConsole = true;
    public SimpleOperator simpleOperator;

    /// <summary>Where the amount comes from; the fields up to <see cref="randomMax"/> belong to one origin each.</summary>
    public ValueOrigin valueOrigin;
    public int value;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int valID;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;

    /// <summary>Previews show the range between two formulas of their own.</summary>
    public bool formulaMinMaxDisplay;
    [TarvEditorInfo(TarvDataType.Formula)] public int minFormulaID;
    public float minInitialValue;
    [TarvEditorInfo(TarvDataType.Formula)] public int maxFormulaID;
    public float maxInitialValue;
    public int randomMin;

    /// <summary>Not reached itself.</summary>
    public int randomMax;

    /// <summary>A factor of the amount.</summary>
    public float efficiency = 1;

    /// <summary>Ends the target's casting.</summary>
    public bool cancelCasts;

    /// <summary>The target may block this change alone.</summary>
    public bool blockable;
    public bool ignoreDefend;

    /// <summary>How much the user absorbs is up to its status effects.</summary>
    public bool useAbsorbEffect;
    public bool absorb;
    public bool absorbPositive;

    /// <summary>Percent.</summary>
    public float absorbePercent;
    public bool useAttributeChanges;
    public StatusValueAttributeChange? attributeChanges;

    /// <summary>Who must meet the requirement.</summary>
    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Attributes had no settings of their own.
        if (!data.Contains<bool>("useEffectAttributes"))
            return;
        useAttributeChanges = true;
        attributeChanges = new();
        attributeChanges.SetData(data);
    }

    public bool IsAdd => simpleOperator == SimpleOperator.Add;

    public bool IsSub => simpleOperator == SimpleOperator.Sub;

    public bool IsSet => simpleOperator == SimpleOperator.Set;

    /// <summary>Previews show a range instead of one amount.</summary>
    public bool HasRandomDisplay() => throw new NotImplementedException();

    public bool CheckRequirements(Combatant user, Combatant target) => throw new NotImplementedException();

    public int GetChange(Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();

    public int GetDisplayChangeMin(Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();

    public int GetDisplayChangeMax(Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();

    /// <returns>The amount of the change.</returns>
    public int ChangeValue(Combatant user, Combatant target, float damageFactor, float damageMultiplier, ActionResults? results, bool isCritical, DamageType? damageType, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();
}
