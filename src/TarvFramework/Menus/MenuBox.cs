using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>One in a part's row of boxes: what it shows, and what was selected there. It lives as long as the part.</summary>
public abstract class MenuBox(BoxMenuPart part)
{
    /// <summary>While it is on the screen.</summary>
    public GUIBox? Box
    {
        get;
        internal set => (field, IsFilled) = (value, false);
    }

    /// <summary>What stands in the box comes from here, and not from one that had it before.</summary>
    private protected bool IsFilled { get; set; }

    public int Selection { get; set; }

    internal void ResetSelection() => (Selection, IsFilled) = (0, false);

    public bool IsActive => GUIBox.IsActive(Box);

    internal bool IsLeaving => Box != null && !IsActive;

    protected BoxMenuPart Part => part;

    protected MenuScreen Screen => part.Screen!;

    protected Combatant? User => Screen.Combatant;

    public abstract int TemplateID { get; }

    /// <summary>How the box goes together with the next one.</summary>
    public virtual MenuBoxDisplay ToNext => MenuBoxDisplay.Multi;

    /// <summary>An earlier box closes while it is this one's turn.</summary>
    public virtual bool Replaces(MenuBox earlier) => false;

    /// <summary>Once open, it stays beside an earlier box whose turn it is again.</summary>
    public virtual bool Stays => false;

    /// <summary>Opened in sequence, it closes as soon as anything else has the focus.</summary>
    public virtual bool ClosesUnfocused => false;

    public virtual bool HasOKButton => false;

    public virtual bool HasCancelButton => false;

    /// <summary>It has neither choices nor buttons nor another page: who has read it is done with it.</summary>
    public virtual bool OffersNothing => false;

    /// <summary>The OK button can be pressed.</summary>
    public virtual bool CanAccept => true;

    /// <summary>Something is selected that has a description.</summary>
    public virtual bool IsDescribed => false;

    /// <summary>Gives the box its content, or brings the one that it has up to date.</summary>
    public abstract void Fill(GUIBox box);

    /// <summary>Tells the screen's description parts of the selection, also when there is none.</summary>
    /// <returns>There is one.</returns>
    public virtual bool ShowDescription() => false;

    /// <summary>The player sees the box's things now, which are no longer new.</summary>
    public virtual void Viewed() { }

    public virtual void SelectionSeen() { }

    public virtual void FocusLost() { }

    /// <summary>Called each frame while the box has the focus.</summary>
    /// <returns>A key was taken.</returns>
    public virtual bool Tick() => false;

    public virtual void Accept(int index) { }

    /// <returns>Cancelling went back within the box.</returns>
    public virtual bool GoBack() => false;
}

/// <summary>What a part's settings say of one of its lists. They have a name of their own in each part, since they are stored by it.</summary>
/// <param name="Title">"%n" in it stands for <see cref="ListMenuBox{T}.TitleName"/>.</param>
/// <param name="Header">Stands above the buttons.</param>
/// <param name="BackButton">Leads back; its layout stands beside it.</param>
/// <param name="Sorter">None keeps the order in which the things are found.</param>
public readonly record struct ListLook(
    int TemplateID, string[]? Title = null, HeaderContent? Header = null, AddBackButton? BackButton = null, ContentLayout? BackLayout = null,
    ContentSorter? Sorter = null);

/// <summary>A box with a button for each of its things, and one for going back.</summary>
public abstract class ListMenuBox<T>(BoxMenuPart part) : MenuBox(part)
{
    private readonly List<ChoiceContent?> choices = [];
    private readonly List<T?> entries = [];

    /// <summary>What the box was about last, and for whom.</summary>
    private object? subject;
    private Combatant? lister;

    /// <summary>What the buttons stand for.</summary>
    protected IReadOnlyList<T?> Entries => entries;

    public bool HasSelection => Selection >= 0 && Selection < entries.Count;

    public override bool IsDescribed => HasSelection;

    public override bool OffersNothing =>
        choices.Count == 0 && Box?.Content is not DialogueContent { HasNextPage: true } && Box is { Buttons: var buttons } && !(buttons.useOk && HasOKButton) && !(buttons.useCancel && HasCancelButton);

    /// <summary>None without a selection, and on a back button.</summary>
    public T? Selected => HasSelection ? entries[Selection] : default;

    /// <summary>Of the selected button.</summary>
    public string SelectedText => HasSelection ? choices[Selection]?.Content.Text ?? "" : "";

    /// <summary>The buttons as they were shown last.</summary>
    public ChoiceContent[] Choices => [.. choices!];

    protected abstract ListLook Look { get; }

    public override int TemplateID => Look.TemplateID;

    protected abstract void Gather(List<T> found);

    /// <summary>None leaves the thing out.</summary>
    protected abstract ChoiceContent? GetButton(T entry);

    protected virtual string Title => Look.Title.Spoken() is var title && TitleName is { } name ? title.Fill(("%n", name)) : title;

    /// <summary>None where titles know no "%n".</summary>
    protected virtual string? TitleName => null;

