using System.Linq;
using System.Threading.Tasks;
using Content;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Tests which defences count as an answer to a blow. Each case describes a fight in two texts of equal length, one for the opponent and
/// one for the player. Each character stands for a tenth of a second.
/// </summary>
public class AnswerTests
{
    /// <param name="blows">What the opponent does in each tenth of a second. "x": a blow that needs a guard. "o": a blow that needs a step
    /// aside. "s": a slow blow that needs a guard. "!": the blow hits the player, and goes on. ".": nothing.</param>
    /// <param name="deeds">What the player does in each tenth of a second. "g": guard by touching the screen. "l": leap
    /// aside. "w": walk aside. "r": leap back or forward. "b": walk back or forward. "p": leap while out of breath.
    /// "G": touch the screen during a leap. "c": draw a cut on the screen. ".": nothing.</param>
    [Theory]
    [InlineData("..........xxxxxx..", "............gggg..", true)]
    [InlineData("..........oooooo..", "............llll..", true)]
    [InlineData("..........oooooo..", "............wwww..", true)]
    [InlineData("..........xxxxxx..", "..................", false)]
    // The wrong defence doesn't help, even if the player also tries the right one.
    [InlineData("..........xxxxxx..", "............llll..", false)]
    [InlineData("..........xxxxxx..", "............wwww..", false)]
    [InlineData("..........oooooo..", "............gggg..", false)]
    [InlineData("..........xxxxxxxx..", "............ggllll..", false)]
    [InlineData("..........xxxxxxxx..", "............llgggg..", false)]
    [InlineData("..........oooooooo..", "............ggggll..", false)]
    [InlineData("..........oooooooo..", "............llgggg..", false)]
    [InlineData("..........oooooooo..", "............wwwwgg..", false)]
    // A cut begins with a short touch of the screen, which doesn't count as a second defence.
    [InlineData("..........oooooooo..", "............llllgc..", true)]
    // The player puts his finger down shortly before the blow is over, and draws his cut soon afterwards.
    [InlineData("..........oooooooo..", "............llllGGgc", true)]
    [InlineData("..........oooooooo..", "............llGGGGgc", false)]
    // The player guards too late. Every attentive player would have seen the blow long before.
    [InlineData("..........xxxxxxxxxxxxxx..", "....................gggg..", false)]
    // The same guard comes in time if the weapon rises so slowly that it is still on its way up.
    [InlineData("..........ssssssssssssss..", "....................gggg..", true)]
    // The guard begins before the blow or together with it, so it can't be an answer to the blow.
    [InlineData("..........xxxxxx..", "........gggggggg..", false)]
    [InlineData("..........xxxxxx..", "..........gggggg..", false)]
    // The player guards or leaps while nobody strikes, which counts as a guess. After a guess, even the right
    // defence doesn't answer the next blow. Walking is never a guess.
    [InlineData("..........xxxxxxxx..", "...ggggg.....ggggg..", false)]
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", false)]
    [InlineData("..........oooooooo..", "..p..........lllll..", false)]
    [InlineData("..........oooooooo..", "...wwwww.....wwwww..", true)]
    [InlineData("..........xxxxxxxx..", "...wwwww.....ggggg..", true)]
    // The player is already walking aside when the blow begins. Walking on after a short stop doesn't answer the blow, but a guard does.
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
    // The player guards in time, but the blow hits him nevertheless. So he hasn't answered it.
    [InlineData("..........xxxx!x....", "............gggg....", false)]
    // An answer counts for one blow only.
    [InlineData("..xxxxx.......xxxxx.", "....ggg.............", false)]
    public void ADefenceThatBeginsAtTheSightOfABlowAnswersIt(string blows, string deeds, bool expected)
    {
        var (answer, _) = Play(blows, deeds);
        Assert.Equal(expected, answer.IsGiven);
    }

    /// <summary>
    /// The giant turns with a player who has twice escaped by merely walking on, and does so again. He must not do this to players who react.
    /// </summary>
    [Theory]
    [InlineData("..oooo..oooo..oooo", "wwwwwwwwwwwwwwwwww", true)]
    [InlineData("..oooo..oooo..oooo", "wwwwwwwwwwwww...ww", false)]
    [InlineData("..oooo..oooo..oooo", "wwwwwwwwwwwwwww.ww", false)]
    [InlineData("..oooo..oooo..oooo", "wwwwwwwwwwwwwwwwll", false)]
    [InlineData("..oooo..oooo..oooo..oooo", "wwwwwwwwwwwww...wwwwwwww", false)]
    // A blow that has hit the player doesn't make the giant forget the earlier ones.
    [InlineData("..oooo..oooo..oo!o..oooo", "wwwwwwwwwwwwwwwwwwwwwwww", true)]
    public void OnlyPlayersWhoNeverReactAreFollowed(string blows, string deeds, bool expected) =>
        Assert.Equal(expected, Play(blows, deeds).Answer.KeepsStrolling);

