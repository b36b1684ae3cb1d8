using System;

namespace TarvFramework;

public class GameOption : BaseData
{
    public GameOptionType type;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public bool asInt;
    public FloatValue? minValue;
    public FloatValue? maxValue;
    public bool volumeAsInt;
    public bool useChannel;
    public int channel;
    public int minTextSpeed;
    public int maxTextSpeed = 4;
    public float maxRandomBattleChance = 100;
    public bool rbcAsInt;

    public BaseValueInput GetValueInput(VariableHandler variableHandler) => throw new NotImplementedException();

    public void SetNewValue(VariableHandler variableHandler, BaseValueInput input) => throw new NotImplementedException();

    public void ResetValue(VariableHandler variableHandler) => throw new NotImplementedException();
}

public enum GameOptionType
{
    Custom = 0, MusicVolume = 1, SoundVolume = 2, TextSpeed = 3, RandomBattleChance = 4, GlobalVolume = 5,
}

public enum GameVariableInputType { String = 0, Bool = 1, Float = 2 }
