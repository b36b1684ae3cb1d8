using TarvFramework;

namespace Content;

/// <summary>Opponents only walk where their next blow leads them.</summary>
internal sealed class MoveAIs : SectionContent<MoveAIsSettings>
{
    protected override void Fill(MoveAIsSettings section) => section.data = ById<MoveAIID, MoveAISetting>(new()
    {
        [MoveAIID.Duellist] = new("Duellist")
        {
            compAdd = true,
            huntingSpeed = new(MoveSpeedType.Walk, 0),
            // A blade's length away, where both can reach each other.
            hunting = new() { enabled = true, useStopRange = true, stopRange = new(0.6f, threshold: 0.1f) },
        },
    });
}
