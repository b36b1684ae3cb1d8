/*
 * Runs single event steps that act on combatants, battles and statistics, and checks both the
 * changed game state and the way out that a step takes. A test first starts a world or an arena
 * fight, because the steps work on the current game. The combatants passed to Run are those that a
 * step finds under "they", and a run without them shows what a step does when it finds nobody.
 */
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests;

public class BattleStepTests
{
    /// <summary>
    /// Each case starts with a bar of 2, of which 1 is used. Subtracting 3 stops at 0 and pulls the
    /// used part down with it, and setting 0.5 lowers both to 0.5. Setting 3 leaves the used part
    /// at 1, as it is only capped, not scaled. Dividing by 0 changes nothing. Adding 0.5 with
    /// rounding gives 2, since halves go to the even number.
    /// </summary>
    [Theory]
    [InlineData(FormulaOperator.Sub, 3, Rounding.None, 0, 0)]
    [InlineData(FormulaOperator.Set, 0.5f, Rounding.None, 0.5f, 0.5f)]
    [InlineData(FormulaOperator.Set, 3, Rounding.None, 3, 1)]
    [InlineData(FormulaOperator.Divide, 0, Rounding.None, 2, 1)]
    [InlineData(FormulaOperator.Add, 0.5f, Rounding.Round, 2, 1)]
    public void TheUsedPartOfAnActionBarNeverExceedsTheBar(FormulaOperator op, float value, Rounding rounding, float left, float used)
    {
        using var world = new Fighters().Start();
        var hero = Make();
        (hero.Battle.ActionBar, hero.Battle.UsedActionBar) = (2, 1);
        Run(new ChangeActionBarStep { user = The("they"), op = op, value = new(value), rounding = rounding }, [hero]);
        Assert.Equal((left, used), (hero.Battle.ActionBar, hero.Battle.UsedActionBar));
    }

    [Theory]
    [InlineData(Needed.One, false, Success)]
    [InlineData(Needed.All, false, Failed)]
    [InlineData(Needed.All, true, Success)]
    public void TurnValuesAreCheckedIndividuallyOrOnAverage(Needed needed, bool useAverage, int way)
    {
        using var world = new Fighters().Start();
        var group = Tarv.Game.ActiveGroup;
        var both = new[] { Make(group), Make(group) }.ToList();
        // The selected data below holds world objects, so each combatant needs one by which the
        // step can find it.
        foreach (var one in both)
            one.SpawnedObject = World.Current.Add();
        (both[0].Battle.TurnValue, both[1].Battle.TurnValue) = (1, 4);
        // The turn values are 1 and 4, and the range is 2 to 4 with both ends included. One
        // combatant passes, so Needed.One succeeds and Needed.All fails. The average of 2.5
        // passes.
        var ask = new CheckTurnValueStep
        {
            checkObject = The("they"), needed = needed, useAverage = useAverage, onlyBattle = false,
            check = VariableValueCheck.RangeInclusive, turn = new(2), turn2 = new(4),
        };
        Assert.Equal(way, Run(ask, new MoveEvent { SelectedData = new("they", both.ConvertAll(static one => one.SpawnedObject!)) }));
        // With nobody to check, the step fails, whatever is needed.
        Assert.Equal(Failed, Run(ask));
    }

    [Fact]
    public void SympathyChangesInBothDirectionsAndCombatantsChangeFactions()
    {
        using var world = new Fighters { More = project => project.With<FactionsSettings>(section => section.data = [new("A"), new("B"), new("C")]) }.Start();
        var (hero, other) = (Make(new Group(0)), Make(new Group(1)));
        // The two combatants belong to factions 0 and 1, so both of these change towards faction
        // 2, and faction 2 towards them. The value between 0 and 1 must stay untouched.
        Run(new ChangeFactionSympathyStep { useActor = true, usedObject = The("they"), factionID2 = 2, op = SimpleOperator.Set, value = new(-10) }, [hero, other]);
        Assert.Equal([-10f, -10, -10], new[] { (0, 2), (2, 0), (1, 2) }.Select(pair => Tarv.Game.Faction.GetSympathy(pair.Item1, pair.Item2)));
        Assert.Equal(-1000, Tarv.Game.Faction.GetSympathy(0, 1));
        var ask = new CheckFactionSympathyStep { useActor = true, usedObject = The("they"), factionID2 = 2, check = VariableValueCheck.IsLess };
        Assert.Equal((Success, Failed), (Run(ask, [hero]), Run(ask)));
        Run(new ChangeFactionStep { usedObject = The("they"), factionID = 2 }, [hero]);
        // The hero has joined faction 2, so the step now compares that faction with itself and the
        // earlier answer no longer holds.
        Assert.Equal(Failed, Run(ask, [hero]));
    }

