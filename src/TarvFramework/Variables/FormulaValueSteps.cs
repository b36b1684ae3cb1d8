namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Value")]
public class ValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaFloat value = new();
}

[TarvEditorHelp("Random Value"), TarvNodeInfo("Value")]
public class RandomValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool asInt;
    public FormulaFloat min = new();
    public FormulaFloat max = new();
}

/// <summary>Takes the lower of two values.</summary>
[TarvEditorHelp("Minimum Value"), TarvNodeInfo("Value")]
public class MinimumValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaFloat min = new();
    public FormulaFloat max = new();
}

/// <summary>Takes the higher of two values.</summary>
[TarvEditorHelp("Maximum Value"), TarvNodeInfo("Value")]
public class MaximumValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaFloat min = new();
    public FormulaFloat max = new();
}

[TarvEditorHelp("Limit Value"), TarvNodeInfo("Base")]
public class LimitValueStep : BaseFormulaStep
{
    public bool useMin;
    public float min;
    public bool useMax;
    public float max;
}

[TarvEditorHelp("Rounding"), TarvNodeInfo("Base")]
public class RoundingStep : BaseFormulaStep
{
    public Rounding rounding;
    public bool doSum;
}

[TarvEditorHelp("Absolute Value"), TarvNodeInfo("Base")]
public class AbsoluteValueStep : BaseFormulaStep;

[TarvEditorHelp("Status Value"), TarvNodeInfo("Combatant")]
public class StatusValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueOrigin svOrigin = StatusValueOrigin.Current;

    /// <summary>Reads the values of the whole group and combines them.</summary>
    public bool wholeGroup;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;

    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;
}

/// <summary>A random value between two status values.</summary>
[TarvEditorHelp("Random Status Value"), TarvNodeInfo("Combatant")]
public class RandomStatusValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool asInt;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueOrigin svOrigin = StatusValueOrigin.Current;
    public bool wholeGroup;
    public bool onlyBattle = true;
    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;
    public FormulaStatusOrigin origin2 = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id2;
    public StatusValueOrigin svOrigin2 = StatusValueOrigin.Current;
    public bool wholeGroup2;
    public bool onlyBattle2 = true;
    public MultiFloatValueUse multiValueType2 = MultiFloatValueUse.Add;
}

[TarvEditorHelp("Attack Attribute"), TarvNodeInfo("Combatant")]
public class AttackAttributeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>The attribute within its set.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;
}

[TarvEditorHelp("Defence Attribute"), TarvNodeInfo("Combatant")]
public class DefenceAttributeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>The attribute within its set.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;
}

[TarvEditorHelp("Level"), TarvNodeInfo("Combatant")]
public class LevelStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useClass;
    public bool useMax;

    /// <summary>Reads the average of the combatant's group.</summary>
    public bool useAverage;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;
}

[TarvEditorHelp("Turn"), TarvNodeInfo("Combatant")]
public class TurnStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();

    /// <summary>Reads the average of the combatant's group.</summary>
    public bool useAverage;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;
}

[TarvEditorHelp("Turn Value"), TarvNodeInfo("Combatant")]
public class TurnValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();

    /// <summary>Reads the average of the combatant's group.</summary>
    public bool useAverage;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;
}

[TarvEditorHelp("Action Bar"), TarvNodeInfo("Combatant")]
public class ActionBarStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool usedActionBar;

    /// <summary>Reads the average of the combatant's group.</summary>
    public bool useAverage;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;
}

[TarvEditorHelp("Action Time"), TarvNodeInfo("Combatant")]
public class ActionTimeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useMax;

    /// <summary>Reads the average of the combatant's group.</summary>
    public bool useAverage;

    /// <summary>Of the group, only those who fight count.</summary>
    public bool onlyBattle = true;
}

[TarvEditorHelp("Inventory Space"), TarvNodeInfo("Combatant")]
public class InventorySpaceStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useMax;
}

[TarvEditorHelp("Inventory Quantity"), TarvNodeInfo("Combatant")]
public class InventoryQuantityStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int itemID;
}

[TarvEditorHelp("Equipment Durability"), TarvNodeInfo("Combatant")]
public class EquipmentDurabilityStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool useMaxDurability;
    public StringValue selectedKey = new();

    /// <summary>Only the first selected equipment counts, instead of all together.</summary>
    public bool useFirst;
}

[TarvEditorHelp("Distance"), TarvNodeInfo("Position")]
public class DistanceStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool ignoreHeightDistance;

    /// <summary>Measures from centre to centre, without the combatants' radii.</summary>
    public bool ignComRad;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignY", ignoreHeightDistance);
    }
}

[TarvEditorHelp("Angle"), TarvNodeInfo("Position")]
public class AngleStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool direction;
    public HorizontalPlaneType horizontalPlane;
    public bool fromTarget;
}
