/*
 * Checks crafting through the calls of an inventory: learning and forgetting recipes, making items
 * from them, and the crafting list, on which ingredients are collected. xUnit makes a new instance
 * for each test case, so the constructor starts a world with four items, a sword and three
 * recipes, and Dispose ends it; a test can therefore change settings and recipes without touching
 * the next. A typical test fills the inventory with Give or the list with PutOnList, crafts, and
 * compares the counts in Items.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Shops;

public sealed class CraftingTests : IDisposable
{
    /// <summary>
    /// These ids are positions in the list that the constructor assigns to Items. The property
    /// Items counts them in the same order, so a new item belongs at the end, and the range of four
    /// there has to grow with it.
    /// </summary>
    private const int Herb = 0, Water = 1, Potion = 2, Elixir = 3;

    /// <summary>The recipe that makes potions.</summary>
    private const int Brew = 0;

    /// <summary>The recipe that makes elixirs. Each crafting uses up one copy of the recipe.</summary>
    private const int Distil = 1;

    /// <summary>The recipe that turns a sword of level 1 and one of level 2 into a new sword of level 2.</summary>
    private const int Forge = 2;

    private readonly World world;
    private readonly Combatant hero;

    /// <summary>
    /// The positions of the recipes in the list are the ids Brew, Distil and Forge, and typeID is a
    /// position among the three types: Draughts is 1, a subtype that the tests reach through
    /// Alchemy, 0. Brewing names the herb in two separate ingredients, so one crafting needs two
    /// herbs and one water.
    /// </summary>
    public CraftingTests()
    {
        world = new Fighters
        {
            Inventory = settings => settings.itemAddType = settings.weaponAddType = InventoryAddType.AutoStack,
            Items = () => [new("Herb"), new("Water"), new("Potion"), new("Elixir")],
            Weapons = () => [new("Sword") { level = [Level(), Level()] }],
            More = project => project
                .With<CraftingTypesSettings>(section => section.data = [new("Alchemy"), new("Draughts") { isSubType = true }, new("Smithy")])
                .With<CraftingRecipesSettings>(section => section.data =
                [
                    new("Brewing") { typeID = 1, ingredient = [Of(Herb), Of(Water), Of(Herb)], outcome = [Of(Potion)] },
                    new("Distilling") { typeID = 1, consume = true, ingredient = [Of(Potion, 2)], outcome = [Of(Elixir)] },
                    new("Forging") { typeID = 2, ingredient = [Sword(1), Sword(2)], outcome = [Sword(2)] },
                ]),
        }.Start();
        hero = Make(Tarv.Game.ActiveGroup);
        Assert.Equal("Herb", Tarv.Items.Get(Herb).GetName());

        static EquipmentLevel Level() => new() { randomSVBonus = [new() { statusID = Strength, bonus = new() { min = 1, max = 1000 } }] };
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The chance is in percent. Tests pass 0 for an ingredient that is needed but kept, or for an
    /// outcome that doesn't appear.
    /// </summary>
    private static ItemGain Of(int id, int quantity = 1, float chance = 100) => new() { id = id, quantity = quantity, chance = chance };

    /// <summary>
    /// No id is set, because the world has just one weapon. The level counts from 1, unlike an
    /// index into the sword's array of levels.
    /// </summary>
    private static ItemGain Sword(int level) => new() { type = ItemDropType.Weapon, level = level };

    private Inventory Bag => hero.Inventory;

    private CraftingHandler Crafting => Bag.Crafting;

    private static CraftingRecipe Recipe(int id) => Tarv.CraftingRecipes.Get(id);

    private void Give(params (int ID, int Quantity)[] items)
    {
        foreach (var (id, quantity) in items)
            Bag.Add(new ItemShortcut(id, quantity));
    }

    /// <summary>Moves some items from a stack in the inventory to the crafting list, as the menus do.</summary>
    private void PutOnList(IShortcut stack, int quantity) => new QuantityCall { type = QuantityType.All }.Call(
        new(hero, inPause: false, callback: null, stack.GetCopy(quantity), quantity, availableQuantity: 0,
            currencyID: 0, availableCurrency: 0, price: 0, QuantitySelectionMode.Give, Bag.UpToHeld(Crafting.AddItem), Bag.Remove));

    /// <summary>
    /// Gives everything first and then moves the same quantities, so the inventory ends with the
    /// counts it had before. If it already has 2 herbs, a call with 2 herbs makes 4 and moves 2 of
    /// them.
    /// </summary>
    private void PutOnList(params (int ID, int Quantity)[] items)
    {
        Give(items);
        foreach (var (id, quantity) in items)
            PutOnList(Bag.Items.Get(id)!, quantity);
    }

    /// <summary>How many herbs, waters, potions and elixirs the inventory contains, for example "2 1 0 0".</summary>
    private string Items => string.Join(' ', Enumerable.Range(0, 4).Select(Bag.Items.GetCount));

    private static string? Notification => (Tarv.GUI.InventoryNotification?.Content as DialogueContent)?.Text;

    /// <summary>
    /// Switches the four notices on and appends codes to their first text. The expected messages
    /// show what these become: % the quantity, %tn the recipe's type and %un the user, as in
    /// "Distilling added (2) Draughts, Hero". Call it before the action whose notice is checked.
    /// </summary>
    private static void ShowNotices()
    {
        var notices = Tarv.InventorySettings.notifications;
        foreach (var notice in new[] { notices.recipeLearned, notices.recipeForgotten, notices.recipeFinished, notices.recipeFailed })
        {
            notice.show = true;
            notice.text = [notice.text[0] + " (%) %tn, %un"];
        }
    }

    [Fact]
    public void CountedRecipesStackAndOthersAreLearnedOnce()
    {
        ShowNotices();
        Tarv.ConsoleSettings.useConsole = true;
        List<(int, int)> changes = [];
        Bag.ContentChanged += (_, type, id, _, quantity) => changes.Add((type == ItemDropType.CraftingRecipe ? id : -1, quantity));
        // Distilling is used up by crafting, so its copies add up: 2 + 2 = 4. The notice after the
        // second call still says 2, the quantity of that call.
        Crafting.AddRecipe(Distil, 2, showNotification: true, showConsole: true);
        Crafting.AddRecipe(Distil, 2, showNotification: true, showConsole: true);
        Assert.Equal("Distilling added (2) Draughts, Hero", Notification);
        // Brewing isn't used up, so its quantity stays 1 whatever is added, and that satisfies
        // even a demand for 5. The second call changes nothing and raises no event, so the changes
        // contain (Brew, 5) once.
        Crafting.AddRecipe(Brew, 5, showNotification: true, showConsole: true);
        Crafting.AddRecipe(Brew, 5, showNotification: true, showConsole: true);
        Assert.Equal((4, 1), (Crafting.GetRecipeQuantity(Distil), Crafting.GetRecipeQuantity(Brew)));
        Assert.Equal((false, true), (Crafting.HasRecipe(Distil, 5), Crafting.HasRecipe(Brew, 5)));
        Crafting.RemoveRecipe(Distil, showNotification: true, showConsole: true);
        // One copy was removed above, so 3 of 4 are left. A request for 5 takes these 3 and
        // reports 3. The next request finds nothing and leaves neither an event nor a console
        // line.
        Crafting.RemoveRecipe(Distil, 5, showNotification: true, showConsole: true);
        Assert.Equal("Distilling removed (3) Draughts, Hero", Notification);
        Crafting.RemoveRecipe(Distil, 5, showNotification: true, showConsole: true);
        Assert.Equal([(Distil, 2), (Distil, 2), (Brew, 5), (Distil, -1), (Distil, -3)], changes);
        Assert.Equal(
            ["Hero receives Distilling.", "Hero receives Distilling.", "Hero receives Brewing.", "Hero removes Distilling.", "Hero removes Distilling."],
            Tarv.Game.Console.GetLines().Replace(TextCode.ResetFormat, "").Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void CraftingTypesFollowTheKnownAndNewRecipes()
    {
        // With FirstAdd, a recipe is marked as new when the inventory first gets it. At the end,
        // Brewing is removed and added again, and must not be marked a second time.
        Tarv.InventorySettings.markNewContent.markNewContent.markType = MarkNewContentType.FirstAdd;
        Assert.False(Crafting.HasType(checkParent: false, -1));
        // Adds the recipes of Alchemy including its subtypes. Both draughts come in this way,
        // although no recipe has type 0 itself, so type 0 is found when parents are checked and
        // not otherwise.
        Crafting.AddCraftingType(0, checkParent: true);
        Assert.Equal([1, 0], [.. Crafting.GetTypes(-2), .. Crafting.GetTypes(-1)]);
        Assert.Equal((true, false, true), (Crafting.HasType(checkParent: true, 0), Crafting.HasType(checkParent: false, 0), Crafting.HasType(checkParent: true, 0, checkNewContent: true)));
        foreach (var recipe in Crafting.GetRecipesByType())
            recipe.IsNewContent = false;
        Assert.False(Crafting.HasType(checkParent: true, -1, checkNewContent: true));
        Crafting.RemoveCraftingType(0, checkParent: true);
        Crafting.AddRecipe(Brew);
        Assert.Equal((true, false), (Crafting.HasType(checkParent: false, 1), Crafting.HasType(checkParent: true, 0, checkNewContent: true)));
    }

    /// <summary>
    /// A chance of null switches that check off, so the 0 put in its place has no effect. Success
    /// yields 3 potions, a great success one elixir instead, and a failure nothing, though the
    /// ingredients are gone. The second outcome, 5 potions with a chance of 0, must not raise the 3
    /// to 8.
    /// </summary>
    [Theory]
    [InlineData(100f, null, true, "Brewing finished (3)", "0 0 3 0")]
    [InlineData(0f, null, false, "Brewing failed (0)", "0 0 0 0")]
    [InlineData(100f, 100f, true, "Brewing finished (1)", "0 0 0 1")]
    [InlineData(null, 0f, true, "Brewing finished (3)", "0 0 3 0")]
    public void CraftingCanFailSucceedOrTurnOutGreat(float? chance, float? greatChance, bool succeeds, string message, string left)
    {
        ShowNotices();
        Tarv.Statistic.logSingleCreated = true;
        Tarv.Statistic.Clear();
        var recipe = Recipe(Brew);
        recipe.useChance = chance != null;
        recipe.chance = new(chance ?? 0);
        recipe.useCriticalChance = greatChance != null;
        recipe.criticalChance = new(greatChance ?? 0);
        (recipe.outcome, recipe.critOutcome) = ([Of(Potion, 3), Of(Potion, 5, chance: 0)], [Of(Elixir)]);
        Give((Herb, 1), (Water, 1));
        // One herb is there and two are needed. As CanCreate returns false, the || goes on to
        // CreateItem, so both are tested. The refused attempt must keep the herb, because a single
        // further one then makes the recipe possible.
        Assert.False(recipe.CanCreate(hero) || recipe.CreateItem(hero));
        Give((Herb, 1));
        Assert.Equal(succeeds, recipe.CreateItem(hero));
        Assert.Equal(left, Items);
        Assert.Equal(message + " Draughts, Hero", Notification);
        Assert.Equal(Bag.Items.GetCount(Potion), Tarv.Statistic.Get(StatisticType.SingleCreatedItem, Potion));
    }

    /// <summary>
    /// Crafting fails for certain here, yet Use returns true and the copy of the recipe is gone.
    /// The 2 potions stay because their chance to be used up is 0.
    /// </summary>
    [Fact]
    public void AConsumableRecipeIsUsedUpEvenIfItFails()
    {
        var recipe = Recipe(Distil);
        (recipe.useChance, recipe.chance, recipe.ingredient[0].chance) = (true, new(0), 0);
        Crafting.AddRecipe(Distil);
        Give((Potion, 2));
        Assert.True(Crafting.GetRecipesByType()[0].Use(hero, [], false));
        Assert.Equal((false, 2), (Crafting.HasRecipe(Distil, 1), Bag.Items.GetCount(Potion)));
    }

    /// <summary>
    /// Each sword has a random bonus to strength, so even swords of the same level aren't equal. The recipe accepts them anyway.
    /// </summary>
    [Fact]
    public void SwordsOfTheRequiredLevelAreUsed()
    {
        // Two swords of each level leave a remainder after one forging: 2 - 1 = 1 of level 1, and
        // 2 - 1 + 1 = 2 of level 2.
        foreach (var level in new[] { 2, 2, 1, 1 })
            Bag.Add(new EquipShortcut(EquipSet.Weapon, 0, level, 1));
        Assert.True(Recipe(Forge).CreateItem(hero));
        Assert.Equal((1, 2), Swords());
        // The three remaining swords allow one more forging, which takes the last one of level 1.
        // The unused sword of level 2 returns from the list, and with the new one there are 2
        // again.
        foreach (var sword in Bag.GetContent(addMoney: false, addItems: false, addArmors: false))
            PutOnList(sword, 1);
        Crafting.CreateItemList(hero, CraftingListCreationType.Multi);
        Assert.Equal((0, 2), Swords());

        (int, int) Swords() => (Bag.Weapons.GetEquipCount(0, 1), Bag.Weapons.GetEquipCount(0, 2));
    }

    /// <summary>
    /// The list has 7 herbs and 3 waters, and a potion takes 2 and 1. Exact allows no surplus, so
    /// nothing is made. One makes a single potion and returns 5 and 2. Multi goes on until the
    /// water is gone: 3 potions, 1 herb over. With consumeUnused the rest is lost, for Exact the
    /// whole list. The recipe is learned when a potion was made.
    /// </summary>
    [Theory]
    [InlineData(CraftingListCreationType.Exact, false, "7 3 0 0", false)]
    [InlineData(CraftingListCreationType.One, false, "5 2 1 0", true)]
    [InlineData(CraftingListCreationType.Multi, false, "1 0 3 0", true)]
    [InlineData(CraftingListCreationType.Multi, true, "0 0 3 0", true)]
    [InlineData(CraftingListCreationType.Exact, true, "0 0 0 0", false)]
    public void TheTypeOfACraftingListDecidesWhatIsMadeFromIt(CraftingListCreationType type, bool consumeUnused, string left, bool isLearned)
    {
        PutOnList((Herb, 7), (Water, 3));
        Assert.Equal("0 0 0 0", Items);
        Crafting.CreateItemList(hero, type, consumeUnused, onlyKnownRecipes: false);
        Assert.Equal((left, isLearned, 0), (Items, Crafting.HasRecipe(Brew, 1), Crafting.GetItemList().Count));
    }

    /// <summary>
    /// The first list fits Brewing exactly, but the recipe is unknown and excluded, so the items
    /// return. The second time unknown recipes are allowed: the failed attempt uses up 2 herbs and
    /// 1 water and teaches nothing. The 2 potions would fit Distilling, of which the hero has no
    /// copy, and come back. The "2 1" was in the inventory before.
    /// </summary>
    [Fact]
    public void FailuresTeachNoRecipeAndUnknownRecipesCanBeExcluded()
    {
        (Recipe(Brew).useChance, Recipe(Brew).chance) = (true, new(0));
        PutOnList((Herb, 2), (Water, 1));
        Crafting.CreateItemList(hero, CraftingListCreationType.Exact, onlyKnownRecipes: true);
        Assert.Equal("2 1 0 0", Items);
        PutOnList((Potion, 2), (Herb, 2), (Water, 1));
        Crafting.CreateItemList(hero, CraftingListCreationType.Multi);
        Assert.Equal(("2 1 2 0", true), (Items, Crafting.IsEmpty));
    }

    /// <summary>
    /// Brewing must use up all five herbs, though they form two stacks. Forging needs no ingredients here, and mustn't be repeated forever.
    /// </summary>
    [Fact]
    public void EachCraftingFromTheListUsesUpItsIngredients()
    {
        // A quantity of 0 is met even by an empty list, so Multi can't rely on missing ingredients
        // to stop.
        Recipe(Forge).ingredient = [Of(Herb, 0)];
        Recipe(Brew).ingredient = [Of(Herb)];
        PutOnList((Herb, 2));
        // The variable makes these herbs differ from the plain ones, which keeps the stacks apart.
        // AddItem puts them on the list without taking them from the inventory. At one herb each,
        // 2 + 3 herbs give 5 potions.
        var marked = new ItemShortcut(Herb, 3);
        marked.Variables.Set("fresh", true);
        Crafting.AddItem(marked);
        Crafting.CreateItemList(hero, CraftingListCreationType.Multi);
        Assert.Equal("0 0 5 0", Items);
    }

    [Fact]
    public void CraftingWithAFullInventoryLosesNothing()
    {
        // The ingredients must be on the list before the limits are set, because the inventory
        // refuses herbs afterwards.
        PutOnList((Herb, 4), (Water, 2));
        Tarv.Items.Get(Herb).inventorySpace = Tarv.Items.Get(Potion).inventorySpace = 5;
        // The elixir with a quantity of 0 must not leave an empty stack. A count of 0 wouldn't
        // reveal one, so the test also asks Has.
        Recipe(Brew).outcome = [Of(Potion), Of(Elixir, 0)];
        var settings = Tarv.InventorySettings;
        settings.limit = true;
        settings.blockAdd = true;
        settings.limitValue = new(1);
        settings.limitQuantity = true;
        settings.quantityLimit = 1;
        Assert.False(Bag.Add(new ItemShortcut(Herb, 1)));
        Crafting.CreateItemList(hero, CraftingListCreationType.One);
        Assert.Equal(("2 1 1 0", false), (Items, Bag.Items.Has(Elixir)));
    }

    /// <summary>
    /// Saving and forgetting both return the listed herbs to the inventory, so they are put on the
    /// list again before the next step. The heir gets them straight from the list of the inventory
    /// that is added to it.
    /// </summary>
    [Fact]
    public void ItemsOnTheCraftingListSurviveSavingForgettingAndANewGroup()
    {
        Crafting.AddRecipe(Brew);
        PutOnList((Herb, 2));
        Bag.SaveGame();
        Assert.Equal(2, Bag.Items.GetCount(Herb));
        PutOnList(Bag.Items.Get(Herb)!, 2);
        Crafting.ForgetAll();
        Assert.Equal((2, true), (Bag.Items.GetCount(Herb), Crafting.IsEmpty));
        PutOnList(Bag.Items.Get(Herb)!, 2);
        var heir = new Inventory();
        heir.Add(Bag);
        Assert.Equal(2, heir.Items.GetCount(Herb));
    }

    [Fact]
    public void NothingIsCreatedOrLostOnTheCraftingList()
    {
        // The fixed seed repeats the same moves in each run, so a failure can be reproduced.
        var random = new Random(7);
        Give((Herb, 30), (Water, 20));
        Bag.AddMoney(0, 50);
        Crafting.AddRecipe(Distil, 9);
        // The sums below rely on this: three items become a potion, and two potions and a recipe become an elixir.
        for (var i = 0; i < 5000; i++)
        {
            var (held, listed) = (Held(), Crafting.GetItemList());
            // A round does nothing if its condition isn't met. Crafting comes up about 6 times in
            // 5000 rounds (1 in 8, then 1 in 100) and saving about 31 times (1 in 8, then 1 in
            // 20), which leaves time for the list to grow in between.
            switch (random.Next(8))
            {
                case < 4 when held.Count > 0:
                    // The requested quantity is often larger than the stack. That must not create any items.
                    var stack = held[random.Next(held.Count)];
                    PutOnList(stack, random.Next(1, stack.Quantity + 5));
                    break;
                case 4 when listed.Count > 0:
                    // Both calls can name the same entry, since the list was read before the first
                    // one. The second must then return nothing.
                    Crafting.RemoveItem(listed[random.Next(listed.Count)]);
                    Crafting.RemoveItem(listed[0]);
                    break;
                case 5:
                    Crafting.ClearItemList();
                    break;
                case 6 when random.Next(100) == 0:
                    Crafting.CreateItemList(hero, CraftingListCreationType.One);
                    break;
                case 7 when random.Next(20) == 0:
                    Bag.LoadGame(Bag.SaveGame());
                    break;
            }
            List<IShortcut> all = [.. Held(), .. Crafting.GetItemList()];
            // The switch binds more tightly than the multiplication, so this is quantity times
            // weight. A potion weighs 3 for its 2 herbs and 1 water, an elixir 6 for its 2
            // potions, so the sum stays at 30 + 20 = 50.
            var things = all.OfType<ItemShortcut>().Sum(stack => stack.Quantity * stack.ID switch { Potion => 3, Elixir => 6, _ => 1 });
            // An elixir stands for the copy of Distilling used up for it, so copies and elixirs
            // together stay at 9. Brewing can be learned on the way and isn't counted.
            var recipes = all.Sum(stack => stack is CraftingRecipeShortcut { ID: Distil } or ItemShortcut { ID: Elixir } ? stack.Quantity : 0);
            Assert.Equal((50, 50, 9), (things, all.OfType<MoneyShortcut>().Sum(stack => stack.Quantity), recipes));
        }

        List<IShortcut> Held() => [.. Bag.GetContent(), .. Crafting.GetRecipesByType()];
    }

    [Fact]
    public void SavedRecipesReturnEvenFromOlderGamesThatOnlyHaveIds()
    {
        Tarv.InventorySettings.markNewContent.markNewContent.markType = MarkNewContentType.EachAdd;
        Crafting.AddRecipe(Distil, 3);
        Crafting.AddRecipe(99);
        var loaded = new Inventory().Crafting;
        loaded.LoadGame(Crafting.SaveGame());
        Assert.Equal([(Distil, 3, true)], loaded.GetRecipesByType().Select(recipe => (recipe.ID, recipe.Quantity, recipe.IsNewContent)));
        var older = new DataObject();
        // Here the data has an array of ids without quantities, so an existing recipe is loaded
        // once and the unknown id 99 is skipped. Loading replaces what was known: Distilling is
        // gone, and null leaves nothing.
        older.Set("recipes", new[] { Forge, 99 });
        loaded.LoadGame(older);
        Assert.Equal([(Forge, 1)], loaded.GetRecipesByType().Select(recipe => (recipe.ID, recipe.Quantity)));
        loaded.LoadGame(null);
        Assert.True(loaded.IsEmpty);
    }

    [Fact]
    public void ARecipeLayoutShowsNeededAndMissingIngredients()
    {
        var layout = new CraftingRecipeLayout();
        var recipe = Recipe(Brew);
        var title = "";
        var text = "";
        (recipe.ingredient, recipe.languageInfo![0].description) = ([Of(Herb, 2), Of(Water)], "Heals");
        layout.GetContent(hero, recipe, ref title, ref text);
        Assert.Equal(("", "Brewing\nHeals\n\nIngredient\nHerb (2)\nWater (1)\n\nOutcome\nPotion (1)"), (title, text));
        Give((Herb, 1), (Water, 1));
        layout.useTitle = true;
        layout.title = ["%n: %tn"];
        layout.text = ["%in"];
        // Puts the ingredients on one line. The hero has 1 of 2 herbs, so the herb gets the text
        // for missing ingredients, with %a for what is there and % for what is needed: "Herb 1/2".
        // The water is complete and gets "%n".
        layout.ingSepLine = false;
        (layout.ingredientText, layout.useIngNotAvail, layout.ingNotAvailText) = (["%n"], true, ["%n %a/%"]);
        layout.GetContent(hero, recipe, ref title, ref text);
        Assert.Equal(("Brewing: Draughts", "Herb 1/2, Water"), (title, text));
    }

    [Fact]
    public void EventsTeachCheckUseAndForgetRecipes()
    {
        var (poor, they) = (Make(), StepRun.The("they"));
        Give((Herb, 2), (Water, 1));
        Assert.Equal(StepRun.Failed, Run(new KnowsRecipeStep { usedObject = they, all = true }));
        // The quantity is cut to a whole number: 2.9 teaches 2 copies, as the next two checks
        // show.
        Assert.Equal(StepRun.Success, Run(new LearnRecipeStep { usedObject = they, recipeID = Distil, quantityValue = new(2.9f) }));
        Assert.Equal(StepRun.Success, Run(new KnowsRecipeStep { usedObject = they, recipeID = Distil, quantityValue = new(2) }));
        Assert.Equal(StepRun.Failed, Run(new KnowsRecipeStep { usedObject = they, recipeID = Distil, quantityValue = new(3) }));
        // The hero has the ingredients and the other combatant, who comes first in the list, has
        // none. One who can use the recipe is enough.
        Assert.Equal(StepRun.Success, Run(new CanUseRecipeStep { usedObject = they }));
        Assert.Equal(StepRun.Success, Run(new UseRecipeStep { usedObject = they }));
        // The tuple is evaluated from left to right, so Items is read before the second use, which
        // fails for want of ingredients.
        Assert.Equal(("0 0 1 0", StepRun.Failed), (Items, Run(new UseRecipeStep { usedObject = they })));
        Run(new AddNeededIngredientsStep { usedObject = they });
        // Brewing has no critical outcome, so the step adds the normal one, and the hero has a
        // second potion.
        Run(new AddRecipeOutcomeStep { usedObject = they, useCriticalOutcome = true });
        Assert.Equal(("2 1 2 0", 2), (Items, poor.Inventory.Items.GetCount(Herb)));
        Run(new RemoveNeededIngredientsStep { usedObject = they });
        Run(new ForgetRecipeStep { usedObject = they, all = true });
        Assert.Equal(("0 0 2 0", true), (Items, Crafting.IsEmpty && poor.Inventory.Crafting.IsEmpty));
        Assert.Equal(StepRun.Failed, StepRun.Run(new KnowsRecipeStep { usedObject = they, all = true }, new List<Combatant>()));

        int Run(BaseEventStep step) => StepRun.Run(step, [poor, hero]);
    }

    [Fact]
    public void AddingTheIngredientsOfARecipeIncludesItsTools()
    {
        // A chance of 0 makes the water a tool: needed, but not used up. The step still has to
        // give it, or the recipe couldn't be used.
        Recipe(Brew).ingredient = [Of(Herb, 2), new() { id = Water, chance = 0 }];
        StepRun.Run(new AddNeededIngredientsStep { usedObject = StepRun.The("they"), recipeID = Brew }, [hero]);
        Assert.Equal("2 1 0 0", Items);
    }

    [Fact]
    public void ARecipeWhoseRequirementFailsUsesNoIngredients()
    {
        (Recipe(Brew).useRequirements, Recipe(Brew).requirement) =
            (true, new() { req = [new() { status = new() { selectionID = Strength, comparison = ValueCheck.IsGreater, value = 50 } }] });
        Give((Herb, 2), (Water, 1));
        // The requirement has to be checked before the ingredients are taken, since the second
        // attempt needs them. It uses 51, the smallest whole number that is greater than 50.
        Assert.False(Recipe(Brew).CreateItem(hero));
        Assert.Equal("2 1 0 0", Items);
        hero.Status[Strength].InitValue(51);
        Assert.True(Recipe(Brew).CreateItem(hero));
    }
}
