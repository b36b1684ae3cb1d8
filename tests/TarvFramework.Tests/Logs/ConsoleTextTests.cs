/*
 * Checks the lines that game events write to the consoles of the game and of single combatants.
 * xUnit creates the class anew for each test, so the constructor starts a fresh world with two
 * group members, one item and a sword of three levels, and Dispose ends it. The tests trigger an
 * event and compare what Read returns, which also empties the console for the next check.
 */
using System;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Gui;

public class ConsoleTextTests : IDisposable
{
    private readonly World world;
    private readonly Combatant hero, friend;

    public ConsoleTextTests()
    {
        world = new Fighters
        {
            Items = () => [new("Potion")],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { level = [new() { useDurability = true, maxDurability = new(40) }, new() { lvlPoints = 10 }, new() { lvlPoints = 20 }] }],
        }.Start();
        (hero, friend) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        friend.SetName("Friend");
        (Tarv.ConsoleSettings.useConsole, Tarv.ConsoleSettings.useCombatantConsoles) = (true, true);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Strips the codes that reset the format, so that the expected lines can be plain text.
    /// Clearing the console means that a second call returns only what was written since the first.
    /// </summary>
    private static string[] Read(ConsoleHandler? console)
    {
        var lines = console!.GetLines().Replace(TextCode.ResetFormat, "").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        console.Clear();
        return lines;
    }

    [Fact]
    public void EachEventIsWrittenAsALine()
    {
        var (console, sword, potion) = (Tarv.ConsoleSettings, new EquipShortcut(EquipSet.Weapon, 0, 1, 1), Tarv.Items.Get(0));
        // Sets the durability to the level's maximum of 40, from which the change below subtracts.
        sword.InitDurability(hero);
        // This text shows the change with one decimal and the new value rounded: 40 - 2.5 = 37.5
        // appears as 38.
        console.durabilityDecreaseWeapon.text = ["%un's %n: %c1 to % of %m"];
        foreach (var (act, line) in new (Action, string)[]
        {
            (() => hero.Inventory.Add(new ItemShortcut(0, 3), showConsole: true), "Hero, Friend finds Potion (3)."),
            (() => console.inventoryRemoveItem.Print(hero, potion, 2), "Hero drops Potion (2)."),
            (() => console.statusIncreaseSV.Print(hero, Tarv.StatusValues.Get(Strength), 5), "Hero +5 Strength."),
            (() => sword.ChangeDurability(hero, 2.5f, SimpleOperator.Sub), "Hero's Sword: -2.5 to 38 of 40"),
            (() => console.learnGroupAbility.PrintLearnRange([hero, friend], potion), "Hero, Friend learn Potion"),
            (() => console.actionChangeMember.Print(hero, friend), "Hero is exchanged for Friend."),
            (() => console.joinGroup.Print(friend), "Friend joins the group."),
            (() => console.actionItem.Print(hero, [hero, friend], null, potion), "Hero uses Potion on Hero, Friend."),
        })
        {
            act();
            // Comparing with a one-element list also fails if an event writes nothing or writes
            // twice.
            Assert.Equal([line], Read(Tarv.Game.Console));
        }
    }

    [Fact]
    public void EveryCombatantConcernedGetsTheLineOnce()
    {
        var text = new ConsoleTextActionPreview("%un hits %tn.") { usePerCombatant = true };
        text.Print(hero, [hero, friend], null, null);
        Assert.Equal(["Hero hits Hero.", "Hero hits Friend."], Read(Tarv.Game.Console));
        // The hero is both user and target of the first line, but it appears once in his console.
        // The friend gets only the line that names him.
        Assert.Equal(["Hero hits Hero.", "Hero hits Friend."], Read(hero.Console));
        Assert.Equal(["Hero hits Friend."], Read(friend.Console));
        text.enabled = false;
        text.Print(hero, [friend], null, null);
        // The earlier Read emptied this console, so any line in it now would come from the
        // disabled text.
        Assert.Empty(Read(hero.Console));
    }

    [Fact]
    public void ASwordReportsEachLevelThatItGains()
    {
        // A single call with 20 reaches both thresholds, 10 for level 2 and 20 for level 3, and
        // writes a line for each level in ascending order.
        new EquipShortcut(EquipSet.Weapon, 0, 1, 1).CheckLevelUp(hero, 20);
        Assert.Equal(["Hero Sword reaches level 2.", "Hero Sword reaches level 3."], Read(Tarv.Game.Console));
    }
}
