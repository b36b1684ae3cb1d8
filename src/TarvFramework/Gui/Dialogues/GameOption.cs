using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

public enum GameOptionType
{
    Custom = 0, MusicVolume = 1, SoundVolume = 2, TextSpeed = 3, RandomBattleChance = 4, GlobalVolume = 5,
}

public enum GameVariableInputType { String = 0, Bool = 1, Float = 2 }

/// <summary>An option that the player can change, such as a volume, the speed of texts, or a variable of the game.</summary>
public class GameOption : BaseData
{
    public GameOptionType type;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");

    /// <summary>The game variable that the option changes; used only if <see cref="type"/> is "Custom".</summary>
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;

    /// <summary>How the chosen number changes the variable, for example by replacing the old value or by being added to it.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    /// <summary>Whether only whole numbers can be chosen.</summary>
    public bool asInt;

    /// <summary>
    /// The lowest number that can be chosen for a game variable. An option for a number variable isn't
    /// shown if this or <see cref="maxValue"/> is null.
    /// </summary>
    public FloatValue? minValue;
    public FloatValue? maxValue;

    /// <summary>Whether the volume is shown from 0 to 10, instead of from 0 to 1.</summary>
    public bool volumeAsInt;

    /// <summary>Whether the option changes the volume of a single music channel, instead of all music.</summary>
    public bool useChannel;
    public int channel;

    /// <summary>The lowest text speed that can be chosen. At speed 0, texts appear immediately instead of letter by letter.</summary>
    public int minTextSpeed;
    public int maxTextSpeed = 4;

    /// <summary>The highest chance of random battles that can be chosen, in percent of the usual chance.</summary>
    public float maxRandomBattleChance = 100;

