using System;
using System.Numerics;
using System.Text;
using Halden;

namespace TarvFramework;

/// <summary>
/// Lists the status bonuses that equipment, a class or another definition gives a combatant. The list replaces "%bonus" in descriptions.
/// </summary>
public class BonusDisplay : BaseData
{
    /// <summary>
    /// The text for all bonuses, in each language. "%sv" lists the bonuses of status values as amounts, "%svp" in percent. "%atkattr" and
    /// "%defattr" list the bonuses of attack and defence attributes.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%sv\n%svp\n%atkattr\n%defattr");
    public StatusValueBonusDisplay svBonusDisplay = new();
    public StatusValueBonusDisplay svBonusPercentDisplay = new();
    public AttributeBonusDisplay atkAtrBonusDisplay = new();
    public AttributeBonusDisplay defAtrBonusDisplay = new();

    public string GetText(StatusPreviewInformation info) => text.Spoken().Fill(
        ("%svp", svBonusPercentDisplay.GetPercentText(info)), ("%sv", svBonusDisplay.GetValueText(info)),
        ("%atkattr", atkAtrBonusDisplay.GetAttackText(info)), ("%defattr", defAtrBonusDisplay.GetDefenceText(info)));
}

/// <summary>Base class of lists of bonuses. In the texts, "%n" is the name of what gets the bonus, "%i" its icon and "%v" the bonus.</summary>
public abstract class BonusList : BaseData
{
    /// <summary>The text before the list of bonuses, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>Whether each bonus has its own line. Otherwise the entries are separated by <see cref="separation"/>.</summary>
    public bool lineSeparation = true;
    public string separation = " ";

    /// <summary>Whether the list also includes values without a bonus.</summary>
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    private protected void Append(StringBuilder written, string number, int sign, IContentSimple? content)
    {
        if (written.Length > 0)
            written.Append(lineSeparation ? "\n" : separation);
        var text = sign < 0 ? negativeChange : sign > 0 ? positiveChange : noChange;
        written.Append(text.Spoken().Fill(("%n", content?.GetName() ?? ""), ("%i", content?.GetIconTextCode() ?? ""), ("%v", number)));
    }

    /// <summary>Returns the heading followed by the list, or an empty text if the list is empty.</summary>
    private protected string Finish(StringBuilder written) => written.Length == 0 ? "" : infoText.Spoken() + written;
}

/// <summary>Lists the bonuses of status values.</summary>
public class StatusValueBonusDisplay : BonusList
{
    public string GetValueText(StatusPreviewInformation info) => Write(info.statusValue, static bonus => $"{bonus}");

    public string GetPercentText(StatusPreviewInformation info) => Write(info.statusValuePercent, Culture.Text);

    private string Write<T>(T[] bonuses, Func<T, string> number) where T : INumber<T>
    {
        var written = new StringBuilder();
        for (var i = 0; i < bonuses.Length; i++)
            if (bonuses[i] is var bonus && (bonus != T.Zero || showNoValueChange))
                Append(written, number(bonus), bonus.CompareTo(T.Zero), Tarv.StatusValues.Get(i));
        return Finish(written);
    }
}

/// <summary>
/// Lists the bonuses of each attribute. An attribute such as "Element" has several sub-attributes, such as "Water", each with its own bonus.
/// </summary>
public class AttributeBonusDisplay : BonusList
{
    /// <summary>The number of line breaks between the lists of two attributes.</summary>
    public int lineBreaks = 2;

    /// <summary>
    /// The heading above the bonuses of each attribute. "%n" is the attribute's name and "%i" its icon. Empty for no heading.
    /// </summary>
    public string attributeHeader = "%n";

    public string GetAttackText(StatusPreviewInformation info) => Write(info.atkAttr, Tarv.AttackAttributes);

    public string GetDefenceText(StatusPreviewInformation info) => Write(info.defAttr, Tarv.DefenceAttributes);

    private string Write<T, TSub>(AttributeChange[] changes, AttributesSettings<T, TSub> attributes)
        where T : AttributeSetting<TSub>, new() where TSub : SubAttribute, new()
    {
        var written = new StringBuilder();
        for (var i = 0; i < changes.Length; i++)
        {
            if (!showNoValueChange && !changes[i].HasBonus())
                continue;
            if (written.Length > 0)
                written.Append('\n', Math.Max(0, lineBreaks));
            written.Append(attributeHeader.Fill(("%n", attributes.Get(i).GetName()), ("%i", attributes.Get(i).GetIconTextCode())));
            for (var kind = 0; kind < changes[i].bonus.Length; kind++)
                if (changes[i].bonus[kind] is var bonus && (bonus != 0 || showNoValueChange))
                    Append(written, Culture.Text(bonus), bonus.CompareTo(0), attributes.Get(i, kind));
        }
        return Finish(written);
    }
}
