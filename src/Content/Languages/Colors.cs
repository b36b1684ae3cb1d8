using Halden;
using TarvFramework;

namespace Content;

internal sealed class Colors : SectionContent<ColorsSettings>
{
    /// <summary>Adds the game's colours after the two default ones, which texts without their own colours use.</summary>
    protected override void Fill(ColorsSettings section) => section.data =
    [
        .. section.data,
        new("Ink", Color.FromHex("#1C1A1F")),
        new("Paper", Color.FromHex("#E9DFC6")),
        new("Vermilion", Color.FromHex("#C8402B")),
        new("Straw", Color.FromHex("#DDBB72")),
        new("Dusk", Color.FromHex("#1C1A1F96")),
        new("Clear", Color.Clear),
        new("Ash", Color.FromHex("#625A4F")),
        // The ordinary paper is too dark for text on vermilion, and vermilion for text on ink.
        new("White", Color.FromHex("#FFFAF0")),
        new("Ember", Color.FromHex("#DC5A42")),
    ];
}
