/*
 * Checks how collectors give items to the hero's bag, as single finds, random finds, chests or
 * drops, and what the scene remembers of them afterwards. The constructor starts a new world with
 * one hero for each test. Put then places a collector, Interact or StartEvent starts it, and Pass
 * lets the game react before the asserts. Open dialogues are operated through Tarv.GUI.Focus, by
 * setting a selection and pressing OK. Settings and scene memory are reached through the static
 * Tarv, so a test can change them after the world has started.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class ItemCollectorTests : IDisposable
{
    /// <summary>
    /// These ids are positions in the Items list that the constructor builds, so its order must
    /// stay: the potion first, then the herb.
    /// </summary>
    private const int Potion = 0, Herb = 1;

    private readonly World world;
    private readonly Combatant hero;

    public ItemCollectorTests()
    {
        // The bag takes up to five of each item: three potions and five herbs fit together, a
        // sixth herb does not. With the collection dialogue hidden, a single find goes into the
        // bag without a window to confirm.
        world = new Fighters
        {
            Items = () => [new("Potion"), new("Herb") { prefab = World.Current.Add("Leaf"), spawnOffset = new(0, 2, 0) }],
            Inventory = bag => (bag.itemCollection.show, bag.limitQuantity, bag.quantityLimit) = (false, true, 5),
        }.Start();
        hero = Make(Tarv.Game.ActiveGroup);
        hero.SpawnedObject = world.Add("Hero");
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Places a collector and lets it start. All share sceneID 7 and boxID "chest" unless fill
    /// changes them, so a second call with the same ids plays the part of entering the scene again.
    /// </summary>
    private ItemCollector Put(Action<ItemCollector> fill, Vector3 at = default)
    {
        var found = world.Add("Find");
        found.Transform.Position = at;
        // The object stays inactive until its fields are set. Otherwise the collector could start
        // with default values and without its items.
        found.Active = false;
        var collector = found.Add<ItemCollector>();
        (collector.sceneID, collector.boxID, collector.startType) = (7, "chest", EventStartType.Interact);
        // This runs after the defaults above, so a test can replace any of them.
        fill(collector);
        found.Active = true;
        Pass();
        return collector;
    }

    /// <summary>
    /// Lets a tenth of a second go by. That is enough for a collector to react, but tests that
    /// close a dialogue also step the world by 2 before they go on.
    /// </summary>
    private void Pass() => world.Pass(0.1f);

    private int Held(int id) => hero.Inventory.Items.GetCount(id);

    private static ItemGain Gain(int id, int quantity, float chance = 100) => new() { id = id, quantity = quantity, chance = chance };

    [Fact]
    public void AFoundItemIsTakenOnceAndDoesNotReturn()
    {
        var find = Put(find => find.item = [Gain(Herb, 2)], new(3, 0, 0));
        // The leaf appears at the place of the find plus the spawn offset of the herb: (3, 0, 0) +
        // (0, 2, 0) = (3, 2, 0).
        Assert.Contains(world.Objects, thing => thing.Name.StartsWith("Leaf") && thing.Transform.Position == new Vector3(3, 2, 0));
        find.Interact();
        // The second call comes before a frame has passed. If it counted, the hero would hold four
        // herbs, which the limit of five would not prevent.
        find.Interact();
        Pass();
        Assert.Equal((2, false, true), (Held(Herb), find.IsAlive(), Tarv.Control.CanInteract));
        // The prefab is an object called Leaf too, so only leaves at the X of the find are looked
        // for.
        Assert.DoesNotContain(world.Objects, thing => thing.Name.StartsWith("Leaf") && thing.Transform.Position.X == 3);
        // A new collector with the same sceneID 7 has to vanish at once, because the scene
        // remembers that this item was taken.
        Assert.False(Put(find => find.item = [Gain(Herb, 2)]).IsAlive());
    }

    [Fact]
    public void AHiddenItemAppearsEvenIfItWasInactiveForAWhile()
    {
        // The variable "spring" is not set yet, so the herb stays hidden. The check repeats every
        // 0.02 seconds, well within one Pass.
        var find = Put(find =>
        {
            (find.item, find.autoDestroy) = ([Gain(Herb, 1)], false);
            (find.spawnUseConditions, find.repeatCheckSpawn, find.repeatCheckTime) = (true, true, 0.02f);
            find.variableCondition.gameVariable = [new() { key = new("spring"), type = GameVariableType.Bool }];
        }, new(3, 0, 0));
        // Being inactive for a while must not end the repeated check, or the herb would never
        // appear.
        find.WorldObject.Active = false;
        Pass();
        find.WorldObject.Active = true;
        Pass();
        // Without this check, a leaf that was there from the beginning would pass the test as
        // well.
        Assert.Equal(0, Leaves());
        Tarv.Game.Variables.Set("spring", true);
        Pass();
        Assert.Equal(1, Leaves());

        int Leaves() => world.Objects.Count(static thing => thing.Name.StartsWith("Leaf") && thing.Transform.Position.X == 3);
    }

    [Fact]
    public void AChestKeepsWhatDoesNotFitAndGivesNothingTwice()
    {
        // Three potions and five herbs fill the bag up to its herb limit. The sixth herb finds no
        // room, so one stack stays in the chest.
        var chest = Put(Fill);
        chest.Interact();
        Pass();
        Assert.Equal((3, 5, 1), (Held(Potion), Held(Herb), chest.ItemList.Count));
        // The object is replaced, but the boxID is the same. The new chest must show the one
        // remembered stack instead of its three original ones, or the hero would get three more
        // potions.
        EngineObject.DestroyNow(chest.WorldObject);
        var again = Put(Fill);
        again.Interact();
        Pass();
        Assert.Equal((3, 5, 1), (Held(Potion), Held(Herb), again.ItemList.Count));
        Assert.False(Tarv.Control.ControlMapsBlocked);

        static void Fill(ItemCollector chest) => (chest.collectionType, chest.autoTakeAll, chest.item)
            = (CollectionType.Box, true, [Gain(Potion, 3), Gain(Herb, 5), Gain(Herb, 1)]);
    }

    [Fact]
    public void ItemsLeftInAChestAreThereWhenItIsOpenedAgain()
    {
        var dialogue = Tarv.InventorySettings.itemBoxCollection;
        // Each press of OK now takes a single item, without asking for a quantity.
        dialogue.takeQuantity.type = QuantityType.One;
        // The bag is already at its limit for herbs, while potions still have room.
        hero.Inventory.Add(new ItemShortcut(Herb, 5), markNewContent: true);
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 5), Gain(Herb, 1)]));
        chest.Interact();
        Pass();
        // Takes two potions and tries to take the herb. There is no room for another herb, so its button does nothing.
        foreach (var choice in new[] { 0, 0, 1 })
        {
            Tarv.GUI.Focus!.Content!.Selection = choice;
            Tarv.GUI.Focus.Content.OkPressed(false);
        }
        Assert.Equal((2, 5), (Held(Potion), Held(Herb)));
        dialogue.Close();
        // Gives the dialogue time to finish closing before the chest is started again.
        world.Step(2);
        Pass();
        chest.Interact();
        Pass();
        // Two of five potions are gone, and the herb was never taken. The reopened chest has to
        // list what is left, in the same order.
        Assert.Equal([3, 1], chest.ItemList.Select(stack => stack.Quantity));
    }

    [Fact]
    public void AnOpenChestShowsNewItemsAndWhichOnesFit()
    {
        var dialogue = Tarv.InventorySettings.itemBoxCollection;
        (dialogue.showExit, dialogue.takeQuantity.type) = (true, QuantityType.All);
        hero.Inventory.Add(new ItemShortcut(Herb, 5));
        Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Herb, 1)])).Interact();
        Pass();
        var list = Tarv.GUI.Focus!.Content!;
        // The list holds the herb at 0 and the exit at 1, so this selects the exit.
        list.Selection = 1;
        Tarv.Game.Scene.AddToItemBox("chest", [Gain(Potion, 2)], useAddType: false);
        // Four herbs remain in the bag, so the one in the chest fits now. The open dialogue has to
        // notice this by itself.
        hero.Inventory.Remove(new ItemShortcut(Herb, 1), 1, false, false);
        Pass();
        // The new potions come before the exit and move it from 1 to 2. The selection moves along,
        // so the player does not take something by accident.
        Assert.Equal(2, list.Selection);
        // The potions at 1 go first. Taking the herb at 0 first would move them to another index.
        foreach (var choice in new[] { 1, 0 })
        {
            list.Selection = choice;
            list.OkPressed(false);
        }
        Assert.Equal((2, 5), (Held(Potion), Held(Herb)));
    }

    /// <summary>The last member of the group can leave before the chest opens, or while it is open.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AChestClosesIfNobodyIsThereToTakeAnything(bool isOpen)
    {
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 2)]));
        if (isOpen)
            Open();
        // Only his membership ends. His object stays in the world, so the chest has to notice the
        // empty group and not a missing figure.
        Tarv.Game.ActiveGroup.Remove(hero, setGroup: true, destroyObject: false);
        if (!isOpen)
            Open();
        Pass();
        // The chest has to end its event and give back control and focus, or the game would stay
        // blocked by a window that nobody can use.
        Assert.Equal((false, false, null), (chest.EventStarted, Tarv.Control.Blocked, Tarv.GUI.Focus));
        Assert.Equal(2, Assert.Single(chest.ItemList).Quantity);
        // A chest that looks for the bag of a missing member would leave errors in the log.
        Assert.Empty(EngineLog.Lines);

        void Open()
        {
            chest.StartEvent(starter: null);
            Pass();
        }
    }

    [Fact]
    public void AChestPreviewsItsItemsOnlyWhileItHasTheFocus()
    {
        Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 5)])).Interact();
        Pass();
        Assert.Equal(Potion, Tarv.GUI.PreviewShortcut?.Shortcut.ID);
        // Allows another box to take the focus while the chest is still open.
        Tarv.GUI.FocusBlocked = false;
        var other = Tarv.GUIBoxes.Create(0);
        other.Content = new DialogueContent("", choice: [new("Wait")]);
        other.InitIn();
        // The preview belongs to the focused box, so it has to go as soon as the other box takes
        // over, without waiting for a frame.
        Assert.Equal((true, null), (other.Focused, Tarv.GUI.PreviewShortcut));
    }

    /// <summary>Rounding errors must not make the total size of the items exceed the limit.</summary>
    [Fact]
    public void TenItemsOfATenthEachFitIntoASpaceOfOne()
    {
        (Tarv.InventorySettings.limit, Tarv.InventorySettings.blockAdd, Tarv.InventorySettings.limitValue) = (true, true, new(1));
        // Switches off the limit of five for each item, so that only the total space of 1 counts.
        Tarv.InventorySettings.limitQuantity = false;
        Tarv.Items.Get(Herb).inventorySpace = 0.1f;
        // Adding 0.1 ten times in single precision gives about 1.0000001, which a plain comparison
        // would refuse. The tenth herb has to fit, and the eleventh, at 1.1, must not.
        for (var i = 0; i < 11; i++)
            hero.Inventory.Add(new ItemShortcut(Herb, 1));
        Assert.Equal(10, Held(Herb));
    }

    [Fact]
    public void EmptyingAFactionsChestCountsAsTheft()
    {
        Tarv.Factions.Get(1).changeItem = -10;
        // Starts from a known sympathy of 0, so the result shows just the change of -10 that the
        // theft causes.
        Tarv.Game.Faction.ChangeSympathy(1, hero.Group.FactionID, 0, SimpleOperator.Set);
        Tarv.InventorySettings.itemBoxCollection.takeQuantity.type = QuantityType.One;
        Put(chest =>
        {
            chest.collectionType = CollectionType.Box;
            chest.item = [Gain(Potion, 1)];
            chest.useFaction = true;
            chest.factionID = 1;
        }).Interact();
        Pass();
        // This takes the only potion and thereby empties the chest.
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Pass();
        Assert.Equal((1, -10), (Held(Potion), Tarv.Game.Faction.GetSympathy(1, hero.Group.FactionID)));
    }

    [Fact]
    public void AnEmptiedChestShowsNoDescription()
    {
        var dialogue = Tarv.InventorySettings.itemBoxCollection;
        dialogue.takeQuantity.type = QuantityType.All;
        (dialogue.showDescription, dialogue.description) = (true, new() { always = true });
        Tarv.Items.Get(Potion).languageInfo![0].description = "Heals.";
        Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 1)])).Interact();
        Pass();
        // Proves that the description is shown at first. Otherwise, its absence at the end would
        // mean nothing.
        Assert.Contains("Heals.", Described());
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Pass();
        Assert.DoesNotContain("Heals.", Described());

        // Collects the texts of the boxes. A box with other content, or with none, counts as an
        // empty text, so the search does not fail on it.
        static string[] Described() => [.. Tarv.GUI.GetBoxes(0).Select(static box => (box.Content as DialogueContent)?.Text ?? "")];
    }

    /// <summary>
    /// One press to the right raises the quantity to two, which Return confirms: two are taken and
    /// three stay. Right Control cancels the question. If the chest closes while the question is
    /// open, even Return must take nothing.
    /// </summary>
    [Theory]
    [InlineData(Key.Return, false, 2, 3)]
    [InlineData(Key.RightControl, false, 0, 5)]
    [InlineData(Key.Return, true, 0, 5)]
    public void ThePlayerChoosesHowManyToTake(Key answer, bool closesMeanwhile, int taken, int left)
    {
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 5)]));
        chest.Interact();
        Pass();
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        if (closesMeanwhile)
            Tarv.InventorySettings.itemBoxCollection.Close();
        foreach (var key in new[] { Key.Right, answer })
        {
            // A frame passes before each key, so the question is open and ready to receive it.
            Pass();
            world.Tap(key);
        }
        Pass();
        // The question must also release the focus, whichever way it ends.
        Assert.Equal((taken, left, false), (Held(Potion), chest.ItemList[0].Quantity, Tarv.GUI.FocusBlocked));
    }

    /// <summary>A quest can ask for items, and its event takes them as soon as the player has enough.</summary>
    [Fact]
    public void ItemsThatAnEventTakesAtOnceDoNotStayInTheChest()
    {
        // The hero takes all five potions, and the handler removes four of them at once, so one is
        // left. A chest that compared the bag before and after would see a gain of one and wrongly
        // keep four.
        Tarv.InventorySettings.itemBoxCollection.takeQuantity.type = QuantityType.All;
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 5)]));
        hero.Inventory.ContentChanged += static (bag, _, _, _, change) =>
        {
            // Only gains are answered, so the removal does not set off another removal.
            if (change > 0)
                bag.Items.Remove(Potion, 4);
        };
        chest.Interact();
        Pass();
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Pass();
        Assert.Equal((1, 0), (Held(Potion), chest.ItemList.Count));
    }

    [Fact]
    public void CollectorsWithoutAnIdAreRememberedOneByOne()
    {
        Tarv.InventorySettings.itemBoxCollection.autoClose = true;
        // Builds two single finds at 1 and 2, and two boxes at 3 and 4. They share the sceneID of
        // -1, so the scene has to tell them apart in another way, although each holds the same
        // potion.
        ItemCollector[] Enter() => [.. new[] { 1, 2, 3, 4 }.Select(place => Put(find =>
        {
            find.sceneID = -1;
            find.boxID = "";
            find.collectionType = place < 3 ? CollectionType.Single : CollectionType.Box;
            find.autoTakeAll = true;
            find.item = [Gain(Potion, 1)];
        }, new(place, 0, 0)))];
        var finds = Enter();
        // Takes one find of each kind and leaves its neighbour alone.
        foreach (var taken in new[] { finds[0], finds[2] })
        {
            taken.Interact();
            Pass();
        }
        // The taken single find has vanished by itself. The others are destroyed here, as if the
        // scene had been left.
        foreach (var find in finds.Where(find => find.IsAlive()))
            EngineObject.DestroyNow(find.WorldObject);
        // A taken single find is no longer alive, while an emptied box still stands there but
        // refuses to open. The condition covers both cases.
        Assert.Equal([false, true, false, true], Enter().Select(find => find.IsAlive() && find.CanInteract(EventStartType.Interact, null)));
    }

    [Fact]
    public void AnEmptiedChestOpensAgainWhenAnEventHasFilledIt()
    {
        Tarv.InventorySettings.itemBoxCollection.autoClose = true;
        var chest = Put(chest => (chest.collectionType, chest.autoTakeAll, chest.item) = (CollectionType.Box, true, [Gain(Potion, 1)]));
        chest.Interact();
        Pass();
        // With autoClose, an empty chest has nothing to show, so it refuses to start.
        Assert.False(chest.Interact());
        Tarv.Game.Scene.ClearBox("chest", empty: false);
        // The herbs are added through the scene and not through the collector, so the chest has to
        // look up its content again when it is asked.
        Tarv.Game.Scene.AddToItemBox("chest", [Gain(Herb, 2)], useAddType: false);
        Assert.True(chest.Interact());
        Pass();
        Assert.Equal((1, 2), (Held(Potion), Held(Herb)));
    }

    /// <summary>Thieves empty the chest into which the player is looking, and bring back something else.</summary>
    [Fact]
    public void AnOpenChestHoldsWhatEventsHaveLeftInIt()
    {
        var dialogue = Tarv.InventorySettings.itemBoxCollection;
        dialogue.takeQuantity.type = QuantityType.All;
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 1)]));
        chest.Interact();
        Pass();
        Tarv.Game.Scene.ClearBox("chest", empty: true);
        // No frame has passed since the box was cleared, so the dialogue may still list the
        // potion. Taking it must give nothing.
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Assert.Equal(0, Held(Potion));
        Tarv.Game.Scene.AddToItemBox("chest", [Gain(Herb, 1)], useAddType: false);
        Pass();
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Assert.Equal((0, 1), (Held(Potion), Held(Herb)));
        // These herbs arrive just before the dialogue closes. Closing must not write an older list
        // back over them, so "3" has to be remembered.
        Tarv.Game.Scene.AddToItemBox("chest", [Gain(Herb, 3)], useAddType: false);
        dialogue.Close();
        world.Step(2);
        Pass();
        Assert.Equal("3", Remembered("chest"));
    }

    /// <summary>Otherwise, two ids would share one list, and loading a game would make two of each thing in it.</summary>
    [Fact]
    public void AChestWithANewIdHasItsOwnContent()
    {
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 2)]));
        // The herb is added to the list of "chest" only. It must not turn up in the barrel, whose
        // content comes from the two potions of the collector.
        Tarv.Game.Scene.AddToItemBox("chest", [Gain(Herb, 1)], useAddType: false);
        chest.boxID = "barrel";
        Visit();
        Assert.Equal(("2 1", "2"), (Remembered("chest"), Remembered("barrel")));
        // Once its list is cleared, "chest" starts again with the two potions, without the herb.
        Tarv.Game.Scene.ClearBox("chest", empty: false);
        chest.boxID = "chest";
        Visit();
        Assert.Equal("2", Remembered("chest"));

        // Opens and closes the chest without taking anything, so a change in what is remembered
        // comes from the id alone.
        void Visit()
        {
            chest.Interact();
            Pass();
            Tarv.InventorySettings.itemBoxCollection.Close();
            world.Step(2);
            Pass();
        }
    }

    /// <summary>
    /// Gives the quantities of the stacks in their order, such as "2 1" for two potions and one
    /// herb.
    /// </summary>
    private static string Remembered(string id) => Tarv.Game.Scene.GetItemBox(id, out var content) ? string.Join(' ', content.Select(stack => stack.Quantity)) : "";

    /// <summary>
    /// With None, a drop is lost when the scene is left. With Game, it returns while the game goes
    /// on but is not saved. With Save, it is also there after loading.
    /// </summary>
    [Theory]
    [InlineData(SaveOption.None, 0, 0)]
    [InlineData(SaveOption.Game, 1, 0)]
    [InlineData(SaveOption.Save, 1, 1)]
    public void DroppedItemsReturnUntilSomebodyTakesThem(SaveOption option, int inScene, int inSavedGame)
    {
        var (bag, scene) = (Tarv.InventorySettings, Tarv.Game.Scene);
        bag.dropOffsetX = new(-1, 1);
        bag.dropOffsetY = default;
        bag.dropOffsetZ = new(-1, 1);
        Tarv.SaveGameMenu.dropSaveOption = option;
        scene.Drop(new(10, 0, 5), new ItemShortcut(Potion, 1));
        // The offset is random, within 1 of the drop point on X and Z. The place is kept to prove
        // that a returning item lies where it was and is not thrown anew.
        var place = Assert.Single(Dropped).Transform.Position;
        Assert.True(place is { X: >= 9 and <= 11, Y: 0, Z: >= 4 and <= 6 });
        Enter();
        Assert.Equal(Enumerable.Repeat(place, inScene), Dropped.Select(drop => drop.Transform.Position));
        // The game is saved before anybody takes the item, so loading may bring it back although
        // it is taken below.
        var saved = scene.SaveGame();
        foreach (var drop in Dropped)
            drop.Get<ItemCollector>()!.Interact();
        Pass();
        Enter();
        // Only a drop that returned could be picked up, so the hero holds as many potions as
        // inScene says.
        Assert.Equal((0, inScene), (Dropped.Length, Held(Potion)));
        // Empties the memory of the scene first, so what appears after loading comes from the
        // saved data alone.
        scene.Clear();
        scene.LoadGame(saved);
        Enter();
        Assert.Equal(inSavedGame, Dropped.Length);

        // Leaves and enters the scene: the dropped objects are destroyed, and the scene has to
        // create them again from memory.
        void Enter()
        {
            foreach (var drop in Dropped)
                EngineObject.DestroyNow(drop);
            scene.SceneLoaded();
            Pass();
        }
    }

    /// <summary>The owner stands on the ground, and others stand all around. The 2D game is seen from the side.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void DroppedItemsFallOntoTheGroundBetweenPeople(bool isFlat)
    {
        if (isFlat)
        {
            (Tarv.GameSettings.horizontalPlane, Tarv.GameSettings.raycastType) = (HorizontalPlaneType.XY, RaycastType.Only2D);
            (Tarv.GameControls.playerControl.type, Tarv.GameControls.playerControl.useJump) = (PlayerControlType.Button, true);
        }
        Tarv.InventorySettings.dropOnGround = true;
        // The box is 1 high with its middle at -0.5, so the top of the ground is at 0.
        AddShape(world.Add("Ground"), new(20, 1, 20), new(0, -0.5f, 0));
        var friend = Make(Tarv.Game.ActiveGroup);
        friend.SpawnedObject = world.Add("Friend");
        // The friend covers 2 units to each side and reaches up to 0.5. An item that landed on him
        // would lie at 0.5 instead of 0.
        AddShape(friend.SpawnedObject, new(4, 0.5f, 4), new(0, 0.25f, 0));
        for (var i = 0; i < 20; i++)
            Tarv.Game.Scene.Drop(default, new ItemShortcut(Potion, 1));
        Pass();
        Assert.Equal(20, Dropped.Length);
        Assert.All(Dropped, static drop => Assert.Equal(0, drop.Transform.Position.Y, 0.01f));

        // The same shapes serve both kinds of physics. The flat one leaves out the depth.
        void AddShape(WorldObject thing, Vector3 size, Vector3 middle)
        {
            thing.Transform.Position = middle;
            if (isFlat)
                thing.Add<BoxCollider2D>().Size = new(size.X, size.Y);
            else
                thing.Add<BoxCollider>().Size = size;
        }
    }

    /// <summary>
    /// Returns a new array on each call, so a loop can destroy the drops while it goes through
    /// them.
    /// </summary>
    private WorldObject[] Dropped => [.. world.Objects.Where(thing => thing.Name == "_ItemDrop:Potion")];

    /// <summary>
    /// A chance of 0 leaves the collector without items. It then vanishes, but counts as collected
    /// only if setVariablesOnChance is set. A box stays even when it is empty.
    /// </summary>
    [Theory]
    [InlineData(CollectionType.Single, 0, false, false)]
    [InlineData(CollectionType.Single, 100, false, true)]
    [InlineData(CollectionType.Random, 0, true, false)]
    [InlineData(CollectionType.Box, 0, false, true)]
    public void ACollectorWithoutItemsVanishesUnlessItIsABox(CollectionType type, float chance, bool counts, bool stays)
    {
        var find = Put(find => (find.collectionType, find.item, find.setVariablesOnChance) = (type, [Gain(Potion, 1, chance)], counts));
        Assert.Equal(stays, find.IsAlive());
        Assert.Equal(counts, Tarv.Game.Scene.IsItemCollected(Scenes.Active.Name, 7));
    }

    [Fact]
    public void AFullInventoryLeavesAnItemWhereItIs()
    {
        // Four and two make six, one more than the limit. The find is not split: the hero gets
        // neither potion until one of his four is gone, and then 3 + 2 = 5 fits.
        hero.Inventory.Add(new ItemShortcut(Potion, 4), markNewContent: true);
        var find = Put(find => find.item = [Gain(Potion, 2)]);
        find.Interact();
        Pass();
        Assert.Equal((4, true, true), (Held(Potion), find.IsAlive(), Tarv.Control.CanInteract));
        hero.Inventory.Remove(new ItemShortcut(Potion, 1), 1);
        find.Interact();
        Pass();
        Assert.Equal((5, false), (Held(Potion), find.IsAlive()));
    }

    [Theory]
    [InlineData(CollectionType.Single)]
    [InlineData(CollectionType.Box)]
    public void ACollectorDestroyedWhileOpenLeavesNothingBehind(CollectionType type)
    {
        // The window for single finds is shown here, and the box cannot be cancelled, so both
        // kinds stay open until their object is destroyed.
        var (bag, waiting) = (Tarv.InventorySettings, new Waiting());
        (bag.itemCollection.show, bag.itemBoxCollection.allowCancel) = (true, false);
        var find = Put(find => (find.collectionType, find.item) = (type, [Gain(Herb, 2)]), new(3, 0, 0));
        find.StartEvent(waiting);
        Pass();
        Assert.Equal((false, 0), (Tarv.Control.CanInteract, waiting.Ended));
        EngineObject.DestroyNow(find.WorldObject);
        world.Step(2);
        Pass();
        // Whoever waits for the event must be told just once, or he would wait forever or go on
        // twice.
        Assert.Equal((true, 1, null), (Tarv.Control.CanInteract, waiting.Ended, Tarv.GUI.Focus));
        Assert.DoesNotContain(world.Objects, thing => thing.Name.StartsWith("Leaf") && thing.Transform.Position.X == 3);
    }

    /// <summary>
    /// The second collector starts while the first is still busy, so it has to wait for its turn
    /// without getting lost.
    /// </summary>
    [Theory]
    [InlineData(CollectionType.Single)]
    [InlineData(CollectionType.Box)]
    public void TwoItemsFoundTogetherAreShownOneAfterTheOther(CollectionType type)
    {
        var bag = Tarv.InventorySettings;
        bag.itemCollection.show = true;
        bag.itemBoxCollection.showTakeAll = true;
        // Puts the entry that takes everything at the top, so OK empties the chest, which then
        // closes by itself.
        bag.itemBoxCollection.takeAllFirst = true;
        bag.itemBoxCollection.autoClose = true;
        foreach (var id in new[] { Potion, Herb })
            Put(find =>
            {
                find.collectionType = type;
                // Each needs its own ids. With shared ones, the second would count as the first,
                // which is already taken.
                find.boxID = $"{id}";
                find.sceneID = id;
                find.item = [Gain(id, 1)];
            }).StartEvent((IEventStarter?)null);
        for (var count = 1; count <= 2; count++)
        {
            Pass();
            Tarv.GUI.Focus!.Content!.OkPressed(false);
            world.Step(2);
            Pass();
            // After the first window, one item is held and the second window still blocks the
            // player. He is free only after both.
            Assert.Equal((count, count == 2), (Held(Potion) + Held(Herb), Tarv.Control.CanInteract));
        }
    }

    [Fact]
    public void TheLastFoundItemIsNotShownInTheNextGame()
    {
        // The window would stay for 60 seconds, far longer than this test runs, so only clearing
        // the game can close it in time.
        var settings = Tarv.InventorySettings.itemCollection;
        (settings.show, settings.autoClose, settings.closeAfter) = (true, true, 60);
        Put(find => find.item = [Gain(Potion, 1)]).Interact();
        Pass();
        Assert.NotNull(Tarv.GUI.Focus);
        Tarv.Clear();
        world.Step(2);
        Pass();
        Assert.Null(Tarv.GUI.Focus);
    }

    /// <summary>
    /// The player loses while his figure is still opening a chest. He then tries again, which empties his group: the open chest would look
    /// for his bag in each frame, and no other box could react to him any more.
    /// </summary>
    [Fact]
    public void AChestDoesNotOpenAfterADefeat()
    {
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Herb, 1)]));
        chest.Interact();
        // No frame has passed since the chest was started, so the defeat comes before its dialogue
        // opens.
        Tarv.Game.GameOver();
        Pass();
        Assert.Null(Tarv.GUI.Focus);
        Tarv.Clear();
        Pass();
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AnEventThatFindsAChestOpenWaitsUntilItCloses()
    {
        var chest = Put(chest => (chest.collectionType, chest.item) = (CollectionType.Box, [Gain(Potion, 5)]));
        var waiting = new Waiting();
        chest.Interact();
        Pass();
        // The chest is already open, so this start must not end at once. The waiting event
        // continues only when the dialogue closes.
        chest.StartEvent(waiting);
        Pass();
        Assert.Equal(0, waiting.Ended);
        Tarv.InventorySettings.itemBoxCollection.Close();
        world.Step(2);
        Pass();
        Assert.Equal(1, waiting.Ended);
    }

    /// <summary>
    /// Stands in for an event that starts a collector. It counts the calls instead of setting a
    /// flag, so a second call would be noticed.
    /// </summary>
    private sealed class Waiting : IEventStarter
    {
        public int Ended { get; private set; }

        public WorldObject? StarterObject => null;

        public void EventEnded() => Ended++;
    }
}
