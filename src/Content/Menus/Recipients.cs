using TarvFramework;

namespace Content;

/// <summary>
/// When the player uses a thing in the travel journal, asks whom it should help. The question is
/// skipped if the thing can help only one person.
/// </summary>
internal sealed class Recipients : SectionContent<CombatantSelectionsSettings>
{
    protected override void Fill(CombatantSelectionsSettings section) => section.data =
    [
        new("Who")
        {
            guiBoxID = (int)GUIBoxID.EntryChoice, onlyAvailable = true, autoAcceptOne = true,
            message = new() { message = Words.Each("%n――誰に？", "%n: for whom?", "%n给谁？") },
            backButton = new() { type = AddButtonType.Last },
        },
    ];
}
