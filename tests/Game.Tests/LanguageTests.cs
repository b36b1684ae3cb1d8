using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>
/// Tests that everything the player reads exists in every language, is written in that
/// language's own letters, and can be shown by its font.
/// </summary>
public partial class LanguageTests
{
    [Fact]
    public void EveryTextOfTheProjectExistsInEachLanguage()
    {
        using var world = StartGame();
        // The sections don't contain the events that only scenes and templates use.
        var texts = DataCheck.Sections.Concat(Events).SelectMany(TextsOf).ToHashSet();
        // Skips texts that are equal to the framework's defaults. The project hasn't set them, because the game never shows them.
        texts.ExceptWith(DataCheck.Sections.SelectMany(static section =>
            TextsOf(new(Activator.CreateInstance(section.Thing.GetType(), new TarvProjectAsset())!, null, section.Path))));
        Assert.True(texts.Count > 300, $"Only {texts.Count} texts were found.");
        Assert.Equal("", string.Join('\n', texts.SelectMany(static text => Faults(text.Path, text.Languages.Split('|')))));
    }

    [Fact]
    public void EveryTextOfTheScreensExistsInEachLanguage()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var table = Assets.Resource<TextTable>("texts")!;
        // Only the first three languages have to be complete. For others, the build lists the missing texts.
        var texts = Enumerable.Range(0, 3).Select(language =>
        {
            table.Select(language);
            return table.files[language]!.Text.Split('\n').Where(static line => line.Contains('=')).Select(static line => line.Split('=')[0].Trim())
                .ToDictionary(static key => key, table.Text);
        }).ToArray();
        Assert.All(texts, found => Assert.Equal(texts[0].Keys.Order(), found.Keys.Order()));
        Assert.Equal("", string.Join('\n', texts[0].Keys.SelectMany(key => Faults(key, Array.ConvertAll(texts, found => found[key])))));
    }

    /// <summary>A dialogue that doesn't fit into its box continues on a second page, which would interrupt the speaker.</summary>
    [Fact]
    public void EachDialogueFitsIntoItsBoxAndLeavesNoWordAloneOnItsLastLine()
    {
        using var world = StartGame();
        Tarv.Game.Variables.Set("heroName", "Sir Galahad");
        var said = Events.SelectMany(static one => one.WithParts()).Select(static part => part.Thing).OfType<DialogueChoice>().ToArray();
        Assert.True(said.Length > 80, $"Only {said.Length} dialogues were found.");
        foreach (var dialogue in said)
            foreach (var text in dialogue.message.Select(TextHelper.ReplaceSpecials))
            {
                Assert.True(Lay(text).RemainingText == "", $"This text is too long for its box. Shorten it: {text}");
                foreach (var paragraph in text.Split('\n'))
                    if (Lay(paragraph).label.OfType<TextLabel>().ToArray() is { Length: > 1 } lines)
                        Assert.True(lines[^1].Text.Any(IsEastern) ? lines[^1].Text.Length > 3 : lines[^1].Text.Contains(' '),
                            $"The last line of this text is too short. Change the text or break it by \\n: {paragraph}");

                MultiContent Lay(string part)
                {
                    var box = Tarv.GUIBoxes.Get(dialogue.guiBoxID);
                    var padding = new Vector2(box.boxPadding.X + box.boxPadding.Z, box.boxPadding.Y + box.boxPadding.W);
                    return new(part, new(Vector2.Zero, box.boxBounds.Size - padding), box.lineSpacing, box.alignment, box.vAlignment, box.heightAdjustment,
                        oneline: false, box.textFormat, iconSize: null);
                }
            }
    }

    private static World StartGame()
    {
        var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(0.02f);
        return world;
    }

    /// <summary>All events that have files of their own.</summary>
    private static IEnumerable<DataPart> Events => Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Project/Events"), "*.asset")
        .Select(file => DataPart.Of(Assets.Load<TarvEventAsset>($"Project/Events/{Path.GetFileName(file)}")!));

    /// <summary>
    /// Returns all texts in a part of the data, each with its translations, separated by "|". Skips default
    /// texts, and names that are the same in every language.
    /// </summary>
    private static IEnumerable<(string Path, string Languages)> TextsOf(DataPart whole) =>
        from part in whole.WithParts()
        from text in part.Texts()
        where text.Texts.Distinct().Count() > 1 || !text.Field.Contains('.') && !IsDefault(text.Field, part.Thing, text.Texts)
        select ($"{part.Path}.{text.Field}", string.Join('|', text.Texts));

    private static bool IsDefault(string field, object owner, string[] texts) => owner.GetType().GetConstructor([]) is { } make
        && owner.GetType().GetField(field)!.GetValue(make.Invoke([])) is string[] { Length: > 0 } untouched && texts.All(text => text == untouched[0]);

    private static IEnumerable<string> Faults(string path, string[] texts)
    {
        var plain = Array.ConvertAll(texts, static text => Codes.Replace(text, ""));
        if (texts.Length < 3)
            yield return $"{path} speaks {texts.Length} languages.";
        else if (texts.Any(static text => text.Trim() == "") && texts.Any(static text => text.Trim() != ""))
            yield return $"{path} is empty in one language: {string.Join(" / ", texts)}";
        else if (plain[1].Any(char.IsAsciiLetter) && !(plain[0].Any(IsEastern) && plain[2].Any(IsEastern)))
            yield return $"{path} was left English: {string.Join(" / ", texts)}";
        else if (plain[1].Any(IsEastern) || plain[2].Any(static letter => letter is >= '\u3041' and <= '\u30FA'))
            yield return $"{path} has Japanese in another language: {string.Join(" / ", texts)}";
        else if (texts[1].AsSpan().ContainsAny('"', '\'') || texts[1].Contains("..."))
            yield return $"{path} has typed signs instead of printed ones: {texts[1]}";
        else if (Foreign(plain[0], "euc-jp", "MokuhanKana") + Foreign(plain[2], "x-cp20936", "MokuhanKanji") is not "" and var foreign)
            yield return $"{path} has letters that the language or its font lacks: {foreign}";
    }

    /// <summary>Returns all Japanese and Chinese letters of a text that are missing in the encoding or in the font.</summary>
    private static string Foreign(string text, string encoding, string font)
    {
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        var own = Encoding.GetEncoding(encoding, new EncoderReplacementFallback(""), DecoderFallback.ReplacementFallback);
        var letters = Assets.Load<Font>($"Fonts/{font}.ttf")!;
        return string.Concat(text.Where(letter => IsEastern(letter) && (own.GetByteCount([letter]) == 0 || !letters.Has(letter))));
    }

    private static bool IsEastern(char letter) => letter is >= '\u3000' and <= '\u9FFF' or >= '\uFF00' and <= '\uFFEF';

    /// <summary>Matches codes that the framework replaces, such as "#time", "#currency.inventory0#", "%n" and "{0}".</summary>
    [GeneratedRegex(@"#[*\w.]+#?|%[a-z]*|\{\d\}|\\n")]
    private static partial Regex Codes { get; }
}
