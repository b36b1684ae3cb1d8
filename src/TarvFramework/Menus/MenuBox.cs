using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>One of the boxes of a menu part, with its content and its selection. This object exists even while its GUI box is closed.</summary>
public abstract class MenuBox(BoxMenuPart part)
{
    /// <summary>The GUI box on the screen; null if it is closed.</summary>
    public GUIBox? Box
    {
        get;
        internal set => (field, IsFilled) = (value, false);
    }

    /// <summary>
    /// Whether the GUI box shows the content of this menu box. False while it still shows what another menu box has put there.
    /// </summary>
    private protected bool IsFilled { get; set; }

    public int Selection { get; set; }

    internal virtual void ResetSelection() => (Selection, IsFilled) = (0, false);

    public bool IsActive => GUIBox.IsActive(Box);

    internal bool IsLeaving => Box != null && !IsActive;

    protected BoxMenuPart Part => part;

    protected MenuScreen Screen => part.Screen!;

    protected Combatant? User => Screen.Combatant;

    public abstract int TemplateID { get; }

    /// <summary>How this box and the next one are shown, for example both at the same time.</summary>
    public virtual MenuBoxDisplay ToNext => MenuBoxDisplay.Multi;

    /// <summary>Returns whether the given earlier box is closed while the player uses this one.</summary>
    public virtual bool Replaces(MenuBox earlier) => false;

    /// <summary>Whether the box stays open when the player goes back to an earlier box.</summary>
    public virtual bool Stays => false;

    /// <summary>
    /// Whether the box closes as soon as it loses the focus; used only if the previous box has <see cref="MenuBoxDisplay.Sequence"/>.
    /// </summary>
    public virtual bool ClosesUnfocused => false;

    public virtual bool HasOKButton => false;

    public virtual bool HasCancelButton => false;

    /// <summary>Whether the player can only read the box: it has no choices, no buttons and no other page.</summary>
    public virtual bool OffersNothing => false;

    /// <summary>Whether the OK button can be pressed.</summary>
    public virtual bool CanAccept => true;

    /// <summary>Whether an entry is selected whose description <see cref="ShowDescription"/> can show.</summary>
    public virtual bool IsDescribed => false;

    /// <summary>Gives the GUI box its content, or updates it.</summary>
    public abstract void Fill(GUIBox box);

    /// <summary>Shows the description of the selection in the screen's description parts, or empties them if nothing is selected.</summary>
    /// <returns>Whether something is selected.</returns>
    public virtual bool ShowDescription() => false;

    /// <summary>Called when the player sees the box's content. An override can remove the marks for new content.</summary>
    public virtual void Viewed() { }

    public virtual void SelectionSeen() { }

    public virtual void FocusLost() { }

    /// <summary>Called every frame while the box has the focus.</summary>
    /// <returns>Whether the box has used the player's keys. Its content then ignores them.</returns>
    public virtual bool Tick() => false;

    public virtual void Accept(int index) { }

    /// <summary>Called when the player cancels. An override can go back one step within the box.</summary>
    /// <returns>Whether the box itself has gone back one step. Otherwise the menu part returns to its previous box, or closes the screen.</returns>
    public virtual bool GoBack() => false;
}

/// <summary>How a list looks. Each menu part stores these settings under names of its own, and combines them here.</summary>
/// <param name="Title">The title. "%n" in it is replaced with <see cref="ListMenuBox{T}.TitleName"/>.</param>
/// <param name="Header">The texts above the buttons.</param>
/// <param name="BackButton">The button to go back. Its layout is <paramref name="BackLayout"/>.</param>
/// <param name="Sorter">Sorts the entries; null to keep the order in which they are found.</param>
public readonly record struct ListLook(
    int TemplateID, string[]? Title = null, HeaderContent? Header = null, AddBackButton? BackButton = null, ContentLayout? BackLayout = null,
    ContentSorter? Sorter = null);

/// <summary>A box with a list: one button for each entry, and usually a back button.</summary>
public abstract class ListMenuBox<T>(BoxMenuPart part) : MenuBox(part)
{
    private readonly List<ChoiceContent?> choices = [];
    private readonly List<T?> entries = [];

    /// <summary>The value of <see cref="Subject"/> when the list was last built.</summary>
    private object? subject;

    /// <summary>The combatant for whom the menu was open when the list was last built.</summary>
    private Combatant? lister;

    /// <summary>The entries that the buttons stand for, with <see cref="BackEntry"/> for the back button.</summary>
    protected IReadOnlyList<T?> Entries => entries;

    public bool HasSelection => Selection >= 0 && Selection < entries.Count;

    internal override void ResetSelection()
    {
        base.ResetSelection();
        subject = null;
    }

    public override bool IsDescribed => HasSelection;

