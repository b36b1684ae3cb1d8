using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

public enum GameOptionType
{
    Custom = 0, MusicVolume = 1, SoundVolume = 2, TextSpeed = 3, RandomBattleChance = 4, GlobalVolume = 5,
}

public enum GameVariableInputType { String = 0, Bool = 1, Float = 2 }

/// <summary>An option of the game that players can change: a volume, a speed, or a game variable.</summary>
public class GameOption : BaseData
{
    public GameOptionType type;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");

    /// <summary>The game variable that the option changes; only for options of the game's own.</summary>
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;

    /// <summary>Whether the number replaces the variable's value, is added to it, or changes it otherwise.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    /// <summary>Only whole numbers can be chosen.</summary>
    public bool asInt;

    /// <summary>The lowest number that can be chosen. Without a lowest and a highest one the option is missing.</summary>
    public FloatValue? minValue;
    public FloatValue? maxValue;

    /// <summary>The volume is shown from 0 to 10; otherwise from 0 to 1.</summary>
    public bool volumeAsInt;

    /// <summary>The option changes the volume of a single music channel, not that of all music.</summary>
    public bool useChannel;
    public int channel;

    /// <summary>The lowest text speed that can be chosen; 0 shows texts at once.</summary>
    public int minTextSpeed;
    public int maxTextSpeed = 4;

    /// <summary>How often random battles can come at most, in percent of the usual.</summary>
    public float maxRandomBattleChance = 100;

    /// <summary>Only whole percents can be chosen.</summary>
    public bool rbcAsInt;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("fieldName", out string title) && name.Length > 0)
            name[0] = title;
    }

    /// <summary>What the field began with, before that was cut to the field's range.</summary>
    private object? initialValue;

    /// <summary>What the variable held then, with its fraction.</summary>
    private float? initialNumber;

    /// <summary>A field with the present value; none where the data names no option, or no range for a number.</summary>
    public BaseValueInput? GetValueInput(VariableHandler? variableHandler)
    {
        if (Read(variableHandler) is not { } value)
            return null;
        if (HasNoRange)
        {
            EngineLog.Warning($"The option {name.Spoken()} needs a least and a greatest value.");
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

    /// <summary>The present value, of the type that the field has.</summary>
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

    // The cast keeps the whole number from becoming a float again.
    private static object Number(float value, bool isInt) => isInt ? (object)(int)value : value;

    private object Volume(float volume) => Number(volumeAsInt ? volume * 10 : volume, volumeAsInt);

    /// <summary>A field of another kind changes nothing.</summary>
    public void SetNewValue(VariableHandler? variableHandler, BaseValueInput? input) => Write(variableHandler, floatOperator, input switch
    {
        IntValueInput field => field.value,
        FloatValueInput field => field.value,
        BoolValueInput field => field.value,
        StringValueInput field => field.value,
        _ => (object?)null,
    });

    /// <summary>Gives back the value that the field began with.</summary>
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
                // The player moves it step by step and then accepts: what is added is added once.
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

/// <summary>The fields of the options that the player is changing: each change takes effect at once, and cancelling puts all back.</summary>
internal sealed class OptionFields
{
    private GameOption[] options = [];
    private List<BaseValueInput?> fields = [];

    /// <summary>Makes a field for each option.</summary>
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

    /// <summary>Does nothing once it is settled.</summary>
    public void Settle(bool isAccepted)
    {
        for (var i = 0; i < fields.Count; i++)
            if (isAccepted)
                options[i].SetNewValue(Tarv.Game.Variables, fields[i]);
            else if (fields[i] != null)
                options[i].ResetValue(Tarv.Game.Variables);
        // Some are kept for the next start, which may come sooner than the player thinks.
        if (fields.Count > 0)
            Preferences.Flush();
        fields = [];
    }

    public void Drop() => fields = [];
}