    /// <summary>Whether the chance of random battles can only be a whole percentage.</summary>
    public bool rbcAsInt;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("fieldName", out string title) && name.Length > 0)
            name[0] = title;
    }

    /// <summary>
    /// The option's value when the control that changes it was created. Resetting the option restores this
    /// value, even if it is outside the control's range.
    /// </summary>
    private object? initialValue;

    /// <summary>
    /// The variable's value when the option's control was created, including its fraction; null if the option isn't a number variable.
    /// </summary>
    private float? initialNumber;

    /// <summary>
    /// Creates the control with which the player changes the option. Returns null if the value can't be read or its range isn't set.
    /// </summary>
    public BaseValueInput? GetValueInput(VariableHandler? variableHandler)
    {
        if (Read(variableHandler) is not { } value)
            return null;
        if (HasNoRange)
        {
            EngineLog.Warning($"The option \"{name.Spoken()}\" isn't shown, because it has no range. Set both its minimum and its maximum value.");
            return null;
        }
        initialValue = value;
        initialNumber = type == GameOptionType.Custom && inputType == GameVariableInputType.Float ? variableHandler!.GetFloat(variableKey.GetValue()) : null;
        var (title, (min, max)) = (name.Spoken(), Range);
        return value switch
        {
            int number => new IntValueInput(number, (int)min, (int)max, title),
            float number => new FloatValueInput(number, min, max, title),
            bool isOn => new BoolValueInput(isOn, title),
            _ => new StringValueInput((string)value, title, isPassword),
        };
    }

    private bool HasNoRange => type == GameOptionType.Custom && inputType == GameVariableInputType.Float && (minValue == null || maxValue == null);

    private (float Min, float Max) Range => type switch
    {
        GameOptionType.Custom => (Of(minValue), Of(maxValue)),
        GameOptionType.TextSpeed => (minTextSpeed, maxTextSpeed),
        GameOptionType.RandomBattleChance => (0, maxRandomBattleChance),
        _ => (0, volumeAsInt ? 10 : 1),
    };

    private static float Of(FloatValue? bound) => bound?.GetValue(Tarv.Game.ActiveGroup.Leader, Tarv.Game.ActiveGroup.Leader) ?? 0;

    /// <summary>
    /// Returns the option's current value as a string, bool, int or float, depending on the option's
    /// control. Returns null if the option has no value.
    /// </summary>
    private object? Read(VariableHandler? store) => type switch
    {
        GameOptionType.Custom => store == null ? null : inputType switch
        {
            GameVariableInputType.String => store.GetString(variableKey.GetValue()),
            GameVariableInputType.Bool => store.GetBool(variableKey.GetValue()),
            GameVariableInputType.Float => Number(store.GetFloat(variableKey.GetValue()), asInt),
            _ => null,
        },
        GameOptionType.MusicVolume => Volume(useChannel ? Tarv.Music[channel].Volume : Tarv.Game.OwnMusicVolume),
        GameOptionType.SoundVolume => Volume(Tarv.Game.OwnSoundVolume),
        GameOptionType.GlobalVolume => Volume(Tarv.Game.GlobalVolume),
        GameOptionType.TextSpeed => Tarv.Game.TextSpeed,
        GameOptionType.RandomBattleChance => Number(Tarv.Game.RandomBattleChance, rbcAsInt),
        _ => null,
    };

    // Without the cast, both branches would have the type float, and the int would become a float again.
    private static object Number(float value, bool isInt) => isInt ? (object)(int)value : value;

    private object Volume(float volume) => Number(volumeAsInt ? volume * 10 : volume, volumeAsInt);

    /// <summary>Applies the value that the player has set in the control. Does nothing if the control's type doesn't fit the option.</summary>
    public void SetNewValue(VariableHandler? variableHandler, BaseValueInput? input) => Write(variableHandler, floatOperator, input switch
    {
        IntValueInput field => field.value,
        FloatValueInput field => field.value,
        BoolValueInput field => field.value,
        StringValueInput field => field.value,
        _ => (object?)null,
    });

    /// <summary>Restores the value that the option had when its control was created.</summary>
    public void ResetValue(VariableHandler? variableHandler) => Write(variableHandler, FormulaOperator.Set, initialValue);

    private void Write(VariableHandler? store, FormulaOperator change, object? value)
    {
        if (value == null || Read(store)?.GetType() != value.GetType())
            return;
        var number = value is int whole ? whole : value as float? ?? 0;
        var volume = volumeAsInt ? number / 10 : number;
        switch (type)
        {
            case GameOptionType.Custom when value is string text:
                store!.Set(variableKey.GetValue(), text);
                break;
            case GameOptionType.Custom when value is bool isOn:
                store!.Set(variableKey.GetValue(), isOn);
                break;
            case GameOptionType.Custom:
                // Restores the variable's old value first. Otherwise each step of the slider would add its
                // number to the result of the step before.
                if (initialNumber is { } before)
                    store!.Set(variableKey.GetValue(), before);
                store!.ChangeFloat(variableKey.GetValue(), number, change);
                break;
            case GameOptionType.MusicVolume when useChannel:
                Tarv.Music[channel].Volume = volume;
                break;
            case GameOptionType.MusicVolume:
                Tarv.Game.MusicVolume = volume;
                break;
            case GameOptionType.SoundVolume:
                Tarv.Game.SoundVolume = volume;
                break;
            case GameOptionType.GlobalVolume:
                Tarv.Game.GlobalVolume = volume;
                break;
            case GameOptionType.TextSpeed:
                Tarv.Game.TextSpeed = (int)number;
                break;
            case GameOptionType.RandomBattleChance:
                Tarv.Game.RandomBattleChance = number;
                break;
        }
    }
}

/// <summary>
/// The controls with which the player changes options. Each change takes effect immediately, and cancelling restores all old values.
/// </summary>
internal sealed class OptionFields
{
    private GameOption[] options = [];
    private List<BaseValueInput?> fields = [];

    /// <summary>Creates a control for each option; null for an option that can't be shown.</summary>
    public List<BaseValueInput?> Begin(GameOption[] options)
    {
        this.options = options;
        return fields = [.. options.Select(static option => option.GetValueInput(Tarv.Game.Variables))];
    }

    public void Change(int index)
    {
        if (index >= 0 && index < fields.Count)
            options[index].SetNewValue(Tarv.Game.Variables, fields[index]);
    }

    /// <summary>
    /// Accepts the new values of all options, or restores the old ones if the player has cancelled. A second call does nothing.
    /// </summary>
    public void Settle(bool isAccepted)
    {
        for (var i = 0; i < fields.Count; i++)
            if (isAccepted)
                options[i].SetNewValue(Tarv.Game.Variables, fields[i]);
            else if (fields[i] != null)
                options[i].ResetValue(Tarv.Game.Variables);
        // Some options are kept in the preferences. Writes them to the disk now, so that they aren't lost if the game crashes.
        if (fields.Count > 0)
            Preferences.Flush();
        fields = [];
    }

    public void Drop() => fields = [];
}
