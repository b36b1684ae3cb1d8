/*
 * Tests the components that show numbers of the group's leader in texts and sliders. Start makes a
 * game whose hero has 35 of 100 health, a test connects an updater with a text or slider, and
 * after a step of the world it compares what is shown.
 */
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Gui;

public class UpdateUITests
{
    private static World Start()
    {
        // The third attribute of "Blade" starts at 1.5. Counting from 0, this is what the code
        // %atkattr1%2% reads.
        var world = new Fighters { AttackAttributes = section => section.data = [new("Fire"), new("Blade") { attribute = [new(), new(), new() { startValue = 1.5f }] }] }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Status[Health].SetValue(35, checkDeath: true, checkLevelUp: true);
        return world;
    }

    /// <summary>
    /// Codes without a matching value stay as they are, such as %sv77%, and so does a single
    /// percent sign.
    /// </summary>
    [Theory]
    [InlineData("HP %sv1% / %sv.max1%", "HP 35 / 100")]
    [InlineData("%sv.previewmax1% %sv.preview1% %sv.base0%", "100 35 100")]
    [InlineData("%atkattr1%2% to %atkattr.max1%", "1.5 to 500")]
    [InlineData("%n, a %tn, 100%", "Hero, a Default Type, 100%")]
    [InlineData("%sv77% %sv1%", "%sv77% 35")]
    public void ATextShowsTheNumbersOfTheLeader(string text, string expected)
    {
        using var world = Start();
        var shown = world.Add("Label").Add<CanvasText>();
        var updater = shown.WorldObject.Add<UpdateUIText>();
        (updater.textComponent, updater.text) = (shown, text);
        world.Step(0.02f);
        Assert.Equal(expected, shown.Text);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AWrongNumberInACodeIsReportedAndStays()
    {
        using var world = Start();
        var shown = world.Add("Label").Add<CanvasText>();
        var updater = shown.WorldObject.Add<UpdateUIText>();
        (updater.textComponent, updater.text, updater.updateTime) = (shown, "%sv.x% %atkattr1%y%", 100);
        world.Step(0.02f);
        Assert.Equal("%sv.x% %atkattr1%y%", shown.Text);
        // Each wrong code is logged once and left in the text, so the mistake is visible in both
        // places.
        Assert.Equal(["Wrong use of text code: %sv", "Wrong use of text code: %atkattr1%"], EngineLog.Lines.Select(line => line.Text));
    }

    [Fact]
    public void TextsAreUpdatedWhileTheGameIsPaused()
    {
        using var world = Start();
        var (shown, slider) = (world.Add("Label").Add<CanvasText>(), world.Add("Slider").Add<CanvasSlider>());
        var (text, bar) = (shown.WorldObject.Add<UpdateUIText>(), slider.WorldObject.Add<UpdateUISlider>());
        (text.textComponent, text.text, text.updateTime) = (shown, "%sv1%", 0.5f);
        (bar.sliderComponent, bar.statusValueID) = (slider, Health);
        world.Step(0.1f);
        Assert.Equal("35", shown.Text);
        // A scale of 0 stops the game's time. The text must still change once its updateTime of
        // 0.5 seconds is over.
        Clock.Scale = 0;
        Tarv.Game.ActiveGroup.Leader!.Status[Health].SetValue(20, checkDeath: true, checkLevelUp: true);
        world.Step(0.1f);
        // The slider follows in the next step, while the text still waits for its interval and
        // shows 35.
        Assert.Equal(("35", 20), (shown.Text, slider.Value));
        world.Pass(0.6f, frame: 0.1f);
        Assert.Equal("20", shown.Text);
        Assert.Equal((0, 100), (slider.Min, slider.Max));
    }
}
