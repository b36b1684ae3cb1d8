/*
 * Checks how an inventory handles money, space limits, weight effects, saved games and dropped
 * items. Each test describes its world with a Fighters object, whose callbacks change settings and
 * data, and calls Start before it makes combatants. It then acts on a combatant's Inventory and
 * reads back counts, space, events or status effects. Where the inventory type is not set to
 * Individual, members of the active group share their space and load.
 */
using System.Collections.Generic;
using TarvFramework.Formulas.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class InventoryTests
{
    [Fact]
    public void MoneyReportsEachChangeAtOnceButToDisplaysOncePerFrame()
    {
        using var world = new Fighters().Start();
        var inventory = Make().Inventory;
        // One list entry per content event, against a plain count of display notifications, shows
        // that the two are raised at different rates.
        var (changes, notifications) = (new List<int>(), 0);
        inventory.ContentChanged += (_, _, _, _, quantity) => changes.Add(quantity);
        inventory.Changed += () => notifications++;
        inventory.AddMoney(0, 30);
        inventory.AddMoney(0, -10);
        // Only 20 is left after 30 - 10, so the event must report the 20 really taken and not the
        // 50 asked for.
        inventory.SubMoney(0, 50);
        Assert.Equal([30, -10, -20], changes);
        // FireChanged is called directly instead of letting a frame pass. The first call delivers
        // one notification for all three changes, and the second has nothing left to report.
        inventory.FireChanged();
        inventory.FireChanged();
        Assert.Equal((0, 1), (inventory.GetMoney(0), notifications));
    }

    [Fact]
    public void MoneyNeverOverflows()
    {
        using var world = new Fighters().Start();
        var inventory = Make().Inventory;
        inventory.AddMoney(0, int.MaxValue);
        inventory.AddMoney(0, 5);
        // With a second currency the balances add up to more than an int can hold. IsEmpty must
        // still be false, which a wrapped, negative sum could spoil.
        inventory.AddMoney(1, 5);
        Assert.Equal((int.MaxValue, false), (inventory.GetMoney(0), inventory.IsEmpty));
        // int.MaxValue + int.MinValue is -1, so the balance has to stop at 0.
        inventory.AddMoney(0, int.MinValue);
        Assert.Equal(0, inventory.GetMoney(0));
    }

    [Fact]
    public void AHeavyLoadHasTheEffectOfTheHighestLevelReached()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Laden"), new("Crushed")],
            Inventory = settings =>
            {
                (settings.type, settings.limit, settings.limitValue) = (CombatantScope.Individual, true, new(100));
                // The percentages refer to the limit of 100, so the effects begin at loads of 50
                // and 90.
                settings.fullCast = [new() { percent = 50, effectID = 0 }, new() { percent = 90, effectID = 1 }];
            },
        }.Start();
        var hero = Make();
        var status = hero.Status;
        // The loads add up over the loop: 95 reaches both levels but sets only the higher effect,
        // 95 - 35 = 60 falls back to the lower one, and 60 - 50 = 10 clears both.
        foreach (var (space, laden, crushed) in new[] { (95f, false, true), (-35f, true, false), (-50f, false, false) })
        {
            Assert.True(hero.Inventory.CheckSpace(space, true));
            Assert.Equal((laden, crushed), (status.IsEffectSet(0), status.IsEffectSet(1)));
        }
    }

    [Fact]
    public void InAGroupOnlyTheFirstMemberIsBurdened()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Laden")],
            Inventory = settings => (settings.limit, settings.limitValue, settings.fullCast) = (true, new(50), [new() { percent = 50, effectID = 0 }]),
        }.Start();
        // Each member brings a limit of 50, so the group can carry 100. A load of 60 is then 60
        // percent, above the level of 50, and burdens the first member only.
        var (first, second) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        first.Inventory.CheckSpace(60, true);
        Assert.Equal((100f, true, false), (second.Inventory.TotalSpace, first.Status.IsEffectSet(0), second.Status.IsEffectSet(0)));
        // The limit shrinks to 50 while the load of 60 stays, so the inventory becomes full
        // without anything being added.
        Tarv.Game.ActiveGroup.Leave(second);
        Assert.Equal((50f, true), (first.Inventory.TotalSpace, first.Inventory.Full));
    }

    [Fact]
    public void ANewCombatantIsStrongEnoughForItsStartItems()
    {
        using var world = new Fighters
        {
            Inventory = settings =>
            {
                settings.type = CombatantScope.Individual;
                settings.limit = true;
                settings.blockAdd = true;
                settings.limitValue = new() { type = NumberValueType.Formula };
            },
            Items = () => [new("Stone") { inventorySpace = 8 }],
            Combatant = hero => hero.itemDrop = [new() { type = ItemDropType.Item, quantity = 1 }],
        }.Start();
        // The formula must be in place before Make, because the start items are added while the
        // combatant is created. With blockAdd on, the stone of size 8 is kept only if the strength
        // of 50 already counts as the limit.
        Tarv.Formulas.data = [new("Carries") { startIndex = 0, step = [new StatusValueStep { id = Fighters.Strength }] }];
        var bag = Make().Inventory;
        Assert.Equal((1, 50f), (bag.Items.GetCount(0), bag.TotalSpace));
    }

    [Fact]
    public void AFullInventoryRefusesOnlyWhatDoesNotFit()
    {
        using var world = new Fighters
        {
            Inventory = settings =>
            {
                settings.type = CombatantScope.Individual;
                settings.limit = true;
                settings.limitValue = new(10);
                settings.blockAdd = true;
            },
        }.Start();
        var inventory = Make().Inventory;
        // Filling the space exactly is allowed and does not count as full. Full turns true with
        // the refused 0.5, although Space stays at 10, and a request for no space still succeeds
        // afterwards.
        Assert.True(inventory.CheckSpace(10, true));
        Assert.False(inventory.Full);
        Assert.False(inventory.CheckSpace(0.5f, true));
        Assert.Equal((true, 10f), (inventory.Full, inventory.Space));
        Assert.True(inventory.CheckSpace(0, true));
    }

    [Fact]
    public void SavedMoneyOfARemovedCurrencyIsLeftOut()
    {
        using var world = new Fighters().Start();
        var (inventory, other) = (Make().Inventory, new Inventory());
        inventory.AddMoney(0, 7);
        var saved = inventory.SaveGame();
        // Adds an entry for an unknown currency to the saved data, as if the currency had been
        // removed since. Loading must skip it and still restore the 7 of currency 0.
        saved.GetFile("money")!.Set("9", 5);
        other.LoadGame(saved);
        Assert.Equal((7, 0), (other.GetMoney(0), other.GetMoney(9)));
    }

    [Fact]
    public void ItemsAddedBeyondTheLimitAlsoCountAsWeight()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Laden")],
            Items = () => [new("Anvil") { inventorySpace = 60 }],
            Inventory = settings => (settings.limit, settings.limitValue, settings.fullCast) = (true, new(50), [new() { percent = 50, effectID = 0 }]),
            More = project => project.With<ConsoleSettings>(console => console.useConsole = true),
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        // An anvil of size 60 goes in despite the limit of 50, since blockAdd is not set here. It
        // must then count as weight: the inventory is full and the effect is set.
        hero.Inventory.AddWhole(new ItemShortcut(0, 1));
        Assert.Equal((true, true), (hero.Inventory.Full, hero.Status.IsEffectSet(0)));
        // The inventory is already full and the effect already set, so a second anvil must not
        // write to the console again.
        var lines = Tarv.Game.Console.GetLines();
        hero.Inventory.AddWhole(new ItemShortcut(0, 1));
        Assert.Equal(lines, Tarv.Game.Console.GetLines());
    }

    [Fact]
    public void ItemsDroppedByACompanionWithoutABodyLieBesideTheLeader()
    {
        // Individual inventories let the companion drop from a bag of its own, while only the
        // leader has a spawned object that can give the place for the drop.
        using var world = new Fighters { Inventory = settings => settings.type = CombatantScope.Individual, Items = () => [new("Potion")] }.Start();
        var (leader, friend) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        leader.SpawnedObject = world.Add();
        var potion = new ItemShortcut(0, 2);
        friend.Inventory.Add(potion);
        friend.Inventory.Drop(potion, 2, showNotification: false, showConsole: false);
        Assert.Equal((0, 2), (friend.Inventory.Items.GetCount(0), Assert.Single(Assert.Single(world.FindAll<ItemCollector>()).ItemList).Quantity));
    }
}
