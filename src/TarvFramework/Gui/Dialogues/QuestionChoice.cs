using Halden;

namespace TarvFramework;

/// <summary>Hears whether the player has accepted.</summary>
public delegate void QuestionClosed(bool accepted);

/// <summary>A box that wants a yes or no, and keeps the focus until it has one.</summary>
public abstract class YesNoBox : BaseData, IChoice
{
    private readonly AnswerBox box = new();

    /// <summary>Asks again what was asked last.</summary>
    public abstract void Show();

    /// <param name="useChoice">Asks by two choices instead of the box's own buttons.</param>
    protected void Open(int guiBoxID, string title, string message, bool useChoice, LanguageContentButton? yes, LanguageContentButton? no) =>
        box.Open(this, guiBoxID, null, message, title, useChoice ? [(yes ?? new()).GetChoiceContent(), (no ?? new()).GetChoiceContent()] : [], inPause: true);

    /// <summary>Takes the question back, without an answer.</summary>
    /// <returns>It was open.</returns>
    protected bool Drop() => box.Drop();

    /// <summary>The buttons once were nothing but their texts.</summary>
    internal static void ReadOlderButtons(DataObject data, ref LanguageContentButton? yesButton, ref LanguageContentButton? noButton)
    {
        if (data.GetFileArray("yesButton") is not { } yes)
            return;
        (yesButton, noButton) = (new(), new());
        yesButton.DataUpgrade(yes);
        noButton.DataUpgrade(data.GetFileArray("noButton") ?? []);
    }

    /// <summary>Told once, when the box has gone.</summary>
    protected abstract void Answer(bool accepted);

    public void Closed(GUIBox origin)
    {
        if (box.HasClosed(origin, out var answer))
            Answer(answer == 0);
    }

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(index, origin);

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    /// <summary>Ends an open question; it counts as declined.</summary>
    public void Close() => box.Choose(-1);
}

/// <summary>A question with texts of its own.</summary>
public abstract class BaseQuestion : YesNoBox
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>Whether to offer two choices with their own texts, instead of the GUI box's usual buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void Show() =>
        Open(guiBoxID, useTitle ? Fill(title.Spoken()) : "", Fill(message.Spoken()), useChoice, yesButton, noButton);

    /// <summary>Puts what the question is about into its texts.</summary>
    protected virtual string Fill(string text) => text;
}

/// <summary>A question whose asker hears the answer.</summary>
public abstract class AskedQuestion : BaseQuestion
{
    private QuestionClosed? parent;

    protected void Show(QuestionClosed parent)
    {
        // Who asked before and has no answer yet would wait for ever: his question is declined.
        var left = Drop() ? this.parent : null;
        this.parent = parent;
        Show();
        left?.Invoke(false);
    }

    protected sealed override void Answer(bool accepted)
    {
        // It may ask the next question at once.
        var told = parent;
        parent = null;
        told?.Invoke(accepted);
    }
}

/// <summary>A question with one piece of information, which "%" stands for.</summary>
public class QuestionChoice : AskedQuestion
{
    private string info = "";

    public void Show(string info, QuestionClosed parent)
    {
        this.info = info;
        Show(parent);
    }

    protected override string Fill(string text) => text.Fill(("%", info));
}

/// <summary>A question about an ability or another content.</summary>
public class ContentQuestionChoice : AskedQuestion
{
    private ContentTexts? texts;

    public void Show(IContentSimple content, QuestionClosed parent, Combatant? combatant)
    {
        texts = new(content, combatant);
        Show(parent);
    }

    protected override string Fill(string text) => texts?.Fill(text) ?? text;
}

/// <summary>A question about a number of things, as before a sale.</summary>
public class QuantityQuestionChoice : AskedQuestion
{
    private QuantityData? data;

    public void Show(QuantityData data, QuestionClosed parent)
    {
        this.data = data;
        Show(parent);
    }

    protected override string Fill(string text)
    {
        if (data == null || !text.Contains('%'))
            return text;
        return text.FillContent(data.shortcut.GetTypeContent(), "t").FillContent(data.shortcut).Fill(
            ("%cn", Tarv.Currencies.GetName(data.currencyID)), ("%cd", Tarv.Currencies.GetDescription(data.currencyID)),
            ("%cis", $"{data.availableCurrency - data.Total}"), ("%cia", $"{data.MoneyAfterSale}"),
            ("%ci", Tarv.Currencies.Get(data.currencyID).GetIconTextCode()),
            ("%qis", $"{data.availableQuantity - data.quantity}"), ("%qia", $"{data.availableQuantity + data.quantity}"),
            ("%qi", $"{data.availableQuantity}"), ("%qm", $"{data.maxQuantity}"), ("%q", $"{data.quantity}"), ("%p", $"{data.price}"), ("%t", $"{data.Total}"));
    }
}

/// <summary>Asks whether to return to the main menu.</summary>
public class ExitChoice : BaseQuestion
{
    private IChoiceSimple? backOption;
    private IEventStarter? starter;
    private Notify? notifyClosed;
    private readonly Held menuBlock = new(static on => Tarv.Control.SetMenuBlock(on ? 1 : -1));

    /// <param name="backOption">Shown again when the player declines.</param>
    public void Show(IChoiceSimple? backOption, IEventStarter? starter = null, Notify? notifyClosed = null)
    {
        (this.backOption, this.starter, this.notifyClosed) = (backOption, starter, notifyClosed);
        Show();
    }

    public override void Show()
    {
        menuBlock.Set(true);
        base.Show();
    }

    /// <summary>The game that was to be left is over.</summary>
    internal void End()
    {
        Drop();
        (backOption, starter, notifyClosed) = (null, null, null);
        menuBlock.GiveBack();
    }

    protected override void Answer(bool accepted)
    {
        if (accepted)
            Tarv.Game.LoadMainMenuScene();
        else if (backOption != null)
            backOption.Show();
        else
            starter.Alive()?.EventEnded();
        notifyClosed.Tell();
        menuBlock.GiveBack();
    }
}
