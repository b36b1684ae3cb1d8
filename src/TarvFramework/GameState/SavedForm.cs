using System;

namespace TarvFramework;

/// <summary>
/// Saved games outlive the names that they were written with. Whoever renames, moves or splits what is saved adds a step here,
/// which brings an older game to the form that the reading code knows; the version rises by itself. New swords or errands need
/// no step: a saved game also tells how many there were.
/// </summary>
internal static class SavedForm
{
    private const string Key = "version", Lengths = "lengths";

    /// <summary>What a player can have, learn or meet. These lists only grow, since saved games know their entries by number.</summary>
    private static readonly TarvDataType[] lists =
    [
        TarvDataType.Item, TarvDataType.Currency, TarvDataType.Weapon, TarvDataType.Armor, TarvDataType.CraftingRecipe,
        TarvDataType.StatusValue, TarvDataType.StatusEffect, TarvDataType.Ability, TarvDataType.Class, TarvDataType.Combatant,
        TarvDataType.Quest, TarvDataType.QuestTask, TarvDataType.LogText,
    ];

    // A statistic that is called otherwise now would have this one:
    //     static game =>
    //     {
    //         if (game.GetFile("statistic") is { } part && part.TryRead("wonBattles", out int won))
    //             part.Set("victories", won);
    //     },

    /// <summary>The first leads from version 1 to version 2. Each gets the whole saved game.</summary>
    private static readonly Action<DataObject>[] steps = [];

    public static void Mark(DataObject data)
    {
        data.Set(Key, steps.Length + 1);
        var lengths = new DataObject();
        foreach (var list in lists)
            lengths.Set(list.ToString(), Tarv.Count(list));
        data.Set(Lengths, lengths);
    }

    /// <summary>A later version has saved it. Read and saved again, it would lose what only that knows.</summary>
    public static bool IsNewer(DataObject data) =>
        data.Get(Key, 1) > steps.Length + 1 || data.GetFile(Lengths) is { } lengths && HasMore(lengths);

    /// <summary>Where another list is shorter, somebody has changed the game's data in a way that no later version does.</summary>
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

    /// <summary>Games from before there were versions have the first one's form.</summary>
    public static void Update(DataObject data)
    {
        for (var version = Math.Max(1, data.Get(Key, 1)); version <= steps.Length; version++)
            steps[version - 1](data);
    }
}
