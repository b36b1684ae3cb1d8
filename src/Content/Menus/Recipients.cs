using TarvFramework;

namespace Content;

/// <summary>Who gets what the player uses out of the book. Where it helps only one, nobody asks.</summary>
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
