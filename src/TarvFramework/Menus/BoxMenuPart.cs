using System;
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// Base class of menu parts with several boxes in a row. What the player chooses in one box decides what the next one shows.
/// </summary>
public abstract class BoxMenuPart : BaseMenuPart, IChoice
{
    private MenuBox[] row = [];
    private MenuBox? turn;

    /// <summary>Whether a box is waiting for another one to close before it can open.</summary>
    private bool isWaiting;

    private bool isListening;

    /// <summary>The value of <see cref="MenuHandler.SeenEntries"/> when the part was last updated.</summary>
    private int seenEntries;

    // The user and the inventory that the part is watching. A user who changes groups can get another inventory.
    private Combatant? heard;
    private Inventory? heardInventory;

    /// <summary>
    /// The boxes of the part, from first to last. Must return the same objects each time, since it is read whenever the part opens.
    /// </summary>
    protected abstract IEnumerable<MenuBox> Boxes { get; }

    private protected MenuScreen Owner => Screen!;

    #region Overridden by the parts

    /// <summary>Whether the part needs a combatant as its user. Without one, its lists stay empty.</summary>
    protected internal virtual bool NeedsUser => true;

    /// <summary>Whether the first box takes the focus when it opens, even if another part of the screen has it.</summary>
    private protected virtual bool AsksForFocus => true;

    /// <summary>
    /// Whether to refresh the part whenever the status of the screen's combatant changes.
    /// </summary>
    protected virtual bool HearsUser => false;

    /// <summary>
    /// Whether to refresh the part whenever the inventory of the screen's combatant changes.
    /// </summary>
    protected virtual bool HearsInventory => false;

    /// <summary>
    /// Subscribes to events after which the part has to call <see cref="Refresh"/>. For the user's status and
    /// inventory, override <see cref="HearsUser"/> and <see cref="HearsInventory"/>.
    /// </summary>
    protected virtual void Listen(Combatant? user) { }

    /// <summary>Unsubscribes from the events to which <see cref="Listen"/> has subscribed.</summary>
    protected virtual void Unlisten(Combatant? user) { }

    #endregion

    #region Opening and closing

    public override void Show(MenuScreen screen)
    {
        Screen = screen;
        seenEntries = Tarv.Menu.SeenEntries;
        row = [.. Boxes];
        SetListening(true);
        Show();
    }

    /// <summary>Opens the boxes. Called when the menu screen opens, and again when a dialogue leads back to this part.</summary>
    public virtual void Show()
    {
        if (!Owner.RememberSelection)
            ResetSelection();
        // A focused box that doesn't work during the pause would swallow all keys, so this part takes the focus from it.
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
        // While a dialogue is open, the screen can't close. Owner.Clear would only make it forget which screen to go back to.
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

    /// <summary>Returns the menu box that uses the given GUI box; null if none does. Called every frame, so it allocates nothing.</summary>
    private protected MenuBox? Of(GUIBox? origin)
    {
        foreach (var box in row)
            if (origin != null && box.Box == origin)
                return box;
        return null;
    }

    /// <summary>Makes a box the current one. Also opens the boxes that are shown beside it, and closes those that it replaces.</summary>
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

    /// <summary>Carries out an action. If there is a question, asks it first, and acts only if the player accepts.</summary>
    private protected void Ask(ContentQuestionChoice? question, IShortcut about, Combatant user, Action act) =>
        Ask(question == null ? null : answer => question.Show(about, answer, user), act);

    /// <param name="question">A function that asks the player, and passes the answer to the callback that it
    /// receives. Null to act without a question.</param>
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
        // Two menu boxes can share a GUI box. The menu box that opens takes over the GUI box first, so that the
        // GUI box stays open when the other menu box closes.
        for (var i = 0; i < row.Length; i++)
            if (shown[i] && !row[i].IsActive && FindShared(i) is { } other)
            {
                // The GUI box keeps its focus and raises no event, so the old menu box has to be notified here.
                if (other.Box is { Focused: true })
                    other.FocusLost();
                row[i].Box = other.Box;
                other.Box = null;
                Update(row[i]);
            }
        for (var i = 0; i < row.Length; i++)
            // Menu boxes with "Stays" remain open, so that the player can choose from them again.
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
        // Finds the last of the boxes that are open together. A box with "Multi" is open at the same time as the next box.
        var last = now;
        while (last < row.Length - 1 && row[last].ToNext == MenuBoxDisplay.Multi)
            last++;
        return place >= now ? place <= last
            : box.ToNext is MenuBoxDisplay.Multi or MenuBoxDisplay.Sequence && !Array.Exists(row[(place + 1)..(last + 1)], later => later.Replaces(box));
    }

    /// <summary>
    /// Returns the open menu box that uses the same GUI box as the menu box at <paramref name="place"/>; null if none of them is open.
    /// </summary>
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
        // Several boxes of the part can share one GUI box. This GUI box is created from the template of the last of them.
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

    /// <summary>
    /// Returns whether a box must wait until its neighbour has closed. This is the case if only one of the two can
    /// be open at a time, and one of them is still closing.
    /// </summary>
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
        seenEntries = Tarv.Menu.SeenEntries;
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
    /// Updates the next box, whose content depends on the selection in the given one. A key can change that
    /// selection even while the next box has the focus.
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
        RemoveSeenMarks();
        // While a box waits to open, the GUI may focus a different box on its own. That box doesn't become the
        // current one, because the player hasn't chosen it.
        if (box != turn && !isWaiting)
        {
            turn = box;
            Arrange();
        }
        _ = box.ShowDescription();
        box.Viewed();
        box.SelectionSeen();
    }

    /// <summary>
    /// Updates the part if the player has seen new entries since the last update, in this list or in another. They then lose their marks.
    /// </summary>
    private void RemoveSeenMarks()
    {
        if (seenEntries != Tarv.Menu.SeenEntries)
            Refresh();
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
        RemoveSeenMarks();
        if (box.GoBack())
            return;
        if (Previous(box) is { } previous)
            TurnTo(previous);
        else
            Owner.Close();
    }

    /// <summary>Moves on from the given box to the next one, which shows more about the selected entry.</summary>
    internal void GoOn(MenuBox box)
    {
        // If the focus moved to a visible text without choices, the keys would seem to have stopped working.
        if (Next(box) is { } next && !(box.ToNext == MenuBoxDisplay.Multi && next is { IsActive: true, OffersNothing: true }))
            TurnTo(next);
    }

    #endregion
}
