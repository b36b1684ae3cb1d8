/*
 * Checks how battle actions are paid for, take effect, wait, get interrupted and are cleaned up.
 * Each test builds a `Duel` between a hero and a foe, with callbacks that adjust the cut, the
 * fighters or the project. An action then either goes through its user's action list with `Give`,
 * which involves the queue and timing, or is applied on the spot with `Calculate`. Battle time is
 * moved on by hand with `Step` or `Tick`, so assertions in between see half-finished actions.
 * Settings, abilities and the queue are reached through static members of `Tarv` and `Duel`, so a
 * test creates its `Duel` before it changes them.
 */
using System.Collections.Generic;
using System.Linq;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class ActionTests
{
    /// <summary>
    /// The expected values in the tests follow from 100 health at the start and 10 damage per
    /// unmodified cut, so changing either number shifts them throughout the class.
    /// </summary>
    private static int HealthOf(Combatant combatant) => combatant.Status[Duel.Health].GetValue();

    /// <summary>
    /// The action starts within this call if nothing holds it up. A cut without animation or cast
    /// time has therefore already hit when the call returns.
    /// </summary>
    private static void Give(Combatant user, BaseAction action) => user.Actions.Add(action);

    [Fact]
    public void ACutTakesHealthAtOnceAndLeavesItsUserFree()
    {
        using var duel = new Duel();
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        Assert.Equal(90, HealthOf(duel.Foe));
        Assert.Equal(CombatantActionState.Available, duel.Hero.Actions.ActionState);
        Assert.Equal([duel.Foe], duel.Hero.Battle.LastTargets);
        Assert.False(Duel.Queue.Has() || Duel.Queue.HasActive());
    }

    [Fact]
    public void ASecondCutWaitsForTheFirstToEndItsEvent()
    {
        using var duel = new Duel();
        Duel.Animate(0.5f);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        Assert.Equal((100, CombatantActionState.InAction), (HealthOf(duel.Foe), duel.Hero.Actions.ActionState));
        // This outlasts the event of 0.5 s. The first cut has hit by then and the second has only
        // begun, so the health is 90 and not yet 80.
        duel.Step(0.6f);
        Assert.Equal(90, HealthOf(duel.Foe));
        duel.Step(0.6f);
        Assert.Equal(80, HealthOf(duel.Foe));
        Assert.Equal(CombatantActionState.Available, duel.Hero.Actions.ActionState);
    }

    /// <summary>
    /// The cut costs its user 3 of 100 health. <paramref name="left"/> is the user's health just after the cut has begun.
    /// </summary>
    [Theory]
    [InlineData(UseCostAutoConsumeType.Always, 97), InlineData(UseCostAutoConsumeType.WithoutTargets, 100), InlineData(UseCostAutoConsumeType.No, 100)]
    public void ACutIsPaidForWhenItBeginsOrWhenItHits(UseCostAutoConsumeType when, int left)
    {
        // The hero's final health must show nothing but his own cost, so a blow by the foe during
        // the step would spoil the result. That is why the fighters' AI starts blocked.
        using var duel = new Duel(cut =>
        {
            cut.level[0].active!.autoConsumeType = when;
            cut.level[0].active!.useCost.consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 3 }];
        }, fighters: static fighter => fighter.aiStartBlocked = true);
        Duel.Animate(0.5f);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        Assert.Equal(left, HealthOf(duel.Hero));
        duel.Step(0.6f);
        // Whenever the cost was taken, it must have been taken exactly once by now: 100 - 3 = 97.
        // Paying both at the beginning and at the hit would leave 94.
        Assert.Equal((97, 90), (HealthOf(duel.Hero), HealthOf(duel.Foe)));
    }

    /// <summary>
    /// The base damage is 10. In the second case, 10 * 1.5 * 0.5 = 7.5 loses its fraction and
    /// becomes 7, where rounding would give 8. In the third case, defending halves 10 to 5.
    /// </summary>
    [Theory]
    [InlineData(1, 1, false, 10)]
    [InlineData(1.5f, 0.5f, false, 7)]
    [InlineData(1, 1, true, 5)]
    public void DamageIsCutOffAfterAllFactors(float efficiency, float zone, bool defends, int taken)
    {
        using var duel = new Duel(cut => cut.level[0].active!.targetChange.consume[0].efficiency = efficiency);
        duel.Foe.Battle.Defending = defends;
        var cut = Duel.Cut(duel.Hero, duel.Foe);
        // `zone` is passed as a factor for the damage. Without animation the change is applied
        // within the call, so no step is needed before the assertion.
        cut.Calculate([duel.Foe], zone, animate: false);
        Assert.Equal((100 - taken, 1), (HealthOf(duel.Foe), cut.results!.hit));
    }

    /// <summary>At a defend rate of 53 %, exactly 53 of 100 damage must get through, although no float is exactly 0.53.</summary>
    [Fact]
    public void DefendingCausesNoRoundingError()
    {
        // With 100 damage, the percentage equals the health lost. A product slightly below 53
        // would be cut off to 52 and leave 48 health instead of 47.
        using var duel = new Duel(static cut => cut.level[0].active!.targetChange.consume[0].value = 100);
        Tarv.BattleSettings.defendRate = new(53);
        duel.Foe.Battle.Defending = true;
        Duel.Cut(duel.Hero, duel.Foe).Calculate([duel.Foe], 1, animate: false);
        Assert.Equal(47, HealthOf(duel.Foe));
    }

    /// <summary>Healing isn't an attack, even if it has no effect. A blow is one, even if it takes no health.</summary>
    [Theory]
    [InlineData(SimpleOperator.Add, 10, false), InlineData(SimpleOperator.Sub, -10, false), InlineData(SimpleOperator.Set, 200, false)]
    [InlineData(SimpleOperator.Add, 0, true), InlineData(SimpleOperator.Sub, 0, true), InlineData(SimpleOperator.Set, 100, true), InlineData(SimpleOperator.Sub, 1, true)]
    public void HealingACombatantAtFullHealthIsNoAttack(SimpleOperator simpleOperator, int value, bool isAttack)
    {
        // A fighter of this type turns aggressive when it is damaged, so `IsAggressive` reveals
        // whether the change was treated as an attack.
        using var duel = new Duel(fighters: static fighter => (fighter.aggressionType, fighter.aiStartBlocked) = (AggressionType.OnDamage, true));
        // The foe still has all of its 100 health. The direction of the change matters, not the
        // operator: subtracting -10 or setting 200 is healing, while setting 100 changes nothing
        // and counts as a blow.
        new ValueChange { statusID = Duel.Health, simpleOperator = simpleOperator, value = value }.ChangeValue(duel.Hero, duel.Foe);
        Assert.Equal((isAttack, isAttack ? 1 : 0), (duel.Foe.IsAggressive, duel.Foe.Battle.GetAttackedBy().Count));
    }

    [Fact]
    public void ABlockedChangeCountsAsBlockAndNotAsHit()
    {
        // Both settings are needed: the chance of 100 makes the block certain, and the change must
        // be marked as blockable for it to apply.
        using var duel = new Duel(
            cut => cut.level[0].active!.targetChange.consume[0].blockable = true, fighter => fighter.blockChance = new(100));
        var cut = Duel.Cut(duel.Hero, duel.Foe);
        cut.Calculate([duel.Foe], 1, animate: false);
        // A blocked change raises only the block counter. The overall result is derived from these
        // counters, so a hit counted here as well could distort it.
        Assert.Equal((100, 0, 1), (HealthOf(duel.Foe), cut.results!.hit, cut.results.block));
        Assert.Equal(BattleActionResult.Block, cut.results.GetResult());
    }

    [Fact]
    public void CostsArePaidOnceForAllHitsOfAnAction()
    {
        using var duel = new Duel(cut => cut.level[0].active!.useCost.consume =
            [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 3 }]);
        var cut = Duel.Cut(duel.Hero, duel.Foe);
        cut.Calculate([duel.Foe], 1, animate: false);
        // The second hit must come from the same action object, because the test is about one
        // action that pays once: the hero loses 3 and not 6, while the foe loses 10 twice.
        cut.Calculate([duel.Foe], 1, animate: false);
        Assert.Equal((97, 80), (HealthOf(duel.Hero), HealthOf(duel.Foe)));
    }

    [Fact]
    public void ACastTakesEffectInTheFrameInWhichItsTimeIsUp()
    {
        using var duel = new Duel(Slow);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        // Ticking the hero's actions directly gives exact control over the cast time. 1.5 and 0.5
        // add up to exactly 2 as floats, so the cast ends precisely with the second tick.
        duel.Hero.Actions.Tick(1.5f);
        Assert.Equal((100, true, 1.5f), (HealthOf(duel.Foe), duel.Hero.Actions.IsCastingAbility, duel.Hero.Actions.GetCastTime()));
        Assert.True(duel.Hero.Status.StopMovement);
        // The time is now up, and the hit must land within this very tick. The same tick must also
        // let the hero move again and take the cast out of the queue.
        duel.Hero.Actions.Tick(0.5f);
        Assert.Equal((90, false), (HealthOf(duel.Foe), duel.Hero.Status.StopMovement));
        Assert.False(Duel.Queue.HasCasting());
    }

    /// <summary>
    /// Turns the cut into a cast of 2 seconds. All fighters in a duel use the same ability, so this
    /// affects the foe's cuts as well as the hero's.
    /// </summary>
    private static void Slow(Ability cut)
    {
        var active = cut.level[0].active!;
        (active.useCastTime, active.castTimeValue, active.cancelable) = (true, new(2), true);
        // An interruption takes two settings: the cast must be cancelable, and the ability that
        // hits the caster must cancel casts. The shared cut gets both, so it can play either role.
        active.targetChange.cancelCasts = true;
    }

    [Fact]
    public void AHitInterruptsACastForGood()
    {
        using var duel = new Duel(Slow);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        duel.Hero.Actions.Tick(1);
        // Calling `Calculate` skips the foe's own cast time, so the hit lands while the hero has
        // cast for only 1 of 2 seconds.
        Duel.Cut(duel.Foe, duel.Hero).Calculate([duel.Hero], 1, animate: false);
        // Together with the first tick this makes 3 seconds. A cast that had merely been paused or
        // delayed would have hit the foe by now.
        duel.Hero.Actions.Tick(2);
        Assert.Equal((100, 90), (HealthOf(duel.Foe), HealthOf(duel.Hero)));
        Assert.False(duel.Hero.Status.StopMovement || Duel.Queue.HasCasting());
        Assert.Equal(CombatantActionState.Available, duel.Hero.Actions.ActionState);
    }

    /// <summary>
    /// When the target has fled, a cast hits another target in the battle, and a blow misses. Bystanders outside the battle aren't hit.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ACombatantWhoHasFledIsNoLongerHit(bool casts)
    {
        using var duel = new Duel(casts ? Slow : null, fighter => fighter.attackLastTarget = fighter.aiNearestTarget = true);
        duel.Hero.Battle.LastTargets = [duel.Foe];
        if (!casts)
            Duel.Animate(1);
        // Both belong to the foe's group, but only `other` joins the battle. If a new target were
        // picked from the group without regard to the battle, it could be the bystander.
        var (other, bystander) = (duel.Enter(1, duel.Foe.Group, new(0, 0, 3)), duel.Enter(1, duel.Foe.Group, new(0, 0, 1)));
        Tarv.Game.Combatants.Add(bystander, isJoiningBattle: false);
        Tarv.Battle.Join(other);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        // Neither the cast of 2 s nor the blow of 1 s is finished after this step, so the foe
        // escapes in the middle of the action. The step of 3 s below outlasts both.
        duel.Step(0.5f);
        duel.Foe.Battle.Escape();
        duel.Step(3);
        Assert.Equal((100, casts ? 90 : 100, 100), (HealthOf(duel.Foe), HealthOf(other), HealthOf(bystander)));
    }

    [Fact]
    public void ACombatantWhoHasFledHitsNobodyAndIsNoLongerATarget()
    {
        using var duel = new Duel(fighters: fighter => fighter.aiStartBlocked = true);
        Duel.Animate(1);
        // Another enemy keeps the foe's side in the battle after the escape. The battle goes on,
        // and the blow can't fail just because everything has ended.
        Tarv.Battle.Join(duel.Enter(1, duel.Foe.Group, new(0, 0, 3)));
        duel.Hero.AI.RealTimeCounterTarget = duel.Foe;
        Give(duel.Foe, Duel.Cut(duel.Foe, duel.Hero));
        duel.Step(0.5f);
        duel.Foe.Battle.Escape();
        Assert.Null(duel.Hero.AI.RealTimeCounterTarget);
        // The blow has now had 1.1 s, more than its event of 1 s. It would have hit the hero if
        // the escape hadn't cancelled its effect.
        duel.Step(0.6f);
        Assert.Equal(100, HealthOf(duel.Hero));
    }

    /// <summary>
    /// After choosing the hero as the target, the attacker joins the hero's side. A cast then hits one of the attacker's old
    /// friends instead. A blow that has already begun misses.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnAttackerWhoIsWonOverHitsNoNewFriends(bool casts)
    {
        using var duel = new Duel(casts ? Slow : null, fighters: fighter => fighter.aiStartBlocked = true);
        if (!casts)
            Duel.Animate(1);
        var other = duel.Enter(1, duel.Foe.Group, new(0, 0, 3));
        Tarv.Battle.Join(other);
        Give(duel.Foe, Duel.Cut(duel.Foe, duel.Hero));
        duel.Step(0.5f);
        // The change of sides comes after 0.5 s, when the target has been chosen but neither the
        // cast of 2 s nor the blow of 1 s has hit.
        duel.Hero.Group.Join(duel.Foe);
        duel.Step(3);
        Assert.Equal((100, casts ? 90 : 100), (HealthOf(duel.Hero), HealthOf(other)));
    }

    /// <summary>
    /// The spell still hurts the enemy whom it turns into a friend. A blow that a companion has already begun no longer hurts him.
    /// </summary>
    [Theory]
    [InlineData("wins over"), InlineData("wins over in a called event"), InlineData("makes peace")]
    public void ASpellThatWinsOverItsTargetStillTakesEffect(string how)
    {
        // This event finds the foe by its object name and makes it join the active group. It has
        // to exist before the duel, because the project's global events are filled with its data.
        var calledEvent = new GameEvent { actor = [new() { isFindObject = true, findObject = new() { name = "Foe" } }] }.With(new JoinActiveGroupStep { actor = true });
        using var duel = new Duel(fighters: static fighter => fighter.aiStartBlocked = true, project: project =>
            project.With<GlobalEventsSettings>(section => section.data = [new("Charm") { eventAsset = calledEvent.ToAsset() }]));
        var friend = duel.Enter(0, duel.Hero.Group, new(0, 0, 1));
        Tarv.Battle.Join([friend, duel.Enter(1, duel.Foe.Group, new(0, 0, 3))]);
        Duel.Animate(0.5f);
        // The friend's blow must begin before the animation is replaced below. Both users share
        // ability 0, so a later start would give the friend the charm's event too.
        Give(friend, Duel.Cut(friend, duel.Foe));
        BaseEventStep join = how switch
        {
            "makes peace" => new ChangeFactionSympathyStep { factionID2 = 1, value = new(5), op = SimpleOperator.Set },
            "wins over" => new JoinActiveGroupStep { actor = true, usedObject = new(1) },
            _ => new CallGlobalEventStep(),
        };
        var charm = new TarvBattleEvent();
        // The join comes before the wait, so the target changes sides while the spell's event is
        // still running. The spell must hit despite that.
        charm.SetData(new BattleEvent { calcNeeded = true }.With(join, new WaitStep { time = new(0.1f) }).GetData().GetDataFile("event", false));
        Tarv.Abilities.Get(0).level[0].active!.animation = [new() { evt = charm }];
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        duel.Step(1);
        // A health of 90 means exactly one hit, the spell's own. 80 would mean that the friend's
        // blow had still hurt the new ally, and 100 that the spell had lost its effect.
        Assert.Equal((false, 90), (duel.Foe.IsEnemy(duel.Hero), HealthOf(duel.Foe)));
    }

    /// <summary>In real time each action counts as a turn, even if it was chosen by a key or click.</summary>
    [Fact]
    public void AnAbilityThatRestsForATurnIsReadyAfterTheNextAction()
    {
        // The blow is appended to the existing abilities, so its ID is 1 and the cut keeps ID 0.
        // `Learn` and `GetUseable` below rely on this.
        using var duel = new Duel(project: project => project.With<AbilitiesSettings>(section => section.data =
            [.. section.data, new("Blow") { level = [new() { active = new() { reuseType = EndAfter.Turn, reuseAfter = new(1) } }] }]),
            fighters: fighter => fighter.aiStartBlocked = true);
        duel.Hero.Abilities.Learn(1, 1);
        var blow = duel.Hero.Abilities.GetUseable(1)!;
        Assert.True(blow.AutoUse(duel.Hero));
        duel.Step(0.1f);
        // The blow's own use must not count as the turn of rest, or it would be ready again
        // immediately.
        Assert.False(blow.CanUse(duel.Hero, true, true));
        // Each cut needs a step of its own, so that it is carried out and counted as a turn before
        // the next one is chosen.
        for (var i = 0; i < 3; i++)
        {
            duel.Hero.Abilities.GetCurrentBaseAttack()!.AutoUse(duel.Hero);
            duel.Step(0.1f);
        }
        Assert.True(blow.CanUse(duel.Hero, true, true));
    }

    /// <summary>
    /// If somebody cast a counter attack after fleeing or changing sides, the cast would never end. The battle would wait for it forever.
    /// </summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void CombatantsWhoFledOrChangedSidesDoNotCounterAttack(bool flees, bool isWonOver)
    {
        using var duel = new Duel(
            cut =>
            {
                // The counter attack uses the same ability, so it becomes a cast as well. It then
                // stays in the queue for 2 s, where `HasCasting` can detect it.
                Slow(cut);
                cut.level[0].active!.counterable = true;
            },
            fighter => (fighter.counterChance, fighter.aiStartBlocked) = (new(100), true),
            project => project.With<BattleSystemSettings>(section => section.turnBased.mode = TurnBasedMode.Active), BattleSystemType.TurnBased);
        // With a second enemy, the battle continues when the foe flees or changes sides. The
        // missing counter attack then isn't just a result of the battle's end.
        Tarv.Battle.Join(duel.Enter(1, duel.Foe.Group, new(0, 0, 3)));
        var cut = Duel.Cut(duel.Hero, duel.Foe);
        // The cut doesn't go through the hero's action list here, so the test registers it as
        // active and ends its event itself.
        Duel.Queue.AddActive(cut);
        cut.Calculate([duel.Foe], 1, animate: false);
        if (flees)
            duel.Foe.Battle.Escape();
        if (isWonOver)
            duel.Hero.Group.Join(duel.Foe);
        // The hit has already landed, but the counter attack is due only when the event ends. The
        // foe leaves between these two moments, so its state must be checked again at this point.
        cut.EventEnded();
        duel.Step(0.1f);
        Assert.Equal(!flees && !isWonOver, Duel.Queue.HasCasting());
    }

    [Fact]
    public void OnlyAbilitiesAndItemsChangeTheRememberedTargets()
    {
        using var duel = new Duel(fighters: fighter => fighter.aiStartBlocked = true);
        var (hero, foe) = (duel.Hero, duel.Foe);
        var item = new ItemAction(hero, new(0, 1));
        item.SetTarget(hero);
        // The counter attack is aimed at the foe although the item, used just before it, is aimed
        // at the hero. If it changed the remembered targets, the difference would show.
        var (ability, counter) = (new AbilityAction(hero, new(0, 1, AbilityActionType.Ability)), new AbilityAction(hero, new(0, 1, AbilityActionType.CounterAttack)));
        ability.SetTarget(foe);
        counter.SetTarget(foe);
        // The order matters, since each action is checked against what the previous ones left
        // behind. Defending must keep the foe, and the counter attack must keep the hero.
        foreach (var (action, expected) in new (BaseAction, Combatant)[] { (ability, foe), (new DefendAction(hero), foe), (item, hero), (counter, hero) })
        {
            Give(hero, action);
            Assert.Equal([expected], hero.Battle.LastTargets);
        }
    }

    /// <summary>
    /// Two combatants throw a stone from the same inventory. If it never contained a stone, both can throw
    /// one, since AIs may use items that they don't have.
    /// </summary>
    [Theory]
    [InlineData(1, false, 70), InlineData(1, true, 70), InlineData(0, false, 40)]
    public void OnlyOneCombatantCanThrowTheLastStone(int stones, bool animates, int left)
    {
        using var duel = new Duel(fighters: static fighter => fighter.aiStartBlocked = true, project: static project => project.With<ItemsSettings>(static section => section.data =
            [new("Stone") { targetChange = new() { consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 30 }] } }]));
        // An animated throw takes 0.2 s, so the second throw is given while the first is still
        // running. The stone must not be available to both during that time.
        var stone = Tarv.Items.Get(0);
        (stone.targetSettings.targetType, stone.animate, stone.animation) = (TargetType.Enemy, animates, [new() { evt = Duel.Shown(0.2f) }]);
        // With 0 stones nothing is added at all, so this is the case of an inventory that never
        // contained one.
        if (stones > 0)
            duel.Hero.Inventory.Add(new ItemShortcut(0, stones));
        var friend = duel.Enter(0, duel.Hero.Group, new(0, 0, 1));
        Tarv.Battle.Join(friend);
        // `ToList` creates both actions before the first one is given. Without it, the friend's
        // action would be created only after the hero had possibly used up the stone.
        var throws = new[] { duel.Hero, friend }.Select(static user => new ItemAction(user, new(0, 1))).ToList();
        foreach (var action in throws)
        {
            action.SetTarget(duel.Foe);
            Give(action.User!, action);
        }
        duel.Step(0.5f);
        // Each throw takes 30 health, so 70 means one throw and 40 means two.
        Assert.Equal(left, HealthOf(duel.Foe));
    }

    /// <summary>
    /// The hero's attack includes a blow by a friend who is casting something else. The blow must not interrupt the cast.
    /// </summary>
    [Fact]
    public void StrikingInAFriendsAttackDoesNotInterruptACast()
    {
        using var duel = new Duel(fighters: static fighter => fighter.aiStartBlocked = true);
        var friend = duel.Enter(0, duel.Hero.Group, new(0, 0, 1));
        Tarv.Battle.Join(friend);
        var slow = new Ability("Slow");
        slow.level[0].active = new() { useCastTime = true, castTimeValue = new(1), targetChange = new() { consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 50 }] } };
        // Appending gives the new ability the ID 1, which the friend's action below refers to, and
        // leaves the cut at ID 0.
        Tarv.Abilities.data = [.. Tarv.Abilities.data, slow];
        var cast = new AbilityAction(friend, new(1, 1, AbilityActionType.Ability));
        cast.SetTarget(duel.Foe);
        Give(friend, cast);
        Duel.Animate(0.5f);
        var turnEnds = 0;
        // Counts how often the hero's turn ends. His sub-action must not end it early or a second
        // time.
        duel.Hero.Battle.TurnStateChanged += hero => turnEnds += hero.Battle.TurnState == CombatantTurnState.AfterTurn ? 1 : 0;
        var blow = Duel.Cut(duel.Hero, duel.Foe);
        duel.Hero.Actions.Add(blow, newTurn: true);
        // The main blow has already begun with its animation of 0.5 s. Switching the animation off
        // only now makes the two sub-actions hit at once, while the blow is still running.
        Tarv.Abilities.Get(0).level[0].active!.animate = false;
        foreach (var user in new[] { duel.Hero, friend })
            blow.AddSubAction(Duel.Cut(user, duel.Foe), shareVariables: false, shareFoundObjects: false);
        // The two sub-actions have taken 10 each. The hero's blow is still in progress, the friend
        // is still casting, and no turn has ended.
        Assert.Equal((80, CombatantActionState.InAction, CombatantActionState.Casting, 0),
            (HealthOf(duel.Foe), duel.Hero.Actions.ActionState, friend.Actions.ActionState, turnEnds));
        duel.Step(1.2f);
        // The step outlasts the blow of 0.5 s and the cast of 1 s: 80 - 10 - 50 = 20. If the cast
        // had been interrupted, 70 would be left.
        Assert.Equal((20, CombatantActionState.Available, CombatantActionState.Available, 1),
            (HealthOf(duel.Foe), duel.Hero.Actions.ActionState, friend.Actions.ActionState, turnEnds));
    }

    [Fact]
    public void AGuardAndAStoppedTimeBarEndWithTheBattle()
    {
        using var duel = new Duel();
        (duel.Hero.Battle.Defending, duel.Hero.Battle.TimeBarRunning) = (true, false);
        // Both values were set to the opposite of what is expected, so the test fails if ending
        // the battle leaves either of them alone.
        Tarv.Battle.BattleVictory();
        Assert.Equal((false, true), (duel.Hero.Battle.Defending, duel.Hero.Battle.TimeBarRunning));
    }

    /// <summary>
    /// The hero's blade is cursed, so his own cut kills him. He leads the player's group, so the battle is lost immediately.
    /// </summary>
    [Fact]
    public void NobodyCountersTheBlowThatEndedTheBattle()
    {
        using var duel = new Duel(
            cut =>
            {
                // Absorbing -1000 % of 10 damage changes the hero's health by -100, which is all
                // he has.
                var active = cut.level[0].active!;
                (active.counterable, active.targetChange.consume[0].absorb, active.targetChange.consume[0].absorbePercent) = (true, true, -1000);
            },
            fighter => fighter.counterChance = new(100),
            project => project.With<BattleSystemSettings>(section =>
                (section.turnBased.endImmediately, section.turnBased.deathImmediately, section.turnBased.defeatPlayerDead) = (true, true, true)),
            BattleSystemType.TurnBased);
        // The friend survives the hero, so the foe would still have somebody to strike. His full
        // health at the end shows that it didn't.
        var friend = duel.Enter(0, Tarv.Game.ActiveGroup, new(0, 0, 1));
        Tarv.Battle.Join(friend);
        Duel.Cut(duel.Hero, duel.Foe).PerformAction();
        duel.Step(0.2f);
        // The battle system is gone, which proves that the battle has ended. The foe's 90 shows
        // that the hero's cut did hit first.
        Assert.Equal((null, 90, 100), (Tarv.Battle.System, HealthOf(duel.Foe), HealthOf(friend)));
    }

    [Fact]
    public void ADyingCasterLeavesNoCastBehind()
    {
        using var duel = new Duel(Slow);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        // Stands in for the caster's death. No tick follows, so clearing the list must itself
        // remove the cast from the queue and let the hero move again.
        duel.Hero.Actions.Clear(start: false);
        Assert.False(Duel.Queue.HasCasting() || duel.Hero.Status.StopMovement);
    }

    [Fact]
    public void ATargetOutOfReachKeepsTheActionWaiting()
    {
        using var duel = new Duel(cut => Duel.Reach(cut, 2));
        // The reach is 2, so a distance of 9 is too far, while 1.9 below is just close enough. The
        // action must survive the wait in the queue instead of being dropped.
        duel.Foe.SpawnedObject!.Transform.Position = new(0, 0, 9);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        duel.Step();
        Assert.True(Duel.Queue.Has());
        duel.Foe.SpawnedObject.Transform.Position = new(0, 0, 1.9f);
        duel.Step();
        Assert.Equal((false, 90), (Duel.Queue.Has(), HealthOf(duel.Foe)));
    }

    [Fact]
    public void ATargetBackInReachGoesBehindTheOthers()
    {
        using var duel = new Duel();
        // The foe comes first in the list, so that the changed order shows at the end. The
        // initializer sets `far` before the first update.
        var cut = new Reach(duel.Hero, [duel.Foe, duel.Hero]) { far = duel.Foe };
        cut.UpdateTargets();
        Assert.Equal([duel.Hero], cut.target!);
        Assert.Equal([duel.Foe], cut.outOfRange!);
        cut.far = null;
        cut.UpdateTargets();
        // The returning target is appended and doesn't get its old place back. The hero, who was
        // in reach all the time, is now hit first.
        Assert.Equal([duel.Hero, duel.Foe], cut.target!);
        Assert.Empty(cut.outOfRange!);
    }

    /// <summary>An action that reaches everybody but one combatant.</summary>
    private sealed class Reach : NoneAction
    {
        /// <summary>
        /// May be changed between two updates to simulate movement. While it is null, no combatant
        /// is out of reach.
        /// </summary>
        public Combatant? far;

        public Reach(Combatant user, List<Combatant> targets) : base(user, isSilent: true) => target = targets;

        public override bool InRange(Combatant? combatant) => combatant != far;
    }

    /// <summary>After a cut, the next cut within a second becomes a guard.</summary>
    [Theory]
    [InlineData(0.5f, 90, 80)]
    [InlineData(1.5f, 80, 80)]
    public void AComboReplacesTheNextActionIfThatComesInTime(float pause, int afterSecond, int afterThird)
    {
        using var duel = new Duel(
            fighters: fighter => (fighter.actionCombo, fighter.aiStartBlocked) = ([0], true),
            project: project => project.With<ActionCombosSettings>(section => section.data = [new("Guard")
            {
                // The empty first step accepts the opening cut as it is. The second step is open
                // for 1 s after that and replaces whatever action comes next.
                action = [new(), new() { availableTime = 1, useReplacementAction = true, replacementAction = new() { type = ActionSelectType.Defend } }],
            }]));
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        duel.Step(pause);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        // After 0.5 s the second cut has become a guard, so the health stays at 90 and the third
        // cut is a real one again: 80. After 1.5 s the combo has expired, so the second cut hits
        // and starts a new combo. The third follows 0.1 s later and becomes the guard, so the
        // health stays at 80.
        Assert.Equal(afterSecond, HealthOf(duel.Foe));
        duel.Step(0.1f);
        Give(duel.Hero, Duel.Cut(duel.Hero, duel.Foe));
        Assert.Equal(afterThird, HealthOf(duel.Foe));
    }

    /// <summary>The combo replaces the second cut with another action. The game is saved and loaded between the two cuts.</summary>
    [Theory]
    [InlineData(ActionSelectType.Ability, 70, false)]
    [InlineData(ActionSelectType.Defend, 90, true)]
    [InlineData(ActionSelectType.Shortcut, 90, true)]
    public void ASavedComboContinuesAfterLoading(ActionSelectType type, int health, bool defends)
    {
        using var duel = new Duel(
            fighters: fighter => fighter.aiStartBlocked = true,
            project: project => project.With<ActionCombosSettings>(section => section.data = [new("Twice")
            {
                // The replacement sets all fields for the three types, and `type` decides which
                // one is used: ability 1 is the thrust, and the default slot leads to the hero's
                // first shortcut, which is set to defending below.
                action = [new(), new() { useReplacementAction = true, replacementAction = new() { type = type, abilityID = 1, slot = new() } }],
            }]));
        var thrust = new Ability("Thrust");
        thrust.level[0].active = new() { targetChange = new() { consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 20 }] } };
        Tarv.Abilities.data = [.. Tarv.Abilities.data, thrust];
        var hero = duel.Hero;
        hero.Actions.AddActionCombo(0);
        hero.Abilities.Learn(1, 1);
        hero.Shortcuts.Current![0] = hero.Shortcuts.DefendShortcut;
        Give(hero, Duel.Cut(hero, duel.Foe));
        // The combo's progress must be part of the saved data. If it were lost, the next cut would
        // count as the first step again and wouldn't be replaced.
        hero.Actions.LoadGame(hero.Actions.SaveGame());
        Give(hero, Duel.Cut(hero, duel.Foe));
        // The thrust gives 100 - 10 - 20 = 70. When the second cut turns into defending, only the
        // first one has hit, which leaves 90.
        Assert.Equal((health, defends), (HealthOf(duel.Foe), hero.Battle.Defending));
    }

    [Fact]
    public void ALoadedCombatantHasEachComboOnce()
    {
        using var duel = new Duel(
            fighters: fighter => fighter.actionCombo = [0],
            project: project => project.With<ActionCombosSettings>(section => section.data = [new("Guard")]));
        // The combo is known both from the fighter's settings and from the saved data, so loading
        // could add it twice. Saving once more shows how many there really are.
        var saved = duel.Hero.SaveGame();
        duel.Hero.LoadGame(saved);
        Assert.Single(duel.Hero.Actions.SaveGame().GetFileArray("actionCombos")!);
    }

    [Fact]
    public void APreviewShowsCostsAndDamageWithoutChangingAnything()
    {
        using var duel = new Duel(cut =>
        {
            var active = cut.level[0].active!;
            (active.hasCritical, active.criticalChance, active.targetCriticalChange) = (true, new(25), new());
            active.useCost.consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 3 }];
            active.userChange.consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Sub, value = 1 }];
            active.targetCriticalChange.consume = [new() { statusID = Duel.Health, simpleOperator = SimpleOperator.Set, value = 40 }];
        });
        var cut = duel.Hero.Abilities.GetCurrentBaseAttack()!;
        // Without a target, the preview covers what the user pays and suffers. With the foe as the
        // target, it covers the normal and the critical change.
        var (own, other) = (new StatusChangeInformation(cut, duel.Hero), new StatusChangeInformation(cut, duel.Hero, duel.Foe));
        // The user's cost of 3 and change of 1 add up to -4. The critical change sets the foe's
        // health to 40, which is shown as a difference: 40 - 100 = -60.
        Assert.Equal((-4, -10, -60), (own.statusValue!.minValue[Duel.Health], other.statusValue!.maxValue[Duel.Health],
            other.criticalStatusValue!.minValue[Duel.Health]));
        Assert.Equal((25, 100, 100), (other.criticalChance, HealthOf(duel.Hero), HealthOf(duel.Foe)));
    }

    /// <summary>
    /// At 0.3 per second, 2.5 s yield only 0.75, so the health stays at 50. After 4 s or 4.1 s
    /// about 1.2 has accumulated, which adds one whole point.
    /// </summary>
    [Theory]
    [InlineData(false, 4, 51)]
    [InlineData(true, 2.5f, 50)]
    [InlineData(true, 4.1f, 51)]
    public void HealingOverTimeAddsUpFractionsForEachCombatant(bool forcePerSecond, float seconds, int health)
    {
        using var duel = new Duel();
        var healing = new StatusTimeChange { statusID = Duel.Health, value = new(0.3f), forcePerSecond = forcePerSecond };
        foreach (var fighter in new[] { duel.Hero, duel.Foe })
            fighter.Status[Duel.Health].SetValue(50);
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            // One healing object serves both combatants, so it must keep a separate fraction for
            // each. With a shared sum, 2.5 s would yield 1.5, and one of them would wrongly gain a
            // point.
            healing.Tick(0.1f, duel.Hero);
            healing.Tick(0.1f, duel.Foe);
        }
        Assert.Equal((health, health), (HealthOf(duel.Hero), HealthOf(duel.Foe)));
    }

    [Theory]
    [InlineData(-1, false), InlineData(0, true), InlineData(1, false)]
    public void AComboAbilityCanOnlyFollowItsPredecessor(int last, bool follows)
    {
        // The cut has ID 0 and names itself as its predecessor. It can therefore be used only if
        // the last ability was 0, while -1 and 1 don't match.
        using var duel = new Duel(static cut => cut.level[0].active!.abilityCombo = [new() { abilityID = 0 }]);
        duel.Hero.Abilities.LastAbilityID = last;
        Assert.Equal(follows, duel.Hero.Abilities.GetCurrentBaseAttack()!.CanUse(duel.Hero, true, true));
    }
}
