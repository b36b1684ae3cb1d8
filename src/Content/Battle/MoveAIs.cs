using TarvFramework;

namespace Content;

/// <summary>
/// The AIs that make fighters move on their own. In a duel, opponents follow the player, and keep the distance that their next blow needs.
/// </summary>
internal sealed class MoveAIs : SectionContent<MoveAIsSettings>
{
    protected override void Fill(MoveAIsSettings section) => section.data = ById<MoveAIID, MoveAISetting>(new()
    {
        // Stays about a blade's length away from the player, where both fighters can reach each other.
        [MoveAIID.Duellist] = Walker("Duellist", 0.85f),
        // Stays out of reach of the player's sword.
        [MoveAIID.Spearman] = Walker("Spearman", 1.75f),
        [MoveAIID.Giant] = Walker("Giant", 1.3f),
        [MoveAIID.Twinblade] = Walker("Twinblade", 0.9f),
        [MoveAIID.Hunter] = Meadow.Hunter(),
        [MoveAIID.Coward] = Meadow.Coward(),
        [MoveAIID.Cautious] = Meadow.Cautious(),
        [MoveAIID.Patrol] = Meadow.Patrol(),
        [MoveAIID.Follower] = Meadow.Follower(),
        [MoveAIID.Accomplice] = Meadow.Accomplice(),
    });

    private static MoveAISetting Walker(string name, float distance) => new(name)
    {
        // These are names from src/Game/Swordplay/FighterMovement.cs.
        compType = MoveComponentType.Custom, compName = "FighterMovement", compAdd = true,
        compSpeedMethod = "SetSpeed", compPositionMethod = "WalkTo", compStopMethod = "Stop",
        useDetection = true, detection = [new()],
        huntingSpeed = new(MoveSpeedType.Walk, 0),
        hunting = new() { enabled = true, useStopRange = true, stopRange = new(distance, threshold: 0.1f), useActionStopRange = true },
    };
}
