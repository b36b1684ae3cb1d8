/*
 * Plays the equipment menu in a simulated game: pieces are previewed, put on, taken off, marked
 * and dragged, and the boxes "Parts" and "Pieces" are compared with the state of the hero. Open
 * starts the game, fills the hero's bag, lets the test adjust the part and then shows it. Hero,
 * Friend and PreviewedStrength look into the active group at each use, so they work only once Open
 * has started the game. In the expected texts, an entry in parentheses is inactive.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class EquipmentMenuPartTests
{
    /// <summary>
    /// Positions in the list of parts that Open builds. The four flags of each equipPart and
    /// blockPart follow the same order.
    /// </summary>
    private const int RightHand = 0, LeftHand = 1, Head = 2, Face = 3;
    /// <summary>
    /// Weapon IDs. Armors are counted separately, so the tests write 0 for the helmet and 1 for the
    /// mask.
    /// </summary>
    private const int Sword = 0, Odachi = 1;

    /// <summary>Opens a menu for a hero who has a friend. Each has an inventory of their own.</summary>
    private static PlayedMenu Open(Action<EquipmentMenuPart>? set = null, params (EquipSet, int)[] bag)
    {
        // The sword fits either hand, while the odachi takes both at once. The helmet is worn on
        // the head and also blocks the face, where the mask belongs.
        var world = new Fighters
        {
            Parts = () => [new("Right"), new("Left"), new("Head"), new("Face")],
            Weapons = () =>
            [
                new("Sword") { equipPart = [true, true, false, false], dropable = true, level = [Strengthening(5)] },
                new("Odachi") { equipPart = [true, true, false, false], equipType = EquipType.Multi, level = [Strengthening(9)] },
            ],
            Armors = () => [new("Helmet") { equipPart = [false, false, true, false], blockPart = [false, false, false, true] }, new("Mask") { equipPart = [false, false, false, true] }],
            Class = trade => trade.equipment = new() { equipPart = [true, true, true, true], weapon = [true, true], armor = [true, true] },
            Inventory = settings => settings.type = CombatantScope.Individual,
            More = PlayedMenu.Boxes("Parts", "Pieces"),
        }.Start();
        // Hero and Friend find the two by position, so the hero has to be made first.
        foreach (var name in new[] { "Kaede", "Ren" })
            Make(Tarv.Game.ActiveGroup).SetName(name);
        foreach (var (type, id) in bag)
            Hero.Inventory.Add(new EquipShortcut(type, id, 1, 1));
        var part = new EquipmentMenuPart { guiBoxID2 = 1, typeSorter = new(TypeSorting.ID), contentLayout = { infoType = ContentLayoutInfoType.None }, unequipButton = { type = AddButtonType.Last } };
        // Runs when the game has started and the bag is filled, but before the menu opens. A
        // callback can therefore change the game's settings as well as the part.
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// The bonus is added to a strength of 50, so the sword gives 55 and the odachi 59.
    /// </summary>
    private static EquipmentLevel Strengthening(int bonus) =>
        new() { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Strength, bonus = bonus }] } } };

    private static Combatant Hero => Tarv.Game.ActiveGroup.GetGroup()[0];

    private static Combatant Friend => Tarv.Game.ActiveGroup.GetGroup()[1];

    /// <summary>
    /// Without a preview this is the hero's present strength, 50 if he wears nothing.
    /// </summary>
    private static int PreviewedStrength => Hero.Status[Strength].GetPreviewValue(false);

    [Fact]
    public void ATwoHandedSwordIsShownInBothHandsAndLeavesBoth()
    {
        using var menu = Open(null, (EquipSet.Weapon, Sword), (EquipSet.Weapon, Odachi));
        Assert.Equal(("Empty, Empty, Empty, Empty", "Odachi, Sword, (Unequip)", 50), (menu["Parts"], menu["Pieces"], PreviewedStrength));
        // Return enters the pieces and selects the odachi, which previews 50 + 9. Down moves on to
        // the sword, 50 + 5.
        menu.Press(Key.Return);
        Assert.Equal(59, PreviewedStrength);
        menu.Press(Key.Down);
        Assert.Equal(55, PreviewedStrength);
        menu.Press(Key.Up);
        menu.Press(Key.Return);
        // Putting the odachi on has returned the focus to the parts, so Down goes to the left
        // hand. That hand must show the same weapon and offer to take it off.
        menu.Press(Key.Down);
        Assert.Equal(("Odachi, Odachi, Empty, Empty", "Sword, Unequip", "Parts"), (menu["Parts"], menu["Pieces"], PlayedMenu.Focus));
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        // Selecting Unequip for the left hand previews the loss of the whole weapon, so the bonus
        // of 9 is gone although the right hand holds it too.
        Assert.Equal(50, PreviewedStrength);
        menu.Press(Key.Return);
        Assert.Equal(("Empty, Empty, Empty, Empty", "Odachi, Sword, (Unequip)"), (menu["Parts"], menu["Pieces"]));
    }

    [Fact]
    public void EachNewPieceLosesItsMarkAsSoonAsItIsSelected()
    {
        using var menu = Open(part =>
        {
            // The marking has to be set before the pieces are added. That is why they are added
            // here and not passed to Open, which would add them earlier.
            Tarv.InventorySettings.markNewContent.markNewContent = new() { markType = MarkNewContentType.EachAdd, unmarkType = UnmarkNewContentType.Selection };
            (part.useNewContentLayout, part.newContentLayout) = (true, new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["!%n"] });
            foreach (var id in (int[])[Sword, Odachi])
                Hero.Inventory.Add(new EquipShortcut(EquipSet.Weapon, id, 1, 1), markNewContent: true);
        });
        Assert.Equal("!Odachi, !Sword, (Unequip)", menu["Pieces"]);
        menu.Press(Key.Return);
        Assert.Equal("Odachi, !Sword, (Unequip)", menu["Pieces"]);
        menu.Press(Key.Down);
        Assert.Equal("Odachi, Sword, (Unequip)", menu["Pieces"]);
    }

    [Fact]
    public void APieceThatStrengthensItsWearerMakesOthersAvailable()
    {
        using var menu = Open(
            _ => Tarv.Weapons.Get(Odachi).equipRequirements.statusRequirement = [new() { status = new() { selectionID = Strength, comparison = ValueCheck.IsGreater, value = 52 } }],
            (EquipSet.Weapon, Sword), (EquipSet.Weapon, Odachi));
        // The odachi now asks for a strength above 52. The hero has 50, so it is missing until the
        // sword raises him to 55.
        Assert.Equal("Sword, (Unequip)", menu["Pieces"]);
        menu.Press(Key.Return, Key.Return);
        Assert.Equal("Odachi, Unequip", menu["Pieces"]);

        // The inventory menu must also show which pieces the hero can put on now.
        PlayedMenu.Screen.CloseImmediate();
        PlayedMenu.Open(new InventoryMenuPart { guiBoxID2 = 1, typeDisplay = MenuTypeDisplay.None });
        Assert.DoesNotContain("(Odachi", menu["Pieces"]);
        // Without the sword the strength falls back to 50, below the limit, so the inventory menu
        // has to show the odachi as inactive again.
        Hero.Equipment.UnequipAll(Hero.Inventory);
        PlayedMenu.Pass();
        Assert.Contains("(Odachi", menu["Pieces"]);
    }

    [Fact]
    public void TheSubmenuKeyTakesAPieceOff()
    {
        using var menu = Open(part => (part.useSubMenu, part.subMenu) = (true, new() { keyID = 3 }), (EquipSet.Weapon, Sword));
        // The sword is put on directly and not through the menu, so that the two key presses that
        // follow only have to take it off.
        Hero.Equipment.Equip(RightHand, Hero.Inventory.GetEquipmentByPart(RightHand)[0], Hero.Inventory);
        menu.Press(Key.Return, Key.Return);
        Assert.Equal(("Empty, Empty, Empty, Empty", "Sword, (Unequip)"), (menu["Parts"], menu["Pieces"]));
    }

    [Fact]
    public void GoingBackInTheSameBoxEndsThePreview()
    {
        // With this display the pieces appear in the box of the parts. Going back closes no
        // separate box, yet the preview must still end.
        using var menu = Open(part => part.display = MenuBoxDisplay.Same, (EquipSet.Weapon, Sword));
        menu.Press(Key.Return);
        Assert.Equal(55, PreviewedStrength);
        menu.Press(Key.RightControl);
        Assert.Equal(50, PreviewedStrength);
    }

    /// <summary>The player looks at the right hand's weapons, goes back, and then chooses one for the left hand.</summary>
    [Theory]
    [InlineData(MenuBoxDisplay.One)]
    [InlineData(MenuBoxDisplay.Multi)]
    public void AfterTheBackButtonTheNextListBeginsWithItsFirstPiece(MenuBoxDisplay display)
    {
        using var menu = Open(part => (part.display, part.unequipButton.type, part.backButton.type) = (display, AddButtonType.None, AddButtonType.Last), (EquipSet.Weapon, Sword));
        // The keys open the right hand's list, choose Back below the sword, move to the left hand
        // and open its list. The last Return must meet the sword; if the selection had stayed on
        // Back, the left hand would remain empty.
        menu.Press(Key.Return, Key.Down, Key.Return, Key.Down, Key.Return, Key.Return);
        Assert.False(Hero.Equipment[RightHand].Equipped);
        Assert.True(Hero.Equipment[LeftHand].Equipped);
    }

    /// <summary>The list of pieces is rebuilt whenever something about the hero changes, even while the mouse button is down.</summary>
    [Fact]
    public void AClickCountsEvenIfTheListIsRebuiltMeanwhile()
    {
        using var menu = Open(null, (EquipSet.Weapon, Sword));
        // The first two presses put the sword on, and the third enters the list again, where
        // Unequip is now the only entry.
        menu.Press(Key.Return, Key.Return, Key.Return);
        // The refresh runs between pressing and releasing the button, so the click has to survive
        // the replacement of the entry it began on.
        menu.Hold("Pieces", "Unequip", PlayedMenu.Screen.part[0].Refresh);
        Assert.Equal("Empty, Empty, Empty, Empty", menu["Parts"]);
    }

    [Fact]
    public void ABlockedPartShowsItsBlockerAndReplacesIt()
    {
        using var menu = Open(null, (EquipSet.Armor, 0), (EquipSet.Armor, 1));
        menu.Press(Key.Down);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        // The face is blocked and shows the helmet as its blocker. Nothing is worn on the face
        // itself, so Unequip stays inactive there.
        Assert.Equal(("Empty, Empty, Helmet, Helmet", "Mask, (Unequip)"), (menu["Parts"], menu["Pieces"]));
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        // Putting the mask on removes the helmet from the head, and the helmet must be back in the
        // bag instead of being lost.
        Assert.Equal(("Empty, Empty, Empty, Mask", 1), (menu["Parts"], Hero.Inventory.Armors.GetCount(0)));
    }

    [Fact]
    public void ASwordCanBePutOnWithEveryArrangementOfBoxes()
    {
        foreach (var display in Enum.GetValues<MenuBoxDisplay>())
        {
            using var menu = Open(part => part.display = display, (EquipSet.Weapon, Sword));
            menu.Press(Key.Return);
            // In the Same display the pieces are read from the "Parts" box. Only Multi and
            // Sequence still show the parts while a piece is being chosen.
            Assert.Equal(("Sword, (Unequip)", display is MenuBoxDisplay.Multi or MenuBoxDisplay.Sequence),
                (menu[display == MenuBoxDisplay.Same ? "Parts" : "Pieces"], menu["Parts"].StartsWith("Empty")));
            menu.Press(Key.Return);
            // After the choice, only Multi keeps the list of pieces open beside the parts; the
            // other displays leave that box empty.
            Assert.Equal(("Sword, Empty, Empty, Empty", display == MenuBoxDisplay.Multi ? "Unequip" : ""), (menu["Parts"], menu["Pieces"]));
            menu.Press(Key.RightControl);
            Assert.Equal((MenuStatus.Closed, ""), (PlayedMenu.Screen.Status, menu["Parts"] + menu["Pieces"]));
        }
    }

    /// <summary>
    /// The flag matters only if both buttons are at the same end. In the fifth row it is false, yet
    /// Unequip comes first because Back is at the other end.
    /// </summary>
    [Theory]
    [InlineData(true, AddButtonType.First, AddButtonType.First, "(Unequip), Back, Sword")]
    [InlineData(false, AddButtonType.First, AddButtonType.First, "Back, (Unequip), Sword")]
    [InlineData(true, AddButtonType.Last, AddButtonType.Last, "Sword, (Unequip), Back")]
    [InlineData(false, AddButtonType.Last, AddButtonType.Last, "Sword, Back, (Unequip)")]
    [InlineData(false, AddButtonType.First, AddButtonType.Last, "(Unequip), Sword, Back")]
    [InlineData(true, AddButtonType.None, AddButtonType.First, "Back, Sword")]
    public void TheUnequipButtonIsInItsChosenPlace(bool beforeBack, AddButtonType unequip, AddButtonType back, string expected)
    {
        using var menu = Open(part => (part.unequipBeforeBack, part.unequipButton.type, part.backButton.type) = (beforeBack, unequip, back), (EquipSet.Weapon, Sword));
        Assert.Equal(expected, menu["Pieces"]);
    }

    [Fact]
    public void LockedAndBlockedPartsAreInactive()
    {
        using var menu = Open(part => part.showEmptyTypes = true, (EquipSet.Weapon, Sword));
        Hero.Equipment.AddBlockedEquipmentPart(Face);
        Hero.Equipment[Head].Locked = true;
        // The part is refreshed by hand, so this test checks only how locked and blocked parts are
        // shown, not whether the menu notices the change.
        PlayedMenu.Screen.part[0].Refresh();
        PlayedMenu.Pass();
        Assert.Equal("Empty, Empty, (Empty), (Empty)", menu["Parts"]);
    }

    /// <summary>
    /// Returns the size of each stack in a combatant's inventory, followed by the names of the worn pieces. For example, "1 Sword" means
    /// that the inventory contains one piece of equipment, and that the combatant wears a sword.
    /// </summary>
    private static string Owned(Combatant somebody) => string.Join(" ",
        somebody.Inventory.GetContent(addMoney: false).Select(stack => $"{stack.Quantity}")
            .Concat(somebody.Equipment.GetWorn(-1).Select(piece => piece.GetName())));

    [Fact]
    public void PiecesAreDraggedOnAndOff()
    {
        using var menu = Open(part => part.enableDrag = part.equipEnableDrag = true, (EquipSet.Weapon, Sword), (EquipSet.Weapon, Sword));
        // "Empty" means the first entry with that name: the right hand here and, once that holds
        // the sword, the left hand in the next drag.
        menu.Drag("Pieces", "Sword", "Parts", "Empty");
        Assert.Equal(("Sword, Empty, Empty, Empty", "1 Sword"), (menu["Parts"], Owned(Hero)));
        menu.Drag("Parts", "Sword", "Parts", "Empty");
        Assert.Equal(("Empty, Sword, Empty, Empty", "1 Sword"), (menu["Parts"], Owned(Hero)));
        // No entry is named as the target, so the sword is dropped on the box itself and taken
        // off. Both swords are then in the bag, as two stacks of one.
        menu.Drag("Parts", "Sword", "Pieces", null);
        Assert.Equal(("Empty, Empty, Empty, Empty", "1 1"), (menu["Parts"], Owned(Hero)));
    }

    [Fact]
    public void TheSelectionFollowsADroppedPiece()
    {
        using var menu = Open(part => part.enableDrag = part.equipEnableDrag = true, (EquipSet.Weapon, Sword), (EquipSet.Armor, 0));
        menu.Drag("Pieces", "Sword", "Parts", "Empty");
        menu.Drag("Parts", "Sword", "Parts", "Empty");
        // The selection must have moved to the left hand with the sword, so that Down reaches the
        // head and its helmet. From the right hand it would only reach the left one.
        menu.Press(Key.Down);
        Assert.Equal(("Empty, Sword, Empty, Empty", "Helmet, (Unequip)"), (menu["Parts"], menu["Pieces"]));
    }

    /// <summary>The hero has an equal sword in the inventory, which must not be taken instead of the worn one.</summary>
    [Theory]
    [InlineData("use", "1", "Sword")]
    [InlineData("give", "1", "1")]
    [InlineData("drop", "1", "")]
    public void AWornSwordHasOnlyOneOwnerAfterADrag(string how, string own, string friend)
    {
        using var menu = Open(part =>
        {
            part.enableDrag = true;
            part.dropGive = how == "give";
            part.dropToWorld = true;
            part.giveQuantity = new() { type = QuantityType.One };
            part.dropQuantity = new() { type = QuantityType.One };
        }, (EquipSet.Weapon, Sword), (EquipSet.Weapon, Sword));
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        // The worn piece is fetched before the drag, so that it can be told from the equal sword
        // still lying in the bag.
        var (part, worn) = ((EquipmentMenuPart)PlayedMenu.Screen.part[0], Hero.Equipment[RightHand].Equipment!);
        var drag = new DragInfo(part, worn, Hero) { BoxOrigin = Tarv.GUI.Focus };
        // The drop handlers are called directly, without moving the mouse. On the friend, dropGive
        // decides whether the sword lands in his bag ("1") or is put on ("Sword").
        Assert.True(how == "drop" ? part.DroppedToWorld(default, drag) : part.DroppedOnCombatant(Friend, drag));
        PlayedMenu.Pass();
        Assert.Equal((own, friend, "Empty, Empty, Empty, Empty"), (Owned(Hero), Owned(Friend), menu["Parts"]));
    }

    /// <summary>
    /// Counts the refreshes, which shows whether the part still reacts to a combatant even when the
    /// boxes look the same.
    /// </summary>
    private sealed class Counting : EquipmentMenuPart
    {
        public int Refreshes;

        public override void Refresh()
        {
            Refreshes++;
            base.Refresh();
        }
    }

    [Fact]
    public void NewPiecesAreShownAtOnceButOnlyWhileTheMenuIsOpen()
    {
        using var menu = Open();
        var counting = new Counting();
        // The screen is closed while its part is exchanged, so that the counting part goes through
        // a complete opening.
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass();
        (PlayedMenu.Screen.part, counting.guiBoxID2, counting.typeSorter) = ([counting], 1, new(TypeSorting.ID));
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        Hero.Inventory.Add(new EquipShortcut(EquipSet.Weapon, Sword, 1, 3));
        PlayedMenu.Pass();
        Assert.Equal("Sword3", menu["Pieces"]);
        PlayedMenu.Screen.Combatant = Friend;
        PlayedMenu.Pass();
        Assert.Equal("", menu["Pieces"]);
        // The first action does nothing, so the same checks run once with the screen open for the
        // friend and once after it has closed.
        foreach (var close in new Action[] { () => { }, PlayedMenu.Screen.CloseImmediate })
        {
            close();
            var (before, isOpen) = (counting.Refreshes, PlayedMenu.Screen.Status == MenuStatus.Opened);
            Change(Hero);
            // The friend is the user now, so changes to the hero must cause no refresh, whether
            // the screen is open or not.
            Assert.Equal(before, counting.Refreshes);
            Change(Friend);
            Assert.Equal(isOpen, counting.Refreshes > before);
        }

        // Changes the inventory and also reports a change of equipment, so that a reaction to
        // either of them shows up in the count.
        static void Change(Combatant somebody)
        {
            somebody.Inventory.Add(new EquipShortcut(EquipSet.Weapon, Sword, 1, 1));
            somebody.Equipment.FireChanged();
        }
    }
}
