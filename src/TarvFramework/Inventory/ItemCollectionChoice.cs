using Halden;

namespace TarvFramework;

/// <summary>A dialogue that shows the player something that was found, and may ask whether to take it.</summary>
public class ItemCollectionChoice : CollectingDialogue, IChoice
{
    /// <summary>Whether there is a dialogue at all. Otherwise the player collects things without being asked.</summary>
    public bool show = true;

    /// <summary>
    /// Whether the dialogue closes automatically after <see cref="closeAfter"/> seconds. The player isn't asked then: what
    /// was found is collected as soon as the dialogue opens.
    /// </summary>
    public bool autoClose;

    /// <summary>
    /// Whether the player can't close the dialogue before its time is over; used only if <see cref="autoClose"/> is true.
    /// </summary>
    public bool closeBlockAccept;

    /// <summary>How long the dialogue stays open, in seconds; used only if <see cref="autoClose"/> is true.</summary>
    public float closeAfter = 3;
    public bool useItemTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] itemTitle = [];

    /// <summary>
    /// The text of the dialogue, in each language. "%n", "%d" and "%i" are the name, description and
    /// icon of what was found. "%" is the quantity.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("You found %n (%).");
    public bool useMoneyTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] messageMoney = PerLanguage.Text("You found % %n.");

    /// <summary>Whether the player can refuse to take what was found.</summary>
    public bool showChoice;

    /// <summary>
    /// Whether the two choices have their own texts, instead of the GUI box's usual buttons; used only if <see cref="showChoice"/> is true.
    /// </summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;

    /// <summary>The button with which the player refuses to take what was found; used only if <see cref="useChoice"/> is true.</summary>
    public LanguageContentButton? noButton;

    private GUIBox? box;
    private ItemCollector? collector;
    private IShortcut? found;
    private int answer;

    /// <summary>Whether the dialogue waits for an answer.</summary>
    internal bool IsBusy => collector.IsAlive();

    public void Show(ItemCollector collector, IShortcut shortcut)
    {
        var canCollect = Tarv.Game.ActiveGroup.Leader?.Inventory.CanCollect(shortcut) == true;
        if (!canCollect || !show)
        {
            collector.CollectionFinished(canCollect);
            return;
        }
        (this.collector, found) = (collector, shortcut);
        Show();
    }

    public void Show()
    {
        answer = -1;
        ChoiceContent[]? choices = showChoice && useChoice ? [(yesButton ?? new()).GetChoiceContent(), (noButton ?? new()).GetChoiceContent()] : null;
        var isMoney = found is MoneyShortcut;
        box = DialogueContent.Show(box, guiBoxID, Fill((isMoney ? messageMoney : message).Spoken()),
            (isMoney ? useMoneyTitle : useItemTitle) ? Fill((isMoney ? moneyTitle : itemTitle).Spoken()) : "", choices, this, 0);
        if (!autoClose)
            return;
        box.CloseAfter(closeAfter, !closeBlockAccept);
        Finish(true);
    }

    private string Fill(string text) => ShortcutHelper.IsInventoryShortcut(found) ? text.FillContent(found).Fill(("%", Culture.Text(found!.Quantity))) : "";

    private void Finish(bool ok)
    {
        var told = collector;
        // Reset before notifying the collector, because its event may open the next dialogue immediately.
        collector = null;
        told.Alive()?.CollectionFinished(ok);
    }

    /// <summary>Closes the dialogue if it asks about the items of this collector, which is no longer available.</summary>
    internal void Leave(ItemCollector gone)
    {
        if (gone != collector)
            return;
        collector = null;
        Answer(-1);
    }

    /// <summary>Closes the dialogue as if the player had answered it.</summary>
    /// <param name="accept">Whether to take what was found. If <see cref="showChoice"/> is false, it is always taken.</param>
    public void Close(bool accept) => Answer(showChoice && !accept ? 1 : 0);

    private void Answer(int index)
    {
        if (!GUIBox.IsActive(box))
            return;
        answer = index;
        box!.InitOut();
    }

    public bool ShowOKButton(GUIBox origin) => !autoClose || !closeBlockAccept;

    public bool ShowCancelButton(GUIBox origin) => showChoice;

    public void Closed(GUIBox origin)
    {
        if (origin != box)
            return;
        box = null;
        if (!autoClose)
            Finish(!showChoice || answer == 0);
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin == box)
            Answer(index);
    }

    public bool CanCancel(GUIBox origin) => origin == box && showChoice;

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        Answer(1);
    }
}
