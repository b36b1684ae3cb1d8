/*
 * Checks how TextHelper replaces codes such as #language.name0# in texts, and how related helpers
 * write names, bonuses, quantities and counters. Most tests start a world with the settings that
 * the codes refer to, fill a VariableHandler and compare the result of ReplaceSpecials. The value
 * of a variable can contain further codes, so several tests make sure that replacing comes to an
 * end. Others check that a repeated call returns the very same string until a variable changes.
 */
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class TextCodeTests
{
    /// <summary>
    /// The row with coins shows that -2.7 is cut to -2 and not rounded to -3. A missing language
    /// gives a message, while a code with an unreadable number stays, and so does a later valid
    /// code of the same kind in that text.
    /// </summary>
    [Theory]
    [InlineData("no codes", "no codes")]
    [InlineData("#varstringname# has #varifloatcoins#", "Kenji has -2")]
    [InlineData("#varcfloatpi#0.00# #varboolopen# #varvector3place#", "3.14 True (1.0, 2.0, 3.0)")]
    [InlineData("#color.name0#, #language.name0#", "#color.name0#, English")]
    [InlineData("#varstringcode#", "English")]
    [InlineData("#language.name7#", "Language(7) not found")]
    [InlineData("50#percent", "50%")]
    [InlineData("#inventory and #equipped", "0 and 0")]
    // Codes that can't be replaced stay as they are, and don't cause an endless loop.
    [InlineData("#varstringecho#", "#varstringecho#")]
    [InlineData("#varcfloatpi#", "#varcfloatpi#")]
    [InlineData("#language.name007#", "#language.name007#")]
    [InlineData("#language.namex# #language.name0#", "#language.namex# #language.name0#")]
    public void CodesAreReplacedByTheGamesValues(string text, string shown)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var variables = new VariableHandler();
        variables.Set("name", "Kenji");
        // The value is itself a code, so the result has to be searched again to arrive at
        // "English".
        variables.Set("code", "#language.name0#");
        // This value leads back to itself. Replacing must notice that and leave the code as it is.
        variables.Set("echo", "#varstringecho#");
        variables.Set("coins", -2.7f);
        variables.Set("pi", 3.14159f);
        variables.Set("open", true);
        variables.Set("place", new Vector3(1, 2, 3));
        Assert.Equal(shown, TextHelper.ReplaceSpecials(text, variables));
    }

    [Theory]
    [InlineData("#ability.type0#, #ability.typedesc0#", "Cuts, With a sword")]
    [InlineData("#statuseffect.type0#", "Poisons")]
    [InlineData("#quest.inventory0##class.equipped0##faction.type0#", "#quest.inventory0##class.equipped0##faction.type0#")]
    [InlineData("#language.desc7#", "Language(7) not found")]
    public void CodesForTypesOnlyWorkForDefinitionsWithTypes(string text, string shown)
    {
        using var world = BoxTests.Start(project => project
            .With<AbilityTypesSettings>(section =>
            {
                // The list has to be set before the next line can give its first entry a
                // description.
                section.data = [new("Cuts")];
                section.data[0].languageInfo.Spoken()!.description = "With a sword";
            })
            .With<StatusEffectTypesSettings>(section => section.data = [new("Poisons")])
            .With<AbilitiesSettings>(section => section.data = [new("Cut")]).With<StatusEffectsSettings>(section => section.data = [new("Poison")]));
        Assert.Equal(shown, TextHelper.ReplaceSpecials(text));
    }

    [Fact]
    public void TheDescriptionOfAClassListsItsBonuses()
    {
        using var world = new Fighters
        {
            Class = monk =>
            {
                monk.languageInfo.Spoken()!.description = "Calm, %bonus";
                // The %bonus in the description is filled from this list, which gives "Strength
                // +5".
                monk.bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Fighters.Strength, bonus = 5 }] } };
            },
        }.Start();
        Assert.Equal("Calm, Strength +5", TextHelper.ReplaceSpecials("#class.desc0#").Trim());
    }

    [Fact]
    public void AButtonThatOnlyShowsANameHasNoQuantity()
    {
        using var world = BoxTests.Start(project => project.With<ItemsSettings>(section => section.data = [new("Rice")]));
        var (layout, rice) = (new ContentLayout(), new ItemShortcut(0, 3));
        // The cast selects the overload for simple contents, which knows names but no quantities.
        // The other overload gets the same three portions of rice and shows "3".
        Assert.Equal(("", "3"), (layout.GetChoiceContent((IContentSimple)rice)!.Info, layout.GetChoiceContent(rice, null)!.Info));
    }

    [Theory]
    [InlineData(false, "Hero, Hero")]
    [InlineData(true, "Hero")]
    public void AMissingCombatantLeavesNoGapInAListOfNames(bool onlyFirst, string names)
    {
        using var world = new Fighters().Start();
        var hero = Fighters.Make(Tarv.Game.ActiveGroup);
        // Missing entries are skipped before names are joined, so no separator is left for them.
        // With onlyFirst, the first combatant that exists counts, not the first entry.
        Assert.Equal(names, new CombatantNamesDisplay { onlyFirst = onlyFirst }.GetNames([null!, hero, null!, hero]));
        Assert.Equal("", new CombatantNamesDisplay().GetNames([null!, null!]));
    }

    /// <summary>Reads the text once with the first value of the variable, and again with the second one.</summary>
    [Theory]
    [InlineData("#text.color1##varstringa#, #language.name0#", "Kenji", "Aya", "#text.color1#Aya, English")]
    [InlineData("#varstringa# #varstringa##percent", "5", "6", "6 6%")]
    [InlineData("#language.name#varstringa##", "7", "0", "English")]
    [InlineData("#varstringa#", "Kenji", "#language.name0#", "English")]
    [InlineData("#faction.sympathy0##varstringa##", "", "0", "0")]
    [InlineData("#varstringa#", "#language.name0#", "Kenji", "Kenji")]
    [InlineData("#varstringa##varstringb#", "#varstringb#", "Kenji", "Kenji")]
    [InlineData("#varstringa# #language.name0#", "#language.namex#", "Kenji", "Kenji English")]
    public void ATextFollowsItsVariables(string text, string first, string second, string shown)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var variables = new VariableHandler();
        variables.Set("a", first);
        var before = TextHelper.ReplaceSpecials(text, variables);
        // The same string object shows that the result was remembered and not built again.
        Assert.Same(before, TextHelper.ReplaceSpecials(text, variables));
        // The remembered result must now be dropped, even where the variable is part of another
        // code. In "#language.name#varstringa##", the change from 7 to 0 turns a missing language
        // into "English".
        variables.Set("a", second);
        Assert.Equal(shown, TextHelper.ReplaceSpecials(text, variables));
        // The new result is remembered in turn, also if it was reached through the value of a
        // variable.
        Assert.Same(TextHelper.ReplaceSpecials(text, variables), TextHelper.ReplaceSpecials(text, variables));
    }

    /// <summary>The text of a log can itself contain codes, for example for the name of a language.</summary>
    [Fact]
    public void CodesInTheTextOfALogAreReplacedToo()
    {
        using var world = BoxTests.Start(project => project.With<LogTextsSettings>(settings => settings.data = [new() { text = ["Speak #language.name0#"] }]), () => new GUIBoxSetting("Any"));
        Assert.Equal("Speak English", TextHelper.ReplaceSpecials("#logtext0#"));
    }

    [Fact]
    public void AVariableThatContainsItselfTwiceDoesNotGrowForEver()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var variables = new VariableHandler();
        variables.Set("a", "#varstringa##varstringa#");
        // The code has 12 characters and each full round doubles the text. Thirteen rounds give
        // 98,304 characters and the next one 196,608, so replacing has to stop before that.
        Assert.InRange(TextHelper.ReplaceSpecials("#varstringa#", variables).Length, 1, 100_000);
    }

    /// <summary>
    /// The count starts at 0 and there are 24 letters, so 0 to 23 take one letter and 24 is "AA".
    /// Two letters cover another 24 * 24 = 576 counts, so 24 + 576 = 600 is the first with three.
    /// </summary>
    [Theory]
    [InlineData(EnemyCounting.Letters, 0, "A")]
    [InlineData(EnemyCounting.Letters, 24, "AA")]
    [InlineData(EnemyCounting.Letters, 600, "AAA")]
    [InlineData(EnemyCounting.Numbers, 0, "1")]
    [InlineData(EnemyCounting.None, 5, "")]
    public void EqualCombatantsGetDifferentLettersOrNumbers(EnemyCounting counting, int count, string text) =>
        Assert.Equal(text, TextHelper.GetCounter(counting, count));

    [Fact]
    public void AnUnreadableNumberInACodeIsReported()
    {
        using var world = World.Create();
        // The search gives up at the unreadable number and does not go on to the valid code behind
        // it.
        Assert.Equal(TextHelper.NoCode, TextHelper.NextSpecial("#item.namex# #item.name3#", TextCode.ItemName, 0));
        Assert.Equal("Wrong use of text code: #item.name", Assert.Single(EngineLog.Lines).Text);
        // Without the closing mark this is not a code at all, so it is passed over without a
        // message.
        Assert.Equal(TextHelper.NoCode, TextHelper.NextSpecial("#item.name3", TextCode.ItemName, 0));
        // The additional mark in front must not hide the code that begins right after it.
        Assert.Equal(3, TextHelper.NextSpecial("##item.name3#", TextCode.ItemName, 0));
        // Still the one message from the first call, so the two later searches logged nothing.
        Assert.Single(EngineLog.Lines);
    }
}