    [Fact]
    public void AGroupGetsABehaviourOnceAndTheLastSlotCanBeBlocked()
    {
        using var world = new Fighters
        {
            Inventory = section => section.type = CombatantScope.Group,
            More = project => project.With<AIBehavioursSettings>(section => section.data = [new("Courage") { useQuantity = true }]),
        }.Start();
        var group = Tarv.Game.ActiveGroup;
        var (hero, friend) = (Make(group), Make(group));
        // Both members share the group's inventory, so the behaviour is added once and not once
        // for each of them. The quantity 2.9 is cut to 2.
        Run(new AddAIBehaviourStep { usedObject = The("they"), quantityValue = new(2.9f) }, [hero, friend]);
        Assert.Equal(2, hero.Inventory.AICollection.GetAIBehaviourQuantity(0));
        Run(new AddAIBehaviourSlot { usedObject = The("they"), aiBehaviourSlot = [new() { fromCollection = true }, new() { unequip = true }] }, [hero]);
        // Index -1 means the last slot. The friend was given no slots, and the step has to cope
        // with that too.
        Run(new BlockAIBehaviourSlot { usedObject = The("they"), block = true, slotIndex = new(-1) }, [hero, friend]);
        Assert.Equal([(true, false), (false, true)], hero.AI.AIBehaviourSlot.Select(slot => (slot.Equipped, slot.Blocked)));
        Run(new RemoveAIBehaviourSlot { usedObject = The("they"), allSlots = true, collect = true }, [hero]);
        // Removing with collect returns the equipped behaviour, so the collection holds 2 again.
        Assert.Equal((0, 2), (hero.AI.AIBehaviourSlot.Length, hero.Inventory.AICollection.GetAIBehaviourQuantity(0)));
    }

    [Fact]
    public void ACombatantCanJoinARunningBattleAndLeaveIt()
    {
        using var fight = new ArenaFight();
        fight.Begin(2);
        var join = new JoinBattleStep { usedObject = The("they"), markTemporary = true };
        // Nobody is selected, so the group must keep its single member.
        Run(join);
        Assert.Equal(1, Tarv.Game.ActiveGroup.Size);
        Run(join, [fight.Player]);
        var friend = Tarv.Game.ActiveGroup.MemberAt(1)!;
        Assert.Equal((true, true), (friend.IsTemporary, friend.Battle.InBattle));
        Run(new LeaveBattleStep { usedObject = The("they"), removeFromGroup = true }, [friend]);
        // Only the friend leaves. The battle itself goes on.
        Assert.Equal((1, false, true), (Tarv.Game.ActiveGroup.Size, friend.Battle.InBattle, Tarv.Battle.InBattle));
    }

    [Fact]
    public void ADeathCanBeCancelledWhileItIsShown()
    {
        using var fight = new ArenaFight();
        fight.Begin();
        var death = new DeathAction(fight.Player);
        fight.Player.Dead = true;
        // The death action is what the event is started with, and through it the step reaches both
        // the cancel mark and the combatant, who is no longer dead.
        new BattleEvent { startIndex = 0, step = [new CancelDeathStep()] }.StartEvent(death, null);
        Assert.Equal((true, false), (death.cancelDeath, fight.Player.Dead));
    }

    [Fact]
    public void CustomStatisticsCanBeCheckedStoredAndCleared()
    {
        using var world = new Fighters().Start();
        Tarv.Statistic.logCustom = true;
        var selection = new StatisticSelection { type = StatisticType.Custom, customIndex = new(5) };
        var ask = new CheckStatisticStep { selection = selection, check = ValueCheck.IsGreater, value = new(6) };
        var count = new CustomStatisticStep { index = new(5), add = new(4) };
        // Each run adds 4, and the check asks for more than 6: 4 fails and 8 succeeds.
        Run(count);
        Assert.Equal(Failed, Run(ask));
        Run(count);
        Assert.Equal(Success, Run(ask));
        Run(new StatisticToVariableStep { selection = selection, key = new("count") });
        Run(new ClearStatisticStep { all = false, selection = selection });
        // The variable received its own copy before the statistic was cleared, so it still holds 8
        // while the check fails again.
        Assert.Equal((8, Failed), (Tarv.Game.Variables.GetFloat("count"), Run(ask)));
    }
}
