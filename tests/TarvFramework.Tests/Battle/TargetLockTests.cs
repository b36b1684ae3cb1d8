/*
 * Tests the lock that a player puts on an enemy by key, by click or automatically, and how menus
 * and the mark on the target follow it. Fight builds a battle with one TargetSelection, either for
 * the whole group or for single members. A test then presses keys or the mouse, and reads the
 * result through Locked, which asks the hero's group, and Marked, which looks for the cursor
 * object in the world. Locked reads group state, so the test with individual selection asks the
 * members' own SelectedTargets instead.
 */
using System;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests targets that the player locks before choosing an action.</summary>
public class TargetLockTests
{
    /// <summary>
    /// The settings built in Fight name their keys through MenuFight, so a press reaches the lock
    /// only while MenuFight binds those names to these same keys.
    /// </summary>
    private const Key Next = Key.N, Previous = Key.B, Nearest = Key.M;

    private static MenuFight Fight(Action<TargetSelection>? change = null, Action<BattleMenu>? menu = null, bool isGroup = true) => new(menu, project =>
        project.With<BattleSettings>(section =>
        {
            // The defaults come first and the test's change second, so a test can add to the
            // settings or override them.
            var locked = new TargetSelection
            {
                nextKey = MenuFight.Next, previousKey = MenuFight.Previous, nearestKey = MenuFight.Nearest,
                useTargetCursor = true, cursorPrefab = World.Current.Add("Mark"),
            };
            change?.Invoke(locked);
            if (isGroup)
                section.groupTargetSelection = [locked];
            else
                section.individualTargetSelection = [locked];
        }));

    private static string? Locked(MenuFight fight) => fight.Hero.Group.SelectedTargets[0]?.GetName();

    /// <summary>
    /// Returns the name of the combatant who is marked as the locked target; null if nobody is. Fails if several are marked.
    /// </summary>
    private static string? Marked(MenuFight fight)
    {
        // The step lets the cursor catch up with a lock that has just changed. Without it the mark
        // could still show the state before the key press.
        fight.Step();
        // The prefab itself stays in the world under the name "Mark", so the search is for the
        // name of its copy. The copy's parent is the marked combatant.
        return fight.World.Objects.SingleOrDefault(thing => thing.Name == "Mark(Clone)")?.Transform.Parent?.WorldObject.Name;
    }

    [Fact]
    public void KeysSwitchBetweenLivingEnemies()
    {
        using var fight = Fight();
        Assert.Null(Locked(fight));
        // With two enemies the choice wraps around in both directions: Next goes from Monk back to
        // Ronin, and Previous from Ronin to Monk. The last key must leave Monk locked, because his
        // death below has to end the lock.
        foreach (var (key, target) in new[]
        {
            (Next, "Ronin"), (Next, "Monk"), (Next, "Ronin"), (Previous, "Monk"), (Previous, "Ronin"), (Nearest, "Monk"),
        })
        {
            fight.Press(key);
            Assert.Equal((target, target), (Locked(fight), Marked(fight)));
        }
        ArenaFight.Kill(fight.Monk);
        fight.Step(0.1f);
        Assert.Null(Locked(fight));
        Assert.Null(Marked(fight));
    }

    [Fact]
    public void IfNobodyIsLockedTheNearestEnemyIsLockedAutomatically()
    {
        using var fight = Fight(locked => locked.autoSelect = true);
        fight.Step(0.1f);
        Assert.Equal("Monk", Locked(fight));
        ArenaFight.Kill(fight.Monk);
        fight.Step(0.1f);
        Assert.Equal("Ronin", Locked(fight));
        // No step runs between this call and the check, so automatic selection gets no chance to
        // lock Ronin again first.
        Tarv.Game.SceneLoaded();
        Assert.Null(Locked(fight));
    }

