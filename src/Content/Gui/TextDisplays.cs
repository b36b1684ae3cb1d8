using TarvFramework;

namespace Content;

internal sealed class TextDisplays : SectionContent<TextDisplaySettings>
{
    protected override void Fill(TextDisplaySettings section)
    {
        // Shows costs one below the other.
        section.useCostDisplay.lineSeparation = true;
        // Shown above the head of a target: whether it would survive.
        section.targetInfoDisplay.text = PerLanguage.Text("%sv");
        var change = section.targetInfoDisplay.svChangeDisplay;
        change.negativeChange = change.positiveChange = PerLanguage.Text("%n % → %new");
    }
}
