using System;

namespace TarvFramework;

/// <summary>Converts older saved games to the current format. When you rename, move or split saved data, add a step here.</summary>
internal static class SavedForm
{
    private const string Key = "version", Lengths = "lengths";

    /// <summary>
    /// The kinds of data that saved games refer to by list index. So add a new item, ability or quest
    /// only at the end of the game's list, and never remove one.
    /// </summary>
    private static readonly TarvDataType[] lists =
    [
        TarvDataType.Item, TarvDataType.Currency, TarvDataType.Weapon, TarvDataType.Armor, TarvDataType.CraftingRecipe,
        TarvDataType.StatusValue, TarvDataType.StatusEffect, TarvDataType.Ability, TarvDataType.Class, TarvDataType.Combatant,
        TarvDataType.Quest, TarvDataType.QuestTask, TarvDataType.LogText,
    ];

    // An example of a step for the list below. It renames a statistic in games that were saved by an older version:
    //     static game =>
    //     {
    //         if (game.GetFile("statistic") is { } part && part.TryRead("wonBattles", out int won))
    //             part.Set("victories", won);
    //     },

    /// <summary>The steps that convert older saved games. The first one leads from version 1 to version 2.</summary>
    private static readonly Action<DataObject>[] steps = [];

    /// <summary>
    /// Stores the version of the format in a new saved game. Also stores how many items, abilities and so on this version of the game has.
    /// </summary>
    public static void Mark(DataObject data)
    {
        data.Set(Key, steps.Length + 1);
        var lengths = new DataObject();
        foreach (var list in lists)
            lengths.Set(list.ToString(), Tarv.Count(list));
        data.Set(Lengths, lengths);
    }

    /// <summary>Returns whether a newer version of the game has written this saved game. Saving over it would lose data.</summary>
    public static bool IsNewer(DataObject data) =>
        data.Get(Key, 1) > steps.Length + 1 || data.GetFile(Lengths) is { } lengths && HasMore(lengths);

    /// <summary>
    /// Returns whether the saved game comes from a version with more items, abilities and so on: at least one
    /// of the saved counts is higher than in this version, and none is lower.
    /// </summary>
    private static bool HasMore(DataObject lengths)
    {
        var hasMore = false;
        foreach (var list in lists)
        {
            var known = Tarv.Count(list);
            var saved = lengths.Get(list.ToString(), known);
            if (saved < known)
                return false;
            hasMore |= saved > known;
        }
        return hasMore;
    }

    /// <summary>Converts a saved game to the current format. A saved game without a version number counts as version 1.</summary>
    public static void Update(DataObject data)
    {
        for (var version = Math.Max(1, data.Get(Key, 1)); version <= steps.Length; version++)
            steps[version - 1](data);
    }
}
