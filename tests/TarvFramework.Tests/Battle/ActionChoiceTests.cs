/*
 * Checks how a request to act, whether from a key, a slot, a status effect or an AI, becomes an
 * action with targets or is refused. ActionSelection.GetAction hands the action out through its
 * out parameter and returns true only while the player still has to choose a target. False with an
 * action therefore means ready, and false with null means refused. Getting an action doesn't start
 * it: a test passes it to Actions.Add, and advances time with Step where the effect needs time.
 * Where health is compared, a plain cut takes 10 of 100.
 */
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests which action and which targets are chosen, for example when the player presses a key.</summary>
public class ActionChoiceTests
{
    /// <summary>
    /// Asks for an action as a key press does, with time and costs checked. Target selection is
    /// off, so the request can't stay open: the action is complete or null, and callers judge it by
    /// the out parameter.
    /// </summary>
    private static bool Press(ActionSelection selection, Combatant user, out BaseAction? action, bool auto = true, bool onlyCursor = false) =>
        selection.GetAction(out action, user, checkTime: true, checkUseCosts: true, onlyCursor, useAutoTarget: auto, noTargetSelection: true);

    [Fact]
    public void AnAttackKeyFindsTheEnemyInReach()
    {
        using var duel = new Duel(cut => Duel.Reach(cut, 3), fighter => fighter.aiNearestTarget = true);
        Assert.False(Press(new(), duel.Hero, out var attack));
        Assert.True(attack!.IsType(ActionType.Attack));
        Assert.Equal([duel.Foe], attack.target!);
        duel.Foe.SpawnedObject!.Transform.Position = new(0, 0, 9);
        // With the enemy out of reach, the result is no action at all rather than an action with
        // an empty target list.
        Assert.False(Press(new(), duel.Hero, out attack));
        Assert.Null(attack);
    }

    [Fact]
    public void AnActionThatARuleOrAnEventChoosesForAnEnemyAimsAtThePlayer()
    {
        using var duel = new Duel();
        var cut = new ActionSelection().GetAction(duel.Foe, checkTime: false, checkUseCosts: true, blockBattleCamera: false);
        Assert.Equal([duel.Hero], cut?.target);
    }

    [Fact]
    public void ACutWithoutATargetNeedsNoEnemy()
    {
        using var duel = new Duel(cut => cut.level[0].active!.targetSettings.targetRange = TargetRange.None);
        duel.Foe.SpawnedObject!.Transform.Position = new(0, 0, 90);
        Press(new(), duel.Hero, out var attack);
        // No Step follows, so the state is read directly after the action was added: the hero must
        // be free again at once, without having waited for a target.
        duel.Hero.Actions.Add(attack);
        Assert.Equal((100, CombatantActionState.Available), (duel.Foe.Status[Duel.Health].GetValue(), duel.Hero.Actions.ActionState));
    }

    [Fact]
    public void ACommandForTheCursorNeedsACombatantUnderIt()
    {
        using var duel = new Duel();
        // Nobody is under the cursor. Defending needs no other combatant, as the second press
        // shows, but onlyCursor still refuses the command.
        Assert.False(Press(new() { type = ActionSelectType.Defend }, duel.Hero, out var defend, onlyCursor: true));
        Assert.Null(defend);
        Press(new() { type = ActionSelectType.Defend }, duel.Hero, out defend);
        duel.Hero.Actions.Add(defend);
        Assert.True(duel.Hero.Battle.Defending);
    }

