using System;
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// A part that shows what it has in a row of boxes, each of which follows from the one before: the types, what there is of
/// the chosen type, the text of the chosen thing. Which of them stand is decided by the one whose turn it is, and by how each
/// goes together with the next.
/// </summary>
public abstract class BoxMenuPart : BaseMenuPart, IChoice
{
    private MenuBox[] row = [];
    private MenuBox? turn;

    /// <summary>A box opens as soon as the one in whose place it comes has gone.</summary>
    private bool isWaiting;

    private bool isListening;

    // The user may have another inventory by the end, with another group.
    private Combatant? heard;
    private Inventory? heardInventory;

    /// <summary>The boxes of this opening from first to last; they themselves live as long as the part.</summary>
    protected abstract IEnumerable<MenuBox> Boxes { get; }

    private protected MenuScreen Owner => Screen!;

    #region What a part adds

    /// <summary>Without its user the part lists nothing.</summary>
    protected internal virtual bool NeedsUser => true;

    /// <summary>The first box takes the focus as it opens, also from another part of the screen.</summary>
    private protected virtual bool AsksForFocus => true;

    /// <summary>The part shows something of its user, and follows its changes.</summary>
    protected virtual bool HearsUser => false;

    /// <summary>The same with what the user has.</summary>
    protected virtual bool HearsInventory => false;

    /// <summary>Hears from now on of whatever else changes what the part shows: let it call <see cref="Refresh"/>.</summary>
    protected virtual void Listen(Combatant? user) { }

    /// <summary>Takes exactly that back.</summary>
    protected virtual void Unlisten(Combatant? user) { }

    /// <summary>Lets whoever holds the content tell now of changes that it kept for itself.</summary>
    protected virtual void CheckDataChanged() { }

    #endregion

    #region Opening and closing

    public override void Show(MenuScreen screen)
    {
        Screen = screen;
        row = [.. Boxes];
        SetListening(true);
        Show();
    }

    /// <summary>Opens the boxes again, for a dialogue that returns to the part.</summary>
    public virtual void Show()
    {
        if (!Owner.RememberSelection)
            ResetSelection();
        // What stands still in the screen's pause would keep the keys, and never answer them.
        TurnTo(row[0], AsksForFocus || Tarv.GUI.Focus is not { Works: true });
    }

    private void SetListening(bool listens)
    {
        // Whom the part has heard so far may be the screen's user no longer.
        if (isListening)
        {
            heard?.Changed -= UserChanged;
            heardInventory?.Changed -= Refresh;
            Unlisten(heard);
        }
        (isListening, heard) = (listens, listens ? Owner.Combatant : null);
        heardInventory = HearsInventory ? heard?.Inventory : null;
        if (!listens)
            return;
        if (HearsUser)
            heard?.Changed += UserChanged;
        heardInventory?.Changed += Refresh;
        Listen(heard);
    }

    private protected void UserChanged(Combatant user) => Refresh();

    public override void ChangeCombatant(Combatant? old)
    {
        if (!isListening)
            return;
        SetListening(true);
        Refresh();
    }

    public override void Close()
    {
        SetListening(false);
        isWaiting = false;
        foreach (var box in row)
            if (box.IsActive)
                box.Box!.InitOut(GUIBoxClosingBehaviour.Exit);
    }

    public override void CloseImmediate()
    {
        SetListening(false);
        isWaiting = false;
        foreach (var box in row)
        {
            box.Box?.SetOutDone();
            box.Box = null;
        }
    }

    public override bool IsOpened => Array.TrueForAll(row, static box => box.Box is not { IsOpened: false });

    public override bool IsClosed => Array.TrueForAll(row, static box => box.Box == null);

    public override bool Controlable => IsOpened;

    public override bool IsFocused() => Array.Exists(row, static box => box.Box is { Focused: true });

    public override bool FocusFirst()
    {
        if (Array.Find(row, static box => box.Box != null) is not { } first)
            return false;
        first.Box!.SetFocus();
        return true;
    }

    public override void ResetSelection()
    {
        foreach (var box in row)
            box.ResetSelection();
    }

    public override bool ShowFirstDescription() => Array.Exists(row, static box => box is { Box: not null, IsDescribed: true } && box.ShowDescription());

