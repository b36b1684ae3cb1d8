using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Game.Tests.Proofs;

/// <summary>The visible signs of an opponent's next action, as far as people can tell them apart.</summary>
internal enum Sign { None, BladeRises, SpearRises, SpearIsDrawnBack, GreatSwordRises, TwoBladesRise, LeapsBack, Locks, LiesOpen }

internal enum Reply { Guard, StepAside }

/// <summary>
/// What a simulated player has learned from the game's own texts. He believes everything, so a
/// misleading or missing hint costs him the duel.
/// </summary>
internal sealed partial class Advice
{
    /// <summary>
    /// For each sign, a pattern that matches the sentences about it, for example about a raised spear. If several
    /// patterns match a sentence, the first one counts.
    /// </summary>
    private static readonly (string Words, Sign Sign)[] signs =
    [
        (@"(leap|jump|spring|step)s? back|\bkicks?\b", Sign.LeapsBack),
        (@"\bhip\b|(swung|swings?|drawn|draws?|pulled|pulls?|taken|takes?|held|goes)\b.*\b(back|low)\b", Sign.SpearIsDrawnBack),
        (@"\btwice\b|two blades|both blades|blades (rise|lift)|small ones|short (ones|blades|swords)", Sign.TwoBladesRise),
        (@"spear.*(rise|raise|lift|high|up\b)|(rise|raise|lift).*spear", Sign.SpearRises),
        (@"(?<!your )sword.*(rise|raise|lift|high|up\b)|(rise|raise|lift).*(?<!your )sword|great sword|over his head", Sign.GreatSwordRises),
        (@"blade.*(rise|raise|lift|up\b)|(rise|raise|lift).*blade", Sign.BladeRises),
    ];

    private static readonly (string Words, Reply Reply)[] replies =
    [
        (@"(step|walk|leap|move|go|flick|dodge)\w* (aside|sideways|past|to the side)", Reply.StepAside),
        (@"\bguard|press and hold", Reply.Guard),
    ];

    private readonly Dictionary<Sign, Reply> told = [];

    /// <summary>Whether the player has read that he should retreat after his cuts.</summary>
    public bool Withdraws { get; private set; }

    /// <summary>Whether the player has read about the great cut.</summary>
    public bool KnowsGreatCut { get; private set; }

    /// <param name="about">The sign of a blow that the text is about at first. When the text names another
    /// sign, the rest of the text is about that one.</param>
    public void Read(string text, Sign about = Sign.BladeRises)
    {
        Withdraws |= text.Contains("be gone");
        KnowsGreatCut |= text.Contains("Falling Leaf");
        foreach (var sentence in text.Replace('\n', ' ').Split('.', ';', '!', '?'))
        {
            // A sentence can have several clauses, for example "No guard stops his sword: step aside when it rises."
            var clauses = BetweenClauses().Split(It().Replace(sentence, Weapon().Match(sentence).Value is { Length: > 0 } weapon ? weapon : "it"));
            foreach (var clause in clauses)
            {
                var sign = Find(signs, clause);
                about = sign != Sign.None ? sign : about;
                var sense = Denial().Replace(clause, "");
                // The simulated player learns only from advice with a single reply. "Guard or step
                // aside" doesn't say which of the two to do.
                if (replies.Where(reply => Regex.IsMatch(sense, reply.Words, RegexOptions.IgnoreCase)).ToArray() is [var (_, reply)])
                    told[about] = reply;
            }
        }
    }

    private static Sign Find((string Words, Sign Sign)[] among, string clause) =>
        among.FirstOrDefault(entry => Regex.IsMatch(clause, entry.Words, RegexOptions.IgnoreCase)).Sign;

    /// <summary>
    /// Returns how the player reacts to a sign. If he has read nothing about this sign, he does what he has read about a similar
    /// one. If he has read nothing about that either, he guards.
    /// </summary>
    public Reply To(Sign sign) =>
        told.TryGetValue(sign, out var reply)
        || sign == Sign.SpearIsDrawnBack && told.TryGetValue(Sign.SpearRises, out reply)
        || sign == Sign.SpearRises && told.TryGetValue(Sign.SpearIsDrawnBack, out reply)
        || told.TryGetValue(Sign.BladeRises, out reply) ? reply : Reply.Guard;

    public override string ToString() => string.Join(", ", told.OrderBy(static entry => entry.Key).Select(static entry => $"{entry.Key}: {entry.Value}"));

    [GeneratedRegex(@"[,:]| and (?=\w+ aside)| but ")]
    private static partial Regex BetweenClauses();

    [GeneratedRegex(@"(?<!your )\b(spear|great sword|sword|blades?)\b")]
    private static partial Regex Weapon();

    [GeneratedRegex(@"\bit\b")]
    private static partial Regex It();

    /// <summary>Matches the words that advise against something, for example in "No guard stops that sword" and "guard too long".</summary>
    [GeneratedRegex(@"\b(no|not|never|nor|none|don't|can't|cannot|won't)\b.*|(behind|under|through|past) (your|a) guard|guard too long", RegexOptions.IgnoreCase)]
    private static partial Regex Denial();
}