    /// <summary>A click on a friend or on the empty field ends the lock.</summary>
    [Theory]
    [InlineData(-2, 4, "Monk")]
    [InlineData(1, 6, "Ronin")]
    [InlineData(-3, 0, null)]
    [InlineData(5, 8, null)]
    public void AClickLocksAnEnemy(float x, float z, string? target)
    {
        using var fight = Fight(locked => (locked.clickControl, locked.allowClickRemove) = (new(active: true), true));
        // Ronin is locked before the click, so the null cases prove that a lock is removed, and
        // the Monk case that it moves.
        fight.Press(Next);
        // The mouse needs screen coordinates. The point lies at height 1, so the click hits a
        // combatant's body rather than the ground at its feet.
        var at = Camera.Main!.WorldToScreen(new(x, 1, z));
        fight.World.Move(new(at.X, at.Y));
        fight.World.PressMouse(0);
        fight.Step();
        fight.World.ReleaseMouse(0);
        fight.Step();
        Assert.Equal(target, Locked(fight));
    }

    [Fact]
    public void TheMenuUsesTheLockedTargetWithoutAsking()
    {
        using var fight = Fight(menu: menu => menu.useGroupTarget = true);
        fight.Press(Nearest);
        fight.Open();
        fight.Press(Key.Return);
        // A single Return was enough: the cut took 10 from Monk at once, with no target choice in
        // between.
        Assert.Equal((90, 100), (ArenaFight.HealthOf(fight.Monk), ArenaFight.HealthOf(fight.Ronin)));
        // A heal ignores the locked enemy.
        fight.Open();
        Assert.Equal("[Hero] Friend", fight.Press(Key.Down, Key.Return, Key.Down, Key.Return));
    }

    [Fact]
    public void TheMenuAsksForATargetIfTheLockedOneIsTooFarAway()
    {
        using var fight = Fight(menu: menu => menu.useGroupTarget = true);
        // A reach of 5 separates the two enemies. Monk stands near (-2, 4), about 4.5 from the
        // hero, and Ronin near (1, 6), about 6.1. The locked Ronin is thus out of reach and the
        // menu offers Monk alone.
        Duel.Reach(Tarv.Abilities.Get(MenuFight.Cut), 5);
        fight.Press(Next);
        Assert.Equal("Ronin", Locked(fight));
        fight.Open();
        Assert.Equal("[Monk]", fight.Press(Key.Return));
    }

    [Fact]
    public void TheMarkShowsTheTargetOfTheChoosingMember()
    {
        using var fight = Fight(locked => locked.inMenus = true, isGroup: false);
        fight.Press(Nearest);
        Assert.Equal("Monk", Marked(fight));
        // The friend now chooses and has no lock of its own, so the mark disappears although the
        // hero's lock on Monk remains. Once the friend cancels, the hero's lock is shown again.
        fight.Friend.Actions.Choose(newTurn: true, autoCallMenu: true);
        Assert.Null(Marked(fight));
        fight.Press(Next);
        Assert.Equal(("Monk", "Ronin", "Ronin"), (fight.Hero.SelectedTargets[0]!.GetName(), fight.Friend.SelectedTargets[0]!.GetName(), Marked(fight)));
        MenuFight.Press(fight.Friend, Key.RightControl);
        Assert.Equal("Monk", Marked(fight));
    }

    [Fact]
    public void ALockAppliesOnlyToTheActionsInItsSettings()
    {
        using var fight = Fight();
        // The first selection sets no limits and so accepts ability 0 and item 0. The second lists
        // index 1 only, and therefore refuses 0.
        var (all, some) = (new TargetSelection(), new TargetSelection
        {
            limitAbilityUse = true, limitAbility = new() { ability = [1] }, limitItemUse = true, limitItem = new() { item = [1] }, autoAttackTarget = true, aaPlayerOnly = true,
        });
        Assert.Equal((true, false, true), (all.CanUseAbility(0, 0), some.CanUseAbility(0, 0), some.CanUseAbility(1, 0)));
        Assert.Equal((true, false, true), (all.CanUseItem(0, 0), some.CanUseItem(0, 0), some.CanUseItem(1, 0)));
        // Auto attacks work the other way round: without autoAttackTarget the lock is not used for
        // them. With aaPlayerOnly it counts for the hero but not for his friend.
        Assert.Equal((false, true, false), (all.UseAutoAttackTarget(fight.Hero), some.UseAutoAttackTarget(fight.Hero), some.UseAutoAttackTarget(fight.Friend)));
    }
}
