using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>One or more tables of random items and money: what a defeated combatant leaves, or what an item collector or a shop contains.</summary>
public class Loot : BaseNamedData
{
    /// <summary>
    /// Whether only the first table whose conditions are met is used. Otherwise every table whose conditions are met is used.
    /// </summary>
    public bool useFirstFoundTable = true;
    public LootTable[] table = [];

    public Loot() { }

    public Loot(string name) => this.name = name;

    /// <summary>Adds random items and money from the tables to a list.</summary>
    /// <param name="combatant">The combatant whose level and variables decide which tables are used; null to add nothing.</param>
    /// <param name="useAddType">Whether the inventory settings decide if equal items are merged into one stack or split into single
    /// units. If false, each drop becomes a stack of its own.</param>
    public void Get(ref List<IShortcut> list, Combatant? combatant, bool useAddType)
    {
        if (combatant == null)
            return;
        foreach (var entry in table)
            if (entry.Get(ref list, combatant, useAddType) && useFirstFoundTable)
                return;
    }
}

/// <summary>
/// A table of <see cref="Loot"/>. Its conditions refer to the defeated combatant. In item collectors and
/// shops, they refer to the leader of the player's group.
/// </summary>
public class LootTable : BaseData
{
    /// <summary>The lowest level of the combatant at which the table is used.</summary>
    public int minLevel = 1;

    /// <summary>The highest level of the combatant at which the table is used.</summary>
    public int maxLevel = 99;

    /// <summary>Whether <see cref="minLevel"/> and <see cref="maxLevel"/> mean the combatant's class level, instead of the normal level.</summary>
    public bool isClassLevel;

    /// <summary>Whether the table is used only if <see cref="variableCondition"/> is met.</summary>
    public bool useVarCon;
    public LootVariableOrigin varConOrigin;
    public VariableCondition? variableCondition;

    /// <summary>Whether <see cref="variableSetter"/> changes variables when the table is used.</summary>
    public bool useVarSet;

    /// <summary>
    /// Whether variables change only if the table has given something from <see cref="itemDrop"/>. The amounts in <see cref="money"/>
    /// don't count. Used only if <see cref="useVarSet"/> is true.
    /// </summary>
    public bool varSetOnlyOnDrop;
    public LootVariableOrigin varSetOrigin;
    public VariableSetter? variableSetter;

    /// <summary>Whether at most one entry of <see cref="itemDrop"/> is given, chosen at random. The entry's own chance still applies.</summary>
    public bool getRandom;

    /// <summary>The amount of each currency that the table gives. Unlike items, money doesn't depend on chance.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    /// <summary>
    /// Adds the table's money and random items to the list. Returns false if the combatant's level or the variables don't allow it.
    /// </summary>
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

    /// <summary>
    /// Returns whether the variable condition allows the loot. A condition for the variables of a scene object is
    /// ignored if that object doesn't exist or has no variables.
    /// </summary>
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

/// <summary>
/// The owner of the variables that a loot table checks or changes: the game, the combatant, or the spawner that created the combatant's
/// group. Stored data contains these numbers, so they must not change.
/// </summary>
public enum LootVariableOrigin { Global = 0, Combatant = 1, Spawner = 2 }

public class LootSettings(TarvProjectAsset project) : ListSettings<Loot>(project, [new("Default Loot")])
{
    public override string FILENAME => "loot";
    public override TarvDataType DataType => TarvDataType.Loot;
}
