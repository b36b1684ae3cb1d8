/*
 * Checks how a group keeps its member list, battle line-up and leader in step when combatants
 * join, leave or are locked, and what survives saving. Tests get a running game from Start or
 * Fighters, create combatants with Make, change the group and compare the letters from Names, so a
 * string such as "CBA" states both membership and order. Everything is reached through the static
 * Tarv, so a world must exist before a combatant is made.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class GroupTests
{
    private static World Start(int maxBattleGroup = 3)
    {
        var world = World.Create();
        new ProjectBuilder()
            .With<GameSettings>(settings => settings.maxBattleGroup = maxBattleGroup)
            .With<CombatantsSettings>(section => section.data = [new("A"), new("B"), new("C"), new("D")])
            .Start(world);
        return world;
    }

    /// <summary>
    /// The id is an index into the four combatants configured in Start, so 0 gives "A" and 3 gives
    /// "D". With a null group the combatant ends up in a group of its own, so Group can be read
    /// straight afterwards.
    /// </summary>
    private static Combatant Make(int id, Group? group) => Tarv.Combatants.Create(id, group)!;

    private static string Names(IEnumerable<Combatant> list) => string.Concat(list.Select(member => member.GetName()));

    [Fact]
    public void ASingleCombatantLeadsAGroupOfItsOwn()
    {
        using var world = Start();
        var alone = Make(0, null);
        Assert.Same(alone, alone.Group.FieldLeader);
        alone.Group.Remove(alone, setGroup: true, destroyObject: false);
        Assert.Same(alone, alone.Group.FieldLeader);
    }

    [Fact]
    public void ThePlayersBattleGroupDoesNotExceedItsSize()
    {
        using var world = Start(maxBattleGroup: 2);
        var (players, enemies) = (Tarv.Game.ActiveGroup, new Group(1));
        for (var id = 0; id < 3; id++)
        {
            Make(id, players);
            Make(id, enemies);
        }
        // Both groups get A, B and C. The limit of 2 keeps C out of the players' battle line-up
        // but not out of their group, while the enemies, who are not the active group, fight with
        // all three.
        Assert.Equal(("ABC", "AB"), (Names(players.GetGroup()), Names(players.GetBattle())));
        Assert.Equal("ABC", Names(enemies.GetBattle()));
        Assert.Equal("C", Names(players.GetNonBattle()));
    }

    [Fact]
    public void RepeatedSavingAndLoadingChangesNothing()
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), Active("Art"), Active("Song")],
            Effects = () => [new("Glow") { stackable = EffectStacking.Enabled }],
            Parts = () => [new("Finger")],
            Armors = () => [new("Ring") { equipPart = [true], level = [new() { autoEffects = new() { effect = [new() { effectCast = EffectCast.Add }] } }] }],
            Class = trade =>
            {
                trade.equipment = new() { equipPart = [true], weapon = [true], armor = [true] };
                (trade.useClassAbility, trade.classAbility) = (true, new() { id = 1 });
            },
            Shortcuts = settings => settings.autoAddShortcuts = [new() { endIndex = 3 }],
        }.Start();
        var players = Tarv.Game.ActiveGroup;
        Combatant[] members = [Fighters.Make(players), Fighters.Make(players), Fighters.Make(players)];
        // The third member fights first, so Describe has to begin with "2,0" after loading. Saving
        // only who fights, without the order, would fail here.
        players.SetBattleGroup([members[2], members[0]]);
        var ring = new EquipShortcut(EquipSet.Armor, 0, 1, 1);
        members[0].Inventory.AddWhole(ring);
        members[0].Equipment.Equip(0, ring, members[0].Inventory, keepUnequipped: false);
        // Together with the effect that the worn ring gives, this makes the 2 effects expected for
        // the first member. Applying the ring's effect once more on loading would give 3.
        members[0].Status.AddEffect(0, members[0], force: true);
        players.Abilities.Learn(2, 1);
        // The song still waits for a slot when the game is saved.
        for (var i = 0; i < 3; i++)
        {
            Tarv.Game.PlayerHandler.LoadGame(Tarv.Game.PlayerHandler.SaveGame());
            Assert.Equal("2,0 | 2 effects, Art, Song in slot, Song True | 0 effects, Art, Song in slot, Song True | 0 effects, Art, Song in slot, Song True", Describe());
        }

        static string Describe()
        {
            var group = Tarv.Game.ActiveGroup;
            return string.Join(" | ", group.GetGroup().Select(static member => string.Join(", ",
                $"{member.Status.GetStackedEffectCount(0)} effects", member.Abilities.GetClassAbility()?.GetName(),
                $"{member.Shortcuts.Current?[0]?.GetName()} in slot", $"Song {member.Abilities.Has(2, 1)}"))
                .Prepend(string.Join(",", group.GetBattle().Select(group.GetMemberIndex))));
        }

        static Ability Active(string name) => new(name) { level = [new() { active = new() }] };
    }

    [Fact]
    public void TheBattleLeaderStaysTheSameWhenOthersLeave()
    {
        using var world = Start();
        var group = new Group(1);
        var (a, b, c) = (Make(0, group), Make(1, group), Make(2, group));
        group.SetLeader(b, moveOldBack: false);
        Assert.Same(b, group.BattleLeader);
        group.Leave(a);
        Assert.Same(b, group.BattleLeader);
        // The lead passes to C, the one member left. A and B remain listed as inactive.
        group.Leave(b);
        Assert.Same(c, group.BattleLeader);
        Assert.Equal("AB", Names(group.GetInactiveGroup()));
    }

    [Fact]
    public void LockedMembersLeaveTheBattleOnlyWithTheirGroup()
    {
        using var world = Start();
        var group = new Group(1);
        var (_, b) = (Make(0, group), Make(1, group));
        group.LockBattleMember(b);
        // The lock keeps B in the line-up despite this call. Leaving the group altogether does
        // remove B, and the lock goes too.
        group.LeaveBattle(b, destroyObject: false);
        Assert.Equal("AB", Names(group.GetBattle()));
        group.Leave(b);
        Assert.Equal("A", Names(group.GetBattle()));
        Assert.False(group.HasLockedBattleMembers());
    }

    [Fact]
    public void ANewLeaderSendsTheOldOneToTheBack()
    {
        using var world = Start();
        var group = new Group(1);
        var (_, _, x) = (Make(0, group), Make(1, group), Make(2, group));
        group.SetLeader(x, moveOldBack: true);
        Assert.Equal("CBA", Names(group.GetGroup()));
    }

    [Fact]
    public void TheBattleGroupIsReplacedAsAWhole()
    {
        using var world = Start();
        var group = new Group(1);
        var (a, b, stranger) = (Make(0, group), Make(1, group), Make(3, null));
        group.LockBattleMember(a);
        // D is not a member yet, so the call also has to add him to the end of the group. A stays
        // in the group but loses his place in the battle and his lock. The line-up follows the
        // order of the array, hence "DB".
        group.SetBattleGroup([stranger, b]);
        Assert.Equal(("ABD", "DB"), (Names(group.GetGroup()), Names(group.GetBattle())));
        Assert.False(group.HasLockedBattleMembers());
        Assert.Same(group, stranger.Group);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NewMembersBringTheirOwnPossessionsToThePlayer(bool byWayOfOthers)
    {
        using var world = Start();
        var (players, cook) = (Tarv.Game.ActiveGroup, Make(1, null));
        Make(0, players);
        cook.Inventory.AddMoney(0, 30);
        cook.Inventory.Add(new ItemShortcut(0, 2));
        cook.Inventory.Add(new CraftingRecipeShortcut(0, 1));
        if (byWayOfOthers)
        {
            // The band holds 500 from another member. After passing through it, the cook must
            // still bring just his own 30, so his possessions have to stay distinct from those of
            // the others.
            var band = new Group(1);
            Make(2, band).Inventory.AddMoney(0, 500);
            band.Join(cook);
        }
        players.Join(cook);
        var bag = players.Inventory;
        Assert.Equal((30, 2, true), (bag.GetMoney(0), bag.Items.GetCount(0), bag.Crafting.HasRecipe(0, 1)));
    }
}
