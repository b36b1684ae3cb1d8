using System;

namespace TarvFramework;

/// <summary>Brings older saved games into the current form. When you rename, move or split something that is saved, add a step here.</summary>
internal static class SavedForm
{
    private const string Key = "version", Lengths = "lengths";

    /// <summary>
    /// The kinds of data whose list indexes are stored in saved games. So add new entries only at
    /// the end of their lists, and don't remove any.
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

    public static void Mark(DataObject data)
    {
        data.Set(Key, steps.Length + 1);
        var lengths = new DataObject();
        foreach (var list in lists)
            lengths.Set(list.ToString(), Tarv.Count(list));
        data.Set(Lengths, lengths);
    }

    /// <summary>Returns whether the game was saved by a later version. Saving it again with this version would lose data.</summary>
    public static bool IsNewer(DataObject data) =>
        data.Get(Key, 1) > steps.Length + 1 || data.GetFile(Lengths) is { } lengths && HasMore(lengths);

    /// <summary>
    /// Returns whether the game was saved by a newer version: at least one of the saved counts is
    /// higher than in this version, and none is lower.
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

    /// <summary>Brings a saved game into the current form. One without a version number has the form of version 1.</summary>
    public static void Update(DataObject data)
    {
        for (var version = Math.Max(1, data.Get(Key, 1)); version <= steps.Length; version++)
            steps[version - 1](data);
    }
}
