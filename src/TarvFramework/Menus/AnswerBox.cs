using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>
/// The GUI box of a dialogue in which the player chooses one of several buttons. Its owner reacts only when the box has closed.
/// </summary>
internal sealed class AnswerBox
{
    private GUIBox? box;
    private int answer;

    public bool IsOpen => box != null;

    /// <param name="asker">The menu part that asks. If its screen works while the game is paused, the box does too.</param>
    public GUIBox Open(
        IChoice owner, int guiBoxID, BaseMenuPart? asker, string message, string title, List<ChoiceContent?> buttons, int selection = 0, bool inPause = false) =>
        Open(guiBoxID, inPause || asker?.Screen?.InPause == true, new DialogueContent(message, title, buttons.Count > 0 ? [.. buttons!] : null, owner, selection));

    /// <param name="content">What the box shows, for example a quantity with its buttons. Its controller is the owner.</param>
    public GUIBox Open(int guiBoxID, bool inPause, GUIBoxContent content)
    {
        Drop();
        answer = -1;
        box = Tarv.GUIBoxes.Create(guiBoxID);
        box.inPause = inPause;
        box.Content = content;
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;
        Tarv.Menu.Dialogues.Add(this);
        return box;
    }

    /// <summary>Closes the box without an answer, so that another box can take the focus.</summary>
    /// <returns>Whether a box was open.</returns>
    public bool Drop()
    {
        if (box == null)
            return false;
        if (GUIBox.IsActive(box))
            box.InitOut();
        Forget();
        return true;
    }

    private void Forget()
    {
        box = null;
        Tarv.GUI.FocusBlocked = false;
        Tarv.Menu.Dialogues.Remove(this);
    }

    public void Choose(int index, GUIBox origin)
    {
        if (origin == box)
            Choose(index);
    }

    public void Choose(int index)
    {
        if (!GUIBox.IsActive(box))
            return;
        answer = index;
        box!.InitOut();
    }

    public void Cancel(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        Choose(-1, origin);
    }

    /// <summary>Called by the owner when a box has finished closing, to receive the player's answer.</summary>
    /// <param name="answer">The index of the chosen button; −1 if the player has cancelled.</param>
    /// <returns>Whether the player has answered. False if another box has closed, or if <see cref="Drop"/> has closed this one.</returns>
    public bool HasClosed(GUIBox origin, out int answer)
    {
        answer = this.answer;
        if (origin != box)
            return false;
        Forget();
        return true;
    }
}
