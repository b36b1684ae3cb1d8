using Halden;

namespace TarvFramework;

/// <summary>Called with the player's answer to a question.</summary>
public delegate void QuestionClosed(bool accepted);

/// <summary>A box that asks the player a yes-or-no question, and keeps the focus until the player answers.</summary>
public abstract class YesNoBox : BaseData, IChoice
{
    private readonly AnswerBox box = new();

    /// <summary>Opens the box and asks the question. Can be called again later to repeat the question.</summary>
    public abstract void Show();

    /// <param name="useChoice">Whether the box offers the two given choices, instead of its usual OK and cancel buttons.</param>
    protected void Open(int guiBoxID, string title, string message, bool useChoice, LanguageContentButton? yes, LanguageContentButton? no) =>
        box.Open(this, guiBoxID, null, message, title, useChoice ? [(yes ?? new()).GetChoiceContent(), (no ?? new()).GetChoiceContent()] : [], inPause: true);

    /// <summary>Closes the question without an answer.</summary>
    /// <returns>Whether the question was open.</returns>
    protected bool Drop() => box.Drop();

    /// <summary>Called once with the player's answer, when the box has closed.</summary>
    protected abstract void Answer(bool accepted);

    public void Closed(GUIBox origin)
    {
        if (box.HasClosed(origin, out var answer))
            Answer(answer == 0);
    }

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(index, origin);

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    /// <summary>Closes an open question as if the player had declined.</summary>
    public void Close() => box.Choose(-1);
}

/// <summary>A yes-or-no question whose title, message and choices are set in the game's data.</summary>
public abstract class BaseQuestion : YesNoBox
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>Whether the GUI box offers <see cref="yesButton"/> and <see cref="noButton"/>, instead of its usual OK and cancel buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void Show() =>
        Open(guiBoxID, useTitle ? Fill(title.Spoken()) : "", Fill(message.Spoken()), useChoice, yesButton, noButton);

    /// <summary>Replaces the codes in the question's texts, for example with the name of the item that the question is about.</summary>
    protected virtual string Fill(string text) => text;
}

/// <summary>A question that passes the player's answer to a callback.</summary>
public abstract class AskedQuestion : BaseQuestion
{
    private QuestionClosed? parent;

    protected void Show(QuestionClosed parent)
    {
        // An earlier question that is still open is answered with "no". Otherwise its callback would never be called.
        var left = Drop() ? this.parent : null;
        this.parent = parent;
        Show();
        left?.Invoke(false);
    }

    protected sealed override void Answer(bool accepted)
    {
        // The field becomes null before the call, since the callback may immediately ask the next question, which sets the field again.
        var told = parent;
        parent = null;
        told?.Invoke(accepted);
    }
}

/// <summary>A question about a value, such as a name. The value replaces "%" in the question's texts.</summary>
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

/// <summary>A question about an ability, an item or something similar.</summary>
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

/// <summary>A question about a quantity, for example before a sale.</summary>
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

/// <summary>Asks the player whether to return to the main menu.</summary>
public class ExitChoice : BaseQuestion
{
    private IChoiceSimple? backOption;
    private IEventStarter? starter;
    private Notify? notifyClosed;
    private readonly Held menuBlock = new(static on => Tarv.Control.SetMenuBlock(on ? 1 : -1));

    /// <param name="backOption">The menu to show again if the player declines; null for none.</param>
    /// <param name="starter">Notified if the player declines and <paramref name="backOption"/> is null.</param>
    /// <param name="notifyClosed">Called when the player has answered, whether with yes or with no.</param>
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

    /// <summary>Closes the question, if it is open, without notifying anybody. Called when the game ends.</summary>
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
