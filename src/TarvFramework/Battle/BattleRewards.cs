using System;

namespace TarvFramework;

/// <summary>
/// The experience of a defeated enemy, kept until it is collected: how much of it each member receives depends on the
/// difference of their levels.
/// </summary>
public class ExperienceLoot : ISaveData
{
    public int experience;
    public int baseLevel = 1;
    public int classLevel = 1;

    public ExperienceLoot() { }

    public ExperienceLoot(int exp, int lvl, int clvl) => (experience, baseLevel, classLevel) = (exp, lvl, clvl);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("experience", experience);
        data.Set("baseLevel", baseLevel);
        data.Set("classLevel", classLevel);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        experience = data.Get("experience", experience);
        baseLevel = data.Get("baseLevel", baseLevel);
        classLevel = data.Get("classLevel", classLevel);
    }
}

/// <summary>Experience for defeating an enemy or finishing a quest.</summary>
public class ExperienceReward : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public FloatValue rewardValue = new();

    /// <summary>The chance lies within the game's random range.</summary>
    public bool useChance;
    public FloatValue? chance;

    // Who receives it; in battles the settings of the battle's end decide.
    public bool wholeGroup;
    public bool onlyBattleGroup;
    public bool split;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("reward", out int reward))
            rewardValue = new(reward);
    }

    /// <summary>Hands the reward out.</summary>
    public void AddExperience(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>The same for a status value of the normal kind.</summary>
public class NormalStatusValueReward : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public FloatValue rewardValue = new();

    /// <summary>The chance lies within the game's random range.</summary>
    public bool useChance;
    public FloatValue? chance;

    // Who receives it; in battles the settings of the battle's end decide.
    public bool wholeGroup;
    public bool onlyBattleGroup;
    public bool split;

    /// <summary>Hands the reward out.</summary>
    public void AddValue(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>How much of an experience counts at one difference of levels.</summary>
public class LevelDifferenceFactor : BaseData
{
    /// <summary>The receiver's level less that of the defeated enemy.</summary>
    public int levelDifference;
    public float factor = 1;
    public Rounding rounding;

    public int GetExperience(int exp) => throw new NotImplementedException();
}

/// <summary>How an ability steals.</summary>
public class StealChance : BaseData
{
    public bool stealItem;
    public FloatValue? itemChance;

    /// <summary>Added to the chance.</summary>
    public float itemBonus;

    /// <summary>This item, even where the target lets none be stolen.</summary>
    public bool fixItem;
    public ItemDropTypeSimple itemType;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(itemType))] public int itemID;
    public bool stealMoney;
    public FloatValue? moneyChance;
    public float moneyBonus;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>This sum; else what the target says.</summary>
    public bool fixMoney;
    public int money;

    public void Steal(Combatant user, Combatant target, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        if (stealItem || stealMoney)
            throw new NotImplementedException();
    }
}
