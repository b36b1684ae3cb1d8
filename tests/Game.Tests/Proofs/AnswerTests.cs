using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Each case describes a fight in two texts: what the opponent does, and what the player does at the same
/// time. Each character stands for a tenth of a second.
/// </summary>
public class AnswerTests
{
    /// <param name="blows">"x" during a blow that needs a guard, "o" during one that needs a step aside, "!" when the
    /// blow hits the player, "." while nobody strikes.</param>
    /// <param name="deeds">What the player does. "g": guard. "l": leap aside. "w": walk aside. "r": leap back or forward. "b": walk back or
    /// forward. "p": leap while out of breath. "c": end a touch that has drawn a cut. ".": nothing.</param>
    [Theory]
    [InlineData("..........xxxxxx..", "............gggg..", true)]
    [InlineData("..........oooooo..", "............llll..", true)]
    [InlineData("..........oooooo..", "............wwww..", true)]
    [InlineData("..........xxxxxx..", "..................", false)]
    // Each blow has exactly one right answer.
    [InlineData("..........xxxxxx..", "............llll..", false)]
    [InlineData("..........xxxxxx..", "............wwww..", false)]
    [InlineData("..........oooooo..", "............gggg..", false)]
    [InlineData("..........xxxxxxxx..", "............ggllll..", false)]
    [InlineData("..........xxxxxxxx..", "............llgggg..", false)]
    [InlineData("..........oooooooo..", "............ggggll..", false)]
    [InlineData("..........oooooooo..", "............llgggg..", false)]
    // A cut begins with a short touch, which doesn't count as a second defence.
    [InlineData("..........oooooooo..", "............llllgc..", true)]
    // The player guards too late. Every attentive player would have seen the blow long before.
    [InlineData("..........xxxxxxxxxxxxxx..", "....................gggg..", false)]
    // The guard begins before the blow, or too soon after its beginning to be an answer.
    [InlineData("..........xxxxxx..", "........gggggggg..", false)]
    [InlineData("..........xxxxxx..", "..........gggggg..", false)]
    // The player guards or leaps while nobody strikes. So even the right defence against the next blow
    // wins no opening. Walking has no such effect.
    [InlineData("..........xxxxxxxx..", "...ggggg.....ggggg..", false)]
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", false)]
    [InlineData("..........oooooooo..", "..p..........lllll..", false)]
    [InlineData("..........oooooooo..", "...wwwww.....wwwww..", true)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....ggggg..", true)]
    // The player is already walking aside when the blow begins. Even after a short pause, walking on is no answer to it, but a guard is.
    [InlineData("..........oooooooo..", ".......wwww.wwwwww..", false)]
    [InlineData("..........xxxxxxxx..", ".......wwww.ggg.....", true)]
    // A short touch that draws a cut doesn't count as a guess.
    [InlineData("..........xxxxxxxx..", "....gc.......ggggg..", true)]
    [InlineData("..........xxxxxxxx..", ".........gc..ggggg..", true)]
    [InlineData("..........oooooooo..", ".........gc..lllll..", true)]
    // A short touch without a cut counts as a guess, and so does a long touch that ends with a cut.
    [InlineData("..........xxxxxxxx..", ".........gg..ggggg..", false)]
    [InlineData("..........xxxxxxxx..", ".......ggggc.ggggg..", false)]
    // A guard right after a blow is too late for that blow, but doesn't count as a guess.
    [InlineData("xxxxx.........xxxxxx", "......ggg.......gggg", true)]
    [InlineData("..........xxxx!x....", "............gggg....", false)]
    // An answer counts for one blow only.
    [InlineData("..xxxxx.......xxxxx.", "....ggg.............", false)]
    public void ADefenceThatBeginsAtTheSightOfABlowAnswersIt(string blows, string deeds, bool expected)
    {
        var (isGiven, _) = Play(blows, deeds);
        Assert.Equal(expected, isGiven);
    }

    /// <summary>
    /// <c>Slip.None</c> means that the game doesn't show this explanation, for example because the blow has hit. Hits have an explanation
    /// of their own.
    /// </summary>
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
    // The player is also walking aside when the blow begins, so telling him that he only moved back would be wrong.
    [InlineData("....oooooooo..", "..wwwwwbbbb...", Slip.Strolled)]
    [InlineData("....oooooooo..", "......rrr.www.", Slip.Wavered)]
    [InlineData("....oooooooo..", "..p...bbllll..", Slip.Guessed)]
    // A touch that draws a cut doesn't count as an early guard.
    [InlineData("....xxxxxxxx..", "....c..bbbb...", Slip.None)]
    [InlineData("....xxxxxxxx..", ".......bbbb...", Slip.None)]
    // A player who guards twice hasn't tried two different defences.
    [InlineData("..........xxxxxxxx..", "...ggggg....gg.gg...", Slip.Guessed)]
    [InlineData("....oooooooo..", "..wwwwwllll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..wwwwwgggg...", Slip.None)]
    [InlineData("....xxxxxx!x..", ".......llll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..............", Slip.None)]
    // A leap aside at the last moment is right, too.
    [InlineData("....oooooooo..", "...........lll", Slip.None)]
    // After a needless guard or leap, even the right defence wins no opening.
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", Slip.Guessed)]
    [InlineData("..........oooooooo..", ".......gggggg..llll.", Slip.Guessed)]
    // The player leaps twice during the blow. Only a leap before the blow would count as a guess.
    [InlineData("....oooooooo..", "......pllll...", Slip.None)]
    [InlineData("....oooooooo..", ".....l.llll...", Slip.None)]
    [InlineData("....oooooooo..", "......r.llll..", Slip.None)]
    public void AnEscapeThatEarnsNoOpeningIsExplained(string blows, string deeds, Slip expected) => Assert.Equal(expected, Play(blows, deeds).Slip);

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
