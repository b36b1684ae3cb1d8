using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What a combatant, a collector or a shop holds by chance.</summary>
public class Loot : BaseIndexData
{
    public string name = "";

    /// <summary>Only the first table that applies; else all of them.</summary>
    public bool useFirstFoundTable = true;
    public LootTable[] table = [];

    public Loot() { }

    public Loot(string name) => this.name = name;

    /// <param name="useAddType">Things stack as in the inventory.</param>
    public void Get(ref List<IShortcut> list, Combatant combatant, bool useAddType) => throw new NotImplementedException();
}

public class LootTable : BaseData
{
    /// <summary>Of the combatant that drops it.</summary>
    public int minLevel = 1;
    public int maxLevel = 99;
    public bool isClassLevel;
    public bool useVarCon;
    public LootVariableOrigin varConOrigin;
    public VariableCondition? variableCondition;
    public bool useVarSet;

    /// <summary>When an item was dropped.</summary>
    public bool varSetOnlyOnDrop;
    public LootVariableOrigin varSetOrigin;
    public VariableSetter? variableSetter;

    /// <summary>One item is drawn and tried; else each is tried.</summary>
    public bool getRandom;

    /// <summary>For each currency.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);
    public ItemGain[] itemDrop = [];

    /// <returns>The table applied.</returns>
    public bool Get(ref List<IShortcut> list, Combatant combatant, bool useAddType) => throw new NotImplementedException();

    public bool CheckVariables(Combatant combatant) => throw new NotImplementedException();

    public void SetVariables(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>Whose variables are meant. Stored by number.</summary>
public enum LootVariableOrigin { Global = 0, Combatant = 1, Spawner = 2 }

public class LootSettings(TarvProjectAsset project) : ListSettings<Loot>(project)
{
    public Loot[] data = [new("Default Loot")];

    public override string FILENAME => "loot";
    public override TarvDataType DataType => TarvDataType.Loot;
    protected override ref Loot[] Entries => ref data;

    protected override Loot NewEntry() => new("New");

    protected override string NameOf(Loot entry) => entry.name;
}
