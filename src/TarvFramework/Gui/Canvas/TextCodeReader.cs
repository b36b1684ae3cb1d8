using System;
using System.Globalization;
using Halden;

namespace TarvFramework;

/// <summary>Reads the codes in a text while the text is being laid out, for example formats, pauses and icons.</summary>
internal sealed class TextCodeReader
{
    private readonly TextLayout layout;
    private readonly string text;
    private readonly TextLayout.TextLook defaults;
    private TextLayout.TextLook current, wanted;

    /// <summary>
    /// The format to which <see cref="TextCode.Last"/> returns. Each part of the format, such as colour or size,
    /// has the value that it had before its own last change.
    /// </summary>
    private TextLayout.TextLook previous;

    /// <summary>The position in the text where reading continues.</summary>
    private int at;

    public TextCodeReader(TextLayout layout, string text, TextLayout.TextLook defaults)
    {
        (this.layout, this.text, this.defaults) = (layout, text, defaults);
        current = wanted = previous = defaults;
    }

    public TextLayout.TextLook Current => current;
    public TextLayout.TextLook Wanted => wanted;

    // The position that a text code has set for the next piece of text; null if the piece simply follows the last one. With
    // IsXAdded or IsYAdded, X or Y is an offset instead.
    public float? X { get; private set; }
    public float? Y { get; private set; }
    public bool IsXAdded { get; private set; }
    public bool IsYAdded { get; private set; }

    /// <summary>How long the typing pauses before the next piece of text, in seconds.</summary>
    public float Wait { get; private set; }
    public MultiContentIcon? Icon { get; private set; }
    public bool IsPageEnd { get; private set; }

    /// <summary>
    /// Switches to the format that the text codes have requested. Remembers the previous format, since a later code can return to it.
    /// </summary>
    public void Adopt()
    {
        previous = new(
            wanted.Color != current.Color ? current.Color : previous.Color,
            wanted.Shadow != current.Shadow ? current.Shadow : previous.Shadow,
            wanted.Size != current.Size ? current.Size : previous.Size,
            wanted.Style != current.Style ? current.Style : previous.Style,
            wanted.Alignment != current.Alignment ? current.Alignment : previous.Alignment,
            wanted.VAlignment != current.VAlignment ? current.VAlignment : previous.VAlignment);
        current = wanted;
    }

    /// <summary>
    /// Forgets the codes that apply only once: a position, a pause, an icon or the end of a page. The format, for example a colour, stays.
    /// </summary>
    public void Forget()
    {
        X = null;
        Y = null;
        Wait = 0;
        Icon = null;
        IsPageEnd = false;
    }

    /// <summary>
    /// Undoes the text code that was read last, for example a change of colour. Called when the text before the code
    /// continues on the next line, where the code is read again.
    /// </summary>
    public void TakeBack()
    {
        wanted = current;
        Forget();
    }

    /// <summary>
    /// Reads the code that begins with the "#" at <paramref name="start"/>. Returns the position after the code, or after the
    /// "#" if it begins no code.
    /// </summary>
    public int Read(int start)
    {
        at = start;
        if (Take(TextCode.Text))
            ReadFormat();
        else if (Take(TextCode.Reset))
            TakeOver(defaults);
        else if (Take(TextCode.Last))
            TakeOver(previous);
        else if (Take(TextCode.NextPage))
            EndPage();
        else if (!ReadPlace() && !ReadIcon())
            at = start + 1;
        return at;
    }

    private bool Take(string code)
    {
        if (string.CompareOrdinal(text, at, code, 0, code.Length) != 0)
            return false;
        at += code.Length;
        return true;
    }

