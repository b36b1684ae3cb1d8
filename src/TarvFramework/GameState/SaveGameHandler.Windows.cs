using System.Collections.Generic;

namespace TarvFramework;

// The same game may be played in two windows, which save by themselves into the same slots. No player has chosen to lose what
// the other window has saved there.
public partial class SaveGameHandler
{
    /// <summary>How this game found the automatic slots when it began, or has loaded or left them since.</summary>
    private readonly Dictionary<int, OwnSave> own = [];

    /// <param name="Text">None where the running game hasn't saved yet.</param>
    private readonly record struct OwnSave(object? Edition, string? Text);

    /// <summary>Another window has saved into this automatic slot since the running game did.</summary>
    public bool IsOvertaken(int index) =>
        own.TryGetValue(index, out var last) && SavedTexts.EditionOf(index) is { } edition && !edition.Equals(last.Edition);

    /// <summary>A game begins here: copies of the one before it are none of its older states.</summary>
    /// <param name="loaded">The slot from which it comes.</param>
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