    /// <summary>What settings of most parts ask for after something was used.</summary>
    /// <param name="returns">To whatever has opened the screen.</param>
    private protected void CloseScreen(bool returns, bool all)
    {
        // A dialogue that the action has opened keeps the screen open, which must still know its way back.
        if (Tarv.GUI.FocusBlocked)
            return;
        if (!returns && all)
        {
            Tarv.Menu.CloseAll(true);
            return;
        }
        if (!returns)
            Owner.Clear();
        Owner.Close();
    }

    #endregion

    #region Which boxes stand

    /// <summary>The next box of the row; none after the last.</summary>
    private protected MenuBox? Next(MenuBox box) => Array.IndexOf(row, box) is var i && i >= 0 && i < row.Length - 1 ? row[i + 1] : null;

    private protected MenuBox? Previous(MenuBox box) => Array.IndexOf(row, box) is var i and > 0 ? row[i - 1] : null;

    /// <summary>Asked in each frame, so it makes nothing.</summary>
    private protected MenuBox? Of(GUIBox? origin)
    {
        foreach (var box in row)
            if (origin != null && box.Box == origin)
                return box;
        return null;
    }

    /// <summary>Gives the box its turn: those in whose place it comes close, those that belong beside it open.</summary>
    private protected void TurnTo(MenuBox box, bool takesFocus = true)
    {
        turn = box;
        Arrange(takesFocus);
        if (takesFocus)
            box.Box?.SetFocus();
    }

    /// <summary>Gives the focus back to the box whose turn it is, after a dialogue above it.</summary>
    private protected void TakeFocus()
    {
        // The screen may have closed below the dialogue.
        if (turn != null && isListening)
            TurnTo(turn);
    }

    /// <summary>Acts at once, or when the player has said yes.</summary>
    private protected void Ask(ContentQuestionChoice? question, IShortcut about, Combatant user, Action act) =>
        Ask(question == null ? null : answer => question.Show(about, answer, user), act);

    /// <param name="question">Shows it; none for no question.</param>
    private protected void Ask(Action<QuestionClosed>? question, Action act)
    {
        if (question == null)
        {
            act();
            return;
        }
        question(accepted =>
        {
            TakeFocus();
            if (accepted)
                act();
        });
    }

    private void Arrange(bool takesFocus = true)
    {
        var shown = Array.ConvertAll(row, IsShown);
        // A shared box changes hands before anything closes: it would go with the content that it had.
        for (var i = 0; i < row.Length; i++)
            if (shown[i] && !row[i].IsActive && FindShared(i) is { } other)
            {
                // The box itself keeps the focus, so nobody else tells that its earlier content has lost it.
                if (other.Box is { Focused: true })
                    other.FocusLost();
                (row[i].Box, other.Box) = (other.Box, null);
                Update(row[i]);
            }
        for (var i = 0; i < row.Length; i++)
            // Some lists stay open for the next choice from them.
            if (!shown[i] && row[i] is { IsActive: true, Stays: false })
                row[i].Box!.InitOut();
        // In order, and no further than to one that waits for another to go: its closing goes on from here.
        isWaiting = false;
        for (var i = 0; i < row.Length && !isWaiting; i++)
            if (shown[i] && !row[i].IsActive)
                Open(i, takesFocus);
    }

    private bool IsShown(MenuBox box)
    {
        var (place, now) = (Array.IndexOf(row, box), Array.IndexOf(row, turn));
        // Those stand as well that follow the selection before them.
        var last = now;
        while (last < row.Length - 1 && row[last].ToNext == MenuBoxDisplay.Multi)
            last++;
        return place >= now ? place <= last
            : box.ToNext is MenuBoxDisplay.Multi or MenuBoxDisplay.Sequence && !Array.Exists(row[(place + 1)..(last + 1)], later => later.Replaces(box));
    }

    /// <summary>The box that stands now and is the same as this one, but for what it shows.</summary>
    private MenuBox? FindShared(int place)
    {
        var (first, last) = (place, place);
        while (first > 0 && row[first - 1].ToNext == MenuBoxDisplay.Same)
            first--;
        while (last < row.Length - 1 && row[last].ToNext == MenuBoxDisplay.Same)
            last++;
        return Array.Find(row[first..(last + 1)], static box => box.IsActive);
    }