    [Fact]
    public void ABladeHitsOnlyWhileTheCutRuns()
    {
        using var duel = new Duel(cut => cut.level[0].active!.targetSettings.targetRange = TargetRange.None);
        // The cut now lasts 0.5 seconds and does no damage calculation of its own, so that all
        // health lost below comes from the blade.
        Duel.Animate(0.5f, calculates: false);
        var blade = duel.Add<DamageDealer>(duel.Hero, dealer =>
        {
            dealer.type = DamageDealerType.Custom;
            dealer.autoRealTime = true;
            dealer.baseAttack = true;
            dealer.oneTimeDamage = true;
        });
        var body = duel.Add<DamageZone>(duel.Foe, zone => zone.damageFactor = 0.5f);
        // This contact comes before the cut and must do nothing, because the blade deals damage
        // only during its user's action.
        blade.CustomDamage(body.WorldObject, Vector3.Zero, Quaternion.Identity);
        Assert.Equal(100, duel.Foe.Status[Duel.Health].GetValue());
        Press(new(), duel.Hero, out var cut);
        duel.Hero.Actions.Add(cut);
        blade.CustomDamage(body.WorldObject, Vector3.Zero, Quaternion.Identity);
        blade.CustomDamage(body.WorldObject, Vector3.Zero, Quaternion.Identity);
        // The cut's 10 is halved by the zone's factor of 0.5, which leaves 95. The second contact
        // adds nothing because oneTimeDamage lets a cut hit a target once. Otherwise 90 would be
        // left.
        Assert.Equal(95, duel.Foe.Status[Duel.Health].GetValue());
        // This takes the fight past the 0.5 seconds of the cut, so the next contact finds no
        // running action.
        duel.Step(0.6f);
        blade.CustomDamage(body.WorldObject, Vector3.Zero, Quaternion.Identity);
        Assert.Equal(95, duel.Foe.Status[Duel.Health].GetValue());
    }

    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(1, 1, true)]
    [InlineData(1.01f, 1, false)]
    [InlineData(0, -1, false)]
    public void ATargetExactlyHalfwayToTheSideIsStillInFront(float x, float z, bool canTarget)
    {
        using var duel = new Duel();
        duel.Foe.SpawnedObject!.Transform.Position = new(x, 0, z);
        var settings = new TargetSettings { checkUserOrientation = true, userFront = true };
        // The hero looks along positive Z, and the front reaches 45 degrees to each side, limit
        // included. The point (1, 1) lies exactly at 45 degrees, and (1.01, 1) just beyond.
        Assert.Equal(canTarget, settings.CanTarget(duel.Hero, duel.Foe));
    }

    [Fact]
    public void AnActionRemembersPossibleTargetsThatAreOutOfRange()
    {
        using var duel = new Duel(cut => Duel.Reach(cut, 1));
        var settings = TargetSettings.Get(duel.Hero.Abilities.GetCurrentBaseAttack())!;
        var action = Duel.Cut(duel.Hero, duel.Foe);
        // Both fighters are offered. The hero is no valid target for his own cut and appears in
        // neither list, while the enemy is valid but too far away and goes to outOfRange.
        Assert.False(settings.SetTargets(action, duel.Hero, [duel.Hero, duel.Foe]));
        Assert.Empty(action.target!);
        Assert.Equal([duel.Foe], action.outOfRange!);
    }

    [Fact]
    public void ATargetLeavesARangeFartherOutThanItEntersIt()
    {
        using var duel = new Duel(fighters: fighter => fighter.boxRadius = 0.5f);
        var (range, near) = (new Range(5, threshold: 0.5f), false);
        // The order matters, because near carries the last result into the next check. Both radii
        // of 0.5 come off the distance between the centres, so 6.4 metres count as 5.4. That is
        // beyond the range of 5 but within the threshold of 0.5, so a target already inside stays
        // inside. At 6.5 metres, which count as 5.5, it leaves. The height of 3 must not count, or
        // 5.5 metres would become about 6.3.
        foreach (var (distance, expected) in new[] { (6f, false), (5.5f, true), (6.4f, true), (6.5f, false) })
        {
            duel.Foe.SpawnedObject!.Transform.Position = new(0, 3, distance);
            range.CheckInRangeStatus(duel.Hero, duel.Foe, ref near);
            Assert.Equal(expected, near);
        }
        // An angle of 90 degrees turns from positive Z to positive X. With ignoreRadius, the point
        // lies exactly 5 metres from the hero's centre.
        var right = new Range(5, ignoreRadius: true).GetAngledPosition(duel.Hero, 90, localSpace: false, HorizontalPlaneType.XZ);
        Assert.True(Near.Equal(new(5, 0, 0), right));
    }

    /// <summary>
    /// The AI aims straight ahead in the first case, and at the enemy in the others. In the last case, the point is out of reach.
    /// </summary>
    [Theory]
    [InlineData(false, 10, 0, 4)]
    [InlineData(true, 10, 4, 0)]
    [InlineData(true, 3, 0, 0)]
    public void AnAIAimsAtAPointWithinReach(bool atFoe, float reach, float x, float z)
    {
        using var duel = new Duel(cut =>
        {
            Duel.Reach(cut, reach);
            var targeting = cut.level[0].active!.targetSettings;
            targeting.targetRange = TargetRange.None;
            targeting.targetRaycast = new() { active = true, distance = 4, mouseTouch = new(atFoe) };
        });
        duel.Foe.SpawnedObject!.Transform.Position = new(9, 0, 0);
        var action = Duel.Cut(duel.Hero, duel.Foe);
        action.targetRaycast.GetAIPoint(duel.Hero, duel.Foe.SpawnedObject, action);
        // The ray is 4 metres long, so aiming at the enemy 9 metres away gives the point (4, 0,
        // 0). A reach of 3 is shorter than the ray, so no point is set and rayPoint stays at zero.
        Assert.Equal(reach > 3, action.rayTargetSet);
        Assert.True(Near.Equal(new(x, 0, z), action.rayPoint));
    }

    [Fact]
    public void DefendAndEscapeInSlotsOnlyWorkOnTheirUserInBattle()
    {
        using var duel = new Duel(fighters: setting => setting.autoStartBattles = false,
            project: project => project.With<BattleSettings>(section => section.escapeChance = new(100)));
        var (defend, escape) = (duel.Hero.Shortcuts.DefendShortcut, duel.Hero.Shortcuts.EscapeShortcut);
        Assert.True(defend.IsEqual(duel.Foe.Shortcuts.DefendShortcut) && !defend.IsEqual(escape));
        // Defending works only if the user is the sole target. Another fighter is refused, and so
        // is a list that contains the user and someone else.
        Assert.False(defend.Use(duel.Hero, [duel.Foe], true) || defend.Use(duel.Hero, [duel.Hero, duel.Foe], true));
        Assert.True(defend.Use(duel.Hero, [duel.Hero], useAction: true));
        duel.Step(0.1f);
        Assert.True(duel.Hero.Battle.Defending && !duel.Foe.Battle.Defending);
        Assert.True(escape.Use(duel.Hero, [duel.Hero], useAction: false));
        duel.Step(0.1f);
        // The escape chance of 100 makes the result certain. Outside battle the shortcut is
        // unusable even with the time and cost checks turned off.
        Assert.False(duel.Hero.Battle.InBattle || escape.CanUse(duel.Hero, checkTime: false, checkUseCosts: false));
        Assert.IsType<EscapeShortcut>(BaseShortcut.FromSavedGame(escape.SaveGame()));
    }

    /// <summary>The slots of a group hold abilities and items of all its members.</summary>
    [Fact]
    public void AFriendUsesHisOwnAbilityFromTheGroupsSlots()
    {
        using var duel = new Duel(project: project => project.With<AbilitiesSettings>(section => section.data = [.. section.data, new("Heal") { level = [new() { active = new() }] }]));
        var healer = duel.Enter(0, Tarv.Game.ActiveGroup, new(1, 0, 0));
        Tarv.Battle.Join([healer]);
        healer.Abilities.Learn(1, 1);
        // The slot belongs to the group but keeps the healer as owner of the ability. This is why
        // the action below has the healer as its user although the hero presses the key.
        healer.Group.Shortcuts.Current[0] = new(healer, healer.Abilities.Get(1)!);
        var key = new ActionSelection { type = ActionSelectType.Shortcut, slot = new() { isGroupShortcut = true } };
        Press(key, duel.Hero, out var action);
        Assert.Equal(healer, action?.User);
        Assert.Null(key.GetAction(duel.Hero, checkTime: true, checkUseCosts: true, blockBattleCamera: false));
        // An AI usually controls the healer. But the player has pressed the key, and so chooses the target.
        healer.AI.AIControlled = true;
        // Unlike Press, this call leaves target selection on and automatic targets off, so it
        // returns true without an action and opens the selection.
        Assert.True(key.GetAction(out action, duel.Hero, checkTime: true, checkUseCosts: true));
        Assert.Equal((null, true), (action, Tarv.Battle.IsTargetSelectionActive));
    }

    /// <summary>
    /// The attack finds no target, so it isn't possible. If the player were asked for a target, the
    /// AI-controlled combatant would wait forever.
    /// </summary>
    [Fact]
    public void ThePlayerChoosesNoTargetsForAIControlledCombatants()
    {
        using var duel = new Duel(fighters: static fighter => fighter.aiControlledPlayer = fighter.aiStartBlocked = true);
        duel.Hero.AI.AIControlled = true;
        // False with null means refused, and no menu may open. The same request returns true below
        // once the hero is no longer controlled by the AI, because then the player can be asked.
        Assert.False(new ActionSelection().GetAction(out var attack, duel.Hero, checkTime: false, checkUseCosts: true));
        Assert.Equal((null, false), (attack, Tarv.Battle.MenuActive));
        duel.Hero.AI.AIControlled = false;
        Assert.True(new ActionSelection().GetAction(out attack, duel.Hero, checkTime: false, checkUseCosts: true));
    }

    [Theory]
    [InlineData(0), InlineData(1)]
    public void ATwoHandedWeaponStrikesWithTheKeyOfEitherHand(int hand)
    {
        using var duel = new Duel(project: static project => project
            .With<EquipmentPartsSettings>(static section => section.data = [new("Right hand"), new("Left hand")])
            .With<WeaponsSettings>(static section => section.data = [new("Odachi") { equipPart = [true, true], equipType = EquipType.Multi, ownAttack = true, baseAttack = [new()] }])
            .With<ClassesSettings>(static section => section.data[0].equipment = new() { equipPart = [true, true], weapon = [true] }));
        // The weapon is equipped on part 1, the left hand, but takes up both parts. The attack
        // must be found through part 0 as well.
        duel.Hero.Equipment.Equip(1, new EquipShortcut(EquipSet.Weapon, 0, 1, 1), null, false);
        Assert.NotNull(new BaseAttackSelection { useEquipmentPart = true, equipmentPartID = hand }.GetAttack(duel.Hero));
    }

    [Fact]
    public void AForcedAttackThatCostsTooMuchEndsTheTurn()
    {
        using var duel = new Duel(
            cut => (cut.level[0].active!.ownTurnActionCost, cut.level[0].active!.turnActionCostSetting) = (true, new() { cost = new(2) }),
            project: project => project.With<StatusEffectsSettings>(section => section.data = [new("Rage") { autoAttack = true }]),
            type: BattleSystemType.TurnBased);
        duel.Hero.Status.AddEffect(0, null, force: true);
        // The effect forces an attack whose cost of 2 the hero can't pay. The turn counter passes
        // 1 only if the battle moves on instead of waiting for that attack.
        duel.Step(0.5f);
        Assert.True(Tarv.Battle.Turn > 1);
    }

    [Fact]
    public void ACastContinuesWhileAnAutoAttackWaits()
    {
        using var duel = new Duel(
            cut => (cut.level[0].active!.useCastTime, cut.level[0].active!.castTimeValue) = (true, new(0.5f)),
            fighter => fighter.autoAttack = new() { active = !fighter.aiControlled, interval = 0.1f },
            project => project.With<BattleSystemSettings>(section => section.activeTime.dynamicCombat = true), BattleSystemType.ActiveTime);
        duel.Hero.Battle.ActionBar = 1000;
        duel.Hero.Actions.Add(Duel.Cut(duel.Hero, duel.Foe));
        // After 0.2 seconds, the auto attack with its interval of 0.1 is due, while the cast of
        // 0.5 seconds is still running.
        duel.Hero.Actions.Tick(0.2f);
        Assert.True(duel.Hero.Actions.AutoAttacking);
        duel.Step(1);
        // Exactly one cut has landed. 100 would mean that the waiting auto attack had stopped the
        // cast.
        Assert.Equal(90, duel.Foe.Status[Duel.Health].GetValue());
    }
}
