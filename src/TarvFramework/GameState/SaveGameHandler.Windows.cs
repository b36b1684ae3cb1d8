using System.Collections.Generic;

namespace TarvFramework;

// The game may run in two windows, which use the same automatic slots.
// Before a window overwrites a game that the other has saved, it copies that game.
public partial class SaveGameHandler
{
    /// <summary>
    /// The state of each automatic slot when this window last saved or loaded it. If the slot differs now, another window has saved there.
    /// </summary>
    private readonly Dictionary<int, OwnSave> own = [];

    /// <param name="Text">The text that the running game last saved in the slot; null before its first save there.</param>
    private readonly record struct OwnSave(object? Edition, string? Text);

    /// <summary>
    /// Returns whether another window has saved into an automatic slot since this window last used the slot. If the project stores saved
    /// games through its own class ("Custom"), this works only for slots that were empty at that time.
    /// </summary>
    public bool IsOvertaken(int index) =>
        own.TryGetValue(index, out var last) && SavedTexts.EditionOf(index) is { } edition && !edition.Equals(last.Edition);

    /// <summary>
    /// Called when a game begins or is loaded. The current content of the loaded slot then counts as saved by this window. Also forgets the
    /// texts that the previous game has saved, so that <see cref="StoreOwn"/> doesn't overwrite copies of that game.
    /// </summary>
    /// <param name="loaded">The slot that the game is loaded from; null for a new game.</param>
    private void FindAutoSlots(int? loaded = null)
    {
        for (var i = 0; i < Tarv.SaveGameMenu.autoSaveSlots; i++)
        {
            var index = AUTOSAVE_INDEX - i;
            own[index] = new(index != loaded && own.TryGetValue(index, out var last) ? last.Edition : SavedTexts.EditionOf(index), null);
        }
    }

    private bool StoreOwn(int index, string text)
    {
        if (IsOvertaken(index))
            SavedTexts.CopyOfOther(index, own[index].Text);
        if (!SavedTexts.Write(index, text))
            return false;
        own[index] = new(SavedTexts.EditionOf(index), text);
        return true;
    }
}
