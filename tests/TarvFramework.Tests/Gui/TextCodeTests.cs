using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class TextCodeTests
{
    [Theory]
    [InlineData("no codes", "no codes")]
    [InlineData("#varstringname# has #varifloatcoins#", "Kenji has -2")]
    [InlineData("#varcfloatpi#0.00# #varboolopen# #varvector3place#", "3.14 True (1.0, 2.0, 3.0)")]
    [InlineData("#color.name0#, #language.name0#", "#color.name0#, English")]
    [InlineData("#varstringcode#", "English")]
    [InlineData("#language.name7#", "Language(7) not found")]
    [InlineData("50#percent", "50%")]
    [InlineData("#inventory and #equipped", "0 and 0")]
    // What can't be replaced stays, and ends.
    [InlineData("#varstringecho#", "#varstringecho#")]
    [InlineData("#varcfloatpi#", "#varcfloatpi#")]
    [InlineData("#language.name007#", "#language.name007#")]
    [InlineData("#language.namex# #language.name0#", "#language.namex# #language.name0#")]
    public void CodesBecomeTheGamesValues(string text, string shown)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var variables = new VariableHandler();
        variables.Set("name", "Kenji");
        variables.Set("code", "#language.name0#");
        variables.Set("echo", "#varstringecho#");
        variables.Set("coins", -2.7f);
        variables.Set("pi", 3.14159f);
        variables.Set("open", true);
        variables.Set("place", new Vector3(1, 2, 3));
        Assert.Equal(shown, TextHelper.ReplaceSpecials(text, variables));
    }

    [Fact]
    public void AValueThatDoublesItselfEnds()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var variables = new VariableHandler();
        variables.Set("a", "#varstringa##varstringa#");
        Assert.InRange(TextHelper.ReplaceSpecials("#varstringa#", variables).Length, 1, 100_000);
    }

    [Theory]
    [InlineData(EnemyCounting.Letters, 0, "A")]
    [InlineData(EnemyCounting.Letters, 24, "AA")]
    [InlineData(EnemyCounting.Letters, 600, "AAA")]
    [InlineData(EnemyCounting.Numbers, 0, "1")]
    [InlineData(EnemyCounting.None, 5, "")]
    public void EqualCombatantsAreToldApart(EnemyCounting counting, int count, string text) =>
        Assert.Equal(text, TextHelper.GetCounter(counting, count));

    [Fact]
    public void ANumberThatCantBeReadIsReported()
    {
        using var world = World.Create();
        Assert.Equal(TextHelper.NoCode, TextHelper.NextSpecial("#item.namex# #item.name3#", TextCode.ItemName, 0));
        Assert.Equal("Wrong use of text code: #item.name", Assert.Single(EngineLog.Lines).Text);
        Assert.Equal(TextHelper.NoCode, TextHelper.NextSpecial("#item.name3", TextCode.ItemName, 0));
        Assert.Equal(3, TextHelper.NextSpecial("##item.name3#", TextCode.ItemName, 0));
        Assert.Single(EngineLog.Lines);
    }
}