    public override bool OffersNothing =>
        choices.Count == 0 && Box?.Content is not DialogueContent { HasNextPage: true } && Box is { Buttons: var buttons } && !(buttons.useOk && HasOKButton) && !(buttons.useCancel && HasCancelButton);

    /// <summary>
    /// The selected entry, or <see cref="BackEntry"/> for the back button. If nothing is selected, the default value
    /// of <typeparamref name="T"/>, which is usually null.
    /// </summary>
    public T? Selected => HasSelection ? entries[Selection] : default;

    /// <summary>The text of the selected button.</summary>
    public string SelectedText => HasSelection ? choices[Selection]?.Content.Text ?? "" : "";

    /// <summary>The buttons as they were last shown.</summary>
    public ChoiceContent[] Choices => [.. choices!];

    protected abstract ListLook Look { get; }

    public override int TemplateID => Look.TemplateID;

    protected abstract void Gather(List<T> found);

    /// <summary>Returns the button for an entry, or null to leave the entry out.</summary>
    protected abstract ChoiceContent? GetButton(T entry);

    protected virtual string Title => Look.Title.Spoken() is var title && TitleName is { } name ? title.Fill(("%n", name)) : title;

    /// <summary>The text that replaces "%n" in the title; null if the title has no such code.</summary>
    protected virtual string? TitleName => null;

    /// <summary>The text above the buttons.</summary>
    protected virtual string Text => "";

    /// <summary>
    /// What the list is about, for example the chosen type. If this is the same before and after an update of the list, the selected entry
    /// stays selected, even at another position. If it has changed, <see cref="FirstSelection"/> is selected. If it is null, the selection
    /// stays at the same position.
    /// </summary>
    protected virtual object? Subject => null;

    /// <summary>The index of the entry that is selected when the list is about something else than before.</summary>
    protected virtual int FirstSelection => 0;

    protected virtual IPortrait? Portrait => null;

    /// <summary>Adds buttons that don't stand for a listed entry, for example the back button.</summary>
    protected virtual void AddButtons(List<ChoiceContent?> choices, List<T?> entries)
    {
        if (Look is { BackButton: { None: false } button, BackLayout: var layout })
            button.AddButton(layout, choices, entries, BackEntry);
    }

    /// <summary>The value that stands for the back button among the entries.</summary>
    protected virtual T? BackEntry => default;

    private bool IsBack(T? entry) => EqualityComparer<T?>.Default.Equals(entry, BackEntry);

    public override void Fill(GUIBox box)
    {
        var (oldSubject, oldEntries) = (subject, entries.ToArray());
        Build();
        if (box.Content is not DialogueContent content)
            box.Content = content = new(Text, Title, Choices, Part, Selection, Portrait);
        // If the list still has the same entries, the player stays on the same page, and a click that has already begun still counts.
        else if (IsFilled && Equals(subject, oldSubject) && entries.Count == oldEntries.Length && entries.Zip(oldEntries).All(static pair => IsSame(pair.First, pair.Second)))
            content.Renew(Text, Title, Choices, Selection, Portrait);
        else
            content.Update(Text, Title, Choices, Selection, Portrait);
        IsFilled = true;
        content.Header = Look.Header;
        Complete(content);
    }

    /// <summary>Returns whether two entries stand for the same thing, for example the same ability, even if they are different objects.</summary>
    private static bool IsSame(T? one, T? other) =>
        EqualityComparer<T?>.Default.Equals(one, other) || one is IShortcut a && other is IShortcut b && a.IsEqual(b);

    /// <summary>Called when the GUI box has been filled. An override can add more to the content, for example tabs.</summary>
    protected virtual void Complete(DialogueContent content) { }

    private protected void Build()
    {
        // The back button may have been selected only because there was nothing else. Then it
        // doesn't stay selected when other entries appear.
        var old = Selected;
        var hadChoice = HasSelection && !(entries.Count == 1 && IsBack(Selected));
        var oldSubject = subject;
        var oldLister = lister;
        Gather();
        (subject, lister) = (Subject, User);
        // Otherwise, a player who has left one list by its back button would find the next list at its back button, too.
        if (subject != null && oldSubject != null && !subject.Equals(oldSubject))
            Selection = FirstSelection;
        else if (IsFilled && hadChoice && subject != null && lister == oldLister && Find(old) is >= 0 and var place)
            Selection = place;
        Selection = Math.Min(Math.Max(Selection, 0), choices.Count - 1);
    }

    /// <summary>
    /// Returns the index that an entry of the old list has in the new list, even if the entry's level or quantity has
    /// changed; −1 if the new list doesn't contain the entry.
    /// </summary>
    private int Find(T? entry)
    {
        var place = entries.IndexOf(entry);
        if (place < 0)
            place = FindNearSelection(other => IsSame(other, entry));
        if (place < 0 && entry != null)
            place = FindNearSelection(other => other != null && HasBecome(entry, other));
        return place;
    }

