using System;

namespace TarvFramework;

/// <summary>A field of a dialogue in which the player sets a game variable.</summary>
public class GameVariableInput : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;

    /// <summary>How an entered number changes the variable.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public bool asInt;
    public EventFloat? minValue;
    public EventFloat? maxValue;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (name.Length > 0)
            name[0] = data.Get("fieldName", name[0]);
    }

    /// <summary>The field with the variable's present value.</summary>
    public BaseValueInput? GetValueInput(BaseEvent baseEvent, VariableHandler variableHandler) => throw new NotImplementedException();

    public void SetNewValue(VariableHandler? variableHandler, BaseValueInput? input) => throw new NotImplementedException();
}
