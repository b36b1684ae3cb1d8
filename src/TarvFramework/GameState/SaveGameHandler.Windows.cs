using System.Collections.Generic;

namespace TarvFramework;

// The same game may run in two windows that save into the same slots automatically. Since the player hasn't chosen to
// overwrite what the other window has saved, a copy of it is kept.
public partial class SaveGameHandler
{
    /// <summary>The state of each automatic slot when this window first saw it, or last loaded from it or saved to it.</summary>
    private readonly Dictionary<int, OwnSave> own = [];

    /// <param name="Text">The text that the running game has last saved in the slot; null if it hasn't saved there yet.</param>
    private readonly record struct OwnSave(object? Edition, string? Text);

    /// <summary>Returns whether another window has saved into an automatic slot since this window last used the slot.</summary>
    public bool IsOvertaken(int index) =>
        own.TryGetValue(index, out var last) && SavedTexts.EditionOf(index) is { } edition && !edition.Equals(last.Edition);

    /// <summary>
    /// Called when a game begins or is loaded. Forgets the texts that the previous game has saved. Otherwise copies of them could be
    /// mistaken for older states of this game, and be overwritten.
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
