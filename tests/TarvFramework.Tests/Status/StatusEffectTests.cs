/*
 * Checks how status effects begin, stack, change status values, cause one another, end, and
 * survive saving and loading. A test describes its effects as settings, starts a world with them,
 * casts them on combatants and then moves turns or time along by itself. Many values are
 * recalculated later than the change that concerns them, so tests call ResetStatus or Tick before
 * they read a result. Several effects trigger themselves or each other on purpose, to show that
 * such circles come to an end and that nothing is applied twice.
 */
using System;
using Halden;
using TarvFramework.Formulas.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class StatusEffectTests
{
    /// <summary>
    /// The position of a setting in the array is the ID by which the tests cast, remove and look
    /// for the effect.
    /// </summary>
    private static World Start(Func<StatusEffectSetting[]> effects) => new Fighters { Effects = effects }.Start();

    /// <summary>
    /// Without a user, the target counts as the one who cast the effect. This matters for effects
    /// that depend on their user, such as those with EffectStacking.OncePerCombatant.
    /// </summary>
    private static void Cast(Combatant target, int effectID, Combatant? user = null) =>
        target.Status.AddEffect(effectID, user ?? target);

    [Fact]
    public void AnEffectOnOneselfOutlastsTheTurnInWhichItBegan()
    {
        // The effect lasts for one turn end, and a chance of 100 makes it certain to end when it
        // is due.
        using var world = Start(() =>
            [new("Ward") { endAfter = EndAfterType.TurnEnd, endAfterDuration = new(1), endUserExtraTurn = true, endChance = 100 }]);
        var hero = Make();
        Cast(hero, 0);
        // This is the end of the turn in which the effect was cast. It would use up the duration
        // of 1 if endUserExtraTurn didn't spare a user who is also the target.
        hero.Status.CheckEffectsTurn(turnStart: false);
        Assert.True(hero.Status.IsEffectSet(0));
        hero.Status.CheckEffectsTurn(turnStart: true);
        hero.Status.CheckEffectsTurn(turnStart: false);
        Assert.False(hero.Status.IsEffectSet(0));
    }

    [Fact]
    public void AStunLastsWhileAnyEffectPreventsMovement()
    {
        // Both effects stop movement, but only the stun has a duration. The web stays until it is
        // removed.
        using var world = Start(() =>
        [
            new("Stun") { stopMove = true, endAfter = EndAfterType.TurnStart, endAfterDuration = new(1), endChance = 100 },
            new("Web") { stopMove = true },
        ]);
        var hero = Make();
        Cast(hero, 0);
        Cast(hero, 1);
        // The stun ends here. Movement has to stay blocked because of the web, so the end of one
        // effect must not simply clear the block.
        hero.Status.CheckEffectsTurn(turnStart: true);
        Assert.True(hero.Status.StopMove);
        hero.Status.RemoveEffect(1);
        Assert.False(hero.Status.StopMove);
    }

    [Fact]
    public void PoisonHurtsAtOnceAndThenEverySecondUntilItEnds()
    {
        using var world = Start(() =>
        [
            new("Poison")
            {
                // The duration lies between two of the changes, which come every second, so the
                // result doesn't depend on whether the end or a change is handled first.
                endAfter = EndAfterType.Time, endAfterDuration = new(2.5f),
                condition = [new() { statusID = Health, value = new(-5), setter = ValueSetter.Value, setOn = StatusConditionSetOn.Time, time = 1 }],
            },
        ]);
        var hero = Make();
        Cast(hero, 0);
        // The steps add up to 3.75 seconds, longer than the effect lasts. It hurts at once, after
        // 1 second and after 2 seconds: 100 - 3 * 5 = 85. Steps of 0.125 are exact in binary, so
        // no rounding error builds up.
        for (var i = 0; i < 30; i++)
            hero.Status.CheckEffectsTime(0.125f);
        Assert.Equal((85, false), (hero.Status[Health].GetValue(), hero.Status.IsEffectSet(0)));
    }

    [Fact]
    public void StackedEffectsThatEndEachOtherEndOnceEach()
    {
        using var world = Start(() =>
        [
            new("Wound")
            {
                // The end of a wound removes effect 0 again, while the removal of the wounds is
                // still going on, and leaves a scar.
                stackable = EffectStacking.Enabled,
                endCast = [new() { effectID = 0, effectCast = EffectCast.Remove }, new() { effectID = 1, effectCast = EffectCast.Add }],
            },
            new("Scar") { stackable = EffectStacking.Enabled },
        ]);
        var hero = Make();
        Cast(hero, 0);
        Cast(hero, 0);
        // Two wounds have to leave exactly two scars. A wound that ended a second time through the
        // other one would leave a third.
        hero.Status.RemoveEffect(0, force: true);
        Assert.Equal((0, 2), (hero.Status.GetStackedEffectCount(0), hero.Status.GetStackedEffectCount(1)));
    }

    [Fact]
    public void AnEffectThatEndsWithTheBattleLeavesNoOtherSuchEffect()
    {
        using var world = Start(() =>
        [
            new("Rage") { endWithBattle = true, endCast = [new() { effectID = 1, effectCast = EffectCast.Add }, new() { effectID = 2, effectCast = EffectCast.Add }] },
            new("Shiver") { endWithBattle = true },
            new("Tired"),
        ]);
        var hero = Make();
        Cast(hero, 0);
        // Rage adds the other two effects while the battle is ending. Shiver ends with a battle
        // too and must not be left over, even though it began so late. Tired has no such setting
        // and stays.
        hero.Battle.EndBattle();
        Assert.Equal((false, false, true), (hero.Status.IsEffectSet(0), hero.Status.IsEffectSet(1), hero.Status.IsEffectSet(2)));
    }

    [Fact]
    public void ImmunityToATypeOfEffectsAllowsTheOthers()
    {
        // The antidote works as an immunity: as long as it lasts, its automatic effect removes
        // whatever has type 1. The blessing keeps the default type and isn't concerned.
        using var world = Start(() =>
        [
            new("Blessing"),
            new("Poison") { typeID = 1 },
            new("Antidote") { autoEffects = new() { effect = [new() { useType = true, typeID = 1, effectCast = EffectCast.Remove }] } },
        ]);
        var hero = Make();
        // The antidote comes first, so the poison meets an immunity that already exists.
        Cast(hero, 2);
        Cast(hero, 0);
        Cast(hero, 1);
        Assert.Equal((true, false), (hero.Status.IsEffectSet(0), hero.Status.IsEffectSet(1)));
    }

    /// <summary>
    /// The amount is added to the strength for as long as the effect lasts, so Changing(7) turns 50
    /// into 57.
    /// </summary>
    private static StatusEffectSetting Changing(int strength) =>
        new("") { condition = [new() { statusID = Strength, value = new(strength), setter = ValueSetter.Value }] };

    [Fact]
    public void AStatusChangeLastsAsLongAsItsEffect()
    {
        using var world = Start(() => [Changing(7)]);
        var hero = Make();
        Cast(hero, 0);
        // Each recalculation has to start from the value without effects. If the change were added
        // to the previous result, the strength would grow by 7 every time instead of staying at
        // 57.
        for (var i = 0; i < 3; i++)
            hero.Status.ResetStatus(true);
        Assert.Equal(57, hero.Status[Strength].GetValue());
        hero.Status.RemoveEffect(0, force: true);
        // The value is calculated again after the removal, and nothing of the change may remain.
        hero.Status.ResetStatus(true);
        Assert.Equal(50, hero.Status[Strength].GetValue());
    }

    [Fact]
    public void RecalculatingAStatusValueReportsOnlyTheResult()
    {
        using var world = Start(() => [Changing(7), Changing(-9)]);
        var hero = Make();
        Cast(hero, 0);
        Cast(hero, 1);
        var changes = 0;
        // The handler is added after both casts, so that their own changes aren't counted.
        hero.Status[Strength].Changed += (_, _, _) => changes++;
        // The calculation goes from 50 over 57 to 48. The steps in between must not be reported,
        // and 48 is also the value from before, so no change is reported at all.
        hero.Status.ResetStatus(true);
        Assert.Equal((48, 0), (hero.Status[Strength].GetValue(), changes));
    }

    [Fact]
    public void EffectsAreSortedByPriorityAndOtherwiseKeepTheirOrder()
    {
        // The second effect can be stacked, but only once for each combatant who casts it. Its
        // priority stays at the default, below that of the first.
        using var world = Start(() => [new("Late") { priority = 1 }, new("Stacks") { stackable = EffectStacking.OncePerCombatant }]);
        var (hero, friend) = (Make(), Make());
        Cast(hero, 0);
        Cast(hero, 1);
        Cast(hero, 1, friend);
        // The friend already has one on the hero, so this adds no further stack.
        Cast(hero, 1, friend);
        // A lower priority comes first, so the effect that was cast first ends up last. Those of
        // equal priority stay in the order in which they were cast: the hero's before the
        // friend's.
        Assert.Equal([hero, friend, hero], hero.Status.Effects.ConvertAll(effect => effect.User!));
        Assert.Equal([1, 1, 0], hero.Status.Effects.ConvertAll(effect => effect.ID));
    }

    [Fact]
    public void APoisonerOnlyRenewsTheirOwnPoison()
    {
        // Both effects use the same duration, so differences in the remaining time come from
        // renewal alone.
        var time = new FloatValue(10);
        using var world = Start(() =>
        [
            new("Sleep") { endAfter = EndAfterType.Time, endAfterDuration = time },
            new("Poison") { endAfter = EndAfterType.Time, endAfterDuration = time, stackable = EffectStacking.OncePerCombatant },
        ]);
        var (hero, friend) = (Make(), Make());
        Cast(hero, 0);
        Cast(hero, 1);
        Cast(hero, 1, friend);
        // Four seconds pass for all three effects, which leaves 6 of 10.
        foreach (var effect in hero.Status.Effects)
            effect.TimeCheck(4);
        // The friend casts the poison again. This sets the time of the friend's own poison back to
        // 10, and leaves alone both the hero's poison and the sleep.
        Cast(hero, 1, friend);
        Assert.Equal(["6", "6", "10"], hero.Status.Effects.ConvertAll(effect => effect.RemainingTimeHUD(0, "")));
    }

    [Fact]
    public void AnEffectThatChangesItsOwnConditionIsAppliedOnce()
    {
        using var world = Start(() =>
        [
            new("Bleeding")
            {
                // The effect begins below a health of 50 and then lowers the health itself, so its
                // own change meets its condition again. As it can be stacked, nothing about
                // stacking prevents a second one.
                stackable = EffectStacking.Enabled, autoApply = true,
                applyRequirement = [new() { status = new() { selectionID = Health, value = 50, comparison = ValueCheck.IsLess } }],
                condition = [new() { statusID = Health, value = new(-5), setter = ValueSetter.Value }],
            },
        ]);
        var hero = Make();
        // The health falls from 100 to 40, the effect begins, and its change leads to 35. A second
        // effect would show as a count of 2 and a health of 30.
        Hurt(hero, 60);
        Assert.Equal((1, 35), (hero.Status.GetStackedEffectCount(0), hero.Status[Health].GetValue()));
    }

    [Fact]
    public void UnchangedEffectsAllocateNothingOverTime()
    {
        using var world = Start(() => [new("A") { stackable = EffectStacking.Enabled }, new("B") { endAfter = EndAfterType.Time, endAfterDuration = new(1000) }]);
        var fighters = new Combatant[20];
        for (var i = 0; i < fighters.Length; i++)
        {
            fighters[i] = Make();
            // The integer division gives 0 for the first nine rounds and 1 for the last, so every
            // fighter has nine effects that stay and one that runs out with time.
            for (var effect = 0; effect < 10; effect++)
                Cast(fighters[i], effect / 9);
        }
        // One pass comes before the measurement, so that whatever is set up on first use isn't
        // counted. It also moves the clock: 90 frames of 0.02 seconds are 1.8 seconds, and the
        // remaining 998.2 are shown as 998.
        Tick();
        Assert.Equal("998", fighters[0].Status.Effects[^1].RemainingTimeHUD(0, ""));
        Assert.Equal(0, Allocated.ByRepeating(Tick));

        void Tick()
        {
            for (var frame = 0; frame < 90; frame++)
                foreach (var fighter in fighters)
                    fighter.Tick(0.02f, 0.02f);
        }
    }

    [Fact]
    public void RepeatedSavingAndLoadingKeepsTheNumberOfEffects()
    {
        using var world = new Fighters
        {
            Class = cl => cl.autoEffects.effect = [new() { effectID = 0, effectCast = EffectCast.Add }],
            Effects = () => [new("Aura") { stackable = EffectStacking.Enabled, stopMovement = true }],
        }.Start();
        var hero = Make();
        // This aura comes on top of the one that the class gives, which makes two.
        Cast(hero, 0);
        for (var i = 0; i < 3; i++)
        {
            var saved = hero.Status.SaveGame();
            // A new fighter takes over the saved state, as after a restart. Loading comes before
            // SetStartEffects, which has to recognise that the aura of the class is already there.
            // Otherwise the count would grow with every round.
            hero = Make();
            hero.Status.LoadGame(saved);
            hero.SetStartEffects();
            Assert.Equal(2, hero.Status.GetStackedEffectCount(0));
        }
        // After several rounds of loading, nothing may go on blocking the movement once the effect
        // is removed.
        hero.Status.RemoveEffect(0, force: true);
        Assert.False(hero.Status.StopMovement);
    }

    /// <summary>
    /// The operator is Set, so the amount replaces the status value instead of being added to it,
    /// at the moment that setOn names.
    /// </summary>
    private static StatusConditionSetting Setting(int statusID, int amount, StatusConditionSetOn setOn) =>
        new() { statusID = statusID, value = new(amount), setter = ValueSetter.Value, simpleOperator = SimpleOperator.Set, setOn = setOn };

    [Fact]
    public void AValueOnlyChangesWhenItsEffectIsDue()
    {
        // The change is due at the start of a turn. Until then the effect is present but has no
        // influence on the strength.
        using var world = Start(() => [new("Frenzy") { condition = [Setting(Strength, 0, StatusConditionSetOn.TurnStart)] }]);
        var hero = Make();
        Cast(hero, 0);
        Assert.Equal(50, Strong());
        hero.Status.CheckEffectsTurn(turnStart: true);
        Assert.Equal(0, Strong());
        // That the change has already happened is part of the saved state. If it were lost, the
        // strength would be back at 50 until the next turn.
        hero.Status.LoadGame(hero.Status.SaveGame());
        Assert.Equal(0, Strong());

        // The tick passes no time. It lets pending calculations happen before the value is read.
        int Strong()
        {
            hero.Tick(0, 0);
            return hero.Status[Strength].GetValue();
        }
    }

    [Fact]
    public void AnEffectThatCausesItsOwnRemovalEndsOnce()
    {
        // The fever has two reasons to end at the same moment: its duration of one turn start is
        // over, and its own change lowers the health to 40, which meets the condition for its
        // removal.
        using var world = Start(() =>
        [
            new("Fever")
            {
                endAfter = EndAfterType.TurnStart, endAfterDuration = new(1), endChance = 100, autoRemove = true,
                removeRequirement = [new() { status = new() { selectionID = Health, value = 50, comparison = ValueCheck.IsLess } }],
                condition = [Setting(Health, 40, StatusConditionSetOn.TurnStart)],
                endCast = [new() { effectID = 1, effectCast = EffectCast.Add }],
            },
            new("Scar") { stackable = EffectStacking.Enabled },
        ]);
        var hero = Make();
        Cast(hero, 0);
        // Each end of the fever leaves a scar, and scars stack, so a count of 1 proves that it
        // ended once.
        hero.Status.CheckEffectsTurn(turnStart: true);
        Assert.Equal((0, 1), (hero.Status.GetStackedEffectCount(0), hero.Status.GetStackedEffectCount(1)));
    }

    [Fact]
    public void ABlockedChangeIsNotAppliedLater()
    {
        // The ward blocks negative changes of the strength, and the second effect tries to lower
        // it by 7.
        using var world = Start(() => [new("Ward") { condition = [new() { statusID = Strength, changeBlock = ChangeBlock.Negative }] }, Changing(-7)]);
        var hero = Make();
        Cast(hero, 0);
        Cast(hero, 1);
        // Recalculating goes through the effects again. The blocked change must not slip in at
        // this point, so the strength stays at 50.
        hero.Status.ResetStatus(true);
        Assert.Equal(50, hero.Status[Strength].GetValue());
    }

    [Fact]
    public void ThePreviewOfASwordIncludesEffectsAndCombinedValues()
    {
        using var world = new Fighters
        {
            // This value is calculated from the strength. It comes before the strength in the list, but has to be calculated after it.
            Values = values => (values[MaxShield].combined, values[MaxShield].maxValue) = (true, 999),
            Effects = () => [Changing(7)],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { equipPart = [true], level = [new() { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Strength, bonus = 10 }] } } }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
        }.Start();
        // Formula 0 returns the strength. The combined value takes its result from there, so it
        // has to follow every change of the strength, whether real or in a preview.
        Tarv.Formulas.data = [new("Attack") { startIndex = 0, step = [new StatusValueStep { id = Strength }] }];
        var (hero, sword) = (Make(Tarv.Game.ActiveGroup), new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        // The sword is in the inventory but not yet worn, so its bonus can only show in the
        // preview.
        hero.Inventory.AddWhole(sword);
        Cast(hero, 0);
        hero.Tick(0, 0);
        // From here on, preview values are calculated as if the hero wore the sword: 50, plus 7
        // from the effect, plus 10 from the sword, is 67. The combined value has to arrive at the
        // same number.
        Tarv.GUI.PreviewShortcut = new(hero, sword);
        Assert.Equal((67, 67), (hero.Status[Strength].GetPreviewValue(false), hero.Status[MaxShield].GetPreviewValue(false)));
        // The preview ends before the sword is really put on. The actual values then have to match
        // what the preview promised.
        Tarv.GUI.PreviewShortcut = null;
        hero.Equipment.Equip(0, sword, hero.Inventory);
        hero.Tick(0, 0);
        Assert.Equal((67, 67), (hero.Status[Strength].GetValue(), hero.Status[MaxShield].GetValue()));
    }

    [Fact]
    public void AnEffectIsNotAddedTwiceByItsOwnFirstChange()
    {
        using var world = Start(() => [Changing(-7)]);
        var (hero, calls) = (Make(), 0);
        // The handler casts the effect once more as soon as the effect changes the strength. The
        // counter limits this to the first change, so that the test itself can't run in circles.
        hero.Status[Strength].Changed += (_, _, _) =>
        {
            if (calls++ == 0)
                Cast(hero, 0);
        };
        Cast(hero, 0);
        // The effect isn't stackable, so it has to be recognised as present even by a cast that
        // its own first change sets off.
        Assert.Equal(1, hero.Status.GetStackedEffectCount(0));
    }

    /// <summary>
    /// Effect 0 causes itself: automatically, by its type together with effect 1, or by its changes. These lower the health for a moment, so that
    /// effect 1 begins and ends, which adds effect 0 again.
    /// </summary>
    [Theory]
    [InlineData("itself", 0, 1), InlineData("itself", 3, 3), InlineData("its type", 0, 1), InlineData("its type", 3, 3)]
    [InlineData("Apply", 0, 1), InlineData("Apply", 3, 1), InlineData("TurnStart", 0, 1), InlineData("TurnStart", 3, 3), InlineData("Time", 0, 1)]
    public void AnEffectThatCausesItselfStacksOnlyUpToAMaximum(string cause, int maximum, int count)
    {
        // The ID and the type are left at 0. Without useType this adds effect 0; with it, it adds
        // the effects of type 0, to which both effects belong.
        var adding = new StatusEffectCast { useType = cause == "its type", effectCast = EffectCast.Add };
        using var world = Start(() =>
        {
            var (first, second) = (new StatusEffectSetting("Rot"), new StatusEffectSetting("Pain"));
            // A maximum of 0 in the test data means that no maximum is set, though the effects can
            // still be stacked.
            foreach (var effect in new[] { first, second })
                (effect.stackable, effect.setMaxStack, effect.maxStack) = (EffectStacking.Enabled, maximum > 0, maximum);
            // The cause is either the name of a moment at which changes are applied, or one of the
            // two phrases, which can't be parsed and lead to automatic effects instead.
            if (!Enum.TryParse(cause, out StatusConditionSetOn time))
                first.autoEffects.effect = second.autoEffects.effect = [adding];
            else
            {
                // The health goes from 100 to 95 and back to 100 whenever the changes are applied.
                // The final value is the same, so only someone who looks in between notices
                // anything.
                first.condition = Array.ConvertAll(
                    [-5, 5], change => new StatusConditionSetting { statusID = Health, value = new(change), setter = ValueSetter.Value, setOn = time });
                (second.autoApply, second.autoRemove, second.endCast) = (true, true, [adding]);
                // Effect 1 begins at the health of 95 and ends at 100. Its end casts effect 0,
                // which closes the circle.
                second.applyRequirement = [If(new() { selectionID = Health, value = 100, comparison = ValueCheck.IsLess })];
                second.removeRequirement = [If(new() { selectionID = Health, value = 100 })];
            }
            return [first, second];
        });
        var hero = Make();
        Cast(hero, 0);
        // Each round contains the start of a turn and a tenth of a second, so causes that depend
        // on turns and causes that depend on time both get their chance.
        for (var turn = 0; turn < 6; turn++)
        {
            hero.Status.CheckEffectsTurn(turnStart: true);
            hero.Tick(0.1f, 0.1f);
        }
        // Without a maximum, an effect that causes itself stays at one. With a maximum of 3 it
        // fills up to three, except for changes made on "Apply", which leave it at one.
        Assert.Equal(count, hero.Status.GetStackedEffectCount(0));
    }

    [Fact]
    public void ALoadedEffectThatCausesItselfCanStillEnd()
    {
        // The effect adds all effects of type 0, which is its own type, so it counts among the
        // effects that it causes.
        using var world = Start(() => [new("Blessing") { autoEffects = new() { effect = [new() { useType = true, effectCast = EffectCast.Add }] } }]);
        var hero = Make();
        Cast(hero, 0);
        hero.Status.LoadGame(hero.Status.SaveGame());
        hero.SetStartEffects();
        // An effect that was given by another one may be kept alive by it. Here the giver is the
        // effect itself, and after loading this must not keep it from ending.
        hero.Status.RemoveEffect(0);
        Assert.Empty(hero.Status.Effects);
    }

    /// <summary>
    /// The result is a new object on every call, so settings that use it don't share one.
    /// </summary>
    private static AutoEffects Giving(int effectID) => new() { effect = [new() { effectID = effectID, effectCast = EffectCast.Add }] };

    /// <summary>One of two combatants is saved and loaded again and again. Each wound causes pain, and the pain causes one more wound.</summary>
    [Fact]
    public void LoadingChangesNothingAboutEffectsThatCauseEachOther()
    {
        using var world = Start(() =>
            [new("Wound") { stackable = EffectStacking.Enabled, setMaxStack = true, autoEffects = Giving(1) }, new("Pain") { autoEffects = Giving(0) }]);
        var (hero, other) = (Make(), Make());
        Cast(hero, 0);
        Cast(other, 0);
        // Both combatants get the same ticks, but only the hero is saved and loaded. The other one
        // shows what the effects would be without that.
        for (var i = 0; i < 4; i++)
        {
            hero.Tick(0, 0);
            other.Tick(0, 0);
            hero.Status.LoadGame(hero.Status.SaveGame());
            hero.SetStartEffects();
        }
        AssertEqual();
        // Which effect caused which can't be seen in the list of IDs. It shows when one is
        // removed, so the two are compared again afterwards.
        hero.Status.RemoveEffect(0);
        other.Status.RemoveEffect(0);
        AssertEqual();

        // The IDs are compared in their order, so a different order counts as a difference too.
        void AssertEqual() => Assert.Equal(other.Status.Effects.ConvertAll(effect => effect.ID), hero.Status.Effects.ConvertAll(effect => effect.ID));
    }

    [Fact]
    public void EffectsGivenByAnEffectOrAClassEndWithIt()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Prayer") { autoEffects = Giving(1) }, new("Calm"), new("Zeal")], Class = monk => monk.autoEffects = Giving(2),
        }.Start();
        var hero = Make();
        Cast(hero, 0);
        // The tick gives automatic effects the time to appear. Prayer then brings Calm, and the
        // class brings Zeal.
        hero.Tick(0, 0);
        Assert.Equal([0, 1, 2], hero.Status.Effects.ConvertAll(effect => effect.ID));
        hero.Status.RemoveEffect(0);
        // Removing Prayer also has to take Calm away. The new class gives no effects, so changing
        // to it has to end Zeal.
        hero.ChangeClass(Tarv.Classes.Add());
        Assert.Empty(hero.Status.Effects);
    }

    [Fact]
    public void AValueSetAtTheStartOfATurnIsTheSameWhenRecalculated()
    {
        using var world = Start(() => [Changing(5), new("Weakness") { condition = [Setting(Strength, 20, StatusConditionSetOn.Apply)] }]);
        // Changing has no parameter for the moment of its change, so the setting is altered here,
        // before the effect is cast.
        Tarv.StatusEffects.Get(0).condition[0].setOn = StatusConditionSetOn.TurnStart;
        var hero = Make();
        Cast(hero, 0);
        Cast(hero, 1);
        hero.Tick(0, 0);
        // The change of +5 becomes due after the strength was already set to 20. In the order of
        // the effects it still comes first: 50 + 5 = 55, which is then replaced by 20. Adding it
        // to the current value would give 25 until the next recalculation.
        hero.Status.CheckEffectsTurn(turnStart: true);
        hero.Tick(0, 0);
        Assert.Equal(20, hero.Status[Strength].GetValue());
    }

    /// <summary>
    /// <paramref name="expected"/> has one letter for each item: the herb, the salt, the tea and the stone. The letter is "n" if the
    /// effects concern the item, and "y" if they leave it alone. Drinks are a subtype of food.
    /// </summary>
    [Theory]
    [InlineData("nothing", "yyyy"), InlineData("food, and the stone", "ynnn"), InlineData("everything", "nnnn")]
    public void AnEffectOnlyConcernsTheItemsAndAbilitiesThatItNames(string limited, string expected)
    {
        const int Food = 1, Drink = 2;
        var (all, some) = (limited == "everything", limited == "food, and the stone");
        // The limited case names the type food and the item or ability with ID 3. Salt is food,
        // tea is a drink and therefore also food, and the stone is named by its ID. The herb has
        // type 0 and stays free.
        var (items, abilities) = some ? (new LimitItem { itemType = [Food], item = [3] }, new LimitAbility { abilityType = [Food], ability = [3] }) : (new(), new());
        using var world = new Fighters
        {
            Items = () => [new("Herb"), new("Salt") { itemType = Food }, new("Tea") { itemType = Drink }, new("Stone")],
            Effects = () =>
            [
                new("Nausea") { blockItems = all, blockItemUse = items, blockAbilities = all, blockAbilityUse = abilities },
                new("Ward") { blockChangesItems = all, blockItemChanges = items, blockChangesAbilities = all, blockAbilityChanges = abilities },
                new("Daze") { endOnItems = all, endOnItemUse = items },
                new("Rest") { endOnAbilities = all, endOnAbilityUse = abilities },
            ],
            More = project => project
                .With<ItemTypesSettings>(section => section.data = [new("Things"), new("Food"), new("Drinks") { isSubType = true, parentTypeID = Food }])
                .With<AbilityTypesSettings>(section => section.data = [new("Things"), new("Food"), new("Drinks") { isSubType = true, parentTypeID = Food }]),
        }.Start();
        var hero = Make();
        var status = hero.Status;
        // The two blocking effects stay for the whole test. The other two end through use, so they
        // are cast anew for each item.
        Cast(hero, 0);
        Cast(hero, 1);
        // Time and costs are left out of the check, so that a refusal comes from the block. The
        // result is negated because "n" stands for an item that is concerned.
        Assert.Equal(expected, Of(id => !new ItemShortcut(id, 1).CanUse(hero, checkTime: false, checkUseCosts: false)));
        Assert.Equal(expected, Of(id => status.IsAbilityUseBlocked(id, TypeOf(id))));
        Assert.Equal(expected, Of(id => status.IsItemChangesBlocked(id, TypeOf(id))));
        Assert.Equal(expected, Of(id => status.IsAbilityChangesBlocked(id, TypeOf(id))));
        Assert.Equal(expected, Of(id => Ends(2, () => status.CheckEffectEndItem(id, TypeOf(id)))));
        Assert.Equal(expected, Of(id => Ends(3, () => status.CheckEffectEndAbility(id, TypeOf(id)))));

        // The types of items and abilities are set up alike, so the type of the item also serves
        // for the ability with the same ID.
        static int TypeOf(int id) => Tarv.Items.Get(id).itemType;

        static string Of(Func<int, bool> isConcerned) => string.Concat(Array.ConvertAll([0, 1, 2, 3], id => isConcerned(id) ? 'n' : 'y'));

        // If the effect survives one item, the next cast finds it still there. That does no harm,
        // since only its presence after the use counts.
        bool Ends(int effect, Action use)
        {
            Cast(hero, effect);
            use();
            return !status.IsEffectSet(effect);
        }
    }

    /// <summary>
    /// Each second, the value falls by 10 but not below 50, or rises by 10 but not above 90. Values that
    /// are already beyond that limit stay as they are.
    /// </summary>
    [Theory]
    [InlineData(-10, 100, 70), InlineData(-10, 40, 40), InlineData(10, 95, 95), InlineData(10, 60, 90), InlineData(10, 100, 100)]
    public void StatusValuesOnlyChangeOverTimeWithinTheirLimits(int each, int start, int after)
    {
        using var world = Start(() => []);
        var hero = Make();
        hero.Status[Health].InitValue(start);
        // The upper limit is checked only for a rising value. One of the falling cases starts at
        // 100, which already lies beyond 90.
        var change = new StatusTimeChange { statusID = Health, value = new(each), minCheck = true, minValue = 50, maxCheck = each > 0, maxValue = 90 };
        // Twelve steps of 0.25 make 3 seconds, so three changes: 100 falls to 70 and 60 rises to
        // 90. The value of 95 doesn't move, neither up nor back to 90.
        for (var i = 0; i < 12; i++)
            change.Tick(0.25f, hero);
        Assert.Equal(after, hero.Status[Health].GetValue());
    }

    /// <summary>
    /// The hero takes 20 health from another combatant. An effect that absorbs health gives him half of it. An
    /// effect that absorbs another value gives him nothing.
    /// </summary>
    [Theory]
    [InlineData(Health, 50), InlineData(Shield, 40)]
    public void AnEffectOnlyAbsorbsItsOwnStatusValue(int thirst, int after)
    {
        using var world = Start(() => [new("Thirst") { condition = [new() { statusID = thirst, absorb = true, absorbePercent = 50 }] }]);
        var (hero, other) = (Make(), Make());
        // The hero starts low, so that the gain is visible: half of 20 makes 50. The other
        // combatant loses the full 20 in either case and ends at 80.
        hero.Status[Health].InitValue(40);
        Cast(hero, 0);
        new StatusChange { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = 20, useAbsorbEffect = true }] }
            .Use(hero, other);
        Assert.Equal((after, 80), (hero.Status[Health].GetValue(), other.Status[Health].GetValue()));
    }

    /// <summary>
    /// Shortens a requirement that checks a single condition of the combatant itself.
    /// </summary>
    private static StatusRequirement If(BaseStatusRequirement asked) => new() { status = asked };

    /// <summary>
    /// Fighters start with a strength of 50, so this is met from the beginning. It stays met when a
    /// test adds 1.
    /// </summary>
    private static StatusRequirement IfWeak => If(new() { selectionID = Strength, value = 60, comparison = ValueCheck.IsLess });

    /// <summary>Effect 1, the ghost, appears only on the dead. Death doesn't end effect 2, the curse.</summary>
    [Fact]
    public void EffectsThatEndWithDeathReturnWithLifeAndNotEarlier()
    {
        // All three effects need the same weakness, so only life and death decide which of them
        // are there. The ghost also needs death to begin, and ends with life.
        using var world = Start(() =>
        [
            new("Set of armour") { autoApply = true, applyRequirement = [IfWeak] },
            new("Ghost") { autoApply = true, autoRemove = true, applyRequirement = [IfWeak, If(new() { statusNeeded = StatusNeeded.Death })], removeRequirement = [If(new() { statusNeeded = StatusNeeded.Death, isDead = false })] },
            new("Curse") { autoApply = true, endOnDeath = false, applyRequirement = [IfWeak] },
        ]);
        var hero = Make();
        Assert.Equal("02", Effects());
        Hurt(hero, 100);
        // The changed strength makes the effects check their conditions again while the hero is
        // dead. The weakness still holds at 51, yet the armour, which ended with death, must not
        // come back now.
        hero.Status[Strength].AddValue(1);
        Assert.Equal("12", Effects());
        // After the revival the ghost has to go and the armour has to return, without another
        // cast.
        hero.Status.Regenerate(revive: true);
        hero.Tick(0, 0);
        Assert.Equal("02", Effects());

        // Joins the IDs in the order of the effects, so "02" means that effects 0 and 2 are
        // present.
        string Effects() => string.Concat(hero.Status.Effects.ConvertAll(effect => effect.ID));
    }

    [Fact]
    public void AnEffectNoticesTheOtherValueWithWhichItsConditionCompares()
    {
        using var world = Start(() =>
        [
            new("Overburdened")
            {
                autoApply = true,
                applyRequirement = [If(new() { selectionID = Strength, comparison = ValueCheck.IsLess, compareWithOther = true, otherStatusValueID = Experience })],
            },
        ]);
        var hero = Make();
        Assert.False(hero.Status.IsEffectSet(0));
        // Only the experience changes here, to one more than the strength. The effect therefore
        // has to watch both sides of the comparison and not just the selected value.
        hero.Status[Experience].SetValue(hero.Status[Strength].GetValue() + 1);
        Assert.True(hero.Status.IsEffectSet(0));
    }

    /// <summary>
    /// One effect begins when another effect has raised an attribute far enough, and one begins at a certain level of the class.
    /// </summary>
    [Fact]
    public void EffectsNoticeChangedAttributesAndClassLevels()
    {
        using var world = Start(() =>
        [
            new("Singed")
            {
                autoApply = true, applyRequirement = [If(new() { statusNeeded = StatusNeeded.AttackAttribute, value = 110, comparison = ValueCheck.IsGreater })],
            },
            new("Oil") { bonus = new() { useCustomBonus = true, custom = new() { atkAttrBonus = [new() { bonus = [30] }] } } },
            new("Master")
            {
                autoApply = true, applyRequirement = [If(new() { statusNeeded = StatusNeeded.Level, classLevel = true, value = 4, comparison = ValueCheck.IsGreater })],
            },
        ]);
        var hero = Make();
        // The oil is cast by hand. Its bonus of 30 lifts the attribute above 110, and that in turn
        // has to start effect 0.
        Cast(hero, 1);
        hero.Tick(0, 0);
        Assert.Equal([0, 1], hero.Status.Effects.ConvertAll(effect => effect.ID));
        // The level is set before the class changes, so that the new class starts at level 5,
        // which is greater than 4.
        hero.Setting.startClassLevel = 5;
        hero.ChangeClass(Tarv.Classes.Add());
        Assert.True(hero.Status.IsEffectSet(2));
    }

    /// <summary>Without a limit, the first two effects would begin and end for ever. The third has nothing to do with them.</summary>
    [Theory]
    [InlineData("always begins, and causes itself"), InlineData("always begins, and always ends"), InlineData("ends twice at its end")]
    [InlineData("ends the other effect, which ends the first"), InlineData("leaves two of its kind")]
    public void EffectsThatBeginAndEndForEverStopNeitherTheGameNorOthers(string whatItDoes)
    {
        // The first entry adds the effect and the second removes it. Some cases below take only
        // the first one.
        static StatusEffectCast[] AddAndRemove(int effectID) =>
            [new() { effectID = effectID, effectCast = EffectCast.Add }, new() { effectID = effectID, effectCast = EffectCast.Remove }];
        using var world = Start(() =>
        {
            var (flicker, flare) = (new StatusEffectSetting("Flicker"), new StatusEffectSetting("Flare"));
            switch (whatItDoes)
            {
                // The effect may begin only while it is absent, but it also gives itself, so its
                // beginning removes the condition for it and provides a new cause.
                case "always begins, and causes itself":
                    (flicker.autoApply, flicker.autoEffects.effect) = (true, AddAndRemove(0)[..1]);
                    flicker.applyRequirement = [If(new() { statusNeeded = StatusNeeded.StatusEffect, applied = false })];
                    break;
                // There is no condition for the beginning, and being present is the condition for
                // the end. Each state leads straight to the other.
                case "always begins, and always ends":
                    flicker.autoApply = flicker.autoRemove = true;
                    flicker.removeRequirement = [If(new() { statusNeeded = StatusNeeded.StatusEffect, applied = true })];
                    break;
                // Every end adds and removes the effect twice, so that one end causes two more.
                case "ends twice at its end":
                    flicker.endCast = [.. AddAndRemove(0), .. AddAndRemove(0)];
                    break;
                // The end of either effect makes the other one begin and end, which leads back to
                // the first.
                case "ends the other effect, which ends the first":
                    (flicker.endCast, flare.endCast) = (AddAndRemove(1), AddAndRemove(0));
                    break;
                // Each effect that runs out leaves two of its kind, so their number doubles: 1, 2,
                // 4, 8 and so on.
                case "leaves two of its kind":
                    (flicker.stackable, flicker.endAfter) = (EffectStacking.Enabled, EndAfterType.Time);
                    flicker.endCast = [AddAndRemove(0)[0], AddAndRemove(0)[0]];
                    break;
            }
            return [flicker, flare, new("Pain") { autoApply = true, applyRequirement = [If(new() { selectionID = Health, value = 50, comparison = ValueCheck.IsLess })] }];
        });
        var (hero, changes) = (Make(), 0);
        hero.Status.StatusEffectChanged += (_, _) => changes++;
        Cast(hero, 0);
        hero.Status.RemoveEffect(0);
        // The health falls to 40, which is below the 50 that Pain waits for. It has to begin
        // although the others have just used up whatever limit applies to them.
        Hurt(hero, 60);
        // The frames give effects that restart over time the chance to go on, and Pain the time to
        // begin.
        for (var frame = 0; frame < 20; frame++)
        {
            world.Step(0.02f);
            hero.Tick(0.02f, 0.02f);
        }
        Assert.True(hero.Status.IsEffectSet(2));
        // At least two changes show that the effects were active at all. The upper bound shows
        // that they were stopped: sixteen doublings alone would make 65,536.
        Assert.InRange(changes, 2, 50_000);
    }

    [Theory]
    [InlineData(StatusNeeded.InBattle), InlineData(StatusNeeded.TurnState)]
    public void AnEffectThatTheClassGivesOnlyInBattlesEndsWithTheBattle(StatusNeeded condition)
    {
        // The turn state is filled in for both conditions, but it matters only for the one that
        // asks for it.
        var inBattle = new SimpleCombatantRequirement { req = [If(new() { statusNeeded = condition, turnState = CombatantTurnState.InTurn })] };
        using var world = new Fighters
        {
            Effects = () => [new("Fury") { endWithBattle = true }],
            Class = trade => trade.autoEffects = new() { effect = [new() { effectCast = EffectCast.Add, requirementType = RequirementTargetType.User, requirement = inBattle }] },
        }.Start();
        var hero = Make();
        hero.Battle.StartBattle();
        // The battle and the turn have to be set up before SetStartEffects, which is where the
        // class gives the effect if its condition is met.
        hero.Battle.TurnState = CombatantTurnState.InTurn;
        hero.SetStartEffects();
        Assert.True(hero.Status.IsEffectSet(0));
        // Ending the effect isn't enough: the class could give it again at once if the hero still
        // counted as being in battle or in turn.
        hero.Battle.EndBattle();
        Assert.False(hero.Status.IsEffectSet(0));
    }

    [Fact]
    public void AnAutomaticEffectBringsOthersThatNeedIt()
    {
        // Courage comes first in the list but needs Youth, which begins later. A single pass in
        // the order of the list would miss it, so the beginning of Youth has to lead to another
        // check.
        using var world = Start(() =>
        [
            new("Courage") { autoApply = true, applyRequirement = [If(new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = 1, applied = true })] },
            new("Youth") { autoApply = true, applyRequirement = [IfWeak] },
        ]);
        Assert.Equal([0, 1], Make().Status.Effects.ConvertAll(effect => effect.ID));
    }

    /// <summary>
    /// The hero isn't in the scene, and nothing about the hero changes except what the condition checks. Variables are an
    /// exception: they count only when the hero enters the scene.
    /// </summary>
    [Theory]
    [InlineData("a charm"), InlineData("no friend"), InlineData("a behaviour"), InlineData("a variable")]
    public void AnEffectOfTheClassBeginsWhenItsConditionIsMet(string condition)
    {
        // The variable belongs to the general condition, while the other three cases are
        // requirements of the combatant. They are therefore stored in different fields.
        var needs = new SimpleCombatantRequirement();
        if (condition == "a variable")
            needs.condition.gameVariable = [new() { key = new("brave"), type = GameVariableType.Bool }];
        else
            needs.req = [If(condition switch
            {
                "a charm" => new() { statusNeeded = StatusNeeded.Inventory, itemCheck = new() },
                "no friend" => new() { statusNeeded = StatusNeeded.GroupSize, groupSize = 2, groupSizeComparison = ValueCheck.IsLess },
                _ => new() { statusNeeded = StatusNeeded.AIBehaviour },
            })];
        using var world = new Fighters
        {
            Effects = () => [new("Courage")], Combatant = hero => hero.aiBehaviourSlot = [new() { unequip = true }],
            Class = trade => trade.autoEffects = new() { effect = [new() { effectCast = EffectCast.Add, requirementType = RequirementTargetType.Target, requirement = needs }] },
        }.Start();
        // Both join the active group. With two members, the condition of fewer than 2 isn't met
        // until the friend leaves.
        var (friend, hero) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        world.Pass(0.06f);
        // Some time has passed, so an effect that ignores its condition would have begun by now.
        Assert.False(hero.Status.IsEffectSet(0));
        switch (condition)
        {
            case "a charm": hero.Inventory.Add(new ItemShortcut(0, 1)); break;
            case "no friend": hero.Group.Leave(friend); break;
            case "a behaviour": hero.AI.EquipAIBehaviour(0, 0, notify: true); break;
            default:
                // Setting the variable doesn't count by itself while the hero is outside the
                // scene. Giving the hero an object afterwards is what leads to the check.
                Tarv.Game.Variables.Set("brave", true);
                hero.SpawnedObject = world.Add("Hero");
                break;
        }
        // The test doesn't tick the hero or set the start effects. The frames of the world have to
        // notice the change by themselves.
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.True(hero.Status.IsEffectSet(0));
    }

    /// <summary>The second group waits in a camp while the first one fulfils the condition.</summary>
    [Fact]
    public void AnEffectBeginsWhenAGroupBecomesActiveAfterItsConditionWasMet()
    {
        var needs = new SimpleCombatantRequirement { condition = new() { gameVariable = [new() { key = new("brave"), type = GameVariableType.Bool }] } };
        using var world = new Fighters
        {
            Effects = () => [new("Courage")],
            Class = trade => trade.autoEffects = new() { effect = [new() { effectCast = EffectCast.Add, requirementType = RequirementTargetType.Target, requirement = needs }] },
        }.Start();
        Make(Tarv.Game.ActiveGroup);
        // This combatant belongs to the group with index 1, which isn't active yet.
        var waiting = Make(Tarv.Game.PlayerHandler.GetGroup(1));
        Tarv.Game.Variables.Set("brave", true);
        // A frame passes with the variable already set, so the change itself is over before the
        // group becomes active.
        world.Step(0.02f);
        Tarv.Game.PlayerHandler.SetActiveGroup(1);
        // Nothing but the active group has changed since the last frame. The switch itself
        // therefore has to lead to a new check of the conditions.
        world.Step(0.02f);
        Assert.True(waiting.Status.IsEffectSet(0));
    }
}
