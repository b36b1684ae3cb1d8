/*
 * Checks what fallen enemies bring the player: experience, status value rewards and loot, and how
 * these are shared, shown, saved and collected. Gains gather in Tarv.Battle, either through kills
 * or through its Add methods, until CollectGains hands them out; HasGains tells whether some are
 * left. Uncollected loot is read from the data that SaveGame returns, and messages from the
 * focused dialogue or the GUI layer. Tests that need no fight call SetType before they add gains.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class GainsTests
{
    [Fact]
    public void ExperienceIsSplitAndScaledByTheLevelDifference()
    {
        using var fight = new ArenaFight(project => project
            .With<BattleEndSettings>(section => section.splitExp = true)
            .With<StatusValuesSettings>(section => section.data = ArenaFight.StatusValues(experience =>
            {
                experience.useLevelDifference = true;
                // The factor applies to each share after the split. Scaling the whole 10 points
                // first would make 15, and thus 5 for each member.
                experience.expLevelFactor = [new() { levelDifference = 0, factor = 1.5f, rounding = Rounding.Round }];
            })));
        for (var i = 0; i < 2; i++)
            ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        var enemy = fight.Begin()[0];
        enemy.Status[ArenaFight.Experience].InitValue(10);
        ArenaFight.Kill(enemy, by: fight.Player);
        Assert.True(Tarv.Battle.HasGains);
        Tarv.Battle.CollectGains();
        // Each of the three members gets 3 of the 10 points. 3 × 1.5 is 4.5, which is rounded to the even number 4.
        Assert.Equal([4, 4, 4], Tarv.Game.ActiveGroup.GetBattle().Select(member => member.Status[ArenaFight.Experience].GetValue()));
        Assert.False(Tarv.Battle.HasGains);
    }

    [Fact]
    public void ExperienceForAKillIsSharedAndShownAtOnce()
    {
        using var fight = new ArenaFight(project => project
            .With<BattleEndSettings>(section => section.splitExp = true)
            .With<BattleSystemSettings>(section =>
                (section.realTime.gainsCollectImmediately, section.realTime.collectGains) = (true, new() { display = true })));
        for (var i = 0; i < 2; i++)
            ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        // The second enemy keeps the battle running, so the gains must arrive before its end.
        var enemy = fight.Begin(2)[0];
        enemy.Status[ArenaFight.Experience].InitValue(100);
        ArenaFight.Kill(enemy, by: fight.Player);
        fight.World.Step(0.1f);
        // A third of 100 is cut to 33, and the remaining point is lost.
        Assert.Equal([33, 33, 33], Tarv.Game.ActiveGroup.GetBattle().Select(member => member.Status[ArenaFight.Experience].GetValue()));
        Assert.Contains("Hero received 33 Experience!", (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
        Assert.True(Tarv.Battle.IsBattleRunning && !Tarv.Battle.HasGains);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyEnemiesHitByThePlayersSideLeaveLoot(bool isHitByPlayer)
    {
        using var fight = new ArenaFight(project => project.With<GameSettings>(settings =>
            (settings.onlyInBattleArea, settings.statistic.logKilledEnemies) = (false, true)));
        Tarv.Combatants.Get(ArenaFight.Enemy).money = [5];
        var enemy = fight.Begin(2)[0];
        // Without an attacker, nobody on the player's side has hit the enemy, so the kill brings
        // no loot and isn't counted.
        ArenaFight.Kill(enemy, by: isHitByPlayer ? fight.Player : null);
        fight.World.Step(0.1f);
        Assert.Equal(isHitByPlayer, Tarv.Battle.HasGains);
        // The saved data can lack the loot array when there is nothing to collect, hence the empty
        // fallback.
        Assert.Equal(isHitByPlayer ? [5] : [], (Tarv.Battle.SaveGame().GetFileArray("loot") ?? []).Select(loot => loot!.Get("quantity", 0)));
        Assert.Equal(isHitByPlayer ? "1" : "0", TextHelper.ReplaceSpecials("#*killed.total"));
    }

    /// <summary>Several enemies can fall together, and the battle can end before they have finished dying.</summary>
    [Theory]
    [InlineData(BattleSystemType.RealTime, ""), InlineData(BattleSystemType.TurnBased, "blow"), InlineData(BattleSystemType.TurnBased, "escape")]
    public void EveryFallenEnemyLeavesLootOnce(BattleSystemType type, string end)
    {
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section =>
            section.realTime.endImmediately = section.turnBased.endImmediately = true), type);
        Tarv.Combatants.Get(ArenaFight.Enemy).money = [5];
        var enemies = fight.Begin(3);
        enemies[0].Group.Loot.Add(new MoneyShortcut(0, 100));
        // The loop runs over a copy, so a death that changes the list can't disturb it.
        foreach (var enemy in enemies.ToArray())
            ArenaFight.Kill(enemy, by: fight.Player);
        // The enemies are still dying here. Escaping ends the battle before they have finished,
        // while the blow strikes one who has already fallen and must not pay twice.
        if (end == "escape")
            fight.Player.Battle.Escape();
        else if (end == "blow")
            Duel.Cut(fight.Player, enemies[0]).PerformAction();
        fight.World.Pass(0.4f);
        Assert.Null(Tarv.Battle.System);
        // Three enemies leave 5 each, and the 100 of their group is added once: 3 × 5 + 100 = 115.
        Assert.Equal(115, Tarv.Battle.SaveGame().GetFileArray("loot")?.Sum(loot => loot!.Get("quantity", 0)));
    }

    /// <summary>
    /// Packs the steps, run in the given order from the first, into the form that attacks and
    /// deaths use for their animations.
    /// </summary>
    private static BattleAnimation[] Shown(params BaseEventStep[] steps)
    {
        var shown = new TarvBattleEvent();
        shown.SetData(new BattleEvent { startIndex = 0, step = StepOrder.InOrder(steps) });
        return [new() { evt = shown, field = true }];
    }

    /// <summary>
    /// Sums the uncollected quantities. The result is null, not 0, if the saved data has no loot
    /// array.
    /// </summary>
    private static int? Loot => Tarv.Battle.SaveGame().GetFileArray("loot")?.Sum(loot => loot!.Get("quantity", 0));

    /// <summary>An event can end the battle while the player is still striking.</summary>
    [Theory]
    [InlineData(BattleSystemType.RealTime, BattleOutcome.Escape), InlineData(BattleSystemType.TurnBased, BattleOutcome.Victory)]
    public void AnEnemyWhoFallsToTheLastBlowOfADecidedBattleLeavesLoot(BattleSystemType type, BattleOutcome outcome)
    {
        using var fight = new ArenaFight(type: type);
        Tarv.Combatants.Get(ArenaFight.Enemy).money = [5];
        var attack = Tarv.Abilities.Get(0).level[0].active!;
        (attack.animate, attack.animation) = (true, Shown(new WaitStep { time = new(0.2f) }, new CalculateStep()));
        var enemy = fight.Begin(2)[0];
        enemy.Status[ArenaFight.Health].SetValue(10);
        Duel.Cut(fight.Player, enemy).PerformAction();
        // The blow is still in its wait of 0.2 seconds, so its damage is calculated only after the
        // battle has been decided.
        Tarv.Battle.EndBattle(outcome);
        fight.World.Pass(0.6f);
        Assert.Equal((null, true, 5), (Tarv.Battle.System, enemy.Dead, Loot));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEnemyWhoGivesUpInsteadOfDyingLeavesNoLoot(bool endImmediately)
    {
        // The death event first cancels the death and then ends the battle, so the enemy is alive
        // when loot would be given.
        using var fight = new ArenaFight(
            project => project.With<BattleSystemSettings>(section => section.turnBased.endImmediately = endImmediately), BattleSystemType.TurnBased,
            fighter => (fighter.animateDeath, fighter.deathEvent, fighter.money) = (true, Shown(new CancelDeathStep(), new EndBattleStep()), [5]));
        var enemy = fight.Begin()[0];
        ArenaFight.Kill(enemy, by: fight.Player);
        fight.World.Pass(0.6f);
        Assert.Equal((null, false, null), (Tarv.Battle.System, enemy.Dead, Loot));
    }

    [Fact]
    public void AllLootIsShownEvenIfTheItemBoxStacksIt()
    {
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section => section.realTime.gainsUseInventoryAddType = false));
        Tarv.Battle.SetType(BattleSystemType.RealTime);
        Tarv.Battle.AddLoot(new() { type = ItemDropType.Currency, quantity = 10 });
        Tarv.Battle.AddLoot(new() { type = ItemDropType.Currency, quantity = 5 });
        Tarv.Battle.CollectGains(collectExp: false, showGains: true, useItemBox: true, itemBoxID: "chest");
        // The amounts 10 and 5 become one stack in the box, and the message must name their sum.
        Assert.Contains("15", (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
    }

    /// <summary>A quest can ask for items, and its event takes them as soon as the player has won enough.</summary>
    [Fact]
    public void LootThatAnEventTakesAtOnceIsShownInFull()
    {
        using var fight = new ArenaFight(project => project.With<ItemsSettings>(section => section.data = [new("Pelt")]));
        Tarv.Battle.SetType(BattleSystemType.RealTime);
        Tarv.Battle.AddLoot(new() { type = ItemDropType.Item, quantity = 3 });
        fight.Player.Inventory.ContentChanged += static (bag, _, _, _, change) =>
        {
            // Reacting only to additions keeps the removal below from setting off another one.
            if (change > 0)
                bag.Items.Remove(0, 2);
        };
        Tarv.Battle.CollectGains(collectExp: false, showGains: true);
        // Of the 3 pelts won, the handler has taken 2. The message must still name the 3.
        Assert.Equal(1, fight.Player.Inventory.Items.GetCount(0));
        Assert.Contains("3", (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
    }

    /// <summary>The event of a quest begins when the player gets the first thing. It gives more loot, or takes the rest away.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheRestIsCollectedEvenIfAnEventChangesTheGainsMeanwhile(bool clears)
    {
        using var fight = new ArenaFight(project => project.With<ItemsSettings>(section => section.data = [new("Pelt"), new("Claw")]));
        Tarv.Battle.SetType(BattleSystemType.RealTime);
        Tarv.Battle.AddLoot(new() { type = ItemDropType.Item });
        Tarv.Battle.AddLoot(new() { type = ItemDropType.Item, id = 1 });
        var hasBegun = false;
        // Runs in the middle of CollectGains, as soon as the first item reaches the inventory,
        // while the claw is still to come.
        fight.Player.Inventory.ContentChanged += (_, _, _, _, _) =>
        {
            if (clears)
                Tarv.Battle.ClearGains();
            else if (!hasBegun)
                Tarv.Battle.AddLoot(new() { type = ItemDropType.Item });
            // The claw changes the inventory too, and must not add loot a second time.
            hasBegun = true;
        };
        Tarv.Battle.CollectGains();
        // Both items arrive once in either case, because the collection goes on with the loot it
        // began with. Loot added meanwhile isn't handed out but stays for the next collection, so
        // HasGains is true unless the handler clears.
        Assert.Equal((1, 1, !clears), (fight.Player.Inventory.Items.GetCount(0), fight.Player.Inventory.Items.GetCount(1), Tarv.Battle.HasGains));
    }

    [Fact]
    public void MessagesAboutGainsEndWithTheirGame()
    {
        using var fight = new ArenaFight();
        Tarv.BattleEnd.end.Show([(BattleEndTextType.Gains, "A sword!"), (BattleEndTextType.Gains, "A shield!")], -1, autoCloseBlockAccept: false);
        fight.World.Step(0.5f);
        Assert.NotNull(Tarv.GUI.Focus);
        Tarv.Clear();
        // Leaves time for the second message, which was still waiting when the game was cleared
        // and must not appear any more.
        fight.World.Pass(2, frame: 0.1f);
        Assert.Equal((null, false), (Tarv.GUI.Focus, Tarv.GUI.FocusBlocked));
    }

    /// <summary>A question that opens meanwhile keeps the focus, even after the message has closed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAMessageThatThePlayerCanCloseMakesMenusWait(bool closesOnlyAutomatically)
    {
        using var fight = new ArenaFight();
        Tarv.BattleEnd.end.Show([(BattleEndTextType.Gains, "A sword!")], 1, closesOnlyAutomatically);
        fight.World.Pass(0.5f);
        Assert.Equal(!closesOnlyAutomatically, Tarv.GUI.FocusBlocked);
        // Sets the flag to the opposite of what the message left, as another menu could do while
        // the message is open.
        Tarv.GUI.FocusBlocked = closesOnlyAutomatically;
        fight.World.Pass(2);
        // The message has closed after its one second, and must leave the flag as the other menu
        // set it.
        Assert.Equal(closesOnlyAutomatically, Tarv.GUI.FocusBlocked);
    }

    [Fact]
    public void UncollectedGainsAreSavedAndUnknownEntriesAreSkipped()
    {
        using var fight = new ArenaFight();
        var battle = Tarv.Battle;
        battle.SetType(BattleSystemType.RealTime);
        battle.AddLoot(new() { type = ItemDropType.Currency, quantity = 7 });
        battle.AddExperienceReward(ArenaFight.Experience, 30, 1, 1);
        battle.AddNormalStatusValueReward(ArenaFight.MaxHealth, 5);
        var saved = battle.SaveGame();
        var strange = new DataObject();
        strange.Set("_type", "ControlHandler");
        // Appends an entry whose type isn't loot behind the real one. Single below fails if
        // loading keeps it.
        saved.Set("loot", (DataObject[])[saved.GetFileArray("loot")![0]!, strange]);
        // One key isn't a number, and the other is an id beyond the project's status values.
        // Loading must get past both and still keep the real reward.
        saved.GetFile("normalSVGains")!.Set("someday", 3);
        saved.GetFile("normalSVGains")!.Set("99", 3);

        // Emptied first, so that everything found below comes from the saved data.
        battle.ClearGains();
        battle.LoadGame(saved);
        Assert.Equal(7, battle.SaveGame().GetFileArray("loot")!.Single()!.Get("quantity", 0));
        battle.CollectGains(collectLoot: false);
        // The maximum health was 100 before the reward of 5.
        Assert.Equal((30, 105), (fight.Player.Status[ArenaFight.Experience].GetValue(), fight.Player.Status[ArenaFight.MaxHealth].GetValue()));
    }

    /// <summary>If the player doesn't turn the pages, they turn automatically. New levels are shown in a box of their own.</summary>
    [Fact]
    public void GainsAreShownPageByPage()
    {
        using var fight = new ArenaFight(project => project
            .With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI)
            .With<GUIBoxesSettings>(section => section.data = [new("Gains"), new("Levels")])
            .With<BattleEndSettings>(section => (section.end.useLevelUpBox, section.end.levelUpBoxID) = (true, 1)));
        // The mark #> splits a text into pages, so "money" and "rice" are shown one after the
        // other in the same box.
        Tarv.BattleEnd.end.Show([(BattleEndTextType.Gains, "money#>rice"), (BattleEndTextType.LevelUp, "level 2")], 0.5f, autoCloseBlockAccept: true, next: 0);
        var pages = new List<string>();
        for (var i = 0; i < 100; i++)
        {
            fight.World.Step(0.05f);
            // After four steps, or 0.2 seconds, the first page is still open. The new message has
            // to wait until the pages and the level box are done.
            if (i == 3)
                Tarv.BattleEnd.end.Show([(BattleEndTextType.Gains, "more")], 0.5f, autoCloseBlockAccept: true, next: 0);
            // A page stays visible for many steps but is noted only when first seen, so the list
            // holds the order of appearance.
            foreach (var box in Shown())
                if (!pages.Contains(box))
                    pages.Add(box);
        }
        Assert.Equal(["Gains money", "Gains rice", "Levels level 2", "Gains more"], pages);
        Assert.Equal((0, false), (Shown().Count(), Tarv.GUI.FocusBlocked));

        // Yields box name and text for each visible box on the layer, or nothing if the layer has
        // no object.
        static IEnumerable<string> Shown() => Tarv.GUI.GetLayerObject(0)?.Transform.Children.Select(child => child.WorldObject).Where(box => box is { Active: true, Name: "Gains" or "Levels" })
            .Select(box => $"{box.Name} {string.Concat(box.AllInChildren<CanvasText>().Select(text => text.Text.Trim()))}") ?? [];
    }
}
