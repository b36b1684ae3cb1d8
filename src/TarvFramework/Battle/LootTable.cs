/*
 * Holds the editable data for what combatants yield: loot lists, experience and status value
 * rewards, and steal chances. LootSettings keeps the array of Loot entries and exposes it to its
 * base class, each Loot owns an array of LootTable, and each table carries its own level range,
 * variable condition, money and item drops. The reward and steal types stand apart from that chain
 * and share no state with it.
 */
using System;
using Halden;

namespace TarvFramework;

public class ExperienceLoot : BaseData
{
    public int experience;
    public int baseLevel = 1;
    public int classLevel = 1;
}

public class LootSettings(TarvProjectAsset project) : ListSettings<Loot>(project)
{
    /// <summary>
    /// Starts with one entry, so index 0 is valid before anything has been added.
    /// </summary>
    public Loot[] data = [new("Default Loot")];

    public override string FILENAME => "loot";
    public override TarvDataType DataType => TarvDataType.Loot;
    /// <summary>
    /// Hands out the field itself, not a copy of the reference. An array can't grow, so the base
    /// class can change the number of entries only by assigning a new array through this.
    /// </summary>
    protected override ref Loot[] Entries => ref data;

    protected override Loot NewEntry() => new("New");

    protected override string NameOf(Loot entry) => entry.name;
}

public class Loot : BaseIndexData
{
    public string name = "";
    public bool useFirstFoundTable = true;
    public LootTable[] table = [];

    /// <summary>
    /// The constructor below suppresses the implicit parameterless one, so without this line new
    /// Loot() wouldn't compile.
    /// </summary>
    public Loot() { }

    public Loot(string name) => this.name = name;
}

public class LootTable : BaseData
{
    public int minLevel = 1;
    public int maxLevel = 99;
    public bool isClassLevel;
    public bool useVarCon;
    public LootVariableOrigin varConOrigin;
    public VariableCondition? variableCondition;
    public bool useVarSet;
    public bool varSetOnlyOnDrop;
    public LootVariableOrigin varSetOrigin;
    public VariableSetter? variableSetter;
    public bool getRandom;
    public int[] money = [];
    public ItemGain[] itemDrop = [];

    public Loot Add() => throw new NotImplementedException();

    public Loot Copy(int index) => throw new NotImplementedException();

    public Loot GetCopy(int index) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public Loot Move(int index, bool down) => throw new NotImplementedException();

    public bool CheckVariables(Combatant combatant) => throw new NotImplementedException();

    public bool SetVariables(Combatant combatant) => throw new NotImplementedException();

    public void ExperienceLoot(int exp, int lvl, DataObject clvl) => throw new NotImplementedException();

    public DataObject SaveGame => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>
/// The explicit numbers keep their meaning if the names are reordered. Global is 0, so it is also
/// what varConOrigin and varSetOrigin hold until they are set.
/// </summary>
public enum LootVariableOrigin { Global = 0, Combatant = 1, Spawner = 2 }

public class ExperienceReward : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public FloatValue rewardValue = new();
    public bool useChance;
    /// <summary>
    /// Stays null until it is set, unlike rewardValue, so turning on useChance alone doesn't
    /// provide a value.
    /// </summary>
    public FloatValue? chance;
    public bool wholeGroup;
    public bool onlyBattleGroup;
    public bool split;

    public void AddExperience(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>
/// Has the same fields as ExperienceReward but no common base beyond BaseData, so a field added to
/// one doesn't appear in the other.
/// </summary>
public class NormalStatusValueReward : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public FloatValue rewardValue = new();
    public bool useChance;
    public FloatValue? chance;
    public bool wholeGroup;
    public bool onlyBattleGroup;
    public bool split;

    public void AddValue(Combatant combatant) => throw new NotImplementedException();
}

public class LevelDifferenceFactor : BaseData
{
    public int levelDifference;
    /// <summary>
    /// Starts at 1, which leaves a multiplied amount unchanged, whereas the default of 0 would wipe
    /// it out.
    /// </summary>
    public float factor = 1;
    public Rounding rounding;

    public int GetExperience(int exp) => throw new NotImplementedException();
}

/// <summary>
/// Items and money have separate switches, chances and bonuses, so either can be set up without the
/// other. Both switches start off, and both chances start as null.
/// </summary>
public class StealChance : BaseData
{
    public bool stealItem;
    public FloatValue? itemChance;
    public float itemBonus;
    public bool fixItem;
    public ItemDropTypeSimple itemType;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public bool stealMoney;
    public FloatValue? moneyChance;
    public float moneyBonus;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    public bool fixMoney;
    public int money;

    public void Steal(Combatant user, Combatant target, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();
}
