using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Lines of time, a tenth of a second for each sign.</summary>
public class AnswerTests
{
    /// <param name="blows">x while a blow is on its way that a guard holds, o for one that wants a step aside, and ! where it hits him.</param>
    /// <param name="deeds">g for a guard, l for a leap, w for a walk aside, c for a cut that ends the touch, p for a leap without breath or not aside, b for a way back or ahead, and r for a leap that way.</param>
    [Theory]
    [InlineData("..........xxxxxx..", "............gggg..", true)]
    [InlineData("..........oooooo..", "............llll..", true)]
    [InlineData("..........oooooo..", "............wwww..", true)]
    [InlineData("..........xxxxxx..", "..................", false)]
    // Each blow has its own answer, and one only.
    [InlineData("..........xxxxxx..", "............llll..", false)]
    [InlineData("..........xxxxxx..", "............wwww..", false)]
    [InlineData("..........oooooo..", "............gggg..", false)]
    [InlineData("..........xxxxxxxx..", "............ggllll..", false)]
    [InlineData("..........xxxxxxxx..", "............llgggg..", false)]
    [InlineData("..........oooooooo..", "............ggggll..", false)]
    [InlineData("..........oooooooo..", "............llgggg..", false)]
    // A finger that comes down for the next cut isn't meant as a guard.
    [InlineData("..........oooooooo..", "............llllgc..", true)]
    // Long after everybody has.
    [InlineData("..........xxxxxxxxxxxxxx..", "....................gggg..", false)]
    // Before anybody could see it.
    [InlineData("..........xxxxxx..", "........gggggggg..", false)]
    [InlineData("..........xxxxxx..", "..........gggggg..", false)]
    // Who has guarded or leapt for nothing wins nothing; everybody walks about.
    [InlineData("..........xxxxxxxx..", "...ggggg.....ggggg..", false)]
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", false)]
    [InlineData("..........oooooooo..", "..p..........lllll..", false)]
    [InlineData("..........oooooooo..", "...wwwww.....wwwww..", true)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....ggggg..", true)]
    // Who walks aside all the time, in jerks, hasn't seen it.
    [InlineData("..........oooooooo..", ".......wwww.wwwwww..", false)]
    [InlineData("..........xxxxxxxx..", ".......wwww.ggg.....", true)]
    // A touch out of which a cut came was no guard.
    [InlineData("..........xxxxxxxx..", "....gc.......ggggg..", true)]
    // Just after the last blow he was only slow.
    [InlineData("xxxxx.........xxxxxx", "......ggg.......gggg", true)]
    [InlineData("..........xxxx!x....", "............gggg....", false)]
    // Nothing is owed beyond one blow, and nothing won.
    [InlineData("..xxxxx.......xxxxx.", "....ggg.............", false)]
    public void ADeedThatBeginsAtTheSightOfABlowAnswersIt(string blows, string deeds, bool expected)
    {
        var (isGiven, _) = Play(blows, deeds);
        Assert.Equal(expected, isGiven);
    }

    /// <summary>Where he couldn't know it. Whom it hits hears of it otherwise.</summary>
    [Theory]
    [InlineData("....xxxxxxxx..", ".......llll...", Slip.Leapt)]
    [InlineData("....oooooooo..", "..wwwwwwwwww..", Slip.Strolled)]
    [InlineData("....oooooooo..", ".......gggglll", Slip.Wavered)]
    [InlineData("....xxxxxxxx..", ".......gglll..", Slip.Wavered)]
    [InlineData("....xxxxxxxx..", "..gggggggggg..", Slip.Waited)]
    [InlineData("....xxxxxxxx..", "....gggggggg..", Slip.Waited)]
    [InlineData("....xxxxxxxx..", "..ggggg.gggg..", Slip.Waited)]
    [InlineData("....oooooooo..", ".......bbbb...", Slip.Stayed)]
    [InlineData("....oooooooo..", "......bbllll..", Slip.None)]
    [InlineData("....oooooo!o..", ".......bbbb...", Slip.None)]
    [InlineData("....oooo!ooo..", "..wwwwwwwwww..", Slip.None)]
    [InlineData("....oooooooo..", ".......rrrr...", Slip.Stayed)]
    // He has gone aside all the same.
    [InlineData("....oooooooo..", "..wwwwwbbbb...", Slip.Strolled)]
    [InlineData("....oooooooo..", "......rrr.www.", Slip.Wavered)]
    [InlineData("....oooooooo..", "..p...bbllll..", Slip.None)]
    // A cut is no guard.
    [InlineData("....xxxxxxxx..", "....c..bbbb...", Slip.None)]
    [InlineData("....xxxxxxxx..", ".......bbbb...", Slip.None)]
    // The same once more is no other answer.
    [InlineData("..........xxxxxxxx..", "...ggggg....gg.gg...", Slip.None)]
    [InlineData("....oooooooo..", "..wwwwwllll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..wwwwwgggg...", Slip.None)]
    [InlineData("....xxxxxx!x..", ".......llll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..............", Slip.None)]
    public void WhoseEscapeWinsNothingIsToldWhy(string blows, string deeds, Slip expected) => Assert.Equal(expected, Play(blows, deeds).Slip);

    private static (bool IsGiven, Slip Slip) Play(string blows, string deeds)
    {
        var (answer, slip) = (new Answer(), Slip.None);
        for (var i = 0; i < blows.Length; i++)
        {
            if (deeds[i] == 'r' && deeds[i - 1] != 'r')
                answer.Guess(isAside: false);
            for (var frame = 0; frame < 6; frame++)
                slip = answer.Tick(1 / 60f, blows[i] switch { '.' => Threat.None, 'o' => Threat.ForStep, _ => Threat.ForGuard }, deeds[i] is 'g' or 'c', deeds[i] is 'l' or 'r', deeds[i] == 'w') is not Slip.None and var made ? made : slip;
            if (deeds[i] == 'c')
                answer.Cut();
            if (deeds[i] == 'p')
                answer.Guess(isAside: true);
            if (deeds[i] == 'b')
                answer.StayInLine();
            if (blows[i] == '!')
                answer.Lose();
        }
        return (answer.IsGiven, slip);
    }
}
