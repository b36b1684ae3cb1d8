using TarvFramework;

namespace Content;

/// <summary>
/// Asks who should receive a thing that the player uses from the journal. If it helps only one person, the question is skipped.
/// </summary>
internal sealed class Recipients : SectionContent<CombatantSelectionsSettings>
{
    protected override void Fill(CombatantSelectionsSettings section) => section.data =
    [
        new("Who")
        {
            guiBoxID = (int)GUIBoxID.Choice, onlyAvailable = true, autoAcceptOne = true,
            message = new() { message = Words.Each("%n――誰に？", "%n: for whom?", "%n给谁？") },
            backButton = new() { type = AddButtonType.Last },
        },
    ];
}
