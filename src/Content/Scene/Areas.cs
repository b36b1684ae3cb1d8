/*
 * Names each area in three languages, with an empty description. ById places an entry at the index
 * of its AreaID, so an ID skipped below the highest gets an empty Area.
 */
using TarvFramework;

namespace Content;

/// <summary>The names of the places, for the list of saved journeys.</summary>
internal sealed class Areas : SectionContent<AreasSettings>
{
    protected override void Fill(AreasSettings section) => section.data = ById<AreaID, Area>(new()
    {
        [AreaID.Town] = Place("宿場町", "Post Town", "驿镇"),
        [AreaID.Yard] = Place("稽古場", "Practice Yard", "练武场"),
        [AreaID.Meadow] = Place("北の原", "North Meadow", "北原"),
    });

    private static Area Place(string japanese, string english, string chinese) => new() { languageInfo = Words.Named((japanese, ""), (english, ""), (chinese, "")) };
}
