using TarvFramework;

namespace Content;

internal sealed class Sympathies : SectionContent<FactionSympathySettings>
{
    /// <summary>Puts the watchmen on the player's side. The watchmen and the highwaymen ignore each other.</summary>
    protected override void Fill(FactionSympathySettings section) => section.data = [new(0, -1000, 1000), new(-1000, 0, 0), new(1000, 0, 0)];
}
