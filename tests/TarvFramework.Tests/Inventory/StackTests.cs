/*
 * Checks how an inventory merges, splits, limits and removes stacks of items. Start builds a world
 * with three items and the chosen stacking and limit, Add puts in a fresh stack, and Quantities
 * reads back the stacks in their order. Most tests compare a few exact steps; the last one runs
 * thousands of random steps against a simple count per item.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class StackTests
{
    /// <summary>
    /// A limit of 0 means that there is none, since limitQuantity is only switched on above 0.
    /// </summary>
    private static World Start(InventoryAddType addType = InventoryAddType.Add, int limit = 0) => new Fighters
    {
        Inventory = settings => (settings.itemAddType, settings.limitQuantity, settings.quantityLimit) = (addType, limit > 0, limit),
        Items = () => [new("Potion"), new("Herb"), new("Stone")],
    }.Start();

    private static List<int> Quantities(Inventory inventory) =>
        inventory.GetContent(addMoney: false, addWeapons: false, addArmors: false).ConvertAll(stack => stack.Quantity);

    /// <summary>
    /// Makes a new stack for each call. Tests that need to keep hold of a stack call the
    /// inventory's own Add instead.
    /// </summary>
    private static bool Add(Inventory inventory, int id, int quantity) => inventory.Add(new ItemShortcut(id, quantity), markNewContent: true);

    /// <summary>
    /// The same five potions, added as 2 and 3, stay apart, become one stack or fall into single
    /// pieces. The total is 5 in each case.
    /// </summary>
    [Theory]
    [InlineData(InventoryAddType.Add, "2 3")]
    [InlineData(InventoryAddType.AutoStack, "5")]
    [InlineData(InventoryAddType.AutoSplit, "1 1 1 1 1")]
    public void ItemsAreStackedAsTheSettingsSay(InventoryAddType addType, string stacks)
    {
        using var world = Start(addType);
        var inventory = Make().Inventory;
        Add(inventory, 0, 2);
        Add(inventory, 0, 3);
        Assert.Equal(stacks, string.Join(' ', Quantities(inventory)));
        Assert.Equal(5, inventory.Items.GetCount(0));
    }

    /// <summary>Both parts keep all variables, even those that saved games leave out.</summary>
    [Fact]
    public void BothPartsOfASplitStackKeepItsVariables()
    {
        using var world = Start();
        // Saved games now leave out the variables, so a copy made by way of saved data would lose
        // them and fail the test.
        Tarv.SaveGameMenu.gameVariableSelector = Selector.None;
        var blessed = new ItemShortcut(0, 3);
        blessed.Variables.Set("blessed", true);
        Assert.True(((ItemShortcut)blessed.Split(1)).Variables.GetBool("blessed"));
        var cut = new AbilityShortcut(0, 1, AbilityActionType.Ability);
        cut.Variables.Set("blessed", true);
        Assert.True(((AbilityShortcut)cut.GetCopy(1)).Variables.GetBool("blessed"));
    }

    [Fact]
    public void OnlyItemsWithinTheLimitAreAdded()
    {
        using var world = Start(limit: 5);
        var inventory = Make().Inventory;
        List<int> changes = [];
        inventory.ContentChanged += (_, _, _, _, quantity) => changes.Add(quantity);
        Add(inventory, 0, 2);
        // Three of the five still fit, and a partial success returns true. The next call finds no
        // room, returns false and raises no event, so the changes are 2 and 3.
        Assert.True(Add(inventory, 0, 5));
        Assert.False(Add(inventory, 0, 5));
        Assert.Equal([2, 3], changes);
    }

    [Fact]
    public void DisplaysAreNotifiedOfAllNewItemsOnceInTheNextFrame()
    {
        using var world = Start();
        var (inventory, notifications) = (Make(Tarv.Game.ActiveGroup).Inventory, 0);
        // Lets a frame pass before the handler is attached, so that a notification still waiting
        // from the setup is not counted.
        world.Step(0.02f);
        inventory.Changed += () => notifications++;
        Add(inventory, 0, 2);
        Add(inventory, 1, 3);
        Assert.Equal(0, notifications);
        world.Step(0.02f);
        // The second step shows that the notification is not repeated in later frames.
        world.Step(0.02f);
        Assert.Equal(1, notifications);
    }

    [Fact]
    public void TheGivenStackIsEmptiedBeforeTheFirstOne()
    {
        using var world = Start();
        var inventory = Make().Inventory;
        var meant = new ItemShortcut(0, 4);
        Add(inventory, 0, 3);
        Add(inventory, 0, 3);
        inventory.Add(meant);
        // The stacks are 3, 3 and the given 4. Removing five empties the given stack first,
        // although it is last, and takes the missing one from the front: 2 and 3 remain.
        inventory.Remove(meant, 5);
        Assert.Equal([2, 3], Quantities(inventory));
        // Without a given stack the removal starts at the front: all of the 2, then two of the 3,
        // which leaves 1.
        inventory.Items.Remove(0, 4);
        Assert.Equal([1], Quantities(inventory));
    }

    [Fact]
    public void NoPieceIsLostOrDoubledWhateverHappens()
    {
        using var world = Start(InventoryAddType.AutoStack);
        // The fixed seed repeats the same steps in each run, so a failure can be reproduced.
        var (inventory, other, random) = (Make().Inventory, new Inventory(), new Random(7));
        var expected = new int[3];
        for (var i = 0; i < 3000; i++)
        {
            var (id, quantity) = (random.Next(3), random.Next(1, 6));
            switch (random.Next(5))
            {
                // Two of five numbers add, so adding is twice as likely as removing and the
                // inventory rarely runs empty.
                case 0 or 1:
                    Add(inventory, id, quantity);
                    expected[id] += quantity;
                    break;
                case 2:
                    inventory.Items.Remove(id, quantity);
                    // Removing more than there is takes what is there, so the expected count stops
                    // at 0.
                    expected[id] = Math.Max(0, expected[id] - quantity);
                    break;
                // Picking out pieces may split stacks but must not change any total, so nothing is
                // added to or taken from the expected counts.
                case 3:
                    inventory.Items.Get(id, quantity, []);
                    break;
                case 4:
                    // Moves everything through saved data into the other inventory and back. The
                    // other one is used again each time, so LoadGame has to replace its old
                    // content or pieces would be doubled.
                    other.LoadGame(inventory.SaveGame());
                    inventory.Clear();
                    inventory.Add(other);
                    break;
            }
            Assert.Equal(expected, new[] { 0, 1, 2 }.Select(inventory.Items.GetCount));
        }
        // Each piece takes one unit of space here, so the space in use has to equal the number of
        // pieces after all the adding and removing.
        Assert.Equal(expected.Sum(), inventory.Space);
    }
}
