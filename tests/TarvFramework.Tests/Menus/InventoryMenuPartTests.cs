/*
 * Plays InventoryMenuPart: using, giving, dropping, removing and dragging what a hero owns, and
 * losing it halfway through. Open builds the game, fills the hero's inventory, lets the test
 * adjust the part and only then shows it. The tests act through the returned PlayedMenu and
 * compare the button texts, a name followed by a quantity, with the real inventories. Where
 * something must change between the start and the end of a drag, they call the part's drop methods
 * directly. Each combatant has an inventory of their own, so a wrong transfer shows up in the
 * counts.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class InventoryMenuPartTests
{
    /// <summary>
    /// Positions in the Items list that Open builds, which has to keep this order.
    /// </summary>
    private const int Potion = 0, Oil = 1, Seal = 2;

    /// <summary>
    /// Opens a menu for a hero with three potions, oil for enemies, a hidden seal, a sword and money. The hero has a wounded friend.
    /// </summary>
    private static PlayedMenu Open(Action<InventoryMenuPart>? set = null, Func<BaseMenuPart>? beside = null)
    {
        var world = new Fighters
        {
            Items = () =>
            [
                new("Potion") { dropable = true, targetSettings = new() { targetType = TargetType.Ally }, targetChange = new() { consume = [new() { statusID = Health, value = 10 }] } },
                new("Oil") { itemType = 1 }, new("Seal") { hidden = true },
            ],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { itemType = 2, equipPart = [true], lvlType = LevelUpType.Spend, expID = Experience, level = [new(), new() { lvlPoints = 10 }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
            Inventory = settings => settings.type = CombatantScope.Individual,
            More = project =>
            {
                // The order gives the box numbers used below: "Types" is 0, "Things" 1, "Choice" 2
                // and "Body" 3.
                PlayedMenu.Boxes("Types", "Things", "Choice", "Body")(project);
                project.With<ItemTypesSettings>(section => section.data = [new("Drinks"), new("Tools"), new("Arms")]);
            },
        }.Start();
        // The drag out of the menu has to find a body in the scene, which that test places in
        // front of this camera.
        world.Add("Camera").Add<Camera>().WorldObject.Tag = "MainCamera";
        // Targets are chosen in the "Choice" box, the same one that the submenus use. That is why
        // some tests click there twice in a row.
        Tarv.CombatantSelections.Get(0).guiBoxID = 2;
        foreach (var name in new[] { "Kaede", "Ren" })
            Make(Tarv.Game.ActiveGroup).SetName(name);
        // Leaves the friend at 50 Health, so one potion is visible as 60 and an effect that must
        // not happen would be noticed.
        Hurt(Friend, 50);
        foreach (var stack in new IShortcut[] { new ItemShortcut(Potion, 3), new ItemShortcut(Oil, 1), new ItemShortcut(Seal, 1), new EquipShortcut(EquipSet.Weapon, 0, 1, 1), new MoneyShortcut(0, 7) })
            Hero.Inventory.Add(stack);
        // These are only starting values: set runs after this line and can replace them, and the
        // part isn't shown until it has returned.
        var part = new InventoryMenuPart { guiBoxID2 = 1, animateUse = false, typeDisplay = MenuTypeDisplay.Merged };
        set?.Invoke(part);
        return beside == null ? new(world, part) : new(world, part, beside());
    }

    private static Combatant Hero => Tarv.Game.ActiveGroup.GetGroup()[0];

    private static Combatant Friend => Tarv.Game.ActiveGroup.GetGroup()[1];

    private static int Potions(Combatant owner) => owner.Inventory.Items.GetCount(Potion);

    [Fact]
    public void AnItemIsMarkedAsNewEvenIfTheMenuOpensAtOnce()
    {
        // Each added item is marked as new until it has been viewed. The custom layout writes "!"
        // and the name without a quantity, so a marked item can be recognized by its text.
        using var menu = Open(part =>
        {
            Tarv.InventorySettings.markNewContent.markNewContent = new() { markType = MarkNewContentType.EachAdd, unmarkType = UnmarkNewContentType.View };
            (part.useNewContentLayout, part.newContentLayout) = (true, new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["!%n"] });
        });
        // Closes the menu, so that the oil arrives while nothing is listening for changes.
        menu.Press(Key.RightControl);
        Hero.Inventory.Add(new ItemShortcut(Oil, 1), markNewContent: true);
        // The test lets no Pass happen between adding and opening, so the mark must already be
        // there when the list is built.
        PlayedMenu.Open(PlayedMenu.Screen.part);
        // The new oil is a stack of its own. Only that one carries the mark, and the oil from the
        // start doesn't.
        Assert.Equal("(Oil1), (!Oil), Potion3, Sword1", menu["Things"]);
    }

    [Fact]
    public void AnItemIsUsedOnTheChosenTarget()
    {
        using var menu = Open(part => part.closeAfter = true);
        Assert.Equal("(Oil1), Potion3, Sword1", menu["Things"]);
        menu.Click("Things", "Potion3");
        // Cancels the choice of a target: no potion is spent, and the focus goes back to the list.
        // Although closeAfter is set, the menu stays open, since nothing was used.
        menu.Press(Key.RightControl);
        Assert.Equal((50, 3, "Things"), (Friend.Status[Health].GetValue(), Potions(Hero), PlayedMenu.Focus));
        menu.Click("Things", "Potion3");
        menu.Click("Choice", "Ren");
        // Gives the screen time to close before its status is read.
        PlayedMenu.Pass(20);
        Assert.Equal((60, 2, MenuStatus.Closed), (Friend.Status[Health].GetValue(), Potions(Hero), PlayedMenu.Screen.Status));
    }

    [Fact]
    public void TheListShowsTheSelectedType()
    {
        using var menu = Open(part =>
        {
            part.typeDisplay = MenuTypeDisplay.GUIBox;
            part.addMoney = true;
            part.addAllTypeChoice = true;
            part.allTypeButton = new("All");
            part.allTypeChoiceFirst = false;
        });
        // The types are in alphabetical order, not in that of the settings, so the menu starts
        // with Arms and the sword. "All" is last because allTypeChoiceFirst is false.
        Assert.Equal(("Arms, Drinks, Tools, All", "Sword1"), (menu["Types"], menu["Things"]));
        // Drinks lists the money together with the potions.
        menu.Press(Key.Down);
        Assert.Equal("(Gold7), Potion3", menu["Things"]);
        // The potion is taken away behind the menu's back, and the list must follow without a key
        // press.
        Hero.Inventory.Items.Remove(Potion, 1);
        PlayedMenu.Pass();
        Assert.Equal("(Gold7), Potion2", menu["Things"]);
        // Moves past Tools to "All". The seal is still missing there, because it is hidden.
        menu.Press(Key.Down);
        menu.Press(Key.Down);
        Assert.Equal("(Gold7), (Oil1), Potion2, Sword1", menu["Things"]);
    }

    [Fact]
    public void AListThatOpenedAfterItsTypesClosesWhenTheFocusLeaves()
    {
        // With Sequence, the list opens only once a type has been picked. The second part is there
        // to give the focus somewhere else to go, and its lists share one box.
        using var menu = Open(part => (part.display, part.typeDisplay) = (MenuBoxDisplay.Sequence, MenuTypeDisplay.GUIBox), () => new GroupMenuPart { guiBoxID = 3, guiBoxID2 = 3, guiBoxID3 = 3 });
        PlayedMenu.Screen.part[0].FocusFirst();
        menu.Press(Key.Return);
        Assert.Equal(("Sword1", "Things"), (menu["Things"], PlayedMenu.Focus));
        // Moving the focus to the other part must close the list that was opened last but leave
        // the types visible.
        PlayedMenu.Screen.part[1].FocusFirst();
        PlayedMenu.Pass(20);
        Assert.Equal(("", "Arms, Drinks, Tools"), (menu["Things"], menu["Types"]));
    }

    /// <summary>
    /// The menu is open for the hero, who enters the scene while the game is paused. The menu must
    /// still show changes to the hero's inventory.
    /// </summary>
    [Fact]
    public void TheMenuStillFollowsAUserWhoEntersThePausedScene()
    {
        // Open's callback is used here to reach the screen before it is shown, so that the game is
        // paused from the start.
        using var menu = Open(_ => PlayedMenu.Screen.pauseGame = true);
        Hero.SpawnedObject = World.Current.Add("Hero");
        PlayedMenu.Pass();
        Hero.Inventory.Items.Remove(Potion, 1);
        PlayedMenu.Pass();
        // The pause is checked too, since the test would prove nothing if the game had gone on in
        // the meantime.
        Assert.Equal((true, "(Oil1), Potion2, Sword1"), (Tarv.Game.Paused, menu["Things"]));
    }

    /// <summary>Each action except "Back" takes one of the three potions out of the hero's inventory.</summary>
    [Theory]
    [InlineData("Give", 2, 1, 0)]
    [InlineData("Remove", 2, 0, 0)]
    [InlineData("Drop", 2, 0, 1)]
    [InlineData("Back", 3, 0, 0)]
    public void TheSubmenuGivesRemovesAndDropsItems(string action, int kept, int given, int dropped)
    {
        // Each action takes a quantity of one, so a single run shows exactly where that one potion
        // went.
        using var menu = Open(part => (part.useSubMenu, part.subMenu) = (true, new()
        {
            keyID = 3, guiBoxID = 2,
            item = Array.ConvertAll([SubMenuAction.Give, SubMenuAction.Remove, SubMenuAction.Drop, SubMenuAction.Back], type => new SubMenuItem { type = type, quantity = new() { type = QuantityType.One } }),
        }));
        // A dropped item lands in the scene, so its owner needs an object there.
        Hero.SpawnedObject = World.Current.Add("Hero");
        menu.Click("Things", "Potion3");
        menu.Click("Choice", action);
        // Give is the only one of these actions that asks for a receiver.
        if (action == "Give")
            menu.Click("Choice", "Ren");
        PlayedMenu.Pass(20);
        // The three numbers add up to three except for Remove, where the potion is gone for good.
        // Dropped items are counted through the collectors in the scene.
        Assert.Equal((kept, given, dropped), (Potions(Hero), Potions(Friend), World.Current.FindAll<ItemCollector>().Sum(found => found.ItemList[0].Quantity)));
        // With a submenu, the oil is listed without parentheses, unlike in the tests without one.
        Assert.Equal(($"Oil1, Potion{kept}, Sword1", "Things"), (menu["Things"], PlayedMenu.Focus));
    }

    /// <summary>
    /// The submenu is open for one of the hero's potions. Meanwhile, an event or a click on a HUD
    /// can make the screen show a friend's inventory.
    /// </summary>
    [Fact]
    public void ASubmenuTakesNothingFromAnotherUser()
    {
        using var menu = Open(part => (part.useSubMenu, part.subMenu) =
            (true, new() { keyID = 3, guiBoxID = 2, item = [new() { type = SubMenuAction.Remove, quantity = new() { type = QuantityType.One } }] }));
        // The friend gets potions as well, so that a removal from the wrong inventory would find
        // something to take.
        Friend.Inventory.Add(new ItemShortcut(Potion, 2));
        menu.Click("Things", "Potion3");
        // The submenu was opened for the hero's potions, so its Remove must not be applied to the
        // friend's.
        PlayedMenu.Screen.Combatant = Friend;
        menu.Click("Choice", "Remove");
        PlayedMenu.Pass();
        Assert.Equal((3, 2, "Potion2"), (Potions(Hero), Potions(Friend), menu["Things"]));
    }

    /// <summary>An event can take something away while the player is still choosing what to do with it.</summary>
    [Theory]
    [InlineData("Sword1", SubMenuAction.Use)]
    [InlineData("Sword1", SubMenuAction.Give)]
    [InlineData("Sword1", SubMenuAction.LevelUp)]
    [InlineData("Potion3", SubMenuAction.Use)]
    [InlineData("Potion3", SubMenuAction.Give)]
    [InlineData("Gold7", SubMenuAction.Give)]
    public void AnItemLostMeanwhileHasNoEffect(string thing, SubMenuAction action)
    {
        using var menu = Open(part => (part.addMoney, part.useSubMenu, part.subMenu) =
            (true, true, new() { keyID = 3, guiBoxID = 2, item = [new() { type = action, quantity = new() { type = QuantityType.All } }] }));
        // Enough to pay the 10 points for the sword's next level, so the level-up can't fail
        // merely for lack of experience.
        Hero.Status[Experience].InitValue(99);
        // Searches for part of the text, because a button can be shown in parentheses.
        menu.Click("Things", menu["Things"].Split(", ").First(button => button.Contains(thing)));
        // Makes sure that the submenu did open. Otherwise the checks at the end would pass without
        // testing anything.
        Assert.NotEqual("", menu["Choice"]);
        // The other actions go on to ask for a target, and the loss happens during that choice.
        // LevelUp has no such step, so its button is clicked only after the loss.
        if (action != SubMenuAction.LevelUp)
            menu.Click("Choice", menu["Choice"].Split(", ")[0]);
        Hero.Inventory.Clear();
        menu.Click("Choice", action == SubMenuAction.LevelUp ? menu["Choice"] : "Ren");
        PlayedMenu.Pass(20);
        // Nothing may be created from the lost item: no gift in the friend's inventory, no healing
        // and no sword in the hand.
        Assert.Equal((true, true, 50, 0), (Hero.Inventory.IsEmpty, Friend.Inventory.IsEmpty, Friend.Status[Health].GetValue(), Friend.Equipment.GetWorn(-1).Count));
    }

    [Theory]
    [InlineData(Potion, false)]
    [InlineData(Potion, true)]
    [InlineData(-1, false)]
    [InlineData(-1, true)]
    public void AnItemLostDuringADragArrivesNowhere(int item, bool gives)
    {
        using var menu = Open(part => (part.dropGive, part.dropToWorld, part.giveQuantity) = (gives, true, new() { type = QuantityType.All }));
        var part = (InventoryMenuPart)PlayedMenu.Screen.part[0];
        // Taken before the inventory is cleared, like something already being dragged. An item of
        // -1 stands for the sword.
        var dragged = item < 0 ? Hero.Inventory.Weapons.Get(0)! : Hero.Inventory.GetItem(item)!;
        Hero.Inventory.Clear();
        // Two ends of the drag are tried: on the friend, and then on the item list while it shows
        // the friend's inventory.
        part.DroppedOnCombatant(Friend, new(part, dragged, Hero));
        PlayedMenu.Screen.Combatant = Friend;
        part.ChoiceDropped(-1, Tarv.GUI.Focus!, new(null, dragged, Hero));
        PlayedMenu.Pass(20);
        Assert.Equal((true, 50, 0), (Friend.Inventory.IsEmpty, Friend.Status[Health].GetValue(), Friend.Equipment.GetWorn(-1).Count));
    }

    /// <summary>A quest can ask for items, and its event takes them as soon as the receiver has enough.</summary>
    [Fact]
    public void AGiftThatAnEventTakesAtOnceLeavesTheGiver()
    {
        using var menu = Open(part => (part.dropGive, part.giveQuantity) = (true, new() { type = QuantityType.All }));
        var part = (InventoryMenuPart)PlayedMenu.Screen.part[0];
        // Plays the part of the quest: it takes two potions as soon as some arrive. Without the
        // check for a positive change, its own removal would set it off again.
        Friend.Inventory.ContentChanged += static (bag, _, _, _, change) =>
        {
            if (change > 0)
                bag.Items.Remove(Potion, 2);
        };
        part.DroppedOnCombatant(Friend, new(part, Hero.Inventory.GetItem(Potion)!, Hero));
        // All three potions leave the hero and one remains with the friend, 3 - 2 = 1. What the
        // receiver still has afterwards must not decide what the giver loses.
        Assert.Equal((0, 1), (Hero.Inventory.Items.GetCount(Potion), Friend.Inventory.Items.GetCount(Potion)));
    }

    /// <summary>
    /// A potion that is dropped on the hero's friend, in the middle of the screen, is given to them or
    /// used on them. Elsewhere it lands on the ground.
    /// </summary>
    [Theory]
    [InlineData(false, 960, 2, 0, 60)]
    [InlineData(true, 960, 2, 1, 50)]
    [InlineData(true, 1900, 2, 0, 50)]
    public void AnItemIsDraggedOutOfTheMenu(bool gives, int x, int kept, int given, int health)
    {
        // All three rows cost the hero one potion. On the friend it heals from 50 to 60, or is
        // given if dropGive is set. At x = 1900 the drop misses the friend, so neither their
        // potions nor their Health change.
        using var menu = Open(part =>
        {
            (part.enableDrag, part.dropGive, part.dropToWorld) = (true, gives, true);
            part.giveQuantity = part.dropQuantity = new() { type = QuantityType.One };
            // The collider lies straight ahead of the camera, so that a drop at (960, 540), the
            // middle of the screen, meets it.
            var body = World.Current.Add("Ren");
            body.Transform.Position = new(0, 0, 10);
            body.Add<BoxCollider>();
            Friend.SpawnedObject = body;
        });
        menu.Drag("Things", "Potion3", new(x, 540));
        Assert.Equal((kept, given, health), (Potions(Hero), Potions(Friend), Friend.Status[Health].GetValue()));
        Assert.Equal("(Oil1), Potion2, Sword1", menu["Things"]);
    }

    [Fact]
    public void ASwordCanBeDraggedFromTheInventoryToTheHandAndBack()
    {
        using var menu = Open(part => part.enableDrag = true, () => new EquipmentMenuPart { guiBoxID = 3, showEquipBox = false, enableDrag = true });
        Assert.Equal("Empty", menu["Body"]);
        // A worn sword leaves the inventory, so it disappears from the list.
        menu.Drag("Things", "Sword1", "Body", "Empty");
        Assert.Equal(("Sword", "(Oil1), Potion3"), (menu["Body"], menu["Things"]));
        // Dropping it onto the potions doesn't swap anything: the sword just returns to the
        // inventory.
        menu.Drag("Body", "Sword", "Things", "Potion3");
        Assert.Equal(("Empty", "(Oil1), Potion3, Sword1"), (menu["Body"], menu["Things"]));
    }

    /// <summary>Items that don't fit into the inventory stay with their owner.</summary>
    [Fact]
    public void AStackCanBeDraggedFromAnotherInventory()
    {
        using var menu = Open();
        // The hero has three potions and the limit is six, so three of these five fit. That makes
        // 6 for the hero and leaves 2 with the friend.
        Friend.Inventory.Add(new ItemShortcut(Potion, 5));
        (Tarv.InventorySettings.limitQuantity, Tarv.InventorySettings.quantityLimit) = (true, 6);
        var part = (InventoryMenuPart)PlayedMenu.Screen.part[0];
        part.ChoiceDropped(-1, Tarv.GUI.Focus!, new(null, Friend.Inventory.GetItem(Potion)!, Friend));
        Assert.Equal((6, 2), (Potions(Hero), Potions(Friend)));
    }
}
