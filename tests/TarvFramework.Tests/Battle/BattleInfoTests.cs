/*
 * Shows actions in a combatant's info box and checks that nothing appears before the battle
 * begins, and that a second action replaces the text in the box that is already open.
 */
using Xunit;

namespace TarvFramework.Tests;

public class BattleInfoTests
{
    private static string? TextOf(GUIBox? box) => (box?.Content as DialogueContent)?.Text;

    [Fact]
    public void ACombatantsInfoBoxShowsItsLatestAction()
    {
        using var fight = new ArenaFight(project => project.With<BattleTextsSettings>(section => (section.infoAtCom, section.infoTime) = (true, 1)));
        var info = new BattleInfo { text = ["%u uses %"] };
        info.Show(fight.Player, "a cut");
        Assert.Null(TextOf(fight.Player.BattleInfo));
        fight.Begin();
        info.Show(fight.Player, "a cut");
        var box = fight.Player.BattleInfo;
        // The second text comes after 0.8 s, and at 1.5 s the box must still show it.
        for (var i = 0; i < 15; i++)
        {
            fight.World.Step(0.1f);
            if (i == 7)
                info.Show(fight.Player, "100% of it");
        }
        Assert.Equal(("Hero uses 100% of it", box), (TextOf(fight.Player.BattleInfo), fight.Player.BattleInfo));
        fight.World.Pass(2, frame: 0.1f);
        Assert.True(box!.IsClosed);
    }
}
