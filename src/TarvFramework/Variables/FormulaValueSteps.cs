namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Value")]
public class ValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaFloat value = new();
}

[TarvEditorHelp("Random Value")]
public class RandomValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool asInt;
    public FormulaFloat min = new();
    public FormulaFloat max = new();
}

[TarvEditorHelp("Minimum Value")]
public class MinimumValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaFloat? min;
    public FormulaFloat? max;
}

[TarvEditorHelp("Maximum Value")]
public class MaximumValueStep : BaseFormulaStep;

[TarvEditorHelp("Limit Value")]
public class LimitValueStep : BaseFormulaStep
{
    public bool useMin;
    public float min;
    public bool useMax;
    public float max;
}

[TarvEditorHelp("Rounding")]
public class RoundingStep : BaseFormulaStep
{
    public Rounding rounding;
    public bool doSum;
}

[TarvEditorHelp("Absolute Value")]
public class AbsoluteValueStep : BaseFormulaStep;

[TarvEditorHelp("Status Value")]
public class StatusValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueOrigin svOrigin;
    public bool wholeGroup;
    public bool onlyBattle = true;
    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;
}

[TarvEditorHelp("Random Status Value")]
public class RandomStatusValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool asInt;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueOrigin svOrigin;
    public bool wholeGroup;
    public bool onlyBattle = true;
    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;
    public StatusValueStep? origin2;
    public StatusValueStep? id2;
    public StatusValueStep? svOrigin2;
    public StatusValueStep? wholeGroup2;
    public StatusValueStep? onlyBattle2;
    public StatusValueStep? multiValueType2;
}

[TarvEditorHelp("Attack Attribute")]
public class AttackAttributeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueStep? id2;
}

[TarvEditorHelp("Defence Attribute")]
public class DefenceAttributeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueStep? id2;
}

[TarvEditorHelp("Level")]
public class LevelStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useClass;
    public bool useMax;
    public bool useAverage;
    public bool onlyBattle = true;
}

[TarvEditorHelp("Turn")]
public class TurnStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useAverage;
    public bool onlyBattle = true;
}

[TarvEditorHelp("Turn Value")]
public class TurnValueStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useAverage;
    public bool onlyBattle = true;
}

[TarvEditorHelp("Action Bar")]
public class ActionBarStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;
}

[TarvEditorHelp("Action Time")]
public class ActionTimeStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useMax;
    public bool useAverage;
    public bool onlyBattle = true;
}

[TarvEditorHelp("Inventory Space")]
public class InventorySpaceStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public bool useMax;
}

[TarvEditorHelp("Inventory Quantity")]
public class InventoryQuantityStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public FormulaStatusOrigin origin = new();
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
}

[TarvEditorHelp("Equipment Durability")]
public class EquipmentDurabilityStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool useMaxDurability;
    public StringValue selectedKey = new();
    public bool useFirst;
}

[TarvEditorHelp("Distance")]
public class DistanceStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool ignoreHeightDistance;
    public bool ignComRad;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: ignY
    }
}

[TarvEditorHelp("Angle")]
public class AngleStep : BaseFormulaStep
{
    public FormulaOperator formulaOperator = FormulaOperator.Set;
    public bool direction;
    public HorizontalPlaneType horizontalPlane;
    public bool fromTarget;
}
