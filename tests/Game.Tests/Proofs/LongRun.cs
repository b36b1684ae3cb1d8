using System;
using System.Globalization;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// How much the long duels play: DUEL_SHARE=0.25 takes a quarter of all people and fights, DUEL_THREADS=5 so many at a time,
/// and DUEL_STAGE=level2 that stage alone. DUEL_PICTURES=144 shows them so many pictures a second.
/// </summary>
internal static class LongRun
{
    /// <summary>Others work on this machine, too.</summary>
    public static int Threads { get; } = (int)Number("DUEL_THREADS", Math.Max(1, Environment.ProcessorCount * 5 / 8));

    public static float Pictures { get; } = Number("DUEL_PICTURES", 60);

    private static readonly float share = Number("DUEL_SHARE", 1);

    public static int Share(int count) => Math.Max(1, (int)MathF.Round(count * share));

    public static void SkipUnlessWanted(string stage) =>
        Assert.SkipUnless((Environment.GetEnvironmentVariable("DUEL_STAGE") ?? stage) == stage, "Another stage is wanted.");

    private static float Number(string name, float otherwise) =>
        Environment.GetEnvironmentVariable(name) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;
}
