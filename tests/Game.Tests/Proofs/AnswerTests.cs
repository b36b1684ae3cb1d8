using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Each case consists of two texts, one for the opponent's blows and one for the player's actions.
/// Each character in them is a tenth of a second.
/// </summary>
public class AnswerTests
{
    /// <param name="blows">x during a blow that needs a guard, o during one that needs a step aside, and ! when the blow hits him.</param>
    /// <param name="deeds">g for a guard, l for a leap aside, w for a walk aside, c for the end of a touch that draws a cut, p for a leap
    /// without breath, b for a step back or forward, and r for a leap back or forward.</param>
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
    // A short touch that draws a cut doesn't count as a second defence.
    [InlineData("..........oooooooo..", "............llllgc..", true)]
    // The player guards long after the blow could first be seen.
    [InlineData("..........xxxxxxxxxxxxxx..", "....................gggg..", false)]
    // The player guards before anybody could have seen the blow.
    [InlineData("..........xxxxxx..", "........gggggggg..", false)]
    [InlineData("..........xxxxxx..", "..........gggggg..", false)]
    // A player who guards or leaps while nobody strikes wins no opening from the next blow. Walking has no such effect.
    [InlineData("..........xxxxxxxx..", "...ggggg.....ggggg..", false)]
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", false)]
    [InlineData("..........oooooooo..", "..p..........lllll..", false)]
    [InlineData("..........oooooooo..", "...wwwww.....wwwww..", true)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....ggggg..", true)]
    // Walking aside all the time, with short pauses, doesn't count as an answer. A guard still does.
    [InlineData("..........oooooooo..", ".......wwww.wwwwww..", false)]
    [InlineData("..........xxxxxxxx..", ".......wwww.ggg.....", true)]
    // A short touch that draws a cut doesn't count as a guess.
    [InlineData("..........xxxxxxxx..", "....gc.......ggggg..", true)]
    [InlineData("..........xxxxxxxx..", ".........gc..ggggg..", true)]
    [InlineData("..........oooooooo..", ".........gc..lllll..", true)]
    // A short touch without a cut counts as a needless guard. So does a touch that rests for long before its cut.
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

    /// <summary>Only mistakes that the player may not notice are explained. A blow that hits has an explanation of its own.</summary>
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
    // The player also moves aside, so that "you went back" would be wrong.
    [InlineData("....oooooooo..", "..wwwwwbbbb...", Slip.Strolled)]
    [InlineData("....oooooooo..", "......rrr.www.", Slip.Wavered)]
    [InlineData("....oooooooo..", "..p...bbllll..", Slip.Guessed)]
    // A touch that draws a cut doesn't count as an early guard.
    [InlineData("....xxxxxxxx..", "....c..bbbb...", Slip.None)]
    [InlineData("....xxxxxxxx..", ".......bbbb...", Slip.None)]
    // Repeating the same defence doesn't count as trying a second one.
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
    // The player leaps twice, but only after the blow has begun. So the first leap doesn't count as a guess.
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
