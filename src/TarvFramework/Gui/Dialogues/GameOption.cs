using System;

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
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;
    public FormulaOperator floatOperator = FormulaOperator.Set;

    /// <summary>Whole numbers only.</summary>
    public bool asInt;
    public FloatValue? minValue;
    public FloatValue? maxValue;

    /// <summary>From 0 to 10 instead of 0 to 1.</summary>
    public bool volumeAsInt;

    /// <summary>The volume of one channel of the music.</summary>
    public bool useChannel;
    public int channel;

    /// <summary>0 shows texts at once.</summary>
    public int minTextSpeed;
    public int maxTextSpeed = 4;

    /// <summary>Percent.</summary>
    public float maxRandomBattleChance = 100;
    public bool rbcAsInt;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("fieldName", out string title) && name.Length > 0)
            name[0] = title;
    }

    /// <summary>A field with the present value.</summary>
    public BaseValueInput? GetValueInput(VariableHandler variableHandler) => throw new NotImplementedException();

    public void SetNewValue(VariableHandler variableHandler, BaseValueInput input) => throw new NotImplementedException();

    /// <summary>Gives back the value that the field began with.</summary>
    public void ResetValue(VariableHandler variableHandler) => throw new NotImplementedException();
}
