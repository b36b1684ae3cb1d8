using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// The buttons of a list in a shop, each with the entry that it stands for. The back button has null instead of an entry.
/// </summary>
internal sealed class ShopButtons<T> where T : class
{
    private readonly List<ChoiceContent?> buttons = [];
    private readonly List<T?> entries = [];

    public int Selection { get; set; }

    /// <summary>The selected entry; null if the back button or nothing is selected.</summary>
    public T? Selected => entries.ElementAtOrDefault(Selection);

    public bool HasSelection => Selection >= 0 && Selection < entries.Count;

    public string Text => buttons.ElementAtOrDefault(Selection)?.Content.Text ?? "";

    public string Description => buttons.ElementAtOrDefault(Selection)?.description ?? "";

    public ChoiceContent[] All => [.. buttons!];

    public void Clear()
    {
        buttons.Clear();
        entries.Clear();
    }

    public void Add(ChoiceContent button, T entry)
    {
        buttons.Add(button);
        entries.Add(entry);
    }

    /// <summary>
    /// Selects the first entry that passes the test. If the selected entry already passes it, or if
    /// no entry does, the selection doesn't change.
    /// </summary>
    public void Select(Predicate<T> isMeant)
    {
        if (Selected is { } entry && isMeant(entry))
            return;
        var place = entries.FindIndex(other => other != null && isMeant(other));
        if (place >= 0)
            Selection = place;
    }

    /// <summary>
    /// Adds the back button, and makes sure that one of the buttons is selected. Call this after all entries have been added.
    /// </summary>
    /// <param name="passesBack">Whether to select the first entry instead of the back button.</param>
    public void Complete(AddBackButton back, ContentLayout layout, bool passesBack)
    {
        back.AddButton(layout, buttons, entries);
        Selection = Math.Clamp(Selection, 0, Math.Max(0, entries.Count - 1));
        if (passesBack && entries.Count > 1 && Selected == null)
            Selection = back.First ? 1 : 0;
    }
}