    /// <summary>
    /// If the player escapes a blow but earns no chance to strike back, the game can explain his
    /// mistake. <c>Slip.None</c> means no explanation.
    /// </summary>
    [Theory]
    [InlineData("....xxxxxxxx..", ".......llll...", Slip.Leapt)]
    [InlineData("....oooooooo..", "..wwwwwwwwww..", Slip.Strolled)]
    [InlineData("....oooooooo..", ".......gggglll", Slip.Wavered)]
    [InlineData("....oooooooo..", "......wwwwgggg", Slip.Wavered)]
    [InlineData("....xxxxxxxx..", ".......gglll..", Slip.Wavered)]
    [InlineData("....xxxxxxxx..", "..gggggggggg..", Slip.Waited)]
    [InlineData("....xxxxxxxx..", "....gggggggg..", Slip.Waited)]
    [InlineData("....xxxxxxxx..", "..ggggg.gggg..", Slip.Waited)]
    [InlineData("....oooooooo..", ".......bbbb...", Slip.Stayed)]
    [InlineData("....oooooooo..", "......bbllll..", Slip.None)]
    [InlineData("....oooooo!o..", ".......bbbb...", Slip.None)]
    [InlineData("....oooo!ooo..", "..wwwwwwwwww..", Slip.None)]
    [InlineData("....oooooooo..", ".......rrrr...", Slip.Stayed)]
    // The player was still walking aside when the blow began, and then moved back. The explanation has
    // to mention the walking, not only the step back.
    [InlineData("....oooooooo..", "..wwwwwbbbb...", Slip.Strolled)]
    [InlineData("....oooooooo..", "......rrr.www.", Slip.Wavered)]
    [InlineData("....oooooooo..", "..p...bbllll..", Slip.Guessed)]
    // Before the blow, the player touches the screen to cut. This doesn't count as an early guard.
    [InlineData("....xxxxxxxx..", "....c..bbbb...", Slip.None)]
    [InlineData("....xxxxxxxx..", ".......bbbb...", Slip.None)]
    // The player's mistake is the guard before the blow. During the blow he guards twice. That is no
    // second mistake, since both times he tries the same defence.
    [InlineData("..........xxxxxxxx..", "...ggggg....gg.gg...", Slip.Guessed)]
    [InlineData("....oooooooo..", "..wwwwwllll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..wwwwwgggg...", Slip.None)]
    [InlineData("....xxxxxx!x..", ".......llll...", Slip.None)]
    [InlineData("....xxxxxxxx..", "..............", Slip.None)]
    // The player leaps aside at the last moment. That is right, so there is no mistake to explain.
    [InlineData("....oooooooo..", "...........lll", Slip.None)]
    // The player sees a long blow, but reacts too late.
    [InlineData("..xxxxxxxxxxxxxx..", "............gggg..", Slip.Late)]
    [InlineData("..oooooooooooooo..", "............llll..", Slip.Late)]
    [InlineData("..oooooooooooooo..", "............wwww..", Slip.Late)]
    [InlineData("..oooooooooooooo..", "............gggg..", Slip.None)]
    [InlineData("..xxxxxxxxxxxxx!..", "............gggg..", Slip.None)]
    [InlineData("..xxxxxxxxxxxxxx..", "............gc....", Slip.None)]
    // After a needless guard or leap, even the right defence wins no opening.
    [InlineData("..........oooooooo..", "...lllll.....wwwww..", Slip.Guessed)]
    [InlineData("..........oooooooo..", ".......gggggg..llll.", Slip.Guessed)]
    // The player leaps twice during the blow. Only a leap before the blow would count as a guess.
    [InlineData("....oooooooo..", "......pllll...", Slip.None)]
    [InlineData("....oooooooo..", ".....l.llll...", Slip.None)]
    [InlineData("....oooooooo..", "......r.llll..", Slip.None)]
    public void AnEscapeThatEarnsNoOpeningIsExplained(string blows, string deeds, Slip expected) => Assert.Equal(expected, Play(blows, deeds).Slip);

    /// <summary>Each guard between two blows used to double the time that the game needs to judge them all, until it froze.</summary>
    [Fact(Timeout = 20_000)]
    public Task PlayersCanGuardAgainAndAgainWhileNobodyStrikes() => Task.Run(static () =>
    {
        var taps = string.Concat(Enumerable.Repeat("gg.", 40));
        var (answer, slip) = Play("oooooo" + new string('.', taps.Length) + "oooooooo..", "......" + taps + "...lllll..");
        Assert.Equal((false, Slip.Guessed), (answer.IsGiven, slip));
    }, TestContext.Current.CancellationToken);

    /// <summary>After its longest time, a blow no longer counts as one, and the player's defence would be judged too early.</summary>
    [Fact]
    public void EveryBlowIsOverInTime() => Assert.All(Blow.All.Values, static blow => Assert.InRange(blow.Lasts, 0, Blow.Longest - 0.3f));

    private static readonly Blow guard = new("needs a guard"), step = new("needs a step aside") { CanBeStopped = false };

    private static (Answer Answer, Slip Slip) Play(string blows, string deeds)
    {
        var (answer, slip, coming) = (new Answer(), Slip.None, (Blow?)null);
        for (var i = 0; i < blows.Length; i++)
        {
            if (deeds[i] == 'r' && deeds[i - 1] != 'r')
                answer.Guess(isAside: false);
            coming = blows[i] switch { '.' => null, 'o' => step, 'x' => guard, 's' => guard with { Raise = 1.2f }, _ => coming };
            for (var frame = 0; frame < 6; frame++)
                slip = answer.Tick(1 / 60f, coming, deeds[i] is 'g' or 'G' or 'c', deeds[i] is 'l' or 'r' or 'G', deeds[i] == 'w', deeds[i] == 'b') is not Slip.None and var made ? made : slip;
            if (deeds[i] == 'c')
                answer.Cut();
            if (deeds[i] == 'p')
                answer.Guess(isAside: true);
            if (blows[i] == '!')
                answer.Lose();
        }
        return (answer, slip);
    }
}
