using TarvFramework;

namespace Content;

internal sealed class Sympathies : SectionContent<FactionSympathySettings>
{
    /// <summary>The watch is on the player's side, but looks away from the highwaymen, and they from it.</summary>
    protected override void Fill(FactionSympathySettings section) => section.data = [new(0, -1000, 1000), new(-1000, 0, 0), new(1000, 0, 0)];
}
