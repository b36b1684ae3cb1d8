namespace TarvFramework;

/// <summary>A field of a dialogue in which the player sets a game variable.</summary>
public class GameVariableInput : BaseData
{
    /// <summary>The field's label.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");
    public StringValue variableKey = new();
    public GameVariableInputType inputType;

    /// <summary>A text field shows stars instead of letters.</summary>
    public bool isPassword;

    /// <summary>The most characters that a text field takes; 0 sets no limit.</summary>
    public int maxLength;

    /// <summary>How an entered number changes the variable.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    /// <summary>The slider takes whole numbers only.</summary>
    public bool asInt;

    /// <summary>The lowest number that the slider gives; only for numbers.</summary>
    public EventFloat? minValue;

    /// <summary>The highest number that the slider gives; only for numbers.</summary>
    public EventFloat? maxValue;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (name.Length > 0)
            name[0] = data.Get("fieldName", name[0]);
    }

    /// <summary>The field with the variable's present value.</summary>
    public BaseValueInput? GetValueInput(BaseEvent baseEvent, VariableHandler variableHandler)
    {
        var (key, label) = (variableKey.GetValue(), name.Spoken());
        return inputType switch
        {
            GameVariableInputType.Float when asInt => new IntValueInput((int)variableHandler.GetFloat(key), (int)Of(minValue), (int)Of(maxValue), label),
            GameVariableInputType.Float => new FloatValueInput(variableHandler.GetFloat(key), Of(minValue), Of(maxValue), label),
            GameVariableInputType.Bool => new BoolValueInput(variableHandler.GetBool(key), label),
            GameVariableInputType.String => new StringValueInput(variableHandler.GetString(key), label, isPassword, longest: maxLength > 0 ? maxLength : -1),
            _ => null,
        };

        float Of(EventFloat? bound) => bound?.GetValue(baseEvent) ?? 0;
    }

    /// <summary>A field of another kind changes nothing.</summary>
    public void SetNewValue(VariableHandler? variableHandler, BaseValueInput? input)
    {
        var key = variableKey.GetValue();
        if (inputType == GameVariableInputType.Float && (asInt ? (input as IntValueInput)?.value : (input as FloatValueInput)?.value) is { } number)
            variableHandler?.ChangeFloat(key, number, floatOperator);
        else if (inputType == GameVariableInputType.Bool && input is BoolValueInput toggle)
            variableHandler?.Set(key, toggle.value);
        else if (inputType == GameVariableInputType.String && input is StringValueInput text)
            variableHandler?.Set(key, text.value);
    }
}
