using System;

namespace TarvFramework;

/// <summary>
/// Saved games outlive the names that they were written with. Whoever renames, moves or splits what is saved adds a step here,
/// which brings an older game to the form that the reading code knows; the version rises by itself.
/// </summary>
internal static class SavedForm
{
    private const string Key = "version";

    // A statistic that is called otherwise now would have this one:
    //     static game =>
    //     {
    //         if (game.GetFile("statistic") is { } part && part.TryRead("wonBattles", out int won))
    //             part.Set("victories", won);
    //     },

    /// <summary>The first leads from version 1 to version 2. Each gets the whole saved game.</summary>
    private static readonly Action<DataObject>[] steps = [];

    public static void Mark(DataObject data) => data.Set(Key, steps.Length + 1);

    /// <summary>A later version has saved it. Read and saved again, it would lose what only that knows.</summary>
    public static bool IsNewer(DataObject data) => data.Get(Key, 1) > steps.Length + 1;

    /// <summary>Games from before there were versions have the first one's form.</summary>
    public static void Update(DataObject data)
    {
        for (var version = Math.Max(1, data.Get(Key, 1)); version <= steps.Length; version++)
            steps[version - 1](data);
    }
}