    private void ReadFormat()
    {
        var start = at - TextCode.Text.Length;
        if (Take("color"))
            wanted.Color = ReadColor(start, TextCode.TextColor, wanted.Color, defaults.Color);
        else if (Take("shadow"))
            wanted.Shadow = ReadColor(start, TextCode.TextShadow, wanted.Shadow, defaults.Shadow);
        else if (Take("size"))
            wanted.Size = ReadNumber(start, TextCode.TextSize) is var size && size >= 0 ? size : wanted.Size;
        else if (Take("normal"))
            wanted.Style = FontStyle.Normal;
        // Tested before "bold", which would match the first half of the word.
        else if (Take("bolditalic"))
            wanted.Style = FontStyle.BoldItalic;
        else if (Take("bold"))
            wanted.Style = FontStyle.Bold;
        else if (Take("italic"))
            wanted.Style = FontStyle.Italic;
        else if (Take("left"))
            wanted.Alignment = TextAlignment.Left;
        else if (Take("center"))
            wanted.Alignment = TextAlignment.Center;
        else if (Take("right"))
            wanted.Alignment = TextAlignment.Right;
        else if (Take("top"))
            wanted.VAlignment = VerticalTextAlignment.Top;
        else if (Take("middle"))
            wanted.VAlignment = VerticalTextAlignment.Middle;
        else if (Take("bottom"))
            wanted.VAlignment = VerticalTextAlignment.Bottom;
    }

    /// <summary>
    /// Reads the index of a colour from the code. Returns <paramref name="now"/> if the code contains no valid number, or
    /// <paramref name="first"/> if the number is too high for the project's list of colours.
    /// </summary>
    private int ReadColor(int start, string code, int now, int first)
    {
        var color = ReadNumber(start, code);
        return color < 0 ? now : color < Tarv.Colors.Count ? color : first;
    }

    /// <summary>
    /// Applies the format <paramref name="from"/> to the text after the code. If the code names a single part, such as the
    /// colour, only that part changes.
    /// </summary>
    private void TakeOver(TextLayout.TextLook from)
    {
        if (Take("all"))
            wanted = from;
        else if (Take("color"))
            wanted.Color = from.Color;
        else if (Take("shadow"))
            wanted.Shadow = from.Shadow;
        else if (Take("size"))
            wanted.Size = from.Size;
        else if (Take("style"))
            wanted.Style = from.Style;
        else if (Take("alignment"))
            wanted.Alignment = from.Alignment;
        else if (Take("valignment"))
            wanted.VAlignment = from.VAlignment;
    }

    private void EndPage()
    {
        IsPageEnd = true;
        // A line break after the code for a new page is skipped, or the next page would begin with an empty line.
        if (at < text.Length && text[at] == '\r')
            at++;
        if (at < text.Length && text[at] == '\n')
            at++;
    }

    private bool ReadPlace()
    {
        var start = at;
        if (Take(TextCode.Wait))
            Wait = ReadDecimal(start) ?? 0;
        else if (Take(TextCode.OffsetX))
            (X, IsXAdded) = (ReadDecimal(start), true);
        else if (Take(TextCode.OffsetY))
            (Y, IsYAdded) = (ReadDecimal(start), true);
        else if (Take(TextCode.X))
            (X, IsXAdded) = (ReadDecimal(start), false);
        else if (Take(TextCode.Y))
            (Y, IsYAdded) = (ReadDecimal(start), false);
        else
            return false;
        return true;
    }

    #region Icons

    private bool ReadIcon()
    {
        var start = at;
        if (Take(TextCode.IconSize))
            (layout.IconWidth, layout.IconHeight) = ReadSize(isShared: false);
        else if (Take(TextCode.ContentIcon))
            Show(layout.ContentIcon);
        else if (Take(TextCode.AreaCurrent_TypeIcon))
            Show(TextHelper.TypeOf(TarvDataType.Area, Tarv.Game.AreaID)?.GetIcon());
        else if (Take(TextCode.AreaCurrentIcon))
            Show(Tarv.Areas.GetIcon(Tarv.Game.AreaID));
        else if (Take(TextCode.ResourcesIcon))
            ShowSized(ReadKey(start) is { Length: > 0 } path ? Assets.Load<Texture>(path) : null);
        else if (Take(TextCode.ResearchItemIcon))
            ShowPart(start, TextCode.ResearchItemIcon, static (tree, item) => Tarv.ResearchTrees.GetIcon(tree, item));
        else if (Take(TextCode.AttackAttributeSubIcon))
            ShowPart(start, TextCode.AttackAttributeSubIcon, static (id, part) => Tarv.AttackAttributes.GetIcon(id, part));
        else if (Take(TextCode.DefenceAttributeSubIcon))
            ShowPart(start, TextCode.DefenceAttributeSubIcon, static (id, part) => Tarv.DefenceAttributes.GetIcon(id, part));
        else if (Take(TextCode.Faction_BenefitIcon))
            ShowPart(start, TextCode.Faction_BenefitIcon, static (a, b) => Tarv.FactionBenefits.GetIcon(Tarv.Game.Faction.GetCurrentBenefit(a, b)));
        else
            return ReadKindIcon();
        return true;
    }

