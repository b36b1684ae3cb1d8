using TarvFramework;

namespace Content;

internal sealed class TextDisplays : SectionContent<TextDisplaySettings>
{
    /// <summary>Costs stand one below the other.</summary>
    protected override void Fill(TextDisplaySettings section) => section.useCostDisplay.lineSeparation = true;
}
