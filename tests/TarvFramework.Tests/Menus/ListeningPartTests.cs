/*
 * Checks that each menu part subscribes to its user's changes while its screen is open and lets go
 * afterwards. CountListeners reads the private field behind each owner's Changed event by
 * reflection, so each owner's own class must declare that event without custom accessors, or the
 * lookup finds no field. The test compares counts before opening, while open, after a change of
 * user and after closing.
 */
using System;
using System.Linq;
using System.Reflection;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class ListeningPartTests
{
    /// <summary>Returns how many listeners there are for changes of the members, their possessions and their groups.</summary>
    private static int CountListeners(params Combatant[] members) => members.SelectMany(member => new object[] { member, member.AI, member.Inventory, member.Equipment, member.Research, member.Group }).Distinct()
        .Sum(owner => ((Delegate?)owner.GetType().GetField("Changed", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner))?.GetInvocationList().Length ?? 0);

    [Theory]
    [InlineData(typeof(AbilityMenuPart))]
    [InlineData(typeof(AbilityTreeMenuPart))]
    [InlineData(typeof(StatusValueUpgradeMenuPart))]
    [InlineData(typeof(AIBehaviourMenuPart))]
    [InlineData(typeof(AIRulesetMenuPart))]
    [InlineData(typeof(InventoryMenuPart))]
    [InlineData(typeof(EquipmentMenuPart))]
    [InlineData(typeof(GroupMenuPart))]
    [InlineData(typeof(ResearchMenuPart))]
    public void AMenuPartListensToItsUserOnlyWhileItIsOpen(Type type)
    {
        var world = new Fighters { More = PlayedMenu.Boxes("List", "Next", "Last") }.Start();
        var (hero, friend) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        // Others may be listening already, so the later counts are compared with this one and not
        // with zero.
        var before = CountListeners(hero, friend);
        using var menu = new PlayedMenu(world, (BaseMenuPart)Activator.CreateInstance(type)!);
        var open = CountListeners(hero, friend);
        Assert.True(open > before);
        // The part must leave the hero's events when it joins the friend's, which keeps the total
        // the same.
        PlayedMenu.Screen.Combatant = friend;
        Assert.Equal(open, CountListeners(hero, friend));
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass(20);
        Assert.Equal((MenuStatus.Closed, before), (PlayedMenu.Screen.Status, CountListeners(hero, friend)));
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        // No Pass follows here: this way of closing must end the listening at once.
        PlayedMenu.Screen.CloseImmediate();
        Assert.Equal(before, CountListeners(hero, friend));
    }
}
