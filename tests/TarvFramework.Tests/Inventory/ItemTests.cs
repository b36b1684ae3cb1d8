/*
 * Checks what items do when they are used, sold, found, dropped, split or previewed, and how long
 * they stay blocked afterwards. Most tests share the four items that Start defines and refer to
 * them by constants. The others build a Fighters world of their own where they need special types,
 * effects or reuse times. Tests of dialogues call Show, answer through Close, ChoiceSelected or
 * ChoiceDropped, and read the outcome from a Find, which records how each collection ended.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class ItemTests
{
    /// <summary>
    /// Each id is the position of the item in the list that Start returns, so the two must keep the
    /// same order.
    /// </summary>
    private const int Potion = 0, Phoenix = 1, Scroll = 2, Bundle = 3;

    /// <summary>
    /// The amount is added, since no operator is given: Heal(30) takes a health of 50 to 80.
    /// </summary>
    private static StatusChange Heal(int amount) => new()
    {
        consume = [new() { statusID = Health, value = amount }],
    };

    /// <summary>
    /// The callback can change the inventory settings before the world starts; null keeps them as
    /// they are. The potion has a reuse time of 5 seconds, the scroll is not consumed, and the
    /// scroll in the bundle has no quantity, which counts as one.
    /// </summary>
    private static World Start(System.Action<InventorySettings>? inventory = null) => new Fighters
    {
        Inventory = inventory,
        Abilities = () => [new("Strike"), new("Whirl")],
        Items = () =>
        [
            new("Potion") { targetChange = Heal(30), targetSettings = new() { targetType = TargetType.Self }, reuseType = EndAfter.Time, reuseAfter = new(5) },
            new("Phoenix") { revive = true, targetChange = Heal(20), targetSettings = new() { targetType = TargetType.Self } },
            new("Scroll") { itemAbility = ItemAbilityType.Learn, learnAbilityID = 1, useableIn = UseableIn.Field, consume = false },
            new("Bundle") { addItems = true, items = [new() { id = Potion, quantity = 2 }, new() { id = Scroll }] },
        ],
    }.Start();

    /// <summary>
    /// Returns the very stack that was handed to the inventory, so a test can use it and then watch
    /// its Quantity.
    /// </summary>
    private static ItemShortcut Give(Combatant hero, int id, int quantity = 1)
    {
        var stack = new ItemShortcut(id, quantity);
        hero.Inventory.Add(stack);
        return stack;
    }

    [Fact]
    public void APotionHealsAndIsUsedUp()
    {
        using var world = Start();
        var hero = Make();
        Hurt(hero, 50);
        var potions = Give(hero, Potion, 2);
        // Selecting the potions only previews the result, 50 + 30 = 80. The selection is cleared
        // before the real use, which has to arrive at the same value.
        hero.Status.SelectedShortcutChanged(new(hero, potions));
        Assert.Equal(80, hero.Status[Health].GetPreviewValue(false));
        hero.Status.SelectedShortcutChanged(null);
        Assert.True(potions.Use(hero, [hero], false));
        Assert.Equal((80, 1), (hero.Status[Health].GetValue(), potions.Quantity));
        // The reuse time is started by hand here. The second use is then refused although one
        // potion is left, and the text shows the full 5 seconds.
        potions.Setting.SetReuseAfter(hero, null);
        Assert.False(potions.Use(hero, [hero], false));
        Assert.Equal("5", potions.GetReuseTimeText(hero, 0));
    }

    [Fact]
    public void OnlyItemsThatReviveHelpTheDead()
    {
        using var world = Start();
        var hero = Make();
        Hurt(hero, 100);
        hero.Dead = true;
        // Without the revive flag the potion must change nothing at all: the hero stays dead and
        // the health stays at 0.
        Tarv.Items.Get(Potion).Use(null, hero, [hero], animate: false, doConsume: false, null, null);
        Assert.Equal((true, 0), (hero.Dead, hero.Status[Health].GetValue()));
        // The phoenix both wakes the hero and applies its heal of 20 in the same use.
        Tarv.Items.Get(Phoenix).Use(null, hero, [hero], animate: false, doConsume: false, null, null);
        Assert.Equal((false, 20), (hero.Dead, hero.Status[Health].GetValue()));
    }

    [Fact]
    public void ScrollsTeachAbilitiesAndBundlesContainOtherItems()
    {
        using var world = Start();
        var hero = Make();
        Give(hero, Bundle).Setting.Use(null, hero, [hero], animate: false, doConsume: true, null, null);
        // The counts follow the order of the array: two potions, no phoenix, one scroll, and no
        // bundle, because it was used up when it was opened.
        Assert.Equal([2, 0, 1, 0], new[] { Potion, Phoenix, Scroll, Bundle }.Select(hero.Inventory.Items.GetCount));
        // The scroll has consume set to false, which wins over doConsume: true, so the count is
        // still 1 after the ability is learned.
        Tarv.Items.Get(Scroll).Use(null, hero, [hero], animate: false, doConsume: true, null, null);
        Assert.True(hero.Abilities.HasLearned(1, 1));
        Assert.Equal(1, hero.Inventory.Items.GetCount(Scroll));
    }

    [Theory]
    [InlineData(ItemAbilityType.Learn)]
    [InlineData(ItemAbilityType.Use)]
    public void ALevelBelowOneCountsAsOne(ItemAbilityType type)
    {
        using var world = Start();
        var (hero, scroll) = (Make(), Tarv.Items.Get(Scroll));
        // The ability gets a single level that heals 10, which tells the two cases apart. Learning
        // leaves the health at 50 and makes level 1 known, while using raises it to 60 and teaches
        // nothing. Both start from an abilityLevel of 0.
        Tarv.Abilities.Get(1).level = [new() { active = new() { userChange = Heal(10) } }];
        Hurt(hero, 50);
        (scroll.itemAbility, scroll.useAbilityID, scroll.abilityLevel) = (type, 1, 0);
        scroll.Use(null, hero, [hero], animate: false, doConsume: true, null, null);
        Assert.Equal(type == ItemAbilityType.Learn ? (50, true) : (60, false), (hero.Status[Health].GetValue(), hero.Abilities.HasLearned(1, 1)));
    }

    /// <summary>
    /// Half of 15 is 7.5: Round gives 8, Floor and None give 7. Half of 5 is 2.5 and Round gives 2,
    /// so halves go to the even number. The rows for 60 and 106 percent have whole results, 15 and
    /// 53, which an inexact fraction would push to 16 or 52. An item that can't be sold has a price
    /// of 0.
    /// </summary>
    [Theory]
    [InlineData(15, 50, Rounding.Round, 8)]
    [InlineData(15, 50, Rounding.Floor, 7)]
    [InlineData(15, 50, Rounding.Ceil, 8)]
    [InlineData(15, 50, Rounding.None, 7)]
    [InlineData(5, 50, Rounding.Round, 2)]
    [InlineData(25, 60, Rounding.Ceil, 15)]
    [InlineData(50, 106, Rounding.Floor, 53)]
    [InlineData(15, 50, Rounding.Round, 0, false)]
    public void SellPricesAreWhole(int buyPrice, int percent, Rounding rounding, int price, bool sellable = true) => Assert.Equal(price, new PriceSettings
    {
        buyPrice = buyPrice, sellPrice = percent, rounding = rounding, sellable = sellable,
    }.GetSellPrice());

    [Fact]
    public void ANotificationShowsHowMuchWasReallyAdded()
    {
        using var world = Start(settings =>
        {
            settings.notifications.itemAdded.show = true;
            (settings.limitQuantity, settings.quantityLimit) = (true, 5);
        });
        var hero = Make();
        Tarv.Game.ActiveGroup.Join(hero);
        hero.Inventory.Add(new ItemShortcut(Potion, 2));
        // Two of the five allowed potions are already there, so only three of these five fit and
        // the text must say 3. The next attempt adds nothing, returns false and leaves the same
        // notice in place.
        hero.Inventory.Add(new ItemShortcut(Potion, 5), showNotification: true);
        var notice = Tarv.GUI.InventoryNotification;
        Assert.Equal("Potion (3) added", (notice?.Content as DialogueContent)?.Text);
        Assert.False(hero.Inventory.Add(new ItemShortcut(Potion, 5), showNotification: true));
        Assert.Same(notice, Tarv.GUI.InventoryNotification);
    }

    [Fact]
    public void DroppedItemsKeepTheirPlaceAfterLoading()
    {
        // Offsets of up to 1 along X and Z put the item at most about 1.41 away from the given
        // point, within the 1.5 that is tested.
        using var world = Start(settings => (settings.dropOffsetX, settings.dropOffsetY, settings.dropOffsetZ) = (new(-1, 1), new(0, 0), new(-1, 1)));
        var dropped = new DropInfo(new(10, 0, 5), new ItemShortcut(Potion, 3));
        Assert.InRange(Vector3.Distance(dropped.Position, new(10, 0, 5)), 0, 1.5f);
        var saved = dropped.SaveGame();
        // The loaded position has to equal the one already shifted, so the offset must not be
        // applied a second time on loading.
        var loaded = new DropInfo(saved);
        Assert.Equal((dropped.Position, 3), (loaded.Position, loaded.Item?.Quantity));
        // No item has the id 99, so loading gives a drop without an item instead of failing.
        saved.GetFile("shortcut")!.Set("id", 99);
        Assert.Null(new DropInfo(saved).Item);
    }

    [Fact]
    public void PartOfAStackIsSelectedBySplittingIt()
    {
        using var world = Start();
        var hero = Make();
        Tarv.Game.ActiveGroup.Join(hero);
        var gain = new ItemGain { id = Potion, quantity = 5 };
        List<IShortcut> found = [];
        // Adds one stack of five. Asking for two later splits it into stacks of 2 and 3, which
        // makes two entries in the content but still five potions in total.
        gain.Add(hero.Inventory, useChance: false);
        gain.quantity = 2;
        gain.GetFromInventory(hero.Inventory, false, found);
        // A quantity of 0 selects nothing, so the list keeps its one stack of two.
        gain.quantity = 0;
        gain.GetFromInventory(hero.Inventory, false, found);
        Assert.Equal([2], found.Select(stack => stack.Quantity));
        Assert.Equal(2, hero.Inventory.GetContent(addMoney: false, addWeapons: false, addArmors: false).Count);
        Assert.Equal(5, hero.Inventory.Items.GetCount(Potion));
    }

    /// <summary>An item collector that only records what happens to it.</summary>
    internal sealed class Find : ItemCollector
    {
        /// <summary>
        /// A list instead of a flag, so that a test also notices when a collection ends twice or
        /// not at all.
        /// </summary>
        public List<bool> Ends { get; } = [];

        /// <summary>
        /// Starts empty. Tests of boxes fill it directly and then check what the dialogue left in
        /// it.
        /// </summary>
        public override List<IShortcut> ItemList { get; } = [];

        public override void CollectionFinished(bool ok) => Ends.Add(ok);

        public override void AddItem(IShortcut shortcut) => ItemList.Add(shortcut);
    }

    /// <summary>
    /// Without a choice the item is taken, and with one the answer decides. Nine potions exceed the
    /// limit of five, so they are left even though the player accepts.
    /// </summary>
    [Theory]
    [InlineData(1, false, true, true)]
    [InlineData(1, true, true, true)]
    [InlineData(1, true, false, false)]
    [InlineData(9, true, true, false)]
    public void AFoundItemIsTakenOrLeft(int quantity, bool mayDecline, bool accept, bool isTaken)
    {
        using var world = Start(settings =>
        {
            (settings.limitQuantity, settings.quantityLimit) = (true, 5);
            settings.itemCollection.showChoice = mayDecline;
        });
        Tarv.Game.ActiveGroup.Join(Make());
        var (find, dialogue) = (world.Add().Add<Find>(), Tarv.InventorySettings.itemCollection);
        dialogue.Show(find, new ItemShortcut(Potion, quantity));
        // With too many potions the collection has already ended when Show returns. Otherwise it
        // stays open until the dialogue is closed.
        Assert.Equal(quantity == 9 ? 1 : 0, find.Ends.Count);
        // Also called when the collection is already over. The final check expects exactly one
        // result, so closing must not report another.
        dialogue.Close(accept);
        world.Step(2);
        Assert.Equal([isTaken], find.Ends);
    }

    [Fact]
    public void ABoxListsItsContentAndHasAnExitButton()
    {
        using var world = Start(settings =>
        {
            var box = settings.itemBoxCollection;
            // Both buttons are switched on and placed before the content, so they take the indexes
            // 0 and 1 and the first item has index 2.
            box.showTakeAll = true;
            box.takeAllFirst = true;
            box.showExit = true;
            box.exitFirst = true;
            (box.takeAllButton, box.exitButton) = (new("Take all"), new("Leave"));
            (box.message, box.lineSeparation) = (["It holds %items."], false);
        });
        Tarv.Game.ActiveGroup.Join(Make());
        var (find, dialogue) = (world.Add().Add<Find>(), Tarv.InventorySettings.itemBoxCollection);
        find.ItemList.AddRange([new ItemShortcut(Potion, 3), new ItemShortcut(Scroll, 1)]);
        dialogue.Show(find);
        var box = Tarv.GUI.Focus!;
        // Without line separation the items replace %items as one list with commas, each with its
        // quantity.
        Assert.Equal("It holds Potion (3), Scroll (1).", ((DialogueContent)box.Content!).Text);
        // Selecting index 2 must skip the two buttons and preview the first item of the box.
        dialogue.SelectionChanged(2, box);
        Assert.Same(find.ItemList[0], Tarv.GUI.PreviewShortcut?.Shortcut);
        // Index 0 is one of the buttons. Choosing it ends the collection once, with true, and
        // removes the preview.
        dialogue.ChoiceSelected(0, box);
        world.Step(2);
        Assert.Equal([true], find.Ends);
        Assert.Null(Tarv.GUI.PreviewShortcut);
    }

    [Fact]
    public void ItemsThatDoNotFitIntoTheInventoryStayInTheBox()
    {
        using var world = Start(settings =>
        {
            (settings.limitQuantity, settings.quantityLimit) = (true, 5);
            settings.itemBoxCollection.takeQuantity.type = QuantityType.All;
        });
        var (hero, find, dialogue) = (Make(), world.Add().Add<Find>(), Tarv.InventorySettings.itemBoxCollection);
        Tarv.Game.ActiveGroup.Join(hero);
        find.ItemList.Add(new ItemShortcut(Potion, 7));
        dialogue.Show(find);
        // All seven potions are requested but the limit is five, so two must remain in the same
        // stack of the box.
        dialogue.ChoiceSelected(0, Tarv.GUI.Focus!);
        Assert.Equal((5, 2), (hero.Inventory.Items.GetCount(Potion), find.ItemList[0].Quantity));
        var box = Tarv.InventorySettings.itemBoxCollection;
        (box.receiveDrops, box.dropQuantity) = (true, new() { type = QuantityType.All });
        // Drops the hero's potions on the entry in the box. The counts change places, from 5 and 2
        // to 2 and 5, so the seven potions are all still there and the inventory stays within its
        // limit.
        dialogue.ChoiceDropped(0, Tarv.GUI.Focus!, new(null, hero.Inventory.Items.Get(Potion)!, hero));
        Assert.Equal((2, 5), (hero.Inventory.Items.GetCount(Potion), find.ItemList.Sum(stack => stack.Quantity)));
    }

    /// <summary>
    /// The expected text has a letter for each item (herb, salt, rice, tea, stone): "n" if the salt blocks
    /// it, otherwise "y". Drinks are a subtype of food.
    /// </summary>
    [Theory]
    [InlineData(UseBlockScope.Single, "ynyyy"), InlineData(UseBlockScope.Type, "ynnyy"), InlineData(UseBlockScope.RootType, "ynnny"), InlineData(UseBlockScope.All, "nnnnn")]
    public void UsingAnItemBlocksItsKindForATurn(UseBlockScope scope, string expected)
    {
        // These are positions in the list of types below, where index 0 is "Things". The herb and
        // the stone have no type of their own set, so only the scope All reaches them. The tea is
        // blocked from RootType on, because its parent type is Food.
        const int Food = 1, Drink = 2;
        using var world = new Fighters
        {
            Items = () =>
            [
                new("Herb"),
                new("Salt") { itemType = Food, reuseType = EndAfter.Turn, reuseScope = scope, reuseAfter = new(1) },
                new("Rice") { itemType = Food }, new("Tea") { itemType = Drink }, new("Stone"),
            ],
            More = project => project.With<ItemTypesSettings>(section =>
                section.data = [new("Things"), new("Food"), new("Drinks") { isSubType = true, parentTypeID = Food }]),
        }.Start();
        var hero = Make();
        // Starts the block directly, without using the salt. It lasts one turn, so the single
        // InitNewTurn below has to lift it for all items.
        Tarv.Items.Get(1).SetReuseAfter(hero, null);
        Assert.Equal(expected, Usable());
        hero.Battle.InitNewTurn(canPerform: false);
        Assert.Equal("yyyyy", Usable());

        // Reads the state anew on each call, which is why it can be compared both before and after
        // the turn.
        string Usable() => string.Concat(Enumerable.Range(0, 5).Select(id => hero.Battle.IsReuseBlocked(UseBlockType.Item, id) ? 'n' : 'y'));
    }

    /// <summary>An item that toggles an effect removes it from a combatant who has it, and otherwise adds it.</summary>
    [Fact]
    public void APreviewShowsWhichEffectsComeAndGo()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Rage"), new("Calm"), new("Poison") { typeID = 1 }, new("Rot") { typeID = 1 }, new("Luck")],
            Items = () =>
            [
                new("Tonic")
                {
                    // The hero has Rage but not Calm, so the first toggle takes away and the
                    // second adds. Removal by type lists both Poison and Rot, although the hero
                    // has neither. Luck is given no cast and is expected in neither list.
                    targetChange = new()
                    {
                        effect =
                        [
                            new() { effectID = 0, effectCast = EffectCast.Toggle }, new() { effectID = 1, effectCast = EffectCast.Toggle },
                            new() { useType = true, typeID = 1, effectCast = EffectCast.Remove }, new() { effectID = 4 },
                        ],
                    },
                },
            ],
        }.Start();
        var hero = Make();
        hero.Status.AddEffect(0, hero);
        var preview = new StatusChangeInformation(new ItemShortcut(0, 1), hero, hero);
        Assert.Equal([1], preview.applyStatusEffects!);
        Assert.Equal([0, 2, 3], preview.removeStatusEffects!);
    }

    /// <summary>
    /// The hero has 100 health. Paying exactly 100 is allowed, 101 is not. Adding -101 is the same
    /// cost written another way and is refused too, while adding 101 is a gain that can always be
    /// paid.
    /// </summary>
    [Theory]
    [InlineData(SimpleOperator.Sub, 100, true), InlineData(SimpleOperator.Sub, 101, false), InlineData(SimpleOperator.Add, -101, false), InlineData(SimpleOperator.Add, 101, true)]
    public void NobodyCanPayMoreThanTheyHave(SimpleOperator way, int points, bool canPay)
    {
        using var world = Start();
        var cost = new StatusChange { consume = [new() { statusID = Health, simpleOperator = way, value = points }] };
        Assert.Equal(canPay, cost.CanUse(Make(), null, null));
    }

    /// <summary>
    /// No turns pass outside battles, so an item that is blocked for some turns would stay blocked there. Seconds always pass.
    /// </summary>
    [Theory]
    [InlineData(EndAfter.Turn, "yy"), InlineData(EndAfter.Time, "nn")]
    public void ReuseTimesInTurnsDoNotApplyInTheField(EndAfter type, string usable)
    {
        using var world = new Fighters
        {
            Items = () => [new("Potion") { targetSettings = new() { targetType = TargetType.Self }, reuseType = type, reuseAfter = new(5) }],
            Abilities = () => [new("Prayer") { level = [new() { active = new() { targetSettings = new() { targetType = TargetType.Self }, reuseType = type, reuseAfter = new(5) } }] }],
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        var potions = new ItemShortcut(0, 3);
        hero.Inventory.Add(potions);
        hero.Abilities.Learn(0, 1);
        // The potion and the ability are both really used, with a short pause after each. Only
        // about 0.2 of the 5 seconds pass, so a reuse time in seconds is still running at the
        // check.
        foreach (var used in new IShortcut[] { potions, hero.Abilities.Get(0)! })
        {
            Assert.True(used.Use(hero, [hero], useAction: true));
            world.Pass(0.1f);
        }
        // One of three potions is gone, which proves that the use took place and the check below
        // is not met by an item that was never used.
        Assert.Equal(2, hero.Inventory.Items.GetCount(0));
        Assert.Equal(usable, (hero.Battle.IsReuseBlocked(UseBlockType.Item, 0) ? "n" : "y") + (hero.Battle.IsReuseBlocked(UseBlockType.Ability, 0) ? "n" : "y"));
    }
}
