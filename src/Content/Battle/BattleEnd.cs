using TarvFramework;

namespace Content;

/// <summary>Who practises with the pupils is paid for it.</summary>
internal sealed class BattleEnd : SectionContent<BattleEndSettings>
{
    protected override void Fill(BattleEndSettings section)
    {
        section.end.guiBoxID = (int)GUIBoxID.Information;
        section.gainText = Words.Each("稽古代だ。\n%m%i\n%e", "For your trouble:\n%m%i\n%e", "这是陪练的酬劳。\n%m%i\n%e");
        section.moneyText = Words.Each("%文", "% mon", "%文钱");
        section.experienceText = Words.Each("修練　%", "% experience", "历练　%");
        section.itemText = Words.Each("%n　%", "%n  %", "%n　%");
    }
}
