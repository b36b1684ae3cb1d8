using TarvFramework;

namespace Content;

internal sealed class TextDisplays : SectionContent<TextDisplaySettings>
{
    protected override void Fill(TextDisplaySettings section)
    {
        // Shows costs one below the other.
        section.useCostDisplay.lineSeparation = true;
        // Shows above a target's head how its life would change.
        section.targetInfoDisplay.text = PerLanguage.Text("%sv");
        var change = section.targetInfoDisplay.svChangeDisplay;
        change.negativeChange = change.positiveChange = PerLanguage.Text("%n % → %new");
    }
}
