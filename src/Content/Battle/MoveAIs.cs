using TarvFramework;

namespace Content;

/// <summary>How opponents move on their own. In a duel they follow the player, and keep the distance that their next blow needs.</summary>
internal sealed class MoveAIs : SectionContent<MoveAIsSettings>
{
    protected override void Fill(MoveAIsSettings section) => section.data = ById<MoveAIID, MoveAISetting>(new()
    {
        // Keeps about a blade's length away, where both fighters can reach each other.
        [MoveAIID.Duellist] = Walker("Duellist", 0.8f),
        // Keeps out of a sword's reach.
        [MoveAIID.Spearman] = Walker("Spearman", 1.65f),
        [MoveAIID.Giant] = Walker("Giant", 1.2f),
        [MoveAIID.Twinblade] = Walker("Twinblade", 0.8f),
        [MoveAIID.Hunter] = Meadow.Hunter(),
        [MoveAIID.Coward] = Meadow.Coward(),
        [MoveAIID.Cautious] = Meadow.Cautious(),
        [MoveAIID.Patrol] = Meadow.Patrol(),
        [MoveAIID.Follower] = Meadow.Follower(),
    });

    private static MoveAISetting Walker(string name, float distance) => new(name)
    {
        compAdd = true,
        useDetection = true, detection = [new()],
        huntingSpeed = new(MoveSpeedType.Walk, 0),
        hunting = new() { enabled = true, useStopRange = true, stopRange = new(distance, threshold: 0.1f), useActionStopRange = true },
    };
}
