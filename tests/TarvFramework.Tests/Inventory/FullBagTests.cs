/*
 * Plays thousands of random inventory actions with a full bag and checks after each one that the
 * number of pieces of every kind is unchanged. Start builds the game and fills the bag, and Count
 * then gives the expected total over bag, hands and ground. Act does one drop, pickup, equip,
 * unequip, save or load and tells whether it took effect. Hero, Bag and Drops read the current
 * world at each use, because a load can replace what they return.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class FullBagTests
{
    /// <summary>
    /// Starts a game in which the hero's inventory is full. The inventory never takes more than four pieces of each kind.
    /// </summary>
    private static World Start(ContentFiles files, InventoryAddType addType)
    {
        var world = files.Open();
        var template = world.Add("Template");
        // The hero's prefab has to outlive the scene load below and the loads during the test.
        template.KeepAcrossLoads();
        new ProjectBuilder()
            .With<SaveGameMenuSettings>(menu => (menu.saveSceneName, menu.dropSaveOption, menu.loadMenu.useInfo) = ("field", SaveOption.Save, false))
            .With<InventorySettings>(bag =>
            {
                (bag.itemAddType, bag.weaponAddType) = (addType, addType);
                (bag.limitQuantity, bag.quantityLimit) = (true, 4);
                (bag.limit, bag.blockAdd, bag.limitValue) = (true, true, new(12));
                bag.itemCollection.show = false;
            })
            .With<ItemsSettings>(section => section.data = [new("Potion") { inventorySpace = 1 }, new("Herb") { inventorySpace = 1 }])
            .With<EquipmentPartsSettings>(section => section.data = [new("Right hand"), new("Left hand")])
            .With<WeaponsSettings>(section => section.data =
            [
                new("Sword") { equipPart = [true, true], inventorySpace = 1 },
                new("Odachi") { equipPart = [true, true], equipType = EquipType.Multi, inventorySpace = 2 },
                new("Dagger") { equipPart = [true, true], inventorySpace = 1 },
            ])
            .With<ClassesSettings>(section => section.data[0].equipment = new() { equipPart = [true, true], weapon = [true, true, true] })
            .With<CombatantsSettings>(section => section.data = [new("Hero") { prefab = template, noStatusDevelopment = true }])
            .Start(world);
        Scenes.Load("field");
        Pass(10);
        Tarv.Game.NewGame(false);
        var hero = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        hero.Init();
        hero.Spawn(new(3, 0, 4), setRotation: true, 90);
        Pass(2);
        // By inventorySpace the three rounds offer 6, 9 and 6, which is 21 against a limit of 12,
        // so the bag is full before the last round.
        for (var id = 0; id < 3; id++)
        {
            hero.Inventory.Add(new EquipShortcut(EquipSet.Weapon, id, 1, 3), markNewContent: true);
            hero.Inventory.Add(new ItemShortcut(Math.Min(id, 1), 3), markNewContent: true);
        }
        return world;
    }

    /// <summary>
    /// One frame is 0.02 seconds, so three frames pass 0.06.
    /// </summary>
    private static void Pass(int frames) => World.Current.Pass(frames * 0.02f);

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static List<IShortcut> Bag => Hero.Inventory.GetContent(addMoney: false);

    private static IEnumerable<ItemCollector> Drops => World.Current.FindAll<ItemCollector>();

    /// <summary>Counts the pieces of each kind that are in the bag, worn or lying on the ground.</summary>
    private static string Count()
    {
        // Both hands are added without removing duplicates, so a two-handed piece must be held by
        // just one of the two slots or it would count twice.
        IEnumerable<IShortcut> worn = [Hero.Equipment[0].Equipment!, Hero.Equipment[1].Equipment!];
        var all = Bag.Concat(worn.Where(piece => piece != null)).Concat(Drops.SelectMany(drop => drop.ItemList));
        // Stacks are summed by name and sorted, so splitting or moving them does not change the
        // text: two swords in the bag and one in a hand give "3 Sword". A kind with no pieces left
        // vanishes from the text, which also makes the comparison fail.
        return string.Join(", ", all.GroupBy(stack => stack.GetName()).OrderBy(kind => kind.Key).Select(kind => $"{kind.Sum(stack => stack.Quantity)} {kind.Key}"));
    }

    [Theory]
    [InlineData(InventoryAddType.Add)]
    [InlineData(InventoryAddType.AutoStack)]
    [InlineData(InventoryAddType.AutoSplit)]
    public void WithAFullInventoryNoPieceIsEverLostOrDoubled(InventoryAddType addType)
    {
        using var files = new ContentFiles().With("field.scene", """{ "objects": [] }""");
        using var world = Start(files, addType);
        // The fixed seed repeats the same choices in each run, so a failure at step i can be
        // reproduced. The expected text is taken after Start, when the bag has already refused
        // what did not fit.
        var (random, expected, done) = (new Random(7), Count(), new int[6]);
        // Saves once up front, so that a load has something to read even if it is drawn before the
        // first save.
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX));
        for (var i = 0; i < 10_000; i++)
        {
            // The shares are 35, 30, 20, 13, 1 and 1 percent: 97 unequips, 98 saves and 99 loads.
            // Saving and loading thus come to about 100 times each in 10,000 steps.
            var action = random.Next(100) switch { < 35 => 0, < 65 => 1, < 85 => 2, < 98 => 3, < 99 => 4, _ => 5 };
            done[action] += Act(action, random) ? 1 : 0;
            Assert.True(Count() == expected, $"After {i} and {action}: {Count()} instead of {expected}");
        }
        // Guards against a run that passes because some action hardly ever took effect.
        Assert.All(done, times => Assert.True(times > 50));
        Assert.Empty(EngineLog.Lines);
    }

    private static bool Act(int action, Random random)
    {
        // An action whose guard fails, such as a drop from an empty bag, falls to the default and
        // is not counted as done.
        switch (action)
        {
            case 0 when Bag.Count > 0:
                var dropped = Bag[random.Next(Bag.Count)];
                // The upper bound is exclusive, so a stack of 3 gets an amount from 1 to 4. Asking
                // for one more than there is must not create a piece.
                Hero.Inventory.Drop(dropped, random.Next(1, dropped.Quantity + 2), showNotification: false, showConsole: false);
                return true;
            case 1 when Drops.Any():
                var before = Drops.Count();
                Drops.ElementAt(random.Next(before)).StartEvent((WorldObject?)null);
                Pass(3);
                // A pickup counts only if a drop has gone, as a full bag may leave it on the
                // ground.
                return Drops.Count() < before;
            case 2 when Bag.Find(stack => stack is EquipShortcut) != null:
                var pieces = Bag.FindAll(stack => stack is EquipShortcut);
                // The part can be -1, 0 or 1, so calls that name no hand are tried as well.
                return Hero.Equipment.Equip(random.Next(-1, 2), (EquipShortcut)pieces[random.Next(pieces.Count)], Hero.Inventory);
            case 3:
                // Counts as done even if the hand was empty.
                Hero.Equipment.Unequip(random.Next(2), Hero.Inventory, reset: true);
                return true;
            case 4:
                return Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX);
            case 5:
                var loads = Tarv.SaveGame.Load(SaveGameHandler.RETRY_INDEX);
                // Waits until the saved game is loaded. The number of frames that this takes depends on the machine.
                for (var frame = 0; frame < 10_000 && (Tarv.SaveGame.IsLoading || Hero == null); frame++)
                    Pass(1);
                return loads;
            default:
                return false;
        }
    }
}
