namespace TarvFramework;

/// <summary>An input field in a dialogue, with which the player sets a game variable.</summary>
public class GameVariableInput : BaseData
{
    /// <summary>The label of the input field, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");
    public StringValue variableKey = new();
    public GameVariableInputType inputType;

    /// <summary>Whether a text field hides what the player types, as for a password.</summary>
    public bool isPassword;

    /// <summary>Maximum number of characters in a text field; 0 for no limit.</summary>
    public int maxLength;

    /// <summary>How the entered number changes the variable, for example by replacing its value or being added to it.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    /// <summary>Whether the slider offers only whole numbers; used only if <see cref="inputType"/> is "Float".</summary>
    public bool asInt;

    /// <summary>Lowest number on the slider; used only if <see cref="inputType"/> is "Float".</summary>
    public EventFloat? minValue;

    /// <summary>Highest number on the slider; used only if <see cref="inputType"/> is "Float".</summary>
    public EventFloat? maxValue;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (name.Length > 0)
            name[0] = data.Get("fieldName", name[0]);
    }

    /// <summary>Returns an input field that shows the variable's current value.</summary>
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

    /// <summary>
    /// Changes the variable according to what the player has entered in <paramref name="input"/>. Does nothing if that
    /// is another type of input than <see cref="inputType"/>.
    /// </summary>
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
