/*
 * Tests the menus in which a combatant's AI behaviours and rulesets are put into slots. Open
 * builds a world and a hero who owns three behaviours, lets the test adjust the menu part and then
 * shows it in a PlayedMenu. The tests press keys, click or drag, then compare the text of the
 * boxes with the slots of the hero himself. In the box texts, parentheses mark entries that can't
 * be chosen at the moment.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class AIMenuTests
{
    /// <summary>
    /// The IDs follow the order of the behaviours in Open. Courage has a quantity, so its only copy
    /// leaves the list when worn. Patience stays available after being worn, and Rage stays listed
    /// but can't be chosen a second time.
    /// </summary>
    private const int Courage = 0, Patience = 1, Rage = 2;

    /// <summary>Opens a menu with two slots for the hero's three behaviours. Only Patience can fill both slots at once.</summary>
    private static PlayedMenu Open(Action<AIBehaviourMenuPart>? set = null)
    {
        var world = new Fighters
        {
            Combatant = hero => hero.aiBehaviourSlot = [new() { unequip = true }, new() { unequip = true }],
            More = project =>
            {
                // The position of a name is the ID of its box: Slots 0, Types 1, Behaviours 2. The
                // part below refers to these numbers.
                PlayedMenu.Boxes("Slots", "Types", "Behaviours")(project);
                project.With<AIBehavioursSettings>(section => section.data =
                    [new("Courage") { useQuantity = true, singleEquip = false }, new("Patience") { typeID = 1, singleEquip = false }, new("Rage")])
                    .With<AITypesSettings>(section => section.data = [new("Mind"), new("Calm")]);
            },
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        foreach (var id in new[] { Courage, Patience, Rage })
            hero.Inventory.AICollection.AddAIBehaviour(id);
        var part = new AIBehaviourMenuPart { typeBoxID = 1, behaviourBoxID = 2, contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None) };
        // Runs when the world and the hero exist but before the menu is shown, so a test can also
        // change game settings or the hero's behaviours here.
        set?.Invoke(part);
        return new(world, part);
    }

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    /// <summary>
    /// Reads the slots from the hero and not from the menu, with "-" for an empty one, where the
    /// menu writes "Empty".
    /// </summary>
    private static string Worn => string.Join(", ", Hero.AI.AIBehaviourSlot.Select(slot => slot.AIBehaviour?.GetName() ?? "-"));

    /// <summary>Presses the accept key several times, which leads from box to box.</summary>
    private static void Accept(PlayedMenu menu, int times)
    {
        for (var i = 0; i < times; i++)
            menu.Press(Key.Return);
    }

    [Fact]
    public void ASlotIsFilledAndEmptied()
    {
        using var menu = Open(part => (part.unequipButton.type, part.typeDisplay) = (AddButtonType.Last, MenuTypeDisplay.Merged));
        Assert.Equal(("Empty, Empty", "Courage, Patience, Rage, (Unequip)"), (menu["Slots"], menu["Behaviours"]));
        // The first press opens the list for the first slot, and the second chooses Courage, the
        // first entry. The focus then returns to the slots.
        Accept(menu, 2);
        Assert.Equal(("Courage, Empty", "Patience, Rage, Unequip", "Slots"), (menu["Slots"], menu["Behaviours"], PlayedMenu.Focus));
        menu.Press(Key.Down);
        // The list follows the selected slot. The second one is still empty, so there is nothing
        // to unequip.
        Assert.Equal("Patience, Rage, (Unequip)", menu["Behaviours"]);
        Accept(menu, 2);
        Assert.Equal(("Courage, Patience", "Patience, Rage, Unequip"), (menu["Slots"], menu["Behaviours"]));
        // "Rage" replaces "Courage", which returns to the list.
        menu.Press(Key.Up);
        menu.Press(Key.Return);
        // With Courage worn, the list starts with Patience, so one step down reaches Rage.
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        Assert.Equal(("Rage, Patience", "Courage, Patience, (Rage), Unequip"), (menu["Slots"], menu["Behaviours"]));
        menu.Press(Key.Return);
        menu.Click("Behaviours", "Unequip");
        Assert.Equal(("Empty, Patience", "-, Patience"), (menu["Slots"], Worn));
    }

    [Fact]
    public void NewBehavioursAreMarkedUntilThePlayerLeavesTheirList()
    {
        using var menu = Open(part =>
        {
            Tarv.InventorySettings.markNewContent.markNewContent = new() { markType = MarkNewContentType.EachAdd, unmarkType = UnmarkNewContentType.View };
            // Open gave the hero Rage before the marking rule was set. It is taken away and added
            // again, so that it is the only behaviour marked as new.
            Hero.Inventory.AICollection.RemoveAIBehaviour(Rage, 1, showNotification: false, showConsole: false);
            Hero.Inventory.AICollection.AddAIBehaviour(Rage, markNew: true);
            (part.typeDisplay, part.useNewContentLayout) = (MenuTypeDisplay.Merged, true);
            part.newContentLayout = new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["!%n"] };
        });
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        // Selecting entries in the list doesn't remove the mark yet. Going back with the right
        // Control key does.
        Assert.Equal("Courage, Patience, !Rage", menu["Behaviours"]);
        menu.Press(Key.RightControl);
        Assert.Equal("Courage, Patience, Rage", menu["Behaviours"]);
    }

    [Fact]
    public void BehavioursCanBeDraggedIntoSlotsBetweenThemAndOut()
    {
        using var menu = Open(part => (part.enableDragSlot, part.enableDragBehaviours, part.typeDisplay) = (true, true, MenuTypeDisplay.Merged));
        menu.Drag("Behaviours", "Courage", "Slots", "Empty");
        Assert.Equal(("Courage, -", "Patience, Rage"), (Worn, menu["Behaviours"]));
        menu.Drag("Slots", "Courage", "Slots", "Empty");
        Assert.Equal("-, Courage", Worn);
        // Dropping on a filled slot replaces its behaviour, and Courage returns to the list.
        menu.Drag("Behaviours", "Rage", "Slots", "Courage");
        Assert.Equal(("-, Rage", "Courage, Patience, (Rage)"), (Worn, menu["Behaviours"]));
        // The entry under the pointer doesn't matter here: a drop on the list empties the slot and
        // leaves Patience unworn.
        menu.Drag("Slots", "Rage", "Behaviours", "Patience");
        Assert.Equal(("-, -", "Courage, Patience, Rage"), (Worn, menu["Behaviours"]));
    }

    /// <summary>
    /// The expected boxes are those that are open at four moments: at the start, in the list, after a choice there, and after going back.
    /// </summary>
    [Theory]
    [InlineData(MenuBoxDisplay.One, MenuBoxDisplay.One, "Slots, Behaviours, Slots, Slots")]
    [InlineData(MenuBoxDisplay.One, MenuBoxDisplay.Multi, "Slots, Types+Behaviours, Slots+Behaviours, Slots")]
    [InlineData(MenuBoxDisplay.Multi, MenuBoxDisplay.Sequence, "Slots+Types, Slots+Types+Behaviours, Slots+Types, Slots+Types")]
    [InlineData(MenuBoxDisplay.Sequence, MenuBoxDisplay.Multi, "Slots, Slots+Types+Behaviours, Slots, Slots")]
    public void BoxesOpenAndCloseAsTheSettingsSay(MenuBoxDisplay toTypes, MenuBoxDisplay toList, string expected)
    {
        using var menu = Open(part => (part.displayType, part.displayBehaviour) = (toTypes, toList));
        var seen = new List<string> { Standing() };
        // One press leads from the slot to the types, the other from the first type to its list.
        // The types are sorted by name, so "Calm" comes before "Mind", and the list holds
        // Patience.
        Accept(menu, 2);
        seen.Add(Standing());
        Accept(menu, 1);
        seen.Add(Standing());
        // Opens the types for the slot again, and the key below goes back without a choice.
        // Patience must therefore still be worn at the end.
        Accept(menu, 1);
        menu.Press(Key.RightControl);
        seen.Add(Standing());
        Assert.Equal((expected, "Patience, -"), (string.Join(", ", seen), Worn));

        // A box counts as open if it shows any text.
        string Standing() => string.Join("+", new[] { "Slots", "Types", "Behaviours" }.Where(box => menu[box] != ""));
    }

    [Theory]
    [InlineData(false, AddButtonType.First, "Back, (Unequip), Patience")]
    [InlineData(true, AddButtonType.First, "(Unequip), Back, Patience")]
    [InlineData(false, AddButtonType.Last, "Patience, Back, (Unequip)")]
    [InlineData(true, AddButtonType.Last, "Patience, (Unequip), Back")]
    public void TheUnequipAndBackButtonsAreInTheChosenOrder(bool unequipBeforeBack, AddButtonType place, string expected)
    {
        // Both buttons go to the same end of the list, so only unequipBeforeBack decides their
        // order. Unequip is in parentheses because the first slot is empty.
        using var menu = Open(part => (part.unequipBeforeBack, part.unequipButton.type, part.behaviourBackButton.type) = (unequipBeforeBack, place, place));
        Assert.Equal(expected, menu["Behaviours"]);
    }

    [Fact]
    public void RulesetsHaveSlotsOfTheirOwn()
    {
        var world = new Fighters
        {
            Combatant = hero => hero.aiRulesetSlot = [new() { unequip = true }],
            More = project =>
            {
                PlayedMenu.Boxes("Slots", "Rulesets")(project);
                project.With<AIRulesetsSettings>(section => section.data = [new("Caution") { useQuantity = true }, new("Haste") { useQuantity = true }]);
            },
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        // The hero gets only Haste, with the ID 1, so Caution must not appear in the list.
        hero.Inventory.AICollection.AddAIRuleset(1);
        using var menu = new PlayedMenu(world, new AIRulesetMenuPart
        {
            rulesetBoxID = 1, typeDisplay = MenuTypeDisplay.Merged, enableDragSlot = true, unequipButton = { type = AddButtonType.First },
            contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None),
        });
        Accept(menu, 1);
        menu.Click("Rulesets", "Haste");
        // The only copy of Haste is worn now, which leaves just the button in the list.
        Assert.Equal(("Haste", "Unequip"), (hero.AI.AIRulesetSlot[0].AIRuleset?.GetName(), menu["Rulesets"]));
        // Without a target entry the drop goes to the box itself.
        menu.Drag("Slots", "Haste", "Rulesets", null);
        Assert.Equal((null, "(Unequip), Haste"), (hero.AI.AIRulesetSlot[0].AIRuleset, menu["Rulesets"]));
    }
}