    /// <summary>Stands above the buttons.</summary>
    protected virtual string Text => "";

    /// <summary>
    /// What the text and the list are about. As long as that stays the same, the selected thing stays selected wherever it
    /// comes to stand; without it, the place in the list does.
    /// </summary>
    protected virtual object? Subject => null;

    protected virtual IPortrait? Portrait => null;

    /// <summary>Adds buttons for other things than those in the list.</summary>
    protected virtual void AddButtons(List<ChoiceContent?> choices, List<T?> entries)
    {
        if (Look is { BackButton: { None: false } button, BackLayout: var layout })
            button.AddButton(layout, choices, entries, BackEntry);
    }

    /// <summary>What stands for the back button.</summary>
    protected virtual T? BackEntry => default;

    private bool IsBack(T? entry) => EqualityComparer<T?>.Default.Equals(entry, BackEntry);

    public override void Fill(GUIBox box)
    {
        var (oldSubject, oldEntries) = (subject, entries.ToArray());
        Build();
        if (box.Content is not DialogueContent content)
            box.Content = content = new(Text, Title, Choices, Part, Selection, Portrait);
        // The same things as before: the player keeps his place in the text, and his finger on the button.
        else if (IsFilled && Equals(subject, oldSubject) && entries.Count == oldEntries.Length && entries.Zip(oldEntries).All(static pair => IsSame(pair.First, pair.Second)))
            content.Renew(Text, Title, Choices, Selection, Portrait);
        else
            content.Update(Text, Title, Choices, Selection, Portrait);
        IsFilled = true;
        content.Header = Look.Header;
        Complete(content);
    }

    /// <summary>Abilities and things are told anew at each change of whoever has them.</summary>
    private static bool IsSame(T? one, T? other) =>
        EqualityComparer<T?>.Default.Equals(one, other) || one is IShortcut a && other is IShortcut b && a.IsEqual(b);

    /// <summary>Adds to the content whatever else it shows.</summary>
    protected virtual void Complete(DialogueContent content) { }

    private protected void Build()
    {
        // Who stands on a lone back button hasn't chosen it.
        var (old, hadChoice, oldSubject, oldLister) = (Selected, HasSelection && !(entries.Count == 1 && IsBack(Selected)), subject, lister);
        Gather();
        (subject, lister) = (Subject, User);
        if (IsFilled && hadChoice && subject != null && subject.Equals(oldSubject) && lister == oldLister && Find(old) is >= 0 and var place)
            Selection = place;
        Selection = Math.Min(Math.Max(Selection, 0), choices.Count - 1);
    }

    /// <summary>Of two alike, the one that is meant, or else the one in the same place.</summary>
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

    /// <summary>The same thing after a change that makes a new entry of it: learned, raised, or of another amount.</summary>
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

    /// <summary>What the screen's description parts describe.</summary>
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

    #region Marks of what is new

    /// <summary>The player has seen the list.</summary>
    /// <returns>Something in it was marked until now.</returns>
    private protected bool UnmarkAll(MarkNewContent rule)
    {
        var isChanged = false;
        foreach (var entry in entries)
            isChanged |= entry is IMarkNewContent content && rule.UnmarkView(content, -1);
        return isChanged;
    }

    private protected bool UnmarkSelected(MarkNewContent rule) => Selected is IMarkNewContent content && rule.UnmarkSelection(content, -1);

    #endregion

    internal bool HasOthers => entries.Count > 1;

    /// <summary>Selects the next thing for whoever shows it, around at both ends. The back button is passed by.</summary>
    /// <param name="step">Runs for each thing, also for the button.</param>
    internal void SelectOther(int change, Action step)
    {
        do
        {
            step();
            Selection = ValueHelper.Wrap(Selection + change, entries.Count);
        }
        while (IsBack(entries[Selection]));
    }

    /// <summary>Selects in the box what was selected elsewhere.</summary>
    internal void ShowSelection()
    {
        if (Box?.Content is { } content && content.Selection != Selection)
            content.Selection = Selection;
    }

    /// <summary>What accepting a button does.</summary>
    protected virtual void Choose(T entry) => Part.GoOn(this);
}

/// <summary>What the pointer can do with the buttons of a list.</summary>
/// <param name="ClickCount">So many clicks pick the thing up, another one drops it.</param>
internal readonly record struct PointerUse(bool Drag, bool Click, int ClickCount, bool Tooltip, bool DragInactive = false)
{
    /// <summary>Lets the button carry its thing, where that is needed.</summary>
    /// <param name="inside">What the button shows of it besides its texts.</param>
    public void Apply(ChoiceContent choice, IShortcut entry, IDragOrigin? origin, Combatant? user, HUDElement[]? inside = null)
    {
        (choice.isDragable, choice.clickCount, choice.isTooltip, choice.dragInactive) = (Drag, Click ? ClickCount : 0, Tooltip, DragInactive);
        if (!Drag && !Click && !Tooltip && inside == null)
            return;
        var drag = entry.GetDrag(origin, user);
        if (inside != null)
            drag.Elements = inside;
        choice.data = drag;
    }
}
