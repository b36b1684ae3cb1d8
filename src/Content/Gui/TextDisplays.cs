using TarvFramework;

namespace Content;

internal sealed class TextDisplays : SectionContent<TextDisplaySettings>
{
    protected override void Fill(TextDisplaySettings section)
    {
        // Costs stand one below the other.
        section.useCostDisplay.lineSeparation = true;
        // It stands above his head, and says whether he would fall.
        section.targetInfoDisplay.text = PerLanguage.Text("%sv");
        var change = section.targetInfoDisplay.svChangeDisplay;
        change.negativeChange = change.positiveChange = PerLanguage.Text("%n % → %new");
    }
}
