using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A box of a dialogue about slots; "%" in the texts of question and notice stands for the slot's number.</summary>
internal readonly record struct SlotPage(int BoxID, string[] Message, string[] Title);

/// <summary>
/// A list of slots, a question, and a notice when it is done. The list can stay open below the other two. The settings lie in
/// the dialogues for saving and for loading.
/// </summary>
public abstract class SlotChoice : BaseData, IChoice
{
    /// <summary>Until the player has chosen one.</summary>
    private int slot = SaveGameHandler.AUTOSAVE_INDEX;

    /// <summary>What each button stands for; −1 for leaving.</summary>
    private readonly List<int> slots = [];
    private GUIBox? list, question, notice;

    /// <summary>The box that closes is left, not answered.</summary>
    private bool goesBack;

    /// <summary>The chosen game is being loaded, which ends the one before: this dialogue goes on to tell of it.</summary>
    private bool isUsing;

    /// <summary>The notice tells that it didn't work.</summary>
    private bool hasFailed;

    // What whoever has opened the dialogue gets back when it ends.
    private readonly Held menuBlock = new(static on => Tarv.Control.SetMenuBlock(on ? 1 : -1));
    private readonly SaveBackground background = new();
    private protected IEventStarter? Starter { get; private set; }

    internal abstract SlotPage ListPage { get; }

    /// <summary>None acts without asking.</summary>
    internal abstract SlotPage? QuestionPage { get; }

    internal abstract SlotPage? NoticePage { get; }

    /// <summary>Tells why the list is there again.</summary>
    internal virtual SlotPage? FailurePage => null;

    private protected abstract BackgroundImage[] Background { get; }

    /// <summary>Instead of the question's own buttons.</summary>
    private protected abstract (LanguageContentButton? Yes, LanguageContentButton? No)? Answers { get; }

    /// <summary>The question begins with no: a hasty press must not say what can't be taken back.</summary>
    private protected abstract bool LosesSomething { get; }

    /// <summary>The list closes before the question opens.</summary>
    private protected abstract bool ShowsOneBox { get; }

    /// <summary>None leaves it to the box.</summary>
    private protected abstract bool? IsInPause { get; }

    private protected abstract void GetSlots(List<ChoiceContent?> choices, List<int> slots);

    /// <summary>Answers whether it has worked.</summary>
    private protected abstract bool Use(int slot);

    /// <summary>The list has gone, or was left.</summary>
    private protected abstract void Leave();

    private protected abstract void NoticeClosed();

    internal bool IsOpen => menuBlock.IsHeld;

    private protected bool IsListOpen => GUIBox.IsActive(list);

    /// <summary>The slot that the player has chosen holds nothing.</summary>
    private protected bool IsEmpty => !Tarv.SaveGame.FileExists(slot);

    private protected bool HasBoxes => list != null || notice != null;

    /// <summary>The dialogue is taken: whoever asks goes on as if the player had left it.</summary>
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

    /// <summary>The game is over, and nobody waits for the dialogue any more.</summary>
    internal void End()
    {
        if (isUsing)
            return;
        foreach (var box in (GUIBox?[])[notice, question, list])
            if (box != null)
            {
                if (GUIBox.IsActive(box))
                    box.InitOut();
                Tarv.GUI.FocusBlocked = false;
            }
        (notice, question, list, hasFailed) = (null, null, null, false);
        Release();
    }

    private protected void GoOn(IChoiceSimple? next)
    {
        if (next.IsAlive())
            next.Show();
        else
            Starter.Alive()?.EventEnded();
    }

    /// <summary>After whoever comes next has opened his boxes, so that the picture behind them stays.</summary>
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
        list = Open(ListPage, [.. choices!], Math.Max(0, slots.IndexOf(slot)));
    }

    private void ShowQuestion()
    {
        if (QuestionPage is not { } page)
        {
            TryUse();
            return;
        }
        question = Open(page, Answers is { } answers ? [(answers.Yes ?? new()).GetChoiceContent(), (answers.No ?? new()).GetChoiceContent()] : null,
            Answers != null && LosesSomething ? 1 : 0);
    }

    private protected void ShowNotice(SlotPage page) => notice = Open(page, null, 0);

    private GUIBox Open(SlotPage page, ChoiceContent[]? choices, int selection)
    {
        var number = SaveGameHandler.GetSlotText(page == QuestionPage || hasFailed ? slot : Tarv.SaveGame.LastIndex);
        var box = Tarv.GUIBoxes.Create(page.BoxID);
        box.inPause = IsInPause ?? box.inPause;
        box.Content = new DialogueContent(Fill(page.Message), Fill(page.Title), choices, this, selection);
        // Each of them keeps the focus from what stands below, also from the list.
        Tarv.GUI.FocusBlocked = false;
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;
        return box;

        string Fill(string[] text) => page == ListPage ? text.Spoken() : text.Spoken().Fill(("%", number));
    }

    private void TryUse()
    {
        isUsing = true;
        var isUsed = Use(slot);
        isUsing = false;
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

    #region What the player does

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

    public void Canceled(GUIBox origin)
    {
        if (origin != list && origin != question || !GUIBox.IsActive(origin))
            return;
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

/// <summary>The pictures behind a dialogue about saved games: its own ones, and the general ones while any is open.</summary>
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

    /// <summary>Only the dialogue's own ones.</summary>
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
