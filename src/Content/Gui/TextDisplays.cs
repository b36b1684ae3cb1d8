using TarvFramework;

namespace Content;

internal sealed class TextDisplays : SectionContent<TextDisplaySettings>
{
    protected override void Fill(TextDisplaySettings section)
    {
        // Shows costs one below the other.
        section.useCostDisplay.lineSeparation = true;
        // Above a target's head, shows how the selected action would change the target's health.
        section.targetInfoDisplay.text = PerLanguage.Text("%sv");
        var change = section.targetInfoDisplay.svChangeDisplay;
        change.negativeChange = change.positiveChange = PerLanguage.Text("%n % → %new");
    }
}
