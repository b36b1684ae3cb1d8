using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What a combatant, a collector or a shop holds by chance.</summary>
public class Loot : BaseIndexData
{
    public string name = "";

    /// <summary>Only the first of the tables counts whose conditions hold; otherwise all of them.</summary>
    public bool useFirstFoundTable = true;
    public LootTable[] table = [];

    public Loot() { }

    public Loot(string name) => this.name = name;

    /// <param name="useAddType">Things stack as in the inventory.</param>
    public void Get(ref List<IShortcut> list, Combatant? combatant, bool useAddType)
    {
        if (combatant == null)
            return;
        foreach (var entry in table)
            if (entry.Get(ref list, combatant, useAddType) && useFirstFoundTable)
                return;
    }
}

public class LootTable : BaseData
{
    /// <summary>The lowest level of the combatant for which the table counts; the next field is the highest.</summary>
    public int minLevel = 1;

    /// <summary>The highest level of the combatant for which the table counts.</summary>
    public int maxLevel = 99;

    /// <summary>The levels are those of his class, not his own.</summary>
    public bool isClassLevel;

    /// <summary>The table counts only while <see cref="variableCondition"/> holds.</summary>
    public bool useVarCon;
    public LootVariableOrigin varConOrigin;
    public VariableCondition? variableCondition;

    /// <summary>When the table is used, variables change.</summary>
    public bool useVarSet;

    /// <summary>Variables change only when a thing was left; money alone isn't enough. Only with <see cref="useVarSet"/>.</summary>
    public bool varSetOnlyOnDrop;
    public LootVariableOrigin varSetOrigin;
    public VariableSetter? variableSetter;

    /// <summary>One entry is drawn by lot, and then left by its own chance; otherwise each has its chance.</summary>
    public bool getRandom;

    /// <summary>How much he leaves of each currency, whatever the chances say.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    /// <returns>The table applied.</returns>
    public bool Get(ref List<IShortcut> list, Combatant combatant, bool useAddType)
    {
        var level = isClassLevel ? combatant.ClassLevel : combatant.Level;
        if (level < minLevel || level > maxLevel || useVarCon && !CheckVariables(combatant))
            return false;
        for (var currency = 0; currency < money.Length; currency++)
            if (money[currency] > 0)
                ShortcutHelper.Add(list, new MoneyShortcut(currency, money[currency]), useAddType);
        var isDropped = false;
        if (!getRandom)
            foreach (var gain in itemDrop)
                isDropped |= Drop(gain, list, useAddType);
        else if (itemDrop.Length > 0)
            isDropped = Drop(itemDrop[Chance.Int(0, itemDrop.Length)], list, useAddType);
        if (useVarSet && (isDropped || !varSetOnlyOnDrop))
            SetVariables(combatant);
        return true;
    }

    private static bool Drop(ItemGain gain, List<IShortcut> list, bool useAddType)
    {
        if (!gain.CheckChance() || gain.CreateShortcut() is not { } shortcut)
            return false;
        ShortcutHelper.Add(list, shortcut, useAddType);
        return true;
    }

    /// <summary>Without the object that is asked for, they hold.</summary>
    private bool CheckVariables(Combatant combatant) => variableCondition == null || (varConOrigin == LootVariableOrigin.Global
        ? variableCondition.CheckVariables() : FindVariables(varConOrigin, combatant) is not { } store || variableCondition.CheckVariables(store));

    private void SetVariables(Combatant combatant)
    {
        if (varSetOrigin == LootVariableOrigin.Global)
            variableSetter?.SetVariables();
        else if (FindVariables(varSetOrigin, combatant) is { } store)
            variableSetter?.SetVariables(store);
    }

    private static VariableHandler? FindVariables(LootVariableOrigin origin, Combatant combatant)
    {
        var obj = origin == LootVariableOrigin.Combatant ? combatant.SpawnedObject : combatant.Group.Spawner.Alive()?.WorldObject;
        return ComponentHelper.GetInChildren<ObjectVariablesComponent>(obj).Alive()?.GetHandler();
    }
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
