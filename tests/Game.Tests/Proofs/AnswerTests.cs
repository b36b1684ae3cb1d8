using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Lines of time, a tenth of a second for each sign.</summary>
public class AnswerTests
{
    /// <param name="blows">x while a blow is on its way, and ! where it hits him.</param>
    /// <param name="deeds">g for a guard, l for a leap, w for a walk aside, c for a cut that ends the touch, and p for a leap without breath or not aside.</param>
    [Theory]
    [InlineData("..........xxxxxx..", "............gggg..", true)]
    [InlineData("..........xxxxxx..", "............llll..", true)]
    [InlineData("..........xxxxxx..", "............wwww..", true)]
    [InlineData("..........xxxxxx..", "..................", false)]
    // Long after everybody has.
    [InlineData("..........xxxxxxxxxxxxxx..", "....................gggg..", false)]
    // Before anybody could see it.
    [InlineData("..........xxxxxx..", "........gggggggg..", false)]
    [InlineData("..........xxxxxx..", "..........gggggg..", false)]
    // Who has guarded or leapt for nothing wins nothing; everybody walks about.
    [InlineData("..........xxxxxxxx..", "...ggggg.....ggggg..", false)]
    [InlineData("..........xxxxxxxx..", "...lllll.....wwwww..", false)]
    [InlineData("..........xxxxxxxx..", "..p..........lllll..", false)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....wwwww..", true)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....ggggg..", true)]
    // Who walks aside all the time, in jerks, hasn't seen it.
    [InlineData("..........xxxxxxxx..", ".......wwww.wwwwww..", false)]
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
        var answer = new Answer();
        for (var i = 0; i < blows.Length; i++)
        {
            for (var frame = 0; frame < 6; frame++)
                answer.Tick(1 / 60f, blows[i] != '.', deeds[i] is 'g' or 'c', deeds[i] == 'l', deeds[i] == 'w');
            if (deeds[i] == 'c')
                answer.Cut();
            if (deeds[i] == 'p')
                answer.Guess();
            if (blows[i] == '!')
                answer.Lose();
        }
        Assert.Equal(expected, answer.IsGiven);
    }
}
