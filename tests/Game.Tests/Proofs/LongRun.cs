using System;
using System.Globalization;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Settings of the long duel tests, from environment variables. DUEL_SHARE=0.25 plays only a quarter of the fights, DUEL_THREADS=5 plays
/// five at the same time, DUEL_STAGE=level2 plays only that duel, and DUEL_PICTURES=144 simulates 144 frames per second.
/// </summary>
internal static class LongRun
{
    /// <summary>How many fights are played at the same time. By default, some processors stay free for other programs.</summary>
    public static int Threads { get; } = (int)Number("DUEL_THREADS", Math.Max(1, Environment.ProcessorCount * 5 / 8));

    public static float Pictures { get; } = Number("DUEL_PICTURES", 60);

    private static readonly float share = Number("DUEL_SHARE", 1);

    public static int Share(int count) => Math.Max(1, (int)MathF.Round(count * share));

    public static void SkipUnlessWanted(string stage) =>
        Assert.SkipUnless((Environment.GetEnvironmentVariable("DUEL_STAGE") ?? stage) == stage, "DUEL_STAGE names another duel.");

    private static float Number(string name, float otherwise) =>
        Environment.GetEnvironmentVariable(name) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;
}
