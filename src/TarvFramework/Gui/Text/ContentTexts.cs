using System;

namespace TarvFramework;

/// <summary>
/// The values for the codes in a text about an item, an ability or other content. "%n", "%d" and "%i" are its name, description and icon,
/// and "%tn", "%td" and "%ti" those of its type. "%lvl" is its level, "%l" the costs of its next level, and "%" its info, such as the quantity.
/// </summary>
internal sealed class ContentTexts(IContentSimple? content, Combatant? user = null)
{
    public string Name { get; init; } = content?.GetName() ?? "";
    public string Description { get; init; } = content?.GetDescription() ?? "";
    public string Icon { get; init; } = content?.GetIconTextCode() ?? "";

    public string LevelUp { get => field ??= user == null ? "" : (content as IShortcut)?.GetLevelUpCostString(user) ?? ""; init; }

    public string Info { get => field ??= (content as IContent)?.GetInfo(user) ?? ""; init; }

    private string Level => (content is ShopWrapperShortcut ware ? ware.Shortcut : content) switch
    {
        AbilityShortcut ability => $"{ability.Level}",
        EquipShortcut equipment => $"{equipment.Level}",
        AbilityLeafShortcut leaf => $"{leaf.Shortcut.Level}",
        CombatantShortcut { Combatant: { } combatant } => $"{combatant.Level}",
        _ => "",
    };

    public string Fill(string text) => Fill(text, hidesEmpty: false);

    /// <param name="hidesEmpty">Whether to return an empty text if a "%lvl", "%l" or "%" in the text has no value.</param>
    public string Fill(string text, bool hidesEmpty)
    {
        if (!text.Contains('%'))
            return text;
        text = text.Fill(("%n", Name), ("%d", Description), ("%i", Icon)).FillContent((content as IContent)?.GetTypeContent(), "t");
        return Put(ref text, "%lvl", hidesEmpty, () => Level) && Put(ref text, "%l", hidesEmpty, () => LevelUp) && Put(ref text, "%", hidesEmpty, () => Info)
            ? text : "";
    }

    private static bool Put(ref string text, string code, bool hidesEmpty, Func<string> value)
    {
        if (!text.Contains(code, StringComparison.Ordinal))
            return true;
        var filled = value();
        text = text.Replace(code, filled, StringComparison.Ordinal);
        return filled != "" || !hidesEmpty;
    }
}
