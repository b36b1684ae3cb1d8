using TarvFramework;

namespace Content;

/// <summary>What the player gains by winning a fight, and how the gains are shown.</summary>
internal sealed class BattleEnd : SectionContent<BattleEndSettings>
{
    protected override void Fill(BattleEndSettings section)
    {
        // Members of the player's group get experience even if they have fallen.
        section.deadExp = true;
        section.end.guiBoxID = (int)GUIBoxID.Gains;
        section.gainText = Words.Each("手に入れたもの――\n%m%i\n%e", "You gain:\n%m%i\n%e", "所得：\n%m%i\n%e");
        section.moneyText = Words.Each("%文", "% mon", "%文钱");
        section.experienceText = Words.Each("%cn　修練　%", "%cn: % experience", "%cn　历练　%");
        section.itemText = Words.Each("%n　%", "%n  %", "%n　%");
    }
}
