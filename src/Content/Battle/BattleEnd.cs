using TarvFramework;

namespace Content;

/// <summary>Who practises with the pupils is paid for it.</summary>
internal sealed class BattleEnd : SectionContent<BattleEndSettings>
{
    protected override void Fill(BattleEndSettings section)
    {
        section.end.guiBoxID = (int)GUIBoxID.Information;
        section.gainText = Words.Each("稽古代だ。\n%m%i", "For your trouble:\n%m%i", "这是陪练的酬劳。\n%m%i");
        section.moneyText = Words.Each("%文", "% mon", "%文钱");
        section.itemText = Words.Each("%n　%", "%n  %", "%n　%");
    }
}
