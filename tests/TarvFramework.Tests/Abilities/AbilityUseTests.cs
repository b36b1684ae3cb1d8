/*
 * Checks what using an ability does to the health of its user and its targets, and what the
 * preview shows beforehand. Start builds a game with a single ability, which a test can alter
 * through a callback, and Use runs the first level of that ability directly on the given
 * combatants. Combatants begin with 100 health, so the expected numbers follow from a cost of 5
 * and a damage of 30.
 */
using System;
using System.Collections.Generic;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class AbilityUseTests
{
    /// <summary>Starts a game in which ability 0 takes 30 health from each target and costs its user 5.</summary>
    private static World Start(Action<ActiveAbility>? change = null, Func<StatusEffectSetting[]>? effects = null) => new Fighters
    {
        Abilities = () =>
        {
            var active = new ActiveAbility { useCost = Loss(5), targetChange = Loss(30), counterable = true };
            // Runs after the defaults are set, so a test can replace any of them.
            change?.Invoke(active);
            return [new("Bolt") { level = [new() { active = active }] }];
        },
        Effects = effects,
    }.Start();

    /// <summary>
    /// The amount is positive and the operator subtracts it. Changes without this operator, as in
    /// the tests for healing, add their value.
    /// </summary>
    private static StatusChange Loss(int health) =>
        new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = health }] };

    /// <summary>
    /// A list passed as such is handed on without a copy, so the caller sees changes that the
    /// ability makes to its targets. Separate combatants are collected in a new list.
    /// </summary>
    private static void Use(Combatant user, params List<Combatant> targets) => new AbilityShortcut(0, 1, AbilityActionType.Ability).GetActiveLevel()!
        .Use(user, targets, Tarv.Abilities.Get(0), animate: true, AbilityActionType.Ability, null, null);

    private static int HealthOf(Combatant combatant) => combatant.Status[Health].GetValue();

    [Fact]
    public void TheUserPaysOnceAndEachTargetIsHurt()
    {
        using var world = Start();
        var (user, first, second) = (Make(), Make(), Make());
        Use(user, first, second);
        // The user pays 5 once, not once for each target.
        Assert.Equal((95, 70, 70), (HealthOf(user), HealthOf(first), HealthOf(second)));
    }

    [Fact]
    public void AMirrorTurnsAnAbilityBackOnItsUser()
    {
        using var world = Start(active => active.reflectable = true, () => [new("Mirror") { reflectAbilities = true }]);
        var (user, target) = (Make(), Make());
        target.Status.AddEffect(0, target);
        List<Combatant> targets = [target];
        Use(user, targets);
        // The user loses 5 as the cost and 30 from its own ability. The list must name the user as
        // the target afterwards, so that later steps act on the right combatant.
        Assert.Equal((65, 100), (HealthOf(user), HealthOf(target)));
        Assert.Equal([user], targets);
    }

    [Fact]
    public void ImmuneAndMissedTargetsLoseNothing()
    {
        using var world = Start(active => (active.useHitChance, active.hitChance) = (true, new(0)), () => [new("Ward") { blockChangesAbilities = true }]);
        var (user, warded, missed) = (Make(), Make(), Make());
        warded.Status.AddEffect(0, warded);
        Use(user, warded, missed);
        Assert.Equal((100, 100), (HealthOf(warded), HealthOf(missed)));
    }

    [Fact]
    public void PointingAtAHealShowsWhatItWouldDo()
    {
        using var world = Start(active =>
        {
            // Without this, the cost of 5 would mix with the healing, as the hero is both user and
            // target.
            active.useCost = new();
            active.targetSettings.targetType = TargetType.Ally;
            // The upper limit is exclusive: 10 to 20 points are possible, so the preview runs from
            // 60 to 70 while the real health stays at 50.
            active.targetChange.consume = [new() { statusID = Health, valueOrigin = ValueOrigin.Random, randomMin = 10, randomMax = 21 }];
        });
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Status[Health].InitValue(50);
        hero.Status.SelectedShortcutChanged(new(hero, [hero], new AbilityShortcut(0, 1, AbilityActionType.Ability)));
        Assert.Equal((60, 70, 50), (hero.Status[Health].GetPreviewValue(false), hero.Status[Health].GetPreviewValueMax(false), HealthOf(hero)));
        hero.Status.SelectedShortcutChanged(null);
        Assert.False(hero.Status.PreviewAvailable);
    }

    [Fact]
    public void OnlyRevivalReachesTheDead()
    {
        var revives = false;
        using var world = Start(active => active.targetChange = new() { consume = [new() { statusID = Health, value = 20 }] });
        var (user, fallen) = (Make(), Make());
        fallen.Status[Health].InitValue(0);
        fallen.Dead = true;
        // The first round heals without revival and must change nothing. The second allows
        // revival, and the same 20 points bring the fallen back.
        foreach (var expected in new[] { (true, 0), (false, 20) })
        {
            // Changes the ability's definition in the running game, which Use looks up anew in
            // each round.
            Tarv.Abilities.Get(0).level[0].active!.revive = revives;
            Use(user, fallen);
            Assert.Equal(expected, (fallen.Dead, HealthOf(fallen)));
            revives = true;
        }
    }
}
