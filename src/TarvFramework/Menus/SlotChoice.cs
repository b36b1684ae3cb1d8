using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// One box of a dialogue for saving or loading: the list of slots, the question or the notice. In the question and the notice, "%" is
/// the slot's number. For an automatic save, it is the slot's name.
/// </summary>
internal readonly record struct SlotPage(int BoxID, string[] Message, string[] Title);

/// <summary>Base of the dialogues for saving and loading: a list of slots, a question, and a notice at the end.</summary>
public abstract class SlotChoice : BaseData, IChoice
{
    /// <summary>The slot that the player chose last; −1 for the cancel button. Before the first choice, the first automatic slot.</summary>
    private int slot = SaveGameHandler.AUTOSAVE_INDEX;

    /// <summary>The slot of each button in the list; −1 for the cancel button.</summary>
    private readonly List<int> slots = [];
    private GUIBox? list, question, notice;

    /// <summary>
    /// Whether the player goes back when the current box has closed: from the question to the list, or from the list out of the dialogue.
    /// </summary>
    private bool goesBack;

    /// <summary>
    /// Whether this dialogue is saving or loading a game right now. It then stays open, although loading closes all others.
    /// </summary>
    private protected bool IsUsing { get; private set; }

    /// <summary>Whether the notice says that saving has failed.</summary>
    private bool hasFailed;

    // While the dialogue is open, other menus are blocked and the background pictures are shown.
    private readonly Held menuBlock = new(static on => Tarv.Control.SetMenuBlock(on ? 1 : -1));
    private readonly SaveBackground background = new();
    private protected IEventStarter? Starter { get; private set; }

    internal abstract SlotPage ListPage { get; }

    /// <summary>The question before saving or loading; null to save or load without asking.</summary>
    internal abstract SlotPage? QuestionPage { get; }

    internal abstract SlotPage? NoticePage { get; }

    /// <summary>The notice that saving has failed; null to return to the list without a notice.</summary>
    internal virtual SlotPage? FailurePage => null;

    private protected abstract BackgroundImage[] Background { get; }

    /// <summary>The buttons that answer <see cref="QuestionPage"/>; null for the standard buttons of the GUI box.</summary>
    private protected abstract (LanguageContentButton? Yes, LanguageContentButton? No)? Answers { get; }

    /// <summary>
    /// Whether the chosen action would overwrite a saved game or lose the running one. If so, "No" is selected
    /// first in <see cref="Answers"/>, so that a hasty press does no harm.
    /// </summary>
    private protected abstract bool LosesSomething { get; }

    /// <summary>Whether the list of slots closes before the player is asked to confirm the choice. Otherwise it stays open.</summary>
    private protected abstract bool ShowsOneBox { get; }

    /// <summary>Whether the dialogue's boxes work while the game is paused; null to use the setting of each GUI box.</summary>
    private protected abstract bool? IsInPause { get; }

    /// <summary>
    /// Adds the buttons of the list to <paramref name="choices"/>, and the slot of each button to <paramref name="slots"/>; −1 for
    /// the cancel button.
    /// </summary>
    private protected abstract void GetSlots(List<ChoiceContent?> choices, List<int> slots);

    /// <summary>Saves the game in the slot, or loads the game from it. Returns whether this has worked.</summary>
    private protected abstract bool Use(int slot);

    /// <summary>
    /// Called when all boxes of the dialogue have closed. Overrides start what comes next: they open the next menu, notify
    /// <see cref="Starter"/>, or start the loaded game. They must also call <see cref="Release"/>.
    /// </summary>
    private protected abstract void Leave();

    /// <summary>
    /// Called when the notice after saving or loading has closed, or immediately if there is none. An override has to close the list. If
    /// the list isn't open, it has to call <see cref="Leave"/> instead.
    /// </summary>
    private protected abstract void NoticeClosed();

    internal bool IsOpen => menuBlock.IsHeld;

    private protected bool IsListOpen => GUIBox.IsActive(list);

    /// <summary>Whether there is no saved game in the slot that the player has chosen.</summary>
    private protected bool IsEmpty => !Tarv.SaveGame.FileExists(slot);

    private protected bool HasBoxes => list != null || notice != null;

    /// <summary>
    /// Returns true if the dialogue is already open, since it can't be opened twice. In this case, also shows the menu
    /// <paramref name="back"/> again, or notifies <paramref name="starter"/> if <paramref name="back"/> is null.
    /// </summary>
    private protected bool Refuse(IChoiceSimple? back, IEventStarter? starter)
    {
        if (!IsOpen)
            return false;
        if (back.IsAlive())
            back.Show();
        else
            starter.Alive()?.EventEnded();
        return true;
    }

    private protected void Begin(IEventStarter? starter)
    {
        (Starter, goesBack) = (starter, false);
        menuBlock.Raise();
        Show();
    }

    public void Show()
    {
        background.Show(Background);
        ShowList();
    }

    /// <summary>
    /// Called when a game ends, for example because the player loads another one. Closes the dialogue without notifying anybody.
    /// </summary>
    internal void End()
    {
        if (IsUsing)
            return;
        foreach (var box in (GUIBox?[])[notice, question, list])
            if (box != null)
            {
                if (GUIBox.IsActive(box))
                    box.InitOut();
                Tarv.GUI.FocusBlocked = false;
            }
        notice = null;
        question = null;
        list = null;
        hasFailed = false;
        Release();
    }

