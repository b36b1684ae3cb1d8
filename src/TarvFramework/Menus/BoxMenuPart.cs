using System;
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// Base of menu parts with a row of boxes, in which each box depends on the one before: for example the item types, the items
/// of the chosen type, and the text about the chosen item. One of them is the current box. It decides which others are open,
/// together with <see cref="MenuBox.ToNext"/> of each box.
/// </summary>
public abstract class BoxMenuPart : BaseMenuPart, IChoice
{
    private MenuBox[] row = [];
    private MenuBox? turn;

    /// <summary>Whether a box can't open yet because another one has to close first.</summary>
    private bool isWaiting;

    private bool isListening;

    // The user and the inventory that the part watches. Both are stored for unsubscribing, since a user
    // who changes groups can get another inventory.
    private Combatant? heard;
    private Inventory? heardInventory;

    /// <summary>
    /// The boxes of the part, from first to last. Read each time the part opens, since the settings decide which boxes
    /// there are. Must return the same objects each time.
    /// </summary>
    protected abstract IEnumerable<MenuBox> Boxes { get; }

    private protected MenuScreen Owner => Screen!;

    #region Overridden by the parts

    /// <summary>Whether the part needs a combatant as its user. Without one, its lists stay empty.</summary>
    protected internal virtual bool NeedsUser => true;

    /// <summary>Whether the first box takes the focus when it opens, even if another part of the screen has it.</summary>
    private protected virtual bool AsksForFocus => true;

    /// <summary>Whether the part shows something that depends on its user's status, and is updated when that changes.</summary>
    protected virtual bool HearsUser => false;

    /// <summary>Whether the part shows the inventory of its user, and is updated when that changes.</summary>
    protected virtual bool HearsInventory => false;

    /// <summary>
    /// Subscribes to the events that change what the part shows, besides those of the user's status and
    /// inventory. The handlers should call <see cref="Refresh"/>.
    /// </summary>
    protected virtual void Listen(Combatant? user) { }

    /// <summary>Unsubscribes from the events of <see cref="Listen"/>.</summary>
    protected virtual void Unlisten(Combatant? user) { }

    /// <summary>Notifies listeners of changes to the listed content that haven't been reported yet.</summary>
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

    /// <summary>Opens the boxes again. Called when a dialogue returns to the part.</summary>
    public virtual void Show()
    {
        if (!Owner.RememberSelection)
            ResetSelection();
        // Even a part that doesn't ask for the focus takes it from a box that doesn't work while the game
        // is paused. Such a box would swallow all keys.
        TurnTo(row[0], AsksForFocus || Tarv.GUI.Focus is not { Works: true });
    }