    /// <summary>
    /// Reads a code for the icon of a definition, such as an item, or of the definition's type. Returns false if there is no
    /// such code.
    /// </summary>
    private bool ReadKindIcon()
    {
        var start = at;
        foreach (var (prefix, type) in TextHelper.Kinds)
        {
            if (!(Take(prefix) && Take("icon")))
            {
                at = start;
                continue;
            }
            var isType = Take("type");
            if (ReadNumber(start, text[start..at]) is var id && id >= 0)
                ShowSized(isType ? TextHelper.TypeOf(type, id)?.GetIcon() : IconOf(type, id));
            return true;
        }
        return false;
    }

    private static Texture? IconOf(TarvDataType type, int id) => type switch
    {
        TarvDataType.Quest => Tarv.Game.Quests.GetQuestIcon(id),
        TarvDataType.QuestTask => Tarv.Game.Quests.GetTaskIcon(id),
        TarvDataType.Language => Tarv.Languages.GetIcon(id),
        _ => (TarvCore.Data?.Of(type) as BaseLanguageSettings)?.GetIcon(id),
    };

    private void ShowPart(int start, string code, Func<int, int, Texture?> icon)
    {
        var id = ReadNumber(start, code);
        if (id >= 0 && ReadNumber(start, code) is var part && part >= 0)
            ShowSized(icon(id, part));
    }

    private void Show(Texture? icon) => Icon = icon.IsAlive() ? layout.CreateIcon(icon) : null;

    /// <summary>Shows an icon. The icon's code can be followed by a size, for example in "#item.icon3#w20#h20#".</summary>
    private void ShowSized(Texture? icon)
    {
        Show(icon);
        at--;
        var (width, height) = ReadSize(isShared: true);
        if (width >= 0 || height >= 0)
            Icon?.SetSize(width, height);
        else
            at++;
    }

    /// <summary>Reads the codes for a width and a height, which can stand in either order. Returns −1 for a size that is missing.</summary>
    /// <param name="isShared">Whether the "#" that ends the first size also begins the second one, such as in "#w20#h20#".
    /// Otherwise each has its own, such as in "#w20##h20#".</param>
    private (int Width, int Height) ReadSize(bool isShared)
    {
        var (width, height) = (-1, -1);
        while (at + 1 < text.Length && text[at] == '#' && (text[at + 1] == 'w' && width < 0 || text[at + 1] == 'h' && height < 0))
        {
            var end = text.IndexOf('#', at + 2);
            if (end < 0 || !int.TryParse(text.AsSpan(at + 2, end - at - 2), NumberStyles.None, CultureInfo.InvariantCulture, out var size))
                break;
            (width, height) = text[at + 1] == 'w' ? (size, height) : (width, size);
            at = isShared ? end : end + 1;
        }
        if (isShared && (width >= 0 || height >= 0))
            at++;
        return (width, height);
    }

    #endregion

    #region The text or number after a code, up to the next "#"

    /// <summary>Reads the rest of a code up to its closing "#", for example "3" in "#item.icon3#". Returns null if there is no closing "#".</summary>
    private string? ReadKey(int start)
    {
        var end = text.IndexOf('#', at);
        if (end < 0)
        {
            at = start + 1;
            return null;
        }
        var key = text[at..end];
        at = end + 1;
        return key;
    }

    /// <summary>Returns the number up to the next "#", or −1 if there is no valid number.</summary>
    private int ReadNumber(int start, string code)
    {
        if (ReadKey(start) is not { } key)
            return -1;
        if (int.TryParse(key, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            return number;
        TextHelper.ReportWrongUse(code);
        return -1;
    }

    private float? ReadDecimal(int start) =>
        float.TryParse(ReadKey(start), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    #endregion
}
