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

/// <summary>Lists the bonuses of status values. In the texts, "%n" is the value's name, "%i" its icon and "%v" the bonus.</summary>
public class StatusValueBonusDisplay : BaseData
{
    /// <summary>The text before the list of bonuses, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>Whether each bonus has its own line. Otherwise the entries are separated by <see cref="separation"/>.</summary>
    public bool lineSeparation = true;
    public string separation = " ";

    /// <summary>Whether the list of bonuses also includes status values without a bonus.</summary>
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    public string GetValueText(StatusPreviewInformation info) => Write(info.statusValue, static bonus => $"{bonus}");

    public string GetPercentText(StatusPreviewInformation info) => Write(info.statusValuePercent, Culture.Text);

    private string Write<T>(T[] bonuses, Func<T, string> number) where T : INumber<T>
    {
        var written = new StringBuilder();
        for (var i = 0; i < bonuses.Length; i++)
            if (bonuses[i] is var bonus && (bonus != T.Zero || showNoValueChange))
                BonusEntry.Append(written, lineSeparation ? "\n" : separation, number(bonus),
                    bonus < T.Zero ? negativeChange : bonus > T.Zero ? positiveChange : noChange, Tarv.StatusValues.Get(i));
        return BonusEntry.Finish(written, infoText);
    }
}

/// <summary>
/// Lists the bonuses of each attribute. An attribute such as "Element" has several sub-attributes, such as "Water", each with its own
/// bonus. In the texts, "%n" is the name of the sub-attribute, "%i" its icon and "%v" the bonus.
/// </summary>
public class AttributeBonusDisplay : BaseData
{
    /// <summary>The text before the list of bonuses, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>The number of line breaks between the lists of two attributes.</summary>
    public int lineBreaks = 2;

    /// <summary>
    /// The heading above the bonuses of each attribute. "%n" is the attribute's name and "%i" its icon. Empty for no heading.
    /// </summary>
    public string attributeHeader = "%n";

    /// <summary>Whether each bonus has its own line. Otherwise the entries are separated by <see cref="separation"/>.</summary>
    public bool lineSeparation = true;
    public string separation = " ";

    /// <summary>Whether the list also includes sub-attributes without a bonus.</summary>
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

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
                    BonusEntry.Append(written, lineSeparation ? "\n" : separation, Culture.Text(bonus),
                        bonus < 0 ? negativeChange : bonus > 0 ? positiveChange : noChange, attributes.Get(i, kind));
        }
        return BonusEntry.Finish(written, infoText);
    }
}

internal static class BonusEntry
{
    public static void Append(StringBuilder written, string separation, string number, string[] text, IContentSimple? content)
    {
        if (written.Length > 0)
            written.Append(separation);
        written.Append(text.Spoken().Fill(("%n", content?.GetName() ?? ""), ("%i", content?.GetIconTextCode() ?? ""), ("%v", number)));
    }

    /// <summary>Returns the heading followed by the list, or an empty text if the list is empty.</summary>
    public static string Finish(StringBuilder written, string[] heading) => written.Length == 0 ? "" : heading.Spoken() + written;
}
