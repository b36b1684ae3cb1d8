using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Text;

namespace TarvFramework;

/// <summary>
/// Replaces the codes in a text, such as "#time", with their values. Remembers the codes, so that it needn't search for them
/// again, and returns the same string object until a value changes.
/// </summary>
internal sealed class CodedText
{
    /// <summary>Maximum number of texts that are remembered for each <see cref="VariableHandler"/>.</summary>
    private const int MostTexts = 500;

    /// <summary>
    /// The character that stands for the first code in <see cref="template"/>. The characters that follow it in Unicode stand
    /// for the other codes.
    /// </summary>
    private const char FirstMark = '\uE000';
    private const int MostMarks = 1000;

    private static readonly ConditionalWeakTable<VariableHandler, Dictionary<string, CodedText>> kept = [];

    private readonly string source;
    private readonly VariableHandler variables;
    private List<Code>? codes;
    private string text = "";

    /// <summary>
    /// The text with a special character in place of each code, so that changed values can be inserted quickly. Null before it
    /// is needed, and for texts that can't have a template.
    /// </summary>
    private string? template;
    private bool isTemplateMade;

    private CodedText(string source, VariableHandler variables) => (this.source, this.variables) = (source, variables);

    /// <summary>A code as it is written in the text, the function that reads its value, and the value that was read last.</summary>
    internal record struct Code(string Written, Func<string?> Read, string? Value);

    public static CodedText Of(string source, VariableHandler variables)
    {
        var texts = kept.GetOrCreateValue(variables);
        if (texts.TryGetValue(source, out var known))
            return known;
        if (texts.Count >= MostTexts)
            texts.Clear();
        return texts[source] = new(source, variables);
    }

    public string Fill()
    {
        if (codes == null)
            ReadCodes();
        else if (HasChanged(codes))
        {
            if (!isTemplateMade)
                (template, isTemplateMade) = (MakeTemplate(codes), true);
            if (template != null && !codes.Exists(static code => BringsCode(code.Value)))
                text = Insert(template, codes);
            else
                ReadCodes();
        }
        return text;
    }

    private void ReadCodes()
    {
        var (gui, found) = (Tarv.GUI, new List<Code>());
        // This text may be the value of a code in another text, whose codes are still being collected. So
        // the other text's list is restored afterwards.
        var outer = gui.FoundCodes;
        gui.FoundCodes = found;
        try
        {
            text = TextHelper.ReplaceAll(source, variables);
            (codes, template, isTemplateMade) = (found, null, found.Exists(static code => BringsCode(code.Value)));
        }
        finally
        {
            gui.FoundCodes = outer;
        }
    }

    private static bool HasChanged(List<Code> codes)
    {
        var hasChanged = false;
        for (var i = 0; i < codes.Count; i++)
            if (codes[i].Read() is var value && value != codes[i].Value)
            {
                codes[i] = codes[i] with { Value = value };
                hasChanged = true;
            }
        return hasChanged;
    }

    private static bool BringsCode(string? value) => value != null && value.Contains('#');

    private string? MakeTemplate(List<Code> codes)
    {
        // A template contains a special character in place of each code. A text that already contains such a character
        // can't have a template.
        if (codes.Count > MostMarks || source.AsSpan().ContainsAnyInRange(FirstMark, (char)(FirstMark + MostMarks)))
            return null;
        var marked = source;
        for (var i = 0; i < codes.Count; i++)
        {
            var before = marked;
            marked = marked.Replace(codes[i].Written, $"{(char)(FirstMark + i)}", StringComparison.Ordinal);
            if (marked == before)
                return null;
        }
        // If a code contains another one, the inner value decides what the outer code means. Such a text can't have a template.
        for (var at = marked.IndexOf('#'); at >= 0; at = marked.IndexOf('#', at + 1))
            if (TextHelper.TakesNumberOrKey(marked.AsSpan(at)))
            {
                // Some codes contain two numbers, for example "#faction.sympathy0#1#". If another code stands in place of the second
                // number, its special character directly follows the next "#". So the search includes that character.
                var end = marked.IndexOf('#', at + 1);
                if (marked.AsSpan(at, (end < 0 ? marked.Length : Math.Min(end + 2, marked.Length)) - at).ContainsAnyInRange(FirstMark, (char)(FirstMark + MostMarks)))
                    return null;
            }
        return marked;
    }

    private static string Insert(string template, List<Code> codes)
    {
        var filled = new StringBuilder();
        foreach (var character in template)
            if (character - FirstMark is var mark && mark >= 0 && mark < codes.Count)
                filled.Append(codes[mark].Value);
            else
                filled.Append(character);
        return filled.ToString();
    }
}