    private void Open(int place, bool takesFocus)
    {
        if (IsInPlaceOf(place - 1, place) || IsInPlaceOf(place, place + 1))
        {
            isWaiting = true;
            return;
        }
        // A shared box looks as the last of them wants it, whoever opens it.
        var template = place;
        while (template < row.Length - 1 && row[template].ToNext == MenuBoxDisplay.Same)
            template++;
        var (opened, box) = (row[place], Tarv.GUIBoxes.Create(row[template].TemplateID));
        (box.inPause, box.openFocused, opened.Box) = (Owner.InPause, takesFocus && opened == turn, box);
        opened.Fill(box);
        box.InitIn();
        if (box.Focused)
            Select(opened, opened.Selection);
    }

    /// <summary>Only one of the two neighbours stands at a time, and the one that goes hasn't gone yet.</summary>
    private bool IsInPlaceOf(int place, int next) =>
        place >= 0 && next < row.Length && row[place].ToNext == MenuBoxDisplay.One && (row[place].IsLeaving || row[next].IsLeaving);

    public virtual void Closed(GUIBox origin)
    {
        if (Of(origin) is not { } box)
            return;
        box.Box = null;
        if (isWaiting)
            Arrange();
    }

    #endregion

    #region What the boxes show

    public override void Refresh()
    {
        for (var i = 0; i < row.Length; i++)
            if (i == 0 || !row[i - 1].IsActive)
                Update(row[i]);
    }

    /// <summary>Shows anew what is in the box, and in those that follow its selection.</summary>
    private protected void Update(MenuBox? box)
    {
        if (box is not { IsActive: true })
            return;
        box.Fill(box.Box!);
        if (!box.Box!.Focused)
        {
            UpdateNext(box);
            return;
        }
        box.Viewed();
        Select(box, box.Selection);
    }

    /// <summary>Also the one that has the focus: a key can change the selection behind it.</summary>
    private void UpdateNext(MenuBox box) => Update(Next(box));

    internal virtual void Select(MenuBox box, int index)
    {
        box.Selection = index;
        _ = box.ShowDescription();
        if (box.Box is { Focused: true })
            box.SelectionSeen();
        UpdateNext(box);
    }

    #endregion

    #region What the player does

    public virtual bool ShowOKButton(GUIBox origin) => Of(origin) is { HasOKButton: true };

    public virtual bool ShowCancelButton(GUIBox origin) => Of(origin) is { HasCancelButton: true };

    public virtual bool IsOKButtonActive(GUIBox origin) => Of(origin) is { CanAccept: true };

    public virtual bool Tick(GUIBox origin) => Of(origin)?.Tick() ?? false;

    public virtual void FocusGained(GUIBox origin)
    {
        if (Of(origin) is not { IsActive: true } box)
            return;
        CheckDataChanged();
        // Between two boxes the GUI gives the focus to whatever stands.
        if (box != turn && !isWaiting)
        {
            turn = box;
            Arrange();
        }
        _ = box.ShowDescription();
        box.Viewed();
        box.SelectionSeen();
    }

    public virtual void FocusLost(GUIBox origin)
    {
        if (Of(origin) is not { } box)
            return;
        box.FocusLost();
        if (box is { IsActive: true, ClosesUnfocused: true } && Previous(box)?.ToNext == MenuBoxDisplay.Sequence)
            origin.InitOut();
    }

    public virtual void SelectionChanged(int index, GUIBox origin)
    {
        if (Of(origin) is { } box)
            Select(box, index);
    }

    public virtual void ChoiceSelected(int index, GUIBox origin) => Of(origin)?.Accept(index);

    public virtual void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        if (Of(origin) is { } box)
            Cancel(box);
    }

    /// <summary>Leads back to the box before; from the first one out of the screen.</summary>
    internal virtual void Cancel(MenuBox box)
    {
        CheckDataChanged();
        if (box.GoBack())
            return;
        if (Previous(box) is { } previous)
            TurnTo(previous);
        else
            Owner.Close();
    }

    /// <summary>Something was chosen in the box, and the next one shows more of it.</summary>
    internal void GoOn(MenuBox box)
    {
        // Where a text stands open beside the list and offers nothing, the keys would seem to be lost.
        if (Next(box) is { } next && !(box.ToNext == MenuBoxDisplay.Multi && next is { IsActive: true, OffersNothing: true }))
            TurnTo(next);
    }

    #endregion
}
