/*
 * Keeps the tally of kills, used and created items, battles and project-defined counters, puts the
 * numbers into texts and carries them through saved games. The event methods, such as EnemyKilled,
 * check a log flag and then change a count. Most of them do so through Add and Count, where Count
 * maps a StatisticType and an index to the storage behind it; custom counters take their own path
 * because their array grows. The arrays start empty and get their length from Clear or LoadGame,
 * so one of these has to run before counts per definition are kept. The flags decide what is
 * counted and reset, but not what is saved, loaded or shown.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Selects a count in GameStatistic.Count. For the Total types and the three battle results the
/// index is ignored; the Single types and Custom need one. A new member also needs a case in Count,
/// or else it reads as 0 and changes to it are lost.
/// </summary>
public enum StatisticType
{
    TotalKilled = 0, SingleKilled = 1, TotalUsed = 2, SingleUsed = 3, TotalCreated = 4, SingleCreatedItem = 5,
    SingleCreatedWeapon = 6, SingleCreatedArmor = 7, TotalBattles = 8, WonBattles = 9, LostBattles = 10, EscapedBattles = 11,
    Custom = 12, SingleCreatedAIBehaviour = 13, SingleCreatedAIRuleset = 14, SingleCreatedCraftingRecipes = 15,
}

/// <summary>
/// Counts what the player has done so far, for example won battles. Each array holds
/// one count per definition, for example per enemy or item.
/// </summary>
public class GameStatistic : BaseData, ISaveData
{
    /// <summary>
    /// The log flags are settings, not counts: SaveGame leaves them out, so a loaded game uses
    /// those of the project.
    /// </summary>
    public bool logKilledEnemies;
    public bool logSingleEnemies;
    public bool logUsedItems;
    public bool logSingleItems;
    public bool logCreatedItems;
    /// <summary>
    /// One switch for all six singleCreated arrays; createdItems has its own.
    /// </summary>
    public bool logSingleCreated;
    public bool logBattles;
    public bool logWonBattles;
    public bool logLostBattles;
    public bool logEscapedBattles;
    public bool logCustom;
    public int killedEnemies;
    /// <summary>
    /// Indexed by the id passed to EnemyKilled. While the array is empty, each id is out of range
    /// and Count discards the change.
    /// </summary>
    public int[] singleEnemies = [];
    public int usedItems;
    public int[] singleItems = [];

    /// <summary>How often something was crafted. Several items that were crafted together count as one.</summary>
    public int createdItems;
    /// <summary>
    /// Unlike createdItems, this and the other singleCreated arrays grow by the quantity created.
    /// </summary>
    public int[] singleCreatedItems = [];
    public int[] singleCreatedWeapons = [];
    public int[] singleCreatedArmors = [];
    public int[] singleCreatedAIBehaviours = [];
    public int[] singleCreatedAIRulesets = [];
    public int[] singleCreatedCraftingRecipes = [];
    public int battles;
    public int wonBattles;
    public int lostBattles;
    public int escapedBattles;

    /// <summary>
    /// Counters whose meaning the game defines, and which its events change. The array grows when an event uses a higher index.
    /// </summary>
    public int[] custom = [];

    /// <summary>Sets all counts back to 0, except those that the project has switched off. These keep their values.</summary>
    public void Clear()
    {
        if (logKilledEnemies)
            killedEnemies = 0;
        // Builds a new array instead of zeroing the old one, so that its length matches the
        // combatants defined now. The same goes for the other arrays with one count per
        // definition.
        if (logSingleEnemies)
            singleEnemies = PerEntry.Of(TarvDataType.Combatant, 0);
        if (logUsedItems)
            usedItems = 0;
        if (logSingleItems)
            singleItems = PerEntry.Of(TarvDataType.Item, 0);
        if (logCreatedItems)
            createdItems = 0;
        if (logSingleCreated)
        {
            singleCreatedItems = PerEntry.Of(TarvDataType.Item, 0);
            singleCreatedWeapons = PerEntry.Of(TarvDataType.Weapon, 0);
            singleCreatedArmors = PerEntry.Of(TarvDataType.Armor, 0);
            singleCreatedAIBehaviours = PerEntry.Of(TarvDataType.AIBehaviour, 0);
            singleCreatedAIRulesets = PerEntry.Of(TarvDataType.AIRuleset, 0);
            singleCreatedCraftingRecipes = PerEntry.Of(TarvDataType.CraftingRecipe, 0);
        }
        if (logBattles)
            battles = 0;
        if (logWonBattles)
            wonBattles = 0;
        if (logLostBattles)
            lostBattles = 0;
        if (logEscapedBattles)
            escapedBattles = 0;
        // Custom counters have no definitions to take a length from, so the array shrinks to
        // nothing and CustomChanged extends it again on demand.
        if (logCustom)
            custom = [];
    }

    /// <param name="index">The index of the enemy, item or other definition; used only for types
    /// that count each definition separately.</param>
    public void Clear(StatisticType type, int index) => Count(type, index) = 0;

    /// <summary>Returns a count, or 0 for something that was never counted.</summary>
    public int Get(StatisticType type, int index) => Count(type, index);

    /// <summary>
    /// Returns a reference to a count, so that the count can be read and changed. For something that isn't counted,
    /// the reference leads to a value that nothing else uses.
    /// </summary>
    private ref int Count(StatisticType type, int index)
    {
        // The single counts come first because they need no index. Returning the field by
        // reference lets Add and Clear write to it directly.
        switch (type)
        {
            case StatisticType.TotalKilled: return ref killedEnemies;
            case StatisticType.TotalUsed: return ref usedItems;
            case StatisticType.TotalCreated: return ref createdItems;
            case StatisticType.TotalBattles: return ref battles;
            case StatisticType.WonBattles: return ref wonBattles;
            case StatisticType.LostBattles: return ref lostBattles;
            case StatisticType.EscapedBattles: return ref escapedBattles;
        }
        // A type without an array gets an empty one, so it fails the range check below like a bad
        // index.
        var counts = type switch
        {
            StatisticType.SingleKilled => singleEnemies,
            StatisticType.SingleUsed => singleItems,
            StatisticType.SingleCreatedItem => singleCreatedItems,
            StatisticType.SingleCreatedWeapon => singleCreatedWeapons,
            StatisticType.SingleCreatedArmor => singleCreatedArmors,
            StatisticType.SingleCreatedAIBehaviour => singleCreatedAIBehaviours,
            StatisticType.SingleCreatedAIRuleset => singleCreatedAIRulesets,
            StatisticType.SingleCreatedCraftingRecipes => singleCreatedCraftingRecipes,
            StatisticType.Custom => custom,
            _ => [],
        };
        // An index out of range leads to a new one-element array: reading gives 0, and a write is
        // lost with the array. With 5 items and index 7, Get returns 0 and Add changes nothing.
        // The array is created on each call so that a lost write can't turn up in a later read.
        return ref index >= 0 && index < counts.Length ? ref counts[index] : ref (new int[1])[0];
    }

    /// <summary>
    /// Changes a count only if its flag is on. It never extends an array, which is why custom
    /// counters don't use it.
    /// </summary>
    private void Add(bool isLogged, StatisticType type, int index = 0, int add = 1)
    {
        if (isLogged)
            Count(type, index) += add;
    }

    /// <summary>
    /// The total and the count per enemy have separate flags, so the total needn't equal the sum of
    /// the array.
    /// </summary>
    public void EnemyKilled(int id)
    {
        Add(logKilledEnemies, StatisticType.TotalKilled);
        Add(logSingleEnemies, StatisticType.SingleKilled, id);
    }

    public void ItemUsed(int id)
    {
        Add(logUsedItems, StatisticType.TotalUsed);
        Add(logSingleItems, StatisticType.SingleUsed, id);
    }

    /// <summary>
    /// Creating 5 pieces of item 2 in one call adds 1 to createdItems and 5 to
    /// singleCreatedItems[2].
    /// </summary>
    public void ItemCreated(int id, int quantity, ItemDropType type)
    {
        Add(logCreatedItems, StatisticType.TotalCreated);
        // A drop type that KindOf doesn't know counts only towards the total.
        if (KindOf(type) is { } kind)
            Add(logSingleCreated, kind, id, quantity);
    }

    /// <summary>
    /// Chooses the array for a created thing. Returns null for drop types that have no count of
    /// their own.
    /// </summary>
    private static StatisticType? KindOf(ItemDropType type) => type switch
    {
        ItemDropType.Item => StatisticType.SingleCreatedItem,
        ItemDropType.Weapon => StatisticType.SingleCreatedWeapon,
        ItemDropType.Armor => StatisticType.SingleCreatedArmor,
        ItemDropType.AIBehaviour => StatisticType.SingleCreatedAIBehaviour,
        ItemDropType.AIRuleset => StatisticType.SingleCreatedAIRuleset,
        ItemDropType.CraftingRecipe => StatisticType.SingleCreatedCraftingRecipes,
        _ => null,
    };

    /// <summary>
    /// Counted separately from the result, so a battle that has started but not ended is in the
    /// total and in none of the three results.
    /// </summary>
    public void BattleStarted() => Add(logBattles, StatisticType.TotalBattles);

    public void BattleWon() => Add(logWonBattles, StatisticType.WonBattles);

    public void BattleLost() => Add(logLostBattles, StatisticType.LostBattles);

    public void BattleEscaped() => Add(logEscapedBattles, StatisticType.EscapedBattles);

    /// <summary>
    /// Adds to a custom counter; a negative value lowers it. A negative index is ignored, as it
    /// could neither be stored nor reached by growing the array.
    /// </summary>
    public void CustomChanged(int index, int add)
    {
        if (index < 0 || !logCustom)
            return;
        // Resizing keeps the old counts and fills the gap with 0. With 2 counters, index 4 and an
        // addition of 3, the length becomes 5, counters 2 and 3 are 0 and counter 4 is 3.
        if (index >= custom.Length)
            Array.Resize(ref custom, index + 1);
        custom[index] += add;
    }

    /// <summary>Replaces each text code for a statistic with the current count.</summary>
    public void GetStatisticText(ref string text)
    {
        // Spares texts without these characters all the searches below. A text code for a
        // statistic must therefore contain them, or it stays unreplaced in a text that has them
        // nowhere else.
        if (!text.Contains("#*"))
            return;
        TextHelper.Replace(ref text, TextCode.Statistic_KilledTotal, () => Culture.Text(killedEnemies));
        Replace(ref text, TextCode.Statistic_KilledEnemy, StatisticType.SingleKilled);
        TextHelper.Replace(ref text, TextCode.Statistic_UsedTotal, () => Culture.Text(usedItems));
        Replace(ref text, TextCode.Statistic_UsedItem, StatisticType.SingleUsed);
        TextHelper.Replace(ref text, TextCode.Statistic_CreatedTotal, () => Culture.Text(createdItems));
        Replace(ref text, TextCode.Statistic_CreatedItem, StatisticType.SingleCreatedItem);
        Replace(ref text, TextCode.Statistic_CreatedWeapon, StatisticType.SingleCreatedWeapon);
        Replace(ref text, TextCode.Statistic_CreatedArmor, StatisticType.SingleCreatedArmor);
        Replace(ref text, TextCode.Statistic_CreatedAIBehaviour, StatisticType.SingleCreatedAIBehaviour);
        Replace(ref text, TextCode.Statistic_CreatedAIRuleset, StatisticType.SingleCreatedAIRuleset);
        Replace(ref text, TextCode.Statistic_CreatedCraftingRecipe, StatisticType.SingleCreatedCraftingRecipes);
        TextHelper.Replace(ref text, TextCode.Statistic_BattlesTotal, () => Culture.Text(battles));
        TextHelper.Replace(ref text, TextCode.Statistic_BattlesWon, () => Culture.Text(wonBattles));
        TextHelper.Replace(ref text, TextCode.Statistic_BattlesLost, () => Culture.Text(lostBattles));
        TextHelper.Replace(ref text, TextCode.Statistic_BattlesEscaped, () => Culture.Text(escapedBattles));
        Replace(ref text, TextCode.Statistic_Custom, StatisticType.Custom);
    }

    /// <summary>
    /// Handles codes that carry an id. The id goes through Get, so one that is out of range shows
    /// as 0 instead of throwing an exception.
    /// </summary>
    private void Replace(ref string text, string code, StatisticType type) =>
        TextHelper.Replace(ref text, code, id => Culture.Text(Get(type, id)), anyForm: true);

    /// <summary>Returns all counts for a saved game, even those that the project has switched off.</summary>
    public DataObject SaveGame()
    {
        // Each name must be the same as in LoadGame. Renaming one cuts off the counts in existing
        // saved games.
        var data = new DataObject();
        data.Set("killedEnemies", killedEnemies);
        data.Set("singleEnemies", singleEnemies);
        data.Set("usedItems", usedItems);
        data.Set("singleItems", singleItems);
        data.Set("createdItems", createdItems);
        data.Set("singleCreatedItems", singleCreatedItems);
        data.Set("singleCreatedWeapons", singleCreatedWeapons);
        data.Set("singleCreatedArmors", singleCreatedArmors);
        data.Set("singleCreatedAIBehaviours", singleCreatedAIBehaviours);
        data.Set("singleCreatedAIRulesets", singleCreatedAIRulesets);
        data.Set("singleCreatedCraftingRecipes", singleCreatedCraftingRecipes);
        data.Set("battles", battles);
        data.Set("wonBattles", wonBattles);
        data.Set("lostBattles", lostBattles);
        data.Set("escapedBattles", escapedBattles);
        data.Set("custom", custom);
        return data;
    }

    /// <summary>
    /// Replaces the counts with those of a saved game. Without data, only the effect of Clear
    /// remains: counts that are switched on start at 0, the others keep their values.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        // Has to come before reading, because the new arrays tell Read how many definitions there
        // are now.
        Clear();
        if (data == null)
            return;
        killedEnemies = data.Get("killedEnemies", killedEnemies);
        singleEnemies = Read(data, "singleEnemies", singleEnemies);
        usedItems = data.Get("usedItems", usedItems);
        singleItems = Read(data, "singleItems", singleItems);
        createdItems = data.Get("createdItems", createdItems);
        singleCreatedItems = Read(data, "singleCreatedItems", singleCreatedItems);
        singleCreatedWeapons = Read(data, "singleCreatedWeapons", singleCreatedWeapons);
        singleCreatedArmors = Read(data, "singleCreatedArmors", singleCreatedArmors);
        singleCreatedAIBehaviours = Read(data, "singleCreatedAIBehaviours", singleCreatedAIBehaviours);
        singleCreatedAIRulesets = Read(data, "singleCreatedAIRulesets", singleCreatedAIRulesets);
        singleCreatedCraftingRecipes = Read(data, "singleCreatedCraftingRecipes", singleCreatedCraftingRecipes);
        battles = data.Get("battles", battles);
        wonBattles = data.Get("wonBattles", wonBattles);
        lostBattles = data.Get("lostBattles", lostBattles);
        escapedBattles = data.Get("escapedBattles", escapedBattles);
        // Doesn't go through Read, since there is no required length: CustomChanged extends the
        // array when needed.
        custom = data.Get("custom", custom);
    }

    /// <summary>
    /// Reads an array of counts from a saved game. Definitions that were added to the project since then get the count 0.
    /// </summary>
    private static int[] Read(DataObject data, string name, int[] fresh)
    {
        // A saved [4, 0, 2] becomes [4, 0, 2, 0, 0] if there are now 5 definitions. Without the
        // added places, Count would discard changes for the new ones. A longer saved array isn't
        // cut.
        var counts = data.Get(name, fresh);
        if (counts.Length < fresh.Length)
            Array.Resize(ref counts, fresh.Length);
        return counts;
    }
}