    private protected void GoOn(IChoiceSimple? next)
    {
        if (next.IsAlive())
            next.Show();
        else
            Starter.Alive()?.EventEnded();
    }

    /// <summary>
    /// Ends the dialogue and releases its background pictures. If the next dialogue uses the same pictures, it has
    /// to open before this call, so that they stay visible.
    /// </summary>
    private protected virtual void Release()
    {
        Starter = null;
        background.Release();
        menuBlock.Lower();
    }

    private protected void CloseList()
    {
        goesBack = true;
        list!.InitOut();
        background.Close();
    }

    #region Boxes

    private void ShowList()
    {
        var choices = new List<ChoiceContent?>();
        slots.Clear();
        GetSlots(choices, slots);
        Open(ref list, ListPage, [.. choices!], Math.Max(0, slots.IndexOf(slot)));
    }

    private void ShowQuestion()
    {
        if (QuestionPage is not { } page)
        {
            TryUse();
            return;
        }
        Open(ref question, page, Answers is { } answers ? [(answers.Yes ?? new()).GetChoiceContent(), (answers.No ?? new()).GetChoiceContent()] : null,
            Answers != null && LosesSomething ? 1 : 0);
    }

    private protected void ShowNotice(SlotPage page)
    {
        var earlier = notice;
        Open(ref notice, page, null, 0);
        // A key or an event can save the game again before the player has closed the notice. The new notice then replaces the earlier one.
        if (GUIBox.IsActive(earlier))
            earlier!.InitOut();
    }

    private void Open(ref GUIBox? place, SlotPage page, ChoiceContent[]? choices, int selection)
    {
        var number = SaveGameHandler.GetSlotText(page == QuestionPage || hasFailed ? slot : Tarv.SaveGame.LastIndex);
        var box = Tarv.GUIBoxes.Create(page.BoxID);
        box.inPause = IsInPause ?? box.inPause;
        box.Content = new DialogueContent(Fill(page.Message), Fill(page.Title), choices, this, selection);
        // Allows the focus to change. Otherwise the new box couldn't take it from the boxes below, such as this dialogue's list.
        Tarv.GUI.FocusBlocked = false;
        // The box is stored before it opens: opening lays out its buttons, and asks this dialogue which ones the box has.
        place = box;
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;

        string Fill(string[] text) => page == ListPage ? text.Spoken() : text.Spoken().Fill(("%", number));
    }

    private void TryUse()
    {
        IsUsing = true;
        var isUsed = Use(slot);
        IsUsing = false;
        hasFailed = !isUsed && FailurePage != null;
        if (hasFailed)
            ShowNotice(FailurePage!.Value);
        else if (!isUsed)
            ReturnToList();
    }

    private void ReturnToList()
    {
        if (IsListOpen)
        {
            list!.SetFocus();
            Tarv.GUI.FocusBlocked = true;
        }
        else
            ShowList();
    }

    #endregion

    #region The player's input

    public bool ShowOKButton(GUIBox origin) => origin == question || origin == notice;

    public bool ShowCancelButton(GUIBox origin) => origin == question;

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (!GUIBox.IsActive(origin) || origin == list && (index < 0 || index >= slots.Count))
            return;
        if (origin != list)
        {
            goesBack = origin == question && index != 0;
            origin.InitOut();
            return;
        }
        slot = slots[index];
        if (slot == -1)
            CloseList();
        else if (ShowsOneBox)
            origin.InitOut();
        else
            ShowQuestion();
    }

    public bool CanCancel(GUIBox origin) => (origin == list || origin == question) && GUIBox.IsActive(origin);

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        if (origin == list)
            CloseList();
        else
        {
            goesBack = true;
            origin.InitOut();
        }
    }

    public void Closed(GUIBox origin)
    {
        if (origin != list && origin != question && origin != notice)
            return;
        var isLeft = goesBack;
        goesBack = false;
        Tarv.GUI.FocusBlocked = false;
        if (origin == list)
        {
            list = null;
            if (isLeft)
                Leave();
            else
                ShowQuestion();
        }
        else if (origin == question)
        {
            question = null;
            if (isLeft)
                ReturnToList();
            else
                TryUse();
        }
        else
        {
            notice = null;
            if (hasFailed)
                ReturnToList();
            else
                NoticeClosed();
            hasFailed = false;
        }
    }

    #endregion
}

/// <summary>The background pictures of a dialogue for saving or loading: its own, and those that all such dialogues share.</summary>
internal sealed class SaveBackground
{
    private readonly Held general = new(static on =>
    {
        if (on)
            Tarv.Menu.ShowGeneralSaveBG();
        else
            Tarv.Menu.CloseGeneralSaveBG();
    });
    private readonly List<GUIBox> boxes = [];

    public bool IsShown => general.IsHeld;

    public void Show(BackgroundImage[] images)
    {
        Close();
        general.Raise();
        foreach (var image in images)
            boxes.Add(image.Init());
    }

    /// <summary>
    /// Closes the dialogue's own background pictures. Those that it shares with other dialogues stay until <see cref="Release"/> is called.
    /// </summary>
    public void Close()
    {
        foreach (var box in boxes)
            box.InitOut();
        boxes.Clear();
    }

    public void Release()
    {
        Close();
        general.Lower();
    }
}