    private void SetListening(bool listens)
    {
        // The part may still be watching the previous user of the screen.
        if (isListening)
        {
            heard?.Changed -= UserChanged;
            heardInventory?.Changed -= Refresh;
            Unlisten(heard);
        }
        isListening = listens;
        heard = listens ? Owner.Combatant : null;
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

    /// <summary>Closes the screen after something was used. Called by parts whose settings demand this.</summary>
    /// <param name="returns">Whether to go back to the screen that has opened the current one.</param>
    /// <param name="all">Whether to close all other screens too. Has no effect if <paramref name="returns"/> is true.</param>
    private protected void CloseScreen(bool returns, bool all)
    {
        // If the action has opened a dialogue, the screen can't close, and must still know which screen to go back to.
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

    #region Arranging the boxes

    /// <summary>Returns the next box of the row, or null after the last.</summary>
    private protected MenuBox? Next(MenuBox box) => Array.IndexOf(row, box) is var i && i >= 0 && i < row.Length - 1 ? row[i + 1] : null;

    private protected MenuBox? Previous(MenuBox box) => Array.IndexOf(row, box) is var i and > 0 ? row[i - 1] : null;

    /// <summary>Returns the box that uses this GUI box, or null. Called in each frame, so it allocates nothing.</summary>
    private protected MenuBox? Of(GUIBox? origin)
    {
        foreach (var box in row)
            if (origin != null && box.Box == origin)
                return box;
        return null;
    }

    /// <summary>Makes a box the current one. Closes the boxes that it replaces, and opens those that are visible beside it.</summary>
    private protected void TurnTo(MenuBox box, bool takesFocus = true)
    {
        turn = box;
        Arrange(takesFocus);
        if (takesFocus)
            box.Box?.SetFocus();
    }

    /// <summary>Gives the focus back to the current box after a dialogue.</summary>
    private protected void TakeFocus()
    {
        // The screen may have closed while the dialogue was open.
        if (turn != null && isListening)
            TurnTo(turn);
    }

    /// <summary>Carries out an action: at once, or after the player has accepted the question.</summary>
    private protected void Ask(ContentQuestionChoice? question, IShortcut about, Combatant user, Action act) =>
        Ask(question == null ? null : answer => question.Show(about, answer, user), act);

    /// <param name="question">Shows the question; null for no question.</param>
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
        // A shared GUI box gets its new content before anything closes. Otherwise it would close together with its old content.
        for (var i = 0; i < row.Length; i++)
            if (shown[i] && !row[i].IsActive && FindShared(i) is { } other)
            {
                // The GUI box keeps the focus, so only this call notifies the old content that it no longer has the focus.
                if (other.Box is { Focused: true })
                    other.FocusLost();
                row[i].Box = other.Box;
                other.Box = null;
                Update(row[i]);
            }
        for (var i = 0; i < row.Length; i++)
            // Some lists stay open so that the player can choose from them again.
            if (!shown[i] && row[i] is { IsActive: true, Stays: false })
                row[i].Box!.InitOut();
        // Opens the boxes in order, but stops at one that has to wait until another has closed. This method
        // is called again when the other box has closed.
        isWaiting = false;
        for (var i = 0; i < row.Length && !isWaiting; i++)
            if (shown[i] && !row[i].IsActive)
                Open(i, takesFocus);
    }

    private bool IsShown(MenuBox box)
    {
        var (place, now) = (Array.IndexOf(row, box), Array.IndexOf(row, turn));
        // A box with "Multi" is open together with the next one. So several boxes after the current one can be open.
        var last = now;
        while (last < row.Length - 1 && row[last].ToNext == MenuBoxDisplay.Multi)
            last++;
        return place >= now ? place <= last
            : box.ToNext is MenuBoxDisplay.Multi or MenuBoxDisplay.Sequence && !Array.Exists(row[(place + 1)..(last + 1)], later => later.Replaces(box));
    }

    /// <summary>Returns the open box that shares its GUI box with the box at this position, or null.</summary>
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
        // If several boxes share a GUI box, the settings of the last box always decide how it looks.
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

    /// <summary>Returns whether two neighbouring boxes can't be open at the same time, and one of them is still closing.</summary>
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

    #region Updating the content

    public override void Refresh()
    {
        for (var i = 0; i < row.Length; i++)
            if (i == 0 || !row[i - 1].IsActive)
                Update(row[i]);
    }

    /// <summary>Updates the content of a box, and of the later boxes that depend on its selection.</summary>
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

    /// <summary>
    /// Updates the box after the given one. This is necessary even if the later box has the focus: a key may
    /// have changed the selection in the earlier one.
    /// </summary>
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

    #region The player's input

    public virtual bool ShowOKButton(GUIBox origin) => Of(origin) is { HasOKButton: true };

    public virtual bool ShowCancelButton(GUIBox origin) => Of(origin) is { HasCancelButton: true };

    public virtual bool IsOKButtonActive(GUIBox origin) => Of(origin) is { CanAccept: true };

    public virtual bool Tick(GUIBox origin) => Of(origin)?.Tick() ?? false;

    public virtual void FocusGained(GUIBox origin)
    {
        if (Of(origin) is not { IsActive: true } box)
            return;
        CheckDataChanged();
        // While a box waits to open, the GUI can give the focus to any other box. That box must not become the current one.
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

    /// <summary>Goes back to the previous box, or closes the screen if this is the first box.</summary>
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

    /// <summary>Goes on to the next box, which shows more about what the player has chosen in the given box.</summary>
    internal void GoOn(MenuBox box)
    {
        // If the next box is a text that is already open and offers nothing to do, the focus stays in the current box.
        // Otherwise the keys would seem to have stopped working.
        if (Next(box) is { } next && !(box.ToNext == MenuBoxDisplay.Multi && next is { IsActive: true, OffersNothing: true }))
            TurnTo(next);
    }

    #endregion
}
