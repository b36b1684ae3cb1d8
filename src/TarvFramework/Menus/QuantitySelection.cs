using System;

namespace TarvFramework;

/// <summary>A dialogue in which the player chooses how many pieces to buy, sell, give away, drop or remove.</summary>
public class QuantitySelection : BaseNamedData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;

    /// <summary>The title, in each language. "%n" is the name of the thing whose quantity the player chooses.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>
    /// The text above the quantity, in each language. "%n", "%d" and "%i" are the name, description and icon of what is moved.
    /// "%p" is the price of a single piece, "%t" the price of the chosen quantity. "%c", "%cd" and "%ci" are the name,
    /// description and icon of the currency. "%m" is the combatant's money before the transaction, "%ms" the money after buying,
    /// "%ma" the money after selling. "%q" is how many pieces the inventory contains before the transaction, "%qs" how many after
    /// losing the chosen quantity, "%qa" how many after getting it.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] topMessage = PerLanguage.Text("");

    /// <summary>How the quantity is written, in each language. "%" is the number that the player has chosen, "%m" the maximum.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityMessage = PerLanguage.Text("%");

    /// <summary>The text below the quantity, in each language. It can contain the same codes as <see cref="topMessage"/>.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] bottomMessage = PerLanguage.Text("");

    /// <summary>
    /// Which buttons change the quantity: horizontal ones, vertical ones or both. The input axes for these directions also change it.
    /// </summary>
    public QuantityInputType type;
    public QuantityButtons horizontal = new();
    public QuantityButtons vertical = new();

    public QuantitySelection() { }

    public QuantitySelection(string name) => this.name = name;

    private readonly AnswerBox box = new();
    private QuantityContent? content;
    private QuantityData? data;

    /// <summary>
    /// Asks the player for a quantity, and carries out the transaction when the dialogue has closed. If the dialogue is still
    /// open for an earlier transaction, that one is cancelled.
    /// </summary>
    public void Show(QuantityData data)
    {
        if (box.Drop())
            this.data?.Cancel();
        this.data = data;
        Show();
    }

    public void Show()
    {
        if (data == null)
            return;
        var (shownTitle, top, quantity, bottom) = GetMessage();
        content = new(top, quantity, bottom, shownTitle, this);
        Preview(box.Open(guiBoxID, data.inPause, content));
    }

    private void Preview(GUIBox origin) => Tarv.GUI.PreviewShortcut = data == null ? null : new(data.combatant, data.shortcut, boxOrigin: origin);

    /// <summary>Closes the dialogue as if the player had cancelled.</summary>
    public void Close() => box.Choose(-1);

    public void ChangeQuantity(int change, bool loop)
    {
        if (data == null)
            return;
        // Calculated with a 64-bit number, since a big step from a big quantity would overflow an int.
        var (lowest, highest, wanted) = (Math.Min(1, data.maxQuantity), data.maxQuantity, (long)data.quantity + change);
        data.quantity = wanted < 1 ? loop ? highest : lowest : wanted > highest ? loop ? lowest : highest : (int)wanted;
        var (shownTitle, top, quantity, bottom) = GetMessage();
        content?.SetContent(top, quantity, bottom, shownTitle);
    }

    /// <summary>Returns the texts for the current transaction.</summary>
    public (string Title, string Top, string Quantity, string Bottom) GetMessage()
    {
        var quantity = quantityMessage.Spoken();
        return (useTitle ? title.Spoken().Fill(("%n", data!.shortcut.GetName())) : "", Fill(topMessage.Spoken()),
            quantity.Contains('%') ? quantity.Fill(("%m", $"{data!.maxQuantity}"), ("%", $"{data.quantity}")) : $"{data!.quantity}",
            Fill(bottomMessage.Spoken()));
    }

    private string Fill(string text)
    {
        if (!text.Contains('%'))
            return text;
        var currency = Tarv.Currencies.Get(data!.currencyID);
        return text.FillContent(data.shortcut).Fill(
            ("%ci", currency.GetIconTextCode()), ("%cd", currency.GetDescription()), ("%c", currency.GetName()), ("%p", $"{data.price}"), ("%t", $"{data.Total}"),
            ("%ms", $"{data.availableCurrency - data.Total}"), ("%ma", $"{data.MoneyAfterSale}"), ("%m", $"{data.availableCurrency}"),
            ("%qs", $"{data.availableQuantity - data.quantity}"), ("%qa", $"{data.availableQuantity + data.quantity}"), ("%q", $"{data.availableQuantity}"));
    }

    public void FocusGained(GUIBox origin) => Preview(origin);

    public void FocusLost(GUIBox origin) => Tarv.GUI.PreviewShortcut = null;

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(index, origin);

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    public void Closed(GUIBox origin)
    {
        if (!box.HasClosed(origin, out var answer) || data is not { } ended)
            return;
        // Resets the field first, because the end of the transaction may open the dialogue again immediately.
        data = null;
        if (answer == 0)
            ended.Execute();
        else
            ended.Cancel();
    }
}

/// <summary>A pair of buttons that change the quantity.</summary>
public class QuantityButtons : BaseData
{
    /// <summary>The number by which each press raises or lowers the quantity.</summary>
    public int change = 1;

    /// <summary>Whether raising the highest quantity leads to the lowest one, and lowering the lowest to the highest.</summary>
    public bool loop;

    /// <summary>Whether the buttons are invisible. Their input keys still work.</summary>
    public bool hideButtons;

    /// <summary>Whether the buttons look like buttons, instead of plain text.</summary>
    public bool isButton = true;
    public LanguageContentButton increase = new("+");
    public LanguageContentButton decrease = new("-");
}

/// <summary>
/// Where the buttons that change the quantity are: left and right of it, above and below it, or both. Stored data
/// contains this enum's numeric values, so they must not change.
/// </summary>
public enum QuantityInputType { HorizontalButtons = 0, VerticalButtons = 1, BothButtons = 2 }