    private int FindNearSelection(Predicate<T?> isMeant) => HasSelection && isMeant(Selected) ? Selection : entries.FindIndex(isMeant);

    /// <summary>
    /// Returns whether a new entry replaces an old one that has disappeared, for example the same ability at a higher level.
    /// </summary>
    protected virtual bool HasBecome(T old, T entry) => false;

    private void Gather()
    {
        choices.Clear();
        entries.Clear();
        if (Part.NeedsUser && User == null)
            return;
        List<T> found = [];
        Gather(found);
        Look.Sorter?.Sort(found);
        foreach (var entry in found)
            if (GetButton(entry) is { } choice)
            {
                choices.Add(choice);
                entries.Add(entry);
            }
        AddButtons(choices, entries);
    }

    public override bool ShowDescription()
    {
        var choice = HasSelection ? choices[Selection] : null;
        Screen.ShowDescription(choice?.description ?? "", choice?.Content.Text ?? "", choice == null ? null : GetContent(Selected));
        return choice != null;
    }

    /// <summary>Returns what the screen's description parts describe while this entry is selected; null for nothing.</summary>
    protected virtual IContentSimple? GetContent(T? entry) => entry as IContentSimple;

    public override void Accept(int index)
    {
        if (index < 0 || index >= entries.Count)
            return;
        if (index != Selection)
            Part.Select(this, index);
        Selection = index;
        if (IsBack(entries[index]))
            Part.Cancel(this);
        else
            Choose(entries[index]!);
    }

    #region Marks for new content

    /// <summary>Returns the rule for when an entry is no longer marked as new; null if this list never removes its mark.</summary>
    protected virtual MarkNewContent? GetNewRule(T entry) => null;

    /// <summary>Removes the mark of an entry, if its rule says so on this occasion. Returns whether it had one.</summary>
    private protected virtual bool Unmark(T entry, UnmarkNewContentType occasion) =>
        entry is IMarkNewContent content && GetNewRule(entry)?.Unmark(content, occasion) == true;

    public override void Viewed()
    {
        foreach (var entry in entries)
            if (entry != null && Unmark(entry, UnmarkNewContentType.View))
                Tarv.Menu.SeenEntries++;
    }

    public override void SelectionSeen()
    {
        if (!HasSelection || Selected is not { } entry || !Unmark(entry, UnmarkNewContentType.Selection))
            return;
        Tarv.Menu.SeenEntries++;
        // Other parts of the screen may list the same entry.
        foreach (var shown in Screen.part)
            shown.Refresh();
    }

    #endregion

    internal bool HasOthers => entries.Count > 1;

    /// <summary>
    /// Moves the selection by <paramref name="change"/> entries, and skips the back button. The last entry is followed by the
    /// first. Used by menu parts that show only one entry at a time.
    /// </summary>
    /// <param name="step">Called for each move of the selection, for example to play a sound. Skipping
    /// the back button takes one more move.</param>
    internal void SelectOther(int change, Action step)
    {
        do
        {
            step();
            Selection = ValueHelper.Wrap(Selection + change, entries.Count);
        }
        while (IsBack(entries[Selection]));
    }

    /// <summary>Makes the GUI box show the current selection, after something other than the GUI box has changed it.</summary>
    internal void ShowSelection()
    {
        if (Box?.Content is { } content && content.Selection != Selection)
            content.Selection = Selection;
    }

    /// <summary>Called when the player has chosen an entry. Unless overridden, moves on to the next box.</summary>
    protected virtual void Choose(T entry) => Part.GoOn(this);
}

/// <summary>What the player can do with the pointer on the buttons of a list.</summary>
/// <param name="ClickCount">How many clicks pick up an entry. Another click drops it.</param>
internal readonly record struct PointerUse(bool Drag, bool Click, int ClickCount, bool Tooltip, bool DragInactive = false)
{
    /// <summary>Sets what the pointer can do with a button. Adds data for dragging and tooltips only if the button needs it.</summary>
    /// <param name="inside">HUD elements that the button shows besides its texts.</param>
    public void Apply(ChoiceContent choice, IShortcut entry, IDragOrigin? origin, Combatant? user, HUDElement[]? inside = null)
    {
        choice.isDragable = Drag;
        choice.clickCount = Click ? ClickCount : 0;
        choice.isTooltip = Tooltip;
        choice.dragInactive = DragInactive;
        if (!Drag && !Click && !Tooltip && inside == null)
            return;
        var drag = entry.GetDrag(origin, user);
        if (inside != null)
            drag.Elements = inside;
        choice.data = drag;
    }
}
